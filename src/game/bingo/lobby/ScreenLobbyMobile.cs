using Orb.Bingo.Campaigns;
using Orb.Bingo.Casino;
using Orb.Bingo.Header;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Carousel;
using Orb.Bingo.RoomList.Mobile;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.LiveStream;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyMobile : ScreenLobbyBase
{
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly IRoomListCarouselFactory _roomListCarouselFactory = null!;
    [Inject] readonly RoomListCarouselConfig _roomListCarouselConfig = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly IRoomsGroupManager _roomsGroupManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly HeaderBase _headerBase = null!;
    [Inject] readonly CasinoConfig _casinoConfig = null!;
    [Inject] readonly ICampaignsManager _campaignsManager = null!;
    [Inject] readonly ICasinoManager _casinoManager = null!;
    [Inject] readonly ILiveStreamManager _liveStreamManager = null!;

    ScreenLobbyMobileView _screenLobbyMobileView = null!;
    RoomListCarouselController? roomListCarouselController;

    /// <summary>It lives while the lobby is shown.</summary>
    public RoomListCarouselController RoomListCarouselController => roomListCarouselController ??=
        _roomListCarouselFactory.CreateRoomListCarousel(view!.PanelRoomListContainer);

    protected override ScreenLobbyBaseView CreateView(ContentPane contentPane)
    {
        _screenLobbyMobileView = Env.GetPrefab<ScreenLobbyMobileView>("bingolobby_interface", onlyLoad: true)!;
        Container.Root!.InjectTree(_screenLobbyMobileView.Node);
        _screenLobbyMobileView._presenter = this;
        _screenLobbyMobileView.Init(contentPane);
        _screenLobbyMobileView.Subscribe();
        return _screenLobbyMobileView;
    }

    public override void Show()
    {
        base.Show();
        _headerBase.Show();
        UpdatePanelRoomList();
        _screenLobbyMobileView.ShowCasinoButton(_casinoConfig.EnableCasinoGames,
            _currentUserExperienceManager.GetLevelExperienceData().Level, _casinoConfig.EnableCasinoGamesMinLevel);
        _campaignsManager.UpdateCampaigns(false);
        _signalSubscriber.Subscribe<ModeCarouselShowCardsSignal>(OpenedModeManiaRooms);
        RoomListCarouselController.ClickBackButton += OnClickBackButton;
    }

    public override void Hide()
    {
        base.Hide();
        _headerBase.Hide();
        _signalSubscriber.Unsubscribe<ModeCarouselShowCardsSignal>(OpenedModeManiaRooms);
        if (roomListCarouselController == null) return;
        roomListCarouselController.ClickBackButton -= OnClickBackButton;
        roomListCarouselController.Dispose();
        roomListCarouselController = null;
        // The next visit begins with the usual tabs.
        view!.UpdateBackground();
    }

    public override void UpdatePanelRoomList()
    {
        _roomsGroupManager.ClearRoomLists();
        if (IsVisible) RoomListCarouselController.SetCurrentTab();
    }

    public override void SetTab(RoomListTab tab)
    {
        if (IsVisible) RoomListCarouselController.SetTab(tab);
    }

    public override void ShowRoomList()
    {
        _windowManager.Open<RoomListWindowController>(new RoomListWindowParameters { CurrentTab = _roomListManager.CurrentRoomListTab });
        if (IsVisible) RoomListCarouselController.SetCurrentTab();
    }

    protected override void OnLevelUp()
    {
        if (IsVisible) Env.StartCoroutine(RoomListCarouselController.PlayUnlockRoomsAnimation());
    }

    public void ShowMiniGamesList() => _casinoManager.OpenGamesOverview();
    public void ShowLiveStream() => _liveStreamManager.ShowDialogMode();

    void OpenedModeManiaRooms(ModeCarouselShowCardsSignal signal)
    {
        if (_roomListCarouselConfig.RuleSetGroupBackgroundAssets.TryGetValue((int)signal.GameMode, out var background))
            view!.UpdateBackground(background);
    }

    void OnClickBackButton(RoomListTab tab) => view!.UpdateBackground();
}
