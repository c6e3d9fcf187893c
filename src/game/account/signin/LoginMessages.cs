using System.Text.Json.Serialization;
using Orb.Common.Client;

// The game's own messages about signing in.
namespace Orb.Bingo.Login;

/// <summary>Signs the player in; <see cref="LoginManager"/> fills it.</summary>
public class CLoginNotify : EmptyMessageNotify
{
    public string? User, Password, ClientVersion, JavaVendor, JavaVersion, OsName, OsVersion, Browser, ScreenSize, IngamecomParam,
        IngamecomPostfix, LoginInitiator, AdvertisementId, Idfv, Pcode,
        HostName, OsVersionFull, GiftToken, Platform, Language, ContextID, AppletInstanceFingerprint, AwsmaSessionId,
        DllVersionCommon = Protocol.DLL_VERSION, DllVersionGame;

    /// <summary>Holds an access token.</summary>
    [JsonIgnore] public string? IngamecomPublishInfo;
    public int GameId, RoomTheme = -1, AutoJoinGameID = -1, ClientDeviceType;
    public bool Force, RoomSwitch;
    public long ProtocolVersion = Protocol.VERSION, ProtocolVersionGame;

    public override void Clear()
    {
        User = Password = ClientVersion = JavaVendor = JavaVersion = OsName = OsVersion =
            Browser = ScreenSize = IngamecomParam = IngamecomPostfix = LoginInitiator = AdvertisementId = Idfv = Pcode = null;
        HostName = OsVersionFull = GiftToken = Platform =
            Language = ContextID = AppletInstanceFingerprint = AwsmaSessionId = DllVersionGame = IngamecomPublishInfo = null;
        (DllVersionCommon, ProtocolVersion, ProtocolVersionGame) = (Protocol.DLL_VERSION, Protocol.VERSION, 0);
        GameId = 0;
        RoomTheme = -1;
        AutoJoinGameID = -1;
        ClientDeviceType = 0;
        Force = false;
        RoomSwitch = false;
    }
}

public class LoginNotifyHandler() : PlatformNotifyHandler<CLoginNotify, CLogin>(Protocol.C_LOGIN)
{
    protected override void Fill(CLogin to, CLoginNotify from)
    {
        to.user = from.User;
        to.password = from.Password;
        to.gameId = from.GameId;
        to.clientVersion = from.ClientVersion;
        to.javaVendor = from.JavaVendor;
        to.javaVersion = from.JavaVersion;
        to.osName = from.OsName;
        to.osVersion = from.OsVersion;
        to.osVersionFull = from.OsVersionFull;
        to.browser = from.Browser;
        to.screenSize = from.ScreenSize;
        (to.ingamecomParam, to.ingamecomPostfix, to.ingamecomPublishInfo) =
            (from.IngamecomParam, from.IngamecomPostfix, from.IngamecomPublishInfo);
        to.loginInitiator = from.LoginInitiator;
        to.force = from.Force;
        to.roomSwitch = from.RoomSwitch;
        to.roomTheme = from.RoomTheme;
        to.autoJoinGameID = from.AutoJoinGameID;
        to.advertisementId = from.AdvertisementId;
        to.idfv = from.Idfv;
        to.appletInstanceFingerprint = from.AppletInstanceFingerprint;
        to.awsmaSessionId = from.AwsmaSessionId;
        to.clientDeviceType = from.ClientDeviceType;
        to.pcode = from.Pcode;
        to.hostName = from.HostName;
        to.giftToken = from.GiftToken;
        to.platform = from.Platform;
        to.language = from.Language;
        to.contextID = from.ContextID;
        (to.protocolVersionGame, to.dllVersionGame) = (from.ProtocolVersionGame, from.DllVersionGame);
    }
}

/// <summary>Ends the other session of the same player.</summary>
public class ForceLogoutNotify : EmptyMessageNotify
{
    public string? User, Password;

    public override void Clear() => User = Password = null;
}

public class ForceLogoutNotifyHandler() : PlatformNotifyHandler<ForceLogoutNotify, CForceLogout>(Protocol.C_FORCE_LOGOUT)
{
    protected override void Fill(CForceLogout to, ForceLogoutNotify from) => (to.user, to.password) = (from.User, from.Password);
}

public class SLoginOkSync : EmptyMessageSync;

public class SLoginOkHandler() : PlatformSyncHandler<SLoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK);

/// <summary>The server asks who is there.</summary>
public class SQueryLoginSync : EmptyMessageSync;

public class SQueryParamsHandler() : EmptySyncHandler<SQueryLoginSync>(Protocol.S_QUERY_LOGIN);

public class SLoadedSync : Message, IMessageSync
{
    /// <summary>The server took up an earlier session.</summary>
    public bool Reconnection;

    /// <summary>It isn't the first time since the program started.</summary>
    public bool IsReloading;

    public override void Clear() => Reconnection = IsReloading = false;
}

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED)
{
    /// <summary>Lives in the environment, which outlasts a reload of the scene.</summary>
    public const string LoadedBefore = "SESSION_LOADED_BEFORE";

    protected override void Fill(SLoadedSync to, Msg.Bool from)
    {
        (to.Reconnection, to.IsReloading) = (from.Value, Env.GetBoolean(LoadedBefore, true));
        Env.Put(LoadedBefore, true);
    }
}

public class SGuestRegisterResultSync : Message, IMessageSync
{
    public bool Success;
    public string? EncryptedPassword;

    public override void Clear() => (Success, EncryptedPassword) = (false, null);
}

public class SGuestRegisterResultHandler()
    : PlatformSyncHandler<SGuestRegisterResultSync, SGuestRegisterResult>(Protocol.S_GUEST_REGISTER_RESULT)
{
    protected override void Fill(SGuestRegisterResultSync to, SGuestRegisterResult from)
        => (to.Success, to.EncryptedPassword) = (from.success, from.encryptedPassword);
}
