using System.Collections;
using System.Globalization;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Game;
using Orb.Bingo.Interstitials;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Timer;
using Orb.Bingo.UnlockRooms;
using Orb.Bingo.Vouchers;
using Orb.Common.Filter;
using Orb.Common.LiveStream.Hosted.Mobile;
using Orb.Common.UnlockRooms;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using R3;
using static Orb.Bingo.Room.RoomsGroup.RoomsGroup;
using static Orb.Bingo.RoomList.Mobile.CardAnimations;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Shows a group of rooms, and takes the player into the one that it recommends.</summary>
public class CarouselCardController<TView>(TView view, RoomsGroup group) : ICarouselCardController where TView : CarouselCardView
{
    [Inject] readonly IFriendsOnlineManager _friendsOnlineManager = null!;
    [Inject] readonly IInterstitialsManager _interstitialsManager = null!;
    [Inject] readonly InterstitialsConfig _interstitialsConfig = null!;
    [Inject] readonly IHostedLiveStreamManagerMobile _liveStreamManager = null!;
    [Inject] readonly IHostBadgeFactory _hostBadgeFactory = null!;
    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly ICurrentUserExperienceRoomManager _experienceRoomManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;
    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly RoomListConfig _roomListConfig = null!;
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _texts = null!;

    readonly List<HostBadgeView> _liveStreamHostBadges = [];
    WindowRoomInfoExplanationController? _roomInfoExplanationController;
    RoomsGroup _roomsGroup = group;
    RoomState currentState;
    bool unlocked;
    int time;

    public event Action? ButtonJoinPressed;

    /// <summary>Null once the card is disposed.</summary>
    protected TView? CardView { get; private set; } = view;
    public Node? RoomListViewObject => CardView?.Node;
    public int JoinPrice { get; private set; }
    public IBingoRoom RecommendedRoom => _roomsGroup.Recommended?.Room ?? _roomsGroup.Rooms[0];
    public IBingoRoom? FirstRoom => _roomsGroup.Rooms.FirstOrDefault();

    /// <summary>Port of the recommended room that the card shows.</summary>
    public ReactiveProperty<int> Port { get; } = new(0);

    public virtual void Init()
    {
        _roomsGroup.OnRoomStateChanged += UpdateCard;
        JoinPrice = _roomManager.GetCardPrice(FirstRoom!);
        Port.Subscribe(_ => UpdateLiveStreamHostBadge());
        CardView!.InitializationOnEnabled += InitializationOnEnabledHandler;
        CardView.SetTheme(CardThemes.Of(JoinPrice, _ruleSetManager.GetGameMode(FirstRoom!.RuleSetId)));
        ShowPrice();
        ShowVouchers();
        _vouchersManager.OnVouchersChanged += ShowVouchers;
        CardView.SetMaintenanceLabel(Text("LB_COMING_BACK_SOON"));
        CardView.ButtonJoinPressed += OnButtonJoinPressed;
        CardView.ButtonInfoPressed += OnButtonInfoPressed;
        CardView.UpdateTime += UpdateTime;
        _unlockRoomsManager.OnCoinRoomsUnlocked += OnCoinRoomLockedChanged;
        _unlockRoomsManager.OnCoinRoomsLocked += OnCoinRoomLockedChanged;
        _liveStreamManager.OnHostedLiveStreamsReceived += UpdateLiveStreamHostBadge;
        UpdateCard("");
    }

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
    string Text(string key) => _texts.GetTextValue(key);

    void ShowPrice() => CardView!.SetPrice(CoinsExtensions.MoneyToString(JoinPrice));

    void ShowVouchers()
        => CardView!.SetBingoLabel(Number(_vouchersManager.GetNumOfVouchers(_roomManager.GetDaubingMode(FirstRoom!), JoinPrice)));

    void OnCoinRoomLockedChanged() => UpdateCard("");

    void InitializationOnEnabledHandler()
    {
        // The countdown stood still meanwhile.
        (currentState, time) = (RoomState.NONE, 0);
        UpdateCard("");
        ShowPrice();
        if (currentState != RoomState.LOCKED_LPS) CardView!.EnableEffect(!_unlockRoomsManager.IsRoomVisited(JoinPrice));
    }

    // ---- the current state

    /// <param name="friends">How many friends are there; empty: count them.</param>
    void UpdateCard(string? friends)
    {
        if (CardView is not { Node.ActiveInTree: true }) return;
        var room = RecommendedRoom;
        CardView.SetPlayers(Number(_roomsGroup.Rooms.Sum(r => r.Players)));
        CardView.SetFriends(string.IsNullOrEmpty(friends)
            ? Number(_roomsGroup.Rooms.Sum(r => _friendsOnlineManager.GetFriendsInRoom(r.Port).Count))
            : friends);
        if (Port.Value != room.Port) Port.Value = room.Port;
        CardView.SetVideoIcon(_interstitialsConfig.JoinButtonInterstitialIconEnabled
            && _interstitialsManager.CanShowInterstitial(room, roomJoin: true));
        CardView.SetSuperBingoSlider($"{CoinsExtensions.MoneyToString(room.Jackpot)}/{CoinsExtensions.MoneyToString(room.JackpotLimit)}",
            room.JackpotFill);

        var state = GetRoomStateToSet();
        if (state == currentState)
        {
            // Another room may be recommended by now, or the countdown has missed something during a long frame.
            if (IsCounting && _roomsGroup.Recommended is { Time: var left } && Math.Abs(left - time - 1) > 1) time = left;
            return;
        }
        currentState = state;
        CardView.StopTimer();
        // The rest of an earlier countdown says nothing about the next round.
        if (state != RoomState.BUYROUND) time = 0;
        CardView.SetBarText(state);
        if (state != RoomState.LOCKED_LPS && !_filterManager.GetFilter<BingoFilterByAvailableToJoinByLevel>().Validate(room))
            currentState = RoomState.LOCKED;
        UpdateCardState();
    }

    RoomState GetRoomStateToSet()
    {
        var (rooms, first) = (_roomsGroup.Rooms, _roomsGroup.Rooms[0]);
        var state = _roomsGroup.Recommended?.CurrentRoomState ?? RoomState.NONE;
        if (rooms.TrueForAll(room => room.Maintenance)) state = RoomState.MAINTENANCE;
        else if (NonePasses<BingoFilterByCanEnter>() && _filterManager.GetFilter<BingoFilterByAvailableToJoinByPrice>().Validate(first))
            state = NonePasses<BingoFilterByTooManyCoins>() ? RoomState.TOO_MANY_COINS :
                NonePasses<BingoFilterByNotEnoughCoins>() ? RoomState.NOT_ENOUGH_COINS : RoomState.SVIP_ONLY;

        var level = UnlockLevel;
        if (!unlocked && (_experienceManager.GetLastClaimedLevel() < level || _roomListManager.LatestUnlockedLevels.Contains(level)))
            return RoomState.LOCKED_LPS;
        return state == RoomState.BUYROUND && HoursTimer ? RoomState.BUYROUND_TIMER : state;

        bool NonePasses<TFilter>() where TFilter : class, IFilter<IBingoRoom>
        {
            var filter = _filterManager.GetFilter<TFilter>();
            return !rooms.Exists(filter.Validate);
        }
    }

    int UnlockLevel => _experienceRoomManager.GetRoomUnlockLevel(JoinPrice, FirstRoom!.UnlockLevel, _roomManager.GetDaubingMode(FirstRoom));

    bool HoursTimer => _roomListConfig.EnableCardsTimerMinValue
        && (time == 0 ? _roomsGroup.Recommended?.Time ?? 0 : time) >= _roomListConfig.CardsTimerMinValue;

    void UpdateCardState()
    {
        var view = CardView!;
        switch (currentState)
        {
            case RoomState.BUYROUND or RoomState.BUYROUND_TIMER: Show(ANIM_LOBBY_CARD_STATE_BUY_ROUND, ANIM_LOBBY_CARD_BAR_SHOW); break;
            case RoomState.BUYROUND_IN: Show(ANIM_LOBBY_CARD_STATE_BUY_ROUND_IN); break;
            case RoomState.ROUND_STARTED: Show(ANIM_LOBBY_CARD_STATE_ROUND_STARTED); break;
            case RoomState.ROUND_COMING_SOON: Show(ANIM_LOBBY_CARD_STATE_ROUND_COMING_SOON); break;
            case RoomState.LOCKED: Show(ANIM_LOBBY_CARD_STATE_LOCKED); break;
            case RoomState.TOO_MANY_COINS: Show(ANIM_LOBBY_CARD_STATE_TOO_MANY_COINS); break;
            case RoomState.NOT_ENOUGH_COINS: Show(ANIM_LOBBY_CARD_STATE_NOT_ENOUGH_COINS); break;
            case RoomState.SVIP_ONLY:
                Show(_roomsGroup.Rooms.TrueForAll(room => room.IsFull)
                    ? ANIM_LOBBY_CARD_STATE_FULL
                    : ANIM_LOBBY_CARD_STATE_SVIP_ONLY); break;
            case RoomState.MAINTENANCE: Show(ANIM_LOBBY_CARD_STATE_MAINTENANCE); break;
            case RoomState.LOCKED_LPS:
                // Automatic rooms may open later than others of their price.
                var lowest = Math.Max(UnlockLevel, _experienceRoomManager.GetRoomMinLevel(JoinPrice, FirstRoom!.MinLevel));
                view.SetStarFromText(Number(lowest));
                if (_experienceManager.GetLastClaimedLevel() < lowest)
                {
                    view.SetBarText(Text("LB_CARD_STATE_LOCKED"));
                    Show(ANIM_LOBBY_CARD_STATE_LOCKED_LPS);
                    break;
                }
                view.SetBarText(Text("LB_LEVEL"));
                view.SetStarToText(Number(_experienceRoomManager.GetRoomMaxLevel(JoinPrice, FirstRoom.MaxLevel)));
                Show(ANIM_LOBBY_CARD_STATE_LOCKED_LPS_LOW);
                break;
        }
        if (IsCounting) StartTimer();

        var (closed, room) = (currentState == RoomState.MAINTENANCE, RecommendedRoom);
        var special = !closed && !_roomManager.IsClassicRoom(room);
        view.UpdateSuperBingoVisibility(closed, _roomManager.IsSuperBingoActive(room));
        view.EnableMaintenanceLabel(closed);
        view.EnableModeLogo(special);
        view.EnableDaubingModeIcon(special);
        if (special) view.SetDaubingModeIcon(_roomManager.GetDaubingMode(room) == DaubingMode.Manual ? 0 : 1);

        void Show(string card, string bar = ANIM_LOBBY_CARD_BAR_HIDE)
        {
            view.PlayAnimation(card);
            view.PlayBarAnimation(bar);
        }
    }

    bool IsCounting => currentState is RoomState.BUYROUND_TIMER or RoomState.BUYROUND_IN;

    void StartTimer()
    {
        time = _roomsGroup.Recommended?.Time ?? 0;
        CardView!.StartTimer();
        UpdateTime();
    }

    void UpdateTime()
    {
        if (CardView == null) return;
        // The last second lasts until the server opens the room.
        if (time < 1) CardView.StopTimer();
        else CardView.SetBarText(Math.Max(1, --time).ConvertToNotatedTime());
    }

    // ---- what the player does

    protected virtual void OnButtonJoinPressed()
    {
        if (JoinPrice == 0) OrbLog.Log(OrbLogType.RoomList, LogLevel.Debug, "User clicked to join 0 room, state: {0}", currentState);
        _filterManager.JoinRoom(RecommendedRoom, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        ButtonJoinPressed?.Invoke();
    }

    protected void OnButtonInfoPressed()
    {
        if (_roomInfoExplanationController?.IsOpen == true) return;
        _roomInfoExplanationController = _windowManager.Open<WindowRoomInfoExplanationController>(new WindowRoomInfoExplanationParameters
        {
            JoinPrice = JoinPrice, Type = FirstRoom!.Type, GameMode = _ruleSetManager.GetGameMode(FirstRoom.RuleSetId),
        });
    }

    public void EnableButtonInfo(bool enabled) => CardView?.EnableButtonInfo(enabled);

    // ---- new rooms and the tutorial

    public virtual IEnumerator Unlock()
    {
        if (CardView == null) yield break;
        yield return CardView.PlayUnlockAnimation(ANIM_LOBBY_CARD_UNLOCK, ANIM_LOBBY_CARD_BAR_HIDE);
        unlocked = true;
        CardView?.EnableEffect(true);
        UpdateCard("");
    }

    public void InitForTutorial(RoomsGroup group, string friends, string vouchers, RoomState roomState)
    {
        _roomsGroup.OnRoomStateChanged -= UpdateCard;
        _roomsGroup = group;
        _roomsGroup.OnRoomStateChanged += UpdateCard;
        unlocked = true;
        ShowPrice();
        CardView!.SetBingoLabel(string.IsNullOrEmpty(vouchers)
            ? Number(_vouchersManager.GetNumOfVouchers(_gameManager.DaubingMode.CurrentValue, JoinPrice))
            : vouchers);
        currentState = roomState;
        UpdateCard(friends);
    }

    // ---- hosts

    public void UpdateLiveStreamHostBadge()
    {
        foreach (var badge in _liveStreamHostBadges) badge.Dispose();
        _liveStreamHostBadges.Clear();
        CardView?.HideHostBadge();
        foreach (var host in _liveStreamManager.GetHost(Port.Value)?.Hosts ?? [])
        {
            if (CardView == null || _hostBadgeFactory.CreateHostBadge(host) is not { } badge) continue;
            _liveStreamHostBadges.Add(badge);
            CardView.AddHostBadge(badge);
        }
    }

    public virtual void Dispose()
    {
        Port.Dispose();
        _roomsGroup.OnRoomStateChanged -= UpdateCard;
        _vouchersManager.OnVouchersChanged -= ShowVouchers;
        _unlockRoomsManager.OnCoinRoomsUnlocked -= OnCoinRoomLockedChanged;
        _unlockRoomsManager.OnCoinRoomsLocked -= OnCoinRoomLockedChanged;
        _liveStreamManager.OnHostedLiveStreamsReceived -= UpdateLiveStreamHostBadge;
        DisposeView();
    }

    protected void DisposeView()
    {
        if (CardView is not { } view) return;
        view.InitializationOnEnabled -= InitializationOnEnabledHandler;
        view.ButtonJoinPressed -= OnButtonJoinPressed;
        view.ButtonInfoPressed -= OnButtonInfoPressed;
        view.UpdateTime -= UpdateTime;
        view.Dispose();
        CardView = null;
    }
}
