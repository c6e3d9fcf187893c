using System.Numerics;
using Orb.Bingo.Client.Logger;
using Orb.Common.Client.data;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Client.gui.ugui;

/// <summary>Whole screens in one place, of which one at most is visible.</summary>
public class CardLayoutPanel : RectTransformPanel
{
    sealed record Card(string type, Node comp);

    readonly List<Card> _cards = [];
    Card? _selected;
    Node? _fullscreenBackground;

    public static CardLayoutPanel Create()
    {
        var node = new Node(nameof(CardLayoutPanel));
        var panel = node.Add<CardLayoutPanel>();
        Env.GetMainCanvasRectTransform().AddChildAndReset(node, AnchorVertical.Stretch, AnchorHorizontal.Stretch);
        return panel;
    }

    public string? GetVisibleScreenType() => _selected?.type;

    /// <summary>The first one is shown; a later one stays hidden until it is asked for.</summary>
    public void AddPanel(Node p, string type, Node? parent = null)
    {
        if (_cards.Exists(c => c.comp == p)) return;
        var card = new Card(type, p);
        _cards.Add(card);
        (parent ?? Node).AddChildAndReset(p, AnchorVertical.Stretch, AnchorHorizontal.Stretch);
        if (_selected != null) p.Active = false;
        else _selected = card;
    }

    /// <summary>False when there is no such screen.</summary>
    public bool ShowPanel(string type)
    {
        OrbLog.Log(OrbLogType.Ui, LogLevel.Info, "showScreen: {0}", type);
        if (_selected?.type == type) return true;
        if (_cards.FindLast(c => c.type == type) is not { } card) return false;
        TryHideActivePanel();
        _selected = card;
        card.comp.Active = true;
        return true;
    }

    public void TryHideActivePanel()
    {
        if (_selected != null) _selected.comp.Active = false;
        _selected = null;
    }

    /// <summary>Keeps the shape of the reference resolution in a screen of any shape, with a frame around it.</summary>
    public void SetFullScreen(bool fullScreen)
    {
        if (fullScreen)
        {
            if (!_fullscreenBackground.Exists())
            {
                _fullscreenBackground = Env.GetPrefab<Canvas>("fullscreen_background")!
                    .Sort("Default", DefaultValues.LAYER_FULLSCREEN_FRAME).Node;
                Node.AddChild(_fullscreenBackground);
            }
            var reference = Env.GetClient().parentBehaviour.MyCanvasScaler.ReferenceResolution;
            var fitter = Node.GetOrAdd<AspectFit>();
            (fitter.Enabled, fitter.Ratio, fitter.Mode) = (true, reference.X / reference.Y, AspectMode.InsideParent);
            return;
        }
        _fullscreenBackground?.Destroy();
        _fullscreenBackground = null;
        if (Node.Get<AspectFit>() is { } former) former.Enabled = false;
        Node.Pivot = new(.5f);
        Node.Stretch();
    }

    /// <summary>Covers what lies beside the screens.</summary>
    [ViewTemplate("fullscreen_background")]
    static Node BuildFrame()
    {
        var node = new Node("fullscreen_background").Stretch();
        node.Add<Canvas>();
        foreach (var side in new Vector2[] { new(0, .5f), new(1, .5f), new(.5f, 0), new(.5f, 1) })
        {
            var bar = Kit.Piece(node, "Bar", static (c, _) => c.DrawColor(Hue.Sea950), key: "frame");
            (bar.Solid, bar.HitTarget) = (true, true);
            // Its inner edge lies on the panel's outer one, and it reaches beyond any screen.
            bar.Node.Dock(side.X, side.Y, 0, 0, 3000, 3000).Pivot = Vector2.One - side;
        }
        return node;
    }
}
