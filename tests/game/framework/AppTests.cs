/*
 * Tests application services: feature switches, clearing on sign-out, pause and focus, session
 * state, tablet detection, name lookups and state behaviors. Most tests build their own world or
 * container and watch the outcome through a shared list or captured log. Features, pause events,
 * AppState and the device are static, so the tests that subscribe or swap the device undo that in
 * a finally block.
 */
using Orb.Common.Build;
using Orb.Framework;
using Orb.Framework.Clearable;
using Orb.Framework.Clearable.Signals;
using Orb.Framework.Core;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.ContainerExtension;
using Orb.Framework.Core.Pause;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.StateMachines;
using Orb.Framework.Network.Messages.LogFormatter;
using Stateless;

namespace Orb.Game.Tests.Framework;

public class AppTests
{
    [Fact]
    public void Features_are_switched_and_views_follow()
    {
        using var world = new World();
        // Features missing from the dictionary take the handling given, here enabled. InboxMails
        // thus counts as enabled by itself, while InboxMailsEnabled is false because Inbox is off.
        FeaturesConfig.Init(new Dictionary<Feature, bool> { [Feature.Inbox] = false }, NonExistentFeatureHandling.Enabled);
        Assert.True(FeaturesConfig.PaymentsEnabled && FeaturesConfig.IsFeatureEnabled(Feature.InboxMails)
            && !FeaturesConfig.InboxMailsEnabled);
        var shown = new Node("shown", world.Root);
        var hidden = new Node("hidden", world.Root);
        var view = new Node("view", world.Root);
        foreach (var (target, inverted) in new[] { (shown, false), (hidden, true) })
        {
            // Two followers sit on one view and are configured before the first step: one shows
            // its target while Missions is on, the inverted one while it is off.
            var follower = view.Add<ActivationByFeatureState>();
            (follower._feature, follower._target, follower._inverted) = (Feature.Missions, target, inverted);
        }
        world.Step(.01);
        Assert.True(shown.Active && !hidden.Active);
        // Ignore leaves unlisted features as they were, so payments stay enabled although the
        // dictionary does not mention them.
        FeaturesConfig.Init(new Dictionary<Feature, bool> { [Feature.Missions] = false }, NonExistentFeatureHandling.Ignore);
        Assert.True(!shown.Active && hidden.Active && FeaturesConfig.PaymentsEnabled);
        // With the view and its followers gone, a further Init must still work.
        view.DestroyNow();
        FeaturesConfig.Init(new Dictionary<Feature, bool>(), NonExistentFeatureHandling.Disabled);
        Assert.True(hidden.Active && !FeaturesConfig.PaymentsEnabled);
        // The value 3 is refused even though the dictionary is empty.
        Assert.Throws<ArgumentOutOfRangeException>(()
            => FeaturesConfig.Init(new Dictionary<Feature, bool>(), (NonExistentFeatureHandling)3));
    }

    sealed class Wallet : IClearable
    {
        public int Coins = 5;
        public void Clear() => Coins = 0;
    }

    sealed class Broken : IClearable
    {
        public void Clear() => throw new InvalidOperationException("stuck");
    }

    [Fact]
    public void Signing_out_clears_every_service()
    {
        using var log = new LogCapture();
        var container = new Container();
        container.Bind<LogFormatterResolver>();
        container.Install<SignalInstaller>();
        // Bound ahead of the wallet on purpose of the check: its exception must be logged and must
        // not keep the wallet from being cleared.
        container.Bind<Broken>();
        container.Bind<Wallet>();
        container.Bind<ClearableManager>();
        container.Start();
        var signals = container.Resolve<ISignalSender>();
        signals.SendEmpty<ClearSignal>();
        Assert.Equal(0, container.Resolve<Wallet>().Coins);
        Assert.Contains("Log        ClearableSystem stuck", log.Lines);
        // After the container is disposed the signal no longer reaches the manager, so these coins
        // survive.
        container.Resolve<Wallet>().Coins = 7;
        container.Dispose();
        signals.SendEmpty<ClearSignal>();
        Assert.Equal(7, container.Resolve<Wallet>().Coins);
    }

    sealed class Sleeper(List<string> seen) : IApplicationPauseHandler
    {
        public void OnPauseEnter() => seen.Add("enter");
        public void OnPauseExit() => seen.Add("exit");
    }

    sealed class Grumbler : IApplicationPauseHandler
    {
        public void OnPauseEnter() => throw new InvalidOperationException();
        public void OnPauseExit() { }
    }

    [Fact]
    public void Pause_and_focus_are_told_once()
    {
        using var log = new LogCapture();
        using var world = new World();
        var seen = new List<string>();
        var container = new Container();
        container.BindInstance(seen);
        // Throws on entering pause, and the Sleeper bound after it must still be told.
        container.Bind<Grumbler>();
        container.Bind<Sleeper>();
        container.Install<CoreInstaller>();
        container.Install<PauseInstaller>();
        container.Bind<LogFormatterResolver>();
        container.Start(world);
        // Kept in variables because the events are static and the same delegates have to be
        // removed in the finally block.
        Action<PauseStatus> pause = s => seen.Add(s.ToString());
        Action<FocusStatus> focus = s => seen.Add(s.ToString());
        PauseManager.OnPauseStatusChange += pause;
        PauseManager.OnApplicationFocusChange += focus;
        try
        {
            AppState.Focused = true;
            AppState.Paused = true;
            Assert.True(PauseManager.IsPause && PauseManager.HasFocus);
            AppState.Paused = false;
            AppState.Focused = false;
            // The static event comes before the handlers: "Pause" precedes "enter", and "Unpause"
            // precedes "exit".
            Assert.Equal(["HasFocus", "Pause", "enter", "Unpause", "exit", "LostFocus"], seen);
        }
        finally
        {
            PauseManager.OnPauseStatusChange -= pause;
            PauseManager.OnApplicationFocusChange -= focus;
        }
    }

    [Fact]
    public void The_session_reports_real_changes()
    {
        var session = new SessionInfo();
        Assert.Equal(19, session.SessionId.Length);
        var seen = new List<string>();
        session.SessionStateChanged += (state, id, changed) => seen.Add($"{state} {id} {changed}");
        session.ChangeState(SessionState.Started, session.SessionId);
        // Same state and same id, so no event is raised. The next call keeps the state but brings
        // a new id, which does count, making two events for three calls.
        session.ChangeState(SessionState.Started, session.SessionId);
        session.ChangeState(SessionState.Started, "7");
        Assert.Equal(2, seen.Count);
        Assert.Equal("Started 7 True", seen[^1]);
    }

    /// <summary>
    /// 1080 by 1920 at 420 dpi is about 2.6 by 4.6 inches, a phone; 1600 by 2560 at 213 dpi is
    /// about 7.5 by 12, a tablet. A density of 0 allows no such division, and the screen still has
    /// to count as a tablet.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 420, false)]
    [InlineData(1600, 2560, 213, true)]
    [InlineData(1600, 2560, 0, true)]
    public void Large_screens_are_tablets(int width, int height, float dpi, bool tablet)
    {
        var before = Device.Current;
        try
        {
            Device.Current = before with { Width = width, Height = height, Dpi = dpi };
            Assert.Equal(tablet, OrbAppInfo.IsTablet);
            // Here the device kind by itself must lead to the same answer.
            Device.Current = new Device(tablet ? DeviceKind.Tablet : DeviceKind.Phone);
            Assert.Equal(tablet, OrbAppInfo.IsTablet);
        }
        finally { Device.Current = before; }
    }

    [Fact]
    public void Names_and_versions()
    {
        Assert.Equal(["457", "7"], [BuildConfig.VersionOf("3.12.457"), BuildConfig.VersionOf("7")]);
        Assert.Equal("LOGIN_FAILED_BANNED", ProtocolConstResolver.GetConstName("LOGIN_FAILED_", 4));
        // The type of the value counts as well as its number: 4 as an int is found, as a short it
        // is not.
        Assert.Null(ProtocolConstResolver.GetConstName("LOGIN_FAILED_", (short)4));
        Assert.Null(ProtocolConstResolver.GetConstName("LOGIN_FAILED_", 400));
    }

    enum Lamp { Off, Warming, On }

    sealed class Behavior : StateBehavior<Lamp, string>
    {
        /// <summary>
        /// Filled before OnInitialize runs, which already writes to it.
        /// </summary>
        [Inject] readonly List<string> log = null!;
        protected override void OnInitialize() => log.Add("made");
        public override void OnEntry()
        {
            log.Add("in");
            // Fires from within the entry action, so the machine leaves Warming again without a
            // trigger from outside.
            Fire("warm");
        }
        public override void OnExit() => log.Add("out");
    }

    [Fact]
    public void A_state_behavior_drives_its_machine()
    {
        var log = new List<string>();
        var container = new Container();
        container.BindInstance(log);
        var machine = new StateMachine<Lamp, string>(Lamp.Off);
        var factory = container.Create<StateBehaviorFactory<Lamp, string>>();
        // The factory is given the machine before it makes the behavior, whose Fire has to reach
        // that machine.
        factory.Initialize(machine);
        machine.Configure(Lamp.Off).Permit("switch", Lamp.Warming);
        machine.Configure(Lamp.Warming).AssignBehavior(factory.CreateBehavior<Behavior>()).Permit("warm", Lamp.On);
        // One trigger carries the machine through two transitions: Off to Warming, whose entry
        // fires "warm", and on to On.
        machine.Fire("switch");
        Assert.Equal(Lamp.On, machine.State);
        Assert.Equal(["made", "in", "out"], log);
    }
}
