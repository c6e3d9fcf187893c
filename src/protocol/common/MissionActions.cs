namespace com.orbalt.common.nio.cmd;

public class CMissionClaimReward() : Msg(Protocol.C_MISSION_CLAIM_REWARD)
{
    public long rewardLogId;
    public bool globalMissionReward;

    public CMissionClaimReward(long rewardLogId, bool globalMissionReward) : this() =>
        (this.rewardLogId, this.globalMissionReward) = (rewardLogId, globalMissionReward);

    public override void Fields(Codec c)
    {
        c.F(ref rewardLogId); c.F(ref globalMissionReward);
    }
}

public class SMissionClaimReward() : Msg(Protocol.S_MISSION_CLAIM_REWARD)
{
    public sbyte statusCode;
    public MissionReward? reward;
    public MissionRewardData? rewardData;

    public override void Fields(Codec c)
    {
        c.F(ref statusCode); c.Opt(ref reward); c.Opt(ref rewardData);
    }
}

public class SMissionRewardGained() : Msg(Protocol.S_MISSION_REWARD_GAINED)
{
    public MissionRewardData? reward;

    public override void Fields(Codec c) => c.Opt(ref reward);
}

public class CMissionGiveUp() : Msg(Protocol.C_MISSION_GIVE_UP)
{
    public long mainMissionLogId;

    public override void Fields(Codec c) => c.F(ref mainMissionLogId);
}

public class SMissionGiveUp() : ResultMsg(Protocol.S_MISSION_GIVE_UP)
{
    public long formerMissionLogId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref formerMissionLogId);
    }
}

public class CMissionRequest() : Msg(Protocol.C_MISSION_REQUEST)
{
    public long missionGiver;

    public override void Fields(Codec c) => c.F(ref missionGiver);
}

/// <summary>Progress of missions. The records travel as one array of int64 values.</summary>
public class SMissionUpdate() : Msg(Protocol.S_MISSION_UPDATE)
{
    public List<MissionUpdate>? updates;

    public override void Fields(Codec c)
    {
        if (c.Logging)
        {
            c.List(ref updates, true);
            return;
        }
        int values = (updates?.Count ?? -1) * MissionUpdate.MSG_LENGTH;
        c.F(ref values);
        int count = values / MissionUpdate.MSG_LENGTH;
        if (c.Reading) updates = count < 0 ? null : [];
        for (int i = 0; i < count; i++)
        {
            if (c.Reading) updates!.Add(new());
            updates![i].Fields(c);
        }
    }
}

public class MissionUpdate : IRecord
{
    /// <summary>How many values an update has.</summary>
    public static readonly int MSG_LENGTH = 8;

    public sbyte targetType, action;
    public long targetId, missionId, mainMissionLogId, value, valueChange;
    public int remainingTime;

    public void Fields(Codec c)
    {
        long type = targetType, act = action, time = remainingTime;
        c.F(ref type, nameof(targetType)); c.F(ref targetId); c.F(ref missionId); c.F(ref mainMissionLogId); c.F(ref act, nameof(action));
        c.F(ref value); c.F(ref valueChange); c.F(ref time, nameof(remainingTime));
        (targetType, action, remainingTime) = ((sbyte)type, (sbyte)act, (int)time);
    }
}

public class SMissionStockInfo() : Msg(Protocol.S_MISSION_STOCK_INFO)
{
    public long[]? missions;
    public int[]? amountInStock;

    public override void Fields(Codec c)
    {
        c.F(ref missions); c.F(ref amountInStock);
    }
}

public class SMissionStockUpdate() : Msg(Protocol.S_MISSION_STOCK_UPDATE)
{
    public long missionId;
    public int amountInStock;

    public override void Fields(Codec c)
    {
        c.F(ref missionId); c.F(ref amountInStock);
    }
}

public class CMissionTeamJoin() : Msg(Protocol.C_MISSION_TEAM_JOIN)
{
    public long teamId;

    public override void Fields(Codec c) => c.F(ref teamId);
}

public class SMissionTeamJoin() : ResultMsg(Protocol.S_MISSION_TEAM_JOIN)
{
    public long teamId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref teamId);
    }
}

public class SMissionTeamStandings() : Msg(Protocol.S_MISSION_TEAM_STANDINGS)
{
    public List<Team>? teams;

    public override void Fields(Codec c) => c.List(ref teams, true);

    public class Team : IRecord
    {
        public long id, points;

        public void Fields(Codec c)
        {
            c.F(ref id); c.F(ref points);
        }
    }
}

public class CMissionAddGlobalEventPoints() : Msg(Protocol.C_MISSION_ADD_GLOBAL_EVENT_POINTS)
{
    public string? userName;
    public int amount;

    public CMissionAddGlobalEventPoints(string? userName, int amount) : this() => (this.userName, this.amount) = (userName, amount);

    public override void Fields(Codec c)
    {
        c.F(ref userName); c.F(ref amount);
    }
}

public class SMissionSurprisePoints() : Msg(Protocol.S_MISSION_SURPRISE_POINTS)
{
    public long surpriseId, amount;

    public override void Fields(Codec c)
    {
        c.F(ref surpriseId); c.F(ref amount);
    }
}

public class CMissionClaimSurprisePoints() : Msg(Protocol.C_MISSION_CLAIM_SURPRISE_POINTS)
{
    public long surpriseId;

    public override void Fields(Codec c) => c.F(ref surpriseId);
}

public class SMissionEvolvingRoadCfg() : Msg(Protocol.S_MISSION_EVOLVING_ROAD_CFG)
{
    public bool @global;
    public long startDate, endDate, currentMissionId;
    public List<Rank>? ranks;

    public override void Fields(Codec c)
    {
        c.F(ref @global); c.F(ref startDate); c.F(ref endDate); c.F(ref currentMissionId); c.List(ref ranks, true);
    }

    public class Rank : IRecord
    {
        public long missionId, icon;

        public void Fields(Codec c)
        {
            c.F(ref missionId); c.F(ref icon);
        }
    }
}
