using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Flags for the languages that rooms speak. A language without a flag gets its letters on the sea.</summary>
public static class Flag
{
    static readonly Dictionary<string, (bool Upright, (string Colour, float Part)[] Stripes)> flags = new()
    {
        ["DE"] = (false, [("1C1C1C", 1), ("D8232A", 1), ("FFCB2E", 1)]),
        ["NL"] = (false, [("C8202F", 1), ("FFFFFF", 1), ("24458F", 1)]),
        ["ES"] = (false, [("C8202F", 1), ("FFC72E", 2), ("C8202F", 1)]),
        ["FR"] = (true, [("24458F", 1), ("FFFFFF", 1), ("DB2F3B", 1)]),
        ["IT"] = (true, [("1B9048", 1), ("FFFFFF", 1), ("D22F39", 1)]),
        ["PT"] = (true, [("127A3C", 2), ("D8262F", 3)]),
    };

    public static void Draw(SKCanvas c, SKRect r, string language)
    {
        var radius = r.Height * .2f;
        c.Shadow(r, radius, 2, 4, .32f);
        c.Save();
        c.ClipRound(r, radius);
        if (flags.TryGetValue(language, out var flag)) Stripes(c, r, flag.Upright, flag.Stripes);
        else if (language == "EN") Crosses(c, r);
        else if (language == "INTERNATIONAL") Globe(c, r);
        else Letters(c, r, language);
        c.Restore();
        c.Rim(r, radius, 2, Hue.Sea900);
    }

    static void Stripes(SKCanvas c, SKRect r, bool upright, (string Colour, float Part)[] stripes)
    {
        var (at, whole) = (0f, stripes.Sum(s => s.Part));
        foreach (var (colour, part) in stripes)
        {
            var (from, to) = (at / whole, (at += part) / whole);
            c.Round(
                upright
                    ? new(r.Left + from * r.Width, r.Top, r.Left + to * r.Width, r.Bottom)
                    : new(r.Left, r.Top + from * r.Height, r.Right, r.Top + to * r.Height), 0, SKColor.Parse(colour));
        }
    }

    static void Crosses(SKCanvas c, SKRect r)
    {
        var (red, h) = (Hue.Hex(0xD02434), r.Height);
        c.Round(r, 0, Hue.Hex(0x1F3F8C));
        foreach (var (width, colour) in new[] { (h * .2f, SKColors.White), (h * .07f, red) })
        {
            c.Line(r.Left, r.Top, r.Right, r.Bottom, width, colour, round: false);
            c.Line(r.Left, r.Bottom, r.Right, r.Top, width, colour, round: false);
        }
        foreach (var (width, colour) in new[] { (h * .34f, SKColors.White), (h * .2f, red) })
        {
            c.Line(r.MidX, r.Top, r.MidX, r.Bottom, width, colour, round: false);
            c.Line(r.Left, r.MidY, r.Right, r.MidY, width, colour, round: false);
        }
    }

    static void Globe(SKCanvas c, SKRect r)
    {
        c.Round(r, 0, Hue.Sea400, Hue.Sea600);
        var (radius, line) = (r.Height * .36f, r.Height * .06f);
        var globe = Rect(r.MidX - radius, r.MidY - radius, radius * 2, radius * 2);
        c.Arc(globe, 0, 360, line, Hue.Paper0);
        c.Arc(globe.Inset(radius * .55f, 0), 0, 360, line, Hue.Paper0);
        c.Line(globe.Left, r.MidY, globe.Right, r.MidY, line, Hue.Paper0);
    }

    static void Letters(SKCanvas c, SKRect r, string language)
    {
        c.Round(r, 0, Hue.Sea400, Hue.Sea600);
        c.Label(language, r.Inset(3, 0), Fonts.Label, Hue.Paper0);
    }
}
