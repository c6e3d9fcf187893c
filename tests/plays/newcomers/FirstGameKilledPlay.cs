using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Common.Client;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Programs end without a word in the middle of the first game. The server is one that runs alone.</summary>
public class FirstGameKilledPlay
{
    const string Welcome = "Ahoy! I'm your host. Let's play a first round together.",
        Tap = "This number is on your card. Press it!";

    static void Daub(Play play, string number)
    {
        play.See(Tap);
        var cell = Service<ICardsPanelManager>().Cards[0].Cells.First(c => c?.number == int.Parse(number))!;
        play.Click(cell.Views[ViewType.Regular].Node);
    }

    [Fact]
    public async Task A_server_that_is_killed_at_any_step_comes_back_to_the_same_game()
    {
        await using var play = await Play.Start();
        // The game goes on by itself when nobody does anything for a while, as while a busy machine starts a server.
        const string Setting = "\"TUTORIAL_THEME_BG\"";
        var patience = string.Concat(new[] { "BUYING", "DAUBING", "DIAGONAL", "BINGO" }
            .Select(step => $"\"TUTORIAL_{step}_TIMER_LIMIT_SEC\": \"3600\", "));
        using var server = new ServerProcess(Path.Combine(play.Folder, "alone"), "--content",
            ServerProcess.ContentWith("parameters.json", Setting, patience + Setting));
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
    [Fact]
    public async Task A_client_that_is_killed_begins_the_game_anew()
    {
        var root = Directory.CreateTempSubdirectory("orb-killed-").FullName;
        var options = ServerOptions.Beside(Path.Combine(root, "server")) with { Tutorials = true };
        await using (var server = await LocalServer.StartAsync(options))
        {
            var (before, after) = (Path.Combine(root, "before"), Path.Combine(root, "after"));
            await using (var play = await Play.Start(server, before))
            {
                play.Enter("Bertram");
                play.See(Welcome);
                play.Click("Buy1");
                Daub(play, "18");
                // What lies on the disk at this moment is all that is left of it.
                Assert.True(SpinWait.SpinUntil(() => Copies(before, after), 5000));
            }
            await using var next = await Play.Start(server, after);
            next.See(Welcome, 60);
            next.Click("Buy1");
            Daub(next, "18");
            Assert.Empty(next.Failures);
        }
        Directory.Delete(root, true);
    }

    /// <summary>False while the client is writing one of the files.</summary>
    static bool Copies(string from, string to)
    {
        try
        {
            foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
            {
                var copy = file.Replace(from, to);
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy, overwrite: true);
            }
            return true;
        }
        catch (IOException) { return false; }
    }
}
