namespace Orb.Bingo.Profile;

public interface ICurrentUserProfileManager
{
    /// <summary>The player's own page.</summary>
    void ShowProfile();
}
