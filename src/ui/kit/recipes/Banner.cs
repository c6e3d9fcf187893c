using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Pictures for the golden banners at the foot of the lobby. Words stand on their dark left part.</summary>
public static class Banner
{
    /// <summary>The golden frame; draws the picture inside it.</summary>
    public static void Frame(SKCanvas c, SKRect r, Recipe picture)
    {
        c.Shadow(r, 20, 6, 12, .5f);
        c.Round(r, 20, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(4);
        c.Save();
        c.ClipRound(inner, 16);
        picture(c, inner);
        c.Restore();
    }

    /// <summary>The host before the sea at night.</summary>
    public static void Regatta(SKCanvas c, SKRect r)
    {
        c.Round(r, 0, Hue.Hex(0x0C3A55), Hue.Hex(0x1F6E8C));
        c.Light(r.Right - 62, r.Top + 46, 150, Hue.SunLight.A(.5f));
        c.Disc(r.Right - 62, r.Top + 46, 40, Hue.SunLight, Hue.Sun);
        Sail.Draw(c, r.Left + 252, r.Top + 80, .6f);
        Stage.Waves(c, r, 20);
        using var shade = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(r.Left, 0), new(r.Left + 300, 0),
                [Hue.Sea950.A(.88f), Hue.Sea950.A(.62f), Hue.Sea950.A(0)], [0, .6f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(r, shade);
        c.Art("puffin", Rect(r.Right - 116, r.Top + 3, 108, 144));
    }

    public static void Sale(SKCanvas c, SKRect r)
    {
        c.Round(r, 0, Hue.Hex(0xD23A33), Hue.Hex(0xA81F22));
        c.Rays(r.Left + 62, r.MidY, 400, 12, SKColors.White.A(.10f));
        c.Icon("coins", r.Left + 62, r.MidY, 92, shadow: true);
    }
}
