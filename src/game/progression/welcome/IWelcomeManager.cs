namespace Orb.Bingo.Welcome;

/// <summary>The window that greets in the lobby.</summary>
public interface IWelcomeManager
{
    void OpenWindow();
    void CloseWindow();
}
