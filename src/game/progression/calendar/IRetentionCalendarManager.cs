using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>Rewards for coming back each day.</summary>
public interface IRetentionCalendarManager : IClearable
{
    /// <summary>Each second: how many are left until the next gift.</summary>
    event Action<long>? NextRewardAvailableIn;

    /// <summary>The same as hours, minutes and seconds.</summary>
    event Action<string, string, string>? NextRewardAvailableInText;

    /// <summary>The calendar is on the screen, or on its way there.</summary>
    bool IsShown { get; }

    /// <summary>Asks the server what there is today.</summary>
    void SendRequest();

    /// <param name="streakNumber">The day of the calendar, from 1.</param>
    void ClaimReward(int streakNumber);

    /// <summary>False when there is nothing to show.</summary>
    bool TryToShowCalendar();

    /// <summary>False while a reward is being claimed, so that a won spin doesn't open the wheel over it.</summary>
    bool AllowToShowWheelOfFortune();

    /// <summary>Shows a calendar with this many claimed days, whatever the player has.</summary>
    /// <param name="cooldown">Seconds until the next gift.</param>
    void ShowCalendarInDebugMode(int streak, long cooldown);
}

/// <summary>The player has closed the calendar.</summary>
public class RetentionCalendarStepPassedSignal : Signal;

/// <summary>The player has seen the spins that he got: the wheel may open.</summary>
public class RetentionCalendarShowWoFSignal : Signal;
