using Orb.Bingo.CurrentUser.Experience;
using Orb.Common.Game;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.TutorialTooltip;

public interface ITooltipTutorialManager
{
    /// <summary>Above all content; the bubbles hang on it.</summary>
    Node? OverlayLayer { get; set; }

    /// <summary>Whoever asks for it closes it.</summary>
    Tooltip CreateTooltip(Node target, string text, TooltipAlignment alignment, float offset, float fontSize, bool animated);

    void StartTutorial(ITooltipTutorial tutorial);

    /// <param name="unComplete">It waits for its next moment, unless it is to be skipped.</param>
    void StopTutorial(ITooltipTutorial tutorial, bool unComplete, bool skip);

    /// <summary>One at a time. The task ends with it, also when it is stopped.</summary>
    Task SetTimer(int seconds, Action callback);
    void StopTimer();
}

/// <summary>Lets each explanation wait for its moment, and one at a time have it.</summary>
public class TooltipTutorialManager : ITooltipTutorialManager, IClearable, IDisposable
{
    readonly TooltipFactory _factory;
    readonly ISignalSubscriber _signals;
    readonly ICurrentUserExperienceManager _experience;
    readonly Lazy<IReadOnlyList<ITooltipTutorial>> _allTutorials;
    readonly List<ITooltipTutorial> _tooltipTutorials = [];
    bool _tutorialRunning;
    (Delay Wait, TaskCompletionSource Over)? _timer;

    public TooltipTutorialManager(TooltipFactory factory, ISignalSubscriber signals, ICurrentUserExperienceManager experience,
        Lazy<IReadOnlyList<ITooltipTutorial>> tutorials)
    {
        _factory = factory;
        _signals = signals;
        _experience = experience;
        _allTutorials = tutorials;
        _signals.Subscribe<GameLoadedSignal>(OnGameLoaded);
    }

    public Node? OverlayLayer { get; set; }

    ITooltipTutorial? RunningTutorial => _tooltipTutorials.Find(t => t.Running);

    public void Dispose()
    {
        _signals.UnsubscribeAll(this);
        _experience.LevelUp -= OnLevelUp;
    }

    public void Clear()
    {
        foreach (var tutorial in _tooltipTutorials.FindAll(t => t.Running)) tutorial.Reset();
        _tooltipTutorials.Clear();
        _experience.LevelUp -= OnLevelUp;
    }

    // ---- which ones

    void OnGameLoaded(GameLoadedSignal signal)
    {
        _tooltipTutorials.Clear();
        _tooltipTutorials.AddRange(_allTutorials.Value.Where(t => t.IsEnabled && !t.IsCompleted.Value));
        foreach (var tutorial in _tooltipTutorials.Where(Fits)) tutorial.SetupListeners();
        _experience.LevelUp -= OnLevelUp;
        if (_tooltipTutorials.Exists(t => !t.Setup)) _experience.LevelUp += OnLevelUp;
    }

    bool Fits(ITooltipTutorial tutorial)
    {
        var level = _experience.GetLevelExperienceData().Level;
        return (tutorial.MinLevel <= 0 || level >= tutorial.MinLevel) && (tutorial.MaxLevel <= 0 || level <= tutorial.MaxLevel);
    }

    void OnLevelUp(int level)
    {
        foreach (var tutorial in _tooltipTutorials.Where(t => !t.Setup && Fits(t))) tutorial.SetupListeners();
        if (_tooltipTutorials.TrueForAll(t => t.Setup)) _experience.LevelUp -= OnLevelUp;
    }

    // ---- one at a time

    public void StartTutorial(ITooltipTutorial tutorial)
    {
        if (_tutorialRunning)
        {
            OrbLog.LogWarning(LogType.TutorialTooltip, $"Can't start {tutorial.GetType().Name} - {RunningTutorial?.GetType().Name} is running.");
            return;
        }
        _tutorialRunning = true;
        tutorial.Trigger();
    }

    public void StopTutorial(ITooltipTutorial tutorial, bool unComplete, bool skip)
    {
        if (!_tutorialRunning && tutorial != RunningTutorial)
        {
            OrbLog.LogWarning(LogType.TutorialTooltip, "Can't stop tutorial. None is running.");
            return;
        }
        _tutorialRunning = false;
        if (!unComplete || skip) _tooltipTutorials.Remove(tutorial);
        else tutorial.SetupListeners();
    }

    public Tooltip CreateTooltip(Node target, string text, TooltipAlignment alignment, float offset, float fontSize, bool animated)
    {
        var view = _factory.CreateBaseTooltip(OverlayLayer.Live() ?? World.Current.Root);
        var tooltip = new Tooltip(view, target, text, alignment, offset, fontSize);
        if (!animated) view.SetTrigger(TooltipView.NO_PULSE);
        return tooltip;
    }

    // ---- the timer

    public Task SetTimer(int seconds, Action callback)
    {
        if (_timer != null)
        {
            OrbLog.LogWarning(LogType.TutorialTooltip, "Another timer is running, cannot start another one.");
            return Task.CompletedTask;
        }
        var over = new TaskCompletionSource();
        _timer = (Delay.Call(seconds, () =>
        {
            _timer = null;
            World.Tell(callback, this);
            over.TrySetResult();
        }, real: false), over);
        return over.Task;
    }

    public void StopTimer()
    {
        if (_timer is not var (wait, over)) return;
        _timer = null;
        wait.Cancel();
        over.TrySetResult();
    }
}

public class TooltipTutorialInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TooltipFactory>().Lazy();
        Container.Bind<TooltipTutorialManager>().Lazy();
        Container.BindAll<ITooltipTutorial>();
    }
}
