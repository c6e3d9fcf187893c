using System.Numerics;
using Orb.Engine;
using Orb.Game;
using Orb.Game.Kit.Gallery;

namespace Orb.Benchmarks;

/// <summary>What several threads paint on a 4K monitor.</summary>
static class LargeScreen
{
    const double Frame = 1 / 60.0;

    static World Open()
    {
        GameApp.FindViews();
        return new() { Screen = new(3840, 2160) };
    }

    /// <summary>A round drawn whole, as while a window moves over it.</summary>
    public static double Round()
    {
        using var world = Open();
        Showcase.Open(world, "gallery/game");
        return Benchmarks.Round.Measure(120, _ =>
        {
            world.Renderer.Reset();
            world.Step(Frame);
        });
    }

    /// <summary>A large window grows and fades over the lobby.</summary>
    public static double Window()
    {
        using var world = Open();
        var view = Showcase.Open(world, "Window/Roomlist")!;
        return Benchmarks.Round.Measure(240, i =>
        {
            view!.Scale = new(.86f + i % 16 * .008f);
            (view.Get<CanvasGroup>() ?? view.Add<CanvasGroup>()).Alpha = .5f + i % 16 * .03f;
            world.Step(Frame);
        });
    }
}
