using System.Numerics;
using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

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

public class BallsOverviewWebView : Component, IView, IDrag, IPointerDown
{
    const float Cell = 42, Edge = 14, Head = 46, Letters = 40;
    const int Columns = 15;

    readonly Node[] ballObjects = new Node[Columns * 5], places = new Node[Columns * 5];
    Label titleLabel = null!;
    Button closeButton = null!;

    public event Action? DestroyEvent;

    [ViewTemplate("game/ballsOverview_windows")]
    static Node Build()
    {
        var node = new Node("ballsOverview") { Pivot = new(0, 1) }.At(0, 0, Edge * 2 + Letters + Columns * Cell, Head + 5 * Cell + Edge);
        var view = node.Add<BallsOverviewWebView>();
        Kit.Sea(node, "Ground", 18, .97f).Get<Still>()!.HitTarget = true;
        view.titleLabel = Kit.Text(node, "", Fonts.Heading, Hue.Cream, Align.Left, "Title").At(Edge + 6, 8, 400, 32);
        view.closeButton = Kit.IconButton(node, "close", ButtonHue.Red, () => view.DestroyEvent?.Invoke(), round: true, name: "Close");
        view.closeButton.Node.Dock(1, 1, -8, -7, 34, 34);
        for (var row = 0; row < 5; row++)
        {
            var column = row;
            var y = Head + row * Cell;
            Kit.Piece(node, "Shelf", static (c, r) => BallRack.Shelf(c, r), 2, "shelf").At(Edge, y + 1, Letters + Columns * Cell, Cell - 2);
            Kit.Piece(node, "Letter", (c, r) => Ball.Letter(c, r.MidX, r.MidY, r.Width / 2, column), 2, ("letter ball", column))
                .Centred(Edge + Letters / 2, y + Cell / 2, 30);
            for (var i = 0; i < Columns; i++) view.ballObjects[row * Columns + i] = view.Place(row * Columns + i + 1, i, y);
        }
        return node;
    }

    Node Place(int number, int column, float y)
    {
        var (x, middle) = (Edge + Letters + (column + .5f) * Cell, y + Cell / 2);
        places[number - 1] = Kit.Text(Node, $"{number}", Fonts.Label, Hue.Sea200).At(x - Cell / 2, y, Cell, Cell).Node;
        var ball = Kit.Ball(Node, number, name: "Ball" + number).Centred(x, middle, Cell - 6).Node;
        ball.Active = false;
        return ball;
    }

    public void ApplyModel(IModel model)
    {
        titleLabel.Text = LocalizationManager.Instance.GetTextValue("LB_BALLS_INFO_OVERLAY_TITLE");
        Node.AnchoredPosition = new(300, -300);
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
