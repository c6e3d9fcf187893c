using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Stand-in portraits, chosen by name, in the square frame with round corners that every avatar has.</summary>
public static class Avatar
{
    static readonly SKColor[] Skin = [Hue.Hex(0xFFDDBE), Hue.Hex(0xF2BE94), Hue.Hex(0xC98A5E), Hue.Hex(0x8B5636), Hue.Hex(0xFFD0A8)];
    static readonly SKColor[] Hair =
        [Hue.Hex(0x3A2418), Hue.Hex(0x8E4A22), Hue.Hex(0xE5A93D), Hue.Hex(0x1E1E26), Hue.Hex(0xB9BFC4), Hue.Hex(0xC4452B)];
    static readonly SKColor[] Back =
        [Hue.Hex(0x9BE0DC), Hue.Hex(0xFFCF8A), Hue.Hex(0xFFB3A3), Hue.Hex(0xB5D4F7), Hue.Hex(0xF7BBD6), Hue.Hex(0xBFE8A4)];
    static readonly SKColor[] Shirt =
        [Hue.Hex(0x1E78A8), Hue.Hex(0xE5483A), Hue.Hex(0x2E9E55), Hue.Hex(0x8A4AA8), Hue.Hex(0xF0A020), Hue.Hex(0x17566F)];

    public static void Draw(SKCanvas c, float x, float y, float size, string name, Rank rank = Rank.Plain, bool shadow = true,
        SKImage? image = null)
    {
        var r = Rect(x - size / 2, y - size / 2, size, size);
        float radius = size * .27f, edge = Math.Max(2, size * .055f);
        if (shadow) c.Shadow(r, radius, size * .05f, size * .13f, .42f);
        c.Round(r, radius, Edge(rank));
        var inner = r.Inset(edge);
        c.Save();
        c.ClipRound(inner, radius - edge);
        if (image != null) Photo(c, inner, image);
        else Portrait(c, inner, name);
        c.Restore();
        c.Rim(inner, radius - edge, 1, Hue.Sea950.A(.35f), Hue.Sea950.A(.15f));
        Sign(c, r.MidX, r.Top + size * .02f, size * .42f, rank);
    }

    /// <summary>What stands on the upper edge; plain VIPs have their colour alone.</summary>
    public static void Sign(SKCanvas c, float x, float y, float size, Rank rank)
    {
        if (rank switch { Rank.Super => "crown", Rank.Admin => "helm", Rank.Employee => "anchor", _ => null } is
            { } icon) c.Icon(icon, x, y, size);
    }

    static SKColor[] Edge(Rank rank) => rank switch
    {
        Rank.Plain => [Hue.Paper0, Hue.Paper300],
        Rank.Vip => [Hue.Hex(0xBDF4F2), Hue.Hex(0x1B8DA5)],
        _ => [Hue.Hex(0xFFF0A8), Hue.Brass]
    };

    /// <summary>The frame without a portrait.</summary>
    public static void Ring(SKCanvas c, SKRect r, Rank rank)
    {
        float radius = r.Width * .27f, edge = r.Width * .055f;
        c.Rim(r, radius, edge, Edge(rank));
        c.Rim(r.Inset(edge), radius - edge, 1, Hue.Sea950.A(.35f), Hue.Sea950.A(.15f));
    }

    /// <summary>The middle of a picture of any shape.</summary>
    static void Photo(SKCanvas c, SKRect r, SKImage image)
    {
        float side = Math.Min(image.Width, image.Height), x = (image.Width - side) / 2, y = (image.Height - side) / 2;
        c.DrawImage(image, Rect(x, y, side, side), r, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    static void Portrait(SKCanvas c, SKRect r, string name)
    {
        var seed = 17;
        foreach (var ch in name) seed = unchecked(seed * 31 + ch) & 0x7fffffff;
        int Pick(int n, int salt) => seed / salt % n;
        SKColor skin = Skin[Pick(5, 7)], hair = Hair[Pick(6, 3)], shirt = Shirt[Pick(6, 11)];
        c.Save();
        c.Translate(r.Left, r.Top);
        c.Scale(r.Width / 100);
        var back = Back[Pick(6, 5)];
        c.Round(Rect(0, 0, 100, 100), 0, back.Lighter(.25f), back);
        var style = Pick(6, 13);
        if (style is 1 or 4)
        {
            using var longHair = Path("M22 50C18 16 82 16 78 50L84 88H16Z");
            c.Shape(longHair, hair, hair.Darker(.2f));
        }
        using (var body = Path("M8 104C8 78 28 72 50 72s42 6 42 32Z")) c.Shape(body, shirt.Lighter(.12f), shirt);
        if (Pick(2, 17) == 0)
        {
            c.Save();
            using var b2 = Path("M8 104C8 78 28 72 50 72s42 6 42 32Z");
            c.ClipPath(b2, antialias: true);
            for (var i = 0; i < 3; i++) c.Round(Rect(0, 80 + i * 11, 100, 4.5f), 0, Hue.Cream);
            c.Restore();
        }
        c.Round(Rect(41, 60, 18, 20), 8, skin.Darker(.12f));
        using (var p = Fill(Rect(27, 22, 46, 52), skin.Lighter(.08f), skin)) c.DrawOval(50, 47, 23, 26, p);
        c.Disc(27, 50, 5, skin);
        c.Disc(73, 50, 5, skin);
        var cut = style switch
        {
            0 => "M25 46C20 18 38 12 52 13c18 1 28 12 23 33-4-9-8-14-13-17-10 5-24 5-31 3-3 4-5 9-6 14Z",
            1 => "M24 48C20 20 36 14 50 14s30 6 26 34c-3-8-8-15-15-20-8 8-24 10-32 9-2 3-4 7-5 11Z",
            2 => "M26 42C22 22 36 14 50 14s28 8 24 28c-4-7-6-11-9-14H35c-4 4-7 8-9 14Z",
            3 => "M23 46C14 22 32 8 50 12c20-4 34 12 27 34-3-6-5-10-8-12-10 0-26-2-33-6-5 4-10 10-13 18Z",
            4 => "M24 50C18 18 40 12 54 13c18 2 26 16 22 37-4-12-10-19-18-23-8 10-20 15-34 23Z",
            _ => "M27 40C24 20 38 15 50 15s26 5 23 25c-6-9-12-12-23-12s-17 3-23 12Z",
        };
        using (var top = Path(cut)) c.Shape(top, hair.Lighter(.14f), hair);
        if (style == 3) c.Disc(50, 9, 10, hair.Lighter(.14f), hair);
        if (style == 5 && Pick(2, 19) == 0)
        {
            using var beard = Path("M28 54C30 80 70 80 72 54c-4 6-10 7-22 7s-18-1-22-7Z");
            c.Shape(beard, hair, hair.Darker(.15f));
        }
        var eye = Hue.Sea950;
        c.Disc(41, 48, 3.2f, eye);
        c.Disc(59, 48, 3.2f, eye);
        c.Line(36.5f, 41, 44, 40, 2.4f, hair.Darker(.25f));
        c.Line(56, 40, 63.5f, 41, 2.4f, hair.Darker(.25f));
        c.Disc(34, 57, 4.6f, Hue.Coral.A(.28f));
        c.Disc(66, 57, 4.6f, Hue.Coral.A(.28f));
        using (var smile = Path("M42 59Q50 67 58 59Z"))
        {
            c.Shape(smile, SKColors.White);
            c.Outline(smile, 1.8f, skin.Darker(.55f));
        }
        if (Pick(4, 23) == 0)
        {
            c.Arc(Rect(33, 41, 15, 14), 0, 360, 2, Hue.Sea800);
            c.Arc(Rect(52, 41, 15, 14), 0, 360, 2, Hue.Sea800);
            c.Line(48, 47, 52, 47, 2, Hue.Sea800);
        }
        c.Restore();
    }
}
