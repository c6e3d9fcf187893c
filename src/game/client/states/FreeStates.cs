using Orb.Bingo.Window.Waiting;
using Orb.Common.Client.gui;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client.state;

/// <summary>In the lobby, or in a room without a seat.</summary>
public class StateFree(State? parent = null) : State(parent ?? new StateCommon())
{
    const short AllowPostReloadingActions = 922;

    public override string ToString() => "Free";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_GAME_FINISHED or Protocol.S_UNQUEUE or Protocol.C_LEAVE_GAME or Protocol.C_WITHDRAW_JOIN_OFFER
                or Protocol.C_DESNOOP:
                break;
            case Protocol.S_SNOOP_OK: Enter(Protocol.STATE_SNOOPING); break;
            case Protocol.S_SNOOP_FAILED:
                Notice.Open("LB_SNOOP_FAILED_TITLE",
                    UIUtils.insert(Text("LB_SNOOP_FAILED_TEXT"), Text("LB_SNOOP_FAILED_REASON_" + ((Msg.Int)m).Value)), 200, Notice.Ok());
                Enter(Protocol.STATE_FREE);
                break;
            case Protocol.S_JOIN_SUCCESSFUL2: Windows.CloseWindows("System"); break;
            case Protocol.S_RESTORE_GAME: Restore(((SRestoreGame)m).whoMoveUID); break;
            case Protocol.C_SNOOP when Env.GetClient().IsReconnectRequested: Env.GetClient().Reconnect(m); break;
            case Protocol.C_SNOOP:
                Windows.ForceOpen<WindowWaitingController>();
                Send(m);
                break;
            case BingoProtocol.C_COLLECT_TUTORIAL_REWARD: Send(m); break;
            case AllowPostReloadingActions: Chats.SetPostReloadingActionsEnabled(true); break;
            default: base.processMessage(m); break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_NEXT_ROUND or Protocol.S_GAME_CREATED or Protocol.C_CREATE_GAME: break;
            case Protocol.S_SNOOP_OK: Enter(Protocol.STATE_SNOOPING); break;
            case Protocol.S_JOIN_SUCCESSFUL:
                Env.GetClient().SetState(Protocol.STATE_GAME_ENTRANCE);
                Env.GetClient().JoinSuccessful(m);
                Windows.CloseWindows("System");
                break;
            case Protocol.S_RESTORE_GAME: Restore(m.getIntAt(1)); break;
            case Protocol.C_REPLACE_ROBOT or Protocol.C_APPLINK_DATA: Send(m); break;
            default: base.processMessage(m); break;
        }
    }

    static void Enter(int state)
    {
        Env.GetClient().SetState(state);
        Windows.CloseWindows("System");
    }

    static void Restore(int whoMoveUID) =>
        Env.GetClient().SetState(User.IsCurrentPlayer(whoMoveUID) ? Protocol.STATE_GAME_YOU_MOVE :
            whoMoveUID < 1 ? Protocol.STATE_GAME_ROUND_START : Protocol.STATE_GAME_OPP_MOVE);
}

/// <summary>The server can't reach the bank: nobody can join, create, watch or leave a table.</summary>
public class StateNoBank(State? parent = null) : State(parent ?? new StateCommon())
{
    static readonly HashSet<short> dropped =
    [
        Protocol.S_GAME_FINISHED, Protocol.S_GUEST_REMINDER, Protocol.S_JOIN_FAILED, Protocol.S_NEXT_ROUND, Protocol.S_REPAY_TRANSACTION,
        Protocol.S_SNOOP_FAILED, Protocol.S_JOIN_SUCCESSFUL2,
        Protocol.S_GUEST_GAME_LIMIT, Protocol.C_LEAVE_GAME, Protocol.C_JOIN, Protocol.C_CREATE_GAME, Protocol.C_SNOOP, Protocol.C_DESNOOP,
        Protocol.C_REQ_BANK_BALANCE,
    ];

    static readonly HashSet<short> genericDropped =
        [Protocol.S_GAME_CREATED, Protocol.S_SNOOP_OK, Protocol.S_JOIN_SUCCESSFUL, Protocol.C_REPLACE_ROBOT, Protocol.C_CREATE_GAME];

    public override string ToString() => "NoBank";

    public override void processMessage(Msg m)
    {
        if (dropped.Contains(m.MessageId)) return;
        if (m.MessageId == Protocol.S_RESTORED_CONNECTION_TO_BANK) Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_END);
        else base.processMessage(m);
    }

    public override void processMessage(GenericMessage m)
    {
        if (!genericDropped.Contains(m.MessageId)) base.processMessage(m);
    }
}
