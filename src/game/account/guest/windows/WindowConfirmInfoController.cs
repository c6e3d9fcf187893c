using Orb.Bingo.CurrentUser;
using Orb.Bingo.HTML;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Facebook;
using Orb.Common.Guest.Registration;
using Orb.Common.NameChecker;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;

namespace Orb.Common.Guest;

/// <summary>Somebody came in with an identity from elsewhere for the first time: is the name all right?</summary>
public class WindowConfirmInfoController : WindowLoginAbstractController<WindowConfirmInfoView>
{
    [Inject] readonly IFacebookManager _facebookManager = null!;
    [Inject] readonly INameChecker _nameChecker = null!;
    [Inject] readonly IGuestEngine _guestEngine = null!;
    [Inject] readonly IGuestRegistrationManager _registrationManager = null!;
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly IHTMLManager _htmlManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;

    string CurrentName => _currentUserManager.Name ?? "";

    /// <summary>Whoever has no account yet, whatever name he takes.</summary>
    bool IsIdentity => Model.Parameters is { IsFacebookLogin: true };

    protected override void OnApplyView(WindowConfirmInfoView view)
    {
        base.OnApplyView(view);
        view.SetTermsText(_htmlManager.RemoveHtmlTags(_localizationManager.GetTextValue("LB_I_AGREE_WITH_TERMS")));
        view.OnTermsOfUseClicked += TermsOfUse;
        view.OnPlayNowClicked += PlayNow;
        view.OnCloseButtonClicked += Cancel;
        WindowManager.CloseWindows(WindowLayer.System);
        var parameters = Model.Parameters ?? new();
        view.SetTermsToggleEnabled(parameters.IsFacebookLogin);
        SetAvatar(CurrentName);
        if (!parameters.IsFacebookLogin) return;
        if (parameters.SuggestedName == null)
        {
            view.SetDefaultAvatar();
            return;
        }
        SetUsername(parameters.SuggestedName == "" ? CurrentName : parameters.SuggestedName);
        if (!string.IsNullOrEmpty(parameters.AvatarUrl)) SetAvatar(parameters.AvatarUrl);
    }

    public override void Reset()
    {
        base.Reset();
        View?.Reset();
    }

    public void SetAvatar(string name) => View?.SetAvatar(name);
    public void SetUsername(string userName) => View?.SetUserName(userName);

    public void PlayNow()
    {
        if (View is not { } view || IsWaiting()) return;
        if (!view.IsTermsAgreed())
        {
            view.SetError(_localizationManager.GetTextValue("LB_ERROR_OVERLAY_TERMS"));
            return;
        }
        var name = view.GetUserName();
        StartWaiting();
        if (name != CurrentName) _nameChecker.Check(name, (free, error, _) => OnChecked(name, free, error));
        else
        {
            Close();
            if (IsIdentity || _facebookManager.IsLoggedIn) _registrationManager.FacebookRegister(name);
        }
    }

    void OnChecked(string name, bool free, string? error)
    {
        if (!free)
        {
            View?.SetError(INameChecker.Explain(error) ?? "");
            StopWaiting();
            return;
        }
        View?.SetError("");
        if (IsIdentity) _registrationManager.FacebookRegister(name);
        else
            _currentUserProxy.ChangeName(name, () =>
            {
                StopWaiting();
                Env.GetClient().SaveUserData();
            });
        Close();
    }

    public void Cancel()
    {
        var isLoggedIn = _facebookManager.IsLoggedIn;
        if (isLoggedIn) _facebookManager.CloseSession();
        // Nothing else would lead on from the loading window.
        if (isLoggedIn || Env.GetClient().StateId == Protocol.STATE_LOADING) LoginScreen.ShowScreen(ScreenMode.SignIn);
        Close();
    }

    public void ReLogin(string? password) => _guestEngine.ReLogin(View?.GetUserName() ?? CurrentName, password, fullReboot: true);
}
