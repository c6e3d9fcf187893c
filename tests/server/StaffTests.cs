using com.orbalt.client.nio;

namespace Orb.Server.Tests;

/// <summary>What the operator's own people may do, and nobody else.</summary>
public class StaffTests
{
    [Fact]
    public async Task Only_the_staff_can_follow_other_rooms()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("Anna");
        Assert.DoesNotContain("PERMISSION_BAN", (await player.QueryParameters()).Keys);
        player.Send(new Msg(Protocol.C_SHOW_CHAT_SELECTOR));
        await player.Ping();
        Assert.DoesNotContain(player.Seen, m => m.MessageId == Protocol.S_SHOW_CHAT_SELECTOR);

        using var staff = await server.Enter("Berta");
        server.Server.Command("staff Berta admin");
        Assert.Equal("10080", (await staff.QueryParameters())["GRANT_PERMISSION_BAN_MAXDURATION"]);
        staff.Send(new Msg(Protocol.C_SHOW_CHAT_SELECTOR));
        var rooms = await staff.Expect<Message>();
        Assert.Equal([1, "20", 20, rooms.getIntAt(3), "en"], rooms.data.Take(5));
        Assert.Equal(4 + rooms.getIntAt(3) * 3, rooms.length);
    }

    [Theory]
    [InlineData("admin", 10080)]
    [InlineData("employee", 20000)]
    public async Task A_ban_is_no_longer_than_its_author_may_choose(string rights, int minutes)
    {
        await using var server = await TestServer.Start();
        await server.CreateGuest("Anna");
        using var staff = await server.Enter("Berta");
        server.Server.Command("staff Berta " + rights);
        staff.Send(new CReqBan { ban = true, playerName = "Anna", duration = 20000, reason = "Shouts all day" });
        Assert.Equal(minutes, (await staff.Expect<SPlayerBanned>()).duration);
    }

    [Fact]
    public async Task The_last_games_are_the_player_s_own_and_outlast_the_server()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        using (var client = await server.Enter(anna))
        {
            client.Send(new CCasinoStartGame(1, -1));
            await client.Expect<SCasinoGameMsg>();
            foreach (var _ in new int[2])
            {
                client.Send(new CCasinoGameMsg { msg = new CKenoClubMiniMove { bet = 2 * Ledger.Coin, pick = [1, 2, 3] } });
                await client.Expect<SUpdatePlayerRating>();
            }
        }
        await server.Restart();
        var token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("environment", "frontend"), ("userId", "1001"),
            ("password", anna.Credential))).GetProperty("accessToken").GetString()!;
        var games = (await server.Rest(HttpMethod.Get, "users/1001/games?limit=10&maxDays=30", token)).GetProperty("games");
        var keno = Assert.Single(games.EnumerateArray());
        Assert.Equal(("Keno", 4 * Ledger.Coin),
            (keno.GetProperty("game").GetProperty("name").GetString(), keno.GetProperty("playedStake").GetInt64()));
    }
}
