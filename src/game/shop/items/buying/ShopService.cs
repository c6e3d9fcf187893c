using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Purchasing.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.Shop.Data.Conversion;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.IAP;
using Orb.Framework.Shop.Messages;
using Orb.Framework.Shop.Rest;
using Orb.Framework.Shop.Signals;
using R3;

namespace Orb.Framework.Shop;

/// <summary>Buys bundles. How it ends is told by <see cref="BuyCompleteSignal"/>.</summary>
public interface IShopService
{
    /// <summary>The catalogue is there.</summary>
    ReadOnlyReactiveProperty<bool> Initialized { get; }

    void Buy(IBundle? bundle, long source, string? location, DeliveryType deliveryType);
    void Buy(IBundle bundle, IPrice price, long source, string? location, DeliveryType deliveryType);
    void Buy(long bundleId, long source, string? location, DeliveryType deliveryType);
    void Buy(long bundleId, long priceId, long source, string? location, DeliveryType deliveryType);
}

/// <summary>
/// Play money: the game server is asked, and answers. Real money: the store has the player pay, the payment service turns the receipt into
/// a token, the game server hands out the bundle for it, and only then the store's purchase is closed. Until that moment the store tells of
/// it
/// again at each start, and the rest of the way is gone again.
/// </summary>
public class ShopService(
    IMessageNotifySender messageNotifySender,
    IMessageSubscriber messageSubscriber,
    ShopModelConverter converter,
    Lazy<IPurchaseService> purchaseService,
    IShopModel shopModel,
    ISignalSender signalSender,
    ISignalSubscriber signalSubscriber,
    IPriceResolver priceResolver,
    ISharedLoginModel sharedLoginModel)
    : IShopService, IPurchaseHandler, IClearable, IInitializable, IDisposable
{
    /// <summary>A purchase for real money on its way.</summary>
    sealed class BuyInfo
    {
        public required IBundle Bundle;
        public required IPrice Price;
        public required string StoreProductId;
        public long Source;
        public string? Location;
        public DeliveryType DeliveryType;
        public IProduct? Product;
        public string Receipt = "";
        public string? TransactionId, PaymentToken;
        public bool WaitingResponseFromGameServer;
    }

    /// <summary>Seconds.</summary>
    const double Retry = 5;

    readonly ReactiveProperty<bool> initialized = new(false);
    readonly Queue<PaymentRequest> requests = [];
    IDisposable? loginState;

    /// <summary>
    /// One for each product of the store: what was paid on another day may come back while the player buys something else.
    /// </summary>
    readonly List<BuyInfo> buys = [];

    public ReadOnlyReactiveProperty<bool> Initialized => initialized;

    public void Initialize()
    {
        messageSubscriber.Subscribe<GameShopProductsSync>(OnProducts);
        messageSubscriber.Subscribe<GameShopUpdateSync>(OnUpdate);
        messageSubscriber.Subscribe<GameShopBuySync>(OnGameShopBuySync);
        signalSubscriber.Subscribe<PaymentResponse>(OnPayment);
        loginState = sharedLoginModel.State.Subscribe(SendRequests);
    }

    public void Dispose()
    {
        messageSubscriber.UnsubscribeAll(this);
        signalSubscriber.UnsubscribeAll(this);
        loginState?.Dispose();
    }

    /// <summary>What the player has paid for stays with the store until he is back.</summary>
    public void Clear()
    {
        initialized.Value = false;
        buys.Clear();
        requests.Clear();
    }

    void OnProducts(GameShopProductsSync m)
    {
        converter.Convert(m.RootCategories, m.Products);
        // Tells of each catalogue, also when there was one before.
        initialized.OnNext(true);
        // An answer from before this connection won't come any more.
        foreach (var paid in buys.Where(b => b.PaymentToken != null)) Collect(paid);
    }

    void OnUpdate(GameShopUpdateSync m)
    {
        var signal = signalSender.GetSignal<ShopUpdatedSignal>();
        (signal.AddedProducts, signal.RemovedProducts, signal.UpdatedProducts) = (m.AddedProducts, m.RemovedProducts, m.UpdatedProducts);
        signalSender.Send(signal);
    }

    // ---- the player buys

    public void Buy(long bundleId, long source, string? location, DeliveryType deliveryType)
    {
        if (Find<IBundle>(bundleId) is { } bundle) Buy(bundle, source, location, deliveryType);
    }

    public void Buy(long bundleId, long priceId, long source, string? location, DeliveryType deliveryType)
    {
        if (Find<IBundle>(bundleId) is { } bundle && Find<IPrice>(priceId) is { } price) Buy(bundle, price, source, location, deliveryType);
    }

    T? Find<T>(long id) where T : class, IShopEntity
    {
        if (!shopModel.TryGetEntity(id, out var entity))
            OrbLog.LogError(ShopLogType.InputData, "Unable to find shop entity with id {0}", id);
        else if (entity is not T)
            OrbLog.LogError(ShopLogType.InputData, "Entity with id {0} it's not a {1} but a {2}", id, typeof(T).Name,
                entity!.GetType().Name);
        return entity as T;
    }

    public void Buy(IBundle? bundle, long source, string? location, DeliveryType deliveryType)
    {
        if (priceResolver.TryResolvePrice(bundle, out var price)) Buy(bundle!, price!, source, location, deliveryType);
        else OrbLog.LogError(ShopLogType.InputData, "Unable to resolve price for bundle id '{0}'", bundle?.Id.ToString() ?? "null");
    }

    public void Buy(IBundle bundle, IPrice price, long source, string? location, DeliveryType deliveryType)
    {
        if (!price.IsRealMoneyPrice())
        {
            Notify(bundle, price, source, location, deliveryType, null);
            return;
        }
        if (!priceResolver.TryGetStoreProductId(bundle, out var storeProductId))
        {
            OrbLog.LogError(ShopLogType.InputData, "The store doesn't sell the bundle {0}", bundle.Id);
            return;
        }
        Begin(new()
        {
            Bundle = bundle, Price = price, StoreProductId = storeProductId!, Source = source, Location = location,
            DeliveryType = deliveryType
        });
        purchaseService.Value.Purchase(storeProductId!);
    }

    BuyInfo Begin(BuyInfo buy)
    {
        buys.RemoveAll(b => b.StoreProductId == buy.StoreProductId);
        buys.Add(buy);
        return buy;
    }

    BuyInfo? BuyOf(string? storeProductId) => buys.Find(b => b.StoreProductId == storeProductId);

    void Notify(IBundle bundle, IPrice price, long source, string? location, DeliveryType deliveryType, string? paymentToken)
    {
        var notify = messageNotifySender.GetMessage<GameShopBuyNotify>();
        notify.ProductId = bundle.Id;
        notify.PriceId = price.Id;
        notify.PaymentToken = paymentToken;
        notify.Source = source;
        notify.Location = location;
        notify.DeliveryType = deliveryType;
        messageNotifySender.Send(notify);
    }

    /// <summary>It is paid: the game server hands it out.</summary>
    void Collect(BuyInfo paid)
    {
        paid.WaitingResponseFromGameServer = true;
        Notify(paid.Bundle, paid.Price, paid.Source, paid.Location, paid.DeliveryType, paid.PaymentToken);
    }

    void OnGameShopBuySync(GameShopBuySync m)
    {
        if (m.Success) converter.Update(null, m.Products, null);
        if (!shopModel.TryGetEntity<IBundle>(m.ProductId, out var bundle))
            OrbLog.LogError(ShopLogType.Purchasing, "{0}: Unable to find bundle with id {1}", nameof(OnGameShopBuySync), m.ProductId);
        if (buys.Find(b => b.PaymentToken != null && b.Bundle.Id == m.ProductId && b.Price.Id == m.PriceId) is { } paid)
        {
            buys.Remove(paid);
            // What was refused stays open with the store, which brings it up again.
            if (m.Success) purchaseService.Value.Complete(paid.StoreProductId);
        }
        var signal = signalSender.GetSignal<BuyCompleteSignal>();
        signal.Success = m.Success;
        signal.ProductId = m.ProductId;
        signal.PriceId = m.PriceId;
        signal.Source = m.Source;
        signal.Products = m.Products;
        signal.ErrorInfo = m.ErrorInfo;
        signalSender.Send(signal);
    }

    void Fail(BuyInfo? buy, int code, string message)
    {
        var signal = signalSender.GetSignal<BuyCompleteSignal>();
        (signal.ProductId, signal.ErrorInfo) = (buy?.Bundle.Id ?? 0, new(code, message));
        if (buy != null) buys.Remove(buy);
        signalSender.Send(signal);
    }

    // ---- what the store tells; it tells of the coins shop's purchases as well

    public bool Sells(IProduct product) => IsOurs(product);
    bool IsOurs(IProduct? product) => priceResolver.SellsBundles(product?.Definition.Id);
    static void Log(string text) => OrbLog.Log(ShopLogType.Purchasing, text);

    public void PurchaseStarted(IProduct product)
    {
        if (IsOurs(product)) Log("IAP: purchase started");
    }
    public void PurchaseVerification(bool success, string transactionId) { }

    public void PurchaseProcessed(IProduct? product, string receipt, string transactionId)
    {
        if (!IsOurs(product)) return;
        var id = product!.Definition.Id;
        Log("IAP: purchase processed");
        if (BuyOf(id) is not { } buy)
        {
            // Paid in an earlier run, or by a buy that has broken off.
            if (Sold(id) is not { } bundle || !priceResolver.TryResolvePrice(bundle, out var price))
            {
                OrbLog.LogWarning(ShopLogType.Purchasing, "IAP: no bundle costs {0}; the purchase stays open", id);
                return;
            }
            buy = Begin(new() { Bundle = bundle, Price = price!, StoreProductId = id, DeliveryType = DeliveryType.direct });
        }
        if (string.IsNullOrEmpty(buy.PaymentToken) || buy.TransactionId != transactionId)
        {
            buy.TransactionId = transactionId;
            buy.PaymentToken = null;
            buy.Product = product;
            buy.Receipt = receipt;
            Ask(buy);
            return;
        }
        Log("PurchaseProcessed after fast reconnect");
        if (buy.WaitingResponseFromGameServer) return;
        Log("Completing purchase after fast reconnect");
        Collect(buy);
    }

    /// <summary>Shows the payment service the receipt.</summary>
    void Ask(BuyInfo paid)
    {
        var (request, metadata) = (signalSender.GetSignal<PaymentRequest>(), paid.Product!.ProductMetadata);
        request.ProductID = paid.Product.Definition.Id;
        request.GameShopBundleID = paid.Bundle.Id;
        request.Receipt = paid.Receipt;
        request.PriceId = paid.Price.Id;
        (request.Price, request.Currency) = ((int)(metadata?.LocalizedPrice ?? 0), metadata?.IsoCurrencyCode ?? "");
        requests.Enqueue(request);
        SendRequests(sharedLoginModel.State.Value);
    }

    bool Costs(IBundle bundle, string storeProductId) => priceResolver.TryGetStoreProductId(bundle, out var id) && id == storeProductId;
    IBundle? Sold(string storeProductId) => shopModel.RootCategories.SelectMany(Bundles).FirstOrDefault(b => Costs(b, storeProductId));
    static IEnumerable<IBundle> Bundles(ICategory category) => category.Bundles.Concat(category.Subcategories.SelectMany(Bundles));

    public void PurchaseCompleted(IProduct product, string transactionId)
    {
        if (!IsOurs(product)) return;
        Log("IAP: purchase completed");
        var signal = signalSender.GetSignal<IapPurchaseCompleteSignal>();
        (signal.ProductId, signal.Currency, signal.Revenue) = (product.Definition.Id, product.ProductMetadata?.IsoCurrencyCode,
            (float)(product.ProductMetadata?.LocalizedPrice ?? 0));
        signalSender.Send(signal);
    }

    public void PurchaseFailed(IProduct? product, string reason)
    {
        // Without a product, the store doesn't know what was asked for.
        var buy = product == null ? buys.Find(b => b.TransactionId == null) : BuyOf(product.Definition.Id);
        if (product == null ? buy == null : !IsOurs(product)) return;
        Log("IAP: purchase failed");
        Fail(buy, 0, reason);
    }

    // ---- the payment service

    /// <summary>It answers only those who are signed in.</summary>
    void SendRequests(LoginState state)
    {
        while (state == LoginState.SignedInGameServerIdle && requests.TryDequeue(out var request)) signalSender.Send(request);
    }

    void OnPayment(PaymentResponse response)
    {
        var buy = BuyOf(response.ProductID);
        if (!response.Success)
        {
            OrbLog.LogError(ShopLogType.Purchasing, "IAP failed: {0}", response.ErrorInfo);
            // The player has paid: as long as only the way is broken, he is waited for.
            if (response.ErrorInfo?.Type == ErrorType.Network && buy is { Product: not null, PaymentToken: null })
                Delay.Call(Retry, () =>
                {
                    if (buys.Contains(buy) && buy.PaymentToken == null) Ask(buy);
                });
            else Fail(buy, response.ErrorInfo?.Code ?? 0, response.ErrorInfo?.Message ?? "");
        }
        else if (buy != null)
        {
            buy.PaymentToken = response.PaymentToken;
            Collect(buy);
        }
    }
}
