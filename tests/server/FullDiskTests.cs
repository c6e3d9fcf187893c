namespace Orb.Server.Tests;

public class FullDiskTests
{
    [Fact]
    public async Task While_nothing_can_be_written_everybody_is_answered_and_rooms_go_on_afterwards()
    {
        await using var server = await TestServer.Start(o => o with { Adjust = OneRoom });
        Task Full(bool full) => server.Server.Run(g => g.Db.Run("PRAGMA query_only = " + (full ? 1 : 0)));
        using var anna = await server.Enter("Anna");
        using var ben = await server.Connect();
        server.Server.Command("experience 100000");
        await TakeSeat(server, anna);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        await anna.Expect<SSetCard>();
        anna.Seen.Clear();

        var account = new CGuestRegister { newName = "Anna", email = "anna@example.org", password = "secret" };
        await Full(true);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        await anna.Expect<Msg>(m => m.MessageId == BingoProtocol.S_BUY_CARD_FAILED);
        anna.Send(account);
        Assert.True((await anna.Expect<SGuestRegisterResult>()).retry);
        ben.Send(new CIngameLogin { login = "Nobody", password = "secret" });
        Assert.False((await ben.Expect<SIngameLoginResult>()).success);
        server.Server.Command("next");
        await Task.Delay(2500);
        await anna.Ping();
        Assert.Empty(anna.Seen.OfType<SBall>());

        await Full(false);
        await anna.Expect<SBingoRoundResult>();
        var balls = anna.Seen.OfType<SBall>().ToList();
        Assert.Equal(Enumerable.Range(1, balls.Count), balls.Select(b => (int)b.total));
        Assert.Equal(balls.Count, balls.Select(b => b.ball).Distinct().Count());
        await anna.Expect<Msg.Int>(m => m.MessageId == BingoProtocol.S_START_SHOPPING);
        anna.Send(account);
        Assert.True((await anna.Expect<SGuestRegisterResult>()).success);
    }

    [Fact]
    public async Task What_is_refused_on_a_full_disk_costs_nothing()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        using var anna = await server.Enter(who);
        server.Server.Command("experience 100000");
        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("environment", "frontend"), ("userId", "1001"),
            ("password", who.Credential))).GetProperty("accessToken").GetString()!;

        async Task<(bool Spun, bool Thrown, bool Claimed)> Try()
        {
            anna.Send(new CWOFSpin(1, false));
            bool spun = (await anna.Expect<SWOFSpin>()).spinID > 0;
            anna.Send(new Msg(Protocol.C_BOARDGAME_MOVE));
            bool thrown = (await anna.Expect<SBoardGameMove>()).statusCode == 0;
            using var claim = new HttpRequestMessage(HttpMethod.Post, "users/1001/claim-calendar")
            {
                Headers = { { "Orb-Context-Authentication-Token", token } },
                Content = new FormUrlEncodedContent([KeyValuePair.Create("streaknumber", "1")]),
            };
            using var answer = await server.Http.SendAsync(claim);
            return (spun, thrown, answer.IsSuccessStatusCode && (await answer.Content.ReadAsStringAsync()).Contains("\"success\":true"));
        }

        await server.Server.Run(g => g.Db.Run("PRAGMA query_only = 1"));
        Assert.Equal((false, false, false), await Try());
        await server.Server.Run(g => g.Db.Run("PRAGMA query_only = 0"));
        Assert.Equal((true, true, true), await Try());
    }

    [Fact]
    public async Task Whoever_comes_in_meanwhile_plays_afterwards()
    {
        await using var server = await TestServer.Start(o => o with { Adjust = OneRoom });
        var who = await server.CreateGuest("Anna");
        using (await server.Enter(who)) server.Server.Command("experience 100000");
        server.Server.Command("hold Rowing");
        await server.Server.Run(g => g.Db.Run("PRAGMA query_only = 1"));
        server.Server.Command("next Rowing"); // all others have been told
        using var anna = await server.Enter(who);
        anna.Send(new CJoin());
        await anna.Expect<SJoinSuccessful>();
        server.Server.Command("next");
        await anna.Expect<SAnnouncement>(a => a.announcementJson!.Contains("disk is full"));
        await server.Server.Run(g => g.Db.Run("PRAGMA query_only = 0"));
        server.AwaitSale();
        await anna.Expect(BingoProtocol.S_START_SHOPPING);
    }

    [Fact]
    public async Task An_account_is_never_more_than_was_written_down()
    {
        await using var server = await TestServer.Start();
        await Do("CREATE TEMP TRIGGER full BEFORE INSERT ON credentials BEGIN SELECT RAISE(ABORT, 'full'); END");
        using var client = await server.Connect();
        client.Send(new CCreateGuest { userName = "Anna" });
        Assert.Equal("0", (await server.Fetch(await client.Expect<SIngamecomCall>())).Element("result")!.Value);
        await Do("DROP TRIGGER full");
        // She gets the number that the other one would have had.
        using var berta = await server.Enter("Berta");
        Assert.Equal("Berta", berta.Seen.OfType<SAddPlayer>().Single().info!.name);

        Assert.Equal((0, "Berta"), await server.Server.Run(game =>
        {
            var account = game.Players.Values.Single().Account;
            Assert.Throws<IOException>(() => game.Db.Transaction(() =>
            {
                game.Accounts.SetMembership(account, 1, long.MaxValue);
                game.Accounts.Rename(account, "Bertha");
                throw new IOException();
            }));
            return (account.Membership, account.Name);
        }));

        Task Do(string sql) => server.Server.Run(g =>
        {
            g.Db.Script(sql);
            return true;
        });
    }

    /// <summary>Rounds that nobody watches would only take a busy machine's time. Here each ends with the first row.</summary>
    static void OneRoom(Content content)
    {
        content.Rooms.RemoveAll(r => r.Name != "Rowing Club");
        content.Shorten(sale: 60, ball: 50, result: 1);
    }

    /// <summary>A sale has begun, which leaves a busy machine its time.</summary>
    static async Task TakeSeat(TestServer server, TestClient client)
    {
        client.Send(new CJoin());
        await client.Expect<SJoinSuccessful>();
        server.AwaitSale();
    }

    /// <summary>A disk fills in the middle of a step: some of it is written, and the next thing isn't.</summary>
    [Theory]
    [InlineData("UPDATE ON missions")]
    [InlineData("DELETE ON bets")]
    [InlineData("UPDATE ON regatta_roads")]
    public async Task A_step_that_fails_half_way_costs_neither_balls_nor_bets(string write)
    {
        await using var server = await TestServer.Start(o => o with { Adjust = OneRoom });
        var room = await server.Server.Run(g => g.Rooms.Single());
        var who = await server.CreateGuest("Anna");
        using (await server.Enter(who)) server.Server.Command("experience 100000");
        using var anna = await server.Enter(who, room.Port);
        server.Server.Command("coins 100000");
        server.Server.Command("missions 1001"); // numbers to daub
        await TakeSeat(server, anna);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 2));
        await anna.Expect<SSetCard>();
        anna.Send(new CBingoBetMakeBet { type = 1, stake = room.CardPrice, value = 7 });
        await anna.Expect<SBingoBetBetAccepted>();
        server.Server.Command("win Anna row");
        server.Server.Command("balls 7");
        var round = room.Round;
        anna.Seen.Clear();

        await Do($"CREATE TEMP TRIGGER full BEFORE {write} BEGIN SELECT RAISE(ABORT, 'full'); END");
        // Enough for the last prize.
        for (int i = 0; i < 9 && !await server.Server.Run(_ => round.Over); i++) server.Server.Command("next");
        await Do("DROP TRIGGER full");
        await anna.Expect(BingoProtocol.S_START_SHOPPING);
        var balls = anna.Seen.OfType<SBall>().ToList();
        Assert.Equal(Enumerable.Range(1, balls.Count), balls.Select(b => (int)b.total));
        Assert.Contains(anna.Seen.OfType<SBingoBetWinners>().Single().winners!, w => w.name == "Anna");
        Assert.Single(anna.Seen.OfType<SBingoRoundResult>());
        Assert.All(round.Hands.Values.Single().Cards.Values,
            card => Assert.DoesNotContain(card.Numbers.Index(), n => round.IsDrawn(n.Item) && !card.IsDaubed(n.Index)));

        Task Do(string sql) => server.Server.Run(g =>
        {
            g.Db.Script(sql);
            return true;
        });
    }
}
