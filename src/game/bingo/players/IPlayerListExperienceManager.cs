using Orb.Bingo.Experience;

namespace Orb.Bingo.PlayerList.Experience;

public interface IPlayerListExperienceManager
{
    /// <summary>Zero for players who aren't in the room.</summary>
    LevelExperienceData GetLevelExperienceData(long userId);
}
