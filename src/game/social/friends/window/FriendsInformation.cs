using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.Friends.Clan;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Online;
using Orb.Common.Clan;
using Orb.Common.CurrentUser;

namespace Orb.Bingo.Friends;

/// <summary>What the tabs know of the players, and the order in which they show them.</summary>
public class FriendsInformation(
    IFriendsManager friends,
    IFriendsOnlineManager online,
    IFriendsMembershipManager memberships,
    IFriendsActiveItemsManager items,
    IFriendsClanManager clans,
    ClansConfig clansConfig)
{
    public IFriendsManager Friends => friends;
    public IFriendsOnlineManager Online => online;

    /// <summary>Who is there first, then staff and members, then by name.</summary>
    public IEnumerable<BasicPlayer> InOrder(IEnumerable<BasicPlayer> players) =>
        players.OrderByDescending(p => online.IsOnline(p.Id)).ThenByDescending(p => Rank(memberships.GetFriendMembership(p.Id)))
            .ThenBy(p => p.Name, StringComparer.CurrentCultureIgnoreCase);

    static int Rank(Flags m) => (m.HasFlag(Flags.Employee) ? 8 : 0) + (m.HasFlag(Flags.Admin) ? 4 : 0) + (m.HasFlag(Flags.SVip) ? 2 : 0)
        + (m.HasFlag(Flags.Vip) ? 1 : 0);

    public void Show<TModel, TView>(PlayerItemView<TModel, TView> row, BasicPlayer player) where TView : PlayerItemView<TModel, TView>
    {
        row.SetPlayerInfo(player.Name);
        row.Avatar.PlayerName = player.Name;
        player.ApplyAvatar(row.Avatar);
        // Who has no frame of his own mustn't keep that of the row's last player.
        row.AvatarFrame.SetFrame(memberships.GetFriendMembership(player.Id),
            items.GetFriendActiveItemByTypeId(player.Id, items.CommonAvatarFrameTypeId));
        row.SetClanInfo(clansConfig.EnableOtherPlayerClanIcon, clans.GetFriendClan(player.Id));
    }
}
