using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Orb.Engine;

/// <summary>A picture with a name and a natural size. Drawn ones (SVG, code) are sharp at every size, others are made of pixels.</summary>
public sealed class Sprite
{
    /// <summary>Pictures from outside that would take more memory than this many pixels aren't read.</summary>
    const long MostPixels = 32 << 20;
    readonly Action<SKCanvas, SKRect> draw;

    Sprite(string name, Vector2 size, Action<SKCanvas, SKRect> draw, Padding border)
    {
        Name = name;
        Size = size;
        this.draw = draw;
        Border = border;
    }

    /// <summary>Drawn by code in units, the origin at the upper left corner.</summary>
    public Sprite(string name, float width, float height, Action<SKCanvas> draw, Padding border = default) : this(name, new(width, height),
        (c, _) => draw(c), border)
    { }

    public Sprite(string name, SKPicture picture, Padding border = default) : this(name,
        new(picture.CullRect.Width, picture.CullRect.Height), (c, _) =>
        {
            c.Translate(-picture.CullRect.Left, -picture.CullRect.Top);
            c.DrawPicture(picture);
        }, border)
    { }

    public Sprite(string name, SKImage image, Padding border = default) : this(name, new(image.Width, image.Height),
        (c, part) => c.DrawImage(image, part, part, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)), border)
    { }

    public string Name { get; }
    public Vector2 Size { get; }

    /// <summary>The edges that keep their thickness when the picture is stretched as nine slices.</summary>
    public Padding Border { get; }

    /// <summary>A piece of this picture as a picture of its own.</summary>
    public Sprite Cut(string name, SKRect part, Padding border = default) => new(name, new(part.Width, part.Height), (c, r) =>
    {
        c.Translate(-part.Left, -part.Top);
        r.Offset(part.Left, part.Top);
        draw(c, r);
    }, border);

    /// <summary>Draws a part of the picture, measured in its own units, into a rectangle.</summary>
    public void Draw(SKCanvas canvas, SKRect part, SKRect to)
    {
        if (part.Width <= 0 || part.Height <= 0 || to.Width <= 0 || to.Height <= 0) return;
        canvas.Save();
        canvas.ClipRect(to);
        canvas.Translate(to.Left, to.Top);
        canvas.Scale(to.Width / part.Width, to.Height / part.Height);
        canvas.Translate(-part.Left, -part.Top);
        draw(canvas, part);
        canvas.Restore();
    }

    public void Draw(SKCanvas canvas, SKRect to) => Draw(canvas, new SKRect(0, 0, Size.X, Size.Y), to);

    /// <summary>The whole picture as pixels.</summary>
    public SKImage Render(float scale)
    {
        int w = Math.Clamp((int)MathF.Ceiling(Size.X * scale), 1, 4096), h = Math.Clamp((int)MathF.Ceiling(Size.Y * scale), 1, 4096);
        using var surface = SKSurface.Create(new SKImageInfo(w, h, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        Draw(surface.Canvas, new SKRect(0, 0, w, h));
        return surface.Snapshot();
    }

    /// <summary>Stretches the middle and keeps the edges; they shrink only when there is no room for them.</summary>
    public void DrawSliced(SKCanvas canvas, SKRect to)
    {
        var fit = MathF.Min(1,
            MathF.Min(to.Width / MathF.Max(Border.Left + Border.Right, .01f), to.Height / MathF.Max(Border.Top + Border.Bottom, .01f)));
        ReadOnlySpan<float> x = [0, Border.Left, Size.X - Border.Right, Size.X], y = [0, Border.Top, Size.Y - Border.Bottom, Size.Y];
        ReadOnlySpan<float> toX = [to.Left, to.Left + Border.Left * fit, to.Right - Border.Right * fit, to.Right];
        ReadOnlySpan<float> toY = [to.Top, to.Top + Border.Top * fit, to.Bottom - Border.Bottom * fit, to.Bottom];
        for (var i = 0; i < 3; i++)
            for (var j = 0; j < 3; j++)
                Draw(canvas, new SKRect(x[i], y[j], x[i + 1], y[j + 1]), new SKRect(toX[i], toY[j], toX[i + 1], toY[j + 1]));
    }

    /// <summary>Reads an SVG or image file; null when there is none or it can't be read. Can run on any thread.</summary>
    public static Sprite? Read(string file, Padding border = default)
    {
        if (!File.Exists(file)) return null;
        var name = Path.GetFileNameWithoutExtension(file);
        try
        {
            if (!file.EndsWith(".svg", StringComparison.OrdinalIgnoreCase)) return Decode(name, File.ReadAllBytes(file), border);
            return new SKSvg().Load(file) is { } picture ? new Sprite(name, picture, border) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.Xml.XmlException)
        {
            World.Report(e, file);
            return null;
        }
    }

    /// <summary>Unpacks an image file's content, for instance a download; null when it isn't one. Can run on any thread.</summary>
    public static Sprite? Decode(string name, byte[] data, Padding border = default)
    {
        using var packed = SKData.CreateCopy(data);
        using var codec = SKCodec.Create(packed);
        if (codec == null || (long)codec.Info.Width * codec.Info.Height is <= 0 or > MostPixels) return null;
        using var image = SKImage.FromEncodedData(packed);
        return image?.ToRasterImage(true) is { } pixels ? new Sprite(name, pixels, border) : null;
    }

    public override string ToString() => Name;
}

/// <summary>A set of pictures by name. Each is read when it is first asked for.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<string> names, Func<string, Sprite?> read)
{
    readonly Dictionary<string, Lazy<Sprite?>> sprites = names.Distinct().ToDictionary(n => n, n => new Lazy<Sprite?>(() => read(n)));

    public SpriteAtlas(string name, IReadOnlyList<Sprite> sprites) : this(name, sprites.Select(s => s.Name),
        n => sprites.First(s => s.Name == n))
    { }

    public string Name { get; } = name;
    public IReadOnlyCollection<string> Names => sprites.Keys;
    public IEnumerable<Sprite> All => sprites.Values.Select(s => s.Value).OfType<Sprite>();

    /// <summary>Null when there is none of this name.</summary>
    public Sprite? Find(string sprite) => sprites.TryGetValue(sprite, out var found) ? found.Value : null;
}
