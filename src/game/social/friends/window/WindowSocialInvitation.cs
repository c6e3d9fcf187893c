using Orb.Bingo.Share;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

public class WindowSocialInvitationModel : WindowModel;

/// <summary>Invites people who don't play yet.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowSocialInvitationController : WindowController<WindowSocialInvitationView, WindowSocialInvitationModel>
{
    [Inject] readonly IShareManager _shareManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(WindowSocialInvitationView view) => view.OnShare += Share;

    void Share()
    {
        _shareManager.Share(_localizationManager.GetTextValue("LB_SOCIAL_BINGO_SHARE_MESSAGE"),
            _localizationManager.GetTextValue("LB_SOCIAL_BINGO_SHARE_SUBJECT"), _localizationManager.GetTextValue("LB_SOCIAL_SHARE_TITLE"), []);
        View!.ShowCopied();
    }
}

public class WindowSocialInvitationView : WindowView<WindowSocialInvitationModel>
{
    public const string Template = "Friends/FriendsInvite";
    const float Width = 560;

    Node copied = null!;

    public event Action? OnShare;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowSocialInvitationView>("", Width + 48, 386);
        var body = view.Look.Content;
        Kit.Art(body, "puffin-cheer", shadow: true).At(0, 6, 160, 206);
        var info = Kit.Paragraph(body, "", Fonts.Heading.At(20), Hue.Ink, name: "Info").At(184, 0, Width - 184, 156);
        info.Upright = Upright.Middle;
        info.Localize("LB_SOCIAL_SHARE_INFO");
        Kit.Button(body, "", ButtonHue.Green, () => view.OnShare?.Invoke(), "mail", 22, "Share").At(Width / 2 - 165, 238, 330, 60)
            .Caption().Localize("LB_SOCIAL_SHARE_ALL");
        view.copied = Kit.Piece(body, "Copied", static (c, r) => c.Round(r, 20, Hue.Hex(0xDDF3D8)), 0, "copied").At(184, 162, Width - 184, 42).Node;
        Kit.Caption(view.copied, "check", "", Fonts.Label, Hue.Hex(0x0B6E2E), Align.Center, 26).Inside(8, 0, 8)
            .Localize("LB_SOCIAL_SHARE_COPIED");
        view.copied.Active = false;
        return view.Node;
    }

    protected override void OnApplyModel(WindowSocialInvitationModel model) => Look.Title = Text("LB_SOCIAL_SHARE_TITLE");

    /// <summary>Nothing else tells that the text lies on the clipboard.</summary>
    public void ShowCopied()
    {
        copied.Active = true;
        copied.Pop();
    }

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node);
}
