using Orb.Bingo.Coins;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Collections;

public class WindowCollectionsInventoryParameters : IWindowParameters
{
    /// <summary>-1 for no particular one.</summary>
    public int CollectionId { get; set; } = -1;

    /// <summary>"event", "destination", "globalMission" or a card price; empty for none.</summary>
    public string Filter { get; set; } = "";
}

/// <param name="OfPrice">Its name is a card price.</param>
public record CollectionsTab(string Header, List<BingoCollection> Collections, bool OfPrice);

public class WindowCollectionsInventoryModel : ParameterizedWindowModel<WindowCollectionsInventoryParameters>
{
    public BingoCollection? SelectedCollection { get; set; }

    /// <summary>Events, places and the event's own first, then one tab for each set of card prices.</summary>
    public static List<CollectionsTab> GetTabs(IEnumerable<BingoCollection> visible)
    {
        var sorted = visible.OrderBy(c => c.Stakes.FirstOrDefault()).ToList();
        List<CollectionsTab> tabs = [];
        Add(c => c.IsEvent);
        Add(c => c.IsDestination);
        if (Env.GetBoolean("ENABLE_GLOBALMISSION_COLLECTIONS")) Add(c => c.IsGlobalMission);
        foreach (var group in sorted.Where(IsOfPrice).GroupBy(GetCollectionHeader)) tabs.Add(new(group.Key, [.. group], OfPrice: true));
        return tabs;

        void Add(Predicate<BingoCollection> fits)
        {
            if (sorted.FindAll(fits) is { Count: > 0 } found) tabs.Add(new(GetCollectionHeader(found[0]), found, OfPrice: false));
        }
    }

    static bool IsOfPrice(BingoCollection collection) => collection is { IsEvent: false, IsDestination: false, IsGlobalMission: false };

    public static string GetCollectionHeader(BingoCollection collection) =>
        collection.IsGlobalMission ? Text("LB_COLLECTION_GLOBALMISSION")
        : collection.IsDestination ? Text("LB_COLLECTION_DESTINATIONS")
        : collection.IsEvent ? Text("LB_COLLECTION_EVENTS")
        : string.Join(" & ", collection.Stakes.Select(stake => CoinsExtensions.MoneyToString(stake)));
}
