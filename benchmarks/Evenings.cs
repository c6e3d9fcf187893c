using System.Globalization;
using Orb.Server;

namespace Orb.Benchmarks;

/// <summary>
/// What players have after some hours, by the rules in the server's content files: prizes, the other players, levels and gifts.
/// Whoever changes a rule sees here what it does. Middle values of many players.
/// </summary>
static class Evenings
{
    const int Players = 40_000, RoundsAnHour = 17, RoundsPlayed = 20_000, HandsPlayed = 50;
    const int CheapPrice = 25;
    static readonly int[] hours = [1, 3, 8];
    static readonly (int Price, int Cards)[] habits = [(100, 5), (25, 4)];

    /// <summary>What one round has brought.</summary>
    readonly record struct Outcome(long Coins, int Experience);

    /// <param name="Rounds">By price and number of cards.</param>
    sealed record Rules(LevelsData Levels, GiftsData Gifts, Dictionary<(int Price, int Cards), Outcome[]> Rounds);

    public static int Print(string? folder)
    {
        var content = new Server.Content(folder ?? new ServerOptions().ContentFolder);
        var rules = new Rules(content.Levels, content.Read<GiftsData>("gifts"), []);
        int most = habits.Max(h => h.Cards);
        foreach (int price in habits.Select(h => h.Price).Append(CheapPrice).Distinct())
            foreach (var (cards, outcomes) in PlayRounds(content, price, most))
                rules.Rounds[(price, cards)] = outcomes;

        Console.WriteLine($"{"plays",-18} {"coins after " + string.Join(", ", hours) + " hours",-28} level");
        foreach (var (price, cards) in habits)
        {
            var evenings = new (long Coins, int Level)[Players][];
            Parallel.For(0, Players, i => evenings[i] = Evening(rules, price, cards, new Random(i)));
            string coins = string.Join(", ", hours.Select((_, i) => Middle(e => e[i].Coins).ToString("N0", CultureInfo.InvariantCulture)));
            string levels = string.Join(", ", hours.Select((_, i) => Middle(e => e[i].Level)));
            Console.WriteLine($"{$"at {price}, {cards} cards",-18} {coins,-28} {levels}");

            long Middle(Func<(long Coins, int Level)[], long> value) => evenings.Select(value).Order().ElementAt(Players / 2);
        }
        return 0;
    }

    /// <summary>One player's coins and level at each of the hours.</summary>
    static (long Coins, int Level)[] Evening(Rules rules, int price, int cards, Random random)
    {
        var levels = rules.Levels.Levels;
        var (coins, experience, level, helped) = (rules.Levels.StartCoins, 0L, 0, -rules.Gifts.HelpEvery);
        var seen = new (long, int)[hours.Length];
        for (int round = 0; round < hours[^1] * RoundsAnHour; round++)
        {
            if (round % RoundsAnHour == rules.Gifts.FirstTimedGift * RoundsAnHour / 3600) coins += levels[level].HourlyGift;
            int paid = coins >= price * cards ? price : CheapPrice, bought = (int)Math.Min(cards, coins / paid);
            if (bought > 0)
            {
                var outcomes = rules.Rounds[(paid, bought)];
                var outcome = outcomes[random.Next(outcomes.Length)];
                coins += outcome.Coins - paid * bought;
                experience += outcome.Experience;
            }
            while (level + 1 < levels.Count && levels[level + 1].Points * 100 <= experience) coins += levels[++level].Gift;
            int now = round * 3600 / RoundsAnHour;
            if (coins < paid && now - helped >= rules.Gifts.HelpEvery) (coins, helped) = (coins + rules.Gifts.Help, now);
            if (Array.IndexOf(hours, (round + 1) / RoundsAnHour) is >= 0 and var hour && (round + 1) % RoundsAnHour == 0)
                seen[hour] = (coins, levels[level].Level);
        }
        return seen;
    }

    /// <summary>
    /// Rounds in the rooms of this price where players daub, with all that the others there do. Gives the outcomes for each number of cards.
    /// </summary>
    static Dictionary<int, Outcome[]> PlayRounds(Server.Content content, int price, int most)
    {
        var rules = content.Rules.RuleSets.ToDictionary(r => r.Id);
        RoomData[] rooms = [.. content.Rooms.Where(r => rules[r.RuleSet] is { Group: 0, Auto: false } set && set.Price == price && !r.Vip)];
        Bot[] bots =
        [
            .. content.Bots.People.SelectMany(p => p.Names.Select(n => (Name: n, p.Faces))).Index()
                .Select(b => new Bot(b.Index + 1, b.Item.Name, b.Item.Faces, content))
        ];
        var chances = rooms.ToDictionary(r => r, r => content.Bots.Habits.ToDictionary(h => h, h => Chance(h, r)));
        var outcomes = Enumerable.Range(1, most).ToDictionary(n => n, _ => new Outcome[RoundsPlayed * HandsPlayed]);
        Parallel.For(0, RoundsPlayed, i =>
        {
            var random = new Random(i);
            var data = rooms[random.Next(rooms.Length)];
            var room = new Room(data.Port, data, rules[data.RuleSet]);
            foreach (var bot in bots)
                if (random.NextDouble() < chances[data][bot.Habit])
                    room.Occupants[bot.Id] = bot;
            while (room.Occupants.Count < Bots.Fewest)
            {
                var bot = bots[random.Next(bots.Length)];
                room.Occupants[bot.Id] = bot;
            }
            int[] balls = [.. Enumerable.Range(1, room.Balls)];
            random.Shuffle(balls);
            room.Round = new Server.Round(room, i, balls, content.Patterns[random.Next(content.Patterns.Count)].Replace(" ", ""));
            Bots.Buy(room, random);
            Play(room, random, most, (hand, cards, outcome) => outcomes[cards][i * HandsPlayed + hand] = outcome);
        });
        return outcomes;

        // How much of his time somebody with these habits spends in the room.
        double Chance(HabitData habit, RoomData room)
        {
            double stay = habit.Stay.Average() * Bots.Stays;
            return Plays(room)
                ? stay / (stay + habit.Rest.Average()) * room.Popularity / content.Rooms.Where(Plays).Sum(r => r.Popularity)
                : 0;

            bool Plays(RoomData room) => !room.Full && !room.Maintenance && rules[room.RuleSet].Price <= habit.MaxPrice;
        }
    }

    /// <summary>
    /// One round as it goes for a player with one card, with two, and so on; again and again with other cards, for his own luck
    /// makes the greatest difference.
    /// </summary>
    static void Play(Room room, Random random, int most, Action<int, int, Outcome> tell)
    {
        var round = room.Round;
        int[] drawnAs = new int[room.Balls + 1];
        for (int i = 0; i < round.Balls.Length; i++) drawnAs[round.Balls[i]] = i + 1;
        BingoCard[] others = [.. Enumerable.Range(0, round.Sold()).Select(_ => BingoCard.Deal(room.Rules.NinetyBall, random))];
        var best = room.Prizes.ToDictionary(p => p, p => First(others, p));
        for (int i = 0; i < HandsPlayed; i++) PlayHand(i);

        void PlayHand(int number)
        {
            var hand = round.Hands[0] = new Hand(new Account { Id = 0, Name = "" });
            for (int cards = 1; cards <= most; cards++)
            {
                hand.Cards[cards] = BingoCard.Deal(room.Rules.NinetyBall, random);
                if (room.Data.FreeCards is [var pack, var free] && cards % pack == 0)
                    for (int f = 0; f < free; f++)
                        hand.Cards[most + hand.Cards.Count] = BingoCard.Deal(room.Rules.NinetyBall, random, Payment.Free);
                var (coins, bingo, won) = (0L, 0, new List<Prize>());
                foreach (var prize in room.Prizes)
                {
                    // The consolation is for the next full card.
                    int after = prize == Prize.Consolation ? bingo : 0;
                    var (mine, theirs) = (First(hand.Cards.Values, prize, after), after > 0 ? First(others, prize, after) : best[prize]);
                    if (prize == Prize.Bingo) bingo = Math.Min(mine.Ball, theirs.Ball);
                    if (mine.Ball > theirs.Ball) continue;
                    int winners = mine.Cards + (mine.Ball == theirs.Ball ? theirs.Cards : 0);
                    coins += Pots.Of(room, prize) / Ledger.Coin / winners * mine.Cards;
                    won.Add(prize);
                }
                tell(number, cards, new Outcome(coins, cards * Buying.Experience(room) + Results.Experience(won)));
            }
        }

        // The ball with which somebody has the prize, and how many cards have it then.
        (int Ball, int Cards) First(IEnumerable<BingoCard> cards, Prize prize, int after = 0)
        {
            var (ball, count) = (int.MaxValue, 0);
            foreach (var card in cards)
            {
                int at = card.CompleteAt(prize, round.PatternBits, drawnAs);
                if (at > ball || at <= after) continue;
                count = at == ball ? count + 1 : 1;
                ball = at;
            }
            return (ball, count);
        }
    }
}
