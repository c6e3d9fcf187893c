/*
 * Checks what outside services are told about a player by sending signals or server messages and
 * recording the calls that come out the other end. Fakes route their calls through Note, and the
 * device test subscribes to the outgoing requests itself, but both write to the list told, which
 * the assertions compare. Each test wires up its own FakeServer container, except the log test,
 * which just calls a formatter. Where handlers are bound, they are bound before Start, and the
 * server speaks after it.
 */
using Orb.Bingo.Analytics.AppsFlyer;
using Orb.Bingo.Analytics.Firebase;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Game;
using Orb.Bingo.Login;
using Orb.Common.Push;
using Orb.Framework.Analytics.Firebase;
using Orb.Framework.Core.Signals;
using Orb.Framework.Notifications.PlatformClient.Handlers.Sync;
using Orb.Framework.Notifications.Proxy;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.Notifications.Signals;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.SharedSignals.LoginSignals;
using Orb.Framework.Source.Observers;
using Orb.Framework.Support.PlatformClient.Messages.Notify;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Services;

/// <summary>What the operator and his services learn of a player.</summary>
public sealed class ReportTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so the list starts empty and
    /// order within it is the order of the calls.
    /// </summary>
    readonly List<string> told = [];

    /// <summary>
    /// Turns a faked call into one line: the first argument, then the pairs of the second as
    /// key=value. With no pairs the join leaves a trailing space, which Trim removes, so a level
    /// event reads "af_level_12" and SetUserId reads "7". The null result suits calls whose return
    /// value isn't used here.
    /// </summary>
    object? Note(object?[] arguments)
    {
        var data = arguments.Length > 1 ? (IEnumerable<KeyValuePair<string, string>>)arguments[1]! : [];
        told.Add($"{arguments[0]} {string.Join(' ', data.Select(p => $"{p.Key}={p.Value}"))}".Trim());
        return null;
    }

    [Fact]
    public void Attribution_events_follow_what_happens_in_the_game()
    {
        using var server = new FakeServer();
        var signals = server.Container.Resolve<ISignalSender>();
        var service = Fake.Of<IAttributionService>(("SendEvent", Note));
        new AppsFlyerAdapter(service).Init(server.Container.Resolve<ISignalSubscriber>());

        // A purchase that isn't the first must leave no trace: the expected list begins with the
        // 250000 purchase below.
        signals.Send(new Orb.Bingo.Game.CardsBoughtSignal { FirstTime = false, NumberBought = 1 });
        signals.Send(new Orb.Bingo.Game.CardsBoughtSignal
        { FirstTime = true, CardValue = 250000, NumberBought = 3, DaubingMode = DaubingMode.Manual });
        // With DaubingMode.None the event carries no af_content_type pair, whereas Manual above
        // adds one.
        signals.Send(new Orb.Bingo.Game.CardsBoughtSignal
        {
            FirstTime = true, CardValue = 5, NumberBought = 1, DaubingMode = DaubingMode.None,
        });
        signals.Send(new LevelUpSignal { Level = 12 });
        signals.Send(new Orb.Bingo.Login.RegistrationFinishedSignal { LoginType = LoginTypeEnum.Apple });
        signals.Send(new WheelOfFortuneSpinSignal { WheelName = "golden" });
        // Any wheel reported here must be the golden one; this spin has no entry in the expected
        // list.
        signals.Send(new WheelOfFortuneSpinSignal { WheelName = "another" });
        signals.Send(new BonusClaimedSignal { GiftType = "hourly" });
        Assert.Equal(
        [
            "af_first_card_bought af_price=250000 af_content_type=Manual af_quantity=3", "af_first_card_bought af_price=5 af_quantity=1",
            "af_level_12", "af_complete_registration af_registration_method=Orbalt", "af_golden_spin",
            "af_bonus_claimed af_content_type=hourly",
        ], told);
    }

    [Fact]
    public void The_service_that_counts_knows_who_plays()
    {
        using var world = new World();
        using var server = new FakeServer();
        server.Container.BindInstance(Fake.Of<IFirebaseAnalytics>(("SetUserId", Note)));
        server.Container.Bind<LoginOkSyncHandler>();
        server.Container.Bind<AnalyticsFirebaseAdapter>();
        server.Container.Start(world);
        // The uid of the login message has to travel through the sync handler and the adapter to
        // SetUserId, where Note writes it down as text.
        server.Say(new SLoginOK { MessageId = Protocol.S_LOGIN_OK, uid = 7, name = "Anna" });
        Assert.Equal(["7"], told);
    }

    [Theory]
    [InlineData("Ben Anna", false)]
    [InlineData("Ben", true)]
    [InlineData("", true)]
    public void A_device_is_told_only_when_the_operator_does_not_know_it(string known, bool expected)
    {
        using var world = new World();
        using var server = new FakeServer();
        var c = server.Container;
        c.Bind<LoadedSyncHandler>();
        c.BindInstance(Fake.Of<IPushService>(("UserId", _ => "device")));
        c.Bind<OneSignalExternalIdObserver>();
        c.Start(world);
        var (signals, subscriber) = (c.Resolve<ISignalSender>(), c.Resolve<ISignalSubscriber>());
        subscriber.Subscribe<UsersByExternalIdentifiersRequest>(r => told.Add("? " + r.Identifier));
        subscriber.Subscribe<ExternalIdentifiersRequest>(r => told.Add("! " + r.Identifier));

        signals.Send(new UserIdentifiedSignal { Username = "Anna" });
        server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        // Identifying the user and loading lead to a question about the device and nothing more;
        // registering it has to wait for the answer.
        Assert.Equal(["? device"], told);
        // An empty case stands for an answer with no list at all, so null is sent instead of an
        // array holding one empty name.
        signals.Send(new GetUsersByExternalIdSuccessSignal { Usernames = known == "" ? null : known.Split(' ') });
        // "Ben Anna" contains the identified Anna, so the device isn't registered again; "Ben"
        // alone or a null list means it must be.
        Assert.Equal(expected, told.Contains("! device"));
    }

    [Fact]
    public void The_log_doesn_t_repeat_itself_when_it_is_sent()
        => Assert.DoesNotContain("what was logged", new DefaultLogFormatter().Format(new BugReportNotify { LogText = "what was logged" }));
}
