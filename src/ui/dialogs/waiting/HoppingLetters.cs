using System.Numerics;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Window.Waiting;

/// <summary>Something takes a while: the five letters of the game hop one after the other.</summary>
public static class HoppingLetters
{
    const float Size = 54, Gap = 10, Hop = 36, Beat = .11f, Pause = 1.4f;
    const int Steps = 12;

    public static Node Build(Node parent)
    {
        var place = new Node("Letters", parent) { SizeDelta = new(Ball.Letters.Length * (Size + Gap) - Gap, Size) };
        for (var column = 0; column < Ball.Letters.Length; column++) Letter(place, column);
        return place;
    }

    /// <summary>Letters that come after a while: short waits pass unnoticed.</summary>
    public static Node BuildLate(Node parent)
    {
        var letters = Build(parent);
        var late = letters.Add<Animator>().Intro("Late");
        late.RealTime = true;
        late.State("Late", .65).Fade(letters, Ease.OutQuad, (0, 0), (.4, 0), (.65, 1));
        return letters;
    }

    static void Letter(Node place, int column)
    {
        var ball = Kit.Piece(place, "Ball", (c, r) => Ball.Letter(c, r.MidX, r.MidY, r.Width / 2, column), 4, ("letter ball", column))
            .At(column * (Size + Gap), 0, Size, Size).Node;
        var (rest, start) = (ball.AnchoredPosition, column * Beat);
        var motion = ball.Add<Animator>();
        motion.RealTime = true;
        // It flies as a thrown ball does.
        var flight = Enumerable.Range(0, Steps + 1).Select(i => i / (float)Steps)
            .Select(t => (start + t * .42, rest + new Vector2(0, Hop * 4 * t * (1 - t))));
        motion.State("Hopping", Pause).Move(ball, Ease.Linear, [.. flight]).Loop();
    }

    [ViewTemplate(DefaultLoadersFactory.FullscreenLoaderPath)]
    static Node FullscreenLoader()
    {
        var node = new Node("FullscreenLoader").Stretch();
        node.Add<Canvas>();
        Kit.Dim(node);
        Build(node);
        return node;
    }
}
