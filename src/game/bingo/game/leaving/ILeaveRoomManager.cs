namespace Orb.Bingo.Game.LeaveRoom;

public interface ILeaveRoomManager
{
    /// <summary>What happens when the player leaves. Whoever is concerned adds a handler.</summary>
    Action? LeaveRoomTriggered { get; set; }

    /// <summary>Whether the player is asked first while cards are in play.</summary>
    bool CanShowPopup { set; }

    /// <summary>Leaves, perhaps after a question.</summary>
    void TryLeaveRoom();

    /// <summary>Goes to another room, perhaps after the same question.</summary>
    void TryLeaveRoom(Action leave);
}

public interface ILeaveRoomManagerMobile : ILeaveRoomManager
{
    void CreateLeaveRoomButton(Node container);
}
