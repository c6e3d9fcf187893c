using System.Text.Json;

namespace Orb.Server;

/// <param name="Every">Seconds from one show to the next. So are the others: until the first ball, between two balls, and after the last
/// prize.</param>
/// <param name="Guests">How many of the server's own players have a card.</param>
/// <param name="Surprise">For everybody with a card, once all golden balls have come.</param>
public sealed record LiveData(
    int Every,
    int Welcome,
    int Ball,
    int Farewell,
    int Guests,
    Dictionary<Prize, long> Prizes,
    long Surprise,
    int GoldenBalls,
    Dictionary<string, LiveChatter> Chat);

/// <summary>What the audience says in one language.</summary>
/// <param name="Late">When cards have filled, and prizes have gone.</param>
public sealed record LiveChatter(string[] Always, string[] Late);

/// <summary>
/// The live show. A host calls balls before all players, whatever room they are in; each may claim one card before the first ball.
/// What has happened follows from the time alone, so a restarted server goes on as if it had never been away.
/// </summary>
public sealed class LiveShow(Game game) : Feature(game)
{
    const int Golden = 0, LateBalls = 20, Unrepeated = 9;
    static readonly Dictionary<Prize, (string Name, string Text)> names = new()
    {
        [Prize.Row] = ("horizontal", "LB_HORIZONTAL_WINNING"), [Prize.Column] = ("vertical", "LB_VERTICAL_WINNING"),
        [Prize.DiagonalDown] = ("diagonalLR", "LB_DIAGONAL_LR_WINNING"),
        [Prize.DiagonalUp] = ("diagonalRL", "LB_DIAGONAL_RL_WINNING"), [Prize.Pattern] = ("pattern", "LB_PATTERN_WINNING"),
        [Prize.Bingo] = ("bingo", "LB_BINGO_WINNING"),
    };

    readonly LiveData data = game.Content.Read<LiveData>("live");
    readonly Random random = new();

    // The current show.
    long id, start;
    int[] balls = [];

    /// <summary>The last lines in each language.</summary>
    readonly Queue<string> said = new();
    string pattern = "";
    int drawn, told;
    bool live;
    bool over;
    readonly Dictionary<Account, BingoCard> cards = [];
    readonly List<(string Name, BingoCard Card)> guests = [];
    readonly List<Prize> won = [];
    readonly List<Func<string?, string>> notices = [];

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS live_shows (id INTEGER PRIMARY KEY AUTOINCREMENT, start INTEGER NOT NULL, balls BLOB NOT NULL, pattern TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS live_cards (show INTEGER NOT NULL, account INTEGER NOT NULL REFERENCES accounts (id), numbers BLOB NOT NULL, PRIMARY KEY (show, account)) WITHOUT ROWID;
        """;

    public override void Register(Answers on)
    {
        var users = Game.Feature<Users>();
        users.Own(on.Get, "/users/{id:int}/livebingo/details", (account, _) => Reply.Json(Describe(account)));
        users.Own(on.Post, "/users/{id:int}/livebingo/claimcard", (account, _) => Claim(account));
        on.Console("live",
            "live [next [NUMBER] | win PLAYER [PRIZE]]: the show begins; or the next balls come at once; or they are those that a player needs",
            words => words switch
            {
                [] => Hurry(start - Now),
                ["next", .. var count] => Hurry(drawn == 0
                    ? start + data.Welcome - Now
                    : data.Ball * int.Parse(count.FirstOrDefault() ?? "1")),
                ["win", var name, .. var prize] => Help(name, prize.Length > 0 ? Enum.Parse<Prize>(prize[0], true) : Prize.Bingo),
                _ => throw new FormatException("That isn't a command of the show."),
            });
    }

    public override void Start()
    {
        if (Db.Rows("SELECT id, start, balls, pattern FROM live_shows ORDER BY id DESC LIMIT 1",
                r => (r.GetInt64(0), Math.Min(r.GetInt64(1), Next), (byte[])r[2], r.GetString(3))).FirstOrDefault() is ( > 0, _, _, _) kept)
            Take(kept);
        else Plan();
        Game.Thread.Post(Go);
        Game.Thread.Every(TimeSpan.FromSeconds(1), Go);
        Game.Thread.Every(TimeSpan.FromSeconds(9), Chat);
    }

    static long Now => Clock.Seconds;

    /// <summary>The latest time at which a show can begin, even if the clock was once ahead.</summary>
    long Next => Content.Shows ? (Now + 60) / data.Every * data.Every + data.Every : Now + data.Every;
    string Status => drawn > 0 ? "started" : live ? "live" : "countdown";

    // ---- the course of a show

    void Plan()
    {
        // The golden balls come while there is something left to win.
        int[] all = [.. Enumerable.Range(1, 75)];
        random.Shuffle(all);
        var order = all.ToList();
        for (int i = 0; i < data.GoldenBalls; i++) order.Insert(random.Next(4, 36), Golden);
        string shape = Content.Patterns[random.Next(Content.Patterns.Count)].Replace(" ", "");
        long next = Next;
        byte[] bytes = [.. order.Select(b => (byte)b)];
        Take((Db.Value<long>("INSERT INTO live_shows (start, balls, pattern) VALUES (@0, @1, @2) RETURNING id", next, bytes, shape), next,
            bytes, shape));
        Db.Run("DELETE FROM live_shows WHERE id < @0", id);
        Db.Run("DELETE FROM live_cards WHERE show < @0", id);
    }

    void Take((long Id, long Start, byte[] Balls, string Pattern) show)
    {
        id = show.Id;
        start = show.Start;
        balls = [.. show.Balls.Select(b => (int)b)];
        pattern = show.Pattern;
        (drawn, live, over) = (0, false, false);
        cards.Clear();
        guests.Clear();
        won.Clear();
        notices.Clear();
        // Damage may have taken accounts and left their cards.
        foreach (var (account, numbers) in Db.Rows(
            "SELECT account, numbers FROM live_cards WHERE show = @0 AND account IN (SELECT id FROM accounts)",
            r => (r.GetInt32(0), (byte[])r[1]), id)) cards[Accounts.Find(account)!] = new BingoCard([.. numbers.Select(n => (sbyte)n)]);
        var dealer = new Random((int)id);
        string[] names = [.. Content.Bots.People.SelectMany(p => p.Names)];
        dealer.Shuffle(names);
        foreach (string name in names.Take(data.Guests)) guests.Add((name, BingoCard.Deal(false, dealer)));
        notices.Add(Soon);
    }

    int MinutesLeft => (int)Math.Max(1, (start - Now + 59) / 60);
    string Soon(string? language) => Text(language, "LB_SERVER_LIVE_SOON").Replace("<minutes>", $"{MinutesLeft}");

    void Go()
    {
        if (!Db.CanWrite) return;
        if (!live && Now >= start)
        {
            live = true;
            notices.Clear();
            Tell(new { type = "lbstatus", subtype = "status", status = "live" });
            Notify("LB_SERVER_LIVE_WELCOME");
        }
        // Those who sit there already hear it again now and then.
        if (!live && MinutesLeft is var minutes && minutes != told && (minutes == 1 || minutes % 5 == 0)) Say(Soon);
        told = MinutesLeft;
        while (!over && drawn < balls.Length && Now >= start + data.Welcome + drawn * data.Ball) Draw();
        if (over && Now >= start + data.Welcome + (drawn - 1) * data.Ball + data.Farewell)
        {
            Tell(new { type = "lbstatus", subtype = "status", status = "inactive" });
            Plan();
        }
    }

    void Draw()
    {
        int ball = balls[drawn++];
        if (drawn == 1)
        {
            Tell(new { type = "lbstatus", subtype = "status", status = "started" });
            Notify("LB_SERVER_LIVE_FIRST");
        }
        Tell(new { type = "lbstatus", subtype = "ballDrop", balls = Called });
        if (ball == Golden) GoldenBall();
        foreach (var card in cards.Values.Concat(guests.Select(g => g.Card)))
            if (card.Find(ball) is >= 0 and var cell)
                card.Daub(cell);
        foreach (var prize in names.Keys.Except(won).ToList()) Award(prize);
        if (won.Count < names.Count && drawn < balls.Length) return;
        over = true;
        Notify("LB_SERVER_LIVE_BYE");
    }

    string[] Called => [.. balls[..drawn].Select(b => b == Golden ? "G" : b.ToString())];
    int Bits => pattern.Select((c, i) => c == '1' ? 1 << i : 0).Sum();

    void GoldenBall()
    {
        int left = balls.Count(b => b == Golden) - balls[..drawn].Count(b => b == Golden);
        if (left > 0)
        {
            Notify("LB_SERVER_LIVE_GOLDEN", ("left", _ => left.ToString()));
            return;
        }
        Notify("LB_SERVER_LIVE_SURPRISE", ("coins", _ => data.Surprise.ToString()));
        foreach (var account in cards.Keys) Pay(account, "goldenBall", data.Surprise);
    }

    void Award(Prize prize)
    {
        bool Has(BingoCard card) => card.Missing(prize, Bits) == 0;
        var players = cards.Where(c => Has(c.Value)).Select(c => c.Key).ToList();
        string[] winners = [.. players.Select(p => p.Name), .. guests.Where(g => Has(g.Card)).Select(g => g.Name)];
        if (winners.Length == 0) return;
        foreach (var account in players) Pay(account, names[prize].Name, data.Prizes[prize]);
        won.Add(prize);
        Tell(new { type = "lbstatus", subtype = "winConditionTriggered", winCondition = names[prize].Name });
        var text = winners.Length switch
        {
            1 => "LB_SERVER_LIVE_WON",
            2 => "LB_SERVER_LIVE_PAIR",
            _ => "LB_SERVER_LIVE_SHARED",
        };
        Notify(text, ("name", _ => winners[0]), ("other", _ => winners[^1]), ("more", _ => (winners.Length - 1).ToString()),
            ("prize", language => Text(language, names[prize].Text)));
    }

    /// <summary>Once for each show and prize, also when a restarted server comes to it again.</summary>
    void Pay(Account account, string prize, long coins)
    {
        if (Ledger.Book(account, $"live:{id}:{prize}", [(Unit.Coins, coins * Ledger.Coin)]) != Booked.Done
            || Game.Players.GetValueOrDefault(account.Id) is not { } player) return;
        player.Send(Message(new { type = "lbstatus", subtype = "winner", winCondition = prize }));
        Game.Feature<PlayerList>().TellBalances(player);
    }

    // ---- what players hear

    static SAnnouncement Message(object news) => new() { announcementJson = JsonSerializer.Serialize(news) };
    void Tell(object news) => Game.SendToAll(Message(news));

    void Notify(string key, params (string Name, Func<string?, string> Value)[] values)
    {
        string Words(string? language)
            => values.Aggregate(Text(language, key), (text, value) => text.Replace($"<{value.Name}>", value.Value(language)));
        notices.Add(Words);
        Say(Words);
    }

    void Say(Func<string?, string> words)
    {
        foreach (var player in Game.Players.Values)
            player.Send(Message(new { type = "lbstatus", subtype = "notification", notification = words(player.Connection.Language) }));
    }

    object Describe(Account account)
    {
        string language = Content.Known(Game.Feature<Users>().Language(account));
        object Coins(Prize prize) => new { type = "playmoney", quantity = data.Prizes[prize], drawMax = 0 };
        return new
        {
            settings = new
            {
                status = Status, secondsToStart = Math.Max(0, start - Now),
                cardPattern = pattern.Index().Where(c => c.Item == '1' && c.Index != 12).Select(c => c.Index < 12 ? c.Index : c.Index - 1),
                streamURL = new Uri(Game.Addresses.Https, $"live/{id}"),
                streamPreviewImageURL = new Uri(Game.Addresses.Https, "images/live.png"), chatIRCChannel = "#orb.live." + language,
                prizeData = new
                {
                    bingo = Coins(Prize.Bingo), pattern = Coins(Prize.Pattern), diagonalLR = Coins(Prize.DiagonalDown),
                    diagonalRL = Coins(Prize.DiagonalUp),
                    horizontal = Coins(Prize.Row), vertical = Coins(Prize.Column),
                    goldenBall = new { type = "surprise", quantity = 0, drawMax = data.GoldenBalls },
                },
            },
            userData = cards.TryGetValue(account, out var card) ? new { card = Rows(card) } : null,
            liveEventData = new
            { balls = Called, winConditionsMet = won.Select(p => names[p].Name), notifications = notices.Select(n => n(language)) },
        };
    }

    static string[][] Rows(BingoCard card) => [.. card.Numbers.Select(n => n.ToString()).Chunk(5)];

    Reply Claim(Account account)
    {
        if (!cards.TryGetValue(account, out var card))
        {
            if (drawn > 0) return Reply.Json(new { result = "error", errors = new[] { "The first ball has been called." } });
            card = BingoCard.Deal(false, random);
            Db.Run("INSERT INTO live_cards VALUES (@0, @1, @2)", id, account.Id, card.Numbers.Select(n => (byte)n).ToArray());
            cards[account] = card;
        }
        return Reply.Json(new { result = "ok", card = Rows(card) });
    }

    /// <summary>The audience talks while there is something to see.</summary>
    void Chat()
    {
        if (!live || guests.Count == 0) return;
        foreach (var (language, lines) in data.Chat)
        {
            string[] fitting = [.. (drawn < LateBalls ? lines.Always : lines.Always.Concat(lines.Late)).Except(said)];
            string line = fitting[random.Next(fitting.Length)];
            said.Enqueue(line);
            Game.Feature<ChatServer>().Say(guests[random.Next(guests.Count)].Name, "#orb.live." + language, line);
        }
        while (said.Count > data.Chat.Count * Unrepeated) said.Dequeue();
    }

    // ---- trials

    string Hurry(long seconds)
    {
        start -= seconds;
        Db.Run("UPDATE live_shows SET start = @1 WHERE id = @0", id, start);
        Go();
        return $"{Status}, {drawn} balls.";
    }

    string Help(string name, Prize prize)
    {
        if (Accounts.Find(name) is not { } account || !cards.TryGetValue(account, out var card)) return name + " has no card.";
        int[] next = card.Needs(prize, Bits, n => balls.AsSpan(0, drawn).Contains(n));
        balls = [.. balls[..drawn], .. next, .. balls[drawn..].Where(b => b == Golden || !next.Contains(b))];
        Db.Run("UPDATE live_shows SET balls = @1 WHERE id = @0", id, balls.Select(b => (byte)b).ToArray());
        return "Next come " + string.Join(' ', next);
    }
}
