using SkiaSharp;

namespace Orb.Server;

/// <summary>What players send is unpacked and redrawn, so that nothing else hides in it and nobody can fill the disk.</summary>
static class Photos
{
    const long MostPixels = 24 << 20;
    const int Quality = 90;

    /// <summary>Unpacked, a picture takes a hundred megabytes.</summary>
    static readonly SemaphoreSlim places = new(2);

    /// <summary>Hands the picture over, upright as it was taken; null when it can't be read.</summary>
    public static async Task<T?> Open<T>(byte[] file, Func<SKImage, T> use) where T : class
    {
        await places.WaitAsync();
        try
        {
            using var packed = SKData.CreateCopy(file);
            using var codec = SKCodec.Create(packed);
            if (codec == null || (long)codec.Info.Width * codec.Info.Height is <= 0 or > MostPixels) return null;
            using var image = SKImage.FromEncodedData(packed)?.ToRasterImage(true);
            return image == null ? null : use(image);
        }
        finally { places.Release(); }
    }

    /// <summary>A part of it in another size.</summary>
    public static byte[] Draw(SKImage image, SKRect part, int width, int height, SKEncodedImageFormat format)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawImage(image, part, SKRect.Create(width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var drawn = surface.Snapshot();
        using var data = drawn.Encode(format, Quality);
        return data.ToArray();
    }
}
