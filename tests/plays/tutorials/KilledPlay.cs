using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Common.Client;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Programs end without a word in the middle of the first game. The server is one that runs alone.</summary>
public class KilledPlay
{
    const string Welcome = "Ahoy! I'm your host. Let's play a first round together.", Tap = "This number is on your card. Tap it!";

    static void Daub(Play play, string number)
    {
        play.See(Tap);
        play.Click(Service<ICardsPanelManager>().Cards[0].Cells.First(c => c?.number == int.Parse(number))!.Views[ViewType.Regular].Node);
    }

    [Fact]
    public async Task A_server_that_is_killed_at_any_step_comes_back_to_the_same_game()
    {
        await using var play = await Play.Start();
        using var server = new ServerProcess(Path.Combine(play.Folder, "alone"));
        var addresses = server.Start();
        play.Restart(o =>
        {
            ServerTrust.Local = addresses.ReadCertificate();
            return o with { RoomList = Task.FromResult(addresses.RoomList) };
        });
        play.Enter("Annabel");
        play.See(Welcome);
        KillServer();
        play.Click("Buy1");
        Daub(play, "18");
        KillServer();
        Daub(play, "47");
        play.See("A whole diagonal! That's a prize.");
        KillServer();
        Daub(play, "34");
        play.See("Well played!", 30);
        KillServer();
        play.Click("Continue");
        play.See("Welcome aboard!");
        play.See("4,250");
        play.Click("Thank you");
        play.SeeLobby();
        Assert.Empty(play.Failures);

        void KillServer()
        {
            server.Kill();
            play.Until(() => Env.GetClient().StateId == Protocol.STATE_RELOADING, "the loss");
            server.Start();
            play.Wait(9); // the client's pause between two attempts
            play.Until(() => Env.GetClient().StateId != Protocol.STATE_RELOADING, "the way back", 60);
        }
    }
}
