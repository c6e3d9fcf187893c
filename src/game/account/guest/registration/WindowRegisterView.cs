using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.Guest.Registration;

public class WindowRegisterView : WindowView<WindowLoginAbstractModel>
{
    const float Width = 480, Top = 170;

    HostLook host = null!;
    Label or = null!;
    Button fbButton = null!, orbButton = null!, asButton = null!;

    public event Action? OnLoginWithOrbalt, OnLoginWithFacebook, OnLoginWithApple;

    [ViewTemplate("RegistrationDialog")]
    static Node Build()
    {
        var view = Build<WindowRegisterView>("", Width, 320);
        var body = view.Look.Content;
        view.host = Kit.Host(body).At(0, 0, Width - 48, HostLook.Height);
        view.fbButton = Kit.Button(body, "", ButtonHue.Blue, () => view.OnLoginWithFacebook?.Invoke(), name: "Facebook");
        view.or = Kit.Text(body, "", Fonts.Label, Hue.InkSoft, Align.Center, "Or");
        view.orbButton = Kit.Button(body, "", ButtonHue.Green, () => view.OnLoginWithOrbalt?.Invoke(), icon: "mail", size: 22,
            name: "Orbalt");
        view.asButton = Kit.Button(body, "", ButtonHue.Black, () => view.OnLoginWithApple?.Invoke(), name: "Apple");
        return view.Node;
    }

    protected override void OnApplyModel(WindowLoginAbstractModel model) => SetTexts();

    void SetTexts()
    {
        (host.Text, or.Text) = (Model?.Parameters?.Reason ?? Text("LB_PERSONALIZE_YOUR_ACCOUNT_TEXT"), Text("LB_OR"));
        orbButton.SetText(Text("LB_SIGN_UP_WITH_EMAIL"));
        fbButton.SetText(Text("LB_LOGIN_WITH_FACEBOOK"));
        asButton.SetText(Text("LB_LOGIN_WITH_APPLE"));
    }

    public void Offer(bool mayClose, bool facebook, bool apple)
    {
        Look.Title = !mayClose ? Text("LB_FINISH_REGISTRATION") : Model?.Parameters?.Title ?? Text("LB_PERSONALIZE_YOUR_ACCOUNT");
        Look.Close!.Node.Active = mayClose;
        SignInViewPhone.SetAppleStyle(asButton);
        Arrange(facebook, apple);
    }

    /// <summary>One below the other; what isn't offered takes no room.</summary>
    void Arrange(bool facebook, bool apple)
    {
        var y = Top;
        Put(orbButton.Node, 60, true);
        Put(or.Node, 18, facebook || apple);
        Put(fbButton.Node, 52, facebook);
        Put(asButton.Node, 52, apple);
        Look.Node.SizeDelta = new(Width, y + 80);

        void Put(Node node, float height, bool shown)
        {
            node.Active = shown;
            if (!shown) return;
            node.At(0, y, Width - 48, height);
            y += height + 10;
        }
    }

    [ViewSample("RegistrationDialog")]
    static void Sample(Node node)
    {
        var view = node.Get<WindowRegisterView>()!;
        view.SetTexts();
        view.Look.Title = Text("LB_PERSONALIZE_YOUR_ACCOUNT");
        view.Arrange(facebook: true, apple: true);
    }
}
