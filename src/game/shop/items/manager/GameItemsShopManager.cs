using Orb.Bingo.AvatarFrame;
using Orb.Bingo.AvatarFrame.Reward;
using Orb.Bingo.Booklets;
using Orb.Bingo.CardSkin;
using Orb.Bingo.CardSkin.Reward;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Daubers;
using Orb.Bingo.Daubers.Reward;
using Orb.Bingo.GameItems;
using Orb.Common.Room;
using Orb.Bingo.Shop;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Inventory;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Data.Entities.Types;
using Orb.Framework.Shop.IAP;
using Orb.Framework.Shop.Messages;
using Orb.Framework.Shop.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.GameItemsShop;

/// <summary>The shop of daubers, card skins and avatar frames: opens it, and buys in it.</summary>
public class GameItemsShopManager : IGameItemsShopManager, IDisposable
{
    const int Wide = 300, OnSale = 8, ForVip = 1, ForSVip = 2;

    readonly IGameItemsManager _gameItemsManager;
    readonly IDaubersManager _daubersManager;
    readonly ICardSkinsManager _cardSkinsManager;
    readonly IAvatarFrameManager _avatarFrameManager;
    readonly IWindowManager _windowManager;
    readonly ISignalSubscriber _signalSubscriber;
    readonly ISignalSender _signalSender;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IShopService _shopService;
    readonly IShopModel _shopModel;
    readonly GameItemsShopConfig _gameItemsShopConfig;
    readonly DetailedViewConfig _detailedConfig;
    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ICurrentUserBookletsManager _currentUserBookletsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly IBookletsManager _bookletsManager = null!;
    [Inject] readonly DaubersShopCategoryManager _daubersShopCategoryManager = null!;
    [Inject] readonly CardSkinsShopCategoryManager _cardSkinsShopCategoryManager = null!;
    [Inject] readonly AvatarFramesShopCategoryManager _avatarFramesShopCategoryManager = null!;

    WindowGameItemsShopController? _gameItemsShopController;
    WindowDetailedController? _detailedViewController;

    /// <summary>Bundles that were ordered, and whose outcome is still to come.</summary>
    readonly List<long> _purchasingBundles = [];

    public GameItemsShopManager(IGameItemsManager gameItemsManager, IDaubersManager daubersManager, ICardSkinsManager cardSkinsManager,
        IAvatarFrameManager avatarFrameManager, IWindowManager windowManager,
        ISignalSubscriber signalSubscriber, ISignalSender signalSender, IMessageSubscriber messageSubscriber, IShopService shopService,
        IShopModel shopModel, GameItemsShopConfig gameItemsShopConfig, DetailedViewConfig detailedConfig)
    {
        _gameItemsManager = gameItemsManager;
        _daubersManager = daubersManager;
        _cardSkinsManager = cardSkinsManager;
        _avatarFrameManager = avatarFrameManager;
        _windowManager = windowManager;
        _signalSubscriber = signalSubscriber;
        _signalSender = signalSender;
        _messageSubscriber = messageSubscriber;
        _shopService = shopService;
        _shopModel = shopModel;
        (_gameItemsShopConfig, _detailedConfig) = (gameItemsShopConfig, detailedConfig);
        _daubersManager.ShowDaubersEvent += ShowDaubers;
        _signalSubscriber.Subscribe<ShowUnlockDialogSignal>(TryShowUnlockDialog);
        _signalSubscriber.Subscribe<BuyCompleteSignal>(BuyCompleteHandler);
        _messageSubscriber.Subscribe<GameShopProductsSync>(ForgetOrders);
    }

    public void Dispose()
    {
        _daubersManager.ShowDaubersEvent -= ShowDaubers;
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
    }

    /// <summary>A new connection: what was bought on the old one is in the inventory by now, and no other answer will come.</summary>
    void ForgetOrders(GameShopProductsSync m) => _purchasingBundles.Clear();

    // ---- opening

    bool IsLockEnable => _gameItemsShopConfig.UnlockLevel > 1;
    public bool IsLockedByLevel => _currentUserExperienceManager.GetLevelExperienceData().Level < _gameItemsShopConfig.UnlockLevel;
    bool SkinsLocked => IsLockedByLevel || _daubersManager.IsLockedByLevel;

    void ShowDaubers() => ShowShopDauber(null);
    public void ShowShopDauber(int? id) => Show(IsLockedByLevel, new(ItemsCategoryType.Dauber) { DauberId = id }, id,
        _daubersShopCategoryManager.GetBundleByDauberId);
    public void ShowShopDaubersCategory(int? id) => Show(IsLockedByLevel, new(ItemsCategoryType.Dauber) { DauberCategoryId = id });
    public void ShowShopCardSkin(int? id) => Show(SkinsLocked, new(ItemsCategoryType.CardSkin) { CardSkinId = id }, id,
        _cardSkinsShopCategoryManager.GetBundleByCardSkinId);
    public void ShowCardSkinsShopCategory(int? id) => Show(SkinsLocked, new(ItemsCategoryType.CardSkin) { CardSkinCategoryId = id });
    public void ShowShopAvatarFrame(int? id) => Show(_daubersManager.IsLockedByLevel,
        new(ItemsCategoryType.AvatarFrame) { AvatarFrameId = id }, id, _avatarFramesShopCategoryManager.GetBundleByAvatarFrameId);
    public void ShowShopAvatarFramesCategory(int? id) => Show(_daubersManager.IsLockedByLevel,
        new(ItemsCategoryType.AvatarFrame) { AvatarFrameCategoryId = id });

    void Show(bool locked, WindowGameItemsShopParameters parameters, int? item = null, Func<int, IBundle?>? find = null)
    {
        if (locked)
        {
            ShowLockedDialog();
            return;
        }
        if (_windowManager.GetActiveWindow()?.Controller is WindowGameItemsShopController open) open.Close();
        _gameItemsShopController = _windowManager.Open<WindowGameItemsShopController>(parameters, enableBlocker: false);
        if (item != null && _detailedConfig.DetailedViewEnabled && find!(item.Value) is { } bundle) OpenDetailedView(bundle);
    }

    public void DeferredOpenShop(IWindowParameters? parameters = null) =>
        _windowManager.DeferredOpen<WindowGameItemsShopController>(
            info => _gameItemsShopController = info.Controller as WindowGameItemsShopController, parameters: parameters);

    public void OpenDetailedView(IBundle bundle)
    {
        if (!_detailedConfig.DetailedViewEnabled) return;
        // Several things at once have no close view.
        if (!bundle.IsSingleItem()) BuyBundle(bundle, bundle.Currency());
        else if (_detailedViewController is { IsOpen: true } open) open.SetBundle(bundle);
        // The shelves beside it stay lit: another item can be taken from them.
        else
            _detailedViewController =
                _windowManager.Open<WindowDetailedController>(new WindowDetailedParameters { Bundle = bundle }, enableBlocker: false);
    }

    void CloseDetailedView()
    {
        if (_detailedViewController is { IsOpen: true } open) open.Close();
    }

    static string Strong(string text) => $"<b>{text}</b>";

    void ShowLockedDialog() => _windowManager.DeferredOpen<WindowFeatureUnlockDialogController>(
        parameters: new WindowFeatureUnlockParameters
        {
            Title = Text("LB_INVENTORY_TITLE"), ButtonConfirmText = Text("LB_OK"), IsUnlock = false,
            Info = Text("LB_FEATURE_UNLOCKED_AT", new KeyValuePair("level", Strong($"{_gameItemsShopConfig.UnlockLevel}")),
                    new KeyValuePair("feature", Strong(Text("LB_THE_INVENTORY"))))
                .Replace(Text("LB_LEVEL_TEXT"), Strong(Text("LB_LEVEL_TEXT"))),
        });

    /// <summary>Each later level reminds of the shop.</summary>
    void TryShowUnlockDialog(ShowUnlockDialogSignal signal)
    {
        if (!IsLockEnable || _currentUserExperienceManager.GetLastClaimedLevel() < _gameItemsShopConfig.UnlockLevel) return;
        _windowManager.DeferredOpen<WindowFeatureUnlockPopupController>(parameters: new WindowFeatureUnlockParameters
        {
            Title = Text("LB_FEATURE_UNLOCKED"), Info = Text("LB_INVENTORY_UNLOCKED_INFO"), ButtonConfirmText = Text("LB_FEATURE_SHOW"),
            OnConfirm = ShowDaubers,
        });
    }

    public bool HasSaleBanners => _daubersManager.Daubers.Any(d => d.DauberGameItem?.Data.accountRequirement is { } r && (r & OnSale) != 0
        && ((r & ForVip) == 0 || Is(Flags.Vip | Flags.SVip)) && ((r & ForSVip) == 0 || Is(Flags.SVip | Flags.Admin)));

    bool Is(Flags any) => (_currentUserMembershipManager.CurrentUserMembership & any) != 0;

    // ---- buying

    public void BuyBundle(IBundle bundle) => BuyBundle(bundle, PlayMoneyType.Coins);

    public void BuyBundle(IBundle bundle, long playMoneyType)
    {
        var (amount, booklets) = (bundle.GetPriceValue(playMoneyType), playMoneyType == PlayMoneyType.Booklet);
        if (amount < 0)
        {
            if (bundle.HasRealMoneyPrice()) BuyForMoney(bundle);
            return;
        }
        if (booklets && _currentUserBookletsManager.GetBooklets() < amount)
        {
            ShowNotEnoughBooklets();
            return;
        }
        if (playMoneyType == PlayMoneyType.Coins && _currentUserCoinsManager.GetCoins() < amount)
        {
            // First, for it would take along what lies on it.
            CloseDetailedView();
            _shopManager.ShowShopOutOfMoney(null, null);
            return;
        }
        if (amount == 0)
        {
            Order(bundle, playMoneyType);
            return;
        }

        var pending = _purchasingBundles.Contains(bundle.Id);
        var name = new KeyValuePair("item_name", Text(bundle.NameKey ?? ""));
        Notice.Open(null,
            booklets
                ? Text(amount == 1 ? "LB_WANT_TO_BUY_WITH_BOOKLET" : "LB_WANT_TO_BUY_WITH_BOOKLETS", name,
                    new KeyValuePair("booklets", $"{amount}"))
                : Text("LB_WANT_TO_BUY_WITH_COINS", name, new KeyValuePair("coins", CoinsExtensions.MoneyToString(amount))), Wide,
            Notice.Button(pending ? "LB_BUY_NOW" : "LB_BUY", () => Order(bundle, playMoneyType),
                pending ? ConfirmationButtonColor.Gray : ConfirmationButtonColor.Green),
            Notice.Button("LB_CANCEL", null, ConfirmationButtonColor.Blue));
    }

    /// <summary>The player has agreed. Until the outcome is known, the same isn't ordered again.</summary>
    void Order(IBundle bundle, long playMoneyType)
    {
        if (!_purchasingBundles.Contains(bundle.Id) && bundle.GetPrice(playMoneyType) is { } price && !IsBundleOwned(bundle))
        {
            _purchasingBundles.Add(bundle.Id);
            _shopService.Buy(bundle, price, 0, null, DeliveryType.direct);
            if (bundle.GetPriceValue(playMoneyType) is > 0 and var amount)
            {
                var spent = _signalSender.GetSignal<CoinsSpentSignal>();
                (spent.Price, spent.ContentType) = (amount, "bundle");
                _signalSender.Send(spent);
            }
        }
        CloseDetailedView();
    }

    /// <summary>The store asks the player itself.</summary>
    void BuyForMoney(IBundle bundle)
    {
        CloseDetailedView();
        if (_purchasingBundles.Contains(bundle.Id) || IsBundleOwned(bundle)) return;
        _purchasingBundles.Add(bundle.Id);
        _shopService.Buy(bundle, 0, null, DeliveryType.direct);
    }

    /// <summary>Nothing in it would be new.</summary>
    bool IsBundleOwned(IBundle bundle) => bundle.Items.Where(i => i.Type == MerchandiseType.GameItem)
        .All(i => !IsKnown(i.ExternalItemId) || _gameItemsManager.IsItemOwned((int)i.ExternalItemId));
    bool IsKnown(long id) => _daubersManager.GetDauber(id) != null || _avatarFrameManager.GetAvatarFrame(id) != null
        || _cardSkinsManager.GetCardSkin(id) != null;

    void ShowNotEnoughBooklets() => Notice.Open(null,
        Text("LB_INVENTORY_NOT_ENOUGH", new KeyValuePair("currency_name", Text("LB_BOOKLETS"))), Wide,
        Notice.Button("LB_INVENTORY_VIEW_BOOKLETS", () =>
        {
            CloseDetailedView();
            if (_gameItemsShopController is { IsOpen: true } shop) shop.Close();
            _bookletsManager.OpenBookletPopUp();
        }),
        Notice.Button("LB_CANCEL", null, ConfirmationButtonColor.Blue));

    void BuyCompleteHandler(BuyCompleteSignal signal)
    {
        var ordered = _purchasingBundles.Remove(signal.ProductId);
        if (signal.ErrorInfo is { ErrorCode: not 0 } error)
        {
            var text = string.Format("Error purchasing bundle {0}. ErrorCode: {1}. ErrorMessage: {2}", signal.ProductId, error.ErrorCode,
                error.ErrorMessage);
            // What the game buys by itself is no matter for the player.
            if (ordered) Notice.Open(null, text, 260, Notice.Ok());
            else OrbLog.LogWarning(LogType.GameItemShop, text);
            return;
        }
        if (!signal.Success || !_shopModel.TryGetEntity<IBundle>(signal.ProductId, out var bundle)) return;
        foreach (var item in bundle!.Items.Where(i => i.Type == MerchandiseType.GameItem)) Congratulate(item.ExternalItemId);
    }

    void Congratulate(long id)
    {
        if (_daubersManager.GetDauber(id) is { } dauber) Send<DauberRewardClaimedSignal>(s => s.Dauber = dauber);
        else if (_avatarFrameManager.GetAvatarFrame(id) is { } frame) Send<AvatarFrameRewardClaimedSignal>(s => s.AvatarFrame = frame);
        else if (_cardSkinsManager.GetCardSkin(id) is { } skin) Send<CardSkinRewardClaimedSignal>(s => s.CardSkin = skin);
    }

    void Send<T>(Action<T> fill) where T : Framework.Core.Signals.Domain.ISignal
    {
        var signal = _signalSender.GetSignal<T>();
        fill(signal);
        _signalSender.Send(signal);
    }
}
