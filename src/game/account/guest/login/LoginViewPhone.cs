using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Client.content.dialogs.guest;

public class LoginViewPhone : LoginScreenComponentViewPhone, ILoginView
{
    Label title = null!;
    InputField login = null!, pass = null!;
    Toggle hidePassToggle = null!;
    Button play = null!, back = null!, forgotPass = null!;

    public Action? OnPlay, OnBack, OnForgotPass;

    [ViewTemplate("LoginScreen/LoginView")]
    static Node Build()
    {
        var view = Build<LoginViewPhone>(430, 382, out var stall);
        view.title = Title(stall);
        view.login = Kit.Field(stall, "", "profile", "Name").At(28, 70, 374, 46);
        view.pass = Kit.Field(stall, "", "lock", "Password").At(28, 138, 374, 46);
        view.pass.Area.Inside(46, 4, 52, 4);
        view.hidePassToggle = Kit.IconToggle(view.pass.Node, "eye-off", "eye", name: "HidePassword");
        view.hidePassToggle.Node.Dock(1, .5f, -6, 0, 40, 40);
        view.hidePassToggle.Changed = hide => view.pass.Content = hide ? InputContent.Password : InputContent.Standard;
        view.hidePassToggle.On = true;
        // Name and password were wrong together.
        view.login.Changed += _ => view.pass.Error("");
        view.login.Submitted = _ =>
        {
            if (view.pass.Text == "") view.pass.Focus();
            else view.OnPlay?.Invoke();
        };
        view.pass.Submitted = _ => view.OnPlay?.Invoke();
        view.play = Kit.Button(stall, "", ButtonHue.Green, () => view.OnPlay?.Invoke(), size: 23, name: "Play").At(28, 218, 374, 60);
        view.back = BackButton(stall, () => view.OnBack?.Invoke(), 290);
        view.forgotPass = Kit.Link(stall, "", () => view.OnForgotPass?.Invoke(), "ForgotPassword").At(28, 338, 374, 32);
        return view.Node;
    }

    public override void Init()
    {
        SetTitle(title, Text("LB_LOGIN_WITH_ORBALT_ACCOUNT"));
        (login.Placeholder.Text, pass.Placeholder.Text) = (Text("LB_ENTER_YOUR_USERNAME"), Text("LB_ENTER_YOUR_PASSWORD"));
        play.SetText(Text("LB_LOGIN"));
        back.SetText(Text("LB_BACK"));
        forgotPass.SetText(Text("LB_FORGOT_PASS"));
    }

    public string GetUserName() => login.Text.Trim();
    public string GetPass() => pass.Text;

    public void SetError(string? text)
    {
        if (!string.IsNullOrEmpty(text)) Reset();
        pass.Error(text ?? "");
    }

    /// <summary>Below the name; a typed password stays.</summary>
    public void SetNameError(string text)
    {
        login.Error(text);
        login.Focus();
    }

    public override void Show()
    {
        base.Show();
        login.Text = "";
        Reset();
        FocusField();
    }

    protected override void FocusField() => (login.Text == "" ? login : pass).Focus();

    /// <summary>The name stays: usually the password was wrong.</summary>
    public override void Reset()
    {
        base.Reset();
        pass.Text = "";
        login.Error("");
        pass.Error("");
        hidePassToggle.On = true;
        FocusField();
    }

    public override void StartWaiting()
    {
        base.StartWaiting();
        login.Interactable = pass.Interactable = false;
    }

    public override void StopWaiting()
    {
        base.StopWaiting();
        login.Interactable = pass.Interactable = true;
    }

    protected override void OnUpdate()
    {
        if (WantsField) (Selection.Current == login.Node ? pass : login).Focus();
    }

    [ViewSample("LoginScreen/LoginView")]
    static void Sample(Node root)
    {
        var view = root.Get<LoginViewPhone>()!;
        view.Init();
        (view.login.Text, view.pass.Text) = ("Annabel", "secret");
        view.pass.Error(Text("LB_PASSWORD_ERROR"));
    }
}
