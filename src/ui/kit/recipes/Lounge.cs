using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Where members are welcomed: velvet curtains, and cards that tell what they have now.</summary>
public static class Lounge
{
    static readonly SKColor Velvet = Hue.Hex(0xD6423C), Shade = Hue.Hex(0x8E1C24), Fold = Hue.Hex(0x6D1018), Cord = Hue.Hex(0x8A4B00);

    /// <summary>Both curtains of a stage, held back by golden cords.</summary>
    public static void Curtains(SKCanvas c, SKRect r)
    {
        foreach (var side in new[] { -1f, 1f })
        {
            c.Save();
            c.Translate(side < 0 ? r.Left : r.Right, r.Top);
            c.Scale(-side, 1);
            for (var i = 0; i < 4; i++)
            {
                float a = i * 30, b = i * 16;
                using var fold =
                    Path(
                        $"M{a} -4H{a + 34}C{a + 34} 70 {b + 40} 130 {b + 18} 176C{b + 26} 230 {b + 24} 300 {b + 26} 340H{b - 2}C{b} 280 {b - 2} 220 {b} 176C{a * .7f + 4} 120 {a} 60 {a} -4Z");
                c.Shape(fold, Velvet.Darker(i % 2 * .12f), Shade);
                c.Outline(fold, 1.4f, Fold.A(.6f));
            }
            using (var tie = Path("M-4 158Q40 160 68 178L64 192Q38 174 -4 172Z"))
            {
                c.Outline(tie, 3, Fold);
                c.Shape(tie, Hue.SunLight, Hue.Brass);
            }
            c.Disc(67, 187, 9, Cord);
            c.Disc(67, 187, 7, Hue.SunLight, Hue.Brass);
            using (var tassel = Path("M61 194H73L76 222H58Z"))
            {
                c.Outline(tassel, 3, Cord);
                c.Shape(tassel, Hue.SunLight, Hue.Brass);
            }
            for (var i = 0; i < 3; i++) c.Line(63.5f + i * 3.5f, 200, 62 + i * 5, 219, 1.2f, Cord.A(.6f));
            c.Restore();
        }
    }

    /// <summary>A card of 124 × 182 with the picture of an advantage; the words below it are a text on top.</summary>
    public static void Advantage(SKCanvas c, SKRect r, string icon)
    {
        c.Shadow(r, 14, 4, 10, .5f);
        c.Round(r, 14, Hue.Paper0, Hue.Paper100);
        c.Rim(r, 14, 1.5f, SKColors.White, Hue.Paper300);
        var face = new SKRect(r.Left + 7, r.Top + 7, r.Right - 7, r.Top + 112);
        c.Round(face, 9, Hue.Hex(0x2A93AD), Hue.Hex(0x0F4A64));
        c.Save();
        c.ClipRound(face, 9);
        Stage.Rays(c, face.MidX, face.MidY, 120, 12, Hue.SunLight.A(.14f));
        c.Light(face.MidX, face.MidY, 54, Hue.SunLight.A(.45f));
        c.Restore();
        c.Icon(icon, face.MidX, face.MidY, 68, shadow: true);
    }
}
