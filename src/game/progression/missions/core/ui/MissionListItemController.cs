using System.Globalization;
using Orb.Framework.Core.MVC;
using Orb.Framework.Core.Signals;
using R3;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>What an item of a list is opened with.</summary>
public interface IItemData : IParameters;

public interface IMissionListItemData : IItemData
{
    IMissionData MissionData { get; }
}

public class MissionListItemData(IMissionData mission) : IMissionListItemData
{
    public IMissionData MissionData => mission;
}

public class MissionListItemModel : Model
{
    public IMissionData CachedMissionData { get; private set; } = null!;
    public ReactiveProperty<MissionState> CurrentMissionState { get; } = new();
    public ReactiveProperty<long> MissionProgress { get; } = new();
    public ReactiveProperty<int> HierarchyIndex { get; } = new(-1);
    public long MissionIdentifier => CachedMissionData?.Identifier ?? 0;
    public bool IsDeleteMissionAvailable => CachedMissionData.DeleteAvailable.Value;

    string Key => $"mission_{MissionIdentifier}_progress";

    /// <summary>What the player saw the last time, so that he sees it grow.</summary>
    public long PreviousProgress =>
        long.TryParse(Preferences.GetText(Key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var seen)
        && seen <= CachedMissionData.Progress.Value
            ? seen
            : 0;

    public void SetPreviousProgress() => Preferences.Set(Key, CachedMissionData.Progress.Value.ToString(CultureInfo.InvariantCulture));
    public void ForgetPreviousProgress()
    {
        if (Preferences.Has(Key)) Preferences.Delete(Key);
    }

    public override void SetParameters(IParameters? parameters)
    {
        if (parameters is IMissionListItemData data) CachedMissionData = data.MissionData;
    }
}

public interface IMissionListItemController
{
    event Action<IMissionListItemController>? OnCloseEvent;
    long MissionIdentifier { get; }

    /// <summary>After a new sign-in there are other records of the same missions, and the old ones stand still.</summary>
    bool Shows(IMissionData mission);
    void SetHierarchyIndex(int index);
    void Close();
}

/// <summary>One mission of a list. It never changes the mission itself: it asks the service, and follows what comes of it.</summary>
public abstract class MissionListItemController<TView> : Controller<TView, MissionListItemModel>, IMissionListItemController
    where TView : MissionListItemView
{
    /// <summary>Seconds after which nobody waits for a reward any longer.</summary>
    const double Patience = 10;

    readonly CompositeDisposable MissionSubscriptions = [];
    GiveUp? question;
    Delay? patience;

    [Inject] protected ISignalSubscriber SignalSubscriber { get; private set; } = null!;

    public event Action<IMissionListItemController>? OnCloseEvent;

    protected abstract IMissionService MissionService { get; }
    protected abstract IMissionServiceModel MissionServiceModel { get; }
    protected abstract IMissionManager MissionManager { get; }
    public long MissionIdentifier => Model.MissionIdentifier;
    public bool Shows(IMissionData mission)
        => mission == Model.CachedMissionData || mission.Identifier < 0 && mission.Identifier == MissionIdentifier;
    public void SetHierarchyIndex(int index) => Model.HierarchyIndex.Value = index;

    protected override void OnApplyView(TView? view)
    {
        view!.CollectButtonClickEvent += OnCollectButtonClickEvent;
        view.DeleteMissionButtonClickEvent += OnDeleteMissionButtonClickEvent;
        view.ProgressUpdatedEvent += RefreshIfIdle;
        SignalSubscriber.Subscribe<MissionGivenUpSignal>(OnGivenUp);
        SignalSubscriber.Subscribe<MissionRewardClaimedSignal>(OnRewardClaimed);
        SignalSubscriber.Subscribe<MissionClaimRefusedSignal>(OnRefused);
        var mission = Model.CachedMissionData;
        Model.CurrentMissionState.OnNext(MissionState.Start);
        RefreshMissionState();
        MissionSubscriptions.Add(mission.IsCollected.Skip(1).Where(collected => collected).Subscribe(_ => SetCollectedState()));
        MissionSubscriptions.Add(mission.Progress.Subscribe(Model.MissionProgress.OnNext));
        // What is done tells when there will be others.
        MissionSubscriptions.Add(Model.CurrentMissionState
            .CombineLatest(MissionServiceModel.UpdateMissionsTimestamp, (state, next) => (state, next))
            .Where(it => it.state == MissionState.Collected && it.next > 0).Subscribe(it => view.CountDownTo(it.next)));
    }

    protected override void OnCloseView(TView view)
    {
        MissionSubscriptions.Dispose();
        patience?.Cancel();
        if (question != null) MissionManager.CloseGiveUpPopUp();
        Forget();
        SignalSubscriber.UnsubscribeAll(this);
        OnCloseEvent?.Invoke(this);
        view.Node.Destroy();
    }

    void RefreshMissionState()
    {
        var mission = Model.CachedMissionData;
        if (mission.IsCompleted.CurrentValue && mission.IsCollected.Value) SetCollectedState();
        else Model.CurrentMissionState.OnNext(mission.IsCompleted.CurrentValue ? MissionState.Completed : MissionState.InProcess);
    }

    protected virtual void SetCollectedState()
    {
        Model.ForgetPreviousProgress();
        Model.CurrentMissionState.OnNext(MissionState.Collected);
    }

    void RefreshIfIdle()
    {
        if (Model.CurrentMissionState.Value is MissionState.InProcess or MissionState.Completed) RefreshMissionState();
    }
    void StopWaiting()
    {
        if (Model.CurrentMissionState.Value == MissionState.Waiting) RefreshMissionState();
    }

    // ---- the reward

    void OnCollectButtonClickEvent()
    {
        Model.CurrentMissionState.Value = MissionState.Waiting;
        patience?.Cancel();
        patience = Delay.Call(Patience, StopWaiting);
        MissionService.CollectReward(Model.CachedMissionData);
    }

    void OnRefused(MissionClaimRefusedSignal signal)
    {
        if (signal.MissionsGroupType == MissionService.ServiceType && patience is { Pending: true }) StopWaiting();
    }

    void OnRewardClaimed(MissionRewardClaimedSignal signal)
    {
        if (signal.MissionData?.Identifier == MissionIdentifier && signal.IsNeedToDelete) Close();
    }

    // ---- giving it up

    sealed record GiveUp(WindowSystem.IWindowController Window, Action<WindowSystem.IWindowController> Closed);

    void OnDeleteMissionButtonClickEvent()
    {
        Model.CurrentMissionState.Value = MissionState.Waiting;
        if (MissionManager.OpenGiveUpPopUp(new GiveUpPopupParameters { MissionData = Model.CachedMissionData }) is not { } window)
        {
            StopWaiting();
            return;
        }
        question = new(window, OnAnswered);
        window.OnCloseEvent += OnAnswered;
    }

    void OnAnswered(WindowSystem.IWindowController window)
    {
        Forget();
        if (window is not IGiveUpPopupController { HasGivenUpMission: true }) StopWaiting();
    }

    void Forget()
    {
        if (question is { } asked) asked.Window.OnCloseEvent -= asked.Closed;
        question = null;
    }

    /// <summary>A mission that is gone leaves the list; one that stays can be played on.</summary>
    void OnGivenUp(MissionGivenUpSignal signal)
    {
        if (signal.MissionIdentifier == MissionIdentifier && signal.StatusCode != MissionGiveUpResult.Success) StopWaiting();
    }
}
