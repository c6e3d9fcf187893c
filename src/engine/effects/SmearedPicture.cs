using SkiaSharp;

namespace Orb.Engine;

/// <summary>A picture as it looks when it passes quickly up or down, like the symbols of a spinning reel.</summary>
public sealed class SmearedPicture : Picture
{
    // A few steps are enough for the eye, and each is drawn only once.
    const float Step = 6;
    int steps;

    /// <summary>How far it is blurred, in units.</summary>
    public float Smear
    {
        get => steps * Step;
        set
        {
            var n = Math.Max(0, (int)MathF.Round(value / Step));
            if (steps == n) return;
            steps = n;
            Repaint();
        }
    }

    protected override float Bleed => Smear;
    protected override object? PictureKey => (base.PictureKey, steps);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (steps == 0)
        {
            base.Paint(canvas, size);
            return;
        }
        using var blur = SKImageFilter.CreateBlur(0, Smear / 2);
        using var paint = new SKPaint { ImageFilter = blur };
        canvas.SaveLayer(paint);
        base.Paint(canvas, size);
        canvas.Restore();
    }
}
