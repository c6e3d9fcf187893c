using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>Rewards for coming back each day.</summary>
public interface IRetentionCalendarManager
{
    /// <summary>False when there is nothing to show.</summary>
    bool TryToShowCalendar();

    /// <summary>Asks the server what there is today.</summary>
    void SendRequest();

    /// <summary>False while a reward is being claimed, so that a won spin doesn't open the wheel over it.</summary>
    bool AllowToShowWheelOfFortune();
}

/// <summary>The player has closed the calendar.</summary>
public class RetentionCalendarStepPassedSignal : Signal;

/// <summary>The player has seen the spins that he got: the wheel may open.</summary>
public class RetentionCalendarShowWoFSignal : Signal;
