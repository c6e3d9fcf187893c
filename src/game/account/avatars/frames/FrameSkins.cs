using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.AvatarFrame;

/// <summary>The frames that the program brings, each under the number of its item.</summary>
static class FrameSkins
{
    const string Item = AssetBundleAvatarFrame.AVATAR_FRAMES_PATH + AssetBundleAvatarFrame.FRAMESKINS, Frame = "/" + AssetBundleAvatarFrame.SKIN_FRAME_PREFAB_LABEL;

    [ViewTemplate(Item + "101" + Frame)] static Node Driftwood() => Build(0xC98B57, FrameTrim.Plain);
    [ViewTemplate(Item + "102" + Frame)] static Node Rope() => Build(0xE3B878, FrameTrim.Rope);
    [ViewTemplate(Item + "103" + Frame)] static Node Awning() => Build(0xF2503F, FrameTrim.Stripes);
    [ViewTemplate(Item + "104" + Frame)] static Node Scallops() => Build(0xD93A86, FrameTrim.Pearls, "heart");
    [ViewTemplate(Item + "105" + Frame)] static Node Lifebuoy() => Build(0xE0443A, FrameTrim.Buoy);
    [ViewTemplate(Item + "106" + Frame)] static Node StarryNight() => Build(0x165871, FrameTrim.Stars);
    [ViewTemplate(Item + "107" + Frame)] static Node Helmsman() => Build(0x1E78E0, FrameTrim.Waves, "anchor");
    [ViewTemplate(Item + "108" + Frame)] static Node Fairground() => Build(0xB52A2B, FrameTrim.Lamps, "wheel");
    [ViewTemplate(Item + "109" + Frame)] static Node Pearls() => Build(0x16889C, FrameTrim.Pearls);
    [ViewTemplate(Item + "110" + Frame)] static Node Commodore() => Build(0xE39A16, FrameTrim.Stars, "crown");

    static Node Build(uint tone, FrameTrim trim, string? icon = null)
    {
        var node = new Node("frame") { SizeDelta = new(160) };
        var look = node.Add<AvatarLook>();
        (look.Player, look.Frame) = ("Marlene", new FrameSkin(Hue.Hex(tone), trim, icon));
        return node;
    }
}
