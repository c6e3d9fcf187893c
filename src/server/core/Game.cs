using System.Collections.Concurrent;
using System.Reflection;

namespace Orb.Server;

/// <summary>The running game: its features, rooms and players. To be touched on its own thread alone.</summary>
public sealed class Game
{
    readonly List<Feature> features;

    internal Game(GameThread thread, Content content, Database db, IReadOnlyList<Room> rooms, ServerAddresses addresses)
    {
        Thread = thread;
        Content = content;
        Db = db;
        Rooms = rooms;
        Addresses = addresses;
        Accounts = new Accounts(db);
        Ledger = new Ledger(db);
        features =
        [
            .. Assembly.GetExecutingAssembly().GetTypes()
                .Where(t => t.IsSubclassOf(typeof(Feature)) && !t.IsAbstract)
                .OrderBy(t => t.Name, StringComparer.Ordinal)
                .Select(t => (Feature)Activator.CreateInstance(t, this)!)
                .OrderBy(f => f.Order)
        ];
        foreach (var feature in features) feature.Register(Answers);
    }

    public GameThread Thread { get; }
    public Content Content { get; }
    public Database Db { get; }
    public Accounts Accounts { get; }
    public Ledger Ledger { get; }
    public ServerAddresses Addresses { get; }
    public Answers Answers { get; } = new();

    /// <summary>Hears of each letter where it can be read.</summary>
    internal Action<Uri>? LetterWritten { get; init; }

    /// <summary>By the path of the address.</summary>
    internal ConcurrentDictionary<string, WebTrouble> WebTroubles { get; } = [];

    public IReadOnlyList<Room> Rooms { get; }
    public Room? FindRoom(int port) => Rooms.FirstOrDefault(r => r.Port == port);

    /// <summary>Everybody connected, signed in or not.</summary>
    public HashSet<Connection> Connections { get; } = [];

    /// <summary>Who has signed in, by account.</summary>
    public Dictionary<int, Player> Players { get; } = [];

    public T Feature<T>() where T : Feature => features.OfType<T>().Single();

    public void Each(Action<Feature> action)
    {
        foreach (var feature in features) action(feature);
    }

    /// <summary>Asks one after the other until one says yes.</summary>
    public bool Any(Func<Feature, bool> ask) => features.Any(ask);

    /// <summary>Tells all who have signed in, whatever room they are in.</summary>
    public void SendToAll(Msg msg)
    {
        byte[] frame = Frames.Write(msg);
        foreach (var player in Players.Values) player.Connection.Send(frame);
    }

    internal void Open()
    {
        Accounts.Open();
        Ledger.Open();
        foreach (var feature in features)
            if (feature.Tables is { } tables)
                Db.Script(tables);
        foreach (var feature in features) feature.Start();
    }
}
