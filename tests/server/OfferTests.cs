using System.Text.Json;

namespace Orb.Server.Tests;

/// <summary>Offers, campaigns and adverts: what is promised is given, once, and only to whom it was promised.</summary>
public class OfferTests
{
    static async Task<(string Token, string Me, Account Account)> Enter(TestServer server, string name, bool played = true)
    {
        var (_, credential) = await server.CreateGuest(name);
        var account = await server.Server.Run(g => g.Accounts.Find(name)!);
        if (played)
            await server.Server.Run(g =>
            {
                g.Ledger.SetStatistic(account, Protocol.STAT_PLAYED_ROUNDS, 10);
                return true;
            });
        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{account.Id}"), ("password", credential)))
            .GetProperty("accessToken").GetString()!;
        return (token, $"users/{account.Id}/", account);
    }

    static Task<long> Coins(TestServer server, Account account)
        => server.Server.Run(g => g.Ledger.Balance(account, Unit.Coins) / Ledger.Coin);

    [Fact]
    public async Task An_offer_is_for_one_player_and_for_once()
    {
        await using var server = await TestServer.Start();
        var (token, me, anna) = await Enter(server, "Anna");
        var (other, his, bert) = await Enter(server, "Bert", played: false);
        async Task<JsonElement[]> Offers(string whose, string with) =>
        [
            .. (await server.Rest(HttpMethod.Get, whose + "personalpromotions", with)).GetProperty("personalPromotions").EnumerateArray()
        ];
        async Task Buy(string with, Account who)
        {
            var purchase = await server.Rest(HttpMethod.Post, "store/purchases", with, ("productId", "coins_6k"));
            await server.Rest(HttpMethod.Post, "payments", with, ("userID", $"{who.Id}"), ("productID", "coins_6k"),
                ("receipt", purchase.GetProperty("receipt").GetString()!), ("personalPromotionID", "31"));
        }

        Assert.Empty(await Offers(his, other)); // he is still finding his way
        var offer = (await Offers(me, token))[0];
        Assert.Contains("now", offer.GetProperty("deliveryHook").EnumerateArray().Select(h => h.GetString()));
        await server.Rest(HttpMethod.Put, me + "personalpromotions/31", token, ("status", "decline"),
            ("trackingTag", offer.GetProperty("trackingTag").GetString()!));
        Assert.Equal("outOfCoins", Assert.Single((await Offers(me, token))[0].GetProperty("deliveryHook").EnumerateArray()).GetString());

        var (hers, his2) = (await Coins(server, anna), await Coins(server, bert));
        await Buy(token, anna);
        Assert.Equal(hers + 15_000, await Coins(server, anna));
        Assert.DoesNotContain(await Offers(me, token), o => o.GetProperty("id").GetInt32() == 31);
        await Buy(token, anna); // the usual coins, with the sale
        Assert.Equal(hers + 15_000 + 8100, await Coins(server, anna));
        await Buy(other, bert);
        Assert.Equal(his2 + 6600, await Coins(server, bert));
    }

    [Fact]
    public async Task An_advert_pays_who_has_seen_it()
    {
        await using var server = await TestServer.Start();
        var (token, me, anna) = await Enter(server, "Anna");
        var (other, his, _) = await Enter(server, "Bert");
        var before = await Coins(server, anna);
        async Task<string> Begin() => (await server.Rest(HttpMethod.Post, me + "rewards/video/tickets", token, ("placementID", "SHOP")))
            .GetProperty("ticket").GetString()!;
        async Task<bool> Watched(string whose, string with, string ticket)
            => (await server.Rest(HttpMethod.Post, whose + "rewards/video/watched", with, ("ticket", ticket))).GetProperty("result")
                .GetBoolean();

        string first = await Begin(), second = await Begin();
        Assert.False(await Watched(me, token, second)); // nobody watches so fast
        await Task.Delay(TimeSpan.FromSeconds(8.5));
        Assert.False(await Watched(his, other, second));
        Assert.False(await Watched(me, token, first));
        Assert.True(await Watched(me, token, second));
        Assert.False(await Watched(me, token, second));
        Assert.Equal(before + 50, await Coins(server, anna));
        Assert.InRange(
            (await server.Rest(HttpMethod.Get, me + "rewards/video?placementID=SHOP", token)).GetProperty("rewards")[0]
            .GetProperty("availableIn").GetInt32(), 500, 600);
    }
}
