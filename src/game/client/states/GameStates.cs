using Orb.Bingo.Client.Logger;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Javascript.Tracker.Web;
using Orb.Common.Chat;
using Orb.Common.Client.data.tracking;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client.state;

/// <summary>At a table, whatever happens there. The game screen hears most of a round by itself.</summary>
public class StateGameCommon(State? parent = null) : State(parent ?? new StateCommon())
{
    public override void processMessage(Msg m)
    {
        var client = Env.GetClient();
        switch (m.MessageId)
        {
            case Protocol.S_CONNECTION_PROBLEM: client.ShowConnectionProblemDialog((SConnectionProblem)m); break;
            case Protocol.S_GAME_ABORTED: client.SetState(Protocol.STATE_GAME_ROUND_END); break;
            case Protocol.S_VOTE_RESULT or Protocol.S_CREATOR or Protocol.S_TRANSFER_FAILED or Protocol.S_WINNINGS
                or BingoProtocol.S_COLLECTION_COMPLETED or BingoProtocol.C_REQ_CARD_INFO:
                break;
            case Protocol.S_KICK_VOTE: client.KickVote((SKickVote)m); break;
            case Protocol.S_RESUME_GAME: client.HideConnectionProblemDialog(); break;
            case Protocol.S_NOT_ENOUGH_PLAYMONEY:
                Shop.ShowShopOutOfMoney(null, null);
                Tracker.GlobalNoCreditsShown(0);
                break;
            case Protocol.S_CONNECTION_PROBLEM_NOTIFY or Protocol.S_LINKDEAD_NOTIFY or Protocol.S_RECONNECTED_NOTIFY:
                TellOfConnection((Msg.Str)m); break;
            case Protocol.C_LEAVE_GAME:
                client.DoContinue();
                Send(m);
                break;
            case Protocol.C_PUNISH or Protocol.C_BUY_PERKS or Protocol.C_KICK_VOTE or BingoProtocol.C_AUTOBUY
                or BingoProtocol.C_BINGO_BET_MAKE_BET:
                Send(m); break;
            case BingoProtocol.S_BINGO_COLOR: GameScreen.SetBingoColor(m is SBingoColor own ? own.color : ((Msg.ByteM)m).Value); break;
            case BingoProtocol.S_NEXT_ROUND_SB:
                Announce(Text(((Msg.Bool)m).Value ? "LB_ITS_SB_ROUND" : "LB_NEXT_ROUND_WILL_BE_SB_ROUND")); break;
            case BingoProtocol.S_CARDS_COLLECTED: Env.Put("CARDS_COLLECTED", ((Msg.Int)m).Value); break;
            case Client.StayInGame: client.DoContinue(); break;
            default: base.processMessage(m); break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        if (m.MessageId == Protocol.S_RESUME_GAME) Env.GetClient().HideConnectionProblemDialog();
        else base.processMessage(m);
    }

    internal static void Announce(string text) => Chats.SendAnnouncement(Chats.LobbyChannel, ChatAnnouncementType.GAME_EVENT, text);

    /// <summary>Another player's connection was lost, or is back.</summary>
    internal static void TellOfConnection(Msg.Str m)
    {
        var key = m.MessageId switch
        {
            Protocol.S_CONNECTION_PROBLEM_NOTIFY => "LB_CONNECTION_PROBLEM_NOTIFY",
            Protocol.S_LINKDEAD_NOTIFY => "LB_CONNECTION_PROBLEM_NOTIFY_2",
            _ => "LB_RECONNECTED_NOTIFY"
        };
        ChatHistory.AddInfoMessage(Chats.GameChannel, Text(key).Replace("<name>", m.Value));
    }
}

/// <summary>Has a seat and waits for the first round.</summary>
public class StateGameEntrance(State? parent = null) : State(parent ?? new StateGameCommon())
{
    static readonly HashSet<short> sent =
    [
        Protocol.C_SET_PARTNER, Protocol.C_START_GAME, Protocol.C_LEAVE_GAME, Protocol.C_WITHDRAW_JOIN_OFFER, Protocol.C_KICK_OUT,
        Protocol.C_PAY_TRANSACTION, Protocol.C_READY,
        Protocol.C_SWITCH_PLAYERS, Protocol.C_SWITCH_POS, Protocol.C_PERK_MASK,
    ];

    public override string ToString() => "Game: Entrance";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_GAME_STARTED:
                Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_END);
                if (Env.GetMyGame() != null) Tracker.StartRound();
                else OrbLog.LogWarning(OrbLogType.GamePlay, "My game is null");
                break;
            case Protocol.S_GAME_FINISHED: Env.GetClient().SetState(Protocol.STATE_FREE); break;
            case 907: break;
            default:
                if (sent.Contains(m.MessageId)) Send(m);
                else base.processMessage(m);
                break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        if (m.MessageId != Protocol.C_GAME_SETTINGS)
        {
            base.processMessage(m);
            return;
        }
        Env.Put("SESSION_LAST_GAME_SETTINGS", m._clone());
        Send(m);
    }
}

/// <summary>Waits in line for a seat.</summary>
public class StateGameQueue(State? parent = null) : State(parent ?? new StateCommon())
{
    public override string ToString() => "Game Queue";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_CONNECTION_PROBLEM: Env.GetClient().ShowConnectionProblemDialog((SConnectionProblem)m); break;
            case Protocol.S_GAME_STARTED:
                Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_END);
                Env.GetMyGame()?.SetStartTime();
                Tracker.StartRound();
                break;
            case Protocol.S_GAME_ABORTED or Protocol.S_GAME_FINISHED or Protocol.S_CREATOR or Protocol.S_GAME_IS_ABOUT_TO_START
                or Protocol.C_CREATE_GAME:
                break;
            case Protocol.S_UNQUEUE: Env.GetClient().SetState(Protocol.STATE_FREE); break;
            case Protocol.S_CONNECTION_PROBLEM_NOTIFY or Protocol.S_LINKDEAD_NOTIFY or Protocol.S_RECONNECTED_NOTIFY:
                StateGameCommon.TellOfConnection((Msg.Str)m); break;
            case Protocol.C_PAY_TRANSACTION or Protocol.C_READY or Protocol.C_UNQUEUE: Send(m); break;
            default: base.processMessage(m); break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_JOIN_SUCCESSFUL: Env.GetClient().JoinSuccessful(m); break;
            case Protocol.S_GAME_CREATED:
                Env.GetClient().SetGameID(m.getIntAt(0));
                if (Env.IsWebOrWindows || !Service<ChatConfig>().EnableGameChatHistory) Pane.ShowGameChat(true);
                break;
            default: base.processMessage(m); break;
        }
    }
}

/// <summary>Cards are being bought.</summary>
public class StateGameRoundStart(State? parent = null) : State(parent ?? new StateGameCommon())
{
    public override string ToString() => "Game: Round Start";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_OPP_MAKE_MOVE: Env.GetClient().SetState(Protocol.STATE_GAME_OPP_MOVE); break;
            case Protocol.S_YOU_MAKE_MOVE: Env.GetClient().SetState(Protocol.STATE_GAME_YOU_MOVE); break;
            case Protocol.C_WAIT or Protocol.C_CLAIM_WIN or BingoProtocol.C_ADD_MONEY_TO_GAME
                or BingoProtocol.C_BOTS_CMD_BUY_CARDS:
                Send(m); break;
            case BingoProtocol.S_NOT_ENOUGH_PLAYMONEY: Shop.ShowShopOutOfMoney(0, ((Msg.Int)m).Value); break;
            case BingoProtocol.C_SCRATCH: break;
            default: base.processMessage(m); break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_YOU_MAKE_MOVE: Env.GetClient().SetState(Protocol.STATE_GAME_YOU_MOVE); break;
            case Protocol.S_OPP_MAKE_MOVE: Env.GetClient().SetState(Protocol.STATE_GAME_OPP_MOVE); break;
            default: base.processMessage(m); break;
        }
    }
}

/// <summary>Between two rounds.</summary>
public class StateGameRoundEnd(State? parent = null) : State(parent ?? new StateGameCommon())
{
    public override string ToString() => "Game: Round End";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_GAME_FINISHED: Env.GetClient().GameFinished(); break;
            case Protocol.S_NEXT_ROUND: Env.GetClient().ResultScreenNextRoundDispatch((SNextRound)m); break;
            case Protocol.S_NEW_ROUND: BeginRound(); break;
            case Protocol.C_NEXT_ROUND: Send(m); break;
            case BingoProtocol.C_SCRATCH or BingoProtocol.C_REQ_CARD_INFO: break;
            default: base.processMessage(m); break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        if (m.MessageId == Protocol.S_NEW_ROUND) BeginRound();
        else base.processMessage(m);
    }

    static void BeginRound()
    {
        Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_START);
        var played = Service<ICurrentUserStatisticsManager>().StatisticsDictionary?.GetValueOrDefault(Protocol.STAT_PLAYED_ROUNDS);
        if (Env.GetBoolean("USER_CFG_FIRST_TIME_START_GAME", true) || int.TryParse(played, out var rounds) && rounds > 0) return;
        Env.SetUserValue("USER_CFG_FIRST_TIME_START_GAME", true);
        Service<IJavascriptTrackerManager>().TrackEvent("firstTimeStartGame");
    }
}

/// <summary>A round is played, by the player or by others.</summary>
public class BasicStateGameMove(State? parent = null) : State(parent ?? new StateGameCommon())
{
    public override void processMessage(Msg m)
    {
        if (!Move(m)) base.processMessage(m);
    }

    public override void processMessage(GenericMessage m)
    {
        if (!Move(m)) base.processMessage(m);
    }

    static bool Move(Msg m)
    {
        if (m.MessageId is not (Protocol.S_YOU_MAKE_MOVE or Protocol.S_OPP_MAKE_MOVE)) return false;
        Env.GetClient().SetState(m.MessageId == Protocol.S_YOU_MAKE_MOVE ? Protocol.STATE_GAME_YOU_MOVE : Protocol.STATE_GAME_OPP_MOVE);
        return true;
    }
}

/// <summary>Balls are drawn.</summary>
public sealed class StateGameYouMove() : State(new BasicStateGameMove())
{
    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case BingoProtocol.S_NOT_ENOUGH_PLAYMONEY: Shop.ShowShopOutOfMoney(0, ((Msg.Int)m).Value); break;
            case BingoProtocol.S_AUTOEND_NOTIFY:
                StateGameCommon.Announce(Text(((Msg.Bool)m).Value ? "LB_AUTOEND_BINGO" : "LB_AUTOEND_PATTERN_AND_BINGO")); break;
            case BingoProtocol.S_EXTRA_BINGO_ROUND:
                Round.SetTimer(((SExtraBingoRound)m).delay, true, false);
                GameScreen.ExtraBingoRound((SExtraBingoRound)m);
                break;
            case BingoProtocol.S_EXTRA_BINGO_ROUND_2: GameScreen.ShowGamePanel(); break;
            case BingoProtocol.S_DISCO: GameScreen.Disco(m); break;
            case BingoProtocol.S_BUY_CARD_FAILED:
                Notice.Open("LB_BUY_CARD_FAILED_TITLE", Text("LB_BUY_CARD_FAILED_CONTENT"), 320, Notice.Ok()); break;
            case BingoProtocol.C_SCRATCH or BingoProtocol.C_REQ_CARD_INFO or BingoProtocol.C_ADD_MONEY_TO_GAME
                or BingoProtocol.C_BOTS_CMD_BUY_CARDS:
                Send(m); break;
            default: base.processMessage(m); break;
        }
    }
}

/// <summary>Watches others play.</summary>
public class BasicStateSnooping(State? parent = null) : State(parent ?? new StateGameCommon())
{
    static readonly HashSet<short> ignored =
    [
        Protocol.S_GAME_ABORTED, Protocol.S_VOTE_RESULT, Protocol.S_MOVE, Protocol.S_OPP_MAKE_MOVE, Protocol.S_NEW_ROUND, Protocol.C_SNOOP,
        Client.StayInGame
    ];

    public override string ToString() => "Snooping";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_GAME_FINISHED or Protocol.S_JOIN_STOPPED: Env.GetClient().SetState(Protocol.STATE_FREE); break;
            case Protocol.S_NEXT_ROUND: Env.GetClient().ResultScreenNextRoundDispatch((SNextRound)m); break;
            case Protocol.S_ROUND_RESULT: Round.SetTimer(((SBingoRoundResult)m).nextRoundDelay, true, false); break;
            case Protocol.C_DESNOOP: Send(m); break;
            default:
                if (!ignored.Contains(m.MessageId)) base.processMessage(m);
                break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_MOVE or Protocol.S_OPP_MAKE_MOVE or Protocol.S_NEW_ROUND or Protocol.S_ROUND_RESULT: break;
            case Protocol.S_ROBOT_REPLACED: Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_END); break;
            case Protocol.C_STOP_JOIN: Send(m); break;
            default: base.processMessage(m); break;
        }
    }
}
