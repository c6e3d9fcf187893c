using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Daubers;
using Orb.Bingo.Experience;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo;

/// <summary>The items of the game, as the server tells of them.</summary>
public class GameCollectionsTests : IDisposable
{
    const int Usual = 11, Dear = 12, ForVips = 13, Reward = 14, Unknown = 99, Collection = 5;

    readonly ClientStage stage = new();
    readonly GameCollections items;

    public GameCollectionsTests()
    {
        stage.Bind(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => Flags.Normal)));
        stage.Bind(Fake.Of<ICurrentUserExperienceManager>(("GetLevelExperienceData", _ => new LevelExperienceData(3, 0, 0))));
        stage.Bind(Fake.Of<IDaubersManager>(("DefaultActiveDauber", _ => Fake.Of<IDauber>(("Id", _ => Usual)))));
        foreach (var handler in new[] { typeof(CollectionInfoPackHandler), typeof(InventoryHandler), typeof(AddGameItemHandler) })
            ((IInitializable)stage.Server.Container.Create(handler)).Initialize();
        items = stage.Service<GameCollections>();
        stage.Server.Say(new SCollectionInfoPack
        {
            gameItemsAll =
            [
                new() { id = Usual, typeId = 2 }, new() { id = Dear, typeId = 2, price = 500 },
                new() { id = ForVips, typeId = 2, accountRequirement = 1 },
                new() { id = Reward, typeId = 2, accountRequirement = 64 },
            ],
            collectionsAll =
            [
                new()
                {
                    id = Collection, type = ComponentCollection.Type.item, value = Reward,
                    components = new() { [7] = new() { componentId = 7, count = 3 }, [9] = new() { componentId = 9, count = 2 } }
                }
            ],
        });
    }

    public void Dispose() => stage.Dispose();

    void Use(int dauber, params GameItemUserData[] owned) => stage.Server.Say(new SInventory
    { activeItemsByType = new() { [2] = dauber }, items = [.. owned], components = new() { [7] = 3, [9] = 1 } });

    [Theory]
    [InlineData(Dear, false, Usual)]
    [InlineData(Dear, true, Dear)]
    [InlineData(ForVips, true, Usual)]
    [InlineData(Unknown, false, Usual)]
    public void Only_what_the_player_may_use_stays_in_use(int dauber, bool unlocked, int used)
    {
        Use(dauber, new GameItemUserData { gameItemId = dauber, unlockTime = unlocked ? 1 : 0 });
        items.CheckActiveItems();
        Assert.True(items.IsItemActive(used));
        stage.Process();
        Assert.Equal(used != dauber && dauber != Unknown ? [Protocol.C_ACTIVATE_GAME_ITEM] : [], stage.Told);
    }

    [Fact]
    public void A_complete_collection_can_be_exchanged_for_its_item_once()
    {
        Use(Usual);
        Assert.Empty(items.ItemsReadyToClaim);
        items.addCollectableComponent(new SAddCollectableComponent { componentId = 9, count = 2 });
        Assert.Equal(Reward, Assert.Single(items.ItemsReadyToClaim).id);
        stage.Server.Say(new SAddGameItem { itemId = Reward, unlockTime = 1, level = 1 });
        Assert.Empty(items.ItemsReadyToClaim);
        Assert.Equal((1, 2), (items.getItemUnlockTime(Reward), items.GetItemType(Reward)));
    }
}
