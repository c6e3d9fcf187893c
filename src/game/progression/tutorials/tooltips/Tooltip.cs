using System.Numerics;
using Orb.Bingo.Resource;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Factories;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.TutorialTooltip;

/// <summary>The side of the bubble that faces what it tells about.</summary>
public enum TooltipAlignment { Top = 0, Right = 1, Bottom = 2, Left = 3 }

/// <summary>A speech bubble beside something, until it is closed.</summary>
public class Tooltip : Presenter<TooltipView>
{
    /// <param name="offset">Units from the target's middle; -1 leaves it to the view, as with the size of the letters.</param>
    public Tooltip(TooltipView view, Node target, string text, TooltipAlignment alignment, float offset = -1, float fontsize = -1)
    {
        this.view = view;
        Target = target;
        TextLabel = text;
        Alignment = alignment;
        Offset = offset;
        Fontsize = fontsize;
        view.Init(this);
    }

    public Node Target { get; }
    public string TextLabel { get; }
    public TooltipAlignment Alignment { get; }
    public float Offset { get; }
    public float Fontsize { get; }

    public void Close()
    {
        if (view.Live()?.Node is { } bubble) bubble.FadeTo(0, .12).RealTime().OnComplete(bubble.Destroy);
    }
}

/// <summary>Pops up beside its target and swings gently towards it.</summary>
public class TooltipView : RectTransformPanel
{
    const float DEFAULT_OFFSET = 100, Widest = 440, Margin = 26, Lowest = 92, TailLength = 44, Swing = 7;
    public const string NO_PULSE = "no_pulse";
    const string Horizontal = "horizontal", Pulse = "pulse";

    static readonly Ease _popingCurve = Ease.OutBack;

    Label _label = null!;
    Node _arrowRect = null!;
    Animator _animator = null!;

    [ViewTemplate("Tooltip/Prefabs/TooltipBase")]
    static Node Build()
    {
        var node = new Node("Tooltip") { SizeDelta = new(Widest, Lowest) };
        var view = node.Add<TooltipView>();
        var body = Kit.Group(node, "Body");
        Kit.Piece(body, "Bubble", Guide.Bubble, 30, "guide bubble");
        view._label = Kit.Paragraph(body, "", Fonts.Strong.At(24), Hue.Ink).Inside(Margin, 12, Margin, 14);
        (view._label.Upright, view._label.Even) = (Upright.Middle, true);
        view._arrowRect = new Node("Tail", body) { SizeDelta = new(TailLength), Pivot = new(.5f, 1) };
        view._animator = node.Add<Animator>();
        view._animator.State(Pulse, .8).Move(body, new(0, Swing), Ease.InOutSine).Loop(mirrored: true);
        view._animator.State(Horizontal, .8).Move(body, new(Swing, 0), Ease.InOutSine).Loop(mirrored: true);
        view._animator.State(NO_PULSE).Move(body, default(Vector2));
        view._animator.When(Horizontal, Horizontal).When(NO_PULSE, NO_PULSE);
        return node;
    }

    public void Init(Tooltip tooltip)
    {
        if (tooltip.Fontsize > -1) _label.Style = _label.Style.At(tooltip.Fontsize);
        _label.Text = tooltip.TextLabel;
        var room = Widest - Margin * 2;
        var words = _label.PreferredSize(room);
        Node.SizeDelta = new(MathF.Min(room, words.X + 2) + Margin * 2, MathF.Max(words.Y + 40, Lowest));
        Place(tooltip.Target, tooltip.Alignment, tooltip.Offset > -1 ? tooltip.Offset : DEFAULT_OFFSET);
        Node.Scale = new(.7f);
        Node.ScaleXTo(1, .46).Ease(_popingCurve);
        Node.ScaleYTo(1, .44).Ease(_popingCurve);
    }

    public void SetTrigger(string trigger) => _animator.Trigger(trigger);

    void Place(Node target, TooltipAlignment alignment, float offset)
    {
        // From the bubble towards its target, with the y-axis upwards.
        var (towards, turn, paper) = alignment switch
        {
            TooltipAlignment.Top => (Vector2.UnitY, 180, Hue.Paper0),
            TooltipAlignment.Right => (Vector2.UnitX, 90, Hue.Paper0),
            TooltipAlignment.Left => (-Vector2.UnitX, -90, Hue.Paper0),
            _ => (-Vector2.UnitY, 0, Hue.Paper200),
        };
        Node.Pivot = _arrowRect.AnchorMin = _arrowRect.AnchorMax = (Vector2.One + towards) / 2;
        (_arrowRect.AnchoredPosition, _arrowRect.Rotation) = (default, turn);
        Kit.Piece(_arrowRect, "Shape", (c, r) => Guide.Tail(c, r, paper), 30, ("guide tail", paper));
        var middle = target.ToWorld(target.Rect.Center);
        Node.LocalPosition = (Node.Parent?.ToLocal(middle) ?? middle) - towards * offset;
        if (towards.X != 0) SetTrigger(Horizontal);
    }

    [ViewSample("Tooltip/Prefabs/TooltipBase")]
    static void Sample(Node view)
    {
        var parent = view.Parent!;
        Show(view, TooltipAlignment.Top, 639, 100, "LB_CARDS_LAYOUT_TUTORIAL_TIP_1", 28);
        Show(Another(), TooltipAlignment.Bottom, 639, 620, "LB_TUTORIAL_TOOLTIP_WELCOME_MESSAGE");
        Show(Another(), TooltipAlignment.Left, 60, 350, "LB_CARDS_LAYOUT_TUTORIAL_TIP_2");
        Show(Another(), TooltipAlignment.Right, 1220, 350, "LB_CARDS_LAYOUT_TUTORIAL_TIP_2");

        Node Another() => Templates.Build("Tooltip/Prefabs/TooltipBase", parent)!;
        void Show(Node node, TooltipAlignment side, float x, float y, string text, float size = -1) => _ = new Tooltip(
            node.Get<TooltipView>()!, Kit.IconButton(parent, "layout").At(x, y, 56, 56).Node, Text(text), side, fontsize: size);
    }
}

public class TooltipFactory(Container container, IBingoResourceManager resources) : Factory(container)
{
    public TooltipView CreateBaseTooltip(Node parent)
        => CreateObject<TooltipView>(resources.GetPrefabPath("Tooltip/Prefabs/TooltipBase")!, parent);
}
