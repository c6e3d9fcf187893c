using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Daubers;

/// <summary>The marks of the daubers that the program brings, by their item numbers.</summary>
static class DauberPictures
{
    const float Side = 100;
    static readonly SKColor Red = Hue.Hex(0xCB352C), Gold = Hue.Hex(0xD08A10);

    static readonly Dictionary<int, Stamp> stamps = new()
    {
        [12] = new(Hue.Hex(0xE5701A), Stamp.Starfish, 24),
        [13] = new(Gold, Stamp.Sun, 38),
        [14] = new(Hue.Hex(0xD93A86), Stamp.Shell, 12),
        [15] = new(Hue.Hex(0xC9283F), Stamp.Heart, 55),
        [16] = new(Hue.Hex(0x7A55C7), Stamp.Flower, 41),
        [17] = new(Hue.Hex(0x1E78E0), Stamp.Sail, 62, .12f),
        [18] = new(Hue.Hex(0x16889C), Stamp.Fish, 30),
        [19] = new(Hue.Hex(0x3D7F96), Stamp.Drop, 19, .06f),
        [20] = new(Gold, Stamp.Crown, 73, .06f),
    };

    /// <summary>For every dauber without a picture of its own.</summary>
    public static Sprite Default { get; } = new("daubers_default", Side, Side, static c => BingoCard.Daub(c, Side / 2, Side / 2 - 1, Side * .475f, Red));

    /// <summary>Offers them as the atlases of a bundle. Drawings fit every size.</summary>
    public static void Offer(string bundleName)
    {
        Sprite[] sprites = [.. stamps.Keys.Select(Mark)];
        foreach (var size in (string[])["Small", "Medium", "Big"]) BuiltInBundles.Add(bundleName, new SpriteAtlas("daubers" + size, sprites));
    }

    public static Sprite Mark(int id) => stamps.TryGetValue(id, out var stamp)
        ? new($"daubers_{id:000}", Side, Side, c =>
        {
            stamp.Print(c, Side / 2, Side / 2 - 1, Side * .97f);
            Deepen(c, stamp.Tone);
        })
        : Default;

    /// <summary>The white number on it needs a dark ground, on pale paint as well.</summary>
    static void Deepen(SKCanvas c, SKColor tone)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
        using var paint = new SKPaint { IsAntialias = true, Color = tone.Darker(.5f).A(.62f), MaskFilter = soft };
        c.DrawRoundRect(Side * .2f, Side * .31f, Side * .6f, Side * .38f, 14, 14, paint);
    }
}
