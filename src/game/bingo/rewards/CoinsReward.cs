using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Window.Reward;
using Orb.Common.Chat.Command;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Coins.Reward;

public class CoinsRewardClaimedSignal : RewardClaimedSignal
{
    /// <summary>In whole coins.</summary>
    public long CoinsCount { get; set; }
    public override void Clear() => CoinsCount = 0;
}

public class CoinsRewardWindowManager(ISignalSubscriber signals, IWindowManager windows)
    : RewardWindowManager<CoinsRewardClaimedSignal, CoinsRewardClaimWindowController>(signals, windows)
{
    protected override IWindowParameters Describe(CoinsRewardClaimedSignal claimed)
        => new CoinsRewardClaimWindowParameters { CoinsCount = claimed.CoinsCount };
}

public class CoinsRewardClaimWindowParameters : RewardClaimWindowParameters
{
    public long CoinsCount { get; set; }
}

public class CoinsRewardClaimWindowModel : ParameterizedWindowModel<CoinsRewardClaimWindowParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class CoinsRewardClaimWindowController : RewardClaimWindowController<CoinsRewardClaimWindowView, CoinsRewardClaimWindowModel>
{
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;

    protected override void OnGreenButton()
    {
        Close();
        if (Model.Parameters.ShowUseNow) _gameItemsShopManager.DeferredOpenShop();
    }
}

public class CoinsRewardClaimWindowView : RewardClaimWindowView<CoinsRewardClaimWindowModel>
{
    Caption coins = null!;

    [ViewTemplate("CoinsRewardClaimWindow")]
    static Node Build()
    {
        var view = BuildReward<CoinsRewardClaimWindowView>();
        Kit.Art(view.Stage, "coins-4", shadow: true).At(72, 12, 200, 160);
        view.coins = Kit.Caption(Kit.Sign(view.Stage, "Amount", bolts: false).At(36, 154, 272, 56), "coin", "", Fonts.Amount.At(34),
            Hue.SunLight, iconSize: 40).Inside(12, 0, 12);
        view.AddConfetti();
        return view.Node;
    }

    protected override void OnApplyModel(CoinsRewardClaimWindowModel model)
    {
        Tell(Text("LB_CONGRATULATIONS"), Text("LB_COINS_REWARD_CLAIMED_SUBTITLE"), "", Text("LB_THANKS"));
        coins.Text = model.Parameters.CoinsCount.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }

    [ViewSample("CoinsRewardClaimWindow")]
    static void Sample(Node node) => Show(node, new CoinsRewardClaimWindowParameters { CoinsCount = 2500 });
}

public class ChatCommandOpenCoinsRewardClaim(ISignalSender _signalSender)
    : ChatCommand(["ocrc", "openCoinsRewardClaim"], ["/ocrc", "/openCoinsRewardClaim"], "Opens Collections Reward Coins Window.",
        Flags.Employee)
{
    protected override void Run(string[] words)
    {
        var signal = _signalSender.GetSignal<CoinsRewardClaimedSignal>();
        signal.CoinsCount = 1_233_534_325;
        _signalSender.Send(signal);
    }
}

public class CoinsRewardInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CoinsRewardWindowManager>();
        Container.BindWindow<CoinsRewardClaimWindowController>("CoinsRewardClaimWindow");
    }
}

public class CoinsChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandOpenCoinsRewardClaim>().Lazy();
}
