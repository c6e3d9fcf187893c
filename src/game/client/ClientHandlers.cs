using Orb.Bingo.CurrentUser.Membership;

// The client's own messages between the game server and the bus.
namespace Orb.Common.Client;

/// <summary>The server has sent all its settings and texts.</summary>
public class SEndParamsSync : EmptyMessageSync;

public class SEndParamsSyncHandler() : EmptySyncHandler<SEndParamsSync>(Protocol.S_END_PARAMS);

/// <summary>The server has loaded the player's session.</summary>
public class SLoadedSync : EmptyMessageSync;

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED)
{
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IMessageNotifySender _notifySender = null!;

    public override void Handle(Msg.Bool msg)
    {
        if (_membershipManager.CurrentUserMembership.HasFlag(Flags.Admin))
            _notifySender.Send(_notifySender.GetMessage<Chat.CReqServerInfoNotify>());
        base.Handle(msg);
    }
}

/// <summary>The server has an answer for the client on the web.</summary>
public class SIngameComCallSync : Message, IMessageSync
{
    /// <summary>The id of the message that is answered.</summary>
    public short ParentMsgId;

    /// <summary>Not for the log: whoever is quick finds the player's credentials there.</summary>
    [System.Text.Json.Serialization.JsonIgnore] public string? Url;
    public bool Encrypted;
}

public class SIngameComCallHandler() : PlatformSyncHandler<SIngameComCallSync, SIngamecomCall>(Protocol.S_INGAMECOM_CALL)
{
    protected override void Fill(SIngameComCallSync to, SIngamecomCall from)
        => (to.ParentMsgId, to.Url, to.Encrypted) = (from.parentMsgID, from.url, from.encrypted);
}

/// <summary>Takes a seat at a table.</summary>
public class CJoinNotify : Message, IMessageNotify
{
    public int GameId, Pos;
}

public class CJoinNotifyHandler() : PlatformNotifyHandler<CJoinNotify, CJoin>(Protocol.C_JOIN)
{
    protected override void Fill(CJoin to, CJoinNotify from) => (to.gameId, to.pos) = (from.GameId, from.Pos);
}

/// <summary>Asks which room the player may enter.</summary>
public class CGetSuggestedRoomNotify : Message, IMessageNotify
{
    public string? GameVersion, UserName, Lang;
    public int LastSavedRoom;
}

public class CGetSuggestedRoomHandler() : PlatformNotifyHandler<CGetSuggestedRoomNotify, CGetSuggestedRoom>(Protocol.C_GET_SUGGESTED_ROOM)
{
    protected override void Fill(CGetSuggestedRoom to, CGetSuggestedRoomNotify from)
    {
        to.gameVersion = from.GameVersion;
        to.userName = from.UserName;
        to.lastSavedRoom = from.LastSavedRoom;
        to.lang = from.Lang;
    }
}

/// <summary>Tells what brought the player into the game.</summary>
public class CAppLinkDataNotify : Message, IMessageNotify
{
    public string? Data, EventFlag, ObjectId;
    public long UserId;
}

public class CAppLinkDataHandler() : PlatformNotifyHandler<CAppLinkDataNotify, CApplinkData>(Protocol.C_APPLINK_DATA)
{
    protected override void Fill(CApplinkData to, CAppLinkDataNotify from)
    {
        to.data = from.Data;
        to.eventFlag = from.EventFlag;
        to.objectId = from.ObjectId;
        to.userId = from.UserId;
    }
}
