namespace Orb.Server;

/// <summary>The server's own players keep every room alive. They come and go, play more or fewer cards, and have a home price.</summary>
public sealed class Bots(Game game) : Feature(game)
{
    /// <summary>Clients recommend rooms with at least this many players.</summary>
    internal const int Fewest = 3;
    const int FirstId = 101;

    /// <summary>Seconds of a sale in which they buy. The prizes shown after that are nearly those that are paid.</summary>
    const int Purchase = 10;

    /// <summary>After this many stays in rooms comes a rest.</summary>
    internal const int Stays = 3;

    readonly List<Bot> all = [];
    readonly Random random = new();

    public IReadOnlyList<Bot> All => all;
    public bool IsBot(string name) => all.Any(b => b.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    public Bot? Find(int id) => all.FirstOrDefault(b => b.Id == id);
    public Bot? Find(string name) => all.FirstOrDefault(b => b.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Those whose names begin so.</summary>
    public IEnumerable<(int Id, string Name)> NamesLike(string start)
        => all.Where(b => b.Name.StartsWith(start, StringComparison.OrdinalIgnoreCase)).Select(b => (b.Id, b.Name));

    public override int Order => -10;

    public override void Start()
    {
        foreach (var people in Content.Bots.People)
            foreach (string name in people.Names)
                all.Add(new Bot(FirstId + all.Count, name, people.Faces, Content));
        foreach (var (bot, room) in Game.Feature<KeptRounds>().Companions.DistinctBy(c => c.Bot).ToList()) Enter(bot, room);
        foreach (var room in Game.Rooms.Where(r => !r.Data.Maintenance))
            for (int i = 0; i < Fewest; i++)
                Enter(Idle(room), room);
        foreach (var bot in all.Where(b => b.Room == null)) Live(bot, random.Next(2) == 0);
        Game.Feature<Rounds>().BuyingStarted += Buy;
    }

    Bot? Idle(Room room)
    {
        var idle = all.Where(b => b.Room == null).ToList();
        var fitting = idle.Where(b => b.Habit.MaxPrice >= room.Rules.Price).ToList();
        return fitting.Count > 0 ? fitting[random.Next(fitting.Count)] : idle.Count > 0 ? idle[random.Next(idle.Count)] : null;
    }

    /// <summary>One stay in a room, or a rest, and then the next.</summary>
    void Live(Bot bot, bool play)
    {
        if (play && Choose(bot) is { } room) Enter(bot, room);
        else
            After(bot.Habit.Rest, () =>
            {
                if (bot.Room == null) Live(bot, true);
            });
    }

    Room? Choose(Bot bot)
    {
        var rooms = Game.Rooms.Where(r => r.Rules.Price <= bot.Habit.MaxPrice && !r.Data.Maintenance && !r.Full).ToList();
        double pick = random.NextDouble() * rooms.Sum(r => r.Data.Popularity);
        return rooms.FirstOrDefault(r => (pick -= r.Data.Popularity) < 0);
    }

    void Enter(Bot? bot, Room room)
    {
        if (bot == null) return;
        bot.Room = room;
        Game.Feature<PlayerList>().Enter(bot, room);
        object stay = bot.Stay = new();
        After(bot.Habit.Stay, () =>
        {
            if (bot.Stay == stay) Leave(bot, random.Next(Stays) > 0);
        });
    }

    /// <summary>To another room at once, or for a rest.</summary>
    public void Go(Bot bot, Room? to)
    {
        if (bot.Room != null) Leave(bot, false);
        if (to != null) Enter(bot, to);
    }

    void Leave(Bot bot, bool playOn)
    {
        var room = bot.Room!;
        Game.Feature<PlayerList>().Leave(bot, room);
        (bot.Room, bot.Stay) = (null, null);
        Live(bot, playOn);
        if (room.Occupants.Values.OfType<Bot>().Count() < Fewest) Enter(Idle(room), room);
    }

    void After(int[] minutes, Action action) =>
        Game.Thread.After(TimeSpan.FromMinutes(minutes[0] + random.NextDouble() * (minutes[1] - minutes[0])), action);

    /// <summary>For the round that is being sold.</summary>
    public void Buy(Room room) => Buy(room, random);

    internal static void Buy(Room room, Random random)
    {
        int most = room.Rules.MaxCards;
        foreach (var bot in room.Occupants.Values.OfType<Bot>())
            room.Round.Bots.Add((bot, random.Next(Math.Min(bot.Habit.Cards[0], most), Math.Min(bot.Habit.Cards[1], most) + 1),
                random.Next(Math.Min(Purchase, room.Data.BuyingTime))));
    }
}
