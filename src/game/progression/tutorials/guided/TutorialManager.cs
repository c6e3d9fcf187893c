using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.NestedBuckets;
using Orb.Bingo.Layout;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using TutorialRecord = com.orbalt.common.nio.cmd.data.Tutorial;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Knows what there is to explain, and lets one explanation at a time run when its moment has come.</summary>
public abstract class TutorialManager : Presenter<TutorialScreenView>, ITutorialManager
{
    const int EveryPlatform = 255, Mobile = 0x40, Tablet = 0x10, Phone = 8;

    readonly Dictionary<string, List<TutorialRecord>> tutorialsByTrigger = [];
    readonly Dictionary<int, TutorialGroup> groups = [];
    readonly TutorialCounters counters = new();
    List<TutorialBase>? tutorials;
    bool skipped;

    [Inject] readonly ICurrentUserMembershipManager membershipManager = null!;
    [Inject] readonly ICurrentUserNestedBucketsManager nestedBucketsManager = null!;
    [Inject] readonly ICurrentUserExperienceManager experienceManager = null!;
    [Inject] readonly IWindowManagerFactory windows = null!;

    protected TutorialManager(IMessageSubscriber messages, ISignalSubscriber signals)
    {
        messages.Subscribe<STutorialsSync>(Update);
        signals.Subscribe<LogoutSignal>(Logout);
    }

    public Action? OnTutorialSkipped { get; set; }
    public bool NeedShowTutorial { get; set; }
    public TutorialBase? CurrentTutorial { get; private set; }
    public TutorialEvent? CurrentTutorialEvent { get; private set; }

    /// <summary>The client's own, which join each catalogue of the server.</summary>
    protected virtual IReadOnlyList<TutorialRecord> LocalTutorialsSettings => [];

    /// <summary>Made at the first use.</summary>
    protected List<TutorialBase> Tutorials => tutorials ??= [.. CreateTutorials()];
    protected abstract IEnumerable<TutorialBase> CreateTutorials();

    // ---- what there is

    void Update(STutorialsSync message)
    {
        tutorialsByTrigger.Clear();
        foreach (var tutorial in message.Tutorials.Concat(LocalTutorialsSettings))
        {
            var trigger = tutorial.trigger ?? "";
            if (!tutorialsByTrigger.TryGetValue(trigger, out var list)) tutorialsByTrigger[trigger] = list = [];
            list.Add(tutorial);
            OrbLog.Log(LogType.Tutorial, "Adding {0} for trigger {1}", tutorial.id, trigger);
        }
        foreach (var (trigger, list) in tutorialsByTrigger.ToArray())
            tutorialsByTrigger[trigger] = [.. list.OrderBy(t => t.priority).ThenByDescending(t => t.bucketId)];
        groups.Clear();
        foreach (var (id, group) in message.TutorialGroups) groups[id] = group;
        counters.Read();
    }

    TutorialRecord? GetTutorialByTrigger(TutorialEvent trigger, int gameMode)
        => tutorialsByTrigger.GetValueOrDefault(trigger.Name)?.Find(t => IsEnabled(t) && IsInBucket(t) && t.gameMode == gameMode
            && IsLevelFits(t) && IsCurrentPlatformFits(t.platform)
            && IsBelow(t.startCount, start: true, t.groupId) && IsBelow(t.finishCount, start: false, t.groupId));

    /// <summary>The staff also sees what is switched off or being tested.</summary>
    bool IsEnabled(TutorialRecord tutorial)
        => tutorial.status == TutorialStatus.enabled
            && (groups.GetValueOrDefault(tutorial.groupId)?.status ?? TutorialStatus.enabled) == TutorialStatus.enabled
            || membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);

    bool IsInBucket(TutorialRecord tutorial)
        => tutorial.bucketId == 0 || nestedBucketsManager.UserNestedBuckets?.Contains(tutorial.bucketId) == true;

    bool IsLevelFits(TutorialRecord tutorial)
    {
        var level = experienceManager.GetLevelExperienceData().Level;
        return tutorial.maxLevel == 0 || level >= tutorial.minLevel && level <= tutorial.maxLevel;
    }

    static bool IsCurrentPlatformFits(int platform)
    {
        OrbLog.Log(LogType.Tutorial, "Tutorial Platform: {0}", platform);
        if (platform == EveryPlatform || IsMobilePlatformFits(platform)) return true;
        OrbLog.LogWarning(LogType.Tutorial, "CurrentPlatform doesn't fit tutorial!");
        return false;
    }

    static bool IsMobilePlatformFits(int platform) => (platform & Mobile) != 0 && (platform & (LayoutManager.IsTablet ? Tablet : Phone)) != 0;

    bool IsBelow(int limit, bool start, int group)
    {
        var count = GetCount(start, group);
        if (limit == 0 || count < limit) return true;
        OrbLog.LogWarning(LogType.Tutorial, start ? "Tutorial.startCount {0} | {1}" : "Tutorial.finishCount {0} | {1}", limit, count);
        return false;
    }

    int GetCount(bool start, int groupId)
        => groups.TryGetValue(groupId, out var group) ? counters.Get(start, group.gameId == 0, groupId) : 0;

    public void IncCount(bool start, int groupId)
    {
        if (groups.TryGetValue(groupId, out var group)) counters.Add(start, group.gameId == 0, groupId);
    }

    // ---- one at a time

    public bool StartTutorialByTrigger(TutorialEvent trigger, int mode)
    {
        NeedShowTutorial = false;
        if (skipped || !Env.GetBoolean("ENABLE_TUTORIAL")) return false;
        OrbLog.LogWarning(LogType.Tutorial, "StartTutorialByTrigger: " + trigger.Name);
        if (GetTutorialByTrigger(trigger, mode) is not { } settings) return Refuse("TutorialSettings are null");
        if (CurrentTutorial != null)
            return Refuse($"Another tutorial is already running: {CurrentTutorial.GetType().Name} | Can't start {trigger.Name}");
        if (Tutorials.Find(t => t.Trigger == settings.trigger) is not { } tutorial) return Refuse($"No tutorial by id {settings.id} found!");
        if (settings.steps is not { Count: > 0 }) return Refuse($"No tutorial steps by tutorial id {settings.id} found!");
        if (!tutorial.CanStart) return false;
        tutorial.TutorialSettings = settings;
        var screen = CreateScreen();
        screen.Node.Active = true;
        screen.InputBlocked = tutorial.NeedInputBlocked;
        (CurrentTutorial, CurrentTutorialEvent) = (tutorial, trigger);
        OrbLog.Log(LogType.Tutorial, LogLevel.Debug, "Starting tutorial " + tutorial.GetType().Name);
        tutorial.StartTutorial();
        return true;
    }

    static bool Refuse(string why)
    {
        OrbLog.LogWarning(LogType.Tutorial, why);
        return false;
    }

    TutorialScreenView CreateScreen()
    {
        if (view.Live() is { } made) return made;
        var node = Templates.Build("tutorial/TutorialScreen", windows.GetMainCanvas().Node)!;
        node.Active = false;
        return view = node.Get<TutorialScreenView>()!;
    }

    public T CreateTutorialObject<T>() where T : Component => Templates.Build("tutorial/" + typeof(T).Name, CreateScreen().Node)!.Get<T>()!;

    public bool TutorialSkipped
    {
        set
        {
            skipped = true;
            CurrentTutorial?.FinishTutorial(bySkip: true, checkShowDialogs: false);
            if (view.Live() is { } screen) screen.InputBlocked = true;
            OnTutorialSkipped?.Invoke();
        }
    }

    public void FinishTutorial()
    {
        if (CurrentTutorial is not { } tutorial)
        {
            OrbLog.Log(LogType.Tutorial, LogLevel.Info, "No tutorial currently playing!");
            return;
        }
        (CurrentTutorial, CurrentTutorialEvent) = (null, null);
        tutorial.StopCurrentCoroutineAndHide();
        if (view.Live() is { } screen) screen.Node.Active = false;
    }

    public void ResetCurrentTutorial()
    {
        if (CurrentTutorial is not { MustRestartAfterReconnection: true } tutorial)
        {
            OrbLog.Log(LogType.Tutorial, LogLevel.Debug,
                CurrentTutorial == null ? "No tutorial currently playing!" : "Actual tutorial doesn't need to restart");
            return;
        }
        OrbLog.LogWarning(LogType.Tutorial, "{0} reset", tutorial.GetType().Name);
        tutorial.ShownInSession = false;
        var trigger = CurrentTutorialEvent!;
        FinishTutorial();
        StartTutorialByTrigger(trigger, TutorialGameModes.NONE_SPECIFIC.Code);
    }

    void Logout(LogoutSignal signal) => Clear();

    /// <summary>Whoever comes next may need it all again.</summary>
    public void Clear()
    {
        FinishTutorial();
        foreach (var tutorial in tutorials ?? []) tutorial.ShownInSession = false;
    }
}
