using System.Diagnostics;
using System.Numerics;
using Orb.Engine;
using Orb.Game.Kit;

namespace Orb.Benchmarks;

/// <summary>A running round: six cards, a rolling ball, a chat of a hundred lines.</summary>
static class Round
{
    const double Frame = 1 / 60.0;

    static World Open(out Action<int> play)
    {
        var world = new World();
        Templates.Scan(typeof(Kit).Assembly);
        var canvas = new Node("Canvas");
        canvas.Add<CanvasRoot>();
        var page = Templates.Build("gallery/game")!;
        var cards = page.All<CardLook>(true);
        var ball = Kit.Ball(page.FindDeep("Balls")!, 61).Centred(322, 31, 50).Node;
        page.SetParent(canvas);
        canvas.SetParent(world.Root);
        for (var i = 0; i < 60; i++) world.Step(Frame);

        // The ball rolls on all the time; a number is daubed each third second.
        play = frame =>
        {
            ball.AnchoredPosition = new Vector2(322 + Math.Abs(frame % 20 - 10) * 5, ball.AnchoredPosition.Y);
            ball.Rotation = -frame * 11 % 360;
            if (frame % 180 == 0) cards[frame / 180 % cards.Count].Node.All<CellLook>()[frame / 180 % 25].Repaint();
            world.Step(Frame);
        };
        return world;
    }

    /// <summary>Milliseconds for each frame: the middle one of many, since other work on the machine must not count.</summary>
    public static double Measure(int frames, Action<int> play)
    {
        for (var i = 0; i < 120; i++) play(i);
        var times = new double[frames];
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            play(i);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[frames / 2];
    }

    public static double Busy()
    {
        using var world = Open(out var play);
        world.Renderer.Paints = false;
        return Measure(1200, play);
    }

    public static double Drawn()
    {
        using var world = Open(out var play);
        return Measure(900, play);
    }

    /// <summary>Everything drawn anew, as after a change of the window.</summary>
    public static double Whole()
    {
        using var world = Open(out var play);
        return Measure(120, i => { world.Renderer.Reset(); play(i); });
    }

    /// <summary>The lobby while nobody touches anything and the scenery rests.</summary>
    public static double Idle()
    {
        using var world = new World();
        Lively.On = false;
        var canvas = new Node("Canvas");
        canvas.Add<CanvasRoot>();
        Templates.Build("gallery/lobby")!.SetParent(canvas);
        canvas.SetParent(world.Root);
        for (var i = 0; i < 600; i++) world.Step(Frame);
        var idle = Measure(2000, _ => world.Step(Frame));
        Lively.On = true;
        return idle;
    }

    /// <summary>What a minute of frames leaves behind: kilobytes of objects, and megabytes of the whole process, pictures included.</summary>
    public static (double Objects, double Process) Growth => growth.Value;
    static readonly Lazy<(double, double)> growth = new(MeasureGrowth);

    static (double, double) MeasureGrowth()
    {
        using var world = Open(out var play);
        for (var i = 0; i < 600; i++) play(i);
        var (objects, process) = (GC.GetTotalMemory(true), Environment.WorkingSet);
        for (var i = 0; i < 3600; i++) play(i);
        process = Environment.WorkingSet - process;
        return (Math.Max(0, GC.GetTotalMemory(true) - objects) / 1024.0, Math.Max(0, process) / 1048576.0);
    }
}
