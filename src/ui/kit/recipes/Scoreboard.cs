using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The pier's scoreboard: numbers as plates that hang on hooks.</summary>
public static class Scoreboard
{
    public static void Body(SKCanvas c, SKRect r, string title)
    {
        Panel.Sign(c, r, 18, bolts: false);
        foreach (var (x, y) in new[]
            { (r.Left + 15, r.Top + 15), (r.Right - 15, r.Top + 15), (r.Left + 15, r.Bottom - 15), (r.Right - 15, r.Bottom - 15) })
            c.Disc(x, y, 3.2f, Hue.SunLight, Hue.Hex(0xB87010));
        c.Label(title, new SKRect(r.Left + 30, r.Top + 8, r.Right - 30, r.Top + 42), Fonts.Subtitle.At(23),
            new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950));
    }

    const float Gap = 4, Lamps = 11;
    static float Wide(float height) => height * .72f;

    /// <summary>Where each plate lies, for digits that change; its left edge is counted back from the right end.</summary>
    public static IEnumerable<float> Places(string text, float height)
    {
        var places = new List<float>();
        var x = 0f;
        foreach (var sign in text.Reverse())
        {
            x += sign == ':' ? Lamps : Wide(height) + Gap;
            if (sign != ':') places.Add(x - Gap);
        }
        places.Reverse();
        return places;
    }

    /// <summary>
    /// One plate for each digit, the last one ending at <paramref name="right"/>. A blank keeps its hooks, a colon is two lamps.
    /// </summary>
    /// <param name="empty">The plates alone.</param>
    public static void Plates(SKCanvas c, float right, float y, string text, float height = 36, bool empty = false)
    {
        float w = Wide(height), x = right;
        foreach (var sign in text.Reverse())
        {
            if (sign == ':')
            {
                x -= Lamps;
                c.Disc(x + 4, y - height * .2f, 3, Hue.SunLight);
                c.Disc(x + 4, y + height * .2f, 3, Hue.SunLight);
                continue;
            }
            var r = Rect(x - w, y - height / 2, w, height);
            x -= w + Gap;
            foreach (var hook in new[] { r.Left + w * .27f, r.Right - w * .27f })
                c.Line(hook, r.Top - 5, hook, r.Top + 3, 2, Hue.SunLight.A(sign == ' ' ? .35f : 1));
            if (sign == ' ')
            {
                c.Round(r, 5, Hue.Sea950.A(.45f));
                continue;
            }
            c.Shadow(r, 5, 2, 4, .6f);
            c.Round(r, 5, Hue.Paper0, Hue.Paper100, Hue.Paper200);
            c.Round(new SKRect(r.Left, r.MidY, r.Right, r.Bottom), 5, Hue.Paper300.A(.35f), Hue.Paper300.A(.1f));
            if (!empty) c.Label(sign.ToString(), r, Fonts.Amount.At(height * .72f), Hue.Ink);
        }
    }
}
