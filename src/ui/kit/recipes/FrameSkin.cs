using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public enum FrameTrim { Plain, Rope, Stripes, Lamps, Pearls, Stars, Buoy, Waves }

/// <summary>A frame around the player's portrait: a ring with a trim, and perhaps a sign on its upper edge.</summary>
public record FrameSkin(SKColor Tone, FrameTrim Trim, string? Icon = null) : IWare
{
    public void Show(SKCanvas c) => Draw(c, 0, Icon == null ? 0 : 5, 92, "Marlene");

    /// <summary><paramref name="size"/> is the outer edge; the portrait takes 76 % of it.</summary>
    public void Draw(SKCanvas c, float x, float y, float size, string name, SKImage? image = null, Rank rank = Rank.Plain)
    {
        float k = size / 92, width = 11.5f * k;
        var r = Rect(x - size / 2, y - size / 2, size, size);
        c.Shadow(r, 26 * k, 4 * k, 9 * k, .45f);
        Avatar.Draw(c, x, y, size * .80f, name, rank == Rank.Plain ? rank : Rank.Vip, shadow: false, image: image);
        using var ring = RoundPath(r.Inset(width / 2), 22 * k);
        void Stroke(float w, SKColor color, float[]? dash = null)
        {
            using var effect = dash == null ? null : SKPathEffect.CreateDash([.. dash.Select(d => d * k)], 0);
            using var p = new SKPaint
            { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = w * k, Color = color, PathEffect = effect };
            c.DrawPath(ring, p);
        }
        Stroke(13.5f, Hue.Sea900);
        Stroke(10, Tone);
        Stroke(6, Tone.Lighter(.28f).A(.55f));
        using var measure = new SKPathMeasure(ring);
        void Around(int count, Action<SKPoint, SKPoint> draw)
        {
            for (var i = 0; i < count; i++)
                if (measure.GetPositionAndTangent(measure.Length * i / count, out var p, out var t))
                    draw(p, t);
        }
        switch (Trim)
        {
            case FrameTrim.Rope:
                Around(30, (p, t) =>
                {
                    c.Save();
                    c.Translate(p.X, p.Y);
                    c.RotateDegrees(MathF.Atan2(t.Y, t.X) * 57.3f + 32);
                    c.Round(Rect(-1.4f * k, -5.4f * k, 2.8f * k, 10.8f * k), k, Tone.Darker(.45f));
                    c.Restore();
                }); break;
            case FrameTrim.Stripes: Stroke(10, Hue.Paper100, [measure.Length / k / 24, measure.Length / k / 24]); break;
            case FrameTrim.Buoy: Stroke(10, Hue.Paper100, [measure.Length / k / 8, measure.Length / k / 8]); break;
            case FrameTrim.Lamps: Around(20, (p, _) => Scenery.Bulb(c, p.X, p.Y, 2.8f * k)); break;
            case FrameTrim.Pearls:
                Around(22, (p, _) =>
                {
                    c.Disc(p.X, p.Y, 5.4f * k, Hue.Sea900);
                    c.Disc(p.X, p.Y, 4.6f * k, SKColors.White, Hue.Hex(0xCDB9C4));
                    c.Disc(p.X - k, p.Y - 1.4f * k, 1.3f * k, SKColors.White);
                }); break;
            case FrameTrim.Stars:
                Around(14, (p, _) =>
                {
                    using var star = Star(p.X, p.Y, 5 * k, 2.3f * k);
                    c.Shape(star, Hue.SunLight);
                }); break;
            case FrameTrim.Waves:
                Around(26, (p, t) =>
                {
                    c.Save();
                    c.Translate(p.X, p.Y);
                    c.RotateDegrees(MathF.Atan2(t.Y, t.X) * 57.3f);
                    c.Arc(Rect(-4 * k, -1 * k, 8 * k, 8 * k), 180, 180, 1.8f * k, Hue.Cream.A(.9f));
                    c.Restore();
                }); break;
        }
        c.Rim(r.Inset(1.2f * k), 27 * k, 1.4f * k, SKColors.White.A(.6f), SKColors.White.A(0));
        if (Icon != null) c.Icon(Icon, x, r.Top + 3 * k, 34 * k, shadow: true);
        else Avatar.Sign(c, x, r.Top + 5 * k, 38 * k, rank);
    }
}
