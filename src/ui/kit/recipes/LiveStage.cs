using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The little theatre at the end of the pier, from which live shows come; 1334 × 750.</summary>
public static class LiveStage
{
    public const float Width = 1334, Height = 750, Middle = 625, Floor = 566, Ring = 232, Globe = 104;

    /// <summary>Wall, spotlights and boards.</summary>
    public static void Wall(SKCanvas c, SKRect r)
    {
        const float x = Middle;
        using (var wall = Radial(x, 300, 820, [Hue.Hex(0x2C8DB4), Hue.Hex(0x135273), Hue.Hex(0x072033)], [0, .5f, 1])) c.DrawRect(r, wall);
        Stage.Rays(c, x, 330, 900, 18, Hue.SunLight.A(.07f));
        c.Arc(Rect(x - Ring, 98, Ring * 2, Ring * 2), 0, 360, 26, Hue.Sea950.A(.55f));
        c.Arc(Rect(x - Ring, 98, Ring * 2, Ring * 2), 0, 360, 18, Hue.Hex(0xB4302F));
        foreach (var (from, to, w) in new[] { (x - 300, x - 30, 150f), (x + 300, x + 40, 150f) })
        {
            using var beam = Path($"M{from - 12} 0H{from + 12}L{to + w} {Floor + 20}H{to - w}Z");
            using var p = new SKPaint
            {
                IsAntialias = true, BlendMode = SKBlendMode.Plus,
                Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, Floor), [Hue.SunLight.A(.30f), Hue.SunLight.A(.04f)],
                    SKShaderTileMode.Clamp)
            };
            c.DrawPath(beam, p);
        }
        c.Round(new SKRect(r.Left, Floor, r.Right, r.Bottom), 0, Hue.Hex(0xC98A5A), Hue.Hex(0x6E3F2A));
        for (var i = -26; i <= 26; i++) c.Line(x + i * 32, Floor, x + i * 66, r.Bottom, 2, Hue.Hex(0x4E2A1C).A(.5f), false);
        c.Round(new SKRect(r.Left, Floor, r.Right, Floor + 8), 0, Hue.Hex(0xF4C592), Hue.Hex(0xC98A5A));
        using var pool = Radial(0, 0, 1, [Hue.SunLight.A(.5f), Hue.SunLight.A(0)]);
        c.Save();
        c.Translate(x, Floor + 46);
        c.Scale(330, 52);
        c.DrawCircle(0, 0, 1, pool);
        c.Restore();
    }

    /// <summary>The lamps on the ring behind the host, which fills the rectangle.</summary>
    public static void Bulbs(SKCanvas c, SKRect r, int step)
    {
        for (var i = 0; i < 42; i++)
        {
            var q = Drum.At(r.MidX, r.MidY, Ring, i * 360 / 42f);
            Scenery.Bulb(c, q.X, q.Y, (i + step) % 3 == 0 ? 5.6f : 4, true);
        }
    }

    /// <summary>The glass globe with some balls on its brass foot, 208 + 12 wide and 342 high.</summary>
    public static void Machine(SKCanvas c, SKRect r, IReadOnlyList<int> numbers)
    {
        float x = r.MidX, y = r.Top + Globe + 6, foot = r.Bottom - 10, radius = Globe;
        using (var stand = Path($"M{x - 34} {y + 92}H{x + 34}L{x + 62} {foot}H{x - 62}Z"))
        {
            c.Outline(stand, 7, Hue.Sea950);
            c.Shape(stand, Hue.SunLight, Hue.Brass, Hue.Hex(0x9A5A0A));
        }
        c.Round(Rect(x - 74, foot - 10, 148, 20), 8, Hue.Sea950);
        c.Round(Rect(x - 71, foot - 7, 142, 13), 6, Hue.Sun, Hue.Brass);
        c.Disc(x, y, radius + 6, Hue.Sea950);
        using (var glass = Radial(x - 30, y - 40, radius * 1.7f, [Hue.Hex(0xBDEBF5), Hue.Hex(0x3E96B4), Hue.Hex(0x0E3F5C)], [0, .55f, 1]))
            c.DrawCircle(x, y, radius, glass);
        c.Save();
        using (var clip = Trace(p => p.AddCircle(x, y, radius - 2))) c.ClipPath(clip, antialias: true);
        for (var i = 0; i < Math.Min(16, numbers.Count); i++)
        {
            // Each ball lies as its number wants it: all others stay when one leaves.
            var random = new Random(numbers[i]);
            float row = i / 5, dx = (i % 5 - 2) * 42 + row % 2 * 20 + random.Next(-4, 5), dy = 78 - row * 37 + random.Next(-4, 5);
            c.Save();
            c.Translate(x + dx, y + dy);
            c.RotateDegrees(random.Next(-50, 50));
            Ball.Draw(c, 0, 0, 23, numbers[i]);
            c.Restore();
        }
        c.Restore();
        c.Arc(Rect(x - radius + 12, y - radius + 12, radius * 2 - 24, radius * 2 - 24), 196, 66, 10, SKColors.White.A(.65f));
        c.Arc(Rect(x - radius + 10, y - radius + 10, radius * 2 - 20, radius * 2 - 20), 20, 50, 5, SKColors.White.A(.3f));
        c.Arc(Rect(x - radius, y - radius, radius * 2, radius * 2), 0, 360, 5, Hue.SunLight);
    }

    /// <summary>Half of the closed curtain, which hangs straight and meets the other one at its right edge.</summary>
    public static void Closed(SKCanvas c, SKRect r)
    {
        const float fold = 46;
        for (var (i, x) = (0, r.Right - fold); x > r.Left - fold; i++, x -= fold)
        {
            var wave = i % 3 * 5;
            using var cloth =
                Path(
                    $"M{x} -6H{x + fold + 3}C{x + fold + 3 + wave} 240 {x + fold + 3 - wave} 500 {x + fold + 3} 746Q{x + fold / 2} 758 {x} 746C{x - wave} 500 {x + wave} 240 {x} -6Z");
            c.Shape(cloth, Hue.Hex(0xCF3E3B).Darker(i % 2 * .16f), Hue.Hex(0x8C1C24).Darker(i % 2 * .12f));
            c.Line(x + 14, 0, x + 14, 742, 5, SKColors.White.A(.06f));
        }
        c.Round(new SKRect(r.Left, r.Bottom - 26, r.Right, r.Bottom - 14), 0, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The ground of a prize; one that is gone rests.</summary>
    public static void Prize(SKCanvas c, SKRect r, bool gone, bool main)
    {
        c.Shadow(r, 15, 4, 9, .45f);
        c.Round(r, 15,
            gone ? [Hue.Sea800.A(.96f), Hue.Sea900.A(.96f)] : main ? [Hue.SunLight, Hue.Hex(0xFFA82C)] : [Hue.Paper0, Hue.Paper200]);
        c.Rim(r, 15, 1.6f, SKColors.White.A(gone ? .22f : .8f), SKColors.White.A(.1f));
    }

    /// <summary>The board for what the host announces.</summary>
    public static void Notices(SKCanvas c, SKRect r)
    {
        Panel.Sea(c, r, 18, .96f);
        c.Rim(r, 18, 2.5f, Hue.SunLight, Hue.Sun.Darker(.2f));
    }

    /// <summary>One curtain, hanging from its outer edge on the left; folds of 44 that narrow towards the floor.</summary>
    public static void Curtain(SKCanvas c, SKRect r)
    {
        for (var i = 0; i * 44 < r.Width - 4; i++)
        {
            float a = i * 44, b = a * .84f;
            using var fold = Path($"M{a} -6H{a + 48}C{a + 48} 220 {b + 46} 430 {b + 40} 760H{b - 4}C{b} 430 {a} 220 {a} -6Z");
            c.Shape(fold, Hue.Hex(0xC93A38).Darker(i % 2 * .16f), Hue.Hex(0x7A1620).Darker(i % 2 * .1f));
            c.Line(a + 14, 0, b + 12, 750, 5, SKColors.White.A(.05f));
        }
    }
}
