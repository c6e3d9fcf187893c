namespace Orb.Framework.Missions.Teams;

/// <summary>How the server answered the wish to join a team.</summary>
public enum JoinTeamStatus { Success = 0, InternalError = 1, NotAllowed = 10, AlreadyTeamMember = 11, UnknownTeam = 12 }

public class JoinTeamNotify : Message, IMessageNotify
{
    public long TeamId;
    public override void Clear() => TeamId = 0;
}

public class JoinTeamSync : Message, IMessageSync
{
    public JoinTeamStatus Status = (JoinTeamStatus)(-1);
    public long TeamId;

    /// <summary>The player is in the team, perhaps since earlier.</summary>
    public bool Success => Status is JoinTeamStatus.Success or JoinTeamStatus.AlreadyTeamMember;
    public override void Clear() => (Status, TeamId) = ((JoinTeamStatus)(-1), 0);
}

/// <summary>The player's team; 0 means none.</summary>
public class PlayerTeamSync : Message, IMessageSync
{
    public long TeamId;
    public override void Clear() => TeamId = 0;
}

public class TeamStandingsSync : Message, IMessageSync
{
    public readonly Dictionary<long, long> PointsByTeam = [];
    public override void Clear() => PointsByTeam.Clear();
}

public class JoinTeamNotifyHandler() : PlatformNotifyHandler<JoinTeamNotify, CMissionTeamJoin>(Protocol.C_MISSION_TEAM_JOIN)
{
    protected override void Fill(CMissionTeamJoin to, JoinTeamNotify from) => to.teamId = from.TeamId;
}

public class JoinTeamSyncHandler() : PlatformSyncHandler<JoinTeamSync, SMissionTeamJoin>(Protocol.S_MISSION_TEAM_JOIN)
{
    protected override void Fill(JoinTeamSync to, SMissionTeamJoin from)
        => (to.Status, to.TeamId) = ((JoinTeamStatus)from.statusCode, from.teamId);
}

public class PlayerTeamSyncHandler() : PlatformSyncHandler<PlayerTeamSync, SMissions>(Protocol.S_MISSIONS)
{
    public override void Handle(SMissions msg)
    {
        if (msg.gameId != 0) base.Handle(msg);
    }
    protected override void Fill(PlayerTeamSync to, SMissions from) => to.TeamId = from.teamId;
}

public class TeamStandingsSyncHandler() : PlatformSyncHandler<TeamStandingsSync, SMissionTeamStandings>(Protocol.S_MISSION_TEAM_STANDINGS)
{
    protected override void Fill(TeamStandingsSync to, SMissionTeamStandings from)
    {
        foreach (var team in from.teams ?? []) to.PointsByTeam[team.id] = team.points;
    }
}
