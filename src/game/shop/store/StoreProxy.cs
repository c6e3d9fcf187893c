using Orb.Framework.HttpClient.Rest;
using Map = System.Collections.Generic.Dictionary<string, string?>;

namespace Orb.Framework.Purchasing.Store;

/// <summary>The local server's store.</summary>
public class StoreProxy : AccessTokenProxy
{
    public class Item
    {
        public string id = "", title = "", currency = "";
        public decimal price;
    }

    public class Paid
    {
        public string productId = "", transactionId = "", receipt = "";
    }

    public class Result
    {
        public bool result;
    }

    protected override string RootRoute => "store";

    public void GetProducts(string language, Action<List<Item>> success, Action<IErrorInfo> failure)
        => GetRequestWithToken("products", new Map { ["lang"] = language }, null, success, failure);
    public void GetOpenPurchases(Action<List<Paid>> success, Action<IErrorInfo> failure)
        => GetRequestWithToken("purchases/open", null, null, success, failure);

    /// <param name="request">Asked again with the same one, the store takes no second payment.</param>
    public void Pay(string productId, string request, Action<Paid> success, Action<IErrorInfo> failure) =>
        PostRequestWithToken("purchases", new Map { ["productId"] = productId, ["request"] = request }, null, success, failure);

    public void Confirm(string transactionId, Action success, Action<IErrorInfo> failure)
        => PostRequestWithToken<Result>($"purchases/{Uri.EscapeDataString(transactionId)}/confirm", new Map(), null, _ => success(),
            failure);
}
