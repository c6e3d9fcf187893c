namespace Orb.Server.Tests;

/// <summary>A spin ends as it was drawn, whatever ends in between.</summary>
public class WheelTests
{
    const long Classic = 1, Silver = 2;

    static async Task<SWOFSpin> Spin(TestClient client, bool doubles = false)
    {
        client.Send(new CWOFSpin(Classic, doubles));
        return await client.Expect<SWOFSpin>();
    }

    static async Task<SWOFSpins> Ask(TestClient client)
    {
        client.Send(new CWheelOfFortuneReqSettings());
        return await client.Expect<SWOFSpins>();
    }

    [Theory]
    [InlineData("3", false, 250, 0)]
    [InlineData("5", false, 150, 1)] // and a silver spin
    [InlineData("6 0", true, 600, 0)] // doubled
    [InlineData("6 1", true, 0, 0)] // lost
    [InlineData("6", false, 300, 0)] // not staked
    public async Task An_interrupted_spin_is_paid_once(string stops, bool doubles, long coins, long spins)
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        Task<long> Coins() => server.Server.Run(g => g.Ledger.Balance(g.Accounts.Find(who.Name)!, Unit.Coins) / Ledger.Coin);
        long before = await Coins();
        int sector;
        using (var client = await server.Enter(who))
        {
            Assert.Equal((1, -1), ((await Ask(client)).spins![Classic], (await Ask(client)).nextFreeSpinCountdownSec));
            server.Server.Command("wheel " + stops);
            sector = (await Spin(client)).sectorID;
            if (doubles) Assert.Equal(Classic, (await Spin(client, doubles: true)).wheelId);
            // One that turns must not be named, and there is no other.
            var now = await Ask(client);
            Assert.Equal((0, -1), (now.spins![Classic], now.lastSpinSectorId));
            Assert.InRange(now.nextFreeSpinCountdownSec, 14000, 14400);
            Assert.Equal(-1, (await Spin(client)).spinID);
        }
        await server.Restart();
        using var again = await server.Enter(who);
        Assert.Equal(sector, (await Ask(again)).lastSpinSectorId);
        for (int i = 0; i < 2; i++) again.Send(new CWOFSpinFinished("", 0));
        if (coins > 0) Assert.Contains($"paid {coins} coins", (await again.Expect<SAnnouncement>()).announcementJson);
        await again.Ping();
        Assert.Equal(before + coins, await Coins());
        Assert.Equal(spins, (await Ask(again)).spins!.GetValueOrDefault(Silver));
    }
}
