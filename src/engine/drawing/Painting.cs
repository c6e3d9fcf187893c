using System.Collections.Concurrent;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// What a large change needs is written down first and then painted by several threads, each a few bands of it. The result is the same as
/// painted at once.
/// </summary>
sealed class Painting
{
    /// <summary>Each stage uses the pictures of those before it.</summary>
    public enum Stage { Pictures, Trees, Screen }

    readonly record struct Band(SKPicture Picture, Pixels To, SKRectI Area);

    const int LeastRows = 48, MostBands = 16;
    readonly ConcurrentQueue<Band>[] stages = [new(), new(), new()];
    readonly List<Task> helpers = [];
    readonly List<SKPicture> pictures = [];
    readonly List<Pixels> sheets = [];

    /// <summary>How many threads may paint.</summary>
    public int Painters { get; set; } = Math.Min(Environment.ProcessorCount, 8);

    /// <summary>An image that can be drawn on other sheets at once, and is painted before them.</summary>
    public SKImage Make(int width, int height, Stage stage, Action<SKCanvas> paint)
    {
        var pixels = new Pixels(width, height);
        sheets.Add(pixels.Take());
        using var map = new SKPixmap(pixels.Info, pixels.Address, pixels.Info.RowBytes);
        var image = SKImage.FromPixels(map, static (_, p) => ((Pixels)p).Leave(), pixels);
        Add(stage, pixels, new(0, 0, width, height), paint);
        return image;
    }

    public void Add(Stage stage, Pixels to, SKRectI area, Action<SKCanvas> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(new SKRect(0, 0, to.Info.Width, to.Info.Height), true));
        var picture = recorder.EndRecording();
        pictures.Add(picture);
        var count = Bands(area);
        for (var i = 0; i < count; i++)
            stages[(int)stage].Enqueue(new(picture, to, new(area.Left, Border(area, count, i), area.Right, Border(area, count, i + 1))));
    }

    /// <summary>They don't depend on the number of threads: edges come out a little different where a band cuts them.</summary>
    static int Bands(SKRectI area) => IsLarge(area.Width, area.Height) ? Math.Clamp(area.Height / LeastRows, 1, MostBands) : 1;
    public static bool IsLarge(int width, int height) => (long)width * height >= 200_000;
    static int Border(SKRectI area, int bands, int number) => area.Top + area.Height * number / bands;

    /// <summary>Whether a part of a screen area lies in several bands.</summary>
    public static bool IsCut(SKRectI part, SKRectI area)
    {
        var bands = Bands(area);
        for (var i = 1; i < bands; i++)
            if (Border(area, bands, i) is var y && y > part.Top && y < part.Bottom)
                return true;
        return false;
    }

    /// <summary>Other threads begin with the pictures while more is written down.</summary>
    public void Begin()
    {
        helpers.RemoveAll(static t => t.IsCompletedSuccessfully);
        while (helpers.Count < Math.Min(Painters - 1, stages[(int)Stage.Pictures].Count))
            helpers.Add(Task.Run(() => Paint(Stage.Pictures)));
    }

    public void Run()
    {
        foreach (var stage in Enum.GetValues<Stage>())
        {
            if (stages[(int)stage].Count is > 0 and var count) Parallel.For(0, Math.Min(Painters, count), _ => Paint(stage));
            Task.WaitAll(helpers);
            helpers.Clear();
        }
        foreach (var p in pictures) p.Dispose();
        foreach (var s in sheets) s.Leave();
        pictures.Clear();
        sheets.Clear();
    }

    /// <summary>One by one: some take a hundred times as long as others.</summary>
    void Paint(Stage stage)
    {
        while (stages[(int)stage].TryDequeue(out var band)) Paint(band, stage != Stage.Screen);
    }

    static void Paint(in Band band, bool isNew)
    {
        using var surface = SKSurface.Create(band.To.Info, band.To.Address, band.To.Info.RowBytes);
        surface.Canvas.ClipRect(band.Area);
        if (isNew) surface.Canvas.Clear();
        surface.Canvas.DrawPicture(band.Picture);
    }
}

/// <summary>Memory of a picture, which lives as long as somebody uses it. It is empty only after the first painting.</summary>
sealed class Pixels(int width, int height)
{
    IntPtr memory = PixelMemory.Take((long)width * height * 4);
    int users = 1;

    public SKImageInfo Info { get; } = new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
    public IntPtr Address => memory;

    public Pixels Take()
    {
        Interlocked.Increment(ref users);
        return this;
    }

    public void Leave()
    {
        if (Interlocked.Decrement(ref users) > 0) return;
        PixelMemory.GiveBack(memory, (long)width * height * 4);
        memory = 0;
    }
}
