using com.orbalt.common.nio.cmd.data;

namespace Orb.Server.Tests;

/// <summary>Items for coins, booklets, stamps and money: each is paid once and arrives.</summary>
public class ItemShopTests
{
    const int Sunrise = 13, Scallop = 14, Sweetheart = 15, SeaRose = 16, Pearl = 19, GoldenPier = 123;

    static long Bundle(int item) => 10_000 + item * 10;
    static CGameShopBuy Order(long bundle, long price, string? token = null) => new()
    { productId = bundle, priceId = price, deliveryType = DeliveryType.direct, paymentToken = token };

    static async Task<int> Buy(TestClient client, CGameShopBuy order)
    {
        client.Send(order);
        return (await client.Expect<SGameShopBuy>(m => m.productId == order.productId)).reason;
    }

    static Task<(long Coins, long Stamps, long Booklets, int Items)> Purse(TestServer server) => server.Server.Run(g =>
    {
        var anna = g.Accounts.Find("Anna")!;
        return (g.Ledger.Balance(anna, Unit.Coins) / Ledger.Coin, g.Ledger.Balance(anna, Unit.Stamps),
            g.Ledger.Balance(anna, Unit.Booklets), g.Content.Items.Count(i => g.Feature<Items>().Owns(anna, i.Id)));
    });

    static Task Give(TestServer server, Unit unit, long amount) => server.Server.Run(g
        => g.Ledger.Book(g.Accounts.Find("Anna")!, $"trial:{unit}:{Guid.NewGuid()}", [(unit, amount)]));

    [Fact]
    public async Task What_can_be_had_costs_its_price_and_all_else_costs_nothing()
    {
        await using var server = await TestServer.Start();
        using var anna = await server.Enter(await server.CreateGuest("Anna"));
        var start = await Purse(server);
        foreach (var (order, reason) in new[]
            {
                (Order(5, 6), 1), (Order(Bundle(Sunrise), Bundle(Scallop) + 2), 4),
                (Order(Bundle(Scallop), Bundle(Scallop) + 4), 9), // unknown, somebody else's price, no booklets
                (Order(Bundle(SeaRose), Bundle(SeaRose) + 2), 1),
                (Order(Bundle(Pearl), Bundle(Pearl) + 2), 1), // from level 5 on, for members
                (Order(51, 52), 9), (Order(Bundle(GoldenPier), Bundle(GoldenPier) + 6), 7),
                (Order(Bundle(GoldenPier), Bundle(GoldenPier) + 6, "guess"), 7),
            })
            Assert.Equal(reason, await Buy(anna, order));
        Assert.Equal(start, await Purse(server));

        // Asked twice, it is paid once.
        for (int i = 0; i < 2; i++) Assert.Equal(0, await Buy(anna, Order(Bundle(Sunrise), Bundle(Sunrise) + 2)));
        Assert.Equal(0, await Buy(anna, Order(Bundle(Sweetheart), Bundle(Sweetheart) + 2)));
        await Give(server, Unit.Stamps, 25);
        for (int i = 0; i < 2; i++) Assert.Equal(0, await Buy(anna, Order(51, 52)));
        Assert.Equal(0, await Buy(anna, Order(Bundle(Scallop), Bundle(Scallop) + 4)));
        Assert.Equal((start.Coins - 250, 5, 0, start.Items + 3), await Purse(server));
    }

    [Fact]
    public async Task Money_buys_an_item_once_whatever_is_lost_on_the_way()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        int id = await server.Server.Run(g => g.Accounts.Find("Anna")!.Id);
        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{id}"), ("password", who.Credential)))
            .GetProperty("accessToken").GetString()!;
        var purchase = await server.Rest(HttpMethod.Post, "store/purchases", token, ("productId", "frame_golden_pier"), ("request", "1"));
        async Task<string> Pay() => (await server.Rest(HttpMethod.Post, "payments", token, ("userID", $"{id}"),
                ("productID", "frame_golden_pier"),
                ("receipt", purchase.GetProperty("receipt").GetString()!), ("gameShopBundleID", $"{Bundle(GoldenPier)}")))
            .GetProperty("paymentToken").GetString()!;

        string paid = await Pay();
        Assert.Equal(paid, await Pay());
        for (int i = 0; i < 2; i++)
        {
            using var anna = await server.Enter(who);
            Assert.Equal(7, await Buy(anna, Order(Bundle(GoldenPier), Bundle(GoldenPier) + 6, "guess")));
            Assert.Equal(0, await Buy(anna, Order(Bundle(GoldenPier), Bundle(GoldenPier) + 6, paid)));
            Assert.Equal(i == 0, anna.Seen.OfType<SAddGameItem>().Any());
        }
        Assert.True((await server.Rest(HttpMethod.Post, $"store/purchases/{purchase.GetProperty("transactionId").GetString()}/confirm",
            token)).GetProperty("result").GetBoolean());
    }

    [Fact]
    public async Task A_hundred_orders_over_a_line_that_breaks_lose_and_double_nothing()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        await Give(server, Unit.Coins, 100_000 * Ledger.Coin);
        var start = await Purse(server);
        var offers = await server.Server.Run(g => g.Content.Items.Where(i => i is { Price: > 0, Level: 1, For: 0 }).ToList());
        var random = new Random(7);
        for (int orders = 0; orders < 100;)
        {
            using var anna = await server.Enter(who);
            for (int i = random.Next(1, 9); i > 0; i--, orders++)
            {
                var item = offers[random.Next(offers.Count)];
                anna.Send(Order(Bundle(item.Id), Bundle(item.Id) + 2));
            }
            // Sometimes the answers are heard, mostly the line breaks before.
            if (random.Next(4) == 0) await anna.Expect<SGameShopBuy>();
        }
        var (spent, owned) = await server.Server.Run(g => (
            start.Coins - g.Ledger.Balance(g.Accounts.Find("Anna")!, Unit.Coins) / Ledger.Coin,
            offers.Where(i => g.Feature<Items>().Owns(g.Accounts.Find("Anna")!, i.Id)).ToList()));
        Assert.NotEmpty(owned);
        Assert.Equal(owned.Sum(i => i.Price), spent);
    }
}
