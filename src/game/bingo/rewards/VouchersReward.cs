using Orb.Bingo.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Window.Reward;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Vouchers.Reward;

public enum LogType { Vouchers = 0 }

public class VouchersRewardManager(ISignalSubscriber signals, IWindowManager windows, IRoomsManager<IBingoRoom> _roomsManager)
    : RewardWindowManager<VouchersRewardClaimedSignal, VoucherRewardWindowController>(signals, windows)
{
    protected override IWindowParameters Describe(VouchersRewardClaimedSignal claimed) => new VouchersRewardWindowParameters
    {
        JoinPrice = claimed.JoinPrice, VoucherCountText = claimed.VoucherText,
        ShowUseNow = claimed.JoinPrice != _roomsManager.GetCurrentRoom()?.JoinPrice,
    };
}

public class VouchersRewardWindowParameters : RewardClaimWindowParameters
{
    /// <summary>Of the card that it pays.</summary>
    public long JoinPrice { get; set; }

    /// <summary>What the player is told; empty for one voucher that he has earned in a round.</summary>
    public string VoucherCountText { get; set; } = "";
}

public class VouchersRewardWindowModel : ParameterizedWindowModel<VouchersRewardWindowParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class VoucherRewardWindowController : RewardClaimWindowController<VouchersRewardWindowView, VouchersRewardWindowModel>
{
    [Inject] readonly IBingoRoomsFilterManager _roomsFilterManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    protected override void OnApplyView(VouchersRewardWindowView view)
    {
        base.OnApplyView(view);
        OrbLog.Log(LogType.Vouchers, LogLevel.Debug, "Show VouchersReward {0}", Model.Parameters.JoinPrice);
    }

    protected override void OnGreenButton()
    {
        if (Model.Parameters.ShowUseNow)
            _roomsFilterManager.Play(_signalSender, _gameManager.DaubingMode.Value, Model.Parameters.JoinPrice);
        Close();
    }
}

public class VouchersRewardWindowView : RewardClaimWindowView<VouchersRewardWindowModel>
{
    VoucherLook voucher = null!;

    [ViewTemplate("VoucherRewardWindow")]
    static Node Build()
    {
        var view = BuildReward<VouchersRewardWindowView>();
        view.voucher = Kit.Voucher(view.Stage, turn: -7).At(52, 36, 240, 140);
        view.AddConfetti();
        return view.Node;
    }

    protected override void OnApplyModel(VouchersRewardWindowModel model)
    {
        var (it, amount) = (model.Parameters, CoinsExtensions.MoneyToString(model.Parameters.JoinPrice));
        voucher.Text = amount;
        var (title, subtitle, reward) = it.VoucherCountText == ""
            ? ("LB_REWARD", Text("LB_SHARE_VAUCHER_SUBTITLE"), Text("LB_FREE_CARD_EARNED").Replace("%", amount))
            : ("LB_CONGRATULATIONS", "", it.VoucherCountText);
        Tell(Text(title), subtitle, reward, Text(it.ShowUseNow ? "LB_PLAY_NOW" : "LB_THANKS"), it.ShowUseNow ? Text("LB_CONTINUE") : "");
    }

    [ViewSample("VoucherRewardWindow")]
    static void Sample(Node node) => Show(node, new VouchersRewardWindowParameters { JoinPrice = 1_000_000, ShowUseNow = true });
}

public class VouchersRewardInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VouchersRewardManager>();
        Container.BindWindow<VoucherRewardWindowController>("VoucherRewardWindow");
    }
}
