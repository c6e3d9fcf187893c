using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Login.Rest.Domain;
using R3;

namespace Orb.Framework.Login.Login2;

public delegate void RegisterGuestResultHandler(bool success, IErrorInfo? error);

/// <summary>Takes a player from the start of an application to a session on a game server, and out of it again.</summary>
public interface ILoginManager
{
    /// <summary>Null until somebody has answered.</summary>
    ReactiveProperty<bool?> IsGuest { get; }
    string Username { get; }

    /// <summary>The next start needs no questions.</summary>
    bool IsCached { get; set; }

    /// <summary>Begins, or starts over after a failure.</summary>
    void Connect();
    void SignIn(LoginOrbData data);
    void SignOut();
    void CreateGuestUser(string name);
    void RegisterOrbaltUser(string userName, string email, string password, bool subscribedForNewsletter);

    /// <summary>Gives the current guest an account of his own.</summary>
    void RegisterGuest(string email, string password, bool subscribedForNewsletter);
    void LoginOrbUser(string email, string password);
    void ResetPassword(string userName);

    /// <summary>Signs in; a player who has a session ties his account to the one at Facebook.</summary>
    void FbLogin();
    void AppleLogin();
    event Action<string>? ErrorOccurredEvent;
    event RegisterGuestResultHandler? RegisterGuestResultEvent;
    void Reconnect();
    void RecoverUsername(string email);
    void ShowError(string text);

    /// <summary>Ends the connection, and stays out.</summary>
    void Disconnect();
}
