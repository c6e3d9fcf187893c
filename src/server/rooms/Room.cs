namespace Orb.Server;

public enum Phase { Waiting, Buying, Playing }

/// <summary>One bingo room: who is there, and where its round stands.</summary>
public sealed class Room(int port, RoomData data, RuleSetData rules)
{
    public int Port { get; } = port;
    public RoomData Data { get; } = data;
    public RuleSetData Rules { get; } = rules;
    public Dictionary<int, Occupant> Occupants { get; } = [];
    public IEnumerable<Player> Players => Occupants.Values.OfType<Player>();

    public Phase Phase { get; internal set; }

    /// <summary>Unix seconds: when buying began, and when the next round will begin. Both follow a clock that is set meanwhile.</summary>
    public long RoundStart { get => field + Clock.Ahead; internal set => field = value - Clock.Ahead; }
    public long NextStart { get => field + Clock.Ahead; internal set => field = value - Clock.Ahead; }
    public long Jackpot { get; internal set; }

    /// <summary>Has ended its round and waits for other rooms.</summary>
    public bool AwaitsSuperBingo { get; internal set; }

    /// <summary>The current round, or the last one while the next is waited for.</summary>
    public Round Round { get; internal set; } = null!;

    /// <summary>What a round gives, the smaller prizes first.</summary>
    public Prize[] Prizes { get; } = [.. Pots.Shares.Keys.Where(p => rules.Has(p) || p == Prize.Consolation && data.Consolation)];

    public bool Full => Data.Full || Occupants.Count >= Data.MaxPlayers;
    public int Balls => Rules.NinetyBall ? 90 : 75;
    public bool HasTable => Players.Any(p => p.Joined);
    public long CardPrice => Rules.Price * Ledger.Coin;
    public int SecondsLeftToBuy => Phase == Phase.Buying ? (int)Math.Max(0, RoundStart + Data.BuyingTime - Clock.Seconds) : 0;

    /// <summary>
    /// The text with which clients work out the clock of this room. A super bingo without a next start calls players of other rooms; of
    /// equal rooms one kind is enough.
    /// </summary>
    public string Settings
        => $"{Data.BuyingTime},{Rules.BallTime},{Phase != Phase.Waiting && Round.Super},0,{(Phase == Phase.Buying && Round.Super && !Data.Party ? 0 : NextStart)}";

    public void Send(Msg msg) => Send(msg, Players);

    /// <summary>Tells those who sit at the table.</summary>
    public void SendToTable(Msg msg) => Send(msg, Players.Where(p => p.Joined));

    static void Send(Msg msg, IEnumerable<Player> players)
    {
        byte[]? frame = null;
        foreach (var player in players) player.Connection.Send(frame ??= Frames.Write(msg));
    }
}
