using Orb.Common.Build;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Common.News;

public class LikeArticleRequest : HttpRequestSignal
{
    public int ArticleId { get; set; }
    public bool? HasLikedLocally { get; set; }
}

/// <summary>The operator's news service.</summary>
public class NewsProxy(ICurrentUserManager _currentUserManager) : AccessTokenProxy
{
    public event Action<NewsResponse?>? OnGetNewsSucceed;

    protected override void OnInitialize() => SignalSubscriber.Subscribe<LikeArticleRequest>(Like);

    public void GetNewsRequest(int playerId)
    {
        var parameters = new Dictionary<string, string?>
        {
            ["lang"] = Env.GetString("GAME_LANGUAGE"), ["clientVersion"] = BuildConfig.ReleaseInfo,
            ["gameID"] = Protocol.GAME_ID_BINGO.ToString()
        };
        GetRequestWithToken<NewsResponse>($"users/{playerId}/news", parameters, null, response =>
        {
            // Somebody else may have signed in meanwhile.
            if (_currentUserManager.Id == playerId) OnGetNewsSucceed?.Invoke(response);
        }, error => OrbLog.Log(LogType.News, LogLevel.Info, "{0} {1}", "OnGetNewsFailed", error));
    }

    void Like(LikeArticleRequest request)
    {
        var path = $"users/{_currentUserManager.Id}/news/{request.ArticleId}/likes";
        if (request.HasLikedLocally == true) PostRequestWithToken(path, null, null, null, Failed);
        else DeleteRequestWithToken(path, null, null, null, Failed);
    }

    static void Failed(IErrorInfo error) => OrbLog.Log(LogType.News, "{0} {1}", "OnLikeArticleRequestFailed", error);
}
