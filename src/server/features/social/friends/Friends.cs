namespace Orb.Server;

/// <summary>Who is whose friend, and who has asked. Of two players each has a line of his own; one of the server's own players has none.</summary>
public sealed class Friends(Game game) : Feature(game)
{
    const int Granted = Protocol.BUDDY_AUTHORIZATION_GRANTED, Received = Protocol.BUDDY_AUTHORIZATION_REQUIRED,
        Sent = Received | Protocol.BUDDY_AUTHORIZATION_FLAG_OUTGOING;

    /// <summary>Bots are kept by name: their numbers follow their place in the list.</summary>
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS friends (
            account INTEGER NOT NULL REFERENCES accounts (id), player INTEGER NOT NULL, bot TEXT NOT NULL DEFAULT '', state INTEGER NOT NULL,
            PRIMARY KEY (account, player, bot)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS friends_bot ON friends (bot) WHERE bot <> '';
        CREATE INDEX IF NOT EXISTS friends_of ON friends (player, bot);
        """;

    Bots Bots => Game.Feature<Bots>();
    Presence Presence => Game.Feature<Presence>();

    public override void Register(Answers on)
    {
        on.Player<CAddBuddy>(Protocol.C_ADD_BUDDY, (player, m)
            => Ask(player, m.buddyUserId > 0 ? m.buddyUserId : IdOf(m.buddyName), m.buddyName));
        on.Player<CAckAddBuddy>(Protocol.C_ACK_ADD_BUDDY, (player, m) => Answer(player, m.bid, m.accept));
        on.Player<Msg.Int>(Protocol.C_REMOVE_BUDDY, (player, m) => End(player.Id, m.Value));
        on.Player<Msg.Int>(Protocol.C_CANCEL_AUTHORIZATION_REQUEST, (player, m) =>
        {
            // He may have said yes in the meantime.
            if (StateOf(player.Id, m.Value) == Granted) Tell(player.Id, m.Value, Granted);
            else End(player.Id, m.Value);
        });
        on.Player<Msg.Int>(Protocol.C_BUDDY_STATISTICS, (player, m) =>
        {
            if (StateOf(player.Id, m.Value) == Granted) Game.Feature<PlayerList>().TellStatistics(player, m.Value);
        });
        on.Player<Msg.Int>(Protocol.C_GRATS, (player, m) =>
        {
            if (StateOf(player.Id, m.Value) == Granted)
                Game.Players.GetValueOrDefault(m.Value)?.Send(new SGrats { sender = player.Id, recipient = m.Value });
        });
        on.Get("/users", r => r.Query("accessToken") == null ? Search(r) : Game.Feature<WebEntrance>().FindOneself(r));
        // The page that stands in for Facebook knows nobody's friends.
        Game.Feature<Users>().Own(on.Post, "/users/{id:int}/network/facebook/syncfriends",
            static (_, _) => Reply.Json(new { success = true }));
    }

    // ---- who stands how to whom

    string? NameOf(int id) => Accounts.Find(id)?.Name ?? Bots.Find(id)?.Name;
    int IdOf(string? name) => name == null ? 0 : Accounts.Find(name)?.Id ?? Bots.Find(name)?.Id ?? 0;

    (int Player, string Bot) Key(int id) => Bots.Find(id) is { } bot ? (0, bot.Name) : (id, "");

    /// <summary>0 when there is nothing between them, else as the protocol says it.</summary>
    public int StateOf(int account, int id)
    {
        var (player, bot) = Key(id);
        return Db.Value<int>("SELECT state FROM friends WHERE account = @0 AND player = @1 AND bot = @2", account, player, bot);
    }

    /// <summary>Everybody in a player's list; a bot that there is no more is left out.</summary>
    public List<(int Id, string Name, int State)> Of(int account) =>
    [
        .. Db.Rows("SELECT player, bot, state FROM friends WHERE account = @0",
                r => (Id: r.GetInt32(0) is > 0 and var id ? id : Bots.Find(r.GetString(1))?.Id ?? 0, State: r.GetInt32(2)), account)
            .Where(f => f.Id > 0).Select(f => (f.Id, NameOf(f.Id) ?? "", f.State))
    ];

    /// <summary>The players whose friend he is.</summary>
    public List<int> FriendsOf(int id)
    {
        var (player, bot) = Key(id);
        return Db.Rows($"SELECT account FROM friends WHERE player = @0 AND bot = @1 AND state = {Granted}", r => r.GetInt32(0), player, bot);
    }

    void Set(int account, int id, int state)
    {
        if (Bots.Find(account) != null) return;
        var (player, bot) = Key(id);
        if (state == 0) Db.Run("DELETE FROM friends WHERE account = @0 AND player = @1 AND bot = @2", account, player, bot);
        else Db.Run("INSERT INTO friends VALUES (@0, @1, @2, @3) ON CONFLICT DO UPDATE SET state = excluded.state", account, player, bot, state);
    }

    void Set(int one, int other, int state, int back) => Db.Transaction(() =>
    {
        Set(one, other, state);
        Set(other, one, back);
    });

    // ---- from a request to its end

    public void Ask(Player player, int id, string? name = null)
    {
        if (id == player.Id || NameOf(id) is not { } found)
        {
            player.Send(new SAddBuddyFailed { buddyUserId = id, buddyName = NameOf(id) ?? name ?? "" });
            return;
        }
        int state = StateOf(player.Id, id);
        // Whom he ignores, he hasn't been told of.
        if (state == Received || state == 0 && StateOf(id, player.Id) == Sent) Accept(player, id);
        else if (state != 0) Tell(player.Id, id, state);
        else if (HasRoom(player))
        {
            bool hears = !Game.Feature<IgnoreLists>().Ignores(id, player.Id, IgnoreLists.Requests);
            Set(player.Id, id, Sent, hears ? Received : 0);
            player.Send(new SAddBuddy { uid = id, name = found, attributes = Sent });
            Presence.Tell(player.Id, id);
            if (hears) Tell(id, player.Id, Received);
            if (Bots.Find(id) is { } bot) Game.Feature<BotFriends>().Asked(player.Id, bot);
        }
    }

    /// <summary>One of the server's own players would like to be his friend.</summary>
    public bool AskedBy(Bot bot, Player player)
    {
        if (StateOf(player.Id, bot.Id) != 0 || Game.Feature<IgnoreLists>().Ignores(player.Id, bot.Id, IgnoreLists.Requests)) return false;
        Set(player.Id, bot.Id, Received);
        Tell(player.Id, bot.Id, Received);
        return true;
    }

    void Answer(Player player, int id, bool yes)
    {
        int state = StateOf(player.Id, id);
        if (state == Received && yes) Accept(player, id);
        else if (state == Received || state == 0) End(player.Id, id);
        else Tell(player.Id, id, state);
    }

    void Accept(Player player, int id)
    {
        if (!HasRoom(player)) return;
        Set(player.Id, id, Granted, Granted);
        Tell(player.Id, id, Granted);
        Tell(id, player.Id, Granted | Protocol.BUDDY_AUTHORIZATION_FLAG_NEW);
    }

    /// <summary>A bot has thought about it.</summary>
    public void Answered(int account, Bot bot, bool yes)
    {
        if (StateOf(account, bot.Id) != Sent) return;
        if (!yes) End(account, bot.Id);
        else
        {
            Set(account, bot.Id, Granted);
            Tell(account, bot.Id, Granted | Protocol.BUDDY_AUTHORIZATION_FLAG_NEW);
        }
    }

    void End(int one, int other)
    {
        Set(one, other, 0, 0);
        Game.Players.GetValueOrDefault(one)?.Send(new Msg.Int(Protocol.S_REMOVE_BUDDY, other));
        Game.Players.GetValueOrDefault(other)?.Send(new Msg.Int(Protocol.S_REMOVE_BUDDY, one));
    }

    /// <summary>The account is closed.</summary>
    public void Forget(int account)
    {
        foreach (var friend in Of(account)) End(account, friend.Id);
    }

    /// <summary>Tells a player, if he is there, how he stands to another one, and where that one is.</summary>
    void Tell(int account, int about, int state)
    {
        if (Game.Players.GetValueOrDefault(account) is not { Loaded: true } player) return;
        player.Send(new SAddBuddy { uid = about, name = NameOf(about), attributes = state });
        Presence.Tell(account, about);
    }

    /// <summary>Requests that he has sent count, those that he got don't: he can't help them.</summary>
    bool HasRoom(Player player)
    {
        var account = player.Account;
        var (most, type) = account.SuperVip || account.Staff != Staff.None ? (500, "LB_SERVER_FRIEND_SVIP")
            : account.Vip ? (250, "LB_SERVER_FRIEND_VIP") : account.Guest ? (5, "LB_SERVER_FRIEND_GUEST") : (50, "LB_SERVER_FRIEND_PLAYER");
        int count = Db.Value<int>($"SELECT count(*) FROM friends WHERE account = @0 AND state <> {Received}", player.Id);
        if (count < most) return true;
        player.Send(new SDeniedAddingBuddy { max = most, numOfBuddies = count, userType = Text(player.Connection, type) });
        return false;
    }

    // ---- search

    const int FewestLetters = 3, LargestPage = 200;

    Reply Search(WebRequest request)
    {
        if (Game.Feature<Users>().Owner(request) == null) return Users.NoAccess;
        string name = request.Query("name")?.Trim() ?? "";
        _ = int.TryParse(request.Query("page"), out int page);
        if (!int.TryParse(request.Query("size"), out int size)) size = LargestPage;
        (page, size) = (Math.Clamp(page, 1, 1000), Math.Clamp(size, 1, LargestPage));
        var found = name.Length < FewestLetters
            ? []
            : Accounts.NamesLike(name, page * size).Concat(Bots.NamesLike(name)).OrderBy(u => u.Name, StringComparer.OrdinalIgnoreCase)
                .Skip((page - 1) * size).Take(size);
        return Reply.Json(new { users = found.Select(u => new { name = u.Name, id = u.Id }) });
    }
}
