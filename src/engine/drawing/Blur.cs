using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// Shows what was on the screen when it appeared, out of focus: the ground behind a window that wants all the attention.
/// It covers the scene, which then needs no drawing.
/// </summary>
public sealed class Blur : Graphic
{
    /// <summary>The blurred copy is made this much smaller, which is quicker and softer.</summary>
    const int Shrink = 8;
    [NotCopied] SKImage? screen;

    /// <summary>How far a point of light spreads, in pixels.</summary>
    public float Spread { get; set; } = 16;

    /// <summary>Laid over the copy, to darken or colour it.</summary>
    public SKColor Veil { get; set; }

    protected override bool Opaque => screen != null;
    protected override void OnEnable() => Capture();
    protected override void OnDisable()
    {
        screen?.Dispose();
        screen = null;
    }

    /// <summary>Takes the last frame again.</summary>
    public void Capture()
    {
        if (Node.World is not { } world) return;
        using var sharp = world.Renderer.Snapshot();
        int width = Math.Max(1, sharp.Width / Shrink), height = Math.Max(1, sharp.Height / Shrink);
        using var small = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var blur = SKImageFilter.CreateBlur(Spread / Shrink, Spread / Shrink, SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { ImageFilter = blur })
            small.Canvas.DrawImage(sharp, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear),
                paint);
        small.Canvas.DrawColor(Veil, SKBlendMode.SrcOver);
        using var soft = small.Snapshot();
        // Grown to full size once, it is only copied in each frame.
        using var full = SKSurface.Create(new SKImageInfo(sharp.Width, sharp.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        full.Canvas.DrawImage(soft, new SKRect(0, 0, sharp.Width, sharp.Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        screen?.Dispose();
        screen = full.Snapshot();
        Repaint();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (screen == null || Node.World is not { } world) return;
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, size.Width, size.Height));
        // It stays where the screen was, whatever the node does.
        canvas.ResetMatrix();
        canvas.DrawImage(screen, new SKRect(0, 0, world.Screen.X, world.Screen.Y), new SKSamplingOptions(SKFilterMode.Nearest));
        canvas.Restore();
    }
}
