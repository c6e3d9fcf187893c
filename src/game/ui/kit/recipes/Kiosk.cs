using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The front of a shop: awning with its sign above, tabs below it, the counter at the foot.</summary>
public static class Kiosk
{
    /// <summary>An awning over the full width; returns the sign. Bulbs only while there is something to celebrate.</summary>
    public static SKRect Front(SKCanvas c, float signWidth, bool bulbs = false)
    {
        Panel.Awning(c, -8, -8, 1350, 78, 46);
        var sign = Rect(667 - signWidth / 2, 8, signWidth, 56);
        if (bulbs) c.Glow(sign, 16, 2, 22, Hue.Sun.A(.8f));
        Panel.Sign(c, sign, 16, bolts: !bulbs);
        if (bulbs)
        {
            var count = (int)(signWidth / 19) - 1;
            for (var i = 0; i < count; i++)
            {
                var x = sign.MidX + (i - (count - 1) / 2f) * 19;
                Scenery.Bulb(c, x, sign.Top + 1.5f, 2.6f); Scenery.Bulb(c, x, sign.Bottom - 1.5f, 2.6f);
            }
        }
        ButtonFace.Icon(c, 1300, 34, 46, "close", ButtonHue.Red, round: true, iconScale: .56f);
        return sign;
    }

    public static void Tabs(SKCanvas c, SKRect r, (string Icon, string Name, string? Badge)[] tabs, int chosen)
    {
        Panel.Sea(c, r, r.Height / 2, .95f);
        var w = (r.Width - 8) / tabs.Length;
        for (var i = 0; i < tabs.Length; i++)
        {
            var t = Rect(r.Left + 4 + i * w, r.Top + 4, w, r.Height - 8);
            if (i == chosen) { c.Round(t, t.Height / 2, Hue.SunLight, Hue.Hex(0xFFA832)); c.Rim(t, t.Height / 2, 1.5f, SKColors.White.A(.7f), SKColors.White.A(0)); }
            float text = Text.Measure(tabs[i].Name, Fonts.Strong), left = t.MidX - (text + 34) / 2;
            c.Icon(tabs[i].Icon, left + 13, t.MidY, 30);
            c.Label(tabs[i].Name, new SKRect(left + 34, t.Top, left + 36 + text, t.Bottom), Fonts.Strong, i == chosen ? ButtonHue.Orange.Text : Hue.Cream, Align.Left);
            if (tabs[i].Badge is { } badge) Controls.Badge(c, t.Right - 22, t.Top + 1, badge);
        }
    }

    /// <summary>The dark counter over the full width, from <paramref name="top"/> to the foot of the canvas.</summary>
    public static void Counter(SKCanvas c, float top)
    {
        c.Round(new SKRect(0, top - 14, 1334, top), 0, Hue.Sea950.A(0), Hue.Sea950.A(.45f));
        c.Round(new SKRect(0, top, 1334, 750), 0, Hue.Sea700, Hue.Sea900);
        for (var row = 0; row < 5; row++)
            for (var x = row % 2 * 17f; x < 1350; x += 34)
                for (var ring = 6; ring < 17; ring += 5) c.Arc(Rect(x - ring, top + 14 + row * 17 - ring, ring * 2, ring * 2), 180, 180, 1.6f, Hue.Sea200.A(.055f));
        c.Round(new SKRect(0, top, 1334, top + 4), 0, Hue.SunLight, Hue.Brass);
    }

    /// <summary>A button that shows how much of something the player has.</summary>
    public static void Count(SKCanvas c, SKRect r, string icon, string text)
    {
        var face = ButtonFace.Body(c, r, ButtonHue.DarkBlue);
        c.Icon(icon, face.Left + face.Height * .68f, face.MidY, face.Height * .78f);
        c.Label(text, new SKRect(face.Left + face.Height * 1.16f, face.Top, face.Right - 10, face.Bottom), Fonts.Button, SKColors.White);
    }
}
