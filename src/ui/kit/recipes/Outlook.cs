using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>What is seen of the pier in the pictures within windows.</summary>
public static class Outlook
{
    static readonly View deck = new(Mood.Golden, 420, 640, 240, 900, 278, 150), bay = new(Mood.Golden, 186, 900, 700, 1500, -96, 92);

    /// <summary>Upright, with room for the host on the boards; about 226 × 590.</summary>
    public static void Deck(SKCanvas c, SKRect r) => Stage.Draw(c, r, () =>
    {
        c.Save();
        All(c, r, .72f, deck, -160);
        Scenery.Lights(c, -10, 30, 330, 18, 28, 8, false);
        c.Restore();
    }, 20, glow: 0);

    /// <summary>A low strip of the bay, dark at its foot; about 844 × 176.</summary>
    public static void Bay(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 16, 4, 8, .35f);
        c.Round(r, 16, Hue.SunLight, Hue.Brass);
        var view = r.Inset(3);
        c.Save();
        c.ClipRound(view, 13);
        c.Save();
        All(c, view, .5f, bay, -330);
        Scenery.Gull(c, 900, 60, 1.3f, Hue.Paper0);
        Scenery.Gull(c, 990, 96, 1, Hue.Paper0);
        c.Restore();
        c.Round(new SKRect(view.Left, view.Top + 90, view.Right, view.Bottom), 0, Hue.Hex(0x0F5573).A(.15f), Hue.Hex(0x0B3F5A).A(.85f));
        c.Restore();
    }

    /// <summary>Leaves the canvas in the measure of the scene.</summary>
    static void All(SKCanvas c, SKRect r, float scale, View view, float left)
    {
        c.Translate(r.Left, r.Top);
        c.Scale(scale);
        var wide = new SKRect(left, 0, r.Width / scale + 20, r.Height / scale);
        Scenery.Sky(c, wide, view);
        foreach (var (x, y, s) in Scenery.Clouds(wide, view)) Scenery.Cloud(c, x, y, s, view.Mood);
        Scenery.Coast(c, wide, view);
        Scenery.Pier(c, wide, view);
    }
}
