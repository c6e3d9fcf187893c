using Orb.Common.Client;
using Orb.Common.Client.content.header.buddies;

namespace Orb.Bingo.Game.LeaveRoom;

/// <summary>The lobby is only a look at the rooms, and cards wait for the player. To another room they can't come along.</summary>
public class LeaveRoomManagerWeb : ILeaveRoomManager
{
    [Inject] readonly IGameManager _gameManager = null!;

    public Action? LeaveRoomTriggered { get; set; }
    public bool CanShowPopup { get; set; } = true;
    public void TryLeaveRoom() => LeaveRoomTriggered?.Invoke();

    public void TryLeaveRoom(Action leave)
    {
        var plays = Env.GetClient().StateId is Protocol.STATE_GAME_ROUND_START or Protocol.STATE_GAME_YOU_MOVE;
        if (!plays || _gameManager.BoughtCardsCount.Value == 0)
        {
            leave();
            return;
        }
        var automatic = _gameManager.DaubingMode.Value == DaubingMode.AutoScratch;
        RoomJump.Ask(Text("LB_CHANGE_ROOM_TITLE"), Text(automatic ? "LB_QUIT_ROOM_AUTOMATIC" : "LB_QUIT_ROOM_MANUAL"), leave);
    }
}
