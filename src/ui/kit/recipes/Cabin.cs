using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A bathing cabin seen from the front, 100 × 128 units at scale 1, its foot centred on the given point.</summary>
public static class Cabin
{
    public static void Draw(SKCanvas c, float x, float foot, float scale, SKColor wall, SKColor roof, bool open = false)
    {
        c.Save();
        c.Translate(x, foot);
        c.Scale(scale);
        using (var front = Path("M0 -116L40 -78V0H-40V-78Z"))
        {
            c.Outline(front, 6, Hue.Sea900);
            c.Shape(front, wall.Lighter(.25f), wall, wall.Darker(.14f));
            c.Save();
            c.ClipPath(front, antialias: true);
            for (var i = -3; i <= 3; i++) c.Line(i * 11.4f, -120, i * 11.4f, 0, 1.6f, roof.A(.35f), false);
            c.Restore();
        }
        var door = Rect(-17, -58, 34, 58);
        c.Round(door.Inset(-4), 5, Hue.Paper0, Hue.Paper300);
        if (open)
        {
            c.Round(door, 2, Hue.Hex(0xFFF3B0), Hue.Sun);
            c.Light(0, -26, 46, Hue.SunLight.A(.9f));
        }
        else
        {
            c.Round(door, 2, roof.Lighter(.12f), roof);
            c.Line(-6, -56, -6, -2, 1.4f, roof.Darker(.35f).A(.6f), false);
            c.Line(6, -56, 6, -2, 1.4f, roof.Darker(.35f).A(.6f), false);
            c.Disc(11, -28, 2.6f, Hue.SunLight);
        }
        using (var boards = Path("M0 -128L52 -80 45 -68 0 -108 -45 -68 -52 -80Z"))
        {
            c.Outline(boards, 6, Hue.Sea900);
            c.Shape(boards, roof.Lighter(.3f), roof);
        }
        using (var edge = Path("M0 -122L47 -79M0 -122L-47 -79")) c.Outline(edge, 2.4f, Hue.Paper100);
        c.Disc(0, -84, 9, Hue.Sea900);
        c.Disc(0, -84, 6.5f, Hue.SunLight, Hue.Sun);
        c.Round(Rect(-46, -5, 92, 9), 3, Hue.Sea900);
        c.Round(Rect(-43.5f, -3, 87, 4.5f), 2, Hue.Paper200);
        c.Restore();
    }
}
