using System.Diagnostics;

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
            using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(LocalServer).Assembly.Location, "--data", folder, "--free-ports"])
            {
                RedirectStandardOutput = true, RedirectStandardInput = true,
            })!;
            while (await process.StandardOutput.ReadLineAsync() is { } line && !line.StartsWith("Clients play")) { }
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

    static async Task<(string, string)> CreateGuest(ServerAddresses addresses, TestClient client)
    {
        using var http = TestServer.Pinned(addresses);
        client.Send(new CCreateGuest { userName = "Anna" });
        return ("Anna", (await TestServer.Fetch(http, await client.Expect<SIngamecomCall>())).Element("encryptedPassword")!.Value);
    }
}
