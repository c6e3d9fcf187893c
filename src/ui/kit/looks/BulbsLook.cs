using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>Lamps that run around something. The recipe draws them at one of three steps.</summary>
public sealed class BulbsLook : Graphic
{
    Action<SKCanvas, SKRect, int>? recipe;
    object? key;
    int step;

    public BulbsLook() => Kept = true;

    /// <param name="key">Everything but the step on which the look depends.</param>
    public BulbsLook Show(Action<SKCanvas, SKRect, int> how, object key)
    {
        (recipe, this.key) = (how, key);
        Repaint();
        return this;
    }

    protected override float Bleed => 24;
    protected override SKBlendMode Blend => SKBlendMode.Plus;
    protected override object? PictureKey => (key, step);
    protected override void Paint(SKCanvas canvas, SKSize size) => recipe?.Invoke(canvas, new SKRect(0, 0, size.Width, size.Height), step);

    protected override void OnUpdate()
    {
        if (Lively.Step == step) return;
        step = Lively.Step;
        Repaint();
    }
}
