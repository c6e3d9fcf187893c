namespace Orb.Bingo.Lobby;

public enum RoomListTab { None = -1, Manual = 0, Auto = 1, ModeMania = 2, Favorites = 3, NinetyBall = 4 }

/// <summary>The lobby, where rooms are chosen.</summary>
public class ScreenLobbyBase
{
    /// <summary>Ends when the lobby can be shown, or after this many seconds.</summary>
    public virtual Task WaitUntilBackgroundSet(int timeout) => Task.CompletedTask;
    public virtual void UpdatePanelRoomList() { }
    public virtual void SetTab(RoomListTab tab) { }
}
