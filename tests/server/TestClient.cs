using System.IO.Compression;
using System.Net.Sockets;
using System.Text;
using System.Threading.Channels;

namespace Orb.Server.Tests;

/// <summary>Speaks the game's protocol as the real client does, without being one.</summary>
public sealed class TestClient : IDisposable
{
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly TcpClient socket = new();
    readonly Channel<Msg> received = Channel.CreateUnbounded<Msg>();
    Stream stream = null!;

    /// <summary>Everything that has been looked at, in order.</summary>
    public List<Msg> Seen { get; } = [];
    public int Uid { get; private set; }

    public static async Task<TestClient> Connect(ServerAddresses to, int port, Func<Stream, Task<Stream>>? wrap = null)
    {
        var client = new TestClient();
        await client.socket.ConnectAsync(to.Host, port);
        client.stream = client.socket.GetStream();
        if (wrap != null) client.stream = await wrap(client.stream);
        _ = client.Receive();
        Assert.Equal(Protocol.GAME_ID_BINGO, (await client.Expect<SVersion>()).gameId);
        await client.Expect(Protocol.S_QUERY_LOGIN);
        return client;
    }

    async Task Receive()
    {
        var reader = new FrameReader(new BingoPlayerMsgFactory());
        try
        {
            while (await reader.ReadAsync(stream) is { } msg) received.Writer.TryWrite(msg);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException) { }
        received.Writer.TryComplete();
    }

    public void Send(Msg msg) => Send(Frames.Write(msg));

    /// <summary>What comes after the server has closed the connection is lost, as it is for any client.</summary>
    public void Send(byte[] bytes)
    {
        try { stream.Write(bytes); }
        catch (Exception e) when (e is IOException or InvalidOperationException) { }
    }

    /// <summary>The next message of a kind; others before it are only remembered.</summary>
    public async Task<Msg> Expect(Func<Msg, bool> wanted, string what)
    {
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            while (true)
            {
                var msg = await received.Reader.ReadAsync(patience.Token);
                Seen.Add(msg);
                if (wanted(msg)) return msg;
            }
        }
        catch (Exception e) when (e is OperationCanceledException or ChannelClosedException)
        {
            throw new Xunit.Sdk.XunitException(
                $"No {what}; the last messages were {string.Join(", ", Seen.TakeLast(12).Select(m => m.MessageId))}");
        }
    }

    public Task<Msg> Expect(short id) => Expect(m => m.MessageId == id, "message " + id);
    public async Task<T> Expect<T>(Func<T, bool>? wanted = null) where T : Msg
        => (T)await Expect(m => m is T t && wanted?.Invoke(t) != false, typeof(T).Name);

    /// <summary>The server has ended the connection.</summary>
    public async Task ExpectEnd()
    {
        using var patience = new CancellationTokenSource(Patience);
        await foreach (var msg in received.Reader.ReadAllAsync(patience.Token)) Seen.Add(msg);
    }

    /// <summary>Everything sent before is dealt with when this returns.</summary>
    public async Task Ping()
    {
        long value = Random.Shared.NextInt64();
        Send(new Msg.LongM(Protocol.C_PONG, value));
        await Expect<Msg.LongM>(m => m.MessageId == Protocol.S_PONG && m.Value == value);
    }

    public void RequestSignIn((string Name, string Credential) who, bool force = false, bool roomSwitch = false) =>
        Send(new CLogin
        {
            user = who.Name, password = who.Credential, gameId = 20, force = force, roomSwitch = roomSwitch, loginInitiator = "initialLoad"
        });

    public async Task<SLoginOK> SignIn((string Name, string Credential) who, bool force = false, bool roomSwitch = false)
    {
        RequestSignIn(who, force, roomSwitch);
        var ok = await Expect<SLoginOK>();
        Uid = ok.uid;
        return ok;
    }

    public async Task<Dictionary<string, string>> QueryParameters(bool light = false)
    {
        Send(new CQueryParams { platform = "mobile", language = "en", format = 1, timestamp = -1, gameId = 20, lightMode = light });
        var pieces = new List<SParams>();
        do pieces.Add(await Expect<SParams>());
        while (!pieces[^1].last);
        await Expect(Protocol.S_END_PARAMS);
        return Unpack(pieces);
    }

    public async Task Load()
    {
        await QueryParameters(light: true);
        Send(new Msg(Protocol.C_LOADED));
        Assert.False(((Msg.Bool)await Expect(Protocol.S_LOADED)).Value);
    }

    static Dictionary<string, string> Unpack(List<SParams> pieces)
    {
        byte[] packed = [.. pieces.SelectMany(p => p.data!).Select(b => (byte)b)];
        using var text = new StreamReader(new GZipStream(new MemoryStream(packed), CompressionMode.Decompress), Encoding.UTF8);
        var tokens = new Queue<string>(text.ReadToEnd().Split('\u0001'));
        var values = new Dictionary<string, string>();

        string[] Take(int count) => [.. Enumerable.Range(0, count).Select(_ => tokens.Dequeue())];
        int Number(string hex) => Convert.ToInt32(hex, 16);

        int count = Number(tokens.Dequeue());
        foreach (var (value, keys) in Take(count).Zip(Take(count)))
            foreach (string key in keys.Split('\u0002'))
                values[key] = value;
        count = Number(tokens.Dequeue());
        int id = 0;
        foreach (var (value, step) in Take(count).Zip(Take(count))) values["LB_" + (id += Number(step))] = value;
        Assert.Empty(tokens);
        return values;
    }

    public void Dispose() => socket.Dispose();
}
