using System.Globalization;

namespace Orb.Bingo.Collections;

/// <summary>What a collection brings this player.</summary>
/// <param name="Amount">Ten-thousandths of a coin, days, vouchers or points; of an item, its number.</param>
/// <param name="Price">Of the cards that vouchers are for.</param>
/// <param name="Exchanged">They were days of another membership than his.</param>
public readonly record struct CollectionReward(CollectionRewardType Type, long Amount, long Price = 0, bool Exchanged = false)
{
    /// <summary>This many days of a member are worth one of a super member.</summary>
    const int Worth = 3;

    /// <summary>The server hands out a membership by itself, but exchanges days only when asked.</summary>
    public bool MustBeClaimed => Exchanged || Type is not (CollectionRewardType.Vip or CollectionRewardType.SuperVip);

    public static CollectionRewardType TypeOf(string name) => name switch
    {
        "virtualCurrency" => CollectionRewardType.Coins,
        "vip" => CollectionRewardType.Vip,
        "svip" => CollectionRewardType.SuperVip,
        "voucher" => CollectionRewardType.Voucher,
        "gameItem" => CollectionRewardType.GameItem,
        "globalMissionPoints" => CollectionRewardType.GlobalMissionPoints,
        _ => CollectionRewardType.None,
    };

    public static CollectionReward Of(BingoCollection collection, Flags membership)
    {
        var (vip, superVip) = (membership.HasFlag(Flags.Vip), membership.HasFlag(Flags.SVip));
        string[] parts = collection.Reward.Split(';');
        var amount = Number(parts[^1]);
        return TypeOf(collection.RewardType) switch
        {
            CollectionRewardType.Vip when superVip => new(CollectionRewardType.SuperVip, amount / Worth, Exchanged: true),
            CollectionRewardType.SuperVip when vip && !superVip => new(CollectionRewardType.Vip, amount * Worth, Exchanged: true),
            CollectionRewardType.Voucher => new(CollectionRewardType.Voucher, amount, Number(parts[0])),
            var type => new(type, amount),
        };
    }

    static long Number(string text) => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
