using Orb.Bingo.Filter;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Login;
using Orb.Bingo.Room;
using Orb.Common.Client;

namespace Orb.Game.Tests.Plays;

/// <summary>Whatever ends or changes a session, the player is led on: into the game again, or to the sign-in screen.</summary>
public class SessionPlay
{
    const string SignInScreen = "Play as a guest", Trouble = "Restoring the connection…";

    static void SeeSeat(Play play)
        => play.Until(() => Env.GetClient().StateId is >= Protocol.STATE_GAME_ENTRANCE and <= Protocol.STATE_GAME_YOU_MOVE, "a seat");

    static void TakeSeat(Play play)
    {
        Assert.True(Service<IBingoRoomsFilterManager>()
            .JoinRoom(null, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true));
        SeeSeat(play);
    }

    /// <summary>Closes a notice that leads to the sign-in screen, and plays on as somebody else.</summary>
    static void GoOnAs(Play play, string name)
    {
        play.Click("OK");
        play.See(SignInScreen);
        Assert.False(play.Sees(Trouble));
        play.ChooseName(name);
        play.SeeLobby();
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task Whoever_is_sent_away_can_sign_in_as_somebody_else(bool desktop)
    {
        await using var play = await Play.Start(desktop: desktop);
        play.Enter("Annabel");
        TakeSeat(play);
        Service<IMessageSyncSender>().Send(new SAddGameItemSync { ItemId = 999, UnlockTime = 1 });
        play.Server.Command("kick");
        play.See("You have left the game");
        GoOnAs(play, "Bob");
        // What Annabel owned is hers.
        Assert.Equal(-1, Env.GetCollections().getItemUnlockTime(999));

        play.Server.Command("banned");
        play.See("You are banned");
        GoOnAs(play, "Carl");

        play.Server.Command("ban 5 cheating");
        play.Server.Command("drop");
        play.See("You are banned");
        GoOnAs(play, "Dora");

        Service<ILoginManager>().Logout();
        play.Click("Yes");
        play.See(SignInScreen);
        play.ChooseName("Emil");
        play.SeeLobby();
        Env.GetClient().Reload();
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_LOADING, "the new start");
        play.SeeLobby();
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_loss_while_signing_out_is_over_at_the_sign_in_screen()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        Service<ILoginManager>().Logout();
        play.Click("Yes");
        await play.StopServer();
        play.See(Trouble);
        await play.StartServer();
        play.See(SignInScreen);
        play.SeeNoMore(Trouble, 10);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task No_refusal_is_a_dead_end()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        foreach (var (reason, notice) in new[]
            {
                (Protocol.LOGIN_FAILED_WORNG_APPLET, "That didn't work"), (Protocol.LOGIN_FAILED_ERROR_NO_BANKSERVER, "The bank is closed"),
                (Protocol.LOGIN_FAILED_NOT_A_VIP, null)
            })
        {
            play.Server.Command($"refuse-login {reason}");
            play.Restart();
            if (notice != null)
            {
                play.See(notice);
                play.Click("OK");
            }
            play.See(SignInScreen);
        }

        // The server names another room, while the game loads and later.
        play.Server.Command($"refuse-login {Protocol.LOGIN_FAILED_PLAY_ROOM_ACCESS_DENIED}");
        play.Restart();
        play.SeeLobby();
        play.Server.Command($"refuse-login {Protocol.LOGIN_FAILED_PLAY_ROOM_ACCESS_DENIED}");
        TakeSeat(play);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Servers_come_and_go_and_the_player_stays_in_the_game()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.SeeLobby();

        // Asked to connect again, the client takes its time.
        play.Server.Command("reconnect");
        play.Wait(59);
        play.Until(() => Env.GetClient().StateId != Protocol.STATE_FREE, "the reconnection");
        // Nobody who looks around in the lobby takes a seat by that.
        play.SeeLobby();
        Assert.DoesNotContain(await play.Server.Run(game => game.Players.Values.ToArray()), p => p.Joined);

        TakeSeat(play);
        play.Server.Command("shutdown 5 Back soon.");
        play.See("The room closes in five minutes. Back soon.");
        play.Click("OK");
        var port = Service<IBingoRoomManager>().CurrentPort;
        play.Server.Command("shutdown 0 Good night.");
        play.Click("OK");
        play.Until(() => Service<IBingoRoomManager>().CurrentPort != port, "another room");
        SeeSeat(play);

        // The new server is watched like the first.
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_RELOADING, "the loss to be noticed");
        SeeSeat(play);
        Assert.Empty(play.Failures);
    }
}
