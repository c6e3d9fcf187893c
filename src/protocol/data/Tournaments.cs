namespace com.orbalt.common.nio.cmd.data;

public class LeagueCfg : IRecord
{
    public string? leagueType;
    public int maxLp, tops, startDate, duration, season;
    public double loseRate, winRate;

    public void Fields(Codec c)
    {
        c.F(ref leagueType); c.F(ref maxLp); c.F(ref loseRate); c.F(ref winRate); c.F(ref tops); c.F(ref startDate);
        c.F(ref duration); c.F(ref season);
    }
}

public class LeaguePlayerDetails : IRecord
{
    public int rank, playerId, points;
    public string? name, specIcon, country;
    public LeagueClanDetails? clan;

    public void Fields(Codec c)
    {
        c.F(ref rank); c.F(ref playerId); c.F(ref name); c.F(ref points); c.Opt(ref clan); c.F(ref specIcon); c.F(ref country);
    }

    public class LeagueClanDetails : IRecord
    {
        public long id;
        public string? name;
        public sbyte avatarId;

        public void Fields(Codec c)
        {
            c.F(ref id); c.F(ref name); c.F(ref avatarId);
        }
    }
}

public class KnockoutTournamentSettings : IRecord
{
    public long id, mode;
    public short gameId;
    public int matchmakingSettings, roundCount, minFakeScore, maxFakeScore;
    public Status status;
    public List<Stake>? stakes;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref gameId); c.F(ref mode); c.F(ref matchmakingSettings); c.F(ref roundCount); c.F(ref minFakeScore);
        c.F(ref maxFakeScore); c.Enum(ref status); c.List(ref stakes);
    }

    public enum Status { unknown = 0, enabled = 1, disabled = 2, testing = 3 }
}

public class Stake : IRecord
{
    public long id, settingsId, value;
    public Status status;
    public Reward?[]? rewards;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref settingsId); c.F(ref value); c.Enum(ref status); c.List(ref rewards, Item.Opt<Reward>());
    }

    public enum Status { unknown = 0, enabled = 1, disabled = 2, testing = 3 }
}

public class Reward : IRecord
{
    public long id, stakesId, value;
    public int stage;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref stakesId); c.F(ref stage); c.F(ref value);
    }
}

public class KnockoutTournament : IRecord
{
    public long id, settingsId, userId, stakeId, reward;
    public int endTime;
    public State state;
    public List<HistoryItem>? roundsHistory;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref settingsId); c.F(ref userId); c.F(ref endTime); c.F(ref stakeId); c.F(ref reward); c.Enum(ref state);
        c.List(ref roundsHistory, true);
    }

    public enum State { unknown = 0, open = 1, playing = 2, unclaimedLost = 3, unclaimedWon = 4, closed = 5 }
}

public class HistoryItem : IRecord
{
    public long id, opponentId;
    public int points, opponentPoints;
    public string? opponentName;
    public PlayerItem[]? opponentGrid;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref points); c.F(ref opponentId); c.F(ref opponentName); c.F(ref opponentPoints); c.List(ref opponentGrid, true);
    }
}

public class PlayerItem : IRecord
{
    public long id, points;
    public string? name;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref name); c.F(ref points);
    }
}
