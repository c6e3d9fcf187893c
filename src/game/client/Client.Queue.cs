using System.Text;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Logger;
using Orb.Common.Client.state;
using Orb.Framework.Core.Timers;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client;

// The one queue of messages from and to the server. It is emptied once each frame: each message goes to the present state.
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
        265, 264, 267, 107, 103, 215, 212, 214, 216, 234, 104, 161, 135, 110, 243, 274, 841, 105, 187, 162, 272, 273, 406, 432, 400, 430, 403, 401, 402, 407, 417, 439, 416, 412,
        419, 404, 425, 408, 409, 427, 415, 442, 443, 445, 448, 449, 450, 451, 453, 454, 455, 457, 202,
    ];

    /// <summary>Too long for the log, unless it traces everything.</summary>
    static readonly Dictionary<short, string> bulkyMessages = new()
    {
        [149] = "S_ADD_ACHIEVS", [173] = "S_ROUND_RESULT", [202] = "S_UPDATE_ROOM_LIST", [223] = "S_INGAMECOM_CALL", [231] = "S_SHOW_CHAT_SELECTOR", [253] = "S_MISSIONS",
    };

    /// <summary>For a message of the server, and for one to it: whether that is sent depends on the state when its turn comes. Any thread.</summary>
    public void AddMsg(Msg? msg)
    {
        if (msg != null) lock (queueMsg) queueMsg.AddLast(msg);
    }

    /// <summary>Before all that wait. Any thread.</summary>
    public void AddMsgFirst(Msg? msg)
    {
        if (msg != null) lock (queueMsg) queueMsg.AddFirst(msg);
    }

    public void ClearMessageQueue() { lock (queueMsg) queueMsg.Clear(); }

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
        if (Env.GetBoolean("DEBUG")) builder.Append(msgNames.GetValueOrDefault(m.MessageId)).Append(' ');
        builder.Append(m.ToLogText());
    }
}
