using System.Globalization;
using Orb.Bingo.Booklets;
using Orb.Bingo.Window.Reward;
using Orb.Common.Chat.Command;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Stamps.Reward;

public class StampsRewardClaimedSignal : RewardClaimedSignal
{
    public long StampsCount { get; set; }
    public override void Clear() => StampsCount = 0;
}

public class StampsRewardManager(ISignalSubscriber signals, IWindowManager windows)
    : RewardWindowManager<StampsRewardClaimedSignal, StampsRewardClaimWindowController>(signals, windows)
{
    protected override IWindowParameters Describe(StampsRewardClaimedSignal claimed)
        => new StampsRewardClaimWindowParameters { StampsCount = claimed.StampsCount };
}

public class StampsRewardClaimWindowParameters : RewardClaimWindowParameters
{
    public long StampsCount { get; set; }
}

public class StampsRewardClaimWindowModel : ParameterizedWindowModel<StampsRewardClaimWindowParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class StampsRewardClaimWindowController : RewardClaimWindowController<StampsRewardClaimWindowView, StampsRewardClaimWindowModel>
{
    [Inject] readonly IBookletsManager _bookletsManager = null!;

    protected override void OnGreenButton()
    {
        Close();
        if (Model.Parameters.ShowUseNow) _bookletsManager.OpenBookletPopUp();
    }
}

public class StampsRewardClaimWindowView : RewardClaimWindowView<StampsRewardClaimWindowModel>
{
    [ViewTemplate("StampsRewardClaimWindow")]
    static Node Build()
    {
        var view = BuildReward<StampsRewardClaimWindowView>();
        for (var i = 0; i < 3; i++)
        {
            var stamp = Kit.Icon(view.Stage, "stamp", shadow: true).Centred(86 + i * 86, i == 1 ? 92 : 124, i == 1 ? 132 : 98);
            stamp.Node.Rotation = (1 - i) * 12;
        }
        view.AddConfetti();
        return view.Node;
    }

    protected override void OnApplyModel(StampsRewardClaimWindowModel model) => Tell(model.Parameters, "LB_STAMPS_REWARD_CLAIMED_TITLE",
        "LB_STAMPS_REWARD_CLAIMED_SUBTITLE",
        model.Parameters.StampsCount.ToString(CultureInfo.InvariantCulture) + " " + Text("LB_STAMPS_REWARD_CLAIMED_STAMPS"),
        "LB_STAMPS_REWARD_CLAIMED_USE_NOW_BUTTON");

    [ViewSample("StampsRewardClaimWindow")]
    static void Sample(Node node) => Show(node, new StampsRewardClaimWindowParameters { StampsCount = 25, ShowUseNow = true });
}

public class ChatCommandOpenStampsRewardClaim(IWindowManager _windowManager)
    : ChatCommand(["osrc", "openStampsRewardClaim"], ["/osrc {stampsCount}", "/openStampsRewardClaim {stampsCount}"],
        "Opens stamps reward claim.", Flags.Admin | Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (words is not [{ Length: > 0 } word]) ReplyWithUsages();
        else if (!int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out var count))
            ReplyWithUsages("Could not parse stampsCount as int");
        else _windowManager.Open<StampsRewardClaimWindowController>(new StampsRewardClaimWindowParameters { StampsCount = count });
    }
}

public class StampsRewardInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<StampsRewardManager>();
        Container.BindWindow<StampsRewardClaimWindowController>("StampsRewardClaimWindow");
    }
}

public class StampsChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandOpenStampsRewardClaim>().Lazy();
}
