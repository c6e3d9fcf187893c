namespace Orb.Bingo.Loading;

/// <summary>What the player sees while the game loads. Progress and status count only while it is open.</summary>
public interface ILoadingWindowManager
{
    bool IsWindowOpened { get; }
    void OpenLoadingWindow();
    void SetProgressValue(int percent);
    void SetProgressStatus(string text);
    void TryToCloseWindow();
}
