using Orb.Bingo.Coins.Comparer;
using Orb.Bingo.PlayerList.Coins;
using Orb.Common.CurrentUser;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Membership.Comparer;

/// <summary>
/// Staff first, then super VIPs, VIPs, registered players and guests; among these, aspirants behind full members. Equals go by their coins.
/// </summary>
public class MembershipComparer : IComparer<BasicPlayer>
{
    public int Compare(BasicPlayer? player1, BasicPlayer? player2)
    {
        if (player1 == null || player2 == null) return (player1 == null).CompareTo(player2 == null);
        if (Rank(player2).CompareTo(Rank(player1)) is not 0 and var order) return order;
        var coins = Service<IPlayerListCoinsManager>();
        return CoinsComparer.Compare(coins.GetPlayerCoins(player1.Id), coins.GetPlayerCoins(player2.Id));
    }

    /// <summary>One digit for each question, the weightiest first.</summary>
    static int Rank(BasicPlayer p)
    {
        ReadOnlySpan<bool> answers =
            [p.IsEmployee, p.IsAdmin, p.IsSVip, p.IsSVip && !p.IsAspirant, p.IsVip, p.IsVip && !p.IsAspirant, !p.IsGuest];
        var rank = 0;
        foreach (var yes in answers) rank = rank * 2 + (yes ? 1 : 0);
        return rank;
    }
}
