/*
 * Draws the lobby's top bar at fixed places on a canvas 1334 units wide, with the player's values
 * written into the code. Draw works from back to front: the awning starts 6 units above the bar's
 * lower edge, so the bar painted next hides its top. Level stands apart because SidePanel uses it
 * too, with a shorter bar and no percentage.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The bar over the lobby: 44 units high, with the awning's fringe hanging 12 units below it.</summary>
public static class Header
{
    public const float Height = 44;

    public static void Draw(SKCanvas c)
    {
        var bar = new SKRect(0, 0, 1334, Height);
        Panel.Awning(c, -6, Height - 6, 1346, 20, 22);
        c.Round(bar, 0, Hue.Sea700, Hue.Sea900);
        c.Round(new SKRect(0, Height - 3, 1334, Height), 0, Hue.SunLight, Hue.Brass);

        Avatar.Draw(c, 42, 35, 62, "Marlene", Rank.Vip);
        Level(c, 100, 22, 24, .62f, 142);
        Controls.Pill(c, Rect(270, 5, 196, 33), "coin", "48,250", plus: true);
        Controls.Pill(c, Rect(490, 5, 140, 33), "ticket", "x 12", plus: true);
        Controls.Pill(c, Rect(654, 5, 136, 33), "gift", "24:18");

        string[] icons = ["missions", "friends", "dauber", "clan", "team", "collection", "menu"];
        // Paired with the icons by index, so both arrays must grow together; null means no badge.
        string?[] badges = ["2", "5", null, null, "1", null, "3"];
        for (var i = 0; i < icons.Length; i++)
        {
            var x = 916 + i * 64f;
            c.Round(Rect(x - 27, 3, 54, 36), 11, Hue.Sea950.A(.55f), Hue.Sea950.A(.25f));
            c.Icon(icons[i], x, 21, icons[i] == "menu" ? 27 : 33);
            if (badges[i] is { } b) Controls.Badge(c, x + 21, 33, b);
        }
    }

    /// <summary>Level star with the number in it, and the experience bar that grows out of it.</summary>
    public static void Level(SKCanvas c, float x, float y, int level, float progress, float width = 128, bool percent = true)
    {
        // Progress is a fraction, so .62 reads "62 %". The bar starts at the star's middle and is
        // painted first, which lets the star cover its left end.
        Controls.Progress(c, Rect(x, y - 11, width, 22), progress, Hue.Mint, percent ? $"{progress * 100:0} %" : null);
        using (var star = Star(x, y, 21.5f, 16, 8)) { c.Shape(star, Hue.SunLight, Hue.Sun, Hue.Brass); c.Outline(star, 2.5f, Hue.Sea950); }
        c.Label(level.ToString(), Rect(x - 16, y - 12, 32, 24), Fonts.Button.At(17), ButtonHue.Orange.Text);
    }
}
