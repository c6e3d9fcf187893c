namespace Orb.Bingo.Game.LeaveRoom;

/// <summary>Asks nothing: the player only looks at the rooms, and his cards wait for him.</summary>
public class LeaveRoomManagerWeb : ILeaveRoomManager
{
    public Action? LeaveRoomTriggered { get; set; }
    public bool CanShowPopup { get; set; } = true;
    public void TryLeaveRoom() => LeaveRoomTriggered?.Invoke();
    public void TryLeaveRoom(Action leave) => leave();
}
