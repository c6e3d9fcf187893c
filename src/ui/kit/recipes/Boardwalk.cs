using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>What a field of the board does with whoever lands on it.</summary>
public enum FieldTone { Empty, Power, Throw, Forward, Back }

/// <summary>The board game: a boardwalk that winds over the beach to a round pier head with the prize.</summary>
public static class Boardwalk
{
    /// <summary>The width of the way for which the measures below are meant.</summary>
    const float Width = 92;

    static readonly SKColor edge = Hue.Hex(0x4A2A1C), beam = Hue.Hex(0xF4C592), groove = Hue.Hex(0x9A6038),
        plank = Hue.Hex(0xDDA26C),
        gap = Hue.Hex(0x8B5539), sea = Hue.Hex(0x3F9FDB), pink = Hue.Hex(0xF07DB4), green = Hue.Hex(0x3DB87A);

    // ---- the beach

    /// <summary>The whole screen: sand, foam, and water that deepens towards the upper right.</summary>
    public static void Beach(SKCanvas c)
    {
        c.Round(Rect(0, 0, 1334, 750), 0, Hue.Hex(0xFFE9BC), Hue.Hex(0xF8D59A), Hue.Hex(0xEDBF7E));
        var random = new Random(3);
        for (var i = 0; i < 260; i++)
            c.Disc(random.Next(1334), random.Next(100, 750), .8f + random.NextSingle() * 1.6f,
                (i % 2 == 0 ? Hue.Hex(0xC98F4C) : Hue.Paper0).A(.35f));
        for (var i = 0; i < 26; i++)
        {
            using var dune = Path($"M{random.Next(1334)} {random.Next(150, 750)}q22 -9 44 0t44 0");
            c.Outline(dune, 2, Hue.Hex(0xD9A35C).A(.35f));
        }
        Water(c, random);
        Stage.Beams(c, 1178, 604, 190, 18, Hue.Hex(0xFFF8DC).A(.7f));
        Holiday(c);
    }

    static void Water(SKCanvas c, Random random)
    {
        using var shore = Path("M-80 -80H1414V520C1280 470 1190 400 1090 376C960 346 900 250 760 196"
            + "C620 146 520 168 400 128C260 82 120 128 -80 92Z");
        c.Outline(shore, 78, Hue.Hex(0xD9A765).A(.42f));
        c.Outline(shore, 44, Hue.Hex(0xE9F7F0).A(.55f));
        SKColor[] depths = [Hue.Hex(0x136F94), Hue.Hex(0x2399B5), Hue.Hex(0x55C9CC), Hue.Hex(0x9BEBDD)];
        using (var shader = SKShader.CreateLinearGradient(new(1334, -40), new(760, 420), depths, [0, .45f, .8f, 1],
            SKShaderTileMode.Clamp))
        using (var water = new SKPaint { IsAntialias = true, Shader = shader })
            c.DrawPath(shore, water);
        c.Save();
        c.ClipPath(shore, antialias: true);
        c.Outline(shore, 52, SKColors.White.A(.16f));
        c.Outline(shore, 26, SKColors.White.A(.22f));
        for (var i = 0; i < 90; i++)
        {
            float x = random.Next(-20, 1334), y = random.Next(0, 480), w = 16 + random.Next(22);
            using var ripple = Path($"M{x} {y}q{w / 4} -5 {w / 2} 0t{w / 2} 0");
            c.Outline(ripple, 2, SKColors.White.A(.12f + random.NextSingle() * .2f));
        }
        c.Restore();
        c.Outline(shore, 8, SKColors.White.A(.96f));
    }

    /// <summary>Holidaymakers' things, wherever the way leaves room.</summary>
    static void Holiday(SKCanvas c)
    {
        Recipes.Beach.Ring(c, 470, 92, 18, Hue.Coral);
        Recipes.Beach.Ring(c, 1010, 150, 17, sea);
        Recipes.Beach.Board(c, 846, 134, 64, Hue.Sun, .8f);
        Recipes.Beach.Ring(c, 300, 74, 15, Hue.Sun);

        Recipes.Beach.Palm(c, 46, 206, 62, 12);
        Recipes.Beach.Towel(c, 34, 330, 12, pink);
        Recipes.Beach.Palm(c, 36, 470, 58, 40);
        Recipes.Beach.Towel(c, 300, 346, 74, sea);
        Recipes.Beach.Umbrella(c, 246, 350, 36, Hue.Coral, .2f);
        Recipes.Beach.Ball(c, 388, 378, 13);
        Recipes.Beach.Umbrella(c, 764, 372, 34, sea, .1f);
        Recipes.Beach.Towel(c, 826, 376, 96, Hue.Sun);
        Recipes.Beach.Towel(c, 714, 360, 12, Hue.Coral, .8f);
        Recipes.Beach.Towel(c, 96, 556, 80, green);
        Recipes.Beach.Umbrella(c, 158, 560, 36, Hue.Sun, .4f);
        Recipes.Beach.Castle(c, 278, 552, .82f);
        Recipes.Beach.Towel(c, 372, 566, 100, pink);
        Recipes.Beach.Umbrella(c, 440, 558, 34, pink, .3f);
        Recipes.Beach.Ball(c, 506, 574, 14);
        Recipes.Beach.Palm(c, 592, 556, 46, 70);
        Recipes.Beach.Towel(c, 664, 562, 84, sea, .9f);
        Recipes.Beach.Umbrella(c, 1052, 436, 38, green, .5f);
        Recipes.Beach.Towel(c, 1106, 462, 24, Hue.Coral);
        Recipes.Beach.Board(c, 1040, 690, 22, sea);
        Recipes.Beach.Palm(c, 1296, 690, 64, 20);
        Recipes.Beach.Palm(c, 1306, 566, 44, 55);
        c.Save();
        c.Translate(1180, 452);
        Portrait.Starfish(c, 13);
        c.Restore();
        c.Icon("collection", 1068, 566, 26, shadow: true);
        c.Icon("collection", 240, 214, 24, shadow: true);
    }

    /// <summary>The smaller beach of the panel beside the cards, in its frame.</summary>
    public static void Cove(SKCanvas c, SKRect frame)
    {
        c.Round(frame.Inset(-1), 18, Hue.SunLight, Hue.Brass);
        var r = frame.Inset(2);
        c.Save();
        c.ClipRound(r, 16);
        c.Round(r, 0, Hue.Hex(0xFFE9BC), Hue.Hex(0xF3CB8D));
        using (var water = Path(
            $"M{r.Left - 40} {r.Top - 40}H{r.Right + 40}V{r.Top + 98}C{r.Right - 70} {r.Top + 126} {r.Right - 150} "
            + $"{r.Top + 76} {r.MidX} {r.Top + 104}S{r.Left + 60} {r.Top + 84} {r.Left - 40} {r.Top + 118}Z"))
        {
            c.Outline(water, 26, Hue.Hex(0xE0B06C).A(.5f));
            c.Shape(water, Hue.Hex(0x1E87A6), Hue.Hex(0x7FDAD3));
            c.Outline(water, 6, SKColors.White.A(.95f));
        }
        var random = new Random(4);
        for (var i = 0; i < 18; i++)
        {
            using var ripple = Path($"M{r.Left + random.Next(330)} {r.Top + 8 + random.Next(74)}q5 -4 10 0t10 0");
            c.Outline(ripple, 1.8f, SKColors.White.A(.4f));
        }
        Recipes.Beach.Ring(c, r.Left + 52, r.Top + 50, 13, Hue.Coral);
        Recipes.Beach.Board(c, r.Right - 48, r.Top + 44, 66, Hue.Sun, .5f);
        Recipes.Beach.Umbrella(c, r.Left + 40, r.Top + 170, 22, sea, .3f);
        Recipes.Beach.Towel(c, r.Left + 82, r.Top + 182, 84, pink, .6f);
        Recipes.Beach.Palm(c, r.Right - 22, r.Top + 288, 28, 20);
        Recipes.Beach.Umbrella(c, r.Left + 22, r.Top + 364, 17, Hue.Coral, .1f);
        Recipes.Beach.Ball(c, r.Left + 26, r.Top + 440, 9);
        c.Restore();
    }

    // ---- the way

    /// <summary>Planks across the way, and beams along its sides.</summary>
    public static void Way(SKCanvas c, SKPath path, float width)
    {
        var k = width / Width;
        c.Save();
        c.Translate(7 * k, 11 * k);
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5 * k))
        using (var shadow = new SKPaint
        { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 90 * k, MaskFilter = mask })
        {
            (shadow.StrokeCap, shadow.Color) = (SKStrokeCap.Round, Hue.Sea950.A(.4f));
            c.DrawPath(path, shadow);
        }
        c.Restore();
        c.Outline(path, width, edge);
        c.Outline(path, 87 * k, beam);
        c.Outline(path, 81 * k, groove);
        c.Outline(path, 76 * k, plank);
        Planks(c, path, k);
    }

    static void Planks(SKCanvas c, SKPath path, float k)
    {
        using var measure = new SKPathMeasure(path);
        var random = new Random(8);
        float end = 34 * k, half = 38 * k;
        for (var d = -end; d < measure.Length + end; d += 13 * k)
        {
            measure.GetPositionAndTangent(Math.Clamp(d, 0, measure.Length), out var p, out var t);
            // The round ends reach beyond the path.
            var off = d < 0 ? d : d > measure.Length ? d - measure.Length : 0;
            float h = MathF.Sqrt(Math.Max(0, half * half - off * off)), x = p.X + t.X * off, y = p.Y + t.Y * off;
            c.Line(x - t.Y * h, y + t.X * h, x + t.Y * h, y - t.X * h, Math.Max(1.3f, 2 * k), gap.A(.75f), false);
            if (random.Next(3) != 0) continue;
            var tone = (random.Next(2) == 0 ? Hue.Hex(0xF0BE8A) : Hue.Hex(0xC98A56)).A(.5f);
            (x, y) = (x + t.X * 6.5f * k, y + t.Y * 6.5f * k);
            c.Line(x - t.Y * h, y + t.X * h, x + t.Y * h, y - t.X * h, 10 * k, tone, false);
        }
    }

    /// <summary>The ground of one field; its sign stands upright on it.</summary>
    public static void Field(SKCanvas c, SKRect r, FieldTone what)
    {
        var k = r.Width / 54;
        SKColor[] tone = what switch
        {
            FieldTone.Power => [Hue.Hex(0xFFE88A), Hue.Hex(0xFFB52E)],
            FieldTone.Throw => [Hue.Hex(0xFF9C86), Hue.Hex(0xDE4034)],
            FieldTone.Forward => [Hue.Hex(0x9BE28A), Hue.Hex(0x2F9E55)],
            FieldTone.Back => [Hue.Hex(0x9BC9F0), Hue.Hex(0x2F79C0)],
            _ => [Hue.Paper0, Hue.Paper200],
        };
        c.Shadow(r, 14 * k, 4 * k, 6 * k, .5f);
        c.Round(r.Inset(-2.5f * k), 16 * k, Hue.Sea900);
        c.Round(r, 14 * k, tone);
        c.Rim(r, 14 * k, 2.5f * k, SKColors.White.A(.8f), SKColors.White.A(.2f));
        if (what == FieldTone.Empty) c.Rim(r.Inset(8 * k), 8 * k, 2 * k, Hue.Paper300.A(.8f));
    }

    /// <summary>What a field does; the arrows point along the way to the right.</summary>
    public static void Sign(SKCanvas c, SKRect r, FieldTone what)
    {
        var k = r.Width / 54;
        if (what == FieldTone.Power) c.Icon("bolt", r.MidX, r.MidY, 44 * k);
        if (what == FieldTone.Throw) c.Icon("dice", r.MidX, r.MidY, 42 * k);
        if (what is not (FieldTone.Forward or FieldTone.Back)) return;
        var arrow = what == FieldTone.Forward ? "next" : "back";
        c.Icon(arrow, r.MidX - 6 * k, r.MidY, 36 * k);
        c.Icon(arrow, r.MidX + 8 * k, r.MidY, 36 * k);
    }

    /// <summary>The pier head with room for the prize in its middle.</summary>
    public static void Goal(SKCanvas c, float x, float y, float radius)
    {
        var k = radius / 110;
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7 * k))
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.45f), MaskFilter = mask })
            c.DrawCircle(x + 9 * k, y + 14 * k, 108 * k, p);
        c.Disc(x, y, radius, edge);
        c.Disc(x, y, 107 * k, beam);
        c.Disc(x, y, 103 * k, groove);
        c.Disc(x, y, 100 * k, plank);
        for (var i = 0; i < 40; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 20 * i);
            c.Line(x + 84 * k * cos, y + 84 * k * sin, x + 100 * k * cos, y + 100 * k * sin, 2 * k, gap.A(.8f), false);
        }
        c.Disc(x, y, 86 * k, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, 82 * k, Hue.Hex(0x2A93AD), Hue.Hex(0x0F4A64));
        c.Save();
        using (var ring = Trace(p => p.AddCircle(x, y, 82 * k))) c.ClipPath(ring, antialias: true);
        Stage.Beams(c, x, y, 110 * k, 14, Hue.Hex(0xFFF0B0).A(.65f));
        c.Restore();
        for (var i = 0; i < 20; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 10 * i);
            c.Light(x + 93 * k * cos, y + 93 * k * sin, 13 * k, Hue.Hex(0xFFAA3C).A(.7f));
            c.Disc(x + 93 * k * cos, y + 93 * k * sin, 4.2f * k, SKColors.White, Hue.Hex(0xFFE9A8));
        }
    }

    // ---- the player

    /// <summary>What carries the player's picture: its tip stands on the middle of the lower edge.</summary>
    public static void Token(SKCanvas c, SKRect r)
    {
        float k = r.Width / 88, x = r.MidX, y = r.Bottom + 18 * k;
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.4f) })
            c.DrawOval(x, y + 6 * k, 26 * k, 10 * k, p);
        using (var tip = Path($"M{x - 17 * k} {y - 24 * k}H{x + 17 * k}L{x} {y + 4 * k}Z"))
        {
            c.Outline(tip, 7 * k, Hue.Sea900);
            c.Shape(tip, Hue.SunLight, Hue.Brass);
        }
        c.Round(r.Inset(-4 * k), 28 * k, Hue.Sea900);
        c.Round(r, 25 * k, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The well of the gauge around the throw button.</summary>
    public static void Gauge(SKCanvas c, SKRect r)
    {
        float k = r.Width / 206, x = r.MidX, y = r.MidY;
        c.Shadow(r.Inset(3 * k), 100 * k, 8 * k, 18 * k, .5f);
        c.Disc(x, y, 103 * k, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, 99 * k, Hue.Sea700, Hue.Sea900);
        c.Arc(Ring(r), 0, 360, 19 * k, Hue.Sea950);
    }

    /// <summary>How far the power reaches towards the next throw, from 0 to 1.</summary>
    public static void Power(SKCanvas c, SKRect r, float fill)
    {
        if (fill <= 0) return;
        var k = r.Width / 206;
        c.Arc(Ring(r), -90, 360 * fill, 14 * k, Hue.Brass);
        c.Arc(Ring(r), -90, 360 * fill, 10 * k, Hue.Sun);
        c.Arc(Ring(r).Inset(-2 * k), -88, Math.Max(0, 360 * fill - 4), 3 * k, SKColors.White.A(.55f));
    }

    static SKRect Ring(SKRect r) => r.Inset(17 * r.Width / 206);
}
