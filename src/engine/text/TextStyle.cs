using SkiaSharp;

namespace Orb.Engine;

public enum Align { Left, Center, Right }

/// <summary>Which letters a text is set in.</summary>
public readonly record struct TextStyle(Face Face, float Size)
{
    readonly Face? face = Face;

    /// <summary>The default face unless one is given.</summary>
    public Face Face { get => face ?? Typefaces.Default; init => face = value; }

    /// <summary>Added between letters, as a part of the size.</summary>
    public float Spacing { get; init; }

    /// <summary>Gives every letter the same width, as a part of the size; 0 leaves them their own.</summary>
    public float Cell { get; init; }
    public bool Bold { get; init; }

    public TextStyle At(float size) => this with { Size = size };
    public float CapHeight => Size * Face.CapHeight;
    public float Measure(string text) => Shaper.Shape(text, this).Width * Size;
}

/// <summary>How letters are painted: a fill (optionally a vertical gradient), an outline and a drop.</summary>
public readonly record struct Ink(
    SKColor Fill,
    SKColor? FillBottom = null,
    SKColor? Edge = null,
    float EdgeWidth = 0,
    float Drop = 0,
    SKColor? DropColor = null)
{
    static readonly SKColor shadow = new(6, 27, 40, 115);

    /// <summary>Paints that rich text can name as the material of a font tag.</summary>
    public static Dictionary<string, Ink> Named { get; } = new(StringComparer.Ordinal);

    public static implicit operator Ink(SKColor c) => new(c);

    /// <summary>How far the paint reaches around the letters.</summary>
    public float Reach => (Edge == null ? 0 : EdgeWidth) + Drop;

    internal enum Coat { Drop, Edge, Fill }

    static readonly Coat[] all = [Coat.Drop, Coat.Edge, Coat.Fill], bare = [Coat.Fill];

    /// <summary>Passes from the lowest to the topmost. All letters get one before any gets the next.</summary>
    internal Coat[] Coats => Drop > 0 || Edge != null ? all : bare;

    /// <summary>Makes the paint of one pass, or says that it isn't needed.</summary>
    internal bool Mix(Coat coat, SKPaint paint, float baseline, float cap)
    {
        (paint.Shader, paint.Style) = (null, SKPaintStyle.Fill);
        if (coat == Coat.Fill)
        {
            paint.Color = Fill;
            if (FillBottom is { } bottom)
                paint.Shader =
                    SKShader.CreateLinearGradient(new(0, baseline - cap), new(0, baseline), [Fill, bottom], SKShaderTileMode.Clamp);
            return true;
        }
        if (coat == Coat.Drop ? Drop <= 0 : Edge == null) return false;
        paint.Color = coat == Coat.Drop ? DropColor ?? Edge ?? shadow : Edge!.Value;
        if (Edge != null)
            (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, EdgeWidth * 2, SKStrokeJoin.Round);
        return true;
    }
}
