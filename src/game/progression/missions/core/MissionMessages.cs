using ServerUpdate = com.orbalt.common.nio.cmd.MissionUpdate;

namespace Orb.Framework.Missions.Core;

// ---- from the server

/// <summary>The player is in; missions count from here on.</summary>
public class LoginOkSync : EmptyMessageSync;

/// <summary>All missions. Those that all games share come without groups.</summary>
public class MissionsSync : Message, IMessageSync
{
    public bool AreGlobalMissions;
    public List<IMissionGroupData>? MissionGroupDataList;

    public override void Clear() => (AreGlobalMissions, MissionGroupDataList) = (false, null);
}

/// <summary>A mission that will begin.</summary>
public class MissionInfoSync : Message, IMessageSync
{
    public IMissionGroupData? MissionGroupData;

    public override void Clear() => MissionGroupData = null;
}

public class MissionUpdateSync : Message, IMessageSync
{
    public const sbyte Start = 1, ProgressMade = 2, Completed = 3, Finished = 5;

    public readonly List<UpdatedMission> UpdatedMissionList = [];

    public override void Clear() => UpdatedMissionList.Clear();

    public record UpdatedMission(
        long MainMissionIdentifier,
        long MissionId,
        long Progress,
        sbyte Action,
        sbyte TargetType,
        long TargetId,
        long ValueChange,
        int RemainingTime)
    {
        public UpdatedMission(ServerUpdate u) : this(u.mainMissionLogId, u.missionId, u.value, u.action, u.targetType, u.targetId,
            u.valueChange, u.remainingTime)
        { }
    }
}

/// <summary>A reward waits for the player.</summary>
public class MissionRewardGainedSync : Message, IMessageSync
{
    public long Id, TargetId, MissionId, MainMissionLogId, RewardId, RewardValue;
    public sbyte TargetType;
    public int ExpirationDate;
}

public class MissionClaimRewardSync : Message, IMessageSync
{
    public MissionClaimRewardResult StatusCode;
    public long MissionIdentifier, MissionId;

    public override void Clear()
        => (StatusCode, MissionIdentifier, MissionId) = (MissionClaimRewardResult.Undefined, long.MinValue, long.MinValue);
}

public class MissionGiveUpSync : Message, IMessageSync
{
    public MissionGiveUpResult StatusCode;
    public long MissionIdentifier;

    public override void Clear() => (StatusCode, MissionIdentifier) = (MissionGiveUpResult.Undefined, long.MinValue);
}

/// <summary>The server has taken a part of a collection that the player gave away.</summary>
public class GiveAwayCollectableComponentSync : Message, IMessageSync;

// ---- to the server

public class ClaimRewardNotify : Message, IMessageNotify
{
    public long RewardLogId;
    public bool GlobalMissionReward;

    public override void Clear() => (RewardLogId, GlobalMissionReward) = (long.MinValue, false);
}

public class MissionGiveUpNotify : Message, IMessageNotify
{
    public long MissionIdentifier;

    public override void Clear() => MissionIdentifier = long.MinValue;
}

public class GiveAwayCollectableComponentNotify : Message, IMessageNotify
{
    public long GameItemId;
    public int ComponentId, Amount;

    public override void Clear() => (GameItemId, ComponentId, Amount) = (long.MinValue, int.MinValue, int.MinValue);
}

// ---- handlers

public class LoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK);

public class MissionsSyncHandler(IMissionDataConverterFacade? converter = null)
    : PlatformSyncHandler<MissionsSync, SMissions>(Protocol.S_MISSIONS)
{
    internal const long GlobalMissionsGameId = 0;

    public override void Handle(SMissions msg)
    {
        if (converter != null) base.Handle(msg);
    }

    protected override void Fill(MissionsSync to, SMissions from)
    {
        to.AreGlobalMissions = from.gameId == GlobalMissionsGameId;
        if (!to.AreGlobalMissions) to.MissionGroupDataList = converter!.ConvertMissionsSync(from);
    }
}

public class MissionInfoSyncHandler(IMissionDataConverterFacade? converter = null)
    : PlatformSyncHandler<MissionInfoSync, SMissionInfo>(Protocol.S_MISSION_INFO)
{
    public override void Handle(SMissionInfo msg)
    {
        if (converter != null) base.Handle(msg);
    }

    protected override void Fill(MissionInfoSync to, SMissionInfo from)
    {
        if (from.group is { } group && group.gameId != MissionsSyncHandler.GlobalMissionsGameId)
            to.MissionGroupData = converter!.ConvertMissionInfoSync(from);
    }
}

public class MissionUpdateSyncHandler() : PlatformSyncHandler<MissionUpdateSync, SMissionUpdate>(Protocol.S_MISSION_UPDATE)
{
    protected override void Fill(MissionUpdateSync to, SMissionUpdate from)
    {
        foreach (var update in from.updates ?? []) to.UpdatedMissionList.Add(new(update));
    }
}

public class MissionRewardGainedSyncHandlers()
    : PlatformSyncHandler<MissionRewardGainedSync, SMissionRewardGained>(Protocol.S_MISSION_REWARD_GAINED)
{
    public override void Handle(SMissionRewardGained msg)
    {
        if (msg.reward != null) base.Handle(msg);
    }

    protected override void Fill(MissionRewardGainedSync to, SMissionRewardGained from)
    {
        var reward = from.reward!;
        to.Id = reward.id;
        to.TargetType = reward.targetType;
        to.TargetId = reward.targetId;
        to.MissionId = reward.missionId;
        to.MainMissionLogId = reward.mainMissionLogId;
        to.RewardId = reward.rewardId;
        to.RewardValue = reward.rewardValue;
        to.ExpirationDate = reward.expirationDate;
    }
}

public class MissionClaimRewardSyncHandler()
    : PlatformSyncHandler<MissionClaimRewardSync, SMissionClaimReward>(Protocol.S_MISSION_CLAIM_REWARD)
{
    protected override void Fill(MissionClaimRewardSync to, SMissionClaimReward from)
    {
        to.StatusCode = ResultCodeConverter.ConvertToResultEnum<MissionClaimRewardResult>(from.statusCode);
        if (from.rewardData is { } data) (to.MissionIdentifier, to.MissionId) = (data.mainMissionLogId, data.missionId);
    }
}

public class MissionGiveUpSyncHandler() : PlatformSyncHandler<MissionGiveUpSync, SMissionGiveUp>(Protocol.S_MISSION_GIVE_UP)
{
    protected override void Fill(MissionGiveUpSync to, SMissionGiveUp from) =>
        (to.StatusCode, to.MissionIdentifier) = (ResultCodeConverter.ConvertToResultEnum<MissionGiveUpResult>(from.statusCode),
            from.formerMissionLogId);
}

public class GiveAwayCollectableComponentSyncHandler()
    : PlatformSyncHandler<GiveAwayCollectableComponentSync, SGiveAwayCollectableComponent>(Protocol.S_GIVE_AWAY_COLLECTABLE_COMPONENT);

public class ClaimRewardNotifyHandler() : PlatformNotifyHandler<ClaimRewardNotify, CMissionClaimReward>(Protocol.C_MISSION_CLAIM_REWARD)
{
    protected override void Fill(CMissionClaimReward to, ClaimRewardNotify from)
        => (to.rewardLogId, to.globalMissionReward) = (from.RewardLogId, from.GlobalMissionReward);
}

public class MissionGiveUpNotifyHandler() : PlatformNotifyHandler<MissionGiveUpNotify, CMissionGiveUp>(Protocol.C_MISSION_GIVE_UP)
{
    protected override void Fill(CMissionGiveUp to, MissionGiveUpNotify from) => to.mainMissionLogId = from.MissionIdentifier;
}

public class GiveAwayCollectableComponentNotifyHandler()
    : PlatformNotifyHandler<GiveAwayCollectableComponentNotify, CGiveAwayCollectableComponent>(Protocol.C_GIVE_AWAY_COLLECTABLE_COMPONENT)
{
    protected override void Fill(CGiveAwayCollectableComponent to, GiveAwayCollectableComponentNotify from)
        => (to.gameItemId, to.componentId, to.amount) = (from.GameItemId, from.ComponentId, from.Amount);
}

static class ResultCodeConverter
{
    /// <summary>A code without a name becomes the one for -128.</summary>
    public static T ConvertToResultEnum<T>(sbyte code) where T : struct, Enum
    {
        if (Enum.IsDefined(typeof(T), code)) return (T)Enum.ToObject(typeof(T), code);
        OrbLog.LogWarning(LogType.MissionsCore, "Unhandled {0} status code: {1}", typeof(T).Name, code);
        return (T)Enum.ToObject(typeof(T), sbyte.MinValue);
    }
}
