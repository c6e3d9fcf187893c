using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A count on the corner of something, as wide as it needs to be. Nothing is to be seen while there is nothing to tell.</summary>
public sealed class BadgeLook : Graphic
{
    string text = "";
    SKColor colour = Hue.Danger;

    public BadgeLook() => Kept = true;
    public SKColor Colour { get => colour; set => Set(ref colour, value); }

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            Node.Size = new(Controls.BadgeWidth(text), 22);
            Repaint();
        }
    }

    public int Count { set => Text = value <= 0 ? "" : value > 99 ? "99+" : value.ToString(); }

    protected override float Bleed => 6;
    protected override object? PictureKey => (text, colour);
    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (text != "") Controls.Badge(canvas, size.Width / 2, size.Height / 2, text, colour);
    }
}
