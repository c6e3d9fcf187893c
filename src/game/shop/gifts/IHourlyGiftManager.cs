namespace Orb.Common.Gift.Hourly;

public enum HourlyGiftType { None = 0, Timed = 1, WofTimed = 2 }

/// <summary>The free gift that players get every few hours.</summary>
public class HourlyGift
{
    public enum SGiftBonusReason { NULL = 0, none = 1, vip = 2, supervip = 3 }

    public long Credits { get; set; }

    /// <summary>After the gift.</summary>
    public long PlayerBalance { get; set; }
}

public interface IHourlyGiftManager
{
    /// <summary>The gift is about to be shown.</summary>
    event Action<HourlyGift>? TimedGiftTriggered;

    /// <summary>Hours, minutes and seconds to the next gift.</summary>
    event Action<string, string, string>? GiftTimeLeft;

    /// <summary>Starts the count-down to the next gift.</summary>
    void SetGiftTimer(int seconds, HourlyGiftType giftType);

    /// <summary>Tells everybody the time that is left.</summary>
    void UpdateTimer();
}
