using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Framework.Purchasing.Store;

public enum StoreFailure
{
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown,
    NoProductsAvailable, AppNotKnown,
}

/// <summary>A product as the store has it, with its open purchase, if there is one.</summary>
public class StoreArticle(string id, IProductMetadata metadata)
{
    public string Id => id;
    public IProductMetadata Metadata => metadata;
    public bool IsAvailable { get; set; } = true;
    public string Receipt { get; set; } = "";
    public string TransactionId { get; set; } = "";
}

/// <summary>What the program needs of a store that takes real money. Whoever sells through another one implements this, too.</summary>
public interface IAppStore
{
    string Name { get; }
    IReadOnlyList<StoreArticle> Articles { get; }

    /// <summary>
    /// Registers products, in place of all earlier ones. Then the customer hears of every purchase that is paid and not confirmed.
    /// </summary>
    void Open(IReadOnlyList<IProductDefinition> products, IStoreCustomer customer);

    /// <summary>Registers further products.</summary>
    /// <param name="failed">With the reason and a message.</param>
    void Fetch(IReadOnlyList<IProductDefinition> products, Action done, Action<StoreFailure, string> failed);

    /// <summary>Asks the player to pay.</summary>
    void Buy(StoreArticle article);

    /// <summary>The player hasn't answered yet; he may look for his card for long.</summary>
    bool IsAsking { get; }

    /// <summary>Ends the purchase: the player has what he paid for.</summary>
    /// <param name="heard">Called once, when the store has taken note of it.</param>
    void Confirm(StoreArticle article, Action? heard = null);
}

/// <summary>Hears the store, on the main thread.</summary>
public interface IStoreCustomer
{
    void Opened();
    void OpenFailed(StoreFailure reason, string message);

    /// <summary>It is paid.</summary>
    void Paid(StoreArticle article);
    void Failed(StoreArticle article, StoreFailure reason, string message);
}
