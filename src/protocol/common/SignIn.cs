namespace com.orbalt.common.nio.cmd;

public class CLogin() : Msg(Protocol.C_LOGIN, 8)
{
    public string? user, password, clientVersion, javaVendor, javaVersion, osName, osVersion, browser, screenSize, ingamecomParam,
        ingamecomPostfix, loginInitiator, advertisementId, idfv, pcode, hostName, osVersionFull, ingamecomPublishInfo, giftToken,
        platform, language, contextID, appletInstanceFingerprint, awsmaSessionId, dllVersionCommon = Protocol.DLL_VERSION, dllVersionGame;
    public int gameId, roomTheme, autoJoinGameID, clientDeviceType;
    public bool force, roomSwitch;
    public long protocolVersion = Protocol.VERSION, protocolVersionGame;

    public override void Fields(Codec c)
    {
        c.F(ref user); c.Secret(ref password); c.F(ref gameId); c.F(ref clientVersion); c.F(ref javaVendor); c.F(ref javaVersion);
        c.F(ref osName); c.F(ref osVersion); c.F(ref browser); c.F(ref screenSize); c.F(ref ingamecomParam);
        c.F(ref ingamecomPostfix); c.F(ref loginInitiator); c.F(ref advertisementId); c.F(ref idfv); c.F(ref pcode);
        c.F(ref hostName); c.F(ref osVersionFull); c.F(ref force); c.F(ref roomSwitch);
        if (!c.Since(1)) return;
        c.Secret(ref ingamecomPublishInfo); // holds the access token
        if (!c.Since(2)) return;
        c.F(ref roomTheme);
        if (!c.Since(3)) return;
        c.Secret(ref giftToken);
        if (!c.Since(4)) return;
        c.F(ref platform); c.F(ref language);
        if (!c.Since(5)) return;
        c.F(ref contextID); c.F(ref appletInstanceFingerprint); c.F(ref awsmaSessionId);
        if (!c.Since(6)) return;
        c.F(ref autoJoinGameID);
        if (!c.Since(7)) return;
        c.F(ref protocolVersion);
        if (!c.Since(8)) return;
        c.F(ref clientDeviceType);
        if (!c.Since(9)) return;
        c.F(ref dllVersionCommon); c.F(ref protocolVersionGame); c.F(ref dllVersionGame);
    }
}

public class SLoginOK() : Msg(Protocol.S_LOGIN_OK, 4)
{
    public int uid, gameId, themeID;
    public string? name, lang, icon;
    public bool playRoom, vip, admin, employee, svip, guest;
    public long[]? userNestedBuckets;
    public long currentServerTimeMillis;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref gameId); c.F(ref name);
        if (!c.Since(1)) return;
        c.F(ref themeID); c.Ascii(ref lang); c.F(ref playRoom);
        if (!c.Since(2)) return;
        c.F(ref vip); c.F(ref admin); c.F(ref employee); c.F(ref svip); c.F(ref icon); c.F(ref guest);
        if (!c.Since(3)) return;
        c.F(ref userNestedBuckets);
        if (!c.Since(4)) return;
        c.F(ref currentServerTimeMillis);
    }
}

public class SLoginFailed() : Msg(Protocol.S_LOGIN_FAILED, 2)
{
    public int reason, gameId, port;
    public long banId, startDate, duration;
    public string? banReason, server;

    public override void Fields(Codec c)
    {
        c.F(ref reason); c.F(ref banId); c.F(ref startDate); c.F(ref duration); c.F(ref banReason); c.F(ref gameId); c.F(ref port);
        if (!c.Since(2)) return;
        c.Ascii(ref server);
    }
}

public class SVersion() : Msg(Protocol.S_VERSION)
{
    public string? version;
    public int gameId;

    public override void Fields(Codec c)
    {
        c.F(ref version); c.F(ref gameId);
    }
}

public class SShutdownIn() : Msg(Protocol.S_SHUTDOWN_IN)
{
    public int time;
    public string? comment;

    public override void Fields(Codec c)
    {
        c.F(ref time); c.F(ref comment);
    }
}

public class SConnectionProblem() : Msg(Protocol.S_CONNECTION_PROBLEM)
{
    public string?[]? name;
    public sbyte[]? status, votes;
    public short[]? reservedTime;
    public sbyte maxVotes;

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref status); c.F(ref reservedTime); c.F(ref votes); c.F(ref maxVotes);
    }
}

public class SWaitingForBankAnswer() : Msg(Protocol.S_WAITING_FOR_BANK_ANSWER)
{
    public int uid, gameId;
    public string? name;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref gameId); c.F(ref name);
    }
}

public class SSwitchServer() : Msg(Protocol.S_SWITCH_SERVER)
{
    public string? address, settingsJson;
    public int port;

    public override void Fields(Codec c)
    {
        c.Ascii(ref address); c.F(ref port); c.F(ref settingsJson);
    }
}

public class CForceLogout() : Msg(Protocol.C_FORCE_LOGOUT)
{
    public string? user, password;

    public override void Fields(Codec c)
    {
        c.F(ref user); c.Secret(ref password);
    }
}

public class CSetIPAddress() : Msg(Protocol.C_SET_IP_ADDRESS)
{
    public string? address;

    public override void Fields(Codec c) => c.Ascii(ref address);
}

public class CCreateGuest() : Msg(Protocol.C_CREATE_GUEST)
{
    public string? userName;
    public sbyte age;

    public override void Fields(Codec c)
    {
        c.F(ref userName); c.F(ref age);
    }
}

public class CGuestRegister() : Msg(Protocol.C_GUEST_REGISTER)
{
    public string? newName, email, password, ingamecomParam, ingamecomPostfix;
    public sbyte gender;
    public bool newsletter;

    public override void Fields(Codec c)
    {
        c.F(ref newName); c.F(ref email); c.Secret(ref password); c.F(ref ingamecomParam); c.F(ref ingamecomPostfix);
        c.F(ref gender); c.F(ref newsletter);
    }
}

public class SGuestRegisterResult() : Msg(Protocol.S_GUEST_REGISTER_RESULT)
{
    public bool success, retry;
    public string? encryptedPassword, errorMessage;

    public override void Fields(Codec c)
    {
        c.F(ref success); c.Secret(ref encryptedPassword); c.F(ref retry); c.F(ref errorMessage);
    }
}

public class CIngameLogin() : Msg(Protocol.C_INGAME_LOGIN)
{
    public string? login, password, ingamecomParam, ingamecomPostfix;
    public bool rememberMe, auto;

    public override void Fields(Codec c)
    {
        c.F(ref login); c.Secret(ref password); c.F(ref rememberMe); c.F(ref auto); c.F(ref ingamecomParam);
        c.F(ref ingamecomPostfix);
    }
}

public class SIngameLoginResult() : Msg(Protocol.S_INGAME_LOGIN_RESULT)
{
    public bool success;
    public string? encryptedPassword, errorMsg;

    public override void Fields(Codec c)
    {
        c.F(ref success); c.Secret(ref encryptedPassword); c.F(ref errorMsg);
    }
}

public class CRequestCredentials() : Msg(Protocol.C_REQUEST_CREDENTIALS)
{
    public string? userName, email, ingamecomParam, ingamecomPostfix;

    public override void Fields(Codec c)
    {
        c.F(ref userName); c.F(ref email); c.F(ref ingamecomParam); c.F(ref ingamecomPostfix);
    }
}

public class SRequestCredentialsResult() : Msg(Protocol.S_REQUEST_CREDENTIALS_RESULT)
{
    public bool success, showError;

    public override void Fields(Codec c)
    {
        c.F(ref success); c.F(ref showError);
    }
}

public class CFacebookLogin() : Msg(Protocol.C_FACEBOOK_LOGIN)
{
    public string? facebookUserId, accessToken, ingamecomParam, ingamecomPostfix;

    public override void Fields(Codec c)
    {
        c.F(ref facebookUserId); c.Secret(ref accessToken); c.F(ref ingamecomParam); c.F(ref ingamecomPostfix);
    }
}

public class CFacebookRegister() : Msg(Protocol.C_FACEBOOK_REGISTER, 4)
{
    public string? newUserName, accessToken, ingamecomParam, ingamecomPostfix, inviteRequestIds;
    public bool logout;
    public sbyte age;

    public override void Fields(Codec c)
    {
        c.F(ref newUserName); c.Secret(ref accessToken); c.F(ref ingamecomParam); c.F(ref ingamecomPostfix);
        if (!c.Since(2)) return;
        c.F(ref logout);
        if (!c.Since(3)) return;
        c.F(ref age);
        if (!c.Since(4)) return;
        c.F(ref inviteRequestIds);
    }
}

public class CAppleLogin() : Msg(Protocol.C_APPLE_LOGIN)
{
    public string? authRequest, ingamecomParam, ingamecomPostfix;

    public CAppleLogin(string? authRequest, string? ingamecomParam, string? ingamecomPostfix) : this() =>
        (this.authRequest, this.ingamecomParam, this.ingamecomPostfix) = (authRequest, ingamecomParam, ingamecomPostfix);

    public override void Fields(Codec c)
    {
        c.Secret(ref authRequest); c.F(ref ingamecomParam); c.F(ref ingamecomPostfix);
    }
}

public class SSSOLoginResult() : Msg(Protocol.S_SSO_LOGIN_RESULT)
{
    public bool nameAlreadyRegistered, showError;
    public string? userName, encryptedPassword, avatarUrl;

    public override void Fields(Codec c)
    {
        c.F(ref nameAlreadyRegistered); c.F(ref userName); c.Secret(ref encryptedPassword); c.F(ref avatarUrl); c.F(ref showError);
    }
}

public class SSSORegisterResult() : Msg(Protocol.S_SSO_REGISTER_RESULT)
{
    public bool success, showError;
    public string? encryptedPassword, userName;

    public override void Fields(Codec c)
    {
        c.F(ref success); c.Secret(ref encryptedPassword); c.F(ref userName); c.F(ref showError);
    }
}
