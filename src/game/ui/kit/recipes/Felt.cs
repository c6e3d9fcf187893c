using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The tables of the side games, and what is printed and laid on them.</summary>
public static class Felt
{
    static readonly SKColor[] Wood = [Hue.Hex(0xF2BE86), Hue.Hex(0xB06E42), Hue.Hex(0x7A4327)];

    /// <summary>Teal felt in a wooden rail with a brass edge.</summary>
    public static void Table(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 34, 12, 26, .6f);
        c.Round(r, 34, Wood);
        c.Round(r.Inset(13), 23, Hue.SunLight, Hue.Brass);
        var felt = r.Inset(16);
        using (var cloth = Radial(felt.MidX, felt.MidY, 620, [Hue.Hex(0x2490A8), Hue.Hex(0x156079), Hue.Hex(0x0B3549)], [0, .6f, 1])) c.DrawRoundRect(felt, 20, 20, cloth);
        c.Save(); c.ClipRound(felt, 20);
        c.Round(new SKRect(felt.Left, felt.Top, felt.Right, felt.Top + 16), 0, Hue.Sea950.A(.45f), Hue.Sea950.A(0));
        c.Restore();
    }

    /// <summary>A row of a pay table; the one that pays is golden.</summary>
    public static void Pay(SKCanvas c, SKRect r, bool lit)
    {
        c.Shadow(r, 12, 2, 5, .3f);
        if (lit) c.Glow(r, 12, 2, 10, Hue.Sun.A(.7f));
        c.Round(r, 12, lit ? [Hue.SunLight, Hue.Hex(0xFFAE2C)] : [Hue.Sea800.A(.95f), Hue.Sea900.A(.95f)]);
        c.Rim(r, 12, 1.5f, SKColors.White.A(lit ? .8f : .25f), SKColors.White.A(.05f));
    }

    /// <summary>The golden edge around a card that counts.</summary>
    public static void Edge(SKCanvas c, SKRect r)
    {
        c.Glow(r, 18, 4, 16, Hue.Sun.A(.85f));
        c.Round(r, 21, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The anchor that keeps a card in its place.</summary>
    public static void Pin(SKCanvas c, SKRect r)
    {
        c.Shadow(r, r.Width / 2, 3, 7, .5f);
        c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.SunLight, Hue.Brass);
        c.Disc(r.MidX, r.MidY, r.Width / 2 - 4, Hue.Sea700, Hue.Sea900);
        c.Icon("anchor", r.MidX, r.MidY, r.Width * .64f);
    }
}
