using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.AppleSignIn;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Facebook;
using Orb.Framework.Facebook;
using Orb.Framework.Localization.Core;

namespace Orb.Common.Guest.Registration;

/// <summary>Offers a guest the ways to an account of his own. Whoever came to sign out, and wants none, may do so then.</summary>
public class WindowRegisterController : WindowLoginAbstractController<WindowRegisterView>
{
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly IFacebookManager _facebookManager = null!;
    [Inject] readonly IAppleSignInManager _appleSignInManager = null!;
    [Inject] readonly AppleSignInConfig _appleSignInConfig = null!;
    [Inject] readonly FacebookConfig _facebookConfig = null!;
    [Inject] readonly IGuestEngine _guestEngine = null!;
    [Inject] readonly GuestPatience _patience = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    string Text(string key) => _localizationManager.GetTextValue(key);

    protected override void OnApplyView(WindowRegisterView view)
    {
        base.OnApplyView(view);
        view.Offer(mayClose: _patience.IsLeft, facebook: _facebookConfig.SignInLink != "",
            apple: _appleSignInManager.Enabled && _appleSignInConfig.EnableAppleSignInPersonalizeInfoButton);
        view.OnLoginWithOrbalt += LoginWithOrbalt;
        view.OnLoginWithFacebook += LoginWithFacebook;
        view.OnLoginWithApple += LoginWithApple;
        _facebookManager.OnLoginFailed += StopWaiting;
        _messageSubscriber.Subscribe<GuestRegisterResultSync>(GuestRegisterResult);
        _messageSubscriber.Subscribe<SSORegisterResultSync>(SSOGuestRegisterResult);
    }

    protected override void OnCloseView(WindowRegisterView view)
    {
        base.OnCloseView(view);
        _facebookManager.OnLoginFailed -= StopWaiting;
    }

    /// <summary>The player himself closes the window, and not the way that he has chosen in it.</summary>
    protected override void ViewOnCloseWindowIntentEvent()
    {
        base.ViewOnCloseWindowIntentEvent();
        Model.Parameters?.Declined?.Invoke();
        if (Model.Parameters is not { LogoutOnClose: true }) return;
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = Text("LB_GAME_LOGOUT_WARNING_TITLE"),
            Content = Text("LB_GAME_LOGOUT_WARNING_CONTENT"),
            Width = 280,
            Buttons =
            [
                new() { Label = Text("LB_YES"), Color = ConfirmationButtonColor.Red, Action = _loginManager.SendLogoutSignal },
                new() { Label = Text("LB_NO"), Color = ConfirmationButtonColor.Green },
            ],
        });
    }

    /// <summary>This window stays below, for whoever comes back.</summary>
    public void LoginWithOrbalt() => _guestEngine.ShowSignUpDialog(Model.Parameters?.RegisterWithUsername == true);

    public void LoginWithFacebook()
    {
        StartWaiting();
        _facebookManager.ExternalLogin();
    }

    public void LoginWithApple()
    {
        Close();
        StartWaiting();
        _appleSignInManager.Login(StopWaiting, AppleStopWaiting);
    }

    void AppleStopWaiting()
    {
        StopWaiting();
        LoginScreen.TryAgain();
    }

    void GuestRegisterResult(GuestRegisterResultSync m)
    {
        if (m.Success) Close();
    }

    void SSOGuestRegisterResult(SSORegisterResultSync m)
    {
        StopWaiting();
        if (m.Success) Close();
    }
}
