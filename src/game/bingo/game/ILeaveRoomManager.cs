namespace Orb.Bingo.Game.LeaveRoom;

public interface ILeaveRoomManager
{
    /// <summary>What happens when the player leaves.</summary>
    Action? LeaveRoomTriggered { get; set; }

    /// <summary>Asks first when cards are in play.</summary>
    void TryLeaveRoom();
}
