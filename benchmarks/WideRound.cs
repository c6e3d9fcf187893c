using com.orbalt.common.nio;
using Orb.Bingo.BuyCards;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Driver;
using Orb.Engine;
using static Orb.Driver.Services;

namespace Orb.Benchmarks;

/// <summary>The presentation for large screens, with as many cards as it shows at once.</summary>
static class WideRound
{
    const double Frame = 1 / 60.0;
    const int Cards = 15;

    public static (double Busiest, double Objects) Of => all.Value;
    static readonly Lazy<(double, double)> all = new(() => Task.Run(Run).GetAwaiter().GetResult());

    static async Task<(double, double)> Run()
    {
        var console = Console.Out;
        try
        {
            Console.SetOut(TextWriter.Null);
            await using var game = await Play.Start(desktop: true, adjust: o => o with
            {
                Adjust = content =>
                {
                    content.Bots.People.Clear();
                    content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"] = content.Parameters["AUTO_SCRATCH_MIN_LEVEL"] = "1";
                    var rules = content.Rules.RuleSets;
                    for (var i = 0; i < rules.Count; i++) rules[i] = rules[i] with { MaxCards = Cards, ExtraCards = true };
                },
            });
            game.World.Screen = new(1600, 900);
            TakeCards(game);
            var world = game.World;
            world.Renderer.Paints = true;
            Round.Measure(120, GoOn);
            var busiest = Round.Celebrate(world);
            return (busiest, Round.Leave(GoOn).Objects);

            void GoOn(int frame)
            {
                if (frame % 55 == 0) Round.Tell(new SBallSync { Ball = (sbyte)(frame / 55 % 75 + 1), Total = 1 });
                world.Step(Frame);
            }
        }
        finally
        {
            Console.SetOut(console);
            // The views of other figures stand alone.
            Container.Root = null!;
        }
    }

    static void TakeCards(Play game)
    {
        game.Enter("Annabel");
        game.Server.Command("coins Annabel 100000");
        game.SeeLobby();
        var rooms = Service<IBingoRoomManager>();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == "Deckchair"), hideGlassPane: true);
        game.Until(() => Service<ContentPane>().IsScreenGameVisible && rooms.GetCurrentRoom().Name == "Deckchair", "the room");
        // Seen from the player's side: the server may not have seated him yet.
        while (Env.GetClient().StateId != Protocol.STATE_GAME_ROUND_START)
        {
            game.Server.Command("next");
            game.Wait(.2);
        }
        game.Server.Command("hold");
        Service<IBuyCardsManager>().BuyCards(Cards);
        game.Click("Accept");
        game.Until(() => Service<IGameManager>().BoughtCardsCount.Value == Cards, "the cards");
        game.Server.Command("next");
        game.Until(() => Service<IGameManager>().Playing, "the balls");
        game.Wait(3);
    }
}
