using Orb.Bingo.BoardGame.Dice;
using Orb.Bingo.Game;
using Orb.Common.Game;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.BoardGame;

/// <summary>The tab's icon beside the cards.</summary>
public class BoardGameHeader(GamePanelHeaderView view) : GamePanelHeader(view)
{
    public void SetVisible(bool visible) => View!.Visible = visible;
    public void ToggleRedDot(bool on) => View!.Marked = on;

    public void SetHeaderImage(Sprite? image)
    {
        if (image != null && View!.Node.GetInChildren<Caption>(true)?.Picture is { } picture) picture.Sprite = image;
    }
}

/// <summary>
/// Also shows the board in a tab beside the bingo cards. Throws are played on the one that is open: large, or beside
/// the cards.
/// </summary>
public class BoardGameManagerMobile(
    BoardGameDualPlayConfig _boardGameDualPlayConfig,
    DualPlayBoardGameTabFactory _dualPlayBoardGameTabFactory) : BoardGameManager, ISidePanelFeature
{
    BoardGameHeader? _boardGameHeader;
    DualPlayBoardGameTab? _dualPlayBoardGameTab;
    IDisposable? _diceMapDispose, _powerChangeDispose;

    public override bool IsBoardGameWindowOpened => base.IsBoardGameWindowOpened || IsDualPlayBoardGameOpened;
    public bool IsDualPlayBoardGameOpened => Panel != null;

    DualPlayBoardGameController? Panel
        => _dualPlayBoardGameTab?.DualPlayBoardGameController is { IsOpen: true } panel ? panel : null;

    public override void Dispose()
    {
        _diceMapDispose?.Dispose();
        _powerChangeDispose?.Dispose();
        base.Dispose();
    }

    // ---- the tab

    public TabType Tab => TabType.BoardGame;

    public IGamePanelTab? CreateTab(GamePanelHeaderView header, Node container)
    {
        if (!_boardGameDualPlayConfig.IsDualPlayEnabled || !_boardGameConfig.EnableBoardGame
            || _dualPlayBoardGameTab != null) return null;
        _dualPlayBoardGameTab = new DualPlayBoardGameTab(_dualPlayBoardGameTabFactory, container);
        _dualPlayBoardGameTab.TabActiveChanged += OnTabActiveChanged;
        _boardGameHeader = new BoardGameHeader(header);
        _boardGameHeader.SetTab(_dualPlayBoardGameTab);
        _diceMapDispose = CurrentMap.Subscribe(_ => UpdateHeader());
        _powerChangeDispose = DicePowerBalance.Subscribe(_ => UpdateHeader());
        return _dualPlayBoardGameTab;
    }

    void UpdateHeader()
    {
        _boardGameHeader?.SetVisible(Enabled);
        _boardGameHeader?.ToggleRedDot(DiceRoll > 0 && !FinishedBoardGame);
    }

    protected override void BoardGameData(SBoardGameSync sync)
    {
        base.BoardGameData(sync);
        UpdateHeader();
        if (_boardGameHeader is { } header && Enabled) GetEventSprite(header.SetHeaderImage, inHeader: false);
    }

    void OnTabActiveChanged(bool active)
    {
        if (active && Panel is { } panel) Adopt(panel);
        else if (_boardGameController is DualPlayBoardGameController)
            OnBoardGameControllerDisable(_boardGameController);
    }

    void Adopt(DualPlayBoardGameController panel)
    {
        if (_boardGameController == panel) return;
        OnBoardGameControllerDisable(_boardGameController);
        BoardGameCreated(panel);
    }

    protected override void BoardGameCreated(IBoardGameCoreController controller)
    {
        if (controller is DualPlayBoardGameController panel)
        {
            panel.FullScreenClicked += OnFullScreenClicked;
            panel.ControllerClosed += OnPanelClosed;
        }
        else controller.ControllerClosed += OnFullScreenClosed;
        base.BoardGameCreated(controller);
    }

    protected override void OnBoardGameControllerDisable(IBoardGameCoreController? controller)
    {
        if (controller is DualPlayBoardGameController panel)
        {
            panel.FullScreenClicked -= OnFullScreenClicked;
            panel.ControllerClosed -= OnPanelClosed;
            if (panel.CloseWindows()) ForgetCelebration();
        }
        base.OnBoardGameControllerDisable(controller);
    }

    /// <summary>It has closed by itself: its tab would be empty.</summary>
    void OnPanelClosed(IBoardGameCoreController controller)
    {
        controller.ControllerClosed -= OnPanelClosed;
        if (_boardGameHeader?.Active == true) _boardGameHeader.Leave();
    }

    // ---- from one board to the other

    public override void ThrowDice(DiceThrowType type)
    {
        // A large board that was opened elsewhere has taken its place meanwhile.
        if (type == DiceThrowType.DualPlay && Panel is { } panel) Adopt(panel);
        base.ThrowDice(type);
    }

    /// <summary>It lies over the panel, which goes on afterwards, or at once when nothing opens.</summary>
    public override IBoardGameCoreController? OpenBoardGame(bool force)
    {
        if (Enabled && _boardGameController is DualPlayBoardGameController panel)
        {
            panel.UpdateDicesAnimators();
            OnBoardGameControllerDisable(panel);
        }
        var opened = base.OpenBoardGame(force);
        if (_boardGameController == null && Panel is { } same) Adopt(same);
        return opened;
    }

    void OnFullScreenClicked() => OpenBoardGame(force: false);

    void OnFullScreenClosed(IBoardGameCoreController controller)
    {
        controller.ControllerClosed -= OnFullScreenClosed;
        if (Enabled && Panel is { } panel) Adopt(panel);
    }

    protected override void OnRoundEnd(EndOfRoundSignal signal)
    {
        if (!_needToShowDiceReward || _boardGameController is { IsOpen: true }) return;
        if (!_boardGameDualPlayConfig.EnableBoardGameDualPlayAutoOpenOnDiceThrowUnlocked || _boardGameHeader == null)
        {
            base.OnRoundEnd(signal);
            return;
        }
        _needToShowDiceReward = false;
        UpdateHeader();
        _boardGameHeader.Show();
    }

    // ---- windows of the last field

    /// <summary>The panel, if throws are played there.</summary>
    DualPlayBoardGameController? PlayedPanel => _boardGameController == Panel ? Panel : null;

    protected override void ShowCelebrationWindow(string label)
    {
        if (PlayedPanel == null) base.ShowCelebrationWindow(label);
        else
            Then(Overlay("WinOverlay").Show(Text("LB_BOARDGAME_DUAL_PLAY_CELEBRATION_PANEL"),
                Text("LB_BOARDGAME_FINISH_CELEBRATION_DESCRIPTION", new KeyValuePair("reward", label)),
                CurrentRewardSprite.CurrentValue,
                label), ShowKeepGoingWindow);
    }

    protected override void ShowKeepGoingWindow(IBoardGameWindowController? closed)
    {
        if (PlayedPanel == null || _savedNextMap == null) base.ShowKeepGoingWindow(closed);
        else
            Then(Overlay("NextBoardOverlay").Show(Text("LB_BOARDGAME_FINISH_KEEP_GOING_TITLE"),
                Text("LB_BOARDGAME_FINISH_KEEP_GOING_DESCRIPTION")), ResetOnClose);
    }

    protected override void ShowEndWindow()
    {
        if (PlayedPanel == null) base.ShowEndWindow();
        else
            Then(Overlay("FinishedOverlay").Show(Text("LB_BOARDGAME_FINISH_SCREEN_TITLE"),
                Text("LB_BOARDGAME_FINISH_SCREEN_DESCRIPTION")), UnregisterAndClose);
    }

    DualPlayBoardGameOverlay Overlay(string template)
        => _dualPlayBoardGameTabFactory.CreateOverlay(template, Panel!.WindowsContainer);
}
