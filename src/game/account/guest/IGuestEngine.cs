namespace Orb.Common.Guest;

/// <summary>The answer to making a guest account.</summary>
public delegate void CreateGuestAnswerHandler(bool success, string? userName, string? encryptedPassword);

/// <summary>Makes guest accounts, signs in with name and credential, and opens the windows for it.</summary>
public interface IGuestEngine : IDisposable
{
    event CreateGuestAnswerHandler? CreateGuestAnswer;

    void CreateGuest(string username);

    /// <summary>An account has been asked for, and nobody has answered yet.</summary>
    bool IsCreatingGuest { get; }

    /// <summary>The web has answered <see cref="CreateGuest"/>.</summary>
    void CreateGuestResult(bool success, string? userName, string? encryptedPassword);

    /// <summary>Goes on in the current room as another player.</summary>
    void ReLogin(string? name, string? password, bool fullReboot);

    /// <summary>Only a hosting web page needs it.</summary>
    void reqAfterRegisterJS(string javascript);

    /// <param name="encryptedPassword">Or the password as the player typed it.</param>
    /// <param name="auto">Nobody has typed anything.</param>
    void IngameLogin(string username, string encryptedPassword, bool rememberMe, bool auto, Action<IngameLoginResultSync> callback);

    /// <summary>Closes the window that asks for a name.</summary>
    void ResetDialogs();
    void PostReloadingActions();

    /// <summary>Opens the window for forgotten passwords.</summary>
    void ForgotCredentials();

    /// <summary>Has a password mailed; one of the two is enough.</summary>
    void RequestCredentials(string? username, string? email);

    /// <summary>Opens the window in which a guest gets an account of his own.</summary>
    void ShowSignUpDialog(bool registerWithUsername);
}
