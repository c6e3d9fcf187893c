using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.AvatarSquare;
using Orb.Common.Clan.ActiveItems;
using Orb.Common.Clan.Membership;
using Orb.Common.Clan.Online;
using Orb.Common.CurrentUser;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;

namespace Orb.Common.Clan;

/// <summary>How members look: the player himself as he sees himself, others as the server tells of them.</summary>
public class ClanMemberLook(
    ICurrentUserManager _currentUserManager,
    IClansOnlineManager _onlineManager,
    ICurrentUserActiveItemsManager _currentUserItems,
    ICurrentUserMembershipManager _currentUserMembership,
    IClanMemberActiveItemsManager _itemsManager,
    IClanMemberMembershipManager _membershipManager)
{
    public bool IsMe(ClanMember member) => _currentUserManager.IsCurrentPlayer(member.UserId);
    public bool IsOnline(ClanMember member) => IsMe(member) || _onlineManager.IsOnline(member.UserId);

    public long AvatarFrameId(ClanMember member) => IsMe(member)
        ? _currentUserItems.GetActiveItemByTypeId(_itemsManager.CommonAvatarFrameTypeId)
        : _itemsManager.GetUserActiveItemByTypeId(member.UserId, _itemsManager.CommonAvatarFrameTypeId);

    public Flags Membership(ClanMember member)
        => IsMe(member) ? _currentUserMembership.CurrentUserMembership : _membershipManager.GetUserMembership(member.UserId);
}

/// <summary>A member's picture with his name, at the left end of a row.</summary>
public abstract class ClanBaseItemView<TModel, TView> : ListItemView<TModel, TView> where TView : ClanBaseItemView<TModel, TView>
{
    AvatarLook face = null!;
    AvatarImageSquare avatar = null!;
    AvatarFrameView avatarFrame = null!;
    Label playerName = null!;

    protected void BuildMember(Node on, float size, float height, float nameWidth, bool note)
    {
        face = Kit.Avatar(on, "", shadow: false).Centred(34, height / 2 + 1, size);
        (avatar, avatarFrame) = (face.Node.Add<AvatarImageSquare>(), face.Node.Add<AvatarFrameView>());
        playerName = Kit.Text(on, "", Fonts.Strong, Hue.Ink, Align.Left, "Name")
            .At(70, note ? 6 : 0, nameWidth, note ? height / 2 - 4 : height);
    }

    protected void ShowMember(ClanMember member, ClanMemberLook look)
    {
        member.ApplyAvatar(avatar);
        // Who has no frame of his own mustn't keep that of the row's last member.
        avatarFrame.SetFrame(look.Membership(member), look.AvatarFrameId(member));
        face.Online = look.IsOnline(member);
        face.Alpha = face.Online ? 1 : .55f;
        playerName.Text = member.Name;
        playerName.Ink = face.Online ? Hue.Ink : ClanPictures.Soft;
    }
}
