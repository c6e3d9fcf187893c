using System.Text.RegularExpressions;
using Orb.Bingo.Login;
using Orb.Common.AppleSignIn;
using Orb.Common.Guest;
using Orb.Common.Util.support;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>Signing in with name and password.</summary>
public partial class LoginDialog(LoginScreen screen) : AbstractLoginDialogPresenter<LoginViewPhone>(screen, "LoginView")
{
    [GeneratedRegex("^(?!openid-).{3,60}$")]
    private static partial Regex passRegexp();

    protected override void Connect(LoginViewPhone view) => (view.OnPlay, view.OnBack, view.OnForgotPass) = (Login, Back, ForgotPass);

    public void Back() => LoginScreen.SetScreenMode(ScreenMode.SignIn);
    public void ForgotPass() => LoginScreen.OpenForgotPasswordWindow();
    public void SetError(string? text) => View.SetError(text);

    public static bool CheckName(string name) => name != "";
    public static bool CheckPass(string pass) => passRegexp().IsMatch(pass);

    public void Login()
    {
        if (IsWaiting()) return;
        var (name, pass) = (View.GetUserName(), View.GetPass());
        if (!CheckName(name)) View.SetNameError(Text("LB_NAME_MISSING"));
        else if (!CheckPass(pass)) SetError(Text("LB_PASSWORD_ERROR"));
        else
        {
            StartWaiting();
            Service<IGuestEngine>().IngameLogin(name, pass, rememberMe: true, auto: false, OnAnswer);
        }
    }

    void OnAnswer(IngameLoginResultSync result)
    {
        StopWaiting();
        if (!result.Success)
        {
            SetError(result.ErrorMsg);
            return;
        }
        View.Finish();
        Features.Login.GetForcedConfiguration(out var server, out var port, clear: true);
        Configuration.UpdateServer(server, port);
        Env.GetClient().ChangeRoom(false, false, LoginScreen.HideScreen);
    }

    // ---- Apple

    public void LoginWithApple()
    {
        if (IsWaiting()) return;
        StartWaiting();
        Service<IAppleSignInManager>().Login(OnAppleLogIn, OnAppleLogInFailed);
    }

    public void OnAppleLogIn()
    {
        var signal = Signals.GetSignal<RegistrationFinishedSignal>();
        (signal.LoginType, signal.UserName) = (LoginTypeEnum.Apple, UserName.Name ?? "");
        Signals.Send(signal);
        LoginScreen.HideScreen();
    }

    public void OnAppleLogInFailed() => StopWaiting();
}
