using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Bingo.LiveBingo;

public class GetLiveBingoRequest : HttpRequestSignal;

public class GetClaimCardRequest : HttpRequestSignal;

public class LiveBingoProxy : AccessTokenProxy
{
    public event Action<LiveBingoResponse?>? OnGetLiveBingoSucceed;
    public event Action<ClaimCardResponse?>? OnGetClaimCardSucceed;
    public event Action? OnGetClaimCardFailed;

    protected override void OnInitialize()
    {
        SignalSubscriber.Subscribe<GetLiveBingoRequest>(GetDetails);
        SignalSubscriber.Subscribe<GetClaimCardRequest>(ClaimCard);
    }

    void GetDetails(GetLiveBingoRequest request) =>
        GetRequestWithToken<LiveBingoResponse?>($"users/{WebAuthInfo.UserId}/livebingo/details", null, null,
            answer => OnGetLiveBingoSucceed?.Invoke(answer), Log);

    void ClaimCard(GetClaimCardRequest request) =>
        PostRequestWithToken<ClaimCardResponse?>($"users/{WebAuthInfo.UserId}/livebingo/claimcard", new Dictionary<string, string?>(), null,
            answer => OnGetClaimCardSucceed?.Invoke(answer), error =>
            {
                Log(error);
                OnGetClaimCardFailed?.Invoke();
            });

    static void Log(IErrorInfo error) => OrbLog.LogError(LogType.LiveBingo, "{0}", error);
}
