namespace Orb.Common.Facebook;

public enum LogType { Facebook = 0 }

/// <summary>Signing in with a social network.</summary>
public interface IFacebookManager
{
    /// <summary>It failed, or the player thought better of it.</summary>
    event Action? OnLoginFailed;

    /// <summary>The next start signs in this way by itself.</summary>
    bool PreviouslyAuthorizedWithFacebook { get; set; }
    string? AppLinkGiftToken { get; }
    string? Username { get; }
    string? InviteRequestIds { get; }
    string? UserAccessToken { get; }
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    void Init();
    void Login();
    void ExternalLogin();
    void OnExternalLoginResult(string json);
    void ShowFacebookGift();
    void PostLoadingActions();

    /// <summary>Forgets that the player signed in that way.</summary>
    void CloseSession();
}
