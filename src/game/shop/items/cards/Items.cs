using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Daubers;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Shop.Data.Entities;

namespace Orb.Bingo.GameItemsShop;

public class DauberItem : Item<DauberItemView>
{
    readonly IDaubersManager _daubersManager;
    readonly IDauber? _dauber;

    public DauberItem(IBundle bundle, IItemsSubCategory subCategory, IDaubersManager daubersManager) : base(bundle, subCategory)
    {
        (_daubersManager, _dauber) = (daubersManager, daubersManager.GetDauber(CurrentShopItem?.ExternalItemId ?? 0));
        if (_dauber == null)
            OrbLog.LogError(LogType.GameItemShopDauber, "No dauber found in bundle {0} {1}", bundle.Id, CurrentShopItem?.ExternalItemId);
    }

    protected override IGameItemExt? GetItem() => _dauber?.DauberGameItem;
    protected override void ButtonSelect()
    {
        if (_dauber != null) _daubersManager.SetActiveDauber(_dauber.Id);
    }
    protected override void ShowPicture(DauberItemView view) => view.SetIconDauber(_dauber!.Id);

    protected override void Follow(bool on)
    {
        _daubersManager.OnActiveDauberChanged -= OnChange;
        if (on) _daubersManager.OnActiveDauberChanged += OnChange;
    }

    void OnChange(IDauber? from, IDauber to)
    {
        if (_dauber != null && (from?.Id == _dauber.Id || to.Id == _dauber.Id)) Init();
    }
}

public class CardSkinItem : Item<CardSkinItemView>
{
    readonly ICardSkinsManager _cardSkinsManager;
    readonly ICardSkinFactory _cardSkinFactory;
    readonly ICardSkin? _skin;

    public CardSkinItem(IBundle bundle, IItemsSubCategory subCategory, ICardSkinsManager cardSkinsManager, ICardSkinFactory cardSkinFactory)
        : base(bundle, subCategory)
    {
        (_cardSkinsManager, _cardSkinFactory, _skin) = (cardSkinsManager, cardSkinFactory,
            cardSkinsManager.GetCardSkin(CurrentShopItem?.ExternalItemId ?? 0));
        if (_skin == null)
            OrbLog.LogError(LogType.GameItemShopCardSkins, "No cardSkin found in bundle {0} {1}", bundle.Id,
                CurrentShopItem?.ExternalItemId);
    }

    protected override IGameItemExt? GetItem() => _skin?.CardSkinGameItem;
    protected override void ButtonSelect()
    {
        if (_skin != null) _cardSkinsManager.SetActiveCardSkin(_skin.Id);
    }

    protected override async void ShowPicture(CardSkinItemView view)
    {
        var preview = await _cardSkinFactory.GetCardSkinPreview(_skin!.Id, CardSkinPreviewSize.Small);
        // The view may show another skin by now.
        if (View == view) view.SetCardSkinIcon(_skin.Id, preview);
    }

    protected override void Follow(bool on)
    {
        if (on) _signalSubscriber.Subscribe<UpdateCardSkinSignal>(OnChange);
        else _signalSubscriber.Unsubscribe<UpdateCardSkinSignal>(OnChange);
    }

    void OnChange(UpdateCardSkinSignal signal)
    {
        if (_skin != null && (signal.FromCardSkin?.Id == _skin.Id || signal.ToCardSkin?.Id == _skin.Id)) Init();
    }
}

public class AvatarFrameItem : Item<AvatarFrameItemView>
{
    readonly IAvatarFrameManager _avatarFrameManager;
    readonly IAvatarFrame? _frame;

    public AvatarFrameItem(IBundle bundle, IItemsSubCategory subCategory, IAvatarFrameManager avatarFrameManager) : base(bundle,
        subCategory)
    {
        (_avatarFrameManager, _frame) = (avatarFrameManager, avatarFrameManager.GetAvatarFrame(CurrentShopItem?.ExternalItemId ?? 0));
        if (_frame == null)
            OrbLog.LogError(LogType.GameItemShopAvatarFrame, "No avatarFrame found in bundle {0} {1}", bundle.Id,
                CurrentShopItem?.ExternalItemId);
    }

    protected override IGameItemExt? GetItem() => _frame?.AvatarFrameGameItem;
    protected override void ButtonSelect()
    {
        if (_frame != null) _avatarFrameManager.SetActiveAvatarFrame(_frame.Id);
    }
    protected override void ShowPicture(AvatarFrameItemView view) => view.Show(_frame!.Id);

    protected override void Follow(bool on)
    {
        if (on) _signalSubscriber.Subscribe<UpdateAvatarFrameSignal>(OnChange);
        else _signalSubscriber.Unsubscribe<UpdateAvatarFrameSignal>(OnChange);
    }

    void OnChange(UpdateAvatarFrameSignal signal)
    {
        if (_frame != null && (signal.FromAvatarFrame?.Id == _frame.Id || signal.ToAvatarFrame?.Id == _frame.Id)) Init();
    }
}

public interface IDauberItemFactory : IItemFactory<DauberItem>;

public interface ICardSkinItemFactory : IItemFactory<CardSkinItem>;

public interface IAvatarFrameItemFactory : IItemFactory<AvatarFrameItem>;

public class DauberItemFactory(Container container) : IDauberItemFactory
{
    public DauberItem CreateItem(IBundle bundle, IItemsSubCategory subCategory) => container.Create<DauberItem>(bundle, subCategory);
}

public class CardSkinItemFactory(Container container) : ICardSkinItemFactory
{
    public CardSkinItem CreateItem(IBundle bundle, IItemsSubCategory subCategory) => container.Create<CardSkinItem>(bundle, subCategory);
}

public class AvatarFrameItemFactory(Container container) : IAvatarFrameItemFactory
{
    public AvatarFrameItem CreateItem(IBundle bundle, IItemsSubCategory subCategory)
        => container.Create<AvatarFrameItem>(bundle, subCategory);
}
