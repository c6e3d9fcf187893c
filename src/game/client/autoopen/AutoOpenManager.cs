using System.Collections;
using Orb.Bingo.Campaigns.Overlay;
using Orb.Bingo.Client.content;
using Orb.Bingo.Filter;
using Orb.Bingo.IntroVideo;
using Orb.Bingo.Loading;
using Orb.Bingo.Lobby;
using Orb.Bingo.RetentionCalendar;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client.content;
using Orb.Common.CompleteProfile;
using Orb.Common.Gift;
using Orb.Common.Gift.Welcome;
using Orb.Common.Guest.Registration;
using Orb.Common.Promotions;
using Orb.Common.Room;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.AutoOpen;

public interface IAutoOpenManager;

public interface IAutoOpenManagerMobile : IAutoOpenManager;

/// <summary>
/// After the first load since the sign-in, shows whatever wants to be seen, one after another: each step begins when the owner
/// of the step before says that it is over. Until the end, notices keep quiet.
/// </summary>
public abstract class AutoOpenManager : IAutoOpenManager, IInitializable, IDisposable
{
    /// <summary>The wheel's settings come last of all, if there is a wheel; without them it goes on after a while.</summary>
    const double Patience = 5;

    [Inject] protected readonly IMessageSubscriber MessageSubscriber = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] protected readonly AutoOpenConfig AutoOpenConfig = null!;
    [Inject] protected readonly IGiftManager GiftManager = null!;
    [Inject] protected readonly IWheelOfFortuneManager WheelOfFortuneManager = null!;
    [Inject] protected readonly IGuestRegistrationManager GuestRegistrationManager = null!;
    [Inject] protected readonly IPromotionsManager PromotionsManager = null!;
    [Inject] protected readonly ICampaignsOverlayManager CampaignsOverlayManager = null!;
    [Inject] protected readonly IRetentionCalendarManager RetentionCalendarManager = null!;
    [Inject] protected readonly ICompleteProfileManager CompleteProfileManager = null!;
    [Inject] readonly ILoadingWindowManager _loadingWindowManager = null!;
    [Inject] readonly Quiet _quiet = null!;

    bool _underWay;

    protected bool IsExtraConfigsLoaded { get; private set; }

    public void Initialize()
    {
        WheelOfFortuneManager.SettingsUpdated += OnWoFSettingsUpdated;
        MessageSubscriber.Subscribe<SLoadedSync>(LoadedMessage);
        SignalSubscriber.Subscribe<ClassicGameTutorialStepPassedSignal>(OnStepPassed);
        SignalSubscriber.Subscribe<WelcomeGiftStepPassedSignal>(OnStepPassed);
        SignalSubscriber.Subscribe<RetentionCalendarStepPassedSignal>(OnStepPassed);
    }

    public virtual void Dispose()
    {
        WheelOfFortuneManager.SettingsUpdated -= OnWoFSettingsUpdated;
        MessageSubscriber.UnsubscribeAll(this);
        SignalSubscriber.UnsubscribeAll(this);
    }

    // The player may open the same windows at other times.
    void OnStepPassed(ClassicGameTutorialStepPassedSignal signal)
    {
        if (_underWay) OnClassicTutorialStepPassed();
    }
    void OnStepPassed(WelcomeGiftStepPassedSignal signal)
    {
        if (_underWay) OnWelcomeGiftStepPassed();
    }
    void OnStepPassed(RetentionCalendarStepPassedSignal signal)
    {
        if (_underWay) OnRetentionCalendarStepPassed();
    }

    void OnWoFSettingsUpdated() => IsExtraConfigsLoaded = true;

    void LoadedMessage(SLoadedSync message)
    {
        if (!message.IsReloading && !message.Reconnection) Routines.Run(Begin());
    }

    IEnumerator Begin()
    {
        KeepQuiet(true);
        for (var end = Clock.RealNow + Patience; !IsExtraConfigsLoaded && Clock.RealNow < end;) yield return null;
        StartGameFlow();
    }

    protected void KeepQuiet(bool quiet)
    {
        _underWay = quiet;
        _quiet.Keep(this, quiet);
    }

    protected abstract void OnClassicTutorialStepPassed();
    protected abstract void OnWelcomeGiftStepPassed();
    protected abstract void OnRetentionCalendarStepPassed();

    protected virtual void StartGameFlow() => _loadingWindowManager.TryToCloseWindow();

    protected void TryToStartRetentionCalendarStep()
    {
        SignalSender.SendEmpty<AllowToShowRetentionCalendarSignal>();
        if (!RetentionCalendarManager.TryToShowCalendar()) OnRetentionCalendarStepPassed();
    }
}

/// <summary>The explained first game, the welcome gift, the calendar, then the lobby and what else there is.</summary>
public class AutoOpenManagerMobile : AutoOpenManager, IAutoOpenManagerMobile, IClearable
{
    [Inject] readonly IIntroVideoManager _introVideoManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ITutorialClassicGameManager _tutorialClassicGameManager = null!;
    [Inject] readonly ITutorialManager _tutorialManager = null!;
    [Inject] readonly IWelcomeGiftManager _welcomeGiftManager = null!;
    [Inject] readonly ContentPane _contentPane = null!;
    [Inject] readonly ScreenLobbyBase _screenLobby = null!;
    [Inject] readonly IRoomsManager<IBingoRoom> _roomsManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _roomsFilterManager = null!;

    /// <summary>The pane whose home screen begins the evening, if this presentation has one.</summary>
    ContentPaneWeb? Home => AutoOpenConfig is { StartWithLobby: true, StartWithWelcome: true } ? _contentPane as ContentPaneWeb : null;

    public void Clear() => SLoadedSyncHandler.IsReloading = false;

    protected override void StartGameFlow()
    {
        base.StartGameFlow();
        if (!_tutorialClassicGameManager.CanStartTutorial)
        {
            OnClassicTutorialStepPassed();
            return;
        }
        AllowDialogs(false);
        _tutorialClassicGameManager.StartTutorial();
    }

    void AllowDialogs(bool allow) => _welcomeGiftManager.CanShowWelcomeGiftDialog = CompleteProfileManager.CanShowDialog = allow;

    protected override void OnClassicTutorialStepPassed()
    {
        // Home is there from the beginning: nothing changes behind the windows.
        if (Home is { } home) home.ShowScreenWelcome();
        else _contentPane.ShowScreenLobby();
        _screenLobby.SetTab(RoomListTab.Manual);
        AllowDialogs(true);
        if (_welcomeGiftManager.WelcomeGift is not { Credits: > 0 }) OnWelcomeGiftStepPassed();
        // Others may have come while the game was still loading. After the calendar, or it would cover them at once.
        GiftManager.ShowGiftsIfNeeded();
    }

    protected override void OnWelcomeGiftStepPassed() => TryToStartRetentionCalendarStep();

    protected override void OnRetentionCalendarStepPassed()
    {
        GuestRegistrationManager.TryShowRegistrationDialog(-1);
        if (!AutoOpenConfig.StartWithLobby)
            _roomsFilterManager.JoinRoom(_roomsManager.GetCurrentRoom(), needToSwitchRoom: true, hideGlassPane: false,
                callBackOnFalse: true);
        else if (Home is { } home) home.ShowScreenWelcome();
        else
        {
            _contentPane.ShowScreenLobby();
            if (_windowManager.GetActiveWindow() != null) _windowManager.AllWindowsClosedEvent += OnAllWindowsClosed;
        }

        if (_introVideoManager.IsShowAfterWOF) WheelOfFortuneManager.SpinsUpdated += OnSpinsUpdated;
        else _introVideoManager.TryShowIntroVideoScreen();
        // Last, for notices wait while the film runs.
        KeepQuiet(false);
        CampaignsOverlayManager.TryShowOverlays();
        PromotionsManager.ShowGameLoadedPromotions();
        CompleteProfileManager.CheckEmail();
    }

    void OnAllWindowsClosed()
    {
        _windowManager.AllWindowsClosedEvent -= OnAllWindowsClosed;
        _tutorialManager.StartTutorialByTrigger(TutorialEventBingo.ON_CAROUSEL_OPEN, TutorialGameModes.NONE_SPECIFIC.Code);
    }

    void OnSpinsUpdated()
    {
        WheelOfFortuneManager.SpinsUpdated -= OnSpinsUpdated;
        _introVideoManager.TryShowIntroVideoScreen();
    }

    public override void Dispose()
    {
        base.Dispose();
        _windowManager.AllWindowsClosedEvent -= OnAllWindowsClosed;
        WheelOfFortuneManager.SpinsUpdated -= OnSpinsUpdated;
    }
}

public class AutoOpenInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AutoOpenConfig>().AsFallback<AutoOpenConfig>();
        Container.Bind<Quiet>();
        Container.Bind<AutoOpenManagerMobile>();
    }
}
