namespace Orb.Server.Tests;

/// <summary>What missions and teams pay: once each, whatever a client asks for and whenever the server ends.</summary>
public class MissionTests
{
    const int Cards = 1002, Numbers = 1001, Bets = 1008;

    static Task<long> Coins(TestServer server)
        => server.Server.Run(game => game.Ledger.Balance(game.Accounts.Find("Anna")!, Unit.Coins) / Ledger.Coin);
    static SMissions Known(TestClient client) => client.Seen.OfType<SMissions>().Last();
    static List<long> Of(SMissions msg, int group) => [.. msg.groupData!.Where(s => s.groupId == group).Select(s => s.missionId)];

    static async Task<sbyte> Claim(TestClient client, long reward)
    {
        client.Send(new CMissionClaimReward(reward, false));
        return (await client.Expect<SMissionClaimReward>()).statusCode;
    }

    [Fact]
    public async Task A_mission_grows_and_pays_once()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        long before, reward;
        using (var client = await server.Enter(anna))
        {
            Assert.Equal(3, Of(Known(client), Missions.DailyGroup).Count);
            server.Server.Command($"missions {Cards} {Numbers} {Bets}");
            await client.Expect<SMissions>();
            before = await Coins(server);
            server.Server.Command("did card 12");
            Assert.Equal(12, (await client.Expect<SMissionUpdate>()).updates!.Single().value);
            server.Server.Command("did card 100");
            reward = (await client.Expect<SMissionRewardGained>()).reward!.id;
            Assert.Equal([2, 3], (await client.Expect<SMissionUpdate>()).updates!.Select(u => (int)u.action));
            Assert.Equal(1, await Claim(client, 999_999));
        }
        await server.Restart();
        using (var client = await server.Enter(anna))
        {
            Assert.Equal(reward, Known(client).rewardData!.Single()!.id);
            Assert.Equal(0, await Claim(client, reward));
            Assert.Equal(4, await Claim(client, reward));
        }
        await server.Restart();
        using (var client = await server.Enter(anna))
        {
            Assert.Empty(Known(client).rewardData!);
            Assert.Equal(4, await Claim(client, reward));
        }
        Assert.Equal(before + 300, await Coins(server));
    }

    [Fact]
    public async Task One_mission_a_day_can_be_swapped()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        var had = Known(client).groupData!.Where(s => s.groupId == Missions.DailyGroup).ToList();
        client.Send(new CMissionGiveUp { mainMissionLogId = had[1].id });
        var next = (await client.Expect<SMissionInfo>()).groupData!;
        Assert.DoesNotContain(next.missionId, had.Select(s => s.missionId));
        Assert.Equal(0, (await client.Expect<SMissionGiveUp>()).statusCode);
        Assert.Equal([(5, had[1].id), (1, next.id)],
            (await client.Expect<SMissionUpdate>()).updates!.Select(u => ((int)u.action, u.mainMissionLogId)));
        foreach (var (id, code) in new[] { (next.id, 13), (had[1].id, 10), (-1, 10) })
        {
            client.Send(new CMissionGiveUp { mainMissionLogId = id });
            Assert.Equal(code, (await client.Expect<SMissionGiveUp>()).statusCode);
        }
    }

    [Fact]
    public async Task The_next_day_has_other_missions_and_loses_no_reward()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        server.Server.Command($"missions {Cards} {Numbers} {Bets}");
        await client.Expect<SMissions>();
        server.Server.Command("did bet 20");
        long reward = (await client.Expect<SMissionRewardGained>()).reward!.id;
        server.Server.Command("midnight");
        var next = await client.Expect<SMissions>();
        Assert.Equal(4, Of(next, Missions.DailyGroup).Count);
        Assert.Equal(3,
            next.missionData!.Count(d
                => d.missionId < 10_000 && d.value == 0
                && next.groupData!.Any(s => s.id == d.groupLogId && s.groupId == Missions.DailyGroup)));
        Assert.Equal(0, await Claim(client, reward));
    }

    [Fact]
    public async Task A_team_s_reward_is_for_its_players_alone_and_comes_by_itself_after_the_race()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        long before = await Coins(server);
        using (var client = await server.Enter(anna))
        {
            server.Server.Command("points 2 2100");
            long first = Known(client).groupData!.First(s => s.groupId == 3).id;
            Assert.Equal(4, await Claim(client, first));
            foreach (var (team, code) in new[] { (9, 12), (2, 0), (1, 11) })
            {
                client.Send(new CMissionTeamJoin { teamId = team });
                var answer = await client.Expect<SMissionTeamJoin>();
                Assert.Equal([code, team == 9 ? 0 : 2], new[] { answer.statusCode, answer.teamId });
            }
            Assert.Equal(0, await Claim(client, first));
            Assert.Equal(4, await Claim(client, first));
            Assert.Equal(4, await Claim(client, first + 2));
            Assert.Equal(before + 500, await Coins(server));
        }
        for (int day = 0; day < 7; day++) server.Server.Command("midnight");
        using (var client = await server.Enter(anna))
        {
            Assert.Equal(0, Known(client).teamId);
            Assert.Equal(3, client.Seen.OfType<SVouchers>().Last().all![100 * Ledger.Coin]);
            Assert.Equal(before + 500, await Coins(server));
        }
    }
}
