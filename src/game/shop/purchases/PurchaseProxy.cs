using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Framework.Purchasing.Core.Proxy;

/// <summary>Asks which products the store has to know.</summary>
public class GetIapProductsRequestSignal : HttpRequestSignal;

public class GetIapProductsResultSignal : HttpResponseSignal
{
    public string[]? ExternalIDs { get; set; }

    public override void Clear()
    {
        base.Clear();
        ExternalIDs = null;
    }
}

public class GetIapProductsResponseDto
{
    public string[]? ExternalIDs;
}

public class PurchaseProxy : AccessTokenProxy
{
    protected override void OnInitialize() => SignalSubscriber.Subscribe<GetIapProductsRequestSignal>(Request);

    void Request(GetIapProductsRequestSignal request) =>
        GetRequestWithToken<GetIapProductsResponseDto>($"users/{WebAuthInfo.UserId}/shop/settings", null, null,
            answer => Tell(true, answer.ExternalIDs, null), error => Tell(false, null, error));

    void Tell(bool success, string[]? ids, IErrorInfo? error)
    {
        var result = SignalSender.GetSignal<GetIapProductsResultSignal>();
        (result.Success, result.ExternalIDs, result.ErrorInfo) = (success, ids, error);
        SignalSender.Send(result);
    }
}
