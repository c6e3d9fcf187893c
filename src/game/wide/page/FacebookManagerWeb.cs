using System.Text.Json;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Javascript.Request;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.Localization.Core;

namespace Orb.Common.Facebook.Web;

/// <summary>The way to the Facebook functions of the hosting page. Each answer names the call it belongs to.</summary>
public class FacebookWrapper : Component
{
    /// <summary>An object with "id" and "answer".</summary>
    public event Action<string>? OnMessageReceived;

    public static FacebookWrapper Create() => new Node("FacebookWrapper", World.Current.Root).Add<FacebookWrapper>();

    public void ReceiveMessage(string message) => OnMessageReceived?.Invoke(message);
}

/// <summary>Signs in through the page that hosts the game, which knows the player at Facebook already.</summary>
public class FacebookManagerWeb : FacebookManagerBase
{
    const string Network = "CURRENT_SOCIALNETWORK", GRAPH_API_URL = "https://graph.facebook.com/", GraphVersion = "v17.0", Denied = "0";

    readonly IHttpClient _httpClient;
    readonly IJavascriptRequestManager _requestManager;
    readonly FacebookConfig _config;
    readonly Dictionary<string, Action<string>> _actions = [];
    readonly List<string> _permissions = [];
    string? _userId, _accessToken;
    bool _isLoggedIn, _isInitialized;

    public FacebookManagerWeb(IMessageNotifySender messageNotifySender, ISignalSender signalSender,
        ILocalizationManager localizationManager,
        InGameComConfig gameComConfig, IJavascriptRequestManager requestManager, IHttpClient httpClient, FacebookConfig config)
        : base(messageNotifySender, signalSender, localizationManager, gameComConfig)
    {
        (_requestManager, _httpClient, _config) = (requestManager, httpClient, config);
        Wrapper = FacebookWrapper.Create();
        Wrapper.OnMessageReceived += OnAnswer;
    }

    public FacebookWrapper Wrapper { get; }
    public IReadOnlyList<string> Permissions => _permissions;
    public override string? UserAccessToken => _accessToken;
    public override string? UserId => _userId;
    public override bool IsInitialized => _isInitialized;
    public override bool IsLoggedIn => _isLoggedIn;

    public override void Init()
    {
        if (!Env.Exists(Network) || Env.GetString(Network).Trim().ToLowerInvariant() != "facebook")
        {
            OrbLog.Log(LogType.Facebook, "Initialization skipped.");
            return;
        }
        GetLoginStatus(answer =>
        {
            TakeSession(answer);
            GetPermissions(OnPermissions);
        });
    }

    public override void Login()
    {
        TellStarted();
        if (!_isInitialized)
        {
            OrbLog.LogWarning(LogType.Facebook, "FB is not initialized.");
            return;
        }
        _isLoggedIn = true;
        OrbLog.Log(LogType.Facebook, "Facebook is Initialized!");
    }

    /// <summary>The page signs the player in, and the game server with him.</summary>
    public override void ExternalLogin() => _requestManager.CallJsFunction("ssoLogin('facebook')");

    public override void OnExternalLoginResult(string json)
    {
        try
        {
            var answer = JsonElement.Parse(json);
            (_accessToken, _userId) = (answer.GetProperty("accessToken").ToString(), answer.GetProperty("ssoIdentifier").ToString());
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            OrbLog.LogException(e);
            return;
        }
        if (_accessToken != Denied && _userId != Denied) LoginToGameServer();
        else Env.GetClient().AddMsg(new SSSOLoginResult { showError = true });
    }

    /// <summary>The page stays signed in.</summary>
    public override void CloseSession() { }

    protected override void LoggedIn() { }

    // ---- questions to the page

    public void GetLoginStatus(Action<string> answered)
        => Ask("GetLoginStatus", answered, PageScript.Text(_config.AppId), PageScript.Text(GraphVersion));
    public void GetPermissions(Action<string> answered) => Ask("GetPermissions", answered);

    public void Login(Action<string> answered, params string[] permissions) => Ask("Login", answer =>
    {
        ParseLoginResponse(answer);
        answered(answer);
    }, PageScript.Text(permissions.Length == 0 ? "email" : string.Join(",", permissions)));

    void Ask(string function, Action<string> answered, params string[] arguments)
    {
        var id = Guid.NewGuid().ToString();
        _actions[id] = answered;
        OrbLog.Log(LogType.Facebook, "{0} callbackId: {1}", function, id);
        _requestManager.CallJsFunction($"FacebookWrapper.{function}({string.Join(", ", arguments.Prepend(PageScript.Text(id)))})");
    }

    void OnAnswer(string message)
    {
        try
        {
            using var json = JsonDocument.Parse(message);
            if (_actions.Remove(json.RootElement.GetProperty("id").GetString() ?? "", out var answered))
                answered(json.RootElement.GetProperty("answer").ToString());
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException) { OrbLog.LogException(e); }
    }

    JsonElement TakeSession(string answer)
    {
        var session = JsonElement.Parse(answer).GetProperty("authResponse");
        (_accessToken, _userId) = (session.GetProperty("accessToken").GetString(), session.GetProperty("userID").GetString());
        return session;
    }

    void OnPermissions(string answer)
    {
        foreach (var entry in JsonElement.Parse(answer).GetProperty("data").EnumerateArray())
        {
            var permission = entry.GetProperty("permission").GetString()!;
            if (entry.GetProperty("status").GetString() == "granted") _permissions.Add(permission);
            else OrbLog.LogError(LogType.Facebook, "GetPermissionsCallback permission {0} is not granted.", permission);
        }
        _isInitialized = true;
        Login();
    }

    void ParseLoginResponse(string answer)
    {
        try
        {
            var scopes = TakeSession(answer).GetProperty("grantedScopes").GetString()!.Split(',');
            Login();
            _permissions.Clear();
            _permissions.AddRange(scopes);
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            _isLoggedIn = false;
            OrbLog.LogException(e);
        }
    }

    // ---- the network's records

    protected override void API(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer, Dictionary<string, string> form)
    {
        var address = $"{GRAPH_API_URL}{GraphVersion}/{query}";
        var fields = form.ToDictionary(f => f.Key, f => (string?)f.Value);
        if (method == HttpMethod.Get) _httpClient.Get(address, fields, null, Ok, Failed);
        else if (method == HttpMethod.Post) _httpClient.Post(address, fields, null, Ok, Failed);
        else if (method == HttpMethod.Delete) _httpClient.Delete(new Uri(address), fields, null, Ok, Failed);
        else OrbLog.LogError(LogType.Facebook, "HttpMethod not implemented. Method name: {0}", method);

        void Ok(ISuccessfulResponse response) => answer(new(response.GetText()));
        void Failed(IErrorResponse response) => answer(new(response.GetText(), response.Error));
    }
}
