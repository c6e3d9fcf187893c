using Orb.Bingo.Daubers;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Util;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Teams;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;
using MissionRewardData = Orb.Framework.Missions.Core.MissionRewardData;

namespace Orb.Bingo.Missions.Teams;

public class RewardWindowParameters : IWindowParameters
{
    public required IMilestone Milestone { get; init; }
    public IReadOnlyList<IMissionRewardData> Rewards => Milestone.MissionData.RewardList;
    public int MilestoneObjective => Milestone.CumulativeObjective;

    /// <summary>A way with goals in each state, to look at.</summary>
    internal static IReadOnlyList<IMilestone> Samples() =>
    [
        .. Enumerable.Range(0, 4).Select(i =>
        {
            var mission = new MissionData { Identifier = i, Objective = 500 };
            mission.RewardList.Add(new MissionRewardData(MissionReward.Type.coins, 0, 0, (i + 1) * 2_500_000, ""));
            if (i % 2 == 1) mission.RewardList.Add(new MissionRewardData(MissionReward.Type.voucher, 0, 0, 2, "1000000"));
            (mission.Progress.Value, mission.IsCollected.Value) = (i < 2 ? 500 : 1, i == 0);
            return new Milestone(i, mission, i * 500);
        })
    ];
}

public class RewardWindowModel : ParameterizedWindowModel<RewardWindowParameters>;

/// <summary>What the team gets at one of its goals.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class RewardInfoWindowController : WindowController<RewardInfoWindowView, RewardWindowModel>
{
    [Inject] readonly IDaubersManager _daubersManager = null!;

    protected override void OnApplyView(RewardInfoWindowView view) => view.Rewards.Init(Model.Parameters.Rewards, _daubersManager);
}

/// <summary>Hands over what the player has earned with his team.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class RewardClaimWindowController : WindowController<RewardClaimWindowView, RewardWindowModel>
{
    [Inject] readonly ITeamProgressMissionService _service = null!;
    [Inject] readonly IDaubersManager _daubersManager = null!;
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _roomsFilterManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    IDisposable? _collected;

    protected override void OnApplyView(RewardClaimWindowView view)
    {
        view.Rewards.Init(Model.Parameters.Rewards, _daubersManager);
        view.ClaimButtonClicked += Claim;
        _collected = Model.Parameters.Milestone.MissionData.IsCollected.Where(taken => taken).Subscribe(_ => Close());
    }

    protected override void OnCloseView(RewardClaimWindowView view) => _collected?.Dispose();

    void Claim()
    {
        _service.CollectReward(Model.Parameters.Milestone.MissionData);
        Close();
        if (Model.Parameters.Rewards.FirstOrDefault() is not { } reward) return;
        switch (RewardPictures.TypeOf(reward))
        {
            case MissionReward.Type.item: _gameItemsShopManager.ShowShopDauber((int)reward.Amount); break;
            case MissionReward.Type.voucher when RewardPictures.PriceOf(reward) is > 0 and var price:
                _roomsFilterManager.JoinRecommendedRoom(_gameManager.DaubingMode.Value, needToSwitchRoom: false, [price]); break;
        }
    }
}

/// <summary>Rewards side by side, each with its name or number.</summary>
public class RewardView : Component
{
    const float Side = 130;

    public void Init(IReadOnlyList<IMissionRewardData> rewards, IDaubersManager daubers)
    {
        var left = (Node.Width - rewards.Count * Side) / 2;
        for (var i = 0; i < rewards.Count; i++)
        {
            var item = Kit.Group(Node, "Reward").At(left + i * Side, 0, Side, Node.Height);
            RewardPictures.Show(Kit.Group(item, "Picture").Place((Side - 96) / 2, 18, 96, 96), rewards[i], daubers);
            var amount = RewardPictures.Amount(rewards[i], daubers);
            Kit.Text(item, amount != "" ? amount : RewardPictures.Name(rewards[i]), Fonts.Amount.At(27),
                new Ink(Hue.Paper0, Edge: Hue.Sea950, EdgeWidth: 3, Drop: 2), name: "Amount").At(0, 126, Side, 40);
        }
    }
}

public abstract class RewardWindowView : WindowView<RewardWindowModel>
{
    protected const float Width = 332;

    Label words = null!;
    protected Button button = null!;

    public RewardView Rewards { get; private set; } = null!;
    protected abstract (string Title, string Words, string Button) Keys { get; }

    protected static T Build<T>(bool good) where T : RewardWindowView, new()
    {
        var view = Build<T>("", Width + 48, 402, close: false, good);
        var body = view.Look.Content;
        view.Rewards = Kit.Stage(body).At(0, 0, Width, 186).Add<RewardView>();
        view.words = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Objective").At(0, 198, Width, 50);
        view.button = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Button");
        view.button.Node.Dock(0, 0, 0, 0, Width, 56);
        return view;
    }

    protected override void OnApplyModel(RewardWindowModel model)
    {
        Look.Title = Text(Keys.Title);
        words.Text = Text(Keys.Words,
            new KeyValuePair("points",
                model.Parameters?.MilestoneObjective.ToString("#,##0", System.Globalization.CultureInfo.InvariantCulture)));
        button.SetText(Text(Keys.Button));
    }

    [ViewSample("Missions/DialogRewardInfo"), ViewSample("Missions/DialogRewardClaim")]
    static void Sample(Node node)
    {
        var goal = RewardWindowParameters.Samples()[1];
        Show(node, new RewardWindowParameters { Milestone = goal });
        node.Get<RewardWindowView>()!.Rewards.Init(goal.MissionData.RewardList, null!);
    }
}

public class RewardInfoWindowView : RewardWindowView
{
    protected override (string, string, string) Keys => ("LB_TEAMS_REWARD_INFO_TITLE", "LB_TEAMS_REWARD_INFO_TEXT", "LB_OK");

    [ViewTemplate("Missions/DialogRewardInfo")]
    static Node Build()
    {
        var view = Build<RewardInfoWindowView>(good: false);
        view.CloseWindowButton = view.button;
        return view.Node;
    }
}

public class RewardClaimWindowView : RewardWindowView
{
    public event Action? ClaimButtonClicked;

    /// <summary>The button also leads to where the reward can be used.</summary>
    protected override (string, string, string) Keys => ("LB_TEAMS_REWARD_CLAIM_TITLE", "LB_TEAMS_REWARD_CLAIM_TEXT",
        Model?.Parameters?.Rewards.FirstOrDefault() is { } reward
            ? RewardPictures.TypeOf(reward) switch
            {
                MissionReward.Type.item => "LB_TEAMS_REWARD_CLAIM_DAUBER_BUTTON",
                MissionReward.Type.voucher => "LB_TEAMS_REWARD_CLAIM_CARD_BUTTON",
                _ => "LB_CLAIM",
            }
            : "LB_CLAIM");

    [ViewTemplate("Missions/DialogRewardClaim")]
    static Node Build()
    {
        var view = Build<RewardClaimWindowView>(good: true);
        view.button.Node.Add<EscapeKey>();
        return view.Node;
    }

    protected override void OnApplyModel(RewardWindowModel model)
    {
        base.OnApplyModel(model);
        button.Clicked = () => ClaimButtonClicked?.Invoke();
    }
}
