using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.data.list;
using Orb.Common.Client.list.view;
using Orb.Common.Region;
using MaskType = Orb.Bingo.RoomList.BingoRoomWrapper.MaskType;
using RowType = Orb.Bingo.RoomList.BingoRoomWrapper.Type;

namespace Orb.Bingo.RoomList.Web;

/// <summary>
/// One of the two lists of the wide lobby. Its rooms stand in blocks of one price, of which the first three are shown until the player
/// unfolds the rest.
/// </summary>
public class RoomListController : RoomRowsTable
{
    /// <summary>Up to this many rooms a block has nothing to unfold.</summary>
    const int Unfolded = 3;

    readonly List<RoomListBlockInfo> blocks = [];
    readonly ScreenLobbyWeb _presenter;
    readonly ILobbyManager _lobbyManager;
    readonly ICurrentUserMembershipManager _currentUserMembershipManager;
    readonly IRoomListManager _roomListManager;
    string currentLang;
    BingoRoomWrapper? currentRoom;

    public RoomListController(ScreenLobbyWeb presenter, DaubingMode daubingMode, IRegionManager regionManager,
        ICurrentUserMembershipManager membershipManager, ICurrentUserExperienceManager experienceManager,
        ICurrentUserExperienceRoomManager experienceRoomManager, IBingoRoomManager roomsManager, IBingoRoomsFilterManager filterManager,
        ILobbyManager lobbyManager, IRoomListManager roomListManager)
        : base(experienceManager, experienceRoomManager, roomsManager, filterManager)
    {
        (_presenter, DaubingMode, _currentUserMembershipManager) = (presenter, daubingMode, membershipManager);
        (_lobbyManager, _roomListManager, currentLang) = (lobbyManager, roomListManager, regionManager.RegionLanguage);
        ListView.SetMode(daubingMode);
    }

    public DaubingMode DaubingMode { get; }
    public bool IsAutoMode => DaubingMode == DaubingMode.AutoScratch;
    public RoomListView ListView => (RoomListView)view!;
    bool IsAdmin => _currentUserMembershipManager.CurrentUserMembership.HasFlag(Flags.Admin);

    protected override CachedScrollListView CreateView(params object?[] parameters) => RoomListView.Create();
    protected override IComparer CreateComparator(params object?[] parameters) => new RoomComparator();

    // ---- the rooms

    public void Synch(IReadOnlyList<IBingoRoom> rooms)
    {
        Desynch();
        foreach (var room in rooms) Add(room);
        var items = new ItemsList<BingoRoomWrapper>();
        foreach (var block in blocks)
        {
            block.ResortAll();
            block.UpdateHighlighting(currentLang, IsAdmin);
            for (var i = 0; i < block.Items.size(); i++) items.add(block.Items.get(i));
        }
        base.Synch(items);
        SetScrollPositionFromSave();
    }

    void Add(IBingoRoom room)
    {
        var mask = room.IsDoubleBingo ? MaskType.Double : room.IsTripleBingo ? MaskType.Triple : MaskType.Normal;
        var price = _roomsManager.GetCardPrice(room);
        var block = blocks.Find(b => b.Price == price && b.Type == mask);
        if (block == null)
        {
            blocks.Add(block = new(price, mask, 0, DaubingMode.None, 1)
            {
                Header = new(room, RowType.Header, mask, updatable: true),
                Folding = new(room, RowType.Folding, mask, updatable: false),
            });
            block.Header.addListener(this);
        }
        var row = new BingoRoomWrapper(room, RowType.Item, mask, updatable: true);
        block.Items.add(row);
        if (row.IsCurrentRoom()) currentRoom = row;
    }

    public override void Desynch()
    {
        base.Desynch();
        foreach (var block in blocks)
        {
            block.Header!.Destroy();
            block.Folding!.Destroy();
            for (var i = 0; i < block.Items.size(); i++) block.Items.get(i).Destroy();
        }
        blocks.Clear();
        currentRoom = null;
    }

    public BingoRoomWrapper? GetCurrentRoom() => currentRoom;

    RoomListBlockInfo BlockOf(BingoRoomWrapper row)
    {
        var price = row.GetJoinPrice();
        return blocks.Find(b => b.Price == price && b.Type == row.GetMaskType())!;
    }

    static IEnumerable<BingoRoomWrapper> Rows(RoomListBlockInfo block)
    {
        for (var i = 0; i < block.Items.size(); i++) yield return block.Items.get(i);
    }

    IEnumerable<BingoRoomWrapper> VisibleRows(RoomListBlockInfo block)
    {
        var (lang, admin) = (currentLang, IsAdmin);
        return Rows(block).Where(r => r.IsVisible(lang, admin));
    }

    /// <summary>A header follows its first room, too, and stays as long as its block has rows.</summary>
    protected override bool IsItemVisible(BingoRoomWrapper item) => item.IsHeader || item.IsFolding
        ? VisibleRows(BlockOf(item)).Any()
        : (item.IsExpanded || BlockOf(item).Expanded) && item.IsVisible(currentLang, IsAdmin);

    protected override void UpdateSeparators(bool fromRepaint)
    {
        foreach (var block in blocks)
        {
            var count = VisibleRows(block).Count();
            block.Folding!.SetFoldingType(count <= Unfolded);
            SetSeparator(block.Header!, count > 0, updatable: true);
            SetSeparator(block.Folding, count > 0, updatable: true);
        }
    }

    // ---- what the player does

    public void SetLang(string lang, bool update)
    {
        currentLang = lang;
        if (!update) return;
        foreach (var block in blocks)
        {
            block.Expanded = false;
            block.UpdateHighlighting(lang, IsAdmin);
        }
        UpdateData();
        SeparatorToCenter();
    }

    public override string GetLang() => currentLang;

    public void ExpandItem(BingoRoomWrapper row)
    {
        var block = BlockOf(row);
        block.Expanded = !block.Expanded;
        UpdateData();
        Env.StartCoroutine(CenterSeparator(block));
    }

    public bool IsExpanded(BingoRoomWrapper row) => BlockOf(row).Expanded;

    /// <summary>What a folded block hides.</summary>
    public (int Rooms, int Friends, int Players) GetRoomsInfo(BingoRoomWrapper row)
    {
        var (rooms, friends, players) = (0, 0, 0);
        foreach (var hidden in VisibleRows(BlockOf(row)).Where(r => !r.IsExpanded))
            (rooms, friends, players) = (rooms + 1, friends + hidden.GetBuddiesCount(), players + hidden.GetPlayersCount());
        return (rooms, friends, players);
    }

    /// <summary>The automatic rooms open together.</summary>
    public override bool IsShut => IsAutoMode && ListView.IsShut;

    public void UpdateAutomaticLocked() => ListView.UpdateAutomaticLocked();

    // ---- where the list stands

    /// <summary>From the top of the list to the middle of a block.</summary>
    float GetBlockHeight(RoomListBlockInfo block)
    {
        var height = Processor.GetItemSize(block.Header!).Y + Processor.GetItemSize(block.Folding!).Y
            + Rows(block).Sum(r => Processor.GetItemSize(r).Y);
        return height / 2 - Processor.CalcLocation(block.Header!).Y;
    }

    IEnumerator CenterSeparator(RoomListBlockInfo block)
    {
        yield return Wait.EndOfFrame;
        if (blocks.Contains(block)) ListView.SetScrollPosition(ListView.GetNormalizedPosForHeight(GetBlockHeight(block)));
    }

    void SetScrollPositionFromSave()
    {
        var price = IsAutoMode ? _lobbyManager.LobbyScrollSavedPriceAuto : _lobbyManager.LobbyScrollSavedPriceManual;
        if (price >= 0 && GetBlockInfoByPrice(price) is { } block && IsItemExist(block.Header!)) Env.StartCoroutine(CenterSeparator(block));
        else SeparatorToCenter();
    }

    RoomListBlockInfo? GetBlockInfoByPrice(int price) => blocks.Find(b => b.Price == price && b.IsVisible());

    /// <summary>The block that the operator wants to be seen first, else that of the player's room.</summary>
    void SeparatorToCenter()
    {
        var price = Env.GetInt(IsAutoMode ? "ROOM_LIST_DEFAULT_CATEGORY_AUTO" : "ROOM_LIST_DEFAULT_CATEGORY_MANUAL",
            _presenter.GetCurrentRoom()?.GetJoinPrice() ?? -1);
        if (price >= 0 && GetBlockInfoByPrice(price) is { } block) Env.StartCoroutine(CenterSeparator(block));
    }

    // ---- new levels

    /// <summary>Rows without an animation of their own open with the others.</summary>
    public void UpdateRows()
    {
        foreach (var (item, row) in ListView.VisibleViews) row.UpdateInfo(item);
    }

    /// <summary>Scrolls to the most expensive block that the new levels have opened, and opens the padlocks in sight.</summary>
    public IEnumerator PlayUnlockRoomsAnimation()
    {
        var levels = _roomListManager.LatestUnlockedLevels;
        var opened = blocks.OrderByDescending(b => b.Price).FirstOrDefault(b => IsNew(b.Header!, out var first) && first);
        if (opened == null) yield break;
        yield return ListView.MoveScrollToBlock(GetBlockHeight(opened));
        var longest = 0d;
        foreach (var (item, row) in ListView.VisibleViews.ToArray())
        {
            if (row is not RoomListItemView shown || !IsNew((BingoRoomWrapper)item, out var first) || !first) continue;
            Env.StartCoroutine(shown.Unlock());
            longest = Math.Max(longest, shown.UnlockAnimationLength);
        }
        yield return Wait.Seconds(longest);

        bool IsNew(BingoRoomWrapper row, out bool first)
        {
            var level = GetRoomUnlockLevel(row.GetRoom());
            first = level == CurrentUserExperienceRoomManager.GetFirstUnlockRoomLevel(row.GetJoinPrice());
            return levels.Contains(level);
        }
    }
}
