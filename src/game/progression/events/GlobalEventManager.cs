using Orb.Bingo.Game;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.ResultScreen;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.CompleteProfile;
using Orb.Common.Missions;
using Orb.Framework.Clearable;
using Orb.Framework.WindowSystem;

namespace Orb.Common.GlobalEvent;

public class GlobalEventManager : IGlobalEventManager, IClearable, IDisposable
{
    const string PrizeLetter = "didedozevwinnermail";

    readonly ICompleteProfileManager _completeProfileManager;
    readonly IMissionsManager _missionsManager;
    readonly IWindowManager _windowManager;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IMessageNotifySender _messageSender;
    readonly Lazy<ContentPane> _contentPane;
    readonly GlobalEventConfig _globalEventConfig;
    readonly IEvolvingRoadManager _evolvingRoadManager;
    readonly ITeamsManager _teamsManager;
    readonly IQuietMoments _quietMoments;
    readonly IInvitations _invitations;

    /// <summary>Gained during a round, and told after it.</summary>
    readonly List<MissionRewardData> _waitingRewards = [];

    /// <summary>What others have been told; nothing while there is no road.</summary>
    (float Points, int Completed)? _cached;
    bool _welcomeDialogShown;

    /// <summary>This many islands had been reached when a window last told of their rewards.</summary>
    int _shown;
    MissionTimerComponent? _globalEventTimerComponent;

    public GlobalEventManager(ICompleteProfileManager completeProfileManager, IMissionsManager missionsManager,
        IWindowManager windowManager, IMessageSubscriber messageSubscriber, IMessageNotifySender messageSender,
        Lazy<ContentPane> contentPane, GlobalEventConfig globalEventConfig, IEvolvingRoadManager evolvingRoadManager,
        GlobalEventResourceManager globalEventFactory, ITeamsManager teamsManager, IQuietMoments quietMoments,
        IInvitations invitations)
    {
        (_completeProfileManager, _missionsManager, _windowManager) =
            (completeProfileManager, missionsManager, windowManager);
        (_messageSubscriber, _messageSender, _contentPane) = (messageSubscriber, messageSender, contentPane);
        (_globalEventConfig, _evolvingRoadManager, GlobalEventFactory) =
            (globalEventConfig, evolvingRoadManager, globalEventFactory);
        (_teamsManager, _quietMoments, _invitations) = (teamsManager, quietMoments, invitations);
        _messageSubscriber.Subscribe<SRoundResultSync>(OnRoundResult);
        _messageSubscriber.Subscribe<SMissionSurprisePointsSync>(OnSurprisePoints);
        _missionsManager.OnMissionsChanged += OnMissionsChanged;
        _missionsManager.OnMissionRewardGained += OnMissionsRewardGained;
        _missionsManager.OnMissionRewardClaimedDetailed += RewardClaimed;
    }

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _missionsManager.OnMissionsChanged -= OnMissionsChanged;
        _missionsManager.OnMissionRewardGained -= OnMissionsRewardGained;
        _missionsManager.OnMissionRewardClaimedDetailed -= RewardClaimed;
        StopTimer();
    }

    public void Clear()
    {
        StopTimer();
        _waitingRewards.Clear();
        (CurrentMission, _cached, _welcomeDialogShown) = (null, null, false);
        OnChangeEventStatus?.Invoke();
    }

    // ---- how it stands

    public event Action<int, MissionController>? OnGlobalEventRewardReceived;
    public event Action<float>? OnGlobalEventPointReceived;
    public Action? OnChangeEventStatus { get; set; }
    public Action<long>? OnRewardClaimed { get; set; }
    public Action? OnLastRewardClaimed { get; set; }
    public Action<int>? OnTimerChange { get; set; }
    public Action? OnTimerEnd { get; set; }

    public MissionController? CurrentMission { get; private set; }
    public GlobalEventResourceManager GlobalEventFactory { get; }
    public bool Enabled => _globalEventConfig.EnableGlobalEvent && CurrentMission is { IsFinished: false };
    public int MissionsCount => CurrentMission?.GetSubmissions().Count ?? 0;
    public float AllProgressValue => CurrentMission?.GetTotalTargetValue() ?? 0;
    public int ReadyToClaimedMissionsCount => CurrentMission?.GetNumberOfUnclaimedRewards() ?? 0;
    public bool IsAllSubmissionsClaimed
        => CurrentMission?.GetSubmissions().TrueForAll(m => m.IsRewardClaimed()) ?? true;

    public long GetTotalMissionTargetValue(MissionController mission)
    {
        var road = CurrentMission?.GetSubmissions() ?? [];
        var place = road.FindIndex(m => m.GetMission().id == mission.GetMission().id);
        return road.Take(place + 1).Sum(m => m.GetTargetValue());
    }

    /// <summary>Other missions change with every ball.</summary>
    void OnMissionsChanged(HashSet<long> changed)
    {
        var road = _missionsManager.GetGlobalEventController();
        if (road != CurrentMission || road != null && changed.Contains(road.GetMainMissionLogId())) UpdateMissions();
    }

    void UpdateMissions()
    {
        CurrentMission = _missionsManager.GetGlobalEventController();
        OrbLog.LogWarning(LogType.GlobalEvent, "Updating missions for GlobalEvent: {0}", CurrentMission != null);
        if (CurrentMission is { } road)
        {
            TellOfProgress(road);
            if (_globalEventTimerComponent == null) _globalEventTimerComponent = new(this, OnTimeChange, OnTimeEnd);
            else _globalEventTimerComponent.Start();
            if (Enabled && !Env.IsWeb && !_welcomeDialogShown) Welcome();
        }
        else StopTimer();
        OnChangeEventStatus?.Invoke();
    }

    void TellOfProgress(MissionController road)
    {
        var (points, completed) = (road.GetTotalTargetValue(), road.NumberOfCompletedSubmissions);
        var before = _cached;
        _cached = (points, completed);
        // The next road begins at the first island.
        _shown = Math.Min(_shown, completed);
        if (completed > before?.Completed) OnGlobalEventRewardReceived?.Invoke(completed, road);
        else if (points > before?.Points) OnGlobalEventPointReceived?.Invoke(points - before.Value.Points);
    }

    void Welcome()
    {
        _welcomeDialogShown = true;
        if (!_globalEventConfig.EnableWelcomeDialog) return;
        _invitations.Add(Invitation.Event, () =>
        {
            // Whoever has found the way needs no invitation.
            if (!Enabled || _contentPane.Value.IsScreenEventVisible) return false;
            Open<WindowGlobalEventWelcomeController>(new WindowGlobalEventWelcomeParameters
            { TimeLeft = CurrentMission?.GetRemainingTime() ?? 0 });
            return true;
        });
    }

    void Open<T>(IWindowParameters parameters) where T : class, IWindowController, new()
        => _windowManager.DeferredOpen<T>(parameters: parameters);

    public void OpenEventScreen() => _contentPane.Value.ShowScreenEvent(isRankDialog: false);

    // ---- time

    void OnTimeChange(int seconds) => OnTimerChange?.Invoke(seconds);

    void OnTimeEnd()
    {
        _globalEventTimerComponent = null;
        OnTimerEnd?.Invoke();
    }

    void StopTimer()
    {
        _globalEventTimerComponent?.StopTime();
        _globalEventTimerComponent = null;
    }

    // ---- rewards that wait

    void OnMissionsRewardGained(SMissionRewardGainedSync message)
    {
        var gained = message.Reward!;
        if (CurrentMission is not { } road || gained.mainMissionLogId != road.GetMainMissionLogId()) return;
        _waitingRewards.Add(gained);
        if (Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_END) TellOfRewards();
    }

    void OnRoundResult(SRoundResultSync message) => TellOfRewards();

    void TellOfRewards()
    {
        if (_waitingRewards.Count > 0) _quietMoments.Run(ShowRewards, large: true);
    }

    public bool ShowsReward(int islands)
        => islands <= _shown || _waitingRewards.Count > 0 && Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_END;

    void ShowRewards()
    {
        // Some may have been taken meanwhile, or paid at the end of the event.
        var road = CurrentMission?.GetSubmissions().Append(CurrentMission).ToList() ?? [];
        _waitingRewards.RemoveAll(r => !road.Exists(m => m.GetReward()?.id == r.id));
        if (_waitingRewards.Count > 0 && _globalEventConfig.EnableGlobalEventAutoOpenEndOfRound) OpenEventScreen();
        else
            foreach (var reward in _waitingRewards)
                Open<WindowRewardGainedController>(Describe(reward));
        if (_waitingRewards.Count > 0) _shown = CurrentMission!.NumberOfCompletedSubmissions;
        _waitingRewards.Clear();
    }

    /// <summary>Of some rewards there aren't enough for everybody.</summary>
    WindowRewardGainedParameters Describe(MissionRewardData gained)
    {
        var (reward, amount) = (gained.rewardId, gained.rewardValue);
        if (_missionsManager.GetMissionConfig(gained.missionId) is { rewardInitialStockAmount: > 0 } mission
            && _missionsManager.GetRewardsInStock(mission.id) < 1)
            (reward, amount) = (mission.fallbackRewardId, mission.fallbackRewardValue);
        return new() { Reward = _missionsManager.GetRewardConfig(reward), RewardAmount = amount };
    }

    // ---- claiming them

    public void ClaimReward(long rewardLogId)
        => Env.GetClient().AddMsg(new CMissionClaimReward(rewardLogId, globalMissionReward: true));

    public void TryToClaimMainMissionReward()
    {
        if (!IsAllSubmissionsClaimed) return;
        if (CurrentMission?.GetReward() is { } reward) ClaimReward(reward.id);
        // The player may have missed the celebration, without which he doesn't come to the next road.
        else if (_evolvingRoadManager.IsLastRank || CurrentMission?.IsRewardClaimed() == true)
            OnLastRewardClaimed?.Invoke();
    }

    void RewardClaimed(bool success, SMissionClaimRewardSync message)
    {
        if (!success || message.RewardData is not { } claimed || _teamsManager.IsTeamMission(claimed.missionId)) return;
        if (CurrentMission is not { } road || claimed.mainMissionLogId != road.GetMainMissionLogId()) return;
        if (claimed.missionId == road.GetMission().id)
        {
            road.DeleteRewardData();
            OnLastRewardClaimed?.Invoke();
            return;
        }
        road.GetSubmissions().Find(m => m.GetMission().id == claimed.missionId)?.DeleteRewardData();
        var reward = _missionsManager.GetRewardConfig(claimed.rewardId);
        Open<WindowRewardClaimedController>(new WindowRewardClaimedParameters
        { Reward = reward, RewardAmount = claimed.rewardValue });
        OnRewardClaimed?.Invoke(claimed.missionId);
        TryToClaimMainMissionReward();
        if (reward?.type == MissionReward.Type.physicalPrize)
            _completeProfileManager.ShowVerifyEmail(PrizeLetter, reward.id);
    }

    public void RankUpdated()
    {
        if (CurrentMission is { } done) _missionsManager.DeleteMission(done);
        UpdateMissions();
    }

    // ---- surprises

    void OnSurprisePoints(SMissionSurprisePointsSync message)
    {
        if (!Enabled) return;
        var (id, amount) = (message.SurpriseId, message.Amount);
        GlobalEventFactory.LoadPrefab<GlobalEventFlyingPointView>("flyingCandy", view =>
        {
            if (view == null) OrbLog.LogError(LogType.GlobalEvent, "flyingCandy assets are missing");
            else _ = new GlobalEventFlyingPointController(id, amount, _messageSender, view, _contentPane.Value);
        }, null);
    }
}
