using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;
using GenericMessage = com.orbalt.client.nio.Message;
using static com.orbalt.common.nio.Protocol;

namespace Orb.Game.Tests.Client;

public class StateTests
{
    const int None = -1;

    public static TheoryData<int, Msg, int> Steps => new()
    {
        { STATE_FREE, new Msg(S_SNOOP_OK), STATE_SNOOPING },
        { STATE_FREE, new GenericMessage(S_JOIN_SUCCESSFUL, 7), STATE_GAME_ENTRANCE },
        { STATE_FREE, new SRestoreGame { whoMoveUID = 0 }, STATE_GAME_ROUND_START },
        { STATE_FREE, new SRestoreGame { whoMoveUID = 5 }, None },
        { STATE_FREE, new Msg(S_LOST_CONNECTION_TO_BANK), STATE_NO_BANK },
        { STATE_NO_BANK, new Msg(S_RESTORED_CONNECTION_TO_BANK), STATE_GAME_ROUND_END },
        { STATE_GAME_ROUND_START, new Msg(S_RESTORED_CONNECTION_TO_BANK), STATE_FREE },
        { STATE_GAME_QUEUE, new Msg(S_GAME_STARTED), STATE_GAME_ROUND_END },
        { STATE_GAME_QUEUE, new Msg(S_GAME_ABORTED), None },
        { STATE_GAME_QUEUE, new Msg(S_UNQUEUE), STATE_FREE },
        { STATE_GAME_ENTRANCE, new Msg(S_GAME_STARTED), STATE_GAME_ROUND_END },
        { STATE_GAME_ENTRANCE, new Msg(S_GAME_ABORTED), STATE_GAME_ROUND_END },
        { STATE_GAME_ROUND_START, new GenericMessage(S_YOU_MAKE_MOVE), STATE_GAME_YOU_MOVE },
        { STATE_GAME_ROUND_START, new Msg(S_OPP_MAKE_MOVE), None },
        { STATE_GAME_ROUND_END, new Msg(S_NEW_ROUND), STATE_GAME_ROUND_START },
        { STATE_GAME_ROUND_END, new Msg(S_GAME_FINISHED), STATE_FREE },
        { STATE_SNOOPING, new Msg(S_GAME_ABORTED), None },
        { STATE_SNOOPING, new Msg(S_JOIN_STOPPED), STATE_FREE },
        { STATE_LOADING, new Msg(S_RESET_STATE_TO_FREE), None },
    };

    [Theory, MemberData(nameof(Steps))]
    public void Messages_lead_from_state_to_state(int from, Msg message, int to)
    {
        using var stage = new ClientStage(from);
        var entered = None;
        stage.Service<ISignalSubscriber>().Subscribe<StateChangeSignal>(s => entered = s.StateId);
        stage.Process(message);
        Assert.Equal((to, to == None ? from : to), (entered, stage.Client.StateId));
    }

    [Theory]
    [InlineData(C_LEAVE_GAME, STATE_GAME_ENTRANCE, STATE_GAME_ROUND_START, STATE_GAME_ROUND_END, STATE_GAME_YOU_MOVE, STATE_SNOOPING)]
    [InlineData(C_SET_USER_VALUE, STATE_LOADING, STATE_RELOADING, STATE_FREE, STATE_GAME_QUEUE, STATE_GAME_ENTRANCE, STATE_GAME_ROUND_START,
        STATE_GAME_ROUND_END, STATE_GAME_YOU_MOVE, STATE_SNOOPING, STATE_NO_BANK)]
    [InlineData(C_GET_SUGGESTED_ROOM)]
    [InlineData(BingoProtocol.C_SCRATCH, STATE_GAME_YOU_MOVE)]
    [InlineData(C_REQ_BANK_BALANCE, STATE_LOADING, STATE_RELOADING, STATE_FREE, STATE_GAME_QUEUE, STATE_GAME_ENTRANCE,
        STATE_GAME_ROUND_START, STATE_GAME_ROUND_END, STATE_GAME_YOU_MOVE, STATE_SNOOPING)]
    public void A_message_to_the_server_leaves_only_where_it_belongs(short id, params int[] states)
    {
        using var stage = new ClientStage();
        int[] all =
        [
            STATE_LOADING, STATE_FREE, STATE_RELOADING, STATE_GAME_ENTRANCE, STATE_GAME_ROUND_START, STATE_GAME_ROUND_END,
            STATE_GAME_YOU_MOVE, STATE_SNOOPING, STATE_NO_BANK, STATE_GAME_QUEUE
        ];
        var sending = all.Where(state =>
        {
            stage.Client.SetState(state);
            _ = stage.Told;
            stage.Process(new Msg(id));
            return stage.Told.Contains(id);
        });
        Assert.Equal(states.Order(), sending.Order());
    }

    [Theory, InlineData(STATE_LOADING), InlineData(STATE_FREE)]
    public void Settings_come_in_batches_too(int state)
    {
        using var stage = new ClientStage(state);
        stage.Process(new SBatchMsg { parameters = { ["A"] = "1", ["B"] = "2" } });
        Assert.Equal(("1", "2"), (Env.GetString("A"), Env.GetString("B")));
    }

    [Fact]
    public void The_bank_is_asked_again_at_every_third_ping_for_a_while()
    {
        using var stage = new ClientStage(STATE_LOADING);
        var ping = new Msg(S_PING);
        stage.Process(ping, new Msg(S_WAITING_FOR_BANK_ANSWER), ping, ping, ping);
        Assert.Empty(stage.Told);
        stage.Process([.. Enumerable.Repeat(ping, 150)]);
        Assert.Equal(39, stage.Told.Length);
    }

    [Theory, InlineData(STATE_LOADING), InlineData(STATE_FREE)]
    public void A_message_that_is_not_sent_is_logged(int state)
    {
        using var stage = new ClientStage(state);
        using var log = new LogCapture();
        stage.Process(new Msg(C_GET_SUGGESTED_ROOM), new Msg(S_GAME_CREATED), new Msg(C_PONG));
        Assert.Contains("C_GET_SUGGESTED_ROOM was not sent", Assert.Single(log.Lines, l => l.Contains("not sent")));
    }

    [Fact]
    public void The_queue_survives_what_goes_wrong_and_stops_where_a_connection_ends()
    {
        using var stage = new ClientStage(STATE_LOADING);
        stage.Process(new SVersion { gameId = 3 }, new Msg(C_PONG), new Msg(ERR_APPLET_DESTROYED), new Msg(C_LOADED));
        Assert.Equal([C_PONG], stage.Told);
        stage.Client.Sleep(5000);
        stage.Client.Run();
        Assert.Empty(stage.Told);
        stage.Client.Resume();
        stage.Client.AddMsgFirst(new Msg(C_LOGOUT));
        stage.Client.Run();
        Assert.Equal([C_LOGOUT, C_LOADED], stage.Told);
    }

    [Fact]
    public void A_report_without_a_connection_holds_up_nobody()
    {
        using var stage = new ClientStage();
        stage.Process(new CBugReport(new byte[130000], 1, 1, 1, null), new Msg(C_PONG));
        Assert.Equal([C_BUG_REPORT, C_PONG], stage.Told);
    }
}
