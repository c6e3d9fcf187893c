using Orb.Bingo.BoardGame.Dice;
using Orb.Common.GlobalEvent;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using R3;
using DrawnDice = Orb.Game.Kit.Recipes.Dice;
using DrawnPanel = Orb.Game.Kit.Recipes.Panel;

namespace Orb.Bingo.BoardGame;

public class BoardGameWindowModel : WindowModel;

/// <summary>The board on the whole screen.</summary>
[WindowLayer(WindowLayer.Screen)]
public class BoardGameWindowController : WindowController<BoardGameWindowView, BoardGameWindowModel>,
    IBoardGameCoreController
{
    [Inject] readonly Container _container = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IBoardGameManager _boardGameManager = null!;
    [Inject] readonly IBoardGameDiceManager _diceManager = null!;
    [Inject] readonly BoardGameResourceManager _resourceManager = null!;
    [Inject] readonly BoardGameConfig _boardGameConfig = null!;
    [Inject] readonly BoardGameUserConfig _boardGameUserConfig = null!;
    BoardPresenter? _presenter;
    IDisposable? _background;

    public event Action<IBoardGameCoreController>? ControllerOpened, ControllerClosed;

    DiceThrowType IBoardGameCoreController.Dice => DiceThrowType.FullScreen;

    protected override void OnApplyView(BoardGameWindowView view)
    {
        _diceManager.SetContainer(view.Table);
        _presenter = _container.Create<BoardPresenter>();
        _presenter.Ended += Close;
        _presenter.Open(view.Surface);
        _background = _boardGameManager.CurrentMap.Subscribe(map =>
        {
            if (map != null) _resourceManager.LoadMapBackground(map.assetName, view.SetBackground);
        });
        view.Surface.Gauge.Button.Clicked += () => _boardGameManager.ThrowDice(DiceThrowType.FullScreen);
        view.HelpButtonClick += OpenHelp;
        view.Surface.RewardClick += OpenHelp;
        ShowEndEvent += OnShowEnd;
        _signalSubscriber.Subscribe<GlobalEventOpenedSignal>(GlobalEventOpened);
    }

    void OnShowEnd(IWindowController window)
    {
        ShowEndEvent -= OnShowEnd;
        ControllerOpened?.Invoke(this);
        CheckWelcomeWindow();
    }

    protected override void OnCloseView(BoardGameWindowView view)
    {
        _diceManager.DisposeLogic(DiceThrowType.FullScreen);
        _presenter?.Dispose();
        _background?.Dispose();
        _signalSubscriber.UnsubscribeAll(this);
        ControllerClosed?.Invoke(this);
    }

    void GlobalEventOpened(GlobalEventOpenedSignal signal) => Close();
    void OpenHelp() => WindowManager.Open<BoardGameHelpWindowController>();

    /// <summary>Once for each design, the help comes by itself.</summary>
    void CheckWelcomeWindow()
    {
        var shown = _boardGameUserConfig.BoardGameHelpDialogWasShown;
        if (shown.Value == _boardGameConfig.BundleId) return;
        shown.Value = _boardGameConfig.BundleId;
        OpenHelp();
    }

    public Task MovePlayerTo(short tile, CancellationTokenSource source) => _presenter!.MovePlayerTo(tile, source);
    public BoardGameTileBaseView? GetSpecificTiles(BoardGameMap.Tile tile) => View?.Surface.GetSpecificTiles(tile);

    public void EnableDiceButton(bool enabled)
    {
        if (View is { } view) view.Surface.Gauge.Interactable = enabled;
    }

    public void EnablePowerParticles(bool enabled) => View?.Surface.Gauge.EnableParticles(enabled);
}

public class BoardGameWindowView : WindowView<BoardGameWindowModel>
{
    const float Wide = 1334, High = 750;

    Picture backgroundImage = null!;
    Node root = null!;

    public event Action? HelpButtonClick;

    public BoardSurface Surface { get; private set; } = null!;
    public DiceTable Table { get; private set; } = null!;

    [ViewTemplate("BoardGame")]
    static Node Build()
    {
        var view = Build<BoardGameWindowView>();
        var root = view.root = new Node("Board", view.Node).Dock(.5f, .5f, 0, 0, Wide, High);
        // Nothing below may be pressed through the beach.
        Kit.Piece(root, "Ground", static (c, _) => c.DrawColor(Hue.Hex(0xF8D59A))).HitTarget = true;
        view.backgroundImage = Kit.Group(root, "Beach").Add<Picture>();
        var way = Kit.Group(root, "Way");
        view.BuildBar(root, out var timer);
        var gauge = DiceGauge.Build(root, 1178, 604, 103, static face => Kit.Piece(face, "Dice", static (c, r) =>
        {
            DrawnDice.Draw(c, r.MidX - 19, r.MidY + 3, 40, 5, 18, color: Hue.Paper0);
            DrawnDice.Draw(c, r.MidX + 28, r.MidY - 6, 40, 2, -24, color: Hue.Coral);
        }));
        view.Table = DiceTable.Build(root, new(539, 474), new(32, 9, -9));
        view.Surface = root.Add<BoardSurface>();
        view.Surface.Build(way, new(90, 50, 25), gauge, timer);

        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed").Intro("Open");
        motion.RealTime = true;
        motion.State("Closed", .2).Fade(root, 0, Ease.InQuad);
        motion.State("Open", .25).Fade(root, Ease.OutQuad, (0, 0), (.25, 1));
        view.Node.Add<AnimatorTransitionController>().Animator = motion;
        return view.Node;
    }

    void BuildBar(Node root, out Label timer)
    {
        Kit.Piece(root, "Awning", static (c, r) => DrawnPanel.Awning(c, r.Left - 6, r.Top - 4, r.Width + 12, 36, 30),
            12).At(0, 0, 1334, 36);
        var sign = Kit.Sign(root, "Time left").At(547, 8, 240, 52);
        Kit.Icon(sign, "clock").At(24, 9, 34, 34);
        timer = Kit.Text(sign, "", Fonts.Heading.At(21), Hue.SunLight, name: "Time").At(58, 0, 166, 52);
        timer.Rich = true;
        Kit.IconButton(root, "help", ButtonHue.DarkBlue, () => HelpButtonClick?.Invoke(), round: true, fill: .74f)
            .Centred(1240, 36, 44);
        CloseWindowButton = Kit.IconButton(root, "close", ButtonHue.Red, round: true, fill: .56f).Centred(1298, 36, 44);
    }

    /// <summary>The beach is drawn for one size, and fills screens of another.</summary>
    protected override void OnRectChanged()
    {
        if (root.Exists() && Node.Width > 0) root.Scale = new(Node.Width / Wide);
    }

    /// <summary>Null: only sand.</summary>
    public void SetBackground(Sprite? sprite)
    {
        if (Destroyed) return;
        backgroundImage.Sprite = sprite;
        backgroundImage.Node.Active = sprite != null;
    }

    [ViewSample("BoardGame")]
    static void Sample(Node node)
    {
        var view = node.Get<BoardGameWindowView>()!;
        Show(node);
        view.SetBackground(new Sprite("beach", 1334, 750, Boardwalk.Beach));
        BoardSample.Fill(view.Surface);
    }
}

/// <summary>A board in the middle of a game, to look at.</summary>
static class BoardSample
{
    public static void Fill(BoardSurface surface)
    {
        BoardGameMap.Tile Field(short at, BoardGameMap.TileType type) => new() { index = at, type = type };
        surface.SetLayout(Templates.Build("board_game/commonboardgameassets/boardwalk")!.Get<BoardGameLayoutMap>()!);
        surface.PlaceTiles(new BoardGameMap
        {
            lastTileIndex = 31,
            tiles =
            [
                Field(3, BoardGameMap.TileType.dicePower), Field(7, BoardGameMap.TileType.moveForward),
                Field(10, BoardGameMap.TileType.diceThrow), Field(14, BoardGameMap.TileType.dicePower),
                Field(18, BoardGameMap.TileType.moveBackward), Field(21, BoardGameMap.TileType.diceThrow),
                Field(25, BoardGameMap.TileType.dicePower), Field(28, BoardGameMap.TileType.moveForward),
                Field(31, BoardGameMap.TileType.coins),
            ],
        }, 8, Pictures.Get("icons/chest"));
        surface.SetReward(Pictures.Get("icons/chest"), "<sprite=0> 25K");
        surface.Gauge.Show(260, 100);
        surface.Avatar.PlayerName = "Marlene";
        surface.ShowTime(194_400);
    }
}
