namespace Orb.Server;

/// <summary>What the operator's people ask for with commands in the chat.</summary>
public sealed class StaffOrders(Game game) : Feature(game)
{
    const long Long = 10L * 365 * 24 * 60 * 60;

    /// <summary>With which balls the next rounds begin, by room.</summary>
    readonly Dictionary<Room, int> firstBalls = [];

    public override void Register(Answers on)
    {
        on.Staff<Msg.Str>(Protocol.C_SUSPEND_PLAYER, (by, m) => Suspend(by, m.Value));
        on.Staff<Msg.Str>(Protocol.C_RESUME_PLAYER, (by, m) => Resume(by, m.Value));
        on.Staff<CReqJavaConsole>(Protocol.C_REQ_JAVACONSOLE,
            (by, m) => Game.Players.Values.FirstOrDefault(p => p.Name == m.name)
                ?.Send(new Msg.Str(Protocol.S_REQ_JAVACONSOLE, m.email ?? "")));
        on.Staff<Msg>(BingoProtocol.C_REQ_STATS, (by, _) => Tell(by, Describe(by.Room!)));
        on.Staff<Msg.LongM>(BingoProtocol.C_ADD_MONEY_TO_GAME, (by, m) => Give(by.Room!, m.Value));
        on.Staff<Msg>(BingoProtocol.C_BOTS_CMD_BUY_CARDS, (by, _) => Game.Feature<Bots>().Buy(by.Room!));
        on.Staff<Msg.ByteM>(BingoProtocol.C_BINGO_BET_SET_FIRST_BALL, (by, m) =>
        {
            if (m.Value > 0 && m.Value <= by.Room!.Balls) firstBalls[by.Room] = m.Value;
        });
        on.Player(Protocol.C_REQ_SERVER_INFO, player => player.Send(new Msg.Str(Protocol.S_ACK_SERVER_INFO, ServerInfo())));
    }

    public override void Start() => Game.Feature<Rounds>().DrawingStarted += room =>
    {
        if (firstBalls.Remove(room, out int first)) room.Round.Bring([first]);
    };

    static void Tell(Player to, string text) => to.Send(new Msg.Str(BingoProtocol.S_ACK_INFO, text));

    void Suspend(Player by, string? name)
    {
        if (Accounts.Find(name) is not { Staff: Staff.None } account) return;
        Accounts.Ban(account, Clock.Seconds + Long, null);
        if (Game.Players.GetValueOrDefault(account.Id) is { } player)
        {
            player.Send(new Msg.Int(Protocol.S_BANNED_2, account.Id));
            Game.Feature<Sessions>().Leave(player.Connection);
        }
        Tell(by, account.Name + " is suspended.");
    }

    void Resume(Player by, string? name)
    {
        if (Accounts.Find(name) is not { Banned: true } account) return;
        Accounts.Ban(account, 0, null);
        Tell(by, account.Name + " may play again.");
    }

    static void Give(Room room, long amount)
    {
        if (amount <= 0 || room.Phase != Phase.Buying) return;
        room.Round.Gift = Math.Min(room.Round.Gift + amount, 1_000_000 * Ledger.Coin);
    }

    static string Describe(Room room) =>
        $"{room.Data.Name}: {room.Rules.Price} coins a card, at most {room.Rules.MaxCards}; {room.Data.BuyingTime} s to buy, {room.Rules.BallTime} ms a ball; {room.Occupants.Count} players";

    string ServerInfo() => $"Server: {typeof(Game).Assembly.GetName().Version}\nPlayers: {Game.Players.Count}\nRooms: {Game.Rooms.Count}";
}
