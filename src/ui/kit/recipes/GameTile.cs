using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>The poster of one side game in a list of them.</summary>
public static class GameTile
{
    public static void Ground(SKCanvas c, SKRect r, Action<SKCanvas> poster, SKColor tone, bool locked, bool hover)
    {
        if (hover) c.Glow(r, 16, 3, 14, Hue.Sun);
        c.Shadow(r, 16, 4, 8, .4f);
        c.Round(r, 16, hover ? [Hue.SunLight, Hue.Brass] : [Hue.Paper0, Hue.Paper300]);
        var face = r.Inset(hover ? 4 : 3);
        c.Save();
        c.ClipRound(face, 13);
        c.Round(face, 0, tone.Lighter(.25f), tone.Darker(.18f));
        var art = new SKRect(face.Left, face.Top, face.Right, face.Bottom - 28);
        c.Rays(art.MidX, art.MidY, art.Width, 14, SKColors.White.A(.14f));
        c.Save();
        c.Translate(art.MidX, art.MidY + 1);
        c.Scale(Math.Min(art.Width / 150, art.Height / 92));
        poster(c);
        c.Restore();
        if (locked) c.Round(face, 0, Hue.Sea800.A(.62f));
        c.Round(new SKRect(face.Left, face.Bottom - 28, face.Right, face.Bottom), 0, Hue.Sea800, Hue.Sea900);
        c.Restore();
        if (locked) c.Icon("lock", art.MidX, art.MidY, 46, shadow: true);
    }
}
