using Orb.Engine;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>White: only the shape, for silhouettes and flashes. Gray: for what can't be had yet.</summary>
public enum PictureForm { Plain, White, Gray }

/// <summary>An icon or another SVG picture, as large as its node lets it be without being stretched. <see cref="Graphic.Tint"/> colours it.</summary>
public sealed class PictureLook : Graphic
{
    string name = "";
    PictureForm form;
    bool shadow;

    public PictureLook() => Kept = true;

    /// <summary>"icons/coin", "art/puffin"; empty shows nothing.</summary>
    public string Picture { get => name; set { if (name == value) return; name = value; Repaint(); } }
    public PictureForm Form { get => form; set { if (form == value) return; form = value; Repaint(); } }
    public bool Shadow { get => shadow; set { if (shadow == value) return; shadow = value; Repaint(); } }

    protected override float Bleed => shadow ? 12 : 0;
    protected override object? PictureKey => (name, form, shadow);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (Pictures.Get(name) is not { } picture) return;
        var own = picture.CullRect;
        var scale = Math.Min(size.Width / own.Width, size.Height / own.Height);
        canvas.Translate((size.Width - own.Width * scale) / 2, (size.Height - own.Height * scale) / 2);
        canvas.Scale(scale);
        using var colours = Forms.Filter(form);
        // The shadow falls 3 units on an icon of 64, and in the same measure on others.
        using var drop = shadow ? SKImageFilter.CreateDropShadow(0, 3 * own.Width / 64, 2.5f * own.Width / 64, 2.5f * own.Width / 64, Hue.Sea950.A(.45f)) : null;
        using var paint = new SKPaint { ColorFilter = colours, ImageFilter = drop };
        if (colours != null || drop != null) canvas.SaveLayer(paint); else canvas.Save();
        canvas.DrawPicture(picture);
        canvas.Restore();
    }
}

static class Forms
{
    public static SKColorFilter? Filter(PictureForm form) => form switch
    {
        PictureForm.White => SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 1, 0]),
        // Pure gray looks dirty beside the sea colours: it leans a little towards them.
        PictureForm.Gray => SKColorFilter.CreateColorMatrix([.26f, .50f, .10f, 0, .04f, .25f, .54f, .11f, 0, .06f, .25f, .54f, .13f, 0, .08f, 0, 0, 0, 1, 0]),
        _ => null,
    };
}
