using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Framework.Purchasing.Core;

/// <summary>Hears what becomes of purchases. Where a product may be missing, the store named one that isn't registered.</summary>
public interface IPurchaseListener
{
    void PurchaseStarted(IProduct product);

    /// <summary>It is paid, and waits to be completed. The store tells of it again until then, also after a restart.</summary>
    void PurchaseProcessed(IProduct? product, string receipt, string transactionId);
    void PurchaseCompleted(IProduct product, string transactionId);
    void PurchaseFailed(IProduct? product, string reason);
    void PurchaseVerification(bool success, string transactionId);
}

/// <summary>A service that hears of every purchase before all others do.</summary>
public interface IPurchaseHandler : IPurchaseListener
{
    /// <summary>It sees to this product alone, and nobody else hears of its purchases.</summary>
    bool Sells(IProduct product) => false;
}

/// <summary>Sells for real money, through the store.</summary>
public interface IPurchaseService
{
    /// <summary>What the store knows; null until it has answered.</summary>
    IReadOnlyList<IProduct>? Products { get; }

    /// <summary>Registers products, in place of all earlier ones.</summary>
    void Initialize(IReadOnlyList<IProductDefinition> products);
    void Purchase(string productId);

    /// <summary>Registers further products.</summary>
    void UpdateProducts(IReadOnlyList<IProductDefinition> products);

    /// <summary>The player has got what he paid for. Until this is called, the store keeps the purchase open.</summary>
    void Complete(string productId);
}

/// <summary>Between the service and the store.</summary>
public interface IPurchaser
{
    bool Initialized { get; }
    void Initialize(IReadOnlyList<IProductDefinition> products, IPurchaserListener listener);
    void UpdateProducts(IReadOnlyList<IProductDefinition> products);
    void BeginPurchase(IProduct product);
    void BeginPurchase(string productId);
    void CompletePurchase(IProduct product);
    void CompletePurchase(string productId);
}

public interface IPurchaserListener : IPurchaseListener
{
    void InitializationSucceed(IReadOnlyList<IProduct> products);
    void InitializationFailed(string reason);
    void UpdateProducts(IReadOnlyList<IProduct> products);
}
