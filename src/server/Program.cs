using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using System.Net;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Orb.Server;

// Clients and stored files want the same numbers everywhere, whatever this machine's habits.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

var data = new Option<string>("--data") { HelpName = "FOLDER", Description = "Accounts, certificate, chosen ports" };
var content = new Option<string>("--content") { HelpName = "FOLDER", Description = "Rooms, rules, prices, texts" };
var address = new Option<IPAddress>("--address")
{
    HelpName = "ADDRESS", Description = "Where to listen; 0.0.0.0 for the whole network", CustomParser = Address,
    DefaultValueFactory = _ => IPAddress.Loopback,
};
var host = new Option<string>("--host") { HelpName = "NAME", Description = "How clients call this machine" };
var http = new Option<ushort>("--http") { HelpName = "PORT" };
var https = new Option<ushort>("--https") { HelpName = "PORT" };
var chat = new Option<ushort>("--chat") { HelpName = "PORT" };
var firstRoom = new Option<ushort>("--rooms") { HelpName = "PORT", Description = "Port of the first room; the others follow it" };
var freePorts = new Option<bool>("--free-ports") { Description = "Takes free ports, for several servers on one machine" };
var tls = new Option<bool>("--tls")
{
    Description = "Encrypts the room ports, too; clients that are told to trust a server insist on it", DefaultValueFactory = _ => true,
};
var quiet = new Option<bool>("--quiet") { Description = "Gives and offers players nothing by itself, for trials" };
var pack = new Option<string>("--pack")
{
    HelpName = "FOLDER", Description = "Writes themes, backgrounds and sounds there as a content host serves them, and ends",
};
var command = new RootCommand("Runs an Orb Bingo server on its own, for several clients. Type \"help\" when it runs.")
    { data, content, address, host, http, https, chat, firstRoom, freePorts, tls, quiet, pack };

var said = command.Parse(args);
if (said.Errors.Count > 0)
{
    foreach (var error in said.Errors) Console.Error.WriteLine(error.Message);
    return 2;
}
if (said.Action != null) return said.Invoke();

var usual = new ServerOptions();
var options = usual with
{
    DataFolder = Former(said.GetValue(data)) ?? Folder(data) ?? usual.DataFolder,
    ContentFolder = Folder(content) ?? usual.ContentFolder,
    Address = said.GetValue(address)!,
    Host = said.GetValue(host),
    HttpPort = Port(http, usual.HttpPort),
    HttpsPort = Port(https, usual.HttpsPort),
    ChatPort = Port(chat, usual.ChatPort),
    FirstRoomPort = said.GetValue(firstRoom),
    FreePorts = said.GetValue(freePorts),
    Tls = said.GetValue(tls),
    Quiet = said.GetValue(quiet),
    Tutorials = !said.GetValue(quiet),
    Shows = !said.GetValue(quiet),
};
if (Folder(pack) is { } target)
{
    Packer.Publish(options.ContentFolder, target);
    return 0;
}

await using var server = await LocalServer.StartAsync(options);
Console.WriteLine($"The letters that it would mail are in {server.Addresses.Outbox}");
if (server.Addresses.Letters.Scheme == Uri.UriSchemeHttps)
{
    // Their links let people into accounts: they aren't sent in the clear.
    using var certificate = server.Addresses.ReadCertificate();
    string print = Convert.ToHexString(certificate.GetCertHash(HashAlgorithmName.SHA256));
    Console.WriteLine("Browsers warn before they follow the links in them. The certificate is this server's if its SHA-256 fingerprint is");
    Console.WriteLine("  " + string.Join(':', print.Chunk(2).Select(pair => new string(pair))));
}
Console.WriteLine($"Clients play here with --rooms {server.Addresses.RoomList} --trust \"{server.Addresses.CertificateFile}\"");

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
        // With a full disk a command can fail; the next one may not.
        try { Console.WriteLine(server.Command(line)); }
        catch (Exception e) { Console.WriteLine(e.Message); }
    }
});
await end.Task;
return 0;

string? Folder(Option<string> option) => said.GetValue(option) is { } folder ? Path.GetFullPath(folder) : null;

// Before, "dotnet run" began in the project's folder: whoever has accounts there under this name keeps them.
static string? Former(string? data)
{
    if (data == null || File.Exists(Path.Combine(data, "game.db"))) return null;
    string former = Path.GetFullPath(data, Path.GetFullPath("../../..", AppContext.BaseDirectory));
    return File.Exists(Path.Combine(former, "game.db")) ? former : null;
}

int Port(Option<ushort> option, int otherwise) => said.GetValue(option) is > 0 and var port ? port : otherwise;

static IPAddress? Address(ArgumentResult said)
{
    if (IPAddress.TryParse(said.Tokens[0].Value, out var address)) return address;
    said.AddError($"\"{said.Tokens[0].Value}\" is no network address.");
    return null;
}
