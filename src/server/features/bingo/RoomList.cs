using System.Xml.Linq;

namespace Orb.Server;

/// <summary>Tells clients which rooms there are, by what rules they play and what changes in them.</summary>
public sealed class RoomList(Game game) : Feature(game)
{
    static readonly TimeSpan Interval = TimeSpan.FromSeconds(1);

    /// <summary>The bit of a room's type.</summary>
    const int Party = 0x100;

    /// <summary>What clients know of a room's changing values.</summary>
    sealed record Known(int Players, long Jackpot, long RoundStart, string Settings, bool Maintenance);

    readonly Dictionary<Room, Known> told = [];

    public override int Order => -100;

    public override void Register(Answers on) => on.PlainGet("/scripts/xml/roomlist.xml", _ => Reply.Xml(List()));

    public override void Start()
    {
        Game.Thread.Post(TellChanges); // as soon as the rooms have begun
        Game.Thread.Every(Interval, TellChanges);
    }

    /// <summary>Where a client begins, before it has a connection. Rooms for members are at the end: one may begin where he was.</summary>
    XElement List()
    {
        var rooms = Game.Rooms.OrderBy(r => !Admits(r, null)).ThenBy(r => r.Rules.Price);
        var list = new XElement("rooms", new XElement("game", new XAttribute("gameId", Protocol.GAME_ID_BINGO),
            rooms.Select(r => new XElement("server", new XAttribute("machine", Game.Addresses.Host), new XAttribute("port", r.Port)))));
        if (Game.Addresses.Tls)
        {
            // An encrypted client speaks to a proxy; here the rooms are their own.
            Add("ENABLE_SSL", "true");
            Add("PROXY_ADDRESS", Game.Addresses.Host);
            Add("PROXY_PORT", Game.Rooms[0].Port.ToString());
        }
        Add("ASSET_BUNDLES_ROOT_URL", $"{Game.Addresses.Https}bundles/");
        Add("SOCKET_CONNECTION_TIMEOUT_MS", "5000");
        Add("CONNECTION_PROBLEM_LEVEL_ZERO_SEC", "60");
        return list;

        void Add(string name, string value) => list.Add(new XElement("param", new XAttribute("name", name), value));
    }

    /// <summary>Whether somebody may be in a room at all. Whether he may play there is another question.</summary>
    public bool Admits(Room room, Account? account)
    {
        if (account is { Staff: not Staff.None }) return true;
        if (room.Data.Maintenance || room.Data.SuperVip && account is not { SuperVip: true }) return false;
        if (room.Data.Vip && account is not { Vip: true }) return false;
        return !room.Full || account is { SuperVip: true };
    }

    /// <summary>A lively room that the player can afford.</summary>
    public Room? Suggest(Account? account)
    {
        long price = account == null ? Content.Levels.Levels[0].MaxPrice : Game.Feature<Levels>().MaxPrice(account);
        bool automatic = Game.Feature<Levels>().OpensAutomatic(account);
        return Game.Rooms.Where(r => Admits(r, account)).OrderBy(r => r.Rules.Price > price || r.Rules.Auto && !automatic)
            .ThenByDescending(r => r.Occupants.Count).FirstOrDefault();
    }

    public override void SignedIn(Player player)
    {
        player.Send(RuleSets());
        player.Send(WholeList());
    }

    SRuleSets RuleSets() => new()
    {
        groups =
        [
            .. Content.Rules.Groups.Select(g => new SRuleSets.Group
                { groupId = g.Id, name = g.Name, description = g.Description, assetName = "0", sortWeight = g.SortWeight })
        ],
        classicBingoRuleSets = [.. Content.Rules.RuleSets.Where(r => !r.NinetyBall).Select(Classic)],
        ninetyBallRuleSets = [.. Content.Rules.RuleSets.Where(r => r.NinetyBall).Select(NinetyBall)],
    };

    static SRuleSets.ClassicBingoRuleSet Classic(RuleSetData data) => Fill(data, new SRuleSets.ClassicBingoRuleSet
    {
        bingoEnabled = data.Has(Prize.Bingo), patternEnabled = data.Has(Prize.Pattern),
        horizontalEnabled = data.Has(Prize.Row), verticalEnabled = data.Has(Prize.Column),
        diagonalEnabled = data.HasDiagonals, diagonalLREnabled = data.Has(Prize.DiagonalDown),
        diagonalRLEnabled = data.Has(Prize.DiagonalUp), diagonalSplittingEnabled = data.HasDiagonals, numberOfSets = 1,
    });

    static SRuleSets.NinetyBallRuleSet NinetyBall(RuleSetData data) => Fill(data, new SRuleSets.NinetyBallRuleSet
    {
        oneLinePrizeEnabled = data.Has(Prize.Line1), twoLinesPrizeEnabled = data.Has(Prize.Line2),
        threeLinesPrizeEnabled = data.Has(Prize.Line3),
    });

    static T Fill<T>(RuleSetData data, T rules) where T : SRuleSets.RuleSet
    {
        rules.ruleSetId = (short)data.Id;
        rules.gameModeId = rules.groupId = data.Group;
        (rules.name, rules.description, rules.assetName) = (data.Name, data.Description, "0");
        (rules.autoscratch, rules.cardPrice, rules.ballSpeed) = (data.Auto, (int)(data.Price * Ledger.Coin), data.BallTime);
        (rules.minPlayersInGame, rules.maxNumOfCardsPlayerCanHave, rules.ballSpeeds) = (data.MinPlayers, (short)data.MaxCards, []);
        (rules.freeCardsPackSize, rules.freeCardsPerPack, rules.extraCards) = (-1, -1, data.ExtraCards);
        return rules;
    }

    SUpdateRoomList WholeList()
    {
        var list = Differences(Game.Rooms, r => Current(r));
        list.full = true;
        list.address = Map<string?>(_ => Game.Addresses.Host);
        list.gameId = Map(_ => (sbyte)Protocol.GAME_ID_BINGO);
        list.name = Map<string?>(r => r.Data.Name);
        list.shortName = Map<string?>(r => r.Data.Name);
        list.serverVersion = Map<string?>(_ => "1");
        list.lang = Map<string?>(r => r.Data.Lang);
        list.visibleLanguages = Map<string?>(r => r.Data.VisibleLanguages);
        list.themeId = Map(r => (sbyte)r.Data.Theme);
        list.joinPrice = Map(r => (int)r.CardPrice);
        list.type = Map(Type);
        list.jackpotLimit = Map(r => r.Data.JackpotLimit * Ledger.Coin);
        list.visible = Map(_ => true);
        list.maxPlayers = Map(r => (short)r.Data.MaxPlayers);
        list.minBalance = Map(r => r.Data.MinBalance < 0 ? -1 : r.Data.MinBalance * Ledger.Coin);
        list.maxBalance = Map(r => r.Data.MaxBalance * Ledger.Coin);
        list.minLevel = Map(r => (short)r.Data.MinLevel);
        list.maxLevel = Map(r => (short)r.Data.MaxLevel);
        list.mode = Map(_ => (sbyte)Protocol.ROOM_MODE_LEGACY);
        return list;

        Dictionary<short, T> Map<T>(Func<Room, T> value) => Game.Rooms.ToDictionary(r => (short)r.Port, value);
    }

    static int Type(Room room) => room.Rules.Id << 10 | (room.Rules.Auto ? 1 : 0) | (room.Data.Party ? Party : 0)
        | (room.Data.Vip ? Protocol.ROOM_TYPE_MASK_VIP_ONLY : 0) | (room.Data.SuperVip ? Protocol.ROOM_TYPE_MASK_SVIP_ONLY : 0);

    static Known Current(Room room) =>
        new(room.Data.Full ? room.Data.MaxPlayers : room.Occupants.Count, room.Jackpot, room.RoundStart, room.Settings,
            room.Data.Maintenance);

    static SUpdateRoomList Differences(IEnumerable<Room> rooms, Func<Room, Known> state, Func<Room, Known?>? before = null)
    {
        var list = new SUpdateRoomList { Version = 6, players = [], jackpot = [], startTime = [], settings = [], maintenance = [] };
        foreach (var room in rooms)
        {
            var (now, old, port) = (state(room), before?.Invoke(room), (short)room.Port);
            if (now.Players != old?.Players) list.players[port] = (short)now.Players;
            if (now.Jackpot != old?.Jackpot) list.jackpot[port] = now.Jackpot;
            if (now.Maintenance != old?.Maintenance) list.maintenance[port] = now.Maintenance;
            if (now.RoundStart == old?.RoundStart && now.Settings == old.Settings) continue;
            list.startTime[port] = (int)now.RoundStart;
            list.settings[port] = now.Settings;
        }
        return list;
    }

    void TellChanges()
    {
        var changed = Game.Rooms.Where(r => !Current(r).Equals(told.GetValueOrDefault(r))).ToList();
        if (changed.Count == 0) return;
        if (Game.Players.Count > 0) Game.SendToAll(Differences(changed, Current, told.GetValueOrDefault));
        foreach (var room in changed) told[room] = Current(room);
    }

    /// <summary>A round has begun: every lobby starts its countdown at once.</summary>
    public void TellRound(Room room)
    {
        Game.SendToAll(new SBingoRoomRoundTime { port = (short)room.Port, startTime = (int)room.RoundStart, settings = room.Settings });
        told[room] = Current(room) with
        {
            Players = told.GetValueOrDefault(room)?.Players ?? -1,
            Jackpot = told.GetValueOrDefault(room)?.Jackpot ?? -1
        };
    }
}
