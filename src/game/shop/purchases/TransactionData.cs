namespace Orb.Bingo.IAP;

/// <summary>
/// What the payment service has to know of a purchase besides its receipt. It lies among the preferences: first under the bare names, then,
/// once the
/// store has named a transaction, under names that end with its id. So it survives a restart.
/// </summary>
public static class TransactionData
{
    public enum Keys { PromotionId = 0, Stake = 1, WheelType = 2, TriggeredBy = 3 }

    public const string TRIGGERED_BY_SHOP = "shop";

    static readonly string[] names = ["personalPromotionID", "stake", "wheelType", "triggeredBy"];

    /// <summary>Which product the waiting values belong to: another purchase may turn up before this one is paid.</summary>
    const string PendingProduct = "purchasedProductID";

    public static void DeleteAllTransactionData()
    {
        Preferences.Delete(PendingProduct);
        Delete("");
    }

    public static void SetTransactionData(Keys key, string value, bool clearOld)
    {
        if (clearOld) Delete("");
        Preferences.Set(names[(int)key], value);
        Preferences.Save();
    }

    public static void SetPendingProduct(string productId) => Preferences.Set(PendingProduct, productId);

    /// <summary>The store has named the transaction. Values of another product's purchase go on waiting.</summary>
    public static void ReSaveTransactionDataWithId(string transactionId, string productId)
    {
        if (Preferences.GetText(PendingProduct, productId) != productId) return;
        foreach (var name in names)
        {
            if (!Preferences.Has(name)) continue;
            Preferences.Set(name + transactionId, Preferences.GetText(name));
            Preferences.Delete(name);
        }
        Preferences.Delete(PendingProduct);
        Preferences.Save();
    }

    public static IReadOnlyDictionary<string, string> GetTransactionData(string transactionId) =>
        names.Where(name => Preferences.Has(name + transactionId))
            .ToDictionary(name => name, name => Preferences.GetText(name + transactionId));

    public static string? GetTransactionData(string transactionId, Keys key)
        => GetTransactionData(transactionId).GetValueOrDefault(names[(int)key]);

    /// <summary>Without an id nothing is deleted: the waiting values have no id either.</summary>
    public static void DeleteTransactionData(string transactionId)
    {
        if (transactionId != "") Delete(transactionId);
    }

    static void Delete(string transactionId)
    {
        foreach (var name in names) Preferences.Delete(name + transactionId);
        Preferences.Save();
    }
}
