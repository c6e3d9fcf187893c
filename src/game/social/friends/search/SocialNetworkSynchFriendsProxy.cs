using Orb.Common.CurrentUser;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Bingo.Friends;

public enum OrbaltAPISocialNetworks { facebook = 0 }

/// <summary>Asks the operator to make friends of those whom the player knows from a social network.</summary>
public class SocialNetworkSynchFriendsRequest : HttpRequestSignal
{
    public OrbaltAPISocialNetworks Network { get; set; }
    public string NetworkAccessToken { get; set; } = "";
}

public class SocialNetworkSynchFriendsResponse
{
    public bool success { get; set; }
}

public class SocialNetworkSynchFriendsProxy(ICurrentUserManager _currentUserManager) : AccessTokenProxy
{
    protected override void OnInitialize() => SignalSubscriber.Subscribe<SocialNetworkSynchFriendsRequest>(Synchronize);

    void Synchronize(SocialNetworkSynchFriendsRequest request) => PostRequestWithToken<SocialNetworkSynchFriendsResponse>(
        $"users/{_currentUserManager.Id}/network/{request.Network}/syncfriends",
        new Dictionary<string, string?> { ["networkAccessToken"] = request.NetworkAccessToken }, null,
        answer => OrbLog.Log(LogType.Friends, LogLevel.Debug, "apiSocialNetworkSynchFriends result : {0}", answer.success),
        error => OrbLog.LogWarning(LogType.Friends, "apiSocialNetworkSynchFriends Failed: {0}", error.Message));
}
