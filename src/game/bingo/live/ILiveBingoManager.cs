using Orb.Bingo.Campaigns;

namespace Orb.Bingo.LiveBingo;

/// <summary>A live game that a campaign announces.</summary>
public class LiveBingoFeature : Feature
{
    public override FeatureType Type => FeatureType.LiveBingo;

    /// <summary>In the player's own time.</summary>
    public DateTime StartingTime { get; init; }
    public CampaignsResponse.CallToAction? CallToAction { get; init; }
    public override string ToString() => $"{base.ToString()}, startingTime: {StartingTime:g}, action: {CallToAction?.buttonAction}";
}

/// <summary>Follows the live game: what the operator tells of it, and the player's card.</summary>
public interface ILiveBingoManager : IDisposable
{
    event Action<LiveBingoResponse>? OnAPIUpdated;
    event Action<LiveBingoFeature>? OnCMUpdated;

    /// <summary>"inactive", "precountdown", "countdown", "live" or "started".</summary>
    event Action<string>? OnStatusChanged;
    event Action<string[][]>? OnCardClaimed;

    /// <summary>The player has no card after all, and may try again.</summary>
    event Action? OnClaimFailed;

    /// <summary>All balls so far.</summary>
    event Action<string[]>? OnBallDropped;

    /// <summary>All notices of the host.</summary>
    event Action<string[]>? OnNotificationUpdated;

    /// <summary>All prizes that somebody has won.</summary>
    event Action<string[]>? OnWinConditionGlobal;

    /// <summary>A prize that the player has won.</summary>
    event Action<string>? OnWinConditionPersonal;

    /// <summary>Seconds until it starts.</summary>
    event Action<int>? OnTimerUpdated;
    event Action<bool>? OnMutedUpdated;
    event Action? OnTimerFinished;

    /// <summary>The player wants to leave the show.</summary>
    event Action? OnLeave;

    /// <summary>The player looks at the game again.</summary>
    event Action? OnStreamReload;

    /// <summary>Null when none is planned.</summary>
    LiveBingoResponse? LiveBingoResponse { get; }
    bool Muted { get; }

    /// <summary>Asks for news of live games from time to time, until there is one.</summary>
    void StartAPIUpdate();
    void ClaimCard();

    /// <summary>Tells everything once more, at once.</summary>
    void ForceUpdate();
    void Leave();
}
