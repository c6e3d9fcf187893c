using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>All rooms of one price in the wide lobby: a hut's gable end as head, its rooms on paper below. Each row draws its part.</summary>
public static class RoomBlock
{
    public const float Head = 76, Foot = 35, SmallFoot = 9;
    const float Radius = 16, Rim = 2, Plank = 19;

    /// <summary>Rows reach a little into the next one: at odd scales no gap may show between them.</summary>
    public const float Overlap = 1;

    public static void Top(SKCanvas c, SKRect r, HutTheme theme, bool locked)
    {
        var (wall, roof) = Colours(theme, locked);
        c.Save();
        c.ClipRect(new(r.Left - 20, r.Top - 20, r.Right + 20, r.Bottom + Overlap));
        r.Bottom += Radius * 2;
        c.Shadow(r, Radius, 4, 9, .35f);
        c.Round(r, Radius, roof.Lighter(.08f));
        c.ClipRound(r.Inset(Rim), Radius - Rim);
        var head = new SKRect(r.Left, r.Top, r.Right, r.Top + Head - 2);
        c.Round(head, 0, wall.Lighter(.18f), wall.Darker(.06f));
        for (var x = head.Left + Plank - 1; x < head.Right; x += Plank)
        {
            c.Round(Brush.Rect(x, head.Top, 1.6f, head.Height), 0, roof.A(.28f));
            c.Round(Brush.Rect(x + 1.6f, head.Top, 1.4f, head.Height), 0, SKColors.White.A(.22f));
        }
        c.Round(new SKRect(r.Left, head.Bottom, r.Right, head.Bottom + 2 + Overlap), 0, Hue.Paper0);
        c.Restore();
    }

    public static void Middle(SKCanvas c, SKRect r, HutTheme theme, bool locked)
    {
        var (_, roof) = Colours(theme, locked);
        r.Bottom += Overlap;
        c.Round(r, 0, roof.Lighter(.04f));
        c.Round(r.Inset(Rim, 0), 0, Hue.Paper0);
    }

    /// <param name="height">Without the gap to the next block.</param>
    public static void Bottom(SKCanvas c, SKRect r, float height, HutTheme theme, bool locked)
    {
        var (_, roof) = Colours(theme, locked);
        c.Save();
        c.ClipRect(new(r.Left - 20, r.Top, r.Right + 20, r.Bottom + 20));
        r = new(r.Left, r.Top - Radius * 2, r.Right, r.Top + height);
        // No corner begins above the foot, where the last room has straight edges.
        var radius = Math.Min(Radius, height);
        c.Shadow(r, radius, 4, 9, .35f);
        c.Round(r, radius, roof.Lighter(.04f));
        c.Round(r.Inset(Rim), radius - Rim, Hue.Paper0);
        c.Restore();
    }

    static (SKColor Wall, SKColor Roof) Colours(HutTheme theme, bool locked) =>
        locked ? (theme.Wall.Mix(Hue.Hex(0x6B8794), .62f), theme.Roof.Mix(Hue.Hex(0x3A5666), .6f)) : (theme.Wall, theme.Roof);

    /// <summary>What one sees through the hut's window.</summary>
    public static void Window(SKCanvas c, SKRect r, string art, bool locked)
    {
        c.Shadow(r, 10, 2, 5, .4f);
        c.Round(r, 10, Hue.Paper0, Hue.Paper300);
        c.Save();
        c.ClipRound(r.Inset(3.5f), 7);
        c.Art(art, Brush.Rect(r.Left + 3.5f, r.Top + 1, r.Width - 7, r.Height - 4));
        if (locked) c.Round(r, 0, Hue.Sea800.A(.6f));
        c.Restore();
    }

    /// <summary>The fullest jackpot of super bingo: a medallion whose ring fills.</summary>
    public static void Medal(SKCanvas c, SKRect r, bool hover)
    {
        var radius = r.Width / 2;
        c.Glow(r, radius, 2, 26, Hue.Sun.A(hover ? 1 : .75f));
        c.Shadow(r, radius, 7, 14, .5f);
        c.Disc(r.MidX, r.MidY, radius, Hue.SunLight, Hue.Brass);
        c.Disc(r.MidX, r.MidY, radius - 3.5f, Hue.Sea700, Hue.Sea950);
        c.Arc(r.Inset(11), 0, 360, 10, Hue.Sea950);
    }

    /// <param name="percent">Of the ring, from the top.</param>
    public static void Ring(SKCanvas c, SKRect r, int percent)
    {
        if (percent <= 0) return;
        c.Arc(r.Inset(11), -90, percent * 3.6f, 7.5f, Hue.Brass);
        c.Arc(r.Inset(11), -90, percent * 3.6f, 5, Hue.SunLight);
    }
}
