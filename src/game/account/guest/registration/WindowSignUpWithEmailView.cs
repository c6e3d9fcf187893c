using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.Guest.Registration;

public class WindowSignUpWithEmailView : WindowView<WindowLoginAbstractModel>
{
    /// <summary>High enough to cover the window from which it is opened, title and all.</summary>
    const float Width = 500, Inner = Width - 48, RowHeight = 76, Rest = 280;

    Label registerInfoText = null!, error = null!;
    protected InputField? usernameField;
    InputField mailInput = null!, passInput = null!, passRepeatInput = null!;
    Toggle hidePassToggle = null!, termsToggle = null!;
    Button termsText = null!, playButton = null!;

    public event Action? OnTermsOfUse, OnEmailLostFocus, OnPassLostFocus, OnRepeatPassLostFocus;

    /// <summary>Tells whether the player has agreed to the terms.</summary>
    public event Action<bool>? OnCompleteButton;

    [ViewTemplate("LoginScreen/SignUpWithEmailDialog")]
    static Node Build() => Build<WindowSignUpWithEmailView>(withName: false);

    protected static Node Build<T>(bool withName) where T : WindowSignUpWithEmailView, new()
    {
        var rows = withName ? 4 : 3;
        var view = Build<T>("", Width, Rest + rows * RowHeight);
        var body = view.Look.Content;
        view.registerInfoText = Kit.Text(body, "", Fonts.Body, Hue.Ink, Align.Center, "Info").At(0, 0, Inner, 24);
        var y = 42f;
        if (withName) view.usernameField = Row("profile", "Name");
        view.mailInput = Row("mail", "Email");
        view.mailInput.Content = InputContent.Email;
        view.passInput = Row("lock", "Password");
        view.passRepeatInput = Row("lock", "RepeatPassword");

        view.passInput.Area.Inside(46, 4, 52, 4);
        view.hidePassToggle = Kit.IconToggle(view.passInput.Node, "eye-off", "eye", name: "HidePassword");
        view.hidePassToggle.Node.Dock(1, .5f, -6, 0, 40, 40);
        view.hidePassToggle.Changed = view.SetInputFieldType;

        y += 6;
        view.termsToggle = Kit.Toggle(body, name: "Terms").At(92, y, 62, 32);
        view.termsText = Kit.Link(body, "", () => view.OnTermsOfUse?.Invoke(), "TermsOfUse").At(162, y, 200, 32);
        view.error = Kit.Text(body, "", Fonts.Small.At(14), Hue.Danger, Align.Center, "Error").At(0, y + 38, Inner, 20);
        view.playButton = Kit.Button(body, "", ButtonHue.Green, view.Complete, size: 23, name: "Play").At(46, y + 70, Inner - 92, 60);

        view.mailInput.Ended = _ => view.OnEmailLostFocus?.Invoke();
        view.passInput.Ended = _ => view.OnPassLostFocus?.Invoke();
        view.passRepeatInput.Ended = _ => view.OnRepeatPassLostFocus?.Invoke();
        foreach (var field in view.Fields)
        {
            field.Submitted = _ => view.GoOn();
            field.Changed += _ => view.SetError("");
        }
        // The two passwords were different together.
        view.passInput.Changed += _ => view.SetRepeatPassError("");
        view.termsToggle.Changed += _ => view.SetError("");
        if (view.usernameField is { } name) name.Limit = 15;
        return view.Node;

        InputField Row(string icon, string name)
        {
            var field = Kit.Field(body, "", icon, name).At(0, y, Inner, 46);
            y += RowHeight;
            return field;
        }
    }

    IEnumerable<InputField> Fields => new[] { usernameField, mailInput, passInput, passRepeatInput }.OfType<InputField>();

    /// <summary>To what is still empty, or on.</summary>
    void GoOn()
    {
        if (Fields.FirstOrDefault(f => f.Text == "") is { } empty) empty.Focus();
        else Complete();
    }

    void Complete() => OnCompleteButton?.Invoke(termsToggle.On);

    protected override void OnApplyModel(WindowLoginAbstractModel model) => SetTexts();

    void SetTexts()
    {
        (Look.Title, registerInfoText.Text) = (Text("LB_SIGN_UP_WITH_EMAIL"), Text("LB_REGISTER_INFO_TEXT"));
        (mailInput.Placeholder.Text, passInput.Placeholder.Text, passRepeatInput.Placeholder.Text) =
            (Text("LB_ENTER_EMAIL"), Text("LB_ENTER_PASSWORD"), Text("LB_REPEAT_PASSWORD"));
        if (usernameField != null) usernameField.Placeholder.Text = Text("LB_ENTER_USERNAME");
        playButton.SetText(Text("LB_PLAY_NOW"));
    }

    protected override void OnStartEvent() => (usernameField ?? mailInput).Focus();

    public string GetUsername() => usernameField?.Text.Trim() ?? "";
    public string GetEmail() => mailInput.Text.Trim();
    public void SetEmail(string text) => mailInput.Text = text;
    public string GetPass() => passInput.Text;
    public string GetRepeatPass() => passRepeatInput.Text;
    public void FocusEmail() => mailInput.Focus();
    public void FocusPass() => passInput.Focus();
    public void FocusRepeatPass() => passRepeatInput.Focus();

    public void SetMayClose(bool may) => Look.Close!.Node.Active = may;
    public void SetTermsText(string text) => termsText.SetText(text);

    public void SetUsernameError(string text) => usernameField?.Error(text);
    public void SetEmailError(string text) => mailInput.Error(text);
    public void SetPassError(string text) => passInput.Error(text);
    public void SetRepeatPassError(string text) => passRepeatInput.Error(text);

    /// <summary>What is wrong with the whole.</summary>
    public void SetError(string text) => error.Text = text;

    public void ClearErrors()
    {
        SetUsernameError("");
        SetEmailError("");
        SetPassError("");
        SetRepeatPassError("");
        SetError("");
    }

    public void SetInputFieldType(bool hide)
        => passInput.Content = passRepeatInput.Content = hide ? InputContent.Password : InputContent.Standard;

    public void StartWaiting() => SetInteractable(false);
    public void StopWaiting() => SetInteractable(true);

    void SetInteractable(bool on) =>
        mailInput.Interactable = passInput.Interactable =
            passRepeatInput.Interactable = hidePassToggle.Interactable = termsToggle.Interactable = on;

    public void Reset()
    {
        ClearErrors();
        if (usernameField != null) usernameField.Text = "";
        mailInput.Text = passInput.Text = passRepeatInput.Text = "";
        (hidePassToggle.On, termsToggle.On) = (true, false);
        SetInputFieldType(true);
    }

    [ViewSample("LoginScreen/SignUpWithEmailDialog")]
    protected static void Sample(Node node)
    {
        var view = node.Get<WindowSignUpWithEmailView>()!;
        view.SetTexts();
        view.SetTermsText(Text("LB_I_AGREE_WITH_TERMS"));
        view.SetEmail("anna@pier");
        view.SetInputFieldType(true);
        view.passInput.Text = "secret";
        view.SetEmailError(Text("LB_INCORRECT_EMAIL"));
        view.SetError(Text("LB_ERROR_OVERLAY_TERMS"));
    }
}

/// <summary>For those who have no guest's name yet.</summary>
public class WindowSignUpWithEmailAndUsernameView : WindowSignUpWithEmailView
{
    [ViewTemplate("LoginScreen/SignUpWithEmailAndUsernameDialog")]
    static Node Build() => Build<WindowSignUpWithEmailAndUsernameView>(withName: true);

    [ViewSample("LoginScreen/SignUpWithEmailAndUsernameDialog")]
    static void Fill(Node node)
    {
        Sample(node);
        node.Get<WindowSignUpWithEmailAndUsernameView>()!.SetUsernameError(Text("LB_NAME_ERROR"));
    }
}
