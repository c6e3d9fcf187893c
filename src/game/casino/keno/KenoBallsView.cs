using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.Keno;

/// <summary>A ball of sea glass; over a pick it turns to gold.</summary>
public class KenoBall
{
    public const float Size = 56;
    readonly Still look;

    public KenoBall(Node parent, Vector2 place, float scale)
    {
        look = Kit.Piece(new Node("Ball", parent).Place(0, 0, Size, Size), "Look", static (_, _) => { });
        (Node.AnchoredPosition, Node.Scale) = (place, new(scale));
        Show(0, false);
    }

    public Node Node => look.Node.Parent!;

    /// <summary>0 has no number yet.</summary>
    public void Show(int number, bool gold) => look.Show((c, r) => KenoBoard.Ball(c, r.MidX, r.MidY, r.Width / 2 - .5f, number, gold), 10,
        ("keno ball", number, gold));

    public void Destroy()
    {
        Tween.Kill(Node);
        Node.Destroy();
    }
}

/// <summary>The glass at the side, from whose top the balls jump onto the board. Places are those of the table.</summary>
public class KenoBallsView : RectTransformPanel
{
    const int ballAmount = 9;
    const float offset = 61, firstBallX = 1277, firstBallY = 612, InTube = 1.1f, throwPower = 90;
    const double startDuration = .95, startDelay = .02, scaleInDuration = .5, scaleOutDuration = .3, moveDuration = .4;

    /// <summary>From the bottom to the top.</summary>
    readonly List<KenoBall> balls = [];
    readonly List<KenoBall> ballsList = [];
    KenoView _controller = null!;
    int arrived;
    bool idle;

    public event Action? OnResetTubeDone;

    public static KenoBallsView Build(Node table, KenoView keno)
    {
        Kit.Piece(table, "Glass", static (c, r) => KenoBoard.Glass(c, r, 0), 20, "keno glass").At(1236, 82, 82, 574);
        var view = Kit.Group(table, "Balls").Add<KenoBallsView>();
        view._controller = keno;
        Kit.Piece(table, "Rings", static (c, r) => KenoBoard.Rings(c, r), 8, "keno rings").At(1236, 82, 82, 574);
        return view;
    }

    static Vector2 Slot(int slot) => new(firstBallX, -(firstBallY - slot * offset));

    public void Init() => ResetTube();

    /// <summary>Refills the glass.</summary>
    public void ResetTube()
    {
        foreach (var ball in balls) ball.Destroy();
        balls.Clear();
        arrived = 0;
        for (var i = 0; i < ballAmount; i++)
        {
            var ball = new KenoBall(Node, Slot(0), 0);
            balls.Add(ball);
            ball.Node.ScaleTo(InTube, .15).Delay(startDelay * (ballAmount - i));
            ball.Node.MoveTo(Slot(i), startDuration).Ease(Ease.OutCirc).Delay(startDelay * (ballAmount - i)).OnComplete(() =>
            {
                if (++arrived == ballAmount) OnResetTubeDone?.Invoke();
            });
        }
    }

    public void AnimateThrow(int field, bool win, Action onBallThrown, Action onBallThrownComplete)
    {
        idle = false;
        var ball = balls[^1];
        balls.RemoveAt(balls.Count - 1);
        Tween.Kill(ball.Node);
        for (var i = 0; i < balls.Count; i++) balls[i].Node.MoveTo(Slot(i + 1), moveDuration).Ease(Ease.OutQuad);
        balls.Insert(0, new KenoBall(Node, Slot(0), 0));
        balls[0].Node.ScaleTo(InTube, scaleInDuration).Ease(Ease.OutQuad);

        ballsList.Add(ball);
        ball.Node.Index = int.MaxValue;
        ball.Show(field + 1, false);
        ball.Node.ScaleTo(1, scaleInDuration);
        var (from, target) = (ball.Node.AnchoredPosition, _controller.PlaceOf(field));
        var half = moveDuration / 2;
        ball.Node.MoveXTo((from.X + target.X) / 2, half).Ease(Ease.Linear).OnComplete(() =>
        {
            if (!idle) onBallThrown();
        });
        ball.Node.MoveYTo(MathF.Min(Math.Max(from.Y, target.Y) + throwPower, -100), half).Ease(Ease.OutCubic).OnComplete(() =>
        {
            ball.Node.MoveXTo(target.X, moveDuration).Ease(Ease.OutQuad);
            ball.Node.MoveYTo(target.Y, moveDuration).Ease(Ease.OutBounce).OnComplete(() =>
            {
                Land(ball, field, win);
                if (win) _controller.PlaySound(CasinoConfig.SF_HIT);
                onBallThrownComplete();
            });
        });
    }

    void Land(KenoBall ball, int field, bool win)
    {
        ball.Show(field + 1, win);
        if (win) _controller.GetField(field).Hit();
    }

    /// <summary>Places a ball of an earlier draw.</summary>
    public void ForceEndState(int field, bool win)
    {
        var ball = new KenoBall(Node, _controller.PlaceOf(field), 1);
        ballsList.Add(ball);
        Land(ball, field, win);
    }

    public void CreateEndBalls()
    {
        foreach (var ball in ballsList) ball.Destroy();
        ballsList.Clear();
    }

    /// <summary>The board's balls shrink away.</summary>
    public void Reset()
    {
        foreach (var ball in ballsList)
        {
            Tween.Kill(ball.Node);
            ball.Node.ScaleTo(0, scaleOutDuration).Ease(Ease.InBack).OnComplete(ball.Destroy);
        }
        ballsList.Clear();
    }

    public void KillTweens()
    {
        foreach (var ball in ballsList.Concat(balls)) Tween.Kill(ball.Node);
    }
    public void StopThrowing() => idle = true;
}
