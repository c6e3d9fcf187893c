using Orb.Framework.Clearable;

namespace Orb.Bingo.Ignore;

/// <summary>What a player doesn't want to get from another one.</summary>
[Flags]
public enum IgnoreType
{
    Nothing = 0, FriendRequest = 1, PrivateChat = 2, GameChat = 8, LobbyChat = 16, All = FriendRequest | PrivateChat | GameChat | LobbyChat
}

public enum IgnoreDenyReason { None = 0, Admin = 1, Yourself = 2, MaxReached = 3 }

/// <param name="Attributes">All kinds that are ignored.</param>
public sealed record IgnoredPlayer(int UserId, string Name, IgnoreType Attributes)
{
    public override string ToString() => $"{UserId} - {(string.IsNullOrEmpty(Name) ? "Null" : Name)}";
}

/// <summary>
/// Whom the player ignores. The list is the server's: a wish changes it when the answer comes. Below 1, ids are unknown, and the name
/// counts.
/// </summary>
public interface IIgnoreManager : IClearable, IDisposable
{
    /// <summary>The player as he is ignored now, and the kinds that are new.</summary>
    event Action<IgnoredPlayer, IgnoreType>? StartIgnore;

    /// <summary>The player as he is ignored now, and the kinds that have ended.</summary>
    event Action<IgnoredPlayer, IgnoreType>? StopIgnore;

    /// <summary>The list is empty; with the number of players that it can hold.</summary>
    event Action<int>? StopIgnoreAll;

    /// <summary>The player's own id if he is the reason, else -1.</summary>
    event Action<int, IgnoreDenyReason>? DenyIgnore;

    int IgnoredCount { get; }

    /// <summary>0 until the server has told.</summary>
    int MaxIgnoreCount { get; }
    IReadOnlyList<IgnoredPlayer> IgnoreList { get; }

    /// <summary>Whether any of the kinds is ignored.</summary>
    bool IsIgnored(int userId, string userName, IgnoreType type);
    bool IsTotallyIgnoring(int userId);
    bool IsIgnoringPrivateChat(int userId);
    bool IsIgnoringGameChat(int userId);
    bool IsIgnoringLobbyChat(int userId);
    bool IsIgnoringFriendRequest(int userId);

    void StartIgnoring(int userId, string userName, IgnoreType type);
    void StopIgnoring(int userId, string userName, IgnoreType type);
    void StopIgnoringAll();
}
