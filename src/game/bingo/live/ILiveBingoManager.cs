namespace Orb.Bingo.LiveBingo;

/// <summary>The live game that is announced or running.</summary>
public class LiveBingoResponse;

public interface ILiveBingoManager
{
    /// <summary>Null when none is planned.</summary>
    LiveBingoResponse? LiveBingoResponse { get; }

    /// <summary>Asks for news of live games from time to time.</summary>
    void StartAPIUpdate();
}
