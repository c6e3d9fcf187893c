namespace Orb.Server;

/// <param name="Name">The number of a text.</param>
/// <param name="Milestones">Each begins where the one before ends.</param>
public sealed record ClanRacePlan(int Days, int Name, List<ClanMilestonePlan> Milestones);

/// <param name="Coins">For everybody in the clan; the last one reached counts.</param>
public sealed record ClanMilestonePlan(int Target, int Coins);

/// <summary>
/// Each clan sails for some days: every bingo of its people counts, more in rooms with more expensive cards. In the end everybody gets the reward of
/// the last milestone that they have reached together.
/// </summary>
public sealed class ClanRace(Game game) : Feature(game)
{
    const int GroupId = 5, Whole = 7000, RewardId = 1000, Day = 86400;
    const sbyte ForClan = 1, ForMate = 2;
    const sbyte Running = 1, Progressed = 2, Completed = 3, Finished = 5;
    const int NotAvailable = 4;

    /// <summary>Races and rewards have numbers that no other missions use.</summary>
    const long FirstLog = 2_000_000_000, FirstReward = 500_000_000_000, LastReward = 1_000_000_000_000;

    /// <summary>What nobody has collected by then is paid by itself.</summary>
    const int Collectable = 7 * Day;

    sealed class Race(long id, long clan, long ends)
    {
        public long Id => id;
        public long Clan => clan;
        public long Ends { get; set; } = ends;
        public int Points { get; set; }

        /// <summary>What each has added, by his membership.</summary>
        public Dictionary<long, int> Shares { get; } = [];
        public long Log => FirstLog + id;
        public int Seconds => (int)Math.Max(0, Ends - Clock.Seconds);
    }

    /// <summary>The current ones, by clan.</summary>
    readonly Dictionary<long, Race> races = [];
    List<(long Price, int Factor)> factors = [];
    ClanRacePlan plan = null!;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS clan_races (
            id INTEGER PRIMARY KEY AUTOINCREMENT, clan INTEGER NOT NULL, ends INTEGER NOT NULL, points INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS clan_races_of_clan ON clan_races (clan, id);
        CREATE TABLE IF NOT EXISTS clan_shares (
            race INTEGER NOT NULL, clansman INTEGER NOT NULL, points INTEGER NOT NULL, PRIMARY KEY (race, clansman)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS clan_prizes (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL, race INTEGER NOT NULL, coins INTEGER NOT NULL,
            taken INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS clan_prizes_of_account ON clan_prizes (account) WHERE taken = 0;
        """;

    Crews Crews => Game.Feature<Crews>();
    List<ClanMilestonePlan> Milestones => plan.Milestones;

    public override void Register(Answers on)
    {
        on.Console("row", "row NUMBER: gives everybody who plays that many points for their clan", words =>
        {
            foreach (var player in Game.Players.Values.ToList()) Add(player.Id, int.Parse(words[0]));
            return "Heave ho!";
        });
        on.Console("race", "race SECONDS: the clans' races end after that time, and the next ones begin", words =>
        {
            long ends = Clock.Seconds + Math.Max(1, int.Parse(words[0]));
            foreach (var crew in Crews.All) Of(crew).Ends = ends;
            Db.Run("UPDATE clan_races SET ends = @0 WHERE ends > @0", ends);
            foreach (var player in Game.Players.Values.Where(p => p.Loaded).ToList()) Tell(player);
            return "Hurry!";
        });
    }

    public override void Start()
    {
        plan = Content.Read<ClansPlan>("clans").Race;
        factors =
        [
            .. Content.Parameters["MISSION_CONTRIBUTION_MULTIPLIERS"].Split(';').Select(f => f.Split(':'))
                .Select(f => (long.Parse(f[0]), int.Parse(f[1])))
        ];
        Game.Feature<Rounds>().Ended += room => Count(room.Round);
        Game.Thread.Every(TimeSpan.FromSeconds(1), Look);
    }

    // ---- one race after the other

    Race Of(Crew crew)
    {
        if (races.TryGetValue(crew.Id, out var race)) return race;
        return races[crew.Id] = Read("clan = @0", crew.Id) ?? Begin(crew.Id);
    }

    Race? Read(string which, long value)
    {
        var race = Db.Rows($"SELECT id, clan, ends, points FROM clan_races WHERE {which} ORDER BY id DESC LIMIT 1",
            r => new Race(r.GetInt64(0), r.GetInt64(1), Math.Min(r.GetInt64(2), NextEnd)) { Points = r.GetInt32(3) },
            value).FirstOrDefault();
        if (race == null) return null;
        foreach (var (mate, points) in Db.Rows("SELECT clansman, points FROM clan_shares WHERE race = @0",
            r => (r.GetInt64(0), r.GetInt32(1)), race.Id)) race.Shares[mate] = points;
        return race;
    }

    /// <summary>Also if the clock was once ahead.</summary>
    long NextEnd => (Clock.Seconds / (plan.Days * Day) + 1) * plan.Days * Day;

    Race Begin(long clan)
    {
        long ends = NextEnd;
        Db.Run("INSERT INTO clan_races (clan, ends) VALUES (@0, @1)", clan, ends);
        return new(Db.Value<long>("SELECT last_insert_rowid()"), clan, ends);
    }

    void Look()
    {
        foreach (var crew in Crews.All)
            if (Of(crew).Ends <= Clock.Seconds)
                End(crew, Of(crew));
    }

    /// <summary>The reward goes first: a finished race without one is forgotten by the client.</summary>
    void End(Crew crew, Race race)
    {
        int coins = Reward(race.Points);
        var accounts = crew.People.Where(m => m.Belongs && Game.Feature<Bots>().Find(m.UserId) == null).Select(m => m.UserId).ToList();
        races[crew.Id] = Db.Transaction(() =>
        {
            if (coins > 0)
                foreach (int account in accounts)
                    Db.Run("INSERT INTO clan_prizes (account, race, coins) VALUES (@0, @1, @2)", account, race.Id, coins);
            return Begin(crew.Id);
        });
        foreach (int account in accounts)
        {
            if (Game.Players.GetValueOrDefault(account) is not { Loaded: true } player) continue;
            if (Waiting(account).Find(d => d.Race == race.Id) is { } due)
                player.Send(new SMissionRewardGained { reward = Describe(due) });
            player.Send(new SMissionUpdate { updates = [Update(race, Whole, End(race), 0)] });
            Tell(player);
        }
    }

    sbyte End(Race race) => IsReached(race.Points, Milestones.Count - 1) ? Completed : Finished;

    // ---- progress

    int Filled(int milestone, int points)
        => Math.Clamp(points - Milestones.Take(milestone).Sum(m => m.Target), 0, Milestones[milestone].Target);
    bool IsReached(int points, int milestone) => Filled(milestone, points) == Milestones[milestone].Target;
    int Reward(int points) => Milestones.Where((_, i) => IsReached(points, i)).LastOrDefault()?.Coins ?? 0;

    void Count(Round round)
    {
        long price = round.Room.CardPrice;
        int factor = factors.Find(f => price <= f.Price) is { Factor: > 0 and var found } ? found : factors[^1].Factor;
        foreach (var win in round.Wins.Where(w => w.Prize is Prize.Bingo or Prize.Line3))
            foreach (var winner in win.Winners)
                Add(winner.Id, winner.Count * factor);
    }

    void Add(int userId, int points)
    {
        if (Crews.Of(userId) is not { } crew || crew.Find(userId) is not { Belongs: true } mate || points <= 0) return;
        var race = Of(crew);
        Db.Transaction(() =>
        {
            Db.Run("UPDATE clan_races SET points = points + @1 WHERE id = @0", race.Id, points);
            Db.Run("INSERT INTO clan_shares VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET points = points + excluded.points", race.Id,
                mate.Id, points);
        });
        int before = race.Points, share = race.Shares[mate.Id] = race.Shares.GetValueOrDefault(mate.Id) + points;
        race.Points += points;

        var contribution = Update(race, Whole, Progressed, share, points);
        (contribution.targetType, contribution.targetId) = (ForMate, mate.Id);
        var updates = new List<MissionUpdate> { contribution };
        for (int i = 0; i < Milestones.Count; i++)
        {
            int from = Filled(i, before), to = Filled(i, race.Points);
            if (from == to) continue;
            updates.Add(Update(race, MissionOf(i), Progressed, to, to - from));
            if (IsReached(race.Points, i)) updates.Add(Update(race, MissionOf(i), Completed, to));
        }
        foreach (var other in crew.People.Where(m => m.Belongs))
            Game.Players.GetValueOrDefault(other.UserId)?.SendLoaded(new SMissionUpdate { updates = updates });
    }

    static int MissionOf(int milestone) => Whole + 1 + milestone;

    static MissionUpdate Update(Race race, int mission, sbyte action, int value, int change = 0) => new()
    {
        targetType = ForClan, targetId = race.Clan, missionId = mission, mainMissionLogId = race.Log, action = action, value = value,
        valueChange = change, remainingTime = race.Seconds,
    };

    // ---- rewards

    /// <summary>Coins that a player hasn't collected yet.</summary>
    sealed record Due(long Id, long Race, int Coins);

    List<Due> Waiting(int account) => Db.Rows("SELECT id, race, coins FROM clan_prizes WHERE account = @0 AND taken = 0 ORDER BY id",
        r => new Due(r.GetInt64(0), r.GetInt64(1), r.GetInt32(2)), account);

    static MissionRewardData Describe(Due due) => new()
    {
        id = FirstReward + due.Id, missionId = Whole, mainMissionLogId = FirstLog + due.Race, rewardId = RewardId,
        rewardValue = due.Coins * Ledger.Coin,
    };

    static MissionReward Coins => new() { id = RewardId, type = MissionReward.Type.coins, settings = "" };

    void Pay(Account account, Due due) => Ledger.Book(account, "clan-race:" + due.Id, [(Unit.Coins, due.Coins * Ledger.Coin)],
        () => Db.Run("UPDATE clan_prizes SET taken = 1 WHERE id = @0", due.Id));

    public override bool Claim(Player player, long reward)
    {
        if (reward is < FirstReward or >= LastReward) return false;
        var due = Waiting(player.Id).Find(d => FirstReward + d.Id == reward);
        if (due == null)
        {
            player.Send(new SMissionClaimReward { statusCode = NotAvailable });
            return true;
        }
        Pay(player.Account, due);
        player.Send(new SMissionClaimReward { reward = Coins, rewardData = Describe(due) });
        Game.Feature<PlayerList>().TellBalances(player);
        return true;
    }

    /// <summary>Pays what a player can't collect any more: of races long ago, or of a clan that he has left.</summary>
    public void Settle(int userId, long endedBefore = long.MaxValue)
    {
        if (Game.Feature<Bots>().Find(userId) != null || Accounts.Find(userId) is not { } account) return;
        bool paid = false;
        foreach (var due in Waiting(userId))
        {
            if (endedBefore < long.MaxValue && Read("id = @0", due.Race) is { } race && race.Ends > endedBefore) continue;
            Pay(account, due);
            paid = true;
        }
        if (paid && Game.Players.GetValueOrDefault(userId) is { Loaded: true } player) Game.Feature<PlayerList>().TellBalances(player);
    }

    // ---- what clients see

    public override void SignedIn(Player player) => Settle(player.Id, Clock.Seconds - Collectable);
    public override void Entered(Player player) => Tell(player);

    /// <summary>The current race, and those before it whose rewards wait.</summary>
    public void Tell(Player player)
    {
        var due = Waiting(player.Id);
        var records = due.Select(d => Read("id = @0", d.Race)).OfType<Race>().SelectMany(race => Records(race, over: true)).ToList();
        if (Crews.Of(player.Id) is { } crew && crew.Find(player.Id)!.Belongs) records.AddRange(Records(Of(crew), over: false));
        if (records.Count == 0) return;
        player.Send(new SMissions
        {
            missions = [Describe(), .. Milestones.Select(Describe)], missionData = records,
            groups = [new() { id = GroupId, type = (int)MissionGroup.Type.clan, target = MissionGroup.Target.clan }],
            rewards = [Coins], rewardData = [.. due.Select(Describe)], groupData = [], groupPhaseData = [],
        });
    }

    Mission Describe() => new()
    {
        id = Whole, groupId = GroupId, name = plan.Name, description = plan.Name, contributionCoeff = 1, rewardId = RewardId,
        rewardExpirationTime = Collectable, submissions = [.. Milestones.Select((_, i) => (long)MissionOf(i))],
    };

    Mission Describe(ClanMilestonePlan milestone, int index) => new()
    {
        id = MissionOf(index), groupId = GroupId, parentMissionId = Whole, targetValue = milestone.Target, contributionCoeff = 1,
        rewardId = RewardId, rewardValue = milestone.Coins * Ledger.Coin, sortWeight = (Milestones.Count - index) * 10,
    };

    IEnumerable<SMissions.MissionData> Records(Race race, bool over)
    {
        SMissions.MissionData Record(int mission, sbyte status, int value) => new()
        {
            missionId = mission, missionLogId = race.Log, mainMissionLogId = race.Log, targetType = ForClan, targetId = race.Clan,
            status = status, value = value, remainingTime = race.Seconds,
        };
        yield return Record(Whole, over ? End(race) : Running, 0);
        for (int i = 0; i < Milestones.Count; i++)
            yield return Record(MissionOf(i), IsReached(race.Points, i) ? Completed : Running, Filled(i, race.Points));
        foreach (var (mate, points) in race.Shares)
        {
            var share = Record(Whole, Running, points);
            (share.targetType, share.targetId) = (ForMate, mate);
            yield return share;
        }
    }
}
