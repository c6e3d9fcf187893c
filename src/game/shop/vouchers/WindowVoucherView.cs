using Orb.Bingo.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Vouchers;

public class WindowVoucherView : WindowView<WindowVoucherModel>
{
    public const string Folder = "dialogs/vouchersInventory/";
    const float Width = 500, Height = 500;

    Node rows = null!, buyGroup = null!;
    Label none = null!;
    ScrollView scroll = null!;

    [ViewTemplate(Folder + "WindowVouchersView")]
    static Node Build()
    {
        var view = Build<WindowVoucherView>("", Width, Height);
        var body = view.Look.Content;
        view.scroll = Kit.Scroll(body, 8);
        view.rows = view.scroll.Content!;
        view.none = Kit.Paragraph(body, "", Fonts.Strong, Hue.InkSoft, Align.Center, "None").At(30, 120, Width - 108, 60);
        view.buyGroup = Kit.Group(body, "Buy");
        Kit.Button(view.buyGroup, "", ButtonHue.Orange, () => view.OnBuy?.Invoke(), "ticket", 22).Caption().Localize("LB_BINGOCARDS_BUY");
        view.buyGroup.Dock(.5f, 0, 0, 0, 300, 56);
        return view.Node;
    }

    public Action? OnBuy { get; set; }

    /// <summary>Wants to play for cards of this price.</summary>
    public Action<long>? OnPlay { get; set; }

    protected override void OnApplyModel(WindowVoucherModel model)
    {
        Look.Title = Text("LB_BINGOCARDS_TITLE");
        none.Text = Text("LB_BINGOCARDS_NONE");
        if (model.Parameters is { } at) Look.Node.AnchoredPosition = at.Position;
        buyGroup.Active = Env.GetBoolean("ENABLE_BINGOCARD_DEPOSIT_BUTTON");
        scroll.Inside(bottom: buyGroup.Active ? 68 : 0);
    }

    public void UpdateVouchers(IReadOnlyList<WindowVoucherModel.VoucherCard> cards)
    {
        foreach (var row in rows.Children.ToArray()) row.Destroy();
        none.Node.Active = cards.Count == 0;
        foreach (var card in cards)
        {
            var item = DialogVouchersInventoryItem.Create(rows);
            item.Init(card, price => OnPlay?.Invoke(price));
        }
    }

    [ViewSample(Folder + "WindowVouchersView")]
    static void Sample(Node node)
    {
        Show(node, new WindowVoucherParameters());
        var view = node.Get<WindowVoucherView>()!;
        foreach (var (amount, price) in new[] { (3, 1000L), (12, 100L), (1, 50L) })
        {
            var item = DialogVouchersInventoryItem.Create(view.rows);
            item.Show(new("stake_all", amount, price * 10_000), locked: price == 1000, leads: true);
        }
        view.none.Node.Active = false;
    }
}

/// <summary>The vouchers for one price.</summary>
public class DialogVouchersInventoryItem : Component
{
    Button _playButton = null!;
    VoucherLook _stakeText = null!;
    Label _amountText = null!;
    CanvasGroup _canvasGroup = null!;

    [ViewTemplate(WindowVoucherView.Folder + "DialogVouchersInventoryItem")]
    static Node Build()
    {
        var node = new Node("Vouchers") { SizeDelta = new(430, 84) };
        var item = node.Add<DialogVouchersInventoryItem>();
        node.Add<LayoutItem>().PreferredHeight = 84;
        Kit.Row(node, 0).Inside();
        var content = Kit.Group(node, "Content");
        item._canvasGroup = content.Add<CanvasGroup>();
        item._stakeText = Kit.Voucher(content).At(14, 8, 122, 68);
        item._amountText = Kit.Text(content, "", Fonts.Amount, Hue.Ink, Align.Left, "Amount").At(154, 0, 100, 84);
        item._playButton = Kit.Button(node, "", ButtonHue.Green, name: "Play");
        item._playButton.Node.Dock(1, .5f, -14, 0, 164, 50);
        return node;
    }

    public static DialogVouchersInventoryItem Create(Node parent)
        => Env.GetPrefab<DialogVouchersInventoryItem>(WindowVoucherView.Folder + "DialogVouchersInventoryItem", parent)!;

    public void Init(WindowVoucherModel.VoucherCard card, Action<long> play)
    {
        var filter = Features.Service<IBingoRoomsFilterManager>();
        var room = filter.GetRecommendedRoom(DaubingMode.None, null, [card.Price]);
        // Rooms to which the player may not go yet are never recommended; the button tells why.
        var locked = room != null
            ? !filter.GetFilter<BingoFilterByCanEnter>().Validate(room)
            : filter.FilterForcedAndHidden()?.Exists(r => r.JoinPrice == card.Price) == true;
        if (room != null || locked) _playButton.Clicked += () => play(card.Price);
        Show(card, locked, leads: room != null || locked);
    }

    /// <param name="leads">There are rooms for them, open or not.</param>
    internal void Show(WindowVoucherModel.VoucherCard card, bool locked, bool leads)
    {
        (_stakeText.Text, _amountText.Text) = (CoinsExtensions.MoneyToString(card.Price), "x " + card.Amount);
        _playButton.SetText(Text(locked ? "LB_LOCKED" : "LB_BINGOCARDS_PLAY"));
        _playButton.Caption().Icon = locked ? "lock" : "";
        _playButton.Node.Get<ButtonLook>()!.Colour = locked ? ButtonHue.Gray : ButtonHue.Green;
        _playButton.Interactable = leads;
        _canvasGroup.Alpha = leads && !locked ? 1 : .4f;
    }

    [ViewSample(WindowVoucherView.Folder + "DialogVouchersInventoryItem")]
    static void Sample(Node node)
        => node.Get<DialogVouchersInventoryItem>()!.Show(new("stake_all", 12, 1_000_000), locked: false, leads: true);
}
