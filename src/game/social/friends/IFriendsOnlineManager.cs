using Orb.Framework.Clearable;

namespace Orb.Bingo.Friends.Online;

/// <summary>Where a friend plays, and since when. Nobody knows of a player who is no friend.</summary>
public readonly record struct OnlineInformation(int GameId, int Port, long OnlineSince, long OfflineSince)
{
    public bool Online => OnlineSince >= 0;
}

/// <summary>Which friends are playing now.</summary>
public interface IFriendsOnlineManager : IDisposable, IClearable
{
    int FriendsOnlineCount { get; }
    event Action<int>? FriendsOnlineCountChanged;
    event Action<int, OnlineInformation>? FriendOnlineStatusChanged;
    bool IsOnline(int userId);
    OnlineInformation OnlineInformation(int userId);

    /// <summary>Ids of the friends in a room, as a new list.</summary>
    List<int> GetFriendsInRoom(int port);
}
