namespace Orb.Server;

/// <summary>Who is in the room with whom, and what the others see of a player.</summary>
public sealed class PlayerList(Game game) : Feature(game)
{
    public override int Order => -50;

    /// <summary>What a player says of himself outlives a reconnection.</summary>
    readonly Dictionary<int, int> personalStatus = [];

    public override void Register(Answers on)
    {
        on.Player<Msg.Int>(Protocol.C_PERSONAL_STATUS, SetStatus);
        on.Player<Msg.Str>(Protocol.C_PERSONAL_STATUS_MSG, SetStatusText);
        on.Player<Msg.Int>(Protocol.C_STATISTICS, (player, m) =>
        {
            if (Find(m.Value) != null) TellStatistics(player, m.Value);
        });
        on.Player<Msg.Str>(Protocol.C_IS_PLAYER_ONLINE, (player, m) =>
        {
            player.Send(new SIsPlayerOnline
            {
                name = m.Value, online = Find(m.Value) is { Room: not null, Status: not Protocol.STATUS_INVISIBLE }, exist = Exists(m.Value)
            });
            TellExistence(player, m);
        });
        on.Player<Msg.Str>(Protocol.C_CHECK_NAME, TellExistence);
        on.Player(Protocol.C_REQ_BANK_BALANCE, TellBalances);
    }

    bool Exists(string? name) => name != null && (Find(name) != null || Accounts.Find(name) != null);
    void TellExistence(Player to, Msg.Str m) => to.Send(new Message(Protocol.S_IS_EXIST_PLAYER, m.Value ?? "", Exists(m.Value)));

    public bool IsInvisible(int id) => personalStatus.GetValueOrDefault(id) == Protocol.STATUS_INVISIBLE;

    Occupant? Find(string? name) => name == null
        ? null
        : (Occupant?)Game.Players.Values.FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? Game.Feature<Bots>().Find(name);

    Occupant? Find(int id) => (Occupant?)Game.Players.GetValueOrDefault(id) ?? Game.Feature<Bots>().Find(id);

    public override void SignedIn(Player player)
    {
        player.PersonalStatus = personalStatus.GetValueOrDefault(player.Id);
        Enter(player, player.Room!);
    }

    public override void Loaded(Player player)
    {
        player.Send(new SAddPlayer { info = player.Describe() });
        player.Send(new SPlayerList
        {
            players =
            [
                .. player.Room!.Occupants.Values.Where(o => o != player && o.Status != Protocol.STATUS_INVISIBLE).Select(o => o.Describe())
            ]
        });
        // A client that has just started knows nothing of what it said yesterday.
        if (player.PersonalStatus != Protocol.STATUS_FREE) player.Send(Status(player));
    }

    public override void Left(Player player) => Leave(player, player.Room!);

    public void Enter(Occupant occupant, Room room)
    {
        room.Occupants[occupant.Id] = occupant;
        if (occupant.Status != Protocol.STATUS_INVISIBLE) TellOthers(occupant, new SAddPlayer { info = occupant.Describe() });
        Game.Feature<Presence>().Came(occupant, room);
    }

    public void Leave(Occupant occupant, Room room)
    {
        room.Occupants.Remove(occupant.Id);
        TellOthers(occupant, new Msg.Int(Protocol.S_REMOVE_PLAYER, occupant.Id));
        Game.Feature<Presence>().Went(occupant);
    }

    static void TellOthers(Occupant about, Msg msg)
    {
        byte[] frame = Frames.Write(msg);
        foreach (var player in about.Room!.Players)
            if (player != about && player.Loaded)
                player.Connection.Send(frame);
    }

    /// <summary>Tells the whole room, the player included, what he is doing.</summary>
    public void TellStatus(Player player) => player.Room!.Send(Status(player));

    static SUpdatePlayerStatus Status(Player player)
        => new() { uid = player.Id, status = player.Status, personalStatus = player.PersonalStatus };

    /// <summary>Coins and experience have changed, or the client wants to know.</summary>
    public void TellBalances(Occupant who)
    {
        var now = who.Describe();
        who.Room!.Send(new SUpdatePlayerRating
        {
            uid = who.Id, rating = now.rating, balance = now.balance, experience = now.exp, stamps = now.stamps, booklets = now.booklets
        });
    }

    /// <summary>Also of somebody who isn't there.</summary>
    public void TellStatistics(Player to, int about)
    {
        var (showcase, numbers) = Accounts.Find(about) is { } account ? (account.Showcase, Player.Statistics(account, Ledger))
            : Game.Feature<Bots>().Find(about) is { } bot ? ("", bot.Statistics()) : default;
        if (numbers != null) to.Send(new SStatistics { uid = about, newVersion = true, showcase = showcase ?? "", stats = numbers });
    }

    void SetStatus(Player player, Msg.Int m)
    {
        if (m.Value is not (Protocol.STATUS_FREE or Protocol.STATUS_AWAY or Protocol.STATUS_BUSY or Protocol.STATUS_INVISIBLE)) return;
        bool wasInvisible = IsInvisible(player.Id);
        personalStatus[player.Id] = player.PersonalStatus = m.Value;
        TellStatus(player);
        if (wasInvisible != IsInvisible(player.Id)) Game.Feature<Presence>().Changed(player.Id);
    }

    void SetStatusText(Player player, Msg.Str m)
    {
        string? text = string.IsNullOrWhiteSpace(m.Value)
            ? null
            : m.Value[..Math.Min(m.Value.Length, 6 * Protocol.PERSONAL_STATUS_MSG_MAX_LENGTH)];
        Accounts.SetStatusText(player.Account, text);
        player.Room!.Send(new SUpdatePlayerStatusMsg { uid = player.Id, statusMsg = text });
        Game.Feature<Presence>().Changed(player.Id);
    }
}
