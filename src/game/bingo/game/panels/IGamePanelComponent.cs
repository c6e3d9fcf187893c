namespace Orb.Bingo.Game;

/// <summary>One of the panels that take turns in the middle of the game screen, with the scenery of its room theme.</summary>
public interface IGamePanelComponent
{
    event Action? OnHide;

    string? DefaultThemeBackgroundPath => "game/";
    string? Background => null;
    string? Animation => null;

    /// <summary>What the game screen shows behind this panel.</summary>
    string? ScreenGameBackground => null;
    string? ScreenGameAnimation => null;

    void UpdateBackground(string? assetName, string? defaultBackgroundPath, bool roomThemeEnabled) { }
    void UpdateAnimations(string? assetName, bool roomThemeEnabled) { }
    void Show();
    void Hide();
}
