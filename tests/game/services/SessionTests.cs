/*
 * Checks which session messages reach the server when a player goes through the tutorial, signs in
 * or pauses the app. Start builds a tracking container on a given FakeServer, while the login
 * model and the world belong to the test and outlive a single container, so a second Start plays
 * the part of a later session. Signals go in through ISignalSender, World.Step lets time pass for
 * delivery, and server.Told holds what arrived. The pause test wires its own smaller container
 * instead of using Start.
 */
using Orb.Bingo.Analytics.UserSession;
using Orb.Bingo.Analytics.UserSession.FTUE;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Client;
using Orb.Framework.Analytics;
using Orb.Framework.Analytics.UserSession.Delivery;
using Orb.Framework.Analytics.UserSession.Network.Handlers;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.SessionInfoProvider;
using Orb.Framework.SessionInfoProvider.Network.Handlers;
using Orb.Framework.SharedModels.Login;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Services;

public sealed class SessionTests : IDisposable
{
    readonly World world = new();
    readonly FakeServer server = new();
    readonly SharedLoginModel login = new();

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
        // The transmitter's file would otherwise carry events into the next test. File.Delete
        // accepts a file that doesn't exist, so tests that never wrote one can end here too.
        File.Delete(DataFolder.Of(NetworkMessageTransmitter.FileName));
    }

    /// <summary>
    /// Binds the configurations, handlers and installers, then starts the container. The flag
    /// tracked switches tutorial tracking alone; internal session tracking stays enabled. The login
    /// model is the shared field, so changing its state later affects a container that is already
    /// running.
    /// </summary>
    Container Start(FakeServer server, bool tracked = true)
    {
        var c = server.Container;
        c.BindInstance<ISharedLoginModel>(login);
        c.BindInstance(new UserSessionTrackingConfig { EnableInternalUserSessionTracking = true });
        c.BindInstance(new FTUETrackingConfig { EnableFtueTracking = tracked });
        c.Bind<SessionInfo>();
        c.BindInstance(Inert.Of<IGsidManager>());
        c.BindInstance(Inert.Of<Orb.Common.Room.IRoomsManager<Orb.Bingo.Room.IBingoRoom>>());
        c.Bind<UserSessionEventNotifyHandler>();
        c.Bind<SLoadedHandler>();
        c.Install<Orb.Framework.Analytics.UserSession.UserSessionAnalyticsInstaller>();
        c.Install<AnalyticsUserSessionFTUEInstaller>();
        c.Bind<FTUEAdapter>();
        c.Bind<AnalyticsManager>();
        c.Bind<AnalyticsInitializer>();
        c.Start(world);
        return c;
    }

    [Fact]
    public void What_a_new_player_does_is_told_once_he_is_signed_in_perhaps_in_a_later_session()
    {
        // The first server is disposed before the second starts, so whatever the second one
        // receives from this block must have outlived its container.
        using (var before = new FakeServer())
        {
            var signals = Start(before).Resolve<ISignalSender>();
            signals.SendEmpty<ClassicGameTutorialStartedSignal>();
            signals.SendEmpty<JoinedRoomSignal>();
            signals.Send(new ClassicGameTutorialSkippedSignal { EventSubType = "step 3" });
            // One step is enough to deliver an event to a signed-in player, as the loop below
            // shows, so an empty list here means the events are being held back for the login.
            world.Step(.02);
            Assert.Empty(before.Told);
        }

        var c = Start(server);
        var now = c.Resolve<ISignalSender>();
        c.Resolve<ITutorialSessionTrackingManager>().PrepareTutorialSessionTracking(skip: true);
        server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        // Each signal is sent twice, but the expected list has one buyCard and one daubNumber:
        // repeats are not reported.
        for (var i = 0; i < 2; i++)
        {
            now.SendEmpty<CardsBoughtSignal>();
            now.SendEmpty<DaubNumberSignal>();
        }
        login.State.Value = LoginState.SignedInGameServerIdle;
        for (var i = 1; i <= 6; i++)
        {
            world.Step(.02);
            // Delivery takes one event per step, so the count goes 1, 2, 3, 4, 5. The sixth step
            // proves that nothing is left over, such as a repeated purchase.
            Assert.Equal(Math.Min(i, 5), server.Told.Count);
        }
        Assert.Equal(
            [
                "start tutorial_start ", "skip step 3 ", "joinRoom tutorial_skip ", "buyCard tutorial_skip ",
                "daubNumber tutorial_skip manual"
            ],
            server.Told.Cast<CUserSessionEvent>().Select(e => $"{e.eventName} {e.eventSubType} {e.eventSubSubType}"));
    }

    [Fact]
    public void Nothing_is_told_unless_the_server_asks_for_it()
    {
        // The player is signed in and time passes, just as in the successful case, so the silence
        // comes from the disabled tutorial flag.
        Start(server, tracked: false).Resolve<ISignalSender>().SendEmpty<ClassicGameTutorialStartedSignal>();
        login.State.Value = LoginState.SignedInGameServerIdle;
        world.Step(.02);
        Assert.Empty(server.Told);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_server_hears_of_pauses_while_it_is_there(bool connected)
    {
        server.Container.BindInstance<IPlatformNetClient>(new Line(connected));
        server.Container.Bind<SessionInfo>();
        server.Container.Bind<SessionUpdateNotifyHandler>();
        server.Container.Bind<SessionPauseNotifyHandler>();
        server.Container.Install<SessionInfoProviderInstaller>();
        server.Container.Start(world);
        // Drops whatever starting the container sent, so that the comparison covers the two
        // changes of state below.
        server.Told.Clear();
        AppState.Paused = true;
        // Going back to false triggers the update message and also leaves the static state
        // unpaused for other tests.
        AppState.Paused = false;
        var id = Installation.Session.ToString();
        // When connected, the pause message must come before the update, both with the session id
        // as text. Without a connection nothing may be sent.
        Assert.Equal(connected ? [(Protocol.C_PAUSE_AWSMA_SESSION, id), (Protocol.C_UPDATE_AWSMA_SESSION, id)] : [],
            server.Told.Cast<Msg.Str>().Select(m => (m.MessageId, m.Value)));
    }

    /// <summary>
    /// A connection whose state is fixed by the constructor. Its methods do nothing and its events
    /// discard their handlers, so no disconnect is ever announced.
    /// </summary>
    sealed class Line(bool connected) : IPlatformNetClient
    {
        public string? ServerUrl => null;
        public int Port => 0;
        public bool IsConnected => connected;
        public event Action<Orb.Framework.Core.Network.DisconnectReason>? Disconnected { add { } remove { } }
        public event Action<string?>? DisconnectEvent { add { } remove { } }
        public void Connect(string serverUrl, int port) { }
        public void Disconnect(Orb.Framework.Core.Network.DisconnectReason reason) { }
    }
}
