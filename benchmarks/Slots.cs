using System.Diagnostics;
using Orb.Bingo.Casino;
using Orb.Driver;
using static Orb.Driver.Services;

namespace Orb.Benchmarks;

/// <summary>Five reels spin.</summary>
static class Slots
{
    const int Spins = 6, Frames = 100;

    public static double Spinning() => Played.Measure(game =>
    {
        game.Enter("Annabel");
        game.Click("Casino");
        game.Click("Dice slots");
        game.Until(() => game.Sees("Confirm") || game.Sees("Spin"), "the machine");
        if (game.Sees("Confirm")) game.Click("Confirm");
        return Measure(game);
    });

    static double Measure(Play game)
    {
        var times = new List<double>();
        for (var spin = 0; spin <= Spins; spin++)
        {
            game.Until(() => Service<ICasinoManager>().CurrentGame is Orb.Bingo.Casino.Slots.Slots { SlotMachine.CurrentMove: null },
                "the reels to rest");
            game.Click("Spin");
            game.Until(() => Service<ICasinoManager>().CurrentGame is Orb.Bingo.Casino.Slots.Slots { SlotMachine.CurrentMove: not null },
                "the reels to spin");
            game.World.Renderer.Paints = true;
            for (var i = 0; i < Frames; i++)
            {
                var start = Stopwatch.GetTimestamp();
                game.World.Step(1 / 60.0);
                // The first spin makes the pictures.
                if (spin > 0) times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        times.Sort();
        return times[times.Count / 2];
    }
}
