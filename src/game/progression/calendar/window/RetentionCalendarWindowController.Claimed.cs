using System.Collections;

namespace Orb.Bingo.RetentionCalendar;

// What the player sees after a claim.
public partial class RetentionCalendarWindowController
{
    /// <summary>Seconds between neighbours that come in or go.</summary>
    const double DELAY_BETWEEN_DAY_ITEM_SPAWN = .05, DELAY_BETWEEN_WEEK_ITEM_CLAIM = .05;

    /// <summary>Shows the gift taken, the next one, and at last what was in it.</summary>
    public void HandleClaimSuccess(RetentionCalendarRewardAward? award)
    {
        _autoClaim?.Stop();
        if (View is { } view) view.Node.World!.Routines.Start(PlayClaim(view, award), view);
    }

    IEnumerator PlayClaim(RetentionCalendarWindowView view, RetentionCalendarRewardAward? award)
    {
        var next = Calendar.CurrentStreak + 1;
        view.Shine(null);
        if (next % DAY_IN_WEEK != 0) yield return Wait.Seconds(_dayItems[next % DAY_IN_WEEK - 1].SetClaimed());
        else
        {
            _weekItems[next / DAY_IN_WEEK - 1].SetClaimed();
            yield return Wait.Seconds(_currentWeekItem.SetClaimed());
            foreach (var item in _dayItems) item.HideItem();
            yield return Wait.Seconds(view.StartItemsFadeOut());
            next %= RetentionCalendar.Days;
            (Calendar.CurrentStreak, Calendar.CurrentCooldown) = (next, Calendar.CalendarCooldown);
            view.StartItemsFadeIn();
            yield return Wait.Seconds(SetupUpcomingWeek(view));
        }
        if (next == 0) yield return Wait.Seconds(UnclaimWeekItems());
        yield return Wait.Seconds(next % DAY_IN_WEEK == MAX_DAY_ITEM
            ? _currentWeekItem.SetFirstUpcoming()
            : _dayItems[next % DAY_IN_WEEK].SetFirstUpcoming());
        ShowRewardWindow(award);
    }

    double SetupUpcomingWeek(RetentionCalendarWindowView view)
    {
        var streak = Calendar.CurrentStreak;
        for (var i = 0; i < MAX_DAY_ITEM; i++)
            _dayItems[i].SetNextWeekUpcoming(streak + i + 1, i * DELAY_BETWEEN_DAY_ITEM_SPAWN);
        _currentWeekItem.Close();
        AddCurrentWeek(view, streak / DAY_IN_WEEK + 1, RetentionCalendarItemState.FurtherUpcoming);
        _currentWeekItem.HideItem();
        return _currentWeekItem.SetNextWeekUpcoming(MAX_DAY_ITEM * DELAY_BETWEEN_DAY_ITEM_SPAWN);
    }

    double UnclaimWeekItems()
    {
        for (var i = 0; i < MAX_WEEK_ITEM; i++)
            _weekItems[i].SetUnclaimed(i * DELAY_BETWEEN_WEEK_ITEM_CLAIM,
                i == 0 ? RetentionCalendarItemState.FurtherUpcoming : RetentionCalendarItemState.None);
        return (MAX_WEEK_ITEM - 1) * DELAY_BETWEEN_WEEK_ITEM_CLAIM;
    }
}
