namespace Orb.Bingo.Game;

/// <summary>A whole screen that the content pane shows and hides.</summary>
public interface IScreenBase
{
    bool IsVisible { get; }
    void Show();

    /// <summary>One frame after <see cref="Show"/>.</summary>
    void OnShow();
    void Hide();
}
