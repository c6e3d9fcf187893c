namespace Orb.Bingo.Prizes;

/// <summary>The panel of what can be won, and who has won it.</summary>
public interface IPrizesManager
{
    void HidePanel();
    void ResetPrizes();

    /// <summary>Makes the panel of the current room.</summary>
    Task SetLayout(Node container);
}
