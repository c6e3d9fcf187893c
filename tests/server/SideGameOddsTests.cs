using Xunit.Abstractions;

namespace Orb.Server.Tests;

/// <summary>
/// What the side games pay back of all stakes, played as well as possible. SIDE_GAME_ROUNDS=1000000 plays that many rounds and says
/// the figures; the usual number only finds gross errors.
/// </summary>
public class SideGameOddsTests(ITestOutputHelper output)
{
    const long Bet = 100 * Ledger.Coin;
    static readonly int rounds = int.Parse(Environment.GetEnvironmentVariable("SIDE_GAME_ROUNDS") ?? "20000");
    readonly Luck luck = new();

    /// <param name="spread">Of the win of one round, in bets.</param>
    void Check(string game, double paid, double staked, double spread)
    {
        double share = paid / staked;
        output.WriteLine($"{game}: {share:P2} of {rounds:N0} rounds");
        Assert.InRange(share, .75, 1 + 4 * spread / Math.Sqrt(rounds));
    }

    [Fact]
    public void Every_bet_of_the_money_wheel_pays_less_than_it_costs()
    {
        for (int field = 0; field < MoneyWheel.Payouts.Length; field++)
        {
            double share = Enumerable.Range(0, MoneyWheel.Wheel.Length).Sum(slot => MoneyWheel.Win(Bet, [field], slot)) / (double)Bet
                / MoneyWheel.Wheel.Length;
            output.WriteLine($"Money wheel, {MoneyWheel.Payouts[field] - 1}:1: {share:P2}");
            Assert.InRange(share, .75, .95);
        }
    }

    /// <summary>The extra ball is bought exactly where it is worth more than it costs.</summary>
    [Theory, InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6)]
    public void Keno(int count)
    {
        int[] picks = [.. Enumerable.Range(1, count)];
        double paid = 0, staked = 1;
        for (int hits = 1; hits <= count; hits++)
        {
            // Of the picks this many, of the other numbers the rest.
            double chance = Ways(count, hits) * Ways(80 - count, 20 - hits) / Ways(80, 20),
                extra = Win(hits) == 0 || hits == count ? 0 : (Win(hits + 1) - Win(hits)) * (count - hits) / 60;
            paid += chance * (Win(hits) + (extra > 1 ? extra : 0));
            if (extra > 1) staked += chance;
        }
        output.WriteLine($"Keno, {count} numbers: {paid / staked:P2}");
        Assert.InRange(paid / staked, .75, .97);

        double Win(int hits) => Orb.Server.Keno.Win(Bet, picks, Enumerable.Range(1, hits)) / (double)Bet;
        static double Ways(int of, int take) => Enumerable.Range(1, take).Aggregate(1.0, (ways, i) => ways * (of - take + i) / i);
    }

    /// <summary>
    /// Each guess pays 95 % on average, whatever the card and the guess; the lucky coin is worth less than what the fifty guesses before it
    /// cost.
    /// </summary>
    [Fact]
    public void No_guess_of_hi_lo_is_better_than_another()
    {
        for (int rank = 2; rank < 15; rank++)
        {
            var last = new PlayingCard(2, rank);
            var others = Enumerable.Range(0, 52).Select(i => new PlayingCard(i % 4, i / 4 + 2)).Where(c => c != last).ToList();
            var payouts = HiLo.Payouts(last);
            for (int guess = 0; guess < 8; guess++)
            {
                double share = others.Count(c => HiLo.Fits(guess, last, c)) * payouts[guess] / others.Count;
                Assert.True(payouts[guess] == 0 && rank is 13 or 14 || Math.Abs(share - .95) < 1e-9, $"{last} {guess}: {share}");
            }
        }
    }

    [Fact]
    public void Blackjack()
    {
        double paid = 0, staked = 0;
        for (int i = 0; i < rounds; i++)
        {
            var state = Orb.Server.Blackjack.Deal(Bet, luck) with { Asks = false };
            if (!Orb.Server.Blackjack.IsOver(state)) state = Play(state);
            state = Orb.Server.Blackjack.PlayBank(state, luck);
            staked += state.Right == null ? state.Stake : 2 * Bet;
            paid += Orb.Server.Blackjack.Judge(state, state.Left).Winnings
                + (state.Right == null ? 0 : Orb.Server.Blackjack.Judge(state, state.Right).Winnings);
        }
        Check("Blackjack", paid, staked, 1.2);
    }

    /// <summary>The well-known best moves for these rules.</summary>
    Blackjack.State Play(Blackjack.State state)
    {
        int bank = Orb.Server.Blackjack.Value([state.Bank[0]]), pair = Orb.Server.Blackjack.Value([state.Left[0]]);
        if (state.CanSplit && pair switch
        {
            11 or 8 => true,
            2 or 3 => bank is >= 4 and <= 7,
            6 => bank is >= 3 and <= 6,
            7 => bank <= 7,
            9 => bank is <= 6 or 8 or 9,
            _ => false
        })
            return Draw(Draw(Orb.Server.Blackjack.Split(state, luck), bank) with { Active = 1 }, bank);
        int value = Orb.Server.Blackjack.Value(state.Left);
        bool doubles = IsSoft(state.Left)
            ? value switch { 13 or 14 => bank is 5 or 6, 15 or 16 => bank is >= 4 and <= 6, 17 or 18 => bank is >= 3 and <= 6, _ => false }
            : value switch { 11 => bank <= 10, 10 => bank <= 9, 9 => bank is >= 3 and <= 6, _ => false };
        return doubles ? Orb.Server.Blackjack.Hit(state with { Doubled = true }, luck) : Draw(state, bank);
    }

    Blackjack.State Draw(Blackjack.State state, int bank)
    {
        while (true)
        {
            int value = Orb.Server.Blackjack.Value(state.Hand);
            bool stands = IsSoft(state.Hand)
                ? value >= 19 || value == 18 && bank <= 8
                : value >= 17 || value >= 13 && bank <= 6 || value == 12 && bank is >= 4 and <= 6;
            if (stands) return state;
            state = Orb.Server.Blackjack.Hit(state, luck);
        }
    }

    static bool IsSoft(string[] hand) => hand.Any(c => c[0] == 'A')
        && Orb.Server.Blackjack.Value(hand) > hand.Sum(c => c[0] == 'A' ? 1 : Orb.Server.Blackjack.Value([c]));

    /// <summary>The best exchange is found by counting: every hand's worth is known to each group of its cards.</summary>
    [Fact]
    public void Video_poker()
    {
        int[][] choose =
        [
            .. Enumerable.Range(0, 53).Select(n => new[]
            {
                1, n, n * (n - 1) / 2, n * (n - 1) * (n - 2) / 6, n * (n - 1) * (n - 2) / 6 * (n - 3) / 4,
                (int)((long)n * (n - 1) * (n - 2) * (n - 3) * (n - 4) / 120)
            })
        ];
        int[][] worth = [.. Enumerable.Range(0, 6).Select(k => new int[choose[52][k]])];
        int Place(int[] hand, int mask)
        {
            int place = 0, taken = 0;
            for (int i = 0; i < 5; i++)
                if ((mask >> i & 1) == 1)
                    place += choose[hand[i]][++taken];
            return place;
        }

        int[] hand = new int[5];
        var cards = new PlayingCard[5];
        for (hand[4] = 4; hand[4] < 52; hand[4]++)
            for (hand[3] = 3; hand[3] < hand[4]; hand[3]++)
                for (hand[2] = 2; hand[2] < hand[3]; hand[2]++)
                    for (hand[1] = 1; hand[1] < hand[2]; hand[1]++)
                        for (hand[0] = 0; hand[0] < hand[1]; hand[0]++)
                        {
                            for (int i = 0; i < 5; i++) cards[i] = new(hand[i] % 4, hand[i] / 4 + 2);
                            int prize = VideoPoker.Prize(cards);
                            if (prize < 0) continue;
                            for (int mask = 0; mask < 32; mask++) worth[int.PopCount(mask)][Place(hand, mask)] += VideoPoker.Payouts[prize];
                        }

        double paid = 0;
        int[] places = new int[32];
        for (int round = 0; round < rounds; round++)
        {
            int[] dealt = [.. luck.Draw(5, 52).Select(n => n - 1).Order()];
            for (int mask = 0; mask < 32; mask++) places[mask] = worth[int.PopCount(mask)][Place(dealt, mask)];
            double best = 0;
            for (int held = 0; held < 32; held++)
            {
                // Of all hands with the held cards, those with a discarded one can't come.
                long sum = 0;
                for (int gone = 31 ^ held, part = gone; ; part = (part - 1) & gone)
                {
                    sum += int.IsEvenInteger(int.PopCount(part)) ? places[held | part] : -places[held | part];
                    if (part == 0) break;
                }
                best = Math.Max(best, sum / (double)choose[47][5 - int.PopCount(held)]);
            }
            paid += best;
        }
        Check("Video poker", paid, rounds, 5);
    }
}
