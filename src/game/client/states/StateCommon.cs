using System.Globalization;
using Orb.Bingo.Casino;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client.gui;
using Orb.Common.Client.nio.cmd;
using Orb.Common.Gacha;
using Orb.Common.GlobalEvent;
using Orb.Framework.Core.Network;
using static Orb.Common.Client.Features;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client.state;

/// <summary>What may come or go at any time once the game has loaded. It is the end of the chain.</summary>
public class StateCommon : State
{
    const short ChangeGame = 909;

    static readonly HashSet<short> sent =
    [
        Protocol.C_PONG, Protocol.C_STATISTICS, Protocol.C_PERSONAL_STATUS_MSG, Protocol.C_CLOSE_CONNECTION, Protocol.C_BUDDY_STATISTICS,
        Protocol.C_REQ_ACHIEVS, Protocol.C_CLAN_CREATE, Protocol.C_IS_PLAYER_ONLINE, Protocol.C_CASINO_START_GAME, Protocol.C_REQ_CHAT_KEY,
        Protocol.C_CHECK_NAME, Protocol.C_CLAIM_LEVEL_UP_GIFT, Protocol.C_SUSPEND_PLAYER, Protocol.C_RESUME_PLAYER, Protocol.C_PING,
        Protocol.C_CLAN_RENAME, Protocol.C_PUBLISH_BUTTON_PRESSED, Protocol.C_USER_SESSION_EVENT, Protocol.C_STOP_IGNORE_ALL,
        Protocol.C_REQ_BAN, Protocol.C_CLAN_SET_SETTINGS, Protocol.C_CLAN_JOIN, Protocol.C_REQ_JAVACONSOLE, Protocol.C_FB_SHARE,
        Protocol.C_CLAN_LEAVE, Protocol.C_CLAN_KICK, Protocol.C_FACEBOOK_LOGIN, Protocol.C_FACEBOOK_REGISTER,
        Protocol.C_REQUEST_CREDENTIALS, Protocol.C_GET_USER_DATA, Protocol.C_SET_USER_DATA, Protocol.C_REQ_BANK_BALANCE,
        Protocol.C_WHEEL_OF_FORTUNE_SPIN, Protocol.C_SET_USER_VALUE, Protocol.C_CLAN_SET_RANK, Protocol.C_GUEST_REGISTER,
        Protocol.C_CLAN_DISBAND, Protocol.C_CLAN_JOIN_APPROVAL, Protocol.C_SHOW_CHAT_SELECTOR, Protocol.C_INGAME_LOGIN,
        Protocol.C_SET_SHOWCASE, Protocol.C_BUY_MARKET_ITEM, Protocol.C_REQ_ABUSE_REPORT_INFO, Protocol.C_LOGOUT, Protocol.C_SHARE_PURCHASE,
        Protocol.C_REQ_SERVER_INFO, Protocol.C_CLAN_REQ_INFO, Protocol.C_CASINO_GAME_MSG, Protocol.C_CHANGE_NAME, Protocol.C_CREATE_GUEST,
        Protocol.C_REGISTER_FINISH, Protocol.C_FB_GIFT_REQUEST, Protocol.C_FB_ACCEPT_GIFT_REQUEST, Protocol.C_BUY_ENERGY,
        Protocol.C_BUY_GEMS, Protocol.C_BUY_TOKENS, Protocol.C_BUY_COLLECTABLE_COMPONENT, Protocol.C_BUY_GAME_ITEM,
        Protocol.C_CLAIM_COLLECTION, Protocol.C_MISSION_CLAIM_SURPRISE_POINTS, Protocol.C_ACTIVATE_GAME_ITEM, Protocol.C_APPLE_LOGIN,
        Protocol.C_SHARE_LEVEL_UP, Protocol.C_GET_PUSH_ACTIONS, Protocol.C_FACEBOOK_API_ERROR, Protocol.C_MOBILE_PAYMENT_DEBUG_DATA,
        Protocol.C_COMPRESSED_MSG, Protocol.C_SET_MAX_PLAYERS_IN_GAME, Protocol.C_HOME, Protocol.C_APPLINK_DATA,
        Protocol.C_STICKY_CHAT_ANNOUNCEMENT, Protocol.C_WHEEL_OF_FORTUNE_SPIN_FINISHED, Protocol.C_WHEEL_OF_FORTUNE_REQ_SETTINGS,
        Protocol.C_UPDATE_AWSMA_SESSION, Protocol.C_PAUSE_AWSMA_SESSION, Protocol.C_GACHA_UNLOCK_CHEST, Protocol.C_GACHA_FORCE_UNLOCK_CHEST,
        Protocol.C_GACHA_BUY_TIME_BOOSTER, Protocol.C_GACHA_OPEN_CHEST, Protocol.C_GACHA_BUY_COMPONENT, Protocol.C_GACHA_BUY_UPGRADE,
        Protocol.C_GACHA_UNLOCK_BONUS_CHEST, Protocol.C_GACHA_DISCARD_BONUS_CHEST, Protocol.C_MISSION_ADD_GLOBAL_EVENT_POINTS,
        Protocol.C_MISSION_CLAIM_REWARD, Protocol.C_GIFT_REQUEST, Protocol.C_GIFT_REQUEST_RESPONSE, BingoProtocol.C_REQ_STATS,
        BingoProtocol.C_CLAIM_COLLECTION_REWARD, BingoProtocol.C_SLOTS_MOVE_FINISHED, BingoProtocol.C_SLOTS_MOVE,
        BingoProtocol.C_BINGO_BET_SET_FIRST_BALL,
    ];

    public override void processMessage(Msg m)
    {
        var client = Env.GetClient();
        switch (m.MessageId)
        {
            case Protocol.S_PARAM when m is SParam param: TakeParam(param.key!, param.value); break;
            case Protocol.S_BATCH_MSG:
                foreach (var (key, value) in ((SBatchMsg)m).parameters) TakeParam(key, value);
                break;
            case Protocol.S_SHUTDOWN_IN: client.ShutdownMsg((SShutdownIn)m); break;
            case Protocol.S_BANNED_2 or Protocol.S_KICKED: SendAway(m); break;
            case Protocol.S_SILENCED_2: client.SetSilenced((SSilenced2)m); break;
            case Protocol.S_IS_PLAYER_ONLINE: TellWhetherOnline((SIsPlayerOnline)m); break;
            case Protocol.S_ACK_CHAT_KEY: Chats.SendChatKey(((Msg.Str)m).Value); break;
            case Protocol.S_LOGIN_FAILED: client.DoLoginFailed((SLoginFailed)m); break;
            case Protocol.S_ADD_GAME:
                Client.AddGame((SAddGame)m);
                TakeSeat(((SAddGame)m).gameId);
                break;
            case Protocol.S_REMOVE_GAME: RemoveGame(((Msg.Int)m).Value); break;
            case Protocol.S_ACK_BAN when m is AckBan { alreadyBanned: true } ban:
                Tell(Text("LB_UNABLE_TO_BAN_ALLREADY_BANNED").Replace("<name>", ban.userName)); break;
            case Protocol.S_UPDATE_GAME: Client.updateGame((SUpdateGame)m); break;
            case Protocol.S_PLAYER_BANNED: TellOfBan((SPlayerBanned)m); break;
            case Protocol.S_BINGO_ROOM_ROUND_TIME: Rooms.Update((SBingoRoomRoundTime)m); break;
            case Protocol.S_STOP_SILENCE: client.StopSilenced(((Msg.Int)m).Value); break;
            case Protocol.S_WARNED: CallPage($"game_error_warned_user({((Msg.Int)m).Value});"); break;
            case Protocol.S_PLZ_DIE: client.ForceDisconnect(m); break;
            case Protocol.S_RESET_STATE_TO_FREE or Protocol.S_RESTORED_CONNECTION_TO_BANK: client.SetState(Protocol.STATE_FREE); break;
            case Protocol.S_LOST_CONNECTION_TO_BANK: client.SetState(Protocol.STATE_NO_BANK); break;
            case Protocol.S_DATABASE_IS_UNAVAILABLE:
                Notice.Open("LB_DATABASE_IS_UNAVAILABLE_TITLE", Text("LB_DATABASE_IS_UNAVAILABLE_CONTENT"), 260,
                    Notice.Ok(() => client.AddMsg(Protocol.MC_LEAVE_GAME)));
                break;
            case Protocol.S_ACK_ABUSE_REPORT_INFO:
                CallPage($"reportUser(1, {Rooms.CurrentPort}, {((Msg.Int)m).Value}, 0, \"{Chats.GetGameChannel()}\")"); break;
            case Protocol.S_NOT_ENOUGH_PLAYMONEY or Protocol.S_TRANSFER_FAILED: Shop.ShowShopOutOfMoney(null, null); break;
            case Protocol.S_UPDATE_PLAYER_AVATAR when m is SUpdatePlayerAvatar avatar:
                client.updatePlayerAvatar(avatar.uid, avatar.avatarVersion); break;
            case Protocol.S_REQ_RECONNECT: client.ReqReconnect(); break;
            case Protocol.S_CASINO_GAME_MSG: Service<ICasinoManager>().ProcessMessage(((SCasinoGameMsg)m).msg); break;

            case Protocol.S_ADD_COLLECTABLE_COMPONENT: Env.GetCollections().addCollectableComponent(m); break;
            case Protocol.S_ADD_COLLECTION: Env.GetCollections().addCollection(((Msg.Int)m).Value); break;
            case Protocol.S_GACHA_BUY_UPGRADE: Env.GetCollections().buyGameItemUpgrade(m); break;
            case Protocol.S_UPDATE_GAME_ITEM: Env.GetCollections().updateGameItem(m); break;
            case Protocol.S_GACHA_NEW_CHEST: Service<GachaManager>().UpdateChestSlot((SGachaNewChest)m); break;
            case Protocol.S_GACHA_CHESTS: Service<GachaManager>().UpdateChestSlots((SGachaChests)m); break;
            case Protocol.S_GACHA_UNLOCK_CHEST: Service<GachaManager>().UnlockChest((SGachaUnlockChest)m); break;
            case Protocol.S_GACHA_OPEN_CHEST: Service<GachaManager>().OpenChest((SGachaOpenChest)m); break;
            case Protocol.S_GACHA_BUY_TIME_BOOSTER: Service<GachaManager>().BoughtTimeBooster((SGachaBuyTimeBooster)m); break;
            case Protocol.S_GACHA_CONSOLATION_CHEST_COUNTER:
                Service<GachaManager>().UpdateConsolationChestCounter(((Msg.ByteM)m).Value); break;

            case Protocol.C_BUG_REPORT: SendPart((CBugReport)m); break;
            case Protocol.C_CHANGE_ROOM: ChangeRoom(((Msg.Int)m).Value); break;
            case Protocol.C_CHANGE_GAME when m is CChangeGame change:
                CallPage(change.port < 1 ? $"gameJump({change.gameId})" : $"roomJump({change.port})"); break;
            case BingoProtocol.S_ACK_INFO: Tell(((Msg.Str)m).Value ?? ""); break;
            default:
                if (sent.Contains(m.MessageId)) Send(m);
                else Drop(m);
                break;
        }
    }

    public override void processMessage(GenericMessage m)
    {
        switch (m.MessageId)
        {
            case Protocol.S_IS_EXIST_PLAYER: Chats.AddKickInfoMessage(m.getStringAt(0) ?? "", m.getBooleanAt(1)); break;
            case Protocol.S_ADD_GAME:
                Client.AddGame(m);
                TakeSeat(m.getIntAt(0));
                break;
            case Protocol.S_SHOW_CHAT_SELECTOR: Pane.AdminChatManager?.InitChatSelector(m); break;
            case Protocol.C_IGNORE_GUESTS: Send(m); break;
            case ChangeGame: AskToChangeGame(m.getStringAt(0), m.getIntAt(1)); break;
            default: Drop(m); break;
        }
    }

    static void Tell(string line, string? player = null) => ChatHistory.AddInfoMessage(line, null, player);

    static void TakeParam(string key, string? value)
    {
        Env.Put(key, value);
        if (key == "ENABLE_GLOBAL_MISSION") Service<IGlobalEventManager>().OnChangeEventStatus?.Invoke();
        if (key == "USER_CFG_OPEN_LONG_GAMES") Env.GetClient().OnUpdateLongGamesParam();
    }

    static void TakeSeat(int gameId)
    {
        if (gameId == User.GameId) Env.GetClient().SetGameID(gameId);
    }

    static void RemoveGame(int gameId)
    {
        if (Env.GetGame(gameId) != null) Env.GetGamesList().remove(gameId);
        Env.GetClient().CloseOwnLongGame(gameId);
    }

    static void TellWhetherOnline(SIsPlayerOnline m)
    {
        if (!m.exist) Tell(UIUtils.insert(Text("LB_CHAT_NO_SUCH_PLAYER"), m.name), m.name);
        else if (!m.online) Tell(UIUtils.insert(Text("LB_CHAT_PLAYER_IS_OFFLINE"), m.name), m.name);
    }

    static void TellOfBan(SPlayerBanned m) =>
        ChatHistory.AddInfoMessage(Chats.LobbyChannel,
            UIUtils.insert(Text(m.ban ? "LB_PLAYER_BANNED" : "LB_PLAYER_SILENCED"), m.playerName, getBanPeriodDesc(m.duration), m.reason));

    /// <summary>How the operator calls a time of this many minutes.</summary>
    public static string getBanPeriodDesc(int period)
    {
        foreach (var entry in Env.GetString("BAN_DURATION").Split(','))
            if (entry.Split(':') is not [var name, var minutes, ..] || !int.TryParse(minutes, CultureInfo.InvariantCulture, out var number))
                OrbLog.LogError(OrbLogType.Client, "BAN_DURATION: \"{0}\" is no name with minutes", entry);
            else if (number == period) return name;
        return period * 60 + " sec";
    }

    /// <summary>Once the game has loaded: nothing can be shown before.</summary>
    internal static void SendAway(Msg m) => Env.GetClient().RunWhenStarted(() =>
    {
        if (m is Msg.Int ban) OnBanned(ban.Value);
        else OnKicked(((Msg.Str)m).Value);
    });

    static void OnBanned(int ban)
    {
        Chats.Disconnect(true);
        Client.LeaveDisconnected();
        Net.Disconnect(DisconnectReason.Regular);
        Sounds.MuteTopGroups(true);
        Windows.CloseWindows("PopUp");
        CallPage($"game_error_banned_user({ban});");
        Env.GetClient().RemoveGameContentPane();
        // Otherwise nothing would lead on from the loading window.
        Notice.Force("LB_ERROR_BANNED_USER_TITLE", Text("LB_ERROR_BANNED_USER"), Notice.Ok(() =>
        {
            Sounds.MuteTopGroups(false);
            Env.GetClient().ReturnToLoginScreen(false, false);
        }));
    }

    static void OnKicked(string? reason)
    {
        Chats.Disconnect(true);
        Notice.Open("LB_KICKED_TITLE", UIUtils.insert(Text("LB_KICKED"), reason), 220);
    }

    /// <summary>Each time it is sent, a report carries its next part. Without a connection none leaves, and the rest is given up.</summary>
    static void SendPart(CBugReport report)
    {
        var sent = report.pos;
        Send(report);
        if (!report.complete && report.pos > sent) Env.GetClient().AddMsg(report);
    }

    static void ChangeRoom(int port)
    {
        if (Rooms.GetRoom(port) is { } room) Env.GetClient().SwitchRoom(room, forceReconnect: false, fast: true);
        else CallPage($"roomJump({port})");
    }

    static void AskToChangeGame(string? name, int gameId)
    {
        var client = Env.GetClient();
        Notice.Open("LB_CHANGE_GAME_TITLE", UIUtils.insert(Text("LB_CHANGE_GAME_TEXT"), name), 220,
            Notice.Button("LB_OK", () => client.AddMsg(new CChangeGame(gameId, -1))),
            Notice.Button("LB_CANCEL", () => client.AddMsg(new Msg(Client.StayInGame)), ConfirmationButtonColor.Red));
    }
}
