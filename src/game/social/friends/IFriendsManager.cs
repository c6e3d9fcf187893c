using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Friends;

/// <summary>
/// The player's friends, and who has asked for friendship on either side. The list is the server's: a wish changes it when the answer
/// comes.
/// </summary>
public interface IFriendsManager : IDisposable, IClearable
{
    /// <summary>The server says that a friendship has begun.</summary>
    event Action<BasicPlayer>? FriendAcceptedInvite;

    /// <summary>Somebody is new in the list or stands otherwise to the player.</summary>
    event Action<int>? FriendAdded;
    event Action<int>? FriendRemoved;
    event Action<BasicPlayer>? IncomingFriendInvite;
    event Action<BasicPlayer>? OutgoingFriendInviteSent;

    /// <summary>What a search has found.</summary>
    event Action<List<SearchFriendsResponse.SearchFriendsDTO>>? SuggestedFriends;
    event Action? SearchFailed;

    /// <summary>Friends and requests side by side.</summary>
    PlayerList<BasicPlayer> FriendList { get; }

    BasicPlayer? GetFriend(string name);
    BasicPlayer? GetFriend(int id);
    void AcceptDeclineFriendRequest(int friendId, bool accept);
    void ClearFriendList(bool removeListener);
    void AddListener(ListListener listener);
    void RemoveListener(ListListener listener);
    void AddListener(ItemListener listener);
    void RemoveListener(ItemListener listener);

    /// <summary>To those who are in the list now.</summary>
    void AddAllListeners(ItemListener listener);
    void RemoveAllListeners(ItemListener listener);
    bool IsFriend(string name);
    bool IsFriend(int userId);

    /// <summary>This many wait for the player's answer.</summary>
    int IncomingFriendInvites { get; }

    /// <summary>He has asked the player.</summary>
    bool IsIncomingFriendInvite(int userId);

    /// <summary>The player has asked him, and he hasn't answered yet.</summary>
    bool IsOutgoingFriendInvite(int userId);

    /// <summary>Whether the player may ask him to his table.</summary>
    bool IsInviteAllowed(BasicPlayer? player);
    void ShowFriendListDialog();

    /// <summary>False for somebody who isn't in the list.</summary>
    bool RemoveFriend(int id);
    bool RemoveFriend(string name);
    void AddFriend(string name);
    void AddFriend(int userId);
    void SearchFriends(string text);
    void CancelOutgoingFriendInvite(int userId);
}
