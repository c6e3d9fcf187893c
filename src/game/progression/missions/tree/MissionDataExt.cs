using Orb.Framework.Core.Timers;
using MissionData = com.orbalt.common.nio.cmd.SMissions.MissionData;

namespace Orb.Common.Missions;

/// <summary>
/// How far a mission has come. Between two reports of the server its time runs down by the device's clock.
/// </summary>
public class MissionDataExt
{
    public readonly MissionData data;
    long remainingTime, startTime;

    public MissionDataExt(MissionData data)
    {
        this.data = data;
        RemainingTime = data.remainingTime;
    }

    public long MissionId => data.missionId;
    public long MissionLogId => data.missionLogId;
    public long MainMissionLogId => data.mainMissionLogId;
    public sbyte TargetType => data.targetType;
    public long TargetId => data.targetId;

    public sbyte Status
    {
        get => data.status;
        set => data.status = value;
    }

    public long Value
    {
        get => data.value;
        set => data.value = value;
    }

    /// <summary>Whole seconds.</summary>
    public long RemainingTime
    {
        get => Math.Max(0, startTime + remainingTime * 1000 - Now) / 1000;
        set => (remainingTime, startTime) = (value, Now);
    }

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();
}
