using System.Globalization;
using Orb.Framework.Core.Signals;
using Orb.Framework.Purchasing.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Purchasing.Store;
using Orb.Framework.SharedSignals.AnalyticsSignals;

namespace Orb.Framework.Purchasing.EngineIap;

/// <summary>The only code that talks to the store.</summary>
public class Purchaser(IAppStore store, ISignalSender signalSender) : IPurchaser, IStoreCustomer
{
    readonly List<IProduct> _products = [];
    IReadOnlyList<IProductDefinition> _definitions = [];
    IPurchaserListener _listener = null!;

    protected virtual Enum Log => LogType.Purchasing;
    protected IAppStore Store => store;
    protected IPurchaserListener Listener => _listener;

    public bool Initialized { get; private set; }

    public void Initialize(IReadOnlyList<IProductDefinition> products, IPurchaserListener listener)
    {
        (_definitions, _listener) = (products, listener);
        store.Open(products, this);
    }

    void IStoreCustomer.Opened()
    {
        OrbLog.Log(Log, "OnInitialized()");
        Initialized = true;
        ListProducts();
        _listener.InitializationSucceed(_products);
    }

    void IStoreCustomer.OpenFailed(StoreFailure reason, string message)
    {
        OrbLog.LogError(Log, "{0}() error:{1} message:'{2}'", "OnInitializeFailed", reason, message);
        _listener.InitializationFailed($"Error:{reason}, Message:{message}");
    }

    /// <summary>In the store's order; others keep the list.</summary>
    void ListProducts()
    {
        _products.Clear();
        foreach (var article in store.Articles)
            if (_definitions.FirstOrDefault(d => d.Id == article.Id) is { } definition)
                _products.Add(new Product(definition, article.Metadata));
    }

    public void UpdateProducts(IReadOnlyList<IProductDefinition> products)
    {
        _definitions = products;
        store.Fetch([.. products.DistinctBy(p => p.Id)], () =>
            {
                ListProducts();
                _listener.UpdateProducts(_products);
            },
            (reason, message)
                => OrbLog.LogWarning(Log, "Fetch additionalProducts Failed: Error:{0}, Message:{1}", reason, message));
    }

    IProduct? Find(string id)
    {
        var product = _products.Find(p => p.Definition.Id == id);
        if (product == null) OrbLog.LogError(Log, "product with id '{0}' not found", id);
        return product;
    }

    StoreArticle? ArticleOf(IProduct product) => store.Articles.FirstOrDefault(a => a.Id == product.Definition.Id);
    void FailUnregistered(string id) => _listener?.PurchaseFailed(null, $"Product with id '{id}' is not registered.");

    public void BeginPurchase(string productId)
    {
        OrbLog.Log(Log, "BeginPurchase({0})", productId);
        if (Find(productId) is { } product) BeginPurchase(product);
        else FailUnregistered(productId);
    }

    public void BeginPurchase(IProduct product)
    {
        var id = product.Definition.Id;
        OrbLog.Log(Log, "BeginPurchase({{ id: {0} }})", id);
        if (!Initialized) _listener?.PurchaseFailed(product, "BeginPurchase fail: Not initialized.");
        else if (ArticleOf(product) is not { } article)
            _listener.PurchaseFailed(product, $"BeginPurchase fail: Product '{id}' is not found or is not available for purchase.");
        else
        {
            _listener.PurchaseStarted(product);
            store.Buy(article);
        }
    }

    void IStoreCustomer.Paid(StoreArticle article)
    {
        OrbLog.Log(Log, "ProcessPurchase() {0} {1}", article.Id, article.TransactionId);
        _listener.PurchaseProcessed(Find(article.Id), article.Receipt, article.TransactionId);
    }

    void IStoreCustomer.Failed(StoreArticle article, StoreFailure reason, string message)
    {
        OrbLog.LogError(Log, "{0}() productId:{1} reason:{2} message:'{3}'", "OnPurchaseFailed", article.Id, reason,
            message);
        _listener.PurchaseFailed(Find(article.Id), reason.ToString());
    }

    public void CompletePurchase(string productId)
    {
        OrbLog.Log(Log, "CompletePurchase({0})", productId);
        if (Find(productId) is { } product) CompletePurchase(product);
        else FailUnregistered(productId);
    }

    public void CompletePurchase(IProduct product)
    {
        var id = product.Definition.Id;
        OrbLog.Log(Log, "CompletePurchase({{ id: {0} }})", id);
        if (!Initialized) _listener?.PurchaseFailed(product, "CompletePurchase fail: Not initialized.");
        else if (ArticleOf(product) is not { } article)
            _listener.PurchaseFailed(product, $"CompletePurchase fail: Product '{id}' is not found.");
        else if (!article.IsAvailable)
            _listener.PurchaseFailed(product, $"CompletePurchase fail: Product '{id}' is not available for purchase.");
        else
        {
            var signal = signalSender.GetSignal<PurchaseVerificationReceivedSignal>();
            (signal.IsoCurrencyCode, signal.ProductDefinitionId, signal.CurrentStore) =
                (product.ProductMetadata?.IsoCurrencyCode ?? "", id, store.Name);
            signal.LocalizedPrice = product.ProductMetadata?.LocalizedPrice.ToString(CultureInfo.InvariantCulture) ?? "";
            signalSender.Send(signal);
            FulfillConsumable(product, article);
        }
    }

    /// <summary>The player has what he paid for.</summary>
    protected virtual void FulfillConsumable(IProduct product, StoreArticle article)
    {
        store.Confirm(article);
        _listener.PurchaseCompleted(product, article.TransactionId);
    }
}
