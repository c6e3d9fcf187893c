using Microsoft.AspNetCore.WebUtilities;

namespace Orb.Server;

/// <summary>From the first word of a connection to the lobby, and out again.</summary>
public sealed class Sessions(Game game) : Feature(game)
{
    /// <summary>A client pings every second. One that has been silent for this long has gone, and its player may sign in again.</summary>
    const int GoneAfter = 5000;

    sealed class Progress
    {
        public bool LoggedOut, HasParameters, WantsToBeLoaded;
    }

    /// <summary>How long the server waits for a client that has signed in to ask for the parameters.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(3);

    /// <summary>For trying out refusals: the next sign-in fails for this reason.</summary>
    public int? RefuseNext { get; set; }

    public override void Register(Answers on)
    {
        on.Anyone<Msg.LongM>(Protocol.C_PONG, (from, ping) =>
        {
            if (!from.Muted) from.Send(new Msg.LongM(Protocol.S_PONG, ping.Value));
        });
        on.Anyone(Protocol.C_QUIT, from => from.Drop("the client quits"));
        on.Anyone(Protocol.C_LOGOUT, LogOut);
        on.Anyone<CLogin>(Protocol.C_LOGIN, SignIn, atMost: 100);
        on.Anyone<CForceLogout>(Protocol.C_FORCE_LOGOUT, (_, m) => EndOtherSession(m));
        on.Player(Protocol.C_LOADED, OnLoaded);
    }

    /// <summary>The server speaks first: its version, and then it asks who is there.</summary>
    public void Greet(Connection connection)
    {
        connection.Send(new SVersion { version = "1", gameId = Protocol.GAME_ID_BINGO });
        connection.Send(new Msg(Protocol.S_QUERY_LOGIN));
    }

    void SignIn(Connection from, CLogin m)
    {
        var progress = from.Note<Progress>();
        if (progress.LoggedOut) return; // the client is on its way to another room
        if (RefuseNext is { } reason)
        {
            RefuseNext = null;
            Refuse(from, reason,
                reason == Protocol.LOGIN_FAILED_PLAY_ROOM_ACCESS_DENIED
                    ? Game.Rooms.First(r => r.Port != from.Port && Game.Feature<RoomList>().Admits(r, null))
                    : null);
            return;
        }
        if (Accounts.SignIn(m.user, m.password) is not { } account)
        {
            Refuse(from, Protocol.LOGIN_FAILED_ACCESS_DENIED);
            return;
        }
        if (account.Banned)
        {
            from.Send(new SLoginFailed
            {
                reason = Protocol.LOGIN_FAILED_BANNED, banId = 1, startDate = Clock.Milliseconds,
                duration = account.BannedUntil - Clock.Seconds,
                banReason = account.BanReason, gameId = Protocol.GAME_ID_BINGO,
            });
            return;
        }
        var room = Game.FindRoom(from.Port)!;
        if (!Game.Feature<RoomList>().Admits(room, account) && Game.Feature<RoomList>().Suggest(account) is { } other)
        {
            Refuse(from, Protocol.LOGIN_FAILED_PLAY_ROOM_ACCESS_DENIED, other);
            return;
        }
        if (Game.Players.TryGetValue(account.Id, out var before) && before.Connection != from)
        {
            if (!m.force && !before.Connection.Closed && Environment.TickCount64 - before.Connection.LastHeard < GoneAfter)
            {
                Refuse(from, Protocol.LOGIN_FAILED_NAME_IN_USE);
                return;
            }
            Replace(before);
        }
        Enter(from, account, room, m);
    }

    /// <summary>The client goes on to the room that is named, without a question.</summary>
    void Refuse(Connection from, int reason, Room? instead = null) =>
        from.Send(new SLoginFailed
        {
            reason = reason, banId = -1, gameId = Protocol.GAME_ID_BINGO, port = instead?.Port ?? 0,
            server = instead == null ? null : Game.Addresses.Host
        });

    void Enter(Connection from, Account account, Room room, CLogin m)
    {
        if (from.Player is { } earlier) Leave(earlier);
        var player = new Player(account, from, Ledger)
        {
            Room = room, Credential = m.password, LinkedGift = QueryHelpers.ParseQuery(m.ingamecomParam).GetValueOrDefault("giftId"),
        };
        from.Player = player;
        (from.Note<Progress>().HasParameters, from.Note<Progress>().WantsToBeLoaded) = (false, false);
        Game.Players[account.Id] = player;
        from.Send(new SLoginOK
        {
            uid = account.Id, gameId = Protocol.GAME_ID_BINGO, name = account.Name, lang = "en", icon = account.Icon, guest = account.Guest,
            vip = account.Vip,
            svip = account.SuperVip, admin = account.Staff.HasFlag(Staff.Admin), employee = account.Staff.HasFlag(Staff.Employee),
            userNestedBuckets = [], currentServerTimeMillis = Clock.Milliseconds,
        });
        Tell(f => f.SignedIn(player));
    }

    /// <summary>The parameters are there; a client that said before that it has loaded waits for this.</summary>
    public void ParametersSent(Connection to)
    {
        to.Note<Progress>().HasParameters = true;
        if (to.Player is { } player && to.Note<Progress>().WantsToBeLoaded) FinishLoading(player);
    }

    void OnLoaded(Player player)
    {
        var progress = player.Connection.Note<Progress>();
        if (progress.HasParameters) FinishLoading(player);
        else if (!progress.WantsToBeLoaded)
        {
            progress.WantsToBeLoaded = true;
            // A reconnection may never ask for the parameters that it has.
            Game.Thread.After(Patience, () => FinishLoading(player));
        }
    }

    void FinishLoading(Player player)
    {
        if (player.Loaded || player.Connection.Player != player) return;
        player.Loaded = true;
        Tell(f => f.Loaded(player));
        player.Send(new Msg.Bool(Protocol.S_LOADED, false));
        Tell(f => f.Entered(player));
    }

    /// <summary>The client changes rooms or players; whatever it still says here doesn't count.</summary>
    void LogOut(Connection from)
    {
        if (from.Player is { } player) Leave(player);
        from.Note<Progress>().LoggedOut = true;
        from.Send(new Msg(Protocol.S_LOGOUT));
    }

    void EndOtherSession(CForceLogout m)
    {
        if (Accounts.SignIn(m.user, m.password) is { } account && Game.Players.TryGetValue(account.Id, out var player)) Replace(player);
    }

    /// <summary>After a new password: whoever signed in by what no longer opens the account goes, and so do the web's tokens.</summary>
    public void EndOthers(Account account, string? token = null)
    {
        Game.Feature<Users>().ForgetTokens(account, token);
        foreach (string table in new[] { "resets", "confirmations" }) Db.Run($"DELETE FROM {table} WHERE account = @0", account.Id);
        if (Game.Players.TryGetValue(account.Id, out var player) && !Accounts.Owns(account, player.Credential))
            Replace(player, forGood: true);
    }

    /// <summary>Tells a client that its player has signed in elsewhere, or, for good, that he was sent away.</summary>
    public void Replace(Player player, bool forGood = false)
    {
        player.Send(new Msg.Bool(Protocol.S_PLZ_DIE, forGood));
        Leave(player);
    }

    public void Leave(Connection connection)
    {
        if (connection.Player is { } player) Leave(player);
    }

    void Leave(Player player)
    {
        player.Connection.Player = null;
        Game.Players.Remove(player.Id);
        Tell(f => f.Left(player));
    }

    /// <summary>What one of them can't write down, as with a full disk, must not keep the others from knowing who is here.</summary>
    void Tell(Action<Feature> news) => Game.Each(feature =>
    {
        try { news(feature); }
        catch (Exception e) { OrbLog.LogException(e); }
    });
}
