namespace com.orbalt.common.nio.cmd;

public class SMissions() : Msg(Protocol.S_MISSIONS, 8)
{
    public List<Mission>? missions;
    public List<MissionData>? missionData;
    public List<MissionGroup?>? groups;
    public List<MissionReward?>? rewards;
    public List<MissionRewardData?>? rewardData;
    public List<MissionGroupData>? groupData;
    public List<MissionGroupPhaseData>? groupPhaseData;
    public long teamId, gameId;

    public override void Fields(Codec c)
    {
        c.List(ref missions, true); c.List(ref missionData, true); c.List(ref groups, Item.Opt<MissionGroup>(), true);
        c.List(ref rewards, Item.Opt<MissionReward>(), true); c.List(ref rewardData, Item.Opt<MissionRewardData>(), true);
        if (!c.Since(1)) return;
        c.Supplement(ref missions, 1);
        if (!c.Since(2)) return;
        c.Supplement(ref missions, 2);
        c.Supplement(ref groups, 2, flags: true);
        c.List(ref groupData, true);
        if (!c.Since(3)) return;
        c.Supplement(ref groups, 3, flags: true);
        if (!c.Since(4)) return;
        c.Supplement(ref missionData, 4);
        if (!c.Since(5)) return;
        c.Supplement(ref groups, 5, flags: true);
        c.Supplement(ref groupData, 5);
        c.List(ref groupPhaseData, true);
        if (!c.Since(6)) return;
        c.F(ref teamId);
        if (!c.Since(7)) return;
        c.Supplement(ref missionData, 7);
        c.F(ref gameId);
        if (!c.Since(8)) return;
        c.Supplement(ref missions, 8);
    }

    public class MissionData : IRecord
    {
        public const int SIZE = 54;

        public long missionId, missionLogId, mainMissionLogId, groupLogId, targetId, value;
        public sbyte targetType, status;
        public int remainingTime, completionCounter;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref missionId); c.F(ref missionLogId); c.F(ref mainMissionLogId);
            }
            if (c.In(4)) c.F(ref groupLogId);
            if (c.In(0))
            {
                c.F(ref targetType); c.F(ref targetId); c.F(ref status); c.F(ref remainingTime); c.F(ref value);
            }
            if (c.In(7)) c.F(ref completionCounter);
        }
    }
}

public class SMissionInfo() : Msg(Protocol.S_MISSION_INFO, 8)
{
    public MissionGroup? group;
    public List<Mission>? missions;
    public List<MissionReward?>? rewards;
    public List<SMissions.MissionData>? missionData;
    public MissionGroupData? groupData;
    public MissionGroupPhaseData? groupPhaseData;

    protected internal override string LogOrder => "group groupPhaseData groupData";

    public override void Fields(Codec c)
    {
        c.Opt(ref group); c.List(ref missions, true); c.List(ref rewards, Item.Opt<MissionReward>(), true); c.List(ref missionData, true);
        if (!c.Since(1)) return;
        c.Supplement(ref missions, 1);
        if (!c.Since(2)) return;
        c.Supplement(group, 2, flag: true);
        c.Record(ref groupData);
        c.Supplement(ref missions, 2);
        if (!c.Since(3)) return;
        c.Supplement(group, 3, flag: true);
        if (!c.Since(4)) return;
        c.Supplement(ref missionData, 4);
        if (!c.Since(5)) return;
        c.Supplement(group, 5, flag: true);
        c.Record(ref groupPhaseData);
        c.Supplement(groupData, 5);
        if (!c.Since(7)) return;
        c.Supplement(ref missionData, 7);
        if (!c.Since(8)) return;
        c.Supplement(ref missions, 8);
    }
}

public class SMissionRequest() : ResultMsg(Protocol.S_MISSION_REQUEST, 8)
{
    public long missionGiver;
    public MissionInfo? missionInfo;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref missionGiver); c.Opt(ref missionInfo);
        if (!c.Since(1)) return;
        c.Supplement(missionInfo, 1, flag: true);
        if (!c.Since(2)) return;
        c.Supplement(missionInfo, 2, flag: true);
        if (!c.Since(3)) return;
        c.Supplement(missionInfo, 3, flag: true);
        if (!c.Since(4)) return;
        c.Supplement(missionInfo, 4, flag: true);
        if (!c.Since(5)) return;
        c.Supplement(missionInfo, 5, flag: true);
        if (!c.Since(7)) return;
        c.Supplement(missionInfo, 7, flag: true);
        if (!c.Since(8)) return;
        c.Supplement(missionInfo, 8, flag: true);
    }

    public class MissionInfo : IRecord
    {
        public MissionGroup? group;
        public MissionGroupPhaseData? groupPhaseData;
        public MissionGroupData? groupData;
        public List<Mission>? missions;
        public List<MissionReward?>? rewards;
        public List<SMissions.MissionData>? missionData;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.Opt(ref group); c.Record(ref groupPhaseData); c.Record(ref groupData); c.List(ref missions, true);
                c.List(ref rewards, Item.Opt<MissionReward>(), true); c.List(ref missionData, true);
            }
            if (c.In(1)) c.Supplement(ref missions, 1);
            if (c.In(2))
            {
                c.Supplement(group, 2, flag: true); c.Supplement(ref missions, 2);
            }
            if (c.In(3)) c.Supplement(group, 3, flag: true);
            if (c.In(4)) c.Supplement(ref missionData, 4);
            if (c.In(5))
            {
                c.Supplement(group, 5, flag: true); c.Supplement(groupData, 5);
            }
            if (c.In(7)) c.Supplement(ref missionData, 7);
            if (c.In(8)) c.Supplement(ref missions, 8);
        }
    }
}
