using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A small island for the goals of the event road, about 170 units wide at scale 1. Eight looks, by number.</summary>
public static class Islet
{
    static readonly SKColor Edge = Hue.Hex(0x0B3F5A);

    public static void Draw(SKCanvas c, float x, float y, float scale, int look, bool gray = false)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(scale);
        if (gray)
        {
            using var calm = SKColorFilter.CreateColorMatrix([
                .76f, .13f, .04f, 0, .02f, .08f, .82f, .04f, 0, .04f, .08f, .14f, .74f, 0, .07f, 0, 0, 0, 1, 0
            ]);
            using var layer = new SKPaint { ColorFilter = calm };
            c.SaveLayer(layer);
        }
        else c.Save();

        // Shallow water and two rings of foam.
        Oval(c, 0, 14, 112, 40, Hue.Hex(0x7FE3DC).A(.30f));
        Oval(c, 0, 13, 97, 33, Hue.Hex(0xA9F0E6).A(.42f));
        using (var foam = new SKPaint
        { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f, Color = SKColors.White.A(.55f) })
            c.DrawOval(0, 13, 97, 33, foam);
        using (var foam = new SKPaint
        { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.2f, Color = SKColors.White.A(.9f) })
            c.DrawOval(0, 12, 85, 27.5f, foam);

        // Sand with a wet edge, and grass on it.
        using (var side = Path("M-80 4C-80 24 -40 36 0 36S80 24 80 4Z")) c.Shape(side, Hue.Hex(0xD9A765), Hue.Hex(0xA9743F));
        Oval(c, 0, 4, 80, 25, Hue.Hex(0xFFEDC4), Hue.Hex(0xF0CC8C));
        if (look % 4 != 3)
        {
            Oval(c, look % 2 == 0 ? -10 : 12, 0, 56, 15.5f, Hue.Hex(0x8FD06A), Hue.Hex(0x4E9E54));
            Oval(c, look % 2 == 0 ? -12 : 14, -2, 48, 11.5f, Hue.Hex(0xA7DE78), Hue.Hex(0x6DBB5E));
        }
        c.Disc(46, 14, 2.4f, Hue.Hex(0xD9A765));
        c.Disc(-52, 13, 2, Hue.Hex(0xD9A765));
        c.Disc(30, 21, 1.8f, Hue.Hex(0xD9A765));

        switch (look)
        {
            case 0:
                Palm(c, -50, 2, 1, false);
                Umbrella(c, 54, 6, .9f);
                break;
            case 1:
                Scenery.Lighthouse(c, 46, 0, .74f, Mood.Golden);
                Rock(c, -56, 8, 1);
                break;
            case 2:
                Palm(c, 52, 4, .95f, true);
                Rock(c, -58, 8, .8f);
                break;
            case 3:
                Rock(c, -54, 4, 1.5f);
                Rock(c, 56, 8, 1.15f);
                Gull(c, -56, -30);
                break;
            case 4:
                Cabin.Draw(c, 48, 6, .58f, Hue.Hex(0xFF8C7C), Hue.Hex(0xA3303A));
                Palm(c, -54, 4, .8f, false);
                break;
            case 5:
                Palm(c, -46, 2, 1.05f, false);
                Palm(c, -62, 6, .7f, false);
                Rock(c, 58, 10, .9f);
                break;
            case 6:
                Umbrella(c, -54, 8, 1);
                Palm(c, 54, 2, .9f, true);
                break;
            default:
                Scenery.Lighthouse(c, -48, 2, .66f, Mood.Golden);
                Palm(c, 54, 6, .85f, true);
                break;
        }
        c.Restore();
        c.Restore();
    }

    static void Oval(SKCanvas c, float x, float y, float rx, float ry, params SKColor[] colors)
    {
        using var p = Fill(new SKRect(x - rx, y - ry, x + rx, y + ry), colors);
        c.DrawOval(x, y, rx, ry, p);
    }

    public static void Palm(SKCanvas c, float x, float y, float s, bool flip)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(flip ? -s : s, s);
        Oval(c, 4, 2, 16, 4, Hue.Sea950.A(.22f));
        using (var trunk = Path("M-4 2C-3 -22 -8 -42 -17 -60L-10 -63C0 -46 6 -24 6 2Z"))
        {
            c.Outline(trunk, 4, Edge);
            c.Shape(trunk, Hue.Hex(0xD89A5E), Hue.Hex(0x96592F));
        }
        for (var i = 0; i < 4; i++) c.Line(-10 + i * 3.2f, -48 + i * 12, -3 + i * 2.6f, -50 + i * 12, 1.8f, Hue.Hex(0x7A4526).A(.7f));
        string[] leaves =
        [
            "M-14 -62C-34 -82 -56 -76 -62 -54C-48 -64 -32 -62 -14 -58Z", "M-14 -62C6 -84 30 -78 36 -54C22 -66 6 -64 -14 -58Z",
            "M-14 -62C-32 -60 -46 -46 -44 -26C-36 -42 -26 -50 -12 -56Z", "M-14 -62C4 -60 18 -46 16 -26C10 -42 2 -50 -12 -56Z",
            "M-16 -60C-26 -80 -16 -98 2 -100C-6 -88 -8 -76 -10 -60Z"
        ];
        foreach (var leaf in leaves)
            using (var p = Path(leaf))
                c.Outline(p, 4, Edge);
        for (var i = 0; i < leaves.Length; i++)
            using (var p = Path(leaves[i]))
                c.Shape(p, Hue.Hex(i % 2 == 0 ? 0x8EDB68u : 0x6CC65Cu), Hue.Hex(i % 2 == 0 ? 0x2F9B50u : 0x24864Au));
        c.Disc(-15, -58, 4.4f, Edge);
        c.Disc(-15, -58, 2.8f, Hue.Hex(0xB9743E));
        c.Disc(-8, -56, 4.2f, Edge);
        c.Disc(-8, -56, 2.6f, Hue.Hex(0xA5623A));
        c.Restore();
    }

    static void Umbrella(SKCanvas c, float x, float y, float s)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(s);
        c.RotateDegrees(9);
        Oval(c, 4, 2, 18, 4, Hue.Sea950.A(.22f));
        c.Line(0, 0, 0, -52, 5.5f, Edge);
        c.Line(0, 0, 0, -52, 2.4f, Hue.Paper0);
        using (var top = Path("M-32 -36C-30 -62 30 -62 32 -36Q24 -42 16 -36Q8 -42 0 -36Q-8 -42 -16 -36Q-24 -42 -32 -36Z"))
        {
            c.Outline(top, 4.5f, Edge);
            c.Save();
            c.ClipPath(top, antialias: true);
            c.Round(Rect(-34, -66, 68, 34), 0, Hue.CoralLight, Hue.Coral);
            for (var i = 0; i < 4; i += 2)
            {
                using var stripe = Path($"M0 -60Q{-36 + i * 18} -56 {-34 + i * 17} -30H{-16 + i * 16}Q{-14 + i * 14} -52 0 -60Z");
                c.Shape(stripe, Hue.Paper0, Hue.Paper200);
            }
            c.Restore();
        }
        c.Disc(0, -57, 3.4f, Edge);
        c.Disc(0, -57, 2, Hue.Sun);
        c.Restore();
    }

    static void Rock(SKCanvas c, float x, float y, float s)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(s);
        Oval(c, 2, 1, 20, 4.5f, Hue.Sea950.A(.22f));
        using (var big = Path("M-17 0L-13 -15L-3 -22L9 -17L17 -4L15 0Z"))
        {
            c.Outline(big, 4, Edge);
            c.Shape(big, Hue.Hex(0xB9CBD0), Hue.Hex(0x6B8794));
        }
        using (var face = Path("M-3 -22L2 -9L17 -4L9 -17Z")) c.Shape(face, SKColors.White.A(.35f));
        c.Restore();
    }

    static void Gull(SKCanvas c, float x, float y)
    {
        using (var body = Path($"M{x - 11} {y - 2}q4 -8 11 -7 3 -5 7 -3l5 3 -5 1q-1 8 -9 9 -6 0 -9 -3z"))
        {
            c.Outline(body, 3.4f, Edge);
            c.Shape(body, Hue.Paper0, Hue.Paper200);
        }
        c.Disc(x + 5, y - 9, 1.1f, Hue.Sea950);
    }
}
