using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.Header;
using Orb.Bingo.Layout;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Membership;
using Orb.Bingo.TutorialTooltip;
using Orb.Bingo.Welcome;
using Orb.Common.Chat;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.data.list;
using Orb.Common.Client.list;
using Orb.Common.CurrentUser;
using Orb.Common.Util;
using Orb.Framework.Clearable.Signals;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;

namespace Orb.Bingo.Client.content;

/// <summary>The pane for large screens: the game is its first screen, with chat and players always in sight.</summary>
public class ContentPaneWeb : ContentPane
{
    /// <summary>From this level on nobody is asked for gifts by other networks.</summary>
    const int LevelWithoutGifts = 3;

    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ITooltipTutorialManager _tooltipTutorialManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IWelcomeManager _welcomeManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly IPlayerListMembershipManager _playerListMembershipManager = null!;

    PlayerList<BasicPlayer>? _playerList;
    AdminChatManager? _adminChatManager;

    /// <summary>The players of the current room.</summary>
    public PlayerTable? PlayerTable { get; private set; }

    public override int ScreensRightWidth => 0;
    protected override bool mayShowGiftRequestsOnLoad
        => _currentUserExperienceManager.GetLevelExperienceData().Level < LevelWithoutGifts;

    public ContentPaneWebView GetContentPaneWebView() => GetView<ContentPaneWebView>()!;

    protected override ContentPaneView CreateView(params object?[] parameters)
    {
        var view = ContentPaneWebView.Create();
        view.MenuPanel.Get<Canvas>()!.Sort("Screen", 3000);
        return view;
    }

    public override void Init()
    {
        if (Initialized) return;
        base.Init();
        mainScreen.setDefaultScreen(MainScreenType.GAME);
        _tooltipTutorialManager.OverlayLayer = Kit.Group(View!.Node, "TutorialLayer");
        PlayerTable = container.Create<PlayerTable>();
        PlayerTable.hideSeparators();
        _currentUserMembershipManager.CurrentUserMembershipChanged += EnableAdminChat;
        _currentUserMembershipManager.CurrentUserMembershipChanged += OnOwnMembership;
        // Whoever comes next has rights of his own.
        _signalSubscriber.Subscribe<ClearSignal>(_ => EnableAdminChat(Flags.None));
        EnableAdminChat(_currentUserMembershipManager.CurrentUserMembership);
    }

    static void ScaleLikePhones(Node screen, float above)
        => ScaledBox.On(screen, ContentPaneWebView.PhoneWidth, ContentPaneWebView.PhoneHeight, above);

    /// <summary>The event's sea reaches from edge to edge, and lies behind the header.</summary>
    public override void SetScreen(IView view, ScreenType2? type, bool wide, bool softVisible = false, bool addToList = true)
    {
        base.SetScreen(view, type, wide, softVisible, addToList);
        if (type == MainScreenType.EVENT) ScaleLikePhones(((Component)view).Node, above: HeaderBase.HEIGHT);
    }

    public override void InitScreenGame()
    {
        if (screenGame.Initialized) return;
        screenGame.Init();
        SetScreen(screenGame.View!, MainScreenType.GAME, wide: true);
        ((GamePanelViewWeb)screenGame.View!).SetOffset(SideHolderView.Width);
        SetAdminChat();
    }

    /// <summary>Chat and room are always side by side.</summary>
    public override void ShowGameChat(bool isPlayer) { }

    public override void ShowScreen(IScreenBase? panel)
    {
        base.ShowScreen(panel);
        PlaceLiveStream();
    }

    public override void SetLiveStreamFrame(Node frame)
    {
        base.SetLiveStreamFrame(frame);
        PlaceLiveStream();
    }

    void PlaceLiveStream()
        => GetContentPaneWebView().PlaceLiveStream(IsScreenGameVisible ? ((GamePanelViewWeb)screenGame.View!).LiveStreamLayer : null);

    public void ShowScreenWelcome()
    {
        ShowScreenHome();
        DisableScreens();
    }

    protected override void ShowScreenHome() => _welcomeManager.OpenWindow();

    // ---- the staff's chat

    public override AdminChatManager? AdminChatManager => _adminChatManager;

    void EnableAdminChat(Flags membership)
    {
        var allowed = (membership & (Flags.Admin | Flags.Employee)) != 0;
        if (allowed == (_adminChatManager != null)) return;
        _adminChatManager?.Leave();
        _adminChatManager = allowed ? container.Create<AdminChatManager>() : null;
        _adminChatManager?.Init(this);
        SetAdminChat();
        if (IsInitAndReadyForAction) _adminChatManager?.PostLoadingActions();
    }

    /// <summary>It stands over the cards, once both are there.</summary>
    void SetAdminChat()
    {
        if (_adminChatManager?.ChatPresenter is AdminChatPresenter { View: { } chat } && screenGame.View is GamePanelViewWeb game)
            game.AddStaffChat(chat.Node);
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        _adminChatManager?.PostLoadingActions();
    }

    public override void PostReloadingActions()
    {
        base.PostReloadingActions();
        _adminChatManager?.AskForRooms();
    }

    // ---- the players of the room

    public override void InitTables()
    {
        if (_playerList == null)
        {
            _playerListManager.PlayerAdded += (player, _) => _playerList!.add(player);
            _playerListManager.PlayerRemoved += id => _playerList!.remove(id);
            _playerListManager.PlayerListUpdated += OnPlayerListUpdated;
            _playerListManager.PlayerListCleared += DeinitTables;
            _playerListMembershipManager.UserMembershipChanged += OnMembership;
        }
        _playerList = new();
        OnPlayerListUpdated(_playerListManager.GetPlayers());
        PlayerTable!.SetInLobbySeparatorVisible(true);
    }

    void OnPlayerListUpdated(IEnumerable<BasicPlayer> players)
    {
        foreach (var player in players) _playerList!.add(player);
        DeinitTables();
        PlayerTable!.Synch(_playerList!);
    }

    /// <summary>New members move up at once.</summary>
    void OnMembership(int id, Flags membership)
    {
        if (_playerListManager.GetById(id) is not { } player) return;
        player.IsSVip = membership.HasFlag(Flags.SVip);
        player.IsVip = player.IsSVip || membership.HasFlag(Flags.Vip);
        PlayerTable!.SortSoon();
    }

    /// <summary>Whoever signs up leaves the guests, who stand last.</summary>
    void OnOwnMembership(Flags membership)
    {
        if (PlayerTable!.Own is not { } own) return;
        own.IsGuest = membership.HasFlag(Flags.Guest);
        PlayerTable.SortSoon();
    }

    public override void DeinitTables() => PlayerTable?.Desynch();
}
