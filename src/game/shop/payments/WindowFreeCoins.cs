using System.Globalization;
using Orb.Bingo.Window.Reward;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop;

/// <summary>In whole coins.</summary>
public class WindowFreeCoinsParameters : IWindowParameters
{
    public int Value { get; set; }
}

public class WindowFreeCoinsModel : ParameterizedWindowModel<WindowFreeCoinsParameters>;

/// <summary>What a watched video has brought.</summary>
[WindowLayer(WindowLayer.Notification)]
public class WindowFreeCoinsController : RewardClaimWindowController<WindowFreeCoinsView, WindowFreeCoinsModel>;

public class WindowFreeCoinsView : RewardClaimWindowView<WindowFreeCoinsModel>
{
    [ViewTemplate("PaymentDialog/FreeCoinsView")]
    static Node Build()
    {
        var view = BuildReward<WindowFreeCoinsView>();
        Kit.Art(view.Stage, "telescope", shadow: true).At(72, 16, 200, 192);
        view.AddConfetti();
        return view.Node;
    }

    protected override void OnApplyModel(WindowFreeCoinsModel model) => Tell(Text("LB_FREE_COINS_DIALOG_TITLE"),
        Text("LB_FREE_COINS_SUB_TITLE"),
        Text("LB_FREE_COINS_TEXT",
            new KeyValuePair("coins", model.Parameters.Value.ToString(CultureInfo.InvariantCulture))),
        Text("LB_FREE_COINS_BTN"));

    [ViewSample("PaymentDialog/FreeCoinsView")]
    static void Sample(Node node) => Show(node, new WindowFreeCoinsParameters { Value = 150 });
}
