using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Text;

namespace Orb.Server.Tests;

public class ServerTests
{
    [Fact]
    public async Task Console_commands_reach_the_client()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        // The connection that made her account may still be ending.
        await server.Until(game => game.Connections.Count == 1, "its end");
        Assert.Contains("Anna hasn't that much", server.Server.Command("coins -100000"));
        foreach (var (command, id) in new (string, short)[]
            {
                ("ping", Protocol.S_PING), ("shutdown 5 Back soon", Protocol.S_SHUTDOWN_IN), ("reconnect", Protocol.S_REQ_RECONNECT),
                ("kicked Spam", Protocol.S_KICKED),
                ("banned 3", Protocol.S_BANNED_2), ("silence 60 Spam", Protocol.S_SILENCED_2), ("unsilence", Protocol.S_STOP_SILENCE),
                ("bank lost", Protocol.S_LOST_CONNECTION_TO_BANK), ("bank restored", Protocol.S_RESTORED_CONNECTION_TO_BANK),
                ("problem", Protocol.S_CONNECTION_PROBLEM), ("resume", Protocol.S_RESUME_GAME), ("param Anna A b c", Protocol.S_PARAM),
                ("web {\"action\":\"reloadGifts\"}", Protocol.S_WEB_COMMAND), ("gzip", Protocol.S_COMPRESSED_MSG),
                ("coins 10", Protocol.S_UPDATE_PLAYER_RATING),
                ("member 1", Protocol.S_UPDATE_PLAYER_VIP_STATUS), ("item 12", Protocol.S_UPDATE_PLAYER_ACTIVE_GAME_ITEMS),
                ("statistic 2 1", Protocol.S_ACHIEV_UNLOCKED), ("elsewhere", Protocol.S_PLZ_DIE),
            })
        {
            Assert.StartsWith("1 ", server.Server.Command(command));
            await client.Expect(id);
        }
        server.Server.Command("batch");
        Assert.Equal(["BATCH_1", "BATCH_2"], (await client.Expect<SBatchMsg>()).msgs.Cast<SParam>().Select(p => p.key));
        Assert.Equal("b c", client.Seen.OfType<SParam>().Single().value);
        Assert.Contains("A number is missing", server.Server.Command("shutdown"));
        Assert.Contains("KEY VALUE", server.Server.Command("param"));

        server.Server.Command("refuse");
        await Assert.ThrowsAnyAsync<SocketException>(() => server.Connect());
        server.Server.Command("refuse off");
        using var other = await server.Connect();
        server.Server.Command("refuse-login 7");
        other.RequestSignIn(("Anna", ""));
        Assert.Equal(7, (await other.Expect<SLoginFailed>()).reason);
        server.Server.Command("drop");
        await other.ExpectEnd();
        await client.ExpectEnd();
    }

    [Fact]
    public async Task Console_commands_answer_wrong_words_with_a_sentence()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        // Without words, these would send her away.
        var commands = server.Server.Command("help").Split('\n').Select(help => help.Split(' ', ':')[0]).Except(["drop", "elsewhere", "kick"]);
        var failures = new List<Exception?>();
        foreach (string command in commands)
            foreach (string words in new[] { "", "x", "-1", "Anna x", "Anna x 1", "Anna -1" })
                failures.Add(Record.Exception(() => server.Server.Command($"{command} {words}")));
        Assert.All(failures, Assert.Null);
        Assert.StartsWith("There is no wheel x.", server.Server.Command("gift-spins Anna x 1"));
    }

    [Fact]
    public async Task Rooms_live_and_players_see_each_other()
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content => content.Rooms[0] = content.Rooms[0] with { BuyingTime = 1 },
        });
        using var anna = await server.Enter("Anna");
        using var bert = await server.Enter("Bert");
        Assert.Equal("Bert", (await anna.Expect<SAddPlayer>(m => m.info!.uid == bert.Uid)).info!.name);
        Assert.Contains(bert.Seen.OfType<SPlayerList>().Single().players!, p => p.name == "Anna");
        bert.Send(new Msg.Int(Protocol.C_PERSONAL_STATUS, Protocol.STATUS_BUSY));
        Assert.Equal(Protocol.STATUS_BUSY, (await anna.Expect<SUpdatePlayerStatus>(m => m.uid == bert.Uid)).personalStatus);

        var change = await anna.Expect<SUpdateRoomList>(m => !m.full);
        Assert.True(change.players!.Count < server.Addresses.RoomPorts.Count, "differences, not everything");

        bert.Dispose();
        Assert.Equal(bert.Uid,
            ((Msg.Int)await anna.Expect(m => m is Msg.Int { MessageId: Protocol.S_REMOVE_PLAYER } i && i.Value == bert.Uid, "farewell"))
            .Value);
    }

    [Fact]
    public async Task A_round_goes_through_its_phases()
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content =>
            {
                content.Rooms.RemoveRange(1, content.Rooms.Count - 1);
                content.Shorten(sale: 1, ball: 10);
            },
        });
        using var client = await server.Enter("Anna");
        long before = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        client.Send(new CJoin());
        await client.Expect<SJoinSuccessful>();
        server.AwaitSale();
        var round = await client.Expect<SBingoRoomRoundTime>();
        Assert.InRange(round.startTime, before, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        await client.Expect(BingoProtocol.S_START_SHOPPING);
        await client.Expect(BingoProtocol.S_STOP_SHOPPING);
        client.Seen.Clear();
        await client.Expect(BingoProtocol.S_SHOPPING_WILL_START_IN);
        var balls = client.Seen.OfType<SBall>().Select(b => b.ball).ToList();
        Assert.True(balls.Count > 20 && balls.Distinct().Count() == balls.Count && balls.All(b => b is >= 1 and <= 75));
    }

    [Fact]
    public async Task A_hostile_client_harms_only_itself()
    {
        await using var server = await TestServer.Start();
        using var good = await server.Enter("Anna");

        byte[] huge = new byte[7];
        BinaryPrimitives.WriteInt16BigEndian(huge, Protocol.C_LOGIN);
        BinaryPrimitives.WriteInt32BigEndian(huge.AsSpan(2), int.MaxValue);
        using var giant = await server.Connect();
        giant.Send(huge);
        await giant.ExpectEnd();

        using var liar = await server.Connect();
        liar.Send(Encoding.Latin1.GetBytes("not a message at all, and no end of it"));
        await liar.ExpectEnd();

        // Some damaged messages and values of the wrong kind do no harm; nothing but damaged ones are too many.
        using var noise = await server.Enter("Bert");
        noise.Send(new Msg.Str(Protocol.C_PERSONAL_STATUS, "busy"));
        noise.Send(new Msg.Int(Protocol.C_PERSONAL_STATUS, 4711));
        byte[] damaged = [.. Frames.Write(new CCreateGuest { userName = "Carla" })[..^1]];
        damaged[5]--;
        for (int i = 0; i < 10; i++) noise.Send(damaged);
        await noise.Ping();
        for (int i = 0; i < 11; i++) noise.Send(damaged);
        await noise.ExpectEnd();

        using var half = new StringContent("--half");
        half.Headers.ContentType = new("multipart/form-data") { Parameters = { new("boundary", "half") } };
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Http.PostAsync("accesstokens", half)).StatusCode);

        // Whoever keeps asking for expensive things loses his connection.
        using var curious = await server.Connect();
        for (int i = 0; i < 101; i++) curious.Send(new CQueryParams { format = 1 });
        await curious.ExpectEnd();

        // One floods and never reads; the others' pings are answered at once all the same.
        using var greedy = new TcpClient(server.Addresses.Host, server.Addresses.RoomPorts[0]);
        var stream = greedy.GetStream();
        byte[] question = Frames.Write(new Msg.LongM(Protocol.C_PONG, 1));
        var flood = Task.Run(() =>
        {
            try
            {
                while (true) stream.Write(question);
            }
            catch (Exception e) when (e is IOException or InvalidOperationException) { } // closed below, perhaps in the middle of it
        });
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 20; i++) await good.Ping();
        Assert.True(clock.ElapsedMilliseconds < 10_000, $"{clock.ElapsedMilliseconds} ms for 20 pings");
        greedy.Close();
        await flood;
    }

    [Fact]
    public async Task Encrypted_rooms_are_reached_through_the_preamble()
    {
        await using var server = await TestServer.Start(o => o with { Tls = true });
        var addresses = server.Addresses;
        var known = addresses.ReadCertificate();
        int room = addresses.RoomPorts[5];

        async Task<Stream> Encrypt(Stream stream, string preamble)
        {
            var tls = new SslStream(stream, false, (_, offered, _, _) => offered?.Equals(known) == true);
            await tls.AuthenticateAsClientAsync(addresses.Host);
            await tls.WriteAsync(Encoding.Latin1.GetBytes(preamble));
            return tls;
        }
        Task<TestClient> Connect(string preamble)
            => TestClient.Connect(addresses, addresses.RoomPorts[0], stream => Encrypt(stream, preamble));

        var who = await CreateGuest();
        using (var client = await Connect($"orbgs=127.0.0.1:{room}{new string(' ', 14)}\0"))
        {
            await client.SignIn(who);
            Assert.Equal(room, await server.Server.Run(game => game.Players.Values.Single().Room!.Port));
        }
        using var socket = new TcpClient(addresses.Host, addresses.RoomPorts[0]);
        using var elsewhere = await Encrypt(socket.GetStream(), "orbgs=10.0.0.1:80\0");
        await elsewhere.CopyToAsync(Stream.Null).WaitAsync(TimeSpan.FromSeconds(5)); // the server ends it

        async Task<(string, string)> CreateGuest()
        {
            using var client = await Connect("");
            client.Send(new CCreateGuest { userName = "Anna" });
            return ("Anna", (await server.Fetch(await client.Expect<SIngamecomCall>())).Element("encryptedPassword")!.Value);
        }
    }

    [Fact]
    public async Task Pictures_are_known_again_by_their_tag()
    {
        await using var server = await TestServer.Start();
        using var first = await server.Http.GetAsync("avatars/100/captain_bo.png");
        Assert.Equal("image/png", first.Content.Headers.ContentType!.MediaType);
        using var request = new HttpRequestMessage(HttpMethod.Get, "avatars/100/captain_bo.png");
        request.Headers.IfNoneMatch.Add(first.Headers.ETag!);
        Assert.Equal(304, (int)(await server.Http.SendAsync(request)).StatusCode);
        foreach (string path in new[]
            { "images/none.png", "avatars/100/nobody.png", "achievements/200/..%2F..%2Frooms.png", "help/..%2Frooms" })
            Assert.Equal(404, (int)(await server.Http.GetAsync(path)).StatusCode);
    }
}
