using Orb.Common.Util;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Collections;

public class CollectionsConfig : Config
{
    const string Pictures = "https://localhost/collection/item<id>_<size>px.png";

    [Config(Name = "ENABLE_BINGO_COLLECTIONS")] public bool Enable { get; set; }

    /// <summary>Addresses of pictures, with places for a number and a size.</summary>
    [Config(Name = "BINGO_COLLECTION_ITEM_IMG_URL")] public string ItemImgURL { get; set; } = Pictures;
    [Config(Name = "BINGO_COLLECTION_IMG_URL")] public string ImgURL { get; set; } = Pictures;

    [Config(Name = "HIDE_COLLECTIONS")] public List<int> HiddenCollections { get; set; } = [];

    /// <summary>Recommended until the player has opened them.</summary>
    [Config(Name = "BINGO_HIGHLIGHT_COLLECTIONS")] public List<int> HighlightedCollections { get; set; } = [];
    [Config(Name = "COLLECTION_DISPLAYED_ON_INVENTORY_OPEN")] public int DisplayedOnInventoryOpen { get; set; } = -1;
    [Config(Name = "ENABLE_DEFAULT_EVENT_DESTINATION_COLLECTION")] public bool EnableDefaultEventDestinationCollection { get; set; } = true;
}

/// <summary>What the player has seen. Numbers are parted by commas.</summary>
public class CollectionsUserConfig : PropertyUserConfig
{
    /// <summary>Collections that he has opened.</summary>
    [UserConfigProperty("USER_CFG_CERTAIN_COLLECTIONS_READ", false, false)]
    public ReactiveProperty<string> VisitedCollections { get; } = new("");

    /// <summary>Things found since he last looked at their collection.</summary>
    [UserConfigProperty("USER_CFG_BINGO_COLLECTIONS_UNREAD", false, false)]
    public ReactiveProperty<string> NotClaimedCollectionItems { get; } = new("");

    public List<int> VisitedCollectionsList => ListUtils.GetListFromString(VisitedCollections.Value);
    public List<int> NotClaimedCollectionItemsList => ListUtils.GetListFromString(NotClaimedCollectionItems.Value);

    public void AddVisitedCollections(int collectionId) => Change(VisitedCollections, ids => ids.Add(collectionId));
    public void AddNotClaimedCollectionItems(int itemId) => Change(NotClaimedCollectionItems, ids => ids.Add(itemId));
    public void RemoveNotClaimedCollectionItems(int itemId) => Change(NotClaimedCollectionItems, ids => ids.Remove(itemId));

    static void Change(ReactiveProperty<string> text, Action<List<int>> change)
    {
        var ids = ListUtils.GetListFromString(text.Value);
        change(ids);
        text.Value = ListUtils.GetStringFromList(ids);
    }
}
