/*
 * Checks which ShopItemMode an item gets from ownership, price, level, membership and collection,
 * and how a bundle gives its price in each currency. The constructor builds a container with faked
 * user managers and the real item, collection and inventory parts. A mode test then sends the item
 * table and the inventory as server messages, sets membership and asks ShopItemModeManager about a
 * bundle made by Bundle. The price test needs only the bundle.
 */
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Experience;
using Orb.Bingo.GameItems;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Localization.Core;
using Orb.Framework.Shop.Data.Entities;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using static Orb.Bingo.GameItemsShop.ShopItemMode;
using Item = Orb.Framework.Shop.Data.Entities.Item;
using Tag = Orb.Framework.Shop.Data.Entities.Tag;

namespace Orb.Game.Tests.Shop;

/// <summary>What a player can do with an item of the shop.</summary>
public sealed class ShopItemModeTests : IDisposable
{
    /// <summary>
    /// Several of these numbers are equal but belong to different fields: SVip is an account
    /// requirement, Dauber an item type, Coins and Booklets are currency ids.
    /// </summary>
    const int Vip = 1, SVip = 2, Dauber = 2, Coins = 2, Booklets = 9;

    readonly World world = new();
    readonly FakeServer server = new();
    /// <summary>
    /// The faked membership manager reads this field at each call, so a test can set it after the
    /// container has started.
    /// </summary>
    Flags membership = Flags.Normal;

    public ShopItemModeTests()
    {
        var c = server.Container;
        // Root is static, so each test instance puts its own container there in place of the
        // previous one.
        Container.Root = c;
        c.BindInstance(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => membership)));
        c.BindInstance(Fake.Of<ICurrentUserExperienceManager>(("GetLevelExperienceData", _ => new LevelExperienceData(3, 0, 0))));
        // Only item 14 belongs to a collection, an empty one, so only 14 can be locked by it.
        c.BindInstance(Fake.Of<ICollectionsManager>(("GetCollectionByRewardItemId", a => a[0] is 14 ? new BingoCollection(new(), []) : null)));
        c.BindInstance(Fake.Of<ILocalizationManager>());
        c.BindInstance(new Orb.Common.Gacha.GachaConfig());
        c.Bind<GameCollections>();
        c.Bind<GameItemsManager>();
        c.Bind<ShopItemModeManager>();
        c.Bind<CollectionInfoPackHandler>();
        c.Bind<InventoryHandler>();
        c.Start();
    }

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// An amount below 0 leaves that price out of the bundle, 0 adds a price with no item in it,
    /// and more than 0 adds a price with one item. Levels run from the given one to 99.
    /// </summary>
    static IBundle Bundle(long coins, long booklets = -1, int from = 1, int tag = 0)
    {
        var bundle = new Bundle(1)
        { Constraints = [new() { type = ConstraintType.level, min = from, max = 99 }], Tags = [new Tag(tag, "", 0)] };
        foreach (var (type, amount) in new[] { (Coins, coins), (Booklets, booklets) })
        {
            if (amount < 0) continue;
            // The bundle has id 1, so its prices are numbered 2 and 3.
            var price = new Price(bundle.Children.Count + 2);
            if (amount > 0)
                price.Children.Add(new Item(9)
                { Type = Orb.Framework.Inventory.MerchandiseType.PlayMoney, ExternalItemId = type, Amount = amount });
            bundle.Children.Add(price);
        }
        return bundle;
    }

    // The player is on level 3, has 11 and 12, and uses 11.
    [Theory]
    [InlineData(11, 500, 5, 0, Flags.Normal, ACTIVE)]
    [InlineData(12, 500, 1, 0, Flags.Normal, SELECT)]
    [InlineData(13, 500, 1, 0, Flags.Normal, BUY)]
    [InlineData(13, 0, 1, 0, Flags.Normal, CLAIM)]
    [InlineData(13, -1, 1, 0, Flags.Normal, BUY)]
    [InlineData(13, 500, 4, 0, Flags.Normal, LOCKED_BY_LEVEL)]
    [InlineData(13, 500, 1, Vip, Flags.Normal, LOCKED_BY_VIP)]
    [InlineData(13, 500, 1, Vip, Flags.Vip, BUY_FOR_VIP)]
    [InlineData(13, 0, 1, Vip, Flags.SVip, CLAIM)]
    [InlineData(12, 0, 1, Vip, Flags.SVip, SELECT_FOR_VIP)]
    [InlineData(13, 500, 1, SVip, Flags.Vip, LOCKED_BY_SVIP)]
    [InlineData(12, 500, 1, SVip, Flags.SVip, SELECT_FOR_SVIP)]
    [InlineData(14, 500, 1, 0, Flags.Normal, LOCKED_BY_COLLECTION)]
    public void It_depends_on_what_he_has_and_is(int item, long coins, int level, int requirement, Flags member, ShopItemMode mode)
    {
        // Makes items 11 to 14 known, all with the same requirement. The inventory message that
        // follows refers to two of them by id.
        server.Say(new SCollectionInfoPack
        {
            gameItemsAll =
                [.. Enumerable.Range(11, 4).Select(id => new GameItem { id = id, typeId = Dauber, accountRequirement = requirement })]
        });
        server.Say(new SInventory
        {
            items = [new() { gameItemId = 11, unlockTime = 1 }, new() { gameItemId = 12, unlockTime = 1 }],
            activeItemsByType = new() { [Dauber] = 11 }
        });
        membership = member;
        // Ownership goes before price: item 12 is SELECT_FOR_VIP even at 0 coins, while 13, not
        // owned, is CLAIM at 0 although booklets still cost 5. At -1 the coin price is missing and
        // 13 stays BUY. A bundle from level 4 locks out the player on level 3.
        Assert.Equal(mode,
            server.Container.Resolve<ShopItemModeManager>().GetItemMode(Bundle(coins, 5, level, (int)BundleTag.COLLECTION_REWARD),
                Env.GetCollections().GetItem(item)!));
    }

    /// <summary>
    /// A missing price reads as -1, so it can't be mistaken for a free one. With both prices
    /// present the currency is coins; with booklets alone it is booklets.
    /// </summary>
    [Theory]
    [InlineData(500, 5, 500, 5, Coins)]
    [InlineData(-1, 5, -1, 5, Booklets)]
    [InlineData(0, 5, 0, 0, Coins)] // nothing to pay is nothing in every currency
    public void Each_currency_has_its_price(long coins, long booklets, long inCoins, long inBooklets, long currency)
    {
        var bundle = Bundle(coins, booklets);
        Assert.Equal((inCoins, inBooklets, currency), (bundle.GetCoinsPriceValue(), bundle.GetBookletPriceValue(), bundle.Currency()));
    }
}
