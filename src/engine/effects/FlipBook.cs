using SkiaSharp;

namespace Orb.Engine;

/// <summary>Shows a sprite in its rectangle.</summary>
public class DecalView : Graphic
{
    Decal? sprite;
    float smear;

    public Decal? Decal { get => sprite; set { if (sprite == value) return; sprite = value; Repaint(); } }

    /// <summary>How far it is blurred up and down, in units: for reels that turn quickly.</summary>
    public float Smear { get => smear; set { if (smear == value) return; smear = value; Repaint(); } }

    protected override float Bleed => smear + 1;
    protected override bool PaintsShade => Shade.WithAlpha(255) == SKColors.White;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (sprite == null) return;
        var shown = sprite.Smeared(smear * sprite.Height / size.Height);
        var over = (shown.Height - sprite.Height) / 2 * size.Height / sprite.Height;
        using var paint = PaintsShade ? new SKPaint { Color = Shade } : null;
        shown.Draw(canvas, new SKRect(0, -over, size.Width, size.Height + over), paint);
    }
}

/// <summary>Shows a row of sprites one after the other.</summary>
public sealed class FlipBook : DecalView
{
    IReadOnlyList<Decal> frames = [];
    double time;

    public IReadOnlyList<Decal> Frames { get => frames; set { frames = value; Go(0); } }
    public float PerSecond { get; set; } = 24;
    public bool Loop { get; set; } = true;
    public bool Playing { get; set; } = true;
    public event Action? Ended;

    public int Frame => frames.Count == 0 ? 0 : (int)(time * PerSecond + 1e-6) % frames.Count;

    public void Play(int from = 0) { Playing = true; Go(from); }

    void Go(int frame)
    {
        time = PerSecond > 0 ? frame / PerSecond : 0;
        Decal = frames.Count > 0 ? frames[Frame] : null;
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
        Decal = frames[Frame];
    }
}
