using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// While its node grows, shrinks, fades or is turned, the whole tree below is drawn as one picture: large windows move
/// smoothly, and nobody looks through their parts. The picture is made again when something in it changes.
/// </summary>
public sealed class Flattened : Component
{
    readonly record struct Part(Graphic Graphic, int Version, float X, float Y, float Scale, float Alpha);

    /// <summary>What changes in every frame is drawn piece by piece, until it has been still for some.</summary>
    const int Patience = 4, Calm = 12;
    const float Fine = 2, Sharp = 1.5f;

    readonly List<Part> parts = [], now = [];
    SKImage? image;
    SKRectI place;
    SKMatrix matrix, back;
    float scale, alpha;
    long looked = -1;
    int changes, calm;
    bool usable, turned;

    /// <summary>Told where the node is whenever the scene is gathered. True while it is to be drawn as one.</summary>
    internal bool Enter(in SKMatrix where, float fade)
    {
        (matrix, alpha) = (where, fade);
        turned = where.SkewX != 0 || where.SkewY != 0;
        var moves = fade < 1 || Node.Scale != Vector2.One || turned;
        if (moves && fade > 0 && Node.Scale.X > 0 && Node.Scale.X == Node.Scale.Y && where.TryInvert(out back))
        {
            scale = MathF.Sqrt(where.ScaleX * where.ScaleX + where.SkewY * where.SkewY) / Node.Scale.X;
            // On large screens nobody sees in the short movement that it is coarser.
            if (scale > Fine) scale /= 2;
            // Turned pictures are smoothed once more.
            else if (turned) scale *= Sharp;
            return true;
        }
        if (!moves) Forget();
        return false;
    }

    protected override void OnDisable() => Forget();

    void Forget()
    {
        image?.Dispose();
        image = null;
        parts.Clear();
        (changes, usable) = (0, false);
    }

    /// <summary>Draws all items of the tree at once; false when they must be drawn one by one.</summary>
    internal bool Draw(SKCanvas canvas, ReadOnlySpan<DrawItem> items, long frame, Renderer renderer)
    {
        if (looked != frame)
        {
            looked = frame;
            Look(items, renderer);
        }
        if (!usable || image == null) return usable;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255)) };
        canvas.Save();
        if (turned) canvas.ClipRect(items[0].Clip);
        canvas.Concat(matrix);
        canvas.Scale(1 / scale);
        canvas.DrawImage(image, place.Left, place.Top, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
        return true;
    }

    void Look(ReadOnlySpan<DrawItem> items, Renderer renderer)
    {
        now.Clear();
        foreach (ref readonly var t in items)
        {
            var m = back.PreConcat(t.Matrix);
            now.Add(new(t.Graphic, t.Graphic.Version, m.TransX, m.TransY, m.ScaleX, t.Alpha / alpha));
        }
        if (Same())
        {
            if (usable || ++calm < Calm) return;
            changes = 0;
        }
        calm = 0;
        parts.Clear();
        parts.AddRange(now);
        usable = ++changes <= Patience && (!turned || HaveOneClip(items));
        if (usable) Paint(items, renderer);
    }

    /// <summary>Clips are upright, and can't turn with the picture.</summary>
    static bool HaveOneClip(ReadOnlySpan<DrawItem> items)
    {
        foreach (ref readonly var t in items)
            if (t.Clip != items[0].Clip)
                return false;
        return true;
    }

    bool Same()
    {
        if (now.Count != parts.Count) return false;
        for (var i = 0; i < now.Count; i++)
        {
            var (a, b) = (now[i], parts[i]);
            // Lists move by whole pixels, wherever the window is.
            if (a.Graphic != b.Graphic || a.Version != b.Version || MathF.Abs(a.X - b.X) > 1.5f || MathF.Abs(a.Y - b.Y) > 1.5f
                || MathF.Abs(a.Scale - b.Scale) > .01f || MathF.Abs(a.Alpha - b.Alpha) > .05f) return false;
        }
        return true;
    }

    void Paint(ReadOnlySpan<DrawItem> items, Renderer renderer)
    {
        image?.Dispose();
        image = null;
        var rest = SKMatrix.CreateScale(scale, scale).PreConcat(back);
        place = SKRectI.Empty;
        foreach (ref readonly var t in items)
        {
            var seen = SKRectI.Ceiling(turned
                ? rest.PreConcat(t.Matrix).MapRect(t.Graphic.Reach)
                : rest.MapRect(SKRectI.Intersect(t.Bounds, t.Clip)), true);
            place = place.IsEmpty ? seen : SKRectI.Union(place, seen);
        }
        if (place.Width <= 0 || place.Height <= 0 || place.Width > 8192 || place.Height > 8192) return;
        // The canvas may not outlive the call, a span can't leave it.
        var all = items.ToArray();
        image = renderer.Make(place.Width, place.Height, Painting.Stage.Trees, canvas => Paint(canvas, all, rest, renderer));
    }

    void Paint(SKCanvas canvas, DrawItem[] items, SKMatrix rest, Renderer renderer)
    {
        canvas.Translate(-place.Left, -place.Top);
        var shift = SKMatrix.CreateTranslation(-place.Left, -place.Top);
        foreach (var t in items)
        {
            var item = t with { Matrix = shift.PreConcat(rest.PreConcat(t.Matrix)), Alpha = MathF.Min(1, t.Alpha / alpha) };
            var depth = canvas.SaveCount;
            canvas.Save();
            if (!turned && !t.Clip.Contains(t.Bounds)) canvas.ClipRect(rest.MapRect(t.Clip));
            canvas.ResetMatrix();
            try { t.Graphic.Draw(canvas, item, renderer); }
            catch (Exception e) { World.Report(e, t.Graphic); }
            canvas.RestoreToCount(depth);
        }
    }
}
