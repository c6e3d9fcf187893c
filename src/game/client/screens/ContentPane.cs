using Orb.Bingo.Client.Logger;
using Orb.Bingo.Game;
using Orb.Bingo.Header;
using Orb.Bingo.LiveBingo;
using Orb.Bingo.Loading;
using Orb.Bingo.Lobby;
using Orb.Bingo.Welcome;
using Orb.Common.Chat;
using Orb.Common.Client.content.screens;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.content.screens.main.casino;
using Orb.Common.Facebook;
using Orb.Common.GlobalEvent;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Client.content;

/// <summary>Another screen has come up.</summary>
public class ScreenChangeSignal : Signal
{
    /// <summary>The class of the screen's presenter.</summary>
    public Type ScreenType { get; set; } = null!;
}

/// <summary>
/// Holds the lobby, the game and all other whole screens. Their views lie in a small tree of panels, each of which shows one
/// of its own; presenters come and go through <see cref="ShowScreen(IScreenBase)"/> and bring their views forward themselves.
/// </summary>
public abstract class ContentPane : SimplePresenter<ContentPaneView>
{
    protected ScreenPanel screens = null!, mainScreen = null!, casinoScreen = null!;
    protected ScreenPanel? liveScreen;
    IScreenBase? previousScreen, activeScreen;
    bool isWelcomeSoundPlayed;

    // Features need the pane, and the pane them: each is looked up when it is needed.
    [Inject] protected readonly Container container = null!;
    protected T Service<T>() => container.Resolve<T>();

    protected ScreenLobbyBase screenLobby => Service<ScreenLobbyBase>();
    protected ScreenGameBase screenGame => Service<ScreenGameBase>();

    /// <summary>It has been set up, after the first load.</summary>
    public virtual bool Initialized { get; protected set; }

    /// <summary>Nothing is being loaded: the player may be led somewhere.</summary>
    public virtual bool IsInitAndReadyForAction { get; set; }

    /// <summary>For the staff alone, and only in the presentation for large screens.</summary>
    public virtual AdminChatManager? AdminChatManager => null;

    /// <summary>What that presentation leaves free on the right.</summary>
    public virtual int ScreensRightWidth => 304;

    // ---- loading

    public virtual void Init()
    {
        if (Initialized) return;
        Initialized = true;
        Progress(55);
        screens = ScreenPanel.Create(ScreenType2.MAIN, nameof(screens));
        View!.Node.AddChildAndReset(screens, AnchorVertical.Stretch, AnchorHorizontal.Stretch);
        if (Env.IsWebOrWindows) screens.setBounds(0, -ScreensRightWidth, -HeaderBase.HEIGHT, 0);
        Progress(65);
        mainScreen = ScreenPanel.Create(ScreenType2.MAIN, nameof(mainScreen));
        SetScreen(mainScreen, ScreenType2.MAIN, wide: true);
        casinoScreen = ScreenPanel.Create(null, nameof(casinoScreen));
        mainScreen.setScreen(casinoScreen.Node, MainScreenType.CASINO, wide: true);
        if (!Env.IsWebOrWindows)
        {
            liveScreen = ScreenPanel.Create(null, nameof(liveScreen));
            mainScreen.setScreen(liveScreen.Node, MainScreenType.LIVE, wide: true);
        }
        Progress(90);
        Service<IChatManager>().Init(this);
        Progress(95);
        screenLobby.Init();
        SetScreen(screenLobby.View!, MainScreenType.LOBBY, wide: true);
        Progress(97);
    }

    static void Progress(int value) => Env.GetClient().SetSliderValue(value);

    public virtual void InitScreenGame() { }
    public virtual void InitTables() { }
    public virtual void DeinitTables() { }

    public virtual void OnLoaded()
    {
        InitTables();
        PostLoadingActions();
    }

    void PostLoadingActions()
    {
        InitFacebookManager();
        Service<HeaderBase>().OnPostLoad();
        if (!isWelcomeSoundPlayed)
        {
            isWelcomeSoundPlayed = true;
            Util.support.TweenMax.delayedCall(1, () => Service<ISoundManager>().PlayGroupSound(AudioGroup.SfxMain, "enterlobby"));
        }
        Service<IFacebookManager>().PostLoadingActions();
        IsInitAndReadyForAction = true;
    }

    public virtual void PostReloadingActions() { }

    protected virtual bool mayShowGiftRequestsOnLoad => true;

    protected void InitFacebookManager()
    {
        var facebook = Service<IFacebookManager>();
        if (!facebook.IsLoggedIn || !mayShowGiftRequestsOnLoad) return;
        var newUser = Env.GetBoolean("NEW_USER", true);
        if (!newUser && Env.GetBoolean("ENABLE_FACEBOOK_GIFTS")) return;
        OrbLog.LogWarning(Facebook.LogType.Facebook, "ShowFacebookGift: newUser = " + newUser);
        facebook.ShowFacebookGift();
    }

    public virtual void OnDestroy()
    {
        Service<IChatManager>().OnDestroy();
        Service<HeaderBase>().Discard();
    }

    // ---- views by their type

    ScreenPanel PanelOf(ScreenType2? type) => type switch
    {
        CasinoScreenType => casinoScreen,
        LiveScreenType when liveScreen != null => liveScreen,
        MainScreenType => mainScreen,
        _ => screens,
    };

    /// <summary>Adds a view to the panel in which screens of its type lie.</summary>
    public virtual void SetScreen(IView view, ScreenType2? type, bool wide, bool softVisible = false, bool addToList = true) =>
        PanelOf(type).setScreen(((Component)view).Node, type, wide, softVisible, addToList);

    public Node? GetScreen(ScreenType2? type) => PanelOf(type).getScreen(type);

    /// <summary>Brings a view forward, and all panels around it. False when there is none of this type.</summary>
    public virtual bool ShowScreen(ScreenType2? type)
    {
        ScreenType2? around = type switch
        {
            CasinoScreenType => MainScreenType.CASINO,
            LiveScreenType => MainScreenType.LIVE,
            MainScreenType => ScreenType2.MAIN,
            _ => null
        };
        if (around != null) ShowScreen(around);
        return PanelOf(type).show(type);
    }

    public ScreenType2? GetVisibleScreenType()
    {
        if (screens.getVisibleScreenType() is var top && top != ScreenType2.MAIN) return top;
        var type = mainScreen.getVisibleScreenType();
        if (type == MainScreenType.CASINO) return casinoScreen.getVisibleScreenType();
        if (type == MainScreenType.LIVE) return liveScreen?.getVisibleScreenType();
        if (type == MainScreenType.LOBBY || type == MainScreenType.GAME || type == MainScreenType.EVENT) return type;
        OrbLog.Log(OrbLogType.Ui, "There is no visible screen in mainScreen");
        return null;
    }

    // ---- presenters

    public virtual void ShowScreen(IScreenBase? panel)
    {
        if (panel == null) return;
        if (Env.IsWebOrWindows) Service<IWelcomeManager>().CloseWindow();
        if (panel == activeScreen) return;
        if (activeScreen != null)
        {
            OrbLog.Log(OrbLogType.Ui, "Hiding Screen {0}", activeScreen.GetType().Name);
            ScreenFade.Begin(World.Current,
                () => container.TryResolve<ILoadingWindowManager>() is { IsWindowOpened: true }
                    && !Service<IWindowManager>().IsOpened<LoadingWindowController>());
            activeScreen.Hide();
            previousScreen = activeScreen;
        }
        activeScreen = panel;
        panel.Show();
        var signal = Service<ISignalSender>().GetSignal<ScreenChangeSignal>();
        signal.ScreenType = panel.GetType();
        Service<ISignalSender>().Send(signal);
        OrbLog.Log(OrbLogType.Ui, "Showing Screen {0}", panel.GetType().Name);
        Env.StartCoroutine(gui.UIUtils.SkipFrameDeliberatelyCoroutine(panel.OnShow));
    }

    public virtual void ShowScreenLobby() => ShowScreen(screenLobby);
    public virtual void ShowScreenGame() => ShowScreen(screenGame);

    /// <summary>Nothing happens while the game has no such screen.</summary>
    public virtual void ShowScreenLive() => ShowScreen(container.TryResolve<ILiveScreen>());

    public virtual void ShowScreenEvent(bool isRankDialog)
    {
        if (container.TryResolve<IEventScreen>() is not { CanShow: true } screenEvent) return;
        ShowScreen(screenEvent);
        if (isRankDialog) screenEvent.ShowRankDialog();
    }

    /// <summary>Back to where the player came from.</summary>
    public virtual void ShowScreenPrevious()
    {
        if (previousScreen != null)
        {
            ShowScreen(previousScreen);
            return;
        }
        activeScreen?.Hide();
        activeScreen = null;
        ShowScreenHome();
    }

    /// <summary>Where everybody begins.</summary>
    protected virtual void ShowScreenHome() => ShowScreenLobby();

    /// <summary>A live stream that plays beside the screens.</summary>
    public virtual void SetLiveStreamFrame(Node frame) => View!.SetLiveStreamFrame(frame);

    public virtual void DisableScreens()
    {
        mainScreen.HideSelectedScreen();
        activeScreen?.Hide();
        activeScreen = previousScreen = null;
    }

    public virtual bool IsLandingScreenVisible => screenLobby.IsVisible;
    public bool IsScreenEventVisible => container.TryResolve<IEventScreen>() is { IsVisible: true };
    public virtual bool IsScreenGameVisible => activeScreen != null && activeScreen == screenGame && activeScreen.IsVisible;

    public virtual void ShowGameChat(bool isPlayer) => Service<IChatManager>().ShowGameRoom(isPlayer);
}
