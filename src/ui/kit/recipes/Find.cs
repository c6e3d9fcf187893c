using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>Places for things to collect.</summary>
public static class Find
{
    /// <summary>The shade of a thing that is missing.</summary>
    public static readonly SKColor Shade = Hue.Hex(0xB99667);

    public static void Slot(SKCanvas c, SKRect r, bool found, bool fresh)
    {
        if (!found)
        {
            c.Round(r, 16, Hue.Hex(0xE3C697), Hue.Hex(0xEFD7AE));
            c.Rim(r, 16, 2, Hue.Hex(0xB98F58).A(.65f), SKColors.White.A(.8f));
            return;
        }
        if (fresh) c.Glow(r, 16, 3, 14, Hue.Sun);
        c.Shadow(r, 16, 4, 8, .38f);
        c.Round(r, 16, fresh ? [Hue.SunLight, Hue.Brass] : [SKColors.White, Hue.Paper300]);
        var face = r.Inset(3.5f);
        c.Round(face, 13, Hue.Hex(0xBDF0EC), Hue.Hex(0x4DB9CB));
        c.Save();
        c.ClipRound(face, 13);
        Stage.Rays(c, face.MidX, face.MidY, face.Width, 14, SKColors.White.A(.26f));
        c.Restore();
    }

    /// <summary>A porthole for the thing that stands for a whole collection.</summary>
    public static void Disc(SKCanvas c, SKRect r, bool done)
    {
        var radius = r.Width / 2;
        c.Disc(r.MidX, r.MidY, radius, done ? [Hue.Hex(0x8BDD8A), Hue.Hex(0x1D8A48)] : [Hue.Sea400, Hue.Sea700]);
        c.Disc(r.MidX, r.MidY, radius * .865f, done ? Hue.Hex(0xC9F2C2) : Hue.Hex(0xC9F3F0));
    }
}
