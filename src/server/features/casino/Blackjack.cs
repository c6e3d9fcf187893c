namespace Orb.Server;

/// <summary>
/// One player against the bank, from six fresh decks. The bank stands on 17 and looks for blackjack first; blackjack pays 3 to 2. One
/// split,
/// and no doubling after it.
/// </summary>
public sealed class Blackjack : SideGame
{
    const int Decks = 6, Target = 21, BankStands = 17;
    const short LostOrWon = 1, Bust = 2, Push = 3, Natural = 4, Insured = 6;

    /// <summary>Two hands after a split; <see cref="Active"/> is the one in play.</summary>
    public sealed record State(
        long Bet,
        string[] Left,
        string[]? Right,
        string[] Bank,
        bool Asks = false,
        long Insurance = 0,
        int Active = 0,
        bool Doubled = false)
    {
        public string[] Hand => Active == 0 ? Left : Right!;
        public State With(string[] hand) => Active == 0 ? this with { Left = hand } : this with { Right = hand };
        public bool Fresh => Right == null && Left.Length == 2;
        public long Stake => Doubled ? Bet * 2 : Bet;
        public bool CanSplit => Fresh && Worth(PlayingCard.Parse(Left[0])) == Worth(PlayingCard.Parse(Left[1]));
    }

    public sealed record Outcome(long Winnings, short Type, bool DealerWon);

    public override int Id => 5;
    public override string UnlockLevel(int machine) => "CASINO_BLACKJACK_MINIGAME_UNLOCK_LEVEL";

    static int Worth(PlayingCard card) => card.Rank == 14 ? 11 : Math.Min(card.Rank, 10);

    public static int Value(IEnumerable<string> hand)
    {
        int sum = 0;
        bool ace = false;
        foreach (string text in hand)
        {
            int worth = Worth(PlayingCard.Parse(text));
            ace |= worth == 11;
            sum += worth == 11 ? 1 : worth;
        }
        return ace && sum <= 11 ? sum + 10 : sum;
    }

    static bool IsNatural(string[] hand) => hand.Length == 2 && Value(hand) == Target;

    // ---- the rules, which the simulation plays as well

    public static string Next(State state, Luck luck)
        => luck.Card([.. state.Left.Concat(state.Right ?? []).Concat(state.Bank).Select(PlayingCard.Parse)], Decks).ToString();

    public static State Deal(long bet, Luck luck)
    {
        var state = new State(bet, [], null, []);
        for (int i = 0; i < 2; i++)
        {
            state = state with { Left = [.. state.Left, Next(state, luck)] };
            state = state with { Bank = [.. state.Bank, Next(state, luck)] };
        }
        return state with { Asks = PlayingCard.Parse(state.Bank[0]).Rank == 14 && !IsNatural(state.Left) };
    }

    /// <summary>Decided with the first cards.</summary>
    public static bool IsOver(State state) => state is { Fresh: true, Asks: false } && (IsNatural(state.Left) || IsNatural(state.Bank));

    public static State Hit(State state, Luck luck) => state.With([.. state.Hand, Next(state, luck)]);

    public static State Split(State state, Luck luck)
    {
        state = state with { Left = [state.Left[0]], Right = [state.Left[1]] };
        state = state with { Left = [.. state.Left, Next(state, luck)] };
        return state with { Right = [.. state.Right!, Next(state, luck)] };
    }

    /// <summary>The bank draws, unless everything is decided.</summary>
    public static State PlayBank(State state, Luck luck)
    {
        bool open = !IsOver(state) && (Value(state.Left) <= Target || state.Right != null && Value(state.Right) <= Target);
        while (open && Value(state.Bank) < BankStands) state = state with { Bank = [.. state.Bank, Next(state, luck)] };
        return state;
    }

    /// <summary>What a hand brings, the stake included.</summary>
    public static Outcome Judge(State state, string[] hand)
    {
        int mine = Value(hand), bank = Value(state.Bank);
        bool natural = state.Right == null && IsNatural(hand), bankNatural = IsNatural(state.Bank);
        if (bankNatural && !natural) return new(state.Insurance * 3, state.Insurance > 0 ? Insured : Natural, true);
        if (natural && !bankNatural) return new(state.Bet * 5 / 2, Natural, false);
        if (mine > Target) return new(0, Bust, true);
        if (bank > Target) return new(state.Stake * 2, Bust, false);
        return mine == bank ? new(state.Stake, Push, false) : new(mine > bank ? state.Stake * 2 : 0, LostOrWon, mine < bank);
    }

    // ---- the player

    public override void Open(Visit visit)
    {
        visit.Send(new SBlackjackMiniConfig { bets = Bets });
        if (visit.Load<State>() is not { } open) return;
        visit.Send(new SBlackjackMiniRestore
        {
            leftHand = Show(open.Left), leftHandValue = (sbyte)Value(open.Left), rightHand = open.Right == null ? null : Show(open.Right),
            rightHandValue = (sbyte)(open.Right == null ? 0 : Value(open.Right)),
            dealer = Show(open.Bank)[0], insurance = open.Asks, splitting = open.CanSplit, doublingDown = open.Fresh,
            isLeftHandActive = open.Active == 0,
        });
    }

    static List<com.orbalt.client.data.card.Card?> Show(IEnumerable<string> cards)
        => [.. cards.Select(PlayingCard.Parse).Select(c => c.ToCard(Worth(c)))];

    public override void Answer(Visit visit, Msg msg)
    {
        if (msg is Msg.LongM { MessageId: CasinoProtocol.C_BLACKJACK_DEAL, Value: var bet })
        {
            if (!IsBet(bet) || visit.Load<State>() != null) visit.Refuse();
            else Begin(visit, bet);
            return;
        }
        if (visit.Load<State>() is not { } state)
        {
            // Standing on a hand that has just ended by itself needs no answer, anything else does.
            if (msg.MessageId is >= CasinoProtocol.C_BLACKJACK_INSURE and <= CasinoProtocol.C_BLACKJACK_HIT) Open(visit);
            return;
        }
        if (state.Asks != msg is Msg.Bool)
        {
            visit.Refuse();
            return;
        }
        switch (msg)
        {
            case Msg.Bool { MessageId: CasinoProtocol.C_BLACKJACK_INSURE, Value: var insures }: Insure(visit, state, insures); break;
            case { MessageId: CasinoProtocol.C_BLACKJACK_SPLIT } when state.CanSplit:
                state = Split(state, visit.Luck);
                if (!visit.Book(state.Bet, 0, state)) break;
                visit.Send(new SBlackjackMiniSplit
                {
                    leftHand = Show(state.Left), rightHand = Show(state.Right!), leftHandValue = (sbyte)Value(state.Left),
                    rightHandValue = (sbyte)Value(state.Right!), canDraw = true
                });
                break;
            case { MessageId: CasinoProtocol.C_BLACKJACK_DOUBLE } when state.Fresh:
                state = Hit(state with { Doubled = true }, visit.Luck);
                if (!visit.Book(state.Bet, 0, state)) break;
                visit.Send(new SBlackjackMiniHit { card = Show(state.Left)[^1], handValue = (sbyte)Value(state.Left) });
                Finish(visit, state);
                break;
            case { MessageId: CasinoProtocol.C_BLACKJACK_HIT }: Hit(visit, state); break;
            case { MessageId: CasinoProtocol.C_BLACKJACK_STAND } when state is { Right: not null, Active: 0 }: visit.Keep(state with { Active = 1 }); break;
            case { MessageId: CasinoProtocol.C_BLACKJACK_STAND }: Finish(visit, state); break;
            default: visit.Refuse(); break;
        }
    }

    static void Begin(Visit visit, long bet)
    {
        var state = Deal(bet, visit.Luck);
        if (!visit.Book(bet, 0, state)) return;
        bool over = IsOver(state);
        visit.Send(new SBlackjackMiniDeal
        {
            hand = Show(state.Left), handValue = (sbyte)Value(state.Left), dealer = Show(state.Bank)[0], insurance = state.Asks,
            splitting = !over && state.CanSplit, doublingDown = !over,
        });
        if (over) Finish(visit, state);
    }

    static void Insure(Visit visit, State state, bool insures)
    {
        long cost = insures ? state.Bet / 2 : 0;
        state = state with { Asks = false, Insurance = cost };
        if (!visit.Book(cost, 0, state)) return;
        if (IsOver(state)) Finish(visit, state);
        else visit.Send(new Msg(CasinoProtocol.S_BLACKJACK_INSURED));
    }

    static void Hit(Visit visit, State state)
    {
        state = Hit(state, visit.Luck);
        bool ends = Value(state.Hand) >= Target, next = ends && state is { Right: not null, Active: 0 };
        visit.Keep(next ? state with { Active = 1 } : state);
        visit.Send(new SBlackjackMiniHit { card = Show(state.Hand)[^1], handValue = (sbyte)Value(state.Hand), nextHand = next });
        if (ends && !next) Finish(visit, state);
    }

    /// <summary>The balance follows when the player has seen the bank's cards.</summary>
    static void Finish(Visit visit, State state)
    {
        state = PlayBank(state, visit.Luck);
        var (left, right) = (Judge(state, state.Left), state.Right == null ? null : Judge(state, state.Right));
        visit.Keep(null, left.Winnings + (right?.Winnings ?? 0));
        visit.Send(new SBlackjackMiniResult
        { dealer = Show(state.Bank), leftHand = Show(left), rightHand = Show(right ?? new(0, 0, false)) });
        visit.PayLater(state.Bank.Length);
    }

    static SBlackjackMiniResult.Result Show(Outcome outcome) => new()
    { winnings = outcome.Winnings, winType = outcome.Type, dealerWon = outcome.DealerWon };
}
