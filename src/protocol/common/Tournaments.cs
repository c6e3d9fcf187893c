namespace com.orbalt.common.nio.cmd;

public class SLeagueCfg() : Msg(815)
{
    public LeagueCfg[]? configs;
    public int season;

    public override void Fields(Codec c)
    {
        c.List(ref configs); c.F(ref season);
    }
}

public class SLeaguePlayerDataUpdated() : Msg(820)
{
    public int rank, points;

    public override void Fields(Codec c)
    {
        c.F(ref rank); c.F(ref points);
    }
}

public class SLeagueTop() : Msg(821)
{
    public List<LeaguePlayerDetails?>? tops;
    public LeaguePlayerDetails? owner;
    public bool isCurrentSeason;

    public override void Fields(Codec c)
    {
        c.List(ref tops, Item.Opt<LeaguePlayerDetails>()); c.Opt(ref owner); c.F(ref isCurrentSeason);
    }
}

public class SKnockoutTournamentSettings() : Msg(850)
{
    public KnockoutTournamentSettings[]? settings;

    public override void Fields(Codec c) => c.List(ref settings);
}

public class SKnockoutTournaments() : Msg(851)
{
    public List<KnockoutTournament>? tournaments;

    public override void Fields(Codec c) => c.List(ref tournaments);
}

public class SKnockoutTournamentHistory() : Msg(854)
{
    public List<KnockoutTournament>? tournaments;

    public override void Fields(Codec c) => c.List(ref tournaments);
}

public class SKnockoutTournament() : Msg(855)
{
    public KnockoutTournament? tournament;

    public override void Fields(Codec c) => c.Record(ref tournament);
}

public class SKnockoutTournamentCreate() : ResultMsg(852)
{
    public long tournamentId, settingsId, stakeId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref tournamentId); c.F(ref settingsId); c.F(ref stakeId);
    }
}

public class SKnockoutTournamentClaimReward() : ResultMsg(853)
{
    public long reward, tournamentId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref reward); c.F(ref tournamentId);
    }
}

public class SKnockoutTournamentUpdate() : Msg(856)
{
    public long tournamentId;

    public override void Fields(Codec c) => c.F(ref tournamentId);
}

public class CKnockoutTournamentCreate() : Msg(790)
{
    public long settingsId, stakeId;

    public override void Fields(Codec c)
    {
        c.F(ref settingsId); c.F(ref stakeId);
    }
}

public class CKnockoutTournamentEnqueue() : Msg(791)
{
    public long tournamentId;

    public override void Fields(Codec c) => c.F(ref tournamentId);
}

public class CKnockoutTournamentClaimReward() : Msg(792)
{
    public long tournamentId;

    public override void Fields(Codec c) => c.F(ref tournamentId);
}

public class CKnockoutTournamentHistory() : Msg(793);
