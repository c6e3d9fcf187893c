using System.Globalization;
using System.Numerics;
using Orb.Bingo.BuyCards;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Prizes;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.TutorialTooltip;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Tutorial.ClassicGame;

public class WindowTutorialClassicGameModel : WindowModel;

/// <summary>The room of the explained first game. It borrows panels, tube and prizes of the game screen, and has a host.</summary>
[WindowLayer(WindowLayer.Screen)]
public class WindowTutorialClassicGameController : WindowController<WindowTutorialClassicGameView, WindowTutorialClassicGameModel>
{
    const string DEFAULT_BACKGROUND_PATH = "Mobile/Tutorials/Themes", NoPattern = "0000000000000000000000000";
    const float AboveHost = 350;

    [Inject] readonly TutorialClassicGameConfig _config = null!;
    [Inject] readonly IAssetBundleTutorialTheme _theme = null!;
    [Inject] readonly WindowTutorialClassicGameFactory _factory = null!;
    [Inject] readonly PombyFactory _pombyFactory = null!;
    [Inject] readonly ITooltipTutorialManager _tooltips = null!;
    [Inject] readonly IMessageSyncSender _syncSender = null!;
    [Inject] readonly ICurrentUserCoinsManager _coinsManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IRoundSetup _roundSetup = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly IPrizesManager _prizesManager = null!;
    [Inject] readonly IBuyCardsManagerMobile _buyCardsManager = null!;
    [Inject] readonly ICardsPanelManager _cardsPanelManager = null!;
    [Inject] readonly ICardLayoutManager _cardLayoutManager = null!;
    [Inject] readonly IBallsTubeManager _ballsTubeManager = null!;
    [Inject] readonly IBallsTubeTimer _ballsTube = null!;
    [Inject] readonly ILeaveRoomManagerMobile _leaveRoomManager = null!;
    [Inject] readonly ScreenGameMobile _screenGame = null!;

    Tooltip? _currentTooltip;
    Node? _buyCardArrowPointer, _cellArrowPointer, _pointingHand, _mascot, _formerOverlay;
    Func<Vector2>? _formerPurse;
    int? _formerState;
    bool _plays;

    /// <summary>The room is about to go, whoever has closed it.</summary>
    public event Action? Gone;

    public float DiagonalPrize { get; private set; }
    public float BingoPrize { get; private set; }

    // ---- the room

    CardsPanelView Cards => _cardsPanelManager.CardLayoutContainer.Get<CardsPanelView>()!;

    protected override void OnApplyView(WindowTutorialClassicGameView view)
    {
        base.OnApplyView(view);
        view.Leaving += OnLeaving;
        ScreenFade.Begin(World.Current, static () => false);
        ShowTheme(view);
        _plays = true;
        _leaveRoomManager.CreateLeaveRoomButton(view.LeaveButtonContainer);
        _ballsTubeManager.CreateBallsTubeView(view.BallsTubeContainer);
        _ballsTube.HideTimer();
        foreach (var panel in new[] { _buyCardsManager.BuyCardsPanelRectTransform, _cardsPanelManager.CardLayoutContainer })
        {
            panel.SetParent(view.PanelContainer);
            panel.Active = false;
        }
        // There is no purse in this room: what the card wins flies to where the winner is named.
        (_formerPurse, Cards.Purse) = (Cards.Purse, () => view.PrizesContainer.WorldBounds.Center);
        _mascot = _pombyFactory.CreatePointingPomby(view.OverlayContainer);
        view.ShowLanguage(_localizationManager.CurrentCulture?.TwoLetterISOLanguageName.ToUpperInvariant());
        (_formerOverlay, _tooltips.OverlayLayer) = (_tooltips.OverlayLayer, view.OverlayContainer);
        SetUp(view).ReportFailure();
    }

    async Task SetUp(WindowTutorialClassicGameView view)
    {
        var coins = Math.Max(0, _coinsManager.GetCoins());
        (DiagonalPrize, BingoPrize) = (_config.DiagonalPrizePercent / 100 * coins, _config.BingoPrizePercent / 100 * coins);
        await SetUpRound();
        if (!_plays) return;
        ShowBuyPanel();
        await _prizesManager.SetLayout(view.PrizesContainer);
        if (!_plays) return;
        if (view.PrizesContainer.GetInChildren<PrizePanel>(inactive: true) is { } prizes) prizes.HidesEmpty = true;
        _syncSender.Send(new SPotBalanceSync
        { Balances = new() { [BingoPrizeType.DiagonalRL] = [(long)DiagonalPrize], [BingoPrizeType.Bingo] = [(long)BingoPrize] } });
    }

    /// <summary>Makes one empty place for a card, also where others were before.</summary>
    public async Task SetUpRound()
    {
        // What is made in sight would call for help of its own.
        _cardsPanelManager.Hide();
        _buyCardsManager.Hide();
        _ruleSetManager.PlayedAsClassic = _roomManager.GetCurrentRoom()?.RuleSetId ?? 0;
        _syncSender.Send(new SRoundConfigSync { MaxNumOfCardsPlayerCanHave = 1, Patterns = [NoPattern] });
        await _roundSetup.Ready;
        if (!_plays) return;
        _cardLayoutManager.CurrentLayoutType = LayoutType.Tutorial;
        // The panels look at the number. The client itself stays where it is: the server knows nothing of this round.
        var client = Env.GetClient();
        if (client.StateId == Protocol.STATE_GAME_YOU_MOVE) return;
        _formerState = client.StateId;
        client.PoseAs(Protocol.STATE_GAME_YOU_MOVE);
    }

    /// <summary>The game is over. Everything else goes on, though the room may be seen a little longer.</summary>
    public void EndGame()
    {
        if (!_plays) return;
        _plays = false;
        StopPointing();
        CloseTooltip();
        _tooltips.OverlayLayer = _formerOverlay;
        _ruleSetManager.PlayedAsClassic = 0;
        _gameManager.BoughtCardsCount.OnNext(0);
        // By now the client may have gone on to another state by itself.
        if (_formerState is { } state && Env.GetClient() is { StateId: Protocol.STATE_GAME_YOU_MOVE } client) client.PoseAs(state);
    }

    /// <summary>What the game screen needs for real rounds must not go with the room.</summary>
    void OnLeaving()
    {
        EndGame();
        ScreenFade.Begin(World.Current, static () => false);
        _buyCardsManager.SellsAlways = false;
        Cards.Purse = _formerPurse;
        _cardsPanelManager.Hide();
        _buyCardsManager.Hide();
        _screenGame.AddCardPanels();
        Gone?.Invoke();
    }

    void ShowTheme(WindowTutorialClassicGameView view)
    {
        if (_config.BackgroundId < 1) return;
        var bundle = _config.BackgroundId.ToString(CultureInfo.InvariantCulture);
        _theme.LoadPrefab((background, _) =>
        {
            if (!view.Exists()) return;
            if (background == null) OrbLog.Log(LogType.TutorialClassicGame, LogLevel.Debug, "Couldn't find bg, loading default bg");
            view.SetBackground(background?.Clone()
                ?? Templates.Build(DEFAULT_BACKGROUND_PATH + AssetBundleTutorialTheme.BACKGROUND_NAME));
        }, AssetBundleTutorialTheme.BACKGROUND_NAME, bundle);
        if (!_config.EnableThemeAnimations)
        {
            view.SetAnimations(null);
            return;
        }
        _theme.LoadPrefab((animations, _) =>
        {
            if (view.Exists()) view.SetAnimations(animations?.Clone());
        }, AssetBundleTutorialTheme.ANIMATION_NAME, bundle);
    }

    // ---- panels

    public void ShowBuyPanel()
    {
        _buyCardsManager.SellsAlways = true;
        _buyCardsManager.Show();
    }

    public void ShowCardsPanel()
    {
        _buyCardsManager.Hide();
        _cardsPanelManager.Show();
    }

    // ---- what the host says

    public void CreateTooltip(string text)
    {
        CloseTooltip();
        if (_mascot.Exists())
            _currentTooltip = _tooltips.CreateTooltip(_mascot, text, TooltipAlignment.Bottom, AboveHost, fontSize: -1, animated: false);
    }

    public void CloseTooltip()
    {
        _currentTooltip?.Close();
        _currentTooltip = null;
    }

    // ---- where he points

    public void ArrowPointAtBuyCard()
    {
        if (View is { } view) _buyCardArrowPointer = _factory.CreateBuyCardArrowPointer(view.PanelContainer);
    }

    public void PointAtBuyCard()
    {
        foreach (var item in _buyCardsManager.BuyCardsPanelRectTransform.All<BuyCardItemView>()) PointAt(item.Node, .4f, .5f);
    }

    CardCellView? Cell(int index)
        => _cardsPanelManager.Cards.FirstOrDefault()?.GetMultiViewPresenter.Views.GetValueOrDefault(ViewType.Regular)?.CellAt(index);

    public void CreateCellArrowPointer(int index)
    {
        if (Cell(index) is not { } cell) return;
        cell.Call();
        _cellArrowPointer = _factory.CreateCellArrowPointer(cell.Node);
    }

    public void CreateCellHandPointer(int index)
    {
        if (Cell(index) is { } cell) PointAt(cell.Node, .1f, .35f);
    }

    /// <param name="x">The share of the target that stays free on the right.</param>
    void PointAt(Node target, float x, float y)
    {
        _pointingHand?.Destroy();
        _pointingHand = _factory.CreatePointingHand(target);
        _pointingHand.AnchorMin = _pointingHand.AnchorMax = new(1 - x, y);
        _pointingHand.AnchoredPosition = default;
        // A card's parts grow with it, the hand doesn't.
        _pointingHand.Scale = View!.Node.WorldScale / target.WorldScale;
    }

    public void StopPointing()
    {
        foreach (var pointer in new[] { _buyCardArrowPointer, _cellArrowPointer, _pointingHand }) pointer?.Destroy();
        _buyCardArrowPointer = _cellArrowPointer = _pointingHand = null;
    }
}
