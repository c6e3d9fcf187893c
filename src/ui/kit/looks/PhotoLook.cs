using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// A picture that comes from elsewhere, cut to fill its place with round corners. Until it has come, the place is a quiet sea.
/// </summary>
public sealed class PhotoLook : Graphic
{
    const float Rim = 3.5f;
    Sprite? sprite;
    float radius;
    bool golden;

    public PhotoLook() => Kept = true;

    public PhotoLook Build(float radius, bool golden)
    {
        (this.radius, this.golden) = (radius, golden);
        return this;
    }

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    protected override float Bleed => golden ? 24 : 0;
    protected override object? PictureKey => (sprite, radius, golden);

    protected override void Paint(SKCanvas c, SKSize size)
    {
        var r = new SKRect(0, 0, size.Width, size.Height);
        if (golden && sprite == null)
        {
            Recipes.Stage.Draw(c, r, radius: radius, rim: Rim);
            return;
        }
        var inner = golden ? r.Inset(Rim) : r;
        var corner = golden ? radius - Rim : radius;
        if (golden)
        {
            c.Shadow(r, radius, 4, 10, .4f);
            c.Round(r, radius, Hue.SunLight, Hue.Brass);
        }
        c.Save();
        c.ClipRound(inner, corner);
        c.Round(inner, 0, Hue.Hex(0x2A93AD), Hue.Hex(0x0C3A55));
        if (sprite != null)
        {
            // As much of its middle as has the shape of the place.
            float width = Math.Min(sprite.Size.X, sprite.Size.Y * inner.Width / inner.Height), height = width * inner.Height / inner.Width;
            sprite.Draw(c, Brush.Rect((sprite.Size.X - width) / 2, (sprite.Size.Y - height) / 2, width, height), inner);
        }
        c.Restore();
        c.Rim(inner, corner, 1.5f, golden ? Hue.Sea950.A(.35f) : SKColors.White.A(.5f),
            golden ? SKColors.White.A(.12f) : Hue.Sea950.A(.15f));
    }
}
