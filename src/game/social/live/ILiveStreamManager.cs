namespace Orb.Common.LiveStream;

public interface ILiveStreamManager
{
    event Action? OnRegularLiveStreamStart;
    event Action? OnLiveStreamFinished;

    /// <summary>Shows the stream in a window.</summary>
    void ShowDialogMode();
}
