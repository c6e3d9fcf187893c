using System.Numerics;
using Orb.Bingo.Layout;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Client.content;

/// <summary>The wide pane, always 1600 × 900 units. Two layers lie above the screens: one that belongs to the game, one for open menus.</summary>
public class ContentPaneWebView : ContentPaneView
{
    public const int Width = 1600, Height = 900;

    /// <summary>What is shared with phones is made for a screen of this size.</summary>
    public const int PhoneWidth = 1334, PhoneHeight = 750;

    /// <summary>Over all screens, and yet below the header and all windows.</summary>
    public Node HomePanel { get; private set; } = null!;

    public RectTransformPanel OverlayPanel { get; set; } = null!;
    public RectTransformPanel MenuPanel { get; set; } = null!;

    public static ContentPaneWebView Create() => Create<ContentPaneWebView>();

    public override void Init()
    {
        base.Init();
        ScaledBox.On(Node, Width, Height);
        // In a window of another shape nothing reaches into the bars beside it.
        Node.Add<ClipBox>();
        Kit.WideBackdrop(Node);
        HomePanel = Layer("home");
        ScaledBox.On(HomePanel, PhoneWidth, PhoneHeight);
        OverlayPanel = Above("overlay_panel", 2000);
        OverlayPanel.Node.OffsetMax = new Vector2(0, -40);
        MenuPanel = Above("menu_panel", 1100);
    }

    /// <summary>A layer that stands out of the tree's order. The pointer passes through where nothing lies on it.</summary>
    RectTransformPanel Above(string name, int order)
    {
        var panel = Layer(name).Add<RectTransformPanel>();
        panel.Node.Add<Canvas>().Sort("Default", order);
        panel.Node.Add<OverrideSortingBugFixer>();
        return panel;
    }

    Node? liveStream;

    public override void SetLiveStreamFrame(Node frame)
    {
        base.SetLiveStreamFrame(frame);
        liveStream = frame;
    }

    /// <summary>At the feet of the host, who looks over it: beside the cards, or beside the lists of rooms.</summary>
    /// <param name="besideCards">The layer in the round's screen, if that is in sight.</param>
    public void PlaceLiveStream(Node? besideCards)
    {
        if (liveStream == null) return;
        (besideCards ?? Node).AddChild(liveStream);
        var (place, width) = besideCards != null ? (new Vector2(1029, -712), 208f) : (new Vector2(1262, -690), 322f);
        liveStream.Size = new(width, width * liveStream.Height / liveStream.Width);
        liveStream.AnchoredPosition = place;
    }

    public void AddMenuPopup(RectTransformPanel panel) => MenuPanel.Node.AddChild(panel);
    public void AddMenuPopup(Node panel) => MenuPanel.Node.AddChild(panel);
    public void AddOverlayPopup(RectTransformPanel panel) => OverlayPanel.Node.AddChild(panel);
    public void SetOverlayPanelVisible(bool visible) => OverlayPanel.Node.Active = visible;
}
