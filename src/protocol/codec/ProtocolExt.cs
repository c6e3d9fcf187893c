namespace com.orbalt.client.nio;

/// <summary>Ids of messages that the client makes for itself; they never travel.</summary>
public static class ProtocolExt
{
    public const int UI_CONTINUE = 902, UI_WAIT_PLAYERS = 907, UI_CHANGE_GAME = 909, UI_LOBBY_ROOM_WELCOME_BACK = 922;
}
