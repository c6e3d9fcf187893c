using Orb.Bingo.Game;

namespace Orb.Bingo.Vouchers;

/// <summary>Cards that the player needn't pay for.</summary>
public interface IVouchersManager
{
    event Action? OnVouchersChanged;

    /// <summary>By pool and by price of a card.</summary>
    IReadOnlyDictionary<string, Dictionary<long, int>> GetAllVouchers { get; }
    int TotalVouchersCount { get; }

    /// <summary>Those that count for cards of this price.</summary>
    int GetNumOfVouchers(DaubingMode mode, long value);

    /// <summary>How many of the cards the vouchers pay for.</summary>
    int GetVouchersWillBeUsed(int vouchers, int cardsCount);
    void ShowVoucher(System.Numerics.Vector2 position);
}
