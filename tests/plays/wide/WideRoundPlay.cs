using Orb.Bingo.Game;
using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>The presentation for large screens.</summary>
public class WideRoundPlay
{
    static IGameManager Round => Service<IGameManager>();

    [Fact]
    public async Task A_round_by_pointer()
    {
        await using var play = await Play.Start(desktop: true, adjust: o => o with
        {
            Adjust = content =>
            {
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 300, result: 14);
            },
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.Wait(1);
        play.Save("/tmp/wide-lobby.png");
        Join(play, "Sandcastle");
        play.Wait(2);
        play.Save("/tmp/wide-game.png");
        Assert.Empty(play.Failures);
    }

    static void Join(Play play, string name)
    {
        var rooms = Service<IBingoRoomManager>();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
        play.Until(() => rooms.GetCurrentRoom().Name == name && play.Server.Command($"next {name}").Contains("Buying"), $"a sale in {name}");
        play.Server.Command("hold");
    }
}
