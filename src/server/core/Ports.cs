using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text.Json;

namespace Orb.Server;

/// <summary>
/// Which port serves what. A choice is kept in the data folder: clients remember rooms by their ports, and a server
/// that comes back must be found where it was.
/// </summary>
sealed class Ports(string file, IPAddress address, bool anyFree)
{
    /// <summary>Ports travel as signed 16-bit numbers, and the system hands out its own from above.</summary>
    const int First = 10_000, Last = 32_767;

    readonly Dictionary<string, int> chosen = Read(file);
    readonly HashSet<int> others = OfOthers();

    static Dictionary<string, int> Read(string file)
    {
        try { return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, int>>(File.ReadAllText(file)) ?? [] : []; }
        catch (JsonException) { return []; }
    }

    /// <summary>The port that it had before, or would like, or any that is free.</summary>
    /// <param name="open">Takes the port at once, so that nobody else does.</param>
    public int Choose(string name, int wanted, Action<int> open)
    {
        foreach (int port in Candidates(name, wanted))
        {
            if (port > Last || others.Contains(port) || chosen.Any(c => c.Value == port && c.Key != name)) continue;
            try { open(port); }
            catch (SocketException) { continue; }
            return chosen[name] = port;
        }
        throw new IOException($"{address} has no free port for {name}");
    }

    /// <summary>
    /// Windows gives us a port on which another program of this user listens at all addresses, and that one loses its visitors
    /// from this machine. Elsewhere the system refuses it.
    /// </summary>
    static HashSet<int> OfOthers() => !OperatingSystem.IsWindows() ? [] :
        [.. IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners()
            .Where(l => l.Address.Equals(IPAddress.Any) || l.Address.Equals(IPAddress.IPv6Any)).Select(l => l.Port)];

    IEnumerable<int> Candidates(string name, int wanted)
    {
        if (chosen.TryGetValue(name, out int before)) yield return before;
        else if (!anyFree) yield return wanted;
        for (int i = 0; i < 200; i++) yield return Random.Shared.Next(First, Last + 1);
    }

    public void Save() => Files.Write(file, JsonSerializer.Serialize(chosen));
}
