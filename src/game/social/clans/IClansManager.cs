namespace Orb.Common.Clan;

/// <summary>A group of players who play together.</summary>
public abstract class Clan
{
    public abstract long Id { get; }

    /// <summary>The picture of its badge.</summary>
    public abstract string AvatarImage { get; }
    public abstract bool HasUser(long userId);

    /// <summary>He has asked to join and got no answer yet.</summary>
    public abstract bool IsApplicant(long userId);
}

public interface IClansManager
{
    event Action<Clan, WindowClansController.States>? OnMyClanUpdated;
    event Action<Clan>? ClanUpdated;
    event Action? OnUnlockEvent, OnBadgeChanged, OnDescriptionChanged, OnClanIngameReset;
    event Action<int, string>? MemberLeaveClan, OnMilestoneReached;
    event Action<string>? OnJoinClan, OnMissionFinished, OnKickPlayer;
    bool Enabled { get; }
    bool IsLockedByLevel { get; }

    /// <summary>The player's own, if he has one.</summary>
    Clan? MyClan { get; }
    int CurrentMilestone { get; }

    void OnGameLoaded();
    void ShowClanDialog(WindowClansController.States state);
}

public static class WindowClansController
{
    public enum States
    {
        Unknown = 0, Join = 1, Create = 2, Members = 3, Missions = 4, Ranking = 5, Chat = 6, Settings = 7, MissionsError = 8,
        JoinPending = 9
    }
}
