using Orb.Bingo.Coins;
using Orb.Bingo.Daubers;
using Orb.Framework.Core.MVC;
using Orb.Framework.Localization.Core;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.Missions.Teams;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.Missions.Teams;

/// <summary>What the player's team has done together, how it stands among the others, and the player's own missions for it.</summary>
public class TeamMissionsWindowController : MissionsPopUpController<TeamMissionsWindowView, TeamMissionsWindowModel>
{
    [Inject] readonly TeamMissionListItemManager _itemManager = null!;
    [Inject] readonly IPlayerMissionService _service = null!;
    [Inject] readonly IPlayerMissionServiceModel _serviceModel = null!;
    [Inject] readonly ITeamMissionServiceModel _teams = null!;
    [Inject] readonly ITeamProgressMissionServiceModel _progress = null!;
    [Inject] readonly TeamsConfig _config = null!;
    [Inject] readonly TeamNameProvider _names = null!;
    [Inject] readonly IDaubersManager _daubersManager = null!;
    readonly CompositeDisposable _subscriptions = [];

    protected override IMissionListItemManager ListItemManager => _itemManager;
    protected override IMissionService MissionService => _service;
    protected override IMissionServiceModel MissionServiceModel => _serviceModel;

    protected override void OnApplyView(TeamMissionsWindowView view)
    {
        base.OnApplyView(view);
        var way = view.Progress;
        way.InfoButtonClicked += ShowReward;
        way.ClaimButtonClicked += ClaimReward;
        ShowWay(view);
        SignalSubscriber.Subscribe<MissionGroupsUpdatedSignal>(OnWayUpdated);
        _subscriptions.Add(_progress.UnclaimedRewardCount.Subscribe(_
            => way.Praise(_config.NeedToShowLabelWhenAllClaimed && _progress.Milestones.All(m => m.MissionData.IsCollected.Value))));
        _subscriptions.Add(_progress.EndTimestamp.Subscribe(view.EventTimer.InitTimer));
        _subscriptions.Add(_progress.IsActive.Where(runs => !runs).Subscribe(_ => Close()));
        _subscriptions.Add(_teams.PlayerTeam.Subscribe(id => view.SetTeam(_teams.Teams.FirstOrDefault(t => t.Id == id), _names)));
        _subscriptions.Add(_teams.Standings.Subscribe(standings
            => view.ShowStandings(standings?.Teams ?? [], _teams.PlayerTeam.CurrentValue, _names)));
    }

    protected override void OnCloseView(TeamMissionsWindowView view)
    {
        base.OnCloseView(view);
        _subscriptions.Dispose();
        view.Progress.InfoButtonClicked -= ShowReward;
        view.Progress.ClaimButtonClicked -= ClaimReward;
    }

    void OnWayUpdated(MissionGroupsUpdatedSignal signal)
    {
        if (signal.MissionsGroupType == MissionsGroupType.Team && View is { } view) ShowWay(view);
    }

    void ShowWay(TeamMissionsWindowView view)
    {
        view.SetPoints(_progress.TeamPoints.CurrentValue);
        view.Progress.Show(_progress.Milestones, _progress.TeamPoints.CurrentValue, _daubersManager);
    }

    void ShowReward(IMilestone milestone)
        => WindowManager.Open<RewardInfoWindowController>(new RewardWindowParameters { Milestone = milestone });
    void ClaimReward(IMilestone milestone)
        => WindowManager.Open<RewardClaimWindowController>(new RewardWindowParameters { Milestone = milestone });
}

public class TeamMissionsWindowModel : MissionsPopUpModel;

public class TeamMissionsWindowView : MissionsPopUpView<TeamMissionsWindowModel>
{
    const float Way = 176, Top = Way + 12, Left = 244, ListWidth = 602, RowHeight = 54;

    Node crest = null!, rows = null!;
    Label team = null!, points = null!;

    public TeamProgressView Progress { get; private set; } = null!;

    /// <summary>Until the end of the event.</summary>
    public MissionTimerComponent EventTimer { get; private set; } = null!;

    [ViewTemplate("Missions/DialogMissionsTeam")]
    static Node Build()
    {
        var view = Build<TeamMissionsWindowView>("", 904, 688);
        var body = view.Look.Content;
        var course = Kit.Course(body).At(0, 0, 846, Way);
        view.Progress = course.Node.Add<TeamProgressView>();

        var sign = Kit.Sea(course.Node, "Team", 14, .82f).At(12, 12, 208, Way - 24);
        view.crest = Kit.Group(sign, "Crest").At(8, 8, 72, 72);
        view.team = Kit.Text(sign, "", Fonts.Subtitle.At(21), Hue.SunLight, Align.Left, "Name").At(84, 12, 116, 30);
        view.points = Kit.Text(sign, "", Fonts.Strong, Hue.Cream, Align.Left, "Points").At(84, 44, 116, 26);
        Kit.Icon(sign, "clock").Centred(28, 116, 34);
        Kit.Text(sign, "", Fonts.Small, Hue.CreamSoft, Align.Left, "Ends in").At(50, 96, 140, 20).Localize("LB_COLLECTIONS_TIMER_ENDS_IN");
        view.EventTimer = sign.Add<MissionTimerComponent>();
        view.EventTimer.Field = Kit.Text(sign, "", Fonts.Strong, Hue.Cream, Align.Left, "Time").At(50, 115, 140, 24);

        var board = Kit.Paper(body, "Standings").At(0, Top, 232, 246);
        Kit.Text(board, "", Fonts.Heading.At(19), Hue.Ink, name: "Title").At(10, 8, 212, 30).Localize("LB_TEAMS_STANDINGS");
        view.rows = Kit.Group(board, "Rows").At(8, 44, 216, 194);
        var tip = Kit.Piece(body, "Tip", static (c, r) => c.Round(r, 14, Hue.Sea600, Hue.Sea700), 0, "team tip").At(0, Top + 256, 232, 156)
            .Node;
        Kit.Icon(tip, "info").Centred(30, 78, 32);
        var words = Kit.Paragraph(tip, "", Fonts.Label, Hue.Cream).At(54, 12, 168, 132);
        words.Upright = Upright.Middle;
        words.Localize("LB_TEAMS_MISSIONS_TIP");
        view.MissionItemsParent = MissionList.Build(body, Left, Top, ListWidth, 412);
        return view.Node;
    }

    protected override void OnApplyModel(TeamMissionsWindowModel model) => Look.Title = Text("LB_TEAMS_MISSIONS_TITLE");

    public void SetPoints(long amount) => points.Text = Text("LB_TEAMS_POINTS",
        new KeyValuePair("points", amount.ToString("#,##0", System.Globalization.CultureInfo.InvariantCulture)));

    public void SetTeam(Team? own, TeamNameProvider names)
    {
        team.Text = names.NameOf(own);
        foreach (var old in crest.Children.ToArray()) old.Destroy();
        if (own != null) Kit.Crest(crest, TeamNameProvider.BadgeOf(own));
    }

    public void ShowStandings(IReadOnlyList<TeamStanding> standings, long? own, TeamNameProvider names)
    {
        foreach (var old in rows.Children.ToArray()) old.Destroy();
        for (var i = 0; i < standings.Count; i++)
        {
            var (standing, mine) = (standings[i], standings[i].Team is { } known && known.Id == own);
            var row = Kit.Row(rows, i, RowHeight, own: mine, name: mine ? "Own" : "Row").At(0, i * (RowHeight + 8), 216, RowHeight).Node;
            Kit.Text(row, standing.Position.ToString(), Fonts.Amount.At(24), Hue.Ink, name: "Position").At(6, 0, 32, RowHeight);
            if (standing.Team != null) Kit.Crest(row, TeamNameProvider.BadgeOf(standing.Team)).Centred(62, RowHeight / 2, 44);
            Kit.Text(row, names.NameOf(standing.Team), Fonts.Strong, Hue.Ink, Align.Left, "Name").At(92, 0, 118, RowHeight);
        }
    }

    [ViewSample("Missions/DialogMissionsTeam")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<TeamMissionsWindowView>()!;
        var names = new TeamNameProvider(new() { TeamNames = { [1] = "Anchors", [2] = "Helms", [3] = "Lifebuoys" } });
        view.SetTeam(new(1), names);
        view.SetPoints(1240);
        view.ShowStandings([new(new(2), 1, 1300), new(new(1), 2, 1240), new(new(3), 3, 800)], 1, names);
        view.EventTimer.Field!.Text = "2d 14h";
        view.Progress.Show(RewardWindowParameters.Samples(), 1240, null!);
        MissionListItemView.Sample(view.MissionItemsParent, Templates.Build("Missions/MissionsTeamListItem")!);
    }
}

/// <summary>The team's way past its goals. Rewards that wait are taken here.</summary>
public class TeamProgressView : Component
{
    readonly List<TeamProgressMilestoneItem> items = [];
    Label? praise;

    public event Action<IMilestone>? InfoButtonClicked, ClaimButtonClicked;

    public void Show(IReadOnlyList<IMilestone> milestones, long points, IDaubersManager daubers)
    {
        var course = Node.Get<CourseLook>()!;
        if (!items.Select(i => i.Data.MissionData.Identifier).SequenceEqual(milestones.Select(m => m.MissionData.Identifier)))
        {
            items.Clear();
            course.SetMarks(milestones.Count);
            for (var i = 0; i < milestones.Count; i++)
            {
                var item = course.Mark(i).Add<TeamProgressMilestoneItem>().Build();
                item.InfoButtonClicked += m => InfoButtonClicked?.Invoke(m);
                item.ClaimButtonClicked += m => ClaimButtonClicked?.Invoke(m);
                items.Add(item);
            }
        }
        for (var i = 0; i < items.Count; i++) items[i].UpdateItemData(milestones[i], daubers);
        course.Value = milestones.Sum(m
            => Math.Clamp((float)(points - m.CumulativeObjective + m.Objective) / Math.Max(1, m.Objective), 0, 1));
    }

    /// <summary>Every reward is taken.</summary>
    public void Praise(bool on)
    {
        if (on && praise == null)
        {
            var sign = Kit.Sign(Node, "Praise").At(330, 20, 400, 48);
            praise = Kit.Text(sign, Text("LB_TEAMS_LABEL_WHEN_ALL_CLAIMED"), Fonts.Strong, Hue.Cream)
                .Inside(26, 0, 26);
        }
        if (praise != null) praise.Node.Parent!.Active = on;
        foreach (var item in items) item.Node.Active = !on;
    }
}

/// <summary>One goal: what it pays, its mark in the sea, and the points that it takes.</summary>
public class TeamProgressMilestoneItem : Component
{
    const float Width = CourseLook.MarkWidth;

    Button info = null!, claim = null!;
    Still buoy = null!;
    Caption pay = null!, claimed = null!;
    Label objective = null!;
    [NotCopied] IDisposable? collected;

    public event Action<IMilestone>? InfoButtonClicked, ClaimButtonClicked;
    public IMilestone Data { get; private set; } = null!;

    public TeamProgressMilestoneItem Build()
    {
        buoy = Kit.Buoy(Node, false).At(Width / 2 - 26, 84, 52, 54);
        info = Kit.Button(Node, "", ButtonHue.DarkBlue, () => InfoButtonClicked?.Invoke(Data), "coin", 16, "Info")
            .At(8, 22, Width - 16, 40);
        pay = info.Caption();
        claim = Kit.Button(Node, Text("LB_CLAIM"), ButtonHue.Green,
            () => ClaimButtonClicked?.Invoke(Data), size: 17, name: "Claim").At(4, 18, Width - 8, 46);
        claimed = Kit.Caption(Kit.Well(Node, "Claimed", 12, Hue.Hex(0x0A5C28)).At(16, 26, Width - 32, 32), "check", "", Fonts.Strong,
            Hue.Cream);
        objective = Kit.Text(Kit.Well(Node, "Objective", 11, Hue.Sea950.A(.8f)).At(Width / 2 - 36, 143, 72, 22), "", Fonts.Small.At(14),
            Hue.Cream).Inside(5, 0, 5);
        return this;
    }

    public void UpdateItemData(IMilestone milestone, IDaubersManager daubers)
    {
        Data = milestone;
        objective.Text = milestone.CumulativeObjective.ToString("#,##0", System.Globalization.CultureInfo.InvariantCulture);
        var reward = milestone.MissionData.RewardList.FirstOrDefault();
        (pay.Icon, pay.Text) = reward == null ? ("gift", "") : (RewardPictures.IconOf(reward), RewardPictures.Amount(reward, daubers));
        claimed.Text = pay.Text;
        collected?.Dispose();
        collected = milestone.MissionData.IsCollected.Subscribe(_ => ShowState());
    }

    void ShowState()
    {
        var (done, taken) = (Data.MissionData.IsCompleted.CurrentValue, Data.MissionData.IsCollected.Value);
        buoy.Buoy(done);
        (info.Node.Active, claim.Node.Active, claimed.Node.Parent!.Active) = (!done, done && !taken, done && taken);
    }

    protected override void OnDestroy() => collected?.Dispose();
}

// ---- the player's own missions

public class TeamMissionListItemController : MissionListItemController<TeamMissionListItem>
{
    [Inject] readonly ITeamMissionManager _manager = null!;
    [Inject] readonly IPlayerMissionService _service = null!;
    [Inject] readonly IPlayerMissionServiceModel _model = null!;

    protected override IMissionService MissionService => _service;
    protected override IMissionServiceModel MissionServiceModel => _model;
    protected override IMissionManager MissionManager => _manager;
}

public class TeamMissionListItem : MissionListItemView
{
    [ViewTemplate("Missions/MissionsTeamListItem")]
    static Node Build() => Build<TeamMissionListItem>();

    protected override (string, string, string) Words => ("LB_TEAMS_MISSIONS_COMPLETED", "LB_PERSONAL_MISSION_NEXT_AVAILABLE_TITLE",
        "LB_TEAMS_MISSIONS_MISSION_PROGRESS");

    protected override KeyValuePair[] Arguments(IMissionData mission) =>
    [
        new("minStake", CoinsExtensions.MoneyToString(mission.MinStake)), new("maxStake", CoinsExtensions.MoneyToString(mission.MaxStake)),
        new("targetValue", mission.Objective.ToString()),
    ];
}

public class TeamMissionListItemManager(IControllerFactory controllerFactory, IWindowManagerFactory windowManagerFactory)
    : ViewManager(controllerFactory, windowManagerFactory), IMissionListItemManager
{
    public IMissionListItemController OpenMissionItem(Node parent, IItemData data) => Open<TeamMissionListItemController>(data, parent);
}
