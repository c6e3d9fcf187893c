using System.Diagnostics;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Framework.WindowSystem;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>
/// An evening of bingo, from room to room: nothing piles up, and no coin goes astray. ENDURE=60 lasts an hour and tells its figures.
/// </summary>
public class EndurancePlay
{
    static readonly string[] names = ["Sandcastle", "Hammock Bay", "Message in a Bottle", "Tea Garden"];

    [Fact]
    public async Task Round_after_round_nothing_piles_up()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Shorten(sale: 3, ball: 30, result: 1);
                (content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"], content.Parameters["AUTO_SCRATCH_MIN_LEVEL"]) = ("1", "1");
            },
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.Server.Command("coins 100000");
        var (rooms, round, windows) = (Service<IBingoRoomManager>(), Service<IGameManager>(), Service<IWindowManager>());
        var minutes = double.TryParse(Environment.GetEnvironmentVariable("ENDURE"), out var m) ? m : 0;
        var (watch, first) = (Stopwatch.StartNew(), 0);
        for (var evening = 0; evening < 2 || watch.Elapsed.TotalMinutes < minutes; evening++)
        {
            foreach (var name in minutes > 0 ? names : names[..2])
            {
                rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
                play.Until(() => rooms.GetCurrentRoom()?.Name == name && round.Playing, $"the balls in {name}", 60);
                play.Until(() => !round.Playing, $"the end in {name}", 60);
                play.AwaitSale();
                play.Until(() =>
                    {
                        // A new level is celebrated first.
                        if (windows.GetActiveWindow() is { } open) windows.Close(open.Controller);
                        return play.Controls().Any(c => c.Name == "Buy2");
                    }, $"a sale in {name}", 60);
                play.Click("Buy2");
                play.Until(() => round.BoughtCardsCount.Value == 2, $"two cards in {name}");
                play.Server.Command("hold off");
            }
            var nodes = Count(play.World.Root);
            if (evening == 0) first = nodes;
            Assert.InRange(nodes, 0, first * 1.2);
            var coins = await play.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins));
            play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() == coins, "the server's balance");
            if (minutes > 0)
                Console.WriteLine(
                    $"{watch.Elapsed:hh\\:mm\\:ss}: {Environment.WorkingSet >> 20} MB, {GC.GetTotalMemory(true) >> 20} MB of objects, {nodes} nodes, {coins / Ledger.Coin} coins");
        }
        Assert.Empty(play.Failures);
    }

    static int Count(Node node) => 1 + node.Children.Sum(Count);
}
