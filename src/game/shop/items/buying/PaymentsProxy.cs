using System.Globalization;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Framework.Shop.Rest;

public class PaymentResponseDto
{
    public bool Result { get; set; }
    public string? ProductID { get; set; }
    public string? PaymentToken { get; set; }
    public bool Sandbox { get; set; }
    public string? Error { get; set; }
}

/// <summary>Has the operator's payment service check what was paid for a bundle.</summary>
public class PaymentsProxy : AccessTokenProxy
{
    /// <summary>By this the payment service knows what was bought through the program's store.</summary>
    internal const string ChannelPayment = "engine-store";

    protected override void OnInitialize() => SignalSubscriber.Subscribe<PaymentRequest>(Send);

    void Send(PaymentRequest request)
    {
        if (!FeaturesConfig.PaymentsEnabled)
        {
            EngineConsole.LogError("payments feature disabled");
            Fail(request.ProductID, new ErrorInfo(ErrorType.Unknown, "Payments temporarily disabled. Please try again later."));
            return;
        }
        var form = new Dictionary<string, string?>
        {
            ["userID"] = WebAuthInfo.UserId.ToString(CultureInfo.InvariantCulture),
            ["price"] = request.Price.ToString(CultureInfo.InvariantCulture),
            ["priceID"] = request.PriceId.ToString(CultureInfo.InvariantCulture), ["currency"] = request.Currency,
            ["receipt"] = request.Receipt, ["productID"] = request.ProductID,
            ["channel"] = ChannelPayment, ["gameShopBundleID"] = request.GameShopBundleID.ToString(CultureInfo.InvariantCulture),
        };
        // The signal is used again before the answer comes.
        var productId = request.ProductID;
        PostRequestWithToken<PaymentResponseDto?>("payments", form, null, answer => Answered(productId, answer), error =>
        {
            OrbLog.LogError(HttpClient.LogType.RestResponses, "PaymentRequest failed due to following reason: " + error.Message);
            Fail(productId, error);
        });
    }

    /// <summary>Whatever else the service says: with a token it is paid, without one it isn't.</summary>
    void Answered(string productId, PaymentResponseDto? answer)
    {
        if (answer == null)
        {
            OrbLog.LogError(HttpClient.LogType.RestResponses, "Payments response null.");
            Fail(productId, new ErrorInfo(ErrorType.Data, "payments response is null"));
        }
        else if (string.IsNullOrEmpty(answer.PaymentToken)) Fail(productId, new ErrorInfo(ErrorType.Api, answer.Error));
        else Tell(r => (r.Success, r.ProductID, r.PaymentToken) = (true, productId, answer.PaymentToken));
    }

    void Fail(string productId, IErrorInfo error) => Tell(r => (r.ProductID, r.ErrorInfo) = (productId, error));

    void Tell(Action<PaymentResponse> fill)
    {
        var response = SignalSender.GetSignal<PaymentResponse>();
        fill(response);
        SignalSender.Send(response);
    }
}
