using Orb.Bingo.Client.Logger;
using Orb.Common.Util;

namespace Orb.Common.Client.gui.ugui;

/// <summary>Whole screens in one place, of which one at most is visible.</summary>
public class CardLayoutPanel : RectTransformPanel
{
    sealed record Card(string type, Node comp);

    readonly List<Card> _cards = [];
    Card? _selected;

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
}
