using Orb.Bingo.Client.Logger;
using Orb.Bingo.RetentionCalendar;
using Orb.Common.AppleSignIn;
using Orb.Common.Gift.Notifications.Mobile;
using Orb.Common.Guest;
using Orb.Common.Guest.Registration;
using Orb.Common.Push;
using static Orb.Bingo.Analytics.UserSession.UserSessionTrackingConfig;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.nio.ingamecom;

// What the actions do, and who hears of a call that failed.
public partial class Ingamecom
{
    const string Hidden = "***", ServerError = "Internal server error";

    public void processAction(Action action)
    {
        if (action.type == ActionType.NULL)
        {
            OrbLog.LogWarning(OrbLogType.AGet, "{0} unknown action type | {1}", getName, action.name);
            return;
        }
        OrbLog.Log(OrbLogType.AGet, "Processing: {0}", action.type);
        var success = action.result == "1";
        var showError = action.showErrorMessage == 1;
        switch (action.type)
        {
            case ActionType.javascript:
                // Meant for a page that hosts the game; here there is none.
                if (action.javascriptCall == null) OrbLog.LogWarning(OrbLogType.AGet, "{0} param javascriptCall is missed!", getName);
                break;
            case ActionType.registerResult:
                AddMsg<GuestRegisterResultSync>(m =>
                {
                    if (success) (m.Success, m.EncryptedPassword, m.Retry) = (true, action.encryptedPassword, true);
                    else (m.Retry, m.ErrorMessage) = (action.retry == 1, action.errorMessage);
                });
                processAuthToken(action);
                break;
            case ActionType.loginResult:
                OrbLog.Log(OrbLogType.AGet, "ActionType.type - {0}, result - {1}, userName - {2} encryptedPassword - {3}, errorMsg - {4}",
                    action.type, action.result, action.name, Hidden, action.message);
                AddMsg<IngameLoginResultSync>(m
                    => (m.Success, m.EncryptedPassword, m.ErrorMsg) = (success, action.encryptedPassword, action.message));
                processAuthToken(action);
                break;
            case ActionType.gift:
                _giftManager.ParseIngameComResponse(action);
                break;
            case ActionType.ssoLoginResult:
                OrbLog.Log(OrbLogType.AGet, "ActionType.type - {0}, result - {1}, userName - {2} encryptedPassword - {3}, showError - {4}",
                    action.type, action.result, action.name, Hidden, action.showErrorMessage);
                AddMsg<SSOLoginResultSync>(m
                    => (m.NameAlreadyRegistered, m.UserName, m.EncryptedPassword, m.ShowError) =
                    (success, action.name, action.encryptedPassword, showError));
                processAuthToken(action);
                break;
            case ActionType.ssoRegisterResult:
                AddMsg<SSORegisterResultSync>(m
                    => (m.Success, m.UserName, m.EncryptedPassword, m.ShowError) =
                    (success, action.name, action.encryptedPassword, showError));
                processAuthToken(action);
                break;
            case ActionType.requestCredentialsResult:
                AddMsg<SCredentialRequestResultSync>(m => (m.Success, m.ShowError) = (success, showError));
                break;
            case ActionType.checkVersionResult:
                Env.GetClient().CheckVersionResult(action);
                break;
            case ActionType.createGuestResult:
                CreateGuestResult(success, action.name, action.encryptedPassword);
                break;
            case ActionType.getSuggestedRoomResult:
                getSuggestedRoomResult(success, action.machine, action.port);
                break;
            case ActionType.timedGiftTimer:
                SetGiftTimer(action);
                break;
            case ActionType.contextID:
                _loginManager.ContextId = action.value;
                break;
            case ActionType.calendargift:
                Service<IRetentionCalendarManager>().SendRequest();
                break;
            case ActionType.disregard:
                Service<IAppleSignInManager>().OnLoginFailed(action.errorMessage);
                break;
            default:
                OrbLog.LogWarning(OrbLogType.AGet, getName + " unprocessed action type - " + (int)action.type);
                break;
        }
    }

    /// <summary>The sign-in goes on by itself with the token.</summary>
    void processAuthToken(Action action)
    {
        if (action is { result: "1", authToken: { } token }) Env.GetClient().AuthToken(token);
    }

    static void CreateGuestResult(bool success, string? name, string? encryptedPassword)
        => Service<IGuestEngine>().CreateGuestResult(success, name, encryptedPassword);

    void getSuggestedRoomResult(bool success, string? machine, int port)
    {
        if (!success)
        {
            OrbLog.Log(LogType.RoomList, LogLevel.Info, "No suggested room received");
            Notice.Force("LB_ERROR_NO_SERVER_TITLE", Text("LB_ERROR_NO_SERVER"), Notice.Ok(AppState.Quit));
            return;
        }
        Env.Put(SESSION_SUGGESTED_ROOM_RECEIVED, true);
        if (Env.GetString("GAME_SERVER") != machine || Rooms.CurrentPort != port || string.IsNullOrEmpty(UserName.Name))
        {
            User.Id = -1;
            Env.GetClient().DoChangeRoom(port, machine, fullReboot: true);
        }
        else if (Env.GetClient().StateId == Protocol.STATE_LOADING && _loginManager.SessionLogouted) _loginManager.Login(reloading: false);
    }

    void SetGiftTimer(Action action)
    {
        var seconds = action.remainingTimeNextClaim;
        var type = Gift.Hourly.HourlyGift.TypeOf(action.giftType);
        _hourlyGiftManager.SetGiftTimer(seconds, type);
        OrbLog.Log(LogType.Client, "timedGiftTimer: remainingTimeNextClaim - {0}, {1}", seconds, type);
        var push = Service<OneSignalManager>();
        if (seconds < 1) push.CancelNotifications(ScheduledNotificationType.TIMED_GIFT_SCHEDULE_NOTIFICATION_ID);
        else push.ScheduleNotification(new TimedGiftPushNotification(seconds, _oneSignalConfig));
    }

    /// <summary>Asks the game server how many coins the player has.</summary>
    static void updateBalance() => Env.GetClient().AddMsg(new Msg(Protocol.C_REQ_BANK_BALANCE));

    /// <summary>Answers the request with a refusal.</summary>
    void errorOccured(Exception exception, short parentMsgId)
    {
        OrbLog.LogException(exception);
        switch (parentMsgId)
        {
            case Protocol.C_FACEBOOK_LOGIN or Protocol.C_APPLE_LOGIN: AddMsg<SSOLoginResultSync>(m => m.ShowError = true); break;
            case Protocol.C_FACEBOOK_REGISTER: AddMsg<SSORegisterResultSync>(m => m.ShowError = true); break;
            case Protocol.C_REQUEST_CREDENTIALS: AddMsg<SCredentialRequestResultSync>(m => m.ShowError = true); break;
            case Protocol.C_GUEST_REGISTER: AddMsg<GuestRegisterResultSync>(m => m.Retry = true); break;
            case Protocol.C_INGAME_LOGIN: AddMsg<IngameLoginResultSync>(m => (m.Retry, m.ErrorMsg) = (true, ServerError)); break;
            case Protocol.C_IOS_CHECK_VERSION: Env.GetClient().CheckVersionResult(new Action()); break;
            case Protocol.C_CREATE_GUEST: CreateGuestResult(false, "", ""); break;
            case Protocol.C_GET_SUGGESTED_ROOM: getSuggestedRoomResult(false, null, -1); break;
            case Protocol.C_APPLINK_DATA: _messageNotifySender.Send(_messageNotifySender.GetMessage<CAppLinkDataNotify>()); break;
        }
    }

    /// <summary>All actions of an answer are done.</summary>
    protected virtual void actionsProcessed()
    {
        if (Env.GetClient().StateId is not (Protocol.STATE_LOADING or Protocol.STATE_RELOADING)) _giftManager.ShowGiftsIfNeeded();
    }

    void AddMsg<T>(Action<T> fill) where T : IMessageSync
    {
        var message = _messageSender.GetMessage<T>();
        fill(message);
        _messageSender.Send(message);
    }
}
