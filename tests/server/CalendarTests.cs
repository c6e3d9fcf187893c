using System.Text.Json;

namespace Orb.Server.Tests;

/// <summary>One gift for each day in a row, whatever a client asks for and whenever the server ends.</summary>
public class CalendarTests
{
    const string Path = "users/1001/claim-calendar";

    sealed record Visitor(TestServer Server, string Token)
    {
        public async Task<JsonElement> Look()
            => (await Server.Rest(HttpMethod.Get, Path, Token)).GetProperty("claimcalendar");
        public async Task<(int Streak, bool Waits)> Stand()
        {
            var seen = await Look();
            return (seen.GetProperty("currentStreak").GetInt32(),
                seen.GetProperty("calendarCurrentCooldownSec").GetInt64() == 0);
        }
        public async Task<int> Claim(int day)
        {
            var answer = await Server.Rest(HttpMethod.Post, Path, Token, ("streaknumber", day.ToString()));
            return answer.GetProperty("success").GetBoolean()
                ? answer.GetProperty("award").GetProperty("type").GetInt32()
                : 0;
        }
        public Task<long> Balance(Unit unit)
            => Server.Server.Run(game => game.Ledger.Balance(game.Accounts.Find(1001)!, unit));
    }

    static async Task<Visitor> Visit(TestServer server, (string Name, string Credential) who)
    {
        var answer = await server.Rest(HttpMethod.Post, "accesstokens", null, ("environment", "frontend"),
            ("userId", "1001"),
            ("password", who.Credential));
        return new(server, answer.GetProperty("accessToken").GetString()!);
    }

    [Fact]
    public async Task Each_day_pays_once_and_a_missed_one_ends_the_streak()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        var anna = await Visit(server, who);
        long before = await anna.Balance(Unit.Coins);
        Assert.Equal(0, await anna.Claim(2));
        Assert.Equal((0, true), await anna.Stand());
        // Whoever presses again has missed the answer: he hears it once more.
        foreach (var (day, given) in new[] { (1, 1), (1, 1), (2, 0) }) Assert.Equal(given, await anna.Claim(day));
        await server.Restart();
        anna = await Visit(server, who);
        Assert.Equal((1, false), await anna.Stand());
        Assert.Equal(0, await anna.Claim(2));
        Assert.Equal(before + 100 * Ledger.Coin, await anna.Balance(Unit.Coins));

        server.Server.Command("midnight");
        Assert.Equal((1, true), await anna.Stand());
        Assert.Equal(1, await anna.Claim(2));
        server.Server.Command("midnight");
        server.Server.Command("midnight");
        var lost = (await anna.Look()).GetProperty("streakReset");
        Assert.Equal((1, 2), (lost.GetProperty("reason").GetInt32(), lost.GetProperty("priorStreak").GetInt32()));
        Assert.Equal(JsonValueKind.Null, (await anna.Look()).GetProperty("streakReset").ValueKind);
        Assert.Equal((0, true), await anna.Stand());
    }

    [Theory]
    [InlineData(13, false, DailyGift.Cards, 3)]
    [InlineData(13, true, DailyGift.Cards, 6)]
    [InlineData(20, false, DailyGift.Spins, 1)]
    [InlineData(5, true, DailyGift.Coins, 400)]
    [InlineData(4, true, DailyGift.Stamps, 2)]
    [InlineData(27, false, DailyGift.Coins, 5000)]
    public async Task Gifts_of_all_kinds_arrive(int claimed, bool played, DailyGift type, long amount)
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        var anna = await Visit(server, who);
        await server.Server.Run(game =>
        {
            game.Ledger.SetStatistic(game.Accounts.Find(1001)!, Protocol.STAT_PLAYED_ROUNDS, played ? 3 : 2);
            return true;
        });
        server.Server.Command("calendar Anna " + claimed);
        using var client = await server.Enter(who);
        long coins = await anna.Balance(Unit.Coins), stamps = await anna.Balance(Unit.Stamps);
        Assert.Equal((int)type, await anna.Claim(claimed + 1));
        Assert.Equal(amount, type switch
        {
            DailyGift.Coins => (await anna.Balance(Unit.Coins) - coins) / Ledger.Coin,
            DailyGift.Stamps => await anna.Balance(Unit.Stamps) - stamps,
            DailyGift.Cards => (await client.Expect<SUpdateVouchers>(v => v.value == 250 * Ledger.Coin)).amount,
            _ => (await client.Expect<SWOFUpdate>()).spins,
        });
        // The cycle starts over after its last day.
        Assert.Equal(((claimed + 1) % 28, false), await anna.Stand());
    }

    [Fact]
    public async Task Only_a_waiting_gift_is_offered()
    {
        await using var server = await TestServer.Start(o => o with { Quiet = false });
        var who = await server.CreateGuest("Anna");
        var anna = await Visit(server, who);

        async Task<bool> Offered(TestClient client)
        {
            await client.Ping();
            foreach (var call in client.Seen.OfType<SIngamecomCall>())
                if ((await server.Fetch(call)).Element("type")!.Value == "calendargift")
                    return true;
            return false;
        }

        using (var client = await server.Enter(who)) Assert.True(await Offered(client));
        await anna.Claim(1);
        using (var client = await server.Enter(who))
        {
            Assert.False(await Offered(client));
            client.Seen.Clear();
            server.Server.Command("midnight");
            Assert.True(await Offered(client));
        }
        Assert.Contains("calendargift", await server.Http.GetStringAsync("scripts/gameserver/ingamecom.php"));
        Assert.DoesNotContain("calendargift",
            await server.Http.GetStringAsync("scripts/gameserver/ingamecom.php?ticket=used"));
    }
}
