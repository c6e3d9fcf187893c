namespace Orb.Server;

/// <summary>What a player owns besides coins. Until there are shops, it is nothing yet; the client waits for it all the same.</summary>
public sealed class Possessions(Game game) : Feature(game)
{
    public override void Loaded(Player player)
    {
        player.Send(new SCollectionInfoPack
        {
            componentsAll = [], gameItemsAll = [], collectionsAll = [], collectionBundlesAll = [], gameItemThemesAll = [], gameItemBundlesAll = [],
            collectionsAllCount = [], gameItemCategories = [],
        });
        player.Send(new SInventory { itemsDeprecated = [], collections = [], components = [], activeItems = [], activeItemsByType = [], collectionsCount = [], items = [] });
        player.Send(new SVouchers { all = [], auto = [], manual = [] });
        player.Send(new SWOFSettings { gameId = Protocol.GAME_ID_BINGO, wheels = [] });
    }
}
