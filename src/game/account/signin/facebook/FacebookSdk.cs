using System.Text.Json;
using Orb.Common.Client;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Login.Browser;

namespace Orb.Framework.Facebook;

public class FacebookConfig : Config
{
    /// <summary>The page on which players sign in; it also gets the address to which it leads back. Without it nobody is offered to.</summary>
    [Config(Name = "FACEBOOK_SIGN_IN_LINK")]
    public string SignInLink { get; set; } = "";

    [Config(Name = "FACEBOOK_APP_ID")]
    public string AppId { get; set; } = "";

    /// <summary>What an app link leaves out of the names of the game servers.</summary>
    [Config(Name = "GAME_SERVER_DOMAIN")]
    public string ServerDomain { get; set; } = "";
}

/// <summary>What the player's last sign-in has brought; it is kept, encrypted, for the next start.</summary>
public class FacebookSession
{
    public string Token = "", UserId = "", Name = "";
    public string[] Permissions = [];
    public DateTime Expires, Refreshed;

    /// <summary>On whose page he signed in; null for the program's own. No other learns of it.</summary>
    public string? Server;
}

/// <param name="Session">Null without a sign-in.</param>
public readonly record struct FacebookSignIn(FacebookSession? Session, string? Error = null, bool Cancelled = false);

/// <summary>Talks with Facebook: signs in on its page in the browser, and remembers who did.</summary>
public interface IFacebookSdk
{
    string AppId { get; }
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>The signed-in player's; null without one.</summary>
    FacebookSession? Session { get; }

    void Initialize(Action done);
    Task<FacebookSignIn> LogInWithReadPermissions(IEnumerable<string> permissions);
    void LogOut();

    /// <summary>Asks for something in the network's records, such as "me?fields=name".</summary>
    void Request(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer, IReadOnlyDictionary<string, string> form);

    /// <summary>Has the token renewed. The answer brings the current one, or null.</summary>
    void RefreshCurrentAccessToken(Action<FacebookSession?> done);
}

public class FacebookSdk(BrowserSignIn _browser, IPersistenceDataService _storage, FacebookConfig _config) : IFacebookSdk
{
    FacebookSession? session;

    public string AppId => _config.AppId;
    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn => Session != null;
    public FacebookSession? Session => session is { Token: not "" } s && s.Expires > DateTime.UtcNow && s.Server == Client.Away ? s : null;

    public void Initialize(Action done)
    {
        if (!IsInitialized) _storage.TryLoad(out session);
        IsInitialized = true;
        done();
    }

    public async Task<FacebookSignIn> LogInWithReadPermissions(IEnumerable<string> permissions)
    {
        var answer = await _browser.Ask(_config.SignInLink);
        if (answer.Values["accessToken"] is not { Length: > 0 } token) return new(null, answer.Values["error"], answer.Values["error"] == null);
        session = new FacebookSession
        {
            Token = token, UserId = answer.Values["userId"] ?? "", Name = answer.Values["name"] ?? "", Permissions = [.. permissions],
            Refreshed = DateTime.UtcNow, Server = Client.Away,
            Expires = DateTime.UtcNow.AddSeconds(int.TryParse(answer.Values["expiresIn"], out var seconds) ? seconds : 0),
        };
        _storage.Save(session);
        return new(session);
    }

    public void LogOut()
    {
        session = null;
        _storage.Clear<FacebookSession>();
    }

    /// <summary>The page has told the name already; there is nothing else to know.</summary>
    public void Request(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer, IReadOnlyDictionary<string, string> form)
        => MainThread.Post(() => answer(Session is { } s && query == "me?fields=name"
            ? new(JsonSerializer.Serialize(new { id = s.UserId, name = s.Name }))
            : new(null, "Unsupported request")));

    public void RefreshCurrentAccessToken(Action<FacebookSession?> done) => MainThread.Post(() => done(Session));
}

/// <summary>What the network's records say.</summary>
public class CustomFacebookGraphResult(string? rawResult, string? error = null, bool cancelled = false)
{
    public string? RawResult => rawResult;
    public string? Error => error;
    public bool Cancelled => cancelled;
    public IReadOnlyDictionary<string, object>? ResultDictionary => Parse<Dictionary<string, object>>();
    public IReadOnlyList<object>? ResultList => Parse<List<object>>();

    T? Parse<T>() where T : class
    {
        try { return rawResult == null ? null : JsonSerializer.Deserialize<T>(rawResult); }
        catch (JsonException) { return null; }
    }
}
