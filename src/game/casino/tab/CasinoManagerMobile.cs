using Orb.Bingo.BoardGame;
using Orb.Bingo.Game;
using Orb.Bingo.Header;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.content.screens.main.casino;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;
using R3;

namespace Orb.Bingo.Casino;

/// <summary>
/// Here the games fill the screen. Also offers them in a tab beside the bingo cards, whose place they share with the board game.
/// </summary>
public class CasinoManagerMobile : CasinoManager, ISidePanelFeature
{
    [Inject] readonly HeaderBase _headerBase = null!;
    [Inject] readonly CasinoDualPlayConfig _casinoDualPlayConfig = null!;
    [Inject] readonly DualPlayCasinoTabFactory _dualPlayCasinoTabFactory = null!;
    [Inject] readonly IBoardGameManager _boardGameManager = null!;

    ScreenType2? _screenTypeBeforeCasino;
    CasinoGamesHeader? _casinoGamesHeader;
    DualPlayCasinoTabController? _dualPlayCasinoController;
    IDisposable? _dicePowerDispose;

    public CasinoManagerMobile(Container container, ISignalSubscriber signals, IMessageSubscriber messages) : base(container, signals,
        messages)
        => messages.Subscribe<SJoinSuccessfulSync>(OnJoined);

    public override void Dispose()
    {
        _dicePowerDispose?.Dispose();
        _casinoGamesHeader?.Dispose();
        base.Dispose();
    }

    // ---- the screen

    protected override bool GoToPlace() => true;

    protected override void OnGameLoaded()
    {
        // What waits behind the list would come up over the game.
        _currentUserExperienceWindowManager.PutOff();
        CloseList();
        base.OnGameLoaded();
    }

    protected override void ShowView(CasinoGame game, CasinoScreenType? screen)
    {
        // Between two screens none is visible; the way back must lead somewhere all the same.
        if (Pane.GetVisibleScreenType() is not CasinoScreenType and var before)
            _screenTypeBeforeCasino = before ?? (Pane.IsScreenGameVisible ? MainScreenType.GAME : MainScreenType.LOBBY);
        if (Pane.GetScreen(screen) != game.View!.Node) Pane.SetScreen(game.View, screen, wide: true);
        Pane.ShowScreen(screen);
        _headerBase.Hide();
    }

    protected override void HideView()
    {
        Pane.ShowScreen(_screenTypeBeforeCasino);
        if (_screenTypeBeforeCasino != MainScreenType.GAME) _headerBase.Show();
    }

    public override void OpenGamesOverview()
    {
        // Before the game goes: what the lobby has to tell then waits behind the list.
        OpenList();
        CurrentGame?.Hide();
    }

    protected override WindowMinigamesListController? CreateMiniGamesList()
        => _windowManager.Open<WindowMinigamesListController>();

    protected override void OnListClosed() { }
    protected override void OnScreenChange(ScreenChangeSignal signal) { }

    // ---- the tab

    public TabType Tab => TabType.Casino;

    public IGamePanelTab? CreateTab(GamePanelHeaderView header, Node container)
    {
        if (!_casinoDualPlayConfig.IsDualPlayEnabled || _dualPlayCasinoController != null) return null;
        _dualPlayCasinoController = _dualPlayCasinoTabFactory.CreateCasinoTab(container);
        _casinoGamesHeader = new CasinoGamesHeader(header, this);
        _casinoGamesHeader.SetTab(_dualPlayCasinoController);
        _dicePowerDispose = _boardGameManager.DicePowerBalance.Subscribe(_ => UpdateCasinoHeaderInChat());
        UpdateCasinoHeaderInChat();
        return _dualPlayCasinoController;
    }

    void OnJoined(SJoinSuccessfulSync m) => UpdateCasinoHeaderInChat();

    void UpdateCasinoHeaderInChat()
    {
        if (_casinoGamesHeader == null) return;
        var shown = !_boardGameManager.Enabled;
        _casinoGamesHeader.SetVisible(shown);
        if (shown)
            _dualPlayCasinoController!.SetSectionsActive(_casinoDualPlayConfig.IsDualPlaySlotsEnabled,
                _casinoDualPlayConfig.IsDualPlayMiniGamesEnabled);
    }
}
