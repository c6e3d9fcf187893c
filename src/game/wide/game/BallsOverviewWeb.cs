using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Balls.Overview;

public interface IBallsOverviewWebFactory
{
    BallsOverviewWebView CreateBallOverview(Node parent);
}

public class BallsOverviewWebFactory(Container container, IBingoResourceManager _bingoResourceManager)
    : Factory(container), IBallsOverviewWebFactory
{
    public BallsOverviewWebView CreateBallOverview(Node parent)
        => CreateObject<BallsOverviewWebView>(_bingoResourceManager.GetPrefabPath("game/ballsOverview")!, parent);
}

public class BallsOverviewWebModel : Model;

/// <summary>Shows which balls were drawn, in a small window that the player can move.</summary>
public class BallsOverviewWeb : Controller<BallsOverviewWebView, BallsOverviewWebModel>
{
    const int MAX_BALL = 75;

    readonly IBallsManager _ballsManager;
    readonly IBallsOverviewWebFactory _ballsOverviewFactory;

    public BallsOverviewWeb(IBallsManager ballsManager, IBallsOverviewWebFactory ballsOverviewFactory)
    {
        (_ballsManager, _ballsOverviewFactory) = (ballsManager, ballsOverviewFactory);
        _ballsManager.AlreadyShownBallsSet += SetBalls;
        _ballsManager.BallShown += AddBall;
        _ballsManager.BallsCleared += Clear;
    }

    public bool Visible => View.Exists();

    public void Show(Node container)
    {
        if (!Visible) ApplyView(_ballsOverviewFactory.CreateBallOverview(container));
    }

    protected override void OnApplyView(BallsOverviewWebView? view)
    {
        SetBalls(_ballsManager.PlayedBalls);
        view!.DestroyEvent += Close;
    }

    protected override void OnCloseView(BallsOverviewWebView view)
    {
        view.DestroyEvent -= Close;
        view.Node.Destroy();
    }

    public void Clear()
    {
        for (var number = 1; number <= MAX_BALL; number++) SetBallVisible(number, false);
    }

    public void SetBalls(IReadOnlyList<int> balls)
    {
        foreach (var number in balls) AddBall(number);
    }

    public void AddBall(int number) => SetBallVisible(number, true);

    void SetBallVisible(int number, bool visible)
    {
        if (number is >= 1 and <= MAX_BALL) View.Live()?.SetBallVisible(number, visible);
    }
}

/// <summary>It opens beside the cards, which the player may be daubing.</summary>
public class BallsOverviewWebView : Component, IView, IDrag, IPointerDown
{
    const int Columns = 15, Rows = 5;
    const float Width = 578, Height = 340, Side = 18, Head = 52, Pitch = (Width - 2 * Side) / Columns, Row = (Height - Head - 16) / Rows;

    readonly Node[] ballObjects = new Node[Columns * Rows], places = new Node[Columns * Rows];
    Label titleLabel = null!;
    Button closeButton = null!;

    public event Action? DestroyEvent;

    [ViewTemplate("game/ballsOverview_windows")]
    static Node Build()
    {
        var node = new Node("ballsOverview") { Pivot = new(0, 1) }.At(0, 0, Width, Height);
        var view = node.Add<BallsOverviewWebView>();
        Kit.Piece(node, "Ground", static (c, r) =>
        {
            c.Shadow(r, 22, 14, 30, .5f);
            c.Round(r, 22, Hue.SunLight, Hue.Brass);
            c.Round(r.Inset(3), 19, Hue.Sea700, Hue.Sea950);
        }, 50, "drawn balls").HitTarget = true;
        view.titleLabel = Kit.Text(node, "", Fonts.Subtitle, Hue.Cream, Align.Left, "Title").At(26, 10, 460, 38);
        view.closeButton = Kit.IconButton(node, "close", ButtonHue.Red, () => view.DestroyEvent?.Invoke(), round: true, fill: .56f,
            name: "Close");
        view.closeButton.Centred(Width - 20, 20, 42).Node.Add<EscapeKey>();
        for (var i = 0; i < Columns * Rows; i++) view.Place(i, Side + (i % Columns + .5f) * Pitch, Head + (i / Columns + .5f) * Row);
        return node;
    }

    void Place(int i, float x, float y)
    {
        var hole = Kit.Piece(Node, "Place", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.Sea950.A(.65f));
            c.Arc(r, 0, 360, 1.4f, Hue.Sea400.A(.35f));
        }, 1, "place of a ball");
        places[i] = hole.Centred(x, y, 32).Node;
        Kit.Text(hole.Node, $"{i + 1}", Fonts.Label.At(14), Hue.Sea200.A(.75f));
        ballObjects[i] = Kit.Ball(Node, i + 1, name: $"Ball{i + 1}").Centred(x, y, 36).Node;
        ballObjects[i].Active = false;
    }

    public void ApplyModel(IModel model)
    {
        titleLabel.Text = Text("LB_BALLS_INFO_OVERLAY_TITLE");
        Node.AnchoredPosition = new(1010, -300);
        Node.Pop(.9f, .2);
    }

    public void Disable() => closeButton.Clicked = null;

    public void SetBallVisible(int number, bool visible)
        => (ballObjects[number - 1].Active, places[number - 1].Active) = (visible, !visible);

    public void OnPointerDown(PointerEvent e) { }

    /// <summary>It stays within its parent.</summary>
    public void OnDrag(PointerEvent e)
    {
        if (Node.Parent is not { } parent) return;
        var moved = Node.AnchoredPosition + e.Delta / Node.WorldScale;
        Node.AnchoredPosition = new(Math.Clamp(moved.X, 0, MathF.Max(0, parent.Width - Node.Width)),
            Math.Clamp(moved.Y, MathF.Min(0, Node.Height - parent.Height), 0));
    }

    [ViewSample("game/ballsOverview_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<BallsOverviewWebView>()!;
        view.ApplyModel(new BallsOverviewWebModel());
        for (var number = 1; number <= 75; number += 3) view.SetBallVisible(number, true);
    }
}
