using SkiaSharp;

namespace Orb.Framework.UI.Colors;

/// <summary>Tints a whole tree with one colour, over the colours that its elements have themselves.</summary>
public sealed class CanvasNestedColorChanger : Component
{
    [NotCopied] List<Graphic> _canvasRenderers = [];
    SKColorF _cachedColor;

    public SKColorF Color { get; set; } = new(1, 1, 1, 1);

    /// <summary>Applies the colour in every frame, changed or not.</summary>
    public bool ForceUpdate { get; set; }

    protected override void OnStart() => _canvasRenderers = Node.All<Graphic>(inactive: true);
    protected override void OnEnable() => Apply();

    protected override void OnLateUpdate()
    {
        if (!ForceUpdate)
        {
            if (Distance(Color, _cachedColor) < 1e-10) return;
            _cachedColor = Color;
        }
        Apply();
    }

    void Apply()
    {
        foreach (var r in _canvasRenderers) r.OuterTint = (SKColor)Color;
    }

    static float Distance(SKColorF a, SKColorF b)
    {
        float r = a.Red - b.Red, g = a.Green - b.Green, blue = a.Blue - b.Blue, alpha = a.Alpha - b.Alpha;
        return r * r + g * g + blue * blue + alpha * alpha;
    }
}
