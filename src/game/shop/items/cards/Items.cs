using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Daubers;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Shop.Data.Entities;

namespace Orb.Bingo.GameItemsShop;

public class DauberItem : Item<DauberItemView>
{
    readonly IDaubersManager _daubersManager;
    readonly IDauber? dauber;

    public DauberItem(IBundle bundle, IItemsSubCategory subCategory, IDaubersManager daubersManager) : base(bundle, subCategory)
    {
        (_daubersManager, dauber) = (daubersManager, daubersManager.GetDauber(CurrentShopItem?.ExternalItemId ?? 0));
        if (dauber == null)
            OrbLog.LogError(LogType.GameItemShopDauber, "No dauber found in bundle {0} {1}", bundle.Id, CurrentShopItem?.ExternalItemId);
    }

    protected override IGameItemExt? GetItem() => dauber?.DauberGameItem;
    protected override void ButtonSelect()
    {
        if (dauber != null) _daubersManager.SetActiveDauber(dauber.Id);
    }
    protected override void ShowPicture(DauberItemView view) => view.SetIconDauber(dauber!.Id);

    protected override void Follow(bool on)
    {
        _daubersManager.OnActiveDauberChanged -= OnChange;
        if (on) _daubersManager.OnActiveDauberChanged += OnChange;
    }

    void OnChange(IDauber? from, IDauber to)
    {
        if (dauber != null && (from?.Id == dauber.Id || to.Id == dauber.Id)) Init();
    }
}

public class CardSkinItem : Item<CardSkinItemView>
{
    readonly ICardSkinsManager _cardSkinsManager;
    readonly ICardSkinFactory _cardSkinFactory;
    readonly ICardSkin? skin;

    public CardSkinItem(IBundle bundle, IItemsSubCategory subCategory, ICardSkinsManager cardSkinsManager, ICardSkinFactory cardSkinFactory)
        : base(bundle, subCategory)
    {
        (_cardSkinsManager, _cardSkinFactory, skin) = (cardSkinsManager, cardSkinFactory,
            cardSkinsManager.GetCardSkin(CurrentShopItem?.ExternalItemId ?? 0));
        if (skin == null)
            OrbLog.LogError(LogType.GameItemShopCardSkins, "No cardSkin found in bundle {0} {1}", bundle.Id,
                CurrentShopItem?.ExternalItemId);
    }

    protected override IGameItemExt? GetItem() => skin?.CardSkinGameItem;
    protected override void ButtonSelect()
    {
        if (skin != null) _cardSkinsManager.SetActiveCardSkin(skin.Id);
    }

    protected override async void ShowPicture(CardSkinItemView view)
    {
        var preview = await _cardSkinFactory.GetCardSkinPreview(skin!.Id, CardSkinPreviewSize.Small);
        // The view may show another skin by now.
        if (View == view) view.SetCardSkinIcon(skin.Id, preview);
    }

    protected override void Follow(bool on)
    {
        if (on) _signalSubscriber.Subscribe<UpdateCardSkinSignal>(OnChange);
        else _signalSubscriber.Unsubscribe<UpdateCardSkinSignal>(OnChange);
    }

    void OnChange(UpdateCardSkinSignal signal)
    {
        if (skin != null && (signal.FromCardSkin?.Id == skin.Id || signal.ToCardSkin?.Id == skin.Id)) Init();
    }
}

public class AvatarFrameItem : Item<AvatarFrameItemView>
{
    readonly IAvatarFrameManager _avatarFrameManager;
    readonly IAvatarFrame? frame;

    public AvatarFrameItem(IBundle bundle, IItemsSubCategory subCategory, IAvatarFrameManager avatarFrameManager) : base(bundle,
        subCategory)
    {
        (_avatarFrameManager, frame) = (avatarFrameManager, avatarFrameManager.GetAvatarFrame(CurrentShopItem?.ExternalItemId ?? 0));
        if (frame == null)
            OrbLog.LogError(LogType.GameItemShopAvatarFrame, "No avatarFrame found in bundle {0} {1}", bundle.Id,
                CurrentShopItem?.ExternalItemId);
    }

    protected override IGameItemExt? GetItem() => frame?.AvatarFrameGameItem;
    protected override void ButtonSelect()
    {
        if (frame != null) _avatarFrameManager.SetActiveAvatarFrame(frame.Id);
    }
    protected override void ShowPicture(AvatarFrameItemView view) => view.Show(frame!.Id);

    protected override void Follow(bool on)
    {
        if (on) _signalSubscriber.Subscribe<UpdateAvatarFrameSignal>(OnChange);
        else _signalSubscriber.Unsubscribe<UpdateAvatarFrameSignal>(OnChange);
    }

    void OnChange(UpdateAvatarFrameSignal signal)
    {
        if (frame != null && (signal.FromAvatarFrame?.Id == frame.Id || signal.ToAvatarFrame?.Id == frame.Id)) Init();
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
