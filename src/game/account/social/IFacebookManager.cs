namespace Orb.Common.Facebook;

/// <summary>Signing in with a social network.</summary>
public interface IFacebookManager
{
    event Action? OnLoginFailed;
    bool PreviouslyAuthorizedWithFacebook { get; set; }
    bool IsLoggedIn { get; }
    void Init();
    void Login();

    /// <summary>Forgets that the player signed in that way.</summary>
    void CloseSession();
}
