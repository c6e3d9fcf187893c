using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>What missions count.</summary>
public enum MissionCount { Daub = 1, Card, Prize, Row, Diagonal, FullCard, Bet, Round }

/// <summary>
/// Small aims for each day: three for every player, and three more for whoever has a team. What was earned waits until it is taken.
/// </summary>
public sealed class Missions(Game game) : Feature(game)
{
    public const int DailyGroup = 1, TeamDailyGroup = 2, AtOnce = 3, SkipsADay = 1;
    const int ResultOk = 0, UnknownReward = 1, NotAvailable = 4, UnknownMission = 10, NotAllowed = 11, NoMoreSkips = 13;
    const sbyte Started = 1, Progressed = 2, Completed = 3, Finished = 5;

    /// <summary>What a mission asks is a part of it, with a number of its own.</summary>
    const int Part = 10_000;

    sealed class Row
    {
        public long Id;
        public int Group, Day, Value;
        public bool Taken, GivenUp;
        public required MissionPlan Plan;
        public bool Done => Value >= Plan.Target;
        public bool Waits => Done && !Taken && !GivenUp;
    }

    /// <summary>Of players who have been seen since the server began; the database has the same.</summary>
    readonly Dictionary<int, List<Row>> rows = [];
    MissionsPlan plan = null!;
    List<RewardPlan> rewards = [];
    DateOnly today;
    TimeSpan ahead;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS missions (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL REFERENCES accounts (id), kind INTEGER NOT NULL, day INTEGER NOT NULL, mission INTEGER NOT NULL,
            value INTEGER NOT NULL DEFAULT 0, taken INTEGER NOT NULL DEFAULT 0, given_up INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS missions_of_account ON missions (account, day);
        """;

    public MissionsPlan Plan => plan ??= Content.Read<MissionsPlan>("missions");
    List<RewardPlan> Rewards => rewards.Count > 0
        ? rewards
        : rewards =
        [
            .. Plan.Daily.Concat(Plan.Team).Select(m => m.Reward).Concat(Plan.Milestones.Select(m => m.Reward))
                .Select(r => r with { Value = 0 }).Distinct()
        ];

    // ---- the day

    DateTime Now => DateTime.Now + ahead;
    public DateOnly Today => DateOnly.FromDateTime(Now);

    /// <summary>A new day has begun.</summary>
    public event Action? DayBegan;

    /// <summary>When a day begins where the server is, in Unix seconds.</summary>
    public int Begin(DateOnly day) => (int)new DateTimeOffset(day.ToDateTime(TimeOnly.MinValue) - ahead).ToUnixTimeSeconds();

    public override void Start()
    {
        today = Today;
        Game.Thread.Every(TimeSpan.FromSeconds(1), () =>
        {
            if (Today != today && Db.CanWrite) NewDay();
        });
    }

    void NewDay()
    {
        today = Today;
        rows.Clear();
        foreach (var player in Game.Players.Values.Where(p => p.Loaded).ToList()) Tell(player);
        DayBegan?.Invoke();
    }

    public override void Register(Answers on)
    {
        on.Player<CMissionClaimReward>(Protocol.C_MISSION_CLAIM_REWARD, (player, m) =>
        {
            if (!Game.Any(f => f.Claim(player, m.rewardLogId)))
                player.Send(new SMissionClaimReward { statusCode = UnknownReward });
        });
        on.Refusal(Protocol.C_MISSION_CLAIM_REWARD, (from, _) => from.Send(new SMissionClaimReward { statusCode = NotAvailable }));
        on.Player<CMissionGiveUp>(Protocol.C_MISSION_GIVE_UP, GiveUp);
        on.Console("midnight", "midnight: the next day begins, with other missions", _ =>
        {
            ahead += Now.Date.AddDays(1) - Now + TimeSpan.FromMilliseconds(1);
            NewDay();
            return $"It is {Today:D}.";
        });
        on.Console("did", $"did {string.Join('|', Enum.GetNames<MissionCount>())} NUMBER: counts for the missions of everybody who plays",
            words =>
            {
                foreach (var player in Game.Players.Values)
                    Count(player.Account, Enum.Parse<MissionCount>(words[0], true), int.Parse(words[1]), int.MaxValue);
                return "Well done.";
            });
        on.Console("missions", "missions NUMBER…: these are the missions of today, for everybody who plays", words =>
        {
            foreach (var player in Game.Players.Values)
            {
                Db.Run("DELETE FROM missions WHERE account = @0 AND kind = @1 AND day = @2", player.Id, DailyGroup, Today.DayNumber);
                foreach (string word in words)
                    Begin(player.Account, DailyGroup,
                        Plan.Find(int.Parse(word)) ?? throw new ArgumentException("There is no mission " + word));
                rows.Remove(player.Id);
                Tell(player);
            }
            return string.Join('\n', Plan.Daily.Select(m => $"{m.Id} {Content.TextsIn(null)[m.Text.ToString()]} ({m.Target})"));
        });
    }

    // ---- who has which

    List<Row> Of(Account account)
    {
        if (!rows.TryGetValue(account.Id, out var all)) all = rows[account.Id] = Read(account);
        Deal(account, all, DailyGroup, Plan.Daily);
        if (Game.Feature<Teams>().Of(account) > 0) Deal(account, all, TeamDailyGroup, Plan.Team);
        return all;
    }

    /// <summary>Those of today, and what is still to be taken of earlier days.</summary>
    List<Row> Read(Account account) =>
    [
        .. Db.Rows(
            "SELECT id, kind, day, mission, value, taken, given_up FROM missions WHERE account = @0 AND (day = @1 OR taken = 0 AND given_up = 0) ORDER BY id",
            r =>
                Plan.Find(r.GetInt32(3)) is { } known
                    ? new Row
                    {
                        Id = r.GetInt64(0), Group = r.GetInt32(1), Day = r.GetInt32(2), Plan = known, Value = r.GetInt32(4),
                        Taken = r.GetBoolean(5), GivenUp = r.GetBoolean(6)
                    }
                    : null,
            account.Id, Today.DayNumber).OfType<Row>().Where(r => r.Day == Today.DayNumber || r.Waits)
    ];

    void Deal(Account account, List<Row> all, int group, List<MissionPlan> plans)
    {
        while (Running(all, group) < AtOnce && Draw(account, all, group, plans) is { } next) all.Add(Begin(account, group, next));
    }

    int Running(List<Row> all, int group) => all.Count(r => r.Group == group && r.Day == Today.DayNumber && !r.GivenUp);

    /// <summary>One that the player can do, and that asks something else than what he has.</summary>
    MissionPlan? Draw(Account account, List<Row> all, int group, List<MissionPlan> plans)
    {
        var had = all.Where(r => r.Group == group && r.Day == Today.DayNumber).Select(r => r.Plan).ToList();
        long price = Game.Feature<Levels>().MaxPrice(account);
        var free = plans.Where(p
            => p.Price <= price && !had.Contains(p)
            && !(p.Reward.Type == MissionReward.Type.item && Game.Feature<Items>().Owns(account, p.Reward.Value))).ToList();
        var others = free.Where(p => had.All(h => h.Count != p.Count)).ToList();
        if (others.Count > 0) free = others;
        return free.Count == 0 ? null : free[Random.Shared.Next(free.Count)];
    }

    Row Begin(Account account, int group, MissionPlan mission)
    {
        Db.Run("INSERT INTO missions (account, kind, day, mission) VALUES (@0, @1, @2, @3)", account.Id, group, Today.DayNumber,
            mission.Id);
        return new Row { Id = Db.Value<long>("SELECT last_insert_rowid()"), Group = group, Day = Today.DayNumber, Plan = mission };
    }

    // ---- what players do

    /// <summary>A player has done something. Cards that are given back count less than none.</summary>
    /// <param name="price">Of the room's cards, in whole coins.</param>
    public void Count(Account account, MissionCount what, int by = 1, int price = 0)
    {
        try { CountIn(account, what, by, price); }
        // Cards and prizes are booked by now: they mustn't fail for a mission.
        catch (SqliteException e) { OrbLog.LogException(e); }
    }

    void CountIn(Account account, MissionCount what, int by, int price)
    {
        var updates = new List<MissionUpdate>();
        var player = Game.Players.GetValueOrDefault(account.Id) is { Loaded: true } here ? here : null;
        int finished = 0;
        foreach (var row in Of(account).Where(r
            => r.Day == Today.DayNumber && !r.GivenUp && !r.Done && r.Plan.Count == what && r.Plan.Price <= price))
        {
            int value = Math.Clamp(row.Value + by, 0, row.Plan.Target);
            if (value == row.Value) continue;
            Db.Run("UPDATE missions SET value = @1 WHERE id = @0", row.Id, value);
            updates.Add(Update(row, Progressed, value, value - row.Value));
            row.Value = value;
            if (!row.Done) continue;
            finished++;
            player?.Send(new SMissionRewardGained { reward = Waiting(row, account) });
            updates.Add(Update(row, Completed, value));
        }
        if (updates.Count > 0) player?.Send(new SMissionUpdate { updates = updates });
        int points = finished * Plan.TeamPoints.Mission + by * (what switch
        {
            MissionCount.Card => Plan.TeamPoints.Card,
            MissionCount.Prize => Plan.TeamPoints.Prize,
            _ => 0
        });
        if (points > 0) Game.Feature<Teams>().Add(account, points);
    }

    public void CountPrize(Account account, Prize prize, int price)
    {
        Count(account, MissionCount.Prize, price: price);
        MissionCount? kind = prize switch
        {
            Prize.Row => MissionCount.Row,
            Prize.DiagonalDown or Prize.DiagonalUp => MissionCount.Diagonal,
            Prize.Bingo or Prize.Consolation or Prize.Line3 => MissionCount.FullCard,
            _ => null,
        };
        if (kind is { } what) Count(account, what, price: price);
    }

    static MissionUpdate Update(Row row, sbyte action, long value = 0, long change = 0) => new()
    { missionId = row.Plan.Id, mainMissionLogId = row.Id, action = action, value = value, valueChange = change };

    // ---- what players want

    public override bool Claim(Player player, long reward)
    {
        var row = Of(player.Account).Find(r => r.Id == reward);
        if (row == null) return false;
        if (!row.Waits)
        {
            player.Send(new SMissionClaimReward { statusCode = NotAvailable });
            return true;
        }
        var waiting = Waiting(row, player.Account);
        Give(player.Account, "mission:" + row.Id, row.Plan.Reward, () => Db.Run("UPDATE missions SET taken = 1 WHERE id = @0", row.Id));
        row.Taken = true;
        player.Send(new SMissionClaimReward { statusCode = ResultOk, reward = Describe(row.Plan.Reward), rewardData = waiting });
        TellOf(player, row.Plan.Reward);
        return true;
    }

    /// <summary>Asked for twice, it is paid once.</summary>
    public void Give(Account account, string key, RewardPlan reward, Action with) => Ledger.Book(account, key, reward.Type switch
    {
        MissionReward.Type.coins => [(Unit.Coins, reward.Value * Ledger.Coin)],
        MissionReward.Type.stamps => [(Unit.Stamps, reward.Value)],
        _ => [],
    }, () =>
    {
        if (reward.Type == MissionReward.Type.voucher)
            Game.Feature<Vouchers>().Change(account, VoucherType.stake_all, reward.Price * Ledger.Coin, reward.Value);
        if (reward.Type == MissionReward.Type.item) Game.Feature<Items>().Give(account, reward.Value);
        if (reward.Type == MissionReward.Type.wofSpins) Game.Feature<Wheels>().Add(account, WheelOf(reward), reward.Value);
        with();
    });

    public void TellOf(Player player, RewardPlan reward)
    {
        if (reward.Type == MissionReward.Type.voucher)
            Game.Feature<Vouchers>().Tell(player, VoucherType.stake_all, reward.Price * Ledger.Coin);
        if (reward.Type == MissionReward.Type.item) Game.Feature<Items>().TellInventory(player);
        if (reward.Type == MissionReward.Type.wofSpins) Game.Feature<Wheels>().Tell(player, WheelOf(reward));
        Game.Feature<PlayerList>().TellBalances(player);
    }

    public long WheelOf(RewardPlan reward) => Game.Feature<Wheels>().Find(reward.Wheel)!.Id;

    void GiveUp(Player player, CMissionGiveUp m)
    {
        var all = Of(player.Account);
        var row = all.Find(r => r.Id == m.mainMissionLogId && !r.GivenUp);
        int skipped = Skipped(all, DailyGroup);
        var next = row is { Group: DailyGroup, Done: false } && row.Day == Today.DayNumber && skipped < SkipsADay
            ? Draw(player.Account, all, DailyGroup, Plan.Daily)
            : null;
        if (next == null)
        {
            player.Send(new SMissionGiveUp
            {
                statusCode = (sbyte)(row == null ? UnknownMission : skipped >= SkipsADay ? NoMoreSkips : NotAllowed),
                formerMissionLogId = m.mainMissionLogId
            });
            return;
        }
        var replacement = Db.Transaction(() =>
        {
            Db.Run("UPDATE missions SET given_up = 1 WHERE id = @0", row!.Id);
            return Begin(player.Account, DailyGroup, next);
        });
        row!.GivenUp = true;
        all.Insert(all.IndexOf(row), replacement);
        player.Send(new SMissionInfo
        {
            group = Group(DailyGroup), groupPhaseData = Phase(DailyGroup, Today.DayNumber, skipped + 1), groupData = Slot(replacement),
            missions = Templates(replacement.Plan), missionData = Instances(replacement),
            rewards = [Describe(replacement.Plan.Reward)],
        });
        player.Send(new SMissionGiveUp { statusCode = ResultOk, formerMissionLogId = row.Id });
        player.Send(new SMissionUpdate { updates = [Update(row, Finished), Update(replacement, Started)] });
    }

    int Skipped(List<Row> all, int group) => all.Count(r => r.Group == group && r.Day == Today.DayNumber && r.GivenUp);

    // ---- what clients see

    public override void Loaded(Player player) => Tell(player);

    /// <summary>All that a player has to do and to take.</summary>
    public void Tell(Player player)
    {
        var all = Of(player.Account);
        var shown = all.Where(r => !r.GivenUp).ToList();
        var msg = new SMissions
        {
            gameId = Protocol.GAME_ID_BINGO, teamId = Game.Feature<Teams>().Of(player.Account),
            missions = [.. shown.Select(r => r.Plan).Distinct().SelectMany(Templates)],
            missionData = [.. shown.SelectMany(Instances)],
            groups = [.. new[] { DailyGroup, TeamDailyGroup }.Select(Group)],
            rewards = [.. Rewards.Select(Describe)],
            rewardData = [.. shown.Where(r => r.Waits).Select(r => Waiting(r, player.Account))],
            groupData = [.. shown.Select(Slot)],
            // What is left of earlier days goes first: the group has the times of its last phase.
            groupPhaseData =
            [
                .. shown.Select(r => (r.Group, r.Day)).Append((Group: DailyGroup, Day: Today.DayNumber)).Distinct().OrderBy(p => p.Day)
                    .Select(p => Phase(p.Group, p.Day, p.Day == Today.DayNumber ? Skipped(all, p.Group) : 0))
            ],
        };
        Game.Feature<Teams>().Describe(player, msg);
        player.Send(msg);
        Game.Feature<Teams>().TellStandings(player);
    }

    static MissionGroup Group(int id) => new()
    {
        id = id, type = (int)(id == DailyGroup ? MissionGroup.Type.daily : MissionGroup.Type.teamDaily), gameId = Protocol.GAME_ID_BINGO,
        target = MissionGroup.Target.player,
        minActiveMissions = AtOnce, maxActiveMissions = AtOnce, maxSkippedMissionsPerPhase = (sbyte)(id == DailyGroup ? SkipsADay : 0),
    };

    static long PhaseId(int group, int day) => day * 10L + group;

    MissionGroupPhaseData Phase(int group, int day, int skipped) => new()
    {
        id = PhaseId(group, day), groupId = group, missionsSkipped = skipped, startDate = Begin(DateOnly.FromDayNumber(day)),
        endDate = Begin(DateOnly.FromDayNumber(day + 1)),
    };

    static MissionGroupData Slot(Row row) => new()
    { id = row.Id, groupId = row.Group, groupPhaseLogId = PhaseId(row.Group, row.Day), missionId = row.Plan.Id };

    List<Mission> Templates(MissionPlan m)
        => Templates(m.Id, m.Text, m.Icon, (int)m.Count, m.Target, m.Reward, m.Price, skips: Plan.Daily.Contains(m));

    /// <summary>The mission, and what it asks.</summary>
    public List<Mission> Templates(int id, int text, int icon, int counts, int target, RewardPlan reward, int price = 0, bool skips = false)
        =>
        [
            new()
            {
                id = id, name = text, description = text, canBeSkipped = skips, minStake = price * Ledger.Coin, rewardId = RewardId(reward),
                rewardValue = Value(reward), submissions = [id + Part]
            },
            new()
            {
                id = id + Part, name = text, description = text, icon = icon, sourceType = counts, targetValue = target,
                parentMissionId = id
            },
        ];

    static List<SMissions.MissionData> Instances(Row row) => Instances(row.Id, row.Plan.Id, row.Value);

    public static List<SMissions.MissionData> Instances(long id, int mission, long value) =>
    [
        new() { missionId = mission, missionLogId = id, mainMissionLogId = id, groupLogId = id, value = value },
        new() { missionId = mission + Part, missionLogId = id, mainMissionLogId = id, groupLogId = id, value = value },
    ];

    MissionRewardData Waiting(Row row, Account account) => Waiting(row.Id, row.Plan.Id, row.Plan.Reward, account);

    public MissionRewardData Waiting(long id, int mission, RewardPlan reward, Account account) =>
        new()
        {
            id = id, targetId = account.Id, missionId = mission, mainMissionLogId = id, rewardId = RewardId(reward),
            rewardValue = Value(reward)
        };

    int RewardId(RewardPlan reward) => Rewards.IndexOf(reward with { Value = 0 }) + 1;
    static long Value(RewardPlan reward) => reward.Type == MissionReward.Type.coins ? reward.Value * Ledger.Coin : reward.Value;
    public MissionReward Describe(RewardPlan reward) => new()
    { id = RewardId(reward), type = reward.Type, description = (int)reward.Type, settings = reward.Price > 0 ? (reward.Price * Ledger.Coin).ToString() : "" };
}

public sealed record MissionsPlan(
    List<MissionPlan> Daily,
    List<MissionPlan> Team,
    List<MilestonePlan> Milestones,
    TeamPointsPlan TeamPoints)
{
    public MissionPlan? Find(int id) => Daily.Concat(Team).FirstOrDefault(m => m.Id == id);
}

/// <param name="Text">The number of its text, which may speak of targetValue and minStake.</param>
/// <param name="Price">Only rooms with cards of this price or more expensive count.</param>
public sealed record MissionPlan(int Id, int Text, int Icon, MissionCount Count, int Target, RewardPlan Reward, int Price = 0);

/// <param name="Price">Of the cards that a voucher is for.</param>
/// <param name="Wheel">Which one may be turned.</param>
public sealed record RewardPlan(MissionReward.Type Type, int Value, int Price = 0, string? Wheel = null);

public sealed record MilestonePlan(int Target, RewardPlan Reward);

public sealed record TeamPointsPlan(int Card, int Prize, int Mission);
