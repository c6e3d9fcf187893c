namespace Orb.Server;

/// <summary>One of the server's own players. Name, habit and picture always go together.</summary>
public sealed class Bot : Occupant
{
    readonly int seed;
    readonly long experience;
    readonly string? statusText;
    readonly long[] activeItems;

    public Bot(int id, string name, int[] faces, Content content)
    {
        (Id, Name) = (id, name);
        // The same name has the same life at every start.
        var random = new Random(seed = name.Aggregate(17, (sum, c) => unchecked(sum * 31 + c)));
        Habit = Pick(content.Bots.Habits, random);
        Level = random.Next(Habit.Level[0], Habit.Level[1] + 1);
        var levels = content.Levels.Levels;
        long points = levels.Last(l => l.Level <= Level).Points, next = levels.FirstOrDefault(l => l.Level > Level)?.Points ?? points + 1;
        experience = points * 100 + (long)((next - points) * 100 * random.NextDouble());
        if (random.Next(4) == 0) statusText = content.Bots.StatusTexts[random.Next(content.Bots.StatusTexts.Count)];
        activeItems =
        [
            .. content.Items.Where(i => i.Level <= Level).GroupBy(i => i.Type)
                .Select(type => (long)type.ElementAt(random.Next(type.Count())).Id)
        ];
        Face = faces[random.Next(faces.Length)];
    }

    static HabitData Pick(List<HabitData> habits, Random random)
    {
        int share = random.Next(habits.Sum(h => h.Share));
        return habits.First(h => (share -= h.Share) < 0);
    }

    public override int Id { get; }
    public override string Name { get; }
    public HabitData Habit { get; }
    public int Level { get; }
    public int Face { get; }

    /// <summary>Whoever is in a room sits at its table.</summary>
    public override int Status => Protocol.STATUS_PLAYING;

    /// <summary>Another one for each time in a room.</summary>
    internal object? Stay { get; set; }

    /// <summary>What the last prizes have brought comes on top of what he always has.</summary>
    public long Won { get; internal set; }
    long Coins => (500 + Math.Abs((long)seed) % 9500) * Level * Ledger.Coin + Won;

    public override SPlayerList.Entry Describe() => new()
    {
        uid = Id, name = Name, status = Status, balance = Coins, exp = experience, rating = Level * 25, game = -1,
        levelProgressionSegment = Levels.Segment,
        vip = Habit.Membership > 0, svip = Habit.Membership > 1, icon = Habit.Membership switch { 0 => "", 1 => "vip", _ => "svip" },
        showcase = "", personalStatusMsg = statusText, avatarVersion = 1, activeGameItems = activeItems,
        clanId = Clan?.Id ?? -1, clanName = Clan?.Name, clanAvatarId = Clan?.Badge ?? -1,
    };

    /// <summary>How often in this many rounds.</summary>
    static readonly (int Statistic, int Times, int Rounds)[] habits =
    [
        (Protocol.STAT_BINGO_NUMBER_OF_VLINE, 1, 5), (Protocol.STAT_BINGO_NUMBER_OF_HLINE, 2, 9),
        (Protocol.STAT_BINGO_NUMBER_OF_DLINE, 1, 8),
        (Protocol.STAT_BINGO_NUMBER_OF_PATTERN, 1, 15), (Protocol.STAT_BINGO_NUMBER_OF_BINGO, 1, 12), (Protocol.STAT_WON_ROUNDS, 1, 3),
        (Protocol.STAT_BINGO_NUMBER_OF_SHARED_BINGO, 1, 90), (Protocol.STAT_BINGO_NUMBER_OF_EXTRA_BINGO, 1, 150),
        (Protocol.STAT_BINGO_NUMBER_OF_SUPER_BINGO, 1, 2000), (Protocol.STAT_BINGO_WON_BINGO_WITH_1_CARD, 1, 120),
        (Protocol.STAT_BINGO_WON_BINGO_WITH_3_CARD, 1, 40), (Protocol.STAT_BINGO_WON_BINGO_WITH_6_CARD, 1, 30),
        (Protocol.STAT_BINGO_WON_BINGO_WITH_10_CARD, 1, 120), (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW, 1, 2),
        (Protocol.STAT_BINGO_TEN_BALLS_IN_A_ROW, 1, 900), (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_RED, 1, 100),
        (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_BLUE, 1, 97), (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_GREEN, 1, 104),
        (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_PURPLE, 1, 110), (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_YELLOW, 1, 95),
        (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_ODD, 10, 11), (Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_EVEN, 9, 11),
    ];

    public override Dictionary<int, string?> Statistics()
    {
        int rounds = Level * Level * 3 + Math.Abs(seed % 50);
        Dictionary<int, string?> numbers = new()
        {
            [Protocol.STAT_RATING] = (Level * 25).ToString(), [Protocol.STAT_EXPERIENCE] = experience.ToString(),
            [Protocol.STAT_PLAYED_ROUNDS] = rounds.ToString(),
            [Protocol.STAT_PLAYED_TIME] = $"{rounds / 20}:{rounds % 20 * 3:00}:00", [Protocol.STAT_BALANCE] = Coins.ToString(),
            [Protocol.STAT_LAST_CLAIMED_LEVEL] = Level.ToString(),
            [Protocol.STAT_BINGO_MAX_PLAYERS_IN_GAME] = (20 + Math.Abs(seed % 180)).ToString(),
        };
        foreach (var (statistic, times, of) in habits) numbers[statistic] = (rounds * times / of).ToString();
        foreach (int shown in Player.ShownStatistics) numbers.TryAdd(shown, "0");
        return numbers;
    }
}
