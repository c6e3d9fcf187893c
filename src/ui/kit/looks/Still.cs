using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>What a drawing recipe does with the rectangle of its node.</summary>
public delegate void Recipe(SKCanvas canvas, SKRect box);

/// <summary>A piece that stands still. Its recipe runs once for each size and scale; pieces with the same key share the picture.</summary>
public class Still : Graphic
{
    Recipe? recipe;
    object? key;
    float reach;

    public Still() => Kept = true;

    /// <param name="reach">How far shadows and glow leave the rectangle.</param>
    /// <param name="key">Everything on which the look depends, or null for a picture of its own.</param>
    public Still Show(Recipe how, float reach = 0, object? key = null)
    {
        var same = key != null && key.Equals(this.key) && reach == this.reach;
        (recipe, this.reach, this.key) = (how, reach, key);
        if (!same) Repaint();
        return this;
    }

    /// <summary>Covers its whole rectangle: what lies below needn't be drawn.</summary>
    public bool Solid { get; set; }
    protected override bool Opaque => Solid;
    protected override float Bleed => reach;
    protected override object? PictureKey => key;
    protected override void Paint(SKCanvas canvas, SKSize size) => recipe?.Invoke(canvas, new SKRect(0, 0, size.Width, size.Height));
}
