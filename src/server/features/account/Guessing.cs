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

    public bool Allows(IPAddress from, string? name) => failures.GetValueOrDefault(Key(from, name)) < Free
        && failures.GetValueOrDefault(Key(from, null)) < FreeForAll;

    public void Failed(IPAddress from, string? name)
    {
        // Whoever tries a new name each time is slowed down as well: each check costs the machine some work.
        foreach (var key in new[] { Key(from, name), Key(from, null) }) failures[key] = failures.GetValueOrDefault(key) + 1;
    }

    static (IPAddress, string) Key(IPAddress from, string? name) => (from, name?.ToLowerInvariant() ?? "");
}
