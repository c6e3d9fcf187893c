using System.Collections.Concurrent;
using SkiaSharp;
using Svg.Skia;

namespace Orb.Game.Kit;

/// <summary>
/// The SVG pictures of the game by name: "icons/coin", "icons/smiles/wink", "art/puffin". Each is parsed once, on any thread;
/// what they look like at one scale is kept by the graphics that show them.
/// </summary>
public static class Pictures
{
    static readonly ConcurrentDictionary<string, Lazy<SKPicture?>> parsed = new();

    /// <summary>Names of all pictures in a folder, without its name.</summary>
    public static IEnumerable<string> In(string folder) => Directory.GetFiles(Assets.Find(folder), "*.svg").Select(f => Path.GetFileNameWithoutExtension(f)!).Order(StringComparer.Ordinal);

    public static bool Has(string name) => File.Exists(Assets.Find(name + ".svg"));

    /// <summary>Null when there is no such picture.</summary>
    public static SKPicture? Get(string name) => parsed.GetOrAdd(name, static n => new(() => Parse(n))).Value;

    /// <summary>Parses pictures aside, so that the first screen with them doesn't wait.</summary>
    public static Task Prepare(params IEnumerable<string> names) => Task.Run(() => { foreach (var n in names) Get(n); });

    static SKPicture? Parse(string name)
    {
        var file = Assets.Find(name + ".svg");
        // The drawing lives on after the document; only the document is set free.
        return File.Exists(file) ? new SKSvg().Load(file) : null;
    }

    /// <summary>An icon centred on a point, in its 64-unit box scaled to <paramref name="size"/>.</summary>
    public static void Icon(this SKCanvas c, string name, float x, float y, float size, float alpha = 1, bool shadow = false)
    {
        if (Get("icons/" + name) is not { } picture) return;
        c.Save();
        c.Translate(x - size / 2, y - size / 2);
        c.Scale(size / 64);
        if (alpha < 1 || shadow)
        {
            using var drop = shadow ? SKImageFilter.CreateDropShadow(0, 3, 2.5f, 2.5f, Hue.Sea950.A(.45f)) : null;
            using var p = new SKPaint { Color = SKColors.White.A(alpha), ImageFilter = drop };
            c.SaveLayer(p); c.DrawPicture(picture); c.Restore();
        }
        else c.DrawPicture(picture);
        c.Restore();
    }

    /// <summary>A larger picture, fitted to a box.</summary>
    public static void Art(this SKCanvas c, string name, SKRect box)
    {
        if (Get("art/" + name) is not { } picture) return;
        var size = picture.CullRect;
        c.Save();
        c.Translate(box.Left, box.Top);
        c.Scale(box.Width / size.Width, box.Height / size.Height);
        c.DrawPicture(picture);
        c.Restore();
    }
}
