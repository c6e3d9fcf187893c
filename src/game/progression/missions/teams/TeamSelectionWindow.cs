using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.Missions.Teams;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.Missions.Teams;

public enum LogType { MissionsTeamUI = 0 }

/// <summary>The player joins one of the teams, or leaves the choice to chance.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class TeamSelectionWindowController : WindowController<TeamSelectionWindowView, TeamSelectionWindowModel>
{
    /// <summary>Seconds after which the player may choose again.</summary>
    const double Patience = 10;

    /// <summary>Seconds for which the window shows the player's new team before it makes room.</summary>
    public const double CelebrationTime = 2;

    [Inject] readonly ITeamMissionsService _service = null!;
    [Inject] readonly ITeamMissionServiceModel _model = null!;
    [Inject] readonly ITeamProgressMissionServiceModel _progress = null!;
    [Inject] readonly TeamMissionsConfig _config = null!;
    [Inject] readonly TeamNameProvider _names = null!;
    readonly CompositeDisposable _subscriptions = [];

    protected override void OnApplyView(TeamSelectionWindowView view)
    {
        view.ShowTeams(_model.Teams, _names, _config.SelectRandomTeamButtonEnabled);
        view.TeamConfirmed += Join;
        _subscriptions.Add(_progress.IsActive.Where(runs => !runs).Subscribe(_ => Close()));
        _subscriptions.Add(_model.PlayerTeam.Skip(1).Subscribe(id =>
        {
            if (id == null) return;
            if (_model.Teams.FirstOrDefault(t => t.Id == id) is { } team) view.Celebrate(team);
            CallLater(CelebrationTime, Close);
        }));
    }

    protected override void OnCloseView(TeamSelectionWindowView view) => _subscriptions.Dispose();

    /// <param name="team">Null is any.</param>
    void Join(Team? team)
    {
        if (team == null && _model.Teams.Count > 0) team = _model.Teams[Random.Shared.Next(_model.Teams.Count)];
        if (team == null)
        {
            OrbLog.LogError(LogType.MissionsTeamUI, "Team count = 0");
            return;
        }
        View!.Interactable = false;
        CallLater(Patience, () =>
        {
            if (View is { } view) view.Interactable = true;
        });
        _service.JoinTeam(team.Id);
    }

    /// <summary>Unless the window has gone by then.</summary>
    void CallLater(double seconds, Action action) => _subscriptions.Add(Disposable.Create(Delay.Call(seconds, action).Cancel));
}

public class TeamSelectionWindowModel : WindowModel;

public class TeamSelectionWindowView : WindowView<TeamSelectionWindowModel>
{
    const float CardWidth = 176, CardHeight = 214, Gap = 14;

    readonly Dictionary<Toggle, Team?> choices = [];
    ToggleGroup group = null!;
    CanvasGroup input = null!;
    Button confirm = null!;
    Particles confetti = null!;

    public event Action<Team?>? TeamConfirmed;

    public bool Interactable { get => input.Interactive; set => input.Interactive = value; }

    [ViewTemplate("Missions/DialogTeams")]
    static Node Build()
    {
        var view = Build<TeamSelectionWindowView>("", 800, 460);
        var body = view.Look.Content;
        view.input = body.Add<CanvasGroup>();
        Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, name: "Subtitle").At(0, 0, 752, 26).Localize("LB_TEAMS_SELECT_TEAM_SUBTITLE");
        var cards = Kit.Group(body, "Teams").At(0, 42, 752, CardHeight);
        view.group = cards.Add<ToggleGroup>();
        view.group.AllowOff = true;
        var row = cards.Add<RowLayout>();
        (row.Spacing, row.ChildAlignment) = (Gap, Alignment.Center);
        view.confirm = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Confirm");
        view.confirm.Node.Dock(.5f, 0, 0, 0, 300, 60);
        view.confirm.Interactable = false;
        view.confetti = Kit.Confetti(body);
        return view.Node;
    }

    protected override void OnApplyModel(TeamSelectionWindowModel model)
    {
        Look.Title = Text("LB_TEAMS_SELECT_TEAM_TITLE");
        confirm.SetText(Text("LB_TEAMS_SELECT_TEAM_CONFIRM"));
        confirm.Clicked = () =>
        {
            if (group.Active is { } chosen) TeamConfirmed?.Invoke(choices[chosen]);
        };
    }

    public void ShowTeams(IReadOnlyList<Team> teams, TeamNameProvider names, bool random)
    {
        foreach (var team in teams) Add(team, names.NameOf(team));
        if (random) Add(null, Text("LB_TEAMS_MISSIONS_RANDOM_TEAM"));
    }

    void Add(Team? team, string name)
    {
        var toggle = Kit.Pick(group.Node, group, team == null ? "Random" : "Team" + team.Id);
        toggle.At(0, 0, CardWidth, CardHeight);
        if (team != null) Kit.Crest(toggle.Node, TeamNameProvider.BadgeOf(team)).Centred(CardWidth / 2, 88, 128);
        else Kit.Icon(toggle.Node, "dice", shadow: true).Centred(CardWidth / 2, 88, 104);
        Kit.Text(toggle.Node, name, Fonts.Heading, Hue.Ink, name: "Name").At(8, 166, CardWidth - 16, 32);
        toggle.Changed += on =>
        {
            if (on) (confirm.Interactable, group.AllowOff) = (true, false);
        };
        choices[toggle] = team;
    }

    /// <summary>The player is in: his team leaps up.</summary>
    public void Celebrate(Team team)
    {
        Interactable = false;
        foreach (var (toggle, choice) in choices)
            if (choice == team) toggle.Node.ScaleTo(1.08f, .4).Ease(Ease.OutBack).RealTime();
            else toggle.Node.FadeTo(.4f, .3).RealTime();
        confetti.Celebrate();
    }

    [ViewSample("Missions/DialogTeams")]
    static void Sample(Node node)
    {
        Show(node);
        var names = new TeamNameProvider(new() { TeamNames = { [1] = "Anchors", [2] = "Helms", [3] = "Lifebuoys" } });
        node.Get<TeamSelectionWindowView>()!.ShowTeams([new(1), new(2), new(3)], names, true);
    }
}

/// <summary>Tells players what teams are for.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowTeamMissionsWelcomeController : WindowController<WindowTeamMissionsWelcomeView, WindowTeamMissionsWelcomeModel>
{
    protected override void OnApplyView(WindowTeamMissionsWelcomeView view) => view.BtnClick += OpenTeams;

    void OpenTeams()
    {
        WindowManager.DeferredOpen<TeamSelectionWindowController>();
        Close();
    }
}

public class WindowTeamMissionsWelcomeModel : WindowModel;

public class WindowTeamMissionsWelcomeView : WindowView<WindowTeamMissionsWelcomeModel>
{
    const float Width = 500;

    Button choose = null!;
    Label words = null!;

    public event Action? BtnClick;

    [ViewTemplate("Missions/DialogTeamsWelcome")]
    static Node Build()
    {
        var view = Build<WindowTeamMissionsWelcomeView>("", Width + 48, 450);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 0, Width, 196);
        for (var i = 0; i < 3; i++) Kit.Crest(stage, i).Centred(Width / 2 + (i - 1) * 142, i == 1 ? 90 : 108, i == 1 ? 150 : 118);
        view.words = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center, "Text").At(10, 212, Width - 20, 92);
        view.words.Rich = true;
        view.choose = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Choose");
        view.choose.Node.Dock(.5f, 0, 0, 0, 300, 60);
        return view.Node;
    }

    protected override void OnApplyModel(WindowTeamMissionsWelcomeModel model)
    {
        Look.Title = Text("LB_TEAMS_MISSION_WELCOME_TITLE");
        words.Text = Text("LB_TEAMS_MISSION_WELCOME_DESCRIPTION", new KeyValuePair("coin", "<sprite=0>"));
        choose.SetText(Text("LB_TEAMS_MISSION_WELCOME_BTN_LABEL"));
        choose.Clicked = () => BtnClick?.Invoke();
    }

    [ViewSample("Missions/DialogTeamsWelcome")]
    static void Sample(Node node) => Show(node);
}
