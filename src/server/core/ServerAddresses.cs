using System.Net;
using System.Security.Cryptography.X509Certificates;
using System.Text.Json;

namespace Orb.Server;

/// <summary>Where a server is to be found, and the certificate by which clients know it.</summary>
public sealed record ServerAddresses(
    string Host,
    Uri Http,
    Uri Https,
    IReadOnlyList<int> RoomPorts,
    int ChatPort,
    bool Tls,
    string CertificateFile)
{
    /// <summary>Where a client begins. The list decides about encryption, so nobody may change it on its way.</summary>
    public Uri RoomList => new(Tls ? Https : Http, "scripts/xml/roomlist.xml");

    /// <summary>The public half: the only certificate that clients of this server trust.</summary>
    public X509Certificate2 ReadCertificate() => X509CertificateLoader.LoadCertificateFromFile(CertificateFile);

    /// <summary>Where links in letters and in the chat lead. A server for this machine alone spares the player's browser its certificate.</summary>
    public Uri Letters => IPAddress.TryParse(Host, out var address) && IPAddress.IsLoopback(address) ? Http : Https;

    /// <summary>Where the letters lie that the server would mail.</summary>
    public string Outbox => Path.Combine(Path.GetDirectoryName(CertificateFile)!, "outbox");

    /// <summary>
    /// The server that runs in a data folder at this moment, perhaps in another process, or none. Waits for one that is
    /// just starting.
    /// </summary>
    public static ServerAddresses? FindRunning(string dataFolder)
    {
        if (!Directory.Exists(dataFolder)) return null;
        string file = FileIn(dataFolder);
        for (int i = 0; i < 100; i++)
        {
            using var free = Lock(dataFolder);
            if (free != null) return null;
            if (File.Exists(file)) return JsonSerializer.Deserialize<ServerAddresses>(File.ReadAllText(file));
            Thread.Sleep(50);
        }
        return null;
    }

    internal void Publish(string dataFolder) => Files.Write(FileIn(dataFolder), JsonSerializer.Serialize(this));
    internal static void Withdraw(string dataFolder) => Files.Patiently(() => File.Delete(FileIn(dataFolder)));

    /// <summary>Held by the server for as long as it runs.</summary>
    internal static FileStream? Lock(string dataFolder)
    {
        Files.MakeWritable(dataFolder, "lock", "server.json", "ports.json", "game.db*", "certificate.p*");
        try { return new FileStream(Path.Combine(dataFolder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) { return null; }
    }

    static string FileIn(string dataFolder) => Path.Combine(dataFolder, "server.json");
}
