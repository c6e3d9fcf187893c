namespace Orb.Common.WheelOfFortune;

/// <summary>All wheels.</summary>
public class SWheelOfFortuneSettingsSync : Message, IMessageSync
{
    public int GameId, SpinCurrencyId;
    public List<WOFWheel?>? Wheels;
}

/// <summary>What the player can spin.</summary>
public class SWheelOfFortuneSpinsSync : Message, IMessageSync
{
    /// <summary>How many, by the wheel's id.</summary>
    public Dictionary<long, long>? Spins;

    /// <summary>A spin that was interrupted; -1 if there is none.</summary>
    public long LastSpinWheelId, LastSpinSectorId = -1;
    public sbyte LastSpinRespinLeft;
    public int NextFreeSpinCountdownSec;
}

/// <summary>Where the wheel stops.</summary>
public class SWheelOfFortuneSpinSync : Message, IMessageSync
{
    public string? Wheel;
    public long WheelId, SpinId, OriginalSectorId;
    public int SectorId, SpinsLeft;
    public sbyte ReSpinsLeft, CurrentMultiplier;
    public bool DoubleOrNothing;
}

/// <summary>Spins that were given, perhaps on a wheel of which the player hasn't heard yet.</summary>
public class SWheelOfFortuneUpdateSync : Message, IMessageSync
{
    public long WheelId, Spins;
    public WOFWheel? Wheel;
}

public class SWheelOfFortuneSettingsSyncHandler()
    : PlatformSyncHandler<SWheelOfFortuneSettingsSync, SWOFSettings>(Protocol.S_WHEEL_OF_FORTUNE_SETTINGS)
{
    protected override void Fill(SWheelOfFortuneSettingsSync to, SWOFSettings from) =>
        (to.GameId, to.SpinCurrencyId, to.Wheels) = (from.gameId, from.spinCurrencyId, from.wheels);
}

public class SWheelOfFortuneSpinsSyncHandler() : PlatformSyncHandler<SWheelOfFortuneSpinsSync, SWOFSpins>(Protocol.S_WHEEL_OF_FORTUNE_SPINS)
{
    protected override void Fill(SWheelOfFortuneSpinsSync to, SWOFSpins from)
    {
        to.Spins = from.spins;
        to.LastSpinWheelId = from.lastSpinWheelId;
        to.LastSpinSectorId = from.lastSpinSectorId;
        to.LastSpinRespinLeft = from.lastSpinRespinLeft;
        to.NextFreeSpinCountdownSec = from.nextFreeSpinCountdownSec;
    }
}

public class SWheelOfFortuneSpinSyncHandler() : PlatformSyncHandler<SWheelOfFortuneSpinSync, SWOFSpin>(Protocol.S_WHEEL_OF_FORTUNE_SPIN)
{
    protected override void Fill(SWheelOfFortuneSpinSync to, SWOFSpin from)
    {
        to.Wheel = from.wheel;
        to.WheelId = from.wheelId;
        to.SpinId = from.spinID;
        to.SectorId = from.sectorID;
        (to.SpinsLeft, to.ReSpinsLeft, to.DoubleOrNothing) = (from.spinsLeft, from.respinLeft, from.doubleOrNothing);
        (to.OriginalSectorId, to.CurrentMultiplier) = (from.originalSectorId, from.currentMultiplier);
    }
}

public class SWheelOfFortuneUpdateSyncHandler()
    : PlatformSyncHandler<SWheelOfFortuneUpdateSync, SWOFUpdate>(Protocol.S_WHEEL_OF_FORTUNE_UPDATE)
{
    protected override void Fill(SWheelOfFortuneUpdateSync to, SWOFUpdate from) =>
        (to.WheelId, to.Spins, to.Wheel) = (from.wheelId, from.spins, from.wheel);
}
