using MissionData = com.orbalt.common.nio.cmd.SMissions.MissionData;

namespace Orb.Common.Missions;

/// <summary>All missions of one kind.</summary>
public class SMissionsSync : Message, IMessageSync
{
    public List<Mission>? Missions;
    public List<MissionData>? MissionData;
    public List<MissionGroup?>? Groups;
    public List<MissionReward?>? Rewards;
    public List<MissionRewardData?>? RewardData;
    public List<MissionGroupData>? GroupData;
    public List<MissionGroupPhaseData>? GroupPhaseData;
    public long TeamId, GameId;
}

/// <summary>A mission that has just begun.</summary>
public class SMissionInfoSync : Message, IMessageSync
{
    public MissionGroup? Group;
    public MissionGroupPhaseData? GroupPhaseData;
    public MissionGroupData? GroupData;
    public List<Mission>? Missions;
    public List<MissionReward?>? Rewards;
    public List<MissionData>? MissionData;
}

public class SMissionUpdateSync : Message, IMessageSync
{
    public List<MissionUpdate>? Updates;
}

/// <summary>A reward waits for the player.</summary>
public class SMissionRewardGainedSync : Message, IMessageSync
{
    public MissionRewardData? Reward;
}

public enum ClaimRewardCodes : sbyte
{
    Success = 0, UnknownReward = 1, UnknownRewardType = 2, RewardExpired = 3, RewardNotAvailable = 4, InternalError = 5,
    OutOfStock = 6,
}

public class SMissionClaimRewardSync : Message, IMessageSync
{
    public sbyte StatusCode;
    public MissionReward? Reward;
    public MissionRewardData? RewardData;
}

/// <summary>How many are left of rewards that there aren't for everybody.</summary>
public class SMissionStockInfoSync : Message, IMessageSync
{
    public long[]? Missions;
    public int[]? AmountInStock;
}

public class SMissionStockUpdateSync : Message, IMessageSync
{
    public long MissionId;
    public int AmountInStock;
}

public class SMissionsHandler() : PlatformSyncHandler<SMissionsSync, SMissions>(Protocol.S_MISSIONS)
{
    protected override void Fill(SMissionsSync to, SMissions from)
    {
        to.Missions = from.missions;
        to.MissionData = from.missionData;
        to.Groups = from.groups;
        to.Rewards = from.rewards;
        (to.RewardData, to.GroupData, to.GroupPhaseData) = (from.rewardData, from.groupData, from.groupPhaseData);
        (to.TeamId, to.GameId) = (from.teamId, from.gameId);
    }
}

public class SMissionsInfoHandler() : PlatformSyncHandler<SMissionInfoSync, SMissionInfo>(Protocol.S_MISSION_INFO)
{
    protected override void Fill(SMissionInfoSync to, SMissionInfo from)
    {
        (to.Group, to.GroupPhaseData, to.GroupData) = (from.group, from.groupPhaseData, from.groupData);
        (to.Missions, to.Rewards, to.MissionData) = (from.missions, from.rewards, from.missionData);
    }
}

public class SMissionUpdateHandler()
    : PlatformSyncHandler<SMissionUpdateSync, SMissionUpdate>(Protocol.S_MISSION_UPDATE)
{
    protected override void Fill(SMissionUpdateSync to, SMissionUpdate from) => to.Updates = from.updates;
}

public class SMissionRewardGainedHandler()
    : PlatformSyncHandler<SMissionRewardGainedSync, SMissionRewardGained>(Protocol.S_MISSION_REWARD_GAINED)
{
    protected override void Fill(SMissionRewardGainedSync to, SMissionRewardGained from) => to.Reward = from.reward;
}

public class SMissionClaimRewardHandler()
    : PlatformSyncHandler<SMissionClaimRewardSync, SMissionClaimReward>(Protocol.S_MISSION_CLAIM_REWARD)
{
    protected override void Fill(SMissionClaimRewardSync to, SMissionClaimReward from) =>
        (to.StatusCode, to.Reward, to.RewardData) = (from.statusCode, from.reward, from.rewardData);
}

public class SMissionStockInfoHandler()
    : PlatformSyncHandler<SMissionStockInfoSync, SMissionStockInfo>(Protocol.S_MISSION_STOCK_INFO)
{
    protected override void Fill(SMissionStockInfoSync to, SMissionStockInfo from) =>
        (to.Missions, to.AmountInStock) = (from.missions, from.amountInStock);
}

public class SMissionStockUpdateHandler()
    : PlatformSyncHandler<SMissionStockUpdateSync, SMissionStockUpdate>(Protocol.S_MISSION_STOCK_UPDATE)
{
    protected override void Fill(SMissionStockUpdateSync to, SMissionStockUpdate from) =>
        (to.MissionId, to.AmountInStock) = (from.missionId, from.amountInStock);
}
