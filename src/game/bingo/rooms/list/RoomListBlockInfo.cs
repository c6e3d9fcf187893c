using Orb.Bingo.Game;
using Orb.Common.Util;
using static Orb.Bingo.RoomList.BingoRoomWrapper;

namespace Orb.Bingo.RoomList;

/// <summary>The rows of the rooms with one price and one set of rules, below a header.</summary>
public class RoomListBlockInfo
{
    const int Unfolded = 3;
    readonly int sortWeight;

    public RoomListBlockInfo(int price, MaskType type, int ruleSetId, DaubingMode daubingMode, int sortWeight)
    {
        Price = price;
        Type = type;
        RuleSetId = ruleSetId;
        DaubingMode = daubingMode;
        this.sortWeight = sortWeight;
        Items.setComparator(Compare);
    }

    public int Price { get; }
    public MaskType Type { get; }
    public int RuleSetId { get; }
    public DaubingMode DaubingMode { get; }
    public BingoRoomWrapper? Header { get; set; }
    public BingoRoomWrapper? Folding { get; set; }
    public FastSortArray<BingoRoomWrapper> Items { get; } = new(3);
    public bool Expanded { get; set; }

    public int GetSortWeight() => sortWeight;
    public bool IsVisible() => IsShown(Type);
    public void ResortAll() => Items.resortAll();

    /// <summary>Visible rows are tinted in turns, and the first ones are always open.</summary>
    public void UpdateHighlighting(string language, bool isAdmin)
    {
        for (int i = 0, visible = 0; i < Items.size(); i++)
        {
            var row = Items.get(i);
            if (!row.IsVisible(language, isAdmin)) continue;
            row.SetHighlighting(visible % 2 == 1);
            row.SetExpanded(visible++ < Unfolded);
        }
    }

    /// <summary>Rooms with a free seat first, then those with friends, then the fullest.</summary>
    static int Compare(BingoRoomWrapper a, BingoRoomWrapper b)
    {
        var order = a.IsFull().CompareTo(b.IsFull());
        if (order == 0) order = b.GetBuddiesCount().CompareTo(a.GetBuddiesCount());
        if (order == 0) order = b.GetPlayersCount().CompareTo(a.GetPlayersCount());
        return order != 0 ? order : string.CompareOrdinal(a.GetName(), b.GetName());
    }
}
