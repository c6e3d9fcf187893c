using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Facebook;

public class FacebookManagerMobile : FacebookManagerBase
{
    readonly IWindowManager _windowManager;
    [Inject] readonly IFacebookProxy _facebookProxy = null!;
    [Inject] readonly IFacebookSdk _sdk = null!;
    [Inject] readonly FacebookConfig _config = null!;

    public FacebookManagerMobile(IMessageNotifySender messageNotifySender, ISignalSender signalSender,
        ILocalizationManager localizationManager, InGameComConfig gameComConfig, ISignalSubscriber signalSubscriber,
        IWindowManager windowManager)
        : base(messageNotifySender, signalSender, localizationManager, gameComConfig)
    {
        _windowManager = windowManager;
        signalSubscriber.Subscribe<LogoutSignal>(_ => CloseSession());
    }

    public override string? UserAccessToken => _sdk.Session?.Token;
    public override string? UserId => _sdk.Session?.UserId;
    public override bool IsInitialized => _facebookProxy.IsInitialized;
    public override bool IsLoggedIn => _facebookProxy.Authorized;

    /// <summary>From here on it is known whether the player is still signed in.</summary>
    public override void Init() => _facebookProxy.Initialize().ReportFailure();

    public override void ExternalLogin() => Login();

    public override async void Login()
    {
        TellStarted();
        OrbLog.LogWarning(LogType.Facebook, "FB SignIn!");
        var result = await _facebookProxy.Authorize(debug: false);
        Env.GetClient().needToCloseSocket = false;
        if (result.Success)
        {
            OnLoginResult(true);
            if (Orb.Game.GameApp.Current?.Options.Link is { } link) OpenLink(link.ToString());
            return;
        }
        OnLoginResult(false);
        if (result.Cancelled) OrbLog.LogWarning(LogType.Facebook, "Login canceled. Error: {0}", result.Error);
        else
        {
            TellFailed(_windowManager, LoginScreen.TryAgain);
            OrbLog.LogWarning(LogType.Facebook, "Login failed. Error: {0}", result.Error);
        }
    }

    protected override void LoggedIn() => Request("me?fields=name", HttpMethod.Get, result =>
    {
        OrbLog.Log(LogType.Facebook, "Get FB user name {0}: {1}", UserId, result.RawResult);
        if (!string.IsNullOrEmpty(result.Error))
        {
            RetryOrFail(result.Error);
            return;
        }
        Username = ShortName(result.ResultDictionary?.GetValueOrDefault("name")?.ToString() ?? "");
        LoginToGameServer();
        OrbLog.Log(LogType.Facebook, "User with {0} has logged in successfully. Name: {1}", UserId, Username);
    });

    void RetryOrFail(string error)
    {
        if (authRetryCounter < 1)
        {
            OnLoginResult(false);
            return;
        }
        authRetryCounter--;
        OrbLog.LogError(LogType.Facebook, "Authorization failed with an error: {0} (Retrying...)", error);
        CloseSession();
        Login();
    }

    protected override void API(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer, Dictionary<string, string> form)
        => _sdk.Request(query, method, answer, form);

    public override void CloseSession()
    {
        base.CloseSession();
        _facebookProxy.Logout();
    }

    // ---- links into the game

    /// <summary>The player has come into the game by a link.</summary>
    public void OpenLink(string url)
    {
        Follow(AppLink.ParseShared(url));
        Follow(AppLink.ParseAdvert(url));
    }

    void Follow(AppLink link)
    {
        if (link.GiftToken != "") AppLinkGiftToken = link.GiftToken;
        if (link.OpenShop != "") appLinkActionOpenShop = link.OpenShop;
        // A link comes from anywhere. The player signs in on the operator's servers alone.
        var room = new RoomListParser.RoomListParserRoom(link.Machine + _config.ServerDomain, link.Port);
        if (Env.GetClient().parentBehaviour.RoomListParser?.rooms.Contains(room) != true) return;
        Env.GetClient().SaveRoomInPrefs(room.machine, room.port);
        // The sign-in still waits for the server's answer, and goes on there.
        Features.ConnectionMonitor.SessionSkipRoomChange = false;
    }
}

public class FacebookInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<Framework.Facebook.FacebookInstaller>();
        Container.Bind<FacebookManagerMobile>();
    }
}
