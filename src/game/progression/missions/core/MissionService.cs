using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Core.Timers;
using static Orb.Framework.Missions.Core.MissionUpdateSync;

namespace Orb.Framework.Missions.Core;

public interface IMissionService
{
    MissionsGroupType ServiceType { get; }

    /// <summary>Asks the server to take the mission away; it brings another one.</summary>
    void DeleteMission(IMissionData mission);

    /// <summary>Asks the server for the reward.</summary>
    void CollectReward(IMissionData mission);
}

/// <summary>
/// Keeps the missions of one kind of group as the server tells. A new mission is announced first and comes into the model with
/// its start; claims and give-ups change something only when the server answers.
/// </summary>
public abstract class MissionService<TModel> : IMissionService, IInitializable, IDisposable where TModel : class, IMissionServiceModel
{
    readonly List<IMissionGroupData> _cachedNewMissionGroups = [];

    /// <summary>The next update swaps a mission that was given up for its replacement.</summary>
    bool _isGiveUpEnabled;

    [Inject] protected TModel ServiceModel { get; private set; } = null!;
    [Inject] protected IMessageNotifySender MessageNotifySender { get; private set; } = null!;
    [Inject] protected IMessageSubscriber MessageSubscriber { get; private set; } = null!;
    [Inject] protected ISignalSender SignalSender { get; private set; } = null!;
    [Inject] protected TimerPool TimerPool { get; private set; } = null!;

    public abstract MissionsGroupType ServiceType { get; }
    List<IMissionGroupData> Groups => ServiceModel.MissionGroupDataList;

    /// <summary>The missions of the model are others, or in another state. Everybody else hears of it afterwards.</summary>
    protected virtual void OnMissionGroupsUpdated() { }

    // ---- what players want

    public void DeleteMission(IMissionData mission)
    {
        var message = MessageNotifySender.GetMessage<MissionGiveUpNotify>();
        message.MissionIdentifier = mission.Identifier;
        MessageNotifySender.Send(message);
    }

    public void CollectReward(IMissionData mission)
    {
        var message = MessageNotifySender.GetMessage<ClaimRewardNotify>();
        message.RewardLogId = mission.RewardId.Value;
        MessageNotifySender.Send(message);
    }

    // ---- what the server says

    /// <summary>Missions count from the first sign-in on.</summary>
    public void Initialize() => MessageSubscriber.Subscribe<LoginOkSync>(AddListeners);

    void AddListeners(LoginOkSync message)
    {
        MessageSubscriber.Subscribe<MissionsSync>(OnMissions);
        MessageSubscriber.Subscribe<MissionRewardGainedSync>(OnRewardGained);
        MessageSubscriber.Subscribe<MissionClaimRewardSync>(OnClaimed);
        MessageSubscriber.Subscribe<MissionUpdateSync>(OnUpdate);
        MessageSubscriber.Subscribe<MissionInfoSync>(OnMissionInfo);
        MessageSubscriber.Subscribe<MissionGiveUpSync>(OnGivenUp);
        MessageSubscriber.Unsubscribe<LoginOkSync>(AddListeners);
    }

    public virtual void Dispose() => MessageSubscriber.UnsubscribeAll(this);

    /// <summary>Missions of teams are known by their template, all others by the player's own number.</summary>
    bool Matches(IMissionData mission, UpdatedMission update) =>
        ServiceType is MissionsGroupType.Team or MissionsGroupType.Clan
            ? mission.MissionId == update.MissionId
            : mission.Identifier == update.MainMissionIdentifier;

    bool Matches(IMissionData mission, long identifier, long missionId) =>
        ServiceType == MissionsGroupType.Team
            ? mission.MainMissionIdentifier == identifier && mission.MissionId == missionId
            : mission.Identifier == identifier;

    void OnMissions(MissionsSync message)
    {
        IMissionGroupData[] former = message.AreGlobalMissions ? [] : [.. Groups];
        if (!message.AreGlobalMissions)
        {
            // Nothing of what was known before counts any more, nor the end of the last day. What is announced still comes.
            Groups.Clear();
            (_isGiveUpEnabled, ServiceModel.UpdateMissionsTimestamp.Value) = (false, 0);
        }
        var mine = (message.MissionGroupDataList ?? []).FindAll(g => g.GroupType == ServiceType);
        foreach (var group in mine)
        {
            AddMissionGroup(group);
            if (ServiceModel.UpdateMissionsTimestamp.Value is var next && (next == 0 || next > group.UpdateTimestamp))
                ServiceModel.UpdateMissionsTimestamp.Value = group.UpdateTimestamp;
            foreach (var mission in group.MissionDataList.Where(m => m.RewardExpirationDate > 0)) WatchReward(mission);
        }
        _cachedNewMissionGroups.RemoveAll(g => g.MissionDataList.TrueForAll(m
            => Groups.GetMissionDataByPredicate(k => k.Identifier == m.Identifier) != null));
        if (mine.Count > 0) MissionGroupsUpdated();
        else if (!message.AreGlobalMissions) OnMissionGroupsUpdated();
        // Whoever followed them follows the new ones by now.
        foreach (var group in former) group.ForceExpire();
        Count();
    }

    /// <summary>A newer version of a group takes its place, and what isn't over in the older one stays.</summary>
    void AddMissionGroup(IMissionGroupData group)
    {
        var place = Groups.FindIndex(g => g.GroupId == group.GroupId);
        if (place < 0)
        {
            Groups.Add(group);
            return;
        }
        var old = Groups[place];
        if (ServiceType != MissionsGroupType.Clan)
            foreach (var mission in old.MissionDataList.FindAll(m => m.IsCompleted.CurrentValue && m.IsCollected.Value))
                RemoveMission(mission);
        group.MissionDataList.AddRange(old.MissionDataList);
        old.ForceExpire();
        Groups[place] = group;
    }

    void OnMissionInfo(MissionInfoSync message)
    {
        if (message.MissionGroupData is { } group && group.GroupType == ServiceType) _cachedNewMissionGroups.Add(group);
        Count();
    }

    void OnUpdate(MissionUpdateSync message)
    {
        if (_isGiveUpEnabled) GiveUpUpdateMissionList(message.UpdatedMissionList);
        else CommonUpdateMissionList(message.UpdatedMissionList);
        Count();
        UpdateMissionTimestamp();
    }

    void CommonUpdateMissionList(List<UpdatedMission> updates)
    {
        foreach (var update in updates)
        {
            var mission = Groups.GetMissionDataByPredicate(m => Matches(m, update));
            switch (update.Action)
            {
                case Start when _cachedNewMissionGroups.GetGroupWithSoughtMission(m => Matches(m, update)) is { } group:
                    AddMissionGroup(group);
                    _cachedNewMissionGroups.Remove(group);
                    break;
                case ProgressMade when mission != null && ServiceType == MissionsGroupType.Clan && update.TargetType == 2:
                    mission.Contributions[update.TargetId] = update.Progress;
                    break;
                case ProgressMade when mission != null:
                    mission.Progress.Value = update.Progress;
                    break;
                case Completed when mission is { NotifiedCompleted: false }:
                    mission.NotifiedCompleted = true;
                    var signal = SignalSender.GetSignal<MissionFinishedSignal>();
                    (signal.GroupType, signal.MissionIdentifier, signal.MissionType) = (ServiceType, mission.Identifier, mission.Type);
                    SignalSender.Send(signal);
                    break;
                case Finished when mission != null:
                    RemoveMission(mission);
                    break;
            }
        }
        MissionGroupsUpdated();
    }

    void GiveUpUpdateMissionList(List<UpdatedMission> updates)
    {
        _isGiveUpEnabled = false;
        var (finished, started) = (updates.Find(u => u.Action == Finished), updates.Find(u => u.Action == Start));
        if (finished != null && started != null
            && Groups.GetMissionDataByPredicate(m => m.Identifier == finished.MainMissionIdentifier) is { } old
            && _cachedNewMissionGroups.GetGroupWithSoughtMission(m => m.Identifier == started.MainMissionIdentifier) is { } announced)
        {
            ReplaceMissionInGroup(old, announced);
            _cachedNewMissionGroups.Remove(announced);
        }
        MissionGroupsUpdated();
    }

    void ReplaceMissionInGroup(IMissionData old, IMissionGroupData announced)
    {
        if (Groups.Find(g => g.GroupId == announced.GroupId) is not { } group) return;
        var place = group.MissionDataList.IndexOf(old);
        RemoveMission(old);
        group.MissionDataList.Insert(place < 0 ? group.MissionDataList.Count : place, announced.MissionDataList[0]);
        group.MissionAlreadySkippedCount = announced.MissionAlreadySkippedCount;
    }

    void OnGivenUp(MissionGiveUpSync message)
    {
        if (message.StatusCode == MissionGiveUpResult.Success) _isGiveUpEnabled = true;
        var signal = SignalSender.GetSignal<MissionGivenUpSignal>();
        (signal.StatusCode, signal.MissionIdentifier) = (message.StatusCode, message.MissionIdentifier);
        SignalSender.Send(signal);
    }

    void OnClaimed(MissionClaimRewardSync message)
    {
        if (message.StatusCode == MissionClaimRewardResult.Success)
            foreach (var group in Groups.ToArray())
                foreach (var mission in group.MissionDataList.FindAll(m => Matches(m, message.MissionIdentifier, message.MissionId)))
                    Collect(mission, group);
        else
        {
            var refused = SignalSender.GetSignal<MissionClaimRefusedSignal>();
            refused.MissionsGroupType = ServiceType;
            SignalSender.Send(refused);
        }
        Count();
    }

    void Collect(IMissionData mission, IMissionGroupData group)
    {
        mission.IsCollected.Value = true;
        var signal = SignalSender.GetSignal<MissionRewardClaimedSignal>();
        (signal.MissionsGroupType, signal.MissionData) = (ServiceType, mission);
        // Enough others go on.
        if (group.MissionDataList.Count > group.MaxActiveMissionsAtOnce
            && group.MissionDataList.Count(m => m != mission && !m.IsCompleted.CurrentValue && !m.IsCollected.Value)
            >= group.MaxActiveMissionsAtOnce)
        {
            RemoveMission(mission);
            signal.IsNeedToDelete = true;
        }
        SignalSender.Send(signal);
    }

    void OnRewardGained(MissionRewardGainedSync message)
    {
        foreach (var mission in Groups.Concat(_cachedNewMissionGroups).SelectMany(g => g.MissionDataList)
            .Where(m => Matches(m, message.MainMissionLogId, message.MissionId)))
        {
            mission.RewardId.Value = message.Id;
            if (message.ExpirationDate < 1) continue;
            mission.RewardExpirationDate = message.ExpirationDate;
            WatchReward(mission);
        }
        Count();
    }

    // ---- the model

    void WatchReward(IMissionData mission)
    {
        StopWatching(mission);
        mission.RewardExpirationTimer = TimerPool.Get();
        mission.RewardExpirationTimer.StartTimer(mission.RewardExpirationDate, () => RewardExpired(mission.Identifier));
    }

    void StopWatching(IMissionData mission)
    {
        if (mission.RewardExpirationTimer is { } timer) TimerPool.Put(timer);
        mission.RewardExpirationTimer = null;
    }

    /// <summary>The timer may be an older one: only what is really over goes.</summary>
    void RewardExpired(long identifier)
    {
        foreach (var group in Groups.ToArray())
        {
            foreach (var mission in group.MissionDataList.FindAll(m
                => m.Identifier == identifier && m.RewardExpirationDate > 0 && m.RewardExpirationDate <= Epoch.Current))
                RemoveMission(mission);
            if (group.MissionDataList.Count == 0) Groups.Remove(group);
        }
        Count();
        MissionGroupsUpdated();
    }

    void RemoveMission(IMissionData mission)
    {
        foreach (var group in Groups) group.MissionDataList.Remove(mission);
        StopWatching(mission);
        UpdateMissionTimestamp();
        (mission as IDisposable)?.Dispose();
    }

    void UpdateMissionTimestamp()
    {
        if (Groups.Count == 0) return;
        var open = Groups.SelectMany(g => g.MissionDataList).Where(m => !m.IsCompleted.CurrentValue).ToArray();
        ServiceModel.UpdateMissionsTimestamp.Value =
            open.Length == 0 ? Groups.GetUpdateTimestamp() : open.Min(m => m.EndOfLifeTimestamp.Value);
    }

    void MissionGroupsUpdated()
    {
        foreach (var group in Groups)
            foreach (var mission in group.MissionDataList)
                mission.DeleteAvailable.Value = group.MissionAlreadySkippedCount < group.MaxMissionSkipCount && mission.IsDeleteAllowed;
        OnMissionGroupsUpdated();
        var signal = SignalSender.GetSignal<MissionGroupsUpdatedSignal>();
        (signal.MissionsGroupType, signal.MissionGroupsData) = (ServiceType, Groups);
        SignalSender.Send(signal);
    }

    void Count() => (ServiceModel as IMissionServiceMutableModel)?.UpdateUnclaimedRewardCount();
}

/// <summary>The missions of a kind are others, or in another state.</summary>
public class MissionGroupsUpdatedSignal : Signal
{
    public MissionsGroupType MissionsGroupType { get; set; }

    /// <summary>The live list.</summary>
    public List<IMissionGroupData>? MissionGroupsData { get; set; }

    public override void Clear() => (MissionsGroupType, MissionGroupsData) = (default, null);
}

/// <summary>The player has done what a mission asks.</summary>
public class MissionFinishedSignal : Signal
{
    public MissionsGroupType GroupType { get; set; }
    public long MissionIdentifier { get; set; }
    public int MissionType { get; set; }

    public override void Clear() => (GroupType, MissionIdentifier, MissionType) = (default, long.MinValue, int.MinValue);
}

/// <summary>The player has taken the reward of a mission.</summary>
public class MissionRewardClaimedSignal : Signal
{
    public MissionsGroupType MissionsGroupType { get; set; }
    public IMissionData? MissionData { get; set; }

    /// <summary>The mission is gone.</summary>
    public bool IsNeedToDelete { get; set; }

    public override void Clear() => (MissionsGroupType, MissionData, IsNeedToDelete) = (default, null, false);
}

/// <summary>The server has refused a reward. It doesn't say which one.</summary>
public class MissionClaimRefusedSignal : Signal
{
    public MissionsGroupType MissionsGroupType { get; set; }

    public override void Clear() => MissionsGroupType = default;
}

/// <summary>The answer to the wish to give a mission up.</summary>
public class MissionGivenUpSignal : Signal
{
    public MissionGiveUpResult StatusCode { get; set; }
    public long MissionIdentifier { get; set; }

    public override void Clear() => (StatusCode, MissionIdentifier) = (default, 0);
}
