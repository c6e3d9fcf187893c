using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The bar over the lobby and the side games, with the awning's fringe hanging 12 units below it.</summary>
public static class Header
{
    public const float Height = 44;

    public static void Bar(SKCanvas c, SKRect r)
    {
        Panel.Awning(c, r.Left - 6, r.Bottom - 6, r.Width + 12, 20, 22);
        c.Round(r, 0, Hue.Sea700, Hue.Sea900);
        c.Round(new SKRect(r.Left, r.Bottom - 3, r.Right, r.Bottom), 0, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The quiet ground of an icon in the bar.</summary>
    public static void Place(SKCanvas c, SKRect r, bool hover = false) =>
        c.Round(r, 11, hover ? [Hue.Sea600, Hue.Sea700] : [Hue.Sea950.A(.55f), Hue.Sea950.A(.25f)]);

    /// <summary>The star that carries the level; its box is 44 wide.</summary>
    public static void LevelStar(SKCanvas c, SKRect r)
    {
        var k = r.Width / 44;
        using var star = Star(r.MidX, r.MidY, 21.5f * k, 16 * k, 8);
        c.Shape(star, Hue.SunLight, Hue.Sun, Hue.Brass);
        c.Outline(star, 2.5f * k, Hue.Sea950);
    }
}
