using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>Something visible on a node. What it paints fills the node's rectangle and may bleed over its edges.</summary>
public abstract class Graphic : Component
{
    /// <summary>How much smaller drafts are than the picture that follows them, and how many pixels they have at most.</summary>
    const float Coarse = 3, Draft = 60_000;

    SKColor tint = SKColors.White, outerTint = SKColors.White, washTone;
    float wash;
    SKColorFilter? washing;
    bool apart;
    [NotCopied] internal int Version;
    [NotCopied] internal Trace Last;
    [NotCopied] KeptPicture? picture, standIn;

    KeptPicture? Picture
    {
        get => picture is { Gone: false } ? picture : null;
        set
        {
            value?.Take();
            picture?.Leave();
            (picture, standIn) = (value, null);
        }
    }

    /// <summary>Multiplies every colour, alpha too.</summary>
    public SKColor Tint
    {
        get => tint;
        set
        {
            if (tint == value) return;
            tint = value;
            Repaint(shape: false);
        }
    }
    public float Alpha { get => tint.Alpha / 255f; set => Tint = tint.WithAlpha((byte)Math.Clamp(MathF.Round(value * 255), 0, 255)); }

    /// <summary>A second tint, for effects over a whole tree; the first one stays the element's own.</summary>
    public SKColor OuterTint
    {
        get => outerTint;
        set
        {
            if (outerTint == value) return;
            outerTint = value;
            Repaint(shape: false);
        }
    }

    /// <summary>The colour towards which <see cref="Wash"/> leads.</summary>
    public SKColor WashTone { get => washTone; set => SetWash(value, wash); }

    /// <summary>From 0 to 1: replaces all colours by <see cref="WashTone"/>; the shape stays.</summary>
    public float Wash { get => wash; set => SetWash(washTone, value); }

    void SetWash(SKColor tone, float part)
    {
        part = Math.Clamp(part, 0, 1);
        if (washTone == tone && wash == part) return;
        (washTone, wash) = (tone, part);
        var keep = 1 - part;
        washing = part == 0
            ? null
            : SKColorFilter.CreateColorMatrix([
                keep, 0, 0, 0, tone.Red / 255f * part, 0, keep, 0, 0, tone.Green / 255f * part, 0, 0, keep, 0, tone.Blue / 255f * part, 0,
                0, 0, 1, 0
            ]);
        Repaint(shape: false);
    }

    /// <summary>Whether the pointer can meet it. Off by default: only controls and blockers catch the pointer.</summary>
    public virtual bool HitTarget { get; set; }

    /// <summary>Keeps what was painted as a picture for the current scale. Right for everything that stands still.</summary>
    public bool Kept { get; set; }

    /// <summary>Effects can leave the clipping that their ancestors set.</summary>
    public bool Unclipped { get => unclipped; set { if (SetField(ref unclipped, value)) Redraw(); } }
    bool unclipped;

    /// <summary>How far the painting reaches over the rectangle: shadows, glow, outlines.</summary>
    protected virtual float Bleed => 0;

    /// <summary>All that it paints, in the units of <see cref="Paint"/>; by default the rectangle with its bleed.</summary>
    protected virtual SKRect Extent(SKSize size) => new(-Bleed, -Bleed, size.Width + Bleed, size.Height + Bleed);

    /// <summary>False when there is nothing to paint, ever.</summary>
    internal virtual bool Shows => true;

    /// <summary>True when it covers its whole rectangle with full colour; what lies below isn't drawn then.</summary>
    protected virtual bool Opaque => false;

    /// <summary>True when <see cref="Paint"/> applies <see cref="Shade"/> itself, which saves a layer.</summary>
    protected virtual bool PaintsShade => false;

    /// <summary>How it goes onto what lies below: <see cref="SKBlendMode.Plus"/> for things that shine.</summary>
    protected virtual SKBlendMode Blend => SKBlendMode.SrcOver;

    /// <summary>Graphics that paint the same under one key share one kept picture.</summary>
    protected virtual object? PictureKey => null;

    /// <summary>Changes the colours before the tint does, also those of a kept picture.</summary>
    protected virtual SKColorFilter? Toning => null;

    /// <summary>Shows only a part; kept pictures stay whole, so that the part can change in every frame. Null for everything.</summary>
    protected virtual SKPath? Part(SKSize size) => null;

    /// <summary>The tint with the alpha of all groups around, while painting.</summary>
    protected SKColor Shade { get; private set; } = SKColors.White;

    /// <summary>Units, y downwards, the origin at the upper left corner of the rectangle.</summary>
    protected abstract void Paint(SKCanvas canvas, SKSize size);

    /// <summary>Whether a point of the rectangle (local coordinates) belongs to it.</summary>
    public virtual bool Hits(Vector2 local) => Node.Rect.Contains(local);

    /// <summary>Call when what <see cref="Paint"/> shows has changed.</summary>
    public void Repaint() => Repaint(true);

    /// <summary>For properties on which the picture depends.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (SetField(ref field, value)) Repaint();
    }

    /// <summary>Enough when only <see cref="Toning"/> or <see cref="Part"/> has changed.</summary>
    protected void Redraw() => Repaint(false);

    void Repaint(bool shape)
    {
        if (shape) Picture = null;
        Version++;
        if (ActiveAndEnabled) Node.World?.Renderer.Touch();
    }

    protected override void OnRectChanged() => Repaint();
    protected override void OnDestroy() => Picture = null;

    internal SKRect Reach => Extent(new(Node.Size.X, Node.Size.Y));
    internal bool Covers => Opaque && tint.Alpha == 255 && outerTint.Alpha == 255;

    internal void Draw(SKCanvas canvas, in DrawItem item, Renderer renderer)
    {
        var size = Node.Size;
        if (!Shows || size.X <= 0 || size.Y <= 0) return;
        Shade = outerTint == SKColors.White
            ? tint
            : new((byte)(tint.Red * outerTint.Red / 255), (byte)(tint.Green * outerTint.Green / 255),
                (byte)(tint.Blue * outerTint.Blue / 255), (byte)(tint.Alpha * outerTint.Alpha / 255));
        Shade = Shade.WithAlpha((byte)MathF.Round(Shade.Alpha * item.Alpha));
        if (Shade.Alpha == 0) return;
        var skSize = new SKSize(size.X, size.Y);
        if (item.Apart is { IsEmpty: false } seen) DrawApart(canvas, item, seen, skSize, renderer);
        else DrawPart(canvas, item, skSize, renderer);
    }

    /// <summary>The frame shows it, whether it was redrawn or not.</summary>
    internal void See(long frame)
    {
        if (picture != null) picture.Seen = frame;
    }

    /// <summary>Whether it has edges that don't lie on whole pixels.</summary>
    internal bool IsSmooth(in DrawItem item, SKRectI area)
        => Kept ? item.Matrix.SkewX != 0 || item.Matrix.SkewY != 0 : !Renderer.Inner(item).Contains(area);

    void DrawApart(SKCanvas canvas, DrawItem item, SKRectI seen, SKSize skSize, Renderer renderer)
    {
        apart = true;
        try
        {
            using var image = renderer.Make(seen.Width, seen.Height, Painting.Stage.Trees, c =>
            {
                c.Translate(-seen.Left, -seen.Top);
                DrawPart(c, item, skSize, renderer);
            });
            using var paint = new SKPaint { BlendMode = Blend };
            canvas.DrawImage(image, seen.Left, seen.Top, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        }
        finally { apart = false; }
    }

    void DrawPart(SKCanvas canvas, in DrawItem item, SKSize skSize, Renderer renderer)
    {
        using var part = Part(skSize);
        if (part == null)
        {
            Draw(canvas, item, skSize, renderer);
            return;
        }
        canvas.Save();
        part.Transform(item.Matrix);
        canvas.ClipPath(part, antialias: true);
        Draw(canvas, item, skSize, renderer);
        canvas.Restore();
    }

    void Draw(SKCanvas canvas, in DrawItem item, SKSize skSize, Renderer renderer)
    {
        if (Kept)
        {
            DrawKept(canvas, item, skSize, renderer);
            return;
        }
        canvas.Save();
        canvas.Concat(item.Matrix);
        var layer = !PaintsShade && Shade != SKColors.White || Toning != null || washing != null || Blend != SKBlendMode.SrcOver;
        if (layer)
        {
            using var paint = Shading(Shade);
            canvas.SaveLayer(Extent(skSize), paint);
        }
        Paint(canvas, skSize);
        if (layer) canvas.Restore();
        canvas.Restore();
    }

    void DrawKept(SKCanvas canvas, in DrawItem item, SKSize size, Renderer renderer)
    {
        var m = item.Matrix;
        var scale = MathF.Max(MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY), .01f);
        // While a thing grows or shrinks its old picture is stretched; it is repainted once the scale has settled and a frame has time.
        if (Picture is { } kept && kept != standIn && MathF.Abs(kept.Scale - scale) > .001f)
        {
            if (MathF.Abs(Last.Scale - scale) >= .0001f && kept.Scale >= scale * .4f) renderer.LookAgain(this);
            else if (renderer.IsInHurry(size, scale)) Await(size, Settled(scale), renderer);
            else Picture = null;
        }
        Last.Scale = scale;
        Prepare(scale, renderer);
        var shown = Picture!;
        using var paint = Shading(Shade);
        canvas.Save();
        // The last pixels of a picture may reach over its edges, where nothing would wipe them away.
        canvas.ClipRect(Renderer.Pixels(m, Extent(size)));
        if (m.SkewX == 0 && m.SkewY == 0 && MathF.Abs(m.ScaleX - shown.Scale) < .001f && MathF.Abs(m.ScaleY - shown.Scale) < .001f)
        {
            // Whole pixels: the picture is copied without being smoothed again.
            float x = MathF.Round(m.TransX) - shown.Pad, y = MathF.Round(m.TransY) - shown.Pad;
            canvas.DrawImage(shown.Image, x, y, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        }
        else
        {
            canvas.Concat(m);
            canvas.Scale(1 / shown.Scale);
            canvas.DrawImage(shown.Image, -shown.Pad, -shown.Pad, new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
        canvas.Restore();
    }

    /// <summary>Places that were calculated in another way differ in the last digits, and should still share their pictures.</summary>
    static float Rounded(float length) => MathF.Round(length * 1024) / 1024;

    /// <summary>Finer: over the width of a screen, a thousandth is more than a pixel.</summary>
    static float Settled(float scale) => MathF.Round(scale * 65536) / 65536;
    static object Shared(object key, SKSize size, float scale) => (key, new SKSize(Rounded(size.Width), Rounded(size.Height)), scale);

    /// <summary>Has its picture at hand before it is drawn. True when that took some painting.</summary>
    internal bool Prepare(float scale, Renderer renderer)
    {
        scale = Settled(scale);
        var (size, shared) = (new SKSize(Node.Size.X, Node.Size.Y), PictureKey);
        if (!Kept || Picture != null || size.Width <= 0 || size.Height <= 0) return false;
        if (shared != null && (Picture = renderer.Pictures.Find(Shared(shared, size, scale))) != null) return false;
        if (renderer.IsInHurry(size, scale))
        {
            Picture = Keep(size, MathF.Min(scale / Coarse, MathF.Sqrt(Draft / (size.Width * size.Height))), renderer);
            Await(size, scale, renderer);
            return true;
        }
        Picture = Keep(size, scale, renderer);
        if (shared != null) renderer.Pictures.Share(Shared(shared, size, scale), Picture);
        return true;
    }

    /// <summary>What is there stands in for the right picture, which one of the next frames makes, or a thread beside them.</summary>
    void Await(SKSize size, float scale, Renderer renderer)
    {
        if (!Renderer.IsTooLarge(size, scale))
        {
            renderer.LookAgain(this);
            return;
        }
        var mine = standIn = Picture;
        var (pad, width, height) = Pixels(size, scale);
        renderer.MakeAside(width, height, canvas => PaintKept(canvas, size, scale, pad),
            image => Finish(mine!, renderer.Pictures.Add(image, scale, pad), scale, renderer));
    }

    /// <summary>The right picture comes in, unless the look has changed meanwhile.</summary>
    void Finish(KeptPicture before, KeptPicture fine, float scale, Renderer renderer)
    {
        if (Picture != before)
        {
            fine.Take();
            fine.Leave();
            return;
        }
        Picture = fine;
        if (PictureKey is { } shared) renderer.Pictures.Share(Shared(shared, new(Node.Size.X, Node.Size.Y), scale), fine);
        Redraw();
    }

    KeptPicture Keep(SKSize size, float scale, Renderer renderer)
    {
        var (pad, width, height) = Pixels(size, scale);
        var image = renderer.Make(width, height, Painting.Stage.Pictures, canvas => PaintKept(canvas, size, scale, pad));
        return renderer.Pictures.Add(image, scale, pad);
    }

    (int Pad, int Width, int Height) Pixels(SKSize size, float scale)
    {
        var pad = (int)MathF.Ceiling(Bleed * scale) + 1;
        return (pad, Math.Min((int)MathF.Ceiling(size.Width * scale) + pad * 2, 8192),
            Math.Min((int)MathF.Ceiling(size.Height * scale) + pad * 2, 8192));
    }

    void PaintKept(SKCanvas canvas, SKSize size, float scale, int pad)
    {
        canvas.Translate(pad, pad);
        canvas.Scale(scale);
        var shade = Shade;
        Shade = SKColors.White;
        Paint(canvas, size);
        Shade = shade;
    }

    SKPaint Shading(SKColor shade)
    {
        var tint = shade.WithAlpha(255) == SKColors.White
            ? null
            : SKColorFilter.CreateBlendMode(shade.WithAlpha(255), SKBlendMode.Modulate);
        return new SKPaint
        {
            Color = SKColors.White.WithAlpha(shade.Alpha), ColorFilter = After(After(Toning, washing), tint),
            BlendMode = apart ? SKBlendMode.SrcOver : Blend
        };

        static SKColorFilter? After(SKColorFilter? first, SKColorFilter? then)
            => first == null ? then : then == null ? first : SKColorFilter.CreateCompose(then, first);
    }

    /// <summary>How it was drawn last, from which the renderer tells what has changed.</summary>
    internal struct Trace
    {
        public long Frame;
        public int Version, Order;
        public float Alpha, Scale;
        public SKMatrix Matrix;
        public SKRectI Bounds;
    }
}

/// <summary>Catches the pointer without being seen.</summary>
public sealed class HitArea : Graphic
{
    public HitArea() => HitTarget = true;
    internal override bool Shows => false;
    protected override void Paint(SKCanvas canvas, SKSize size) { }
}

/// <summary>
/// What was painted, as pixels. Its memory is given back with its last user, or when nobody has seen it for long: the collector
/// knows nothing of the size, and quiet frames never wake it.
/// </summary>
sealed class KeptPicture(SKImage image, float scale, int pad, PictureStore store)
{
    int users;

    public SKImage Image => image;
    public float Scale => scale;
    public int Pad => pad;
    public long Bytes { get; } = (long)image.Width * image.Height * 4;

    /// <summary>The frame that showed it last, as far as the store has asked.</summary>
    public long Seen { get; set; }

    /// <summary>Under which others find it.</summary>
    public object? Key { get; set; }

    /// <summary>Its users must repaint it.</summary>
    public bool Gone { get; private set; }

    public void Take() => users++;
    public void Leave()
    {
        if (--users == 0) store.Drop(this);
    }
    public void Forget()
    {
        Gone = true;
        image.Dispose();
    }
}
