namespace Orb.Bingo.Friends.Online;

/// <summary>Which friends are playing now.</summary>
public interface IFriendsOnlineManager
{
    event Action<int>? FriendsOnlineCountChanged;
    int FriendsOnlineCount { get; }

    /// <summary>Ids of the friends in a room, as a new list.</summary>
    List<int> GetFriendsInRoom(int port);
}
