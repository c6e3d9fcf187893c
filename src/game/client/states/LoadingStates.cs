using Orb.Bingo.Client.Logger;
using Orb.Common.Build;
using Orb.Common.Gacha;
using Orb.Common.Util;
using Orb.Framework.Login.PlatformClient.Messages.Notify;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client.state;

/// <summary>While the game loads. It has no parent: what it doesn't send is lost.</summary>
public class StateLoading : State
{
    const int PingsBetweenRetries = 3, LastRetry = 119;

    static readonly HashSet<short> sent =
    [
        Protocol.C_PONG, Protocol.C_LOGIN, Protocol.C_LOADED, Protocol.C_QUERY_PARAMS, Protocol.C_PING, Protocol.C_USER_SESSION_EVENT,
        Protocol.C_FACEBOOK_LOGIN,
        Protocol.C_FACEBOOK_REGISTER, Protocol.C_REQUEST_CREDENTIALS, Protocol.C_REQ_BANK_BALANCE, Protocol.C_SET_USER_VALUE,
        Protocol.C_GUEST_REGISTER, Protocol.C_INGAME_LOGIN,
        Protocol.C_LOGOUT, Protocol.C_FORCE_LOGOUT, Protocol.C_CREATE_GUEST, Protocol.C_APPLE_LOGIN, Protocol.C_GET_PUSH_ACTIONS,
        Protocol.C_APPLINK_DATA,
    ];

    /// <summary>Parts of sets of parameters that have not come whole yet.</summary>
    readonly Dictionary<(int, sbyte), List<SParams>> paramsData = [];
    int counter;

    protected bool waitingForBankAnswer;

    public override string ToString() => "Loading";

    public override void processMessage(GenericMessage m)
    {
        if (m.MessageId == Protocol.S_ADD_GAME) Client.AddGame(m);
        else Drop(m);
    }

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_LOGIN_OK: waitingForBankAnswer = false; break;
            case Protocol.S_VERSION: CheckVersion((SVersion)m); break;
            case Protocol.S_PARAM when m is SParam { key: { } key } param: Env.Put(key, param.value); break;
            case Protocol.S_PARAMS: Collect((SParams)m); break;
            case Protocol.S_SILENCED_2: Env.GetClient().SetSilenced((SSilenced2)m); break;
            case Protocol.S_BANNED_2 or Protocol.S_KICKED: StateCommon.SendAway(m); break;
            case Protocol.S_ACK_CHAT_KEY:
                Env.Put("SESSION_NEED_TO_ASK_CHAT_KEY", false);
                Chats.SendChatKey(((Msg.Str)m).Value);
                break;
            case Protocol.S_PING: RetryBankBalance(); break;
            case Protocol.S_LOGIN_FAILED:
                waitingForBankAnswer = false;
                Env.GetClient().DoLoginFailed((SLoginFailed)m);
                break;
            case Protocol.S_ADD_GAME: Client.AddGame((SAddGame)m); break;
            case Protocol.S_BINGO_ROOM_ROUND_TIME: Rooms.Update((SBingoRoomRoundTime)m); break;
            case Protocol.S_PLZ_DIE: Env.GetClient().ForceDisconnect(m); break;
            case Protocol.S_WAITING_FOR_BANK_ANSWER:
                waitingForBankAnswer = true;
                Env.GetClient().SetLoadingStatus(Text("LB_WAITING_FOR_THE_TRANSACTION_SERVER"));
                break;
            case Protocol.S_REQ_RECONNECT: Env.GetClient().ReqReconnect(); break;
            case Protocol.S_BATCH_MSG: TakeParams((SBatchMsg)m); break;
            case Protocol.S_GACHA_CHESTS: Service<GachaManager>().UpdateChestSlots((SGachaChests)m); break;
            case Protocol.S_GACHA_CONSOLATION_CHEST_COUNTER:
                Service<GachaManager>().UpdateConsolationChestCounter(((Msg.ByteM)m).Value); break;
            case Protocol.C_REQ_CHAT_KEY:
                Env.Put("SESSION_NEED_TO_ASK_CHAT_KEY", true);
                Send(m);
                break;
            case BingoProtocol.S_LOCK_CARDS or BingoProtocol.S_UNLOCK_CARDS: Env.GetClient().AddMsgAfterLoading(m); break;
            default:
                if (sent.Contains(m.MessageId)) Send(m);
                else Drop(m);
                break;
        }
    }

    static void CheckVersion(SVersion m)
    {
        OrbLog.Log(OrbLogType.Client, LogLevel.Info, "Version of the server {0}", m.version);
        OrbLog.Log(OrbLogType.Client, LogLevel.Info, "Version of the applet {0}", BuildConfig.ReleaseInfo);
        if (m.gameId == Protocol.GAME_ID_BINGO) return;
        OrbLog.LogError(OrbLogType.Client, "Wrong server!");
        throw new InvalidOperationException("wrong server");
    }

    void Collect(SParams m)
    {
        var set = (m.timestamp, m.format);
        if (!paramsData.TryGetValue(set, out var parts)) paramsData[set] = parts = [];
        parts.Add(m);
        if (!m.last) return;
        paramsData.Remove(set);
        Params.decode(parts);
    }

    /// <summary>The server's bank doesn't answer: it is asked again from time to time.</summary>
    void RetryBankBalance()
    {
        if (!waitingForBankAnswer) return;
        if (counter is >= 1 and <= LastRetry && counter % PingsBetweenRetries == 0)
        {
            OrbLog.Log(OrbLogType.Server, LogLevel.Info, "Could not retrieve balance from game server, retrying #{0}...",
                counter / PingsBetweenRetries);
            Env.GetClient().AddMsg(new Msg(Protocol.C_REQ_BANK_BALANCE));
        }
        counter++;
    }

    static void TakeParams(SBatchMsg m)
    {
        foreach (var (key, value) in m.parameters)
        {
            Env.Put(key, value);
            OrbLog.Log(OrbLogType.Server, LogLevel.Info, "{0} = {1}", key, Secrets.Hide(key, value));
        }
    }
}

/// <summary>On the way to another room, with the loading window.</summary>
public class StateReloading : StateLoading
{
    public override string ToString() => "Reloading";

    public override void processMessage(Msg m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_ACHIEVEMENT_INFO_PACK or Protocol.S_UPDATE_GAME or Protocol.S_COLLECTION_INFO_PACK: break;
            case Protocol.S_WAITING_FOR_BANK_ANSWER: waitingForBankAnswer = true; break;
            case Protocol.C_FB_SHARE: Env.GetClient().AddMsgAfterLoading(m); break;
            default: base.processMessage(m); break;
        }
    }
}

/// <summary>On the way to another room while the screens stay: settings and content are already there.</summary>
public class BasicStateFastReloading : StateReloading
{
    public override string ToString() => "FastReloading";

    public override void processMessage(Msg m)
    {
        if (m is not SLoginOK login)
        {
            base.processMessage(m);
            return;
        }
        var client = Env.GetClient();
        client.SetLoadingStatus("Creating application...");
        if (login.Version >= 1) Env.Put("SESSION_ROOM_LANGUAGE", login.lang);
        waitingForBankAnswer = false;
        client.SetThisGameID(login.gameId);
        Chats.Connect();
        Notifications.Send(Notifications.GetMessage<LoadedNotify>());
        client.SetLoadingStatus("Receiving room info...");
    }
}
