using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>An icon or another drawn picture, chosen by name, perhaps with a soft shadow.</summary>
public sealed class PictureLook : Picture
{
    string name = "";
    bool shadow;

    public PictureLook() => KeepAspect = true;

    /// <summary>"icons/coin", "art/puffin"; empty shows nothing.</summary>
    public string Source
    {
        get => name;
        set
        {
            if (name == value) return;
            name = value;
            Sprite = value == "" ? null : Pictures.Get(value);
        }
    }
    public bool Shadow { get => shadow; set => Set(ref shadow, value); }

    protected override float Bleed => shadow ? MathF.Ceiling(Node.Size.Y * .2f) : 0;
    protected override object? PictureKey => shadow ? (base.PictureKey, "shadow") : base.PictureKey;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (!shadow)
        {
            base.Paint(canvas, size);
            return;
        }
        using var drop = Pictures.Drop(Math.Min(size.Width, size.Height));
        using var paint = new SKPaint { ImageFilter = drop };
        canvas.SaveLayer(new SKRect(0, 0, size.Width, size.Height), paint);
        base.Paint(canvas, size);
        canvas.Restore();
    }
}
