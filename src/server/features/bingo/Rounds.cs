namespace Orb.Server;

/// <summary>
/// The clock of every room: buying, drawing, the result, and again. It runs whether anybody watches or not.
/// </summary>
public sealed class Rounds(Game game) : Feature(game)
{
    /// <summary>Seconds between the sale and the first ball of a party. The client counts them too.</summary>
    const int Gathering = 60;

    /// <summary>Balls' time for the last numbers, when all balls are out.</summary>
    const int LastChance = 4;

    /// <summary>Seconds by which a round that takes longer than expected is put off.</summary>
    const int MoreTime = 30;

    /// <summary>A restarted server waits for the players to come back. Their clients try every ten seconds.</summary>
    static readonly TimeSpan Return = TimeSpan.FromSeconds(15);
    static readonly TimeSpan Again = TimeSpan.FromSeconds(1);
    const int ShortestSale = 10;

    readonly Random random = new();
    readonly Dictionary<Room, (GameThread.Timer Timer, Action Action)> next = [];
    readonly HashSet<Room> held = [], alone = [];
    long lastId;

    /// <summary>Seconds for the result.</summary>
    int ResultTime => int.Parse(Content.Parameters["NEXT_ROUND_COOLDOWN"]);

    /// <summary>Seconds for which clients announce the next sale after the result.</summary>
    int Announcement => Math.Min(5, ResultTime);

    /// <summary>A new round begins with card buying.</summary>
    public event Action<Room>? BuyingStarted;
    public event Action<Room>? DrawingStarted;
    public event Action<Room>? Ended;

    /// <summary>The player is back in the lobby.</summary>
    public event Action<Player>? RoomLeft;

    public override void Register(Answers on)
    {
        on.Player<CJoin>(Protocol.C_JOIN, (player, _) => Join(player));
        on.Player(Protocol.C_LEAVE_GAME, Leave);
    }

    public override void Start()
    {
        var kept = Game.Feature<KeptRounds>().Load();
        // Rooms of one price take turns, so that one of them can always be joined soon.
        foreach (var group in Game.Rooms.GroupBy(r => r.Rules))
        {
            double turn = random.NextDouble();
            foreach (var room in group)
            {
                if (kept.TryGetValue(room, out var round)) Resume(room, round);
                else
                {
                    Begin(room, NewRound(room));
                    GoOn(room, (int)((room.NextStart - room.RoundStart) * (turn % 1)));
                }
                turn += 1.0 / group.Count();
            }
        }
    }

    Round NewRound(Room room, bool super = false)
    {
        int[] balls = [.. Enumerable.Range(1, room.Balls)];
        random.Shuffle(balls);
        string pattern = Content.Patterns[random.Next(Content.Patterns.Count)].Replace(" ", "");
        return new Round(room, lastId = Math.Max(lastId + 1, Clock.Milliseconds * 1000), balls, pattern) { Super = super };
    }

    void Begin(Room room, Round round)
    {
        room.Round = round;
        room.RoundStart = Clock.Seconds;
        room.Phase = Phase.Buying;
        BuyingStarted?.Invoke(room);
        Estimate(room);
    }

    /// <summary>Lobbies tell when the next round will begin. Players can still change that.</summary>
    void Estimate(Room room)
    {
        var round = room.Round;
        round.DealToBots();
        int balls = round.ExpectedBalls();
        int pauses = ResultTime + Announcement + (room.Data.Consolation ? ResultTime : 0);
        room.NextStart = room.RoundStart + room.Data.BuyingTime + (FirstBall(room) + balls * room.Rules.BallTime) / 1000 + pauses;
    }

    static int FirstBall(Room room) => room.Data.Party ? Gathering * 1000 : room.Rules.BallTime;

    /// <summary>Takes a new round up in the middle, for nobody has seen its beginning.</summary>
    void GoOn(Room room, int seconds)
    {
        room.RoundStart -= seconds;
        room.NextStart -= seconds;
        int left = room.Data.BuyingTime - seconds,
            drawn = Math.Min(room.Round.Balls.Length, (-left * 1000 - FirstBall(room)) / room.Rules.BallTime);
        if (left > 0) Then(room, TimeSpan.FromSeconds(left), () => StartDrawing(room));
        else
        {
            room.Phase = Phase.Playing;
            for (Then(room, TimeSpan.FromMilliseconds(room.Rules.BallTime), () => DrawNext(room));
                room.Round.Drawn < drawn && room.Phase == Phase.Playing && !room.Round.ConsolationAnnounced;)
            {
                room.Round.Drawn++;
                Game.Feature<Prizes>().Award(room.Round, bots: true);
            }
        }
    }

    /// <summary>Goes on with a round in which players have cards.</summary>
    void Resume(Room room, Round round)
    {
        room.Round = round;
        long sale = Math.Clamp(room.RoundStart + room.Data.BuyingTime - Clock.Seconds, Math.Min(ShortestSale, room.Data.BuyingTime),
            room.Data.BuyingTime);
        room.RoundStart = Clock.Seconds - room.Data.BuyingTime + (round.Drawn == 0 ? sale : -round.Drawn * room.Rules.BallTime / 1000);
        room.Phase = round.Drawn == 0 ? Phase.Buying : Phase.Playing;
        Estimate(room);
        if (round.Drawn == 0) Then(room, TimeSpan.FromSeconds(sale), () => StartDrawing(room));
        else Then(room, Return, () => DrawNext(room));
    }

    /// <summary>After a round: the next one, unless the room is called to a super bingo.</summary>
    void NextRound(Room room)
    {
        if (!Game.Feature<SuperBingo>().Gather(room)) StartBuying(room);
    }

    internal void StartBuying(Room room, bool super = false)
    {
        Begin(room, NewRound(room, super));
        Game.Feature<RoomList>().TellRound(room);
        room.SendToTable(RoundSetup.Describe(room, Game.Feature<Bets>().Offer(room)));
        room.SendToTable(Game.Feature<Pots>().Describe(room));
        room.SendToTable(new Msg.LongM(BingoProtocol.S_GSID, room.Round.Id));
        room.SendToTable(new Msg.Int(BingoProtocol.S_SHOPPING, room.Data.BuyingTime));
        room.SendToTable(new Msg.Int(BingoProtocol.S_START_SHOPPING, room.Data.BuyingTime));
        Then(room, TimeSpan.FromSeconds(room.Data.BuyingTime), () => StartDrawing(room));
        Game.Feature<Buying>().BuyByThemselves(room);
    }

    void StartDrawing(Room room)
    {
        room.SendToTable(BingoProtocol.MS_STOP_SHOPPING);
        if (alone.Remove(room) || room.Round.Hands.Count + room.Round.Bots.Count < room.Rules.MinPlayers)
        {
            CallOff(room);
            return;
        }
        room.Phase = Phase.Playing;
        // What the last cards have brought counts, too.
        Game.Feature<Pots>().Tell(room);
        room.SendToTable(new Msg(Protocol.S_YOU_MAKE_MOVE));
        Game.Feature<Jackpots>().Grow(room, room.Round.Sold());
        DrawingStarted?.Invoke(room);
        Then(room, TimeSpan.FromMilliseconds(FirstBall(room)), () => DrawNext(room));
    }

    /// <summary>Too few players: whoever has paid gets it back, and the sale starts over.</summary>
    void CallOff(Room room)
    {
        room.Phase = Phase.Waiting;
        Game.Feature<Buying>().PayBack(room.Round);
        room.SendToTable(BingoProtocol.MS_WAIT_FOR_PLAYERS);
        Ended?.Invoke(room);
        room.NextStart = Clock.Seconds + Announcement;
        Then(room, TimeSpan.FromSeconds(Announcement), () => NextRound(room));
    }

    /// <summary>For trials: a round in which no player has cards ends for a super bingo.</summary>
    internal void BreakOff(Room room)
    {
        if (room.AwaitsSuperBingo || room.Phase != Phase.Waiting && room.Round.Hands.Count > 0) return;
        room.Phase = Phase.Waiting;
        Game.Feature<SuperBingo>().Gather(room);
    }

    void DrawNext(Room room)
    {
        var round = room.Round;
        // What can't be paid yet holds up the round, or it would go with it.
        if (round.Drawn > 0) Game.Feature<Bets>().Settle(round);
        Game.Feature<Prizes>().Award(round, bots: true); // whoever has waited, or was to be paid when the server was killed
        if (room.Phase != Phase.Playing || round.ConsolationAnnounced && !round.Consoling) return;
        if (round.Drawn == round.Balls.Length)
        {
            End(room);
            return;
        }
        // A ball that can't be written down isn't drawn yet, or nobody would ever see it.
        Game.Feature<KeptRounds>().KeepDrawn(round, round.Drawn + 1);
        round.Drawn++;
        if (room.NextStart < Clock.Seconds + ResultTime) room.NextStart = Clock.Seconds + MoreTime; // players let prizes lie
        room.SendToTable(new SBall { ball = (sbyte)round.Balls[round.Drawn - 1], total = (sbyte)round.Drawn });
        Game.Feature<Bets>().Settle(round);
        bool last = round.Drawn == round.Balls.Length;
        int time = room.Rules.BallTime * (last ? LastChance : 1);
        if (last) room.SendToTable(new Msg.Int(BingoProtocol.S_LAST_BALL, (time + 999) / 1000));
        Then(room, TimeSpan.FromMilliseconds(time), () => DrawNext(room));
        Game.Feature<Daubing>().Drawn(round);
    }

    /// <summary>Some prizes may be gone.</summary>
    public void AfterPrizes(Room room)
    {
        if (room.Round.Over) End(room);
        else if (room.Round.AwaitsConsolation) AnnounceConsolation(room);
    }

    /// <summary>The next full card has a prize of its own.</summary>
    void AnnounceConsolation(Room room)
    {
        room.Round.ConsolationAnnounced = true;
        room.SendToTable(new SExtraBingoRound { delay = ResultTime, balance = Pots.Of(room, Prize.Consolation) });
        Then(room, TimeSpan.FromSeconds(ResultTime), () =>
        {
            room.SendToTable(BingoProtocol.MS_EXTRA_BINGO_ROUND_2);
            room.Round.Consoling = true;
            DrawNext(room);
        });
    }

    /// <summary>The last prize is won, or nobody wanted it.</summary>
    void End(Room room)
    {
        room.Phase = Phase.Waiting;
        room.NextStart = Clock.Seconds + ResultTime + Announcement;
        try { Game.Feature<Results>().Tell(room.Round, ResultTime + Announcement); }
        catch
        {
            // The round isn't over before its results are written down: it is ended again.
            room.Phase = Phase.Playing;
            throw;
        }
        Then(room, TimeSpan.FromSeconds(ResultTime), () =>
        {
            room.SendToTable(new Msg.Int(BingoProtocol.S_SHOPPING_WILL_START_IN, Announcement));
            Then(room, TimeSpan.FromSeconds(Announcement), () => NextRound(room));
        });
        Ended?.Invoke(room);
    }

    /// <summary>
    /// What the room does next. Whatever it was to do before doesn't happen. While nothing can be written down, or when it fails, the room
    /// waits a little and tries again: the stakes of its players are in it.
    /// </summary>
    internal void Then(Room room, TimeSpan delay, Action action)
    {
        if (next.TryGetValue(room, out var before)) before.Timer.Cancel();
        next[room] = (Game.Thread.After(delay, () =>
        {
            if (!held.Contains(room)) Do(room, action);
        }), action);
    }

    void Do(Room room, Action action)
    {
        var step = next[room].Timer;
        try
        {
            if (Db.CanWrite)
            {
                action();
                return;
            }
            TellFullDisk();
        }
        catch (Exception e) { OrbLog.LogException(e); }
        if (next[room].Timer == step) Then(room, Again, action);
    }

    sealed class Told
    {
        public long? FullDisk;
    }

    /// <summary>Nobody should sit before a clock that stands still without knowing why, even if he has come later than others.</summary>
    void TellFullDisk()
    {
        long now = Environment.TickCount64;
        foreach (var player in Game.Players.Values.Where(p => p.Loaded))
        {
            var told = player.Note<Told>();
            if (now - told.FullDisk < TellFullDiskEvery) continue;
            told.FullDisk = now;
            player.Send(Notice(Text(player.Connection, "LB_SERVER_DISK_FULL"), Text(player.Connection, "LB_SERVER_DISK_FULL_TEXT")));
        }
    }

    const int TellFullDiskEvery = 60_000;

    /// <summary>For trials: whatever the room waits for happens now.</summary>
    public void Hurry(Room room)
    {
        next[room].Timer.Cancel();
        Do(room, next[room].Action);
    }

    /// <summary>For trials: the room's clock stands still, or goes on.</summary>
    public void Hold(Room room, bool hold)
    {
        if (hold) held.Add(room);
        else if (held.Remove(room)) Hurry(room);
    }

    /// <summary>For trials: the current or next sale ends as if nobody else had come.</summary>
    public void LeaveAlone(Room room) => alone.Add(room);
    public bool IsHeld(Room room) => held.Contains(room);

    /// <summary>Whoever has cards in a round that is still running starts beside them, not in the lobby.</summary>
    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (player?.Room is { } room && HasCards(player, room)) values["NEED_TO_SHOW_LANDING_SCREEN"] = "false";
    }

    static bool HasCards(Player player, Room room) => room.Phase != Phase.Waiting && room.Round.Hands.ContainsKey(player.Id);

    void Join(Player player)
    {
        var room = player.Room!;
        if (!MayPlay(player, room)) return;
        player.Joined = true;
        player.Send(new SJoinSuccessful
        {
            state = room.AwaitsSuperBingo ? 16 : room.Phase switch { Phase.Buying => 12, Phase.Playing => 13, _ => 11 },
            balanceSB = room.Jackpot, superBingoRound = room.Phase != Phase.Waiting && room.Round.Super,
            buyRoundCountdown = (int)Math.Max(0, room.NextStart - Clock.Seconds), shoppingTime = room.SecondsLeftToBuy,
            shoppingStarted = room.Phase == Phase.Buying, bingoColor = [1], numberOfSets = 1,
        });
        player.Send(RoundSetup.Describe(room, Game.Feature<Bets>().Offer(room)));
        player.Send(new Msg.LongM(BingoProtocol.S_GSID, room.Round.Id));
        player.Send(Game.Feature<Pots>().Describe(room));
        Game.Feature<Prizes>().TellSum(player);
        if (room.Phase == Phase.Playing)
        {
            // Before the balls: these prizes are history.
            foreach (var win in room.Round.Wins) player.Send(Game.Feature<Prizes>().Describe(room.Round, win));
            player.Send(new SBalls { balls = [[.. room.Round.Balls[..room.Round.Drawn].Select(b => (sbyte)b)]] });
        }
        if (room.Phase != Phase.Waiting)
        {
            Game.Feature<Daubing>().ShowCards(player);
            Game.Feature<Bets>().Show(player);
        }
        if (room.AwaitsSuperBingo) Game.Feature<SuperBingo>().Welcome(player, room);
        Game.Feature<PlayerList>().TellStatus(player);
    }

    bool MayPlay(Player player, Room room)
    {
        var data = room.Data;
        long coins = player.Balance(Unit.Coins) + player.Balance(Unit.Savings);
        int level = Game.Feature<Levels>().Of(player.Account);
        // Whoever has cards may come back to them, whatever he has won or lost since.
        return player.Account.Staff != Staff.None || HasCards(player, room)
            || room.Rules.Price <= Game.Feature<Levels>().MaxPrice(player.Account)
            && (!room.Rules.Auto || Game.Feature<Levels>().OpensAutomatic(player.Account))
            && level >= data.MinLevel && (data.MaxLevel == 0 || level <= data.MaxLevel)
            && coins >= data.MinBalance * Ledger.Coin && (data.MaxBalance == 0 || coins <= data.MaxBalance * Ledger.Coin);
    }

    void Leave(Player player)
    {
        if (!player.Joined) return;
        player.Joined = false;
        player.Send(Protocol.MS_RESET_STATE_TO_FREE);
        Game.Feature<PlayerList>().TellStatus(player);
        RoomLeft?.Invoke(player);
    }
}
