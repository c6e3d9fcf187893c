using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>Friends in a list, and whether they are there.</summary>
public static class Friendship
{
    public static readonly SKColor Present = Hue.Hex(0x2BB257), Away = Hue.Hex(0x8FA2AB);

    public static void Tile(SKCanvas c, SKRect r, bool present, bool chosen)
    {
        c.Shadow(r, 14, 3, 6, .22f);
        if (chosen) c.Round(r, 14, Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55));
        else if (present) c.Round(r, 14, SKColors.White, Hue.Paper100);
        else c.Round(r, 14, Hue.Paper100, Hue.Paper200.A(.8f));
        var rim = chosen ? Hue.Brass : Hue.Paper300.A(present ? 1 : .6f);
        c.Rim(r, 14, chosen ? 2.5f : 1.5f, rim, rim);
    }

    public static void Dot(SKCanvas c, float x, float y, bool present)
    {
        c.Disc(x, y, 9.5f, Hue.Paper0);
        c.Disc(x, y, 7, present ? Present : Away);
    }
}
