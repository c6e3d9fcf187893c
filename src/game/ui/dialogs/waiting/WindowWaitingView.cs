using System.Numerics;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Window.Waiting;

/// <summary>The five letters of the game hop one after the other.</summary>
public class WindowWaitingView : WindowView<WindowWaitingModel>
{
    const float Size = 54, Gap = 10, Hop = 36, Beat = .11f, Pause = 1.4f;
    const int Steps = 12;

    [ViewTemplate("waiting_dialog")]
    static Node Build()
    {
        var view = Build<WindowWaitingView>();
        var place = new Node("Balls", view.Node) { SizeDelta = new(Ball.Letters.Length * (Size + Gap) - Gap, Size) };
        for (var i = 0; i < Ball.Letters.Length; i++) HoppingBall(place, i);

        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        motion.RealTime = true;
        motion.State("Closed", .16).Fade(place, 0);
        // Short waits pass unnoticed.
        motion.State("Open", .5).Fade(place, Ease.OutQuad, (0, 0), (.25, 0), (.5, 1));
        view.Node.Add<AnimatorTransitionController>();
        return view.Node;
    }

    static void HoppingBall(Node place, int column)
    {
        var ball = Kit.Piece(place, "Ball", (c, r) => Ball.Letter(c, r.MidX, r.MidY, r.Width / 2, column), 4, ("letter ball", column)).At(column * (Size + Gap), 0, Size, Size).Node;
        var (rest, start) = (ball.AnchoredPosition, column * Beat);
        var motion = ball.Add<Animator>();
        motion.RealTime = true;
        // It flies as a thrown ball does.
        var flight = Enumerable.Range(0, Steps + 1).Select(i => i / (float)Steps).Select(t => (start + t * .42, rest + new Vector2(0, Hop * 4 * t * (1 - t))));
        motion.State("Hopping", Pause).Move(ball, Ease.Linear, [.. flight]).Loop();
    }

    [ViewSample("waiting_dialog")]
    static void Sample(Node node) => Show(node);
}
