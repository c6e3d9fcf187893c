/*
 * Offers the ways into the game: as a guest, with an account, by signing up, or through Facebook
 * or Apple. The view turns each press into an event, and the presenter attaches its handlers when
 * the view is applied and takes them off when it closes. A handler for a way in first reports the
 * choice through Tell, then either calls the login manager or opens the window that asks for more.
 */
using Orb.Framework.Core.Signals;
using Orb.Framework.Login.Login2;
using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login.UI.Events;
using Orb.Framework.Login.UI.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Login.UI;

/// <summary>
/// Carries no data, since the window has only buttons; the view and controller base classes still
/// need a model type.
/// </summary>
public class LoginMainModel : WindowModel;

/// <summary>How does the player want to come in?</summary>
[WindowLayer(WindowLayer.Screen)]
public class LoginMainPresenter : WindowController<LoginMainView, LoginMainModel>
{
    [Inject] readonly IPrivacyAndTermsProvider _privacyAndTermsProvider = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    /// <summary>
    /// Protected, like the virtual OnGuest, so that a derived presenter can send guests another way
    /// and still reach the manager.
    /// </summary>
    [Inject] protected ILoginManager LoginManager { get; private set; } = null!;

    protected override void OnApplyView(LoginMainView view)
    {
        view.ButtonFBLoginEvent += OnFacebook;
        view.ButtonAppleLoginUserEvent += OnApple;
        view.ButtonOrbLoginEvent += OnOrbLogin;
        view.ButtonCreateOrbUserEvent += OnCreateAccount;
        view.ButtonGuestLoginEvent += OnGuest;
        // The provider's method is attached directly, so a press on the terms sends no signal from
        // here. OnCloseView mirrors this list line by line: a handler missing there would stay on
        // the view.
        view.ButtonTermsEvent += _privacyAndTermsProvider.ShowPrivacyAndTerms;
    }

    protected override void OnCloseView(LoginMainView view)
    {
        view.ButtonFBLoginEvent -= OnFacebook;
        view.ButtonAppleLoginUserEvent -= OnApple;
        view.ButtonOrbLoginEvent -= OnOrbLogin;
        view.ButtonCreateOrbUserEvent -= OnCreateAccount;
        view.ButtonGuestLoginEvent -= OnGuest;
        view.ButtonTermsEvent -= _privacyAndTermsProvider.ShowPrivacyAndTerms;
    }

    /// <summary>
    /// Sends two signals: the click itself, then the chosen method. Signing in and signing up both
    /// count as LoginMethod.Orbalt, and only signIn tells them apart.
    /// </summary>
    void Tell(LoginMainClickType click, LoginMethod method, bool signIn = false)
    {
        _signalSender.TellClick<LoginMainClickSignal, LoginMainClickType>(click);
        var signal = _signalSender.GetSignal<LoginTypeSelectedEventSignal>();
        (signal.LoginMethod, signal.SignInOrbAccount) = (method, signIn);
        _signalSender.Send(signal);
    }

    void OnFacebook()
    {
        Tell(LoginMainClickType.FBLoginClick, LoginMethod.Facebook);
        LoginManager.FbLogin();
    }

    void OnApple()
    {
        Tell(LoginMainClickType.AppleLoginClick, LoginMethod.Apple);
        LoginManager.AppleLogin();
    }

    void OnOrbLogin()
    {
        Tell(LoginMainClickType.OrbaltLoginClick, LoginMethod.Orbalt, signIn: true);
        WindowManager.Open<LoginOrbPresenter>();
    }

    void OnCreateAccount()
    {
        Tell(LoginMainClickType.CreateAccountClick, LoginMethod.Orbalt);
        WindowManager.Open<CreateOrbaltUserPresenter>();
    }

    protected virtual void OnGuest()
    {
        Tell(LoginMainClickType.GuestLoginClick, LoginMethod.Guest);
        WindowManager.Open<CreateGuestUserPresenter>();
    }
}

public class LoginMainView : LoginFormView<LoginMainModel>
{
    public event Action? ButtonFBLoginEvent, ButtonOrbLoginEvent, ButtonGuestLoginEvent, ButtonTermsEvent, ButtonCreateOrbUserEvent,
        ButtonAppleLoginUserEvent;

    [ViewTemplate("Login/LoginMain.prefab")]
    static Node Build()
    {
        // An empty key means no sign on the awning. The six rows below take 60 + 4 × 52 + 32, with
        // a gap of 10 after each: 360. With 64 above and 24 below, less the last gap, the window
        // is 438 high, so it begins at 238 to stand on the foot at 676.
        var view = Form<LoginMainView>("");
        view.Action("LB_I_NEW_USER", ButtonHue.Green, "Guest", () => view.ButtonGuestLoginEvent?.Invoke());
        view.Action("LB_LOGIN_WITH_ORBALT", ButtonHue.Orange, "Orbalt", () => view.ButtonOrbLoginEvent?.Invoke(), "ball");
        view.Action("LB_SIGN_UP_WITH_EMAIL", ButtonHue.DarkBlue, "CreateAccount", () => view.ButtonCreateOrbUserEvent?.Invoke(),
            "mail");
        view.Action("LB_LOGIN_WITH_FACEBOOK", ButtonHue.Blue, "Facebook", () => view.ButtonFBLoginEvent?.Invoke());
        view.Action("LB_LOGIN_WITH_APPLE", ButtonHue.Black, "Apple", () => view.ButtonAppleLoginUserEvent?.Invoke());
        view.Way("LB_TERMS_AND_PRIVACY_POLICY", "Terms", () => view.ButtonTermsEvent?.Invoke());
        return view.Node;
    }

    [ViewSample("Login/LoginMain.prefab")]
    static void Sample(Node node) => Show(node);
}
