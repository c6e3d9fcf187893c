namespace com.orbalt.common.nio.cmd;

public class SLeagueCfg() : Msg(Protocol.S_LEAGUE_CFG)
{
    public LeagueCfg[]? configs;
    public int season;

    public override void Fields(Codec c)
    {
        c.List(ref configs); c.F(ref season);
    }
}

public class SLeaguePlayerDataUpdated() : Msg(Protocol.S_LEAGUE_PLAYER_DATA_UPDATED)
{
    public int rank, points;

    public override void Fields(Codec c)
    {
        c.F(ref rank); c.F(ref points);
    }
}

public class SLeagueTop() : Msg(Protocol.S_LEAGUE_TOP)
{
    public List<LeaguePlayerDetails?>? tops;
    public LeaguePlayerDetails? owner;
    public bool isCurrentSeason;

    public override void Fields(Codec c)
    {
        c.List(ref tops, Item.Opt<LeaguePlayerDetails>()); c.Opt(ref owner); c.F(ref isCurrentSeason);
    }
}

public class SKnockoutTournamentSettings() : Msg(Protocol.S_KNOCKOUT_TOURNAMENT_SETTINGS)
{
    public KnockoutTournamentSettings[]? settings;

    public override void Fields(Codec c) => c.List(ref settings);
}

public class SKnockoutTournaments() : Msg(Protocol.S_KNOCKOUT_TOURNAMENTS)
{
    public List<KnockoutTournament>? tournaments;

    public override void Fields(Codec c) => c.List(ref tournaments);
}

public class SKnockoutTournamentHistory() : Msg(Protocol.S_KNOCKOUT_TOURNAMENT_HISTORY)
{
    public List<KnockoutTournament>? tournaments;

    public override void Fields(Codec c) => c.List(ref tournaments);
}

public class SKnockoutTournament() : Msg(Protocol.S_KNOCKOUT_TOURNAMENT)
{
    public KnockoutTournament? tournament;

    public override void Fields(Codec c) => c.Record(ref tournament);
}

public class SKnockoutTournamentCreate() : ResultMsg(Protocol.S_KNOCKOUT_TOURNAMENT_CREATE)
{
    public long tournamentId, settingsId, stakeId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref tournamentId); c.F(ref settingsId); c.F(ref stakeId);
    }
}

public class SKnockoutTournamentClaimReward() : ResultMsg(Protocol.S_KNOCKOUT_TOURNAMENT_CLAIM_REWARD)
{
    public long reward, tournamentId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref reward); c.F(ref tournamentId);
    }
}

public class SKnockoutTournamentUpdate() : Msg(Protocol.S_KNOCKOUT_TOURNAMENT_UPDATE)
{
    public long tournamentId;

    public override void Fields(Codec c) => c.F(ref tournamentId);
}

public class CKnockoutTournamentCreate() : Msg(Protocol.C_KNOCKOUT_TOURNAMENT_CREATE)
{
    public long settingsId, stakeId;

    public override void Fields(Codec c)
    {
        c.F(ref settingsId); c.F(ref stakeId);
    }
}

public class CKnockoutTournamentEnqueue() : Msg(Protocol.C_KNOCKOUT_TOURNAMENT_ENQUEUE)
{
    public long tournamentId;

    public override void Fields(Codec c) => c.F(ref tournamentId);
}

public class CKnockoutTournamentClaimReward() : Msg(Protocol.C_KNOCKOUT_TOURNAMENT_CLAIM_REWARD)
{
    public long tournamentId;

    public override void Fields(Codec c) => c.F(ref tournamentId);
}

public class CKnockoutTournamentHistory() : Msg(Protocol.C_KNOCKOUT_TOURNAMENT_HISTORY);
