using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Ignore;
using Orb.Bingo.Profile;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;

namespace Orb.Common.Client.list;

/// <summary>
/// A table of players. Its parameters begin with the services for the player, the friends, their presence, and the player records.
/// </summary>
public abstract class SimplePlayerTable<T> : SimpleItemTable<T> where T : BasicPlayer
{
    protected SimplePlayerTable(params object?[] parameters) : base(parameters)
    {
        CurrentUserManager = (ICurrentUserManager?)parameters[0];
        FriendsManager = (IFriendsManager?)parameters[1];
        FriendsOnlineManager = (IFriendsOnlineManager?)parameters[2];
        PlayerFactory = (PlayerFactory?)parameters[3];
        IgnoreManager = Container.Root?.TryResolve<IIgnoreManager>();
        ProfileManager = Container.Root?.TryResolve<IPlayerListProfileManager>();
    }

    protected ICurrentUserManager? CurrentUserManager { get; }
    protected IFriendsManager? FriendsManager { get; }
    protected IFriendsOnlineManager? FriendsOnlineManager { get; }
    protected IIgnoreManager? IgnoreManager { get; }
    protected PlayerFactory? PlayerFactory { get; }
    protected IPlayerListProfileManager? ProfileManager { get; }

    public override void Synch(ItemsList<T> items)
    {
        FollowFriends(true);
        base.Synch(items);
    }

    public override void Desynch()
    {
        FollowFriends(false);
        base.Desynch();
    }

    /// <summary>Friends come and go for as long as the game runs: a table that is put aside must not be held, nor filled again.</summary>
    void FollowFriends(bool follow)
    {
        if (FriendsOnlineManager is not { } friends) return;
        friends.FriendOnlineStatusChanged -= UpdateFriendOnlineStatus;
        friends.FriendsOnlineCountChanged -= UpdateFriendCount;
        if (!follow) return;
        friends.FriendOnlineStatusChanged += UpdateFriendOnlineStatus;
        friends.FriendsOnlineCountChanged += UpdateFriendCount;
    }

    void UpdateFriendCount(int amount) => UpdateData();
    void UpdateFriendOnlineStatus(int userId, OnlineInformation information)
    {
        if (dataSource?.get(userId) != null) UpdateData();
    }

    public virtual void ShowPlayerProfile(BasicPlayer player) => ProfileManager?.Show(player);
}
