using Orb.Bingo.Http;
using Orb.Bingo.Login;
using Orb.Common.Client.gui;
using Orb.Common.Facebook;
using Orb.Common.Guest.Registration;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>How does the player want to come in?</summary>
public class SignInDialog : AbstractLoginDialogPresenter<SignInViewPhone>
{
    public SignInDialog(LoginScreen screen) : base(screen, "SignInView") => Service<IFacebookManager>().OnLoginFailed += StopWaiting;

    protected override void Connect(SignInViewPhone view)
    {
        (view.OnNewUser, view.OnOrbalt, view.OnFacebook, view.OnApple) = (NewUser, LoginWithOrbalt, LoginWithFacebook, LoginWithApple);
        view.OnQuit = Quit;
        view.OnPolicy = () => UrlManager.OpenURL(UIUtils.format(HttpConfig.OrbaltPolicyUrl, "<lang>", Language));
    }

    public void NewUser()
    {
        if (IsWaiting()) return;
        if (bool.TryParse(Env.GetString("ENABLE_FORCE_GUEST_FLOW", ""), out var withAccount) && withAccount)
        {
            Service<IGuestRegistrationManager>().ShowRegistrationDialogWithUsername();
            return;
        }
        LoginScreen.SetScreenMode(ScreenMode.ChooseUsername);
        Start(LoginTypeEnum.Guest);
    }

    public void LoginWithOrbalt()
    {
        LoginScreen.SetScreenMode(ScreenMode.Login);
        Start(LoginTypeEnum.Orbalt);
    }

    public void LoginWithFacebook()
    {
        if (IsWaiting()) return;
        Start(LoginTypeEnum.Facebook);
        StartWaiting();
        Service<IFacebookManager>().Login();
    }

    public void LoginWithApple() => LoginScreen.loginDialog.LoginWithApple();

    static void Start(LoginTypeEnum type)
    {
        var signal = Signals.GetSignal<RegistrationStartedSignal>();
        signal.LoginType = type;
        Signals.Send(signal);
    }

    static void Quit()
    {
        // Whoever types means the text and not the game.
        if (Selection.Current?.Get<InputField>() != null) return;
        Notice.AskToQuit();
    }
}
