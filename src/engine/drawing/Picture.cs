using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

public enum PictureMode { Simple, Sliced, Tiled }

/// <summary>From where a picture fills up: straight from an edge, or around the middle, clockwise from the top.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Around, AroundBackwards }

/// <summary>Shows a sprite.</summary>
public class Picture : Graphic, ILayoutInput
{
    Sprite? sprite;
    PictureMode mode;
    FillFrom from;
    bool keepAspect;
    float fill = 1, white, grey;
    Vector2 offset;
    SKColorFilter? toning;
    [NotCopied] SKImage? tile;

    public Picture() => Kept = true;

    /// <summary>Null shows nothing.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            sprite = value;
            Change();
            Layout.Mark(Node);
        }
    }
    public PictureMode Mode
    {
        get => mode;
        set
        {
            if (mode == value) return;
            mode = value;
            Change();
            Layout.Mark(Node);
        }
    }
    public bool KeepAspect { get => keepAspect; set { if (SetField(ref keepAspect, value)) Change(); } }

    /// <summary>The visible part, from 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (fill == value) return;
            fill = value;
            Redraw();
        }
    }
    public FillFrom From { get => from; set { if (SetField(ref from, value)) Redraw(); } }

    /// <summary>
    /// Moves the picture inside its rectangle, counted in picture sizes to the left and down; what leaves at one edge comes in at the
    /// other.
    /// </summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            if (offset == value) return;
            offset = value;
            Kept = !Wraps;
            Redraw();
        }
    }

    /// <summary>From 0 to 1: fades all colours to white, as a flash does.</summary>
    public float White { get => white; set => Tone(ref white, value); }

    /// <summary>From 0 to 1: takes the colours out.</summary>
    public float Grey { get => grey; set => Tone(ref grey, value); }

    public void SetNativeSize()
    {
        if (sprite != null) Node.Size = sprite.Size;
    }

    public virtual float MinWidth => 0;
    public virtual float MinHeight => 0;
    public virtual float PreferredWidth
        => sprite == null ? 0 : mode == PictureMode.Sliced ? sprite.Border.Left + sprite.Border.Right : sprite.Size.X;
    public virtual float PreferredHeight
        => sprite == null ? 0 : mode == PictureMode.Sliced ? sprite.Border.Top + sprite.Border.Bottom : sprite.Size.Y;

    bool Wraps => mode == PictureMode.Tiled || offset != Vector2.Zero;

    void Change()
    {
        ForgetTile();
        Kept = !Wraps;
        Repaint();
    }
    void ForgetTile()
    {
        tile?.Dispose();
        tile = null;
    }
    protected override void OnRectChanged()
    {
        if (mode != PictureMode.Tiled) ForgetTile();
        base.OnRectChanged();
    }
    protected override void OnDestroy()
    {
        ForgetTile();
        base.OnDestroy();
    }

    protected override object? PictureKey => sprite == null ? null : (sprite, mode, keepAspect);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (sprite == null) return;
        if (Wraps) PaintTiles(canvas, mode == PictureMode.Tiled ? new(sprite.Size.X, sprite.Size.Y) : size, size);
        else PaintOnce(canvas, size);
    }

    void PaintOnce(SKCanvas canvas, SKSize size)
    {
        var to = new SKRect(0, 0, size.Width, size.Height);
        if (mode == PictureMode.Sliced)
        {
            sprite!.DrawSliced(canvas, to);
            return;
        }
        if (keepAspect) to = to.AspectFit(new SKSize(sprite!.Size.X, sprite.Size.Y));
        sprite!.Draw(canvas, to);
    }

    /// <summary>One tile is kept as pixels, so that a moving pattern costs no more than copying it.</summary>
    void PaintTiles(SKCanvas canvas, SKSize each, SKSize size)
    {
        if (each.Width <= 0 || each.Height <= 0) return;
        var m = canvas.TotalMatrix;
        var scale = MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
        int width = Math.Clamp((int)MathF.Round(each.Width * scale), 1, 4096),
            height = Math.Clamp((int)MathF.Round(each.Height * scale), 1, 4096);
        if (tile == null || tile.Width < width * .9f || tile.Width > width * 2)
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Scale(width / each.Width, height / each.Height);
            PaintOnce(surface.Canvas, each);
            ForgetTile();
            tile = surface.Snapshot();
        }
        var place = SKMatrix.CreateScale(each.Width / tile.Width, each.Height / tile.Height);
        (place.TransX, place.TransY) = (-offset.X * each.Width, offset.Y * each.Height);
        using var shader = tile.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear),
            place);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.Width, size.Height, paint);
    }

    protected override SKPath? Part(SKSize size)
    {
        if (fill == 1) return null;
        using var path = new SKPathBuilder();
        var (w, h) = (size.Width, size.Height);
        switch (from)
        {
            case FillFrom.Left: path.AddRect(new(0, 0, w * fill, h)); break;
            case FillFrom.Right: path.AddRect(new(w * (1 - fill), 0, w, h)); break;
            case FillFrom.Top: path.AddRect(new(0, 0, w, h * fill)); break;
            case FillFrom.Bottom: path.AddRect(new(0, h * (1 - fill), w, h)); break;
            default:
                var reach = MathF.Sqrt(w * w + h * h);
                path.MoveTo(w / 2, h / 2);
                path.ArcTo(new(w / 2 - reach, h / 2 - reach, w / 2 + reach, h / 2 + reach), -90,
                    from == FillFrom.Around ? 360 * fill : -360 * fill, false);
                path.Close();
                break;
        }
        return path.Detach();
    }

    protected override SKColorFilter? Toning => toning;

    void Tone(ref float field, float value)
    {
        value = Math.Clamp(value, 0, 1);
        if (field == value) return;
        field = value;
        float c = (1 - grey) * (1 - white), r = .299f * grey * (1 - white), g = .587f * grey * (1 - white), b = .114f * grey * (1 - white);
        toning = white == 0 && grey == 0
            ? null
            : SKColorFilter.CreateColorMatrix([c + r, g, b, 0, white, r, c + g, b, 0, white, r, g, c + b, 0, white, 0, 0, 0, 1, 0]);
        Redraw();
    }
}
