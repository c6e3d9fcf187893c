namespace Orb.Server.Tests;

public class SalvageTests
{
    [Fact]
    public async Task A_damaged_page_costs_no_account()
    {
        await using var server = await TestServer.Start();
        for (int i = 0; i < 25; i++) await server.CreateGuest("Guest" + i);
        await server.Restart();
        // What has come since the copy was made counts, too.
        await server.CreateGuest("Anna");
        Task<long> Coins() => server.Server.Run(g => g.Ledger.Balance(g.Accounts.Find("Guest7")!, Unit.Coins));
        await server.Server.Run(g => g.Ledger.Book(g.Accounts.Find("Guest7")!, "found", [(Unit.Coins, 7)]));
        long coins = await Coins();
        string file = Path.Combine(Path.GetDirectoryName(server.Addresses.CertificateFile)!, "game.db");
        await server.Server.StopAsync();
        byte[] sound = File.ReadAllBytes(file);
        for (int page = 0; page < sound.Length / 4096; page += 7)
        {
            byte[] bytes = [.. sound];
            Random.Shared.NextBytes(bytes.AsSpan(page * 4096, 4096));
            File.WriteAllBytes(file, bytes);
            await server.Restart();
            Assert.Equal((page, coins), (page, await Coins()));
            await server.Server.StopAsync();
        }
        await server.Restart();
    }
}
