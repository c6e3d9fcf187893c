using Orb.Common.Promotions;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Bingo.IAP;

/// <summary>What the coins shop sells.</summary>
public interface IIAPManagerBase : IDisposable
{
    /// <summary>Called whenever products or prices change. Whoever wants to know adds himself to what is there.</summary>
    Action<IReadOnlyList<OrbaltProduct>>? ProductsUpdated { get; set; }

    /// <summary>Always the same list with what is sold at present.</summary>
    IReadOnlyList<OrbaltProduct> Products { get; }
    IReadOnlyList<OrbaltProduct> DisabledProducts { get; }

    /// <summary>The store's text; empty for what isn't sold.</summary>
    string GetLocalPrice(string? productId);

    /// <summary>Fetches the catalogue again.</summary>
    void UpdateInGameProducts();

    /// <param name="promotionId">Of the offer through which the player buys; -1 without one.</param>
    void Purchase(string productId, int promotionId, bool triggeredByShop);
}

/// <summary>Buys for money: from the player's tap until he has what he paid for.</summary>
public interface IIAPManagerMobile : IIAPManagerBase
{
    /// <summary>The store is about to ask the player to pay.</summary>
    event Action<IProduct>? PurchaseStarted;

    /// <summary>With the reason. What was paid all the same is taken up again later.</summary>
    event Action<IProduct?, string>? PurchaseFailed;

    /// <summary>A product that the catalogue has no more has an id, and no type.</summary>
    event Action<OrbaltProduct, Promotion?>? PurchaseCompleted;

    /// <summary>The payment service has answered; with the transaction's id.</summary>
    event Action<bool, string>? PurchaseVerified;

    /// <summary>
    /// Asks the payment service once more about the current purchase; false when it has been asked already, or there is nothing to ask.
    /// </summary>
    bool TryForceVerification();
    void ResetForceVerification();
}

/// <summary>There is a new catalogue.</summary>
public class InGameProductsUpdatedSignal : Signal
{
    public IReadOnlyList<OrbaltProduct>? Products { get; set; }
    public IReadOnlyList<OrbaltProduct>? DisabledProducts { get; set; }
    public override void Clear() => Products = DisabledProducts = null;
}

public class PurchaseStartedSignal : Signal
{
    public string ProductId { get; set; } = "";
    public override void Clear() => ProductId = "";
}

/// <summary>A purchase has been checked, for the statistics.</summary>
public class PurchaseVerificationReceivedSignal : Signal
{
    public IProduct? Product { get; set; }
    public string CurrentStore { get; set; } = "";
    public override void Clear() => (Product, CurrentStore) = (null, "");
}
