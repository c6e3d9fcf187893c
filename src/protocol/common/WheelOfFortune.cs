namespace com.orbalt.common.nio.cmd;

public class SWOFSettings() : Msg(Protocol.S_WHEEL_OF_FORTUNE_SETTINGS, 3)
{
    public int gameId, spinCurrencyId;
    public List<WOFWheel?>? wheels;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref spinCurrencyId); c.List(ref wheels, Item.Opt<WOFWheel>(), true);
        if (!c.Since(2)) return;
        c.Supplement(ref wheels, 2, flags: true, map: true);
        if (!c.Since(3)) return;
        c.Supplement(ref wheels, 3, flags: true);
    }
}

public class SWOFSettingsLegacy() : Msg(Protocol.S_WHEEL_OF_FORTUNE_SETTINGS_LEGACY, 2)
{
    public int gameId, spinCurrencyId;
    public List<WOFSector>? sectors;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.List(ref sectors, true);
        if (!c.Since(1)) return;
        c.F(ref spinCurrencyId);
        if (!c.Since(2)) return;
        c.Supplement(ref sectors, 2);
    }
}

public class SWOFSpins() : Msg(Protocol.S_WHEEL_OF_FORTUNE_SPINS)
{
    public Dictionary<long, long>? spins;
    public long lastSpinWheelId, lastSpinSectorId;
    public sbyte lastSpinRespinLeft;
    public int nextFreeSpinCountdownSec;

    public override void Fields(Codec c)
    {
        c.Map(ref spins, Item.Int64, Item.Int64, true); c.F(ref lastSpinWheelId); c.F(ref lastSpinSectorId); c.F(ref lastSpinRespinLeft);
        c.F(ref nextFreeSpinCountdownSec);
    }
}

public class SWOFSpinsLegacy() : Msg(Protocol.S_WHEEL_OF_FORTUNE_SPINS_LEGACY, 2)
{
    public Dictionary<WOFType, int>? spins;
    public WOFType lastSpinType;
    public int lastSpinSectorID, nextFreeSpinCountdownSec;
    public sbyte lastSpinRespinLeft;

    protected internal override string LogOrder => "spins lastSpinType lastSpinSectorID lastSpinRespinLeft";

    public override void Fields(Codec c)
    {
        c.Map(ref spins, Item.Enum<WOFType>(), Item.Int32, true); c.Enum(ref lastSpinType); c.F(ref lastSpinSectorID);
        if (!c.Since(1)) return;
        c.F(ref nextFreeSpinCountdownSec);
        if (!c.Since(2)) return;
        c.F(ref lastSpinRespinLeft);
    }
}

public class SWOFSpin() : Msg(Protocol.S_WHEEL_OF_FORTUNE_SPIN, 3)
{
    public string? wheel;
    public long spinID, wheelId, originalSectorId;
    public int sectorID, spinsLeft;
    public sbyte respinLeft, currentMultiplier;
    public bool doubleOrNothing;

    protected internal override string LogOrder => "wheel wheelId";

    public override void Fields(Codec c)
    {
        c.Ascii(ref wheel); c.F(ref spinID); c.F(ref sectorID); c.F(ref spinsLeft);
        if (!c.Since(1)) return;
        c.F(ref respinLeft);
        if (!c.Since(2)) return;
        c.F(ref wheelId);
        if (!c.Since(3)) return;
        c.F(ref doubleOrNothing); c.F(ref originalSectorId); c.F(ref currentMultiplier);
    }
}

public class SWOFUpdate() : Msg(Protocol.S_WHEEL_OF_FORTUNE_UPDATE, 3)
{
    public long wheelId, spins;
    public WOFWheel? wheel;

    public override void Fields(Codec c)
    {
        c.F(ref wheelId); c.F(ref spins); c.Opt(ref wheel);
        if (!c.Since(2)) return;
        c.Supplement(wheel, 2, flag: true, map: true);
        if (!c.Since(3)) return;
        c.Supplement(wheel, 3, flag: true);
    }
}

public class CWOFSpin() : Msg(Protocol.C_WHEEL_OF_FORTUNE_SPIN, 1)
{
    public long wheelId;
    public bool doubleOrNothing;

    public CWOFSpin(long wheelId, bool doubleOrNothing) : this() => (this.wheelId, this.doubleOrNothing) = (wheelId, doubleOrNothing);

    public override void Fields(Codec c)
    {
        c.F(ref wheelId);
        if (!c.Since(1)) return;
        c.F(ref doubleOrNothing);
    }
}

public class CWOFSpinFinished() : Msg(Protocol.C_WHEEL_OF_FORTUNE_SPIN_FINISHED)
{
    public string? wheel;
    public long spinID;

    public CWOFSpinFinished(string? wheel, long spinID) : this() => (this.wheel, this.spinID) = (wheel, spinID);

    public override void Fields(Codec c)
    {
        c.Ascii(ref wheel); c.F(ref spinID);
    }
}

public class CWheelOfFortuneReqSettings() : Msg(Protocol.C_WHEEL_OF_FORTUNE_REQ_SETTINGS, 2);
