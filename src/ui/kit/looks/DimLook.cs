using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// The veil between a window and what lies below. It catches the pointer, and scenery below it stands still: nobody would see it move.
/// </summary>
public sealed class DimLook : Graphic
{
    static int shown;

    public DimLook() => (HitTarget, Alpha) = (true, .5f);
    internal static bool Any => shown > 0;

    protected override bool PaintsShade => true;
    protected override void OnEnable() => shown++;
    protected override void OnDisable() => shown--;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { Color = Hue.Sea950.WithAlpha(Shade.Alpha) };
        canvas.DrawRect(0, 0, size.Width, size.Height, paint);
    }
}
