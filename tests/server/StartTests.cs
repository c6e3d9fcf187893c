using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Orb.Server.Tests;

/// <summary>The roads from nothing to the lobby.</summary>
public class StartTests
{
    /// <summary>Only French has a space there, a narrow one that keeps the sign with its word.</summary>
    [Fact]
    public void No_line_of_the_content_begins_with_a_question_mark() =>
        Assert.DoesNotContain(Directory.GetFiles(new ServerOptions().ContentFolder, "*.json", SearchOption.AllDirectories),
            file => Regex.IsMatch(File.ReadAllText(file), "[ \\u00A0][?!;»]|«[ \\u00A0]"));

    [Theory, InlineData("fr", null, "Aide"), InlineData("sv", "de", "Help"), InlineData(null, "de-AT,en;q=0.5", "Hilfe"),
     InlineData(null, null, "Help")]
    public async Task Pages_speak_the_players_language(string? asked, string? browser, string title)
    {
        await using var server = await TestServer.Start();
        using var plain = new HttpClient();
        if (browser != null) plain.DefaultRequestHeaders.Add("Accept-Language", browser);
        var address = server.Addresses.RoomList;
        Assert.Contains($"<h1>{title}</h1>",
            await plain.GetStringAsync($"http://{address.Authority}/help/help{(asked == null ? "" : "?lang=" + asked)}"));
    }

    [Fact]
    public async Task A_new_player_reaches_the_lobby_and_returns_by_himself()
    {
        await using var server = await TestServer.Start();

        // Before the sign-in: the room list, settings, version and a room.
        using var plain = new HttpClient();
        var first = XDocument.Parse(await plain.GetStringAsync(server.Addresses.RoomList)).Descendants("server").First();
        int port = int.Parse(first.Attribute("port")!.Value);
        Assert.Contains(port, server.Addresses.RoomPorts);
        Assert.True(port < 32768);

        using var before = await server.Connect(port);
        var settings = await before.QueryParameters();
        Assert.Equal("coins", settings["LB_" + settings["COINS_LANGID"]]);
        Assert.StartsWith(server.Addresses.Https.ToString(), settings["URL_INGAMECOM"]);
        Assert.Equal("2",
            (await server.Fetch(new SIngamecomCall { url = "action=iosCheckVersion&lang=en&gameId=20" })).Element("result")!.Value);
        before.Send(new CGetSuggestedRoom { gameVersion = "1a", userName = "", lang = "en" });
        var room = await server.Fetch(await before.Expect<SIngamecomCall>(m => m is
        { parentMsgID: Protocol.C_GET_SUGGESTED_ROOM, encrypted: false }));
        Assert.Equal(("1", port.ToString()), (room.Element("result")!.Value, room.Element("port")!.Value));

        // A name, an account, and its first sign-in, which is answered on the connection.
        Assert.Equal("1", await server.Http.GetStringAsync("scripts/checkNickname.php?nickname=Anna&lang=en"));
        before.Send(new CCreateGuest { userName = "Anna" });
        var guest = await server.Fetch(await before.Expect<SIngamecomCall>());
        Assert.Equal(("createGuestResult", "Anna"), (guest.Element("type")!.Value, guest.Element("name")!.Value));
        var who = (Name: "Anna", Credential: guest.Element("encryptedPassword")!.Value);
        before.Send(new CIngameLogin { login = who.Name, password = who.Credential, auto = true });
        var result = await before.Expect<SIngameLoginResult>();
        Assert.Equal((true, who.Credential), (result.success, result.encryptedPassword));
        before.Send(new Msg(Protocol.C_LOGOUT));
        await before.Expect(Protocol.S_LOGOUT);

        using (var client = await server.Connect(port))
        {
            var ok = await client.SignIn(who);
            Assert.Equal((1001, 20, "Anna", true), (ok.uid, ok.gameId, ok.name, ok.guest));
            await client.Load();
            CheckLobby(client);
        }

        // A later start: the answer comes over the web, with the token without which the client would wait forever.
        using var later = await server.Connect(port);
        await later.QueryParameters();
        later.Send(new CIngameLogin { login = who.Name, password = who.Credential, auto = true });
        var call = await later.Expect<SIngamecomCall>();
        var login = await server.Fetch(call);
        Assert.Equal(("loginResult", "1", who.Credential),
            (login.Element("type")!.Value, login.Element("result")!.Value, login.Element("encryptedPassword")!.Value));
        Assert.NotEmpty(login.Element("authToken")!.Value);
        Assert.Null(await server.Fetch(call)); // the ticket counts once
        await later.SignIn(who);
        await later.Load();
    }

    static void CheckLobby(TestClient client)
    {
        // Rooms and rules come first, then levels, then the player himself; all of it before the client is let in.
        short[] order = [457, 202, 107, 110, 161, 274, 150, 149, 245, 264, 265, 833, 104];
        var seen = client.Seen.Select(m => m.MessageId).ToList();
        Assert.All(order, id => Assert.Contains(id, seen));
        Assert.Equal([457, 202, 107, 110, 161, 274],
            seen.Where(id => order.Take(6).Contains(id)).Distinct()); // rooms may change at any time
        Assert.Equal(104, seen[^1]);

        var self = client.Seen.OfType<SAddPlayer>().Single().info!;
        Assert.Equal((client.Uid, "Anna", 50_000_000L, 0L, (sbyte)1),
            (self.uid, self.name, self.balance, self.exp, self.levelProgressionSegment));
        Assert.True(client.Seen.OfType<SPlayerList>().Single().players!.Count >= 3);

        // A dauber, a frame and a card skin are in use, and known to the catalogue.
        var catalogue = client.Seen.OfType<SCollectionInfoPack>().Single().gameItemsAll!;
        var active = client.Seen.OfType<SInventory>().Single().activeItemsByType!;
        Assert.Equal([2, 5, 8], active.Keys.Order());
        Assert.All(active, item => Assert.Equal(item.Key, catalogue.Single(i => i.id == item.Value).typeId));

        // The room has a rule set, a card price that its level may pay, and a clock.
        var rooms = client.Seen.OfType<SUpdateRoomList>().First();
        var rules = client.Seen.OfType<SRuleSets>().Single();
        var level = client.Seen.OfType<SLpsData>().Single().segments![1].levels![0];
        Assert.True(rooms.full);
        Assert.All(rooms.type!, room =>
        {
            int id = room.Value >> 10 & 0xFFFF;
            SRuleSets.RuleSet set = rules.classicBingoRuleSets!.Cast<SRuleSets.RuleSet>().Concat(rules.ninetyBallRuleSets!)
                .Single(r => r.ruleSetId == id);
            Assert.Equal((set.cardPrice, set.autoscratch), (rooms.joinPrice![room.Key], (room.Value & 1) != 0));
            Assert.Equal(5, rooms.settings![room.Key]!.Split(',').Length);
        });
        Assert.Contains(rooms.joinPrice!, p => p.Value <= level.settings![0].maxStake);
    }

    [Fact]
    public async Task Another_room_is_a_new_connection_with_the_old_player()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        using var client = await server.Enter(who);
        client.Send(new CSetUserValue { key = "USER_CFG_FAVORITE_PORTS", value = "|7047" });
        client.Send(new Msg(Protocol.C_LOGOUT));
        await client.Expect(Protocol.S_LOGOUT);

        using var other = await server.Connect(server.Addresses.RoomPorts[3]);
        await other.SignIn(who, force: true, roomSwitch: true);
        other.Send(new Msg(Protocol.C_LOADED)); // a fast reload says so at once, and again after the settings
        var settings = await other.QueryParameters(light: true);
        other.Send(new Msg(Protocol.C_LOADED));
        await other.Expect(Protocol.S_LOADED);
        Assert.Equal("|7047", settings["USER_CFG_FAVORITE_PORTS"]);
        other.Send(new CJoin());
        Assert.Contains((await other.Expect<SJoinSuccessful>()).state, new[] { 11, 12, 13 });
        await other.Ping();
        Assert.Single(other.Seen, m => m.MessageId == Protocol.S_LOADED);
    }
}
