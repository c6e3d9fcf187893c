namespace Orb.Bingo.Vouchers;

/// <summary>All vouchers of the player: how many for each price of a card.</summary>
public class SVouchersSync : Message, IMessageSync
{
    /// <summary>For all rooms, for those that daub by themselves, and for the others.</summary>
    public Dictionary<long, int> All = [], Auto = [], Manual = [];
}

public class SVouchersHandler() : PlatformSyncHandler<SVouchersSync, SVouchers>(Protocol.S_VOUCHERS)
{
    protected override void Fill(SVouchersSync to, SVouchers from)
        => (to.All, to.Auto, to.Manual) = (from.all ?? [], from.auto ?? [], from.manual ?? []);
}

/// <summary>The new number of vouchers for one price.</summary>
public class SUpdateVouchersSync : Message, IMessageSync
{
    public VoucherType Type;
    public long Value;
    public int Amount;
}

public class SUpdateVouchersHandler() : PlatformSyncHandler<SUpdateVouchersSync, SUpdateVouchers>(Protocol.S_UPDATE_VOUCHERS)
{
    protected override void Fill(SUpdateVouchersSync to, SUpdateVouchers from)
        => (to.Type, to.Value, to.Amount) = (from.type, from.value, from.amount);
}
