namespace Orb.Common.LiveStream;

public interface ILiveStreamManager
{
    /// <summary>Shows the stream in a window.</summary>
    void ShowDialogMode();
}
