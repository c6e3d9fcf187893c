namespace Orb.Bingo.Help;

/// <summary>Explains how the game is played.</summary>
public interface IHelpManager
{
    void ShowDialog(int page);
}
