using System.Globalization;
using Orb.Bingo.AutoOpen;
using Orb.Common.Promotions;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Purchasing.Core.Proxy;
using Orb.Framework.Purchasing.Store;

namespace Orb.Bingo.IAP;

/// <summary>
/// Buys for money. The store takes it, the payment service hands out what was bought, and only then the store is told that all is well.
/// Whatever
/// breaks in between, the store names the purchase again at the next sign-in, and it goes on from there.
/// </summary>
public class IAPManagerMobile : IAPManagerBase, IIAPManagerMobile, IClearable
{
    const double SettingsRetry = 10;
    const string NoTransaction = "-1", VerificationFailed = "Purchase verification failed";

    sealed class PurchaseData(string productId, OrbaltProduct? product, Promotion? promotion)
    {
        public readonly string ProductId = productId;
        public readonly OrbaltProduct? Product = product;
        public readonly Promotion? Promotion = promotion;
        public IProduct? Paid;
        public string TransactionId = "", Receipt = "";
    }

    readonly IPromotionsManager _promotionsManager;
    readonly ISignalSender _signalSender;
    readonly IMessageNotifySender _notifySender;
    readonly PurchaseVerificationProxy _verificationProxy;
    readonly IPurchaseService _purchaseService;
    readonly string _currentStore;
    readonly List<OrbaltProduct> _promotionProducts = [];

    /// <summary>Settled in this run: an answer that comes twice settles nothing more.</summary>
    readonly HashSet<string> _settled = [];
    IReadOnlyList<IProduct>? _storeProducts;
    PurchaseData? _currentPurchaseData;
    Delay? _settingsRetry;
    bool _purchaseInProcess, _forceVerificationSent;

    public IAPManagerMobile(IPromotionsManager promotionsManager, ISignalSender signalSender, IMessageNotifySender notifySender,
        PurchaseVerificationProxy verificationProxy, IPurchaseService purchaseService,
        IAppStore store, ISignalSubscriber signalSubscriber, IMessageSubscriber messageSubscriber, IAPConfig config,
        IInGameProductsProxy inGameProductsProxy)
        : base(inGameProductsProxy, messageSubscriber, signalSubscriber, config)
    {
        _promotionsManager = promotionsManager;
        _signalSender = signalSender;
        _notifySender = notifySender;
        _verificationProxy = verificationProxy;
        _purchaseService = purchaseService;
        _currentStore = store.Name;
        OrbLog.Log(LogType.IAP, "Current store: {0}", _currentStore);
        _promotionsManager.PromotionsUpdated += OnPromotionsUpdated;
        _verificationProxy.PurchaseVerified += OnPurchaseVerified;
        SignalSubscriber.Subscribe<GetIapProductsResultSignal>(OnShopSettings);
        _purchaseService.Initialized += OnStoreInitialized;
        _purchaseService.InitializeFailed += OnStoreFailed;
        _purchaseService.UpdateProductsEvent += Synchronize;
        _purchaseService.PurchaseStartedEvent += OnPurchaseStarted;
        _purchaseService.PurchaseCompletedEvent += OnPurchaseCompleted;
        _purchaseService.PurchaseFailedEvent += OnPurchaseFailed;
        _purchaseService.PurchaseProcessedEvent += OnPurchaseProcessed;
    }

    public event Action<IProduct>? PurchaseStarted;
    public event Action<IProduct?, string>? PurchaseFailed;
    public event Action<OrbaltProduct, Promotion?>? PurchaseCompleted;
    public event Action<bool, string>? PurchaseVerified;

    public override void Dispose()
    {
        base.Dispose();
        _settingsRetry?.Cancel();
        _promotionsManager.PromotionsUpdated -= OnPromotionsUpdated;
        _verificationProxy.PurchaseVerified -= OnPurchaseVerified;
        _purchaseService.Initialized -= OnStoreInitialized;
        _purchaseService.InitializeFailed -= OnStoreFailed;
        _purchaseService.UpdateProductsEvent -= Synchronize;
        _purchaseService.PurchaseStartedEvent -= OnPurchaseStarted;
        _purchaseService.PurchaseCompletedEvent -= OnPurchaseCompleted;
        _purchaseService.PurchaseFailedEvent -= OnPurchaseFailed;
        _purchaseService.PurchaseProcessedEvent -= OnPurchaseProcessed;
    }

    /// <summary>Offers, bonuses and a running purchase belong to the player who signs out.</summary>
    public void Clear()
    {
        _products.Clear();
        _disabledProducts.Clear();
        _promotionProducts.Clear();
        (_storeProducts, _purchaseInProcess) = (null, false);
        _settingsRetry?.Cancel();
        ResetForceVerification();
    }

    void Tell(string transactionId, string text)
    {
        var message = _notifySender.GetMessage<CMobilePaymentDebugDataNotify>();
        (message.TransactionId, message.Message) = (transactionId, text);
        _notifySender.Send(message);
    }

    // ---- products and their prices

    protected override void OnLoaded(SLoadedSync message)
    {
        base.OnLoaded(message);
        RequestShopSettings();
        if (_purchaseInProcess) UpdateInGameProducts();
    }

    void RequestShopSettings()
    {
        _settingsRetry?.Cancel();
        _signalSender.Send(_signalSender.GetSignal<GetIapProductsRequestSignal>());
    }

    void OnShopSettings(GetIapProductsResultSignal settings)
    {
        if (!settings.Success)
        {
            // Without the store nothing can be bought, and what was paid waits.
            _settingsRetry?.Cancel();
            _settingsRetry = Delay.Call(SettingsRetry, RequestShopSettings);
        }
        if (settings.ExternalIDs == null) return;
        IProductDefinition[] definitions = [.. settings.ExternalIDs.Select(id => new ProductDefinition(id))];
        OrbLog.Log(LogType.IAP, "UpdateProductsInPurchaser Initializing products: {0}",
            string.Join("; ", definitions.Select(d => $"{d.Id} - {d.Type}")));
        _purchaseService.Initialize(definitions);
    }

    void OnStoreInitialized(IReadOnlyList<IProduct> products)
    {
        OrbLog.Log(LogType.IAP, "PurchaseManager InitializationSucceed: Products count - {0}", products.Count);
        _storeProducts = products;
        Synchronize(products);
    }

    void OnStoreFailed(string reason)
    {
        Tell(NoTransaction, "[PurchaseInitialization] Failed : " + reason);
        OrbLog.Log(LogType.IAP, LogLevel.Info, "initialization error: {0}", reason);
    }

    protected override void UpdateProductsCallback(InGameProductsUpdatedSignal signal)
    {
        base.UpdateProductsCallback(signal);
        Synchronize(_storeProducts);
    }

    void OnPromotionsUpdated(IReadOnlyList<Promotion> promotions)
    {
        _promotionProducts.Clear();
        foreach (var promotion in promotions)
        {
            if (string.IsNullOrEmpty(promotion.pricepointID)) OrbLog.Log(LogType.IAP, "Promotion {0} has no price", promotion.id);
            else _promotionProducts.Add(ProductOf(promotion));
        }
        Synchronize(_storeProducts);
    }

    OrbaltProduct ProductOf(Promotion promotion)
    {
        var id = promotion.pricepointID!;
        var product = new OrbaltProduct(new ProductDefinition(id)) { ProductId = id, Stake = promotion.stake, IsPromotionOnly = true };
        if (promotion.layoutSettings is { } layout)
        {
            product.Type = promotion.type switch
            {
                Promotion.EType.Coins => OrbaltPurchaseType.Coins,
                Promotion.EType.Cards => OrbaltPurchaseType.BingoCards,
                Promotion.EType.WofSpins => OrbaltPurchaseType.WheelOfFortune,
                Promotion.EType.Vip => OrbaltPurchaseType.VIP,
                Promotion.EType.SVip => OrbaltPurchaseType.SuperVIP,
                _ => OrbaltPurchaseType.None,
            };
            if (product.Type is OrbaltPurchaseType.VIP or OrbaltPurchaseType.SuperVIP)
            {
                product.Text = $"{layout.membership?.durationAmount} {layout.membership?.durationUnit}";
                product.SetProductImageIdentifier(product.Type == OrbaltPurchaseType.VIP
                    ? OrbaltProduct.VipImage
                    : OrbaltProduct.SuperVipImage);
            }
        }
        if (GetProductById(id) is { } sold) product.ProductMetadata = sold.ProductMetadata;
        return product;
    }

    /// <summary>What is sold comes from the catalogue, what it costs from the store: both must be there.</summary>
    void Synchronize(IReadOnlyList<IProduct>? storeProducts)
    {
        if (storeProducts is not { Count: > 0 } || _products.Count == 0) return;
        foreach (var offer in _promotionProducts)
            if (!_products.Exists(p => p.ProductId == offer.ProductId))
                _products.Add(offer);
        // Packs of cards with different stakes may share one product of the store.
        foreach (var sold in storeProducts)
            foreach (var product in _products.Where(p => p.Definition.Id == sold.Definition.Id))
                product.ProductMetadata = sold.ProductMetadata;
        _promotionsManager.OnOrbaltProductsUpdated();
        ProductsUpdated?.Invoke(_products);
    }

    // ---- one purchase, from the tap to the end

    public override void Purchase(string productId, int promotionId, bool triggeredByShop)
    {
        OrbLog.Log(LogType.IAP, "Purchase - ProductId: {0}, promotionId: {1}", productId, promotionId);
        var (product, promotion) = (GetProductById(productId), _promotionsManager.GetPromotionById(promotionId));
        _currentPurchaseData = new PurchaseData(productId, product, promotion);
        _forceVerificationSent = false;

        TransactionData.DeleteAllTransactionData();
        TransactionData.SetPendingProduct(productId);
        if (triggeredByShop)
            TransactionData.SetTransactionData(TransactionData.Keys.TriggeredBy, TransactionData.TRIGGERED_BY_SHOP, clearOld: true);
        if (product is { Stake: > 0 })
            TransactionData.SetTransactionData(TransactionData.Keys.Stake, Number(product.Stake), clearOld: true);
        if (product?.WheelTypeRaw is { Length: > 0 } wheel)
            TransactionData.SetTransactionData(TransactionData.Keys.WheelType, wheel, clearOld: true);
        if (promotion != null)
        {
            TransactionData.SetTransactionData(TransactionData.Keys.PromotionId, Number(promotion.id), clearOld: true);
            if (promotion.type == Promotion.EType.WofSpins)
                TransactionData.SetTransactionData(TransactionData.Keys.WheelType, promotion.layoutSettings?.game_item?.wheel?.type ?? "",
                    clearOld: false);
            if (promotion.type == Promotion.EType.Cards)
                TransactionData.SetTransactionData(TransactionData.Keys.Stake, Number(promotion.stake), clearOld: false);
        }
        _purchaseService.Purchase(productId);
    }

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    void OnPurchaseStarted(IProduct product)
    {
        OrbLog.Log(LogType.IAP, "Purchase - ProductId: {0}", product.Definition.Id);
        Tell(NoTransaction, "[PurchaseProduct] Start Buying product " + product.Definition.Id);
        var signal = _signalSender.GetSignal<PurchaseStartedSignal>();
        signal.ProductId = product.Definition.Id;
        _signalSender.Send(signal);
        PurchaseStarted?.Invoke(product);
    }

    /// <summary>It is paid.</summary>
    void OnPurchaseProcessed(IProduct? product, string receipt, string transactionId)
    {
        if (product == null || receipt == "")
        {
            OrbLog.Log(LogType.IAP, "Verify purchase : product == null {0} recipe == string.Empty {1}", product == null, receipt == "");
            Tell(product == null ? NoTransaction : transactionId,
                "[PurchaseVerification] Failed before send request "
                + (product != null ? "No receipt!" : "Product is NULL | receipt:" + (receipt == "" ? "No receipt" : "")));
            return;
        }
        var id = product.Definition.Id;
        _purchaseInProcess = true;
        OrbLog.Log(LogType.IAP, "Purchase Processed for {0} | {1} ({2})", id, transactionId, product.GetType().Name);
        // An earlier purchase may come back while another one is under way.
        if (_currentPurchaseData?.ProductId == id)
            (_currentPurchaseData.Paid, _currentPurchaseData.TransactionId, _currentPurchaseData.Receipt) =
                (product, transactionId, receipt);
        TransactionData.ReSaveTransactionDataWithId(transactionId, id);
        OrbLog.Log(LogType.IAP, "OnPurchaseProcessed for {0} | {1}", id, transactionId);
        var metadata = product.ProductMetadata;
        Tell(transactionId,
            $"[PurchaseVerification][Send request] Data::| | ProductId: {id} | IsoCurrencyCode: {metadata?.IsoCurrencyCode} | "
            + $"LocalizedPrice:{metadata?.LocalizedPrice}");
        var request = _signalSender.GetSignal<PurchaseVerificationRequest>();
        request.Product = product;
        request.Receipt = receipt;
        request.TransactionId = transactionId;
        request.TransactionData = TransactionData.GetTransactionData(transactionId);
        if (metadata != null) request.Price = (int)(metadata.LocalizedPrice * 100);
        _signalSender.Send(request);
    }

    void OnPurchaseVerified(IErrorInfo? error, PurchaseVerificationResponse? response, IProduct product, string transactionId)
    {
        if (error == null && response is { result: true })
        {
            Tell(transactionId, "[PurchaseVerification] [Response] Success");
            OrbLog.Log(LogType.IAP, "VerifyPurchase Confirmed for {0} | {1} ({2})", response.productID, transactionId,
                product.ProductMetadata?.LocalizedTitle);
            var signal = _signalSender.GetSignal<PurchaseVerificationReceivedSignal>();
            (signal.Product, signal.CurrentStore) = (product, _currentStore);
            _signalSender.Send(signal);
            PurchaseVerified?.Invoke(true, transactionId);
            _purchaseService.Complete(product.Definition.Id);
            // Until here a second attempt needs it.
            TransactionData.DeleteTransactionData(transactionId);
            return;
        }
        Tell(transactionId, "[PurchaseVerification] [Response] Fail " + error?.Message);
        OrbLog.Log(LogType.IAP, "VerifyPurchase failed {0}", transactionId);
        PurchaseVerified?.Invoke(false, transactionId);
        OnPurchaseFailed(product, VerificationFailed);
    }

    void OnPurchaseCompleted(IProduct product, string transactionId)
    {
        _purchaseInProcess = false;
        if (!_settled.Add(transactionId)) return;
        var id = product.Definition.Id;
        var mine = _currentPurchaseData?.ProductId == id ? _currentPurchaseData : null;
        var promotion = mine != null
            ? mine.Promotion
            : int.TryParse(TransactionData.GetTransactionData(transactionId, TransactionData.Keys.PromotionId), out var promotionId)
                ? _promotionsManager.GetPromotionById(promotionId)
                : null;
        // The catalogue may have changed meanwhile; whoever waits for the product knows it by its id.
        var bought = mine?.Product ?? GetProductById(id) ?? new OrbaltProduct(product.Definition, product.ProductMetadata)
        { ProductId = id };
        OrbLog.Log(LogType.IAP, "Purchase completed: transactionId: {0}, gameProduct: {1}", transactionId, bought);
        PurchaseCompleted?.Invoke(bought, promotion);
        if (mine != null) ResetForceVerification();
        UpdateInGameProducts();
        _promotionsManager.SendUpdatePromotionsRequest();
    }

    void OnPurchaseFailed(IProduct? product, string reason)
    {
        _purchaseInProcess = false;
        Tell(NoTransaction, "[PurchaseProduct] Failed : " + reason);
        if (product == null || _currentPurchaseData == null || _currentPurchaseData.ProductId == product.Definition.Id)
            TransactionData.DeleteAllTransactionData();
        PurchaseFailed?.Invoke(product, reason);
    }

    public bool TryForceVerification()
    {
        if (_forceVerificationSent)
        {
            OrbLog.LogWarning(LogType.IAP, "Warning: Force purchase verification rejected");
            return false;
        }
        _forceVerificationSent = true;
        if (_currentPurchaseData is { } data)
        {
            OrbLog.LogWarning(LogType.IAP, "Warning: purchase verification sent to web without IAP event {0} | {1}", data.Product,
                data.TransactionId);
            OnPurchaseProcessed(data.Paid ?? data.Product, data.Receipt, data.TransactionId);
            return true;
        }
        OrbLog.LogWarning(LogType.IAP, "Warning: Force purchase verification failed due to empty purchase data");
        OrbLog.LogWarning(LogType.IAP, "Warning: Force purchase verification rejected");
        return false;
    }

    public void ResetForceVerification() => (_currentPurchaseData, _forceVerificationSent) = (null, false);
}
