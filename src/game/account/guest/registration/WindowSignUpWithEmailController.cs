using System.Text.RegularExpressions;
using Orb.Bingo.Avatar;
using Orb.Bingo.CurrentUser;
using Orb.Common.Gift.Hourly;
using Orb.Bingo.HTML;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.NameChecker;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Guest.Registration;

/// <summary>Base of the windows in which a player gives an e-mail address and a password.</summary>
[WindowLayer(WindowLayer.Dialog)]
public abstract class WindowSignUpWithEmailControllerGeneric<TView> : WindowLoginAbstractController<TView>
    where TView : WindowSignUpWithEmailView
{
    static readonly TimeSpan patternPatience = TimeSpan.FromSeconds(1);

    [Inject] protected readonly ILocalizationManager LocalizationManager = null!;
    [Inject] protected readonly IGuestRegistrationManager _registrationManager = null!;
    [Inject] protected readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] protected readonly IAvatarManager _avatarManager = null!;
    [Inject] readonly IHTMLManager htmlManager = null!;
    Regex passRegexp = null!;

    protected string Text(string key) => LocalizationManager.GetTextValue(key);

    protected override void OnApplyView(TView view)
    {
        base.OnApplyView(view);
        passRegexp = new Regex(Env.GetString("PASSWORD_REGEX"), RegexOptions.None, patternPatience);
        view.SetTermsText(htmlManager.RemoveHtmlTags(Text("LB_I_AGREE_WITH_TERMS")));
        view.OnTermsOfUse += TermsOfUse;
        view.OnEmailLostFocus += EmailLostFocus;
        view.OnPassLostFocus += PassLostFocus;
        view.OnRepeatPassLostFocus += RepeatPassLostFocus;
        view.OnCompleteButton += CompleteButtonAction;
        _messageSubscriber.Subscribe<GuestRegisterResultSync>(GuestRegisterResult);
    }

    protected override void OnCloseView(TView view)
    {
        base.OnCloseView(view);
        view.OnEmailLostFocus -= EmailLostFocus;
        view.OnPassLostFocus -= PassLostFocus;
        view.OnRepeatPassLostFocus -= RepeatPassLostFocus;
    }

    public override void Reset()
    {
        base.Reset();
        View?.Reset();
    }

    public override void StartWaiting()
    {
        base.StartWaiting();
        View?.StartWaiting();
    }

    public override void StopWaiting()
    {
        base.StopWaiting();
        View?.StopWaiting();
    }

    // ---- checks, as soon as a field is left

    void EmailLostFocus()
    {
        if (!IsWaiting()) CheckEmailFine();
    }

    void PassLostFocus()
    {
        if (!IsWaiting() && CheckEmailFine()) CheckPasswordFine();
    }

    void RepeatPassLostFocus()
    {
        if (!IsWaiting() && CheckEmailFine() && CheckPasswordFine()) CheckPassMatchFine();
    }

    /// <summary>An empty address isn't fine, but nobody needs to be told.</summary>
    bool CheckEmailFine()
    {
        var email = View!.GetEmail();
        var fine = WindowForgotPasswordRequestController.CheckEmail(email);
        View.SetEmailError(fine || email == "" ? "" : Text("LB_INCORRECT_EMAIL"));
        return fine;
    }

    bool CheckPasswordFine()
    {
        var fine = passRegexp.IsMatch(View!.GetPass());
        View.SetPassError(fine ? "" : Text("LB_PASSWORD_ERROR").Replace("<html>", "").Replace("</html>", "").Replace("<br>", " "));
        return fine;
    }

    bool CheckPassMatchFine()
    {
        var fine = View!.GetPass() == View.GetRepeatPass();
        View.SetRepeatPassError(fine ? "" : Text("LB_PASSWORDS_MISMATCH"));
        return fine;
    }

    // ---- signing up

    public void CompleteButtonAction(bool isTermsSelected)
    {
        if (IsWaiting() || View is not { } view) return;
        view.SetError("");
        if (!CheckEmailFine())
        {
            view.FocusEmail();
            if (view.GetEmail() == "") view.SetEmailError(Text("LB_EMAIL_MISSING"));
        }
        else if (!CheckPasswordFine()) view.FocusPass();
        else if (!CheckPassMatchFine()) view.FocusRepeatPass();
        else if (!isTermsSelected) view.SetError(Text("LB_ERROR_OVERLAY_TERMS"));
        else
        {
            StartWaiting();
            CompleteAction(view);
        }
    }

    protected abstract void CompleteAction(TView view);

    protected void Register(TView view, string name)
        => _registrationManager.GuestRegister(name, view.GetEmail(), view.GetPass(), gender: -1, newsletter: false);

    void GuestRegisterResult(GuestRegisterResultSync m)
    {
        if (m.Success)
        {
            OnRegistered();
            return;
        }
        View?.SetError(string.IsNullOrEmpty(m.ErrorMessage) ? Text("LB_ERROR_MSG_WITH_RETRY") : m.ErrorMessage);
        StopWaiting();
        OnRefused();
    }

    protected abstract void OnRegistered();
    protected virtual void OnRefused() { }
}

/// <summary>Makes an account of the game that a guest plays; he keeps his name.</summary>
public class WindowSignUpWithEmailController : WindowSignUpWithEmailControllerGeneric<WindowSignUpWithEmailView>
{
    [Inject] readonly GuestPatience _patience = null!;
    [Inject] readonly LoginUsernameConfig _loginUsernameConfig = null!;

    protected override void OnApplyView(WindowSignUpWithEmailView view)
    {
        base.OnApplyView(view);
        view.SetMayClose(_patience.IsLeft);
    }

    protected override void CompleteAction(WindowSignUpWithEmailView view) => Register(view, _currentUserManager.Name ?? "");

    protected override void OnRegistered()
    {
        _avatarManager.StartUploadAvatar(_currentUserManager.Name ?? "");
        _loginUsernameConfig.UserConfigConfirmUsername.Value = true;
        Close();
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = Text("LB_CONGRATULATIONS"), Content = Text("LB_ACCOUNT_IS_READY_TO_BE_USED"),
            Buttons = [new() { Label = Text("LB_PLAY_NOW"), Action = PlayOn }],
        });
    }

    static void PlayOn()
    {
        Env.GetClient().SaveUserData();
        Features.Service<IHourlyGiftManager>().UpdateTimer();
    }
}

/// <summary>Makes a new account, name and all, for somebody at the sign-in screen.</summary>
public class WindowSignUpWithEmailAndUsernameController : WindowSignUpWithEmailControllerGeneric<WindowSignUpWithEmailAndUsernameView>
{
    [Inject] readonly INameChecker _nameChecker = null!;
    string? _formerName;

    protected override void CompleteAction(WindowSignUpWithEmailAndUsernameView view)
    {
        var name = view.GetUsername();
        _nameChecker.Check(name, (free, error, _) =>
        {
            view.SetUsernameError(free ? "" : INameChecker.Explain(error) ?? "");
            if (!free)
            {
                StopWaiting();
                return;
            }
            // The account signs in by this name as soon as it is there.
            (_formerName, _currentUserManager.Name) = (_currentUserManager.Name, name);
            Register(view, name);
        });
    }

    protected override void OnRefused() => _currentUserManager.Name = _formerName;

    protected override void OnRegistered()
    {
        _avatarManager.StartUploadAvatar(_currentUserManager.Name ?? "");
        Close();
        Env.GetClient().ChangeRoom(false, false);
        LoginScreen.HideScreen();
    }
}
