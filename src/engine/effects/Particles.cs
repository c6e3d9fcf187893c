using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// Throws small things from the pivot of its node, drawn at the node's place in the canvas order. Angles are degrees,
/// counter-clockwise from the right; distances are units.
/// </summary>
public sealed class Particles : Graphic
{
    struct Grain
    {
        public Vector2 Place, Speed;
        public float Age, Life, Size, Angle, Spin;
        public SKColor Colour;
        public ParticleShape Shape;
    }

    [NotCopied] Grain[] grains = [];
    [NotCopied] int count;
    [NotCopied] SKRect extent;
    [NotCopied] SKPaint? paint;
    [NotCopied] Vector2 origin;
    float owed;
    double left;

    public IReadOnlyList<ParticleShape> Shapes { get; set; } = [ParticleShapes.Disc];
    public IReadOnlyList<SKColor> Colours { get; set; } = [SKColors.White];

    /// <summary>How many a second, while it is <see cref="Emitting"/>.</summary>
    public float Rate { get; set; } = 20;
    public Between Lifetime { get; set; } = 1;

    /// <summary>Away from the pivot; negative: towards it.</summary>
    public Between Speed { get; set; } = 100;
    public Between Size { get; set; } = 8;
    public Between Spin { get; set; } = 0;

    /// <summary>The middle of the arc in which they leave.</summary>
    public float Direction { get; set; } = 90;
    public float Arc { get; set; } = 360;

    /// <summary>How far from the pivot they begin.</summary>
    public Between Radius { get; set; } = 0;

    /// <summary>They begin anywhere in a box of this size instead of one point.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Pulls down, in units for each second squared.</summary>
    public float Gravity { get; set; }

    /// <summary>How much of its speed the air takes in a second: 0 nothing, 2 most of it.</summary>
    public float Drag { get; set; }

    /// <summary>Turns over like paper, this many times a second.</summary>
    public float Flutter { get; set; }

    /// <summary>The size at the end of life, in proportion.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>The last part of life in which they fade.</summary>
    public float Fading { get; set; } = .3f;

    /// <summary>What was thrown stays behind when the node moves on.</summary>
    public bool Trailing { get; set; }
    public bool RealTime { get; set; }
    public Random Random { get; set; } = Random.Shared;

    public bool Emitting { get; private set; }
    public int Count => count;

    /// <summary>Something is still to be seen or to come.</summary>
    public bool Alive => Emitting || count > 0;

    /// <summary>Throws many at once.</summary>
    public void Burst(int number)
    {
        origin = Node.WorldPosition;
        for (var i = 0; i < number; i++) Throw(0);
        Measure();
    }

    /// <summary>Throws at its rate until it is stopped, or for some seconds.</summary>
    public void Play(double seconds = double.PositiveInfinity)
    {
        Emitting = true;
        left = seconds;
        owed = 0;
        origin = Node.WorldPosition;
    }

    /// <summary>No more come; those in the air live on.</summary>
    public void Stop() => Emitting = false;
    public void Clear()
    {
        count = 0;
        Emitting = false;
        Measure();
    }

    protected override bool PaintsShade => true;
    protected override SKRect Extent(SKSize size) => extent;
    protected override void OnDisable() => count = 0;

    protected override void OnUpdate() => Step(MathF.Min(RealTime ? Clock.RealDelta : Clock.Delta, .1f));

    void Step(float seconds)
    {
        if (!Alive) return;
        if (Trailing && origin != Node.WorldPosition)
        {
            var back = Node.ToLocal(origin) * new Vector2(1, -1);
            for (var i = 0; i < count; i++) grains[i].Place += back;
            origin = Node.WorldPosition;
        }
        var keep = MathF.Exp(-Drag * seconds);
        for (var i = 0; i < count; i++)
        {
            ref var g = ref grains[i];
            g.Age += seconds;
            if (g.Age >= g.Life)
            {
                g = grains[--count];
                i--;
                continue;
            }
            g.Speed = g.Speed * keep + new Vector2(0, Gravity * seconds);
            g.Place += g.Speed * seconds;
            g.Angle += g.Spin * seconds;
        }
        if (Emitting)
        {
            var span = (float)Math.Min(seconds, left);
            for (owed += span * Rate; owed > .999f; owed--) Throw(MathF.Max(owed - 1, 0) / Rate);
            Emitting = (left -= seconds) > 1e-4;
        }
        Measure();
    }

    void Throw(float age)
    {
        if (count == grains.Length) Array.Resize(ref grains, Math.Max(32, count * 2));
        var (sin, cos) = MathF.SinCos((Direction + (Random.NextSingle() - .5f) * Arc) * MathF.PI / 180);
        var way = new Vector2(cos, -sin);
        var speed = way * Speed.Any(Random);
        grains[count++] = new Grain
        {
            Place = way * Radius.Any(Random) + Area * new Vector2(Random.NextSingle() - .5f, Random.NextSingle() - .5f) + speed * age,
            Speed = speed,
            Age = age,
            Life = Lifetime.Any(Random),
            Size = Size.Any(Random),
            Angle = Spin == 0 ? 0 : Random.NextSingle() * 360,
            Spin = Spin.Any(Random),
            Colour = Colours[Random.Next(Colours.Count)],
            Shape = Shapes[Random.Next(Shapes.Count)]
        };
    }

    Vector2 Pivot => new(Node.Pivot.X * Node.Size.X, (1 - Node.Pivot.Y) * Node.Size.Y);

    /// <summary>Only where particles are is redrawn.</summary>
    void Measure()
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (var i = 0; i < count; i++)
        {
            var reach = new Vector2(grains[i].Size * MathF.Max(1, Growth));
            min = Vector2.Min(min, grains[i].Place - reach);
            max = Vector2.Max(max, grains[i].Place + reach);
        }
        var at = Pivot;
        extent = count == 0 ? SKRect.Empty : new SKRect(min.X + at.X, min.Y + at.Y, max.X + at.X, max.Y + at.Y);
        Repaint();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        paint ??= new SKPaint { IsAntialias = true };
        var at = Pivot;
        for (var i = 0; i < count; i++)
        {
            ref var g = ref grains[i];
            var part = g.Age / g.Life;
            var alpha = Fading <= 0 ? 1 : Math.Clamp((1 - part) / Fading, 0, 1);
            var scale = g.Size * (1 + (Growth - 1) * part);
            var turn = Flutter == 0 ? 1 : MathF.Cos((g.Age + g.Life) * Flutter * MathF.Tau);
            // The back of the paper lies in the shade.
            var light = turn < 0 ? .82f : 1;
            paint.Color = new SKColor((byte)(g.Colour.Red * light), (byte)(g.Colour.Green * light), (byte)(g.Colour.Blue * light),
                (byte)(g.Colour.Alpha * alpha * Shade.Alpha / 255));
            canvas.Save();
            canvas.Translate(at.X + g.Place.X, at.Y + g.Place.Y);
            canvas.RotateDegrees(-g.Angle);
            canvas.Scale(scale, scale * MathF.Max(MathF.Abs(turn), .08f));
            g.Shape(canvas, paint);
            canvas.Restore();
        }
    }
}
