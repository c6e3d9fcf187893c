namespace com.orbalt.common.nio.cmd;

public class SMissions() : Msg(253, 8)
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
        c.List(ref missions); c.List(ref missionData); c.List(ref groups, Item.Opt<MissionGroup>());
        c.List(ref rewards, Item.Opt<MissionReward>()); c.List(ref rewardData, Item.Opt<MissionRewardData>());
        if (!c.Since(1)) return;
        // by hand: `missions` supplement 1 : supplement of list<Mission>
        if (!c.Since(2)) return;
        // by hand: `missions` supplement 2 : supplement of list<Mission>
        // by hand: `groups` supplement 2 : supplement of list<opt<MissionGroup>>
        c.List(ref groupData);
        if (!c.Since(3)) return;
        // by hand: `groups` supplement 3 : supplement of list<opt<MissionGroup>>
        if (!c.Since(4)) return;
        // by hand: `missionData` supplement 4 : supplement of list<MissionData>
        if (!c.Since(5)) return;
        // by hand: `groups` supplement 5 : supplement of list<opt<MissionGroup>>
        // by hand: `groupData` supplement 5 : supplement of list<MissionGroupData>
        c.List(ref groupPhaseData);
        if (!c.Since(6)) return;
        c.F(ref teamId);
        if (!c.Since(7)) return;
        // by hand: `missionData` supplement 7 : supplement of list<MissionData>
        c.F(ref gameId);
        if (!c.Since(8)) return;
        // by hand: `missions` supplement 8 : supplement of list<Mission>
    }

    public class MissionData : IRecord
    {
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

public class SMissionInfo() : Msg(254, 8)
{
    public MissionGroup? group;
    public List<Mission>? missions;
    public List<MissionReward?>? rewards;
    public List<SMissions.MissionData>? missionData;
    public MissionGroupData? groupData;
    public MissionGroupPhaseData? groupPhaseData;

    public override void Fields(Codec c)
    {
        c.Opt(ref group); c.List(ref missions); c.List(ref rewards, Item.Opt<MissionReward>()); c.List(ref missionData);
        if (!c.Since(1)) return;
        // by hand: `missions` supplement 1 : supplement of list<Mission>
        if (!c.Since(2)) return;
        // by hand: `group` supplement 2 : supplement of opt<MissionGroup>
        c.Record(ref groupData);
        // by hand: `missions` supplement 2 : supplement of list<Mission>
        if (!c.Since(3)) return;
        // by hand: `group` supplement 3 : supplement of opt<MissionGroup>
        if (!c.Since(4)) return;
        // by hand: `missionData` supplement 4 : supplement of list<SMissions.MissionData>
        if (!c.Since(5)) return;
        // by hand: `group` supplement 5 : supplement of opt<MissionGroup>
        c.Record(ref groupPhaseData);
        // by hand: `groupData` supplement 5 : supplement of MissionGroupData
        if (!c.Since(7)) return;
        // by hand: `missionData` supplement 7 : supplement of list<SMissions.MissionData>
        if (!c.Since(8)) return;
        // by hand: `missions` supplement 8 : supplement of list<Mission>
    }
}

public class SMissionRequest() : ResultMsg(814, 8)
{
    public long missionGiver;
    public MissionInfo? missionInfo;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref missionGiver); c.Opt(ref missionInfo);
        if (!c.Since(1)) return;
        // by hand: `missionInfo` supplement 1 : opt<supplement>
        if (!c.Since(2)) return;
        // by hand: `missionInfo` supplement 2 : opt<supplement>
        if (!c.Since(3)) return;
        // by hand: `missionInfo` supplement 3 : opt<supplement>
        if (!c.Since(4)) return;
        // by hand: `missionInfo` supplement 4 : opt<supplement>
        if (!c.Since(5)) return;
        // by hand: `missionInfo` supplement 5 : opt<supplement>
        if (!c.Since(7)) return;
        // by hand: `missionInfo` supplement 7 : opt<supplement>
        if (!c.Since(8)) return;
        // by hand: `missionInfo` supplement 8 : opt<supplement>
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
            c.Opt(ref group); c.Record(ref groupPhaseData); c.Record(ref groupData); c.List(ref missions);
            c.List(ref rewards, Item.Opt<MissionReward>()); c.List(ref missionData);
        }
    }
}
