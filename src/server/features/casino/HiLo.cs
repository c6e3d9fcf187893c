namespace Orb.Server;

/// <summary>How will the next card compare with the last? The ace is the lowest, the king the highest; an equal card is neither.</summary>
public sealed class HiLo : SideGame
{
    const double Share = .95;

    /// <summary>Luck comes after this many guesses at the earliest, and then not at once.</summary>
    const int CoinAfter = 50, CoinChance = 10;

    /// <param name="Stake">What the next guess is about, and the player's should he leave: his bet, or what he has won so far.</param>
    /// <param name="Card">Null between two games.</param>
    public sealed record State(long Stake, bool Won, string? Card, int Guesses);

    public override int Id => 4;

    public static int Worth(PlayingCard card) => card.Rank == 14 ? 1 : card.Rank;

    /// <summary>Lower, higher, red, black, and both together.</summary>
    public static bool Fits(int guess, PlayingCard last, PlayingCard next)
    {
        bool lower = Worth(next) < Worth(last), higher = Worth(next) > Worth(last);
        return guess switch
        {
            0 => lower,
            1 => higher,
            2 => next.Red,
            3 => !next.Red,
            4 => lower && next.Red,
            5 => lower && !next.Red,
            6 => higher && next.Red,
            7 => higher && !next.Red,
            _ => false
        };
    }

    /// <summary>The less likely a guess, the more it pays; 0 where it can't come true.</summary>
    public static double[] Payouts(PlayingCard last)
    {
        var others = Enumerable.Range(0, 52).Select(i => new PlayingCard(i % 4, i / 4 + 2)).Where(c => c != last).ToList();
        return
        [
            .. Enumerable.Range(0, 8).Select(guess
                => others.Count(c => Fits(guess, last, c)) is > 0 and var fitting ? Share * others.Count / fitting : 0)
        ];
    }

    public override void Open(Visit visit) => visit.Send(new SHiLoMiniConfig { bets = Bets });

    /// <summary>Whoever leaves takes what is his: his win, or the bet on which nothing was decided.</summary>
    public override void Settle(Visit visit)
    {
        if (visit.Load<State>() is { Card: not null } open) visit.Keep(open with { Stake = 0, Won = false, Card = null }, open.Stake);
    }

    public override void Answer(Visit visit, Msg msg)
    {
        var state = visit.Load<State>() ?? new State(0, false, null, 0);
        switch (msg)
        {
            case Msg.LongM { MessageId: CasinoProtocol.C_HI_LO_START, Value: var bet }:
                if (!IsBet(bet) || state.Card != null) visit.Refuse();
                else
                {
                    var first = visit.Luck.Card([]);
                    if (visit.Book(bet, 0, state with { Stake = bet, Won = false, Card = first.ToString() }))
                        Show(visit, first, 0, false, 0);
                }
                break;
            case Msg.Int { MessageId: CasinoProtocol.C_HI_LO_GUESS, Value: var guess } when state.Card != null: Guess(visit, state, guess); break;
            case Msg.Int { MessageId: CasinoProtocol.C_HI_LO_GUESS }: Open(visit); break;
            case { MessageId: CasinoProtocol.C_HI_LO_COLLECT } when state is { Won: true, Card: not null }:
                Settle(visit);
                visit.Pay();
                break;
        }
    }

    static void Guess(Visit visit, State state, int guess)
    {
        var last = PlayingCard.Parse(state.Card!);
        if (guess is < 0 or > 7 || Payouts(last)[guess] == 0)
        {
            Show(visit, last, state.Won ? state.Stake : 0, false, 0);
            return;
        }
        var next = visit.Luck.Card([last]);
        if (!Fits(guess, last, next))
        {
            visit.Keep(new State(0, false, null, state.Guesses + 1));
            Show(visit, next, 0, true, 0);
            return;
        }
        bool lucky = state.Guesses >= CoinAfter && visit.Luck.Next(CoinChance) == 0;
        long coin = lucky ? Ledger.Coin : 0, won = (long)(state.Stake * Payouts(last)[guess]) + coin;
        visit.Keep(new State(won, true, next.ToString(), lucky ? 0 : state.Guesses + 1));
        Show(visit, next, won, false, coin);
    }

    static void Show(Visit visit, PlayingCard card, long winnings, bool over, long coin) =>
        visit.Send(new SHiLoMiniMove
        { card = card.ToCard(Worth(card)), payouts = Payouts(card), winnings = winnings, gameOver = over, luckyCoin = coin });
}
