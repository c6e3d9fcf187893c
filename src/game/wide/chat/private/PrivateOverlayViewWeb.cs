using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Recipes = Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

/// <summary>One talk over the room's lines: with whom, what was said, and the way back.</summary>
public class PrivateOverlayViewWeb : RectTransformPanel
{
    const float Head = 43, Side = 8;

    Still ground = null!;
    SpecIconImage playerIcon = null!;
    Label playerName = null!;
    ScrollView scroll = null!;
    AutoScrollDown autoScrollDown = null!;
    Button back = null!;

    public Button AddFriend { get; private set; } = null!;

    public static PrivateOverlayViewWeb On(Node parent)
    {
        var node = new Node("Talk", parent).Stretch(Side, 0, Side, PrivateMsgPanelViewWeb.StripHeight + 6);
        var view = node.Add<PrivateOverlayViewWeb>();
        view.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        view.ground.HitTarget = true;
        view.playerIcon = new Node("Membership", node).Place(12, 9, 26, 26).Add<SpecIconImage>();
        view.playerName = Kit.Text(node, "", Fonts.Heading, Hue.Cream, Align.Left, "Name");
        view.AddFriend = Kit.IconButton(node, "plus", ButtonHue.Green, name: "Add friend");
        view.AddFriend.Node.Dock(1, 1, -46, -5, 35, 34);
        view.back = Kit.IconButton(node, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close");
        view.back.Node.Dock(1, 1, -6, -5, 35, 34).Add<EscapeKey>();
        var window = new Node("Lines", node).Stretch(4, 4, 4, Head + 2);
        view.autoScrollDown = window.Add<AutoScrollDown>();
        view.scroll = ScrollView.On(new Node("Scroll", window).Stretch(6, 0, 12, 0));
        view.scroll.VerticalBar = Kit.Scrollbar(window, dark: true);
        node.Active = false;
        return view;
    }

    public void Init(PrivateMsgPanel panel) => back.Clicked = () => panel.Select(-1, false);

    /// <param name="x">The middle of the picture to which the talk belongs; null while that is out of sight.</param>
    public void UpdateArrow(float? x)
        => ground.Show((c, r) => Recipes.Chat.Talk(c, r, r.Left + (x - Side ?? -99)), 14, ("talk", x));

    public void SetTextPane(string name, TextPane? pane)
    {
        playerName.Text = name;
        playerIcon.ApplyMembership(Players.GetByName(name)?.Membership ?? Bingo.Membership.Membership.None);
        playerName.At(playerIcon.Node.Active ? 44 : 14, 0, playerIcon.Node.Active ? 178 : 208, Head);
        scroll.Show(pane, autoScrollDown);
    }
}
