namespace Orb.Server.Tests;

/// <summary>
/// The road of the event: everything on it is paid once, whatever clients ask for and whenever server or event end.
/// </summary>
public class RegattaTests
{
    const int Main = 6000, NotAvailable = 4;

    static Task<TestServer> Start(int level = 1)
        => TestServer.Start(o => o with { Adjust = content => content.Levels.Regatta = level });

    static Task<long> Coins(TestServer server)
        => server.Server.Run(game => game.Ledger.Balance(game.Accounts.Find("Anna")!, Unit.Coins) / Ledger.Coin);

    static Task<SMissions> Road(TestClient client) => client.Expect<SMissions>(m => m.gameId == 0);

    static async Task<sbyte> Claim(TestClient client, long reward)
    {
        client.Send(new CMissionClaimReward(reward, true));
        return (await client.Expect<SMissionClaimReward>()).statusCode;
    }

    [Fact]
    public async Task An_island_pays_once()
    {
        await using var server = await Start();
        var anna = await server.CreateGuest("Anna");
        long before = await Coins(server), log, reward;
        using (var client = await server.Enter(anna))
        {
            var road = await Road(client);
            Assert.Equal(25, road.missions!.Count);
            Assert.All(road.missionData!, d => Assert.Equal(1, d.status));
            log = road.missionData![0].mainMissionLogId;
            server.Server.Command("sail 130");
            var waiting = (await client.Expect<SMissionRewardGained>()).reward!;
            reward = waiting.id;
            Assert.Equal((Main + 1, log), (waiting.missionId, waiting.mainMissionLogId));
            Assert.Equal([(Main + 1, 2, 100), (Main + 1, 3, 100), (Main + 2, 2, 30)],
                (await client.Expect<SMissionUpdate>()).updates!.Select(u
                    => ((int)u.missionId, (int)u.action, (int)u.value)));
            // Neither another island nor another road.
            foreach (long other in (long[])[reward + 1, reward + 24, reward + 100])
                Assert.Equal(NotAvailable, await Claim(client, other));
        }
        await server.Restart();
        using (var client = await server.Enter(anna))
        {
            Assert.Equal([reward], (await Road(client)).rewardData!.Select(r => r!.id));
            Assert.Equal(0, await Claim(client, reward));
            Assert.Equal(NotAvailable, await Claim(client, reward));
        }
        await server.Restart();
        using (var client = await server.Enter(anna))
        {
            Assert.Empty((await Road(client)).rewardData!);
            Assert.Equal(NotAvailable, await Claim(client, reward));
        }
        Assert.Equal(before + 200, await Coins(server));
    }

    [Fact]
    public async Task Whoever_has_taken_everything_sails_the_next_road()
    {
        await using var server = await Start();
        using var client = await server.Enter("Anna");
        await Road(client);
        server.Server.Command("sail 99999");
        var whole = (await client.Expect<SMissionRewardGained>(m => m.reward!.missionId == Main)).reward!;
        Assert.Equal(NotAvailable, await Claim(client, whole.id));
        for (int island = 24; island > 0; island--) Assert.Equal(0, await Claim(client, whole.id - island));
        Assert.Equal(0, await Claim(client, whole.id));
        var next = await client.Expect<SMissionInfo>();
        Assert.Equal((Main + 100, 0), ((int)next.missions![0].id, (int)next.missionData!.Sum(d => d.value)));
        Assert.NotEqual(whole.mainMissionLogId, next.missionData![0].mainMissionLogId);
    }

    [Fact]
    public async Task What_waits_at_the_end_is_paid_by_itself()
    {
        await using var server = await Start();
        var anna = await server.CreateGuest("Anna");
        long before = await Coins(server);
        using (var client = await server.Enter(anna))
        {
            long log = (await Road(client)).missionData![0].mainMissionLogId;
            server.Server.Command("sail 100");
            server.Server.Command("regatta 1");
            var next = await client.Expect<SMissions>(m => m.gameId == 0 && m.missionData![0].mainMissionLogId != log);
            Assert.Equal(0, next.missionData!.Sum(d => d.value));
            Assert.Equal(before + 200, await Coins(server));
            server.Server.Command("sail 100");
        }
        // The next one ends while she is away.
        await server.Until(game => game.Players.Count == 0, "her to be gone");
        server.Server.Command("regatta 0");
        await server.Until(game => game.Db.Value<int>("SELECT count(*) FROM regattas") == 3, "the next event");
        Assert.Equal(before + 200, await Coins(server));
        using (await server.Enter(anna)) Assert.Equal(before + 400, await Coins(server));
    }

    [Fact]
    public async Task A_bubble_bursts_once_and_beginners_have_none()
    {
        await using var server = await Start(level: 3);
        using var client = await server.Enter("Anna");
        server.Server.Command("bubble");
        server.Server.Command("experience 1100");
        await Road(client);
        Assert.DoesNotContain(client.Seen, m => m is SMissionSurprisePoints);
        server.Server.Command("bubble");
        var bubble = await client.Expect<SMissionSurprisePoints>();
        foreach (long id in (long[])[0, bubble.surpriseId + 1, bubble.surpriseId, bubble.surpriseId])
            client.Send(new CMissionClaimSurprisePoints { surpriseId = id });
        Assert.Equal(20, (await client.Expect<SMissionUpdate>()).updates!.Single().value);
        await client.Ping();
        Assert.Single(client.Seen.OfType<SMissionUpdate>(), m => m.updates!.Exists(u => u.missionId == Main + 1));
    }

    [Fact]
    public async Task Of_some_rewards_there_are_only_a_few()
    {
        await using var server = await Start();
        using var client = await server.Enter("Anna");
        var stock = await client.Expect<SMissionStockInfo>();
        Assert.Equal([Main + 14, Main + 114, Main + 214], stock.missions!);
        Assert.All(stock.amountInStock!, left => Assert.InRange(left, 1, 50));
        server.Server.Command("sail 1400");
        var waiting = (await client.Expect<SMissionRewardGained>(m => m.reward!.missionId == Main + 14)).reward!;
        Assert.Equal(0, await Claim(client, waiting.id));
        Assert.Equal(stock.amountInStock![0] - 1, (await client.Expect<SMissionStockUpdate>()).amountInStock);
    }
}
