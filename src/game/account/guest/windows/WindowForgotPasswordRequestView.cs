using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.Guest;

public class WindowForgotPasswordRequestView : WindowView<WindowLoginAbstractModel>
{
    HostLook host = null!;
    InputField nameText = null!;
    Button requestButton = null!;

    public event Action? RequestPassword;

    [ViewTemplate("LoginScreen/WindowForgotPasswordRequestDialog")]
    static Node Build()
    {
        var view = Build<WindowForgotPasswordRequestView>("", 480, 398);
        // It takes the place of the panel that asks for the password.
        view.Look.Node.AnchoredPosition = new(0, -102);
        var body = view.Look.Content;
        view.host = Kit.Host(body).At(0, 0, 432, HostLook.Height);
        view.nameText = Kit.Field(body, "", "mail", "Name").At(0, 172, 432, 46);
        view.nameText.Submitted = _ => view.RequestPasswordClick();
        view.requestButton = Kit.Button(body, "", ButtonHue.Green, view.RequestPasswordClick, size: 23, name: "Request")
            .At(0, 248, 432, 60);
        return view.Node;
    }

    protected override void OnApplyModel(WindowLoginAbstractModel model) => SetTexts();

    protected override void OnStartEvent() => FocusName();

    void SetTexts()
    {
        (Look.Title, host.Text, nameText.Placeholder.Text) =
            (Text("LB_REQUEST_PASSWORD"), Text("LB_FORGOT_INTRO"), Text("LB_ENTER_USERNAME_OR_EMAIL"));
        requestButton.SetText(Text("LB_REQUEST"));
    }

    public string GetUserName() => nameText.Text.Trim();
    public void SetUserName(string text) => nameText.Text = text.Trim();
    public void FocusName() => nameText.Focus();
    public void SetError(string text) => nameText.Error(text);
    public void StartWaiting() => nameText.Interactable = false;
    public void StopWaiting() => nameText.Interactable = true;
    public void RequestPasswordClick() => RequestPassword?.Invoke();

    [ViewSample("LoginScreen/WindowForgotPasswordRequestDialog")]
    static void Sample(Node node)
    {
        node.Get<WindowForgotPasswordRequestView>()!.SetTexts();
        node.Get<WindowForgotPasswordRequestView>()!.SetError(Text("LB_NAME_ERROR"));
    }
}
