using Orb.Bingo.BoardGame;
using Orb.Engine;
using static Orb.Driver.Services;

namespace Orb.Benchmarks;

/// <summary>A wheel of fortune that turns, and a throw on the board next to a running round.</summary>
static class Luck
{
    const int Times = 4;

    public static double Wheel() => Played.Measure(game =>
    {
        game.Enter("Annabel");
        game.SeeLobby();
        game.Server.Command($"spins Annabel classic {Times}");
        game.Click("Wheel");
        return Middle(() =>
        {
            game.Server.Command("wheel 3");
            game.Click("Spin");
        }, frames: 200, frame => game.World.Step(1 / 60.0), () =>
        {
            game.Click("Collect");
            game.SeeNoMore("You won");
        }, game.World);
    });

    public static double Throw() => Played.Measure(game =>
    {
        Round.TakeCards(game, 6);
        game.Server.Command($"power Annabel {Times * 100}");
        game.Click("dice");
        return Middle(() =>
            {
                game.Server.Command("dice 1 1");
                game.Click("Throw the dice");
            }, frames: 200, frame => Round.GoOn(game.World, frame),
            () => game.Until(() => Service<IBoardGameManager>().CanThrow, "the next throw"), game.World);
    }, content =>
    {
        content.Levels.BoardGame = 1;
        content.Bots.People.Clear();
    });

    /// <summary>Of the frames that follow a beginning, all but those of the first time, which makes the pictures.</summary>
    static double Middle(Action begin, int frames, Action<int> frame, Action end, World world)
    {
        var times = new List<double>();
        for (var time = 0; time < Times; time++)
        {
            begin();
            world.Renderer.Paints = true;
            for (var i = 0; i < frames; i++)
            {
                var taken = Round.Time(() => frame(i));
                if (time > 0) times.Add(taken);
            }
            end();
        }
        times.Sort();
        return times[times.Count / 2];
    }
}
