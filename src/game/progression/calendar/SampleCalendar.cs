namespace Orb.Bingo.RetentionCalendar;

/// <summary>A calendar for staff who have none, and for a look at the window alone.</summary>
static class SampleCalendar
{
    static readonly RetentionCalendarAwardType[] types =
    [
        RetentionCalendarAwardType.Coin, RetentionCalendarAwardType.BingoCard, RetentionCalendarAwardType.Stamp,
        RetentionCalendarAwardType.Coin
    ];

    public static RetentionCalendar Create(int streak = 0, long cooldown = 0) => new()
    {
        Name = "Sample", CurrentStreak = streak, CurrentCooldownSec = cooldown, CooldownSec = 86400,
        Config = new() { Streaks = Enumerable.Range(1, RetentionCalendar.Days).ToDictionary(day => day, Day) },
    };

    static RetentionCalendarStreak Day(int day)
    {
        var type = types[(day - 1) / RetentionCalendar.DaysOfWeek];
        RetentionCalendarStreakAwardRequirements Award(int factor) => new()
        {
            Type = (byte)type,
            Settings = type switch
            {
                RetentionCalendarAwardType.BingoCard => new() { Value = 250, Amount = 3 * factor },
                RetentionCalendarAwardType.Stamp => new() { Value = 1, Amount = 5 * factor },
                _ => new() { Value = 1, Amount = day * 100 * factor },
            },
        };
        return new()
        {
            ActivityRequirement = new()
            { IntervalMinutes = 1440, AmountRequired = 3, UserProgress = 2, ActivityTypesBitMask = 1 },
            Awards = new() { ActivityRequirementsMet = Award(2), ActivityRequirementsNotMet = Award(1) },
        };
    }
}
