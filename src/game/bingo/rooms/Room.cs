namespace Orb.Common.Room;

public abstract class Room : IRoom
{
    const int DefaultMaxPlayers = 250;

    protected Room(int port)
    {
        Port = port;
        Reset();
    }

    public event Action<IRoom>? RoomChanged;

    public int Port { get; }
    public string? Address { get; set; }
    public string? Version { get; set; }
    public string? Name { get; set; }
    public string? ShortName { get; set; }
    public string? Lang { get; set; }
    public string? VisibleLanguages { get; set; }
    public bool Visible { get; set; }
    public bool Maintenance { get; set; }
    public int ThemeId { get; set; }
    public int Type { get; set; }
    public int Mode { get; set; }
    public int JoinPrice { get; set; }
    public long Jackpot { get; set; }
    public long JackpotLimit { get; set; }
    public int Players { get; set; }
    public int MaxPlayers { get; set; }
    public long MinBalance { get; set; }
    public long MaxBalance { get; set; }
    public int StartTime { get; set; }
    public bool Last { get; set; }
    public virtual int MinLevel { get; set; }
    public int MaxLevel { get; set; }
    public virtual int UnlockLevel { get; set; }
    public virtual string? Settings { set { } }

    public IReadOnlyList<string?> VisibleRegionLanguages
        => string.IsNullOrEmpty(VisibleLanguages) ? [Lang] : [.. VisibleLanguages.Split(',').Prepend(Lang).Distinct()];
    public float JackpotFill => JackpotLimit == 0 ? 0 : (float)Jackpot / JackpotLimit;
    public bool IsFull => Players >= (MaxPlayers < 0 ? DefaultMaxPlayers : MaxPlayers);
    public bool PlayersLimitReached => IsFull;

    /// <summary>Forgets all that the servers told.</summary>
    protected internal virtual void Reset()
    {
        Address = Version = Name = ShortName = Lang = VisibleLanguages = null;
        Visible = Maintenance = Last = false;
        ThemeId = Type = JoinPrice = Players = MaxPlayers = StartTime = MinLevel = MaxLevel = -1;
        Jackpot = JackpotLimit = MinBalance = MaxBalance = -1;
        Mode = 1;
        UnlockLevel = int.MaxValue;
    }

    public void RaiseChangedEvent() => RoomChanged?.Invoke(this);
}
