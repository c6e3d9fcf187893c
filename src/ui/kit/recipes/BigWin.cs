using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The poster of a large win: the host behind a boat full of gold.</summary>
public static class BigWin
{
    public static void Draw(SKCanvas c, SKRect r)
    {
        c.Glow(r, 26, 4, 34, Hue.Sun.A(.8f));
        c.Shadow(r, 26, 12, 26, .6f);
        c.Round(r, 26, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(5);
        c.Save();
        c.ClipRound(inner, 21);
        c.Round(inner, 0, Hue.Hex(0x8E1A3C), Hue.Hex(0xE2463A), Hue.Hex(0xFFB13A));
        c.Rays(inner.MidX, inner.Top + 250, 620, 18, Hue.SunLight.A(.20f));
        c.Light(inner.MidX, inner.Top + 250, 260, Hue.SunLight.A(.65f));
        c.Art("puffin", Rect(inner.MidX - 92, inner.Top + 118, 184, 245));
        c.Art("coins-5", Rect(inner.MidX - 190, inner.Top + 232, 380, 304));
        c.Restore();
    }
}
