namespace Orb.Common.Room;

/// <summary>A room as the servers list it; its port tells it from all others.</summary>
public interface IRoom
{
    event Action<IRoom>? RoomChanged;

    int Port { get; }
    string? Address { get; set; }
    string? Version { get; set; }
    string? Name { get; set; }
    string? ShortName { get; set; }
    string? Lang { get; set; }

    /// <summary>Further languages for which the room is shown, parted by commas.</summary>
    string? VisibleLanguages { get; set; }
    IReadOnlyList<string?> VisibleRegionLanguages { get; }
    bool Visible { get; set; }
    bool Maintenance { get; set; }

    int ThemeId { get; set; }
    int Type { get; set; }
    int Mode { get; set; }
    int JoinPrice { get; set; }
    long Jackpot { get; set; }
    long JackpotLimit { get; set; }
    float JackpotFill { get; }

    int Players { get; set; }
    int MaxPlayers { get; set; }
    bool IsFull { get; }
    bool PlayersLimitReached { get; }
    long MinBalance { get; set; }
    long MaxBalance { get; set; }
    int MinLevel { get; set; }
    int MaxLevel { get; set; }
    int UnlockLevel { get; set; }

    /// <summary>When the buying phase of the current round began, in Unix seconds.</summary>
    int StartTime { get; set; }

    /// <summary>The round's timing, as the room list words it.</summary>
    string? Settings { set; }

    /// <summary>The last row of a list.</summary>
    bool Last { get; set; }

    void RaiseChangedEvent();
}
