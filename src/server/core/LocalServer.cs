using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;

namespace Orb.Server;

/// <summary>
/// A whole game server inside this process: rooms, web services and accounts. Several may run side by side, each in
/// its own data folder; one that starts in the folder of an earlier one goes on where that one ended.
/// </summary>
public sealed class LocalServer : IAsyncDisposable
{
    /// <summary>Connections that haven't signed in, from one address.</summary>
    const int MaxUnknown = 200;

    /// <summary>Milliseconds for which one client may have the game to itself.</summary>
    const int LongestTurn = 5;

    readonly FileStream folderLock;
    readonly GameThread thread = new();
    readonly List<RoomListener> listeners = [];
    readonly List<Socket> webSockets = [];
    RoomListener? chat;
    readonly Game game;
    readonly ServerOptions options;
    WebApplication? web;
    Task copying = Task.CompletedTask;
    bool opened, refusing;

    public ServerAddresses Addresses => game.Addresses;

    public static async Task<LocalServer> StartAsync(ServerOptions? options = null)
    {
        var server = await Task.Run(() => new LocalServer(options ?? new ServerOptions()));
        try
        {
            await server.Open();
            return server;
        }
        catch
        {
            await server.StopAsync();
            throw;
        }
    }

    readonly X509Certificate2 certificate;
    Task<SslStreamCertificateContext> identity = null!;
    Database? database;

    LocalServer(ServerOptions options)
    {
        this.options = options;
        options.MoveFormerData();
        Directory.CreateDirectory(options.DataFolder);
        // Other users of the machine needn't read accounts and letters.
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(options.DataFolder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        folderLock = LockFolder(options.DataFolder);
        try { (certificate, game) = Prepare(); }
        catch
        {
            // The next try needs the ports and the folder.
            foreach (var listener in listeners) listener.Close();
            chat?.Close();
            foreach (var socket in webSockets) socket.Dispose();
            thread.Dispose();
            database?.Dispose();
            folderLock.Dispose();
            throw;
        }
    }

    (X509Certificate2, Game) Prepare()
    {
        ServerAddresses.Withdraw(options.DataFolder); // what an earlier server left behind
        var opening = thread.Run(() => database = new Database(Path.Combine(options.DataFolder, "game.db")));
        var reading = Task.Run(() => new Content(options.ContentFolder)
        {
            Quiet = options.Quiet, Tutorials = options.Tutorials, Shows = options.Shows,
        });
        string host = options.Host ?? HostOf(options.Address);
        var (certificate, publicFile) = Certificate.Open(options.DataFolder, host);
        // Made once for all connections: to look for its issuers takes as long as to read all content.
        identity = Task.Run(() => SslStreamCertificateContext.Create(certificate, null, offline: true));

        var content = reading.GetAwaiter().GetResult();
        if (options.Quiet) content.Parameters["START_WITH_WELCOME_SCREEN"] = content.Parameters["ENABLE_INVITATIONS_AFTER_ROUND"] = "false";
        options.Adjust?.Invoke(content);

        var ports = new Ports(Path.Combine(options.DataFolder, "ports.json"), options.Address, options.FreePorts);
        int http = ports.Choose("http", options.HttpPort, TakeForWeb), https = ports.Choose("https", options.HttpsPort, TakeForWeb);
        int chatPort = ports.Choose("chat", options.ChatPort, p => chat = new RoomListener(options.Address, p, identity).Open());
        var rooms = new List<Room>();
        foreach (var data in content.Rooms)
        {
            int wanted = options.FirstRoomPort > 0 ? options.FirstRoomPort + rooms.Count : data.Port;
            int port = ports.Choose(data.Port.ToString(), wanted,
                p => listeners.Add(new RoomListener(options.Address, p, options.Tls ? identity : null).Open()));
            rooms.Add(new Room(port, data, content.Rules.RuleSets.Single(r => r.Id == data.RuleSet)));
        }
        ports.Save();

        var addresses = new ServerAddresses(host, new Uri($"http://{host}:{http}/"), new Uri($"https://{host}:{https}/"),
            [.. rooms.Select(r => r.Port)], chatPort, options.Tls, publicFile);
        return (certificate, new Game(thread, content, opening.GetAwaiter().GetResult(), rooms, addresses) { LetterWritten = options.LetterWritten });
    }

    void TakeForWeb(int port)
    {
        var socket = new Socket(options.Address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(options.Address, port));
        socket.Listen(); // a port that is only bound could still be taken
        webSockets.Add(socket);
    }

    static FileStream LockFolder(string folder)
    {
        // Somebody may just be looking whether a server runs here.
        for (int i = 0; i < 10; i++)
        {
            if (ServerAddresses.Lock(folder) is { } held) return held;
            Thread.Sleep(50);
        }
        throw new IOException("A server is running already in " + folder);
    }

    /// <summary>Clients need a name for a server that listens everywhere.</summary>
    static string HostOf(IPAddress address)
    {
        if (!address.Equals(IPAddress.Any) && !address.Equals(IPAddress.IPv6Any)) return address.ToString();
        return Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).FirstOrDefault(a => !IPAddress.IsLoopback(a))?.ToString()
            ?? "127.0.0.1";
    }

    async Task Open()
    {
        // Nobody is served before both are there.
        await Task.WhenAll(thread.Run(game.Open), Task.Run(() => web = WebServer.Build(game, webSockets, identity)));
        opened = true;
        KeepCopy();
        await thread.Run(() => thread.Every(TimeSpan.FromHours(1), KeepCopy));
        await web!.StartAsync();
        foreach (var listener in listeners) listener.Serve(Welcome);
        chat!.Serve(game.Feature<ChatServer>().Welcome);
        Addresses.Publish(options.DataFolder);
        OrbLog.Log(ServerLog.Server, LogLevel.Info, "The server runs at {0}, its data in {1}", Addresses.RoomList, options.DataFolder);
    }

    void KeepCopy() => copying = Task.Run(() =>
    {
        try { Database.KeepCopy(Path.Combine(options.DataFolder, "game.db")); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Microsoft.Data.Sqlite.SqliteException)
        {
            OrbLog.LogException(e);
        }
    });

    async void Welcome(Stream stream, IPAddress from, int port)
    {
        var connection = new Connection(stream, from, port);
        thread.Post(() =>
        {
            // One that is dropped stays here until its streams have ended.
            var unknown = game.Connections.Where(c => c.Player == null && !c.Closed && c.From.Equals(from)).ToList();
            if (unknown.Count >= MaxUnknown) unknown[0].Drop("too many from one address");
            game.Connections.Add(connection);
            game.Feature<Sessions>().Greet(connection);
        });
        await connection.Serve(Handle, p => game.FindRoom(p) != null);
        thread.Post(() =>
        {
            game.Connections.Remove(connection);
            game.Feature<Sessions>().Leave(connection);
        });
    }

    async Task Handle(Connection from, List<Msg> messages)
    {
        for (int next = 0; next < messages.Count && !from.Closed;) next = await thread.Run(() => Answer(from, messages, next));
    }

    /// <summary>Answers some messages, but never for long: others have their turn in between.</summary>
    int Answer(Connection from, List<Msg> messages, int next)
    {
        for (long end = Environment.TickCount64 + LongestTurn;
            next < messages.Count && !from.Closed && Environment.TickCount64 <= end;
            next++)
        {
            try { game.Answers.Answer(from, messages[next]); }
            catch (Exception e)
            {
                OrbLog.LogException(e);
                game.Answers.Fail(from, messages[next]);
            }
        }
        return next;
    }

    /// <summary>Does what the console does for one line, and gives what it prints.</summary>
    public string Command(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return "";
        if (words[0] == "refuse") return Refuse(words.ElementAtOrDefault(1) != "off");
        if (!game.Answers.Commands.TryGetValue(words[0], out var command)) return $"There is no command {words[0]}; help lists them.";
        try { return thread.Run(() => command.Run(words[1..])).GetAwaiter().GetResult(); }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException or IndexOutOfRangeException)
        {
            return e.Message + "\n" + command.Help;
        }
    }

    /// <summary>Takes no connections for a while; those that are open stay.</summary>
    string Refuse(bool refuse)
    {
        if (refuse != refusing)
        {
            refusing = refuse;
            foreach (var listener in listeners)
            {
                if (refuse) listener.Close();
                else listener.Open().Serve(Welcome);
            }
        }
        return refuse ? "No new connections." : "Connections are welcome.";
    }

    /// <summary>Does something with the running game, on its thread.</summary>
    public Task<T> Run<T>(Func<Game, T> function) => thread.Run(() => function(game));

    public async Task StopAsync()
    {
        foreach (var listener in listeners) listener.Close();
        chat?.Close();
        if (web != null) await web.StopAsync(new CancellationToken(true));
        if (web != null) await web.DisposeAsync();
        web = null;
        foreach (var socket in webSockets) socket.Dispose();
        try
        {
            await thread.Run(() =>
            {
                thread.CancelTimers();
                // Whoever is still here leaves while there is something to write it down in.
                foreach (var connection in game.Connections.ToList())
                {
                    game.Feature<Sessions>().Leave(connection);
                    connection.Drop("the server stops");
                }
                game.Feature<ChatServer>().Close();
                game.Db.Dispose();
            });
            await copying;
            // Accounts with which no server could start mustn't replace their copy.
            if (opened) KeepCopy();
        }
        catch (OperationCanceledException) { } // stopped before
        thread.Dispose();
        await copying; // the next server in this folder makes one, too
        certificate.Dispose();
        ServerAddresses.Withdraw(options.DataFolder);
        folderLock.Dispose();
    }

    public async ValueTask DisposeAsync() => await StopAsync();
}
