namespace Orb.Server;

/// <summary>Somebody in a room: a player, or one of the server's own.</summary>
public abstract class Occupant
{
    public abstract int Id { get; }
    public abstract string Name { get; }
    public Room? Room { get; internal set; }

    /// <summary>The clan to which he belongs.</summary>
    public ClanSign? Clan { get; internal set; }

    /// <summary>How the room's player list shows him.</summary>
    public abstract SPlayerList.Entry Describe();

    /// <summary>Numbers of his profile.</summary>
    public abstract Dictionary<int, string?> Statistics();

    public abstract int Status { get; }
}
