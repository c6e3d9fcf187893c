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
    {
        Login = null;
        Password = null;
        IngamecomParam = null;
        IngamecomPostfix = null;
        RememberMe = false;
        Auto = false;
    }
}

/// <summary>Has a forgotten password mailed. Either name or address is given.</summary>
public class CRequestCredentialsNotify : EmptyMessageNotify
{
    public string? UserName, Email, IngamecomParam, IngamecomPostfix;

    public override void Clear()
    {
        UserName = null;
        Email = null;
        IngamecomParam = null;
        IngamecomPostfix = null;
    }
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

    public override void Clear()
    {
        Success = false;
        Retry = false;
        EncryptedPassword = null;
        ErrorMsg = null;
    }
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
    {
        NameAlreadyRegistered = false;
        ShowError = false;
        UserName = null;
        EncryptedPassword = null;
        AvatarUrl = null;
    }
}

/// <summary>The answer to making an account for an identity from elsewhere.</summary>
public class SSORegisterResultSync : Message, IMessageSync
{
    public bool Success, ShowError;
    public string? EncryptedPassword, UserName;

    public override void Clear()
    {
        Success = false;
        ShowError = false;
        EncryptedPassword = null;
        UserName = null;
    }
}

public class CCreateGuestHandler() : PlatformNotifyHandler<CCreateGuestNotify, CCreateGuest>(Protocol.C_CREATE_GUEST)
{
    protected override void Fill(CCreateGuest to, CCreateGuestNotify from) => (to.userName, to.age) = (from.Username, from.Age);
}

public class CIngameLoginHandler() : PlatformNotifyHandler<CIngameLoginNotify, CIngameLogin>(Protocol.C_INGAME_LOGIN)
{
    protected override void Fill(CIngameLogin to, CIngameLoginNotify from)
    {
        to.login = from.Login;
        to.password = from.Password;
        to.rememberMe = from.RememberMe;
        to.auto = from.Auto;
        to.ingamecomParam = from.IngamecomParam;
        to.ingamecomPostfix = from.IngamecomPostfix;
    }
}

public class CCredentialsRequestHandler()
    : PlatformNotifyHandler<CRequestCredentialsNotify, CRequestCredentials>(Protocol.C_REQUEST_CREDENTIALS)
{
    protected override void Fill(CRequestCredentials to, CRequestCredentialsNotify from)
    {
        to.userName = from.UserName;
        to.email = from.Email;
        to.ingamecomParam = from.IngamecomParam;
        to.ingamecomPostfix = from.IngamecomPostfix;
    }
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
    protected override void Fill(SSOLoginResultSync to, SSSOLoginResult from)
    {
        to.NameAlreadyRegistered = from.nameAlreadyRegistered;
        to.UserName = from.userName;
        to.EncryptedPassword = from.encryptedPassword;
        to.AvatarUrl = from.avatarUrl;
        to.ShowError = from.showError;
    }
}

public class SSSOLRegisterResultHandler() : PlatformSyncHandler<SSORegisterResultSync, SSSORegisterResult>(Protocol.S_SSO_REGISTER_RESULT)
{
    protected override void Fill(SSORegisterResultSync to, SSSORegisterResult from)
    {
        to.Success = from.success;
        to.EncryptedPassword = from.encryptedPassword;
        to.UserName = from.userName;
        to.ShowError = from.showError;
    }
}
