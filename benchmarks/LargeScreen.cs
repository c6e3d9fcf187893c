using System.Diagnostics;
using System.Numerics;
using Orb.Engine;
using Orb.Game;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using Orb.Game.Kit.Recipes;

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

    /// <summary>The longest frame of a window's first second, when all its pictures are made.</summary>
    public static double Opening()
    {
        // The program has run for a while; only the pictures are new.
        Opening(new(1334, 750));
        return Opening(new(3840, 2160));
    }

    static double Opening(Vector2 screen)
    {
        using var world = Open();
        world.Screen = screen;
        var lobby = Showcase.Open(world, "Carousel/RoomListCarousel")!;
        // In the game windows open over the pier, which has long been painted.
        Kit.Scenery(lobby.Parent!, View.Lobby).Node.Index = lobby.Index;
        for (var i = 0; i < 60; i++)
        {
            world.Step(Frame);
            Thread.Sleep(8);
        }
        Showcase.Open(world, "Window/Roomlist");
        var longest = 0.0;
        for (var i = 0; i < 60; i++)
        {
            var start = Stopwatch.GetTimestamp();
            world.Step(Frame);
            var took = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            longest = Math.Max(longest, took);
            Thread.Sleep(Math.Max(0, 16 - (int)took));
        }
        return longest;
    }
}
