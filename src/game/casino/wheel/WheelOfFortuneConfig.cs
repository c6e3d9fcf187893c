using Orb.Framework.Configs.Configs;
using SkiaSharp;

namespace Orb.Common.WheelOfFortune;

public enum LogType { WheelOfFortune = 0 }

/// <summary>Names of the wheels, which also name their looks and products.</summary>
public enum WoFType { bonus = 0, classic = 1, diamond = 2, silver = 3, golden = 4 }

/// <summary>What a sector brings besides its value.</summary>
public static class SectorBonus
{
    public const int Respin = 1, DoubleOrNothing = 2, Spins = 4;
}

public class WheelOfFortuneConfig : Config
{
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE")] public bool Enabled { get; set; }

    /// <summary>A free wheel may open by itself after loading.</summary>
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_AUTO_OPENING")] public bool AutoOpening { get; set; }
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_AUTO_OPENING_FOR_EMPLOYEES")] public bool AutoOpeningForEmployees { get; set; } = true;
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_ENTRY_BUTTON_TIMER")] public bool EnableEntryButtonTimer { get; set; } = true;
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_POMBY_ANIMATION")] public bool PombyAnimation { get; set; } = true;

    /// <summary>The wheels that are for sale.</summary>
    [Config(Name = "WHEEL_OF_FORTUNE_ENABLED_PAID_WHEELS")]
    public List<string> PaidWheels { get; set; } = [nameof(WoFType.silver), nameof(WoFType.golden), nameof(WoFType.diamond)];

    /// <summary>Below 2 the wheel is open to everybody.</summary>
    [Config(Name = "WHEEL_OF_FORTUNE_UNLOCK_LEVEL")] public int UnlockLevel { get; set; } = 1;
    [Config(Name = "WHEEL_OF_FORTUNE_AUTO_OPENING_UNLOCK_LEVEL")] public int AutoOpeningUnlockLevel { get; set; } = 1;
    [Config(Name = "WOF_ALTERNATE_LOGO")] public bool WofAlternateLogo { get; set; }
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_GIFT_MEMBERSHIP_BANNER")] public bool EnableGiftMembershipBanner { get; set; }

    /// <summary>Players see how many spins they have, and may keep them for later.</summary>
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_SPIN_INVENTORY")] public bool EnableSpinInventory { get; set; }
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_GIFT_LABEL")] public bool EnableGiftLabel { get; set; }
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_CLOSE_BUTTON_FREE_WHEEL")] public bool EnableCloseButtonForFreeWheel { get; set; } = true;

    /// <summary>The player stops the wheel himself.</summary>
    [Config(Name = "ENABLE_WHEEL_OF_FORTUNE_CLICK_TO_STOP")] public bool EnableClickToStop { get; set; }

    /// <summary>Milliseconds after which the wheel is started for the player; 0 never.</summary>
    [Config(Name = "WHEEL_OF_FORTUNE_AUTOSTART_DELAY_MSEC")] public int AutoStartDelay { get; set; }
    [Config(Name = "WHEEL_OF_FORTUNE_AUTOSTOP_DELAY_MSEC")] public int AutoStopDelay { get; set; }
}

/// <summary>The looks of each wheel's window, by the wheel's id.</summary>
public class WheelOfFortuneViewConfig : Config
{
    public const int DEFAULT_BACKGROUND_KEY = 87;

    [Config(Name = "WOF_VIEW_THEME_BACKGROUND_", AggregateByPrefix = true)] public Dictionary<int, int> BackgroundId { get; set; } = [];

    /// <summary>The host; 0 is the one that is built in.</summary>
    [Config(Name = "WOF_VIEW_THEME_POMBY_", AggregateByPrefix = true)] public Dictionary<int, int> PombyId { get; set; } = [];
    [Config(Name = "WOF_VIEW_SHOW_CURTAINS_", AggregateByPrefix = true)] public Dictionary<int, bool> IsShowCurtains { get; set; } = [];

    public BackgroundData GetBackgroundData(long wheelId, string? assetName) =>
        BackgroundId.TryGetValue((int)wheelId, out var id) && id != DEFAULT_BACKGROUND_KEY
            ? new() { Id = id }
            : new() { Id = DEFAULT_BACKGROUND_KEY, IsDefault = true, DefaultBackColor = SKColor.Parse(ColourOf(assetName)) };

    static string ColourOf(string? assetName) => assetName switch
    {
        nameof(WoFType.golden) => "#FF6742FF",
        nameof(WoFType.silver) => "#FF39FFF2",
        _ => "#FFFFFFFF",
    };

    public int GetPombyId(long wheelId) => PombyId.GetValueOrDefault((int)wheelId);
    public bool IsShowingCurtains(long wheelId) => IsShowCurtains.GetValueOrDefault((int)wheelId, true);
}
