using Orb.Bingo.Coins;
using Orb.Common.Missions;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.GlobalEvent;

public class WindowRewardInfoParameters : IWindowParameters
{
    public required Mission Mission { get; init; }

    /// <summary>Points from the beginning of the road.</summary>
    public long MissionRequirement { get; init; }

    /// <summary>How many of the reward are left.</summary>
    public int Stock { get; init; }
}

public class WindowRewardInfoModel : ParameterizedWindowModel<WindowRewardInfoParameters>;

/// <summary>What waits at an island that isn't reached yet.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowRewardInfoController : WindowController<WindowRewardInfoView, WindowRewardInfoModel>
{
    [Inject] readonly IMissionsManager _missionsManager = null!;

    protected override void OnApplyView(WindowRewardInfoView view)
    {
        var mission = Model.Parameters.Mission;
        view.Show(_missionsManager.GetRewardConfig(mission.rewardId),
            _missionsManager.GetRewardConfig(mission.fallbackRewardId));
    }
}

public class WindowRewardInfoView : WindowView<WindowRewardInfoModel>
{
    const float Width = 308, StageHeight = 206, FallbackHeight = 88;

    EventRewardPicture rewardPrize = null!, fallbackPrize = null!;
    Label description = null!, rewardPrizeName = null!, rewardPrizeAmount = null!, fallbackPrizeName = null!,
        fallbackPrizeDisclaimer = null!;
    Node left = null!, instead = null!;

    [ViewTemplate("globalEvent/dialogs/prizeInfo")]
    static Node Build()
    {
        var view = Build<WindowRewardInfoView>("", Width + 48, 530);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 0, Width, StageHeight);
        view.rewardPrize = EventRewardPicture.Build(stage, (Width - 160) / 2, 16, 160);
        view.left = Kit.Piece(body, "Left", static (c, r) => Tag(c, r), 10, "stock")
            .At(Width / 2 - 84, StageHeight - 18, 168, 36).Node;
        view.rewardPrizeAmount =
            Kit.Text(view.left, "", Fonts.Strong, SKColors.White, name: "Amount").Inside(12, 0, 12);
        view.rewardPrizeName = Kit.Paragraph(body, "", Fonts.Heading, Hue.Ink, Align.Center, "Name")
            .At(0, StageHeight + 26, Width, 56);
        var points = Kit.Sign(body, "Points", bolts: false).At(46, StageHeight + 84, Width - 92, 50);
        Kit.Icon(points, "regatta", shadow: true).Centred(46, 25, 38);
        view.description = Kit.Text(points, "", Fonts.Amount.At(28), Hue.SunLight, name: "Requirement")
            .Inside(72, 0, 24);

        view.instead = Kit.Piece(body, "Instead", static (c, r) =>
        {
            c.Round(r, 16, Hue.Paper200.A(.95f));
            c.Rim(r, 16, 1.6f, Hue.Paper300);
        }, 0, "instead").At(0, StageHeight + 148, Width, FallbackHeight).Node;
        view.fallbackPrize = EventRewardPicture.Build(view.instead, 14, 10, 68);
        view.fallbackPrizeDisclaimer = Kit.Text(view.instead, "", Fonts.Label, Hue.InkSoft, Align.Left, "Disclaimer")
            .At(96, 12, Width - 106, 24);
        view.fallbackPrizeName = Kit.Text(view.instead, "", Fonts.Heading, Hue.Ink, Align.Left, "Name")
            .At(96, 40, Width - 106, 30);
        return view.Node;
    }

    static void Tag(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 18, 3, 6, .4f);
        c.Round(r, 18, Hue.Paper0);
        c.Round(r.Inset(2.5f), 15.5f, Hue.Danger);
    }

    /// <param name="fallback">For those who come when the reward has run out.</param>
    public void Show(MissionReward? reward, MissionReward? fallback)
    {
        var (mission, stock) = (Model.Parameters.Mission, Model.Parameters.Stock);
        Look.Title = Text("LB_GLOBAL_MISSION_EVENT_PRIZE_TITLE");
        description.Text =
            CoinsExtensions.MoneyToString(Model.Parameters.MissionRequirement * EventMissionHelper.Whole);
        if (reward != null)
        {
            rewardPrize.Show(reward);
            rewardPrizeName.Text = EventMissionHelper.GetRewardName(reward, mission.rewardValue);
        }
        left.Active = instead.Active = mission.rewardInitialStockAmount > 0;
        rewardPrizeAmount.Text = EventMissionHelper.GetStock("LB_GLOBAL_MISSION_EVENT_PRIZE_DISCLAIMER_QUANTITY", stock,
            mission.rewardInitialStockAmount);
        fallbackPrizeDisclaimer.Text =
            Text("LB_GLOBAL_MISSION_EVENT_PRIZE_DISCLAIMER_" + (stock > 0 ? "AVAILABLE" : "UNAVAILABLE"));
        if (fallback != null)
        {
            fallbackPrize.Show(fallback);
            fallbackPrizeName.Text = EventMissionHelper.GetRewardName(fallback, mission.fallbackRewardValue);
        }
        if (!instead.Active) Look.Node.SizeDelta -= new System.Numerics.Vector2(0, FallbackHeight + 14);
    }

    [ViewSample("globalEvent/dialogs/prizeInfo")]
    static void Sample(Node node)
    {
        Show(node, new WindowRewardInfoParameters
        {
            Mission = new() { rewardValue = 17, rewardInitialStockAmount = 50, fallbackRewardValue = 25_000_000 },
            MissionRequirement = 1400,
            Stock = 12
        });
        node.Get<WindowRewardInfoView>()!.Show(EventSamples.Reward(MissionReward.Type.item),
            EventSamples.Reward(MissionReward.Type.coins));
    }
}
