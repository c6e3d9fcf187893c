using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using Type = com.orbalt.common.nio.cmd.data.MissionReward.Type;

namespace Orb.Common.GlobalEvent;

/// <summary>The pictures that the program brings for an event: a regatta.</summary>
static class EventPictures
{
    const string Bundle = GlobalEventAssetBundle.BasePath + "didedozev";
    const float Reward = 128, Medal = 160, Porthole = 300;

    /// <summary>Reward_100 is a voucher without its price; all others are called after the number of their type.</summary>
    public static readonly Sprite[] Rewards =
    [
        new("Reward_100", Reward, Reward, static c => Voucher.Draw(c, Reward / 2, Reward / 2, .62f, "", -7)),
        .. new (Type Type, string Icon)[]
            {
                (Type.wofSpins, "wheel"), (Type.coins, "coins"), (Type.stamps, "stamp"), (Type.booklets, "booklet"), (Type.xp, "star"),
                (Type.item, "dauber"), (Type.chest, "chest"), (Type.physicalPrize, "gift"), (Type.vip, "vip"), (Type.svip, "crown")
            }
            .Select(r => new Sprite("Reward_" + (int)r.Type, Reward, Reward, c => c.Icon(r.Icon, Reward / 2, Reward / 2, Reward * .94f, shadow: true)))
    ];

    /// <summary>From the lowest rank to the highest.</summary>
    public static readonly Sprite[] Ranks =
    [
        Rank("rank_0", 0xE09A62, 0x8A4A22, "lifebuoy"), Rank("rank_1", 0xFFFFFF, 0x7C97A2, "helm"), Rank("rank_2", 0xFFE27C, 0xD98512, "crown")
    ];

    /// <summary>Of the first road: to claim, claimed, next, and still far.</summary>
    public static readonly Sprite[] Portholes =
    [
        .. new[] { Goal.Claim, Goal.Claimed, Goal.Next, Goal.Idle }.Select(state => Ring("porthole_" + state, state))
    ];

    /// <summary>Of the roads after it.</summary>
    public static readonly Sprite[] FinePortholes =
    [
        Ring("porthole_silver", Goal.Next, 0xFFFFFF, 0x7C97A2), Ring("porthole_gold", Goal.Next, 0xFFF0A8, 0xE08E14)
    ];

    static Sprite Ring(string name, Goal state, params uint[] rim) => new(name, Porthole, Porthole, c =>
        Orb.Game.Kit.Recipes.Porthole.Draw(c, Porthole / 2, Porthole / 2, 48, state, static (_, _, _) => { }, [.. rim.Select(Hue.Hex)]));

    static Sprite Rank(string name, uint tone, uint deep, string icon)
        => new(name, Medal, Medal, c => Recipes.Medal.Draw(c, Medal / 2, Medal * .44f, Medal * .39f, Hue.Hex(tone), Hue.Hex(deep), icon));

    /// <summary>Offers them as the event's bundle.</summary>
    public static void Offer() => BuiltInBundles.Add(Bundle, new SpriteAtlas("event",
    [
        new("btn_event_lobby", 390, 112, static c => Banner.Frame(c, new(0, 0, 390, 112), Banner.Regatta)),
        new("btn_event_Header", 64, 64, static c => c.Icon("regatta", 32, 32, 62)),
        new("icon_currency", 64, 64, static c => c.Icon("regatta", 32, 32, 62)), .. Rewards
    ]));
}
