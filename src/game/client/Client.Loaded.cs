using System.Collections;
using Orb.Bingo.Advertisement;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.LiveBingo;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Clan;
using Orb.Common.Game;
using Orb.Common.Gift;
using Orb.Common.Guest;
using Orb.Common.Performance;
using Orb.Common.Push;
using Orb.Common.SoundEngine;
using Orb.Common.UnlockRooms;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// What happens once the server has loaded the session, and who waits for it.
public sealed partial class Client
{
    bool _started;
    List<Action> _onStartedFunctions = [], _onPostActionFunctions = [];

    /// <summary>Runs an action when the game has loaded: at once, or at the end of the start.</summary>
    public void RunWhenStarted(Action action)
    {
        if (_started) action();
        else _onStartedFunctions.Add(action);
    }

    /// <summary>Runs an action when the player can be led somewhere: at once, or after the current load.</summary>
    public void RunAfterPostActions(Action action, bool useOnStartedFunctionsInstead = false)
    {
        if (useOnStartedFunctionsInstead) RunWhenStarted(action);
        else if (Pane.IsInitAndReadyForAction) action();
        else _onPostActionFunctions.Add(action);
    }

    /// <summary>Leads the player into a room. After a start the lobby opens last of all, and would hide it.</summary>
    public void RunInLobby(Action action)
    {
        if (Pane.IsInitAndReadyForAction) action();
        else Env.StartCoroutine(Join());

        IEnumerator Join()
        {
            while (StateId != Protocol.STATE_FREE || !Pane.IsInitAndReadyForAction || !Pane.IsLandingScreenVisible) yield return null;
            action();
        }
    }

    void PerformPostActionFunctions() => Perform(ref _onPostActionFunctions);

    /// <summary>Each action runs once, whatever becomes of the others.</summary>
    static void Perform(ref List<Action> waiting)
    {
        var actions = waiting;
        waiting = [];
        foreach (var action in actions)
            try { action(); }
            catch (Exception e) { OrbLog.LogException(e); }
    }

    void OnLoadingComplete(SLoadedSync message)
    {
        if (StateId == Protocol.STATE_RELOADING)
        {
            Pane.InitTables();
            SetState(Protocol.STATE_FREE);
            PostReloadingActions();
        }
        else if (StateId == Protocol.STATE_LOADING)
        {
            Service<IPerformanceManager>().Init(OnPerformanceChange);
            PostLoadingActions();
            SetState(Protocol.STATE_FREE);
            OnLoadingComplete();
            Pane.OnLoaded();
        }
    }

    static void OnPerformanceChange(PerformanceManager.WarningLevel level, PerformanceManager.PerformanceBottleneck bottleneck)
    {
        if (level == PerformanceManager.WarningLevel.None || bottleneck != PerformanceManager.PerformanceBottleneck.Memory) return;
        OrbLog.LogWarning(LogType.Performance, "Low memory: Unloading Unused Assets");
        // Beside the game: it must not stand still just when the machine is slow.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    void PostLoadingActions()
    {
        Service<ILiveBingoManager>().StartAPIUpdate();
        Env.GetCollections().CheckActiveItems();
        if (Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(Flags.Admin)
            && Env.GetBoolean("PERMISSION_VIEW_CHAT_MULTIPLE_ROOMS")) AddMsg(new Msg(Protocol.C_SHOW_CHAT_SELECTOR));
        AskForChatKey();
        Round.PlayedGamesInRow = 0;
        Sounds.SetMasterVolume();
        Service<IAdvertisementManager>().Init();
        Service<OneSignalManager>().InitInOrbaltAPI();
        AddMsgsAfterLoading();
        Sounds.SetupGroupSound();
        StoreLobbyScrollPosition();
        PerformPostActionFunctions();
        OrbLog.Log(LogType.Client, "enteredBingo");
    }

    static void AskForChatKey()
    {
        if (!Env.Exists("SESSION_NEED_TO_ASK_CHAT_KEY") || !Env.GetBoolean("SESSION_NEED_TO_ASK_CHAT_KEY")) return;
        Env.Put("SESSION_NEED_TO_ASK_CHAT_KEY", false);
        Chats.ReqChatKey();
    }

    /// <summary>The first load is over: the screens appear.</summary>
    void OnLoadingComplete()
    {
        SetLoadingStatus(Text("LB_LOADING_READY"));
        Env.Put("SESSION_TIME_FINISHED_LOADING", Now);
        Chats.Rejoin();
        Net.StopReconnecting();
        ConnectionMonitor.StopReconnecting();
        ConnectionMonitor.SessionIsSoftReboot = false;
        ShowScreen(ScreenType.CONTENT_PANE);
        if (Pane.View is { } view) view.Node.Active = true;
        _started = true;
        OrbLog.Log(LogType.NioClient, LogLevel.Info, "Loading finished. Starting...");
        Perform(ref _onStartedFunctions);
        Signals.SendEmpty<GameLoadedSignal>();
        Service<IBingoUnlockRoomsManager>().OnGameLoaded();
        Service<IClansManager>().OnGameLoaded();
        Service<ICurrentUserExperienceWindowManager>().TryShowNonLpsLevelUpDialog();
    }

    /// <summary>After a change of rooms or a lost connection.</summary>
    void PostReloadingActions()
    {
        // The loading window has hidden the screens, if it had the time to cover them.
        ShowScreen(ScreenType.CONTENT_PANE);
        Chats.Connect();
        Net.StopReconnecting();
        ConnectionMonitor.Resume();
        ConnectionMonitor.StopReconnecting();
        ConnectionMonitor.SessionIsSoftReboot = false;
        Header.OnPostLoad();
        Service<IGuestEngine>().PostReloadingActions();
        AskForChatKey();
        Sounds.SetMasterVolume();
        Pane.PostReloadingActions();
        SaveUserData();
        Service<OneSignalManager>().InitInOrbaltAPI();
        Service<IGiftManager>().ShowGiftsIfNeeded();
        AddMsgsAfterLoading();
        PerformPostActionFunctions();
        FinishRoomListTutorial();
        StoreLobbyScrollPosition();
        Service<ScreenLobbyBase>().UpdatePanelRoomList();
        Service<ITutorialManager>().ResetCurrentTutorial();
        if (Rooms.GetCurrentRoom() is { } room) Service<IBingoUnlockRoomsManager>().SetRoomVisited(Rooms.GetCardPrice(room));
        // Whoever has gone back to the lobby meanwhile wants no seat, unless he keeps it there.
        if (!Pane.IsLandingScreenVisible || Env.IsWebOrWindows) Rooms.PostReloadingAction();
        if (Rooms.GetCurrentRoom()?.IsTripleBingo == true) Sounds.SetGroupVolume(AudioGroup.MusicMain, Sounds.VolumeMusic);
        else Sounds.StopGroup(AudioGroup.MusicMain);
        GameScreen.PostReloadingActions();
    }

    static void FinishRoomListTutorial()
    {
        if (TutorialRoomlistMobile.tutorialIdToBeFinished == -1) return;
        Service<ITutorialManager>().IncCount(start: false, TutorialRoomlistMobile.tutorialIdToBeFinished);
        TutorialRoomlistMobile.tutorialIdToBeFinished = -1;
    }

    /// <summary>The lobby opens where the current room is.</summary>
    static void StoreLobbyScrollPosition()
    {
        if (Rooms.GetCurrentRoom() is not { } room) return;
        var (lobby, price) = (Service<ILobbyManager>(), Rooms.GetCardPrice(room));
        if (Service<IBingoRoomManager>().GetDaubingMode(room) == DaubingMode.AutoScratch) lobby.LobbyScrollSavedPriceAuto = price;
        else lobby.LobbyScrollSavedPriceManual = price;
    }
}
