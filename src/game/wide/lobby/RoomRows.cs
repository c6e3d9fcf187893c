using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.gui;
using Orb.Common.Client.list;
using Orb.Common.Client.list.view;

namespace Orb.Bingo.RoomList.Web;

/// <summary>A list of rooms in blocks of one price, and what its rows ask it.</summary>
public abstract class RoomRowsTable(
    ICurrentUserExperienceManager experienceManager,
    ICurrentUserExperienceRoomManager experienceRoomManager,
    IBingoRoomManager roomsManager,
    IBingoRoomsFilterManager filterManager,
    params object?[] parameters) : SimpleItemTable<BingoRoomWrapper>(parameters)
{
    protected readonly IBingoRoomManager _roomsManager = roomsManager;

    public ICurrentUserExperienceManager CurrentUserExperienceManager { get; } = experienceManager;
    public ICurrentUserExperienceRoomManager CurrentUserExperienceRoomManager { get; } = experienceRoomManager;

    /// <summary>The language whose rooms it shows.</summary>
    public abstract string GetLang();

    /// <summary>None of its rooms can be entered yet.</summary>
    public virtual bool IsShut => false;

    public int GetRoomUnlockLevel(IBingoRoom room) => CurrentUserExperienceRoomManager.GetRoomUnlockLevel(_roomsManager.GetCardPrice(room),
        room.UnlockLevel, _roomsManager.GetDaubingMode(room));

    public void JoinRoom(BingoRoomWrapper row)
    {
        Tracker.ButtonPressedBingo(TrackingButton.ROOM_LIST_PLAY, row.GetJoinPrice());
        filterManager.JoinRoom(row.GetRoom(), needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
    }
}

/// <summary>Its view: knows the rows, and explains their icons.</summary>
public abstract class RoomRowsView : CachedScrollListView
{
    /// <summary>One note for all of them.</summary>
    [NotCopied] Tooltip? note;

    /// <summary>Rooms of both kinds stand one below the other, and each block tells which it is.</summary>
    public virtual bool IsMixed => false;

    public override string GetItemPrefabPath(object item) => item is not BingoRoomWrapper row ? "" :
        row.IsHeader ? RoomListItemHeaderView.Template :
        row.IsBaseFolding ? RoomListItemFoldingView.Template :
        row.IsSmallFolding ? RoomListItemSmallFoldingView.Template : RoomListItemRowView.Template;

    /// <summary>Explains an icon on which the pointer rests.</summary>
    internal void Explain(PointerEvent e, Node part, string text)
    {
        note ??= new(text, part);
        note.SetTarget(part);
        note.SetText(text);
        note.Show();
    }
}
