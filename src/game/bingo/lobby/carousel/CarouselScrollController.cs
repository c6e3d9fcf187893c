using System.Collections;
using System.Numerics;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Filter;
using Group = Orb.Bingo.Room.RoomsGroup.RoomsGroup;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The cards of one tab, or of one game mode, side by side. It remembers for each tab where the player left it.</summary>
public class CarouselScrollController(
    CarouselScrollView carouselScrollView,
    IBingoRoomsFilterManager _bingoRoomsFilterManager,
    ICurrentUserMembershipManager _currentUserMembershipManager,
    IBingoRoomManager _roomManager,
    ICarouselCardFactory _carouselCardFactory,
    IRoomsGroupManager _roomsGroupManager,
    ICurrentUserExperienceRoomManager _currentUserExperienceRoomManager,
    IRoomListManager _roomListManager,
    RoomListCarouselConfig _config) : IDisposable
{
    /// <summary>Fewer cards stand in the middle.</summary>
    const int FullRow = 5;

    readonly List<ICarouselCardController> _roomListCards = [];
    readonly Dictionary<RoomListTab, float> _scrollPositionByTab = [];
    List<Group> _shown = [];
    int _showing;
    bool _complete;

    /// <summary>Every card of the tab has its place.</summary>
    public event Action? AllCardsInitialized;

    /// <summary>The tab whose cards are shown or on their way.</summary>
    public RoomListTab CurrentTab { get; private set; } = RoomListTab.None;

    // ---- showing

    public void Show(RoomListTab tab)
    {
        SavePosition();
        CurrentTab = tab;
        Show(_roomsGroupManager.GetRoomGroups(tab)).ReportFailure();
    }

    /// <summary>The rooms of one game mode, from the left end.</summary>
    public void Show(GameMode gameMode)
    {
        if (CurrentTab != RoomListTab.ModeMania) SavePosition();
        _scrollPositionByTab[RoomListTab.ModeMania] = 0;
        CurrentTab = RoomListTab.ModeMania;
        Show(_roomsGroupManager.GetRoomGroups(gameMode) ?? []).ReportFailure();
    }

    /// <summary>
    /// New lists of rooms may bring and take away kinds of rooms; cards whose rooms have only changed follow them by themselves.
    /// </summary>
    public void ShowChangedGroups()
    {
        if (CurrentTab is RoomListTab.None or RoomListTab.ModeMania) return;
        if (!_roomsGroupManager.GetRoomGroups(CurrentTab).Where(HasCard).SequenceEqual(_shown)) Show(CurrentTab);
    }

    void SavePosition()
    {
        if (_complete) _scrollPositionByTab[CurrentTab] = carouselScrollView.Scroll.HorizontalPosition;
    }

    /// <summary>The newest showing wins; an older one that is still waiting for its cards throws them away.</summary>
    async Task Show(List<Group> groups)
    {
        var mine = ++_showing;
        Reset();
        _shown = groups.FindAll(HasCard);
        try
        {
            foreach (var group in _shown.ToArray())
            {
                var card = await GetCard(group);
                if (mine != _showing)
                {
                    card?.Dispose();
                    return;
                }
                if (card?.RoomListViewObject is not { } node) continue;
                _roomListCards.Add(card);
                carouselScrollView.AddCard(node);
            }
            carouselScrollView.Arrange();
            MoveCarouselToSavedPosition();
            carouselScrollView.Deal();
            _complete = true;
            TutorialBase.AddObjectToOperate("roomListCards", _roomListCards);
            AllCardsInitialized?.Invoke();
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    /// <summary>One broken card doesn't take the others with it.</summary>
    async Task<ICarouselCardController?> GetCard(Group group)
    {
        try
        {
            return group is ModeRoomGroup mode
                ? await _carouselCardFactory.LoadModeManiaCarouselCard(mode)
                : await _carouselCardFactory.LoadCarouselCard(group);
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return null;
        }
    }

    bool HasCard(Group group)
    {
        if (_currentUserMembershipManager.CurrentUserMembership.HasFlag(Flags.Admin)) return true;
        // The manager reuses its list for each answer.
        var visible = Pick(_bingoRoomsFilterManager.GetFilter<FilterByVisible<IBingoRoom>>(new FilterByVisibleData(true)),
            _bingoRoomsFilterManager.GetFilter<BingoFilterByAvailableToJoinMaintenance>());
        if (visible.Count > 0
            && (_config.EnableFreerollAlwaysVisible || visible.Exists(room => _roomManager.GetCardPrice(room) != 0))) return true;
        return Pick(_bingoRoomsFilterManager.GetFilter<FilterByMaintenance<IBingoRoom>>(new FilterByMaintenanceData(true))).Count > 0
            || Pick(_bingoRoomsFilterManager.GetFilter<BingoFilterByCanEnter>()).Count > 0;

        List<IBingoRoom> Pick(params IFilter<IBingoRoom>[] filters) => _bingoRoomsFilterManager.GetList(group.Rooms, filters);
    }

    public void MoveCarouselToSavedPosition()
    {
        carouselScrollView.SetScrollPivot(new(_roomListCards.Count < FullRow ? .5f : 0, .5f));
        carouselScrollView.Scroll.HorizontalPosition = _scrollPositionByTab.GetValueOrDefault(CurrentTab);
        UpdateLiveStreamHostBadges();
    }

    public void UpdateLiveStreamHostBadges()
    {
        foreach (var card in _roomListCards) card.UpdateLiveStreamHostBadge();
    }

    // ---- finding and moving

    /// <summary>The first card that costs at least so much, or -1.</summary>
    public int GetIndexOfCardWithValue(int cardValue)
        => _roomListCards.FindIndex(card => _roomManager.GetCardPrice(card.RecommendedRoom) >= cardValue);

    /// <summary>Where the content must stand to have a card in the middle; an index past the end means the last one.</summary>
    public Vector2 GetScrollContentPosForIndex(int index) =>
        _roomListCards.Count == 0
            ? carouselScrollView.ScrollPosition
            : carouselScrollView.GetScrollContentPosForIndex(_roomListCards[Math.Min(index, _roomListCards.Count - 1)].RoomListViewObject!);

    public IEnumerator MoveScrollToCard(int cardValue)
    {
        if (GetIndexOfCardWithValue(cardValue) is >= 0 and var index) yield return MoveScrollToPosition(index);
        yield return null;
    }

    public IEnumerator MoveScrollToPosition(int index) => carouselScrollView.MoveScrollToPosition(GetScrollContentPosForIndex(index));

    /// <summary>Opens the padlocks of the rooms that begin with the first of the new levels.</summary>
    public IEnumerator UnlockCards()
    {
        foreach (var card in _roomListCards.ToArray())
        {
            if (card.FirstRoom is not { } room || _roomListManager.LatestUnlockedLevels.Count == 0) continue;
            var price = _roomManager.GetCardPrice(room);
            var roomLevel =
                _currentUserExperienceRoomManager.GetRoomUnlockLevel(price, room.UnlockLevel, _roomManager.GetDaubingMode(room));
            if (roomLevel != _currentUserExperienceRoomManager.GetFirstUnlockRoomLevel(price)
                || roomLevel != _roomListManager.LatestUnlockedLevels[0]) continue;
            var index = _roomListCards.IndexOf(card);
            if (index < 0) yield break;
            yield return MoveScrollToPosition(index);
            yield return card.Unlock();
        }
    }

    // ---- end

    public void Reset()
    {
        _complete = false;
        foreach (var card in _roomListCards) card.Dispose();
        _roomListCards.Clear();
        carouselScrollView.Clear();
    }

    public void Dispose()
    {
        _showing++;
        foreach (var card in _roomListCards) card.Dispose();
        carouselScrollView.Dispose();
    }
}
