namespace Orb.Bingo.PlayerList.Status;

public interface IPlayerListStatusManager
{
    /// <summary>What the server last said of a player in the room; 0 when it said nothing.</summary>
    int GetUserStatus(int userId);
}
