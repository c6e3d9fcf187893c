namespace Orb.Server;

/// <summary>One round of a room: its balls, who holds which cards, and what has been won.</summary>
public sealed class Round(Room room, long id, int[] balls, string pattern)
{
    readonly List<BotCard> botCards = [];

    public Room Room { get; } = room;

    /// <summary>No other round ever has it.</summary>
    public long Id { get; } = id;

    /// <summary>All balls in the order in which they come, and how many have come.</summary>
    public int[] Balls { get; } = balls;
    public int Drawn { get; internal set; }

    /// <summary>The cells of the pattern prize, 25 characters 0 or 1.</summary>
    public string Pattern { get; } = pattern;
    public int PatternBits { get; } = pattern.Select((c, i) => c == '1' ? 1 << i : 0).Sum();

    /// <summary>The cards of players, by account. They play on while their owner is away.</summary>
    public SortedDictionary<int, Hand> Hands { get; } = [];

    /// <summary>How many cards the rooms' own players buy, and in which second of the sale.</summary>
    public List<(Bot Bot, int Cards, int Second)> Bots { get; } = [];

    public List<Win> Wins { get; } = [];

    /// <summary>Whoever has named the first ball has got his coins.</summary>
    public bool BetsSettled { get; internal set; }

    /// <summary>The full card also wins the jackpot, if no other room was first.</summary>
    public bool Super { get; init; }

    /// <summary>What somebody has won of it.</summary>
    public long JackpotWon { get; set; }

    /// <summary>What the house has put into the pots.</summary>
    public long Gift { get; set; }

    /// <summary>The full card has been won, and the next one wins the consolation.</summary>
    public bool Consoling { get; internal set; }
    public bool ConsolationAnnounced { get; internal set; }
    public bool AwaitsConsolation => !ConsolationAnnounced && IsWon(Prize.Bingo) && Room.Prizes.Contains(Prize.Consolation);

    public bool IsDrawn(int number) => Array.IndexOf(Balls, number, 0, Drawn) >= 0;

    /// <summary>What can still be won now, the smaller prizes first.</summary>
    public IEnumerable<Prize> Open => Room.Prizes.Where(p => (p != Prize.Consolation || Consoling) && !IsWon(p));
    public bool IsWon(Prize prize) => Wins.Any(w => w.Prize == prize);
    public bool Over => Room.Prizes.All(IsWon);

    /// <summary>Cards sold when the sale has gone on for so long.</summary>
    public int Sold(int seconds = int.MaxValue)
        => Hands.Values.Sum(h => h.Cards.Count) + Bots.Where(b => b.Second <= seconds).Sum(b => b.Cards);

    /// <summary>Deals the cards of the rooms' own players and works out when each wins. The cards follow from the round's id.</summary>
    public void DealToBots()
    {
        int[] drawnAs = new int[Balls.Length + 1];
        for (int i = 0; i < Balls.Length; i++) drawnAs[Balls[i]] = i + 1;
        botCards.Clear();
        foreach (var (bot, cards, _) in Bots)
            for (int slot = 0; slot < cards; slot++)
            {
                var card = BingoCard.Deal(Room.Rules.NinetyBall, new Random(HashCode(Id, bot.Id, slot)));
                botCards.Add(new BotCard(bot, Room.Prizes.ToDictionary(p => p, p => card.CompleteAt(p, PatternBits, drawnAs))));
            }
    }

    /// <summary>For trials: these numbers come next. Those that have come stay where they are.</summary>
    public void Bring(int[] numbers)
    {
        int next = Drawn;
        foreach (int number in numbers)
            if (Array.IndexOf(Balls, number, next) is >= 0 and var at)
            {
                Array.Copy(Balls, next, Balls, next + 1, at - next);
                Balls[next++] = number;
            }
        DealToBots();
    }

    static int HashCode(long round, int bot, int slot) => unchecked((int)(round ^ round >> 32) * 31 + bot * 101 + slot);

    /// <summary>The rooms' own players who have this prize by now, once for each card.</summary>
    public IEnumerable<Bot> BotsWith(Prize prize)
    {
        // Whoever shared the full card has had his prize.
        int after = prize == Prize.Consolation ? Wins.First(w => w.Prize == Prize.Bingo).Drawn : 0;
        return botCards.Where(c => c.CompleteAt[prize] <= Drawn && c.CompleteAt[prize] > after).Select(c => c.Bot);
    }

    public bool HasWonBingo(Hand hand, int slot)
        => Wins.Any(w => w.Prize == Prize.Bingo && w.Winners.Any(x => x.Id == hand.Account.Id && x.Cards.Contains(slot)));

    /// <summary>The ball with which the last prize goes, if players change nothing.</summary>
    public int ExpectedBalls()
    {
        if (botCards.Count == 0) return Balls.Length * 7 / 10;
        return Room.Prizes.Max(p => botCards.Min(c => c.CompleteAt[p]));
    }

    /// <summary>The player, if he sits here and can be told.</summary>
    public Player? PlayerAtTable(int account)
        => Room.Occupants.GetValueOrDefault(account) is Player { Joined: true } player ? player : null;

    sealed record BotCard(Bot Bot, Dictionary<Prize, int> CompleteAt);
}

/// <summary>The cards that one player holds in a round, by their places on his screen.</summary>
public sealed class Hand(Account account)
{
    public Account Account { get; } = account;
    public SortedDictionary<int, BingoCard> Cards { get; } = [];

    public int Bought => Cards.Values.Count(c => c.Payment != Payment.Free);
}

/// <param name="Drawn">How many balls had come.</param>
public sealed record Win(Prize Prize, int Drawn, List<Winner> Winners);

/// <param name="Cards">Places of the cards that won, if a player holds them.</param>
public sealed record Winner(int Id, string Name, int[] Cards, int Count, long Coins);
