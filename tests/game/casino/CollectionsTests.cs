using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Room;
using Orb.Common.Room;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Casino;

public class CollectionsTests
{
    const int Event = 12, LaterEvent = 30, Plain = 7, Dear = 8, Hidden = 9, Closed = 10;

    readonly CollectionsConfig config = new() { Enable = true, HiddenCollections = [Hidden] };
    readonly CollectionsUserConfig userConfig = new();
    readonly List<string> told = [];

    CollectionsManager Start(Flags membership = Flags.Normal, int price = 100)
    {
        var room = Fake.Of<IBingoRoom>(("JoinPrice", _ => price));
        var manager = new CollectionsManager(Fake.Of<IRoomsManager<IBingoRoom>>(("GetCurrentRoom", _ => room)),
            Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => membership)),
            Fake.Of<IWindowManager>(("DeferredOpen", a =>
            {
                told.Add($"share {((Orb.Bingo.Dialog.WindowShareParameters)a[2]!).DialogType}");
                return new Orb.Bingo.Dialog.WindowShareController();
            }
        ), ("Close", _ =>
            {
                told.Add("closed");
                return null;
            }
        )), Fake.Of<IMessageSubscriber>(), config, userConfig, Fake.Of<IAssetDownloader<Sprite>>());
        manager.SetData(new()
        {
            Collections =
            [
                Collection(Dear, "rare", 500), Collection(Plain, "common", 50), Collection(Event, "event", 100),
                Collection(LaterEvent, "event", 100), Collection(Hidden, "common", 100), Collection(Closed, "common", 100, readOnly: true),
            ],
            Items = [.. new[] { Dear, Plain, Event, LaterEvent }.SelectMany(c => new[] { 1, 2 }.Select(i => Item(c, i)))],
        });
        manager.CollectionItemCollected += item => told.Add($"item {item.Id}");
        manager.CollectionCompleted += collection => told.Add($"collection {collection.Id}");
        return manager;
    }

    static SBingoCollectionsInfo.Collection Collection(int id, string rarity, long stake, bool readOnly = false)
        => new() { id = id, name = id, rarity = rarity, stakes = [stake], items = [id * 10 + 1, id * 10 + 2], readOnly = readOnly };

    static SBingoCollectionsInfo.Item Item(int collection, int i) => new() { id = collection * 10 + i, collectionId = collection };

    [Theory]
    [InlineData(Plain, "event", Plain)]
    [InlineData(-1, "event", Event)]
    [InlineData(-1, "destination", -1)]
    [InlineData(-1, "500", Dear)]
    [InlineData(-1, "100", -1)]
    [InlineData(Hidden, "nonsense", Hidden)]
    [InlineData(-1, null, LaterEvent)]
    [InlineData(-1, null, Dear, 500)]
    [InlineData(-1, null, Plain, 25, 71)]
    [InlineData(-1, null, Plain, 100, 0, Plain)]
    [InlineData(-1, null, LaterEvent, 100, 0, Hidden)]
    [InlineData(-1, null, Hidden, 100, 0, Hidden, Flags.Admin)]
    public void The_inventory_opens_with_what_matters_most(int asked, string? filter, int shown, int price = 100, int found = 0,
        int usual = -1, Flags membership = Flags.Normal)
    {
        config.DisplayedOnInventoryOpen = usual;
        var collections = Start(membership, price);
        if (found > 0) collections.ItemCollected(new() { Id = found });
        Assert.Equal(shown, collections.GetFirstCollectionToShow(asked, filter));
    }

    [Fact]
    public void The_last_find_completes_its_collection_and_is_announced_first()
    {
        var collections = Start();
        collections.UpdateData(new() { Items = [71] });
        collections.ItemCollected(new() { Id = 72 });
        collections.ItemCollected(new() { Id = 999 });
        collections.TryToShowCollectionDialogShare();
        collections.TryToShowCollectionDialogShare();
        Assert.Equal(["item 72", "collection 7", "share CollectionItem", "share Collection"], told);
        Assert.True(collections.AnyUnclaimedItems);

        // The next sale puts all of them away, also those that nobody has seen yet.
        told.Clear();
        collections.HideDialogShare();
        collections.HideDialogShare();
        Assert.Equal(["closed", "closed"], told);
        Assert.False(collections.GetCollection(Plain)!.Completed);
    }

    [Fact]
    public void The_next_player_hears_nothing_of_the_last_ones_finds()
    {
        var collections = Start();
        collections.ItemCollected(new() { Id = 71 });
        collections.Clear();
        collections.TryToShowCollectionDialogShare();
        Assert.Equal(["item 71"], told);
        Assert.False(collections.GetCollectionItem(71)!.Collected);
    }

    [Theory]
    [InlineData("vip", "30", Flags.Normal, CollectionRewardType.Vip, 30, false)]
    [InlineData("vip", "30", Flags.SVip, CollectionRewardType.SuperVip, 10, true)]
    [InlineData("svip", "10", Flags.Vip, CollectionRewardType.Vip, 30, true)]
    [InlineData("svip", "10", Flags.Vip | Flags.SVip, CollectionRewardType.SuperVip, 10, false)]
    [InlineData("voucher", "500;3", Flags.Normal, CollectionRewardType.Voucher, 3, true)]
    [InlineData("virtualCurrency", "many", Flags.Normal, CollectionRewardType.Coins, 0, true)]
    public void Members_get_days_of_their_own_kind(string type, string text, Flags membership, CollectionRewardType expected, int amount,
        bool claimed)
    {
        var reward = CollectionReward.Of(new(new() { rewardType = type, reward = text }, []), membership);
        Assert.Equal((expected, amount, claimed), (reward.Type, reward.Amount, reward.MustBeClaimed));
    }

    [Fact]
    public void Tabs_are_in_order_of_price()
    {
        BingoCollection Of(int id, string rarity, params long[] coins)
            => new(new() { id = id, rarity = rarity, stakes = [.. coins.Select(c => c * 10_000)] }, []);
        var tabs = WindowCollectionsInventoryModel.GetTabs(
            [Of(1, "rare", 100, 500), Of(2, "common", 100), Of(3, "common", 50), Of(4, "event", 500), Of(5, "uncommon", 50)]);
        Assert.Equal(["LB_COLLECTION_EVENTS: 4", "50: 3 5", "100 & 500: 1", "100: 2"],
            tabs.Select(t => $"{t.Header}: {string.Join(' ', t.Collections.Select(c => c.Id))}"));
    }
}
