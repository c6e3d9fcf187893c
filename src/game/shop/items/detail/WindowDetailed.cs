using Orb.Bingo.Booklets;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Shop;
using Orb.Framework.Core.Signals;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.GameItemsShop;

public class WindowDetailedParameters : IWindowParameters
{
    public IBundle? Bundle { get; set; }
}

public class WindowDetailedModel : ParameterizedWindowModel<WindowDetailedParameters>;

/// <summary>One item of the shop seen closely, beside the shelves. Arrows lead to its neighbours.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowDetailedController : WindowController<WindowDetailedView, WindowDetailedModel>
{
    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly ICurrentUserBookletsManager _currentUserBookletsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IBookletsManager _bookletsManager = null!;
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly DaubersShopCategoryManager _daubersShopCategoryManager = null!;
    [Inject] readonly CardSkinsShopCategoryManager _cardSkinsShopCategoryManager = null!;
    [Inject] readonly AvatarFramesShopCategoryManager _avatarFramesShopCategoryManager = null!;
    [Inject] readonly DetailedItemDauber _detailedItemDauber = null!;
    [Inject] readonly DetailedItemCardSkin _detailedItemCardSkin = null!;
    [Inject] readonly DetailedItemAvatarFrame _detailedItemAvatarFrame = null!;
    [Inject] readonly DetailedViewConfig _detailedViewConfig = null!;

    IDetailedItemBase? _currentItem;

    /// <summary>What is on the screen, and so what is bought.</summary>
    IBundle? _shown;

    protected override void OnApplyView(WindowDetailedView view)
    {
        view.Item.OnBuyAction += BuyCurrentBundle;
        view.Item.OnClaimAction += ClaimCurrentBundle;
        view.OnLeftClick += ShowPreviousItem;
        view.OnRightClick += ShowNextItem;
        view.OnClickBookletsButton += OpenBooklets;
        view.OnClickCoinsButton += OpenCoins;
        _currentUserCoinsManager.CoinsAmountChanged += UpdateCoinsBalance;
        _currentUserBookletsManager.BookletsAmountChanged += UpdateBookletsBalance;
        _membershipManager.CurrentUserMembershipChanged += OnMembership;
        SetBundle(Model.Parameters.Bundle);
        UpdateCoinsBalance(_currentUserCoinsManager.GetCoins());
        UpdateBookletsBalance(_currentUserBookletsManager.GetBooklets());
        view.EnableCoinsButton(_detailedViewConfig.EnableCoinsButton);
        view.EnableBookletsButton(_detailedViewConfig.EnableBookletsButton);
    }

    protected override void OnCloseView(WindowDetailedView view)
    {
        _detailedItemDauber.Dispose();
        _detailedItemCardSkin.Dispose();
        _detailedItemAvatarFrame.Dispose();
        _currentUserCoinsManager.CoinsAmountChanged -= UpdateCoinsBalance;
        _currentUserBookletsManager.BookletsAmountChanged -= UpdateBookletsBalance;
        _membershipManager.CurrentUserMembershipChanged -= OnMembership;
        Tell(null);
    }

    public void SetBundle(IBundle? bundle)
    {
        if (bundle == null || !bundle.IsSingleItem() || View is not { } view) return;
        Model.Parameters.Bundle = bundle;
        var item = bundle.Items.Single();
        var before = _currentItem;
        if (_daubersShopCategoryManager.GetDauberByItem(item) is { } dauber) Show(_detailedItemDauber, dauber);
        else if (_cardSkinsShopCategoryManager.GetCardSkinByItem(item) is { } skin) Show(_detailedItemCardSkin, skin);
        else if (_avatarFramesShopCategoryManager.GetAvatarFrameByItem(item) is { } frame) Show(_detailedItemAvatarFrame, frame);

        void Show<T>(DetailedItemBase<T> kind, T thing) where T : class
        {
            if (before != kind) (before as IDisposable)?.Dispose();
            (_currentItem, _shown) = (kind, bundle);
            kind.Init(bundle, thing, view.Item);
            view.Title = view.Item.Title;
            Tell(bundle);
        }
    }

    void Tell(IBundle? bundle)
    {
        var signal = _signalSender.GetSignal<DetailedViewSignal>();
        signal.Bundle = bundle;
        _signalSender.Send(signal);
    }

    /// <summary>What was for members only may be for sale now.</summary>
    void OnMembership(Flags membership) => SetBundle(_shown);

    void ShowNextItem() => SetBundle(_currentItem?.GetNextBundle());
    void ShowPreviousItem() => SetBundle(_currentItem?.GetPreviousBundle());
    void BuyCurrentBundle(long playMoneyType)
    {
        if (_shown != null) _gameItemsShopManager.BuyBundle(_shown, playMoneyType);
    }
    void ClaimCurrentBundle()
    {
        if (_shown != null) _gameItemsShopManager.BuyBundle(_shown);
    }

    void OpenCoins() => _shopManager.ShowShop(ShopTab.Coins);

    void OpenBooklets()
    {
        Close();
        _bookletsManager.OpenBookletPopUp();
    }

    void UpdateCoinsBalance(long balance) => View?.SetCoinsBalance(CoinsExtensions.MoneyToString(balance));
    void UpdateBookletsBalance(long balance) => View?.SetBookletsBalance(Math.Max(0, balance));
}

public class WindowDetailedView : WindowView<WindowDetailedModel>
{
    Button coins = null!, booklets = null!;

    public event Action? OnRightClick, OnLeftClick, OnClickCoinsButton, OnClickBookletsButton;

    public DetailedItemView Item { get; private set; } = null!;
    public string Title { set => Look.Title = value; }

    [ViewTemplate("WindowDetailedView")]
    static Node Build()
    {
        var view = Build<WindowDetailedView>("", 376, 634);
        view.Look.Node.Place(944, 104, 376, 634);
        var body = view.Look.Content;
        view.coins = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OnClickCoinsButton?.Invoke(), "coin", name: "Coins")
            .At(0, 0, 196, 46);
        view.booklets = Kit.Button(body, "", ButtonHue.DarkBlue, () => view.OnClickBookletsButton?.Invoke(), "booklet", name: "Booklets")
            .At(210, 0, 118, 46);
        view.Item = DetailedItemView.Build(body);
        view.Item.Node.Place(0, 62, 328, 482);
        Kit.IconButton(body, "back", ButtonHue.Orange, () => view.OnLeftClick?.Invoke(), round: true, name: "Previous").Centred(4, 201, 44);
        Kit.IconButton(body, "next", ButtonHue.Orange, () => view.OnRightClick?.Invoke(), round: true, name: "Next").Centred(324, 201, 44);
        return view.Node;
    }

    public void EnableCoinsButton(bool on) => coins.Node.Active = on;
    public void EnableBookletsButton(bool on) => booklets.Node.Active = on;
    public void SetCoinsBalance(string balance) => coins.Caption().Text = balance;
    public void SetBookletsBalance(long balance) => booklets.Caption().Text = $"{balance}";

    [ViewSample("WindowDetailedView")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowDetailedView>()!;
        view.Title = "Aurora";
        view.SetCoinsBalance("48,250");
        view.SetBookletsBalance(7);
        view.Item.ApplyModel(new()
        {
            ItemMode = ShopItemMode.BUY_FOR_VIP, ItemType = RibbonType.Vip, CoinsPrice = 5_000_000, CoinsPriceBeforeSale = 6_250_000,
            BookletPrice = 2,
            InfoLabel = Text("LB_INV_DETAILED_VIEW_VIP_ACCESS_ITEM",
                new KeyValuePair("gameitemtype", Text("LB_INV_DETAILED_VIEW_DAUBER_SHOP"))),
        });
        view.Item.Tile.ShowDauber(20);
    }
}
