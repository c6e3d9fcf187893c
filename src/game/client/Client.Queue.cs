using System.Text;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Logger;
using Orb.Common.Client.state;
using Orb.Framework.Core.Timers;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client;

// The one queue of messages from and to the server. It is emptied after each arrival and once each frame: each message goes to the
// present state.
public sealed partial class Client
{
    readonly LinkedList<Msg> queueMsg = [];
    readonly List<Msg> _msgsToSendAfterLoading = [];
    readonly StringBuilder logBuilder = new(256);
    SIngameComCallSync? _savedIngameComCallMsg;
    ITimer? _sleepTimer;
    State? state;

    /// <summary>Typed handlers log these.</summary>
    static readonly HashSet<short> syncedMessages =
    [
        Protocol.S_LOGIN_OK, Protocol.S_LOADED, Protocol.S_VERSION, Protocol.S_END_PARAMS, Protocol.S_LPS_DATA,
        Protocol.S_LEVEL_UP_GIFT_CLAIMED, Protocol.S_ADD_PLAYER, Protocol.S_TUTORIALS,
        Protocol.S_PERSONAL_ROUND_RESULT, Protocol.S_UPDATE_ROOM_LIST, Protocol.S_UPDATE_PLAYER_STATUS, Protocol.S_UPDATE_PLAYER_STATUS_MSG,
        Protocol.S_UPDATE_PLAYER_GAME,
        Protocol.S_UPDATE_PLAYER_VIP_STATUS, Protocol.S_UPDATE_PLAYERS, Protocol.S_CALL_JS, Protocol.S_COLLECTION_INFO_PACK,
        Protocol.S_INVENTORY, Protocol.S_ADD_GAME_ITEM,
        Protocol.S_VOUCHERS, Protocol.S_UPDATE_VOUCHERS, Protocol.S_PLAYER_LIST, Protocol.S_MISSION_EVOLVING_ROAD_CFG,
        BingoProtocol.S_JOIN_SUCCESSFUL, BingoProtocol.S_SHOPPING,
        BingoProtocol.S_SHOPPING_WILL_START_IN, BingoProtocol.S_SET_CARD, BingoProtocol.S_POT_BALANCE, BingoProtocol.S_BALL,
        BingoProtocol.S_UPDATE_CARD, BingoProtocol.S_START_SHOPPING,
        BingoProtocol.S_STOP_SHOPPING, BingoProtocol.S_HIGHLIGHT_PATTERN, BingoProtocol.S_WAIT_FOR_SUPERBINGO_ROUND, BingoProtocol.S_WINST,
        BingoProtocol.S_WAIT_FOR_PLAYERS,
        BingoProtocol.S_LOTTERY_CARD, BingoProtocol.S_LOCK_CARD, BingoProtocol.S_WAITING_FOR_ROOMS, BingoProtocol.S_ROUND_CONFIG,
        BingoProtocol.S_BALLS, BingoProtocol.S_WINNERS,
        BingoProtocol.S_SLOTS_SETTINGS, BingoProtocol.S_SLOTS_CONFIG, BingoProtocol.S_SLOTS_MOVE,
        BingoProtocol.S_BINGO_BET_BETTING_DISABLED, BingoProtocol.S_BINGO_BET_NEED_TO_BUY_CARD,
        BingoProtocol.S_BINGO_BET_UNKNOWN_BET_TYPE, BingoProtocol.S_BINGO_BET_ALREADY_BETTED, BingoProtocol.S_BINGO_BET_WRONG_BET,
        BingoProtocol.S_BINGO_BET_NOT_ENOUGH_MONEY,
        BingoProtocol.S_BINGO_BET_BETTING_CLOSED, BingoProtocol.S_RULE_SETS,
    ];

    /// <summary>Too long for the log, unless it traces everything.</summary>
    static readonly Dictionary<short, string> bulkyMessages = new()
    {
        [149] = "S_ADD_ACHIEVS", [173] = "S_ROUND_RESULT", [202] = "S_UPDATE_ROOM_LIST", [223] = "S_INGAMECOM_CALL",
        [231] = "S_SHOW_CHAT_SELECTOR", [253] = "S_MISSIONS",
    };

    /// <summary>
    /// For a message of the server, and for one to it: whether that is sent depends on the state when its turn comes. Any thread.
    /// </summary>
    public void AddMsg(Msg? msg)
    {
        if (msg != null)
            lock (queueMsg)
                queueMsg.AddLast(msg);
    }

    /// <summary>Before all that wait. Any thread.</summary>
    public void AddMsgFirst(Msg? msg)
    {
        if (msg != null)
            lock (queueMsg)
                queueMsg.AddFirst(msg);
    }

    public void ClearMessageQueue()
    {
        lock (queueMsg) queueMsg.Clear();
    }

    /// <summary>Holds a message back until the game has loaded.</summary>
    public void AddMsgAfterLoading(Msg? m)
    {
        if (m != null) _msgsToSendAfterLoading.Add(m);
    }

    public void AddMsgsAfterLoading()
    {
        foreach (var m in _msgsToSendAfterLoading) AddMsg(m);
        _msgsToSendAfterLoading.Clear();
        if (_savedIngameComCallMsg is not { } call) return;
        _savedIngameComCallMsg = null;
        DoIngameComCall(call);
    }

    public void Update() => Run();

    public void Run()
    {
        // Connected, but not yet ready for what the server says.
        while (state != null && !IsSleeping() && Take(out var rest) is { } msg)
        {
            ProcessMessage(msg, rest);
            if (msg.MessageId is Protocol.ERR_APPLET_DESTROYED or Protocol.C_QUIT) return;
        }
    }

    Msg? Take(out int rest)
    {
        lock (queueMsg)
        {
            var msg = queueMsg.First?.Value;
            if (msg != null) queueMsg.RemoveFirst();
            rest = queueMsg.Count;
            return msg;
        }
    }

    public void ProcessMessage(Msg msg, int queueSize)
    {
        var start = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        try
        {
            if (msg is GenericMessage m) state!.processMessage(m);
            else state!.processMessage(msg);
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            OrbLog.LogError(OrbLogType.Client, [nameof(LogLevel.Info), GetDebugMessage(logBuilder.Clear(), msg, queueSize, start, e)]);
        }
        LogMessage(msg, queueSize);
    }

    // ---- pauses

    /// <summary>Leaves the messages waiting for some whole seconds.</summary>
    public void Sleep(int millis)
    {
        Resume();
        _sleepTimer = _timerPool.Get();
        _sleepTimer.StartTimer(Epoch.Current + millis / 1000, FinishSleepingTimer);
    }

    public void Suspend() => Sleep(999999);

    public void Resume()
    {
        if (IsSleeping()) FinishSleepingTimer();
    }

    public bool IsSleeping() => _sleepTimer is { TimeLeft: > 0 };

    void FinishSleepingTimer()
    {
        if (_sleepTimer is { } timer) _timerPool.Put(timer);
        _sleepTimer = null;
    }

    // ---- log

    string GetDebugMessage(StringBuilder buff, Msg msg, int queueSize, long processingStartTime, Exception? e)
    {
        Number((int)(Clock.Frame % 10000), 4);
        Number(queueSize, 3);
        Number((int)(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() - processingStartTime), 4);
        if (e != null) buff.Append("[Exception] ").Append(e.GetType().Name).Append(": ").Append(e.StackTrace);
        PrintMessage(buff, msg);
        return buff.Append(" in '").Append(state).Append('\'').ToString();

        void Number(int number, int length)
        {
            buff.Append('[');
            Utilities.addLeadingZeros(buff, number, length);
            buff.Append("] ");
        }
    }

    void LogMessage(Msg m, int queueSize)
    {
        if (syncedMessages.Contains(m.MessageId) || !OrbLog.IsLogIncluded(OrbLogType.Client, LogLevel.Info)) return;
        if (bulkyMessages.TryGetValue(m.MessageId, out var name) && Service<ILoggerManager>().CurrentMinLogLevel > LogLevel.Trace)
        {
            OrbLog.Log(OrbLogType.Client, LogLevel.Info, "{0}, id = {1}, state = {2}", name, m.MessageId, state);
            return;
        }
        logBuilder.Clear().Append('[');
        Utilities.addLeadingZeros(logBuilder, queueSize, 3);
        PrintMessage(logBuilder.Append("] "), m);
        OrbLog.Log(OrbLogType.Client, LogLevel.Info, logBuilder.Append(" in '").Append(state).Append('\'').ToString());
    }

    static void PrintMessage(StringBuilder builder, Msg m)
    {
        if (Env.GetBoolean("DEBUG")) builder.Append(NameOf(m.MessageId)).Append(' ');
        builder.Append(m.ToLogText());
    }
}
