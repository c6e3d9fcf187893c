using Orb.Driver;
using Orb.Engine;

namespace Orb.Benchmarks;

/// <summary>Figures of the whole game while it is played.</summary>
static class Played
{
    public static T Measure<T>(Func<Play, T> measure, Action<Server.Content>? adjust = null) => Task.Run(async () =>
    {
        var console = Console.Out;
        try
        {
            Console.SetOut(TextWriter.Null);
            await using var game = await Play.Start(adjust: o => o with { Adjust = adjust });
            return measure(game);
        }
        finally
        {
            Console.SetOut(console);
            // The views of other figures stand alone.
            Container.Root = null!;
        }
    }).GetAwaiter().GetResult();
}
