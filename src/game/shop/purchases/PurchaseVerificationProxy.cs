using System.Text.Json;
using Orb.Bingo.CurrentUser;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Shop.Rest;

namespace Orb.Bingo.IAP;

/// <summary>A paid purchase is to be checked and handed out.</summary>
public class PurchaseVerificationRequest : HttpRequestSignal
{
    public IProduct? Product { get; set; }
    public string Receipt { get; set; } = "";
    public string TransactionId { get; set; } = "";

    /// <summary>In hundredths of the currency.</summary>
    public int Price { get; set; }

    /// <summary>What else is known of the purchase, by the names of the payment service.</summary>
    public IReadOnlyDictionary<string, string>? TransactionData { get; set; }

    public override void Clear()
    {
        base.Clear();
        Product = null;
        Receipt = "";
        TransactionId = "";
        Price = 0;
        TransactionData = null;
    }
}

public class PurchaseVerificationResponse
{
    public bool result;
    public string? productID, paymentToken;
}

/// <summary>The operator's payment service, as the coins shop uses it.</summary>
public class PurchaseVerificationProxy(ICurrentUserManager _currentUserManager) : AccessTokenProxy
{
    /// <summary>With the error or the answer, the product and the transaction's id.</summary>
    public event Action<IErrorInfo?, PurchaseVerificationResponse?, IProduct, string>? PurchaseVerified;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SignalSubscriber.Subscribe<PurchaseVerificationRequest>(Verify);
    }

    void Verify(PurchaseVerificationRequest request)
    {
        // The signal is used again before the answer comes.
        var (product, transactionId, data) = (request.Product!, request.TransactionId,
            request.TransactionData ?? new Dictionary<string, string>());
        var currency = product.ProductMetadata?.IsoCurrencyCode;
        OrbLog.Log(LogType.IAP, "Verify purchase: price {0}, user {1}, currency {2}, product {3}, data {4}", request.Price,
            _currentUserManager.Id, currency, product.Definition.Id, JsonSerializer.Serialize(data));
        var form = new Dictionary<string, string?>
        {
            ["price"] = request.Price.ToString(), ["userID"] = _currentUserManager.Id.ToString(), ["currency"] = currency,
            ["receipt"] = request.Receipt,
            ["productID"] = product.Definition.Id, ["channel"] = PaymentsProxy.ChannelPayment,
        };
        foreach (var (key, value) in data) form[key] = value;
        PostRequestWithToken<PurchaseVerificationResponse>("payments", form, null,
            answer => PurchaseVerified?.Invoke(null, answer, product, transactionId),
            error => PurchaseVerified?.Invoke(error, null, product, transactionId));
    }
}
