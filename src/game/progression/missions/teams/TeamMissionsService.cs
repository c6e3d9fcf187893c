using System.Globalization;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Configs.Signals;
using Orb.Framework.Core.Signals;
using Orb.Framework.Missions.Core;
using R3;

namespace Orb.Framework.Missions.Teams;

public class TeamMissionsConfig : Config
{
    public ReactiveProperty<bool> IsTeamMissionsEnabled { get; } = new();

    [Config(Name = "ENABLE_TEAMS")]
    public bool IsTeamMissionsEnabledConfig
    {
        get => IsTeamMissionsEnabled.Value;
        set => IsTeamMissionsEnabled.Value = value;
    }

    /// <summary>The teams that there are.</summary>
    [Config(Name = "MISSION_ALLOWED_TEAMS")] public string AllowedTeamsText { get; set; } = "";
    public IEnumerable<long> AllowedTeams => AllowedTeamsText.Split(',')
        .Select(t => long.TryParse(t, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : (long?)null).OfType<long>();

    [Config(Name = "LB_TEAM_", AggregateByPrefix = true)] public Dictionary<int, string> TeamNames { get; set; } = [];

    /// <summary>Players may leave the choice of a team to chance.</summary>
    [Config(Name = "MISSION_RANDOM_TEAM_SELECTION_ENABLED")] public bool SelectRandomTeamButtonEnabled { get; set; }
}

public record Team(long Id);

/// <param name="Team">Null when the team isn't known.</param>
public record TeamStanding(Team? Team, int Position, long Points);

public class TeamStandings(IEnumerable<TeamStanding> teams)
{
    public IReadOnlyList<TeamStanding> Teams { get; } = [.. teams];
}

// ---- the team

public interface ITeamMissionServiceModel
{
    IReadOnlyList<Team> Teams { get; }

    /// <summary>Null before the player has joined one.</summary>
    ReadOnlyReactiveProperty<long?> PlayerTeam { get; }

    /// <summary>The best team first; null until the server has told.</summary>
    ReadOnlyReactiveProperty<TeamStandings?> Standings { get; }
}

public class TeamMissionServiceModel : ITeamMissionServiceModel, Clearable.IClearable, IDisposable
{
    readonly TeamMissionsConfig _config;
    readonly ISignalSubscriber _signalSubscriber;
    readonly ReactiveProperty<long?> playerTeam = new();
    readonly ReactiveProperty<TeamStandings?> standings = new();
    readonly List<Team> teams = [];

    public TeamMissionServiceModel(TeamMissionsConfig config, ISignalSubscriber signalSubscriber)
    {
        (_config, _signalSubscriber) = (config, signalSubscriber);
        signalSubscriber.Subscribe<EndParamsSignal>(UpdateTeams);
    }

    public IReadOnlyList<Team> Teams => teams;
    public ReadOnlyReactiveProperty<long?> PlayerTeam => playerTeam;
    public ReadOnlyReactiveProperty<TeamStandings?> Standings => standings;

    void UpdateTeams(EndParamsSignal signal)
    {
        teams.Clear();
        teams.AddRange(_config.AllowedTeams.Select(id => new Team(id)));
    }

    public void SetPlayerTeam(long id) => playerTeam.Value = id < 1 ? null : id;

    /// <summary>Teams with equal points share a place, and the next one follows without a gap.</summary>
    public void UpdateTeamStandings(IReadOnlyDictionary<long, long> pointsByTeam) => standings.Value = new(pointsByTeam
        .GroupBy(t => t.Value, t => t.Key).OrderByDescending(g => g.Key)
        .SelectMany((g, place) => g.Order().Select(id => new TeamStanding(teams.Find(t => t.Id == id), place + 1, g.Key))));

    public void Clear() => (playerTeam.Value, standings.Value) = (null, null);
    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);
}

public interface ITeamMissionsService
{
    /// <summary>An event runs, or the player can still choose a team for one.</summary>
    ReadOnlyReactiveProperty<bool> FeatureEnabled { get; }
    void JoinTeam(long teamId);
}

public class TeamMissionsService : ITeamMissionsService, IDisposable
{
    readonly TeamMissionServiceModel _model;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IMessageNotifySender _messageSender;

    public TeamMissionsService(TeamMissionServiceModel model, ITeamProgressMissionServiceModel progress, MissionsConfig missionsConfig,
        TeamMissionsConfig config, IMessageSubscriber messageSubscriber, IMessageNotifySender messageSender)
    {
        (_model, _messageSubscriber, _messageSender) = (model, messageSubscriber, messageSender);
        FeatureEnabled = missionsConfig.IsMissionsEnabled
            .CombineLatest(config.IsTeamMissionsEnabled, progress.IsActive, model.PlayerTeam,
                static (missionsEnabled, teamsEnabled, timerEnabled, playerTeam)
                    => missionsEnabled && teamsEnabled && (timerEnabled || playerTeam == null))
            .ToReadOnlyReactiveProperty();
        messageSubscriber.Subscribe<PlayerTeamSync>(OnPlayerTeam);
        messageSubscriber.Subscribe<JoinTeamSync>(OnJoined);
        messageSubscriber.Subscribe<TeamStandingsSync>(OnStandings);
    }

    public ReadOnlyReactiveProperty<bool> FeatureEnabled { get; }

    public void JoinTeam(long teamId)
    {
        var message = _messageSender.GetMessage<JoinTeamNotify>();
        message.TeamId = teamId;
        _messageSender.Send(message);
    }

    void OnPlayerTeam(PlayerTeamSync message) => _model.SetPlayerTeam(message.TeamId);
    void OnJoined(JoinTeamSync message)
    {
        if (message.Success) _model.SetPlayerTeam(message.TeamId);
    }
    void OnStandings(TeamStandingsSync message) => _model.UpdateTeamStandings(message.PointsByTeam);

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        FeatureEnabled.Dispose();
    }
}

// ---- what the team has done together

/// <summary>A goal on the team's way.</summary>
public interface IMilestone
{
    int Index { get; }
    IMissionData MissionData { get; }
    int Objective { get; }

    /// <summary>Points of the team at which it is reached.</summary>
    int CumulativeObjective { get; }
}

public class Milestone(int index, IMissionData mission, int before) : IMilestone
{
    public int Index => index;
    public IMissionData MissionData => mission;
    public int Objective => mission.Objective;
    public int CumulativeObjective => before + Objective;
}

public interface ITeamProgressMissionServiceModel : IMissionServiceModel
{
    /// <summary>The event runs.</summary>
    ReadOnlyReactiveProperty<bool> IsActive { get; }

    /// <summary>Its end, in Unix seconds, or 0.</summary>
    ReadOnlyReactiveProperty<long> EndTimestamp { get; }
    IReadOnlyList<IMilestone> Milestones { get; }
    ReadOnlyReactiveProperty<float> TotalProgress { get; }
    ReadOnlyReactiveProperty<long> TeamPoints { get; }
}

public class TeamProgressMissionServiceModel : MissionServiceModel, ITeamProgressMissionServiceModel
{
    readonly ReactiveProperty<bool> active = new();
    readonly ReactiveProperty<long> end = new(), points = new();
    readonly ReactiveProperty<float> total = new();
    readonly List<IMilestone> milestones = [];
    IMissionGroupData? followed;
    IDisposable? period;

    public ReadOnlyReactiveProperty<bool> IsActive => active;
    public ReadOnlyReactiveProperty<long> EndTimestamp => end;
    public ReadOnlyReactiveProperty<long> TeamPoints => points;
    public ReadOnlyReactiveProperty<float> TotalProgress => total;
    public IReadOnlyList<IMilestone> Milestones => milestones;

    /// <summary>The first group is the event; another one may take its place.</summary>
    public void UpdateMilestones()
    {
        var group = MissionGroupDataList.FirstOrDefault();
        milestones.Clear();
        var before = 0;
        foreach (var mission in group?.MissionDataList ?? [])
        {
            milestones.Add(new Milestone(milestones.Count, mission, before));
            before += mission.Objective;
        }
        if (followed == group) return;
        followed = group;
        period?.Dispose();
        period = group?.IsActive.Subscribe(runs => active.Value = runs);
        (end.Value, active.Value) = (group?.EndDate.ToUnixTimeSeconds() ?? 0, group?.IsActive.CurrentValue == true);
    }

    public void UpdateTeamPoints()
    {
        var missions = MissionGroupDataList.SelectMany(g => g.MissionDataList).ToArray();
        var (done, whole) = (missions.Sum(m => m.Progress.Value), missions.Sum(m => (long)m.Objective));
        total.Value = whole == 0 ? 0 : (float)done / whole;
        points.Value = done;
    }

    public override void Clear()
    {
        base.Clear();
        UpdateMilestones();
        UpdateTeamPoints();
    }

    protected override void OnDispose() => period?.Dispose();
}

public interface ITeamProgressMissionService : IMissionService;

public class TeamProgressMissionService(TeamProgressMissionServiceModel _model)
    : MissionService<ITeamProgressMissionServiceModel>, ITeamProgressMissionService
{
    public override MissionsGroupType ServiceType => MissionsGroupType.Team;

    protected override void OnMissionGroupsUpdated()
    {
        _model.UpdateMilestones();
        _model.UpdateTeamPoints();
    }
}

// ---- the player's own missions for his team

public interface IPlayerMissionServiceModel : IMissionServiceModel;

public class PlayerMissionServiceModel : MissionServiceModel, IPlayerMissionServiceModel;

public interface IPlayerMissionService : IMissionService;

public class PlayerMissionService : MissionService<IPlayerMissionServiceModel>, IPlayerMissionService
{
    public override MissionsGroupType ServiceType => MissionsGroupType.TeamDaily;
}
