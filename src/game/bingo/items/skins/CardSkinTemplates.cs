using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.CardSkin;

/// <summary>The card skins that the program brings, by their item numbers.</summary>
static class CardSkinTemplates
{
    const string Feature = "CardSkinsPreview", Label = "CardSkins";

    static readonly SKColor Red = Hue.Hex(0xCB352C), Blue = Hue.Hex(0x1E78E0), Pink = Hue.Hex(0xD93A86), Violet = Hue.Hex(0x7A55C7),
        Teal = Hue.Hex(0x16889C), Gold = Hue.Hex(0xD08A10);

    /// <summary>For servers that name no default.</summary>
    static readonly Orb.Game.Kit.CardSkin lagoon = new(Hue.Hex(0x5CCBD6), Hue.Hex(0x2490A8), Hue.Hex(0x1A6F89), Red);

    static readonly Dictionary<int, Orb.Game.Kit.CardSkin> skins = new()
    {
        [new CardSkinConfig().DefaultCardSkinId] = lagoon,
        [201] = lagoon,
        [202] = new(Hue.Hex(0xFF8C7C), Hue.Hex(0xC8342F), Hue.Coral, Violet, "heart"),
        [203] = new(Hue.Hex(0xF5C878), Hue.Hex(0xC07A34), Hue.Hex(0xB0621A), Teal),
        [204] = new(Hue.Hex(0xF7A8CB), Hue.Hex(0xC4447F), Pink, Hue.Hex(0xE5701A), "collection"),
        [205] = new(Hue.Hex(0x8CE3C4), Hue.Hex(0x2FA083), Hue.Hex(0x17806A), Pink),
        [206] = new(Hue.Hex(0xB9A6F2), Hue.Hex(0x6B4BB8), Violet, Gold),
        [207] = new(Hue.Hex(0x7DBDF5), Hue.Hex(0x1E5FA8), Blue, Red, "team"),
        [208] = new(Hue.Hex(0x3F7F98), Hue.Hex(0x0B2C3F), Hue.Hex(0x165871), Gold),
        [209] = new(Hue.Hex(0xC9F1F2), Hue.Hex(0x4FA9B8), Teal, Blue, "vip"),
        [210] = new(Hue.SunLight, Hue.Brass, Hue.Hex(0xB87010), Red, "crown"),
        [211] = new(Hue.Hex(0xFFB27A), Hue.Hex(0xD9591E), Hue.Hex(0xC4441A), Blue, "regatta"),
        [212] = new(Hue.Hex(0x6F8FE8), Hue.Hex(0x27408F), Red, Gold, "anchor"),
        [213] = new(Hue.Hex(0xFFF0A0), Hue.Hex(0xD9A514), Hue.Hex(0xC98A0A), Violet),
        [214] = new(Hue.Hex(0xF06A84), Hue.Hex(0x9C1638), Hue.Hex(0x8A1030), Teal, "heart"),
        [215] = new(Hue.Hex(0xFFA6DA), Hue.Hex(0xB03FA0), Hue.Hex(0xD050B4), Blue, "gift"),
        [216] = new(Hue.Hex(0xB98565), Hue.Hex(0x5A3220), Hue.Hex(0x7A4630), Pink, "cake"),
        [217] = new(Hue.Hex(0xF0A24A), Hue.Hex(0x5E2A1A), Hue.Hex(0x8A3D16), Gold, "bell"),
        [218] = new(Hue.Hex(0x63D6B0), Hue.Hex(0x3B3C92), Hue.Hex(0x2F7F8C), Violet),
        [219] = new(Hue.Hex(0x8496A8), Hue.Hex(0x2C3A4A), Hue.Hex(0x3E5064), Gold, "bolt"),
        [220] = new(Hue.Hex(0x7F6CD8), Hue.Hex(0x1E174F), Hue.Hex(0x3A2C86), Teal),
        [221] = new(Hue.Hex(0x6FD69A), Hue.Hex(0x0E6B45), Hue.Hex(0x128055), Red, "vip"),
        [222] = new(Hue.Hex(0x59626C), Hue.Hex(0x15191E), Hue.Hex(0x2A3036), Red, "crown"),
    };

    /// <summary>What stands behind its picture.</summary>
    public static SKColor ToneOf(int id) => skins.GetValueOrDefault(id, lagoon).Tone;

    /// <summary>Offers each as a view template.</summary>
    public static void Offer(Func<int, string> path)
    {
        foreach (var (id, skin) in skins) Templates.Register(path(id), () => Build(id, skin));
    }

    /// <summary>Offers their pictures for shop and windows. Drawings fit every size.</summary>
    public static void OfferPreviews()
    {
        Sprite[] previews =
        [
            .. skins.Select(s => new Sprite($"cardSkin_{s.Key}", 150, 111, c =>
            {
                c.Translate(75, 55.5f);
                new SkinWare(s.Value).Show(c);
            }))
        ];
        foreach (var atlas in (string[])["previewsSmall", "previewsBig"])
            BuiltInContent.Add(Feature, new SpriteAtlas(atlas, previews), Label);
    }

    public static Node Build(int id) => Build(id, skins[id]);

    static Node Build(int id, Orb.Game.Kit.CardSkin skin)
    {
        var node = new Node("skin").Stretch();
        var view = node.Add<CardSkinView>();
        (view.Id, view.Skin) = (id, skin);
        return node;
    }
}
