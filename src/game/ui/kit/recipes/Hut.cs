using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A beach hut of 232 × 470 units: the house of a room in the lobby.</summary>
public static class Hut
{
    public const float Width = 232, Height = 470;

    /// <summary>Walls and roof. With <paramref name="lit"/> the hut shines; its bulbs are a piece of their own.</summary>
    public static void Body(SKCanvas c, SKColor wall, SKColor roof, bool lit, bool locked)
    {
        const float w = 232, eave = 92, foot = 466;
        if (locked) (wall, roof) = (wall.Mix(Hue.Hex(0x6B8794), .62f), roof.Mix(Hue.Hex(0x3A5666), .6f));

        c.Shadow(Rect(-2, foot - 16, w + 4, 22), 10, 4, 14, .6f);
        if (lit) c.Glow(Rect(14, eave + 10, w - 28, foot - eave - 60), 14, 6, 28, Hue.Paper0.A(.8f));

        // Walls of upright planks, and the gable above them.
        using var front = Path($"M{w / 2} 18L{w - 12} {eave}V{foot}H12V{eave}Z");
        c.Shape(front, wall.Lighter(.20f), wall, wall.Darker(.16f));
        c.Save(); c.ClipPath(front, antialias: true);
        for (var i = 0; i < 12; i++)
        {
            c.Round(Rect(12 + i * 17.4f, 0, 1.6f, foot), 0, roof.A(.30f));
            c.Round(Rect(13.6f + i * 17.4f, 0, 1.4f, foot), 0, SKColors.White.A(.25f));
        }
        c.Restore();
        c.Round(Rect(6, foot - 10, w - 12, 12), 3, Hue.Paper100, Hue.Paper500);

        // Roof boards with a paper edge.
        using (var boards = Path($"M{w / 2} -4L{w + 6} {eave - 6}L{w - 5} {eave + 16}L{w / 2} 26L5 {eave + 16}L-6 {eave - 6}Z"))
        {
            c.Save(); c.Translate(0, 5); using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4)) using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.42f), MaskFilter = mask }) c.DrawPath(boards, p); c.Restore();
            c.Shape(boards, roof.Lighter(.20f), roof);
            c.Outline(boards, 2, roof.Darker(.35f));
        }
        using (var edge = Path($"M{w / 2} 4L{w + 1} {eave - 3}M{w / 2} 4L-1 {eave - 3}")) c.Outline(edge, 4, locked ? Hue.Hex(0xD5DEDC) : Hue.Paper100);
        c.Disc(w / 2, 58, 19, roof.Darker(.15f)); c.Disc(w / 2, 58, 16, Hue.Paper0, Hue.Paper200);
    }

    /// <summary>Lamps along both sides of the roof, every third one at its brightest; <paramref name="step"/> moves them on.</summary>
    public static void Bulbs(SKCanvas c, int step)
    {
        for (var i = -7; i <= 7; i++) Marquee.Bulb(c, Width / 2 + i * 15.6f, 15 + Math.Abs(i) * 11.9f, 4, (i + 7 + step) % 3 == 0);
    }

    /// <summary>The view through the window, under a padlock when the room can't be entered.</summary>
    public static void Window(SKCanvas c, SKRect r, string art, bool locked)
    {
        c.Shadow(r, 14, 3, 7, .4f);
        c.Round(r, 14, Hue.Paper0, Hue.Paper300);
        var glass = r.Inset(5);
        c.Save(); c.ClipRound(glass, 10);
        c.Art(art, Rect(glass.Left, glass.Top, glass.Width, glass.Width * .7f));
        if (locked) c.Round(glass, 0, Hue.Sea800.A(.62f));
        c.Restore();
        c.Rim(glass, 10, 2, Hue.Sea950.A(.35f), SKColors.White.A(.2f));
        if (locked) c.Icon("lock", glass.MidX, glass.MidY - 12, 58, shadow: true);
    }
}
