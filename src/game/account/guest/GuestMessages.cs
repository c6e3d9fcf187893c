// What guests and the servers say to each other. Answers come from the game server or over the web.

namespace Orb.Common.Guest;

/// <summary>Makes an account of this name.</summary>
public class CCreateGuestNotify : Message, IMessageNotify
{
    public string? Username;
    public sbyte Age;

    public override void Clear() => (Username, Age) = (null, 0);
}

/// <summary>Signs in with a credential, or with a password as it was typed.</summary>
public class CIngameLoginNotify : EmptyMessageNotify
{
    public string? Login, Password, IngamecomParam, IngamecomPostfix;
    public bool RememberMe, Auto;

    public override void Clear()
        => (Login, Password, IngamecomParam, IngamecomPostfix, RememberMe, Auto) = (null, null, null, null, false, false);
}

/// <summary>Has a forgotten password mailed. Either name or address is given.</summary>
public class CRequestCredentialsNotify : EmptyMessageNotify
{
    public string? UserName, Email, IngamecomParam, IngamecomPostfix;

    public override void Clear() => (UserName, Email, IngamecomParam, IngamecomPostfix) = (null, null, null, null);
}

public class CChangeNameNotify : Message, IMessageNotify
{
    public string? NewName;

    public override void Clear() => NewName = null;
}

/// <summary>The answer to a sign-in with name and credential.</summary>
public class IngameLoginResultSync : Message, IMessageSync
{
    /// <summary>Retry: no answer came, which says nothing about the credential.</summary>
    public bool Success, Retry;
    public string? EncryptedPassword, ErrorMsg;

    public override void Clear() => (Success, Retry, EncryptedPassword, ErrorMsg) = (false, false, null, null);
}

/// <summary>Whether the forgotten password was mailed.</summary>
public class SCredentialRequestResultSync : Message, IMessageSync
{
    public bool Success, ShowError;

    public override void Clear() => Success = ShowError = false;
}

/// <summary>The answer to a sign-in with an identity from elsewhere.</summary>
public class SSOLoginResultSync : Message, IMessageSync
{
    /// <summary>The identity has an account here, with the name and credential that follow.</summary>
    public bool NameAlreadyRegistered;
    public bool ShowError;
    public string? UserName, EncryptedPassword, AvatarUrl;

    public override void Clear()
        => (NameAlreadyRegistered, ShowError, UserName, EncryptedPassword, AvatarUrl) = (false, false, null, null, null);
}

/// <summary>The answer to making an account for an identity from elsewhere.</summary>
public class SSORegisterResultSync : Message, IMessageSync
{
    public bool Success, ShowError;
    public string? EncryptedPassword, UserName;

    public override void Clear() => (Success, ShowError, EncryptedPassword, UserName) = (false, false, null, null);
}

public class CCreateGuestHandler() : PlatformNotifyHandler<CCreateGuestNotify, CCreateGuest>(Protocol.C_CREATE_GUEST)
{
    protected override void Fill(CCreateGuest to, CCreateGuestNotify from) => (to.userName, to.age) = (from.Username, from.Age);
}

public class CIngameLoginHandler() : PlatformNotifyHandler<CIngameLoginNotify, CIngameLogin>(Protocol.C_INGAME_LOGIN)
{
    protected override void Fill(CIngameLogin to, CIngameLoginNotify from) =>
        (to.login, to.password, to.rememberMe, to.auto, to.ingamecomParam, to.ingamecomPostfix) =
        (from.Login, from.Password, from.RememberMe, from.Auto, from.IngamecomParam, from.IngamecomPostfix);
}

public class CCredentialsRequestHandler()
    : PlatformNotifyHandler<CRequestCredentialsNotify, CRequestCredentials>(Protocol.C_REQUEST_CREDENTIALS)
{
    protected override void Fill(CRequestCredentials to, CRequestCredentialsNotify from) =>
        (to.userName, to.email, to.ingamecomParam, to.ingamecomPostfix) =
        (from.UserName, from.Email, from.IngamecomParam, from.IngamecomPostfix);
}

public class CChangeNameHandler() : PlatformNotifyHandler<CChangeNameNotify, Msg.Str>(Protocol.C_CHANGE_NAME)
{
    protected override void Fill(Msg.Str to, CChangeNameNotify from) => to.Value = from.NewName;
}

public class SIngameLoginResultHandler() : PlatformSyncHandler<IngameLoginResultSync, SIngameLoginResult>(Protocol.S_INGAME_LOGIN_RESULT)
{
    protected override void Fill(IngameLoginResultSync to, SIngameLoginResult from) =>
        (to.Success, to.EncryptedPassword, to.ErrorMsg) = (from.success, from.encryptedPassword, from.errorMsg);
}

public class SCredentialsRequestResultHandler()
    : PlatformSyncHandler<SCredentialRequestResultSync, SRequestCredentialsResult>(Protocol.S_REQUEST_CREDENTIALS_RESULT)
{
    protected override void Fill(SCredentialRequestResultSync to, SRequestCredentialsResult from)
        => (to.Success, to.ShowError) = (from.success, from.showError);
}

public class SSSOLoginResultHandler() : PlatformSyncHandler<SSOLoginResultSync, SSSOLoginResult>(Protocol.S_SSO_LOGIN_RESULT)
{
    protected override void Fill(SSOLoginResultSync to, SSSOLoginResult from) =>
        (to.NameAlreadyRegistered, to.UserName, to.EncryptedPassword, to.AvatarUrl, to.ShowError) =
        (from.nameAlreadyRegistered, from.userName, from.encryptedPassword, from.avatarUrl, from.showError);
}

public class SSSOLRegisterResultHandler() : PlatformSyncHandler<SSORegisterResultSync, SSSORegisterResult>(Protocol.S_SSO_REGISTER_RESULT)
{
    protected override void Fill(SSORegisterResultSync to, SSSORegisterResult from) =>
        (to.Success, to.EncryptedPassword, to.UserName, to.ShowError) =
        (from.success, from.encryptedPassword, from.userName, from.showError);
}
