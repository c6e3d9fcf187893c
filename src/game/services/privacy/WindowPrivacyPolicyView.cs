using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.PrivacyPolicy;

public class WindowPrivacyPolicyView : WindowView<WindowPrivacyPolicyModel>
{
    Label description = null!;
    Button termsOfUse = null!, privacyNotice = null!, accept = null!;

    public event Action? OpenTermsOfUsePage, OpenPrivacyNoticePage, AcceptPrivacyPolicy;

    [ViewTemplate("PrivacyPolicyDialog")]
    static Node Build()
    {
        // The only way out is to accept.
        var view = Build<WindowPrivacyPolicyView>("", 520, 360, close: false);
        var body = view.Look.Content;
        Kit.Art(body, "puffin").At(-8, 0, 124, 165);
        view.description = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(130, 6, 342, 92);
        view.description.Upright = Upright.Middle;
        view.termsOfUse = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OpenTermsOfUsePage?.Invoke(), size: 17, name: "TermsOfUse").At(130, 112, 165, 44);
        view.privacyNotice = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OpenPrivacyNoticePage?.Invoke(), size: 17, name: "PrivacyNotice").At(307, 112, 165, 44);
        view.accept = Kit.Button(body, "", ButtonHue.Green, () => view.AcceptPrivacyPolicy?.Invoke(), size: 23, name: "Accept").At(56, 190, 360, 60);
        return view.Node;
    }

    protected override void OnApplyModel(WindowPrivacyPolicyModel model) =>
        SetTexts(Text("LB_PRIVACY_POLICY_RULES"), Text("LB_TERMS_OF_USE"), Text("LB_PRIVACY_NOTICE"), Text("LB_PRIVACY_POLICY_ACCEPT"));

    void SetTexts(string rules, string terms, string notice, string acceptance)
    {
        description.Text = rules;
        termsOfUse.SetText(terms);
        privacyNotice.SetText(notice);
        accept.SetText(acceptance);
    }

    [ViewSample("PrivacyPolicyDialog")]
    static void Sample(Node node) => node.Get<WindowPrivacyPolicyView>()!
        .SetTexts("Before we open the gate: please read our terms of use and how we look after your data.", "Terms of use", "Privacy notice", "Accept");
}
