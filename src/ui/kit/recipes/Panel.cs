using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Surfaces: the window with its awning, paper and sea panels, the enamel sign.</summary>
public static class Panel
{
    /// <summary>The awning: the mark of the game. Stripes of about 26 units with round ends, on a soft shadow.</summary>
    public static void Awning(SKCanvas c, float x, float y, float width, float height, float stripe = 26, SKColor? color = null,
        float alpha = 1, float drop = 0)
    {
        var count = Math.Max(3, (int)MathF.Round(width / stripe) | 1);
        float w = width / count;
        if (drop == 0) drop = w / 2;
        using var whole = Trace(p =>
        {
            for (var i = 0; i < count; i++)
                using (var slat = Slat(x + i * w, y, w, height, drop))
                    p.AddPath(slat);
        });
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3))
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.4f * alpha), MaskFilter = mask })
        {
            c.Save();
            c.Translate(0, 4);
            c.DrawPath(whole, p);
            c.Restore();
        }
        var tone = color ?? Hue.Coral;
        for (var i = 0; i < count; i++)
        {
            using var slat = Slat(x + i * w, y, w, height, drop);
            if (i % 2 == 0) c.Shape(slat, tone.Lighter(.16f), tone, tone.Darker(.12f));
            else c.Shape(slat, Hue.Paper0, Hue.Paper100, Hue.Paper300);
        }
        c.Round(Rect(x, y, width, 3), 0, SKColors.White.A(.35f * alpha));
    }

    static SKPath Slat(float x, float y, float w, float height, float drop) =>
        Path($"M{x:0.##} {y}H{x + w:0.##}V{y + height - drop:0.##}A{w / 2:0.###} {drop:0.##} 0 0 1 {x:0.##} {y + height - drop:0.##}Z");

    /// <summary>A dark enamel plate with a sun rim and two bolts. Carries titles and prices.</summary>
    public static void Sign(SKCanvas c, SKRect r, float radius = 14, bool bolts = true)
    {
        c.Shadow(r, radius, 4, 8, .45f);
        c.Round(r, radius, Hue.SunLight, Hue.Brass);
        c.Round(r.Inset(3), radius - 3, Hue.Sea700, Hue.Sea900);
        c.Rim(r.Inset(3), radius - 3, 1.5f, SKColors.White.A(.35f), SKColors.White.A(0));
        if (!bolts) return;
        foreach (var x in new[] { r.Left + 15, r.Right - 15 }) c.Disc(x, r.MidY, 3.2f, Hue.SunLight, Hue.Hex(0xB87010));
    }

    /// <summary>Paper in a sea frame under an awning. Returns the paper.</summary>
    public static SKRect Stall(SKCanvas c, SKRect r, float awning = 44, float stripe = 28, float drop = 8, float blur = 18)
    {
        c.Shadow(r, Unit.RadiusL, drop, blur, .5f);
        c.Round(r, Unit.RadiusL, Hue.Sea600, Hue.Sea800);
        c.Rim(r, Unit.RadiusL, 1.5f, SKColors.White.A(.45f), SKColors.White.A(.06f));
        var paper = r.Inset(6);
        c.Round(paper, Unit.RadiusL - 6, Hue.Paper0, Hue.Paper100, Hue.Paper200);
        c.Save();
        c.ClipRound(paper, Unit.RadiusL - 6);
        Awning(c, paper.Left - 4, paper.Top, paper.Width + 8, awning, stripe);
        c.Restore();
        return paper;
    }

    /// <summary>A sheet of paper for lists and values inside a window or on the sea.</summary>
    public static void Paper(SKCanvas c, SKRect r, float radius = Unit.RadiusM, bool shadow = true)
    {
        if (shadow) c.Shadow(r, radius, 3, 7, .32f);
        c.Round(r, radius, Hue.Paper0, Hue.Paper100);
        c.Rim(r, radius, 1.5f, Hue.Paper300.A(.55f), Hue.Paper300);
    }

    /// <summary>A dark panel over scenery: chat, header, prize strip.</summary>
    public static void Sea(SKCanvas c, SKRect r, float radius = Unit.RadiusM, float alpha = .92f)
    {
        c.Shadow(r, radius, 4, 10, .35f);
        c.Round(r, radius, Hue.Sea800.A(alpha), Hue.Sea900.A(alpha));
        c.Rim(r, radius, 1.5f, Hue.Sea400.A(.55f), Hue.Sea400.A(.10f));
    }

    /// <summary>A row of a list on paper or, dark, on the sea.</summary>
    public static void Row(SKCanvas c, SKRect r, bool even, bool dark = false, bool own = false)
    {
        if (own)
        {
            c.Shadow(r, 12, 2, 5, .25f);
            c.Round(r, 12, Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55));
            c.Rim(r, 12, 2.5f, Hue.Brass);
        }
        else c.Round(r, 12, dark ? Hue.Sea700.A(even ? .75f : .40f) : even ? Hue.Paper200.A(.8f) : Hue.Paper100);
    }

    /// <summary>A sunk field: tubes, bars, inputs on dark panels.</summary>
    public static void Well(SKCanvas c, SKRect r, float radius, SKColor? color = null)
    {
        c.Round(r, radius, color ?? Hue.Sea950);
        c.Rim(r, radius, 1.5f, Hue.Sea950, Hue.Sea400.A(.35f));
    }
}
