using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>Rewards for coming back each day.</summary>
public interface IRetentionCalendarManager
{
    /// <summary>False when there is nothing to show.</summary>
    bool TryToShowCalendar();

    /// <summary>Asks the server what there is today.</summary>
    void SendRequest();
}

/// <summary>The player has closed the calendar.</summary>
public class RetentionCalendarStepPassedSignal : Signal;
