using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Bingo.UnlockRooms;
using Orb.Common.UnlockRooms;
using Orb.Common.Client.content.header.buddies;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Client.content.header;

/// <summary>With a padlock where the player's level isn't enough yet for the friend's room.</summary>
public class BingoItemFriendView : ItemFriendView<IBingoRoom>
{
    Node lockIcon = null!;

    static IBingoRoomsFilterManager Filters => Service<IBingoRoomsFilterManager>();

    [ViewTemplate(FriendTableView.Folder + "friends_item_online_windows")]
    static Node Build()
    {
        var row = BuildFriend<BingoItemFriendView>();
        row.lockIcon = Kit.Icon(row.changeRoom.Node, "lock", shadow: true, name: "Lock").Node.Dock(0, 1, -10, 6, 24, 24);
        return row.Node;
    }

    IBingoRoom? Room => Player == null
        ? null
        : RoomsManager.GetRoom(Service<Friends.Online.IFriendsOnlineManager>().OnlineInformation(Player.Id).Port) ?? Player.CurrentRoom;

    static bool IsOpen(IBingoRoom room) => Filters.GetFilter<BingoFilterByAvailableToJoinAutomatic>().Validate(room)
        && Filters.GetFilter<BingoFilterByAvailableToJoinByPrice>().Validate(room);

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        lockIcon.Active = Room is { } room && !IsOpen(room);
    }

    /// <summary>Whoever can't follow because of his level is told so when he tries; full rooms and those for members show no way in.</summary>
    protected override bool CanSetChangeRoomButtonVisible(IBingoRoom? room)
        => room != null && Service<IBingoRoomManager>().IsClassicRoom(room) && base.CanSetChangeRoomButtonVisible(room)
            && (!IsOpen(room) || Filters.GetFilter<BingoFilterByCanEnter>().Validate(room));

    protected override void ChangeRoom()
    {
        if (Room is not { } room) return;
        var rooms = Service<IBingoRoomManager>();
        var needed = Service<ICurrentUserExperienceRoomManager>()
            .GetRoomUnlockLevel(rooms.GetCardPrice(room), room.UnlockLevel, rooms.GetDaubingMode(room));
        if (Service<ICurrentUserExperienceManager>().GetLastClaimedLevel() < needed)
            Windows.Open<WindowRoomLockedController>(new WindowRoomLockedParameters { Room = room });
        else if (IsOpen(room)) base.ChangeRoom();
        else Service<IBingoUnlockRoomsManager>().TryShowLockedDialog(room);
    }
}
