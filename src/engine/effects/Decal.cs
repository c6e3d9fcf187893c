using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>A sprite as pixels, drawn once and then copied many times: turned, faded, grown.</summary>
sealed class Decal(Sprite sprite)
{
    static readonly ConditionalWeakTable<Sprite, Decal> all = [];
    SKImage? picture;
    float scale;

    public static Decal Of(Sprite sprite) => all.GetValue(sprite, static s => new Decal(s));

    /// <summary>Fills a box, in the units of the canvas.</summary>
    public void Draw(SKCanvas canvas, SKRect box, SKPaint? paint = null)
    {
        var m = canvas.TotalMatrix;
        var needed = MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY) * box.Width / sprite.Size.X;
        if (needed <= 0) return;
        if (picture == null || needed > scale * 1.2f) picture = sprite.Render(scale = MathF.Max(needed, .05f));
        canvas.DrawImage(picture, new SKRect(0, 0, picture.Width, picture.Height), box,
            new SKSamplingOptions(SKFilterMode.Linear, needed < scale * .6f ? SKMipmapMode.Linear : SKMipmapMode.None), paint);
    }
}
