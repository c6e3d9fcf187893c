using System.Collections;
using System.Globalization;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Timer;
using Orb.Bingo.UnlockRooms;
using Orb.Bingo.Vouchers;
using Orb.Common.Filter;
using Orb.Common.UnlockRooms;
using static Orb.Bingo.Room.RoomsGroup.RoomsGroup;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Shows a group of rooms, and takes the player into the one that it recommends.</summary>
public class CarouselCardController<TView> : ICarouselCardController where TView : CarouselCardView
{
    const string Card = "PanelRoomlistCard_";

    [Inject] readonly IFriendsOnlineManager _friendsOnlineManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly ICurrentUserExperienceRoomManager _experienceRoomManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;
    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly RoomListConfig _roomListConfig = null!;
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;

    RoomsGroup _roomsGroup;
    RoomState currentState;
    bool unlocked;
    int time;

    public CarouselCardController(TView view, RoomsGroup group) => (CardView, _roomsGroup) = (view, group);

    public event Action? ButtonJoinPressed;

    protected TView? CardView { get; private set; }
    public Node? RoomListViewObject => CardView?.Node;
    public int JoinPrice { get; private set; }
    public IBingoRoom RecommendedRoom => _roomsGroup.Recommended?.Room ?? _roomsGroup.Rooms[0];
    public IBingoRoom? FirstRoom => _roomsGroup?.Rooms[0];

    public virtual void Init()
    {
        _roomsGroup.OnRoomStateChanged += UpdateCard;
        JoinPrice = _roomManager.GetCardPrice(FirstRoom!);
        CardView!.InitializationOnEnabled += InitializationOnEnabledHandler;
        CardView.SetTheme(JoinPrice);
        CardView.SetPrice(CoinsExtensions.MoneyToString(JoinPrice));
        CardView.SetBingoLabel(Number(_vouchersManager.GetNumOfVouchers(_roomManager.GetDaubingMode(FirstRoom!), JoinPrice)));
        CardView.ButtonJoinPressed += OnButtonJoinPressed;
        CardView.UpdateTime += UpdateTime;
        _unlockRoomsManager.OnCoinRoomsUnlocked += OnCoinRoomLockedChanged;
        _unlockRoomsManager.OnCoinRoomsLocked += OnCoinRoomLockedChanged;
        UpdateCard("");
    }

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    void OnCoinRoomLockedChanged() => UpdateCard("");

    void InitializationOnEnabledHandler()
    {
        currentState = RoomState.NONE;
        UpdateCard("");
    }

    void UpdateCard(string? friends)
    {
        if (CardView is not { Node.ActiveInTree: true }) return;
        var room = RecommendedRoom;
        CardView.SetPlayers(Number(_roomsGroup.Rooms.Sum(r => r.Players)));
        CardView.SetFriends(string.IsNullOrEmpty(friends) ? Number(_roomsGroup.Rooms.Sum(r => _friendsOnlineManager.GetFriendsInRoom(r.Port).Count)) : friends);
        CardView.SetSuperBingoSlider($"{CoinsExtensions.MoneyToString(room.Jackpot)}/{CoinsExtensions.MoneyToString(room.JackpotLimit)}", room.JackpotFill);

        var state = GetRoomStateToSet();
        if (state == currentState) return;
        currentState = state;
        CardView.SetBarText(state);
        if (state != RoomState.LOCKED_LPS && !_filterManager.GetFilter<BingoFilterByAvailableToJoinByLevel>().Validate(room)) currentState = RoomState.LOCKED;
        CardView.StopTimer();
        UpdateCardState();
    }

    RoomState GetRoomStateToSet()
    {
        var (rooms, state) = (_roomsGroup.Rooms, _roomsGroup.Recommended?.CurrentRoomState ?? RoomState.NONE);
        bool None(IFilter<IBingoRoom> filter) => !rooms.Exists(filter.Validate);
        if (rooms.TrueForAll(r => r.Maintenance)) state = RoomState.MAINTENANCE;
        else if (None(_filterManager.GetFilter<BingoFilterByCanEnter>()) && _filterManager.GetFilter<BingoFilterByAvailableToJoinByPrice>().Validate(rooms[0]))
            state = None(_filterManager.GetFilter<BingoFilterByTooManyCoins>()) ? RoomState.TOO_MANY_COINS
                : None(_filterManager.GetFilter<BingoFilterByNotEnoughCoins>()) ? RoomState.NOT_ENOUGH_COINS : RoomState.SVIP_ONLY;

        var level = _experienceRoomManager.GetRoomUnlockLevel(_roomManager.GetCardPrice(rooms[0]), rooms[0].UnlockLevel, _roomManager.GetDaubingMode(rooms[0]));
        if (!unlocked && (_experienceManager.GetLastClaimedLevel() < level || _roomListManager.LatestUnlockedLevels.Contains(level))) return RoomState.LOCKED_LPS;
        return state == RoomState.BUYROUND && HoursTimer ? RoomState.BUYROUND_TIMER : state;
    }

    bool HoursTimer => _roomListConfig.EnableCardsTimerMinValue && (time == 0 ? _roomsGroup.Recommended?.Time ?? 0 : time) >= _roomListConfig.CardsTimerMinValue;

    void UpdateCardState()
    {
        var view = CardView!;
        switch (currentState)
        {
            case RoomState.BUYROUND: view.PlayAnimation(Card + "stateBuyRound"); break;
            case RoomState.BUYROUND_TIMER: view.PlayAnimation(Card + "stateBuyRound"); StartTimer(); break;
            case RoomState.BUYROUND_IN: view.PlayAnimation(Card + "stateBuyRoundIn"); StartTimer(); break;
            case RoomState.ROUND_STARTED: view.PlayAnimation(Card + "stateRoundStarted"); break;
            case RoomState.ROUND_COMING_SOON: view.PlayAnimation(Card + "stateRoundComingSoon"); break;
            case RoomState.LOCKED_LPS: view.PlayAnimation(Card + "stateLocked"); view.SetStarFromText(Number(_experienceRoomManager.GetRoomMinLevel(JoinPrice, FirstRoom!.MinLevel))); break;
            case RoomState.LOCKED: view.PlayAnimation(Card + "stateLocked_style2"); break;
            case RoomState.TOO_MANY_COINS: view.PlayAnimation(Card + "stateTooManyCoins"); break;
            case RoomState.NOT_ENOUGH_COINS: view.PlayAnimation(Card + "stateNotEnoughCoins"); break;
            case RoomState.SVIP_ONLY: view.PlayAnimation(Card + "stateSvipOnly"); break;
            case RoomState.MAINTENANCE: view.PlayAnimation(Card + "stateMaintenance"); break;
        }
    }

    void StartTimer()
    {
        time = _roomsGroup.Recommended!.Time;
        CardView!.StartTimer();
        UpdateTime();
    }

    void UpdateTime()
    {
        if (CardView == null) return;
        if (time < 1) { CardView.StopTimer(); return; }
        CardView.SetBarText((--time).ConvertToNotatedTime());
    }

    void OnButtonJoinPressed()
    {
        if (JoinPrice == 0) OrbLog.Log(OrbLogType.RoomList, LogLevel.Debug, "User clicked to join 0 room, state: {0}", currentState);
        _filterManager.JoinRoom(RecommendedRoom, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        ButtonJoinPressed?.Invoke();
    }

    public IEnumerator Unlock()
    {
        unlocked = true;
        UpdateCard("");
        yield break;
    }

    public void UpdateLiveStreamHostBadge() { }
    public void EnableButtonInfo(bool enabled) => CardView?.EnableButtonInfo(enabled);

    public void InitForTutorial(RoomsGroup group, string friends, string vouchers, RoomState roomState)
    {
        (_roomsGroup, unlocked) = (group, true);
        CardView!.SetPrice(CoinsExtensions.MoneyToString(JoinPrice));
        CardView.SetBingoLabel(string.IsNullOrEmpty(vouchers) ? Number(_vouchersManager.GetNumOfVouchers(_roomManager.GetDaubingMode(_roomManager.GetCurrentRoom()), JoinPrice)) : vouchers);
        currentState = roomState;
        UpdateCard(friends);
    }

    public virtual void Dispose()
    {
        _roomsGroup.OnRoomStateChanged -= UpdateCard;
        _unlockRoomsManager.OnCoinRoomsUnlocked -= OnCoinRoomLockedChanged;
        _unlockRoomsManager.OnCoinRoomsLocked -= OnCoinRoomLockedChanged;
        CardView?.Dispose();
        CardView = null;
    }
}
