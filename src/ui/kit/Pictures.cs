using System.Collections.Concurrent;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// The drawn pictures of the game by name: "icons/coin", "icons/smiles/wink", "art/puffin". Each is read once, on any thread.
/// </summary>
public static class Pictures
{
    static readonly ConcurrentDictionary<string, Lazy<Sprite?>> read = new();

    /// <summary>Names of all pictures in a folder, without its name.</summary>
    public static IEnumerable<string> In(string folder) => Directory.GetFiles(Assets.Find(folder), "*.svg")
        .Select(f => Path.GetFileNameWithoutExtension(f)!).Order(StringComparer.Ordinal);

    const string Badge = "icons/clans_badge_";

    /// <summary>Null when there is no such picture. Badges of clans are drawn by code: "icons/clans_badge_7".</summary>
    public static Sprite? Get(string name) => read.GetOrAdd(name, static n => new(() =>
        n.StartsWith(Badge, StringComparison.Ordinal) && uint.TryParse(n.AsSpan(Badge.Length), out var number)
            ? new Sprite(n, 64, 64, c => Recipes.Crest.Draw(c, 32, 32, 64, (int)number))
            : Sprite.Read(Assets.Find(n + ".svg")))).Value;

    /// <summary>Reads all icons and art in the background, so that the first screens don't wait for them.</summary>
    public static Task Prepare() => Task.Run(() =>
    {
        foreach (var folder in new[] { "icons", "art" })
            foreach (var name in In(folder))
                Get(folder + "/" + name);
    });

    /// <summary>An icon centred on a point.</summary>
    public static void Icon(this SKCanvas c, string name, float x, float y, float size, float alpha = 1, bool shadow = false)
    {
        if (Get("icons/" + name) is not { } icon) return;
        var box = Brush.Rect(x - size / 2, y - size / 2, size, size);
        if (alpha == 1 && !shadow)
        {
            icon.Draw(c, box);
            return;
        }
        using var drop = shadow ? Drop(size) : null;
        using var p = new SKPaint { Color = SKColors.White.A(alpha), ImageFilter = drop };
        // A layer as large as the canvas would cost more than all else that is painted.
        c.SaveLayer(box, p);
        icon.Draw(c, box);
        c.Restore();
    }

    /// <summary>A larger picture, stretched to a box.</summary>
    public static void Art(this SKCanvas c, string name, SKRect box) => Get("art/" + name)?.Draw(c, box);

    /// <summary>The soft shadow under a picture that lies on something.</summary>
    internal static SKImageFilter Drop(float size)
        => SKImageFilter.CreateDropShadow(0, size * .047f, size * .039f, size * .039f, Hue.Sea950.A(.45f));
}
