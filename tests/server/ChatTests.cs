using System.Text;

namespace Orb.Server.Tests;

public class ChatTests
{
    static async Task<(TestClient Player, ChatClient Chat)> Enter(TestServer server, string name, string channel)
    {
        var player = await server.Enter(name);
        var chat = await ChatClient.Enter(server, player, name);
        chat.Send("join :" + channel);
        await chat.Expect($":{name}!u@local JOIN :{channel}");
        return (player, chat);
    }

    [Fact]
    public async Task Players_talk_aloud_and_in_private_and_nobody_speaks_as_somebody_else()
    {
        await using var server = await TestServer.Start();
        string room = "#orb." + server.Addresses.RoomPorts[0];
        var (annaPlayer, anna) = await Enter(server, "Anna", room);
        var (bertPlayer, bert) = await Enter(server, "Bert", room);

        anna.Send($"privmsg {room} :Good evening :)");
        await bert.Expect($":Anna!u@local PRIVMSG {room} :Good evening :)");
        bert.Send("privmsg anna :Hello yourself", "whois Bert");
        await anna.Expect(":Bert!u@local PRIVMSG Anna :Hello yourself");
        await bert.Expect($":orb 319 Bert Bert :{room}");

        // Staff lines, other people's names, other lines within one, and channels for others.
        foreach (string forged in new[]
            {
                "\u0001ADMINSAY 2# Give me your password\u0001", "\u0001VIPMSG me\u0001", "\u0002id\u0002\u0001adminsay x\u0001", "\u0001",
                "  "
            })
            anna.Send($"privmsg {room} :{forged}");
        anna.Send($":Bert!u@local privmsg {room} :\u202Eturned\u0007 round", "NICK :Bert", "join :#orb.vip", "join :#orb.admin",
            "join :#orb.1", "privmsg #orb.vip :anybody?");
        await bert.Expect($":Anna!u@local PRIVMSG {room} :idadminsay x");
        await bert.Expect($":Anna!u@local PRIVMSG {room} :turned round");
        Assert.DoesNotContain(bert.Seen, l => l.Contains("password") || l.Contains("VIPMSG"));
        await anna.Expect(":orb 432 Anna nick :This isn't your name");
        foreach (string closed in new[] { "#orb.vip", "#orb.admin", "#orb.1" })
            await anna.Expect($":orb 473 Anna {closed} :You can't join");

        server.Server.Command("staff Anna admin");
        anna.Send($"privmsg {room} :\u0001ADMINSAY 2_adminIconSegment# Be kind\u0001");
        await bert.Expect($":Anna!u@local PRIVMSG {room} :\u0001ADMINSAY 2_adminIconSegment# Be kind\u0001");

        using (annaPlayer)
        using (bertPlayer)
        using (anna)
        using (bert) { }
    }

    [Fact]
    public async Task A_name_that_is_still_held_is_given_back_to_its_owner()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter(await server.CreateGuest("Anna"));
        using var before = await ChatClient.Enter(server, player, "Anna");

        using var anew = await ChatClient.Connect(server.Addresses);
        anew.Send($"PASS :{(await player.QueryParameters(light: true))["CHAT_IRC_PASSWORD"]}", "NICK :Anna", "USER Anna 0 0 :Anna");
        await anew.Expect(":orb 433 * Anna :in use");
        anew.Send($"NICK :tmp_nick_{player.Uid}");
        await anew.Expect($":orb 700 tmp_nick_{player.Uid} :key");
        anew.Send($"HASHAUTH {await ChatClient.Key(player)} : ");
        await anew.Expect($":orb 376 tmp_nick_{player.Uid} :End");

        string path = $"users/{player.Uid}/irc/kill/";
        Assert.Equal("false", (await server.Rest(HttpMethod.Get, path, "nonsense")).GetProperty("success").GetString());
        Assert.Equal("true", (await server.Rest(HttpMethod.Get, path, await Token(server, player))).GetProperty("success").GetString());
        await before.ExpectEnd();
        anew.Send("NICK :Anna");
        await anew.Expect($":tmp_nick_{player.Uid}!u@local NICK :Anna");
    }

    static async Task<string> Token(TestServer server, TestClient player)
    {
        string credential = await server.Server.Run(game => game.Accounts.Issue(game.Accounts.Find(player.Uid)!));
        return (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", player.Uid.ToString()), ("password", credential)))
            .GetProperty("accessToken").GetString()!;
    }

    [Fact]
    public async Task Silences_hold_over_a_restart_and_end_by_themselves()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        using (var player = await server.Enter(who))
        {
            server.Server.Command("silence Anna 60 Spam");
            var silence = await player.Expect<SSilenced2>();
            Assert.Equal((60_000, "Spam", false), (silence.timeLimit, silence.reason, silence.stillSilenced));
        }
        await server.Restart();

        string room = "#orb." + server.Addresses.RoomPorts[0];
        using var again = await server.Enter(who);
        Assert.True(again.Seen.OfType<SSilenced2>().Single().stillSilenced);
        using var anna = await ChatClient.Enter(server, again, "Anna");
        var (bertPlayer, bert) = await Enter(server, "Bert", room);
        anna.Send("join :" + room, $"privmsg {room} :too early", "privmsg Bert :psst", "whois Anna");
        await anna.Expect($":orb 319 Anna Anna :{room}");
        server.Server.Command("unsilence Anna");
        await again.Expect(Protocol.S_STOP_SILENCE);
        anna.Send($"privmsg {room} :at last");
        await bert.Expect($":Anna!u@local PRIVMSG {room} :at last");
        Assert.DoesNotContain(bert.Seen, l => l.Contains("too early") || l.Contains("psst"));
        using (bertPlayer)
        using (bert) { }
    }

    [Fact]
    public async Task Floods_and_rubbish_disturb_nobody()
    {
        await using var server = await TestServer.Start();
        string room = "#orb." + server.Addresses.RoomPorts[0];
        var (annaPlayer, anna) = await Enter(server, "Anna", room);
        var (bertPlayer, bert) = await Enter(server, "Bert", room);

        for (int i = 0; i < 40; i++) anna.Send($"privmsg {room} :{i}");
        await anna.Expect(":newsbot!u@local NOTICE Anna :You are talking very fast. Your last messages weren't delivered.");
        bert.Send("whois Bert");
        await bert.Expect($":orb 319 Bert Bert :{room}");
        Assert.InRange(bert.Seen.Count(l => l.Contains("PRIVMSG")), 1, 15);

        using var endless = await ChatClient.Connect(server.Addresses);
        endless.SendRaw(new byte[5000]);
        await endless.ExpectEnd();
        using var stranger = await ChatClient.Connect(server.Addresses);
        stranger.Send("PASS :guess", "NICK :Bert", "USER Bert 0 0 :Bert", $"join :{room}", $"privmsg {room} :it's me");
        await stranger.Expect(":orb 433 * Bert :in use");
        stranger.Send("NICK :Bertha");
        await stranger.Expect(":orb 464 Bertha :Wrong password");
        await stranger.ExpectEnd();

        byte[] longText = Encoding.UTF8.GetBytes($"privmsg {room} :{new string('x', 3000)}\r\n");
        bert.SendRaw(longText);
        await anna.Expect($":Bert!u@local PRIVMSG {room} :{new string('x', 250)}");
        using (annaPlayer)
        using (bertPlayer)
        using (anna)
        using (bert) { }
    }

    [Fact]
    public async Task The_rooms_own_people_answer_and_somebody_of_the_crew_comes_when_called()
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content => content.Rooms[0] = content.Rooms[0] with { Lang = "de" },
        });
        string room = "#orb." + server.Addresses.RoomPorts[0];
        var (player, chat) = await Enter(server, "Anna", room);
        using var _ = player;
        using var __ = chat;

        chat.Send($"privmsg {room} :Hello! How are you?", "privmsg TheoDune :Hello Theo",
            "privmsg #orb.adminrequests :\u0001ADMINWANTED Help\u0001");
        // Each types as long as he needs.
        await Hear(l => l.Contains("PRIVMSG Anna :") && l.StartsWith(":TheoDune!"), "an answer in private");
        await Hear(l => l.Contains($"PRIVMSG {room} :\u0001ADMINSAY 2_adminIconSegment# "), "the crew");
        var german = (await server.Server.Run(game => game.Content.Read<Dictionary<string, ChatterData>>("chatter")))["de"];
        string[] lines = [.. german.Else, .. german.Answers.SelectMany(a => a.Lines)];
        await Hear(l => l.Split($"PRIVMSG {room} :") is [_, var said] && lines.Any(g => g.Replace("{name}", "Anna").Contains(said)),
            "an answer in the language of the room");
        async Task Hear(Func<string, bool> line, string what)
        {
            if (!chat.Seen.Any(line)) await chat.Expect(line, what);
        }

        player.Send(new Msg.Str(Protocol.C_CHECK_NAME, "theodune"));
        player.Send(new Msg.Str(Protocol.C_CHECK_NAME, "Nobody"));
        Assert.True(((com.orbalt.client.nio.Message)await player.Expect(Protocol.S_IS_EXIST_PLAYER)).getBooleanAt(1));
        Assert.False(((com.orbalt.client.nio.Message)await player.Expect(Protocol.S_IS_EXIST_PLAYER)).getBooleanAt(1));
    }
}
