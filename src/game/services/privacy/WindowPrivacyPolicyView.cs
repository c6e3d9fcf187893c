using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.PrivacyPolicy;

public class WindowPrivacyPolicyView : WindowView<WindowPrivacyPolicyModel>
{
    HostLook host = null!;
    Button termsOfUse = null!, privacyNotice = null!, accept = null!;

    public event Action? OpenTermsOfUsePage, OpenPrivacyNoticePage, AcceptPrivacyPolicy;

    [ViewTemplate("PrivacyPolicyDialog")]
    static Node Build()
    {
        // The only way out is to accept.
        var view = Build<WindowPrivacyPolicyView>("", 520, 392, close: false);
        // The first thing that a player sees leaves room for the game's name.
        view.Look.Node.AnchoredPosition = new(0, -120);
        var body = view.Look.Content;
        view.host = Kit.Host(body).At(0, 0, 472, HostLook.Height);
        view.termsOfUse = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OpenTermsOfUsePage?.Invoke(), size: 17, name: "TermsOfUse")
            .At(0, 172, 230, 46);
        view.privacyNotice =
            Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OpenPrivacyNoticePage?.Invoke(), size: 17, name: "PrivacyNotice")
                .At(242, 172, 230, 46);
        view.accept = Kit.Button(body, "", ButtonHue.Green, () => view.AcceptPrivacyPolicy?.Invoke(), size: 23, name: "Accept")
            .At(0, 234, 472, 62);
        return view.Node;
    }

    protected override void OnApplyModel(WindowPrivacyPolicyModel model) => SetTexts();

    void SetTexts()
    {
        (Look.Title, host.Text) = (Text("LB_PRIVACY_POLICY_TITLE"), Text("LB_PRIVACY_POLICY_RULES"));
        termsOfUse.SetText(Text("LB_TERMS_OF_USE"));
        privacyNotice.SetText(Text("LB_PRIVACY_NOTICE"));
        accept.SetText(Text("LB_PRIVACY_POLICY_ACCEPT"));
    }

    [ViewSample("PrivacyPolicyDialog")]
    static void Sample(Node node) => node.Get<WindowPrivacyPolicyView>()!.SetTexts();
}
