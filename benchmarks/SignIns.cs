using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using com.orbalt.bingo.nio;
using com.orbalt.common.nio;
using com.orbalt.common.nio.cmd;
using com.orbalt.nio;
using Orb.Driver;
using Orb.Server;

namespace Orb.Benchmarks;

/// <summary>
/// How long a player waits who signs in while 200 strangers try her password, each from an address of his own.
/// One sign-in of ten may take longer: the server has just begun.
/// </summary>
static class SignIns
{
    const int Guessers = 200, Times = 50;

    public static double WhileOthersGuess() => Measure().GetAwaiter().GetResult();

    static async Task<double> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("orb-guesses-").FullName;
        using var server = new ServerProcess(folder);
        try
        {
            var addresses = server.Start();
            using var own = Web(addresses, 0);
            string guest = await Post(own, "guest", ("username", "Anna")),
                credential = JsonDocument.Parse(guest).RootElement.GetProperty("encryptedPassword").GetString()!;
            await SignIn(addresses, credential);
            using var end = new CancellationTokenSource();
            var guessing = Enumerable.Range(1, Guessers).Select(i => Guess(addresses, i, end.Token)).ToArray();
            var times = new List<double>();
            for (int i = 0; i < Times; i++)
            {
                await Task.Delay(100);
                long start = Stopwatch.GetTimestamp();
                await SignIn(addresses, credential);
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            end.Cancel();
            await Task.WhenAll(guessing);
            return times.Order().ElementAt(Times * 9 / 10);
        }
        finally
        {
            server.Kill();
            Directory.Delete(folder, true);
        }
    }

    static async Task Guess(ServerAddresses server, int number, CancellationToken end)
    {
        using var web = Web(server, number);
        while (!end.IsCancellationRequested)
        {
            await Post(web, "login", ("login", "Anna"), ("password", "secret" + number));
            await Task.Delay(50);
        }
    }

    static HttpClient Web(ServerAddresses server, int number)
    {
        var known = server.ReadCertificate();
        return new(new SocketsHttpHandler
        {
            SslOptions = { RemoteCertificateValidationCallback = (_, offered, _, _) => offered?.Equals(known) == true },
            ConnectCallback = async (to, stop) =>
            {
                var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
                var from = new IPAddress([127, 0, 1, (byte)number]);
                if (!OperatingSystem.IsMacOS()) socket.Bind(new IPEndPoint(from, 0));
                await socket.ConnectAsync(to.DnsEndPoint, stop);
                return new NetworkStream(socket, ownsSocket: true);
            },
        })
        { BaseAddress = server.Https };
    }

    static async Task<string> Post(HttpClient web, string path, params (string, string)[] form)
    {
        using var fields = new FormUrlEncodedContent(form.Select(f => KeyValuePair.Create(f.Item1, f.Item2)));
        using var answer = await web.PostAsync(path, fields);
        return await answer.Content.ReadAsStringAsync();
    }

    /// <summary>As the client does when it is started again.</summary>
    static async Task SignIn(ServerAddresses server, string credential)
    {
        using var socket = new TcpClient { NoDelay = true };
        await socket.ConnectAsync(server.Host, server.RoomPorts[0]);
        var stream = socket.GetStream();
        stream.Write(Frames.Write(new CLogin
        {
            user = "Anna", password = credential, gameId = Protocol.GAME_ID_BINGO, force = true,
        }));
        var reader = new FrameReader(new BingoPlayerMsgFactory());
        while (await reader.ReadAsync(stream) is { } answer)
            if (answer is SLoginOK)
                return;
        throw new IOException("The sign-in was refused.");
    }
}
