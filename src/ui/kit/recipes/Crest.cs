using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Badges of clans and teams, numbers 0 to 11: an enamel shield, parted in one of three ways, with an emblem.</summary>
public static class Crest
{
    public const int Count = 12;

    static readonly (SKColor Tone, SKColor Second, string Emblem)[] All =
    [
        (Hue.Hex(0x3F8FDB), Hue.Hex(0x3F8FDB), "anchor"), (Hue.Hex(0xE5483A), Hue.Hex(0xFFF0D0), "helm"),
        (Hue.Hex(0x2AA59A), Hue.Hex(0x17706B), "lifebuoy"), (Hue.Hex(0xFFC23A), Hue.Hex(0xE07A1E), "crown"),
        (Hue.Hex(0x8A5FD0), Hue.Hex(0x5A3AA0), "star"), (Hue.Hex(0x27A348), Hue.Hex(0xFFF0D0), "ball"),
        (Hue.Hex(0xE56AA6), Hue.Hex(0xB83A78), "collection"), (Hue.Hex(0x1F7591), Hue.Hex(0xFFC23A), "regatta"),
        (Hue.Hex(0xC9602A), Hue.Hex(0x8A3A1A), "bolt"), (Hue.Hex(0x6DBFEF), Hue.Hex(0x2467B8), "vip"),
        (Hue.Hex(0x4F6773), Hue.Hex(0x2D414C), "dice"), (Hue.Hex(0xF2604F), Hue.Hex(0xA81F1C), "heart"),
    ];

    public static void Draw(SKCanvas c, float x, float y, float size, int badge, float alpha = 1)
    {
        var (tone, second, emblem) = All[badge % Count];
        using var faint = new SKPaint { Color = SKColors.White.A(alpha) };
        c.SaveLayer(faint);
        c.Translate(x, y);
        c.Scale(size / 64);
        using var shield = Path("M0 -27C8 -21 17 -19 25 -19V-1C25 13 14 23 0 28C-14 23 -25 13 -25 -1V-19C-17 -19 -8 -21 0 -27Z");
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3))
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.45f), MaskFilter = mask })
        {
            c.Save();
            c.Translate(0, 4);
            c.DrawPath(shield, p);
            c.Restore();
        }
        c.Outline(shield, 8, Hue.Sea900);
        c.Shape(shield, tone.Lighter(.32f), tone, tone.Darker(.2f));
        c.Save();
        c.ClipPath(shield, antialias: true);
        if (badge % 3 == 1) { c.Round(Rect(-9, -30, 18, 62), 0, second.Lighter(.1f), second.Darker(.08f)); }
        else if (badge % 3 == 2)
        {
            using var half = Path("M-30 -30H30L-30 34Z");
            c.Shape(half, second.Lighter(.15f), second);
        }
        else if (second != tone) c.Round(Rect(-30, 2, 60, 30), 0, second.Lighter(.12f), second.Darker(.15f));
        c.Restore();
        using (var rim =
            Path(
                "M0 -21C7 -16 14 -14.500 20.500 -14V-1C20.500 10 12 18.500 0 23C-12 18.500 -20.500 10 -20.500 -1V-14C-14 -14.500 -7 -16 0 -21Z"))
            c.Outline(rim, 1.8f, SKColors.White.A(.75f));
        c.Icon(emblem, 0, 0, 33);
        c.Restore();
    }
}
