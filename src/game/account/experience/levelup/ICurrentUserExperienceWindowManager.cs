namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

/// <summary>Decides when the player sees what a new level brings.</summary>
public interface ICurrentUserExperienceWindowManager
{
    /// <summary>Called before each attempt to show a new level.</summary>
    Action? OnTryToShowLevelUp { get; set; }

    /// <summary>Invites a player whose level no longer fits the room to another one.</summary>
    void TryShowHigherRoomDialog(int joinPrice, int maxLevel, int minLevel);

    /// <summary>For players without a table of levels.</summary>
    void TryShowNonLpsLevelUpDialog();

    /// <summary>Lets features tell that they are open now.</summary>
    void TryShowUnlockDialogs();

    /// <summary>For players with a table of levels, where the screen allows it.</summary>
    void TryShowLpsLevelUpDialog();

    /// <summary>A window that still waits comes with the next results, or in the lobby: the player begins something else.</summary>
    void PutOff();

    /// <summary>The same, whatever is on the screen.</summary>
    void ForceShowLevelUpDialog();
}
