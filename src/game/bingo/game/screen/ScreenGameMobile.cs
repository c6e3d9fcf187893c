using System.Numerics;
using Orb.Bingo.AutoBuy;
using Orb.Bingo.BuyCards;
using Orb.Bingo.Filter;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Game.RoundIntro;
using Orb.Bingo.MainMenu;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.SuperBingo;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Common.Game;
using Orb.Common.LiveStream.Hosted.Mobile;
using Orb.Common.Promotions;
using Orb.Framework.Configs.Configs;
using R3;
using SkiaSharp;

namespace Orb.Bingo.Game;

public class ScreenGameMobileConfig : Config
{
    /// <summary>#RRGGBBAA; without one, the side panel has the game's own colour.</summary>
    [Config(Name = "CHAT_BACKGROUND_COLOR")]
    public string ChatBackgroundColorTextValue { get; set; } = "";

    public SKColor? ChatBackgroundColor
    {
        get
        {
            var text = ChatBackgroundColorTextValue;
            if (text == "") return null;
            // The canvas reads the opacity first.
            if (SKColor.TryParse(text.Length == 9 ? text[7..] + text[1..7] : text, out var colour)) return colour;
            OrbLog.LogError(LogType.Game, "Couldn't parse chat background Color from param: " + text);
            return null;
        }
    }
}

/// <summary>The game screen of phones and tablets: the round beside a panel with tabs.</summary>
public class ScreenGameMobile : ScreenGameBase
{
    const int FirstBallDelay = 60;

    [Inject] readonly Container _container = null!;
    [Inject] readonly IBuyCardsManagerMobile _buyCardsManager = null!;
    [Inject] readonly ILeaveRoomManagerMobile _leaveRoomManager = null!;
    [Inject] readonly MainMenuManagerMobile _mainMenuManager = null!;
    [Inject] readonly IBallsTubeManager _ballsTubeManager = null!;
    [Inject] readonly IBallsTubeTimer _tube = null!;
    [Inject] readonly ILayoutSelectorFactory _layoutSelectorFactory = null!;
    [Inject(Optional = true)] readonly IRoundIntroManager? _roundIntroManager = null;
    [Inject] readonly AutoBuySelectionController _autoBuySelectionController = null!;
    [Inject] readonly IPromotionsManager _promotionsManager = null!;
    [Inject] readonly IHostedLiveStreamManagerMobile _hostedLiveStreamManager = null!;
    [Inject] readonly ChatConfig _chatConfig = null!;
    [Inject] readonly ScreenGameMobileConfig _config = null!;
    [Inject] readonly Lazy<IResultScreen> _resultScreen = null!;
    [Inject] readonly Bet.IBetManager _betManager = null!;

    WaitingForPlayersPanelMobile _waitingForPlayersPanel = null!;
    WaitingForNextRoundPanelBase _waitingForNextRoundPanel = null!;
    WaitingForConsolationRoundPanelBase _waitingForConsolationRoundPanel = null!;
    WaitingForSuperBingoPanelMobile _waitingForSuperBingoPanel = null!;
    Node? _loadingScreen;
    int _prizesPort;
    bool _hosted, _shown;

    ScreenGameMobileView Look => (ScreenGameMobileView)view!;

    protected override GamePanelBaseView CreateView()
    {
        var node = Templates.Build("game/GamePanel")!;
        _container.InjectTree(node);
        return node.Get<ScreenGameMobileView>()!;
    }

    protected override IGamePanelComponent SalePanel => _buyCardsManager;

    /// <summary>Null when the operator lets nobody choose a layout.</summary>
    public LayoutSelectorButton? LayoutSelector => Look.LayoutSelectorContainer.GetInChildren<LayoutSelectorButton>(inactive: true);

    // ---- the screen

    public override void Init()
    {
        base.Init();
        var look = Look;
        AddCardPanels();
        look.AddTallPanel((_waitingForPlayersPanel = new()).View!.Node);
        look.AddTallPanel((_waitingForNextRoundPanel = new()).View!.Node);
        look.AddTallPanel((_waitingForConsolationRoundPanel = new()).View!.Node);
        look.AddTallPanel((_waitingForSuperBingoPanel = new(_superBingoManager, _messageSubscriber, _roomManager)).View!.Node);
        look.AddTallPanel(_resultScreen.Value.Node);
        _loadingScreen = Templates.Build("game/LoadingScreen", look.Node);
        _loadingScreen!.Active = false;
        _loadingScreen.Add<SeatSearch>().GivenUp += () =>
        {
            OnLeaveRoomTriggered();
            Refusal.Closed();
        };
        // Whoever gets no seat must be able to go.
        look.LeaveRoomContainer.Index = int.MaxValue;
        _leaveRoomManager.CreateLeaveRoomButton(look.LeaveRoomContainer);
        _layoutSelectorFactory.Create(look.LayoutSelectorContainer);
        _autoBuySelectionController.Init(Templates.Build("game/AutoBuySelection", look.AutoBuyContainer)!.Get<AutoBuySelectionView>()!);
        look.SidePanel.Fill(_container.All<ISidePanelFeature>());
        // A stream of the room belongs to the chat.
        look.SidePanel.TabChanged += (on, tab) =>
        {
            if (on) _hostedLiveStreamManager.SetupAppearance(tab is TabType.MainChat or TabType.SecondaryChat);
        };
        _hostedLiveStreamManager.OnHostedLiveStreamStart += StartHostedStream;
        _hostedLiveStreamManager.OnHostedLiveStreamStop += StopHostedStream;
        look.PlayerBar.Init();
        look.PlayerBar.MenuClicked += () => _mainMenuManager.ShowMainMenu(quickMenu: true);
        _gameManager.BingoCardPrice.CombineLatest(_gameManager.DaubingMode, (price, mode) => (price, mode))
            .Subscribe(room => look.ShowRoom(room.price, room.mode));
        // The player may go from room to room without leaving the screen.
        _roundSetup.Add(RoundStep.Layouts, _ => _prizesPort == _roomManager.CurrentPort ? Task.CompletedTask : LayOutPrizes());
        _messageSubscriber.Subscribe<SSetCardSync>(_ => SetCard());
        _messageSubscriber.Subscribe<SNinetyBallSetCardSync>(_ => SetCard());
    }

    /// <summary>Hangs up the panels and the tube, which the first game of a new player borrows.</summary>
    public void AddCardPanels()
    {
        Look.AddPanel(_cardsPanelManager.CardLayoutContainer);
        Look.AddPanel(_buyCardsManager.BuyCardsPanelRectTransform);
        _ballsTubeManager.CreateBallsTubeView(Look.TubeContainer);
        ActivePanel = null;
    }

    public override void Show()
    {
        base.Show();
        MuteGameSounds(false);
        _leaveRoomManager.LeaveRoomTriggered += OnLeaveRoomTriggered;
        _roundIntroManager?.HideRoundIntro();
    }

    public override void OnShow()
    {
        base.OnShow();
        Look.SidePanel.Colour = _config.ChatBackgroundColor;
        _chatManager.OnShow();
        _shown = true;
        if (_hosted) StartHostedStream();
        LayOutPrizes().ReportFailure();
    }

    public override void Hide()
    {
        base.Hide();
        MuteGameSounds(true);
        _shown = false;
        _hostedLiveStreamManager.PauseStream(close: true);
        _leaveRoomManager.LeaveRoomTriggered -= OnLeaveRoomTriggered;
        _promotionsManager.ActivatePersonalPromotionsWithHook(DeliveryHookType.roomExit).ReportFailure();
    }

    // ---- a show of the room, above the chat

    /// <summary>It waits until the player looks at the room.</summary>
    void StartHostedStream()
    {
        _hosted = true;
        if (_shown) Look.ShowAboveChat(_hostedLiveStreamManager.StartHostedStream(), _chatConfig.ChatPercentHeightDuringHostStream);
    }

    void StopHostedStream()
    {
        _hosted = false;
        Look.ShowAboveChat(null, 1);
    }

    /// <summary>Each kind of room has its own prizes.</summary>
    Task LayOutPrizes()
    {
        _prizesPort = _roomManager.CurrentPort;
        return _prizesManager.SetLayout(Look.PrizesContainer);
    }

    /// <summary>Gives the seat back: the server stops telling of the round, and the client is free.</summary>
    void OnLeaveRoomTriggered()
    {
        _freeCardsManager.DropFreeCardCondition();
        Tracker.ButtonPressed(TrackingButton.BUTTON_ROOMSTOP);
        Env.GetClient().AddMsg(Protocol.MC_LEAVE_GAME);
        ContentPane.ShowScreenLobby();
    }

    public override void SetLoadingScreenVisibility(bool visible)
    {
        if (_loadingScreen != null) _loadingScreen.Active = visible;
    }

    public override Vector2 CoinsFlightPoint => Middle(Look.PlayerBar.Coin);
    public override Vector2 HourlyGiftPoint => CoinsFlightPoint;
    public override Vector2 LevelPoint => Middle(Look.PlayerBar.Star);
    public override Vector2 UnlockPoint => Middle(Look.LeaveRoomContainer);

    public override void UpdateUserPanelLevel() => Look.PlayerBar.CelebrateLevel();

    static Vector2 Middle(Node node) => node.ToWorld(node.Rect.Center);

    // ---- panels

    protected override void ShowComponentPanel(IGamePanelComponent panel, bool forceUpdate = false)
    {
        base.ShowComponentPanel(panel, forceUpdate);
        Look.ArrangePrizes();
    }

    /// <summary>A card has come: it must be seen, unless the round is over.</summary>
    void SetCard()
    {
        if (Env.GetClient().StateId is Protocol.STATE_GAME_ROUND_START or Protocol.STATE_GAME_YOU_MOVE)
            ShowComponentPanel(_cardsPanelManager);
    }

    public override void ShowWaitingForPlayersPanel()
    {
        SetLoadingScreenVisibility(false);
        _prizesManager.HidePanel();
        _tube.HideTimer();
        _waitingForPlayersPanel.PaidBack = _gameManager.BoughtCardsCount.Value > 0
            || _waitingForPlayersPanel is { PaidBack: true, IsVisible: true };
        _betManager.Reset();
        ShowComponentPanel(_waitingForPlayersPanel, forceUpdate: true);
        RoundReset();
    }

    public override void ShowWaitingForSuperBingoPanel()
    {
        SetLoadingScreenVisibility(false);
        _prizesManager.HidePanel();
        _tube.HideTimer();
        ShowComponentPanel(_waitingForSuperBingoPanel);
        RoundReset();
    }

    public override void SetSBLimitIntoExplanationDialog()
        => _superBingoManager.SetExplanationMessage(_superBingoManager.GetExplanationMessageWithLimit());

    public override void ShowShoppingPanel()
    {
        _tube.ShowTimer(Env.GetString("LB_GAME_STARTS_IN"), start: false);
        base.ShowShoppingPanel();
    }

    public override void ShowGamePanel()
    {
        _tube.HideTimer();
        _betManager.HideDialogBet();
        base.ShowGamePanel();
    }

    /// <summary>In rounds that many rooms play together, the first ball takes its time.</summary>
    public override void CheckShowFirstBallDelayTimer()
    {
        if (_roomManager.GetCurrentRoom() is not { } room || !(room.IsBingoMillionaire || room.IsPartyBingo)) return;
        var left = FirstBallDelay - (int)(Framework.Core.Timers.Epoch.Current - room.StartTime - room.ShoppingSeconds);
        if (left < 0) return;
        _gameManager.SetTimer(left, start: false, isShoppingStarted: false);
        _tube.ShowTimer(Env.GetString("LB_MEGA_BINGO_INFO_SCREEN_COUNTDOWN"), start: true);
    }

    public override void ShowWaitingForNextRoundPanel(int seconds)
    {
        ShowComponentPanel(_waitingForNextRoundPanel);
        RoundReset();
        _tube.ShowTimer(Env.GetString("LB_SHOPPING_RAUND_WILL_START_IN"), start: true);
    }

    public override void ShowWaitingForResultPanelHide()
    {
        ShowComponentPanel(_waitingForNextRoundPanel);
        _tube.ClearBalls();
        _tube.HideTimer();
    }

    protected override void ShowWaitingExtraRoundPanel(long pot)
    {
        _waitingForConsolationRoundPanel.Setup(pot);
        ShowComponentPanel(_waitingForConsolationRoundPanel);
        _tube.ClearBalls();
        _tube.ShowTimer(Env.GetString("LB_EXTRABINGO_STARTS_IN"), start: true);
    }

    // ---- results

    public override bool IsResultScreenVisible => Initialized && _resultScreen.Value.IsVisible;
    public override bool IsCountingWinnings => Initialized && _resultScreen.Value.IsCounting;

    protected override void ShowResultScreen(SRoundResultSync result)
    {
        _resultScreen.Value.Init(result);
        ShowComponentPanel(_resultScreen.Value);
        _tube.ShowTimer(Env.GetString("LB_SHOPPING_RAUND_WILL_START_IN"), start: true);
        RoundReset();
        _experienceWindowManager.TryShowLpsLevelUpDialog();
    }
}
