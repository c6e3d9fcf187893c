using Orb.Bingo.AssetBundles;
using Orb.Bingo.CardSkin;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Daubers;
using Orb.Bingo.Daubers.Reward;
using Orb.Bingo.Experience;
using Orb.Bingo.Game.Card;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.Core;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Account;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo;

/// <summary>Daubers and card skins: the server owns them, the client shows them.</summary>
public sealed class ItemsTests : IDisposable
{
    const int Dauber = 2, Skin = 8;

    readonly UserStage stage;
    readonly DaubersManager daubers;
    readonly CardSkinsManager skins;
    readonly List<string> told = [];
    int level = 3;
    Action<int>? levelUp;

    public ItemsTests()
    {
        stage = new(c =>
            {
                Container.Root = c;
                c.BindInstance(Fake.Of<ICurrentUserMembershipManager>());
                c.BindInstance(Fake.Of<ICurrentUserExperienceManager>(("GetLevelExperienceData", _ => new LevelExperienceData(level, 0, 0)),
                    ("add_LevelUp", a => levelUp += (Action<int>)a[0]!), ("remove_LevelUp", a => levelUp -= (Action<int>)a[0]!)));
                c.BindInstance(new DaubersConfig { Enable = true, UnlockLevel = 5 });
                c.BindInstance(new CardSkinConfig { DefaultCardSkinId = 201 });
                c.BindInstance(Fake.Of<IAddressableManager>());
                c.Bind<GameCollections>();
                c.BindInstance(new Orb.Common.Gacha.GachaConfig());
                c.Install<DaubersInstaller>();
                c.Install<CardSkinInstaller>();
            }, typeof(CollectionInfoPackHandler).Namespace!, typeof(Orb.Bingo.CurrentUser.ActiveItems.SInventoryHandler).Namespace!,
            typeof(SLoadedSync).Namespace!);
        (daubers, skins) = (stage.Get<DaubersManager>(), stage.Get<CardSkinsManager>());
        var signals = stage.Get<ISignalSubscriber>();
        signals.Subscribe<UpdateCardSkinSignal>(s => told.Add($"skin {s.FromCardSkin?.Id} to {s.ToCardSkin?.Id}"));
        signals.Subscribe<DauberRewardClaimedSignal>(s => told.Add($"new {s.Dauber?.Id}"));
        daubers.OnActiveDauberChanged += (from, to) => told.Add($"dauber {from?.Id} to {to.Id}");
        daubers.OnUnlockEvent += () => told.Add("unlocked");
        Catalogue((11, Dauber), (12, Dauber), (201, Skin), (202, Skin), (205, Skin));
    }

    public void Dispose()
    {
        stage.Dispose();
        BundleRequest.LoadedAssetsCache.Clear();
    }

    void Catalogue(params (int Id, int Type)[] items) => stage.Server.Say(new SCollectionInfoPack
    { gameItemsAll = [.. items.Select(i => new GameItem { id = i.Id, typeId = i.Type, price = i.Id % 10 * 100 })] });
    void Use(int user, params long[] items) => stage.Server.Say(new SUpdatePlayerActiveGameItems { uid = user, activeGameItems = items });

    [Fact]
    public void The_server_says_what_there_is_and_what_is_in_use()
    {
        Catalogue((12, Dauber), (13, Dauber));
        Assert.Equal([11, 12, 13], daubers.Daubers.Select(d => d.Id));
        stage.Server.Say(new SInventory
        { items = [new() { gameItemId = 12 }, new() { gameItemId = 202 }], activeItemsByType = new() { [Dauber] = 12, [Skin] = 202 } });
        Assert.Equal((12, 202), (daubers.ActiveDauber!.Id, skins.ActiveCardSkin!.Id));
        Assert.Equal([12], daubers.Daubers.Where(d => d.IsAvailable).Select(d => d.Id));

        Use(UserStage.Other, 11, 201);
        Assert.Empty(told);
        Use(UserStage.Me, 205, 201, 13, 11);
        Assert.Equal(["dauber 12 to 11", "skin 202 to 201"], told.Order());
        Assert.Equal((11, 201), (daubers.ActiveDauber!.Id, skins.ActiveCardSkin!.Id));
    }

    [Fact]
    public void A_new_dauber_is_worth_a_word_if_it_had_to_be_earned()
    {
        stage.Server.Say(new SInventory { items = [], activeItemsByType = new() { [Dauber] = 11, [Skin] = 201 } });
        stage.Server.Say(new SAddGameItem { itemId = 12 });
        stage.Server.Say(new SAddGameItem { itemId = 202 });
        Assert.Equal(["new 12"], told);
        Assert.True(daubers.GetDauber(12)!.IsAvailable);
    }

    [Fact]
    public void Daubers_open_with_a_level()
    {
        stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        foreach (var reached in (int[])[4, 5, 6])
        {
            level = reached;
            levelUp?.Invoke(reached);
        }
        Assert.Equal(["unlocked", "unlocked"], told);
    }

    [Fact]
    public void Every_size_has_its_picture()
    {
        string Shown(int id, float height, DauberSize size = DauberSize.None)
        {
            var image = new Node { SizeDelta = new(height) };
            daubers.SetDauberImage(id, image, size);
            return image.Get<Picture>()!.Sprite!.Name;
        }
        Assert.Equal(["daubers_012", "daubers_012", "daubers_012", "daubers_default"],
            [Shown(12, 0), Shown(-12, 99.5f), Shown(12, 50, DauberSize.Big), Shown(7, 50)]);
    }

    [Theory]
    [InlineData(205, 205)]
    [InlineData(999, 201)]
    public void A_card_wears_the_skin_in_use_or_the_default_one(int active, int worn)
    {
        Catalogue((999, Skin));
        Use(UserStage.Me, active);
        var (first, second) = (new Node().Add<Dressed>(), new Node().Add<Dressed>());
        skins.LoadActiveSkin(first);
        skins.LoadActiveSkin(second);
        Assert.Equal((worn, worn), (first.Wears, second.Wears));
    }

    [Fact]
    public void Skins_that_come_late_dress_all_who_wait_unless_another_one_was_chosen()
    {
        var before = BundleInfo.Source;
        var slow = new Slow(before);
        BundleInfo.Source = slow;
        try
        {
            Use(UserStage.Me, 205);
            var (first, second) = (new Node().Add<Dressed>(), new Node().Add<Dressed>());
            skins.LoadActiveSkin(first);
            Use(UserStage.Me, 202);
            skins.LoadActiveSkin(second);
            skins.LoadActiveSkin(second);
            slow.Come.SetResult();
            Assert.True(SpinWait.SpinUntil(() =>
            {
                stage.World.Step(.01);
                return second.Wears != 0;
            }, 5000));
            Assert.Equal((0, 202, 2), (first.Wears, second.Wears, slow.Asked));
        }
        finally { BundleInfo.Source = before; }
    }

    sealed class Dressed : CardView
    {
        public int Wears;
        public override void SetSkinPrefab(CardSkinView? skin) => Wears = skin!.Id;
    }

    sealed class Slow(IBundleSource inner) : IBundleSource
    {
        public readonly TaskCompletionSource Come = new();
        public int Asked;
        public bool Contains(string bundleName) => inner.Contains(bundleName);
        public async Task<object?> Load(string bundleName, string assetName, Type type)
        {
            Asked++;
            await Come.Task;
            return await inner.Load(bundleName, assetName, type);
        }
        public Task<IReadOnlyDictionary<string, object>> LoadAll(string bundleName, Type type) => inner.LoadAll(bundleName, type);
        public Task LoadDependencies(string bundleName) => Task.CompletedTask;
    }
}
