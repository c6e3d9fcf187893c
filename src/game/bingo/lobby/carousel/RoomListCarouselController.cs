using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.RoomList.Carousel;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.FavoriteRooms;
using Orb.Common.Region;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The rooms in the lobby: a row of tabs, and the cards of the chosen one.</summary>
public class RoomListCarouselController : IDisposable
{
    /// <summary>No padlock takes longer to open. The player can't touch anything meanwhile.</summary>
    const double AfterWindows = .4, UnlockPatience = 12;

    readonly RoomListCarouselView _roomListCarouselView;
    readonly IRegionManager _regionManager;
    readonly ICurrentUserExperienceManager _currentUserExperienceManager;
    readonly IRoomListManager _roomListManager;
    readonly ContentPane _contentPane;
    readonly ITutorialManager _tutorialManager;
    readonly ICarouselScrollFactory _carouselScrollFactory;
    readonly ISignalSubscriber _signalSubscriber;
    readonly IWindowManager _windowManager;

    CarouselScrollController? carouselScroll;
    RoomListTab _selectedTab = RoomListTab.None;
    Routine? unlocking;
    bool disposed;

    /// <summary>The player has left the rooms of a game mode.</summary>
    public event Action<RoomListTab>? ClickBackButton;

    public RoomListCarouselController(RoomListCarouselView view, IRegionManager regionManager,
        ICurrentUserExperienceManager currentUserExperienceManager, IRoomListManager roomListManager,
        ContentPane contentPane, ITutorialManager tutorialManager, ICarouselScrollFactory carouselScrollFactory,
        ISignalSubscriber signalSubscriber,
        IWindowManager windowManager, FavoriteRoomsConfig favoriteRoomsConfig)
    {
        _roomListCarouselView = view;
        _regionManager = regionManager;
        _currentUserExperienceManager = currentUserExperienceManager;
        _roomListManager = roomListManager;
        _contentPane = contentPane;
        _tutorialManager = tutorialManager;
        _carouselScrollFactory = carouselScrollFactory;
        _signalSubscriber = signalSubscriber;
        _windowManager = windowManager;

        AddTabContent(roomListManager.CurrentCarouselTab);
        regionManager.OnRegionRoomsUpdated += OnRegionRoomsUpdated;
        view.OnFavoritesClicked += OnFavoritesClicked;
        view.ToggleChanged += OnToggleChanged;
        view.BackButtonClicked += OnBackButtonClicked;
        signalSubscriber.Subscribe<ModeCarouselShowCardsSignal>(ShowModeManiaSelectedCards);
        TutorialBase.AddObjectToOperate("panelRoomlist", this);
        if (favoriteRoomsConfig.EnableFavorites) view.ShowFavorites();
        else view.HideFavorites();
        roomListManager.RoomListTabChanged += OnRoomListWindowTabChanged;
    }

    // ---- tabs

    void AddTabContent(RoomListTab tab)
    {
        _roomListManager.CurrentRoomListTab = tab;
        if (tab is RoomListTab.Manual or RoomListTab.Auto or RoomListTab.ModeMania or RoomListTab.NinetyBall) ShowCarousel(tab);
    }

    void ShowCarousel(RoomListTab tab)
    {
        Scroll.Show(tab);
        _roomListCarouselView.SetTab(tab);
    }

    CarouselScrollController Scroll
    {
        get
        {
            if (carouselScroll != null) return carouselScroll;
            carouselScroll = _carouselScrollFactory.CreateCarouselScroll(_roomListCarouselView.MiddleContainer);
            carouselScroll.AllCardsInitialized += OnAllCardsInitialized;
            return carouselScroll;
        }
    }

    void OnToggleChanged(RoomListTab tab)
    {
        if (tab == _selectedTab) return;
        _selectedTab = tab;
        AddTabContent(tab);
    }

    void OnRoomListWindowTabChanged(RoomListTab tab)
    {
        if (tab == _selectedTab || tab is RoomListTab.None or RoomListTab.Favorites) return;
        _selectedTab = tab;
        ShowTabs();
        AddTabContent(tab);
    }

    /// <summary>Moves the tabs, and brings other cards if those on the screen belong to another tab.</summary>
    public void SetTab(RoomListTab tab)
    {
        ChooseTab(tab);
        if (tab is not (RoomListTab.None or RoomListTab.Favorites) && Scroll.CurrentTab != tab)
        {
            ShowTabs();
            AddTabContent(tab);
        }
    }

    void ChooseTab(RoomListTab tab)
    {
        _selectedTab = tab;
        _roomListCarouselView.SetTab(tab);
        _tutorialManager.StartTutorialByTrigger(TutorialEventBingo.ON_CAROUSEL_OPEN, TutorialGameModes.NONE_SPECIFIC.Code);
    }

    /// <summary>The favourites have no cards: those that were here stay.</summary>
    public void SetCurrentTab() =>
        SetTab(_roomListManager.CurrentRoomListTab == RoomListTab.Favorites && Scroll.CurrentTab != RoomListTab.None
            ? Scroll.CurrentTab
            : _roomListManager.CurrentCarouselTab);

    void OnRegionRoomsUpdated()
    {
        SetCurrentTab();
        Scroll.ShowChangedGroups();
    }

    void ShowModeManiaSelectedCards(ModeCarouselShowCardsSignal signal)
    {
        ChooseTab(RoomListTab.ModeMania);
        _roomListCarouselView.ShowBackContainer(signal.GameMode);
        Scroll.Show(signal.GameMode);
    }

    void OnBackButtonClicked()
    {
        ShowTabs();
        AddTabContent(RoomListTab.ModeMania);
    }

    void ShowTabs()
    {
        var inMode = _roomListCarouselView._backButtonContainer.Active;
        _roomListCarouselView.ShowModeButtonsContainer();
        if (inMode) ClickBackButton?.Invoke(RoomListTab.ModeMania);
    }

    void OnFavoritesClicked()
    {
        _roomListManager.CurrentRoomListTab = RoomListTab.Favorites;
        _windowManager.Open<RoomListWindowController>(new RoomListWindowParameters { CurrentTab = RoomListTab.Favorites });
    }

    // ---- cards

    void OnAllCardsInitialized()
    {
        Env.StartCoroutine(PlayUnlockRoomsAnimation());
        _tutorialManager.StartTutorialByTrigger(TutorialEventBingo.ON_CAROUSEL_OPEN, TutorialGameModes.NONE_SPECIFIC.Code);
    }

    public IEnumerator MoveScrollToCard(int joinPrice) => Scroll.MoveScrollToCard(joinPrice);

    public System.Numerics.Vector2 GetScrollContentPosForIndex(int index) => Scroll.GetScrollContentPosForIndex(index);

    /// <summary>
    /// Opens the padlocks of the rooms that new levels have opened. Nothing but windows can be touched until it is over,
    /// however it ends.
    /// </summary>
    public IEnumerator PlayUnlockRoomsAnimation()
    {
        if (_roomListManager.LatestUnlockedLevels.Count == 0) yield break;
        // Behind the windows about the new level nobody would see it.
        for (var free = 0d; free < AfterWindows; free = _windowManager.GetActiveWindow() == null ? free + Clock.RealDelta : 0)
            yield return null;
        if (disposed || unlocking is { Running: true } || _roomListManager.LatestUnlockedLevels.Count == 0) yield break;
        if (_currentUserExperienceManager.GetLevelExperienceData().Level != _currentUserExperienceManager.GetLastClaimedLevel()
            || !_contentPane.IsLandingScreenVisible) yield break;

        var input = World.Current.Input;
        input.Enabled = false;
        try
        {
            unlocking = Routines.Run(Unlock());
            for (var end = Clock.RealNow + UnlockPatience; unlocking.Running && Clock.RealNow < end;)
            {
                // A window that opens meanwhile wants an answer.
                input.Enabled = _windowManager.GetActiveWindow() != null;
                yield return null;
            }
        }
        finally
        {
            unlocking?.Stop();
            input.Enabled = true;
            _roomListManager.LatestUnlockedRooms.Clear();
            _roomListManager.LatestUnlockedLevels.Clear();
            if (!disposed) _roomListCarouselView._roomListToggleItem.UpdateToggleAuto();
        }
    }

    IEnumerator Unlock()
    {
        var levels = _roomListManager.LatestUnlockedLevels;
        if (levels.Contains(Env.GetInt("AUTO_SCRATCH_MIN_LEVEL", 0))) yield return _roomListCarouselView.UnlockToggleAuto();
        while (levels.Count > 0)
        {
            yield return Scroll.UnlockCards();
            levels.RemoveAt(0);
        }
    }

    public void Dispose()
    {
        disposed = true;
        unlocking?.Stop();
        _regionManager.OnRegionRoomsUpdated -= OnRegionRoomsUpdated;
        _roomListManager.RoomListTabChanged -= OnRoomListWindowTabChanged;
        _signalSubscriber.UnsubscribeAll(this);
        carouselScroll?.Dispose();
        _roomListCarouselView.Dispose();
    }
}
