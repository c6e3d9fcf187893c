namespace Orb.Common.LiveStream;

/// <summary>The show of the room that the player is in.</summary>
public interface ILiveStreamManager : IDisposable
{
    event Action? OnRegularLiveStreamStart;
    event Action? OnLiveStreamFinished;

    /// <summary>A show with hosts has begun: the game screen plays it.</summary>
    event Action<LiveStreamResponse.LiveData, LiveStreamResponse.HostData?>? OnHostedLiveStreamReceived;

    /// <summary>Null when there is no show.</summary>
    string? CurrentStreamUrl { get; }

    /// <summary>Shows it in a window.</summary>
    void ShowDialogMode();

    /// <summary>Shows it in a small frame that the player moves about.</summary>
    void ShowFrameMode();
    void HideRegularLiveStreamFrame();
}
