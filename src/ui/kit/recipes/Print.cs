/*
 * Paints a sheet of paper with a picture 12 units inside its edges; the clip holds the rays and
 * the puffin within the photo.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A print fresh from the photo booth, with the host on it.</summary>
public static class Print
{
    public static void Draw(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 6, 5, 12, .45f);
        c.Round(r, 6, Hue.Paper0, Hue.Paper100);
        c.Rim(r, 6, 1.2f, Hue.Paper300, Hue.Paper300);
        var photo = Rect(r.Left + 12, r.Top + 12, r.Width - 24, r.Width - 24);
        c.Save();
        c.ClipRound(photo, 4);
        c.Round(photo, 0, Hue.Hex(0x8FD8DC), Hue.Hex(0x2A93AD));
        Stage.Rays(c, photo.MidX, photo.MidY, photo.Width * 1.2f, 12, SKColors.White.A(.18f));
        // The height follows from the width, not from the photo: 100 wide gives 129, starting 12
        // down, and the clip cuts what passes the foot.
        c.Art("puffin-cheer", Rect(photo.Left, photo.Top + 12, photo.Width, photo.Width * 1.29f));
        c.Restore();
    }
}
