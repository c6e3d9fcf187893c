using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A bar from 0 to 1 on a dark well, with a text that stays readable over both.</summary>
public sealed class BarLook : Graphic
{
    float value;
    SKColor tone = Hue.Sun;
    string text = "";
    float textSize = 13;

    public BarLook() => Kept = true;

    public float Value
    {
        get => value;
        set
        {
            this.value = float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0;
            // Less than half a unit can't be seen.
            if (MathF.Abs(this.value - shown) * Node.Size.X >= .5f || this.value is 0 or 1 && this.value != shown) Repaint();
        }
    }
    [NotCopied] float shown = float.NaN;

    /// <summary>So much of its left end lies below something else, and counts for nothing.</summary>
    public float Covered { get; set; }

    public SKColor Tone { get => tone; set => Set(ref tone, value); }
    public string Text { get => text; set => Set(ref text, value); }
    public float TextSize { get => textSize; set => Set(ref textSize, value); }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        shown = value;
        var begin = value > 0 ? Covered / size.Width : 0;
        Controls.Progress(canvas, new SKRect(0, 0, size.Width, size.Height), begin + (1 - begin) * value, tone, text == "" ? null : text,
            textSize);
    }
}
