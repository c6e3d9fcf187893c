using System.Numerics;
using SkiaSharp;

namespace Orb.Tests.Kits;

/// <summary>A scene of one canvas, with a pointer.</summary>
sealed class Stage : IDisposable
{
    readonly Action<Exception, object?> former = World.Report;
    int frames;

    public Stage()
    {
        World.Report = (e, who) => throw new InvalidOperationException($"{who} failed.", e);
        World = new World();
        World.Renderer.Painters = 1; // other tests need the other cores
        Canvas = new Node("Canvas", World.Root);
        Canvas.Add<CanvasRoot>();
        World.Step(0);
    }

    public World World { get; }
    public Node Canvas { get; }

    /// <summary>For a test that looks at no picture in between: painting now and then shows what can't be painted.</summary>
    public bool PaintsSeldom { get; init; }

    public void Run(double seconds)
    {
        for (var t = 0.0; t < seconds; t += 1 / 60.0)
        {
            if (PaintsSeldom) World.Renderer.Paints = ++frames % 20 == 0;
            World.Step(1 / 60.0);
        }
    }

    public void Point(Node at)
    {
        World.Input.Move(at.WorldBounds.Center);
        Run(.05);
    }
    public void Press(Node at)
    {
        Point(at);
        World.Input.Down();
        Run(.1);
    }
    public void Release()
    {
        World.Input.Up();
        Run(.2);
    }
    public void Click(Node at)
    {
        Press(at);
        Release();
    }

    public SKBitmap Picture()
    {
        using var picture = World.Renderer.Snapshot();
        return SKBitmap.FromImage(picture);
    }

    public void Dispose()
    {
        World.Dispose();
        World.Report = former;
    }
}
