using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A countdown: the ring empties, for the last ten seconds it is orange, and the last five beat.</summary>
public sealed class RingLook : Graphic
{
    float left = 1;
    string text = "";
    bool soon;
    int shown;

    /// <summary>The share of the time that is left.</summary>
    public float Left
    {
        get => left;
        set
        {
            value = MathF.Round(Math.Clamp(value, 0, 1) * 180) / 180;
            if (left == value) return;
            left = value;
            Repaint();
        }
    }

    public string Text { get => text; set => Set(ref text, value); }
    public bool Soon { get => soon; set => Set(ref soon, value); }

    /// <summary>Shows whole seconds of a span.</summary>
    public void Show(double seconds, double of)
    {
        var whole = Math.Max(0, (int)Math.Ceiling(seconds));
        if (whole == shown - 1 && whole is > 0 and <= 5 && Lively.On && ActiveAndEnabled) Node.Hop();
        shown = whole;
        (Left, Text, Soon) = (of > 0 ? (float)(seconds / of) : 0, whole > 99 ? $"{whole / 60}:{whole % 60:00}" : whole.ToString(),
            whole <= 10);
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
        => Tube.Ring(canvas, size.Width / 2, size.Height / 2, size.Width / 2, text, left, soon);
}
