using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using Type = com.orbalt.common.nio.cmd.data.MissionReward.Type;

namespace Orb.Common.GlobalEvent;

/// <summary>The pictures that the program brings for an event: a regatta.</summary>
static class EventPictures
{
    const string Bundle = GlobalEventAssetBundle.BasePath + "didedozev";
    const float Reward = 128, Medal = 160, Bubble = 96;

    /// <summary>Called after the numbers of their types.</summary>
    public static readonly Sprite[] Rewards =
    [
        .. new (Type Type, string Icon)[]
            {
                (Type.wofSpins, "wheel"), (Type.coins, "coins"), (Type.stamps, "stamp"), (Type.booklets, "booklet"),
                (Type.xp, "star"),
                (Type.item, "dauber"), (Type.chest, "chest"), (Type.physicalPrize, "gift"), (Type.vip, "vip"),
                (Type.svip, "crown")
            }
            .Select(r => new Sprite("Reward_" + (int)r.Type, Reward, Reward,
                c => c.Icon(r.Icon, Reward / 2, Reward / 2, Reward * .94f, shadow: true)))
    ];

    /// <summary>From the lowest rank to the highest.</summary>
    public static readonly Sprite[] Ranks =
    [
        Rank("rank_0", 0xE09A62, 0x8A4A22, "lifebuoy"), Rank("rank_1", 0xFFFFFF, 0x7C97A2, "helm"),
        Rank("rank_2", 0xFFE27C, 0xD98512, "crown")
    ];

    /// <summary>With surprise points.</summary>
    public static readonly Sprite[] Bubbles =
    [
        .. new uint[] { 0x4FC6E0, 0xF07AA8, 0x7BDB5B, 0xFFC031 }.Select((tone, i) => new Sprite("bubble_" + i, Bubble,
            Bubble,
            c => Regatta.Bubble(c, Bubble / 2, 44, Hue.Hex(tone), "regatta")))
    ];

    static Sprite Rank(string name, uint tone, uint deep, string icon)
        => new(name, Medal, Medal,
            c => Orb.Game.Kit.Recipes.Medal.Draw(c, Medal / 2, Medal * .44f, Medal * .39f, Hue.Hex(tone), Hue.Hex(deep),
                icon));

    /// <summary>Offers them as the event's bundle.</summary>
    public static void Offer() => BuiltInBundles.Add(Bundle, new SpriteAtlas("event",
    [
        new("btn_event_lobby", 64, 64, static c => c.Icon("regatta", 32, 32, 62)),
        new("btn_event_Header", 64, 64, static c => c.Icon("regatta", 32, 32, 62)),
        new("icon_currency", 64, 64, static c => c.Icon("regatta", 32, 32, 62)), .. Rewards
    ]));
}
