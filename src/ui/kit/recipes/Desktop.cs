using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Surfaces of the presentation for large screens, 1600 × 900: what the phone's has no use for.</summary>
public static class Desktop
{
    /// <summary>Plain teal with faint discs, behind the whole game.</summary>
    public static void Backdrop(SKCanvas c)
    {
        using (var ground = Fill(new SKRect(0, 0, 1600, 900), Hue.Hex(0x2A93AD), Hue.Hex(0x19708C), Hue.Hex(0x0F4A64)))
            c.DrawPaint(ground);
        using (var glow = Radial(520, 420, 780, [Hue.Hex(0x7FE0DC).A(.45f), Hue.Hex(0x7FE0DC).A(0)])) c.DrawPaint(glow);
        var random = new Random(9);
        for (var i = 0; i < 60; i++)
            c.Disc(random.Next(1600), random.Next(900), 8 + random.Next(38),
                (i % 3 == 0 ? Hue.SunLight : Hue.Paper0).A(.05f + random.NextSingle() * .07f));
    }

    /// <summary>A button of the header that opens a menu: gold while the menu hangs from it, with an arrow on its right.</summary>
    public static void Entry(SKCanvas c, SKRect r, bool open, bool hover = false)
    {
        if (open) c.Round(r, 11, Hue.SunLight, Hue.Hex(0xFFAE34));
        else Header.Place(c, r, hover);
        Arrow(c, r.Right - 19, r.MidY, open, open ? ButtonHue.Orange.Text : Hue.Cream);
    }

    /// <summary>The small golden disc at the player's portrait; it opens his menu.</summary>
    public static void Opener(SKCanvas c, SKRect r, bool open)
    {
        c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.Sea950);
        c.Disc(r.MidX, r.MidY, r.Width / 2 - 2, Hue.SunLight, Hue.Sun);
        Arrow(c, r.MidX, r.MidY, open, ButtonHue.Orange.Text, 4, 3);
    }

    public static void Arrow(SKCanvas c, float x, float y, bool up, SKColor ink, float size = 6, float width = 3.6f)
    {
        var tip = up ? -size / 2 : size / 2;
        using var path = Path($"M{x - size} {y - tip}L{x} {y + tip}L{x + size} {y - tip}");
        c.Outline(path, width, ink);
    }

    /// <summary>The ground of a running promotion in the header.</summary>
    public static void Offer(SKCanvas c, SKRect r)
    {
        var top = new SKRect(r.Left, r.Top, r.Right, r.Bottom - 3);
        c.Round(r, 11, Hue.Hex(0x741013));
        c.Round(top, 11, Hue.Hex(0xC5342E), Hue.Hex(0x9C1B1C));
        c.Rim(top, 11, 1.5f, SKColors.White.A(.5f), SKColors.White.A(.05f));
    }

    /// <summary>A menu that hangs from the header; its tip points at the button that opened it, 14 units above it.</summary>
    public static void Drop(SKCanvas c, SKRect r, float tip)
    {
        c.Shadow(r, 18, 10, 24, .6f);
        using var arrow = Path($"M{tip - 17} {r.Top + 4}L{tip} {r.Top - 14}L{tip + 17} {r.Top + 4}Z");
        c.Outline(arrow, 6, Hue.Sea600);
        c.Round(r, 18, Hue.Sea600, Hue.Sea800);
        c.Rim(r, 18, 1.5f, SKColors.White.A(.45f), SKColors.White.A(.06f));
        c.Round(r.Inset(4), 14, Hue.Paper0, Hue.Paper100, Hue.Paper200);
        c.Shape(arrow, Hue.Paper0);
    }

    /// <summary>The same beside a line of such a menu; its tip leaves the middle of its left side.</summary>
    public static void SideDrop(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 16, 8, 20, .6f);
        using var arrow = Path($"M{r.Left + 4} {r.MidY - 14}L{r.Left - 13} {r.MidY}L{r.Left + 4} {r.MidY + 14}Z");
        c.Outline(arrow, 6, Hue.Sea600);
        c.Round(r, 16, Hue.Sea600, Hue.Sea800);
        c.Round(r.Inset(4), 12, Hue.Paper0, Hue.Paper100);
        c.Shape(arrow, Hue.Paper0);
    }

    /// <summary>The ground of a line in a menu.</summary>
    public static void MenuRow(SKCanvas c, SKRect r, bool lit)
    {
        if (lit) c.Round(r.Inset(0, 3), 10, Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55));
    }

    /// <summary>The dark head of a section in a menu.</summary>
    public static void MenuHead(SKCanvas c, SKRect r, bool lit)
        => c.Round(r, 11, lit ? Hue.Sea600.Lighter(.12f) : Hue.Sea600, lit ? Hue.Sea700.Lighter(.12f) : Hue.Sea700);

    /// <summary>A row of the table of players.</summary>
    public static void Seat(SKCanvas c, SKRect r, bool own)
    {
        c.Round(r, 9, own ? [Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55)] : [Hue.Sea700.A(.8f), Hue.Sea700.A(.55f)]);
        if (own) c.Rim(r, 9, 2, Hue.Brass);
    }

    /// <summary>A small plate for a number in that table, in the colour of the player's coins.</summary>
    public static void Plate(SKCanvas c, SKRect r, SKColor tone)
    {
        c.Round(r, 7, tone.Lighter(.45f), tone);
        c.Rim(r, 7, 1.2f, SKColors.White.A(.8f), Hue.Sea950.A(.18f));
    }

    /// <summary>Sunk, dark, for strips and gains on paper.</summary>
    public static void Band(SKCanvas c, SKRect r, float radius)
    {
        c.Round(r, radius, Hue.Sea700, Hue.Sea900);
        c.Rim(r, radius, 1.5f, Hue.Sea400.A(.65f), Hue.Sea400.A(.1f));
    }
}
