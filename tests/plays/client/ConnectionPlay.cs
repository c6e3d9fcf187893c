using Orb.Bingo.Common.DI;
using Orb.Bingo.Login;
using Orb.Bingo.Network;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Guest;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Trouble with the network, with the real client and the real server.</summary>
public class ConnectionPlay
{
    const string Restoring = "Restoring the connection…", Lost = "The connection is lost. Please check your network.";

    /// <summary>Seconds until the client gives a silent server up, from its next connection on.</summary>
    static void SetPatience(int seconds) => Env.Put("CONNECTION_PROBLEM_LEVEL_ZERO_SEC", seconds);

    /// <summary>What the server has of the only player.</summary>
    static object? Connection(Play play) => play.Server.Run(game => game.Players.Values.SingleOrDefault()?.Connection).Result;

    [Fact]
    public async Task A_lost_connection_comes_back_by_itself_and_nothing_is_lost()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.Server.Command("coins 1234");
        play.See("6,234");

        SetPatience(2);
        foreach (var trouble in new[] { "drop", "mute" })
        {
            var before = Connection(play);
            play.Server.Command(trouble);
            // So short a loss goes unnoticed.
            play.Until(() => Connection(play) is { } now && now != before, "a new connection");
        }
        play.Server.Command("coins 1000");
        play.See("7,234");
        await play.StopServer();
        play.See(Restoring);
        await play.StartServer();
        play.SeeNoMore(Restoring, 30);
        play.See("7,234");
        play.Until(() => play.Server.Run(game => game.Feature<ChatServer>().IsHere("Annabel")).Result, "the chat");
        Assert.True(BingoInstaller.Instance.Resolve<ContentPane>().IsLandingScreenVisible);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_garbled_list_of_rooms_keeps_nobody_out()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        foreach (var again in new[] { () => play.Restart(), () => { play.Server.Command("drop"); } })
        {
            var before = Connection(play);
            play.Server.Command($"garble {Protocol.S_UPDATE_ROOM_LIST}");
            again();
            SeeReturn(play, before);
            Assert.Equal(play.Server.Addresses.RoomPorts.Count, Service<IBingoRoomManager>().DataValues.Count);
        }
    }

    [Fact]
    public async Task Who_never_hears_that_he_is_in_is_not_left_waiting()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                foreach (var (level, seconds) in new[] { ("ZERO", "5"), ("ONE", "4"), ("TWO", "2") })
                    content.Parameters[$"CONNECTION_PROBLEM_LEVEL_{level}_SEC"] = seconds;
            },
        });
        play.Enter("Annabel");
        var before = Connection(play);
        play.Server.Command($"garble {Protocol.S_LOADED}");
        play.Server.Command("drop");
        SeeReturn(play, before);

        // The connection is also renewed for another player, who may be the same.
        before = Connection(play);
        play.Server.Command($"garble {Protocol.S_LOADED}");
        Service<IGuestEngine>().ReLogin("Annabel", Service<ILoginManager>().PasswordEncrypted, fullReboot: false);
        SeeReturn(play, before);
    }

    /// <summary>The player is back in the lobby, on a new connection.</summary>
    static void SeeReturn(Play play, object? before)
    {
        play.Until(() => Connection(play) is { } now && now != before && Env.GetClient()?.StateId == Protocol.STATE_FREE, "the lobby");
        play.SeeNoMore(Restoring);
        play.See("5,000");
    }

    [Theory]
    [InlineData("127.\u007f.1")]
    [InlineData(null)]
    public async Task Who_has_lost_the_address_of_his_room_comes_back_all_the_same(string? garbled)
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        SetPatience(3);
        await play.Server.Run(game =>
        {
            game.Players.Values.Single().Connection.Send(new SUpdateRoomList
            {
                full = garbled == null,
                address = garbled == null ? null : game.Rooms.ToDictionary(r => (short)r.Port, _ => (string?)garbled),
            });
            return true;
        });
        var rooms = Service<IBingoRoomManager>();
        play.Until(() => rooms.GetRoom(rooms.CurrentPort)?.Address == garbled, "the damaged list");
        var before = Connection(play);
        play.Server.Command("drop");
        play.Until(() => Connection(play) is { } now && now != before, "a new connection");
        play.SeeNoMore(Restoring);
        play.Server.Command("coins 1000");
        play.See("6,000");
    }

    [Fact]
    public async Task Each_message_is_done_with_before_the_next_is_touched()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        var order = new List<string>();
        // The client shell keeps what the handlers hear.
        Service<BingoNetClient>().Subscribe<SParam>(Protocol.S_PARAM, m => order.Add($"{m.value} after {Env.GetString("TURN", "0")}"));
        await play.Server.Run(game =>
        {
            var connection = game.Players.Values.Single().Connection;
            for (var i = 0; i < 30; i += 3)
            {
                connection.Send(Turn(i + 1));
                connection.Send(new SBatchMsg { msgs = [Turn(i + 2), Turn(i + 3)] });
            }
            connection.Send(new SBatchMsg { msgs = [new SShutdownIn { time = 5, comment = "Back soon." }] });
            return 0;
        });
        play.See("The room closes in five minutes. Back soon.");
        Assert.Equal(Enumerable.Range(1, 30).Select(i => $"{i} after {i - 1}"), order);
        Assert.Empty(play.Failures);

        static SParam Turn(int number) => new() { key = "TURN", value = number.ToString() };
    }

    [Fact]
    public async Task A_loss_on_the_last_steps_to_the_lobby_costs_no_more_than_time()
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        play.ChooseName("Annabel");
        play.Until(() => BingoInstaller.Instance.Resolve<ContentPane>().Initialized, "the screens");
        Assert.Equal(Protocol.STATE_LOADING, Env.GetClient().StateId);
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_FREE, "the lobby", 30);
        play.See("5,000");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_server_that_has_closed_since_last_time_holds_nobody_up()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        // This machine, as others call it.
        Preferences.Set("server", System.Net.Dns.GetHostName());
        Preferences.Set("port", 9);
        Preferences.Save();
        play.Restart();
        play.Until(() =>
        {
            Assert.False(play.Sees(Restoring));
            return Env.GetClient()?.StateId == Protocol.STATE_FREE;
        }, "the lobby");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Nobody_signs_in_at_a_strange_server_that_has_got_the_port()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        await using var strange = await LocalServer.StartAsync(ServerOptions.Beside(Path.Combine(play.Folder, "strange")));
        Preferences.Set("server", strange.Addresses.Host);
        Preferences.Set("port", strange.Addresses.RoomPorts[0]);
        Preferences.Save();
        play.Restart();
        play.See("5,000");
        Assert.Equal(play.Server.Addresses.Host, Env.GetString("GAME_SERVER"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(480)]
    public async Task After_the_machine_has_slept_the_player_is_back_in_the_lobby(int minutes)
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        var before = Connection(play);
        AppState.Slept(DateTime.UtcNow.AddMinutes(-minutes));
        play.Until(() => Connection(play) is { } now && now != before, "a new connection");
        play.Server.Command("coins 1000");
        play.See("6,000");
        Assert.True(BingoInstaller.Instance.Resolve<ContentPane>().IsLandingScreenVisible);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task When_it_takes_too_long_the_player_is_told_and_may_try_again()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        SetPatience(3);
        play.Server.Command("refuse");
        play.Server.Command("drop");
        play.See(Restoring);
        play.See(Lost);
        play.SeeNoMore(Restoring);
        play.Click("Try again");
        play.See(Restoring);
        play.SeeNoMore(Lost);
        play.See(Lost);
        play.Wait(1);
        Assert.True(play.Sees("Try again"));

        play.Server.Command("refuse off");
        play.SeeNoMore(Restoring, 30);
        play.Until(() => play.Server.Run(game => game.Players.Count).Result == 1, "the way back");
        Assert.True(BingoInstaller.Instance.Resolve<ContentPane>().IsLandingScreenVisible);
        Assert.Empty(play.Failures);
    }
}
