namespace Orb.Server;

/// <param name="Name">The number of a text.</param>
/// <param name="Island">Points from one island to the next.</param>
public sealed record RegattaPlan(
    int Days,
    int Name,
    int Island,
    RegattaPoints Points,
    List<IslandPlan> Islands,
    List<RankPlan> Ranks);

public sealed record RegattaPoints(int Card, int Prize, int Bubble);

/// <param name="Stock">How many there are for everybody; 0 for no limit.</param>
/// <param name="Instead">For those who come later, or already have it.</param>
public sealed record IslandPlan(RewardPlan Reward, int Stock = 0, RewardPlan? Instead = null);

/// <param name="Coins">This many times those of the islands.</param>
public sealed record RankPlan(int Coins, RewardPlan Reward);

/// <summary>
/// The event: for some days everybody sails from island to island with the points that cards and prizes bring. Whoever
/// has taken all rewards of a road sails the next one, up to the last rank. What isn't taken in time is paid at the
/// end.
/// </summary>
public sealed class Regatta(Game game) : Feature(game)
{
    const int GroupId = 6, FirstMission = 6000, MissionsOfRank = 100, FirstReward = 100;
    const sbyte Running = 1, Progressed = 2, Completed = 3;
    const int ResultOk = 0, NotAvailable = 4;

    /// <summary>Roads and rewards have numbers that no other missions use: each road a hundred.</summary>
    const long FirstLog = 1_000_000_000, LastLog = 2_000_000_000;
    const int LogsOfRoad = 100;
    const int Day = 86400, BubbleSoonest = 8, BubbleLatest = 60, BubbleTime = 30;

    /// <summary>The share of the limited rewards that the server's own players gradually take.</summary>
    const double BotsTake = .8;

    sealed class Road
    {
        public long Id;
        public int Rank, Points;

        /// <summary>A bit for each island; that of the whole road comes after them.</summary>
        public long Taken;
        public long Log => FirstLog + Id * LogsOfRoad;
        public bool Has(int island) => (Taken >> island & 1) != 0;
    }

    /// <summary>
    /// Of players who have been seen during this event; null for those who may not sail yet. The database has the same.
    /// </summary>
    readonly Dictionary<int, Road?> roads = [];

    /// <summary>They know their road.</summary>
    readonly HashSet<Player> told = [];
    readonly Dictionary<int, long> bubbles = [];
    readonly Dictionary<int, int> toldStock = [];
    RegattaPlan plan = null!;
    List<RewardPlan> rewards = [];
    long present, ends, lastBubble;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS regattas (id INTEGER PRIMARY KEY AUTOINCREMENT, ends INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS regatta_roads (
            id INTEGER PRIMARY KEY AUTOINCREMENT, regatta INTEGER NOT NULL REFERENCES regattas (id),
            account INTEGER NOT NULL REFERENCES accounts (id), rank INTEGER NOT NULL, points INTEGER NOT NULL DEFAULT 0,
            taken INTEGER NOT NULL DEFAULT 0, settled INTEGER NOT NULL DEFAULT 0,
            UNIQUE (account, regatta, rank));
        CREATE TABLE IF NOT EXISTS regatta_stock (
            regatta INTEGER NOT NULL, mission INTEGER NOT NULL, taken INTEGER NOT NULL,
            PRIMARY KEY (regatta, mission)) WITHOUT ROWID;
        """;

    Missions Missions => Game.Feature<Missions>();
    int Islands => plan.Islands.Count;

    /// <summary>The place of the whole road's reward behind those of the islands.</summary>
    int Whole => Islands;
    int Seconds => (int)Math.Max(0, ends - Clock.Seconds);

    public override void Register(Answers on)
    {
        on.Player<CMissionClaimSurprisePoints>(Protocol.C_MISSION_CLAIM_SURPRISE_POINTS,
            (player, m) => Pop(player, m.surpriseId));
        on.Staff<CMissionAddGlobalEventPoints>(Protocol.C_MISSION_ADD_GLOBAL_EVENT_POINTS, (_, m) =>
        {
            if (Accounts.Find(m.userName) is { } account) Add(account, m.amount);
        });
        on.Console("sail", "sail NUMBER: gives everybody who plays that many points in the regatta", words =>
        {
            foreach (var player in Game.Players.Values.ToList()) Add(player.Account, int.Parse(words[0]));
            return "Ahoy!";
        });
        on.Console("bubble", "bubble: points rise from the sea for everybody who plays", _ =>
        {
            foreach (var player in Game.Players.Values.ToList()) Blow(player);
            return "Press it!";
        });
        on.Console("regatta", "regatta SECONDS: the regatta ends after that time, and the next one begins", words =>
        {
            ends = Clock.Seconds + int.Parse(words[0]);
            Db.Run("UPDATE regattas SET ends = @1 WHERE id = @0", present, ends);
            foreach (var player in Game.Players.Values.Where(p => p.Loaded).ToList()) Tell(player);
            return "Hurry!";
        });
    }

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        // Whoever has set sail needs no invitation.
        if (Content.Quiet || player != null && Of(player.Account) is { Points: > 0 })
            values["ENABLE_GLOBAL_MISSION_EVENT_WELCOME_DIALOG"] = "false";
    }

    // ---- one after the other

    public override void Start()
    {
        plan = Content.Read<RegattaPlan>("regatta");
        rewards =
        [
            .. plan.Islands.SelectMany(i => new[] { i.Reward, i.Instead }).Concat(plan.Ranks.Select(r => r.Reward))
                .OfType<RewardPlan>().Select(Kind).Distinct()
        ];
        (present, ends) = Db.Rows("SELECT id, ends FROM regattas ORDER BY id DESC LIMIT 1",
            r => (r.GetInt64(0), r.GetInt64(1))).FirstOrDefault();
        // The clock may have been ahead when it began.
        ends = Math.Min(ends, NextEnd);
        if (ends <= Clock.Seconds) Begin();
        Game.Thread.Every(TimeSpan.FromSeconds(1), Look);
        Game.Feature<Rounds>().DrawingStarted += BlowSome;
        Game.Feature<Rounds>().Ended += room => Count(room.Round);
    }

    /// <summary>Weeks begin on Monday, as those of the collections and of the teams do.</summary>
    long NextEnd
    {
        get
        {
            var missions = Game.Feature<Missions>();
            return missions.Begin(DateOnly.FromDayNumber((missions.Today.DayNumber / plan.Days + 1) * plan.Days));
        }
    }

    void Begin()
    {
        long end = NextEnd;
        Db.Run("INSERT INTO regattas (ends) VALUES (@0)", end);
        (present, ends) = (Db.Value<long>("SELECT last_insert_rowid()"), end);
        roads.Clear();
        toldStock.Clear();
    }

    void Look()
    {
        var here = Game.Players.Values.Where(p => p.Loaded).ToList();
        if (ends <= Clock.Seconds)
        {
            Begin();
            foreach (var player in here)
            {
                Settle(player.Account);
                Game.Feature<PlayerList>().TellBalances(player);
                Tell(player);
            }
        }
        // Some have just reached the level.
        foreach (var player in here)
            if (!told.Contains(player))
                Tell(player);
        TellStock();
    }

    // ---- who sails where

    /// <summary>Null for those whose level is too low.</summary>
    Road? Of(Account account)
    {
        if (roads.GetValueOrDefault(account.Id) is { } known) return known;
        if (Game.Feature<Levels>().Of(account) < Content.Levels.Regatta) return roads[account.Id] = null;
        var last = Db.Rows(
            $"SELECT {Columns} FROM regatta_roads WHERE account = @0 AND regatta = @1 ORDER BY rank DESC LIMIT 1", Read,
            account.Id, present).FirstOrDefault();
        return roads[account.Id] = last == null ? Begin(account, 0)
            : last.Has(Whole) && !IsOver(last) ? Begin(account, last.Rank + 1)
            : last;
    }

    const string Columns = "id, rank, points, taken";

    static Road Read(Microsoft.Data.Sqlite.SqliteDataReader r)
        => new() { Id = r.GetInt64(0), Rank = r.GetInt32(1), Points = r.GetInt32(2), Taken = r.GetInt64(3) };

    Road Begin(Account account, int rank)
    {
        Db.Run("INSERT INTO regatta_roads (regatta, account, rank) VALUES (@0, @1, @2)", present, account.Id, rank);
        return new Road { Id = Db.Value<long>("SELECT last_insert_rowid()"), Rank = rank };
    }

    public bool Sails(Account account) => Of(account) is { } road && !IsOver(road);
    bool IsReached(Road road, int island) => road.Points >= plan.Island * Math.Min(island + 1, Islands);
    bool Waits(Road road, int island) => IsReached(road, island) && !road.Has(island);
    bool IsOver(Road road) => road.Has(Whole) && road.Rank == plan.Ranks.Count - 1;

    // ---- points

    /// <summary>A sale that was called off is no round.</summary>
    void Count(Round round)
    {
        if (round.Drawn == 0) return;
        foreach (var hand in round.Hands.Values)
        {
            int prizes = round.Wins.Sum(w => w.Winners.Where(x => x.Id == hand.Account.Id).Sum(x => x.Count));
            int points = hand.Cards.Count * plan.Points.Card + prizes * plan.Points.Prize;
            if (points > 0) Add(hand.Account, points, "regatta-round:" + round.Id);
        }
    }

    /// <param name="once">Names points that may be asked for twice.</param>
    void Add(Account account, int points, string? once = null)
    {
        if (points <= 0 || Of(account) is not { } road) return;
        int before = road.Points,
            now = Math.Min(plan.Island * Islands, before + Math.Min(points, plan.Island * Islands));
        if (now == before) return;
        void Keep() => Db.Run("UPDATE regatta_roads SET points = @1 WHERE id = @0", road.Id, now);
        if (once == null) Keep();
        else if (Ledger.Book(account, once, [], Keep) != Booked.Done) return;
        road.Points = now;
        if (Game.Players.GetValueOrDefault(account.Id) is { Loaded: true } player) TellProgress(player, road, before);
    }

    /// <summary>
    /// Each reward is announced before its island counts as reached: the client would take it for claimed.
    /// </summary>
    void TellProgress(Player player, Road road, int before)
    {
        if (!told.Contains(player))
        {
            Tell(player);
            return;
        }
        var updates = new List<MissionUpdate>();
        for (int i = 0; i < Islands; i++)
        {
            int from = Filled(i, before), to = Filled(i, road.Points);
            if (from == to) continue;
            updates.Add(Update(road, i, Progressed, to, to - from));
            if (!IsReached(road, i)) continue;
            player.Send(new SMissionRewardGained { reward = Waiting(road, i) });
            updates.Add(Update(road, i, Completed, to));
        }
        if (IsReached(road, Whole))
        {
            player.Send(new SMissionRewardGained { reward = Waiting(road, Whole) });
            updates.Add(Update(road, Whole, Completed, 0));
        }
        player.Send(new SMissionUpdate { updates = updates });
    }

    int Filled(int island, int points) => Math.Clamp(points - island * plan.Island, 0, plan.Island);

    MissionUpdate Update(Road road, int island, sbyte action, int value, int change = 0) => new()
    {
        missionId = MissionOf(road.Rank, island), mainMissionLogId = road.Log, action = action, value = value,
        valueChange = change,
        remainingTime = Seconds
    };

    // ---- bubbles

    void BlowSome(Room room)
    {
        if (Content.Quiet) return;
        foreach (var hand in room.Round.Hands.Values)
            if (Random.Shared.Next(3) == 0)
                Game.Thread.After(TimeSpan.FromSeconds(Random.Shared.Next(BubbleSoonest, BubbleLatest)), () =>
                {
                    if (Game.Players.GetValueOrDefault(hand.Account.Id) is { } player) Blow(player);
                });
    }

    void Blow(Player player)
    {
        if (!player.Loaded || Of(player.Account) is not { } road || IsReached(road, Whole)) return;
        long id = lastBubble = Math.Max(lastBubble + 1, Clock.Milliseconds);
        bubbles[player.Id] = id;
        player.Send(new SMissionSurprisePoints { surpriseId = id, amount = plan.Points.Bubble });
        Game.Thread.After(TimeSpan.FromSeconds(BubbleTime), () => Burst(player, id));
    }

    bool Burst(Player player, long id)
        => bubbles.GetValueOrDefault(player.Id) == id && id != 0 && bubbles.Remove(player.Id);

    void Pop(Player player, long id)
    {
        if (Burst(player, id)) Add(player.Account, plan.Points.Bubble);
    }

    // ---- rewards

    public override bool Claim(Player player, long reward)
    {
        if (reward is < FirstLog or >= LastLog) return false;
        int island = (int)(reward % LogsOfRoad) - 1;
        if (Of(player.Account) is not { } road || reward - 1 - island != road.Log || island < 0 || island > Whole
            || !Waits(road, island)
            || island == Whole && !Enumerable.Range(0, Islands).All(road.Has))
        {
            player.Send(new SMissionClaimReward { statusCode = NotAvailable });
            return true;
        }
        var waiting = Waiting(road, island);
        var paid = Pay(player.Account, road, island);
        (waiting.rewardId, waiting.rewardValue) = (RewardId(paid), Value(paid));
        player.Send(new SMissionClaimReward { statusCode = ResultOk, reward = Describe(paid), rewardData = waiting });
        Missions.TellOf(player, paid);
        TellStock();
        if (island != Whole || IsOver(road)) return true;
        roads.Remove(player.Id);
        road = Of(player.Account)!;
        player.Send(new SMissionInfo
        {
            group = Group, groupPhaseData = new(), groupData = new(), missions = Describe(road.Rank),
            missionData = Records(road),
            rewards = [.. rewards.Select(Describe)]
        });
        return true;
    }

    /// <summary>Gives what there is on an island, and says what it was.</summary>
    RewardPlan Pay(Account account, Road road, int island, long? regatta = null)
    {
        var reward = Of(road.Rank, island, out var limited);
        int mission = MissionOf(road.Rank, island);
        bool last = limited is { Stock: > 0 };
        if (last && (Remaining(regatta ?? present, mission, limited!.Stock) == 0
            || reward.Type == MissionReward.Type.item && Game.Feature<Items>().Owns(account, reward.Value)))
            (reward, last) = (Times(limited.Instead!, road.Rank), false);
        long taken = road.Taken | 1L << island;
        Missions.Give(account, $"regatta:{road.Id}:{island}", reward, () =>
        {
            Db.Run("UPDATE regatta_roads SET taken = @1 WHERE id = @0", road.Id, taken);
            if (last)
                Db.Run("INSERT INTO regatta_stock VALUES (@0, @1, 1) ON CONFLICT DO UPDATE SET taken = taken + 1",
                    regatta ?? present, mission);
        });
        road.Taken = taken;
        return reward;
    }

    /// <summary>Pays what a player has reached in former regattas and never taken.</summary>
    void Settle(Account account)
    {
        foreach (var (road, regatta) in Db.Rows(
            $"SELECT {Columns}, regatta FROM regatta_roads WHERE account = @0 AND regatta < @1 AND settled = 0",
            r => (Read(r), r.GetInt64(4)), account.Id, present))
        {
            for (int i = 0; i <= Whole; i++)
                if (Waits(road, i))
                    Pay(account, road, i, regatta);
            Db.Run("UPDATE regatta_roads SET settled = 1 WHERE id = @0", road.Id);
        }
    }

    /// <summary>How many are left for everybody. The server's own players take some, one after the other.</summary>
    int Remaining(long regatta, int mission, int stock)
    {
        int taken = Db.Value<int>("SELECT taken FROM regatta_stock WHERE regatta = @0 AND mission = @1", regatta,
            mission);
        double passed = regatta == present ? 1 - (double)Seconds / (plan.Days * Day) : 1;
        return Math.Max(0, stock - taken - (int)(stock * BotsTake * Math.Clamp(passed, 0, 1)));
    }

    IEnumerable<(int Mission, int Left)> Stock() =>
        from rank in Enumerable.Range(0, plan.Ranks.Count)
        from island in Enumerable.Range(0, Islands)
        where plan.Islands[island].Stock > 0
        let mission = MissionOf(rank, island)
        select (mission, Remaining(present, mission, plan.Islands[island].Stock));

    void TellStock()
    {
        foreach (var (mission, left) in Stock().ToList())
        {
            if (toldStock.TryGetValue(mission, out int before) && before == left) continue;
            toldStock[mission] = left;
            foreach (var player in told.ToList())
                player.Send(new SMissionStockUpdate { missionId = mission, amountInStock = left });
        }
    }

    // ---- what clients see

    public override void SignedIn(Player player) => Settle(player.Account);

    public override void Entered(Player player) => Tell(player);
    public override void Left(Player player) => told.Remove(player);

    void Tell(Player player)
    {
        if (Of(player.Account) is not { } road) return;
        told.Add(player);
        var stock = Stock().ToList();
        player.Send(new SMissionStockInfo
        { missions = [.. stock.Select(s => (long)s.Mission)], amountInStock = [.. stock.Select(s => s.Left)] });
        player.Send(new SMissions
        {
            missions = Describe(road.Rank), missionData = IsOver(road) ? [] : Records(road), groups = [Group],
            rewards = [.. rewards.Select(Describe)],
            rewardData = [.. Enumerable.Range(0, Whole + 1).Where(i => Waits(road, i)).Select(i => Waiting(road, i))],
            groupData = [], groupPhaseData = []
        });
        player.Send(new SMissionEvolvingRoadCfg
        {
            endDate = ends, currentMissionId = MissionOf(road.Rank, Whole),
            ranks =
            [
                .. plan.Ranks.Select((_, i) => new SMissionEvolvingRoadCfg.Rank
                    { missionId = MissionOf(i, Whole), icon = i })
            ]
        });
    }

    static MissionGroup Group => new() { id = GroupId, type = (int)MissionGroup.Type.evolvingRoad };

    /// <summary>The road itself has the first number, its islands those after it.</summary>
    int MissionOf(int rank, int island) => FirstMission + rank * MissionsOfRank + (island == Whole ? 0 : island + 1);

    List<Mission> Describe(int rank) => [.. Enumerable.Range(0, Whole + 1).Reverse().Select(i => Describe(rank, i))];

    Mission Describe(int rank, int island)
    {
        var reward = Of(rank, island, out var limited);
        var mission = new Mission
        {
            id = MissionOf(rank, island), groupId = GroupId, rewardId = RewardId(reward), rewardValue = Value(reward)
        };
        if (island == Whole)
        {
            mission.name = mission.description = plan.Name;
            mission.submissions = [.. Enumerable.Range(0, Islands).Select(i => (long)MissionOf(rank, i))];
            return mission;
        }
        (mission.parentMissionId, mission.targetValue, mission.sortWeight) =
            (MissionOf(rank, Whole), plan.Island, (Islands - island) * 10);
        if (limited is { Stock: > 0, Instead: { } instead })
            (mission.rewardInitialStockAmount, mission.fallbackRewardId, mission.fallbackRewardValue) =
                (limited.Stock, RewardId(instead), Value(Times(instead, rank)));
        return mission;
    }

    List<SMissions.MissionData> Records(Road road) =>
    [
        .. Enumerable.Range(0, Whole + 1).Reverse().Select(i => new SMissions.MissionData
        {
            missionId = MissionOf(road.Rank, i), missionLogId = road.Log, mainMissionLogId = road.Log,
            remainingTime = Seconds,
            status = IsReached(road, i) ? Completed : Running, value = i == Whole ? 0 : Filled(i, road.Points)
        })
    ];

    MissionRewardData Waiting(Road road, int island)
    {
        var reward = Of(road.Rank, island, out _);
        return new()
        {
            id = road.Log + island + 1, missionId = MissionOf(road.Rank, island), mainMissionLogId = road.Log,
            rewardId = RewardId(reward),
            rewardValue = Value(reward)
        };
    }

    RewardPlan Of(int rank, int island, out IslandPlan? limited)
    {
        limited = island == Whole ? null : plan.Islands[island];
        return limited == null ? plan.Ranks[rank].Reward : Times(limited.Reward, rank);
    }

    RewardPlan Times(RewardPlan reward, int rank)
        => reward.Type == MissionReward.Type.coins
            ? reward with { Value = reward.Value * plan.Ranks[rank].Coins }
            : reward;

    /// <summary>Equal rewards of different size are one kind; every dauber is its own.</summary>
    static RewardPlan Kind(RewardPlan reward)
        => reward.Type == MissionReward.Type.item ? reward : reward with { Value = 0 };
    int RewardId(RewardPlan reward) => FirstReward + rewards.IndexOf(Kind(reward));

    static long Value(RewardPlan reward) => reward.Type switch
    {
        MissionReward.Type.coins => reward.Value * Ledger.Coin,
        MissionReward.Type.item => 1,
        _ => reward.Value,
    };

    /// <summary>Pictures and names go by the type.</summary>
    MissionReward Describe(RewardPlan reward) => new()
    {
        id = RewardId(reward), type = reward.Type, icon = (int)reward.Type, name = (int)reward.Type,
        description = (int)reward.Type,
        settings = reward.Type switch
        {
            MissionReward.Type.voucher => (reward.Price * Ledger.Coin).ToString(),
            MissionReward.Type.item => reward.Value.ToString(),
            MissionReward.Type.wofSpins => Missions.WheelOf(reward).ToString(),
            _ => "",
        }
    };
}
