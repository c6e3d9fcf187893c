namespace Orb.Server;

/// <summary>
/// Teams race each other for a week. Players choose one for each race; some of the server's own players sail with each.
/// Whatever a team has reached pays each of its players.
/// </summary>
public sealed class Teams(Game game) : Feature(game)
{
    const int GroupId = 3, FirstMission = 3001, DaysOfRace = 7;

    /// <summary>
    /// One in this many of the server's own players sails for each team; more would leave nothing to do for anybody
    /// else.
    /// </summary>
    const int Crews = 10;
    const sbyte Progressed = 2, Completed = 3;
    const int ResultOk = 0, AlreadyMember = 11, UnknownTeam = 12, NotAvailable = 4;

    /// <summary>Rewards of teams have numbers far from those of missions.</summary>
    const long FirstReward = 1_000_000_000_000;

    static readonly TimeSpan newsEvery = TimeSpan.FromSeconds(2);

    /// <summary>Points that the teams' players know of.</summary>
    readonly Dictionary<int, int> told = [];
    int race;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS team_points (race INTEGER NOT NULL, team INTEGER NOT NULL, points INTEGER NOT NULL, PRIMARY KEY (race, team)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS team_players (
            race INTEGER NOT NULL, account INTEGER NOT NULL REFERENCES accounts (id), team INTEGER NOT NULL, settled INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (race, account)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS team_rewards (race INTEGER NOT NULL, account INTEGER NOT NULL, milestone INTEGER NOT NULL, PRIMARY KEY (race, account, milestone)) WITHOUT ROWID;
        """;

    Missions Missions => Game.Feature<Missions>();
    List<MilestonePlan> Milestones => Missions.Plan.Milestones;
    int[] All => [.. Content.Parameters["MISSION_ALLOWED_TEAMS"].Split(',').Select(int.Parse)];
    int Race => Missions.Today.DayNumber / DaysOfRace;

    public override void Register(Answers on)
    {
        on.Player<CMissionTeamJoin>(Protocol.C_MISSION_TEAM_JOIN, Join);
        on.Console("points", "points TEAM NUMBER: gives a team points", words =>
        {
            Add(int.Parse(words[0]), int.Parse(words[1]));
            return string.Join('\n', All.Select(t => $"{t} {Content.TextsIn(null)["LB_TEAM_" + t]}: {Points(Race, t)}"));
        });
    }

    public override void Start()
    {
        race = Race;
        foreach (int team in All) told[team] = Points(race, team);
        Game.Thread.Every(newsEvery, TellNews);
        Game.Feature<Rounds>().Ended += room =>
        {
            // Over all rooms they would be at the goal before a player has begun.
            if (Game.Players.Values.Any(p => p.Room == room)) CountBots(room.Round);
        };
    }

    void CountBots(Round round)
    {
        foreach (var (bot, cards, _) in round.Bots)
            if (bot.Id % Crews is var team && team < All.Length)
                Add(All[team],
                    cards * Missions.Plan.TeamPoints.Card
                    + round.Wins.Count(w => w.Winners.Any(x => x.Id == bot.Id)) * Missions.Plan.TeamPoints.Prize);
    }

    // ---- points

    /// <summary>The player's team in this race, or 0.</summary>
    public int Of(Account account) => Db.Value<int>("SELECT team FROM team_players WHERE race = @0 AND account = @1", Race, account.Id);

    int Points(int race, int team) => Db.Value<int>("SELECT points FROM team_points WHERE race = @0 AND team = @1", race, team);

    public void Add(Account account, int points)
    {
        if (Of(account) is > 0 and var team) Add(team, points);
    }

    void Add(int team, int points)
    {
        if (points > 0)
            Db.Run("INSERT INTO team_points VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET points = points + excluded.points", Race, team,
                points);
    }

    /// <summary>How much of a milestone this many points fill; each begins where the last one ends.</summary>
    int Filled(int milestone, int points)
        => Math.Clamp(points - Milestones.Take(milestone).Sum(m => m.Target), 0, Milestones[milestone].Target);
    bool Reached(int milestone, int points) => Filled(milestone, points) == Milestones[milestone].Target;

    void TellNews()
    {
        if (race != Race)
        {
            // The new day has told everybody already.
            race = Race;
            told.Clear();
        }
        var now = All.ToDictionary(t => t, t => Points(race, t));
        var changed = now.Where(t => t.Value != told.GetValueOrDefault(t.Key)).Select(t => t.Key).ToHashSet();
        if (changed.Count == 0) return;
        foreach (var player in Game.Players.Values.Where(p => p.Loaded).ToList())
        {
            TellStandings(player);
            if (Of(player.Account) is var team && changed.Contains(team)) TellProgress(player, told.GetValueOrDefault(team), now[team]);
        }
        foreach (int team in changed) told[team] = now[team];
    }

    void TellProgress(Player player, int before, int now)
    {
        var updates = new List<MissionUpdate>();
        for (int i = 0; i < Milestones.Count; i++)
        {
            if (Filled(i, before) == Filled(i, now)) continue;
            updates.Add(Update(i, Progressed, Filled(i, now)));
            if (!Reached(i, now) || IsTaken(Race, player.Account, i)) continue;
            player.Send(new SMissionRewardGained { reward = Waiting(i, player.Account) });
            updates.Add(Update(i, Completed, Filled(i, now)));
        }
        if (updates.Count > 0) player.Send(new SMissionUpdate { updates = updates });
    }

    MissionUpdate Update(int milestone, sbyte action, int value) => new()
    { missionId = FirstMission + milestone, mainMissionLogId = IdOf(milestone), action = action, value = value };
    long IdOf(int milestone) => FirstReward + Race * 100L + milestone;
    MissionRewardData Waiting(int milestone, Account account)
        => Missions.Waiting(IdOf(milestone), FirstMission + milestone, Milestones[milestone].Reward, account);

    // ---- players

    void Join(Player player, CMissionTeamJoin m)
    {
        int own = Of(player.Account);
        int result = own > 0 ? AlreadyMember : All.Contains((int)m.teamId) ? ResultOk : UnknownTeam;
        if (result == ResultOk)
            Db.Run("INSERT INTO team_players (race, account, team) VALUES (@0, @1, @2)", Race, player.Id, own = (int)m.teamId);
        player.Send(new SMissionTeamJoin { statusCode = (sbyte)result, teamId = own });
        if (result == ResultOk) Missions.Tell(player);
    }

    public override bool Claim(Player player, long reward)
    {
        if (reward < FirstReward) return false;
        int milestone = (int)(reward - IdOf(0)), team = Of(player.Account);
        if (team == 0 || milestone < 0 || milestone >= Milestones.Count || !Reached(milestone, Points(Race, team))
            || IsTaken(Race, player.Account, milestone))
        {
            player.Send(new SMissionClaimReward { statusCode = NotAvailable });
            return true;
        }
        Give(player.Account, Race, milestone);
        player.Send(new SMissionClaimReward
        {
            statusCode = ResultOk, reward = Missions.Describe(Milestones[milestone].Reward), rewardData = Waiting(milestone, player.Account)
        });
        Missions.TellOf(player, Milestones[milestone].Reward);
        return true;
    }

    bool IsTaken(int race, Account account, int milestone)
        => Db.Value<int>("SELECT count(*) FROM team_rewards WHERE race = @0 AND account = @1 AND milestone = @2", race, account.Id,
            milestone) > 0;

    void Give(Account account, int race, int milestone) => Missions.Give(account, $"team:{race}:{milestone}", Milestones[milestone].Reward,
        () => Db.Run("INSERT INTO team_rewards VALUES (@0, @1, @2)", race, account.Id, milestone));

    /// <summary>Whoever hasn't taken his rewards before the end of a race gets them all the same.</summary>
    public override void SignedIn(Player player)
    {
        foreach (var (past, team) in Db.Rows("SELECT race, team FROM team_players WHERE account = @0 AND race < @1 AND settled = 0",
            r => (r.GetInt32(0), r.GetInt32(1)), player.Id, Race))
        {
            for (int i = 0; i < Milestones.Count; i++)
                if (Reached(i, Points(past, team)) && !IsTaken(past, player.Account, i))
                    Give(player.Account, past, i);
            Db.Run("UPDATE team_players SET settled = 1 WHERE race = @0 AND account = @1", past, player.Id);
        }
    }

    // ---- what clients see

    /// <summary>Adds the race to a player's missions.</summary>
    public void Describe(Player player, SMissions msg)
    {
        int team = Of(player.Account), points = team > 0 ? Points(Race, team) : 0;
        long phase = Race * 10L + GroupId;
        msg.groups!.Add(new()
        {
            id = GroupId, type = (int)MissionGroup.Type.team, gameId = Protocol.GAME_ID_BINGO, target = MissionGroup.Target.team,
            minActiveMissions = (sbyte)Milestones.Count, maxActiveMissions = (sbyte)Milestones.Count
        });
        var begin = DateOnly.FromDayNumber(Race * DaysOfRace);
        msg.groupPhaseData!.Add(new()
        { id = phase, groupId = GroupId, startDate = Missions.Begin(begin), endDate = Missions.Begin(begin.AddDays(DaysOfRace)) });
        for (int i = 0; i < Milestones.Count; i++)
        {
            msg.missions!.AddRange(Missions.Templates(FirstMission + i, 0, 0, 0, Milestones[i].Target, Milestones[i].Reward));
            msg.missionData!.AddRange(Missions.Instances(IdOf(i), FirstMission + i, Filled(i, points)));
            msg.groupData!.Add(new() { id = IdOf(i), groupId = GroupId, groupPhaseLogId = phase, missionId = FirstMission + i });
            if (Reached(i, points) && !IsTaken(Race, player.Account, i)) msg.rewardData!.Add(Waiting(i, player.Account));
        }
    }

    public void TellStandings(Player player) => player.Send(new SMissionTeamStandings
    { teams = [.. All.Select(t => new SMissionTeamStandings.Team { id = t, points = Points(Race, t) })] });
}
