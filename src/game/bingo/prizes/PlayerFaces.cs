using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;
using Orb.Common.AvatarSquare;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;

namespace Orb.Bingo.Prizes;

/// <summary>Winners and speakers as they look in the room. Some have left it meanwhile, and friends may be in another one.</summary>
public static class PlayerFaces
{
    public static void Show(this AvatarLook face, BasicPlayer player)
    {
        var image = face.Node.GetOrAdd<AvatarImageSquare>();
        image.PlayerName = player.Name;
        player.ApplyAvatar(image);
        face.Node.GetOrAdd<AvatarFrameView>().SetFrame(player);
    }

    public static void Show(this AvatarLook face, string name)
        => face.Show(Container.Root?.TryResolve<IPlayerListManager>()?.GetByName(name)
            ?? Container.Root?.TryResolve<IFriendsManager>()?.GetFriend(name) ?? new BasicPlayer(name: name));
}
