namespace Orb.Bingo.LiveBingo;

public interface ILiveBingoManager
{
    /// <summary>Asks for news of live games from time to time.</summary>
    void StartAPIUpdate();
}
