using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The wordmark: "Orb" as a painted sign over five glass balls. 460 × 250 units at scale 1, centred on x.</summary>
public static class Logo
{
    public static void Draw(SKCanvas c, float x, float y, float scale = 1)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(scale);
        c.Light(0, 120, 330, Hue.SunLight.A(.35f));
        c.Save();
        c.RotateDegrees(-4, 0, 70);
        c.Write("Orb", 0, 112, Fonts.Jumbo.At(150),
            new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 9, Drop: 9, DropColor: Hue.Sea950),
            Align.Center);
        c.Restore();
        for (var i = 0; i < 5; i++)
        {
            var dy = 178 + Math.Abs(i - 2) * -7f;
            c.Disc((i - 2) * 88, dy, 49, Hue.Sea950);
            Glass(c, (i - 2) * 88, dy, 44, i);
        }
        c.Restore();
    }

    static void Glass(SKCanvas c, float x, float y, float r, int column)
    {
        SKColor tone = Hue.Column[column], deep = Hue.ColumnDeep[column];
        using (var p = Radial(x - r * .3f, y - r * .42f, r * 1.55f, [tone.Lighter(.55f), tone, deep], [0, .48f, 1]))
            c.DrawCircle(x, y, r, p);
        c.Arc(Rect(x - r * .88f, y - r * .88f, r * 1.76f, r * 1.76f), 28, 106, r * .07f, SKColors.White.A(.35f));
        c.Label(Ball.Letters[column].ToString(), Rect(x - r, y - r + 2, r * 2, r * 2), Fonts.Display.At(58),
            new Ink(SKColors.White, Edge: deep, EdgeWidth: 4, Drop: 3));
        c.Save();
        c.Translate(x - r * .42f, y - r * .68f);
        c.RotateDegrees(-32);
        using (var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.A(.8f) }) c.DrawOval(0, 0, r * .28f, r * .12f, shine);
        c.Restore();
    }
}
