using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;
using static Orb.Bingo.RoomList.BingoRoomWrapper;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The rooms in blocks of equal price and rules, each below its header.</summary>
public class RoomListControllerMobile : ListController<BingoRoomWrapper, RoomListItemView>, IDisposable
{
    readonly RoomComparator _roomComparator = new();
    readonly List<RoomListBlockInfo> _blocks = [];
    RoomListDynamicStorageMobile? _storage;

    public void Init(RoomListDynamicStorageMobile storage)
    {
        _storage = storage;
        base.Init(storage);
    }

    public void Synchronize(IEnumerable<IBingoRoom> rooms)
    {
        Desynch();
        var roomManager = Container.Root.Resolve<IBingoRoomManager>();
        foreach (var room in rooms)
        {
            var mask = GetMaskType(room);
            var block = GetBlockInfo(roomManager.GetCardPrice(room), mask, room.RuleSetId, roomManager.GetDaubingMode(room),
                roomManager.GetSortingWeight(room));
            block.Header ??= new(room, BingoRoomWrapper.Type.Header, mask, updatable: true);
            block.Folding ??= new(room, BingoRoomWrapper.Type.Folding, mask, updatable: false);
            block.Items.add(new(room, BingoRoomWrapper.Type.Item, mask, updatable: true));
        }
        List<BingoRoomWrapper> rows = [];
        foreach (var block in _blocks.Order(_roomComparator))
        {
            block.ResortAll();
            rows.Add(block.Header!);
            for (var i = 0; i < block.Items.size(); i++)
            {
                block.Items.get(i).SetHighlighting(i % 2 == 1);
                rows.Add(block.Items.get(i));
            }
        }
        Fill(rows, update: true);
        // The most expensive rooms come first, but those that are open are what the player is looking for.
        if (rows.FindIndex(row => RoomListItemView.IsOpen(row.GetRoom())) is > 0 and var open) ScrollToItem(open, default);
        else ScrollPosition = new(0, 1);
    }

    /// <summary>Shows groups in the order in which they come, each below a header about one of its rooms.</summary>
    public void Show(IEnumerable<(IBingoRoom Header, IEnumerable<IBingoRoom> Rooms)> groups)
    {
        Desynch();
        List<BingoRoomWrapper> rows = [];
        foreach (var (header, rooms) in groups)
        {
            rows.Add(new(header, BingoRoomWrapper.Type.Header, GetMaskType(header), updatable: true));
            foreach (var (i, room) in rooms.Index())
            {
                rows.Add(new(room, BingoRoomWrapper.Type.Item, GetMaskType(room), updatable: true));
                rows[^1].SetHighlighting(i % 2 == 1);
            }
        }
        Fill(rows, update: true);
        ScrollPosition = new(0, 1);
    }

    /// <summary>Lets go of the rooms.</summary>
    public void Desynch()
    {
        foreach (var row in Data) row.Destroy();
        _blocks.Clear();
        Clear();
    }

    public static MaskType GetMaskType(IBingoRoom room)
        => room.IsDoubleBingo ? MaskType.Double : room.IsTripleBingo ? MaskType.Triple : MaskType.Normal;

    RoomListBlockInfo GetBlockInfo(int price, MaskType type, int ruleSetId, DaubingMode daubingMode, int sortWeight)
    {
        var block = _blocks.Find(b => b.Type == type && b.Price == price && b.RuleSetId == ruleSetId && b.DaubingMode == daubingMode);
        if (block == null) _blocks.Add(block = new(price, type, ruleSetId, daubingMode, sortWeight));
        return block;
    }

    public void Dispose()
    {
        foreach (var row in Data) row.Destroy();
        _storage?.ClearItemsPool();
    }
}

/// <summary>The most expensive rooms first.</summary>
public class RoomComparator : IComparer<RoomListBlockInfo>
{
    public int Compare(RoomListBlockInfo? a, RoomListBlockInfo? b)
    {
        var order = b!.Price.CompareTo(a!.Price);
        if (order == 0 && !Env.IsWebOrWindows) order = b.GetSortWeight().CompareTo(a.GetSortWeight());
        if (order == 0) order = b.DaubingMode.CompareTo(a.DaubingMode);
        return order != 0 ? order : b.RuleSetId.CompareTo(a.RuleSetId);
    }
}

/// <summary>Lends the views of headers and rooms.</summary>
public class RoomListDynamicStorageMobile(IRoomListFactoryMobile _factory) : IDynamicStorage<RoomListItemView, BingoRoomWrapper>
{
    readonly ComponentExpandablePool<RoomListItemView> _roomListRowPool = new(_factory.CreateRoomListRowView),
        _roomListHeaderPool = new(_factory.CreateRoomListHeaderView);

    /// <summary>Tells how large rows are.</summary>
    RoomListItemView? _roomListRow;

    public RoomListItemView Get(BingoRoomWrapper model) => (model.IsHeader ? _roomListHeaderPool : _roomListRowPool).Get()!;
    public void Put(RoomListItemView item) => (item is RoomListHeaderView ? _roomListHeaderPool : _roomListRowPool).Put(item);
    public Dictionary<System.Type, Node> GetItemsTransforms()
        => new() { [typeof(BingoRoomWrapper)] = (_roomListRow ??= _roomListRowPool.Get()!).Node };
    public void PutItemsTransforms(Dictionary<System.Type, Node> transforms) { }

    public void ClearItemsPool()
    {
        _roomListRowPool.Clear();
        _roomListHeaderPool.Clear();
        _roomListRow?.Node.Destroy();
    }
}
