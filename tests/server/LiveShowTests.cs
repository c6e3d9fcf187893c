using System.Text.Json;

namespace Orb.Server.Tests;

public class LiveShowTests
{
    [Fact]
    public async Task Whoever_has_claimed_a_card_is_paid_once_even_if_the_server_restarts_in_the_middle()
    {
        await using var server = await TestServer.Start(o => o with { Adjust = content => content.Bots.People.Clear() });
        var who = await server.CreateGuest("Anna");
        using var anna = await server.Enter(who);
        string address = $"users/{anna.Uid}/livebingo/";
        string? token = await Token();
        Task<JsonElement> Details() => server.Rest(HttpMethod.Get, address + "details", token);
        Task<JsonElement> Claim(string? by) => server.Rest(HttpMethod.Post, address + "claimcard", by);
        long Coins() => server.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins) / Ledger.Coin).Result;

        var details = await Details();
        var settings = details.GetProperty("settings");
        Assert.Equal("countdown", settings.GetProperty("status").GetString());
        int wait = settings.GetProperty("secondsToStart").GetInt32();
        Assert.InRange(wait, 60, 1860);
        Assert.Contains($" {(wait + 59) / 60} min", details.GetProperty("liveEventData").GetProperty("notifications")[0].GetString());
        Assert.False((await Claim("wrong")).TryGetProperty("card", out _));
        string card = (await Claim(token)).GetProperty("card").ToString();
        Assert.Equal(card, (await Claim(token)).GetProperty("card").ToString());
        Assert.Equal(card, (await Details()).GetProperty("userData").GetProperty("card").ToString());

        server.Server.Command("live");
        await Hear("status", "live");
        server.Server.Command("live next");
        await Hear("status", "started");
        server.Server.Command("live win Anna row");
        long before = Coins();
        server.Server.Command("live next 5");
        await Hear("winner", "horizontal");
        long after = Coins();
        Assert.InRange(after - before, 1500, 4500);

        await server.Restart();
        using var again = await server.Enter(who);
        Assert.Equal(after, Coins());
        var events = (await server.Rest(HttpMethod.Get, address + "details", await Token())).GetProperty("liveEventData");
        Assert.InRange(events.GetProperty("balls").GetArrayLength(), 6, 12);
        Assert.Contains("horizontal", events.GetProperty("winConditionsMet").EnumerateArray().Select(w => w.GetString()));
        server.Server.Command("live next 80");
        Assert.InRange(Coins() - after, 25_000, 50_000);

        // Damage may take an account and leave its card for the next show.
        Assert.True((await Claim(await Token())).TryGetProperty("card", out _));
        await server.Server.Run(game =>
        {
            game.Db.Script("PRAGMA foreign_keys = OFF; DELETE FROM accounts");
            return true;
        });
        await server.Restart();

        async Task<string?> Token()
            => (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", anna.Uid.ToString()), ("password", who.Credential)))
                .GetProperty("accessToken").GetString();
        Task Hear(string subtype, string value) => anna.Expect<SAnnouncement>(m
            => m.announcementJson!.Contains($"\"subtype\":\"{subtype}\"") && m.announcementJson.Contains($"\"{value}\""));
    }
}
