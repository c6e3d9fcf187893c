using Product = com.orbalt.common.nio.cmd.SGameShopProducts.Product;

namespace Orb.Server;

/// <summary>
/// Sells items for coins and booklets, and booklets for stamps. The client hears of all of it as one list of products, which name each
/// other.
/// </summary>
public sealed class ItemShop(Game game) : Feature(game)
{
    // Numbers of the client's catalogue.
    const int Category = 1, Merchandise = 2, Price = 3, Container = 1, PlayMoney = 2, RealMoney = 3, GameItem = 4;
    const int GameShop = 1, InGameShop = 200000, BookletShop = 10205, EventTag = 7, CollectionTag = 9, Coins = 2, Stamp = 8, Booklet = 9;
    const int NotAvailable = 1, IllegalPrice = 4, NotPaid = 7, NotEnough = 9;

    /// <summary>The client's number for its store.</summary>
    const short Store = 2;

    const long RootId = 1, ShopId = 10, BookletsId = 50, FirstBundle = 10_000;
    const int StampsForBooklet = 10, SectionNames = 500, BookletName = 506;

    /// <summary>Items by their type: the category that sells them, and what the client calls it.</summary>
    static readonly (int Type, long Id, int Category)[] kinds = [(2, 20, 200300), (8, 30, 200200), (5, 40, 200100)];

    /// <summary>The client has a picture for each section, by these numbers.</summary>
    const int FirstPicture = 6;

    /// <param name="Product">Of the store, for a price in real money.</param>
    sealed record Cost(long Id, Unit Unit, long Amount, long Before = 0, string? Product = null);

    sealed record Offer(long Id, ItemData? Item, Cost[] Costs);

    readonly Dictionary<long, Offer> offers = [];
    readonly HashSet<int> away = [];

    public override int Order => -55;

    public override void Register(Answers on)
    {
        on.Player<CGameShopBuy>(Protocol.C_GAME_SHOP_BUY, Buy);
        on.Refusal(Protocol.C_GAME_SHOP_BUY, (from, m) => Answer(from, (CGameShopBuy)m, NotAvailable));
        on.Console("shelf", "shelf ITEM: takes an item out of the shop, or puts it back", words => Shelve(int.Parse(words[0])));
    }

    public override void Start()
    {
        foreach (var item in Content.Items.Where(i => i.Section > 0)) Add(OfferOf(item));
        Add(new(BookletsId + 1, null, [new(BookletsId + 2, Unit.Stamps, StampsForBooklet)]));

        void Add(Offer offer) => offers.Add(offer.Id, offer);
    }

    static Offer OfferOf(ItemData item)
    {
        long id = FirstBundle + item.Id * 10;
        List<Cost> costs = [];
        // What is free has a price without anything to pay.
        if (item.Price > 0 || item.Booklets == 0 && item.Store == null)
            costs.Add(new(id + 2, Unit.Coins, item.Price * Ledger.Coin, item.Before * Ledger.Coin));
        if (item.Booklets > 0) costs.Add(new(id + 4, Unit.Booklets, item.Booklets));
        if (item.Store != null) costs.Add(new(id + 6, Unit.Coins, 1, Product: item.Store));
        return new(id, item, [.. costs]);
    }

    public override void Loaded(Player player) => player.Send(new SGameShopProducts
    {
        rootCategories = [Node(RootId, Category, GameShop, [ShopId])], products = [.. Products()],
        realmoneyPrices =
        [
            .. offers.Values.SelectMany(o => o.Costs).Where(c => c.Product != null).Select(c => new GameShopPriceTier
                { id = c.Id, store = Store, externalProduct = c.Product })
        ],
    });

    // ---- what the client hears

    static Product Node(long id, int type, int subtype, long[]? children = null, long name = 0, int weight = 0) =>
        new() { id = id, children = children ?? [], info = new() { type = type, subtype = subtype, name = name, sortWeight = weight } };

    static Product Amount(long id, int subtype, long of, long value, long before = 0) =>
        new()
        {
            id = id, children = [],
            info = new() { type = Merchandise, subtype = subtype, externalProductId = of, value = value, originalValue = before }
        };

    IEnumerable<Product> Products()
    {
        yield return Node(ShopId, Category, InGameShop, [.. kinds.Select(k => k.Id), BookletsId]);
        foreach (var (type, id, category) in kinds)
        {
            int[] sections = [.. Content.Items.Where(i => i.Type == type && i.Section > 0).Select(i => i.Section).Distinct().Order()];
            yield return Node(id, Category, category, [.. sections.Select(s => SectionId(id, s))]);
            foreach (int section in sections) yield return Section(type, id, section);
        }
        yield return Node(BookletsId, Category, BookletShop, [BookletsId + 1], BookletName);
        foreach (var offer in offers.Values.Where(o => o.Item == null || !away.Contains(o.Item.Id)))
            foreach (var product in Describe(offer))
                yield return product;
    }

    static long SectionId(long kind, int section) => kind * 100 + section;

    Product Section(int type, long kind, int section) => Node(SectionId(kind, section), Category, FirstPicture + section,
        [.. Content.Items.Where(i => i.Type == type && i.Section == section && !away.Contains(i.Id)).Select(i => FirstBundle + i.Id * 10)],
        SectionNames + section, section);

    static IEnumerable<Product> Describe(Offer offer)
    {
        var bundle = Node(offer.Id, Merchandise, Container, [offer.Id + 1 + (offer.Item == null ? 4 : 0), .. offer.Costs.Select(c => c.Id)],
            offer.Item?.Name ?? 0);
        if (offer.Item is { } item)
        {
            if (item.Event || item.Collection)
                bundle.info!.tags = [new() { type = item.Event ? EventTag : CollectionTag, value = "" }];
            if (item.Level > 1) bundle.constraint = [new() { type = ConstraintType.level, min = item.Level, max = int.MaxValue }];
            yield return Amount(offer.Id + 1, GameItem, item.Id, 1);
        }
        else yield return Amount(offer.Id + 5, PlayMoney, Booklet, 1);
        yield return bundle;
        for (int i = 0; i < offer.Costs.Length; i++)
        {
            var cost = offer.Costs[i];
            yield return Node(cost.Id, Price, Container, cost.Amount == 0 ? [] : [cost.Id + 1], weight: i);
            if (cost.Product != null) yield return Amount(cost.Id + 1, RealMoney, cost.Id, cost.Amount);
            else if (cost.Amount > 0)
                yield return Amount(cost.Id + 1, PlayMoney, cost.Unit switch { Unit.Coins => Coins, Unit.Stamps => Stamp, _ => Booklet },
                    cost.Amount, cost.Before);
        }
    }

    string Shelve(int id)
    {
        if (Content.Items.Find(i => i.Id == id && i.Section > 0) is not { } item)
            throw new ArgumentException($"The shop has no item {id}.");
        var (offer, kind) = (OfferOf(item), kinds.Single(k => k.Type == item.Type));
        bool back = away.Remove(id) || !away.Add(id);
        Product[] parts = [.. Describe(offer)];
        foreach (var player in Game.Players.Values)
            player.Send(new SGameShopUpdate
            {
                added = back ? [.. parts] : [], removed = back ? [] : [.. parts.Select(p => p.id)],
                updated = [Section(item.Type, kind.Id, item.Section)]
            });
        return back ? "It is sold again." : "It is sold no more.";
    }

    // ---- purchases

    void Buy(Player player, CGameShopBuy m) => Answer(player.Connection, m, Pay(player, m));

    static void Answer(Connection to, CGameShopBuy m, int reason) => to.Send(new SGameShopBuy
    {
        reason = reason, productId = m.productId, priceId = m.priceId, source = m.source, products = [], purchaseUUID = "",
        lootBoxDrops = []
    });

    /// <summary>Why it can't be; 0 when the player has got it.</summary>
    int Pay(Player player, CGameShopBuy m)
    {
        if (!offers.TryGetValue(m.productId, out var offer) || offer.Item is { } i && (away.Contains(i.Id) || !MayHave(player, i)))
            return NotAvailable;
        if (Array.Find(offer.Costs, c => c.Id == m.priceId) is not { } cost) return IllegalPrice;
        var items = Game.Feature<Items>();
        if (cost.Product != null)
        {
            var payments = Game.Feature<Payments>();
            if (payments.PaidWith(player.Account, m.paymentToken) is not var (_, product) || product != cost.Product) return NotPaid;
            // Handed out before: the client has only missed the answer.
            if (payments.Redeem(player.Account, m.paymentToken!, [], () => items.Give(player.Account, offer.Item!.Id)) == Booked.Done)
                Tell(player, offer);
            return 0;
        }
        // Whoever asks again because an answer was lost pays once.
        if (offer.Item is { } own && items.Owns(player.Account, own.Id)) return 0;
        (Unit, long)[] changes = offer.Item == null ? [(cost.Unit, -cost.Amount), (Unit.Booklets, 1)] : [(cost.Unit, -cost.Amount)];
        if (Ledger.Book(player.Account, $"shop:{offer.Id}:{Guid.NewGuid():N}", changes, () =>
            {
                if (offer.Item is { } item) items.Give(player.Account, item.Id);
            }) == Booked.NotEnough) return NotEnough;
        Tell(player, offer);
        return 0;
    }

    void Tell(Player player, Offer offer)
    {
        if (offer.Item is { } bought) player.Send(new SAddGameItem { itemId = bought.Id, unlockTime = (int)Clock.Seconds, level = 1 });
        Game.Feature<PlayerList>().TellBalances(player);
    }

    bool MayHave(Player player, ItemData item)
        => !item.Collection && item.For switch { 1 => player.Account.Vip, 2 => player.Account.SuperVip, _ => true }
            && Game.Feature<Levels>().Of(player.Account) >= item.Level;
}
