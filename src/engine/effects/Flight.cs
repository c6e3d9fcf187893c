using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// Sends sprites from one place of the screen to another, also between canvases: coins to the purse, a prize to its
/// button. It belongs on a stretched node above both.
/// </summary>
public sealed class Flight : Graphic
{
    struct Bird
    {
        public Decal Decal;
        public SKSize Half;
        public Vector2 From, Bend;
        public Node? Target;
        public Vector2 To;
        public float Wait, Age, Spin;
        public Action? Landed;
    }

    [NotCopied] readonly List<Bird> birds = [];
    [NotCopied] SKRect extent;
    [NotCopied] SKPaint? paint;

    /// <summary>Seconds of one flight.</summary>
    public float Time { get; set; } = .7f;

    /// <summary>Seconds between one and the next.</summary>
    public float Gap { get; set; } = .05f;

    /// <summary>How far they swing out at first.</summary>
    public Between Swing { get; set; } = (60, 160);
    public Between Spin { get; set; } = 0;

    /// <summary>Their longer side on the way.</summary>
    public float Size { get; set; } = 40;

    /// <summary>Their size on arrival, in proportion.</summary>
    public float Arrival { get; set; } = .7f;
    public Random Random { get; set; } = Random.Shared;

    /// <summary>Something is still on its way.</summary>
    public bool Alive => birds.Count > 0;

    /// <summary>From a place in world coordinates to the middle of a node, wherever it moves meanwhile.</summary>
    public void Send(Sprite sprite, Vector2 from, Node to, int count = 1, Action? landed = null)
        => Send(sprite, from, to, default, count, landed);

    public void Send(Sprite sprite, Vector2 from, Vector2 to, int count = 1, Action? landed = null)
        => Send(sprite, from, null, to, count, landed);

    void Send(Sprite sprite, Vector2 from, Node? target, Vector2 to, int count, Action? landed)
    {
        var half = Size / 2 / MathF.Max(sprite.Size.X, sprite.Size.Y);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(Random.NextSingle() * MathF.Tau);
            birds.Add(new Bird
            {
                Decal = Decal.Of(sprite), Half = new(sprite.Size.X * half, sprite.Size.Y * half), From = from, Target = target,
                To = target?.ToWorld(target.Rect.Center) ?? to, Bend = new Vector2(cos, sin) * Swing.Any(Random), Wait = i * Gap,
                Spin = Spin.Any(Random), Landed = landed
            });
        }
    }

    /// <summary>Brings everything to its end at once.</summary>
    public void Finish()
    {
        var all = birds.ToArray();
        birds.Clear();
        Measure();
        foreach (var b in all) b.Landed?.Invoke();
    }

    protected override bool PaintsShade => true;
    protected override SKRect Extent(SKSize size) => extent;

    // Whoever waits for a landing must not wait forever.
    protected override void OnDisable() => Finish();

    protected override void OnUpdate()
    {
        if (birds.Count == 0) return;
        var landed = (Action?)null;
        for (var i = 0; i < birds.Count; i++)
        {
            var b = birds[i];
            if (b.Target.Exists()) b.To = b.Target.ToWorld(b.Target.Rect.Center);
            if (b.Wait > 0) b.Wait -= Clock.RealDelta;
            else b.Age += Clock.RealDelta / Time;
            if (b.Age >= 1)
            {
                landed += b.Landed;
                birds.RemoveAt(i--);
            }
            else birds[i] = b;
        }
        Measure();
        landed?.Invoke();
    }

    /// <summary>Swings out, then makes for its target ever faster.</summary>
    SKPoint At(in Bird b)
    {
        var t = (float)Ease.InOutSine.At(b.Age);
        var aside = b.From + b.Bend * Node.WorldScale;
        var u = 1 - t;
        var p = u * u * u * b.From + 3 * u * u * t * aside + 3 * u * t * t * Vector2.Lerp(aside, b.To, .6f) + t * t * t * b.To;
        var local = Node.ToLocal(p);
        return new(local.X - Node.Rect.Left, Node.Rect.Top - local.Y);
    }

    void Measure()
    {
        extent = SKRect.Empty;
        for (var i = 0; i < birds.Count; i++)
        {
            var b = birds[i];
            var p = At(b);
            var reach = b.Half.Width + b.Half.Height;
            var box = new SKRect(p.X - reach, p.Y - reach, p.X + reach, p.Y + reach);
            extent = i == 0 ? box : SKRect.Union(extent, box);
        }
        Repaint();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        paint ??= new SKPaint();
        paint.Color = Shade;
        for (var i = 0; i < birds.Count; i++)
        {
            var b = birds[i];
            if (b.Wait > 0) continue;
            var p = At(b);
            canvas.Save();
            canvas.Translate(p.X, p.Y);
            if (b.Spin != 0) canvas.RotateDegrees(-b.Spin * b.Age * Time);
            // Pops up at the start.
            canvas.Scale(MathF.Min(1, .4f + b.Age * 5) * (1 + (Arrival - 1) * b.Age));
            b.Decal.Draw(canvas, new SKRect(-b.Half.Width, -b.Half.Height, b.Half.Width, b.Half.Height), paint);
            canvas.Restore();
        }
    }
}
