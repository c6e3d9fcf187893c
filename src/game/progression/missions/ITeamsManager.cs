namespace Orb.Bingo.Missions.Teams;

public interface ITeamsManager
{
    bool IsLockedByLevel { get; }

    /// <summary>The missions of the player's team, or the choice of a team.</summary>
    void OpenTeamsWindow();
}
