namespace Orb.Server;

/// <summary>
/// The clock of every room: buying, drawing, a pause, and again. It runs whether anybody watches or not.
/// </summary>
public sealed class Rounds(Game game) : Feature(game)
{
    /// <summary>The client needs a moment to show the result.</summary>
    const int ShortestPause = 3;
    const double JackpotShare = 0.05;

    readonly Random random = new();

    /// <summary>Seconds between a round and the next one's buying. The client counts them too.</summary>
    int Pause => int.Parse(Content.Parameters["NEXT_ROUND_COOLDOWN"]);

    /// <summary>A new round begins with card buying.</summary>
    public event Action<Room>? BuyingStarted;
    public event Action<Room>? DrawingStarted;
    public event Action<Room>? Ended;

    public override void Register(Answers on)
    {
        on.Player<CJoin>(Protocol.C_JOIN, (player, _) => Join(player));
        on.Player(Protocol.C_LEAVE_GAME, Leave);
    }

    public override void Start()
    {
        // Rooms of one price take turns, so that one of them can always be joined soon.
        foreach (var group in Game.Rooms.GroupBy(r => r.Rules))
        {
            double turn = random.NextDouble();
            foreach (var room in group)
            {
                room.Jackpot = (long)(room.Data.JackpotLimit * random.NextDouble()) * Ledger.Coin;
                Begin(room);
                GoOn(room, (int)((room.NextStart - room.RoundStart) * (turn % 1)));
                turn += 1.0 / group.Count();
            }
        }
    }

    void Begin(Room room)
    {
        room.balls.Clear();
        room.balls.AddRange(Draw(room.Rules));
        room.RoundStart = Clock.Seconds;
        room.NextStart = room.RoundStart + room.Data.BuyingTime + room.Balls.Count * room.Rules.BallTime / 1000 + Pause;
    }

    /// <summary>Takes the round up in the middle.</summary>
    void GoOn(Room room, int seconds)
    {
        room.RoundStart -= seconds;
        room.NextStart -= seconds;
        room.Phase = Phase.Buying;
        BuyingStarted?.Invoke(room);
        int drawn = (seconds - room.Data.BuyingTime) * 1000 / room.Rules.BallTime;
        if (drawn <= 0) At(room.RoundStart + room.Data.BuyingTime, () => StartDrawing(room));
        else
        {
            room.Phase = Phase.Playing;
            DrawNext(room, Math.Min(drawn, room.Balls.Count));
        }
    }

    void StartBuying(Room room)
    {
        Begin(room);
        Game.Feature<RoomList>().TellRound(room);
        room.SendToTable(new Msg.Int(BingoProtocol.S_SHOPPING, room.Data.BuyingTime));
        room.SendToTable(new Msg.Int(BingoProtocol.S_START_SHOPPING, room.Data.BuyingTime));
        GoOn(room, 0);
    }

    /// <summary>The balls up to the last one that anybody needs.</summary>
    int[] Draw(RuleSetData rules)
    {
        int[] balls = [.. Enumerable.Range(1, rules.NinetyBall ? 90 : 75)];
        random.Shuffle(balls);
        double needed = rules.NinetyBall ? 0.68 : rules.Has(Prize.Bingo) ? 0.7 : 0.35;
        int count = (int)(balls.Length * (needed + (random.NextDouble() + random.NextDouble() - 1) * 0.12));
        return balls[..count];
    }

    void StartDrawing(Room room)
    {
        room.Phase = Phase.Playing;
        room.SendToTable(BingoProtocol.MS_STOP_SHOPPING);
        room.SendToTable(new Msg(Protocol.S_YOU_MAKE_MOVE));
        int cards = room.Occupants.Values.OfType<Bot>().Sum(b => b.Cards);
        GrowJackpot(room, cards);
        DrawingStarted?.Invoke(room);
        DrawNext(room, 0);
    }

    void DrawNext(Room room, int index)
    {
        if (index == room.Balls.Count)
        {
            End(room);
            return;
        }
        room.SendToTable(new SBall { ball = (sbyte)room.Balls[index], total = (sbyte)(index + 1) });
        Game.Thread.After(TimeSpan.FromMilliseconds(room.Rules.BallTime), () => DrawNext(room, index + 1));
    }

    void End(Room room)
    {
        room.Phase = Phase.Waiting;
        // What was announced at the start holds, whatever the timers added up to.
        room.NextStart = Math.Max(room.NextStart, Clock.Seconds + ShortestPause);
        room.SendToTable(new Msg.Int(BingoProtocol.S_SHOPPING_WILL_START_IN, (int)(room.NextStart - Clock.Seconds)));
        Ended?.Invoke(room);
        At(room.NextStart, () => StartBuying(room));
    }

    void At(long seconds, Action action) => Game.Thread.After(TimeSpan.FromMilliseconds(seconds * 1000 - Clock.Milliseconds), action);

    static void GrowJackpot(Room room, int cards)
    {
        if (room.Data.JackpotLimit == 0) return;
        room.Jackpot += (long)(cards * room.CardPrice * JackpotShare);
        if (room.Jackpot > room.Data.JackpotLimit * Ledger.Coin) room.Jackpot = room.Data.JackpotLimit * Ledger.Coin / 10;
    }

    void Join(Player player)
    {
        var room = player.Room!;
        if (!MayPlay(player, room)) return;
        player.Joined = true;
        player.Send(new SJoinSuccessful
        {
            state = room.Phase switch { Phase.Buying => 12, Phase.Playing => 13, _ => 11 },
            buyRoundCountdown = (int)Math.Max(0, room.NextStart - Clock.Seconds), shoppingTime = room.SecondsLeftToBuy,
            shoppingStarted = room.Phase == Phase.Buying, bingoColor = [1], numberOfSets = 1,
        });
        Game.Feature<PlayerList>().TellStatus(player);
    }

    bool MayPlay(Player player, Room room)
    {
        var data = room.Data;
        long coins = player.Balance(Unit.Coins);
        int level = Game.Feature<Levels>().Of(player.Account);
        return player.Account.Staff != Staff.None || room.Rules.Price <= Game.Feature<Levels>().MaxPrice(player.Account)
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
    }
}
