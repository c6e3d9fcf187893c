using Orb.Bingo.Game;

namespace Orb.Bingo.Vouchers;

/// <summary>Cards that the player needn't pay for.</summary>
public interface IVouchersManager
{
    event Action? OnVouchersChanged;
    int TotalVouchersCount { get; }

    /// <summary>Those that count for cards of this price.</summary>
    int GetNumOfVouchers(DaubingMode daubingMode, long cardPrice);
    void ShowVoucher(System.Numerics.Vector2 position);
}
