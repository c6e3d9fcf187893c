using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

struct DrawItem
{
    public Graphic Graphic;
    public SKMatrix Matrix;
    public SKRectI Bounds, Clip;
    public float Alpha;
    public bool Hit;

    /// <summary>The moving tree that it is drawn with.</summary>
    public Flattened? Whole;

    /// <summary>The pixels that it touches, if it must be painted apart from the bands of the screen.</summary>
    public SKRectI Apart;
}

/// <summary>
/// Draws the scene on a surface that is kept from frame to frame, and there only the parts that changed.
/// Nothing is visited when nothing was touched.
/// </summary>
public sealed class Renderer : IDisposable
{
    readonly World world;
    readonly List<Layer> layers = [];
    readonly List<SKRectI> damage = [];
    readonly List<(long Frame, Graphic Graphic)> settling = [];
    List<DrawItem> items = [], former = [];
    readonly Painting painting = new();
    SKSurface? surface;
    Pixels? pixels;
    bool writing, touched = true, whole = true, moved;
    int layerCount;

    /// <summary>One after the other, so that most threads are left to the frames.</summary>
    Task asides = Task.CompletedTask;

    /// <summary>Pixels of the pictures that this frame has had to make, and how many it has time for.</summary>
    long made;
    const long Budget = 400_000;

    /// <summary>Without this call Skia paints with the instructions that every processor has, about half as fast.</summary>
    static Renderer() => SKGraphics.Init();

    internal Renderer(World world) => (this.world, Pictures) = (world, new(world));

    internal PictureStore Pictures { get; }

    /// <summary>What lies behind everything.</summary>
    public SKColor Background { get; set; } = SKColors.Black;

    /// <summary>Off while nobody sees the picture; hits still work.</summary>
    public bool Paints
    {
        get => paints;
        set
        {
            if (paints == value) return;
            paints = value;
            whole = touched = true;
        }
    }
    bool paints = true;

    /// <summary>The areas that the last frame redrew, in pixels from the upper left corner.</summary>
    public IReadOnlyList<SKRectI> Damage => damage;
    public long Drawn { get; private set; }

    public SKSurface Surface
    {
        get
        {
            if (surface == null) (surface = NewSurface()).Canvas.Clear(Background);
            return surface;
        }
    }

    SKSurface NewSurface()
    {
        pixels = new Pixels(Math.Max(1, (int)world.Screen.X), Math.Max(1, (int)world.Screen.Y));
        (Pictures.Limit, PixelMemory.Limit) = (Math.Clamp(12L * pixels.Info.BytesSize, 48L << 20, 256L << 20), 4L * pixels.Info.BytesSize);
        return SKSurface.Create(pixels.Info, pixels.Address, pixels.Info.RowBytes, static (_, p) => ((Pixels)p).Leave(), pixels);
    }

    /// <summary>How many threads paint what is large; 1 paints everything on the scene's own.</summary>
    public int Painters { get => painting.Painters; set => painting.Painters = value; }

    /// <summary>From this many changed pixels on, several threads paint.</summary>
    public int Large { get; set; } = 400_000;

    /// <summary>Something may look different in the next frame.</summary>
    public void Touch() => touched = true;

    /// <summary>Draws everything again in the next frame.</summary>
    public void Reset()
    {
        surface?.Dispose();
        surface = null;
        whole = touched = true;
    }

    internal void LookAgain(Graphic g) => settling.Add((world.Frame + 1, g));

    /// <summary>
    /// Paints what something will need when it comes into sight, so that it comes without a jerk. False when all was there.
    /// </summary>
    public bool Prepare(Graphic graphic)
    {
        var m = graphic.Node.WorldMatrix;
        return graphic.ActiveAndEnabled && graphic.Prepare(MathF.Max(MathF.Sqrt(m.M11 * m.M11 + m.M12 * m.M12), .01f), this);
    }

    /// <summary>A copy of what is on the screen now, for instance to blur it behind a window.</summary>
    public SKImage Snapshot()
    {
        // Not the surface's own copy: it knows nothing of what other threads paint, and would hand out an old one.
        _ = Surface;
        return SKImage.FromPixelCopy(pixels!.Info, pixels.Address, pixels.Info.RowBytes);
    }

    /// <summary>Writes what is on the screen now to a PNG file.</summary>
    public void Save(string file)
    {
        using var picture = Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, png.Span);
    }

    internal void Draw()
    {
        for (var i = settling.Count - 1; i >= 0; i--)
            if (settling[i].Frame <= world.Frame)
            {
                settling[i].Graphic.Version++;
                settling.RemoveAt(i);
                touched = true;
            }
        damage.Clear();
        if (!touched) return;
        touched = false;
        Collect();
        Compare();
        if (moved || whole) world.Input.SceneMoved();
        if (!paints)
        {
            damage.Clear();
            return;
        }
        if (damage.Count == 0) return;
        // The first frame covers whatever is in a new surface's memory.
        var canvas = (surface ??= NewSurface()).Canvas;
        var large = damage.Sum(Area) >= Large;
        if (large && Painters > 1) DrawTogether();
        else
            foreach (var area in damage)
                Draw(canvas, area, large);
        whole = false;
        Drawn++;
        if (Pictures.IsFull) CleanUp();
    }

    void CleanUp()
    {
        var screen = new SKRectI(0, 0, (int)world.Screen.X, (int)world.Screen.Y);
        for (var i = FirstSeen(screen); i < items.Count; i++) items[i].Graphic.See(world.Frame);
        Pictures.Clean();
        PixelMemory.Tidy();
    }

    void DrawTogether()
    {
        (writing, made) = (true, 0);
        try
        {
            foreach (var area in damage) painting.Add(Painting.Stage.Screen, pixels!, area, canvas => Draw(canvas, area, true));
        }
        finally
        {
            writing = false;
            painting.Run();
        }
    }

    /// <summary>A picture that is there when the frame is shown.</summary>
    internal SKImage Make(int width, int height, Painting.Stage stage, Action<SKCanvas> paint)
    {
        if (writing || Painting.IsLarge(width, height))
        {
            if (stage == Painting.Stage.Pictures) made += (long)width * height;
            var image = painting.Make(width, height, stage, paint);
            if (writing) painting.Begin();
            else painting.Run();
            return image;
        }
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>Whether the frame can't wait for one more picture of this size. On small screens it can.</summary>
    internal bool IsInHurry(SKSize size, float scale)
    {
        var pixels = Area(size, scale);
        return writing && pixels >= 10_000 && world.Screen.X * world.Screen.Y >= 2_000_000 && made + pixels > Budget;
    }

    /// <summary>Whether no frame has time for a picture of this size.</summary>
    internal static bool IsTooLarge(SKSize size, float scale) => Area(size, scale) > Budget;
    static long Area(SKSize size, float scale) => (long)(size.Width * size.Height * scale * scale);

    /// <summary>Painted beside the next frames; told on the scene's thread.</summary>
    internal void MakeAside(int width, int height, Action<SKCanvas> paint, Action<SKImage> done)
    {
        var aside = new Painting { Painters = Math.Max(1, Painters / 4) };
        var image = aside.Make(width, height, Painting.Stage.Pictures, paint);
        asides = asides.ContinueWith(_ =>
        {
            aside.Run();
            MainThread.Post(() => done(image));
        }, TaskScheduler.Default);
    }

    void Draw(SKCanvas canvas, SKRectI area, bool bands)
    {
        canvas.Save();
        canvas.ClipRect(area);
        var first = FirstSeen(area);
        if (first == 0) canvas.Clear(Background);
        for (var i = first; i < items.Count; i++)
        {
            var item = items[i];
            if (item.Whole is { } whole && DrawWhole(canvas, whole, ref i)) continue;
            // Rectangles that only touch have an intersection, too, without a width or height.
            var seen = SKRectI.Intersect(SKRectI.Intersect(item.Bounds, item.Clip), area);
            if (seen.Width <= 0 || seen.Height <= 0 || item.Alpha == 0) continue;
            var depth = canvas.SaveCount;
            if (!item.Clip.Contains(item.Bounds))
            {
                canvas.Save();
                canvas.ClipRect(item.Clip);
            }
            // The smooth edges of what is turned or new in each frame come out a little different where a band cuts them.
            if (bands && item.Graphic.IsSmooth(item, area) && Painting.IsCut(seen, area)) item.Apart = seen;
            try { item.Graphic.Draw(canvas, item, this); }
            catch (Exception e) { World.Report(e, item.Graphic); }
            // Also after a failure in the middle of it.
            canvas.RestoreToCount(depth);
        }
        canvas.Restore();
    }

    /// <summary>The last item that covers a whole area: nobody sees those before it.</summary>
    int FirstSeen(SKRectI area)
    {
        for (var i = items.Count - 1; i > 0; i--)
            if (Hides(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items)[i], area))
                return i;
        return 0;
    }

    /// <summary>Draws all items around this one that belong to the same moving tree, and goes to the last of them.</summary>
    bool DrawWhole(SKCanvas canvas, Flattened whole, ref int at)
    {
        int first = at, last = at;
        while (first > 0 && items[first - 1].Whole == whole) first--;
        while (last + 1 < items.Count && items[last + 1].Whole == whole) last++;
        if (!whole.Draw(canvas, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items)[first..(last + 1)], world.Frame,
            this)) return false;
        at = last;
        return true;
    }

    /// <summary>The pixels of an item's own rectangle.</summary>
    internal static SKRectI Inner(in DrawItem t)
    {
        var size = t.Graphic.Node.Size;
        var r = t.Matrix.MapRect(new SKRect(0, 0, size.X, size.Y));
        return new((int)MathF.Ceiling(r.Left - .01f), (int)MathF.Ceiling(r.Top - .01f), (int)MathF.Floor(r.Right + .01f),
            (int)MathF.Floor(r.Bottom + .01f));
    }

    static bool Hides(in DrawItem t, SKRectI area)
        => t.Alpha == 1 && t.Graphic.Covers && t.Matrix.SkewX == 0 && t.Clip.Contains(area) && Inner(t).Contains(area);

    /// <summary>Whether a graphic lies wholly behind something that nobody can look through.</summary>
    public bool IsHidden(Graphic graphic)
    {
        var place = items.FindIndex(t => t.Graphic == graphic);
        if (place < 0) return true;
        var area = SKRectI.Intersect(Inner(items[place]), items[place].Clip);
        for (var i = items.Count - 1; i > place; i--)
            if (Hides(items[i], area))
                return true;
        return false;
    }

    // ---- what is drawn, in its order

    sealed class Layer
    {
        public long Key;
        public int Sequence;
        public readonly List<DrawItem> Items = [];
    }

    void Collect()
    {
        (former, items) = (items, former);
        items.Clear();
        layerCount = 0;
        var height = world.Screen.Y;
        var all = new SKRectI(0, 0, (int)world.Screen.X, (int)world.Screen.Y);
        Visit(world.Root, NewLayer(0), 0, 1, all, true, height, null);
        var used = layers.GetRange(0, layerCount);
        if (layerCount > 1) used.Sort(static (a, b) => a.Key != b.Key ? a.Key.CompareTo(b.Key) : a.Sequence.CompareTo(b.Sequence));
        foreach (var l in used)
        {
            items.AddRange(l.Items);
            l.Items.Clear();
        }
    }

    Layer NewLayer(long key)
    {
        if (layerCount == layers.Count) layers.Add(new Layer());
        var layer = layers[layerCount];
        layer.Key = key;
        layer.Sequence = layerCount++;
        return layer;
    }

    void Visit(Node node, Layer layer, int depth, float alpha, SKRectI clip, bool hit, float height, Flattened? whole)
    {
        var components = node.Components;
        Box? cut = null;
        Flattened? flat = null;
        for (var i = 0; i < components.Count; i++)
            switch (components[i])
            {
                case Graphic: break;
                case CanvasGroup { Enabled: true } g:
                    alpha = g.IgnoreParents ? g.Alpha : alpha * g.Alpha;
                    hit = g.BlocksInput && (hit || g.IgnoreParents);
                    break;
                case CanvasRoot { Enabled: true } r:
                    if (!r.Shown) return;
                    depth = r.Depth;
                    layer = NewLayer(Key(depth, 0, 0));
                    break;
                case Canvas { Enabled: true, OverrideSorting: true } c:
                    layer = NewLayer(Key(depth, SortingLayers.Number(c.SortingLayer), c.Order));
                    whole = null;
                    break;
                case ClipBox { Enabled: true } b: cut = b.Area; break;
                case Flattened { Enabled: true } f: flat = f; break;
            }
        var before = nudge;
        if (node.MovesByPixels && Matrix(node, height) is var at)
            nudge += new SKPoint(MathF.Round(at.TransX) - at.TransX, MathF.Round(at.TransY) - at.TransY);
        if (flat != null && flat.Enter(Matrix(node, height), alpha)) whole ??= flat;
        if (cut is { } area)
        {
            var edge = Edge(Matrix(node, height), node.Rect, area);
            var next = SKRectI.Intersect(clip, edge);
            clip = next.Width <= 0 || next.Height <= 0 ? SKRectI.Empty : next;
        }
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Graphic g && g.ActiveAndEnabled)
            {
                var matrix = Matrix(node, height);
                var limits = g.Unclipped ? new SKRectI(0, 0, (int)world.Screen.X, (int)height) : clip;
                SKRectI bounds;
                try { bounds = Pixels(matrix, g.Reach); }
                catch (Exception e)
                {
                    World.Report(e, g);
                    continue;
                }
                if (SKRectI.Inflate(bounds, -1, -1).IntersectsWith(limits))
                    layer.Items.Add(new DrawItem
                    { Graphic = g, Matrix = matrix, Bounds = bounds, Clip = limits, Alpha = alpha, Hit = hit, Whole = whole });
            }
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].ActiveInTree)
                Visit(children[i], layer, depth, alpha, clip, hit, height, whole);
        nudge = before;
    }

    /// <summary>
    /// What a tree that moves by whole pixels is drawn away from its place, so that its parts never shift against each other.
    /// </summary>
    SKPoint nudge;

    static long Key(int depth, int layer, int order) => ((long)depth << 44) + ((long)layer << 34) + order;

    /// <summary>From a node's units (y down, from its upper left corner) to pixels.</summary>
    SKMatrix Matrix(Node node, float height)
    {
        var m = node.WorldMatrix;
        var r = node.Rect;
        return new SKMatrix(m.M11, -m.M21, m.M31 + r.Left * m.M11 + r.Top * m.M21 + nudge.X, -m.M12, m.M22,
            height - m.M32 - r.Left * m.M12 - r.Top * m.M22 + nudge.Y, 0, 0, 1);
    }

    /// <summary>All pixels that an area touches, and one more around them: kept pictures move to the next whole pixel.</summary>
    internal static SKRectI Pixels(in SKMatrix matrix, SKRect area)
    {
        var r = matrix.MapRect(area);
        return new((int)MathF.Floor(r.Left + .01f) - 1, (int)MathF.Floor(r.Top + .01f) - 1, (int)MathF.Ceiling(r.Right - .01f) + 1,
            (int)MathF.Ceiling(r.Bottom - .01f) + 1);
    }

    static SKRectI Edge(in SKMatrix matrix, Box rect, Box area) =>
        SKRectI.Round(
            matrix.MapRect(new SKRect(area.Left - rect.Left, rect.Top - area.Top, area.Right - rect.Left, rect.Top - area.Bottom)));

    // ---- what has changed since the last frame

    void Compare()
    {
        var screen = new SKRectI(0, 0, (int)world.Screen.X, (int)world.Screen.Y);
        var frame = world.Frame;
        var highest = -1;
        moved = false;
        foreach (ref var item in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items))
        {
            ref var last = ref item.Graphic.Last;
            var seen = SKRectI.Intersect(item.Bounds, item.Clip);
            var known = last.Frame != 0;
            // An element that fell behind one it used to cover changes the picture, too.
            var passed = known && last.Order < highest;
            if (known && !passed) highest = last.Order;
            if (!known || passed || last.Version != item.Graphic.Version || last.Alpha != item.Alpha || last.Bounds != seen
                || last.Matrix != item.Matrix)
            {
                if (known) Harm(item.Graphic, last.Bounds);
                Harm(item.Graphic, seen);
            }
            last.Frame = frame;
            last.Version = item.Graphic.Version;
            last.Alpha = item.Alpha;
            last.Bounds = seen;
            last.Matrix = item.Matrix;
        }
        foreach (ref var item in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(former))
            if (item.Graphic.Last.Frame != frame)
            {
                Harm(item.Graphic, item.Graphic.Last.Bounds);
                item.Graphic.Last.Frame = 0;
                item.Graphic.See(frame);
            }
        for (var i = 0; i < items.Count; i++) items[i].Graphic.Last.Order = i;
        if (whole)
        {
            damage.Clear();
            damage.Add(screen);
            return;
        }
        Merge(screen);
    }

    void Harm(Graphic graphic, SKRectI r)
    {
        if (r.Width <= 0 || r.Height <= 0) return;
        moved = true;
        if (graphic.Shows) damage.Add(r);
    }

    /// <summary>A few areas that don't overlap: each costs a pass over the items.</summary>
    void Merge(SKRectI screen)
    {
        for (var i = damage.Count - 1; i >= 0; i--)
        {
            damage[i] = SKRectI.Intersect(damage[i], screen);
            if (damage[i].Width <= 0 || damage[i].Height <= 0) damage.RemoveAt(i);
        }
        if (damage.Count > 256)
        {
            var sum = damage[0];
            foreach (var d in damage) sum = SKRectI.Union(sum, d);
            damage.Clear();
            damage.Add(sum);
            return;
        }
        for (var again = true; again;)
        {
            again = false;
            for (var i = 0; i < damage.Count; i++)
                for (var j = damage.Count - 1; j > i; j--)
                {
                    var sum = SKRectI.Union(damage[i], damage[j]);
                    if (!damage[i].IntersectsWith(damage[j]) && Area(sum) > (Area(damage[i]) + Area(damage[j])) * 5 / 4 + 4096) continue;
                    damage[i] = sum;
                    damage.RemoveAt(j);
                    again = true;
                }
        }
        while (damage.Count > 8)
        {
            damage[0] = SKRectI.Union(damage[0], damage[^1]);
            damage.RemoveAt(damage.Count - 1);
            for (var i = damage.Count - 1; i > 0; i--)
                if (damage[0].IntersectsWith(damage[i]))
                {
                    damage[0] = SKRectI.Union(damage[0], damage[i]);
                    damage.RemoveAt(i);
                    i = damage.Count;
                }
        }
    }

    static long Area(SKRectI r) => (long)r.Width * r.Height;

    // ---- what the pointer meets

    /// <summary>The topmost graphic that catches the pointer, at a point in screen pixels (y upwards).</summary>
    public Graphic? Hit(Vector2 screenPoint)
    {
        foreach (var g in Hits(screenPoint)) return g;
        return null;
    }

    public IEnumerable<Graphic> Hits(Vector2 screenPoint)
    {
        int x = (int)MathF.Floor(screenPoint.X), y = (int)MathF.Floor(world.Screen.Y - screenPoint.Y);
        for (var i = items.Count - 1; i >= 0; i--)
        {
            if (i >= items.Count) continue;
            var item = items[i];
            if (!item.Hit || !item.Graphic.HitTarget || !item.Graphic.ActiveAndEnabled || !item.Clip.Contains(x, y)) continue;
            // What is shrunk to nothing can't be met.
            if (Matrix3x2.Invert(item.Graphic.Node.WorldMatrix, out var back) && item.Graphic.Hits(Vector2.Transform(screenPoint, back)))
                yield return item.Graphic;
        }
    }

    public void Dispose()
    {
        surface?.Dispose();
        surface = null;
        items.Clear();
        former.Clear();
        Pictures.Clear();
    }
}
