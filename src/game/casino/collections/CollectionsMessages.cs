using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.Collections;

/// <summary>All collections that there are.</summary>
public class SBingoCollectionsInfoSync : Message, IMessageSync, ITraceLogSignal
{
    public SBingoCollectionsInfo.Collection[] Collections = [];
    public SBingoCollectionsInfo.Item[] Items = [];
}

public class BingoCollectionsInfoHandler()
    : PlatformSyncHandler<SBingoCollectionsInfoSync, SBingoCollectionsInfo>(BingoProtocol.S_BINGO_COLLECTIONS_INFO)
{
    protected override void Fill(SBingoCollectionsInfoSync to, SBingoCollectionsInfo from)
        => (to.Collections, to.Items) = ([.. from.collections ?? []], [.. from.items ?? []]);
}

/// <summary>The collections whose reward the player has, and the things that he has found.</summary>
public class BingoCollectionsSync : Message, IMessageSync
{
    public int[] Collections = [], Items = [];
}

public class BingoCollectionsHandler() : PlatformSyncHandler<BingoCollectionsSync, SBingoCollections>(BingoProtocol.S_BINGO_COLLECTIONS)
{
    protected override void Fill(BingoCollectionsSync to, SBingoCollections from)
        => (to.Collections, to.Items) = (from.collections ?? [], from.items ?? []);
}

/// <summary>The player has just found something.</summary>
public class ItemCollectedSync : Message, IMessageSync
{
    public int Id;
}

public class ItemCollectedHandler() : PlatformSyncHandler<ItemCollectedSync, Msg.Int>(BingoProtocol.S_ITEM_COLLECTED)
{
    protected override void Fill(ItemCollectedSync to, Msg.Int from) => to.Id = from.Value;
}
