using Orb.Bingo.FreeCards;
using Orb.Bingo.Vouchers;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

public class WindowAddCardsParameters : IWindowParameters
{
    public DaubingMode DaubingMode { get; set; }

    /// <summary>Buys this many cards.</summary>
    public Action<int>? BuyCards { get; set; }
}

public class WindowAddCardsModel : ParameterizedWindowModel<WindowAddCardsParameters>;

/// <summary>How many more cards should it be, and what do they cost? Whoever opens it buys them.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowAddCardsController : WindowController<WindowAddCardsView, WindowAddCardsModel>
{
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IFreeCardsManager _freeCardsManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    int _selectedCardsCountToBuy;

    protected override void OnApplyView(WindowAddCardsView view)
    {
        view.OnBuy += BuyCards;
        view.OnSelect += Select;
        view.SetChoices(Math.Max(1, _gameManager.CardsLeftToBuy));
        Select(1);
    }

    void Select(int count)
    {
        _selectedCardsCountToBuy = count;
        var vouchers = _vouchersManager.GetNumOfVouchers(Model.Parameters.DaubingMode, _gameManager.BingoCardPrice.Value);
        View!.SetTotalPrice(_gameManager.GetTotalPrice(vouchers, _freeCardsManager.GetNumOfFreeCards(), count));
    }

    void BuyCards()
    {
        Model.Parameters.BuyCards?.Invoke(_selectedCardsCountToBuy);
        Close();
    }
}

public class WindowAddCardsView : WindowView<WindowAddCardsModel>
{
    DropDown count = null!;
    Caption totalPrice = null!;

    public event Action? OnBuy;
    public event Action<int>? OnSelect;

    [ViewTemplate("game/AddCards/DialogAddCards")]
    static Node Build()
    {
        var view = Build<WindowAddCardsView>("", 400, 300);
        var body = view.Look.Content;
        Kit.Text(body, "", Fonts.Strong, Hue.Ink, Align.Left).At(0, 8, 190, 42).Localize("LB_ADD_CARDS");
        view.count = Kit.DropDown(body, ["+1"], changed: chosen => view.OnSelect?.Invoke(chosen + 1)).At(212, 8, 140, 42);
        Kit.Text(body, "", Fonts.Strong, Hue.Ink, Align.Left).At(0, 68, 190, 42).Localize("LB_TOTAL_COST");
        view.totalPrice = Kit.Caption(body, "coin", "", Fonts.Amount, Hue.Ink, Align.Right, 34).At(172, 68, 180, 42);
        Kit.Button(body, "", ButtonHue.Green, () => view.OnBuy?.Invoke(), name: "Buy").At(66, 138, 220, 56).Caption().Localize("LB_ADD");
        return view.Node;
    }

    protected override void OnApplyModel(WindowAddCardsModel model)
        => Look.Title = Text("LB_BUY_CARDS");

    public void SetChoices(int most)
    {
        count.Options = [.. Enumerable.Range(1, most).Select(i => new DropDownOption($"+{i}"))];
        count.SetWithoutEvent(0);
    }

    public void SetTotalPrice(string price) => totalPrice.Text = price;

    [ViewSample("game/AddCards/DialogAddCards")]
    static void Sample(Node node)
    {
        Show(node, new WindowAddCardsParameters());
        var view = node.Get<WindowAddCardsView>()!;
        view.SetChoices(6);
        view.SetTotalPrice("300");
    }
}
