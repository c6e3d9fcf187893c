using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.UnlockRooms;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Collections;

public class WindowFindRoomParameters : IWindowParameters
{
    public required BingoCollection Collection { get; init; }
}

public class WindowFindRoomModel : ParameterizedWindowModel<WindowFindRoomParameters>;

/// <summary>Takes the player to a room where the things of a collection hide: by hand or automatic, and at the price he likes.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowFindRoomController : WindowController<WindowFindRoomView, WindowFindRoomModel>
{
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _bingoRoomsFilterManager = null!;
    [Inject] readonly IBingoUnlockRoomsManager _bingoUnlockRoomsManager = null!;
    [Inject] readonly IBingoRoomManager _bingoRoomManager = null!;

    IBingoRoom? _chosen;

    protected override void OnApplyView(WindowFindRoomView view)
    {
        view.OnJoinRoom += JoinRoom;
        view.OnAutoButtonClick += ShowAutomaticRooms;
        ShowPrices(view);
    }

    void ShowPrices(WindowFindRoomView view)
        => view.Init(GetPrices(DaubingMode.Manual), GetPrices(DaubingMode.AutoScratch), _bingoUnlockRoomsManager.IsAutomaticRoomsLocked);

    int[] GetPrices(DaubingMode mode) =>
    [
        .. _bingoRoomsFilterManager.GetRooms(Model.Parameters.Collection.Stakes, mode).Select(_bingoRoomManager.GetCardPrice).Distinct()
            .Order()
    ];

    /// <summary>The rooms may have filled since the window opened: then the player chooses again.</summary>
    void JoinRoom(DaubingMode mode, int price)
    {
        if (_bingoRoomsFilterManager.GetRecommendedRoom(mode, null, [price]) is not { } room)
        {
            ShowPrices(View!);
            return;
        }
        // Perhaps he sits in such a room already.
        var here = Features.Pane.IsScreenGameVisible ? _bingoRoomManager.GetCurrentRoom() : null;
        _chosen = here != null && _bingoRoomsFilterManager.GetRecommendedRoom(mode, [here], [price]) != null ? here : room;
        Close();
    }

    void ShowAutomaticRooms() => _bingoUnlockRoomsManager.ShowAutomaticRoomsLockedDialog(false);

    /// <summary>Only now: a question about the cards in play would close with the windows below it.</summary>
    protected override void OnViewDestroyed()
    {
        if (_chosen is not { } room) return;
        _chosen = null;
        _collectionsManager.HideCollectionInventory();
        if (!Features.Pane.IsScreenGameVisible || !_bingoRoomManager.IsCurrentRoom(room))
            _bingoRoomsFilterManager.JoinRoom(room, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
    }
}
