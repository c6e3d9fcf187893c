using Orb.Bingo.Game;

namespace Orb.Bingo.CurrentUser.Experience.Room;

/// <summary>Which rooms suit the player's level.</summary>
public interface ICurrentUserExperienceRoomManager
{
    int GetRoomMinLevel(int joinPrice, int minLevel);
    int GetRoomMaxLevel(int joinPrice, int maxLevel);

    /// <summary>0 when no level is needed.</summary>
    int GetRoomUnlockLevel(int joinPrice, int unlockLevel, DaubingMode daubingMode);

    /// <summary>The first level at which rooms of this card price open.</summary>
    int GetFirstUnlockRoomLevel(int cardPrice);
}
