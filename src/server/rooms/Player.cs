namespace Orb.Server;

/// <summary>A client who has signed in.</summary>
public sealed class Player(Account account, Connection connection, Ledger ledger) : Occupant
{
    public Account Account { get; } = account;
    public Connection Connection { get; } = connection;
    public override int Id => Account.Id;
    public override string Name => Account.Name;

    /// <summary>With what he signed in.</summary>
    public string? Credential { get; init; }

    /// <summary>The gift that a link has promised him, if he came by one.</summary>
    public string? LinkedGift { get; init; }

    /// <summary>The client has loaded: it can be told anything.</summary>
    public bool Loaded { get; internal set; }

    /// <summary>Sits at the room's table.</summary>
    public bool Joined { get; internal set; }

    /// <summary>What the player says of himself: free, away, busy or invisible.</summary>
    public int PersonalStatus { get; internal set; }
    public override int Status
        => PersonalStatus != Protocol.STATUS_FREE ? PersonalStatus : Joined ? Protocol.STATUS_PLAYING : Protocol.STATUS_FREE;

    /// <summary>The item in use of each type.</summary>
    public long[] ActiveItems { get; internal set; } = [];

    /// <summary>What others are told of them.</summary>
    public long[] ShownItems { get; internal set; } = [];

    readonly Dictionary<Type, object> notes = [];

    /// <summary>What a feature remembers until the next sign-in.</summary>
    public T Note<T>() where T : class, new()
    {
        if (!notes.TryGetValue(typeof(T), out object? note)) notes[typeof(T)] = note = new T();
        return (T)note;
    }

    /// <summary>Rises with each new picture of him.</summary>
    public int AvatarVersion { get; internal set; }

    public void Send(Msg msg) => Connection.Send(msg);

    /// <summary>News of something that he hears of as a whole when he has loaded.</summary>
    public void SendLoaded(Msg msg)
    {
        if (Loaded) Send(msg);
    }
    public long Balance(Unit unit) => ledger.Balance(Account, unit);

    public override SPlayerList.Entry Describe() => new()
    {
        uid = Id, name = Name, status = Status, balance = Balance(Unit.Coins), exp = Balance(Unit.Experience),
        stamps = Balance(Unit.Stamps),
        booklets = Balance(Unit.Booklets), rating = ledger.Statistic(Account, Protocol.STAT_RATING), vip = Account.Vip,
        svip = Account.SuperVip,
        admin = Account.Staff.HasFlag(Staff.Admin), employee = Account.Staff.HasFlag(Staff.Employee), guest = Account.Guest,
        icon = Account.Icon, game = -1,
        personalStatusMsg = Account.StatusText, showcase = Account.Showcase ?? "", levelProgressionSegment = Levels.Segment,
        activeGameItems = ShownItems, avatarVersion = AvatarVersion, clanId = Clan?.Id ?? -1, clanName = Clan?.Name,
        clanAvatarId = Clan?.Badge ?? -1,
    };

    /// <summary>Clients wait for them.</summary>
    internal static readonly int[] ShownStatistics =
    [
        Protocol.STAT_RATING, Protocol.STAT_EXPERIENCE, Protocol.STAT_PLAYED_ROUNDS, Protocol.STAT_PLAYED_TIME, Protocol.STAT_SNOOPED_TIME,
        Protocol.STAT_WON_ROUNDS,
        .. Enumerable.Range(Protocol.STAT_BINGO_NUMBER_OF_VLINE,
            Protocol.STAT_BINGO_NUMBER_OF_DLINE - Protocol.STAT_BINGO_NUMBER_OF_VLINE + 1),
    ];

    public override Dictionary<int, string?> Statistics() => Statistics(Account, ledger);

    public static Dictionary<int, string?> Statistics(Account account, Ledger ledger)
    {
        var stats = ledger.Statistics(account).ToDictionary(s => s.Key, s => (string?)s.Value.ToString());
        foreach (int shown in ShownStatistics) stats.TryAdd(shown, "0");
        foreach (int id in (int[])[Protocol.STAT_PLAYED_TIME, Protocol.STAT_SNOOPED_TIME])
        {
            var time = TimeSpan.FromSeconds(ledger.Statistic(account, id));
            stats[id] = $"{(int)time.TotalHours}:{time:mm\\:ss}";
        }
        stats[Protocol.STAT_EXPERIENCE] = ledger.Balance(account, Unit.Experience).ToString();
        stats[Protocol.STAT_BALANCE] = ledger.Balance(account, Unit.Coins).ToString();
        return stats;
    }
}
