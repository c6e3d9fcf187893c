using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Whole rounds, by pointer.</summary>
public class RoundPlay
{
    static IGameManager Round => Service<IGameManager>();
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins();

    [Fact]
    public async Task Rounds_in_every_kind_of_room()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 100, result: 14);
                (content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"], content.Parameters["AUTO_SCRATCH_MIN_LEVEL"]) = ("1", "1");
            },
        });
        play.Enter("Marlene");
        foreach (var room in new[] { "Sandcastle", "Hammock Bay", "Speedboat", "Message in a Bottle", "Tea Garden" })
        {
            Join(play, room);
            play.Click("Buy2");
            play.Until(() => Round.BoughtCardsCount.Value == 2, $"two cards in {room}");
            play.Server.Command("hold off");
            play.Server.Command("next");
            play.Until(() => Round.Playing, $"the balls in {room}");
            play.Until(() => !Round.Playing || !Daub(play), $"the end of the round in {room}", patience: 90);
            play.See("You won");
            var coins = await play.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins));
            play.Until(() => Coins == coins, $"what was won in {room}");
            play.Click("Leave");
            play.SeeLobby();
        }
        Assert.Empty(play.Failures);
    }

    static void Join(Play play, string name)
    {
        var rooms = Service<IBingoRoomManager>();
        play.SeeLobby();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
        play.Until(() => rooms.GetCurrentRoom().Name == name && play.Server.Command($"next {name}").Contains("Buying"),
            $"a sale in {name}");
        play.Server.Command("hold");
    }

    /// <summary>Presses one drawn number. Always true.</summary>
    static bool Daub(Play play)
    {
        play.Server.Command("win Marlene");
        var waiting = Service<ICardsPanelManager>().GetBoughtCards().SelectMany(c => c.Cells).FirstOrDefault(c
            => c is { Daubed: false, number: > 0 } && Service<IBallsManager>().IsBallShown(c.number));
        if (waiting != null && Round.DaubingMode.Value == DaubingMode.Manual) play.Click(waiting.Views[ViewType.Regular].Node);
        return true;
    }
}
