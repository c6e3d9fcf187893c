using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Facebook;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;

namespace Orb.Common.Guest.Registration;

public class GuestRegistrationManager : IGuestRegistrationManager
{
    readonly ICurrentUserExperienceManager _experienceManager;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly CurrentUser.ICurrentUserManager _userManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly LoginUserConfig _loginUserConfig = null!;
    [Inject] readonly Lazy<IFacebookManager> _facebookManager = null!;
    [Inject] readonly IMessageNotifySender _notifySender = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IInvitations _invitations = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly GuestRegistrationConfig _registrationConfig = null!;
    [Inject] readonly InGameComConfig _inGameComConfig = null!;

    WindowRegisterController? _registrationController;
    bool _personalizedDialogSingleShowed;

    /// <summary>For what a guest needs the account that he is being offered.</summary>
    Action? _wish;

    public GuestRegistrationManager(IMessageSubscriber messages, ISignalSubscriber signals, ICurrentUserExperienceManager experienceManager)
    {
        _experienceManager = experienceManager;
        messages.Subscribe<SSOLoginResultSync>(SsoLoginResult);
        messages.Subscribe<GuestRegisterResultSync>(GuestRegisterResult);
        _experienceManager.LevelUp += TryShowRegistrationDialog;
        signals.Subscribe<LoginLoadingEndSignal>(LoadingEnded);
        signals.Subscribe<RegistrationFinishedSignal>(GrantWish);
    }

    public bool CanShowDialog { get; set; } = true;

    bool IsGuest => _membershipManager.CurrentUserMembership.HasFlag(Flags.Guest);
    bool IsOnTop => _windowManager.GetActiveWindow()?.Controller is WindowRegisterController;

    public void Clear() => _wish = null;
    public void Dispose() { }

    // ---- the two ways to an account

    public void GuestRegister(string username, string email, string password, sbyte gender, bool newsletter)
    {
        var message = _notifySender.GetMessage<CGuestRegisterNotify>();
        message.NewName = username;
        message.Email = email;
        message.Password = password;
        message.Gender = gender;
        message.Newsletter = newsletter;
        (message.IngameComParam, message.IngameComPostfix) =
            (_inGameComConfig.GetIngamecomParamForLogin(), _inGameComConfig.InGameComUrlPostfix);
        _notifySender.Send(message);
    }

    public void FacebookRegister(string username)
    {
        _currentUserManager.Name = username;
        var message = _notifySender.GetMessage<CFacebookRegisterNotify>();
        (message.NewUserName, message.Logout) = (username, username == "");
        (message.AccessToken, message.InviteRequestIds) = (_facebookManager.Value.UserAccessToken, _facebookManager.Value.InviteRequestIds);
        (message.IngameComParam, message.IngameComPostfix) =
            (_inGameComConfig.GetIngamecomParamForLogin(), _inGameComConfig.InGameComUrlPostfix);
        _notifySender.Send(message);
    }

    void GuestRegisterResult(GuestRegisterResultSync m)
    {
        if (!m.Success)
        {
            OrbLog.LogError(LogType.Guest,
                "Unsuccessful GuestRegister - You were probably banned by e-mail for registering to much guests. Error: " + m.ErrorMessage);
            return;
        }
        var signal = _signalSender.GetSignal<RegistrationFinishedSignal>();
        (signal.LoginType, signal.UserName) = (LoginTypeEnum.Orbalt, _currentUserManager.Name ?? "");
        _signalSender.Send(signal);
        _loginManager.PasswordEncrypted = m.EncryptedPassword ?? "";
        // At once: nobody knows how long the player leaves the window open that congratulates him.
        Env.GetClient().SaveUserData();
    }

    void SsoLoginResult(SSOLoginResultSync m)
    {
        if (m.ShowError)
        {
            if (IsOnTop) _registrationController?.StopWaiting();
        }
        else if (!m.NameAlreadyRegistered && IsOnTop) _registrationController?.Close();
        else LoginScreen.HideScreen();
    }

    // ---- the offer

    void LoadingEnded(LoginLoadingEndSignal signal) => TryShowRegistrationDialog(-1);

    public void TryShowRegistrationDialog(int level)
    {
        if (_personalizedDialogSingleShowed || !IsGuest) return;
        if (level == -1) level = _experienceManager.GetLevelExperienceData().Level;
        if (_loginUserConfig.AppLaunchCount.Value < _registrationConfig.PersonalizeLaunchAfterSessions
            && _userManager.GetDaysSinceRegistration() < _registrationConfig.PersonalizeLaunchAfterDays
            && level < _registrationConfig.PersonalizeLaunchAfterLevel) return;
        _personalizedDialogSingleShowed = true;
        _invitations.Add(Invitation.Account, () =>
        {
            // Meanwhile he may have registered by himself.
            if (!IsGuest) return false;
            ShowRegistrationDialog(logoutOnClose: false);
            return true;
        });
    }

    public bool ShowRegistrationDialogIfGuest(bool logoutOnClose)
    {
        if (!IsGuest) return true;
        // Who has just asked for something gets his answer at once, over the window in which he asked.
        ShowRegistrationDialog(logoutOnClose, waits: logoutOnClose);
        return false;
    }

    public bool ShowRegistrationDialogIfGuest(string title, string reason, Action? registered = null)
    {
        if (!IsGuest) return true;
        ShowRegistrationDialog(logoutOnClose: false, waits: false, title, reason);
        _wish = registered;
        return false;
    }

    void GrantWish(RegistrationFinishedSignal signal)
    {
        var granted = _wish;
        _wish = null;
        // His new membership comes with the next messages.
        if (granted != null) Routines.Run(Grant());

        IEnumerator Grant()
        {
            // And he reads first that his account is ready: behind what he wanted, that would come as old news.
            yield return Wait.While(() => IsGuest || _windowManager.GetActiveWindow()?.Controller is WindowConfirmationController);
            granted();
        }
    }

    void ShowRegistrationDialog(bool logoutOnClose, bool waits = true, string? title = null, string? reason = null)
    {
        _wish = null;
        if (!_registrationConfig.EnableRegistrationDialog || !CanShowDialog) return;
        var parameters = new WindowLoginAbstractParameters
        {
            LogoutOnClose = logoutOnClose, Title = title, Reason = reason, Declined = () => _wish = null,
        };
        if (!waits) _registrationController = _windowManager.Open<WindowRegisterController>(parameters);
        else
            _windowManager.DeferredOpen<WindowRegisterController>(
                info => _registrationController = info.Controller as WindowRegisterController, parameters: parameters);
    }

    public void ShowRegistrationDialogWithUsername() =>
        _registrationController =
            _windowManager.Open<WindowRegisterController>(new WindowLoginAbstractParameters { RegisterWithUsername = true });

    public void ResetDialog()
    {
        if (IsOnTop) _registrationController?.Close();
    }
}

public class GuestRegistrationInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GuestRegistrationManager>();
        Container.Bind<GuestPatience>().Lazy();
        Container.BindWindow<WindowRegisterController>("RegistrationDialog");
        Container.BindWindow<WindowSignUpWithEmailController>("LoginScreen/SignUpWithEmailDialog");
        Container.BindWindow<WindowSignUpWithEmailAndUsernameController>("LoginScreen/SignUpWithEmailAndUsernameDialog");
    }
}
