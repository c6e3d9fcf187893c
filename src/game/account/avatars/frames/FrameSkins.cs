using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.AvatarFrame;

/// <summary>The frames that the program brings, each under the number of its item.</summary>
static class FrameSkins
{
    static readonly Dictionary<int, FrameSkin> skins = new()
    {
        [101] = new(Hue.Hex(0xC98B57), FrameTrim.Plain),
        [102] = new(Hue.Hex(0xE3B878), FrameTrim.Rope),
        [103] = new(Hue.Hex(0xF2503F), FrameTrim.Stripes),
        [104] = new(Hue.Hex(0xD93A86), FrameTrim.Pearls, "heart"),
        [105] = new(Hue.Hex(0xE0443A), FrameTrim.Buoy),
        [106] = new(Hue.Hex(0x165871), FrameTrim.Stars),
        [107] = new(Hue.Hex(0x1E78E0), FrameTrim.Waves, "anchor"),
        [108] = new(Hue.Hex(0xB52A2B), FrameTrim.Lamps, "wheel"),
        [109] = new(Hue.Hex(0x16889C), FrameTrim.Pearls),
        [110] = new(Hue.Hex(0xE39A16), FrameTrim.Stars, "crown"),
        [111] = new(Hue.Hex(0x2F6FC9), FrameTrim.Stripes, "trophy"),
        [112] = new(Hue.Hex(0xE06A2A), FrameTrim.Waves, "regatta"),
        [113] = new(Hue.Hex(0xE0457F), FrameTrim.Stripes, "gift"),
        [114] = new(Hue.Hex(0x27A878), FrameTrim.Buoy),
        [115] = new(Hue.Hex(0xB45AD0), FrameTrim.Pearls),
        [116] = new(Hue.Hex(0x5B57C4), FrameTrim.Rope, "cake"),
        [117] = new(Hue.Hex(0x27406B), FrameTrim.Lamps),
        [118] = new(Hue.Hex(0x6A56B8), FrameTrim.Stars),
        [119] = new(Hue.Hex(0x4A5A6C), FrameTrim.Waves, "bolt"),
        [120] = new(Hue.Hex(0x0F7F86), FrameTrim.Stars, "star"),
        [121] = new(Hue.Hex(0x2BB3C4), FrameTrim.Lamps, "vip"),
        [123] = new(Hue.Hex(0xE0962A), FrameTrim.Lamps, "shop"),
        [122] = new(Hue.Hex(0xC79A2A), FrameTrim.Rope, "helm"),
    };

    /// <summary>Offers each as a view template.</summary>
    public static void Offer(Func<int, string> path)
    {
        foreach (var (id, skin) in skins) Templates.Register(path(id), () => Build(skin));
    }

    /// <summary>What stands behind its picture.</summary>
    public static SKColor ToneOf(int id) => skins.GetValueOrDefault(id, skins[101]).Tone;
    public static bool HasSign(int id) => skins.GetValueOrDefault(id)?.Icon != null;

    static Node Build(FrameSkin skin)
    {
        var node = new Node("frame") { SizeDelta = new(160) };
        var look = node.Add<AvatarLook>();
        (look.Player, look.Frame) = ("Marlene", skin);
        return node;
    }
}
