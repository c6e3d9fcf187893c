namespace Orb.Server;

/// <summary>
/// The server's own players as friends: they answer requests, sometimes ask, and are glad with whoever wins. On a quiet server they only
/// answer, always with yes; a command has them do the rest.
/// </summary>
public sealed class BotFriends(Game game) : Feature(game)
{
    /// <summary>A player who has just begun has enough to look at.</summary>
    const int FirstRounds = 8;
    const int MostAskers = 10;

    /// <summary>Minutes of play between two who ask, on average.</summary>
    const int AskEvery = 25;

    /// <summary>Seconds until the same friend's next win is told.</summary>
    const int BetweenWins = 600;

    /// <summary>Of this many bingos of the server's own players one goes with the last thing of a collection.</summary>
    const int WinsOfCollection = 6;

    readonly Random random = new();
    readonly Dictionary<int, long> wins = [];

    /// <summary>Those who answer no request.</summary>
    readonly HashSet<int> silent = [];

    Friends Friends => Game.Feature<Friends>();
    Bots Bots => Game.Feature<Bots>();

    public override void Register(Answers on) => on.Console("friend",
        "friend BOT ask [PLAYER] | waits | win | collect COLLECTION | go [ROOM]: one of the server's own players asks for friendship, answers nobody who asks him, has won a bingo or all things of a collection, or leaves for another room or for home",
        words =>
        {
            if (words.Length < 2 || Bots.Find(words[0]) is not { } bot) throw new ArgumentException("Who?");
            switch (words[1])
            {
                case "ask":
                    foreach (var player in Game.Players.Values.Where(p => words.Length < 3 || p.Name == words[2])) Friends.AskedBy(bot, player);
                    break;
                case "waits": silent.Add(bot.Id); break;
                case "win":
                    wins.Remove(bot.Id);
                    TellWin(bot.Id);
                    break;
                case "collect": TellCollection(bot.Id, int.Parse(words[2])); break;
                case "go":
                    Bots.Go(bot, words.Length < 3 ? null : Game.Rooms.First(r => r.Port.ToString() == words[2] || r.Data.Name == words[2]));
                    break;
                default: throw new ArgumentException("What?");
            }
            return "Done.";
        });

    public override void Start()
    {
        if (!Content.Quiet) Game.Thread.Every(TimeSpan.FromMinutes(1), AskSomebody);
    }

    /// <summary>Requests that a restart has interrupted.</summary>
    public override void SignedIn(Player player)
    {
        foreach (var (id, _, _) in Friends.Of(player.Id).Where(f => (f.State & Protocol.BUDDY_AUTHORIZATION_FLAG_OUTGOING) != 0))
            if (Bots.Find(id) is { } bot)
                Asked(player.Id, bot);
    }

    public void Asked(int account, Bot bot)
    {
        if (silent.Contains(bot.Id)) return;
        bool yes = Content.Quiet || random.Next(6) > 0;
        Game.Thread.After(Seconds(Content.Quiet ? 1 : 3, Content.Quiet ? 1 : 12), () => Friends.Answered(account, bot, yes));
    }

    /// <summary>Whoever sits at the same table may find the player nice.</summary>
    void AskSomebody()
    {
        foreach (var player in Game.Players.Values.Where(p => p.Joined))
        {
            if (random.Next(AskEvery) > 0 || Ledger.Statistic(player.Account, Protocol.STAT_PLAYED_ROUNDS) < FirstRounds) continue;
            var bots = player.Room!.Occupants.Values.OfType<Bot>().ToList();
            if (bots.Count > 0 && Friends.Of(player.Id).Count(f => Bots.Find(f.Id) != null) < MostAskers)
                Friends.AskedBy(bots[random.Next(bots.Count)], player);
        }
    }

    /// <summary>Somebody has a bingo. His friends hear of it, and some of the server's own congratulate.</summary>
    public void Won(int id)
    {
        bool isBot = Bots.Find(id) != null;
        if (isBot && Content.Quiet || !isBot && KeepsItToHimself(id)) return;
        if (isBot && random.Next(WinsOfCollection) == 0 && Game.Feature<Collections>().Any() is { } collection)
        {
            if (IsNews(id)) TellCollection(id, collection);
            return;
        }
        TellWin(id);
        if (isBot || Content.Quiet) return;
        foreach (var friend in Friends.Of(id).Where(f => f.State == Protocol.BUDDY_AUTHORIZATION_GRANTED && Bots.Find(f.Id) is { Room: not null }))
            if (random.Next(4) == 0)
                Game.Thread.After(Seconds(4, 20), ()
                    => Game.Players.GetValueOrDefault(id)?.Send(new SGrats { sender = friend.Id, recipient = id }));
    }

    bool KeepsItToHimself(int id) => Accounts.Find(id) is { } account
        && Accounts.Settings(account).GetValueOrDefault("USER_CFG_SHARE_THAT_I_WON")?.Equals("false", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Somebody has found the last thing of a collection.</summary>
    public void Collected(int id, int collection)
    {
        if (!KeepsItToHimself(id)) TellCollection(id, collection);
    }

    bool IsNews(int id)
    {
        if (Clock.Seconds - wins.GetValueOrDefault(id) < BetweenWins) return false;
        wins[id] = Clock.Seconds;
        return true;
    }

    void TellWin(int id)
    {
        if (IsNews(id)) TellFriends(new SShareThatIWon { uid = id, type = Protocol.STAT_BINGO_NUMBER_OF_BINGO });
    }

    void TellCollection(int id, int collection)
        => TellFriends(new SShareThatIWon { uid = id, type = Protocol.STAT_BINGO_COLLECTION_COMPLETED, itemId = collection });

    void TellFriends(SShareThatIWon news)
    {
        foreach (int friend in Friends.FriendsOf(news.uid))
            if (Game.Players.GetValueOrDefault(friend) is { Loaded: true } player)
                player.Send(news);
    }

    TimeSpan Seconds(int from, int to) => TimeSpan.FromSeconds(from + random.NextDouble() * (to - from));
}
