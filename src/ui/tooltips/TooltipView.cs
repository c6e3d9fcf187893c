using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Client.gui.view;

/// <summary>A note above what it explains.</summary>
public class TooltipView : RectTransformPanel
{
    const float ARROW_SIZE = 5, Widest = 280, Margin = 14, Tip = 10;

    Label text = null!;
    Still note = null!;

    [ViewTemplate("overlays/tooltip")]
    static Node Build()
    {
        var node = new Node("Tooltip");
        var view = node.Add<TooltipView>();
        // Whatever cuts, covers or fades the target leaves the note alone.
        node.Add<Canvas>().Sort(WindowLayer.Tooltip, 0);
        node.Add<CanvasGroup>().IgnoreParents = true;
        view.note = Kit.Piece(node, "Note", static (c, r) => Controls.Tooltip(c, r, r.MidX), 18);
        view.text = Kit.Paragraph(view.note.Node, "", Fonts.Label, Hue.Ink).Inside(Margin, Margin, Margin, Margin);
        view.note.Unclipped = view.text.Unclipped = true;
        view.Point(0, up: false);
        return node;
    }

    public static TooltipView Create() => Build().Get<TooltipView>()!;

    public void SetText(string value)
    {
        text.Text = value;
        var width = MathF.Min(Widest - Margin * 2, text.PreferredSize().X + 1);
        Node.Size = new(width + Margin * 2, text.PreferredSize(width).Y + Margin * 2 + Tip - 6);
    }

    /// <summary>Above the target, or below it at the upper edge of the screen; never over the edges at the sides.</summary>
    public void Show(Node target)
    {
        Node.SetParent(target);
        var (rect, half) = (target.Rect, Node.Size.Y / 2 + ARROW_SIZE);
        Node.LocalPosition = new(rect.Center.X, rect.Top + half);
        var (box, screen) = (Node.WorldBounds, World.Current.Screen);
        var up = box.Top > screen.Y;
        var shift = (MathF.Max(0, -box.Left) - MathF.Max(0, box.Right - screen.X)) / Node.WorldScale.X;
        Node.LocalPosition = new(rect.Center.X + shift, up ? rect.Bottom - half : rect.Top + half);
        Point(-shift, up);
    }

    void Point(float fromMiddle, bool up)
    {
        note.Show((c, r) => Controls.Tooltip(c, r, r.MidX + fromMiddle, up), 18);
        note.Inside(top: up ? Tip : 0, bottom: up ? 0 : Tip);
    }

    public void Hide() => Node.Remove();

    [ViewSample("overlays/tooltip")]
    static void Sample(Node node) => node.Get<TooltipView>()!.SetText("Buys the same number of cards at the start of every round.");
}
