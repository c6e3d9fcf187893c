namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

public interface ICurrentUserExperienceWindowManager
{
    void TryShowNonLpsLevelUpDialog();
}
