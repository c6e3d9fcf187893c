namespace Orb.Bingo.Ignore;

/// <summary>What a player doesn't want to get from another one.</summary>
[Flags]
public enum IgnoreType { Nothing = 0, FriendRequest = 1, PrivateChat = 2, GameChat = 8, LobbyChat = 16, All = FriendRequest | PrivateChat | GameChat | LobbyChat }

/// <summary>Whom the player ignores. The name counts where the id isn't known.</summary>
public interface IIgnoreManager
{
    /// <summary>Whether any of the kinds is ignored.</summary>
    bool IsIgnored(int userId, string userName, IgnoreType type);
    void StartIgnoring(int userId, string userName, IgnoreType type);
    void StopIgnoring(int userId, string userName, IgnoreType type);
}
