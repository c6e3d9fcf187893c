using System.Collections;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Game;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.Casino;

/// <summary>The list of side games beside the running round. The chosen game plays in its frame.</summary>
// Its layer is the lowest, or every notice would hide the game that runs in it.
[WindowLayer(WindowLayer.Screen)]
public class WindowMinigamesListControllerWeb : WindowMinigamesListController, IPlace
{
    [Inject] readonly ScreenGameBase _screen = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ICurrentUserExperienceWindowManager _levelWindows = null!;

    IDisposable? _autoSpin;
    bool _steppedAside;

    WindowMinigamesListViewWeb? Look => View as WindowMinigamesListViewWeb;
    GamePanelViewWeb? Round => _screen.View as GamePanelViewWeb;

    public bool IsMinimized => Look is { IsMinimized: true };
    public void Maximize() => Look?.Maximize();

    public void ShowGame(CasinoGame game)
    {
        Look?.ShowGame(game.View!, CasinoUtils.GetTitle(game.GetGameId(), game.getSubType()));
        Maximize();
    }

    /// <summary>The game is over.</summary>
    public void ShowList()
    {
        if (Look is not { } look) return;
        look.ReleaseGame();
        // Meanwhile the player may have reached another level.
        ShowAvailability(look);
    }

    protected override void OnApplyView(WindowMinigamesListView view)
    {
        base.OnApplyView(view);
        Round!.AddSideGames(view.Node);
        Look!.Resized += MakeRoom;
        ((ScreenGameWeb)_screen).ResultsShown += OnResults;
        _autoSpin = _casinoManager.IsAutoSpinEnabled.Subscribe(on => Look?.ShowAuto(on));
        MakeRoom();
    }

    protected override void OnCloseView(WindowMinigamesListView view)
    {
        base.OnCloseView(view);
        _autoSpin?.Dispose();
        ((ScreenGameWeb)_screen).ResultsShown -= OnResults;
        Round?.MakeRoom(forWindow: false, forBar: false);
    }

    void MakeRoom()
    {
        _steppedAside = false;
        // Unseen, it would hold up all that waits for windows to close.
        if (IsMinimized) _casinoManager.CurrentGame?.View.Live()?.HideHelpPage();
        Round?.MakeRoom(forWindow: !IsMinimized, forBar: IsMinimized);
    }

    /// <summary>Whoever has played the round sees its results: between two moves, the side game steps aside for them.</summary>
    void OnResults(bool shown)
    {
        if (!shown && _steppedAside) Maximize();
        else if (shown && _gameManager.BoughtCardsCount.Value > 0) Routines.Run(StepAside());
    }

    IEnumerator StepAside()
    {
        yield return Wait.While(() => _screen.IsResultScreenVisible && _casinoManager.CurrentGame?.IsBusy == true);
        if (!_screen.IsResultScreenVisible || Look is not { IsMinimized: false } look) yield break;
        look.PutAside();
        _steppedAside = true;
        // A new level had to wait for the open game.
        _levelWindows.TryShowLpsLevelUpDialog();
    }
}
