using Orb.Bingo.Window.Reward;

namespace Orb.Bingo.Vouchers;

/// <summary>The player has earned a voucher.</summary>
public class VouchersRewardClaimedSignal : RewardClaimedSignal
{
    /// <summary>The price of the card that it pays.</summary>
    public long JoinPrice { get; set; }
    public string VoucherText { get; set; } = "";
    public override void Clear() => (JoinPrice, VoucherText) = (0, "");
}
