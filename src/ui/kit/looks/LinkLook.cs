using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>Underlined words of the button on its node.</summary>
public sealed class LinkLook : Component, IText
{
    static readonly SKColor plain = Hue.Hex(0x145A76), lit = Hue.Hex(0x0E7490);
    Label? label;
    Node? line;

    public string Text
    {
        get => label?.Text ?? "";
        set
        {
            label ??= Kit.Text(Node, "", Fonts.Label, plain);
            line ??= Kit.Piece(Node, "Line", static (c, r) => c.Round(r, 0, plain), 0, "link").Node;
            label.Text = value;
            // Words without room are drawn smaller.
            line.Dock(.5f, .5f, 0, -10, Math.Min(Kit.Measure(value, Fonts.Label), Node.Width), 1.5f);
        }
    }

    protected override void OnWake()
    {
        if (Node.Get<Button>() is not { } button) return;
        button.LooksChanged -= Follow;
        button.LooksChanged += Follow;
        Follow(button);
    }

    void Follow(Selectable control)
    {
        if (label == null) return;
        var off = control.State == ControlState.Disabled;
        label.Ink = off ? Hue.InkSoft : control.State == ControlState.Normal ? plain : lit;
        // Without its line it is but a word.
        line!.Active = !off;
    }
}
