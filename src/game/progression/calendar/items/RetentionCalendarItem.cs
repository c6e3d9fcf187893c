using Orb.Framework.Core.MVC;

namespace Orb.Bingo.RetentionCalendar;

public enum RetentionCalendarItemState
{
    /// <summary>An award of a later week.</summary>
    None = 0,

    /// <summary>A later day, or the next week's award.</summary>
    FurtherUpcoming = 1,

    /// <summary>The next day; it can't be claimed yet.</summary>
    FirstUpcoming = 2,
    BeforeClaimed = 3,
    Claimed = 4
}

public class RetentionCalendarBaseItemModel : Model
{
    /// <summary>The day from 1 to 28, or the week from 1 to 4.</summary>
    public int Index { get; set; }

    public RetentionCalendarItemState ItemState { get; set; }
}

/// <summary>A gift of the calendar. What it tells as lengths are seconds until its motion is over.</summary>
public abstract class RetentionCalendarBaseItem<TView, TModel> : Controller<TView, TModel>
    where TView : RetentionCalendarBaseItemView<TModel> where TModel : RetentionCalendarBaseItemModel, new()
{
    const string ANIMATION_NEXT_WEEK_UPCOMING = "NextWeekUpcoming", ANIMATION_HIDE = "Hide";

    /// <summary>The player wants the gift of this day.</summary>
    public event Action<int>? Claim;

    /// <summary>The day.</summary>
    public virtual int Index => Model.Index;

    protected abstract bool CanHaveButton { get; }

    protected override void OnApplyView(TView? view)
    {
        view!.Node.Name = $"{GetType().Name}_{Model.Index}";
        view.ClaimButtonClicked += OnClaim;
        view.Appeared += OnAppeared;
        OnAppeared();
    }

    protected override void OnCloseView(TView view)
    {
        view.ClaimButtonClicked -= OnClaim;
        view.Appeared -= OnAppeared;
        view.Node.Destroy();
    }

    void OnClaim() => Claim?.Invoke(Index);
    void OnAppeared() => SetState(Model.ItemState);

    public double SetState(RetentionCalendarItemState state)
    {
        OrbLog.LogWarning(LogType.RetentionCalendar, "Setting {0} {1} as {2}", GetType().Name, Model.Index, state);
        Model.ItemState = state;
        View!.Show(state, CanHaveButton && state == RetentionCalendarItemState.BeforeClaimed);
        return View.SetTrigger(state.ToString());
    }

    public double SetClaimed() => SetState(RetentionCalendarItemState.Claimed);
    public double SetFirstUpcoming() => SetState(RetentionCalendarItemState.FirstUpcoming);
    public void HideItem() => View!.SetTrigger(ANIMATION_HIDE);

    /// <summary>Once a claim is on its way, its button rests until it has failed.</summary>
    public void SetClaimable(bool claimable) => View!.SetClaimable(claimable);

    /// <summary>Comes in again after this many seconds.</summary>
    public double SetNextWeekUpcoming(double delay)
    {
        Tween.Call(delay, () => View!.SetTrigger(ANIMATION_NEXT_WEEK_UPCOMING)).On(View!);
        return delay + View!.LengthOf(ANIMATION_NEXT_WEEK_UPCOMING);
    }
}

public class RetentionCalendarDayItem
    : RetentionCalendarBaseItem<RetentionCalendarDayItemView, RetentionCalendarBaseItemModel>
{
    protected override bool CanHaveButton => true;

    /// <summary>Becomes a day of the next week.</summary>
    public double SetNextWeekUpcoming(int index, double delay)
    {
        Model.Index = index;
        SetState(RetentionCalendarItemState.FurtherUpcoming);
        HideItem();
        return SetNextWeekUpcoming(delay);
    }
}

public class RetentionCalendarWeekItemModel : RetentionCalendarBaseItemModel
{
    /// <summary>The week's last day.</summary>
    public RetentionCalendarStreak Streak { get; set; } = null!;

    /// <summary>The large one beside the days.</summary>
    public bool CurrentWeekItem { get; set; }
}

public class RetentionCalendarWeekItem(IRetentionCalendarAwardManager _awardManager)
    : RetentionCalendarBaseItem<RetentionCalendarWeekItemView, RetentionCalendarWeekItemModel>
{
    public override int Index => Model.Index * RetentionCalendar.DaysOfWeek;
    protected override bool CanHaveButton => Model.CurrentWeekItem;

    protected override void OnApplyView(RetentionCalendarWeekItemView? view)
    {
        var award = Model.Streak.Award;
        var (amount, value) = RetentionCalendarAwardManager.GetNumbers(award, least: 1);
        view!.SetAward(_awardManager.GetAwardLabel(award), _awardManager.GetAwardIconSprite(award, big: false), amount, value);
        base.OnApplyView(view);
    }

    /// <summary>A new cycle begins.</summary>
    public double SetUnclaimed(double delay, RetentionCalendarItemState state)
    {
        SetState(state);
        HideItem();
        return SetNextWeekUpcoming(delay);
    }
}
