using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList.Experience;
using Orb.Common.AvatarSquare;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Avatar;

/// <summary>A player's picture with its frame; name and level below, if they are wanted.</summary>
public class AvatarView : Component
{
    public const string Template = "common/avatar2";

    AvatarImageSquare _avatarImage = null!;
    Label _nameText = null!;
    Node _levelObject = null!;
    Label _levelText = null!;

    public AvatarFrameView AvatarFrame { get; private set; } = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("avatar2") { SizeDelta = new(96) };
        var view = node.Add<AvatarView>();
        var look = Kit.Avatar(node, "").Node;
        (view._avatarImage, view.AvatarFrame) = (look.Add<AvatarImageSquare>(), look.Add<AvatarFrameView>());
        view._nameText = Kit.Text(node, "", Fonts.Strong, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2), name: "Name");
        view._nameText.Node.AnchorMin = default;
        view._nameText.Node.AnchorMax = new(1, 0);
        view._nameText.Node.SizeDelta = new(40, 22);
        view._nameText.Node.AnchoredPosition = new(0, -15);
        view._levelObject = Kit.Piece(node, "Level", static (c, r) => Orb.Game.Kit.Recipes.Header.LevelStar(c, r), 3, "level").Node;
        (view._levelObject.AnchorMin, view._levelObject.AnchorMax) = (new(-.08f), new(.34f));
        view._levelText = Kit.Text(view._levelObject, "", Fonts.Button.At(16), ButtonHue.Orange.Text).Inside(4, 0, 4);
        return node;
    }

    /// <summary>Somebody who is in the room or a friend.</summary>
    public void Show(IAvatarFrameManager avatarFrameManager, string playerName, bool showName, bool showLevel)
    {
        Service<IAvatarManager>().ApplyAvatar(_avatarImage, playerName, -1);
        avatarFrameManager.ApplyFrame(playerName, AvatarFrame);
        _nameText.Text = playerName;
        _nameText.Node.Active = showName;
        var id = Players.GetByName(playerName)?.Id ?? Service<IFriendsManager>().GetFriend(playerName)?.Id;
        _levelText.Text = $"{(id == null ? 1 : Service<IPlayerListExperienceManager>().GetLevelExperienceData(id.Value).Level)}";
        _levelObject.Active = showLevel;
        ResetPosition();
    }

    /// <summary>The signed-in player with any frame.</summary>
    public void Show(int avatarFrameId)
    {
        Service<ICurrentUserManager>().Me.ApplyAvatar(_avatarImage);
        AvatarFrame.SetFrame(Service<ICurrentUserMembershipManager>().CurrentUserMembership, avatarFrameId);
        _nameText.Node.Active = _levelObject.Active = false;
    }

    public void ResetPosition() => Node.Stretch();

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<AvatarView>()!;
        view._avatarImage.PlayerName = view._nameText.Text = "Captain_Bo";
        view.AvatarFrame.SetMembershipFrame(Membership.Membership.SVip);
        view._levelText.Text = "24";
    }
}
