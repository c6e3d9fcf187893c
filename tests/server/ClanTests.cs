using com.orbalt.common.nio.cmd.data;

namespace Orb.Server.Tests;

/// <summary>Clans as the clients of several players see them, and what only their leaders may do.</summary>
public class ClanTests
{
    const sbyte Leader = 0, Member = 8, Applicant = 9;

    static Task<TestServer> Start() => TestServer.Start(o => o with
    {
        Adjust = content => content.Parameters["CLAN_JOIN_MIN_LEVEL"] = content.Parameters["CLAN_CREATE_MIN_LEVEL"] = "1",
    });

    static async Task<string> Token(TestServer server, int id, string credential) =>
        (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{id}"), ("password", credential))).GetProperty("accessToken")
        .GetString()!;

    static async Task<(string Hash, int Time)> Validate(TestServer server, string token, string path)
    {
        var answer = await server.Rest(HttpMethod.Get, path, token);
        Assert.True(answer.GetProperty("result").GetBoolean(), answer.ToString());
        return (answer.GetProperty("signedHash").GetString()!, answer.GetProperty("time").GetInt32());
    }

    static Task<(string Hash, int Time)> ValidateName(TestServer server, string token, string name)
        => Validate(server, token, $"teams/{Uri.EscapeDataString(name)}/validate");
    static Task<(string Hash, int Time)> ValidateDescription(TestServer server, string token, string text)
        => Validate(server, token, $"teams/-1/description/{Uri.EscapeDataString(text)}/validate?lang=EN&severity=");

    static async Task<Clan> Found(TestServer server, TestClient client, string token, Clan.Type type, string name = "AC/DC 100%")
    {
        var (n, d) = (await ValidateName(server, token, name), await ValidateDescription(server, token, "We / you ?"));
        client.Send(new CClanCreate(name, n.Hash, n.Time, "We / you ?", d.Hash, d.Time, 7, 1, type));
        var answer = await client.Expect<SClanCreate>();
        Assert.Equal(0, answer.statusCode);
        return answer.clan!;
    }

    [Fact]
    public async Task A_clan_from_its_founding_to_its_end()
    {
        await using var server = await Start();
        var (annasAccount, bertsAccount) = (await server.CreateGuest("Anna"), await server.CreateGuest("Bert"));
        using var anna = await server.Enter(annasAccount);
        using var bert = await server.Enter(bertsAccount);
        Assert.Null(anna.Seen.OfType<SClanInfo>().Single().clan);
        string token = await Token(server, anna.Uid, annasAccount.Credential);

        var clan = await Found(server, anna, token, Clan.Type.closed);
        Assert.Equal("AC/DC 100% 7 1 closed", $"{clan.name} {clan.avatarId} {clan.locationId} {clan.type}");
        Assert.Equal((anna.Uid, Leader), (clan.clansmen![0].userId, clan.clansmen[0].rank));
        var seen = await bert.Expect<SUpdatePlayerClan>();
        Assert.Equal($"{clan.id} AC/DC 100% 7", $"{seen.clanId} {seen.clanName} {seen.clanAvatarId}");

        // He applies, is refused, and applies again. Nobody else can let him in.
        bert.Send(new CClanJoin { clanId = clan.id });
        var asked = await anna.Expect<SClanJoin>();
        Assert.Equal((Applicant, bert.Uid, "Bert", true), (asked.rank, asked.clansmanUserId, asked.name, asked.clan == null));
        Assert.Equal(2, (await bert.Expect<SClanJoin>()).clan!.clansmen!.Length);
        bert.Send(new CClanJoinApproval { clanId = clan.id, targetId = asked.clansmanId, approved = true });
        Assert.Equal(1, (await bert.Expect<SClanJoinApproval>()).statusCode);
        anna.Send(new CClanJoinApproval { clanId = clan.id, targetId = asked.clansmanId, approved = false });
        Assert.Equal(bert.Uid, (await bert.Expect<SClanLeave>()).uid);
        bert.Send(new CClanJoin { clanId = clan.id });
        long membership = (await anna.Expect<SClanJoin>()).clansmanId;
        anna.Send(new CClanJoinApproval { clanId = clan.id, targetId = membership, approved = true });
        Assert.Equal((membership, Member), await bert.Expect<SClanSetRank>() is var rank ? (rank.clansmanId, rank.rank) : default);
        var where = await bert.Expect<SUpdateBuddy>(u => u.buddyId == anna.Uid);
        Assert.Equal((clan.id, 20, true), (where.clanId, where.serverID, where.online));

        // Taking the application back comes too late, and a member leads nothing.
        bert.Send(new CClanLeave { clanId = clan.id, applicantOnly = true });
        Assert.Equal(1, (await bert.Expect<SClanLeave>()).statusCode);
        bert.Send(new CClanKick { clanId = clan.id, targetId = clan.clansmen[0].id });
        Assert.Equal(1, (await bert.Expect<SClanKick>()).statusCode);
        bert.Send(new CClanDisband { clanId = clan.id });
        Assert.Equal(1, (await bert.Expect<SClanDisband>()).statusCode);

        // The whole clan is there after a restart, and in the list.
        await server.Restart();
        using var annaAgain = await server.Enter(annasAccount);
        using var bertAgain = await server.Enter(bertsAccount);
        var kept = bertAgain.Seen.FindIndex(m => m is SClanInfo { clan.name: "AC/DC 100%" });
        Assert.True(kept >= 0 && kept < bertAgain.Seen.FindIndex(m => m is SBuddyList));
        token = await Token(server, annaAgain.Uid, annasAccount.Credential);
        var found = (await server.Rest(HttpMethod.Get, "games/20/club?q=c%2Fd", token)).GetProperty("clubs").EnumerateArray().Single();
        Assert.Equal(("closed", 2), (found.GetProperty("type").GetString(), found.GetProperty("clansmen").GetInt32()));

        // She renames it and hands it over.
        var name = await ValidateName(server, token, "Sea Dogs");
        annaAgain.Send(new CClanRename { clanId = clan.id, name = "Sea Cats", nameHash = name.Hash, nameTimestamp = name.Time });
        Assert.Equal(5, (await annaAgain.Expect<SClanRename>()).statusCode);
        annaAgain.Send(new CClanRename { clanId = clan.id, name = "Sea Dogs", nameHash = name.Hash, nameTimestamp = name.Time });
        Assert.Equal("Sea Dogs", (await bertAgain.Expect<SClanRename>()).name);
        annaAgain.Send(new CClanSetRank { clanId = clan.id, clansmanId = membership, rank = Leader });
        Assert.Equal((membership, Leader), await bertAgain.Expect<SClanSetRank>() is var now ? (now.clansmanId, now.rank) : default);
        Assert.Equal(Member, (await bertAgain.Expect<SClanSetRank>()).rank);

        // He can't leave her without a leader, but put her out, and then end it.
        bertAgain.Send(new CClanLeave { clanId = clan.id });
        Assert.Equal(1, (await bertAgain.Expect<SClanLeave>()).statusCode);
        bertAgain.Send(new CClanKick { clanId = clan.id, targetId = clan.clansmen[0].id });
        Assert.Equal((0, annaAgain.Uid), await annaAgain.Expect<SClanKick>() is var kick ? (kick.statusCode, kick.clansmanUserId) : default);
        // Those who only want to join don't keep him.
        foreach (string who in (string[])["Cleo", "Dora", "Emil", "Fred", "Gina"])
        {
            using var applicant = await server.Enter(who);
            applicant.Send(new CClanJoin { clanId = clan.id });
            await bertAgain.Expect<SClanJoin>();
        }
        bertAgain.Send(new CClanDisband { clanId = clan.id });
        Assert.Equal(0, (await bertAgain.Expect<SClanDisband>()).statusCode);
        bertAgain.Send(new CClanJoin { clanId = clan.id });
        Assert.Equal(5, (await bertAgain.Expect<SClanJoin>()).statusCode);

        // Damage may take the clans and leave their people.
        await server.Server.Run(game => game.Db.Run("DELETE FROM clans"));
        await server.Restart();
    }

    [Fact]
    public async Task Settings_need_a_checked_text_and_an_open_clan_lets_everybody_in()
    {
        await using var server = await Start();
        var account = await server.CreateGuest("Anna");
        using var anna = await server.Enter(account);
        string token = await Token(server, anna.Uid, account.Credential);
        server.Server.Command("poor");
        var (n, d) = (await ValidateName(server, token, "Sea Dogs"), await ValidateDescription(server, token, " "));
        anna.Send(new CClanCreate("Sea Dogs", n.Hash, n.Time, " ", d.Hash, d.Time, 0, 0, Clan.Type.open));
        Assert.Equal(3, (await anna.Expect<SClanCreate>()).statusCode);
        // A signature is for one text of one kind.
        anna.Send(new CClanCreate("Sea Dogs", d.Hash, d.Time, " ", d.Hash, d.Time, 0, 0, Clan.Type.open));
        Assert.Equal(6, (await anna.Expect<SClanCreate>()).statusCode);
        foreach (string taken in (string[])["old anchors", "a", " Sea Dogs", "Sea Dogs and Cats", "..."])
            Assert.False((await server.Rest(HttpMethod.Get, $"teams/{Uri.EscapeDataString(taken)}/validate", token)).GetProperty("result")
                .GetBoolean(), taken);

        var clan = await Found(server, anna, token, Clan.Type.closed, "Sea Dogs");
        server.Server.Command("clan Zoe_S join sea dogs");
        server.Server.Command("clan Captain_Bo join sea dogs");
        await anna.Expect<SClanJoin>(j => j.rank == Applicant && j.name == "Captain_Bo");
        CClanSetSettings Settings(string text, sbyte badge) => new()
        {
            clanId = clan.id, description = text, descriptionHash = d.Hash, descriptionTimestamp = d.Time, avatarId = badge, locationId = 2,
            type = Clan.Type.open,
        };
        anna.Send(Settings("Boo!", 1));
        Assert.Equal(5, (await anna.Expect<SClanSetSettings>()).statusCode);
        anna.Send(Settings(" ", 12));
        Assert.Equal(2, (await anna.Expect<SClanSetSettings>()).statusCode);
        anna.Send(Settings(" ", 1));
        var set = await anna.Expect<SClanSetSettings>();
        Assert.Equal("0 '' 1 2", $"{set.statusCode} '{set.description}' {set.avatarId} {set.locationId}");
        for (int i = 0; i < 2; i++) Assert.Equal(Member, (await anna.Expect<SClanSetRank>()).rank);
        server.Server.Command("clan Zoe_S leave");
        Assert.Equal(0, (await anna.Expect<SClanLeave>()).statusCode);
    }

    [Fact]
    public async Task Bots_lead_clans_and_only_members_talk_there()
    {
        await using var server = await Start();
        var account = await server.CreateGuest("Anna");
        using var anna = await server.Enter(account);
        var clubs = (await server.Rest(HttpMethod.Get, "games/20/club?minmembers=1&limit=10", await Token(server, anna.Uid, account.Credential)))
            .GetProperty("clubs").EnumerateArray().ToDictionary(c => c.GetProperty("name").GetString()!, c => c.GetProperty("clanId").GetInt64());
        Assert.Equal(10, clubs.Count);
        anna.Send(new CClanJoin { clanId = clubs["Night Ferry"] });
        Assert.Equal(3, (await anna.Expect<SClanJoin>()).statusCode);

        server.Server.Command("application no");
        anna.Send(new CClanJoin { clanId = clubs["Old Anchors"] });
        Assert.Equal(Applicant, (await anna.Expect<SClanJoin>()).rank);
        anna.Send(new CClanJoin { clanId = clubs["Salty Aces"] });
        Assert.Equal(2, (await anna.Expect<SClanJoin>()).statusCode);
        using var chat = await ChatClient.Enter(server, anna, "Anna");
        string channel = $"#orb.clan.{clubs["Old Anchors"]}";
        chat.Send("JOIN " + channel);
        await chat.Expect(l => l.Contains(" 473 "), "no way in for an applicant");
        Assert.Equal(anna.Uid, (await anna.Expect<SClanLeave>()).uid);

        anna.Send(new CClanJoin { clanId = clubs["Old Anchors"] });
        Assert.Equal(Member, (await anna.Expect<SClanSetRank>()).rank);
        chat.Send("JOIN " + channel);
        await chat.Expect(l => l.Contains(" JOIN "), "the way in");
        anna.Send(new CClanLeave { clanId = clubs["Old Anchors"] });
        await anna.Expect<SClanLeave>();
        chat.Send("WHOIS Anna");
        Assert.DoesNotContain("clan", await chat.Expect(l => l.Contains(" 319 "), "her channels"));
    }

    [Fact]
    public async Task The_race_pays_the_last_milestone_once()
    {
        await using var server = await Start();
        var account = await server.CreateGuest("Anna");
        Task<long> Coins() => server.Server.Run(game => game.Ledger.Balance(game.Accounts.Find("Anna")!, Unit.Coins) / Ledger.Coin);
        long reward, coins = await Coins();
        using (var anna = await server.Enter(account))
        {
            var clan = await Found(server, anna, await Token(server, anna.Uid, account.Credential), Clan.Type.open);
            var race = await anna.Expect<SMissions>(m => m.groups![0]!.type == 5);
            Assert.Equal([7000, 7001, 7002, 7003, 7004], race.missions!.Select(m => (int)m.id));
            Assert.All(race.missionData!, d => Assert.Equal((1, clan.id), (d.targetType, d.targetId)));
            server.Server.Command("row 510");
            Assert.Equal([(7000, 2, 2, 510), (7001, 1, 2, 200), (7001, 1, 3, 200), (7002, 1, 2, 300), (7002, 1, 3, 300), (7003, 1, 2, 10)],
                (await anna.Expect<SMissionUpdate>()).updates!.Select(u => ((int)u.missionId, (int)u.targetType, (int)u.action, (int)u.value)));

            server.Server.Command("race 0");
            var gained = (await anna.Expect<SMissionRewardGained>()).reward!;
            Assert.Equal((7000, 250 * Ledger.Coin), (gained.missionId, gained.rewardValue));
            Assert.Equal((7000, 5), (await anna.Expect<SMissionUpdate>()).updates!.Select(u => ((int)u.missionId, (int)u.action)).Single());
            var both = await anna.Expect<SMissions>(m => m.groups![0]!.type == 5);
            Assert.Equal(2, both.missionData!.Select(d => d.mainMissionLogId).Distinct().Count());
            reward = gained.id;
        }
        await server.Restart();
        using (var anna = await server.Enter(account))
        {
            Assert.Equal([reward], (await anna.Expect<SMissions>(m => m.groups![0]!.type == 5)).rewardData!.Select(r => r!.id));
            foreach (int result in (int[])[0, 4])
            {
                anna.Send(new CMissionClaimReward(reward, false));
                Assert.Equal(result, (await anna.Expect<SMissionClaimReward>()).statusCode);
            }
            Assert.Equal(coins + 250, await Coins());
            // What waits when somebody leaves is paid at once.
            server.Server.Command("row 200");
            server.Server.Command("race 0");
            await anna.Expect<SMissionRewardGained>();
            long clan = anna.Seen.OfType<SClanInfo>().Single().clan!.id;
            anna.Send(new CClanDisband { clanId = clan });
            await anna.Expect<SClanDisband>();
            await anna.Ping();
            Assert.Equal(coins + 350, await Coins());
        }
    }
}
