using System.Net;

namespace Orb.Server;

/// <summary>
/// Slows down whoever tries passwords: after some failures the next attempts don't count for a while. The credentials
/// that the server issues can't be guessed, and always count.
/// </summary>
public sealed class Guessing(Game game) : Feature(game)
{
    const int Free = 10, FreeForAll = 100;
    static readonly TimeSpan Memory = TimeSpan.FromMinutes(1);

    readonly Dictionary<(IPAddress, string), int> failures = [];

    public override void Start() => Game.Thread.Every(Memory, failures.Clear);

    /// <summary>
    /// Somebody tries a password. It counts as wrong until it turns out to be right, so that no more are checked
    /// at once than one after the other.
    /// </summary>
    public bool Begin(IPAddress from, string? name)
    {
        if (!Allows(from, name)) return false;
        Count(from, name, 1);
        return true;
    }

    public void Right(IPAddress from, string? name) => Count(from, name, -1);

    public bool Allows(IPAddress from, string? name) => failures.GetValueOrDefault(Key(from, name)) < Free
        && failures.GetValueOrDefault(Key(from, null)) < FreeForAll;

    public void Failed(IPAddress from, string? name) => Count(from, name, 1);

    void Count(IPAddress from, string? name, int by)
    {
        // Whoever tries a new name each time is slowed down as well: each check costs the machine some work.
        foreach (var key in new[] { Key(from, name), Key(from, null) })
            failures[key] = Math.Max(0, failures.GetValueOrDefault(key) + by);
    }

    static (IPAddress, string) Key(IPAddress from, string? name) => (from, name?.ToLowerInvariant() ?? "");
}
