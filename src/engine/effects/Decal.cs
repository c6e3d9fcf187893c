using SkiaSharp;

namespace Orb.Engine;

/// <summary>A small picture that is drawn once and shown many times: turned, tinted, grown.</summary>
public sealed class Decal(float width, float height, Action<SKCanvas> draw)
{
    SKImage? picture;
    float scale;
    Dictionary<int, Decal>? smeared;

    public float Width { get; } = width;
    public float Height { get; } = height;

    /// <summary>A drawing, scaled to a height.</summary>
    public static Decal Of(SKPicture drawing, float height)
    {
        var box = drawing.CullRect;
        var by = height / box.Height;
        return new(box.Width * by, height, c => { c.Scale(by); c.Translate(-box.Left, -box.Top); c.DrawPicture(drawing); });
    }

    public static Decal Of(Sprite sprite) => new(sprite.Size.X, sprite.Size.Y, c => sprite.Draw(c, new SKRect(0, 0, sprite.Size.X, sprite.Size.Y)));
    public static Decal Of(SKImage image) => Of(image, new SKRect(0, 0, image.Width, image.Height));
    public static Decal Of(SKImage image, SKRect part) => new(part.Width, part.Height, c => c.DrawImage(image, part, new SKRect(0, 0, part.Width, part.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));

    /// <summary>The frames of a sheet, row by row.</summary>
    public static Decal[] Cut(SKImage sheet, int columns, int rows, int? count = null)
    {
        float w = (float)sheet.Width / columns, h = (float)sheet.Height / rows;
        return [.. Enumerable.Range(0, count ?? columns * rows).Select(i => Of(sheet, SKRect.Create(i % columns * w, i / columns * h, w, h)))];
    }

    /// <summary>As it looks when it passes quickly up or down, blurred over a distance. Its box grows by that distance at both ends.</summary>
    public Decal Smeared(float distance)
    {
        // A few steps are enough for the eye, and each is drawn only once.
        var step = (int)MathF.Round(distance / 6);
        if (step <= 0) return this;
        smeared ??= [];
        if (smeared.TryGetValue(step, out var known)) return known;
        var reach = step * 6f;
        return smeared[step] = new(Width, Height + reach * 2, c =>
        {
            using var blur = SKImageFilter.CreateBlur(0, reach / 2);
            using var paint = new SKPaint { ImageFilter = blur };
            c.Translate(0, reach);
            c.SaveLayer(paint);
            draw(c);
            c.Restore();
        });
    }

    /// <summary>Fills a box, in the units of the canvas.</summary>
    public void Draw(SKCanvas canvas, SKRect box, SKPaint? paint = null)
    {
        var m = canvas.TotalMatrix;
        var needed = MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY) * box.Width / Width;
        if (needed <= 0) return;
        if (picture == null || needed > scale * 1.2f) Render(MathF.Max(needed, .05f));
        canvas.DrawImage(picture!, new SKRect(0, 0, picture!.Width, picture.Height), box, new SKSamplingOptions(SKFilterMode.Linear, needed < scale * .6f ? SKMipmapMode.Linear : SKMipmapMode.None), paint);
    }

    void Render(float by)
    {
        int w = Math.Clamp((int)MathF.Ceiling(Width * by), 1, 4096), h = Math.Clamp((int)MathF.Ceiling(Height * by), 1, 4096);
        using var surface = SKSurface.Create(new SKImageInfo(w, h, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(w / Width, h / Height);
        draw(surface.Canvas);
        (picture, scale) = (surface.Snapshot(), by);
    }
}
