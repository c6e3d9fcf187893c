using Orb.Bingo.CurrentUser.Stamps;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Messages;
using Orb.Framework.Shop.Signals;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.Booklets;

public enum LogType { Booklets = 0 }

public class BookletsConfig : Config
{
    [Config(Name = "ENABLE_BOOKLETS_INVENTORY")] public bool Enable { get; set; } = true;

    /// <summary>Whoever comes for the first time is told what booklets are.</summary>
    [Config(Name = "ENABLE_BOOKLETS_INVENTORY_WELCOME_DIALOG")] public bool EnableWelcomeWindow { get; set; } = true;
}

public class BookletUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_BOOKLET_WELCOME_DIALOG_WAS_SHOWN", false, false)]
    public ReactiveProperty<bool> BookletWasShownAlready { get; } = new();
}

/// <summary>Turns stamps into booklets, which the game sells for them: as soon as there are enough, one is bought.</summary>
public class BookletsManager : IBookletsManager
{
    const int _BOOKLET_ITEM_SUBCATEGORY_TYPE = 10205;

    readonly ISignalSubscriber _signalSubscriber;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IShopService _shopService;
    readonly IShopModel _shopModel;
    readonly ICurrentUserStampsManager _stampsManager;
    readonly IWindowManager _windowManager;
    readonly BookletsConfig _config;
    readonly BookletUserConfig _userConfig;
    readonly IDisposable _initialized;
    IBundle? _bookletBundle;
    bool _shopInitialized, _buying;

    public BookletsManager(ISignalSubscriber signalSubscriber, IMessageSubscriber messageSubscriber, IShopService shopService,
        IShopModel shopModel,
        ICurrentUserStampsManager stampsManager, IWindowManager windowManager, BookletsConfig config, BookletUserConfig userConfig)
    {
        _signalSubscriber = signalSubscriber;
        _messageSubscriber = messageSubscriber;
        _shopService = shopService;
        _shopModel = shopModel;
        _stampsManager = stampsManager;
        _windowManager = windowManager;
        _config = config;
        _userConfig = userConfig;
        _signalSubscriber.Subscribe<ShopUpdatedSignal>(OnShopUpdated);
        _signalSubscriber.Subscribe<BuyCompleteSignal>(OnBought);
        _messageSubscriber.Subscribe<GameShopProductsSync>(OnNewCatalogue);
        _stampsManager.CurrentUserStampsAmountChanged += Convert;
        _initialized = _shopService.Initialized.Where(ready => ready || _shopInitialized).Subscribe(_ =>
        {
            _shopInitialized = true;
            ReadBundle();
        });
    }

    public event Action<long>? BookletPriceChanged;

    public long BookletPrice { get; private set; }

    public void Dispose()
    {
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
        _stampsManager.CurrentUserStampsAmountChanged -= Convert;
        _initialized.Dispose();
    }

    public void OpenBookletPopUp() => Open(welcome: () => _windowManager.Open<WindowBookletWelcomeController>(),
        inventory: () => _windowManager.Open<WindowBookletsInventoryController>());
    public void DeferredOpenBookletPopup() => Open(welcome: () => _windowManager.DeferredOpen<WindowBookletWelcomeController>(),
        inventory: () => _windowManager.DeferredOpen<WindowBookletsInventoryController>());

    void Open(Action welcome, Action inventory)
    {
        if (!_config.Enable) return;
        if (_userConfig.BookletWasShownAlready.Value || !_config.EnableWelcomeWindow)
        {
            inventory();
            return;
        }
        welcome();
        _userConfig.BookletWasShownAlready.Value = true;
    }

    // ---- the price

    void OnShopUpdated(ShopUpdatedSignal signal) => ReadBundle();

    void ReadBundle()
    {
        _bookletBundle = _shopModel.RootCategories.SelectMany(c => c.Subcategories).SelectMany(c => c.Subcategories)
            .FirstOrDefault(c => c.Type == _BOOKLET_ITEM_SUBCATEGORY_TYPE)?.Bundles.FirstOrDefault();
        var price = PriceOf(_bookletBundle);
        if (price == BookletPrice) return;
        BookletPrice = price;
        BookletPriceChanged?.Invoke(price);
        Convert(_stampsManager.GetCurrentUserStamps());
    }

    static long PriceOf(IBundle? bundle)
    {
        if (bundle == null) return 0;
        if (bundle.Prices.FirstOrDefault() is not { } price)
            OrbLog.LogError(LogType.Booklets, "No booklet bundle price was found, converting stamps is impossible!");
        else if (price.Items.FirstOrDefault() is not { } item)
            OrbLog.LogError(LogType.Booklets, "Cost of booklet is 0, something is set up wrong!");
        else return item.Amount;
        return 0;
    }

    // ---- buying

    /// <summary>One at a time: until the answer has come, the stamps may still be those that pay for it.</summary>
    void Convert(long stamps)
    {
        if (!_shopInitialized || _buying) return;
        if (_bookletBundle == null) OrbLog.LogError(LogType.Booklets, "No booklet bundle was found, converting stamps is impossible!");
        else if (BookletPrice == 0) OrbLog.LogError(LogType.Booklets, "Cost of booklet was not found, converting stamps is impossible!");
        else if (stamps >= BookletPrice)
        {
            _buying = true;
            _shopService.Buy(_bookletBundle, BookletPrice, null, DeliveryType.direct);
        }
    }

    void OnBought(BuyCompleteSignal signal)
    {
        if (!_buying || signal.ProductId != _bookletBundle?.Id) return;
        _buying = false;
        if (signal.Success) Convert(_stampsManager.GetCurrentUserStamps());
        else OrbLog.LogWarning(LogType.Booklets, "No booklet for the stamps: {0}", signal.ErrorInfo?.ErrorMessage);
    }

    // A new connection: no answer comes to what was asked on the old one.
    void OnNewCatalogue(GameShopProductsSync m) => _buying = false;
}
