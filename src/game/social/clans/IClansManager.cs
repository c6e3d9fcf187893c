namespace Orb.Common.Clan;

public interface IClansManager
{
    event Action? OnUnlockEvent;
    bool Enabled { get; }
    bool IsLockedByLevel { get; }

    void OnGameLoaded();
    void ShowClanDialog(WindowClansController.States state);
}

public static class WindowClansController
{
    public enum States { Unknown = 0, Join = 1, Create = 2, Members = 3, Missions = 4, Ranking = 5, Chat = 6, Settings = 7, MissionsError = 8, JoinPending = 9 }
}
