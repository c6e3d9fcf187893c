using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Collections;
using Orb.Bingo.Daubers;
using Orb.Bingo.Shop;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.GlobalEvent;
using Orb.Framework.Core.Signals;
using Orb.Framework.Purchasing.Core;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;

namespace Orb.Bingo.GameItemsShop;

public interface IDetailedItemBase
{
    IBundle? GetNextBundle();
    IBundle? GetPreviousBundle();
}

/// <summary>One kind of items, seen closely. It outlives the window that shows it.</summary>
public abstract class DetailedItemBase<TThing>(ShopCategoryManager categoryManager) : IDetailedItemBase, IDisposable where TThing : class
{
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly ShopItemModeManager _shopItemModeManager = null!;
    [Inject] readonly IPriceResolver _priceResolver = null!;
    [Inject] readonly IPurchaseService _purchaseService = null!;

    protected DetailedItemView? View { get; private set; }
    protected IBundle? CurrentBundle { get; private set; }
    protected TThing? Thing { get; private set; }

    public IBundle? GetNextBundle() => CurrentBundle == null ? null : categoryManager.GetNextBundle(CurrentBundle);
    public IBundle? GetPreviousBundle() => CurrentBundle == null ? null : categoryManager.GetPreviousBundle(CurrentBundle);

    /// <summary>The key of the kind's name.</summary>
    protected abstract string TypeLabel { get; }
    protected abstract IGameItemExt? GetItem(TThing thing);
    protected abstract void ButtonSelect();
    protected abstract void ShowPicture(DetailedItemView view, TThing thing);
    protected abstract void Follow(bool on);

    public void Init(IBundle bundle, TThing thing, DetailedItemView view)
    {
        (CurrentBundle, Thing) = (bundle, thing);
        if (View != view)
        {
            Dispose();
            View = view;
            view.OnVipAction += OpenMembership;
            view.OnSelectAction += ButtonSelect;
            view.OnCollectionAction += OpenCollection;
            Follow(true);
        }
        Refresh();
    }

    protected void Refresh()
    {
        if (!View.Exists() || Thing is not { } thing || CurrentBundle is not { } bundle || GetItem(thing) is not { } item) return;
        var (view, model) = (View, _shopItemModeManager.Describe(new DetailedItemModel(), bundle, item));
        (model.InfoLabel, model.BookletPriceBeforeSale) = (_shopItemModeManager.GetInfoLabel(bundle, item, TypeLabel),
            bundle.GetBookletOriginalPriceValue());
        if (_priceResolver.TryGetStoreProductId(bundle, out var product))
            model.MoneyPrice = _purchaseService.Products?.FirstOrDefault(p => p.Definition.Id == product)?.ProductMetadata
                ?.LocalizedPriceString ?? "";
        view.ApplyModel(model);
        ShowPicture(view, thing);
        if (_globalEventManager is not { Enabled: true, GlobalEventFactory: { } pictures }) return;
        pictures.GetEventCurrencySprite(s =>
        {
            if (View == view) view.SetBoosterIcon(s);
        });
        pictures.GetEventSprite(s =>
        {
            if (View == view) view.SetEventIcon(s);
        }, inHeader: false);
    }

    void OpenMembership() => _shopManager.ShowShop(ShopTab.Membership);
    void OpenCollection()
    {
        if (Thing is { } thing && GetItem(thing) is { } item) _collectionsManager.ShowCollectionInventory(-1, null, item.Data.id);
    }

    /// <summary>Another kind is shown, or the window has closed.</summary>
    public void Dispose()
    {
        if (View is not { } view) return;
        view.OnVipAction -= OpenMembership;
        view.OnSelectAction -= ButtonSelect;
        view.OnCollectionAction -= OpenCollection;
        Follow(false);
        View = null;
    }
}

public class DetailedItemDauber(DaubersShopCategoryManager categoryManager, IDaubersManager daubersManager)
    : DetailedItemBase<IDauber>(categoryManager)
{
    protected override string TypeLabel => "LB_INV_DETAILED_VIEW_DAUBER_SHOP";
    protected override IGameItemExt? GetItem(IDauber thing) => thing.DauberGameItem;
    protected override void ButtonSelect() => daubersManager.SetActiveDauber(Thing!.Id);
    protected override void ShowPicture(DetailedItemView view, IDauber thing) => view.Tile.ShowDauber(thing.Id);

    protected override void Follow(bool on)
    {
        daubersManager.OnActiveDauberChanged -= OnChange;
        if (on) daubersManager.OnActiveDauberChanged += OnChange;
    }

    void OnChange(IDauber? from, IDauber to) => Refresh();
}

public class DetailedItemCardSkin(
    CardSkinsShopCategoryManager categoryManager,
    ICardSkinsManager cardSkinsManager,
    ICardSkinFactory cardSkinFactory,
    ISignalSubscriber signalSubscriber) : DetailedItemBase<ICardSkin>(categoryManager)
{
    protected override string TypeLabel => "LB_INV_DETAILED_VIEW_CARD_SKIN";
    protected override IGameItemExt? GetItem(ICardSkin thing) => thing.CardSkinGameItem;
    protected override void ButtonSelect() => cardSkinsManager.SetActiveCardSkin(Thing!.Id);

    protected override async void ShowPicture(DetailedItemView view, ICardSkin thing)
    {
        var preview = await cardSkinFactory.GetCardSkinPreview(thing.Id, CardSkinPreviewSize.Big);
        if (View == view && Thing == thing && view.Exists()) view.Tile.ShowSkin(thing.Id, preview);
    }

    protected override void Follow(bool on)
    {
        if (on) signalSubscriber.Subscribe<UpdateCardSkinSignal>(OnChange);
        else signalSubscriber.Unsubscribe<UpdateCardSkinSignal>(OnChange);
    }

    void OnChange(UpdateCardSkinSignal signal) => Refresh();
}

public class DetailedItemAvatarFrame(
    AvatarFramesShopCategoryManager categoryManager,
    IAvatarFrameManager avatarFrameManager,
    ISignalSubscriber signalSubscriber) : DetailedItemBase<IAvatarFrame>(categoryManager)
{
    protected override string TypeLabel => "LB_INV_DETAILED_VIEW_AVATAR_FRAME";
    protected override IGameItemExt? GetItem(IAvatarFrame thing) => thing.AvatarFrameGameItem;
    protected override void ButtonSelect() => avatarFrameManager.SetActiveAvatarFrame(Thing!.Id);
    protected override void ShowPicture(DetailedItemView view, IAvatarFrame thing)
        => view.Tile.ShowFrame(view.Avatar, thing.Id);

    protected override void Follow(bool on)
    {
        if (on) signalSubscriber.Subscribe<UpdateAvatarFrameSignal>(OnChange);
        else signalSubscriber.Unsubscribe<UpdateAvatarFrameSignal>(OnChange);
    }

    void OnChange(UpdateAvatarFrameSignal signal) => Refresh();
}
