namespace Orb.Bingo.LiveBingo;

/// <summary>The live game that is announced or running.</summary>
public class LiveBingoResponse;

/// <summary>A live game that a campaign announces.</summary>
public class LiveBingoFeature
{
    public Orb.Common.CallToAction.ButtonAction? Action { get; set; }
}

public interface ILiveBingoManager
{
    event Action<LiveBingoResponse>? OnAPIUpdated;
    event Action<LiveBingoFeature>? OnCMUpdated;

    /// <summary>"inactive", "precountdown", "countdown", "live" or "started".</summary>
    event Action<string>? OnStatusChanged;

    /// <summary>Seconds until it starts.</summary>
    event Action<int>? OnTimerUpdated;

    /// <summary>Tells everything once more, at once.</summary>
    void ForceUpdate();

    /// <summary>Null when none is planned.</summary>
    LiveBingoResponse? LiveBingoResponse { get; }

    /// <summary>Asks for news of live games from time to time.</summary>
    void StartAPIUpdate();
}
