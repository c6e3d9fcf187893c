using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Facebook;
using Orb.Common.Guest.Registration;
using Orb.Common.NameChecker;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using static Orb.Bingo.Analytics.UserSession.UserSessionTrackingConfig;
using static Orb.Common.Client.Features;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;

namespace Orb.Common.Guest;

public enum LogType { Guest = 0 }

public class GuestEngine : IGuestEngine
{
    /// <summary>Proposed to players whose own name can't be.</summary>
    const string NewUser = "NewUser";

    readonly IMessageSubscriber _messageSubscriber;
    [Inject] readonly IMessageNotifySender _notifySender = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly InGameComConfig _inGameComConfig = null!;
    [Inject] readonly LoginUsernameConfig _loginUsernameConfig = null!;
    [Inject] readonly Lazy<IFacebookManager> _facebookManager = null!;
    [Inject] readonly Lazy<IGuestRegistrationManager> _registrationManager = null!;
    [Inject] readonly Lazy<INameChecker> _nameChecker = null!;

    WindowConfirmInfoController? _confirmInfoController;
    WindowForgotPasswordRequestController? _requestPasswordController;
    Action<IngameLoginResultSync>? ingameLoginCallback;
    bool _userSwitchedByFacebook;

    public GuestEngine(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<SCredentialRequestResultSync>(RequestCredentialsResult);
        _messageSubscriber.Subscribe<IngameLoginResultSync>(IngameLoginResult);
        _messageSubscriber.Subscribe<SSOLoginResultSync>(SsoLoginResult);
        _messageSubscriber.Subscribe<SSORegisterResultSync>(SsoRegisterResult);
    }

    public event CreateGuestAnswerHandler? CreateGuestAnswer;
    public bool IsCreatingGuest { get; private set; }

    static Client.Client Client => Env.GetClient();
    static bool IsLoading => Client.StateId == Protocol.STATE_LOADING;
    string Text(string key) => _localizationManager.GetTextValue(key);

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    // ---- new accounts

    public void CreateGuest(string username)
    {
        (_currentUserManager.Name, IsCreatingGuest) = (username, true);
        var message = _notifySender.GetMessage<CCreateGuestNotify>();
        message.Username = username;
        _notifySender.Send(message);
    }

    public void CreateGuestResult(bool success, string? userName, string? encryptedPassword)
    {
        IsCreatingGuest = false;
        if (success)
        {
            _loginManager.PasswordEncrypted = encryptedPassword ?? "";
            // The dialog that made the account signs in by itself.
            Env.Put(SESSION_AUTO_LOGIN, false);
            Client.SaveUserData();
        }
        else OrbLog.LogError(LogType.Guest, "Unsuccessful CreateGuest - You were probably banned by ip for creating to much guests");
        CreateGuestAnswer?.Invoke(success, userName, encryptedPassword);
    }

    public void ReLogin(string? name, string? password, bool fullReboot)
    {
        if (_currentUserManager.Name != name)
        {
            Client.ForgetPlayer();
            // The lobby comes back with what is open to the other one.
            Client.OpenLoadingWindow();
            Pane.DisableScreens();
        }
        (_currentUserManager.Name, _loginManager.PasswordEncrypted) = (name, password ?? "");
        Client.DoChangeRoom(Rooms.CurrentPort, null, fullReboot);
        Client.SaveUserData();
    }

    public void reqAfterRegisterJS(string javascript) { }

    public void ShowSignUpDialog(bool registerWithUsername)
    {
        var signal = _signalSender.GetSignal<RegistrationStartedSignal>();
        signal.LoginType = LoginTypeEnum.Orbalt;
        _signalSender.Send(signal);
        if (registerWithUsername) _windowManager.Open<WindowSignUpWithEmailAndUsernameController>();
        else _windowManager.Open<WindowSignUpWithEmailController>();
    }

    // ---- name and credential

    public void IngameLogin(string username, string encryptedPassword, bool rememberMe, bool auto, Action<IngameLoginResultSync> callback)
    {
        ingameLoginCallback = callback;
        _currentUserManager.Name = username;
        var message = _notifySender.GetMessage<CIngameLoginNotify>();
        message.Login = username;
        message.Password = encryptedPassword;
        message.RememberMe = rememberMe;
        message.Auto = auto;
        (message.IngamecomParam, message.IngamecomPostfix) =
            (_inGameComConfig.GetIngamecomParamForLogin(), _inGameComConfig.InGameComUrlPostfix);
        _notifySender.Send(message);
    }

    void IngameLoginResult(IngameLoginResultSync m)
    {
        _signalSender.SendEmpty<LoginLoadingStartSignal>();
        ingameLoginCallback?.Invoke(m);
    }

    public void PostReloadingActions()
    {
        LoginScreen.HideScreen();
        if (!_userSwitchedByFacebook) return;
        _userSwitchedByFacebook = false;
        Tell(null, Text("LB_YOU_ARE_NOW_LOGGED_WITH").Replace("<username>", _currentUserManager.Name), 310);
    }

    void Tell(string? title, string content, int width = 260) => _windowManager.Open<WindowConfirmationController>(
        new WindowConfirmationParameters
        {
            Title = title, Content = content, Width = width,
            Buttons = [new() { Label = Text("LB_OK"), Color = ConfirmationButtonColor.Green }],
        });

    // ---- forgotten passwords

    public void ForgotCredentials()
    {
        if (_requestPasswordController?.IsOpen == true) _requestPasswordController.Close();
        _requestPasswordController = _windowManager.Open<WindowForgotPasswordRequestController>();
    }

    public void RequestCredentials(string? username, string? email)
    {
        var message = _notifySender.GetMessage<CRequestCredentialsNotify>();
        (message.UserName, message.Email) = (username, email);
        (message.IngamecomParam, message.IngamecomPostfix) =
            (_inGameComConfig.GetIngamecomParamForLogin(), _inGameComConfig.InGameComUrlPostfix);
        _notifySender.Send(message);
    }

    void RequestCredentialsResult(SCredentialRequestResultSync m)
    {
        if (_requestPasswordController is not { IsOpen: true } window) return;
        window.StopWaiting();
        var way = window.MailEntered ? "EMAIL" : "USERNAME";
        if (!m.Success)
        {
            Tell(Text("LB_FORGOT_PASS"), Text("LB_FORGOT_ERROR_NOTFOUND_" + way));
            return;
        }
        // First of all: whatever lies on a window closes with it.
        window.Close();
        _requestPasswordController = null;
        Tell(Text("LB_FORGOT_SUCCESS_" + way), Text("LB_FORGOT_SUCCESS_MSG"));
    }

    // ---- identities from elsewhere

    public void ResetDialogs()
    {
        if (_windowManager.GetActiveWindow()?.Controller is WindowConfirmInfoController) _confirmInfoController?.Close();
    }

    void SsoLoginResult(SSOLoginResultSync m)
    {
        _windowManager.CloseWindows(WindowLayer.System);
        Env.Put(SESSION_SSO_ERROR, m.ShowError);
        if (m.ShowError)
        {
            // What was refused once is refused again: the next attempt asks again.
            _facebookManager.Value.CloseSession();
            if (IsAtSignIn) LoginScreen.TryAgain();
            else if (IsLoading) Client.ReturnToLoginScreen(false, false);
            ShowSsoError();
        }
        else if (m.NameAlreadyRegistered && IsPlaying && m.UserName != _currentUserManager.Name)
            AskToSwitch(m.UserName, m.EncryptedPassword);
        else if (m.NameAlreadyRegistered) SwitchTo(m.UserName, m.EncryptedPassword);
        else if (IsPlaying) _registrationManager.Value.FacebookRegister(_currentUserManager.Name ?? "");
        else SuggestName(m.AvatarUrl);
    }

    static bool IsAtSignIn => LoginScreen.IsShown && LoginScreen.Instance.GetScreenMode() == ScreenMode.SignIn;

    /// <summary>After a sign-out the client has loaded, but nobody plays.</summary>
    static bool IsPlaying => !IsLoading && !IsAtSignIn;

    void ShowSsoError() => _windowManager.ForceOpen<WindowConfirmationController>(new WindowConfirmationParameters
    { Title = Text("LB_ERROR_DEFAULT_TITLE"), Content = Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER") });

    /// <summary>A guest has no other way back to what he has won.</summary>
    void AskToSwitch(string? name, string? credential)
    {
        // He may say no, and then the next start is his own.
        _facebookManager.Value.CloseSession();
        _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = Text("LB_SWITCH_PLAYER_TITLE"), Content = Text("LB_SWITCH_PLAYER").Replace("<username>", name), Width = 320,
            Buttons =
            [
                new() { Label = Text("LB_YES"), Color = ConfirmationButtonColor.Red, Action = () => SwitchTo(name, credential) },
                new() { Label = Text("LB_NO"), Color = ConfirmationButtonColor.Green },
            ],
        });
    }

    /// <summary>The identity has an account already.</summary>
    void SwitchTo(string? name, string? credential)
    {
        if (!IsLoading)
        {
            if (_currentUserManager.Name != name) _userSwitchedByFacebook = true;
            ReLogin(name, credential, fullReboot: false);
            return;
        }
        (_loginManager.PasswordEncrypted, _currentUserManager.Name) = (credential ?? "", name);
        Client.SavePlayer();
        LoginScreen.HideScreen();
    }

    void SuggestName(string? avatarUrl)
    {
        var name = _facebookManager.Value.Username ?? "";
        OrbLog.Log(LogType.Guest, "FB:Suggested name = " + name);
        _nameChecker.Value.Check(name, (free, error, suggested) =>
        {
            if (free) Propose(name);
            else if (error?.Contains(INameChecker.InvalidCharacters) == true)
                _nameChecker.Value.Check(NewUser, (newUserFree, _, other) => Propose(newUserFree ? NewUser : other));
            else Propose(suggested);
        });

        void Propose(string proposal)
        {
            if (IsAtSignIn) LoginScreen.HideScreen();
            FacebookLoginNewUser(proposal, avatarUrl);
        }
    }

    void FacebookLoginNewUser(string suggestedName, string? avatarUrl)
    {
        _loginUsernameConfig.UserConfigConfirmUsername.Value = false;
        _confirmInfoController = _windowManager.Open<WindowConfirmInfoController>(new WindowLoginAbstractParameters
        { IsFacebookLogin = true, SuggestedName = suggestedName, AvatarUrl = avatarUrl });
    }

    void SsoRegisterResult(SSORegisterResultSync m)
    {
        _windowManager.CloseWindows(WindowLayer.System);
        Env.Put(SESSION_SSO_ERROR, m.ShowError);
        if (m.ShowError || !m.Success)
        {
            // A guest who plays remains who he is.
            if (IsLoading) _currentUserManager.Name = "";
            _confirmInfoController?.StopWaiting();
            // Whoever was asked for his name has closed that window by now.
            if (IsLoading) Client.ReturnToLoginScreen(false, false);
            if (m.ShowError) ShowSsoError();
            return;
        }
        var signal = _signalSender.GetSignal<RegistrationFinishedSignal>();
        (signal.LoginType, signal.UserName) = (LoginTypeEnum.Facebook, m.UserName ?? "");
        _signalSender.Send(signal);
        _currentUserManager.Name = m.UserName;
        // Also for a guest who was playing: his old credential has ended.
        _loginManager.PasswordEncrypted = m.EncryptedPassword ?? "";
        Client.SavePlayer();
        if (IsLoading) return;
        _confirmInfoController?.StopWaiting();
        if (_windowManager.GetActiveWindow()?.Controller is WindowConfirmInfoController)
            _confirmInfoController?.ReLogin(m.EncryptedPassword);
        else Tell(Text("LB_CONGRATULATIONS"), Text("LB_ACCOUNT_IS_READY_TO_BE_USED"));
        LoginScreen.HideScreen();
    }
}
