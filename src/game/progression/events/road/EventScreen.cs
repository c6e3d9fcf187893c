using Orb.Bingo.BoardGame;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Coins;
using Orb.Bingo.Header;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Game;
using Orb.Common.Missions;
using Orb.Common.Promotions;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Common.GlobalEvent;

/// <summary>The road of the event, where rewards are claimed.</summary>
public class EventScreen : Presenter<EventScreenBaseView>, IEventScreen, IDisposable
{
    const int None = -1;

    /// <summary>Seconds after which no answer to a claim is expected any more.</summary>
    const double Patience = 10;

    readonly IGlobalEventManager _globalEventManager;
    readonly IEvolvingRoadManager _evolvingRoadManager;
    readonly IMissionsManager _missionsManager;
    readonly IPromotionsManager _promotionsManager;
    readonly IWindowManager _windowManager;
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly Lazy<ContentPane> _contentPane;
    readonly Lazy<HeaderBase> _header;
    readonly GlobalEventConfig _globalEventConfig;
    readonly Container _container;

    /// <summary>The island whose reward has been asked for.</summary>
    int _cachedClaimedRewardIndex = None;
    Delay? _patience;
    bool _rankIncreased, _open;

    public EventScreen(IGlobalEventManager globalEventManager, IEvolvingRoadManager evolvingRoadManager,
        IMissionsManager missionsManager,
        IPromotionsManager promotionsManager, IWindowManager windowManager, ISignalSender signalSender,
        ISignalSubscriber signalSubscriber,
        Lazy<ContentPane> contentPane, Lazy<HeaderBase> header, GlobalEventConfig globalEventConfig,
        Container container)
    {
        (_globalEventManager, _evolvingRoadManager, _missionsManager) =
            (globalEventManager, evolvingRoadManager, missionsManager);
        _promotionsManager = promotionsManager;
        _windowManager = windowManager;
        _contentPane = contentPane;
        _header = header;
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        _globalEventConfig = globalEventConfig;
        _container = container;
        _globalEventManager.OnChangeEventStatus += EventStatusChanged;
        _globalEventManager.OnRewardClaimed += OnRewardClaimed;
        _globalEventManager.OnLastRewardClaimed += OnLastRewardClaimed;
        _globalEventManager.OnTimerChange += OnTimeChange;
        _globalEventManager.OnTimerEnd += OnTimeEnd;
        _missionsManager.OnMissionRewardClaimed += OnClaimAnswered;
        _signalSubscriber.Subscribe<StateChangeSignal>(OnStateChange);
    }

    public void Dispose()
    {
        _globalEventManager.OnChangeEventStatus -= EventStatusChanged;
        _globalEventManager.OnRewardClaimed -= OnRewardClaimed;
        _globalEventManager.OnLastRewardClaimed -= OnLastRewardClaimed;
        _globalEventManager.OnTimerChange -= OnTimeChange;
        _globalEventManager.OnTimerEnd -= OnTimeEnd;
        _missionsManager.OnMissionRewardClaimed -= OnClaimAnswered;
        _signalSubscriber.UnsubscribeAll(this);
    }

    List<MissionController> Missions => _globalEventManager.CurrentMission?.GetSubmissions() ?? [];

    public bool CanShow => _globalEventManager.Enabled;
    public bool IsVisible => view is { Destroyed: false, Node.ActiveInTree: true };

    public long GetCurrencyBalance()
        => _globalEventManager.AllProgressValue is var points && float.IsFinite(points)
            ? (long)points * EventMissionHelper.Whole
            : 0;

    // ---- coming and going

    public void Show()
    {
        _open = true;
        if (view.Exists())
        {
            view!.Node.Active = true;
            UpdateView();
            _contentPane.Value.ShowScreen(MainScreenType.EVENT);
        }
        else
            _globalEventManager.GlobalEventFactory!.LoadPrefab<EventScreenBaseView>("eventScreen", own =>
            {
                var made = own ?? EventScreenBaseView.Create()!;
                _container.InjectTree(made.Node);
                _contentPane.Value.SetScreen(made, MainScreenType.EVENT, wide: true);
                // It may have come late.
                if (_open) _contentPane.Value.ShowScreen(MainScreenType.EVENT);
                Take(made);
            }, null);
        _header.Value.Show();
        _signalSender.SendEmpty<GlobalEventOpenedSignal>();
    }

    /// <summary>Fills a new view, and listens to it.</summary>
    public void Take(EventScreenBaseView made)
    {
        view = made;
        view.Init(this);
        (view as EventScreenViewPagination)?.SetVisibilityOfPaginationContainer(_globalEventConfig
            .EnableGlobalEventStagesUi);
        view.SetOnItemClick((index, _) => OnItemClick(index));
        view.EventScreenInit(Missions, UpdateView);
        OnTimeChange(_globalEventManager.CurrentMission?.GetRemainingTime() ?? None);
    }

    public void OnShow()
    {
        var done = _globalEventManager.IsAllSubmissionsClaimed
            && _globalEventManager.CurrentMission?.CanClaimReward() != true;
        if (done && _evolvingRoadManager.IsLastRank) ShowCelebrationWindow(forceFinished: true);
        else _globalEventManager.TryToClaimMainMissionReward();
        _signalSubscriber.Subscribe<BoardGameOpenedSignal>(BoardGameOpened);
    }

    public void Hide()
    {
        _open = false;
        if (_rankIncreased && _globalEventConfig.EnablePersonalPromotion)
        {
            _rankIncreased = false;
            _promotionsManager.SendUpdatePromotionsRequest();
        }
        if (view.Exists()) view!.Node.Active = false;
        _header.Value.Hide();
        _signalSubscriber.Unsubscribe<BoardGameOpenedSignal>(BoardGameOpened);
    }

    public void Leave() => _contentPane.Value.ShowScreenPrevious();
    void BoardGameOpened(BoardGameOpenedSignal signal) => Leave();

    // ---- what the event does

    void UpdateView()
    {
        if (!view.Exists() || _globalEventManager.CurrentMission is not { } road) return;
        view!.SetTitle(road.Name);
        view.UpdateItemsData(Missions);
        view.SetCurrencyBalance(CoinsExtensions.MoneyToAbbreviatedString(GetCurrencyBalance(), optionalCents: true));
        view.AnimateToMilestone(road.GetLastMission(), _globalEventManager.MissionsCount);
    }

    void EventStatusChanged()
    {
        if (!IsVisible) return;
        if (_globalEventManager.Enabled) UpdateView();
        else Leave();
    }

    void OnTimeChange(int seconds)
    {
        if (view.Exists()) view!.SetTimer(seconds);
    }

    /// <summary>An event that is over has nothing more to show.</summary>
    void OnTimeEnd()
    {
        OnTimeChange(None);
        if (IsVisible) Leave();
    }

    // ---- rewards

    void OnItemClick(int index)
    {
        if (view!.Items.FirstOrDefault(i => i.CurrentIndex == index) is not { } item)
        {
            OrbLog.LogError(OrbLogType.Events, "OnItemClick item null");
            return;
        }
        var mission = item.Data;
        if (!mission.IsCompleted)
            _windowManager.Open<WindowRewardInfoController>(new WindowRewardInfoParameters
            {
                Mission = mission.GetMission(),
                MissionRequirement = _globalEventManager.GetTotalMissionTargetValue(mission), Stock = item.Stock
            });
        else if (mission.GetReward() is { } reward && _cachedClaimedRewardIndex != index)
        {
            _cachedClaimedRewardIndex = index;
            _globalEventManager.ClaimReward(reward.id);
            foreach (var other in view.Items) other.Enabled = false;
            _patience = Delay.Call(Patience, Settle);
        }
    }

    void OnRewardClaimed(long missionId) => Settle();

    /// <summary>The server has refused.</summary>
    void OnClaimAnswered(bool paid)
    {
        if (!paid) Settle();
    }

    void OnStateChange(StateChangeSignal signal)
    {
        if (signal.StateId == Protocol.STATE_RELOADING) Settle();
    }

    /// <summary>No answer is awaited any more: the islands show what there is, and can be tapped again.</summary>
    void Settle()
    {
        _patience?.Cancel();
        (_patience, _cachedClaimedRewardIndex) = (null, None);
        if (!view.Exists()) return;
        foreach (var item in view!.Items) item.Enabled = true;
        if (Missions is { Count: > 0 } missions) view.UpdateItemsData(missions);
    }

    // ---- ranks

    public void ShowHelpDialog() => _windowManager.Open<WindowMissionsInfoController>();

    public void ShowRankDialog()
    {
        if (_evolvingRoadManager is { Enable: true, CurrentRank: >= 0 })
            _windowManager.Open<WindowRankInfoController>();
    }

    void OnLastRewardClaimed() => ShowCelebrationWindow(forceFinished: _evolvingRoadManager.MaxRank < 1);

    void ShowCelebrationWindow(bool forceFinished)
    {
        var done = _globalEventManager.CurrentMission;
        _windowManager.DeferredOpen<WindowFinishRoadCelebrationController>(
            window => window.Controller.OnCloseEvent += RankUp,
            parameters: new WindowFinishRoadCelebrationParameters
            {
                Rank = _evolvingRoadManager.CurrentRank, IsLastRank = _evolvingRoadManager.IsLastRank,
                ForceShowFinished = forceFinished
            });

        void RankUp(IWindowController window)
        {
            window.OnCloseEvent -= RankUp;
            // After a lost connection the server has sent the next road by itself.
            if (_globalEventManager.CurrentMission != done) return;
            _rankIncreased = true;
            _evolvingRoadManager.LevelUp();
            _globalEventManager.RankUpdated();
        }
    }
}
