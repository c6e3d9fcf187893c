using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A gleam that runs over a thing a few times after it has appeared.</summary>
public sealed class ShineLook : Graphic
{
    const double Every = 3.2, Run = .8;
    const int Times = 3;
    const float Wide = 46, Slant = 70;
    double since;
    float place = -1;

    /// <summary>The outline of what gleams, if it isn't that of a button.</summary>
    public Func<SKPath>? Within { get; set; }

    protected override void OnEnable() => since = Clock.RealNow;

    protected override void OnUpdate()
    {
        var passed = Clock.RealNow - since;
        var next = Lively.On && passed < Every * Times && passed % Every < Run ? (float)(.5 - Math.Cos(passed % Every / Run * Math.PI) / 2) : -1;
        if (next == place) return;
        place = next;
        Repaint();
    }

    float Left(SKSize size) => -Wide - Slant + place * (size.Width + Wide + Slant * 2);

    protected override SKRect Extent(SKSize size)
        => place < 0 ? SKRect.Empty : new(Left(size), 0, Left(size) + Wide + Slant * 2, size.Height);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (place < 0) return;
        using var within = Within?.Invoke();
        if (within != null) canvas.ClipPath(within, antialias: true);
        else canvas.ClipRound(new(0, 0, size.Width, size.Height), Unit.RadiusM);
        canvas.Translate(Left(size), 0);
        canvas.Skew(-Slant / size.Height, 0);
        canvas.Translate(Slant, 0);
        using var light = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(Wide, 0),
                [SKColors.White.A(0), SKColors.White.A(.55f), SKColors.White.A(0)], SKShaderTileMode.Clamp)
        };
        canvas.DrawRect(0, 0, Wide, size.Height, light);
    }
}
