using System.Collections;
using Orb.Bingo.HTML;
using Orb.Bingo.Network;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client.gui;
using Orb.Common.CurrentUser;
using Orb.Common.Facebook;
using Orb.Framework.Clearable.Signals;
using Orb.Framework.Core.Network;
using Orb.Framework.Core.Url;
using Orb.Framework.Helpshift;
using Orb.Game;
using static Orb.Bingo.Analytics.UserSession.UserSessionTrackingConfig;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// Connections that the client did not choose to end, and the way back to the sign-in screen.
public sealed partial class Client
{
    const double LogoutPatience = 4.3;

    /// <summary>Minutes until the server goes down, as it said last.</summary>
    int shutdownIn = 60;
    bool hasLoggedOut;

    static bool IsSeamless => Service<NetworkConfig>().EnableSeamlessPlayIngameReconnect;

    /// <summary>The server sends the player away, perhaps for good.</summary>
    public void ForceDisconnect(Msg msg)
    {
        var kill = msg is Msg.Bool { Value: true };
        ConnectionMonitor.SessionsIsDisconnectedByServerRequestKill = kill;
        LeaveDisconnected();
        Chats.Disconnect(true);
        if (IsSeamless && !kill) Windows.ForceOpen<WindowForceLogoutController>();
        else
        {
            Net.Disconnect(DisconnectReason.Regular);
            Notice.Force("LB_DISCONNECTED_BY_SERVER_TITLE", Text("LB_DISCONNECTED_BY_SERVER"),
                Notice.Ok(() => ReturnToLoginScreen(false, false)));
        }
        OnForceDisconnect();
    }

    /// <summary>Until the player has chosen what to do. Whatever restores a lost connection would sign him in unasked.</summary>
    internal static void LeaveDisconnected()
    {
        ConnectionMonitor.SessionEnableReconnectSystem = false;
        ConnectionMonitor.SessionsIsDisconnectedByServerRequest = true;
        ConnectionMonitor.StopReconnecting();
        Net.StopReconnecting();
    }

    void OnForceDisconnect()
    {
        _switchRoomCoroutine?.Stop();
        _switchRoomCoroutine = null;
    }

    /// <summary>The server will go down soon.</summary>
    public void ShutdownMsg(SShutdownIn m)
    {
        shutdownIn = m.time;
        if (m.time == 0) ConnectionMonitor.SessionEnableReconnectSystem = false;
        var text = m.time is 1 or 2 or 5
            ? UIUtils.insert(Text("LB_SHUTDOWN_IN_" + m.time), m.comment)
            : UIUtils.insert(Text("LB_SHUTDOWN_IN"), m.time.ToString(), m.comment);
        Notice.Open("LB_SHUTDOWN_IN_TITLE", text, 200, Notice.Ok());
    }

    // ---- refused

    public void DoLoginFailed(SLoginFailed m)
    {
        void Return() => ReturnToLoginScreen(false, false);
        void GetHelp()
        {
            Return();
            Service<IUrlHelper>().OpenUrl(Text("ORBALT_HELP_URL"));
        }

        switch (m.reason)
        {
            case Protocol.LOGIN_FAILED_ACCESS_DENIED:
                Return();
                return;
            case Protocol.LOGIN_FAILED_RATING_TOO_LOW or Protocol.LOGIN_FAILED_NOT_A_VIP or Protocol.LOGIN_FAILED_NOT_ENOUGH_MONEY
                or Protocol.LOGIN_FAILED_NOT_A_SVIP:
                ResetServerData();
                Return();
                return;
            case Protocol.LOGIN_FAILED_NAME_IN_USE when StateId != Protocol.STATE_LOADING && IsSeamless:
                LeaveDisconnected();
                Windows.ForceOpen<WindowForceLogoutController>();
                return;
            case Protocol.LOGIN_FAILED_PLAY_ROOM_ACCESS_DENIED when m.port >= 1:
                GoElsewhere(m);
                return;
        }
        // First of all: the loading window hides what is open, and would bring it back to whoever signs in next.
        Windows.CloseWindows("PopUp");
        RemoveGameContentPane();
        LeaveDisconnected();
        Net.Disconnect(DisconnectReason.Regular);
        switch (m.reason)
        {
            case Protocol.LOGIN_FAILED_WORNG_APPLET:
                ResetServerData();
                Notice.Force("LB_ERROR_DEFAULT_TITLE", Text("LB_ERROR_DEFAULT", new KeyValuePair("errorCode", m.reason.ToString())),
                    Notice.Ok(GetHelp));
                break;
            case Protocol.LOGIN_FAILED_BANNED:
                Notice.Force("LB_ERROR_BANNED_USER_TITLE", Text("LB_ERROR_BANNED_USER"), Notice.Ok(Return));
                break;
            case Protocol.LOGIN_FAILED_NAME_IN_USE:
                AskAboutNameInUse(m, Return);
                break;
            case Protocol.LOGIN_FAILED_ERROR_NO_BANKSERVER:
                Notice.Force("LB_ERROR_NO_BANK_SERVER_TITLE", Text("LB_ERROR_NO_BANK_SERVER"), Notice.Ok(Return));
                break;
            case Protocol.LOGIN_FAILED_NO_BANKACCOUNT:
                Notice.Force("LB_ERROR_NO_BANK_ACCOUNT_TITLE", Text("LB_ERROR_NO_BANK_ACCOUNT"), Notice.Ok(GetHelp));
                break;
            default:
                // Nothing else would lead the player on from the loading window.
                Notice.Force("LB_ERROR_DEFAULT_TITLE", Text("LB_ERROR_DEFAULT", new KeyValuePair("errorCode", m.reason.ToString())),
                    Notice.Ok(Return));
                break;
        }
    }

    /// <summary>The player may not play here, but in another room.</summary>
    void GoElsewhere(SLoginFailed m)
    {
        if (StateId != Protocol.STATE_LOADING && Rooms.GetRoom(m.port) is { } room)
        {
            SwitchRoom(room, forceReconnect: false, fast: true);
            return;
        }
        Env.Put("GAME_SERVER", m.server);
        Rooms.CurrentPort = m.port;
        ChangeRoom(fast: true, forceReconnect: true);
    }

    void AskAboutNameInUse(SLoginFailed m, Action back)
    {
        var text = Text("LB_ERROR_NAME_IN_USE").Replace("<game>", Text("LB_GAME_NAME_" + m.gameId));
        Notice.Open(null, Service<IHTMLManager>().RemoveHtmlTags(text), 260,
            Notice.Button("LB_FORCE_LOGIN", () =>
            {
                Login.ShowLoginFailedNameInUse = true;
                ChangeRoom(false, false);
            }),
            Notice.Button("LB_CANCEL", back, ConfirmationButtonColor.Red));
    }

    // ---- signing out

    void Logout(LogoutSignal signal)
    {
        AddMsg(new Msg(Protocol.C_LEAVE_GAME));
        ConnectionMonitor.Suspend(false);
        Service<IHelpshiftService>().Logout();
        ReturnToLoginScreen(false, false);
    }

    void LogoutNotify(Core.SLogoutSync msg) => hasLoggedOut = true;

    /// <summary>Ends when the server has let the player go, or should have.</summary>
    IEnumerator LogoutWait()
    {
        hasLoggedOut = false;
        for (var end = Clock.Now + LogoutPatience; !hasLoggedOut && Clock.Now < end;) yield return null;
    }

    /// <summary>Has all services forget who has played, and what he may do. What is stored for the next start stays.</summary>
    public void ForgetPlayer()
    {
        Signals.SendEmpty<ClearSignal>();
        Env.GetCollections().Clear();
        Env.GetDefaults().RemoveAllUserCfg();
        silence.Clear();
        silenceUnread.Clear();
    }

    /// <summary>
    /// Connects again and has the sign-in screen opened. What is stored of the player stays until somebody else signs in, or he
    /// himself signs out: a guest who is sent here by a trouble would lose his account for good.
    /// </summary>
    public void ReturnToLoginScreen(bool fast, bool forceReconnect)
    {
        // Whoever signs in next is perhaps somebody else.
        ForgetPlayer();
        UserName.Name = "";
        User.SetMe(Service<PlayerFactory>().Create(-1, ""));
        Bingo.AutoOpen.SLoadedSyncHandler.IsReloading = false;
        Login.PasswordEncrypted = "";
        Login.ShowLoginDialog = true;
        var facebook = Service<IFacebookManager>();
        if (facebook.IsLoggedIn) facebook.CloseSession();
        Windows.CloseWindows("PopUp");
        ChangeRoom(fast, forceReconnect);
    }

    /// <summary>Ends everything and starts the game again. A player who was signed in is so again.</summary>
    public void Reload()
    {
        Env.Put(SESSION_AUTO_LOGIN, true);
        Windows.CloseWindows("PopUp");
        RemoveGameContentPane();
        GameApp.Current.Reload();
    }
}
