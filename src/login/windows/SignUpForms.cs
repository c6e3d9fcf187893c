/*
 * Covers signing up with an email and a password, both for a guest who gets an account and for a
 * new player. The shared model checks the typed text and marks the wrong fields, the shared view
 * builds and binds the three fields, and the shared presenter lets SignUp run only when the check
 * finds nothing. RegisterGuestPresenter builds on that presenter and waits for a result event to
 * show a dialog. CreateOrbaltUserPresenter shares only the model and view bases; it runs the check
 * itself and shows the first problem as a text.
 */
using System.Text.RegularExpressions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.UI;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Localization.Core;
using Orb.Framework.Login.Login2;
using Orb.Framework.Login.UI.Signals;
using Orb.Framework.UI.Dialog;
using Orb.Framework.UI.Dialog.Configuration;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Login.UI;

/// <summary>An address and a password, typed twice.</summary>
public partial class SignUpWithEmailPasswordModel : WindowModel
{
    /// <summary>
    /// Counted in characters; a password of exactly this length passes.
    /// </summary>
    const int ShortestPassword = 3;

    public StringWithError Email { get; } = new();
    public StringWithError Password { get; } = new();
    public StringWithError RepeatPassword { get; } = new();

    /// <summary>
    /// After the @ there must be a dot and an ending of two or more word characters: "a.bc" passes,
    /// "a" and "a.b" do not. The \z holds the match to the very end, where $ would let a final line
    /// break through.
    /// </summary>
    [GeneratedRegex(@"^[\w.+-]+@[\w-]+(\.[\w-]+)*\.\w{2,}\z")]
    private static partial Regex EmailPattern();

    public static bool IsEmail(string text) => EmailPattern().IsMatch(text);

    /// <summary>Marks what is wrong. The answer is the key of a text about the first of it; null when all is well.</summary>
    public string? Check()
    {
        var (password, repeated) = (Password.ToString(), RepeatPassword.ToString());
        // All three flags are written at each call, so marks from an earlier try vanish once a
        // field is right. The returned key follows the order of the fields: a bad address with
        // "ab" typed twice marks all three but names only the address.
        Email.Error.Value = !IsEmail(Email.ToString());
        Password.Error.Value = password.Length < ShortestPassword;
        // With "abc" and "abd" only this field is marked. With "ab" twice it is marked along with
        // the password, since a short repetition is wrong even when it matches.
        RepeatPassword.Error.Value = repeated.Length < ShortestPassword || repeated != password;
        return Email.Error.Value ? "LB_LOGIN_WRONG_EMAIL"
            : Password.Error.Value ? "LB_LOGIN_SHORT_PASSWORD"
            : RepeatPassword.Error.Value ? "LB_LOGIN_DIFFERENT_PASSWORDS" : null;
    }
}

public abstract class SignUpWithEmailPasswordView<TModel> : LoginFormView<TModel> where TModel : SignUpWithEmailPasswordModel, new()
{
    protected InputFieldWithError _inputFieldEmail = null!, _inputFieldPassword = null!, _inputFieldRepeatPassword = null!;

    public Action? SignUpEvent;

    /// <summary>
    /// Appends its rows below whatever is already there, so a view that wants a field on top must
    /// add it before this call.
    /// </summary>
    protected void AddFields()
    {
        _inputFieldEmail = Field("LB_ENTER_EMAIL", "mail", "Email", InputContent.Email);
        _inputFieldPassword = Field("LB_ENTER_PASSWORD", "lock", "Password", InputContent.Password);
        _inputFieldRepeatPassword = Field("LB_REPEAT_PASSWORD", "lock", "RepeatPassword", InputContent.Password);
        Action("LB_PLAY_NOW", ButtonHue.Green, "Create", () => SignUpEvent?.Invoke());
    }

    protected override void OnApplyModel(TModel model)
    {
        // The base sets the title and the link texts; without this call they would stay empty.
        base.OnApplyModel(model);
        _inputFieldEmail.Bind(model.Email);
        _inputFieldPassword.Bind(model.Password);
        _inputFieldRepeatPassword.Bind(model.RepeatPassword);
    }
}

[WindowLayer(WindowLayer.PopUp)]
public abstract class SignUpWithEmailPasswordPresenter<TView, TModel> : WindowController<TView, TModel>
    where TView : SignUpWithEmailPasswordView<TModel> where TModel : SignUpWithEmailPasswordModel, new()
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    /// <summary>
    /// These six texts are looked up at each reading, and a derived presenter can replace any one
    /// of them without touching the dialog code.
    /// </summary>
    protected virtual string SuccessfulRegistrationMessageBoxTitle => Text("LB_LOGIN_SIGN_UP");
    protected virtual string SuccessfulRegistrationMessageBoxMessage => Text("LB_LOGIN_SIGNED_UP");
    protected virtual string SuccessfulRegistrationMessageBoxButtonLabel => Text("LB_OK");
    protected virtual string FailedRegistrationMessageBoxTitle => Text("LB_LOGIN_SIGN_UP");
    protected virtual string FailedRegistrationMessageBoxMessage => Text("LB_LOGIN_SIGN_UP_FAILED");
    protected virtual string FailedRegistrationMessageBoxButtonLabel => Text("LB_OK");

    string Text(string key) => _localizationManager.GetTextValue(key);

    /// <summary>
    /// The key from Check is dropped here, so the marks on the fields are the player's only hint. A
    /// derived class that overrides this must call it, or the sign-up button does nothing.
    /// </summary>
    protected override void OnApplyView(TView view) => view.SignUpEvent = () =>
    {
        if (Model.Check() == null) SignUp();
    };

    /// <summary>
    /// Reached only after Check has returned null, so the address and both passwords have passed.
    /// </summary>
    protected abstract void SignUp();
}

// ---- a guest gets an account

public class RegisterGuestView : SignUpWithEmailPasswordView<SignUpWithEmailPasswordModel>
{
    [ViewTemplate("Login/RegisterGuest.prefab")]
    static Node Build()
    {
        // With a close button the form is only resized as rows are added, and not placed on the
        // boardwalk: this one can open over a game.
        var view = Form<RegisterGuestView>("LB_SIGN_UP_WITH_EMAIL", close: true);
        view.AddFields();
        return view.Node;
    }

    [ViewSample("Login/RegisterGuest.prefab")]
    static void Sample(Node node) => Show(node);
}

public class RegisterGuestPresenter : SignUpWithEmailPasswordPresenter<RegisterGuestView, SignUpWithEmailPasswordModel>
{
    const bool SubscribedForNewsletter = true;

    [Inject] readonly ILoginManager _loginManager = null!;

    protected override void OnApplyView(RegisterGuestView view)
    {
        base.OnApplyView(view);
        // The outcome of RegisterGuest arrives through this event and not as a return value;
        // OnCloseView takes the handler off again.
        _loginManager.RegisterGuestResultEvent += OnRegistered;
    }

    protected override void OnCloseView(RegisterGuestView view) => _loginManager.RegisterGuestResultEvent -= OnRegistered;

    protected override void SignUp()
        => _loginManager.RegisterGuest(Model.Email.ToString(), Model.Password.ToString(), SubscribedForNewsletter);

    void OnRegistered(bool success, IErrorInfo? error)
    {
        // On failure the error's own message is joined straight onto the general text, with no
        // space between; without an error nothing is added.
        var dialog = WindowManager.Open<DialogController>((success
                ? new DialogParameters().WithTitle(SuccessfulRegistrationMessageBoxTitle)
                    .WithMessage(SuccessfulRegistrationMessageBoxMessage)
                    .WithButton(SuccessfulRegistrationMessageBoxButtonLabel)
                : new DialogParameters().WithTitle(FailedRegistrationMessageBoxTitle)
                    .WithMessage(FailedRegistrationMessageBoxMessage + error?.Message).WithButton(FailedRegistrationMessageBoxButtonLabel))
            .WithCloseButtonActive(false).WithCloseOnClickOutside(true));
        // The form closes once the dialog gives its result, after success and failure alike.
        dialog?.SetResultCallback(_ => Close());
    }
}

// ---- a new account

public class CreateOrbaltUserModel : SignUpWithEmailPasswordModel
{
    public StringWithError Username { get; } = new();
}

public class CreateOrbaltUserView : SignUpWithEmailPasswordView<CreateOrbaltUserModel>
{
    InputFieldWithError _inputFieldUsername = null!;

    public Action? TermsEvent, FBSingInEvent;

    [ViewTemplate("Login/CreateOrb.prefab")]
    static Node Build()
    {
        var view = Form<CreateOrbaltUserView>("LB_SIGN_UP_WITH_EMAIL");
        // Made before AddFields so that the username stands on top and takes the first focus. With
        // the rows after it the window is 476 high, more than the main window's 438, and
        // LoginHolderView shrinks the logo while it is in front.
        view._inputFieldUsername = view.Field("LB_ENTER_USERNAME", "profile", "Name", limit: LongestName);
        view.AddFields();
        view.Action("LB_LOGIN_WITH_FACEBOOK", ButtonHue.Blue, "Facebook", () => view.FBSingInEvent?.Invoke());
        view.Way("LB_TERMS_OF_USE", "Terms", () => view.TermsEvent?.Invoke());
        return view.Node;
    }

    protected override void OnApplyModel(CreateOrbaltUserModel model)
    {
        base.OnApplyModel(model);
        _inputFieldUsername.Bind(model.Username);
    }

    [ViewSample("Login/CreateOrb.prefab")]
    static void Sample(Node node) => Show(node);
}

[WindowLayer(WindowLayer.Screen)]
public class CreateOrbaltUserPresenter : WindowController<CreateOrbaltUserView, CreateOrbaltUserModel>
{
    const bool SubscribedForNewsletter = true;

    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IPrivacyAndTermsProvider _privacyAndTermsProvider = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    /// <summary>
    /// Terms and Facebook go straight to their services, so of the three only Create sends a click
    /// signal from here.
    /// </summary>
    protected override void OnApplyView(CreateOrbaltUserView view) => (view.SignUpEvent, view.TermsEvent, view.FBSingInEvent) =
        (Create, _privacyAndTermsProvider.ShowPrivacyAndTerms, _loginManager.FbLogin);

    protected override void OnCloseView(CreateOrbaltUserView view) => Tell(CreateAccountClickType.BackClick);

    void Tell(CreateAccountClickType click) => _signalSender.TellClick<CreateAccountClickSignal, CreateAccountClickType>(click);

    void Create()
    {
        Tell(CreateAccountClickType.CreateClick);
        // Unlike the guest's form, this one also puts the first problem into words. The username
        // is not part of the check and goes to the manager as typed, even when empty.
        if (Model.Check() is { } problem) _loginManager.ShowError(_localizationManager.GetTextValue(problem));
        else
            _loginManager.RegisterOrbaltUser(Model.Username.ToString(), Model.Email.ToString(), Model.Password.ToString(),
                SubscribedForNewsletter);
    }
}
