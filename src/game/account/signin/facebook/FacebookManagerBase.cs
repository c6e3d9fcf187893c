using System.Globalization;
using Orb.Bingo.Friends;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Facebook;

/// <summary>Signs the player in with his account at Facebook: the network knows him, and the game server knows his account.</summary>
public abstract class FacebookManagerBase(
    IMessageNotifySender messageNotifySender,
    ISignalSender signalSender,
    ILocalizationManager localizationManager,
    InGameComConfig gameComConfig) : IFacebookManager
{
    const string IsFacebook = "isFacebook", GiftShown = "USER_CFG_FB_SEND_GIFT_SCREEN_SHOW_TIME";
    const int Hour = 3_600_000;

    protected readonly ILocalizationManager _localizationManager = localizationManager;
    protected string appLinkActionOpenShop = "";

    /// <summary>How often a sign-in may still start over because the network didn't tell the name.</summary>
    protected int authRetryCounter = 5;

    public event Action? OnLoginFailed;

    public bool PreviouslyAuthorizedWithFacebook
    {
        get
        {
            var stored = Preferences.GetInt(IsFacebook);
            OrbLog.LogWarning(LogType.Facebook, "PreviouslyAuthorizedWithFacebook: {0} => {1}", Preferences.Has(IsFacebook), stored);
            return stored == 1;
        }
        set
        {
            if (value) Preferences.Set(IsFacebook, 1);
            else Preferences.Delete(IsFacebook);
        }
    }

    public string? AppLinkGiftToken { get; protected set; }
    public string? Username { get; protected set; }
    public string? InviteRequestIds => "";
    public bool SessionClosed { get; protected set; }
    public abstract string? UserAccessToken { get; }
    public abstract string? UserId { get; }
    public abstract bool IsInitialized { get; }
    public abstract bool IsLoggedIn { get; }

    public virtual void Init() { }
    public virtual void Login() { }
    public virtual void ExternalLogin() { }
    public virtual void OnExternalLoginResult(string json) { }

    public virtual void CloseSession()
    {
        PreviouslyAuthorizedWithFacebook = false;
        SessionClosed = true;
    }

    protected void TellStarted()
    {
        var signal = signalSender.GetSignal<RegistrationStartedSignal>();
        signal.LoginType = LoginTypeEnum.Facebook;
        signalSender.Send(signal);
    }

    protected void OnLoginResult(bool success)
    {
        PreviouslyAuthorizedWithFacebook = success;
        if (success)
        {
            LoggedIn();
            return;
        }
        OnLoginFailed?.Invoke();
        CloseSession();
    }

    protected void TellFailed(IWindowManager windows, Action? then = null)
        => windows.ForceOpen<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = _localizationManager.GetTextValue("LB_FACEBOOK_LOGIN_FAILED"),
            Content = _localizationManager.GetTextValue("LB_FACEBOOK_BLOCKED_IN_SETTING"),
            Buttons = [new() { Label = _localizationManager.GetTextValue("LB_OK"), Action = then }],
        });

    /// <summary>The network has let the player in.</summary>
    protected abstract void LoggedIn();

    protected void LoginToGameServer()
    {
        var message = messageNotifySender.GetMessage<CFacebookLoginNotify>();
        (message.FacebookUserId, message.AccessToken) = (UserId, UserAccessToken);
        (message.IngameComParam, message.IngameComPostfix) = (gameComConfig.GetIngamecomParamForLogin(), gameComConfig.InGameComUrlPostfix);
        messageNotifySender.Send(message);
    }

    /// <summary>The first name and the initial of the next one.</summary>
    protected static string ShortName(string name)
        => name.Split(' ') is [var first, { Length: > 0 } next, ..] ? first + next[0] : name.Split(' ')[0];

    /// <summary>Asks the network for something, in the name of whoever is signed in.</summary>
    protected void Request(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer,
        Dictionary<string, string>? form = null)
    {
        if (!IsInitialized || !IsLoggedIn) return;
        form = form == null ? [] : new(form);
        if (form.ContainsKey("access_token")) OrbLog.LogWarning(LogType.Facebook, "Request already contains the access_token");
        else
        {
            OrbLog.LogWarning(LogType.Facebook, "Request doesn't contain the access_token, adding it");
            form["access_token"] = UserAccessToken ?? "";
        }
        API(query, method, answer, form);
    }

    protected abstract void API(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer, Dictionary<string, string> form);

    // ---- once in the game

    /// <summary>Notes when players could last send gifts to their friends.</summary>
    public void ShowFacebookGift()
    {
        if (Env.GetDefaults().getBoolean("NEW_USER", false, true) || !IsLoggedIn) return;
        var now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        var cooldown = Env.GetLong("FACEBOOK_SEND_GIFT_DIALOG_COOLDOWN", 0) * Hour;
        if (Env.Exists(GiftShown) && Env.GetLong(GiftShown, 0) >= now - cooldown) return;
        Env.SetUserValue(GiftShown, now.ToString(CultureInfo.InvariantCulture));
    }

    public void PostLoadingActions()
    {
        if (IsLoggedIn && UserAccessToken is { } token) FindFriends(token);
        if (appLinkActionOpenShop != "") Features.Shop.ShowShop(appLinkActionOpenShop);
    }

    /// <summary>Whom the player knows there, and who plays here, becomes his friend.</summary>
    void FindFriends(string token)
    {
        var request = signalSender.GetSignal<SocialNetworkSynchFriendsRequest>();
        (request.Network, request.NetworkAccessToken) = (OrbaltAPISocialNetworks.facebook, token);
        signalSender.Send(request);
    }
}
