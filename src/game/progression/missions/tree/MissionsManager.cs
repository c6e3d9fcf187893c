using Orb.Common.GlobalEvent;
using Orb.Framework.Clearable;
using MissionData = com.orbalt.common.nio.cmd.SMissions.MissionData;

namespace Orb.Common.Missions;

/// <summary>The missions that are trees: the event's road and the clan's race.</summary>
public interface IMissionsManager
{
    /// <summary>The numbers, in the server's log, of the main missions that one message has changed.</summary>
    event Action<HashSet<long>>? OnMissionsChanged;

    /// <summary>The server has answered a claim: whether it has paid.</summary>
    event Action<bool>? OnMissionRewardClaimed;
    event Action<bool, SMissionClaimRewardSync>? OnMissionRewardClaimedDetailed;
    event Action<SMissionRewardGainedSync>? OnMissionRewardGained;

    void ClearAllData();
    MissionController? GetGlobalEventController();
    MissionController? GetClanMissionController();

    /// <summary>Forgets this main mission alone.</summary>
    void DeleteMission(MissionController mission);
    void DeleteCompletedMissions();
    void DeleteCompletedMissionsWithoutRewards();
    Mission? GetMissionConfig(long id);
    MissionReward? GetRewardConfig(long id);

    /// <summary>How many rewards of this mission are left; -1 when the server hasn't said.</summary>
    int GetRewardsInStock(long missionId);
}

public class MissionsManager : IMissionsManager, IClearable
{
    const int ClanTarget = 1;

    readonly GlobalEventConfig _globalEventConfig;
    readonly Dictionary<long, MissionGroup> groups = [];
    readonly Dictionary<long, MissionReward> rewardConfigs = [];
    readonly Dictionary<long, Mission> missionConfigs = [];
    readonly Dictionary<long, int> stockInfo = [];

    /// <summary>By the number of the main mission in the server's log, the oldest first.</summary>
    readonly OrderedDictionary<long, MissionController> missions = [];

    public event Action<HashSet<long>>? OnMissionsChanged;
    public event Action<bool>? OnMissionRewardClaimed;
    public event Action<bool, SMissionClaimRewardSync>? OnMissionRewardClaimedDetailed;
    public event Action<SMissionRewardGainedSync>? OnMissionRewardGained;

    public MissionsManager(IMessageSubscriber messageSubscriber, GlobalEventConfig globalEventConfig)
    {
        _globalEventConfig = globalEventConfig;
        messageSubscriber.Subscribe<SMissionRewardGainedSync>(ClaimMissionGainedResult);
        messageSubscriber.Subscribe<SMissionsSync>(SetMissions);
        messageSubscriber.Subscribe<SMissionInfoSync>(AddMissionInfo);
        messageSubscriber.Subscribe<SMissionUpdateSync>(MissionUpdate);
        messageSubscriber.Subscribe<SMissionClaimRewardSync>(ClaimMissionRewardResult);
        messageSubscriber.Subscribe<SMissionStockInfoSync>(SetStockInfo);
        messageSubscriber.Subscribe<SMissionStockUpdateSync>(UpdateStockInfo);
    }

    // ---- what the server says

    void SetMissions(SMissionsSync message)
    {
        var changed = new HashSet<long>();
        foreach (var group in message.Groups ?? []) Add(group);
        AddData(message.Rewards, message.Missions, message.MissionData, changed);
        // What isn't among a group's missions any more is over, even if its last reward was never heard of.
        var told = (message.MissionData ?? []).Select(r => r.mainMissionLogId).ToHashSet();
        Delete((id, m)
            => !told.Contains(id) && message.Groups?.Exists(g => g != null && g.id == m.GetGroup()?.id) == true);
        foreach (var reward in message.RewardData ?? [])
        {
            if (reward == null) continue;
            GetRootMissionController(reward.missionId, reward.mainMissionLogId)?.SetReward(reward);
            changed.Add(reward.mainMissionLogId);
        }
        DeleteCompletedMissionsWithoutRewards();
        OnMissionsChanged?.Invoke(changed);
    }

    void AddMissionInfo(SMissionInfoSync message)
    {
        var changed = new HashSet<long>();
        Add(message.Group);
        AddData(message.Rewards, message.Missions, message.MissionData, changed);
        OnMissionsChanged?.Invoke(changed);
    }

    void Add(MissionGroup? group)
    {
        if (group != null) groups[group.id] = group;
    }

    void AddData(List<MissionReward?>? rewards, List<Mission>? configs, List<MissionData>? records,
        HashSet<long> changed)
    {
        foreach (var reward in rewards ?? [])
            if (reward != null)
                rewardConfigs[reward.id] = reward;
        foreach (var mission in configs ?? []) missionConfigs[mission.id] = mission;
        foreach (var record in records ?? [])
        {
            if (GetRootMissionController(record.missionId, record.mainMissionLogId) is not { } main) continue;
            main.SetData(new(record));
            changed.Add(record.mainMissionLogId);
        }
    }

    /// <summary>The tree with this number; it grows with the first message that names it.</summary>
    MissionController? GetRootMissionController(long missionId, long mainMissionLogId)
    {
        if (missions.TryGetValue(mainMissionLogId, out var known)) return known;
        var cfg = GetMissionConfig(missionId);
        for (var steps = missionConfigs.Count; cfg is { parentMissionId: not 0 }; steps--)
        {
            if (steps == 0) return null; // they lead in a circle
            cfg = GetMissionConfig(cfg.parentMissionId);
        }
        if (cfg == null) return null;
        var main = new MissionController(cfg, GetRewardConfig(cfg.rewardId), groups.GetValueOrDefault(cfg.groupId),
            null, this,
            _globalEventConfig);
        OrbLog.Log(LogType.Missions, LogLevel.Debug, "Adding {0}=> mainMissionLogId:{1}", main.Name, mainMissionLogId);
        main.Init();
        return missions[mainMissionLogId] = main;
    }

    void MissionUpdate(SMissionUpdateSync message)
    {
        if (message.Updates is not { } updates)
        {
            OrbLog.Log(LogType.Missions, "MissionUpdate: NULL MISSIONS");
            return;
        }
        OrbLog.Log(LogType.Missions, "MissionUpdate: Updating {0} missions", updates.Count);
        var changed = new HashSet<long>();
        foreach (var update in updates)
        {
            GetRootMissionController(update.missionId, update.mainMissionLogId)?.Update(update);
            changed.Add(update.mainMissionLogId);
        }
        OnMissionsChanged?.Invoke(changed);
    }

    void ClaimMissionGainedResult(SMissionRewardGainedSync message)
    {
        if (message.Reward is not { } reward
            || GetRootMissionController(reward.missionId, reward.mainMissionLogId) is not { } main) return;
        main.SetReward(reward);
        OnMissionRewardGained?.Invoke(new() { Reward = reward });
    }

    void ClaimMissionRewardResult(SMissionClaimRewardSync message)
    {
        bool success = message.StatusCode == (sbyte)ClaimRewardCodes.Success;
        OnMissionRewardClaimed?.Invoke(success);
        OnMissionRewardClaimedDetailed?.Invoke(success, message);
    }

    void SetStockInfo(SMissionStockInfoSync message)
    {
        foreach (var (mission, amount) in (message.Missions ?? []).Zip(message.AmountInStock ?? []))
            stockInfo[mission] = amount;
    }

    void UpdateStockInfo(SMissionStockUpdateSync message) => stockInfo[message.MissionId] = message.AmountInStock;

    // ---- what there is

    public Mission? GetMissionConfig(long id) => missionConfigs.GetValueOrDefault(id);
    public MissionReward? GetRewardConfig(long id) => rewardConfigs.GetValueOrDefault(id);
    public int GetRewardsInStock(long missionId) => stockInfo.GetValueOrDefault(missionId, -1);

    public MissionController? GetGlobalEventController() =>
        Furthest(m => m.GetGroup()?.type is (int)MissionGroup.Type.road or (int)MissionGroup.Type.evolvingRoad);

    public MissionController? GetClanMissionController() => Furthest(m => m.GetMissionTargetType() == ClanTarget);

    /// <summary>Of several trees the one with the highest status counts, and the oldest of these.</summary>
    MissionController? Furthest(Func<MissionController, bool> qualifies)
        => missions.Values.Where(qualifies).MaxBy(m => m.GetMissionData()?.Status ?? 0);

    // ---- what is over

    public void DeleteMission(MissionController mission) => Delete((_, m) => m == mission);
    public void DeleteCompletedMissions() => Delete((_, m) => m.IsFinishedOrCompleted);
    public void DeleteCompletedMissionsWithoutRewards() => Delete((_, m) => m.IsRewardClaimed());

    void Delete(Func<long, MissionController, bool> which)
    {
        foreach (long id in missions.Where(m => which(m.Key, m.Value)).Select(m => m.Key).ToList()) missions.Remove(id);
    }

    public void ClearAllData()
    {
        groups.Clear();
        rewardConfigs.Clear();
        missionConfigs.Clear();
        missions.Clear();
    }

    void IClearable.Clear()
    {
        ClearAllData();
        stockInfo.Clear();
    }
}

public class MissionsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<MissionsManager>();
}
