using Orb.Bingo.Collections;
using Orb.Bingo.Shop;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.GlobalEvent;
using Orb.Framework.Core.Signals;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Signals;
using ShopItem = Orb.Framework.Shop.Data.Entities.IItem;

namespace Orb.Bingo.GameItemsShop;

/// <summary>A bundle on the shelf.</summary>
public interface IItem : IDisposable
{
    Node? ViewHolderTransform { get; }
    IBundle Bundle { get; }
    void CreateItemHolder();
    void Show();
    void Hide();
    void Refresh();
}

public interface IItemFactory<out TItem> where TItem : IItem
{
    TItem CreateItem(IBundle bundle, IItemsSubCategory subCategory);
}

public abstract class Item<TView> : IItem where TView : ItemView
{
    ItemViewHolder? _viewHolder;
    Action? _fullCardClickEvent;
    readonly IItemsSubCategory SubCategory;
    [Inject] readonly IShopManagerBase ShopManager = null!;
    [Inject] readonly IGameItemsShopManager GameItemsShopManager = null!;
    [Inject] readonly ICollectionsManager CollectionManager = null!;
    [Inject] readonly IGlobalEventManager GlobalEventManager = null!;
    [Inject] readonly IItemViewFactory<TView> ItemViewFactory = null!;
    [Inject] readonly ShopItemModeManager _shopItemModeManager = null!;
    [Inject] readonly IShopModel _shopModel = null!;
    [Inject] readonly DetailedViewConfig _detailedViewConfig = null!;
    [Inject] protected readonly ISignalSubscriber _signalSubscriber = null!;

    protected Item(IBundle bundle, IItemsSubCategory subCategory)
    {
        (Bundle, SubCategory, CurrentShopItem) = (bundle, subCategory, bundle.Items.FirstOrDefault());
        if (CurrentShopItem == null) OrbLog.LogError(LogType.GameItemShop, "No shopItem found in bundle {0}", bundle.Id);
    }

    public IBundle Bundle { get; }
    public Node? ViewHolderTransform => _viewHolder?.Node.Live();

    /// <summary>What the card shows of the bundle.</summary>
    protected ShopItem? CurrentShopItem { get; }

    /// <summary>Only while the card is in sight.</summary>
    protected TView? View { get; private set; }

    public void CreateItemHolder() => _viewHolder = ItemViewFactory.CreateItemViewHolder(SubCategory.ItemsHolder);

    /// <summary>Null when nobody knows the item.</summary>
    protected abstract IGameItemExt? GetItem();

    /// <summary>Uses it from now on.</summary>
    protected abstract void ButtonSelect();
    protected abstract void ShowPicture(TView view);
    protected abstract void Follow(bool on);

    public void Show()
    {
        if (View != null || !_viewHolder.Exists()) return;
        View = ItemViewFactory.CreateItemView(_viewHolder.Node);
        Wire(View);
        _signalSubscriber.Subscribe<BuyCompleteSignal>(OnBuyComplete);
        Follow(true);
        Init();
    }

    public void Hide()
    {
        if (View is not { } view) return;
        Dispose();
        ItemViewFactory.RecycleItemView(view);
    }

    public virtual void Dispose()
    {
        if (View is not { } view) return;
        View = null;
        Unwire(view);
        _signalSubscriber.UnsubscribeAll(this);
        Follow(false);
    }

    public void Refresh()
    {
        if (View != null) Init();
    }

    protected virtual void Init()
    {
        if (View is not { } view || GetItem() is not { } item) return;
        var model = _shopItemModeManager.Describe(new ItemModel(), Bundle, item);
        view.ApplyModel(model);
        ShowPicture(view);
        if (GlobalEventManager is { Enabled: true, GlobalEventFactory: { } pictures })
        {
            if (model.ItemType == RibbonType.Booster)
                pictures.GetEventCurrencySprite(s =>
                {
                    if (View == view) view.SetBoosterIcon(s);
                });
            if (model.ItemType == RibbonType.Event)
                pictures.GetEventSprite(s =>
                {
                    if (View == view) view.SetEventIcon(s);
                }, inHeader: false);
        }
        _fullCardClickEvent = model.ItemMode switch
        {
            ShopItemMode.SELECT or ShopItemMode.SELECT_FOR_VIP or ShopItemMode.SELECT_FOR_SVIP or ShopItemMode.INVITE => ButtonSelect,
            ShopItemMode.BUY or ShopItemMode.BUY_FOR_VIP or ShopItemMode.BUY_FOR_SVIP => ButtonOpenDetailedView,
            ShopItemMode.CLAIM => ButtonClaim,
            ShopItemMode.LOCKED_BY_VIP or ShopItemMode.LOCKED_BY_SVIP => ButtonBuyVip,
            ShopItemMode.LOCKED_BY_COLLECTION => ButtonCollection,
            _ => null,
        };
    }

    void Wire(TView view)
    {
        view.OnBuyAction += OnBuy;
        view.OnDestroyAction += ItemViewFactory.ClearPool;
        view.OnVipAction += ButtonBuyVip;
        view.OnSelectAction += ButtonSelect;
        view.OnCollectionAction += ButtonCollection;
        view.OnClaimAction += ButtonClaim;
        view.OpenDetailedViewAction += OnCard;
    }

    void Unwire(TView view)
    {
        view.OnBuyAction -= OnBuy;
        view.OnDestroyAction -= ItemViewFactory.ClearPool;
        view.OnVipAction -= ButtonBuyVip;
        view.OnSelectAction -= ButtonSelect;
        view.OnCollectionAction -= ButtonCollection;
        view.OnClaimAction -= ButtonClaim;
        view.OpenDetailedViewAction -= OnCard;
    }

    void OnCard() => _fullCardClickEvent?.Invoke();

    void OnBuy(long playMoneyType)
    {
        if (_detailedViewConfig.DetailedViewEnabled) ButtonOpenDetailedView();
        else ButtonBuy(playMoneyType);
    }

    /// <summary>The card has one button for all currencies.</summary>
    void ButtonBuy(long playMoneyType)
        => GameItemsShopManager.BuyBundle(Bundle, Bundle.GetPriceValue(playMoneyType) < 0 ? Bundle.Currency() : playMoneyType);
    void ButtonClaim() => GameItemsShopManager.BuyBundle(Bundle);

    void ButtonOpenDetailedView()
    {
        if (_detailedViewConfig.DetailedViewEnabled) GameItemsShopManager.OpenDetailedView(Bundle);
        else ButtonBuy(Bundle.Currency());
    }

    void ButtonBuyVip() => ShopManager.ShowShop(ShopTab.Membership);
    void ButtonCollection()
    {
        if (GetItem() is { } item) CollectionManager.ShowCollectionInventory(-1, null, item.Data.id);
    }

    void OnBuyComplete(BuyCompleteSignal signal)
    {
        if (!_shopModel.TryGetEntity<IBundle>(signal.ProductId, out var bundle) || bundle!.Id != Bundle.Id) return;
        Init();
        if (signal.Success) BuyThisBundleComplete();
    }

    /// <summary>What was bought is used at once.</summary>
    protected virtual void BuyThisBundleComplete() => ButtonSelect();
}
