using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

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
        view.requestButton = Kit.Button(body, "", ButtonHue.Green, view.RequestPasswordClick, size: 23, name: "Request").At(0, 248, 432, 60);
        return view.Node;
    }

    protected override void OnApplyModel(WindowLoginAbstractModel model) =>
        SetTexts(Text("LB_REQUEST_PASSWORD"), Text("LB_FORGOT_INTRO"), Text("LB_ENTER_USERNAME_OR_EMAIL"), Text("LB_REQUEST"));

    protected override void OnStartEvent() => FocusName();

    void SetTexts(string title, string words, string prefilled, string request)
    {
        (Look.Title, host.Text, nameText.Placeholder.Text) = (title, words, prefilled);
        requestButton.SetText(request);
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
        node.Get<WindowForgotPasswordRequestView>()!.SetTexts("A new password", "Tell us your name or your e-mail address, and we send you a new one.", "Name or e-mail address", "Send it");
        node.Get<WindowForgotPasswordRequestView>()!.SetError("3 to 15 characters: A–Z, 0–9 or _, with a letter first");
    }
}
