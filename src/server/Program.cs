using System.Globalization;
using System.Net;
using System.Runtime.InteropServices;
using Orb.Server;

const string Usage = """
    Runs an Orb Bingo server on its own, for several clients. Type "help" when it runs.
      --data FOLDER       accounts, certificate, chosen ports
      --content FOLDER    rooms, rules, prices, texts
      --address ADDRESS   where to listen; 0.0.0.0 for the whole network (default 127.0.0.1)
      --host NAME         how clients call this machine
      --http PORT, --https PORT, --chat PORT, --rooms FIRST-PORT
      --tls               encrypts the room ports too
      --pack FOLDER       writes themes, backgrounds and sounds there as a content host serves them, and ends
    """;

// Clients and stored files want the same numbers everywhere, whatever this machine's habits.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

ServerOptions options = new();
string? pack = null;
try
{
    for (int i = 0; i < args.Length; i++)
        options = args[i] switch
        {
            "--data" => options with { DataFolder = Path.GetFullPath(args[++i]) },
            "--content" => options with { ContentFolder = Path.GetFullPath(args[++i]) },
            "--address" => options with { Address = IPAddress.Parse(args[++i]) },
            "--host" => options with { Host = args[++i] },
            "--http" => options with { HttpPort = ushort.Parse(args[++i]) },
            "--https" => options with { HttpsPort = ushort.Parse(args[++i]) },
            "--chat" => options with { ChatPort = ushort.Parse(args[++i]) },
            "--rooms" => options with { FirstRoomPort = ushort.Parse(args[++i]) },
            "--free-ports" => options with { FreePorts = true },
            "--tls" => options with { Tls = true },
            "--pack" when (pack = Path.GetFullPath(args[++i])) != null => options,
            _ => throw new FormatException("Unknown option " + args[i]),
        };
}
catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
{
    Console.Error.WriteLine(e.Message + "\n" + Usage);
    return 2;
}

if (pack != null)
{
    Packer.Publish(options.ContentFolder, pack);
    return 0;
}

await using var server = await LocalServer.StartAsync(options);
Console.WriteLine($"Clients play here with --rooms {server.Addresses.RoomList} --trust {server.Addresses.CertificateFile}");

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.TrySetResult();
}

var console = Task.Run(() =>
{
    while (Console.ReadLine() is { } line)
    {
        if (line.Trim() is "stop" or "quit" or "exit")
        {
            end.TrySetResult();
            return;
        }
        Console.WriteLine(server.Command(line));
    }
});
await end.Task;
return 0;
