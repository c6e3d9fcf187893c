using System.Diagnostics;
using com.orbalt.external;
using Orb.Bingo.Network;
using Orb.Common.Client;
using Orb.Framework.Core.Network;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.PlatformNetClient.Signals;
using Orb.Server;

namespace Orb.Game.Tests.Net;

/// <summary>The real client against the real server, over real sockets. Only the waiting between attempts is shortened.</summary>
public sealed class ConnectionTests : IAsyncLifetime
{
    sealed class Shell : IMsgProcessor
    {
        public readonly List<Msg> Queue = [];
        public void AddMsg(Msg msg)
        {
            lock (Queue) Queue.Add(msg);
        }
        public void AddMsgFirst(Msg msg)
        {
            lock (Queue) Queue.Insert(0, msg);
        }
    }

    readonly string folder = Directory.CreateTempSubdirectory("orb-net-").FullName;
    readonly World world = new();
    readonly LogCapture log = new();
    readonly Shell shell = new();
    readonly SignalManager signals = new(new LogFormatterResolver());
    readonly BingoNetClient client;
    readonly List<string> seen = [];
    ServerOptions options = null!;
    LocalServer server = null!;

    public ConnectionTests()
    {
        client = new BingoNetClient(signals) { Shell = shell };
        client.Subscribe<Msg>(Protocol.S_QUERY_LOGIN, _ => seen.Add("who?"));
        client.Subscribe<SParam>(Protocol.S_PARAM, m => seen.Add($"{m.key} {m.value?.Length}"));
        client.Subscribe<SBatchMsg>(Protocol.S_BATCH_MSG, m => seen.Add("batch"));
        client.Disconnected += reason => seen.Add("end: " + reason);
        signals.Subscribe<ConnectionSucceededSignal>(s => seen.Add($"up {s.Port}"));
        signals.Subscribe<ConnectionFailedSignal>(_ => seen.Add("failed"));
    }

    public async Task InitializeAsync() => server = await LocalServer.StartAsync(options = ServerOptions.Beside(folder));

    public async Task DisposeAsync()
    {
        client.Dispose();
        await server.StopAsync();
        Directory.Delete(folder, true);
        ServerTrust.Local = null;
        Env.Put("ENABLE_SSL", "false");
        log.Dispose();
        world.Dispose();
    }

    int Room => server.Addresses.RoomPorts[0];
    string Host => server.Addresses.Host;
    ConnectionConfig Config => new() { Address = Host, Port = Room, SocketConnectionTimeoutMs = 5000 };

    /// <summary>Runs frames until something is so; one frame may stand for more time than it takes.</summary>
    void Until(Func<bool> condition, double frame = 0)
    {
        var watch = Stopwatch.StartNew();
        for (double last = 0, now; !condition(); last = now)
        {
            now = watch.Elapsed.TotalSeconds;
            Assert.True(now < 15, "Nothing happened; seen: " + string.Join(", ", seen));
            // Never less, or the client would lose patience with a busy machine.
            world.Step(Math.Max(frame, now - last));
            client.FixedTick();
            Thread.Sleep(1);
        }
    }

    void Start(ConnectionConfig config, int tries = -1, Action? exhausted = null, bool reconnect = false)
    {
        client.CreateConnection(config);
        if (reconnect) client.StartReconnecting();
        var start = Routines.Run(client.StartConnection(tries, exhausted));
        Assert.True(client.IsConnecting && client.IsBroken);
        Until(() => !start.Running);
        Assert.False(client.IsConnecting);
    }

    Task<List<int>> Connections() => server.Run(game => game.Connections.Select(c => c.Port).ToList());

    [Fact]
    public async Task Messages_come_unpacked_to_the_handlers_and_to_the_shell()
    {
        client.Connect(Host, Room);
        Until(() => seen.Contains("who?"));
        Assert.Equal($"up {Room}", seen[0]);

        server.Command("batch");
        server.Command("gzip");
        Until(() => seen.Count == 6);
        Assert.Equal(["BATCH_1 1", "BATCH_2 1", "batch", "GZIP 5000"], seen.Skip(2));
        // What came compressed jumps the queue; its pieces stay behind.
        Assert.Equal(["GZIP", "BATCH_1", "BATCH_2"], shell.Queue.OfType<SParam>().Select(m => m.key));
        Assert.Single(shell.Queue.OfType<SBatchMsg>());

        client.Disconnect(DisconnectReason.Regular);
        Until(() => Connections().Result.Count == 0);
        Assert.Equal(["end: Regular"], seen.Skip(6));
    }

    [Theory]
    [InlineData("drop", 60, "The server closed the connection")]
    [InlineData("mute", 2, "ping timeout")]
    public void A_loss_is_noticed_and_mended(string trouble, int patience, string reason)
    {
        Start(Config with { ConnectionProblemLevelZeroSec = patience }, reconnect: true);
        Until(() => seen.Count == 1);
        server.Command(trouble);
        Until(() => client.IsBroken);
        Assert.True(client.IsBusy && !client.IsConnected);
        Until(() => log.Lines.Any(l => l.Contains("Disconnected with reason " + reason)));
        Until(() => seen.Count == 2, frame: .5);
        Assert.True(client.IsConnected && !client.IsBusy);
        Assert.DoesNotContain(shell.Queue, m => m.MessageId == GSConnection.ERR_DISCONNECTED);
    }

    [Fact]
    public void A_loss_is_told_when_nobody_mends_it()
    {
        string? text = null;
        client.DisconnectEvent += t => text = t;
        client.Connect(Host, Room);
        Until(() => client.IsConnected && seen.Contains("who?"));
        server.Command("drop");
        Until(() => text != null);
        Assert.Equal("The server closed the connection", text);
        Assert.Equal(["end: Regular"], seen.Skip(2));
        Assert.Equal(GSConnection.ERR_DISCONNECTED, shell.Queue[^1].MessageId);
    }

    [Theory]
    [InlineData(true, "Kicked")]
    [InlineData(false, "LoggedInOnAnotherDevice")]
    public async Task The_server_can_end_it(bool forGood, string reason)
    {
        client.Connect(Host, Room);
        Until(() => seen.Contains("who?"));
        await server.Run(game =>
        {
            foreach (var c in game.Connections) c.Send(new Msg.Bool(Protocol.S_PLZ_DIE, forGood));
            return 0;
        });
        Until(() => seen.Count == 3);
        Assert.Equal("end: " + reason, seen[2]);
        Until(() => Connections().Result.Count == 0);
        Assert.Equal(3, seen.Count);
    }

    [Fact]
    public async Task Pings_are_answered_and_their_time_is_logged_if_it_makes_sense()
    {
        Start(Config with { SessionEnablePingInChat = true });
        Until(() => seen.Count == 1);
        long answer = 0;
        await server.Run(game =>
        {
            game.Answers.Anyone<Msg.LongM>(Protocol.C_PING, (_, msg) => answer = msg.Value);
            var connection = game.Connections.Single();
            connection.Send(new Msg.LongM(Protocol.S_PING, long.MinValue));
            foreach (var ahead in new[] { 100, -100 })
                connection.Send(new Msg.LongM(Protocol.S_PONG, DateTime.UtcNow.AddSeconds(ahead).ToFileTimeUtc()));
            return 0;
        });
        Until(() => answer == long.MinValue && log.Lines.Any(l => l.Contains("ping: 10")));
        Assert.DoesNotContain(log.Lines, l => l.Contains("ping: -"));
    }

    [Fact]
    public void Tries_are_counted_while_it_reconnects()
    {
        server.Command("refuse");
        var exhausted = 0;
        var start = world.RealNow;
        Start(Config, tries: 3, () => exhausted++, reconnect: true);
        Until(() => exhausted == 1, frame: .25);
        Assert.True(world.RealNow - start >= 30);
        Assert.Equal(3, log.Lines.Count(l => l.Contains("Orb connection failure: ")));
        Assert.False(client.IsBusy);

        client.Connect(Host, Room);
        Until(() => seen.Count == 1);
        Assert.Equal(["failed"], seen);
    }

    [Fact]
    public async Task A_renewed_connection_never_looks_broken_and_leaves_nothing_behind()
    {
        Start(Config);
        Until(() => seen.Count == 1);
        client.Send(new Msg.Int(Protocol.C_CLOSE_CONNECTION, Room));
        Until(() =>
        {
            Assert.False(client.IsBroken);
            return seen.Count == 2;
        });
        Start(Config);
        Until(() => seen.Count == 3 && Connections().Result.Count == 1);
        Assert.DoesNotContain(shell.Queue, m => m.MessageId == GSConnection.ERR_DISCONNECTED);

        await server.StopAsync();
        Until(() => client.IsBroken);
        server = await LocalServer.StartAsync(options);
        Start(Config);
        Until(() => seen.Count == 4);
    }

    [Fact]
    public void A_proxy_is_tried_first_and_passed_over_when_it_fails()
    {
        var other = server.Addresses.RoomPorts[1];
        var config = Config with { Port = other, ProxyAddressNoSSL = Host, ProxyPortNoSSL = Room };
        Start(config);
        Until(() => seen.Count == 1);
        Until(() => Connections().Result is [var room] && room == other); // the server may still be reading what the proxy says
        Assert.Contains(log.Lines, l => l.Contains($"Connected to: {Host}:{Room}"));

        Start(config with { ProxyPortNoSSL = 1 });
        Until(() => seen.Count == 2);
        Assert.Contains(log.Lines, l => l.Contains($"Connected to: {Host}:{other}"));
    }

    [Fact]
    public async Task Once_encryption_is_asked_for_nothing_goes_without()
    {
        var config = Config with { EnableSSL = true, ProxyAddressNoSSL = Host, ProxyPortNoSSL = Room };
        Start(config with { SocketConnectionTimeoutMs = 1000 }); // a server that speaks plain text only
        Assert.True(client.IsBroken);

        await server.StopAsync();
        server = await LocalServer.StartAsync(options = options with { Tls = true });
        Start(config); // a certificate that nobody knows
        Assert.True(client.IsBroken);

        ServerTrust.Local = server.Addresses.ReadCertificate();
        Start(config with { ProxyAddress = Host, ProxyPort = 1 });
        Until(() => seen.Count == 1);
        server.Command("gzip");
        Until(() => seen.Count == 2);

        Env.Put("ENABLE_SSL", "true");
        client.Connect(Host, Room);
        Until(() => seen.Contains($"up {Room}"));
    }
}
