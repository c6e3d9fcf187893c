using System.Collections;

namespace Orb.Bingo.RoomList.Web;

/// <summary>The most expensive rooms first, blocks of several cards apart; within a block its header, its rooms and its foot.</summary>
public class RoomComparator : IComparer
{
    const int Triple = 0x40, Double = 0x80;

    public int Compare(object? x, object? y)
    {
        var (a, b) = ((BingoRoomWrapper)x!, (BingoRoomWrapper)y!);
        var order = b.GetJoinPrice().CompareTo(a.GetJoinPrice());
        if (order == 0) order = b.GetDaubingMode().CompareTo(a.GetDaubingMode());
        if (order == 0) order = TypeOrder(b).CompareTo(TypeOrder(a));
        return order != 0 ? order : Place(a).CompareTo(Place(b));
    }

    static int TypeOrder(BingoRoomWrapper row) => (row.GetRoomType() & (Triple | Double)) switch { Triple => 3, Triple | Double => 2, _ => 1 };
    static int Place(BingoRoomWrapper row) => row.IsHeader ? 0 : row.IsFolding ? 2 : 1;
}
