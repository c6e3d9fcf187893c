using Orb.Bingo.Coins;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game.Card;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;

namespace Orb.Bingo.BuyCards;

/// <summary>One offer: this many cards at once.</summary>
public class BuyCardItemView : RectTransformPanel
{
    PileLook _look = null!;
    int _count, _maxCards, _allFree;
    FreeBuyCardView? _freeBuyCard;

    [Inject(Optional = true)] readonly ISignalSender? _signalSender = null;

    public Button BuyButton => _look.Buy;

    [ViewTemplate("BuyCardItem")]
    static Node Build() => Build(wide: false);

    [ViewTemplate("BuyCardItem/NinetyBall/0")]
    static Node BuildNinetyBall() => Build(wide: true);

    static Node Build(bool wide)
    {
        var node = new Node("Cards").Stretch();
        var item = node.Add<BuyCardItemView>();
        item._look = Kit.Pile(node);
        item._look.Wide = wide;
        item._look.Buy.Clicked += item.BuyCards;
        return node;
    }

    /// <param name="maxCards">That the player can have, with the free ones.</param>
    public void Init(int count, int maxCards, int freeCards)
    {
        (_count, _maxCards, _allFree) = (count, maxCards, freeCards);
        (Node.Name, BuyButton.Node.Name) = ("Cards" + count, "Buy" + count);
        SetAmount(count);
    }

    public void SetAmount(int count) => _look.Text = count + "X";
    public void SetBackground(int index) => _look.Tone = Math.Min(index, 5);

    /// <summary>The button tells what the purchase will cost, or that it costs nothing.</summary>
    public void UpdateWithVouchers(int vouchers, int price)
    {
        var cost = CardsPrice.Of(_count, _maxCards, _allFree, vouchers, price);
        (_look.Price, _look.Icon) = cost.Coins > 0
            ? (CoinsExtensions.MoneyToString(cost.Coins), "coin")
            : (Text("LB_PLAY"), cost.Vouchers > 0 ? "ticket" : "");
    }

    /// <summary>Tells of the free cards that come with this offer.</summary>
    public void SetFreeCardsAmount(int freeCards, int maxCardsPlayerCanHave)
    {
        _look.Pictured = (_count, freeCards);
        if (freeCards < 1)
        {
            _freeBuyCard?.Hide();
            return;
        }
        _freeBuyCard ??= Templates.Build("Assets/FreeBuyCard", Node)!.Get<FreeBuyCardView>()!;
        _freeBuyCard.SetText($"{maxCardsPlayerCanHave - freeCards}+{freeCards} {Text("LB_FREE")}".ToUpperInvariant());
        _freeBuyCard.Show();
    }

    public void BuyCards()
    {
        if (_signalSender == null) return;
        var signal = _signalSender.GetSignal<BuyCardsSignal>();
        signal.CardsCount = _count;
        _signalSender.Send(signal);
    }

    [ViewSample("BuyCardItem")]
    static void Sample(Node view) => Sample(view, "BuyCardItem");

    [ViewSample("BuyCardItem/NinetyBall/0")]
    static void NinetyBall(Node view) => Sample(view, "BuyCardItem/NinetyBall/0");

    static void Sample(Node view, string template)
    {
        for (var i = 0; i < 6; i++)
        {
            var item = i == 0 ? view.Get<BuyCardItemView>()! : Templates.Build(template, view.Parent!)!.Get<BuyCardItemView>()!;
            item.Node.At(20 + i % 3 * 307, 20 + i / 3 * 253, 287, 233);
            item.Init(i + 1, 6, 2);
            item.SetBackground(i);
            item.SetFreeCardsAmount(i > 4 ? 2 : 0, 6);
            item.UpdateWithVouchers(0, 1_000_000);
        }
    }
}
