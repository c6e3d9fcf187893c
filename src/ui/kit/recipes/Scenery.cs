using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The pier: every background of the game is a view of it.</summary>
public static class Scenery
{
    /// <summary>Sky, stars, sun and its rays.</summary>
    public static void Sky(SKCanvas c, SKRect r, View v)
    {
        var m = v.Mood;
        var sky = new SKRect(r.Left, r.Top, r.Right, v.Horizon + 1);
        using (var p = new SKPaint { Shader = Gradient(sky, m.Sky, m.Stops) }) c.DrawRect(sky, p);
        if (m.Lit) Stars(c, sky);
        c.Light(v.SunX, v.Horizon - 26, m.Lit ? 330 : 260, m.Sun.A(m.Lit ? .30f : .42f));
        c.Disc(v.SunX, v.Horizon - 26, 58, m.Sun, m.Lit ? m.Sky[^1].Lighter(.45f) : Hue.Hex(0xFFD978));
        Rays(c, v.SunX, v.Horizon - 26, m);
    }

    public static IEnumerable<(float X, float Y, float Scale)> Clouds(SKRect r, View v) =>
        new[] { (.09f, 268f, 1.15f), (.34f, 318f, .8f), (.60f, 292f, 1.05f), (.93f, 330f, .9f), (.47f, 120f, .62f), (.20f, 132f, .7f) }
            .Select(k => (r.Left + r.Width * k.Item1, v.Horizon - k.Item2, k.Item3));

    /// <summary>The headland with the lighthouse, and the sea.</summary>
    /// <param name="shore">Where the picture of the game begins, if there is more land to its left.</param>
    public static void Coast(SKCanvas c, SKRect r, View v, float? shore = null)
    {
        var (m, horizon, land) = (v.Mood, v.Horizon, shore ?? r.Left);
        var (edge, slope) = land > r.Left ? (horizon - 60, horizon - 66) : (horizon - 92, horizon - 92);
        using (var hill =
            Path(
                $"M{r.Left} {edge}Q{MathF.Max(r.Left, land - 90)} {slope} {land} {horizon - 92}C{land + 90} {horizon - 118} {land + 150} {horizon - 70} {land + 214} {horizon - 66} {land + 300} {horizon - 60} {land + 330} {horizon - 18} {land + 420} {horizon}L{r.Left} {horizon}Z"))
            c.Shape(hill, m.Far.Lighter(.08f), m.Far.Darker(.15f));
        if (v.Gulls)
            foreach (var (x, y, s) in new[] { (188f, 188f, 1.1f), (278f, 220f, .8f), (762f, 208f, .9f) })
                Gull(c, x, horizon - y, s, Hue.Paper0);
        Lighthouse(c, land + 236, horizon - 58, 1, m);
        Sea(c, new SKRect(r.Left, horizon, r.Right, r.Bottom), v.SunX, m);
    }

    /// <summary>What stands before the big wheel: the pier and the boardwalk.</summary>
    public static void Pier(SKCanvas c, SKRect r, View v)
    {
        Deck(c, v.WheelX - 250, r.Right, v.Horizon + 18, v.Mood);
        if (v.Ground < r.Bottom) Boardwalk(c, new SKRect(r.Left, v.Ground, r.Right, r.Bottom), v.Mood);
    }

    /// <summary>
    /// Goes on with the pier around a game that doesn't fill its window; <paramref name="game"/> is its place there. Dimmer, so that it
    /// stays in the background.
    /// </summary>
    public static void Around(SKCanvas c, SKRect game)
    {
        var (view, k) = (SceneryLook.Latest, game.Width / 1334);
        c.Save();
        c.Translate(game.Left, game.Top);
        c.Scale(k);
        var whole = c.LocalClipBounds;
        Sky(c, whole, view);
        // The game would cut through those behind its edges.
        foreach (var (x, y, s) in Clouds(whole, view))
            if (x + 104 * s < 0 || x - 88 * s > 1334) Cloud(c, x, y, s, view.Mood);
        Coast(c, whole, view, 0);
        Pier(c, whole, view);
        c.Restore();
        c.DrawColor(Hue.Sea950.A(.35f), SKBlendMode.SrcOver);
        c.Shadow(game, 0, 0, 18 * k, .7f);
    }

    static void Stars(SKCanvas c, SKRect r)
    {
        var random = new Random(4);
        for (var i = 0; i < 90; i++)
        {
            float x = r.Left + random.NextSingle() * r.Width, y = r.Top + MathF.Pow(random.NextSingle(), 1.6f) * r.Height * .7f,
                s = .6f + random.NextSingle() * 1.3f;
            c.Disc(x, y, s, Hue.Cream.A(.25f + random.NextSingle() * .6f));
        }
    }

    static void Rays(SKCanvas c, float x, float y, Mood m)
    {
        if (m.Lit) return;
        using var path = Wedges(x, y, 900, 11, i => (MathF.PI * (1 + i / 10f), .045f + i % 2 * .02f));
        using var p = Radial(x, y, 620, [m.Sun.A(.30f), m.Sun.A(.10f), m.Sun.A(0)], [0, .5f, 1]);
        c.DrawPath(path, p);
    }

    public static void Cloud(SKCanvas c, float x, float y, float s, Mood m)
    {
        using var path = Trace(p =>
        {
            foreach (var (dx, dy, r) in new[] { (-62f, 8f, 24f), (-28f, -8f, 34f), (14f, -16f, 40f), (52f, -2f, 30f), (82f, 12f, 20f) })
                p.AddCircle(x + dx * s, y + dy * s, r * s);
            p.AddRoundRect(new SKRect(x - 88 * s, y + 6 * s, x + 104 * s, y + 32 * s), 13 * s, 13 * s);
        });
        using var union = path.Simplify() ?? new SKPath(path);
        c.Shape(union, m.Cloud);
        using var belly = Fill(union.Bounds, m.Cloud[0].A(0), m.Cloud[0].A(0), m.Cloud[1].Mix(m.Sky[1], .28f).A(.7f));
        c.Save();
        c.ClipPath(union, antialias: true);
        c.DrawRect(union.Bounds, belly);
        c.Restore();
    }

    public static void Lighthouse(SKCanvas c, float x, float foot, float s, Mood m)
    {
        c.Save();
        c.Translate(x, foot);
        c.Scale(s);
        if (m.Lit)
        {
            using var beam = Path("M0 -118L-330 -196 -330 -84Z");
            using var p = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(new(0, 0), new(-320, 0), [Hue.SunLight.A(.55f), Hue.SunLight.A(0)],
                    SKShaderTileMode.Clamp)
            };
            c.DrawPath(beam, p);
        }
        using (var tower = Path("M-17 6L-11 -104H11L17 6Z"))
        {
            c.Shape(tower, Hue.Paper0, Hue.Paper300);
            c.Save();
            c.ClipPath(tower, antialias: true);
            for (var i = 0; i < 3; i++) c.Round(Rect(-20, -88 + i * 36, 40, 17), 0, m.Lit ? Hue.CoralDeep.Lighter(.12f) : Hue.Coral);
            c.Round(Rect(4, -110, 20, 120), 0, Hue.Sea900.A(.16f));
            c.Restore();
        }
        c.Round(Rect(-15, -110, 30, 7), 2, Hue.Sea800);
        c.Round(Rect(-8, -126, 16, 17), 2, Hue.SunLight);
        using (var cap = Path("M-13 -125L0 -143 13 -125Z")) c.Shape(cap, Hue.Coral, Hue.CoralDeep);
        c.Light(0, -118, m.Lit ? 60 : 26, Hue.SunLight.A(.8f));
        c.Restore();
    }

    static void Sea(SKCanvas c, SKRect r, float sunX, Mood m)
    {
        using (var p = new SKPaint { Shader = Gradient(new SKRect(r.Left, r.Top, r.Right, r.Top + 190), m.Sea, [0, .28f, 1]) })
            c.DrawRect(r, p);
        var random = new Random(11);
        for (var i = 0; i < 170; i++)
        {
            float t = MathF.Pow(random.NextSingle(), 1.5f), y = r.Top + 3 + t * 170, spread = 46 + t * 230;
            var x = sunX + (random.NextSingle() + random.NextSingle() - 1) * spread;
            c.Line(x, y, x + 6 + t * 34, y, 1.2f + t * 2.6f, m.Sun.A((m.Lit ? .4f : .85f) * (1 - t * .75f)));
        }
        for (var i = 0; i < 90; i++)
        {
            float t = random.NextSingle(), y = r.Top + 8 + t * 190, x = r.Left + random.NextSingle() * r.Width;
            c.Line(x, y, x + 14 + t * 44, y, 1 + t * 1.8f, Hue.Cream.A(m.Lit ? .07f : .20f));
        }
    }

    public const int Gondolas = 12;

    public static void WheelStand(SKCanvas c, float x, float y, float r, Mood m)
    {
        using var legs = Path($"M{x} {y}L{x - r * .55f} {y + r * 1.16f}M{x} {y}L{x + r * .55f} {y + r * 1.16f}");
        c.Outline(legs, r * .06f, m.Near);
    }

    /// <summary>The part that turns.</summary>
    public static void WheelRim(SKCanvas c, float x, float y, float r, Mood m)
    {
        var steel = m.Lit ? Hue.Sea600 : m.Near.Lighter(.12f);
        for (var i = 0; i < Gondolas; i++)
        {
            var q = Gondola(x, y, r, i, 0);
            c.Line(x, y, q.X, q.Y, r * .018f, steel);
        }
        c.Arc(Rect(x - r, y - r, r * 2, r * 2), 0, 360, r * .045f, steel);
        c.Arc(Rect(x - r * .84f, y - r * .84f, r * 1.68f, r * 1.68f), 0, 360, r * .02f, steel);
        for (var i = 0; i < 48; i++)
        {
            var a = MathF.PI * 2 / 48 * i;
            Bulb(c, x + r * MathF.Cos(a), y + r * MathF.Sin(a), r * .016f, m.Lit);
        }
        c.Disc(x, y, r * .09f, Hue.SunLight, Hue.Sun);
    }

    /// <summary>Where a cabin hangs after the wheel has turned by some degrees.</summary>
    public static SKPoint Gondola(float x, float y, float r, int i, float turn)
    {
        var a = MathF.PI * 2 / Gondolas * i + .13f + turn * MathF.PI / 180;
        return new(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
    }

    public static void Gondola(SKCanvas c, float px, float py, float wheel, int i, Mood m)
    {
        SKColor[] paint = [Hue.Coral, Hue.Sun, Hue.Cream, Hue.Hex(0x2FA9B8)];
        float s = wheel * .105f;
        var tint = m.Lit ? paint[i % 4].Darker(.25f) : paint[i % 4];
        using var cabin = Path($"M{px - s} {py + s * .35f}H{px + s}L{px + s * .75f} {py + s * 1.5f}H{px - s * .75f}Z");
        c.Shape(cabin, tint, tint.Darker(.25f));
        using var roof =
            Path($"M{px - s * 1.15f} {py + s * .4f}C{px - s} {py - s * .8f} {px + s} {py - s * .8f} {px + s * 1.15f} {py + s * .4f}Z");
        c.Shape(roof, tint.Lighter(.35f), tint);
    }

    /// <summary>A lamp of a light chain.</summary>
    public static void Bulb(SKCanvas c, float x, float y, float r, bool lit = true, SKColor? color = null)
    {
        var tone = color ?? Hue.SunLight;
        if (lit) c.Light(x, y, r * 5.5f, tone.A(.55f));
        c.Disc(x, y, r, lit ? tone.Lighter(.65f) : tone);
    }

    static void Deck(SKCanvas c, float left, float right, float y, Mood m)
    {
        for (var x = left + 12; x < right; x += 44) c.Round(Rect(x, y, 7, 78), 0, m.Near.Darker(.1f), m.Near.A(0));
        c.Round(new SKRect(left, y - 12, right + 30, y + 4), 3, m.Near.Lighter(.16f), m.Near);
        // Pavilion with a dome and two striped tents.
        float px = left + 74, b = y - 12;
        using (var dome = Path($"M{px - 46} {b - 44}C{px - 44} {b - 96} {px + 44} {b - 96} {px + 46} {b - 44}Z"))
            c.Shape(dome, Hue.Coral.Mix(m.Near, m.Lit ? .5f : .1f), Hue.CoralDeep.Mix(m.Near, .3f));
        c.Line(px, b - 82, px, b - 106, 3, m.Near);
        using (var flag = Path($"M{px} {b - 106}l20 6 -20 6z")) c.Shape(flag, Hue.Sun);
        c.Round(Rect(px - 56, b - 46, 112, 46), 3, Hue.Paper200.Mix(m.Near, m.Lit ? .55f : .12f),
            Hue.Paper300.Mix(m.Near, m.Lit ? .6f : .2f));
        for (var i = 0; i < 5; i++)
            c.Round(Rect(px - 48 + i * 21, b - 34, 13, 34), 6, m.Lit ? Hue.SunLight : m.Near, m.Lit ? Hue.Sun : m.Near.Darker(.2f));
        for (var t = 0; t < 2; t++)
        {
            float tx = px + 104 + t * 366, w = 38;
            using var tent = Path($"M{tx} {b - 66}L{tx + w} {b - 26}V{b}H{tx - w}V{b - 26}Z");
            c.Save();
            c.ClipPath(tent, antialias: true);
            for (var i = 0; i < 8; i++)
            {
                using var stripe = Path($"M{tx} {b - 66}L{tx - w + i * w / 4} {b - 26}V{b}h{w / 4}V{b - 26}Z");
                c.Shape(stripe, (i % 2 == 0 ? Hue.Coral : Hue.Paper100).Mix(m.Near, m.Lit ? .5f : .08f));
            }
            c.Restore();
        }
        for (var x = left + 6; x < right; x += 22) { c.Line(x, b, x, b - 11, 2, m.Near); }
        c.Line(left, b - 11, right, b - 11, 2.2f, m.Near);
        for (var x = left + 17; x < right; x += 44) Bulb(c, x, b - 14, 2.4f, m.Lit);
    }

    public static void Boardwalk(SKCanvas c, SKRect r, Mood m)
    {
        c.Round(r, 0, m.Wood);
        var middle = r.MidX;
        for (var i = -24; i <= 24; i++)
        {
            float top = middle + i * 34, bottom = middle + i * 62;
            c.Line(top, r.Top, bottom, r.Bottom, 2, m.Wood[1].Darker(.25f).A(.55f), false);
            c.Line(top + 2, r.Top, bottom + 3, r.Bottom, 1.2f, m.Wood[0].Lighter(.4f).A(.25f), false);
        }
        c.Round(new SKRect(r.Left, r.Top, r.Right, r.Top + 9), 0, m.Wood[0].Lighter(.35f), m.Wood[0]);
        c.Round(new SKRect(r.Left, r.Top + 9, r.Right, r.Top + 26), 0, Hue.Sea950.A(.35f), Hue.Sea950.A(0));
    }

    /// <summary>A hanging chain of lamps between two points.</summary>
    public static void Lights(SKCanvas c, float x1, float y1, float x2, float y2, float sag, int count, bool lit = true)
    {
        using (var cord = Path($"M{x1} {y1}Q{(x1 + x2) / 2} {(y1 + y2) / 2 + sag * 2} {x2} {y2}")) c.Outline(cord, 2, Hue.Sea900.A(.8f));
        for (var i = 1; i < count; i++)
        {
            float t = i / (float)count, u = 1 - t;
            float x = u * u * x1 + 2 * u * t * (x1 + x2) / 2 + t * t * x2,
                y = u * u * y1 + 2 * u * t * ((y1 + y2) / 2 + sag * 2) + t * t * y2;
            c.Round(Rect(x - 2.5f, y - 1, 5, 6), 1.5f, Hue.Sea900);
            Bulb(c, x, y + 9, 5.5f, lit, i % 3 == 0 ? Hue.CoralLight : i % 3 == 1 ? Hue.SunLight : Hue.Sea200);
        }
    }

    public static void Gull(SKCanvas c, float x, float y, float s, SKColor color)
    {
        using var p = Path(
            $"M{x - 18 * s} {y - 4 * s}Q{x - 9 * s} {y - 12 * s} {x} {y}Q{x + 9 * s} {y - 12 * s} {x + 18 * s} {y - 4 * s}Q{x + 9 * s} {y - 7 * s} {x} {y + 5 * s}Q{x - 9 * s} {y - 7 * s} {x - 18 * s} {y - 4 * s}Z");
        c.Shape(p, color);
    }

    /// <summary>Plain teal with faint discs, behind cards.</summary>
    public static void Backdrop(SKCanvas c) => Backdrop(c, [Hue.Hex(0x2A93AD), Hue.Hex(0x19708C), Hue.Hex(0x0F4A64)], Hue.Hex(0x7FE0DC));

    /// <param name="ground">From top to bottom.</param>
    /// <param name="emblem">Scattered instead of the discs.</param>
    public static void Backdrop(SKCanvas c, SKColor[] ground, SKColor shine, Sprite? emblem = null)
    {
        // Beyond its edges, too: where they don't end on whole pixels, what was there before would shine through.
        using (var paint = Fill(new SKRect(0, 0, 1334, 750), ground)) c.DrawPaint(paint);
        using (var glow = Radial(482, 330, 620, [shine.A(.45f), shine.A(0)])) c.DrawPaint(glow);
        var random = new Random(9);
        for (var i = 0; i < 46; i++)
        {
            float x = random.Next(1334), y = random.Next(750), size = 8 + random.Next(34), strength = .05f + random.NextSingle() * .07f;
            if (emblem == null)
            {
                c.Disc(x, y, size, (i % 3 == 0 ? Hue.SunLight : Hue.Paper0).A(strength));
                continue;
            }
            using var faint = new SKPaint { Color = SKColors.White.A(strength * 3) };
            var place = Rect(x - size * 1.5f, y - size * 1.5f, size * 3, size * 3);
            c.SaveLayer(place, faint);
            emblem.Draw(c, place);
            c.Restore();
        }
    }
}
