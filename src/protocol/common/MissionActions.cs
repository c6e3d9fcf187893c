namespace com.orbalt.common.nio.cmd;

public class CMissionClaimReward() : Msg(749)
{
    public long rewardLogId;
    public bool globalMissionReward;

    public override void Fields(Codec c)
    {
        c.F(ref rewardLogId); c.F(ref globalMissionReward);
    }
}

public class SMissionClaimReward() : Msg(299)
{
    public sbyte statusCode;
    public MissionReward? reward;
    public MissionRewardData? rewardData;

    public override void Fields(Codec c)
    {
        c.F(ref statusCode); c.Opt(ref reward); c.Opt(ref rewardData);
    }
}

public class SMissionRewardGained() : Msg(278)
{
    public MissionRewardData? reward;

    public override void Fields(Codec c) => c.Opt(ref reward);
}

public class CMissionGiveUp() : Msg(764)
{
    public long mainMissionLogId;

    public override void Fields(Codec c) => c.F(ref mainMissionLogId);
}

public class SMissionGiveUp() : ResultMsg(816)
{
    public long formerMissionLogId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref formerMissionLogId);
    }
}

public class CMissionRequest() : Msg(763)
{
    public long missionGiver;

    public override void Fields(Codec c) => c.F(ref missionGiver);
}

public class SMissionUpdate() : Msg(277)
{
    public long[]? updates;

    public override void Fields(Codec c) => c.F(ref updates);
}

public class MissionUpdate : IRecord
{
    public long targetType, targetId, missionId, mainMissionLogId, action, value, valueChange, remainingTime;

    public void Fields(Codec c)
    {
        c.F(ref targetType); c.F(ref targetId); c.F(ref missionId); c.F(ref mainMissionLogId); c.F(ref action); c.F(ref value);
        c.F(ref valueChange); c.F(ref remainingTime);
    }
}

public class SMissionStockInfo() : Msg(801)
{
    public long[]? missions;
    public int[]? amountInStock;

    public override void Fields(Codec c)
    {
        c.F(ref missions); c.F(ref amountInStock);
    }
}

public class SMissionStockUpdate() : Msg(802)
{
    public long missionId;
    public int amountInStock;

    public override void Fields(Codec c)
    {
        c.F(ref missionId); c.F(ref amountInStock);
    }
}

public class CMissionTeamJoin() : Msg(755)
{
    public long teamId;

    public override void Fields(Codec c) => c.F(ref teamId);
}

public class SMissionTeamJoin() : ResultMsg(837)
{
    public long teamId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref teamId);
    }
}

public class SMissionTeamStandings() : Msg(838)
{
    public List<Team>? teams;

    public override void Fields(Codec c) => c.List(ref teams);

    public class Team : IRecord
    {
        public long id, points;

        public void Fields(Codec c)
        {
            c.F(ref id); c.F(ref points);
        }
    }
}

public class CMissionAddGlobalEventPoints() : Msg(748)
{
    public string? userName;
    public int amount;

    public override void Fields(Codec c)
    {
        c.F(ref userName); c.F(ref amount);
    }
}

public class SMissionSurprisePoints() : Msg(180)
{
    public long surpriseId, amount;

    public override void Fields(Codec c)
    {
        c.F(ref surpriseId); c.F(ref amount);
    }
}

public class CMissionClaimSurprisePoints() : Msg(717)
{
    public long surpriseId;

    public override void Fields(Codec c) => c.F(ref surpriseId);
}

public class SMissionEvolvingRoadCfg() : Msg(841)
{
    public bool @global;
    public long startDate, endDate, currentMissionId;
    public List<Rank>? ranks;

    public override void Fields(Codec c)
    {
        c.F(ref @global); c.F(ref startDate); c.F(ref endDate); c.F(ref currentMissionId); c.List(ref ranks);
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
