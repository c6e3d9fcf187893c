using System.Text.Json.Serialization;

namespace Orb.Bingo.RetentionCalendar;

public enum LogType { RetentionCalendar = 0 }

public enum RetentionCalendarAwardType { None = 0, Coin = 1, BingoCard = 2, Spin = 3, Stamp = 4 }

public enum RetentionCalendarStreakStatus { Unclaimed = 0, Lost = 1, Claimed = 2 }

/// <summary>What counts for a greater gift.</summary>
[Flags]
public enum RetentionCalendarActivityRequirementType
{
    None = 0, BingoRound = 1, CasinoRound = 2, CasinoSpin = 4, BingoTotalStake = 8, ConsecutiveDaysLoggedIn = 16
}

// The web service's records.

public class RetentionCalendarResponse
{
    /// <summary>Null when there is none for this player.</summary>
    public RetentionCalendar? ClaimCalendar { get; set; }
}

/// <summary>A cycle of four weeks. The last day of each week has a greater award.</summary>
public class RetentionCalendar
{
    public const int Days = 28, DaysOfWeek = 7, Weeks = Days / DaysOfWeek;

    public int Id { get; set; }
    public string? Name { get; set; }

    /// <summary>How many days of this cycle are claimed.</summary>
    public int CurrentStreak { get; set; }

    /// <summary>The player has just fallen back to the first day.</summary>
    public StreakWasReset? StreakReset { get; set; }

    /// <summary>Seconds until the next day can be claimed.</summary>
    [JsonPropertyName("calendarCurrentCooldownSec")] public long CurrentCooldownSec { get; set; }

    /// <summary>As many follow each claim.</summary>
    [JsonPropertyName("calendarCooldownSec")] public long CooldownSec { get; set; }
    public RetentionCalendarSetting? Config { get; set; }

    /// <summary>Whatever the window shows is there, and the player stands on one of the days.</summary>
    [JsonIgnore]
    public bool IsComplete => CurrentStreak is >= 0 and < Days && Config?.Streaks is { } days
        && days.GetValueOrDefault(CurrentStreak + 1)?.ActivityRequirement != null
        && Enumerable.Range(1, Weeks).All(week => days.GetValueOrDefault(week * DaysOfWeek) is
        { ActivityRequirement: not null, Awards: not null, Award.Settings: not null });
}

public class StreakWasReset
{
    /// <summary>The player has missed a day.</summary>
    public const int Lost = 1;

    public int Reason { get; set; }
    public int PriorStreak { get; set; }
}

public class RetentionCalendarSetting
{
    public int Id { get; set; }

    /// <summary>By their number, from 1.</summary>
    public Dictionary<int, RetentionCalendarStreak>? Streaks { get; set; }
}

public class RetentionCalendarStreak
{
    public int Status { get; set; }
    public RetentionCalendarStreakActivityRequirement ActivityRequirement { get; set; } = null!;
    public RetentionCalendarStreakAward Awards { get; set; } = null!;

    [JsonIgnore]
    public IRetentionCalendarStreakAward Award
        => ActivityRequirement.Met ? Awards.ActivityRequirementsMet : Awards.ActivityRequirementsNotMet;
}

public class RetentionCalendarStreakActivityRequirement
{
    public long IntervalMinutes { get; set; }
    public int AmountRequired { get; set; }
    public int UserProgress { get; set; }
    public bool Met { get; set; }
    public int ActivityTypesBitMask { get; set; }
}

public class RetentionCalendarStreakAward
{
    public RetentionCalendarStreakAwardRequirements ActivityRequirementsMet { get; set; } = null!;
    public RetentionCalendarStreakAwardRequirements ActivityRequirementsNotMet { get; set; } = null!;
}

public interface IRetentionCalendarStreakAward
{
    /// <summary>A <see cref="RetentionCalendarAwardType"/>, or one that this version doesn't know.</summary>
    byte Type { get; set; }
    RetentionCalendarStreakAwardSettings Settings { get; set; }
}

public class RetentionCalendarRewardAward : IRetentionCalendarStreakAward
{
    public byte Type { get; set; }
    public RetentionCalendarStreakAwardSettings Settings { get; set; } = new();
}

public class RetentionCalendarStreakAwardRequirements : RetentionCalendarRewardAward
{
    public int Id { get; set; }
    public long ExternalId { get; set; }
}

public class RetentionCalendarStreakAwardSettings
{
    /// <summary>For cards the price of one.</summary>
    public int Value { get; set; }
    public int Amount { get; set; }
    public int WheelId { get; set; }
}

/// <summary>The answer to a claim.</summary>
public class RetentionCalendarReward
{
    public bool Success { get; set; }
    public RetentionCalendarRewardAward? Award { get; set; }
}
