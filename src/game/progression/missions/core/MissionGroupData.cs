using System.Text.Json.Serialization;
using Orb.Framework.Core.Timers;
using R3;

namespace Orb.Framework.Missions.Core;

/// <summary>Missions that begin and end together.</summary>
public interface IMissionGroupData
{
    long GroupId { get; }
    MissionsGroupType GroupType { get; }

    /// <summary>Its time runs. Whoever asks has the clock followed from then on: the log doesn't.</summary>
    [JsonIgnore]
    ReadOnlyReactiveProperty<bool> IsActive { get; }
    int MissionAlreadySkippedCount { get; set; }
    int MaxMissionSkipCount { get; set; }
    int MinActiveMissionsAtOnce { get; set; }
    int MaxActiveMissionsAtOnce { get; set; }
    List<IMissionData> MissionDataList { get; }

    /// <summary>When there will be other missions, in Unix seconds.</summary>
    long UpdateTimestamp { get; }
    DateTimeOffset StartDate { get; }
    DateTimeOffset EndDate { get; }

    void AddMissionDataToList(IMissionData mission);
    void SetPeriod(DateTimeOffset start, DateTimeOffset end);

    /// <summary>Its time is over, whatever the clock says.</summary>
    void ForceExpire();
}

public class MissionGroupData(long groupId, MissionsGroupType groupType, long updateTimestamp) : IMissionGroupData
{
    /// <summary>The clock may be put forward, or the machine may sleep: a long wait is made of short ones.</summary>
    const double LongestWait = 30;

    readonly ReactiveProperty<bool> active = new();
    Delay? turn;
    bool followed;

    public long GroupId => groupId;
    public MissionsGroupType GroupType => groupType;

    /// <summary>The server tells of many groups that nobody keeps: they must not live on by their clock.</summary>
    public ReadOnlyReactiveProperty<bool> IsActive
    {
        get
        {
            if (!followed) Follow();
            return active;
        }
    }

    public int MissionAlreadySkippedCount { get; set; }
    public int MaxMissionSkipCount { get; set; }
    public int MinActiveMissionsAtOnce { get; set; }
    public int MaxActiveMissionsAtOnce { get; set; }
    public List<IMissionData> MissionDataList { get; } = [];
    public long UpdateTimestamp { get; private set; } = updateTimestamp;
    public DateTimeOffset StartDate { get; private set; }
    public DateTimeOffset EndDate { get; private set; }

    public void AddMissionDataToList(IMissionData mission)
    {
        MissionDataList.Add(mission);
        var end = mission.EndOfLifeTimestamp.Value;
        if (!mission.IsCompleted.CurrentValue && (UpdateTimestamp == 0 || UpdateTimestamp < Epoch.Current || end < UpdateTimestamp))
            UpdateTimestamp = end;
        else if (MissionDataList.TrueForAll(m => m.IsCompleted.CurrentValue)) UpdateTimestamp = MissionDataList.GetUpdateTimestamp();
    }

    public void SetPeriod(DateTimeOffset start, DateTimeOffset end)
    {
        if (end < start)
        {
            active.Value = false;
            OrbLog.LogError(LogType.MissionsCore, "Invalid period: {0}({1}) < {2}({3})", "endDate", end, "startDate", start);
            return;
        }
        (StartDate, EndDate) = (start, end);
        if (followed) Follow();
    }

    void Follow()
    {
        followed = true;
        turn?.Cancel();
        var now = Epoch.Device.GetUtcNow();
        active.Value = StartDate < now && now < EndDate;
        var next = now <= StartDate ? StartDate : EndDate;
        if (now < EndDate) turn = Delay.Call(Math.Clamp((next - now).TotalSeconds, .01, LongestWait), Follow);
    }

    public void ForceExpire()
    {
        followed = true;
        turn?.Cancel();
        active.Value = false;
    }
}

public static class MissionExtensions
{
    /// <summary>The next end among missions, or 0.</summary>
    public static int GetUpdateTimestamp(this IEnumerable<IMissionData> missions) =>
        missions.Select(m => m.EndOfLifeTimestamp.Value).Where(t => t > Epoch.Current).DefaultIfEmpty().Min();

    /// <summary>The next end among groups, or 0.</summary>
    public static long GetUpdateTimestamp(this IEnumerable<IMissionGroupData> groups) =>
        groups.Select(g => g.EndDate.ToUnixTimeSeconds()).Where(t => t > Epoch.Current).DefaultIfEmpty().Min();

    public static IMissionGroupData? GetGroupWithSoughtMission(this IEnumerable<IMissionGroupData> groups, Func<IMissionData, bool> sought)
        =>
            groups.FirstOrDefault(g => g.MissionDataList.Any(sought));

    /// <summary>In each group the missions go before their parts.</summary>
    public static IMissionData? GetMissionDataByPredicate(this IEnumerable<IMissionGroupData> groups, Func<IMissionData, bool> sought) =>
        groups.SelectMany(g => g.MissionDataList.Concat(g.MissionDataList.SelectMany(m => m.SubMissionDatas))).FirstOrDefault(sought);
}
