/*
 * Paints a rosette from back to front around one centre, so the order of the calls decides what
 * covers what: ribbons, star edge, dark dish, icon, gleam.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A rosette with two ribbons, for ranks.</summary>
public static class Medal
{
    public static void Draw(SKCanvas c, float x, float y, float r, SKColor tone, SKColor deep, string icon)
    {
        // Both tails are one closed path. Its upper corners lie about .8 r from the centre, inside
        // the edge drawn later, so only the tips, down to 1.35 r, stay in sight.
        using (var ribbon = Path(
            $"M{x - r * .62f} {y + r * .5f}L{x - r * .5f} {y + r * 1.35f}L{x - r * .12f} {y + r * 1.12f}L{x} {y + r * .8f}"
            + $"L{x + r * .12f} {y + r * 1.12f}L{x + r * .5f} {y + r * 1.35f}L{x + r * .62f} {y + r * .5f}Z"))
        {
            c.Outline(ribbon, 6, Hue.Sea900);
            c.Shape(ribbon, Hue.Coral, Hue.CoralDeep);
        }
        using (var edge = Star(x, y, r * 1.08f, r * .96f, 16))
        {
            c.Outline(edge, 7, Hue.Sea900);
            c.Shape(edge, tone.Lighter(.2f), deep);
        }
        c.Disc(x, y, r * .80f, deep.Darker(.25f));
        c.Disc(x, y, r * .76f, Hue.Sea600, Hue.Sea900);
        c.Icon(icon, x, y, r * 1.05f, shadow: true);
        c.Arc(Rect(x - r * .88f, y - r * .88f, r * 1.76f, r * 1.76f), 205, 70, 3, SKColors.White.A(.8f));
    }
}
