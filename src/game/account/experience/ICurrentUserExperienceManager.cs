using Orb.Bingo.Experience;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Experience
{
    /// <summary>How far a player has come.</summary>
    /// <param name="ExperienceLevelCurrent">Gathered since the level began.</param>
    /// <param name="ExperienceLevelEnd">What the whole level takes.</param>
    public readonly record struct LevelExperienceData(int Level, long ExperienceLevelCurrent, long ExperienceLevelEnd);
}

namespace Orb.Bingo.CurrentUser.Experience
{
    /// <summary>The current player's experience and level.</summary>
    public interface ICurrentUserExperienceManager : IClearable, IDisposable
    {
        /// <summary>A new level has been reached, or the gift of one has been paid.</summary>
        event Action<int>? LevelUp;
        event Action<LevelExperienceData>? ExperienceChanged;

        /// <summary>The table by which the player's level counts.</summary>
        sbyte GetSegment();

        /// <summary>The last level whose gift the player has taken.</summary>
        int GetLastClaimedLevel();
        long GetExperienceToNextLevel();

        /// <summary>From 0 to 100.</summary>
        int GetPercentToNextLevel();
        long GetExperienceTotal();
        LevelExperienceData GetLevelExperienceData();
    }
}
