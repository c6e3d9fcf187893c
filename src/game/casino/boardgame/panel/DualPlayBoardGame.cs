using Orb.Bingo.BoardGame.Dice;
using Orb.Framework.Core.MVC;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;

namespace Orb.Bingo.BoardGame;

/// <summary>The board beside the bingo cards.</summary>
public class DualPlayBoardGameController : Controller<DualPlayBoardGameView, Model>, IBoardGameCoreController
{
    [Inject] readonly Container _diContainer = null!;
    [Inject] readonly IBoardGameManager _boardGameManager = null!;
    [Inject] readonly IBoardGameDiceManager _diceManager = null!;
    BoardPresenter? _presenter;

    public event Action? FullScreenClicked;
    public event Action<IBoardGameCoreController>? ControllerOpened, ControllerClosed;

    DiceThrowType IBoardGameCoreController.Dice => DiceThrowType.DualPlay;

    /// <summary>Not in a room that the player has left.</summary>
    public bool IsOpen => View is { Destroyed: false, ActiveAndEnabled: true };
    public Node WindowsContainer => View!.LayoutWindowsContainer;

    protected override void OnApplyView(DualPlayBoardGameView? view)
    {
        _diceManager.SetDualPlayDiceController(view!.Dices);
        _presenter = _diContainer.Create<BoardPresenter>();
        _presenter.Ended += Close;
        _presenter.Open(view.Surface);
        view.FullScreenClick += () => FullScreenClicked?.Invoke();
        view.Surface.Gauge.Button.Clicked += () => _boardGameManager.ThrowDice(DiceThrowType.DualPlay);
        ControllerOpened?.Invoke(this);
    }

    protected override void OnCloseView(DualPlayBoardGameView view)
    {
        _presenter?.Dispose();
        _diceManager.DisposeLogic(DiceThrowType.DualPlay);
        view.Close();
        ControllerClosed?.Invoke(this);
    }

    /// <summary>False when there were none.</summary>
    public bool CloseWindows()
    {
        if (View is not { Destroyed: false } view) return false;
        Node[] windows = [.. view.LayoutWindowsContainer.Children];
        foreach (var window in windows) window.Destroy();
        return windows.Length > 0;
    }

    public void UpdateDicesAnimators() => View?.Dices.UpdateDicesAnimators();
    public Task MovePlayerTo(short tile, CancellationTokenSource source) => _presenter!.MovePlayerTo(tile, source);
    public BoardGameTileBaseView? GetSpecificTiles(BoardGameMap.Tile tile) => View?.Surface.GetSpecificTiles(tile);

    public void EnableDiceButton(bool enabled)
    {
        if (View is { Destroyed: false } view) view.Surface.Gauge.Interactable = enabled;
    }

    public void EnablePowerParticles(bool enabled) => View?.Surface.Gauge.EnableParticles(enabled);
}

public class DualPlayBoardGameView : View<Model>
{
    public event Action? FullScreenClick;

    public BoardSurface Surface { get; private set; } = null!;
    public DualPlayDices Dices { get; private set; } = null!;

    /// <summary>Where windows of the board lie while it stands beside the cards.</summary>
    public Node LayoutWindowsContainer { get; private set; } = null!;

    [ViewTemplate("BoardGameDP")]
    static Node Build()
    {
        var node = new Node("BoardGame").Stretch();
        var view = node.Add<DualPlayBoardGameView>();
        var top = Kit.Well(node, "Time left", 12).At(10, 12, 340, 42);
        Kit.Icon(top, "clock").At(10, 7, 28, 28);
        var timer = Kit.Text(top, "", Fonts.Heading, Hue.SunLight, Align.Left, "Time").At(46, 0, 240, 42);
        timer.Rich = true;
        Kit.IconButton(top, "full-screen", ButtonHue.DarkBlue, () => view.FullScreenClick?.Invoke(),
                name: "Full screen")
            .Centred(318, 22, 38);
        var way = new Node("Way", node).Place(10, 64, 340, 456);
        var tray = Kit.Well(node, "Tray", 16).At(10, 532, 340, 84);
        view.Dices = DualPlayDices.Build(tray, 12, 4, 40);
        var gauge = DiceGauge.Build(node, 292, 573, 48,
            static face => Kit.Icon(face, "dice", shadow: true).Inside(12, 12, 12, 12));
        view.Surface = node.Add<BoardSurface>();
        view.Surface.Build(way, new(50, 26, 14), gauge, timer);
        view.LayoutWindowsContainer = Kit.Group(node, "Windows");
        return node;
    }

    [ViewSample("BoardGameDP")]
    static void Sample(Node node)
    {
        Showcase.InSidePanel(node, "dice");
        BoardSample.Fill(node.Get<DualPlayBoardGameView>()!.Surface);
    }
}

/// <summary>A window of the last field, over the board beside the cards.</summary>
public class DualPlayBoardGameOverlay : Component, IBoardGameWindowController
{
    BoardNews news = null!;
    Label title = null!;

    public event Action<IBoardGameWindowController>? WindowClosed;

    [ViewTemplate("WinOverlay")]
    static Node BuildCelebration() => Build("LB_CONTINUE");

    [ViewTemplate("NextBoardOverlay")]
    static Node BuildKeepGoing() => Build("LB_CONTINUE", "puffin-cheer");

    [ViewTemplate("FinishedOverlay")]
    static Node BuildEnd() => Build("LB_BOARDGAME_FINISH_SCREEN_CLOSE_BUTTON", "puffin-cheer");

    static Node Build(string buttonKey, string art = "")
    {
        var node = new Node("News").Stretch();
        var overlay = node.Add<DualPlayBoardGameOverlay>();
        Kit.Piece(node, "Veil", static (c, r) => c.Round(r, 18, Hue.Sea950.A(.62f))).Inside(6, 60, 6, 6).HitTarget =
            true;
        var frame = Kit.Piece(node, "Frame", static (c, r) =>
        {
            c.Shadow(r, 22, 10, 24, .6f);
            c.Round(r, 22, Hue.Sea600, Hue.Sea800);
            c.Round(r.Inset(5), 17, Hue.Paper0, Hue.Paper200);
        }, 40, "board overlay").At(24, 128, 312, 424).Node;
        overlay.title = Kit.Title(frame, "", 296);
        overlay.title.Node.Parent!.Dock(.5f, 1, 0, 16);
        overlay.news = BoardNews.Build(frame, 280, 362, buttonKey, art);
        overlay.news.At(16, 46, 280, 362);
        overlay.news.Button.Clicked += overlay.Close;
        return node;
    }

    public DualPlayBoardGameOverlay Show(string words, string text, Sprite? prize = null, string reward = "")
    {
        title.Retitle(words, 296);
        news.Show(prize, reward, text);
        Node.Find("Frame")!.Pop(.86f);
        return this;
    }

    void Close()
    {
        Node.Destroy();
        WindowClosed?.Invoke(this);
    }

    [ViewSample("WinOverlay")]
    static void SampleCelebration(Node node) => Sample(node, "LB_BOARDGAME_DUAL_PLAY_CELEBRATION_PANEL",
        "LB_BOARDGAME_FINISH_CELEBRATION_DESCRIPTION", Pictures.Get("icons/chest"), "25K " + Text("LB_INGAME_COINS"));

    [ViewSample("NextBoardOverlay")]
    static void SampleKeepGoing(Node node)
        => Sample(node, "LB_BOARDGAME_FINISH_KEEP_GOING_TITLE", "LB_BOARDGAME_FINISH_KEEP_GOING_DESCRIPTION");

    [ViewSample("FinishedOverlay")]
    static void SampleEnd(Node node)
        => Sample(node, "LB_BOARDGAME_FINISH_SCREEN_TITLE", "LB_BOARDGAME_FINISH_SCREEN_DESCRIPTION");

    static void Sample(Node node, string title, string text, Sprite? prize = null, string reward = "")
    {
        Showcase.InSidePanel(node, "dice");
        node.Get<DualPlayBoardGameOverlay>()!.Show(Text(title), Text(text), prize, reward);
    }
}
