namespace com.orbalt.common.nio.cmd;

public class SWOFSettings() : Msg(833, 3)
{
    public int gameId, spinCurrencyId;
    public List<WOFWheel?>? wheels;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref spinCurrencyId); c.List(ref wheels, Item.Opt<WOFWheel>());
        if (!c.Since(2)) return;
        // by hand: `bonusType` of the sectors : supplement of `wheels`
        if (!c.Since(3)) return;
        // by hand: `respins`, `doubleOrNothingWheelId` : supplement of `wheels`
    }
}

public class SWOFSettingsLegacy() : Msg(284, 2)
{
    public int gameId, spinCurrencyId;
    public List<WOFSector>? sectors;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.List(ref sectors);
        if (!c.Since(1)) return;
        c.F(ref spinCurrencyId);
        if (!c.Since(2)) return;
        // by hand: `bonusType` of the sectors : supplement of `sectors`
    }
}

public class SWOFSpins() : Msg(834)
{
    public Dictionary<long, long>? spins;
    public long lastSpinWheelId, lastSpinSectorId;
    public sbyte lastSpinRespinLeft;
    public int nextFreeSpinCountdownSec;

    public override void Fields(Codec c)
    {
        c.Map(ref spins, Item.Int64, Item.Int64); c.F(ref lastSpinWheelId); c.F(ref lastSpinSectorId); c.F(ref lastSpinRespinLeft);
        c.F(ref nextFreeSpinCountdownSec);
    }
}

public class SWOFSpinsLegacy() : Msg(285, 2)
{
    public Dictionary<WOFType, int>? spins;
    public WOFType lastSpinType;
    public int lastSpinSectorID, nextFreeSpinCountdownSec;
    public sbyte lastSpinRespinLeft;

    public override void Fields(Codec c)
    {
        c.Map(ref spins, Item.Enum<WOFType>(), Item.Int32); c.Enum(ref lastSpinType); c.F(ref lastSpinSectorID);
        if (!c.Since(1)) return;
        c.F(ref nextFreeSpinCountdownSec);
        if (!c.Since(2)) return;
        c.F(ref lastSpinRespinLeft);
    }
}

public class SWOFSpin() : Msg(283, 3)
{
    public string? wheel;
    public long spinID, wheelId, originalSectorId;
    public int sectorID, spinsLeft;
    public sbyte respinLeft, currentMultiplier;
    public bool doubleOrNothing;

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

public class SWOFUpdate() : Msg(835, 3)
{
    public long wheelId, spins;
    public WOFWheel? wheel;

    public override void Fields(Codec c)
    {
        c.F(ref wheelId); c.F(ref spins); c.Opt(ref wheel);
        if (!c.Since(2)) return;
        // by hand: `bonusType` of the sectors : supplement of `wheel`
        if (!c.Since(3)) return;
        // by hand: `respins`, `doubleOrNothingWheelId` : supplement of `wheel`
    }
}

public class CWOFSpin() : Msg(380, 1)
{
    public long wheelId;
    public bool doubleOrNothing;

    public override void Fields(Codec c)
    {
        c.F(ref wheelId);
        if (!c.Since(1)) return;
        c.F(ref doubleOrNothing);
    }
}

public class CWOFSpinFinished() : Msg(736)
{
    public string? wheel;
    public long spinID;

    public override void Fields(Codec c)
    {
        c.Ascii(ref wheel); c.F(ref spinID);
    }
}

public class CWheelOfFortuneReqSettings() : Msg(737, 2);
