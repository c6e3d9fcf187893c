using System.Text.RegularExpressions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.UI;
using Orb.Framework.HttpClient.Rest;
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
    const int ShortestPassword = 3;

    public StringWithError Email { get; } = new();
    public StringWithError Password { get; } = new();
    public StringWithError RepeatPassword { get; } = new();

    [GeneratedRegex(@"^[\w.+-]+@[\w-]+(\.[\w-]+)*\.\w{2,}\z")]
    private static partial Regex EmailPattern();

    public static bool IsEmail(string text) => EmailPattern().IsMatch(text);

    /// <summary>Marks what is wrong. The first of it is the answer; null when all is well.</summary>
    public string? Check()
    {
        var (password, repeated) = (Password.ToString(), RepeatPassword.ToString());
        Email.Error.Value = !IsEmail(Email.ToString());
        Password.Error.Value = password.Length < ShortestPassword;
        RepeatPassword.Error.Value = repeated.Length < ShortestPassword || repeated != password;
        return Email.Error.Value ? "Wrong e-mail."
            : Password.Error.Value ? "Password is too short."
            : RepeatPassword.Error.Value ? "Password fields does not match." : null;
    }
}

public abstract class SignUpWithEmailPasswordView<TModel> : LoginFormView<TModel> where TModel : SignUpWithEmailPasswordModel, new()
{
    protected InputFieldWithError _inputFieldEmail = null!, _inputFieldPassword = null!, _inputFieldRepeatPassword = null!;

    public Action? SignUpEvent;

    protected void AddFields()
    {
        _inputFieldEmail = Field("LB_ENTER_EMAIL", "mail", "Email", InputContent.Email);
        _inputFieldPassword = Field("LB_ENTER_PASSWORD", "lock", "Password", InputContent.Password);
        _inputFieldRepeatPassword = Field("LB_REPEAT_PASSWORD", "lock", "RepeatPassword", InputContent.Password);
        Action("LB_PLAY_NOW", ButtonHue.Green, "Create", () => SignUpEvent?.Invoke());
    }

    protected override void OnApplyModel(TModel model)
    {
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
    protected virtual string SuccessfulRegistrationMessageBoxTitle => "Sign Up";
    protected virtual string SuccessfulRegistrationMessageBoxMessage => "Account has been successfully created";
    protected virtual string SuccessfulRegistrationMessageBoxButtonLabel => "OK";
    protected virtual string FailedRegistrationMessageBoxTitle => "Sign Up";
    protected virtual string FailedRegistrationMessageBoxMessage => "Something went wrong:\n";
    protected virtual string FailedRegistrationMessageBoxButtonLabel => "OK";

    protected override void OnApplyView(TView view) => view.SignUpEvent = () =>
    {
        if (Model.Check() == null) SignUp();
    };

    protected abstract void SignUp();
}

// ---- a guest gets an account

public class RegisterGuestView : SignUpWithEmailPasswordView<SignUpWithEmailPasswordModel>
{
    [ViewTemplate("Login/RegisterGuest.prefab")]
    static Node Build()
    {
        var view = Form<RegisterGuestView>("LB_SIGN_UP_WITH_EMAIL", fields: 3, buttons: 1);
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
        _loginManager.RegisterGuestResultEvent += OnRegistered;
    }

    protected override void OnCloseView(RegisterGuestView view) => _loginManager.RegisterGuestResultEvent -= OnRegistered;

    protected override void SignUp()
        => _loginManager.RegisterGuest(Model.Email.ToString(), Model.Password.ToString(), SubscribedForNewsletter);

    void OnRegistered(bool success, IErrorInfo? error)
    {
        var dialog = WindowManager.Open<DialogController>((success
            ? new DialogParameters().WithTitle(SuccessfulRegistrationMessageBoxTitle).WithMessage(SuccessfulRegistrationMessageBoxMessage)
                .WithButton(SuccessfulRegistrationMessageBoxButtonLabel)
            : new DialogParameters().WithTitle(FailedRegistrationMessageBoxTitle)
                .WithMessage(FailedRegistrationMessageBoxMessage + error?.Message).WithButton(FailedRegistrationMessageBoxButtonLabel))
            .WithCloseButtonActive(false).WithCloseOnClickOutside(true));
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
        var view = Form<CreateOrbaltUserView>("LB_SIGN_UP_WITH_EMAIL", fields: 4, buttons: 3);
        view._inputFieldUsername = view.Field("LB_ENTER_USERNAME", "profile", "Name");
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
    [Inject] readonly IPrivacyAndTermsProvider _privacyAndTermsProvider = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    protected override void OnApplyView(CreateOrbaltUserView view) => (view.SignUpEvent, view.TermsEvent, view.FBSingInEvent) =
        (Create, _privacyAndTermsProvider.ShowPrivacyAndTerms, _loginManager.FbLogin);

    protected override void OnCloseView(CreateOrbaltUserView view) => Tell(CreateAccountClickType.BackClick);

    void Tell(CreateAccountClickType click) => _signalSender.TellClick<CreateAccountClickSignal, CreateAccountClickType>(click);

    void Create()
    {
        Tell(CreateAccountClickType.CreateClick);
        if (Model.Check() is { } problem) _loginManager.ShowError(problem);
        else
            _loginManager.RegisterOrbaltUser(Model.Username.ToString(), Model.Email.ToString(), Model.Password.ToString(),
                SubscribedForNewsletter);
    }
}
