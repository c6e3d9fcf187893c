using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Common.Game;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.BuyCards;

public class BuyCardWindowConfig : Config
{
    [Config(Name = "ENABLE_BUY_CARD_DIALOG")]
    public bool EnableBuyCardWindow { get; set; } = true;
}

public class BuyCardWindowParameters : IWindowParameters
{
    public Action? OnAccept { get; set; }

    /// <summary>How many cards have to be paid for, and the price of one.</summary>
    public int PayCard { get; set; }
    public long Price { get; set; }
}

public class BuyCardWindowModel : ParameterizedWindowModel<BuyCardWindowParameters>
{
    public long Payment => Parameters.Price * Parameters.PayCard;
}

/// <summary>Asks on large screens whether the player really wants the cards.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class BuyCardWindowController : WindowController<BuyCardWindowView, BuyCardWindowModel>
{
    const double TimeToThink = 60;

    Tween? _trackerEvent;

    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly GameUserConfig _gameUserConfig = null!;
    [Inject] readonly IBuyCardsManager _buyCardsManager = null!;
    [Inject] readonly ISignalSubscriber _signals = null!;

    protected override void OnApplyView(BuyCardWindowView view)
    {
        view.SetBalance(_currentUserCoinsManager.GetCoins(), Model.Payment);
        // Whoever thinks for so long knows what buying is.
        if (!_gameUserConfig.FirstCardBoughtAlready.Value) _trackerEvent = Tween.Call(TimeToThink, Decided);
        view.OnClickAcceptButton += OnAccept;
        view.OnClickCancelButton += OnCancel;
        _signals.Subscribe<StateChangeSignal>(OnStateChange);
    }

    protected override void OnCloseView(BuyCardWindowView view)
    {
        _trackerEvent?.Kill();
        _signals.UnsubscribeAll(this);
    }

    /// <summary>Once the balls fall, there is nothing left to ask.</summary>
    void OnStateChange(StateChangeSignal _)
    {
        if (!_buyCardsManager.OnSale) Close();
    }

    void Decided() => _gameUserConfig.FirstCardBoughtAlready.Value = true;

    void OnAccept()
    {
        _trackerEvent?.Kill();
        Model.Parameters.OnAccept?.Invoke();
        Close();
    }

    void OnCancel()
    {
        Decided();
        Close();
    }
}

public class BuyCardWindowView : WindowView<BuyCardWindowModel>
{
    const float Width = 392;

    Label _infoLabel = null!, _joinPriceLabel = null!;
    Caption _balanceOldValue = null!, _joinPriceValue = null!, _balanceNewValue = null!;
    Button _acceptButton = null!;

    public event Action? OnClickAcceptButton, OnClickCancelButton;

    [ViewTemplate("dialogs/buyCards/dialog_buy_cards")]
    static Node Build()
    {
        var view = Build<BuyCardWindowView>("", Width + 48, 376, close: false);
        var body = view.Look.Content;
        view._infoLabel = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Info").At(0, 0, Width, 48);
        view._infoLabel.Upright = Upright.Middle;
        (_, view._balanceOldValue) = Row("LB_CURRENT_BALANCE");
        (view._joinPriceLabel, view._joinPriceValue) = Row("");
        (_, view._balanceNewValue) = Row("LB_NEW_BALANCE");
        view._acceptButton = Kit.Button(body, "", ButtonHue.Green, () => view.OnClickAcceptButton?.Invoke(), name: "Accept")
            .At(0, 224, 190, 56);
        view._acceptButton.Caption().Localize("LB_BUY_CARDS_ACCEPT");
        var cancel = Kit.Button(body, "", ButtonHue.Red, () => view.OnClickCancelButton?.Invoke(), name: "Cancel").At(202, 224, 190, 56);
        cancel.Caption().Localize("LB_CANCEL");
        cancel.Node.Add<EscapeKey>();
        return view.Node;

        (Label Name, Caption Value) Row(string key)
        {
            var index = body.Children.Count - 1;
            var row = Kit.Row(body, index, 46).At(0, 58 + index * 51, Width, 46).Node;
            var name = Kit.Text(row, "", Fonts.Strong, Hue.InkSoft, Align.Left, "Name").Inside(14, 0, 180);
            if (key != "") name.Localize(key);
            return (name, Kit.Caption(row, "coin", "", Fonts.Heading, Hue.Ink, Align.Right, 28, name: "Value").Inside(Width - 180, 0, 14));
        }
    }

    protected override void OnApplyModel(BuyCardWindowModel model)
    {
        var cards = model.Parameters.PayCard.ToString();
        Look.Title = Text("LB_BUYING_CARDS");
        _infoLabel.Text = Text("LB_BUY_CARDS_DIALOG_INFO", [new("cards", cards)]);
        _joinPriceLabel.Text = Text("LB_TRANSACTION_DIALOG_JOIN_PRICE", [new("cards", cards)]);
    }

    public void SetBalance(long userCoinsBalance, long payment)
    {
        (_balanceOldValue.Text, _joinPriceValue.Text, _balanceNewValue.Text) =
            (CoinsExtensions.MoneyToString(userCoinsBalance), CoinsExtensions.MoneyToString(payment),
                CoinsExtensions.MoneyToString(userCoinsBalance - payment));
        _acceptButton.Interactable = userCoinsBalance >= payment;
        _balanceNewValue.Ink = userCoinsBalance >= payment ? Hue.Ink : Hue.Danger;
    }

    [ViewSample("dialogs/buyCards/dialog_buy_cards")]
    static void Sample(Node node)
    {
        Show(node, new BuyCardWindowParameters { PayCard = 3, Price = 1_000_000 });
        node.Get<BuyCardWindowView>()!.SetBalance(482_500_000, 3_000_000);
    }
}
