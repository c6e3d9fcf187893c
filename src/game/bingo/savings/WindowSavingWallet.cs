using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Savings.Mobile;

public class WindowSavingWalletModel : WindowModel
{
    public long TotalBalance { get; set; }
    public long PlayBalance { get; set; }
    public long SavingBalance => TotalBalance - PlayBalance;
}

/// <summary>Parts the player's coins into those for the cards and those that he keeps.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowSavingWalletController : WindowController<WindowSavingWalletView, WindowSavingWalletModel>
{
    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly ISavingsManager _savingsManager = null!;

    protected override void OnPrepareModel(WindowSavingWalletModel model)
    {
        model.PlayBalance = Math.Max(0, _currentUserCoinsManager.GetCoins());
        model.TotalBalance = model.PlayBalance + _savingsManager.SavingBalance;
    }

    protected override void OnApplyView(WindowSavingWalletView view)
    {
        view.SliderValueChanged += OnSliderValueChanged;
        view.Confirmed += OnConfirmed;
    }

    void OnSliderValueChanged(long playBalance)
    {
        Model.PlayBalance = Math.Min(playBalance, Model.TotalBalance);
        View!.ShowAmounts();
    }

    void OnConfirmed()
    {
        _savingsManager.SetPlayBalance(Model.PlayBalance);
        Close();
    }
}

public class WindowSavingWalletView : WindowView<WindowSavingWalletModel>
{
    const float _MIN_PLAYBALANCE_PERCENTAGE = .1f, Width = 454;

    Slider slider = null!;
    Label inGame = null!, savings = null!;
    Caption total = null!;

    /// <summary>With the coins that remain to play with.</summary>
    public event Action<long>? SliderValueChanged;
    public event Action? Confirmed;

    [ViewTemplate("Profile/SavingWalletView")]
    static Node Build()
    {
        var view = Build<WindowSavingWalletView>("", Width + 48, 344);
        var body = view.Look.Content;
        view.inGame = Kit.Purse(body, "coins", aside: false, out var inGameTitle, "InGame");
        view.savings = Kit.Purse(body, "savings", aside: true, out var savingsTitle, "Savings");
        view.savings.Node.Parent!.At(Width - 221, 0, 221, 92);
        inGameTitle.Localize("LB_SAVINGS_IN_PLAY");
        savingsTitle.Localize("LB_SAVINGS_COINS");
        view.slider = Kit.Parting(body, _MIN_PLAYBALANCE_PERCENTAGE, view.OnMoved).At(0, 110, Width, 34);
        Kit.Text(body, "", Fonts.Strong, Hue.InkSoft, Align.Right, "Total").At(0, 158, Width / 2 - 30, 28).Localize("LB_TOTAL_COINS");
        view.total = Kit.Caption(body, "coin", "", Fonts.Heading, Hue.Ink, Align.Left, 28).At(Width / 2 - 18, 158, Width / 2, 28);
        Kit.Button(body, "", ButtonHue.Green, () => view.Confirmed?.Invoke(), size: 23, name: "Confirm").At(Width / 2 - 130, 206, 260, 56)
            .Caption().Localize("LB_CONFIRM");
        return view.Node;
    }

    protected override void OnApplyModel(WindowSavingWalletModel model)
    {
        Look.Title = Text("LB_SAVINGS");
        slider.SetWithoutEvent(model.TotalBalance == 0 ? 1 : (float)((double)model.PlayBalance / model.TotalBalance));
        ShowAmounts();
    }

    /// <summary>At its end the knob leaves nothing aside, however large the number.</summary>
    void OnMoved(float share) => SliderValueChanged?.Invoke(share >= 1 ? Model.TotalBalance : (long)((double)share * Model.TotalBalance));

    public void ShowAmounts()
    {
        inGame.Text = CoinsExtensions.MoneyToString(Model.PlayBalance);
        savings.Text = CoinsExtensions.MoneyToString(Model.SavingBalance);
        total.Text = CoinsExtensions.MoneyToString(Model.TotalBalance);
    }

    [ViewSample("Profile/SavingWalletView")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowSavingWalletView>()!;
        (view.Model.TotalBalance, view.Model.PlayBalance) = (546_500_000, 382_500_000);
        view.OnApplyModel(view.Model);
    }
}
