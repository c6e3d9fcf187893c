using System.Numerics;
using Orb.Bingo.Bet;
using Orb.Bingo.BuyCards;
using Orb.Bingo.Game.Balls.Overview;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Game.ControlLine;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Game.Lotto;
using Orb.Bingo.Header;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.ResultScreen.Web;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Winners;
using Orb.Common.Chat.LanguageOverlay;
using Orb.Common.Chat.Web;
using Orb.Common.Client;
using Orb.Common.Util.support;
using Orb.Common.Client.content;
using Orb.Common.Client.data.tracking;
using Orb.Framework.Core.Timers;

namespace Orb.Bingo.Game;

/// <summary>The game on large screens: everything that belongs to a round is in sight at once.</summary>
public class ScreenGameWeb : ScreenGameBase
{
    const int FirstBallDelay = 60;

    /// <summary>Milliseconds in which everybody looks at a full card.</summary>
    const int FullCardPause = 2000;

    [Inject] readonly Container _container = null!;
    [Inject] readonly ILeaveRoomManager _leaveRoomManager = null!;
    [Inject] readonly IBuyCardsManager _buyCardsManager = null!;
    [Inject] readonly IBallsTubeManager _ballsTubeManager = null!;
    [Inject] readonly BallsTubeControllerWeb _ballsTube = null!;
    [Inject] readonly ControlLinePresenter _controlLine = null!;
    [Inject] readonly ILanguageOverlayManager _languageOverlayManager = null!;
    [Inject] readonly IBetManager _betManager = null!;
    [Inject] readonly Lazy<HeaderBase> _headerBase = null!;
    [Inject] readonly Lazy<IResultScreen> _resultScreen = null!;

    LottoPane _lottoPane = null!;
    BallsOverviewWeb _ballsInfoOverlay = null!;
    SideHolder _sideHolder = null!;
    WaitingForPlayersPanelWeb _waitingForPlayersPanel = null!;
    WaitingForNextRoundPanelWeb _waitingForNextRoundPanel = null!;
    WaitingForConsolationRoundPanelWeb _waitingForConsolationRoundPanel = null!;
    WaitingForSuperBingoPanelWeb _waitingForSuperBingoPanel = null!;
    BingoGameFinalScreen _finalScreen = null!;
    int _currentThemeId = -1;

    /// <summary>Those of this room, on their way.</summary>
    Tween? _results;

    /// <summary>The cards on the screen are still those of the last round.</summary>
    bool _showsPlayedCards;

    /// <summary>The results have come, or something else has taken their place.</summary>
    public event Action<bool>? ResultsShown;

    GamePanelViewWeb Look => (GamePanelViewWeb)view!;
    ContentPaneWebView PaneView => ContentPane.GetView<ContentPaneWebView>()!;
    CardsPanelManagerWeb Cards => (CardsPanelManagerWeb)_cardsPanelManager;

    protected override string SCREEN_BACKGROUND => "PlayingfieldBackground";
    public override string TrackerPhaseName => "INGAME";

    // ---- the screen

    public override void Initialize()
    {
        base.Initialize();
        _messageSubscriber.Subscribe<SPotBalanceSync>(m => _lottoPane?.SetPotBalance(m));
        _messageSubscriber.Subscribe<SStopShoppingSync>(_ => _controlLine.SetEnabled(false));
        _messageSubscriber.Subscribe<IRoundConfig>(OnRoundConfig);
    }

    protected override GamePanelBaseView CreateView() => GamePanelViewWeb.Create(_container);

    public override void Init()
    {
        base.Init();
        var look = Look;
        look.AddPanel(_cardsPanelManager.CardLayoutContainer);
        _waitingForPlayersPanel = _container.Create<WaitingForPlayersPanelWeb>();
        _waitingForNextRoundPanel = _container.Create<WaitingForNextRoundPanelWeb>();
        _waitingForConsolationRoundPanel = _container.Create<WaitingForConsolationRoundPanelWeb>();
        _waitingForSuperBingoPanel = _container.Create<WaitingForSuperBingoPanelWeb>();
        look.AddWaitingPanel(_waitingForPlayersPanel.View!.Node, 780);
        look.AddWaitingPanel(_waitingForNextRoundPanel.View!.Node, 640);
        look.AddWaitingPanel(_waitingForConsolationRoundPanel.View!.Node, 640);
        look.AddFullScreenPanel(_waitingForSuperBingoPanel.View!.Node);

        _lottoPane = LottoPane.Create(_container);
        _lottoPane.CanisterClick += CanisterClick;
        look.AddLottoPane(_lottoPane.Node);
        _ballsTubeManager.CreateBallsTubeView(_lottoPane.BallsTubeContainer);
        _lottoPane.CreateBetButton();
        _ballsInfoOverlay = _container.Create<BallsOverviewWeb>();

        _finalScreen = Env.GetPrefab<BingoGameFinalScreen>("game/playingfield/final_screen")!;
        _finalScreen.BackClicked += () =>
        {
            _finalScreen.Hide();
            ShowComponentPanel(_resultScreen.Value);
        };
        _finalScreen.TimeOut += () => HideFinalScreen(resetCards: true);
        _gameManager.RoundStarts += _finalScreen.UpdateTime;
        look.AddFullScreenPanel(_finalScreen.Node);
        look.AddFullScreenPanel(_resultScreen.Value.Node);

        _sideHolder = new();
        look.AddSideHolder(_sideHolder);
        if (_chatManager is ChatManagerWeb { UserInput.View: { } chat }) _sideHolder.AddChat(chat.Node);
        if (ContentPane is Client.content.ContentPaneWeb { PlayerTable.View: { } table }) _sideHolder.AddPlayerList(table.Node);
    }

    public override void Dispose()
    {
        base.Dispose();
        _lottoPane?.Dispose();
    }

    public override void Show()
    {
        base.Show();
        _ballsTube.CatchUp();
        MuteGameSounds(false);
        _leaveRoomManager.LeaveRoomTriggered += OnLeaveRoomTriggered;
        _headerBase.Value.Show();
        SideGames?.TryShow(_experienceManager.GetLevelExperienceData().Level);
        PaneView.SetOverlayPanelVisible(true);
    }

    public override void OnShow()
    {
        base.OnShow();
        _chatManager.OnShow();
        ContentPane.AdminChatManager?.OnShow();
        _languageOverlayManager.SendSignal(true);
        _languageOverlayManager.DisableChatLanguageOverlay();
    }

    public override void Hide()
    {
        base.Hide();
        MuteGameSounds(true);
        _leaveRoomManager.LeaveRoomTriggered -= OnLeaveRoomTriggered;
        if (_ballsInfoOverlay.Visible) _ballsInfoOverlay.Close();
        SideGames?.Hide();
        // After signing out no other screen comes for a while.
        (_headerBase.Value as HeaderWeb)?.RoomComponent?.Hide();
        PaneView.SetOverlayPanelVisible(false);
    }

    /// <summary>The player keeps his seat and his cards.</summary>
    void OnLeaveRoomTriggered() => ContentPane.ShowScreenLobby();

    void CanisterClick()
    {
        if (_ballsInfoOverlay.Visible)
        {
            _ballsInfoOverlay.Close();
            return;
        }
        Tracker.ButtonPressedBingo(TrackingButton.NAVIGATION_BALL_CANISTER);
        _ballsInfoOverlay.Show(Look.BallsOverviewContainer);
    }

    /// <summary>The way to them belongs to the game.</summary>
    IMiniGamesComponent? SideGames => (_headerBase.Value as HeaderWeb)?.MiniGamesComponent;

    IFlyTargetsComponent? Targets => _headerBase.Value.FlyTargetsComponent;
    public override Vector2 CoinsFlightPoint => Targets?.CoinsFlightTarget ?? default;
    public override Vector2 HourlyGiftPoint => Targets?.HourlyGiftFlightTarget ?? default;
    public override Vector2 LevelPoint
        => _headerBase.Value.View?.experienceBarView.level.Node is { } level ? level.WorldBounds.Center : default;
    public override Vector2 UnlockPoint => Targets?.UnlockFlightTarget ?? default;
    public override Vector2 CollectionPoint => (Targets as FlyTargetsComponentWeb)?.CollectionItemFlightTarget ?? default;

    protected override void UpdateTheme()
    {
        base.UpdateTheme();
        var theme = _roomManager.GetCurrentRoom()?.ThemeId ?? 0;
        if (theme == _currentThemeId || _lottoPane == null) return;
        _currentThemeId = theme;
        _lottoPane.UpdateTheme();
        _sideHolder.UpdateTheme();
    }

    protected override void ShowComponentPanel(IGamePanelComponent panel, bool forceUpdate = false)
    {
        base.ShowComponentPanel(panel, forceUpdate);
        Look.ShowLottoPane(panel != _waitingForSuperBingoPanel && panel is not IResultScreen);
        ResultsShown?.Invoke(panel is IResultScreen);
        if (panel is IResultScreen && _ballsInfoOverlay is { Visible: true }) _ballsInfoOverlay.Close();
    }

    // ---- a round

    void OnRoundConfig(IRoundConfig config)
    {
        var m = (RoundConfigSync)config;
        _showsPlayedCards = false;
        _lottoPane?.SetRoundConfig(m.ColorBingoEnabled, m.DiagonalEnabled, m.DiagonalSplittingEnabled, m.GoldenBallEnabled);
    }

    public override void Clear()
    {
        _results?.Kill();
        HideFinalScreen(resetCards: false);
        _lottoPane.Clear();
        _ballsInfoOverlay.Clear();
        _controlLine.Close();
    }

    public override void PostReloadingActions() => _gameManager.BoughtCardsCount.OnNext(0);

    public override void ShowShoppingPanel()
    {
        ShowControlLine(true);
        _ballsInfoOverlay.Clear();
        _lottoPane.ShowTimer();
        base.ShowShoppingPanel();
        _cardsPanelManager.BuyingCards = true;
        _cardsPanelManager.CheckAllowedToBuyDuringRound();
        Cards.TellOnlooker();
    }

    void ShowControlLine(bool enabled)
    {
        if (!_controlLine.IsShown)
        {
            _controlLine.Show(_lottoPane.ControlLineContainer);
            _controlLine.OnBuyCards += _buyCardsManager.BuyCards;
            _controlLine.OnClose += OnCloseControlLine;
            _ballsTube.SetControlLineOffset(true);
            _lottoPane.ShowPipe(false);
        }
        _controlLine.SetEnabled(enabled);
    }

    void OnCloseControlLine()
    {
        _controlLine.OnBuyCards -= _buyCardsManager.BuyCards;
        _controlLine.OnClose -= OnCloseControlLine;
        _ballsTube.SetControlLineOffset(false);
        _lottoPane.ShowPipe(true);
    }

    public override void ShowGamePanel()
    {
        _betManager.HideDialogBet();
        _controlLine.Close();
        _lottoPane.ShowBalls();
        _lottoPane.HideTimer();
        base.ShowGamePanel();
        _cardsPanelManager.BuyingCards = false;
        _cardsPanelManager.CheckAllowedToBuyDuringRound();
        Cards.TellOnlooker();
    }

    /// <summary>In rounds that many rooms play together, the first ball takes its time.</summary>
    public override void CheckShowFirstBallDelayTimer()
    {
        if (_roomManager.GetCurrentRoom() is not { } room || !(room.IsBingoMillionaire || room.IsPartyBingo)) return;
        var passed = (int)(Epoch.Current - room.StartTime - room.ShoppingSeconds);
        if (passed <= FirstBallDelay)
            _lottoPane.ShowFirstBallTimer(Math.Min(FirstBallDelay, FirstBallDelay - passed),
                Env.GetString("LB_MEGA_BINGO_INFO_SCREEN_COUNTDOWN"));
    }

    public override void ShowWaitingForPlayersPanel()
    {
        _waitingForPlayersPanel.PaidBack = _gameManager.BoughtCardsCount.Value > 0
            || _waitingForPlayersPanel is { PaidBack: true, IsVisible: true };
        _betManager.Reset();
        ShowComponentPanel(_waitingForPlayersPanel, forceUpdate: true);
        RoundReset();
    }

    public override void ShowWaitingForSuperBingoPanel()
    {
        ShowComponentPanel(_waitingForSuperBingoPanel);
        RoundReset();
        _ballsInfoOverlay.Clear();
    }

    /// <summary>Results, and the played cards behind them, stay until the sale begins: they count down to it themselves.</summary>
    protected override void WaitingForNextRound(SShoppingWillStartInSync m)
    {
        if (!IsResultScreenVisible && _finalScreen is not { Node.Active: true }) base.WaitingForNextRound(m);
    }

    public override void ShowWaitingForNextRoundPanel(int seconds)
    {
        _waitingForNextRoundPanel.Setup(seconds);
        ShowComponentPanel(_waitingForNextRoundPanel);
        RoundReset();
    }

    public override void ShowWaitingForResultPanelHide()
    {
        _waitingForNextRoundPanel.Setup(0);
        ShowComponentPanel(_waitingForNextRoundPanel);
        _lottoPane.HideTimer();
        _lottoPane.HideBalls();
    }

    protected override void ShowWaitingExtraRoundPanel(long pot)
    {
        _waitingForConsolationRoundPanel.Setup(pot, _gameManager.TimeLeft);
        ShowComponentPanel(_waitingForConsolationRoundPanel);
    }

    protected override void RoundReset()
    {
        base.RoundReset();
        _controlLine.Close();
        _lottoPane.Clear();
    }

    // ---- wins

    protected override void Winners(SWinnersSync m)
    {
        if (Initialized) _lottoPane.ShowWinners(m);
        if (!IsVisible) return;
        base.Winners(m);
        if (m.Earlier) return;
        var own = m.Winners.Find(w => _currentUserManager.IsCurrentPlayer(w.Name));
        _lottoPane.Win(m.Type, own != null);
        if (m.Type is BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo) Env.Sleep(FullCardPause);
        if (own != null)
            Tracker.BingoWin(_gameManager.DaubingMode.Value == DaubingMode.AutoScratch, NameOf(m.Type), m.Winners.Count, own.CoinsWon,
                _gameManager.BoughtCardsCount.Value);
    }

    string NameOf(BingoPrizeType type) => type switch
    {
        BingoPrizeType.Bingo => _superBingoManager.IsSuperBingoRound ? "SUPER" : "FULL",
        BingoPrizeType.ExtraBingo => "FULL",
        BingoPrizeType.Pattern => "PATTERN",
        BingoPrizeType.Vertical or BingoPrizeType.Horizontal => "LINE",
        BingoPrizeType.DiagonalLR => "DIAGONAL_LR",
        BingoPrizeType.DiagonalRL => "DIAGONAL_RL",
        BingoPrizeType.DiagonalX => "DIAGONAL_X",
        BingoPrizeType.ColorBingo => "COLOR_BINGO",
        _ => "",
    };

    // ---- results

    /// <summary>The last win is to be seen for a moment.</summary>
    protected override void ShowResults()
    {
        var delay = Env.GetInt("NEXT_ROUND_COOLDOWN", 10) < 1 ? 0 : Env.GetInt("RESULT_DIALOG_DELAY", 0);
        OrbLog.Log(LogType.Game, LogLevel.Info, "roundResult delay = {0}", delay);
        if (delay < 1)
        {
            base.ShowResults();
            return;
        }
        _resultsScreenManager.RoundResult!.NextRoundDelay -= delay / 1000;
        _results = TweenMax.delayedCall(delay / 1000f, base.ShowResults);
    }

    public override bool IsResultScreenVisible => Initialized && _resultScreen.Value.IsVisible;
    public override bool IsCountingWinnings => Initialized && _resultScreen.Value.IsCounting;

    protected override void ShowResultScreen(SRoundResultSync result)
    {
        // The next sale may have begun while everybody still looked at the last win.
        if (Env.GetInt("NEXT_ROUND_COOLDOWN", 10) > 0 && Env.GetClient().StateId != Protocol.STATE_GAME_ROUND_END) return;
        _showsPlayedCards = true;
        _resultScreen.Value.Init(result);
        ShowComponentPanel(_resultScreen.Value);
        Cards.SetResultsState();
        RoundReset();
        _experienceWindowManager.TryShowLpsLevelUpDialog();
    }

    /// <summary>The cards as the round has left them; until the next one, there is a way back to the results.</summary>
    public void ShowPlayedCards()
    {
        ShowComponentPanel(_cardsPanelManager);
        if (_gameManager.TimeLeft > 0 && _resultsScreenManager.RoundResult is { } result)
            _finalScreen.Show(result.Money ? result.RoundId : 0, _gameManager.TimeLeft);
        else HideFinalScreen(resetCards: true);
    }

    /// <param name="resetCards">Unless those of the next round have come already.</param>
    public override void HideFinalScreen(bool resetCards)
    {
        _finalScreen.Hide();
        if (!resetCards || !_showsPlayedCards) return;
        _showsPlayedCards = false;
        _cardsPanelManager.SetMode(_gameManager.GameMode.Value, _gameManager.DaubingMode.Value).ReportFailure();
    }
}
