using Orb.Bingo.Game;

namespace Orb.Bingo.Experience;

/// <summary>Answers questions about levels and about the rooms that they open. Prices are those of the rooms' cards.</summary>
public interface IExperienceCalculator
{
    /// <summary>Looks up the current player's statistics.</summary>
    Func<int, string?>? GetStatValue { get; set; }

    int CalculateLevel(sbyte segment, long experience);

    /// <summary>The last level whose gift the current player has taken. While that isn't known, the level itself.</summary>
    int CalculateLastClaimedLevel(sbyte segment, long experience);
    Level.Settings? GetCurrentLevelSettings(int currency, int playerLevel, sbyte segment);

    /// <summary>Gathered since the level began.</summary>
    long GetCurrentLevelExperience(sbyte segment, int currentLevel, long experienceTotal);

    /// <summary>What the whole level takes.</summary>
    long GetNextLevelExperience(sbyte segment, int currentLevel, long experienceTotal);

    int GetRoomMaxLevel(int joinPrice, int maxLevel, sbyte segment);
    int GetRoomMinLevel(int joinPrice, int minLevel, sbyte segment);

    /// <summary>The first of all levels at which rooms of the price are open.</summary>
    int GetFirstUnlockRoomLevel(int joinPrice, sbyte segment);

    /// <summary>The level since which, or from which on, such rooms are open to the player; 0 when they always were.</summary>
    int GetRoomUnlockLevel(int joinPrice, int unlockLevel, int userLevel, sbyte segment);

    int GetPercentToNextLevel(sbyte segment, long experience);
    long GetExpToNextLevel(sbyte segment, long experience);
    long GetMinStake(sbyte segment, int level);
    long GetMaxStake(sbyte segment, int level);
    bool IsLevelUp(sbyte segment, long experience, long gain);

    /// <summary>The segment has a table of levels.</summary>
    bool IsLpsActive(sbyte segment);
    Segment? GetLpsSegment(sbyte segment);
    Level? GetLevelSettings(sbyte segment, int level);
    void LpsDataUpdate(SLpsDataUpdateSync message);
}

/// <summary>Rooms where the game daubs by itself may open later.</summary>
public interface IBingoExperienceCalculator : IExperienceCalculator
{
    int GetRoomUnlockLevel(int joinPrice, int unlockLevel, int userLevel, sbyte segment, DaubingMode daubingMode);
    int GetFirstUnlockRoomLevel(int joinPrice, sbyte segment, DaubingMode daubingMode);
}
