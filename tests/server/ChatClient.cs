using System.Net.Security;
using System.Net.Sockets;
using System.Text;

namespace Orb.Server.Tests;

/// <summary>Speaks the chat's protocol, well or badly.</summary>
public sealed class ChatClient : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly TcpClient socket = new();
    StreamReader reader = null!;
    Stream stream = null!;

    public static async Task<ChatClient> Connect(ServerAddresses to)
    {
        var client = new ChatClient();
        await client.socket.ConnectAsync(to.Host, to.ChatPort);
        var known = to.ReadCertificate();
        var tls = new SslStream(client.socket.GetStream(), false, (_, offered, _, _) => offered?.Equals(known) == true);
        await tls.AuthenticateAsClientAsync(to.Host);
        (client.stream, client.reader) = (tls, new StreamReader(tls, Encoding.UTF8));
        return client;
    }

    /// <summary>As the game's client does it, with the key that the game gave to the player.</summary>
    public static Task<ChatClient> Enter(TestServer server, TestClient player, string nick) => Enter(server.Addresses, player, nick);

    public static async Task<ChatClient> Enter(ServerAddresses server, TestClient player, string nick)
    {
        var client = await Connect(server);
        client.Send($"PASS :{(await player.QueryParameters(light: true))["CHAT_IRC_PASSWORD"]}", $"NICK :{nick}",
            $"USER {nick} 0 0 :{nick}");
        await client.Expect($":orb 700 {nick} :key");
        client.Send($"HASHAUTH {await Key(player)} : ");
        await client.Expect($":orb 376 {nick} :End");
        return client;
    }

    public static async Task<string> Key(TestClient player)
    {
        player.Send(new Msg.Bool(Protocol.C_REQ_CHAT_KEY, false));
        return ((Msg.Str)await player.Expect(Protocol.S_ACK_CHAT_KEY)).Value!;
    }

    public void Send(params string[] lines) => stream.Write(Encoding.UTF8.GetBytes(string.Concat(lines.Select(l => l + "\r\n"))));
    public void SendRaw(byte[] bytes) => stream.Write(bytes);

    /// <summary>Lines that were passed over while waiting.</summary>
    public List<string> Seen { get; } = [];

    public Task<string> Expect(string line) => Expect(l => l == line, line);

    public async Task<string> Expect(Func<string, bool> fits, string what)
    {
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            while (await reader.ReadLineAsync(patience.Token) is { } next)
            {
                if (fits(next)) return next;
                Seen.Add(next);
            }
        }
        catch (Exception e) when (e is OperationCanceledException or IOException) { }
        throw new Xunit.Sdk.XunitException($"No \"{what}\" but {string.Join(" | ", Seen.TakeLast(12))}");
    }

    /// <summary>The server has ended the connection.</summary>
    public async Task ExpectEnd()
    {
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            while (await reader.ReadLineAsync(patience.Token) is { } line) Seen.Add(line);
        }
        catch (IOException) { }
    }

    public void Dispose() => socket.Dispose();
}
