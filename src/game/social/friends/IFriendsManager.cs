using Orb.Common.CurrentUser;

namespace Orb.Bingo.Friends;

public interface IFriendsManager
{
    event Action<int>? FriendAdded, FriendRemoved;

    BasicPlayer? GetFriend(long id);
    BasicPlayer? GetFriend(string name);
    bool IsFriend(int userId);

    /// <summary>The player has asked him, and he hasn't answered yet.</summary>
    bool IsOutgoingFriendInvite(int userId);

    /// <summary>He has asked the player.</summary>
    bool IsIncomingFriendInvite(int userId);
    void AddFriend(int userId);
    bool RemoveFriend(int id);
    void CancelOutgoingFriendInvite(int userId);
    void ShowFriendListDialog();
    void ClearFriendList(bool removeListener);
}
