using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A sea mark for goals on a course, 44 units high at scale 1; its lamp burns once the goal is reached.</summary>
public static class Buoy
{
    public static void Draw(SKCanvas c, float x, float y, float scale, bool done, SKColor? color = null)
    {
        var tone = color ?? (done ? Hue.Hex(0x2FB66A) : Hue.Coral);
        c.Save();
        c.Translate(x, y);
        c.Scale(scale);
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.35f) }) c.DrawOval(0, 5, 25, 6, p);
        using (var body = Path("M-7 -32H7L16 -2H-16Z"))
        {
            c.Outline(body, 5, Hue.Sea900);
            c.Save();
            c.ClipPath(body, antialias: true);
            c.Round(Rect(-20, -34, 40, 36), 0, tone.Lighter(.12f), tone.Darker(.15f));
            c.Round(Rect(-20, -22, 40, 9), 0, Hue.Paper0, Hue.Paper200);
            c.Round(Rect(3, -34, 20, 36), 0, Hue.Sea950.A(.14f));
            c.Restore();
        }
        using (var hull = Path("M-22 -4H22C21 5 12 9 0 9S-21 5 -22 -4Z"))
        {
            c.Outline(hull, 5, Hue.Sea900);
            c.Shape(hull, tone.Lighter(.1f), tone.Darker(.35f));
        }
        c.Line(-17, -.5f, 17, -.5f, 2, SKColors.White.A(.45f));
        if (done) c.Light(0, -39, 22, Hue.SunLight.A(.9f));
        c.Disc(0, -38, 8, Hue.Sea900);
        c.Disc(0, -38, 5.5f, done ? [SKColors.White, Hue.SunLight] : [Hue.Hex(0x8FA9B4), Hue.Hex(0x587380)]);
        c.Restore();
    }
}
