using Orb.Common.CurrentUser;

namespace Orb.Bingo.Friends;

public interface IFriendsManager
{
    BasicPlayer? GetFriend(long id);
    void ShowFriendListDialog();
    void ClearFriendList(bool removeListener);
}
