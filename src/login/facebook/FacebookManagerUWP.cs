using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Facebook;

/// <summary>
/// For systems with a Facebook service of their own, which is asked directly and knows the player's whole name.
/// </summary>
public class FacebookManagerUWP : FacebookManagerBase
{
    static readonly string[] permissions = [FacebookPermissionId.PublicProfile, FacebookPermissionId.Email];

    readonly IWindowManager _windowManager;
    [Inject] readonly IFacebookSdk _service = null!;
    string? token, userId;

    public FacebookManagerUWP(IMessageNotifySender messageNotifySender, ISignalSender signalSender,
        ILocalizationManager localizationManager, InGameComConfig gameComConfig, ISignalSubscriber signalSubscriber,
        IWindowManager windowManager)
        : base(messageNotifySender, signalSender, localizationManager, gameComConfig)
    {
        _windowManager = windowManager;
        signalSubscriber.Subscribe<LogoutSignal>(_ => CloseSession());
    }

    public override string? UserAccessToken => token;
    public override string? UserId => userId;
    public override bool IsInitialized => _service.IsInitialized;
    public override bool IsLoggedIn => _service.IsLoggedIn;

    public override void Init()
    {
        OrbLog.Log(LogType.Facebook, "Init, initialized before: {0}", IsInitialized);
        if (!IsInitialized) _service.Initialize(static () => { });
    }

    public override void ExternalLogin() => Login();

    public override async void Login()
    {
        TellStarted();
        OrbLog.Log(LogType.Facebook, "Login started.");
        if (!IsInitialized) return;
        if (IsLoggedIn)
        {
            OrbLog.Log(LogType.Facebook, "Already logged in as Facebook user.");
            OnLoginResult(true);
            return;
        }
        OrbLog.Log(LogType.Facebook, "Login process has been started.");
        var answer = await _service.LogInWithReadPermissions(permissions);
        OnLoginResult(answer.Session != null);
        if (answer.Session != null) return;
        if (!answer.Cancelled) TellFailed(_windowManager);
        OrbLog.LogWarning(LogType.Facebook, "Login failed. Error: {0}", answer.Error);
    }

    protected override void LoggedIn()
    {
        if (_service.Session is not { } session) return;
        (token, userId, Username) = (session.Token, session.UserId, session.Name);
        LoginToGameServer();
    }

    /// <summary>The service answers no other questions.</summary>
    protected override void API(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer,
        Dictionary<string, string> form)
    { }

    public override void CloseSession()
    {
        base.CloseSession();
        if (IsInitialized && IsLoggedIn) _service.LogOut();
    }
}
