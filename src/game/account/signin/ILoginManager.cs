namespace Orb.Bingo.Login;

/// <summary>Signs the player in on the game server of the current room.</summary>
public interface ILoginManager
{
    /// <summary>The credential that the game server accepts in place of a password.</summary>
    string PasswordEncrypted { get; set; }

    /// <summary>The player has no session on the game server.</summary>
    bool SessionLogouted { get; set; }
    string? ContextId { get; set; }

    /// <summary>The next request to sign in opens the sign-in screen.</summary>
    bool ShowLoginDialog { get; set; }

    /// <summary>The next attempt first ends the other session of the same name.</summary>
    bool ShowLoginFailedNameInUse { get; set; }
    bool WaitingForLoginAnswer { get; set; }

    void Login(bool reloading);

    /// <summary>Asks the player first.</summary>
    void Logout();

    /// <summary>The game server that the player has set for tests, if any.</summary>
    bool GetForcedConfiguration(out string? server, out string? port, bool clear);

    /// <summary>Tells whether the sign-in screen is wanted, and forgets it.</summary>
    bool CheckShowLoginDialog();

    /// <summary>True when another session had to be ended; the sign-in then follows by itself.</summary>
    bool CheckNameInUse();

    /// <summary>Signs out at once: everything that belongs to the player is forgotten.</summary>
    void SendLogoutSignal();
}
