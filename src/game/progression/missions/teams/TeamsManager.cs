using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.Missions.Teams;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Missions.Teams;

public interface ITeamsManager
{
    bool IsLockedByLevel { get; }

    /// <summary>The missions of the player's team, or the choice of a team.</summary>
    void OpenTeamsWindow();

    /// <summary>Whether the mission with this template belongs to the teams.</summary>
    bool IsTeamMission(long missionId);
}

public class TeamsConfig : Config
{
    [Config(Name = "TEAMS_UNLOCK_LEVEL")] public int UnlockLevel { get; set; } = 1;

    /// <summary>The window opens by itself after the sign-in, from a level on.</summary>
    [Config(Name = "ENABLE_TEAMS_AUTO_OPENING")] public bool AutoOpening { get; set; }
    [Config(Name = "TEAMS_AUTO_OPENING_UNLOCK_LEVEL")] public int AutoOpeningUnlockLevel { get; set; } = 1;

    /// <summary>Players without a team are told what teams are for.</summary>
    [Config(Name = "TEAMS_ENABLE_WELCOME_WINDOW")] public bool EnableWelcomeWindow { get; set; }

    /// <summary>Once all rewards are taken, the team's way makes room for a word of praise.</summary>
    [Config(Name = "ENABLE_TEAMS_SHOW_LABEL_WHEN_ALL_CLAIMED")] public bool NeedToShowLabelWhenAllClaimed { get; set; }
}

/// <summary>Leads players to their team: by the header, after the sign-in, and once they have joined one.</summary>
public class TeamsManager : ITeamsManager, IDisposable
{
    const double GreetingAfter = 1;

    readonly IWindowManager _windowManager;
    readonly TeamsConfig _config;
    readonly ICurrentUserExperienceManager _experienceManager;
    readonly ITeamMissionsService _service;
    readonly ITeamMissionServiceModel _model;
    readonly IMissionServiceModel[] _missions;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IInvitations _invitations;
    bool _greeted;

    public TeamsManager(IWindowManager windowManager, TeamsConfig config, ICurrentUserExperienceManager experienceManager,
        ITeamMissionsService service, ITeamMissionServiceModel model,
        IPlayerMissionServiceModel playerMissions, ITeamProgressMissionServiceModel progress, IMessageSubscriber messageSubscriber,
        IInvitations invitations)
    {
        _windowManager = windowManager;
        _config = config;
        _experienceManager = experienceManager;
        _service = service;
        _model = model;
        _messageSubscriber = messageSubscriber;
        _invitations = invitations;
        _missions = [playerMissions, progress];
        messageSubscriber.Subscribe<JoinTeamSync>(OnJoined);
        messageSubscriber.Subscribe<PlayerTeamSync>(OnPlayerTeam);
    }

    int Level => _experienceManager.GetLevelExperienceData().Level;
    public bool IsLockedByLevel => Level < _config.UnlockLevel;
    public bool IsTeamSelected => _model.PlayerTeam.CurrentValue != null;
    public bool IsTeamMission(long missionId) => _missions.Any(m
        => m.MissionGroupDataList.GetMissionDataByPredicate(mission => mission.MissionId == missionId) != null);

    public void OpenTeamsWindow()
    {
        if (IsLockedByLevel)
        {
            var texts = LocalizationManager.Instance;
            Notice.Open("LB_TEAMS_MISSIONS_TITLE",
                texts.GetTextValue("LB_FEATURE_UNLOCKED_AT", new("feature", texts.GetTextValue("LB_TEAMS_FEATURE")),
                    new("level", _config.UnlockLevel.ToString())), 260, Notice.Ok());
        }
        else if (IsTeamSelected) _windowManager.DeferredOpen<TeamMissionsWindowController>();
        else _windowManager.DeferredOpen<TeamSelectionWindowController>();
    }

    /// <summary>The choice of a team rejoices for a moment first.</summary>
    void OnJoined(JoinTeamSync message)
    {
        if (!message.Success) _windowManager.CloseWindows(WindowLayer.PopUp);
        else Delay.Call(TeamSelectionWindowController.CelebrationTime, () => _windowManager.Open<TeamMissionsWindowController>());
    }

    void OnPlayerTeam(PlayerTeamSync message)
    {
        if (_greeted) return;
        _greeted = true;
        Delay.Call(GreetingAfter, () => _invitations.Add(Invitation.Teams, Greet));
    }

    bool Greet()
    {
        if (!_service.FeatureEnabled.CurrentValue || IsLockedByLevel) return false;
        if (_config.EnableWelcomeWindow && !IsTeamSelected) _windowManager.DeferredOpen<WindowTeamMissionsWelcomeController>();
        else if (_config.AutoOpening && Level >= _config.AutoOpeningUnlockLevel) OpenTeamsWindow();
        else return false;
        return true;
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);
}

/// <summary>Teams have no windows of the common kind for their missions, and none of these can be given up.</summary>
public interface ITeamMissionManager : IMissionManager;

public class TeamMissionsManager : MissionManager, ITeamMissionManager
{
    protected override IWindowController? GetNewMissionsPopUpController() => null;
    protected override IWindowController? GetNewGiveUpPopupController(GiveUpPopupParameters parameters) => null;
}

/// <summary>What teams are called, and their badges.</summary>
public class TeamNameProvider(TeamMissionsConfig _config)
{
    public string NameOf(Team? team) => team == null ? "" : _config.TeamNames.GetValueOrDefault((int)team.Id) ?? "";
    public static int BadgeOf(Team team) => (int)((team.Id - 1) & int.MaxValue);
}

public class MissionsTeamsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<PlayerMissionServiceModel>();
        Container.Bind<PlayerMissionService>();
        Container.Bind<TeamProgressMissionServiceModel>();
        Container.Bind<TeamProgressMissionService>();
        Container.Bind<TeamMissionServiceModel>();
        Container.Bind<TeamMissionsService>();
        Container.Bind<TeamNameProvider>();
        Container.Bind<TeamMissionListItemManager>();
        Container.Bind<TeamMissionsManager>();
        Container.Bind<TeamsManager>();
        Container.BindItem<TeamMissionListItemManager, TeamMissionListItemController>("Missions/MissionsTeamListItem");
        Container.BindWindow<TeamSelectionWindowController>("Missions/DialogTeams");
        Container.BindWindow<TeamMissionsWindowController>("Missions/DialogMissionsTeam");
        Container.BindWindow<RewardInfoWindowController>("Missions/DialogRewardInfo");
        Container.BindWindow<RewardClaimWindowController>("Missions/DialogRewardClaim");
        Container.BindWindow<WindowTeamMissionsWelcomeController>("Missions/DialogTeamsWelcome");
    }
}
