using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Daubers;
using Orb.Game.Kit;
using SkiaSharp;
using Type = com.orbalt.common.nio.cmd.data.MissionReward.Type;

namespace Orb.Bingo.Missions;

/// <summary>How the rewards of missions look, and how they are counted.</summary>
static class RewardPictures
{
    public static Type TypeOf(Framework.Missions.Core.IMissionRewardData reward)
        => Enum.TryParse(reward.Name, out Type type) && Enum.IsDefined(type) ? type : (Type)reward.Currency;

    /// <summary>Of the cards that a voucher is for, in ten-thousandths of a coin; 0 if the server has sent nonsense.</summary>
    public static long PriceOf(Framework.Missions.Core.IMissionRewardData reward)
        => long.TryParse(reward.Settings, NumberStyles.None, CultureInfo.InvariantCulture, out var price) ? price : 0;

    public static CouponLook.Tone ToneOf(Type type) => type switch
    {
        Type.voucher => CouponLook.Tone.Sea,
        Type.item => CouponLook.Tone.Rose,
        Type.stamps or Type.booklets => CouponLook.Tone.Mint,
        _ => CouponLook.Tone.Gold,
    };

    /// <summary>How much it is, or what it is called.</summary>
    public static string Amount(Framework.Missions.Core.IMissionRewardData reward, IDaubersManager daubers) => TypeOf(reward) switch
    {
        Type.coins => CoinsExtensions.MoneyToString(reward.Amount),
        Type.item => daubers.GetDauber(reward.Amount)?.Name ?? "",
        Type.vip or Type.svip or Type.physicalPrize => "",
        _ => $"x {reward.Amount}",
    };

    /// <summary>Empty for a kind of reward that has none.</summary>
    public static string Name(Framework.Missions.Core.IMissionRewardData reward)
    {
        var key = "LB_GLOBAL_MISSION_EVENT_REWARD_NAME_" + reward.Description.ToString(CultureInfo.InvariantCulture);
        var name = Text(key);
        var value = TypeOf(reward) == Type.coins
            ? CoinsExtensions.MoneyToString(reward.Amount)
            : reward.Amount.ToString(CultureInfo.InvariantCulture);
        return name == key ? "" : name.Replace("<rewardValue>", value);
    }

    /// <summary>Fills a square place with the picture.</summary>
    public static void Show(Node place, Framework.Missions.Core.IMissionRewardData reward, IDaubersManager daubers)
    {
        var type = TypeOf(reward);
        switch (type)
        {
            case Type.voucher:
                Kit.Voucher(place, CoinsExtensions.MoneyToString(PriceOf(reward)), -6)
                    .Inside(-place.Width * .25f, 0, -place.Width * .25f); break;
            case Type.item: daubers.SetDauberImage((int)reward.Amount, Kit.Group(place, "Dauber"), DauberSize.Big); break;
            case Type.coins
                when place.Width > 90:
                Kit.Art(place, "coins-3", shadow: true, name: "Reward").Inside(-14, -14, -14, -14); break;
            default: Kit.Icon(place, IconOf(reward), shadow: true, name: "Reward"); break;
        }
    }

    public static string IconOf(Framework.Missions.Core.IMissionRewardData reward) => (TypeOf(reward), reward.Settings) switch
    {
        (Type.coins, _) => "coins",
        (Type.stamps, _) => "stamp",
        (Type.booklets, _) => "booklet",
        (Type.wofSpins, _) => "wheel",
        (Type.xp, _) => "star",
        (Type.item, _) => "dauber",
        (Type.voucher, _) => "ticket",
        (Type.svip, _) or (Type.physicalPrize, "SVIP") => "crown",
        (Type.vip, _) or (Type.physicalPrize, "VIP") => "vip",
        (Type.chest, _) => "chest",
        (Type.teamPoints, _) => "team",
        _ => "gift",
    };
}

/// <summary>What a mission pays, on the stub of its coupon.</summary>
public class BingoMissionReward : Component
{
    [Inject] readonly IDaubersManager _daubersManager = null!;

    public void SetReward(Framework.Missions.Core.IMissionRewardData? reward, CouponLook coupon)
    {
        foreach (var child in Node.Children.ToArray()) child.Destroy();
        if (reward == null) return;
        coupon.Colour = RewardPictures.ToneOf(RewardPictures.TypeOf(reward));
        Kit.Piece(Node, "Light", static (c, r) => c.Light(r.MidX, r.MidY, r.Width / 2, SKColors.White.A(.4f)), 2, "reward light")
            .Centred(CouponLook.Stub / 2, 48, 110);
        RewardPictures.Show(Kit.Group(Node, "Picture").At(CouponLook.Stub / 2 - 35, 13, 70, 70), reward, _daubersManager);
        Kit.Text(Node, RewardPictures.Amount(reward, _daubersManager), Fonts.Heading.At(23), Hue.Ink, name: "Amount")
            .At(8, CouponLook.Height - 40, CouponLook.Stub - 16, 30);
    }
}
