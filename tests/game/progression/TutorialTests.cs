using Orb.Bingo.AutoOpen;
using Orb.Bingo.Campaigns.Overlay;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.NestedBuckets;
using Orb.Bingo.Experience;
using Orb.Bingo.Toast;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client;
using Orb.Common.Promotions;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using TutorialRecord = com.orbalt.common.nio.cmd.data.Tutorial;

namespace Orb.Game.Tests.Progression;

/// <summary>Explanations as the server describes them.</summary>
public sealed class TutorialTests : IDisposable
{
    static readonly TutorialEvent moment = new("moment");

    sealed class Lesson(ITutorialManager manager, Quiet quiet, List<string> told) : TutorialBingoBase(manager, quiet)
    {
        public override string Trigger => moment.Name;

        /// <summary>The player hasn't done yet what the step is about.</summary>
        public bool Held { get; set; }

        protected override System.Collections.IEnumerator StartTutorialStepImpl(TutorialStep step)
        {
            told.Add(step.settings!.GetValueOrDefault("name") ?? "");
            yield return base.StartTutorialStepImpl(step);
            while (Held) yield return null;
        }
    }

    sealed class Manager(
        IMessageSubscriber messages,
        ISignalSubscriber signals,
        IToastManager toasts,
        ICampaignsOverlayManager campaigns,
        IPromotionsManager promotions,
        List<string> told) : TutorialManager(messages, signals)
    {
        protected override IEnumerable<TutorialBase> CreateTutorials() => [new Lesson(this, new(toasts, campaigns, promotions), told)];
    }

    readonly World world = new();
    readonly FakeServer server = new();
    readonly List<string> told = [], calls = [];
    readonly IPromotionsManager promotions = Fake.Of<IPromotionsManager>();
    readonly Manager manager;
    Flags flags = Flags.Normal;

    public TutorialTests()
    {
        _ = new Env();
        Env.Put("ENABLE_TUTORIAL", true);
        var canvas = new Node("Windows", world.Root).Add<CanvasRoot>();
        var c = Container.Root = server.Container;
        c.BindInstance(Fake.Of<IWindowManagerFactory>(("GetMainCanvas", _ => canvas)));
        c.BindInstance(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => flags)));
        c.BindInstance(Fake.Of<ICurrentUserNestedBucketsManager>(("UserNestedBuckets", _ => new List<long> { 7 })));
        c.BindInstance(Fake.Of<ICurrentUserExperienceManager>(("GetLevelExperienceData", _ => new LevelExperienceData(3, 0, 0))));
        c.BindInstance(ClientStage.Notes.Of<IToastManager>(calls));
        c.BindInert<ICampaignsOverlayManager>();
        c.BindInstance(promotions);
        c.BindInstance(told);
        c.Bind<Manager>();
        c.Start();
        manager = c.Resolve<Manager>();
    }

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
        _ = new Env();
    }

    static TutorialStep Step(string name, sbyte order = 1, params (string Key, string Value)[] more)
    {
        var settings = new Dictionary<string, string?> { ["name"] = name };
        foreach (var (key, value) in more) settings[key] = value;
        return new() { order = order, settings = settings };
    }

    static TutorialRecord Record(int id, Action<TutorialRecord>? change = null)
    {
        var record = new TutorialRecord { id = id, groupId = 1, platform = 255, trigger = moment.Name, steps = [Step("step")] };
        change?.Invoke(record);
        return record;
    }

    void Tell(params TutorialRecord[] records) => server.Container.Resolve<IMessageSyncSender>().Send(new STutorialsSync
    {
        Tutorials = [.. records],
        TutorialGroups = new() { [1] = new() { id = 1 }, [2] = new() { id = 2, status = TutorialStatus.disabled } },
    });

    bool Start() => manager.StartTutorialByTrigger(moment, TutorialGameModes.NONE_SPECIFIC.Code);

    void Wait(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .05) world.Step(.05);
    }

    public static TheoryData<string, Action<TutorialRecord>, bool> Fitting => new()
    {
        { "another bucket", t => t.bucketId = 8, false }, { "his bucket", t => t.bucketId = 7, true },
        { "another mode", t => t.gameMode = 1, false }, { "too high a level", t => (t.minLevel, t.maxLevel) = (4, 9), false },
        { "no highest level", t => t.minLevel = 9, true }, { "phones", t => t.platform = 0x48, true },
        { "tablets", t => t.platform = 0x50, false },
        { "no mobile device", t => t.platform = 8, false }, { "on trial", t => t.status = TutorialStatus.testing, false },
        { "a group that is off", t => t.groupId = 2, false }, { "no steps", t => t.steps = [], false },
    };

    [Theory, MemberData(nameof(Fitting))]
    public void Only_what_suits_the_player_is_explained(string what, Action<TutorialRecord> change, bool fits)
    {
        Tell(Record(1, change));
        Assert.True(Start() == fits, what);
    }

    [Fact]
    public void The_first_in_order_runs_alone_and_staff_see_what_is_on_trial()
    {
        Tell(Record(1, t => t.priority = 2), Record(2, t => t.priority = 1), Record(3, t => (t.priority, t.bucketId) = (1, 7)),
            Record(4, t => t.status = TutorialStatus.testing));
        Assert.True(Start());
        Assert.Equal(3, manager.CurrentTutorial!.TutorialSettings!.id);
        Assert.False(Start());
        manager.Clear();
        flags = Flags.Admin;
        Assert.True(Start());
        Assert.Equal(4, manager.CurrentTutorial!.TutorialSettings!.id);
    }

    /// <summary>What can't go on is passed over, and what can't be read of the counts too.</summary>
    [Fact]
    public void Steps_run_in_order_and_are_counted()
    {
        Env.Put("USER_CFG_TUTORIAL_FINISH_COUNT_COMMON", "5:2,oops,1:1");
        Tell(Record(1, t =>
        {
            t.finishCount = 2;
            t.steps =
            [
                Step("last", 4), Step("odd flag", 1, ("PombyActive", "perhaps")), Step("odd place", 2, ("PombySettings", "{\"size\":")),
                new() { order = 0 }, Step("first", 3, ("PombyActive", "true"), ("PombySettings", "{\"size\": {\"x\": 70}}")),
            ];
        }));
        Assert.True(Start());
        Wait(.2);
        Assert.False(promotions.CanShowOverlay);
        Assert.Equal(new(70, 510), world.Root.FindDeep("TutorialObjectPomby")!.SizeDelta);
        Wait(2);
        Assert.Equal(["first", "last"], told);
        Assert.Null(manager.CurrentTutorial);
        Assert.True(promotions.CanShowOverlay);
        Assert.Equal("5:2,1:2", Env.GetString("USER_CFG_TUTORIAL_FINISH_COUNT_COMMON"));
        manager.Clear();
        Assert.False(Start());
    }

    [Fact]
    public void Nothing_that_was_just_coming_stays_after_the_end()
    {
        Tell(Record(1, t => t.steps = [Step("step", 1, ("PombyActive", "true"))]));
        Start();
        Wait(.15);
        var host = world.Root.FindDeep("TutorialObjectPomby")!;
        Assert.True(host.Active);
        manager.Clear();
        Wait(2);
        Assert.False(host.Active);
    }

    [Fact]
    public void Skipping_one_ends_all_and_leaves_nothing_stopped()
    {
        Tell(Record(1, t => t.steps = [Step("step", 1, ("SkipTutorialButtonActive", "True"))]));
        Start();
        ((Lesson)manager.CurrentTutorial!).Held = true;
        Wait(1);
        void Press(string name) => world.Root.FindDeep(name)!.Get<Button>()!.Clicked!.Invoke();
        Press("SkipButton");
        Wait(.1);
        Assert.Equal(0, Clock.Scale);
        Wait(1);
        Press("Ok");
        Wait(1);
        Assert.Equal(1, Clock.Scale);
        Assert.Null(manager.CurrentTutorial);
        Assert.True(promotions.CanShowOverlay);
        manager.Clear();
        Assert.False(Start());
    }
}
