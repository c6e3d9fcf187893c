namespace Orb.Server;

/// <summary>Five cards, of which the player exchanges some once.</summary>
public sealed class VideoPoker : SideGame
{
    public static readonly short[] Payouts = [800, 50, 25, 9, 6, 4, 3, 2, 1];

    public sealed record Hand(long Bet, string[] Cards);

    public override int Id => 2;
    public override string UnlockLevel(int machine) => "CASINO_VIDEOPOKER_MINIGAME_UNLOCK_LEVEL";

    public override void Open(Visit visit)
    {
        visit.Send(new SVideoPokerMiniConfig { bets = Bets, payoutTable = Payouts });
        if (visit.Load<Hand>() is { } open) Deal(visit, open);
    }

    public override void Answer(Visit visit, Msg msg)
    {
        switch (msg)
        {
            case Msg.LongM { MessageId: CasinoProtocol.C_VIDEO_POKER_DEAL, Value: var bet } when visit.Load<Hand>() == null:
                var cards = new List<PlayingCard>();
                while (cards.Count < 5) cards.Add(visit.Luck.Card(cards));
                var hand = new Hand(bet, [.. cards.Select(c => c.ToString())]);
                if (!IsBet(bet)) visit.Refuse();
                else if (visit.Book(bet, 0, hand)) Deal(visit, hand);
                break;
            case CVideoPokerMiniMove move when visit.Load<Hand>() is { } open: Draw(visit, open, move); break;
            case Msg.LongM { MessageId: CasinoProtocol.C_VIDEO_POKER_DEAL } or CVideoPokerMiniMove: Open(visit); break;
        }
    }

    static void Deal(Visit visit, Hand hand) => visit.Send(new SVideoPokerMiniDeal
    { bet = hand.Bet, hand = [.. hand.Cards.Select(c => Show(PlayingCard.Parse(c)))] });
    static com.orbalt.client.data.card.Card Show(PlayingCard card) => card.ToCard(card.Rank);

    static void Draw(Visit visit, Hand hand, CVideoPokerMiniMove move)
    {
        PlayingCard[] cards = [.. hand.Cards.Select(PlayingCard.Parse)];
        Exchange(cards, i => move.pick?.ElementAtOrDefault(i) != null, visit.Luck);
        int prize = Prize(cards);
        long won = prize < 0 ? 0 : hand.Bet * Payouts[prize];
        visit.Keep(null, won);
        visit.Send(new SVideoPokerMiniResult { winType = (sbyte)prize, winnings = won, hand = [.. cards.Select(Show)] });
        visit.Pay();
    }

    public static void Exchange(PlayingCard[] cards, Func<int, bool> held, Luck luck)
    {
        List<PlayingCard> gone = [.. cards];
        for (int i = 0; i < cards.Length; i++)
            if (!held(i))
                gone.Add(cards[i] = luck.Card(gone));
    }

    /// <summary>The row of the pay table, or -1.</summary>
    public static int Prize(IReadOnlyList<PlayingCard> cards)
    {
        Span<int> counts = stackalloc int[15];
        bool flush = true;
        int low = 15, high = 0, mask = 0;
        foreach (var card in cards)
        {
            counts[card.Rank]++;
            mask |= 1 << card.Rank;
            (low, high) = (Math.Min(low, card.Rank), Math.Max(high, card.Rank));
            flush &= card.Suit == cards[0].Suit;
        }
        const int wheel = 1 << 14 | 1 << 2 | 1 << 3 | 1 << 4 | 1 << 5;
        bool straight = mask == wheel || int.PopCount(mask) == 5 && high - low == 4;
        int pairs = 0, best = 0;
        bool highPair = false;
        for (int rank = 2; rank < 15; rank++)
        {
            best = Math.Max(best, counts[rank]);
            if (counts[rank] != 2) continue;
            pairs++;
            highPair |= rank > 10;
        }
        return straight && flush ? low == 10 ? 0 : 1
            : best == 4 ? 2
            : best == 3 && pairs == 1 ? 3
            : flush ? 4
            : straight ? 5
            : best == 3 ? 6
            : pairs == 2 ? 7
            : highPair ? 8 : -1;
    }
}
