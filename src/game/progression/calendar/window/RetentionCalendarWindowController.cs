using System.Collections;
using Orb.Bingo.Backgrounds;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using ItemState = Orb.Bingo.RetentionCalendar.RetentionCalendarItemState;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarWindowParameters : IWindowParameters
{
    public string? Name { get; init; }

    /// <summary>Both change when a new week begins before the player's eyes.</summary>
    public int CurrentStreak { get; set; }
    public long CurrentCooldown { get; set; }
    public long CalendarCooldown { get; init; }
    public required IReadOnlyDictionary<int, RetentionCalendarStreak> StreaksData { get; init; }
    public StreakWasReset? ResetStreak { get; init; }

    /// <summary>The explanation comes with it.</summary>
    public bool IsOpenFirstTime { get; init; }

    public static RetentionCalendarWindowParameters Of(RetentionCalendar data, bool isFirstTime) => new()
    {
        Name = data.Name, CurrentStreak = data.CurrentStreak, CurrentCooldown = data.CurrentCooldownSec,
        CalendarCooldown = data.CooldownSec, StreaksData = data.Config!.Streaks!, ResetStreak = data.StreakReset,
        IsOpenFirstTime = isFirstTime,
    };
}

public class RetentionCalendarWindowModel : ParameterizedWindowModel<RetentionCalendarWindowParameters>;

/// <summary>The player's week: what he has, what he can take now, and what is still to come.</summary>
[WindowLayer(WindowLayer.PopUp)]
public partial class RetentionCalendarWindowController
    : WindowController<RetentionCalendarWindowView, RetentionCalendarWindowModel>
{
    const int DAY_IN_WEEK = RetentionCalendar.DaysOfWeek, MAX_DAY_ITEM = DAY_IN_WEEK - 1,
        MAX_WEEK_ITEM = RetentionCalendar.Weeks,
        MIN_SECONDS_BEFORE_AUTO_CLAIMING = 3;

    [Inject] readonly IRetentionCalendarManager _calendarManager = null!;
    [Inject] readonly IRetentionCalendarItemFactory _itemFactory = null!;
    [Inject] readonly IRetentionCalendarAwardManager _awardManager = null!;
    [Inject] readonly IAssetBundleBackgrounds _backgrounds = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly RetentionCalendarConfig _config = null!;

    readonly RetentionCalendarDayItem[] _dayItems = new RetentionCalendarDayItem[MAX_DAY_ITEM];
    readonly RetentionCalendarWeekItem[] _weekItems = new RetentionCalendarWeekItem[MAX_WEEK_ITEM];
    RetentionCalendarWeekItem _currentWeekItem = null!;
    RetentionCalendarWelcomeWindowController? _welcomeWindowController;
    Routine? _autoClaim;

    /// <summary>The player has seen the spins that he won.</summary>
    public event Action? SpinAwardReady;
    public event Action<bool>? WelcomeWindowStatusChanged;

    RetentionCalendarWindowParameters Calendar => Model.Parameters;

    protected override void OnApplyView(RetentionCalendarWindowView view)
    {
        _backgrounds.GetBackground(_config.BackgroundId, view.SetBackground);
        _calendarManager.NextRewardAvailableInText += view.SetCurrentCooldownTimer;
        view.HelpButtonClicked += ShowHelpWindow;
        SetupItems(view);
        SetActivityRequirements(view);
        view.SetDailyBonusTimerVisible(_config.EnableDailyBonusTimer);
        view.ShowHelpButton(_config.EnableRetentionCalendarHelp);
    }

    protected override void OnCloseView(RetentionCalendarWindowView view)
    {
        _calendarManager.NextRewardAvailableInText -= view.SetCurrentCooldownTimer;
    }

    protected override void OnOpen()
    {
        if (Calendar.ResetStreak?.Reason == StreakWasReset.Lost)
            WindowManager.DeferredOpen<RetentionCalendarLostStreakWindowController>();
        if (Calendar.IsOpenFirstTime) ShowHelpWindow();
    }

    /// <summary>The player has gone: nothing is claimed for the next one.</summary>
    public void Forget() => _autoClaim?.Stop();

    // ---- the items

    void SetupItems(RetentionCalendarWindowView view)
    {
        var week = Calendar.CurrentStreak / DAY_IN_WEEK;
        for (var i = 0; i < MAX_DAY_ITEM; i++)
        {
            var day = week * DAY_IN_WEEK + i + 1;
            var item = _dayItems[i] = new RetentionCalendarDayItem();
            (item.Model.Index, item.Model.ItemState) = (day, StateOf(day));
            item.ApplyView(view.Place(_itemFactory.CreateDayItem(view.Days), i));
            item.Claim += ClaimStreak;
        }
        AddCurrentWeek(view, week + 1, StateOf((week + 1) * DAY_IN_WEEK));
        for (var i = 0; i < MAX_WEEK_ITEM; i++)
            _weekItems[i] = CreateWeek(view.Hang(_itemFactory.CreateWeekItem(view.Weeks, current: false), i), i + 1,
                i < week ? ItemState.Claimed : i == week ? ItemState.FurtherUpcoming : ItemState.None, current: false);
        if (StateOf(Calendar.CurrentStreak + 1) != ItemState.BeforeClaimed) return;
        view.Shine(Calendar.CurrentStreak % DAY_IN_WEEK);
        // The week's award waits for the player, and so does whoever starts over.
        if (week * DAY_IN_WEEK + MAX_DAY_ITEM > Calendar.CurrentStreak && Calendar.ResetStreak == null)
            _autoClaim = Routines.Run(ClaimAutomatically());
    }

    void AddCurrentWeek(RetentionCalendarWindowView view, int week, ItemState state)
    {
        _currentWeekItem = CreateWeek(view.Place(_itemFactory.CreateWeekItem(view.Days, current: true)), week, state,
            current: true);
        _currentWeekItem.Claim += ClaimStreak;
    }

    RetentionCalendarWeekItem CreateWeek(RetentionCalendarWeekItemView view, int week, ItemState state, bool current)
    {
        var item = new RetentionCalendarWeekItem(_awardManager);
        (item.Model.Index, item.Model.ItemState, item.Model.CurrentWeekItem) = (week, state, current);
        item.Model.Streak = Calendar.StreaksData[week * DAY_IN_WEEK];
        item.ApplyView(view);
        return item;
    }

    ItemState StateOf(int day) => day <= Calendar.CurrentStreak ? ItemState.Claimed :
        day > Calendar.CurrentStreak + 1 ? ItemState.FurtherUpcoming :
        Calendar.CurrentCooldown > 0 ? ItemState.FirstUpcoming : ItemState.BeforeClaimed;

    // ---- what makes the next gift greater

    void SetActivityRequirements(RetentionCalendarWindowView view)
    {
        var requirement = Calendar.StreaksData[Calendar.CurrentStreak + 1].ActivityRequirement;
        var mask = (RetentionCalendarActivityRequirementType)requirement.ActivityTypesBitMask;
        RetentionCalendarActivityRequirementType[] kinds =
            [.. Enum.GetValues<RetentionCalendarActivityRequirementType>().Where(k => k != 0 && mask.HasFlag(k))];
        OrbLog.LogWarning(LogType.RetentionCalendar, "Setting ActivityRequirements Panel: {0}: {1}", (int)mask,
            string.Join("; ", kinds));
        var days = requirement.IntervalMinutes / (24 * 60);
        var text = _localizationManager.GetTextValue("LB_RETENTION_CALENDAR_ACTIVITY_REQUIREMENT",
            new KeyValuePair("amount", requirement.AmountRequired.ToString()),
            new KeyValuePair("type", NameOf(kinds.FirstOrDefault())),
            new KeyValuePair("timeframe", days == 1
                ? _localizationManager.GetTextValue("LB_RETENTION_CALENDAR_ONE_DAY")
                : $"{days} {_localizationManager.GetTextValue("LB_DAYS")}"));
        view.SetActivityRequirementsInfo(text, $"{requirement.UserProgress}/{requirement.AmountRequired}",
            requirement.Met,
            kinds.FirstOrDefault());
        view.SetActivityRequirementLines([.. kinds.Select(k => (k, NameOf(k)))]);
        view.SetActivityRequirementsVisible(_config.EnableUIActivityRequirement);
    }

    string NameOf(RetentionCalendarActivityRequirementType kind)
        => _localizationManager.GetTextValue("LB_RETENTION_CALENDAR_ACTIVITY_REQUIREMENT_TYPE_" + (int)kind);

    // ---- claiming

    void ClaimStreak(int day)
    {
        _autoClaim?.Stop();
        SetClaimable(false);
        _calendarManager.ClaimReward(day);
    }

    /// <summary>The player may try again.</summary>
    public void HandleClaimFailure() => SetClaimable(true);

    void SetClaimable(bool claimable)
    {
        if (View == null) return;
        var place = Calendar.CurrentStreak % DAY_IN_WEEK;
        if (place < MAX_DAY_ITEM) _dayItems[place].SetClaimable(claimable);
        else _currentWeekItem.SetClaimable(claimable);
    }

    /// <summary>For whoever just looks on. It goes on when the window is closed, so that no gift is lost.</summary>
    IEnumerator ClaimAutomatically()
    {
        var ticks = _config.AutoClaimTimerInSec is 1 or 2
            ? _config.AutoClaimTimerInSec
            : MIN_SECONDS_BEFORE_AUTO_CLAIMING;
        for (var left = ticks; ;)
        {
            if (_welcomeWindowController == null && --left == 0) break;
            yield return Wait.Seconds(ticks);
        }
        _autoClaim = null;
        ClaimStreak(Calendar.CurrentStreak + 1);
    }

    // ---- further windows

    void ShowHelpWindow()
    {
        if (_welcomeWindowController != null) return;
        _welcomeWindowController = WindowManager.Open<RetentionCalendarWelcomeWindowController>();
        if (_welcomeWindowController == null) return;
        _welcomeWindowController.OnCloseEvent += _ =>
        {
            _welcomeWindowController = null;
            WelcomeWindowStatusChanged?.Invoke(false);
        };
        WelcomeWindowStatusChanged?.Invoke(true);
    }

    void ShowRewardWindow(RetentionCalendarRewardAward? award)
    {
        if (award == null)
        {
            Close();
            return;
        }
        var parameters = new RetentionCalendarRewardWindowParameters { Award = award };
        WindowManager.DeferredOpen<RetentionCalendarRewardWindowController>(opened => opened.Controller.OnCloseEvent +=
            _ =>
            {
                Close();
                if (award.Type == (byte)RetentionCalendarAwardType.Spin) SpinAwardReady?.Invoke();
            }, parameters: parameters);
    }
}
