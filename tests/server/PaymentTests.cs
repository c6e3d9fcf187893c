using System.Text.Json;
using System.Xml.Linq;

namespace Orb.Server.Tests;

/// <summary>From the store's shelf to the player's purse.</summary>
public class PaymentTests
{
    static async Task<(string Token, int Id)> Token(TestServer server, string name, string credential)
    {
        int id = await server.Server.Run(g => g.Accounts.Find(name)!.Id);
        return (
            (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{id}"), ("password", credential)))
            .GetProperty("accessToken").GetString()!, id);
    }

    static Task<JsonElement> Buy(TestServer server, string token, string product)
        => server.Rest(HttpMethod.Post, "store/purchases", token, ("productId", product));

    static Task<JsonElement> Pay(TestServer server, string token, int id, JsonElement purchase, string? product = null,
        string? receipt = null) => server.Rest(HttpMethod.Post, "payments", token,
        ("userID", $"{id}"), ("productID", product ?? purchase.GetProperty("productId").GetString()!),
        ("receipt", receipt ?? purchase.GetProperty("receipt").GetString()!));

    static Task<long> Coins(TestServer server, string name)
        => server.Server.Run(g => g.Ledger.Balance(g.Accounts.Find(name)!, Unit.Coins) / Ledger.Coin);

    [Fact]
    public async Task A_purchase_is_paid_once_and_handed_out_once_whatever_is_lost_on_the_way()
    {
        await using var server = await TestServer.Start();
        var (name, credential) = await server.CreateGuest("Anna");
        var (token, id) = await Token(server, name, credential);
        long before = await Coins(server, name);

        // The answer was lost: buying again is the same purchase.
        var purchase = await Buy(server, token, "coins_6k");
        string transaction = purchase.GetProperty("transactionId").GetString()!;
        Assert.Equal(transaction, (await Buy(server, token, "coins_6k")).GetProperty("transactionId").GetString());
        string confirm = $"store/purchases/{transaction}/confirm";
        Assert.False((await server.Rest(HttpMethod.Post, confirm, token)).GetProperty("result")
            .GetBoolean()); // not before it was handed out

        await server.Restart();
        (token, _) = await Token(server, name, credential);
        Assert.Equal(purchase.GetRawText(),
            Assert.Single((await server.Rest(HttpMethod.Get, "store/purchases/open", token)).EnumerateArray()).GetRawText());
        // The disk is full: the client hears of no success, and asks again.
        await server.Server.Run(g => g.Db.Run("PRAGMA query_only = 1"));
        await Assert.ThrowsAnyAsync<JsonException>(() => Pay(server, token, id, purchase));
        await server.Server.Run(g => g.Db.Run("PRAGMA query_only = 0"));
        for (int i = 0; i < 2; i++) Assert.True((await Pay(server, token, id, purchase)).GetProperty("result").GetBoolean());
        Assert.Equal(before + 6600, await Coins(server, name));

        // The client never confirmed: a new purchase is a new one.
        Assert.NotEqual(transaction, (await Buy(server, token, "coins_6k")).GetProperty("transactionId").GetString());
    }

    [Fact]
    public async Task Nobody_is_paid_for_what_he_has_not_bought()
    {
        await using var server = await TestServer.Start();
        var (anna, annas) = await server.CreateGuest("Anna");
        var (bert, berts) = await server.CreateGuest("Bert");
        var (token, id) = await Token(server, anna, annas);
        var (other, thief) = await Token(server, bert, berts);
        var purchase = await Buy(server, token, "coins_2k");
        string receipt = purchase.GetProperty("receipt").GetString()!;
        foreach (var attempt in new[]
            {
                Pay(server, other, thief, purchase), Pay(server, other, id, purchase), Pay(server, "guess", id, purchase),
                Pay(server, token, id, purchase, product: "coins_75k"),
                Pay(server, token, id, purchase, "coins_75k", receipt.Replace("coins_2k", "coins_75k")),
                Pay(server, token, id, purchase, receipt: "x"),
            })
            Assert.False((await attempt).GetProperty("result").GetBoolean());
        Assert.Equal(await Coins(server, bert), await Coins(server, anna));
    }

    [Fact]
    public async Task Everything_arrives_and_the_client_hears_of_it()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        using var anna = await server.Enter(who);
        var (token, id) = await Token(server, who.Name, who.Credential);
        long before = await Coins(server, "Anna");
        foreach (string product in new[] { "cards_100", "vip_30", "booster_250" })
            Assert.True((await Pay(server, token, id, await Buy(server, token, product))).GetProperty("result").GetBoolean());
        var cards = await anna.Expect<SUpdateVouchers>();
        Assert.Equal((100 * Ledger.Coin, 30), (cards.value, cards.amount));
        Assert.True((await anna.Expect<SUpdatePlayerVIPStatus>()).vip);
        Assert.Equal(before + 5000 + 250, await Coins(server, "Anna"));

        var me = (await server.Rest(HttpMethod.Get, $"users/{id}", token)).GetProperty("users")[0];
        var booster = Assert.Single(me.GetProperty("coinBoosters").EnumerateArray());
        Assert.Equal((250, 250, 29),
            (booster.GetProperty("coinAmount").GetInt32(), booster.GetProperty("coinsClaimed").GetInt32(),
                booster.GetProperty("daysRemaining").GetInt32()));

        // Three days later, two of which nobody was here.
        await server.Server.Run(g => g.Db.Run("UPDATE boosters SET start = start - 3 * 86400"));
        (await server.Enter(who)).Dispose();
        Assert.Equal(before + 5000 + 4 * 250, await Coins(server, "Anna"));

        // Members see what they get on top.
        server.Server.Command("sale coins 25");
        var catalogue = XDocument.Parse(await server.Http.GetStringAsync($"scripts/payment/inapp/getproducts.php?userId={id}&lang=de"));
        var coins = catalogue.Descendants("product").Single(p => p.Element("externalId")!.Value == "coins_6k");
        Assert.Equal(("1110000", "+85%"), (coins.Element("totalAmount")!.Value, coins.Element("displayBonus")!.Value));
        Assert.Equal(1_110_000, long.Parse(coins.Descendants("subTotal").Last().Value));

        // The sale ends while the player makes up his mind.
        server.Server.Command("sale coins 0");
        before = await Coins(server, "Anna");
        await Pay(server, token, id, await Buy(server, token, "coins_6k"));
        Assert.Equal(before + 11_100, await Coins(server, "Anna"));
    }
}
