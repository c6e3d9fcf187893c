namespace Orb.Server;

/// <summary>
/// A full jackpot brings all rooms of its price together. Each ends its round and waits for the others; then all sell cards at once,
/// and the first full card of them all wins the pot.
/// </summary>
public sealed class SuperBingo(Game game) : Feature(game)
{
    static readonly TimeSpan Interval = TimeSpan.FromSeconds(5);

    /// <summary>Rounds end by themselves; this is for a room that doesn't.</summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(8);

    /// <summary>Seconds for which the last room that comes waits as well.</summary>
    const int Gathering = 10;

    /// <summary>Clients take it from the time that they are told, and add that of all balls.</summary>
    const int ClientsOffset = 570;

    List<Room[]> groups = [];
    readonly HashSet<Room[]> called = [];

    Rounds Rounds => Game.Feature<Rounds>();

    public override void Register(Answers on) => on.Console("superbingo",
        "superbingo [PRICE]: the pot of these rooms is full, and those without players begin at once to wait for it", words =>
        {
            int? price = words.Length > 0
                ? int.Parse(words[0])
                : Game.Players.Values.Select(p => p.Room).FirstOrDefault(r => r is { Data.JackpotLimit: > 0 })?.Rules.Price;
            if (groups.Find(g => g[0].Rules.Price == price) is not { } group) return "There is no such pot.";
            Game.Feature<Jackpots>().Fill(group[0]);
            Call(group);
            foreach (var room in group) Rounds.BreakOff(room);
            return $"{group.Length} rooms, {group.Count(r => r.AwaitsSuperBingo)} ready.";
        });

    public override void Start()
    {
        groups =
        [
            .. Game.Rooms.Where(r => r.Data.JackpotLimit > 0 && !r.Rules.NinetyBall && !r.Data.Maintenance).GroupBy(r => r.Rules.Price)
                .Select(g => g.ToArray())
        ];
        Game.Thread.Every(Interval, () =>
        {
            foreach (var group in groups)
                if (called.Contains(group)) Tell(group);
                else if (Jackpots.IsFull(group[0]) && !group.Any(r => r.Round.Super && r.Phase != Phase.Waiting)) Call(group);
        });
    }

    void Call(Room[] group)
    {
        if (!called.Add(group)) return;
        foreach (var room in group) room.SendToTable(new Msg.Bool(BingoProtocol.S_NEXT_ROUND_SB, false));
    }

    /// <summary>The room has ended its round. Unless it is called to wait, it begins the next one.</summary>
    public bool Gather(Room room)
    {
        if (called.FirstOrDefault(g => g.Contains(room)) is not { } group) return false;
        room.AwaitsSuperBingo = true;
        bool all = group.All(r => r.AwaitsSuperBingo);
        foreach (var other in all ? group : [room])
            Rounds.Then(other, all ? TimeSpan.FromSeconds(Gathering) : LongestWait, () => Begin(group));
        if (all)
            foreach (var other in group)
                other.NextStart = Clock.Seconds + Gathering;
        room.SendToTable(BingoProtocol.MS_WAIT_FOR_SUPERBINGO_ROUND);
        Tell(group);
        return true;
    }

    void Begin(Room[] group)
    {
        called.Remove(group);
        foreach (var room in group.Where(r => r.AwaitsSuperBingo).ToList())
        {
            room.AwaitsSuperBingo = false;
            Rounds.StartBuying(room, super: true);
        }
    }

    void Tell(Room[] group)
    {
        long start = group.Max(r => r.NextStart);
        foreach (var room in group.Where(r => r.AwaitsSuperBingo))
        {
            room.NextStart = start;
            room.SendToTable(Waiting(room, group, start));
            TellPot(room);
        }
    }

    static SWaitingForRooms Waiting(Room room, Room[] group, long start) => new()
    {
        time = (int)(start + ClientsOffset - group.Max(r => r.Rules.BallTime) * room.Balls / 1000), rooms = [.. group.Select(r => r.Port)],
        status = [.. group.Select(r => r.AwaitsSuperBingo)],
    };

    static void TellPot(Room room) => room.SendToTable(new Msg.LongM(BingoProtocol.S_SB_BALANCE, room.Jackpot));

    /// <summary>Somebody comes while his room waits.</summary>
    public void Welcome(Player player, Room room)
    {
        if (called.FirstOrDefault(g => g.Contains(room)) is { } group) player.Send(Waiting(room, group, group.Max(r => r.NextStart)));
    }

    /// <summary>The pot is gone: the full cards of the other rooms are worth less now, and everybody hears why.</summary>
    public void Won(Room room, long coins, IEnumerable<string> names)
    {
        string who = string.Join(", ", names),
            amount = (coins / Ledger.Coin).ToString("#,##0", System.Globalization.CultureInfo.InvariantCulture);
        Game.Feature<ChatServer>().Announce(language
            => Text(language, "LB_SERVER_JACKPOT").Replace("<names>", who).Replace("<room>", room.Data.Name).Replace("<coins>", amount));
        foreach (var other in groups.Find(g => g.Contains(room)) ?? [])
            if (other != room && other.Round.Super && other.Phase == Phase.Playing)
                Game.Feature<Pots>().Tell(other);
    }
}
