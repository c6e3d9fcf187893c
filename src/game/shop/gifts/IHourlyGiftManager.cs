namespace Orb.Common.Gift.Hourly;

public enum HourlyGiftType { None = 0, Timed = 1, WofTimed = 2 }

/// <summary>The free gift that players get every few hours: coins, or turns of a wheel.</summary>
public class HourlyGift
{
    public enum SGiftBonusReason { NULL = 0, none = 1, vip = 2, supervip = 3 }

    public const int OLD_DIALOG_VERSION = 1, NEW_DIALOG_VERSION = 2;

    public HourlyGiftType Type = HourlyGiftType.WofTimed;

    /// <summary>Before the gift.</summary>
    public long PlayerBalance;
    public long Credits;
    public SGiftBonusReason BonusReason = SGiftBonusReason.none;
    public int DialogVersion;
    public string? WheelId;
    public int Quantity;

    public HourlyGift() { }

    public HourlyGift(long playerBalance, long credits, HourlyGiftType type, SGiftBonusReason bonusReason)
    {
        PlayerBalance = playerBalance;
        Credits = credits;
        Type = type;
        BonusReason = bonusReason;
    }

    /// <summary>None for the names of other gifts.</summary>
    public static HourlyGiftType TypeOf(string? name)
        => Enum.TryParse<HourlyGiftType>(name, ignoreCase: true, out var type) && Enum.IsDefined(type) && !int.TryParse(name, out _)
            ? type
            : HourlyGiftType.None;
}

/// <summary>Why there is no gift.</summary>
public class HourlyGiftError(int errorLangId = 0)
{
    /// <param name="IsLangId">The value is the number of a text of the server.</param>
    public record struct ErrorVarValue(string Value, bool IsLangId);

    /// <summary>The number of a text of the server; 0 when the text comes whole.</summary>
    public int ErrorLangId => errorLangId;
    public Dictionary<string, ErrorVarValue> ErrorVars { get; } = [];

    public void AddErrorVar(string key, string value, bool isLangId) => ErrorVars[key] = new(value, isLangId);
}

public interface IHourlyGiftManager
{
    /// <summary>Seconds that are left; below 1 the gift is due.</summary>
    event Action<int>? GiftAvailableIn;

    /// <summary>Hours, minutes and seconds to the next gift.</summary>
    event Action<string, string, string>? GiftTimeLeft;

    /// <summary>The time has run out, and the player must collect the gift himself.</summary>
    event Action? TimedGiftIsReadyToClaim;

    /// <summary>Another count-down has begun.</summary>
    event Action? TimedGiftUpdated;

    /// <summary>The gift is about to be shown.</summary>
    event Action<HourlyGift>? TimedGiftTriggered;

    /// <summary>Received and not yet shown.</summary>
    HourlyGift? HourlyGift { get; set; }

    /// <summary>What the count-down is for.</summary>
    HourlyGiftType TimerGiftType { get; }

    /// <summary>The player collects his gifts by hand; others get theirs when the time has run out.</summary>
    bool GiftNeedsToBeClaimed { get; }

    void CollectTimedGift();

    /// <summary>Starts the count-down to the next gift.</summary>
    void SetGiftTimer(int seconds, HourlyGiftType giftType);

    /// <summary>Tells everybody the time that is left.</summary>
    void UpdateTimer();
}
