namespace Orb.Server.Tests;

/// <summary>Friendships from the request to the end, as the clients of both sides see them.</summary>
public class FriendsTests
{
    const int Friend = 1, Asked = 2, Sent = 131074, New = 65536;

    static async Task<(int, int)> Added(TestClient client)
    {
        var m = await client.Expect<SAddBuddy>();
        return (m.uid, m.attributes);
    }

    static async Task<int> Removed(TestClient client) => ((Msg.Int)await client.Expect(Protocol.S_REMOVE_BUDDY)).Value;

    [Fact]
    public async Task Two_players_become_friends_follow_each_other_and_part()
    {
        await using var server = await TestServer.Start();
        var (annasAccount, bertsAccount) = (await server.CreateGuest("Anna"), await server.CreateGuest("Bert"));
        var anna = await server.Enter(annasAccount);
        using var bert = await server.Enter(bertsAccount);

        anna.Send(new CAddBuddy { buddyName = "bert" });
        Assert.Equal((bert.Uid, Sent), await Added(anna));
        Assert.Equal((anna.Uid, Asked), await Added(bert));
        Assert.False((await bert.Expect<SUpdateBuddy>()).online);

        bert.Send(new CAckAddBuddy { uid = anna.Uid, bid = anna.Uid, accept = true });
        Assert.Equal((anna.Uid, Friend), await Added(bert));
        Assert.Equal((bert.Uid, Friend | New), await Added(anna));
        Assert.Equal((int)server.Addresses.RoomPorts[0], (await bert.Expect<SUpdateBuddy>()).port);

        // She changes rooms: he isn't told that she was away.
        anna.Dispose();
        anna = await server.Enter(annasAccount, server.Addresses.RoomPorts[1]);
        var news = await bert.Expect<SUpdateBuddy>();
        Assert.Equal((true, server.Addresses.RoomPorts[1], "Starfish Cove"), (news.online, news.port, news.room));
        var list = anna.Seen.OfType<SBuddyList>().Single();
        Assert.Equal((bert.Uid, Friend), list.addList!.Select(f => (f.uid, f.attributes)).Single());
        Assert.True(list.updateList!.Single().onlineSince > 0);

        // She loses her connection and comes back to the same room: nor is she away when the server's patience ends.
        anna.Dispose();
        anna = await server.Enter(annasAccount, server.Addresses.RoomPorts[1]);
        Assert.True((await bert.Expect<SUpdateBuddy>()).online);
        await Task.Delay(5500);

        // Who wants to be invisible is away, and so is who has left.
        anna.Send(new Msg.Int(Protocol.C_PERSONAL_STATUS, Protocol.STATUS_INVISIBLE));
        Assert.Equal((false, -1L, ""), await bert.Expect<SUpdateBuddy>() is var hidden ? (hidden.online, hidden.onlineSince, hidden.room) : default);
        anna.Send(new Msg.Int(Protocol.C_PERSONAL_STATUS, Protocol.STATUS_FREE));
        Assert.True((await bert.Expect<SUpdateBuddy>()).online);

        bert.Send(new Msg.Int(Protocol.C_GRATS, anna.Uid));
        Assert.Equal(bert.Uid, (await anna.Expect<SGrats>()).sender);
        server.Server.Command("finds 3");
        Assert.Equal((anna.Uid, Protocol.STAT_BINGO_COLLECTION_COMPLETED, 3),
            await bert.Expect<SShareThatIWon>() is var found ? (found.uid, found.type, found.itemId) : default);
        anna.Dispose();
        Assert.False((await bert.Expect<SUpdateBuddy>()).online);
        bert.Send(new Msg.Int(Protocol.C_BUDDY_STATISTICS, anna.Uid));
        Assert.Equal(anna.Uid, (await bert.Expect<SStatistics>(s => s.uid != bert.Uid)).uid);

        await server.Restart();
        using var again = await server.Enter(bertsAccount);
        using var annaAgain = await server.Enter(annasAccount);
        again.Send(new Msg.Int(Protocol.C_REMOVE_BUDDY, annaAgain.Uid));
        Assert.Equal(annaAgain.Uid, await Removed(again));
        Assert.Equal(again.Uid, await Removed(annaAgain));
    }

    [Fact]
    public async Task Requests_cross_are_repeated_taken_back_and_refused()
    {
        await using var server = await TestServer.Start();
        using var anna = await server.Enter("Anna");
        using var bert = await server.Enter("Bert");

        anna.Send(new CAddBuddy { buddyUserId = anna.Uid });
        Assert.Equal("Anna", (await anna.Expect<SAddBuddyFailed>()).buddyName);
        anna.Send(new CAddBuddy { buddyName = "Nobody" });
        Assert.Equal("Nobody", (await anna.Expect<SAddBuddyFailed>()).buddyName);

        // Taken back.
        anna.Send(new CAddBuddy { buddyUserId = bert.Uid });
        Assert.Equal((anna.Uid, Asked), await Added(bert));
        anna.Send(new Msg.Int(Protocol.C_CANCEL_AUTHORIZATION_REQUEST, bert.Uid));
        Assert.Equal(anna.Uid, await Removed(bert));

        // Whoever asks back has said yes. Taking back comes too late then, and a second yes changes nothing.
        anna.Send(new CAddBuddy { buddyUserId = bert.Uid });
        await Added(bert);
        bert.Send(new CAddBuddy { buddyUserId = anna.Uid });
        Assert.Equal((anna.Uid, Friend), await Added(bert));
        anna.Send(new Msg.Int(Protocol.C_CANCEL_AUTHORIZATION_REQUEST, bert.Uid));
        bert.Send(new CAckAddBuddy { bid = anna.Uid, accept = true });
        Assert.Equal((anna.Uid, Friend), await Added(bert));
        anna.Send(new Msg.Int(Protocol.C_REMOVE_BUDDY, bert.Uid));
        await Removed(bert);

        // Whom he ignores, he doesn't hear; if he asks her himself, they are friends.
        bert.Send(new CIgnore { uid = anna.Uid, attributes = 1 });
        await bert.Expect<SIgnore>();
        anna.Send(new CAddBuddy { buddyUserId = bert.Uid });
        await anna.Expect<SAddBuddy>(a => a.attributes == Sent);
        await bert.Ping();
        bert.Send(new CAddBuddy { buddyUserId = anna.Uid });
        Assert.Equal((anna.Uid, Friend), await Added(bert));

        // A guest has room for five.
        foreach (string bot in (string[])["Captain_Bo", "BenStar", "Zoe_S", "Uma_L", "Yara5"]) anna.Send(new CAddBuddy { buddyName = bot });
        var full = await anna.Expect<SDeniedAddingBuddy>();
        Assert.Equal((5, 5, "guest"), (full.max, full.numOfBuddies, full.userType));
    }

    [Fact]
    public async Task The_servers_own_players_answer_ask_and_win()
    {
        await using var server = await TestServer.Start();
        var account = await server.CreateGuest("Anna");
        using var anna = await server.Enter(account);
        anna.Send(new CAddBuddy { buddyName = "Captain_Bo" });
        var (bo, state) = await Added(anna);
        Assert.Equal(Sent, state);
        Assert.Equal((bo, Friend | New), await Added(anna));

        server.Server.Command("friend Captain_Bo win");
        Assert.Equal((bo, Protocol.STAT_BINGO_NUMBER_OF_BINGO), await anna.Expect<SShareThatIWon>() is var w ? (w.uid, w.type) : default);
        server.Server.Command("friend Captain_Bo collect 2");
        Assert.Equal((bo, Protocol.STAT_BINGO_COLLECTION_COMPLETED, 2),
            await anna.Expect<SShareThatIWon>() is var c ? (c.uid, c.type, c.itemId) : default);
        server.Server.Command("friend Captain_Bo go Regatta");
        Assert.Equal("Regatta", (await anna.Expect<SUpdateBuddy>(u => u.room == "Regatta")).room);

        server.Server.Command("friend Zoe_S ask Anna");
        var (zoe, asks) = await Added(anna);
        Assert.Equal(Asked, asks);
        anna.Send(new CAckAddBuddy { bid = zoe, accept = false });
        Assert.Equal(zoe, await Removed(anna));

        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{anna.Uid}"), ("password", account.Credential)))
            .GetProperty("accessToken").GetString()!;
        async Task<string> Find(string name, string? with) =>
            (await server.Rest(HttpMethod.Get, $"users/?name={Uri.EscapeDataString(name)}&page=1&size=200", with)).ToString();
        Assert.Equal($$"""{"users":[{"name":"Captain_Bo","id":{{bo}}}]}""", await Find("captain_", token));
        Assert.Contains("\"Anna\"", await Find("ann", token));
        Assert.Equal("""{"users":[]}""", await Find("An", token));
        Assert.Equal("""{"users":[]}""", await Find("%%%", token));
        Assert.DoesNotContain("Captain", await Find("captain", null));
    }
}
