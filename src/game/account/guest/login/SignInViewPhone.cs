using Orb.Common.AppleSignIn;
using Orb.Common.Util;
using Orb.Framework.Facebook;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

public class SignInViewPhone : LoginScreenComponentViewPhone
{
    const float Width = 340;

    Button newUserButton = null!, orbButton = null!, fbButton = null!, asButton = null!, policyButton = null!;

    public Action? OnNewUser, OnOrbalt, OnFacebook, OnApple, OnPolicy, OnQuit;

    [ViewTemplate("LoginScreen/SignInView")]
    static Node Build()
    {
        var view = Build<SignInViewPhone>(Width, 380, out var stall);
        view.newUserButton = Kit.Button(stall, "", ButtonHue.Green, () => view.OnNewUser?.Invoke(), size: 23, name: "NewUser");
        view.orbButton = Kit.Button(stall, "", ButtonHue.Orange, () => view.OnOrbalt?.Invoke(), icon: "ball", name: "Orbalt");
        view.fbButton = Kit.Button(stall, "", ButtonHue.Blue, () => view.OnFacebook?.Invoke(), size: 18, name: "Facebook");
        view.asButton = Kit.Button(stall, "", ButtonHue.Black, () => view.OnApple?.Invoke(), size: 18, name: "Apple");
        view.policyButton = Kit.Link(stall, "", () => view.OnPolicy?.Invoke(), "Policy");
        Kit.IconButton(view.Node, "close", ButtonHue.Red, () => view.OnQuit?.Invoke(), round: true, fill: .56f, name: "Quit")
            .At(15, 15, 46, 46);
        return view.Node;
    }

    public override void Init()
    {
        newUserButton.Node.Active = Service<Bingo.Login.LoginConfig>().EnableOrbRegistration;
        asButton.Node.Active = Service<IAppleSignInManager>().Enabled;
        SetAppleStyle(asButton);
        fbButton.Node.Active = Service<FacebookConfig>().SignInLink != "";
        SetTexts();
    }

    /// <summary>The company allows black and white.</summary>
    public static void SetAppleStyle(Button button) => button.Node.Get<ButtonLook>()!.Colour =
        (Service<AppleSignInConfig>().AppleSignInButtonIndex == 0 ? ButtonHue.Black : ButtonHue.White) with
        {
            Text = Service<IAppleSignInManager>().ButtonColor
        };

    void SetTexts()
    {
        newUserButton.Caption().Text = Text("LB_I_NEW_USER");
        orbButton.Caption().Text = Text("LB_LOGIN_WITH_ORBALT");
        fbButton.Caption().Text = Text("LB_LOGIN_WITH_FACEBOOK");
        asButton.Caption().Text = Text("LB_LOGIN_WITH_APPLE");
        policyButton.SetText(Text("LB_TERMS_AND_PRIVACY_POLICY"));
        Arrange();
    }

    /// <summary>One below the other; what isn't offered takes no room.</summary>
    void Arrange()
    {
        var y = 62f;
        foreach (var (button, height) in new[] { (newUserButton, 60f), (orbButton, 52f), (fbButton, 52f), (asButton, 52f) })
        {
            if (!button.Node.Active) continue;
            button.At(26, y, Width - 52, height);
            y += height + (button == newUserButton ? 14 : 12);
        }
        policyButton.At(26, y, Width - 52, 32);
        SetHeight(Width, y + 52);
    }

    [ViewSample("LoginScreen/SignInView")]
    static void Sample(Node root) => root.Get<SignInViewPhone>()!.SetTexts();
}
