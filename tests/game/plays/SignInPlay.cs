using Orb.Bingo.Common.DI;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Driver;
using Orb.Game.Tests.Framework;

namespace Orb.Game.Tests.Plays;

/// <summary>The way into the game, with the real client and the real server.</summary>
public class SignInPlay
{
    static void WaitForLobby(Play play) => play.Until(() => Env.GetClient()?.StateId == Protocol.STATE_FREE, "the lobby");

    internal static void Enter(Play play, string name)
    {
        play.Click("Accept");
        play.Click("Play as a guest");
        play.Type(name);
        play.Click("Play now");
        WaitForLobby(play);
    }

    [Fact]
    public async Task A_new_player_is_in_and_next_time_without_a_question()
    {
        await using var play = await Play.Start();
        using (var log = new LogCapture())
        {
            Enter(play, "Annabel");
            var credential = BingoInstaller.Instance.Resolve<ILoginManager>().PasswordEncrypted;
            Assert.NotEmpty(credential);
            Assert.DoesNotContain(log.Lines, l => l.Contains(credential));
        }
        play.Restart();
        WaitForLobby(play);
        Assert.Equal("Annabel", BingoInstaller.Instance.Resolve<ICurrentUserManager>().Name);
        Assert.Empty(play.Failures);
    }
}
