using Orb.Common.Client;
using Orb.Common.GlobalEvent;

namespace Orb.Common.Missions;

public enum LogType { Missions = 0 }

/// <summary>Holds one tree that is running now.</summary>
public interface IMissionsListener
{
    MissionController? CurrentMission { get; }
}

/// <summary>
/// A mission of the server with those that it is made of: the islands of the event's road, the stages of a clan's race.
/// The server decides everything; here it is only counted together.
/// </summary>
public class MissionController
{
    const int Completed = 3, Finished = 5, ProgressMade = 2, OneParticipant = 2;

    /// <summary>None for a main mission.</summary>
    public readonly MissionController? parent;
    readonly Mission cfg;
    readonly MissionReward? rewardCfg;
    readonly MissionGroup? group;
    readonly GlobalEventConfig _globalEventConfig;
    readonly Dictionary<long, MissionController> submissions = [];

    /// <summary>Of the main mission: those at every depth.</summary>
    readonly Dictionary<long, MissionController> submissionsAll = [];

    /// <summary>What each player has added, by his id.</summary>
    readonly Dictionary<long, MissionDataExt> participants = [];
    MissionDataExt? data;
    MissionRewardData? reward;

    public MissionController(Mission cfg, MissionReward? rewardCfg, MissionGroup? group, MissionController? parent,
        IMissionsManager manager,
        GlobalEventConfig globalEventConfig)
    {
        this.cfg = cfg;
        this.rewardCfg = rewardCfg;
        this.group = group;
        this.parent = parent;
        _globalEventConfig = globalEventConfig;
        foreach (long id in cfg.submissions ?? [])
            if (!IsPartOf(id) && manager.GetMissionConfig(id) is { } submission)
                submissions[id] = new(submission, manager.GetRewardConfig(cfg.rewardId), group, this, manager,
                    globalEventConfig);
    }

    /// <summary>One that had itself among its submissions would have no end.</summary>
    bool IsPartOf(long id) => cfg.id == id || parent?.IsPartOf(id) == true;

    /// <summary>Once, for a main mission.</summary>
    public void Init() => Index(this);

    void Index(MissionController of)
    {
        foreach (var (id, submission) in of.submissions)
        {
            submissionsAll[id] = submission;
            Index(submission);
        }
    }

    // ---- what the server says

    public void SetData(MissionDataExt record)
    {
        if (Find(record.MissionId) is not { } mission) return;
        if (record.TargetType == OneParticipant) mission.participants[record.TargetId] = record;
        else mission.data = record;
    }

    public void SetReward(MissionRewardData granted)
    {
        if (Find(granted.missionId) is { } mission) mission.reward = granted;
    }

    MissionController? Find(long id) => id == cfg.id ? this : submissionsAll.GetValueOrDefault(id);

    public void Update(MissionUpdate update)
    {
        var mission = update.missionId == cfg.id ? this : submissions.GetValueOrDefault(update.missionId);
        if (mission == null)
        {
            OrbLog.LogError(LogType.Missions,
                "Mission update failed. Submission with update.missionId - {0} wasn't found",
                update.missionId);
            return;
        }
        var record = update.targetType == OneParticipant ? mission.Participant(update) : mission.data;
        if (record == null)
        {
            OrbLog.LogError(LogType.Missions, "Mission update failed. MissionDataExt is null.");
            return;
        }
        (record.Value, record.RemainingTime) = (update.value, update.remainingTime);
        if (update.action != ProgressMade) record.Status = update.action;
    }

    MissionDataExt Participant(MissionUpdate update)
    {
        if (!participants.TryGetValue(update.targetId, out var record))
            participants[update.targetId] = record = new(new()
            {
                missionId = update.missionId, targetType = update.targetType, targetId = update.targetId,
                mainMissionLogId = update.mainMissionLogId
            });
        return record;
    }

    public void DeleteRewardData() => reward = null;

    // ---- how far it is

    public bool IsCompleted => data?.Status == Completed;
    public bool IsFinished => data?.Status == Finished;
    public bool IsFinishedOrCompleted => IsCompleted || IsFinished;
    public int NumberOfCompletedSubmissions => submissions.Values.Count(s => s.IsCompleted);
    public int GetNumberOfUnclaimedRewards() => submissions.Values.Count(s => s.CanClaimReward());

    /// <summary>From 0 to 1.</summary>
    public float GetProgress()
    {
        long value = data?.Value ?? 0;
        if (cfg.targetValue > 0)
            return _globalEventConfig.EnableFloatCalculationsWithRounding
                ? value * 100 / cfg.targetValue / 100f
                : (float)value / cfg.targetValue;
        return submissions.Count == 0 ? 0 : (float)NumberOfCompletedSubmissions / submissions.Count;
    }

    /// <summary>
    /// All that has been collected. A mission with a target of its own doesn't count what its submissions have.
    /// </summary>
    public float GetTotalTargetValue()
        => cfg.targetValue > 0 ? data?.Value ?? 0 : submissions.Values.Sum(s => s.GetTotalTargetValue());

    /// <summary>All that can be collected.</summary>
    public long GetAllTargetValue()
        => cfg.targetValue > 0 ? cfg.targetValue : submissions.Values.Sum(s => s.GetAllTargetValue());

    /// <summary>What one player has added, weighed.</summary>
    public long GetContribution(long clansmanId) =>
        (long)(((participants.GetValueOrDefault(clansmanId)?.Value ?? 0)
                + submissions.Values.Sum(s => s.GetContribution(clansmanId)))
            * cfg.contributionCoeff);

    /// <summary>Seconds.</summary>
    public int GetRemainingTime() => (int)(data?.RemainingTime ?? 0);

    // ---- its submissions in their order

    /// <summary>A new list; the heaviest come first, and equal ones stay as the server named them.</summary>
    public List<MissionController> GetSubmissions()
        => [.. submissions.Values.OrderByDescending(s => s.GetSortWeight())];

    /// <summary>The place of the first one whose reward waits, else of the next one to be reached.</summary>
    public int GetLastMission()
    {
        var all = GetSubmissions();
        int waiting = all.FindIndex(s => s.IsCompleted && s.CanClaimReward());
        return waiting >= 0 ? waiting : all.Count(s => s.IsFinishedOrCompleted);
    }

    // ---- what it is

    /// <summary>In the player's language.</summary>
    public string Name => Env.GetString("LB_" + cfg.description);
    public Mission GetMission() => cfg;
    public MissionGroup? GetGroup() => group;
    public MissionDataExt? GetMissionData() => data;
    public MissionRewardData? GetReward() => reward;
    public MissionReward? GetRewardCfg() => rewardCfg;
    public bool CanClaimReward() => reward != null;
    public bool IsRewardClaimed() => reward == null && IsFinishedOrCompleted;
    public long GetRewardId() => cfg.rewardId;
    public long GetRewardValue() => cfg.rewardValue;
    public int GetRewardExpirationTime() => cfg.rewardExpirationTime;
    public long GetTargetValue() => cfg.targetValue;
    public int GetSortWeight() => cfg.sortWeight;
    public long GetMainMissionLogId() => data?.MainMissionLogId ?? 0;
    public long GetMissionTargetType() => data?.TargetType ?? 0;
}
