using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Javascript.Tracker.Web;

/// <summary>Tells the tracking of a hosting page what the player does.</summary>
public interface IJavascriptTrackerManager
{
    void TrackEvent(string eventName, IReadOnlyDictionary<string, object>? optionalParams = null);
}

/// <summary>No page listens.</summary>
public class JavascriptTrackerManager : IJavascriptTrackerManager
{
    public void TrackEvent(string eventName, IReadOnlyDictionary<string, object>? optionalParams = null) { }
}

public interface IJavascriptTrackerHandler : IDisposable;

/// <summary>Reports one kind of signal.</summary>
public abstract class JavascriptTrackerHandler<TSignal> : IJavascriptTrackerHandler where TSignal : class, ISignal, new()
{
    readonly ISignalSubscriber _signalSubscriber;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IJavascriptTrackerManager _trackerManager;

    protected JavascriptTrackerHandler(ISignalSubscriber signalSubscriber, IMessageSubscriber messageSubscriber,
        IJavascriptTrackerManager trackerManager)
    {
        (_signalSubscriber, _messageSubscriber, _trackerManager) = (signalSubscriber, messageSubscriber, trackerManager);
        _signalSubscriber.Subscribe<TSignal>(HandleSignal);
        _messageSubscriber.Subscribe<LoginOkSync>(StoreUserId);
    }

    protected int UserId { get; private set; }

    public void Dispose()
    {
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
    }

    protected abstract void HandleSignal(TSignal signal);
    protected void Track(string name, Dictionary<string, object>? parameters = null) => _trackerManager.TrackEvent(name, parameters);
    void StoreUserId(LoginOkSync message) => UserId = message.UserId;
}

public class CardsBoughtHandler(
    ISignalSubscriber signalSubscriber,
    IMessageSubscriber messageSubscriber,
    IJavascriptTrackerManager trackerManager,
    IGameManager gameManager)
    : JavascriptTrackerHandler<CardsBoughtSignal>(signalSubscriber, messageSubscriber, trackerManager)
{
    protected override void HandleSignal(CardsBoughtSignal signal) => Track("boughtCard", new()
    {
        ["cardPrice"] = gameManager.BingoCardPrice.Value, ["numberOfBoughtCards"] = signal.NumberBought,
        ["firstTimeBuy"] = signal.FirstTime,
    });
}

public class EndOfRoundHandler3(
    ISignalSubscriber signalSubscriber,
    IMessageSubscriber messageSubscriber,
    IJavascriptTrackerManager trackerManager)
    : JavascriptTrackerHandler<EndOfRoundSignal>(signalSubscriber, messageSubscriber, trackerManager)
{
    protected override void HandleSignal(EndOfRoundSignal signal)
    {
        if (signal.CurrentPlayerPlayed) Track("firstTimeFinishGame");
    }
}

public class JavascriptTrackerInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<JavascriptTrackerManager>();
}
