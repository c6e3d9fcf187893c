using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Vouchers;

/// <summary>The player has earned a voucher.</summary>
public class VouchersRewardClaimedSignal : Signal
{
    /// <summary>The price of the card that it pays.</summary>
    public long JoinPrice { get; set; }
    public string VoucherText { get; set; } = "";
}
