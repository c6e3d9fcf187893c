/*
 * Holds three sign-in windows: one for an existing account, one for a new guest, one for a
 * forgotten password or username. Each is a model with the typed text, a view that lays out the
 * rows, and a presenter between them. The view's static Build makes the fields and buttons,
 * OnApplyModel binds the fields to the model, and OnApplyView gives the presenter's methods to the
 * view's delegates. A press then runs the presenter, which reads the model and calls
 * ILoginManager. Blank sign-in fields are reported by a signal that LoginHolderPresenter shows;
 * the recovery window listens for its responses and opens dialogs.
 */
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.UI;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Localization.Core;
using Orb.Framework.Login.Login2;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.Login.UI.Signals;
using Orb.Framework.UI.Dialog;
using Orb.Framework.UI.Dialog.Configuration;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Login.UI;

// ---- an account that the player has

public class LoginOrbModel : WindowModel
{
    /// <summary>
    /// Text and error flag travel together: the view binds its field to this object, and the
    /// presenter reads the text and sets the flag on the same one.
    /// </summary>
    public StringWithError Email { get; } = new();
    public StringWithError Password { get; } = new();
}

[WindowLayer(WindowLayer.Screen)]
public class LoginOrbPresenter : WindowController<LoginOrbView, LoginOrbModel>
{
    /// <summary>
    /// A localization key, not a text; Login translates it before it goes into the signal.
    /// </summary>
    const string BlankDataErrorMessage = "LB_LOGIN_BLANK_FIELDS";

    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    /// <summary>
    /// Assigned with =, not added, so applying a view again replaces the handlers and OnCloseView
    /// has nothing to take off.
    /// </summary>
    protected override void OnApplyView(LoginOrbView view) => (view.LoginEvent, view.ForgotPasswordEvent) = (Login, ForgotPassword);
    /// <summary>
    /// Sent from the closing of the view and not from a button, so the signal alone does not prove
    /// that the player pressed Back.
    /// </summary>
    protected override void OnCloseView(LoginOrbView view) => Tell(LoginOrbClickType.BackClick);

    void Tell(LoginOrbClickType click) => _signalSender.TellClick<LoginOrbClickSignal, LoginOrbClickType>(click);

    void Login()
    {
        Tell(LoginOrbClickType.LoginClick);
        var (email, password) = (Model.Email.ToString(), Model.Password.ToString());
        // Each field is tested by itself, so two blanks are both marked at one press. The text is
        // not trimmed: a single space counts as filled in.
        if (email == "") Model.Email.Error.Value = true;
        if (password == "") Model.Password.Error.Value = true;
        if (email == "" || password == "")
        {
            // LoginHolderPresenter subscribes to this signal and shows its message below the form.
            // The return after it keeps blank credentials from the login manager.
            var signal = _signalSender.GetSignal<InvalidInputErrorSignal>();
            signal.ErrorMessage = _localizationManager.GetTextValue(BlankDataErrorMessage);
            _signalSender.Send(signal);
            return;
        }
        Model.Email.Error.Value = Model.Password.Error.Value = false;
        _loginManager.LoginOrbUser(email, password);
    }

    void ForgotPassword()
    {
        Tell(LoginOrbClickType.ResetPasswordClick);
        WindowManager.Open<ForgotPasswordPresenter>();
    }
}

/// <summary>
/// Rows appear from top to bottom in the order of the calls in Build, and the first Field made gets
/// the focus when the window starts.
/// </summary>
public class LoginOrbView : LoginFormView<LoginOrbModel>
{
    InputFieldWithError _inputFieldEmail = null!, _inputFieldPassword = null!;

    /// <summary>
    /// Plain delegate fields and not events, because the presenter assigns them from outside with
    /// =, which an event forbids.
    /// </summary>
    public Action? LoginEvent, ForgotPasswordEvent;

    [ViewTemplate("Login/LoginOrb.prefab")]
    static Node Build()
    {
        var view = Form<LoginOrbView>("LB_LOGIN_WITH_ORBALT_ACCOUNT");
        view._inputFieldEmail = view.Field("LB_ENTER_USERNAME_OR_EMAIL", "profile", "Email");
        view._inputFieldPassword = view.Field("LB_ENTER_YOUR_PASSWORD", "lock", "Password", InputContent.Password);
        // The lambda looks up LoginEvent at the press, not now: Build runs before a presenter has
        // set it, and a press without a handler does nothing.
        view.Action("LB_LOGIN", ButtonHue.Green, "Login", () => view.LoginEvent?.Invoke());
        view.Way("LB_FORGOT_PASS", "ForgotPassword", () => view.ForgotPasswordEvent?.Invoke());
        return view.Node;
    }

    protected override void OnApplyModel(LoginOrbModel model)
    {
        base.OnApplyModel(model);
        _inputFieldEmail.Bind(model.Email);
        _inputFieldPassword.Bind(model.Password);
    }

    [ViewSample("Login/LoginOrb.prefab")]
    static void Sample(Node node) => Show(node);
}

// ---- a guest

public class CreateGuestUserModel : WindowModel
{
    public StringWithError Username { get; } = new();
}

[WindowLayer(WindowLayer.Screen)]
public class CreateGuestUserPresenter : WindowController<CreateGuestUserView, CreateGuestUserModel>
{
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    protected override void OnApplyView(CreateGuestUserView view) => view.CreateEvent = Create;
    protected override void OnCloseView(CreateGuestUserView view)
        => _signalSender.TellClick<LoginGuestClickSignal, LoginGuestClickType>(LoginGuestClickType.BackClick);

    void Create()
    {
        _signalSender.TellClick<LoginGuestClickSignal, LoginGuestClickType>(LoginGuestClickType.LoginClick);
        // The name goes on as typed, even when empty; nothing is checked or marked here.
        _loginManager.CreateGuestUser(Model.Username.ToString());
    }
}

public class CreateGuestUserView : LoginFormView<CreateGuestUserModel>
{
    InputFieldWithError _inputFieldUsername = null!;

    public Action? CreateEvent;

    [ViewTemplate("Login/CreateGuest.prefab")]
    static Node Build()
    {
        var view = Form<CreateGuestUserView>("LB_CHOOSE_USERNAME");
        view._inputFieldUsername = view.Field("LB_ENTER_USERNAME", "profile", "Name", limit: LongestName);
        view.Action("LB_PLAY_NOW", ButtonHue.Green, "Create", () => view.CreateEvent?.Invoke());
        return view.Node;
    }

    protected override void OnApplyModel(CreateGuestUserModel model)
    {
        base.OnApplyModel(model);
        _inputFieldUsername.Bind(model.Username);
    }

    [ViewSample("Login/CreateGuest.prefab")]
    static void Sample(Node node) => Show(node);
}

// ---- what was forgotten

public class ForgotPasswordModel : WindowModel
{
    public StringWithError Email { get; } = new();
}

[WindowLayer(WindowLayer.Screen)]
public class ForgotPasswordPresenter : WindowController<ForgotPasswordView, ForgotPasswordModel>
{
    const string PasswordResetSuccessMessage = "LB_LOGIN_PASSWORD_RESET_SENT";
    const string UsernameRecoverySuccessMessage = "LB_LOGIN_USERNAME_SENT";

    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;

    protected override void OnApplyView(ForgotPasswordView view)
    {
        view.SendEvent = Send;
        // Both answers are awaited because Send decides only at the press which request goes out.
        // OnCloseView must name the same two methods, or a closed window would go on opening
        // dialogs.
        _signalSubscriber.Subscribe<PasswordResetResponse>(OnReset);
        _signalSubscriber.Subscribe<UsernameRecoveryResponse>(OnRecovered);
    }

    protected override void OnCloseView(ForgotPasswordView view)
    {
        _signalSubscriber.Unsubscribe<PasswordResetResponse>(OnReset);
        _signalSubscriber.Unsubscribe<UsernameRecoveryResponse>(OnRecovered);
    }

    void Send()
    {
        // Trimmed first, so "  " is marked as blank and " ann " is sent as "ann". The flag is set
        // either way, which also clears the mark of an earlier press.
        var text = Model.Email.ToString().Trim();
        Model.Email.Error.Value = text == "";
        if (text == "") return;
        // An @ makes it an address, for which the username is looked up; text without one is taken
        // as a username, whose password is reset.
        if (text.Contains('@')) _loginManager.RecoverUsername(text);
        else _loginManager.ResetPassword(text);
    }

    /// <summary>
    /// A failure shows the message of the error info, or passes null to the dialog when there is
    /// none. The field keeps its text, unlike after OnRecovered.
    /// </summary>
    void OnReset(PasswordResetResponse response)
        => Tell("LB_LOGIN_PASSWORD_RESET",
            response.Success ? Text(PasswordResetSuccessMessage) : response.ErrorInfo?.Message);

    void OnRecovered(UsernameRecoveryResponse response)
    {
        Tell("LB_LOGIN_USERNAME_RECOVERY",
            response.Success ? Text(UsernameRecoverySuccessMessage) : Explain(response.ErrorMessage, response.ErrorInfo));
        // Emptied after success and failure alike.
        Model.Email.Text.Value = "";
    }

    /// <summary>
    /// Picks the most exact explanation. Messages about single fields win, each ending in a line
    /// break: "A" and "B" give "A\nB\n". Failing those, a message that is not null decides alone,
    /// and a blank one gives null without a look at the error. Only without a message does the
    /// error speak, so code 7 with text "Busy" gives "7 Busy".
    /// </summary>
    public static string? Explain(ErrorMessage? message, IErrorInfo? error)
    {
        if (message?.UserInputErrorMessages is { Count: > 0 } fields) return string.Concat(fields.Values.Select(m => m + "\n"));
        if (message != null) return string.IsNullOrWhiteSpace(message.ApiErrorMessage) ? null : message.ApiErrorMessage;
        return error == null ? null : $"{error.Code} {error.Message}";
    }

    string Text(string key) => _localizationManager.GetTextValue(key);

    /// <summary>
    /// The close button and the click outside are both turned off, which leaves OK to dismiss the
    /// dialog.
    /// </summary>
    void Tell(string titleKey, string? message) => WindowManager.Open<DialogController>(
        new DialogParameters { Message = message }.WithTitleKey(titleKey).WithLocalizedButton("LB_OK")
            .WithCloseButtonActive(false).WithCloseOnClickOutside(false));
}

public class ForgotPasswordView : LoginFormView<ForgotPasswordModel>
{
    InputFieldWithError _inputFieldEmail = null!;

    public Action? SendEvent;

    [ViewTemplate("Login/ForgotPassword.prefab")]
    static Node Build()
    {
        var view = Form<ForgotPasswordView>("LB_REQUEST_PASSWORD");
        view._inputFieldEmail = view.Field("LB_ENTER_USERNAME_OR_EMAIL", "mail", "Email");
        view.Action("LB_OK", ButtonHue.Green, "Send", () => view.SendEvent?.Invoke());
        return view.Node;
    }

    protected override void OnApplyModel(ForgotPasswordModel model)
    {
        base.OnApplyModel(model);
        _inputFieldEmail.Bind(model.Email);
    }

    [ViewSample("Login/ForgotPassword.prefab")]
    static void Sample(Node node) => Show(node);
}
