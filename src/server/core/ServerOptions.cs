using System.Net;

namespace Orb.Server;

/// <summary>How to run a local server. Everything has a default.</summary>
public sealed record ServerOptions
{
    /// <summary>Beside the client's files.</summary>
    static readonly string usual = UsersFolder("Orb Bingo"), former = UsersFolder("OrbBingo");

    /// <summary>Accounts, certificate and chosen ports. One server at a time uses it.</summary>
    public string DataFolder { get; init; } = usual;

    static string UsersFolder(string name) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), name, "server");

    /// <summary>What players have from earlier versions comes along.</summary>
    internal void MoveFormerData()
    {
        if (DataFolder == usual) Move(former, usual);
    }

    internal static void Move(string from, string to)
    {
        if (!Directory.Exists(from) || Directory.Exists(to)) return;
        if (ServerAddresses.FindRunning(from) != null) throw new IOException("An earlier version's server still runs in " + from);
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        Directory.Move(from, to);
        if (Path.GetDirectoryName(from) is { } left && !Directory.EnumerateFileSystemEntries(left).Any()) Directory.Delete(left);
    }

    /// <summary>Rooms, rules, prices and texts.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "server-content");

    /// <summary>Where to listen. Only this machine can reach the server, unless told otherwise.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>How clients call this machine; by default it is the address.</summary>
    public string? Host { get; init; }

    /// <summary>Ports of the web services and the chat. If one is taken, the server takes a free one.</summary>
    public int HttpPort { get; init; } = 8080;
    public int HttpsPort { get; init; } = 8443;
    public int ChatPort { get; init; } = 6697;

    /// <summary>The first room's port, from which the others count on; 0 takes the ports of the content files.</summary>
    public int FirstRoomPort { get; init; }

    /// <summary>Takes free ports from the start, for several servers on one machine.</summary>
    public bool FreePorts { get; init; }

    /// <summary>
    /// A server beside any number of others, as tests run it. It has a loopback address of its own where the system gives more
    /// than one: nobody takes its ports while it restarts.
    /// </summary>
    public static ServerOptions Beside(string dataFolder) => new()
    {
        DataFolder = dataFolder, FreePorts = true, Quiet = true, Tutorials = false, Shows = false,
        Address = OperatingSystem.IsMacOS()
            ? IPAddress.Loopback
            : new IPAddress([127, (byte)Random.Shared.Next(1, 255), (byte)Random.Shared.Next(256), (byte)Random.Shared.Next(1, 255)]),
    };

    /// <summary>Gives and offers players nothing by itself, so that no window comes between a test and what it is about.</summary>
    public bool Quiet { get; init; }

    /// <summary>New players begin with the explained first game, and are shown around afterwards.</summary>
    public bool Tutorials { get; init; } = true;

    /// <summary>Shows begin by the clock, and every player hears of them. Otherwise they wait for a command.</summary>
    public bool Shows { get; init; } = true;

    /// <summary>Gets the address of each letter that the server would mail, for the player's browser.</summary>
    public Action<Uri>? LetterWritten { get; init; }

    /// <summary>Encrypts the room ports too.</summary>
    public bool Tls { get; init; }

    /// <summary>Changes the content before the server starts.</summary>
    public Action<Content>? Adjust { get; init; }
}
