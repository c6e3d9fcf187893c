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
        [21] = new(Hue.Hex(0xC07A1E), Stamp.Bell, 45),
        [22] = new(Hue.Hex(0x2F6FC9), Stamp.Whale, 8, .05f),
        [23] = new(Hue.Hex(0xD8578F), Stamp.IceCream, 33, -.12f),
        [24] = new(Hue.Hex(0xC2242E), Stamp.Apple, 16, .06f),
        [25] = new(Hue.Hex(0x8A4FD0), Stamp.Balloon, 27, -.08f),
        [26] = new(Hue.Hex(0xC95FA8), Stamp.Cloud, 51, .04f),
        [27] = new(Hue.Hex(0x4A5A74), Stamp.Cat, 9, .06f),
        [28] = new(Hue.Hex(0x1F8F46), Stamp.Leaf, 13),
        [29] = new(Hue.Hex(0xB87A00), Stamp.Bolt, 70),
        [30] = new(Hue.Hex(0x2B58B0), Stamp.Star, 66, .03f),
        [31] = new(Hue.Hex(0x1497A8), Stamp.Gem, 48, -.04f),
        [32] = new(Hue.Hex(0xA3262B), Stamp.Shield, 75, -.04f),
        [33] = new(Gold, Stamp.Shell, 33),
    };

    /// <summary>For every dauber without a look of its own.</summary>
    static readonly Stamp coral = new(Red, Stamp.Ball, 7);

    /// <summary>The colour of its paint.</summary>
    public static SKColor Tone(int id) => stamps.GetValueOrDefault(id, coral).Tone;

    /// <summary>The bottle with its mark, as the shop shows it.</summary>
    public static IWare Ware(int id) => stamps.GetValueOrDefault(id, coral);

    /// <summary>For every dauber without a picture of its own.</summary>
    public static Sprite Default { get; } = new("daubers_default", Side, Side,
        static c => BingoCard.Daub(c, Side / 2, Side / 2 - 1, Side * .475f, Red));

    /// <summary>Offers them as the atlases of a bundle. Drawings fit every size.</summary>
    public static void Offer(string bundleName)
    {
        Sprite[] sprites = [.. stamps.Keys.Select(Mark)];
        foreach (var size in (string[])["Small", "Medium", "Big"])
            BuiltInBundles.Add(bundleName, new SpriteAtlas("daubers" + size, sprites));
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
