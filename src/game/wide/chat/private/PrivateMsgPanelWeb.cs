using Orb.Bingo.Friends;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

/// <summary>The private talks above the lines of the column.</summary>
public class PrivateMsgPanelWeb : PrivateMsgPanel
{
    readonly IFriendsManager friends = Service<IFriendsManager>();

    public PrivateMsgPanelWeb(IChatManager chatManager, PrivateMsgPanelViewWeb view) : base(chatManager, view)
    {
        friends.FriendAdded += _ => UpdateBuddy();
        friends.FriendRemoved += _ => UpdateBuddy();
        view.PrivateOverlay.AddFriend.Clicked += AddBuddy;
        view.OnVisiblePrivateOverlay += _ => UpdateBuddy();
    }

    PrivateOverlayViewWeb Overlay => ((PrivateMsgPanelViewWeb)View!).PrivateOverlay;

    /// <summary>Talks that others begin open without a greeting.</summary>
    protected override void Welcome(ChannelPrivate channel, bool chosen)
    {
        if (chosen) base.Welcome(channel, chosen);
    }

    void AddBuddy()
    {
        if (Active is { } talk) friends.AddFriend(talk.Name);
        Overlay.AddFriend.Node.Active = false;
    }

    void UpdateBuddy()
    {
        if (Active is not { } talk) return;
        var other = Players.GetByName(talk.Name) ?? friends.GetFriend(talk.Name);
        // Whoever was already asked needs no second request.
        Overlay.AddFriend.Node.Active = other == null || !friends.IsFriend(other.Id) && !friends.IsOutgoingFriendInvite(other.Id);
    }
}
