using SkiaSharp;

namespace Orb.Engine;

/// <summary>Shows a row of sprites one after the other.</summary>
public sealed class FlipBook : Picture
{
    IReadOnlyList<Sprite> frames = [];
    double time;

    public IReadOnlyList<Sprite> Frames
    {
        get => frames;
        set
        {
            frames = value;
            Go(0);
        }
    }
    public float PerSecond { get; set; } = 24;
    public bool Loop { get; set; } = true;
    public bool Playing { get; set; } = true;
    public event Action? Ended;

    public int Frame => frames.Count == 0 ? 0 : (int)(time * PerSecond + 1e-6) % frames.Count;

    /// <summary>The frames of a sheet, row by row.</summary>
    public static Sprite[] Cut(Sprite sheet, int columns, int rows, int? count = null)
    {
        var (w, h) = (sheet.Size.X / columns, sheet.Size.Y / rows);
        return
        [
            .. Enumerable.Range(0, count ?? columns * rows)
                .Select(i => sheet.Cut($"{sheet.Name}{i}", SKRect.Create(i % columns * w, i / columns * h, w, h)))
        ];
    }

    public void Play(int from = 0)
    {
        Playing = true;
        Go(from);
    }

    void Go(int frame)
    {
        time = PerSecond > 0 ? frame / PerSecond : 0;
        Sprite = frames.Count > 0 ? frames[Frame] : null;
    }

    protected override void OnUpdate()
    {
        if (!Playing || frames.Count == 0) return;
        time += Clock.Delta;
        if (!Loop && time * PerSecond >= frames.Count)
        {
            Playing = false;
            Go(frames.Count - 1);
            Ended?.Invoke();
            return;
        }
        Sprite = frames[Frame];
    }
}
