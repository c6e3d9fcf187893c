using System.Diagnostics;
using System.Text.Json;

namespace Orb.Server.Tests;

public class RestartTests
{
    [Fact]
    public async Task A_server_goes_on_where_the_last_one_ended()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        var (ports, certificate) = (server.Addresses.RoomPorts, server.Addresses.ReadCertificate());
        string folder = Path.GetDirectoryName(server.Addresses.CertificateFile)!;
        Assert.Equal(server.Addresses.Https, ServerAddresses.FindRunning(folder)!.Https);
        await Assert.ThrowsAsync<IOException>(() => LocalServer.StartAsync(new() { DataFolder = folder }));

        await server.Restart();
        Assert.Equal(ports, server.Addresses.RoomPorts);
        Assert.Equal(certificate, server.Addresses.ReadCertificate());
        using var client = await server.Enter(who);
        await server.Server.StopAsync();
        Assert.Null(ServerAddresses.FindRunning(folder));
        Assert.Equal(["game.db", "game.db.copy"], Directory.GetFiles(folder, "game.db*").Select(Path.GetFileName).Order());

        // With another address it needs another certificate, by whose key clients know it again.
        await using var moved = await LocalServer.StartAsync(ServerOptions.Beside(folder) with { Host = "elsewhere.example" });
        Assert.NotEqual(certificate, moved.Addresses.ReadCertificate());
        Assert.Equal(certificate.GetPublicKeyString(), moved.Addresses.ReadCertificate().GetPublicKeyString());
    }

    [Fact]
    public async Task Jackpots_only_grow_or_are_won()
    {
        await using var server = await TestServer.Start();
        long Grow(int cards) => server.Server.Run(game =>
        {
            var rooms = game.Rooms.Where(r => r.Rules.Price == 100 && r.Data.JackpotLimit > 0).ToArray();
            game.Feature<Jackpots>().Grow(rooms[0], cards);
            return rooms.Select(r => r.Jackpot).Distinct().Single() / Ledger.Coin;
        }).Result;

        long before = Grow(0), after = Grow(40);
        Assert.True(after >= before + 200);
        await server.Restart();
        Assert.InRange(Grow(0), after, after + 5000);
        Assert.Equal(25000, Grow(100_000));
        Assert.Equal("25000 coins.", server.Server.Command("jackpot 100"));
        Assert.InRange(Grow(0), before, before + 5000);
    }

    [Theory, InlineData(0), InlineData(.5), InlineData(1)]
    public async Task Damaged_files_keep_no_server_from_starting(double intact)
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        string folder = Path.GetDirectoryName(server.Addresses.CertificateFile)!;
        await server.Server.StopAsync();
        foreach (string file in Directory.GetFiles(folder))
        {
            byte[] bytes = File.ReadAllBytes(file);
            // A disk that failed leaves half of a file, or its length without its content.
            File.WriteAllBytes(file, intact == 1 ? new byte[bytes.Length] : bytes[..(int)(bytes.Length * intact)]);
        }
        await server.Restart();
        using var client = await server.Enter(await server.CreateGuest("Berta"));
        if (intact > 0) Assert.NotEmpty(Directory.GetFiles(folder, "game.db.damaged-*"));
    }

    [Fact]
    public async Task A_virus_scanner_that_reads_a_file_keeps_no_server_from_starting()
    {
        await using var server = await TestServer.Start();
        string folder = Path.GetDirectoryName(server.Addresses.CertificateFile)!, left = Path.Combine(folder, "server.json");
        await server.Server.StopAsync();
        File.WriteAllText(left, "a killed server's");
        // Windows lets nobody delete the file meanwhile.
        var scanner = new FileStream(left, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var scanned = Task.Delay(200).ContinueWith(_ => scanner.Dispose());
        await server.Restart();
        await scanned;
        Assert.Equal(server.Addresses.Https, ServerAddresses.FindRunning(folder)!.Https);
    }

    [Fact]
    public async Task A_folder_that_was_copied_back_write_protected_can_be_played_in()
    {
        await using var server = await TestServer.Start();
        string folder = Path.GetDirectoryName(server.Addresses.CertificateFile)!;
        await server.Server.StopAsync();
        string own = Path.Combine(folder, "The player's own");
        File.WriteAllText(own, "");
        foreach (string file in Directory.GetFiles(folder)) File.SetAttributes(file, FileAttributes.ReadOnly);
        await server.Restart();
        await server.CreateGuest("Anna");
        Assert.True(new FileInfo(own).IsReadOnly);
        File.SetAttributes(own, FileAttributes.Normal);
    }

    [Fact]
    public async Task A_start_that_failed_leaves_ports_and_folder_to_the_next_try()
    {
        string folder = Directory.CreateTempSubdirectory("orb-server-").FullName, obstacle = Path.Combine(folder, "game.db");
        Directory.CreateDirectory(obstacle);
        var options = ServerOptions.Beside(folder);
        await Assert.ThrowsAnyAsync<Exception>(() => LocalServer.StartAsync(options));
        string ports = File.ReadAllText(Path.Combine(folder, "ports.json"));
        Directory.Delete(obstacle);
        await using (await LocalServer.StartAsync(options)) Assert.Equal(ports, File.ReadAllText(Path.Combine(folder, "ports.json")));
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task A_killed_server_forgets_nothing_that_it_answered()
    {
        string folder = Directory.CreateTempSubdirectory("orb-server-").FullName;
        (string, string) who = default;
        long coins = 0;
        for (int round = 0; round < 3; round++)
        {
            using var process = await StartProcess(folder);
            try
            {
                var addresses = ServerAddresses.FindRunning(folder)!;
                using var client = await TestClient.Connect(addresses, addresses.RoomPorts[0]);
                if (round == 0) who = await CreateGuest(addresses, client);
                await client.SignIn(who);
                await client.Load();
                var self = client.Seen.OfType<SAddPlayer>().Single().info!;
                if (round > 0) Assert.Equal((coins, "round " + (round - 1)), (self.balance, self.personalStatusMsg));

                await process.StandardInput.WriteLineAsync("experience 300");
                await client.Expect<SUpdatePlayerRating>();
                client.Send(new Msg.Str(Protocol.C_PERSONAL_STATUS_MSG, "round " + round));
                await client.Expect<SUpdatePlayerStatusMsg>();
                client.Send(new Msg(Protocol.C_CLAIM_LEVEL_UP_GIFT));
                coins = (await client.Expect<SUpdatePlayerRating>()).balance;
            }
            finally { process.Kill(); }
            await process.WaitForExitAsync();
        }
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task A_killed_server_goes_on_with_the_round()
    {
        string folder = Directory.CreateTempSubdirectory("orb-server-").FullName;
        (string, string) who = default;
        List<TestCard> cards = [];
        List<sbyte> balls = [];
        TestCard? daubed = null;

        // It is killed after the cards were bought, after a number was daubed, and after a prize was won.
        await Run(async (client, command) =>
        {
            client.Send(new CJoin());
            while (!client.Seen.Any(m => m.MessageId == BingoProtocol.S_START_SHOPPING)) await command("next");
            client.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 2));
            await client.Expect<SPotBalance>(m => client.Seen.OfType<SSetCard>().Any());
            cards = [.. client.Seen.Select(TestCard.Of).OfType<TestCard>()];
        });
        await Run(async (client, command) =>
        {
            client.Send(new CJoin());
            Assert.Equal(12, (await client.Expect<SJoinSuccessful>()).state);
            foreach (var card in cards) Assert.Equal(card.Rows, TestCard.Of(await client.Expect<SSetCard>())!.Rows);
            await command("next");
            await command("win Anna row");
            while (client.Seen.OfType<SUpdateCard>().All(m => m.rest != -2)) await command("next");
            daubed = cards.Single(c => c.Id == client.Seen.OfType<SUpdateCard>().First().id);
            balls = [.. client.Seen.OfType<SBall>().Select(b => b.ball)];
            var (row, column) = daubed.Find(balls[^1])!.Value;
            client.Send(new CScratch { cardId = daubed.Id, x = row, y = column });
            await client.Expect<SUpdateCard>(m => m.x == row && m.y == column);
        });
        long balance = 0;
        await Run(async (client, command) =>
        {
            client.Send(new CJoin());
            Assert.Equal(13, (await client.Expect<SJoinSuccessful>()).state);
            Assert.Equal(balls, (await client.Expect<SBalls>()).balls!.Single());
            var (row, column) = daubed!.Find(balls[^1])!.Value;
            Assert.True((await client.Expect<SSetCard>(m => m.id == daubed.Id)).pattern![row]![column]);
            while (!client.Seen.OfType<SWinners>().Any(w => w.type == 4))
            {
                client.Seen.Clear();
                await command("next");
                foreach (var ball in client.Seen.OfType<SBall>())
                    if (daubed.Find(ball.ball) is var (r, c))
                        client.Send(new CScratch { cardId = daubed.Id, x = r, y = c });
                await client.Ping();
            }
            Assert.Contains(client.Seen.OfType<SWinners>().Last().winners!, w => w.name == "Anna");
            balance = client.Seen.OfType<SUpdatePlayerRating>().Last(m => m.uid == client.Uid).balance;
        });
        await Run(async (client, _) =>
        {
            Assert.Equal(balance, client.Seen.OfType<SAddPlayer>().Single().info!.balance);
            client.Send(new CJoin());
            Assert.Equal(0, (await client.Expect<SPotBalance>()).balances![4]!.Single());
        });
        Directory.Delete(folder, true);

        async Task Run(Func<TestClient, Func<string, Task>, Task> play)
        {
            using var process = await StartProcess(folder);
            try
            {
                var addresses = ServerAddresses.FindRunning(folder)!;
                // Only "next" brings a ball, however slow the machine is.
                await Command("hold " + addresses.RoomPorts[0]);
                using var client = await TestClient.Connect(addresses, addresses.RoomPorts[0]);
                if (who == default) who = await CreateGuest(addresses, client);
                await client.SignIn(who);
                await client.Load();
                await play(client, async line =>
                {
                    await Command(line);
                    await client.Ping();
                });

                async Task Command(string line)
                {
                    await process.StandardInput.WriteLineAsync(line);
                    await process.StandardOutput.ReadLineAsync();
                }
            }
            finally { process.Kill(); }
            await process.WaitForExitAsync();
        }
    }

    [Fact]
    public async Task A_killed_server_keeps_the_full_jackpot_the_card_of_the_show_and_the_gift()
    {
        string folder = Directory.CreateTempSubdirectory("orb-server-").FullName;
        (string Name, string Credential) who = default;
        var seen = new List<(long Coins, long Jackpot, string Card)>();
        for (int start = 0; start < 2; start++)
        {
            using var process = await StartProcess(folder);
            try
            {
                var addresses = ServerAddresses.FindRunning(folder)!;
                using var client = await TestClient.Connect(addresses, addresses.RoomPorts[0]);
                if (start == 0) who = await CreateGuest(addresses, client);
                await client.SignIn(who);
                await client.Load();
                long coins = client.Seen.OfType<SAddPlayer>().Single().info!.balance;
                if (start == 0)
                {
                    foreach (string line in new[] { "superbingo 25", "gift Anna 500" })
                    {
                        await process.StandardInput.WriteLineAsync(line);
                        await process.StandardOutput.ReadLineAsync();
                    }
                    coins += 500 * Ledger.Coin;
                }
                using var http = TestServer.Pinned(addresses);
                var token = await Post("accesstokens", ("environment", "frontend"), ("userId", "1001"), ("password", who.Credential!));
                http.DefaultRequestHeaders.Add("Orb-Context-Authentication-Token", token.GetProperty("accessToken").GetString());
                string card = (await Post("users/1001/livebingo/claimcard")).GetProperty("card").ToString();
                var rooms = client.Seen.OfType<SUpdateRoomList>().First(l => l.full);
                seen.Add((coins, rooms.jackpot![rooms.name!.Single(r => r.Value == "Hammock Bay").Key], card));

                async Task<JsonElement> Post(string path, params (string, string)[] form)
                {
                    using var answer = await http.PostAsync(path,
                        new FormUrlEncodedContent(form.Select(f => KeyValuePair.Create(f.Item1, f.Item2))));
                    return JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement;
                }
            }
            finally { process.Kill(); }
            await process.WaitForExitAsync();
        }
        Assert.Equal((seen[0].Coins, 10_000 * Ledger.Coin, seen[0].Card), seen[1]);
        Directory.Delete(folder, true);
    }

    static async Task<Process> StartProcess(string folder)
    {
        var process = Process.Start(
            new ProcessStartInfo("dotnet", [typeof(LocalServer).Assembly.Location, "--data", folder, "--free-ports", "--tls", "false"])
            {
                RedirectStandardOutput = true, RedirectStandardInput = true,
            })!;
        while (await process.StandardOutput.ReadLineAsync() is { } line && !line.StartsWith("Clients play")) { }
        return process;
    }

    static async Task<(string, string)> CreateGuest(ServerAddresses addresses, TestClient client)
    {
        using var http = TestServer.Pinned(addresses);
        client.Send(new CCreateGuest { userName = "Anna" });
        return ("Anna", (await TestServer.Fetch(http, await client.Expect<SIngamecomCall>())).Element("encryptedPassword")!.Value);
    }
}
