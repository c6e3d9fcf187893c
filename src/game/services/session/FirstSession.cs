using System.Text.Json;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Room;
using Orb.Framework.Analytics;
using Orb.Framework.Analytics.UserSession.Delivery;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Analytics.UserSession.FTUE;

public class FTUETrackingConfig : Config
{
    [Config(Name = "ENABLE_FTUE_TRACKING")]
    public bool EnableFtueTracking { get; set; }
}

/// <summary>Tells the game server how a new player gets through the explained game, and what he does right after it.</summary>
public class FTUEAdapter(
    INetworkMessageTransmitter _transmitter,
    ISessionInfo _sessionInfo,
    UserSessionTrackingConfig _trackingConfig,
    FTUETrackingConfig _ftueTrackingConfig,
    ITutorialSessionTrackingManager _tutorial) : IAnalyticsAdapter
{
    ISignalSubscriber _subscriber = null!;

    public void Init(ISignalSubscriber subscriber)
    {
        _subscriber = subscriber;
        Report<ClassicGameTutorialStartedSignal>("start", _ => "tutorial_start");
        Report<ClassicGameTutorialSkippedSignal>("skip", s => s.EventSubType);
        Report<ClassicGameTutorialCompletedSignal>("complete", _ => "tutorial_complete");
        Step<ClassicGameTutorialWelcomeStepSignal>("welcome");
        Step<ClassicGameTutorialBoughtFakeCardSignal>("buy_fake_card");
        Step<ClassicGameTutorialDaubedCardSignal>("daub_card");
        Step<ClassicGameTutorialWonDiagonalSignal>("win_diagonal");
        Step<ClassicGameTutorialWonBingoSignal>("win_bingo");
        After<JoinedRoomSignal>("joinRoom");
        After<BoughtFirstCardsSignal>("buyCard");
        After<FirstDaubedNumberSignal>("daubNumber", s => By(s.Automatic));
    }

    static string By(bool automatic) => automatic ? "automatic" : "manual";

    void Step<T>(string name) where T : ClassicGameTutorialAutomaticSignal => Report<T>("milestone", _ => name, s => By(s.Automatic));

    void After<T>(string name, Func<T, string>? detail = null) where T : Signal =>
        Report(name, _ => _tutorial.TutorialWasSkipped ? "tutorial_skip" : "tutorial_complete", detail, () => _tutorial.IsTutorialSession);

    void Report<T>(string name, Func<T, string> subType, Func<T, string>? detail = null, Func<bool>? when = null) where T : Signal
        => _subscriber.Subscribe<T>(signal =>
        {
            if (when?.Invoke() == false || !_ftueTrackingConfig.EnableFtueTracking
                || !_trackingConfig.EnableInternalUserSessionTracking) return;
            var data = JsonSerializer.Serialize(new { UserUtcDateTime = DateTime.UtcNow, _sessionInfo.SessionId });
            _transmitter.Enqueue(new(name, "FTUE", subType(signal), detail?.Invoke(signal) ?? "", data));
        });
}

public class BoughtFirstCardsSignal : Signal;

public class JoinedRoomSignal : Signal;

public class FirstDaubedNumberSignal : Signal
{
    public bool Automatic { get; set; }

    public override void Clear() => Automatic = false;
}

public class SLoadedSync : EmptyMessageSync;

public class SLoadedHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED);

/// <summary>Knows whether the player has just been through the explained game.</summary>
public interface ITutorialSessionTrackingManager : IClearable
{
    bool IsTutorialSession { get; set; }
    bool TutorialWasSkipped { get; set; }

    /// <summary>The explained game is over.</summary>
    void PrepareTutorialSessionTracking(bool skip);
}

public class TutorialSessionTrackingManager : ITutorialSessionTrackingManager
{
    readonly HashSet<long> _lastBoughtCardGsid = [];
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    [Inject] readonly Lazy<IGsidManager> _gsidManager = null!;
    [Inject] readonly Lazy<IRoomsManager<IBingoRoom>> _roomsManager = null!;

    public TutorialSessionTrackingManager(ISignalSender signalSender, ISignalSubscriber signalSubscriber,
        IMessageSubscriber messageSubscriber)
    {
        (_signalSender, _signalSubscriber) = (signalSender, signalSubscriber);
        messageSubscriber.Subscribe<SLoadedSync>(_ => _signalSender.SendEmpty<JoinedRoomSignal>());
    }

    public bool IsTutorialSession { get; set; }
    public bool TutorialWasSkipped { get; set; }

    public void PrepareTutorialSessionTracking(bool skip)
    {
        (IsTutorialSession, TutorialWasSkipped) = (true, skip);
        _signalSubscriber.Subscribe<CardsBoughtSignal>(OnCardsBought);
        _signalSubscriber.Subscribe<DaubNumberSignal>(OnDaubNumber);
    }

    public void Clear() => _lastBoughtCardGsid.Clear();

    /// <summary>Counts once for each round.</summary>
    void OnCardsBought(CardsBoughtSignal signal)
    {
        if (_lastBoughtCardGsid.Add(_gsidManager.Value.CurrentGsid)) _signalSender.SendEmpty<BoughtFirstCardsSignal>();
    }

    /// <summary>Only the first one counts.</summary>
    void OnDaubNumber(DaubNumberSignal signal)
    {
        _signalSubscriber.Unsubscribe<DaubNumberSignal>(OnDaubNumber);
        var first = _signalSender.GetSignal<FirstDaubedNumberSignal>();
        first.Automatic = _roomsManager.Value.GetCurrentRoom()?.DaubingMode == DaubingMode.AutoScratch;
        _signalSender.Send(first);
    }
}

public class AnalyticsUserSessionFTUEInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TutorialSessionTrackingManager>();
    }
}
