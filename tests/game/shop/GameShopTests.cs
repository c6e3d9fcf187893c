using Orb.Framework.Core.Signals;
using Orb.Framework.Inventory;
using Orb.Framework.Purchasing.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Configuration;
using Orb.Framework.Shop.Data.Constraints;
using Orb.Framework.Shop.Data.Conversion.EqualityComparers;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Messages;
using Orb.Framework.Shop.Rest;
using Orb.Framework.Shop.Signals;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Node = com.orbalt.common.nio.cmd.SGameShopProducts.Product;

namespace Orb.Game.Tests.Shop;

/// <summary>The game shop's catalogue, and buying from it. Here 20 costs 500 coins, and 30 is paid in the store.</summary>
public sealed class GameShopTests : IDisposable
{
    readonly World world = new();
    readonly FakeServer server = new();
    readonly List<string> told = [];
    readonly IPurchaseHandler store;

    public GameShopTests()
    {
        var c = server.Container;
        c.BindInstance<IShopConfig>(new ShopConfig { InGameShopCategoryType = 7 });
        c.BindInstance<ISharedLoginModel>(new SharedLoginModel { State = { Value = LoginState.SignedInGameServerIdle } });
        c.BindInstance(Fake.Of<IPurchaseService>(("Purchase", Tell("pay")), ("Complete", Tell("complete"))));
        c.Bind<ShopModel>();
        c.Bind<Orb.Framework.Shop.Data.Conversion.ShopModelConverter>();
        c.Bind<Orb.Framework.Shop.Data.Conversion.EntityFactory>();
        c.Bind<PriceResolver>();
        c.Bind<ShopService>();
        foreach (var handler in typeof(GameShopProductsSync).Assembly.GetTypes()
            .Where(t => t.Namespace == "Orb.Framework.Shop.Messages.Handlers" && !t.IsNested)) c.Bind(handler);
        c.Start();
        store = c.Resolve<IPurchaseHandler>();
        var signals = c.Resolve<ISignalSubscriber>();
        signals.Subscribe<PaymentRequest>(r => told.Add($"receipt {r.Receipt} for {r.GameShopBundleID}"));
        signals.Subscribe<BuyCompleteSignal>(s
            => told.Add($"{(s.Success ? "bought" : "refused")} {s.ProductId} {s.ErrorInfo?.ErrorMessage}".Trim()));
        server.Say(Catalogue);
    }

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
    }

    Func<object?[], object?> Tell(string what) => a =>
    {
        told.Add($"{what} {a[0]}");
        return null;
    };

    static Node Of(long id, int type, int subtype, long[]? children = null, long external = 0, long value = 0, int weight = 0) =>
        new()
        {
            id = id, children = children,
            info = new() { type = type, subtype = subtype, externalProductId = external, value = value, sortWeight = weight }
        };

    // 99 is missing.
    static SGameShopProducts Catalogue => new()
    {
        rootCategories = [Of(1, 1, 1, [2, 3])],
        products =
        [
            Of(2, 1, 7, [20, 99, 30]), Of(3, 1, 8, [20]),
            Of(20, 2, 1, [21, 22, 25]), Of(21, 2, 4, external: 12, weight: 5), Of(22, 3, 1, [23]),
            Of(23, 2, 2, external: 2, value: 5_000_000), Of(25, 2, 1, [26]), Of(26, 2, 4, external: 13, weight: 1),
            Of(30, 2, 1, [31, 32]), Of(31, 2, 4, external: 14), Of(32, 3, 1, [33]), Of(33, 2, 3, external: 77, value: 1),
        ],
        realmoneyPrices =
            [new() { id = 77, store = 1, externalProduct = "other" }, new() { id = 77, store = 2, externalProduct = "frame" }],
    };

    IShopModel Model => server.Container.Resolve<IShopModel>();
    IBundle Bundle(long id) => Model.TryGetEntity<IBundle>(id, out var bundle) ? bundle! : throw new KeyNotFoundException($"{id}");

    [Fact]
    public void The_list_becomes_a_graph_and_follows_its_changes()
    {
        Assert.Equal([20L, 30], Model.InGameShopCategory!.Bundles.Select(b => b.Id));
        Assert.Equal([2L, 3], Bundle(20).Parents.Select(p => p.Id));
        Assert.Equal([13L, 12], Bundle(20).Items.Select(i => i.ExternalItemId)); // by weight, with those of the nested bundle
        Assert.Equal((MerchandiseType.PlayMoney, 5_000_000), Bundle(20).Prices.Single().Items.Select(i => (i.Type, i.Amount)).Single());

        server.Say(new SGameShopUpdate
        { added = [Of(40, 2, 1, [41]), Of(41, 2, 4, external: 15)], removed = [20, 98], updated = [Of(2, 1, 7, [30, 40])] });
        Assert.Equal([30L, 40], Model.InGameShopCategory!.Bundles.Select(b => b.Id));
        Assert.Equal(15, Bundle(40).Items.Single().ExternalItemId);
        Assert.False(Model.TryGetEntity(20, out _));
        Assert.Empty(Model.RootCategories.Single().Subcategories.Last().Bundles);
    }

    [Theory]
    [InlineData(1, 50, 10, 99, 10, 50)]
    [InlineData(5, 5, 5, 5, 5, 5)]
    public void Several_limits_of_the_level_leave_what_is_within_all_of_them(long min, long max, long otherMin, long otherMax, long from,
        long to)
    {
        var bundle = Bundle(20);
        bundle.Constraints =
        [
            new() { type = ConstraintType.level, min = min, max = max },
            new() { type = ConstraintType.level, min = otherMin, max = otherMax }, new() { min = 100, max = 0 }
        ];
        Assert.Equal((from, to), bundle.GetRequiredLevelRange());
        Assert.Equal([false, true, true, false],
            new[] { from - 1, from, to, to + 1 }.Select(level => bundle.IsMeetLevelConstraints(level)));
    }

    [Fact]
    public void A_product_is_the_same_in_any_order_of_its_parts()
    {
        static Node Made(long[] children, params long[] levels) => new()
        {
            id = 5, children = children, info = new() { name = 7 },
            constraint = [.. levels.Select(l => new SGameShopProducts.Constraint { type = ConstraintType.level, min = l })],
        };
        var (rule, product) = (new ProductEqualityComparer(), Made([1, 2], 3, 4));
        Assert.Equal(rule.GetHashCode(product), rule.GetHashCode(Made([2, 1], 4, 3)));
        Assert.Equal([true, false, false, false],
            new[] { Made([2, 1], 4, 3), Made([1, 3], 3, 4), Made([1, 2], 3), Made([1, 2], 3, 5) }.Select(other
                => rule.Equals(product, other)));
    }

    IShopService Service => server.Container.Resolve<IShopService>();
    static readonly Product frame = new(new ProductDefinition("frame"), new ProductMetadata("€4.99", "", "", "EUR", 4.99m));

    void Answer(long bundle, long price, int reason)
        => server.Say(new SGameShopBuy { reason = reason, productId = bundle, priceId = price });

    void Paid(string? token, string product = "frame")
    {
        var signals = server.Container.Resolve<ISignalSender>();
        var response = signals.GetSignal<PaymentResponse>();
        (response.Success, response.ProductID, response.PaymentToken) = (token != null, product, token);
        signals.Send(response);
    }

    (long, long, string?)[] Orders => [.. server.Told.OfType<CGameShopBuy>().Select(m => (m.productId, m.priceId, m.paymentToken))];

    [Fact]
    public void Play_money_goes_to_the_game_server_alone()
    {
        Service.Buy(20, 0, null, DeliveryType.direct);
        Answer(20, 22, 0);
        Answer(20, 22, 9);
        Assert.Equal((20L, 22L, null), Orders.Single());
        Assert.Equal(["bought 20", "refused 20 NOT_ENOUGH_MONEY"], told);
    }

    [Fact]
    public void The_stores_purchase_ends_when_the_player_has_his_bundle_and_not_before()
    {
        Service.Buy(30, 0, null, DeliveryType.direct);
        store.PurchaseProcessed(frame, "r1", "t1");
        Paid("token");
        Answer(30, 32, 10);
        Assert.Equal(["pay frame", "receipt r1 for 30", "refused 30 INTERNAL_ERROR"], told);

        // The store brings it up again, perhaps on another day.
        told.Clear();
        store.PurchaseProcessed(frame, "r1", "t1");
        Paid("token");
        // The line has been cut: the order is repeated on the next one.
        server.Say(Catalogue);
        Answer(30, 32, 0);
        Answer(30, 32, 0);
        Assert.Equal(["receipt r1 for 30", "complete frame", "bought 30", "bought 30"], told);
        Assert.Equal([(30L, 32L, "token"), (30L, 32L, "token"), (30L, 32L, "token")], Orders);
    }

    [Fact]
    public void Purchases_that_come_back_together_all_arrive()
    {
        var catalogue = Catalogue;
        catalogue.products =
        [
            .. catalogue.products!.Where(p => p.id != 3), Of(3, 1, 8, [50]), Of(50, 2, 1, [51, 52]), Of(51, 2, 4, external: 15),
            Of(52, 3, 1, [53]), Of(53, 2, 3, external: 78, value: 1)
        ];
        catalogue.realmoneyPrices = [.. catalogue.realmoneyPrices!, new() { id = 78, store = 2, externalProduct = "skin" }];
        server.Say(catalogue);
        store.PurchaseProcessed(frame, "r1", "t1");
        store.PurchaseProcessed(new Product(new ProductDefinition("skin"), null), "r2", "t2");
        Paid("token1");
        Paid("token2", "skin");
        Answer(50, 52, 0);
        Answer(30, 32, 0);
        Assert.Equal([(30L, 32L, "token1"), (50L, 52L, "token2")], Orders);
        Assert.Equal(["receipt r1 for 30", "receipt r2 for 50", "complete skin", "bought 50", "complete frame", "bought 30"], told);
    }

    [Fact]
    public void What_the_coins_shop_sells_is_left_to_it()
    {
        var coins = new Product(new ProductDefinition("coins"), null);
        Service.Buy(30, 0, null, DeliveryType.direct);
        store.PurchaseProcessed(coins, "r", "t");
        store.PurchaseFailed(coins, "UserCancelled");
        Assert.Equal(["pay frame"], told);
        Assert.Equal([true, false], new IProduct[] { frame, coins }.Select(store.Sells));
    }
}
