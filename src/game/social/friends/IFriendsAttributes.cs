// What is known of friends, wherever they play. Each lies in a service of its own.

namespace Orb.Bingo.Friends.Membership
{
    public interface IFriendsMembershipManager
    {
        event Action<int, Bingo.Membership.Membership>? FriendMembershipChanged;
        Bingo.Membership.Membership GetFriendMembership(int userId);
    }
}

namespace Orb.Bingo.Friends.StatusMessage
{
    public interface IFriendsStatusMessageManager
    {
        event Action<int, string>? FriendStatusMessageChanged;
        string GetFriendStatusMessage(int userId);
    }
}

namespace Orb.Bingo.Friends.Clan
{
    public readonly record struct FriendsClan(long ClanId, string? ClanName, sbyte ClanAvatarId);

    public interface IFriendsClanManager
    {
        event Action<int, FriendsClan>? FriendClanChanged;
        FriendsClan GetFriendClan(int userId);
    }
}

namespace Orb.Bingo.Friends.ActiveItems
{
    public interface IFriendsActiveItemsManager
    {
        /// <summary>The friend, the type, and the item that he uses now.</summary>
        event Action<int, int, long>? FriendActiveItemUpdatedEvent;
        int CommonAvatarFrameTypeId { get; }

        /// <summary>-1 when there is none.</summary>
        long GetFriendActiveItemByTypeId(int userId, int typeId);
    }
}

namespace Orb.Bingo.Friends.Statistics
{
    public interface IFriendsStatisticsManager
    {
        event Action<int, IReadOnlyDictionary<int, string?>>? FriendStatisticsChanged;

        /// <summary>Null while the server is being asked.</summary>
        IReadOnlyDictionary<int, string?>? GetFriendStatistics(int userId);
        void RequestUserStatistics(int userId);
    }
}
