// What the game server says about clans, each answer with the outcomes it may report. A number without a name stays that number.

using ClanRecord = com.orbalt.common.nio.cmd.data.Clan;

namespace Orb.Common.Clan;

public abstract class SClanMsgSync : Message, IMessageSync
{
    /// <summary>Whom the answer concerns.</summary>
    public int Uid;
    public long ClanId;

    public override void Clear() => (Uid, ClanId) = (0, 0);
}

public abstract class ClanAnswerHandler<TSync, TAnswer>(short id)
    : PlatformSyncHandler<TSync, TAnswer>(id) where TSync : SClanMsgSync where TAnswer : SClanMsg
{
    protected override void Fill(TSync to, TAnswer from) => (to.Uid, to.ClanId) = (from.uid, from.clanId);
}

public class SClanInfoSync : Message, IMessageSync
{
    public ClanRecord? Clan;

    public override void Clear() => Clan = null;
}

public class SClanInfoHandler() : PlatformSyncHandler<SClanInfoSync, SClanInfo>(Protocol.S_CLAN_INFO)
{
    protected override void Fill(SClanInfoSync to, SClanInfo from) => to.Clan = from.clan;
}

public class SClanCreateSync : Message, IMessageSync
{
    public CreateCode StatusCode;
    public ClanRecord? Clan;

    public override void Clear() => (StatusCode, Clan) = (default, null);

    public enum CreateCode
    {
        Success = 0, AlreadyClanMember = 1, DontMeetLevelRequirements = 2, NotEnoughMoney = 3, ClanDescriptionIsTooLong = 4,
        ClanTypeIsRequired = 5, ClanNameIsNotValidated = 6, ClanDescIsNotValidated = 7,
    }
}

public class SClanCreateHandler() : PlatformSyncHandler<SClanCreateSync, SClanCreate>(Protocol.S_CLAN_CREATE)
{
    protected override void Fill(SClanCreateSync to, SClanCreate from)
        => (to.StatusCode, to.Clan) = ((SClanCreateSync.CreateCode)from.statusCode, from.clan);
}

public class SClanDisbandSync : SClanMsgSync
{
    public DisbandCode StatusCode;

    public override void Clear()
    {
        base.Clear();
        StatusCode = default;
    }

    public enum DisbandCode { Success = 0, AccessDenied = 1, TooManyClansmen = 2 }
}

public class SClanDisbandHandler() : ClanAnswerHandler<SClanDisbandSync, SClanDisband>(Protocol.S_CLAN_DISBAND)
{
    protected override void Fill(SClanDisbandSync to, SClanDisband from)
    {
        base.Fill(to, from);
        to.StatusCode = (SClanDisbandSync.DisbandCode)from.statusCode;
    }
}

/// <summary>A player has joined a clan or applied to it.</summary>
public class SClanJoinSync : SClanMsgSync
{
    public JoinCode StatusCode;
    public long ClansmanId;
    public int ClansmanUserId;
    public string? Name;
    public sbyte Rank;
    public ClanRecord? Clan;

    public override void Clear()
    {
        base.Clear();
        StatusCode = default;
        ClansmanId = 0;
        ClansmanUserId = 0;
        Name = null;
        Rank = 0;
        Clan = null;
    }

    public enum JoinCode
    {
        Success = 0, DontMeetLevelRequirements = 1, AlreadyClanMember = 2, ClanSizeLimitReached = 3, ClanIsInviteOnly = 4,
        UnknownClan = 5, Forbidden = 6, ClanApplicationLimitReached = 7,
    }
}

public class SClanJoinHandler() : ClanAnswerHandler<SClanJoinSync, SClanJoin>(Protocol.S_CLAN_JOIN)
{
    protected override void Fill(SClanJoinSync to, SClanJoin from)
    {
        base.Fill(to, from);
        (to.StatusCode, to.ClansmanId, to.ClansmanUserId) = ((SClanJoinSync.JoinCode)from.statusCode, from.clansmanId, from.clansmanUserId);
        (to.Name, to.Rank, to.Clan) = (from.name, from.rank, from.clan);
    }
}

public class SClanJoinApprovalSync : SClanMsgSync
{
    public JoinApprovalCode StatusCode;
    public long ClansmanId;
    public bool Approved;

    public override void Clear()
    {
        base.Clear();
        (StatusCode, ClansmanId, Approved) = (default, 0, false);
    }

    public enum JoinApprovalCode { Success = 0, AccessDenied = 1, UnknownClansman = 2, NotAllowedTarget = 3 }
}

public class SClanJoinApprovalHandler() : ClanAnswerHandler<SClanJoinApprovalSync, SClanJoinApproval>(Protocol.S_CLAN_JOIN_APPROVAL)
{
    protected override void Fill(SClanJoinApprovalSync to, SClanJoinApproval from)
    {
        base.Fill(to, from);
        (to.StatusCode, to.ClansmanId, to.Approved) =
            ((SClanJoinApprovalSync.JoinApprovalCode)from.statusCode, from.clansmanId, from.approved);
    }
}

public class SClanKickSync : SClanMsgSync
{
    public KickCode StatusCode;
    public int ClansmanUserId;
    public long ClansmanId;

    public override void Clear()
    {
        base.Clear();
        (StatusCode, ClansmanUserId, ClansmanId) = (default, 0, 0);
    }

    public enum KickCode { Success = 0, AccessDenied = 1, UnknownClansman = 2, NotAllowedTarget = 3 }
}

public class SClanKickHandler() : ClanAnswerHandler<SClanKickSync, SClanKick>(Protocol.S_CLAN_KICK)
{
    protected override void Fill(SClanKickSync to, SClanKick from)
    {
        base.Fill(to, from);
        (to.StatusCode, to.ClansmanUserId, to.ClansmanId) = ((SClanKickSync.KickCode)from.statusCode, from.clansmanUserId, from.clansmanId);
    }
}

/// <summary>A player has left a clan or taken back an application.</summary>
public class SClanLeaveSync : SClanMsgSync
{
    public LeaveCode StatusCode;
    public long ClansmanId;

    public override void Clear()
    {
        base.Clear();
        (StatusCode, ClansmanId) = (default, 0);
    }

    public enum LeaveCode { Success = 0, AlreadyClanMember = 1 }
}

public class SClanLeaveHandler() : PlatformSyncHandler<SClanLeaveSync, SClanLeave>(Protocol.S_CLAN_LEAVE)
{
    protected override void Fill(SClanLeaveSync to, SClanLeave from)
    {
        to.StatusCode = (SClanLeaveSync.LeaveCode)from.statusCode;
        to.Uid = from.uid;
        to.ClanId = from.clanId;
        to.ClansmanId = from.clansmanId;
    }
}

public class SClanRenameSync : SClanMsgSync
{
    public RenameCode StatusCode;
    public string? Name;
    public long Gsid, TransactionId;

    public override void Clear()
    {
        base.Clear();
        StatusCode = default;
        Name = null;
        Gsid = 0;
        TransactionId = 0;
    }

    public enum RenameCode
    {
        Success = 0, AccessDenied = 1, OptionIsDisabled = 2, NotEnoughMoney = 3, ErrorConcurrentModification = 4,
        ClanNameIsNotValidated = 5,
    }
}

public class SClanRenameHandler() : ClanAnswerHandler<SClanRenameSync, SClanRename>(Protocol.S_CLAN_RENAME)
{
    protected override void Fill(SClanRenameSync to, SClanRename from)
    {
        base.Fill(to, from);
        to.StatusCode = (SClanRenameSync.RenameCode)from.statusCode;
        to.Name = from.name;
        to.Gsid = from.gsid;
        to.TransactionId = from.transactionId;
    }
}

public class SClanSetRankSync : SClanMsgSync
{
    public RankCode StatusCode;
    public long ClansmanId;
    public sbyte Rank;

    public override void Clear()
    {
        base.Clear();
        (StatusCode, ClansmanId, Rank) = (default, 0, 0);
    }

    public enum RankCode { Success = 0, AccessDenied = 1, UnknownClansman = 2, NotAllowedTarget = 3, NotAllowedRank = 4 }
}

public class SClanSetRankHandler() : ClanAnswerHandler<SClanSetRankSync, SClanSetRank>(Protocol.S_CLAN_SET_RANK)
{
    protected override void Fill(SClanSetRankSync to, SClanSetRank from)
    {
        base.Fill(to, from);
        (to.StatusCode, to.ClansmanId, to.Rank) = ((SClanSetRankSync.RankCode)from.statusCode, from.clansmanId, from.rank);
    }
}

public class SClanSetSettingsSync : SClanMsgSync
{
    public SettingsCode StatusCode;
    public string? Description;
    public sbyte AvatarId;
    public int LocationId;
    public ClanRecord.Type? Type;

    public override void Clear()
    {
        base.Clear();
        StatusCode = default;
        Description = null;
        AvatarId = 0;
        LocationId = 0;
        Type = null;
    }

    public enum SettingsCode
    {
        Success = 0, AccessDenied = 1, IncorrectData = 2, ErrorConcurrentModification = 3, ClanDescriptionIsTooLong = 4,
        ClanDescIsNotValidated = 5,
    }
}

public class SClanSetSettingsHandler() : ClanAnswerHandler<SClanSetSettingsSync, SClanSetSettings>(Protocol.S_CLAN_SET_SETTINGS)
{
    protected override void Fill(SClanSetSettingsSync to, SClanSetSettings from)
    {
        base.Fill(to, from);
        (to.StatusCode, to.Description) = ((SClanSetSettingsSync.SettingsCode)from.statusCode, from.description);
        (to.AvatarId, to.LocationId, to.Type) = (from.avatarId, from.locationId, from.type);
    }
}
