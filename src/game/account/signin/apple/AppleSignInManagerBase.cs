using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.CurrentUser;
using Orb.Common.Facebook;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using SkiaSharp;

namespace Orb.Common.AppleSignIn;

public enum LogType { AppleSignIn = 0 }

/// <summary>Hands what Apple has said to the game server, which answers over the web; see <see cref="Guest.GuestEngine"/>.</summary>
public abstract class AppleSignInManagerBase : IAppleSignInManager
{
    static readonly SKColor COLOR_APPLE_TEXT_WHITE = SKColors.White, COLOR_APPLE_TEXT_BLACK = SKColors.Black;

    [Inject] protected readonly AppleSignInConfig Config = null!;
    [Inject] readonly InGameComConfig inGameComConfig = null!;
    [Inject] readonly ISignalSender signalSender = null!;
    [Inject] readonly IWindowManager windowManager = null!;
    [Inject] readonly ILocalizationManager localizationManager = null!;
    [Inject] readonly ICurrentUserManager currentUserManager = null!;
    [Inject] readonly Lazy<ICurrentUserMembershipManager> membershipManager = null!;
    [Inject] readonly Lazy<IFacebookManager> facebookManager = null!;

    /// <summary>A guest ties his account to his identity.</summary>
    bool signUp;
    Action? onSuccess, onFail;

    public virtual bool Enabled => false;
    public SKColor ButtonColor => Config.AppleSignInButtonIndex == 0 ? COLOR_APPLE_TEXT_WHITE : COLOR_APPLE_TEXT_BLACK;

    public virtual void Login(Action? onSuccess, Action? onFail)
    {
        signUp = membershipManager.Value.CurrentUserMembership.HasFlag(Flags.Guest);
        var signal = signalSender.GetSignal<RegistrationStartedSignal>();
        signal.LoginType = LoginTypeEnum.Apple;
        signalSender.Send(signal);
        (this.onSuccess, this.onFail) = (onSuccess, onFail);
        Env.GetClient().needToCloseSocket = false;
    }

    public virtual void ResetCallbacks() => (signUp, onSuccess, onFail) = (false, null, null);

    /// <param name="authRequest">Holds the proof: it never reaches the log.</param>
    protected void OnLoginSuccess(string authRequest)
    {
        if (signUp) authRequest += "&userId=" + Preferences.GetText("PP_LAST_LOGGED_IN_USER_IDS", "false").Split('|')[0];
        OrbLog.Log(LogType.AppleSignIn, "Sending CAppleLogin");
        Env.GetClient().AddMsg(new CAppleLogin(authRequest, inGameComConfig.GetIngamecomParamForLogin(), inGameComConfig.InGameComUrlPostfix));
        var succeeded = onSuccess;
        ResetCallbacks();
        succeeded?.Invoke();
    }

    public void OnLoginFailed(string? error)
    {
        OrbLog.LogError(LogType.AppleSignIn, "Sign In failed. Error: {0}", error);
        Fail();
        windowManager.ForceOpen<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = localizationManager.GetTextValue("LB_APPLE_LOGIN_FAILED"),
            Content = localizationManager.GetTextValue("LB_APPLE_BLOCKED_IN_SETTING"),
            Buttons = [new() { Label = localizationManager.GetTextValue("LB_OK"), Action = ShowSignIn }],
        });
    }

    /// <summary>Ends the attempt without a word.</summary>
    protected void Fail()
    {
        var failed = onFail;
        ResetCallbacks();
        failed?.Invoke();
    }

    /// <summary>Whoever plays goes on playing.</summary>
    void ShowSignIn()
    {
        if (!LoginScreen.IsWanted) return;
        if (facebookManager.Value.IsLoggedIn) facebookManager.Value.CloseSession();
        currentUserManager.ResetUserData();
        LoginScreen.TryAgain();
    }
}
