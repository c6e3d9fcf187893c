using Orb.Bingo.Experience;

namespace Orb.Bingo.Experience
{
    public class LevelExperienceData
    {
        public int Level { get; set; }
    }
}

namespace Orb.Bingo.CurrentUser.Experience
{
    public interface ICurrentUserExperienceManager
    {
        LevelExperienceData? GetLevelExperienceData();
    }
}
