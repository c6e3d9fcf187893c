using System.Collections;
using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Experience;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Login;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Common.Client.content;
using Orb.Common.Game;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using SLoadedSync = Orb.Common.CurrentUser.SLoadedSync;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

public enum LogType { CurrentUserExperience = 0 }

public class CurrentUserExperienceWindowManager : ICurrentUserExperienceWindowManager, IDisposable
{
    readonly IWindowManager _windowManager;
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly IMessageSubscriber _messageSubscriber;
    readonly ExperienceConfig _levelUpConfig;
    readonly IBingoExperienceCalculator _calculator;
    readonly ICurrentUserExperienceManager _experience;
    readonly ExperienceUserConfig _experienceUserConfig;
    readonly Container _container;
    Routine? _unlockDialogs, _roomUnlock, _afterCount;
    WindowLevelUpController? _levelUpWindow;
    bool _forceShowLevelUp, _awaitsGift;

    public CurrentUserExperienceWindowManager(IWindowManager windowManager, ISignalSender signalSender, ISignalSubscriber signalSubscriber,
        IMessageSubscriber messageSubscriber,
        ExperienceConfig levelUpConfig, IBingoExperienceCalculator calculator, ICurrentUserExperienceManager experience,
        ExperienceUserConfig experienceUserConfig, Container container)
    {
        _windowManager = windowManager;
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        _messageSubscriber = messageSubscriber;
        _levelUpConfig = levelUpConfig;
        _calculator = calculator;
        _experience = experience;
        _experienceUserConfig = experienceUserConfig;
        _container = container;
        _experience.LevelUp += OnLevelUp;
        _signalSubscriber.Subscribe<CurrentUserStatisticsUpdatedSignal>(OnStatistics);
        _signalSubscriber.Subscribe<StateChangeSignal>(OnStateChange);
        _signalSubscriber.Subscribe<RegistrationFinishedSignal>(OnRegistered);
        _messageSubscriber.Subscribe<SLevelUpGiftClaimed>(OnGiftPaid);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public Action? OnTryToShowLevelUp { get; set; }

    int Level => _experience.GetLevelExperienceData().Level;
    bool HasTable => _calculator.IsLpsActive(_experience.GetSegment());

    // The screens need this service, and it needs them.
    bool ResultScreenVisible => _container.Resolve<ScreenGameBase>().IsResultScreenVisible;
    bool Counts => _container.Resolve<ScreenGameBase>().IsCountingWinnings;
    bool LandingScreenVisible => _container.Resolve<ContentPane>().IsLandingScreenVisible;

    /// <summary>A window of a new level waits or is open. The next one comes after it.</summary>
    bool Celebrates => _levelUpWindow is { State: WindowState.None or WindowState.Open or WindowState.Minimize };

    public void Dispose()
    {
        _experience.LevelUp -= OnLevelUp;
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
    }

    void OnLevelUp(int level)
    {
        TryShowNonLpsLevelUpDialog();
        TryShowLpsLevelUpDialog();
    }

    /// <summary>Only now is it known which levels the player has celebrated. He may have risen, or come to the lobby, before.</summary>
    void OnStatistics(CurrentUserStatisticsUpdatedSignal signal) => TryShowLpsLevelUpDialog();

    void OnGiftPaid(SLevelUpGiftClaimed m)
    {
        _awaitsGift = false;
        TryShowLpsLevelUpDialog();
    }

    /// <summary>What was on its way to the previous session is lost, or counts by now: the statistics will tell.</summary>
    void OnLoaded(SLoadedSync m) => _awaitsGift = false;

    // ---- a new level

    public void TryShowNonLpsLevelUpDialog()
    {
        if (HasTable) return;
        var seen = _experienceUserConfig.LastClaimedLevel;
        if (seen.Value == 0) seen.Value = Level;
        if (seen.Value < Level && !Celebrates) Celebrate(seen.Value + 1);
    }

    public void TryShowLpsLevelUpDialog()
    {
        if (HasTable) TryCelebrate();
    }

    public void ForceShowLevelUpDialog()
    {
        if (Level < _levelUpConfig.ForceShowLevelUpMinLevel) return;
        _forceShowLevelUp = true;
        TryCelebrate();
    }

    void TryCelebrate()
    {
        // Statistics that left the server before it paid still call for the level that was just celebrated.
        if (Celebrates || _awaitsGift) return;
        OnTryToShowLevelUp?.Invoke();
        var (claimed, level) = (_experience.GetLastClaimedLevel(), Level);
        var playing = _container.Resolve<ICasinoManager>() is { GameStarted: true, IsPutAside: false };
        var (result, landing) = (ResultScreenVisible, LandingScreenVisible);
        OrbLog.LogWarning(LogType.CurrentUserExperience,
            $"TryShowLpsLevelUpDialog: {claimed} < {level} && ({result} || {landing} || {_forceShowLevelUp}) && !{playing}");
        if (claimed >= level || !(result || landing || _forceShowLevelUp) || playing) _forceShowLevelUp = false;
        else if (!Counts) Celebrate(claimed + 1);
        else if (_afterCount is not { Running: true }) _afterCount = Routines.Run(AfterCount());
    }

    /// <summary>One thing at a time: the player first sees what his cards have won.</summary>
    IEnumerator AfterCount()
    {
        while (Counts) yield return null;
        TryCelebrate();
    }

    void Celebrate(int level)
    {
        _levelUpWindow = _windowManager.DeferredOpen<WindowLevelUpController>(parameters: new WindowLevelUpParameters { Level = level });
        if (_levelUpWindow != null) _levelUpWindow.OnCloseEvent += window => _awaitsGift |= window == _levelUpWindow;
    }

    /// <summary>A window that still waits would cover the sale.</summary>
    void OnStateChange(StateChangeSignal signal)
    {
        if (signal.StateId == Protocol.STATE_GAME_ROUND_START) PutOff();
    }

    /// <summary>He is congratulated on his account first, for he has asked for it.</summary>
    void OnRegistered(RegistrationFinishedSignal signal)
    {
        if (_levelUpWindow is not { State: WindowState.None }) return;
        PutOff();
        Routines.Run(Later());

        IEnumerator Later()
        {
            yield return null;
            TryShowLpsLevelUpDialog();
        }
    }

    public void PutOff()
    {
        if (!HasTable) return;
        if (_levelUpWindow is not { State: WindowState.None } waiting) return;
        _levelUpWindow = null;
        _windowManager.Close(waiting);
    }

    // ---- what it opens

    public void TryShowHigherRoomDialog(int joinPrice, int maxLevel, int minLevel)
    {
        if (!HasTable || ResultScreenVisible) return;
        var segment = _experience.GetSegment();
        if (Level >= _calculator.GetRoomMinLevel(joinPrice, minLevel, segment)
            && Level <= _calculator.GetRoomMaxLevel(joinPrice, maxLevel, segment)) return;
        var rooms = _container.Resolve<IBingoRoomManager>();
        if (_container.Resolve<IBingoRoomsFilterManager>().GetRecommendedRoom(rooms.GetDaubingMode(rooms.GetCurrentRoom()), null, []) is
            { } room)
            _windowManager.Open<WindowHigherRoomController>(new WindowHigherRoomParameters { Room = room });
        else OrbLog.LogWarning(LogType.CurrentUserExperience, "There's no available higher room for user");
    }

    public void TryShowUnlockDialogs()
    {
        if (LandingScreenVisible && !ResultScreenVisible)
        {
            Announce();
            return;
        }
        _roomUnlock?.Stop();
        _unlockDialogs?.Stop();
        _roomUnlock = Routines.Run(OfferRoomLater(Level, _experience.GetLastClaimedLevel()));
        _unlockDialogs = Routines.Run(AnnounceLater());
    }

    /// <summary>Lets each feature tell that it is open now.</summary>
    void Announce() => _signalSender.SendEmpty<ShowUnlockDialogSignal>();

    IEnumerator AnnounceLater()
    {
        while (!ResultScreenVisible && !LandingScreenVisible) yield return null;
        Announce();
    }

    /// <summary>Not while the player looks at his prizes, and no more once he has left for the lobby.</summary>
    IEnumerator OfferRoomLater(int level, int claimedLevel)
    {
        while (ResultScreenVisible)
        {
            if (LandingScreenVisible) yield break;
            yield return null;
        }
        OfferRoom(level, claimedLevel);
    }

    /// <summary>The most expensive room that the level has opened.</summary>
    void OfferRoom(int level, int claimedLevel)
    {
        if (level != claimedLevel || LandingScreenVisible || !_levelUpConfig.EnableRoomUnlockDialog) return;
        var canEnter = _container.Resolve<IBingoRoomsFilterManager>().GetFilter<BingoFilterByCanEnter>();
        var group = _container.Resolve<IRoomsGroupManager>().GetRoomGroups(DaubingMode.None)
            .Where(g => g.Rooms is [var first, ..] && UnlockLevel(first) == Level)
            .OrderByDescending(g => g.Recommended?.Room?.JoinPrice)
            .FirstOrDefault(g => g.Recommended?.Room is { } room && canEnter.Validate(room));
        var latest = _container.Resolve<IRoomListManager>().LatestUnlockedRooms;
        if (group == null || latest.Contains(group)) return;
        _windowManager.Open<WindowRoomUnlockController>(new WindowRoomUnlockParameters { Room = group.Recommended!.Room! });
        latest.Add(group);
    }

    int UnlockLevel(IBingoRoom room)
        => _calculator.GetRoomUnlockLevel(room.JoinPrice, room.UnlockLevel, Level, _experience.GetSegment(), DaubingMode.None);
}

public class CurrentUserExperienceLevelUpInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CurrentUserExperienceWindowManager>();
        Container.Bind<BingoExperienceFactory>();
        Container.BindWindow<WindowLevelUpController>(BingoExperienceFactory.Folder + "BingoLevelUpDialog");
        Container.BindWindow<WindowFeatureUnlockDialogController>(BingoExperienceFactory.Folder + "BingoLockedByLevelUnlock");
        Container.BindWindow<WindowFeatureUnlockPopupController>(BingoExperienceFactory.Folder + "BingoLockedByLevelUnlock");
        Container.BindWindow<WindowHigherRoomController>(BingoExperienceFactory.Folder + "HigherRoomWindow");
        Container.BindWindow<WindowRoomUnlockController>(BingoExperienceFactory.Folder + "RoomUnlockWindow");
    }
}
