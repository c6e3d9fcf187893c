using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>Where the wheel stands on the pier, in both windows alike.</summary>
static class WheelScene
{
    public const float X = 404, Y = 398, Radius = 214;

    public static WheelOfFortuneWheel Wheel(Node scene, string metal, Direction direction = Direction.RIGHT)
    {
        Kit.Piece(scene, "Legs", static (c, r) => FortuneWheel.Legs(c, r.MidX, r.Top, r.Bottom), 30, "wheel legs").At(X - 210, Y, 420, 308);
        return WheelOfFortuneWheel.Build(scene, metal, X, Y, Radius, direction);
    }

    /// <summary>At both edges of the stage.</summary>
    public static void SideCurtains(Node scene)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var curtain = Kit.Piece(scene, "Curtain", static (c, _) => FortuneWheel.Curtain(c), 24, "wheel curtain").At(side < 0 ? 0 : 1228, 0, 106, 750);
            curtain.Node.Scale = new(-side, 1);
        }
    }

    public static Button Close(Node scene)
        => Kit.IconButton(scene, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close").At(1277, 11, 46, 46);
}
