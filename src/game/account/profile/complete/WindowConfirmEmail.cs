using Orb.Bingo.CurrentUser;
using Orb.Bingo.Http;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.AccountSettings;
using Orb.Common.Guest;
using Orb.Common.Url;
using Orb.Common.Util;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.CompleteProfile.Mobile;

public class WindowConfirmEmailParameters : IWindowParameters
{
    /// <summary>Which letter the player gets; null or empty for the usual one.</summary>
    public string? EmailVerificationTemplate { get; init; }

    /// <summary>Below 0 there is none.</summary>
    public long PrizeId { get; init; } = -1;
}

public class WindowConfirmEmailModel : ParameterizedWindowModel<WindowConfirmEmailParameters>
{
    public bool IsDefault => string.IsNullOrEmpty(Parameters?.EmailVerificationTemplate);
}

/// <summary>Has a letter sent to the player's address. The window stays until one is on its way.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowConfirmEmailController : WindowController<WindowConfirmEmailView, WindowConfirmEmailModel>
{
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly IUrlManager _urlManager = null!;
    [Inject] readonly HttpConfig _httpConfig = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly AccountDialogs _dialogs = null!;
    TaskCompletionSource<string?>? _sent;

    protected override void OnApplyView(WindowConfirmEmailView view)
    {
        view.ConfirmEmailButtonClicked += Send;
        view.PolicyButtonClicked += OpenPolicy;
        _currentUserProxy.EmailVerificationSuccess += OnAnswer;
        _currentUserProxy.EmailVerificationFail += OnFailed;
        _currentUserProxy.UserInfoRequestSuccess += Prefill;
        _currentUserProxy.UsersRequest();
    }

    protected override void OnCloseView(WindowConfirmEmailView view)
    {
        _currentUserProxy.EmailVerificationSuccess -= OnAnswer;
        _currentUserProxy.EmailVerificationFail -= OnFailed;
        _currentUserProxy.UserInfoRequestSuccess -= Prefill;
    }

    void Prefill(UsersResponse.UserInfo info)
    {
        _currentUserProxy.UserInfoRequestSuccess -= Prefill;
        View!.Prefill(info.email ?? "");
    }

    async void Send(string email)
    {
        _sent = new();
        _currentUserProxy.EmailVerification(email, Model.Parameters.EmailVerificationTemplate, Model.Parameters.PrizeId);
        var problem = await _dialogs.Wait(_sent.Task);
        if (problem != null)
        {
            View?.SetError(problem);
            return;
        }
        Close();
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = Text(Model.IsDefault ? "LB_CONFIRM_EMAIL_TITLE" : "LB_EMAIL_SENT_TITLE"),
            Content = Text(Model.IsDefault ? "LB_CONFIRM_EMAIL_SUCCESS" : "LB_EMAIL_SENT_DESC"),
            Buttons = [new() { Label = Text("LB_OK") }],
        });
    }

    void OnAnswer(UserCommonResponse answer) => _sent?.TrySetResult(answer.Accepted ? null :
        answer.error?.Values.FirstOrDefault().ToString() is { Length: > 0 } problem ? problem : Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER"));
    void OnFailed(IErrorInfo error) => _sent?.TrySetResult(Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER"));

    string Text(string key) => _localizationManager.GetTextValue(key);
    void OpenPolicy()
        => _urlManager.OpenURL(_httpConfig.OrbaltPolicyUrl.Replace("<lang>",
            _localizationManager.CurrentCulture?.TwoLetterISOLanguageName));
}

public class WindowConfirmEmailView : WindowView<WindowConfirmEmailModel>
{
    public const string Template = "dialogs/email/emailConfirm";
    const float Inner = 472;

    HostLook host = null!;
    InputField inputText = null!;
    Button requestButton = null!, policyButton = null!;

    /// <summary>With the address.</summary>
    public event Action<string>? ConfirmEmailButtonClicked;
    public event Action? PolicyButtonClicked;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowConfirmEmailView>("", Inner + 48, 450);
        var body = view.Look.Content;
        view.host = Kit.Host(body).At(0, 0, Inner, HostLook.Height);
        view.inputText = Kit.Field(body, "", "mail", "Email").At(0, 168, Inner, 46);
        view.inputText.Content = InputContent.Email;
        view.inputText.Changed += _ => view.requestButton.Interactable = view.IsEmail;
        view.inputText.Ended = _ => view.CheckEmail();
        view.policyButton = Kit.Link(body, "", () => view.PolicyButtonClicked?.Invoke(), "Policy").At(0, 242, Inner, 36);
        view.requestButton =
            Kit.Button(body, "", ButtonHue.Green, () => view.ConfirmEmailButtonClicked?.Invoke(view.Email), size: 23, name: "Request")
                .At(70, 292, Inner - 140, 60);
        return view.Node;
    }

    string Email => inputText.Text.Trim();
    bool IsEmail => WindowForgotPasswordRequestController.CheckEmail(Email);

    protected override void OnApplyModel(WindowConfirmEmailModel model)
    {
        (Look.Title, host.Text, inputText.Placeholder.Text) = (Text("LB_CONFIRM_EMAIL_TITLE"),
            Text(model.IsDefault ? "LB_CONFIRM_EMAIL_DEFAULT_DESC" : "LB_CONFIRM_EMAIL_DESC"), Text("LB_CONFIRM_EMAIL_PLACEHOLDER"));
        policyButton.SetText(Text(model.IsDefault ? "LB_CONFIRM_EMAIL_DEFAULT_AGREE_TERMS" : "LB_CONFIRM_EMAIL_AGREE_TERMS"));
        requestButton.SetText(Text("LB_CONFIRM"));
        requestButton.Interactable = false;
    }

    protected override void OnStartEvent()
    {
        if (!Model.IsDefault) inputText.Focus();
    }

    /// <summary>Unless the player was quicker.</summary>
    public void Prefill(string email)
    {
        if (inputText.Text == "") inputText.Text = email;
        CheckEmail();
    }

    void CheckEmail()
    {
        requestButton.Interactable = IsEmail;
        SetError(IsEmail ? "" : Text("LB_INCORRECT_EMAIL"));
    }

    public void SetError(string text) => inputText.Error(text);

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node, new WindowConfirmEmailParameters());
        node.Get<WindowConfirmEmailView>()!.Prefill("anna@pier");
    }
}
