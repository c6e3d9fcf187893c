using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Bingo.Friends;

/// <summary>Asks for players whose names begin like a text.</summary>
public class SearchFriendsRequest : HttpRequestSignal
{
    public string Name { get; set; } = "";

    /// <summary>Counted from 1.</summary>
    public int Page { get; set; }
    public int Size { get; set; }
}

public class SearchFriendsResponse
{
    public List<SearchFriendsDTO>? users { get; set; }

    public class SearchFriendsDTO
    {
        public string name { get; set; } = "";
        public int id { get; set; }
    }
}

public class SearchFriendsProxy : AccessTokenProxy
{
    public Action<SearchFriendsResponse?>? OnGetFriendsListSucceed { get; set; }
    public Action? OnGetFriendsListFailed { get; set; }

    protected override void OnInitialize() => SignalSubscriber.Subscribe<SearchFriendsRequest>(GetFriendsListHandler);

    void GetFriendsListHandler(SearchFriendsRequest request)
    {
        OrbLog.Log(LogType.Friends, LogLevel.Debug, "SearchFriendsProxy GetFriendsListHandler Start");
        var parameters = new Dictionary<string, string?>
        {
            ["name"] = request.Name, ["page"] = $"{request.Page}", ["size"] = $"{request.Size}",
        };
        GetRequestWithToken("users/", parameters, null, OnGetFriendsListSucceed, error =>
        {
            OrbLog.Log(LogType.Friends, LogLevel.Info, "Can't get players by searching with error: {0}", error);
            OnGetFriendsListFailed?.Invoke();
        });
        OrbLog.Log(LogType.Friends, LogLevel.Debug, "SearchFriendsProxy GetFriendsListHandler End");
    }
}
