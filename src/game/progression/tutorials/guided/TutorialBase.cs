using System.Collections;
using TutorialRecord = com.orbalt.common.nio.cmd.data.Tutorial;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Runs the steps of an explanation. Screens leave under a key what a step may point at.</summary>
public abstract class TutorialBase(ITutorialManager manager)
{
    public const string OPERATE_WELCOME_GIFT_DIALOG = "welcomeGiftDialog", OPERATE_WELCOME_GIFT_BUTTON_OK = "welcomeGiftButtonOk",
        OPERATE_WELCOME_GIFT_BUTTON_CLOSE = "welcomeGiftButtonClose";

    const int HighlightOrder = 4999;

    static readonly Dictionary<string, object> objectsToOperate = [];

    /// <summary>What was raised above the tutorial screen, and how to put it back.</summary>
    readonly Dictionary<Node, Action> highlightedTutorialObjects = [];
    Routine? currentCoroutine;
    TutorialRecord? tutorialSettings;

    protected ITutorialManager TutorialManager => manager;

    /// <summary>The server's description, with its steps in their order.</summary>
    public TutorialRecord? TutorialSettings
    {
        get => tutorialSettings;
        set
        {
            tutorialSettings = value;
            if (value?.steps != null) value.steps = [.. value.steps.OrderBy(s => s.order)];
        }
    }

    public bool ShownInSession { get; set; }
    public virtual bool MustRestartAfterReconnection => false;
    public abstract string Trigger { get; }
    public virtual bool CanStart => !ShownInSession;
    public virtual bool NeedInputBlocked { get; set; } = true;

    public static void AddObjectToOperate(string key, object thing) => objectsToOperate[key] = thing;

    /// <summary>Null when nobody has left such a thing there.</summary>
    protected static T? ObjectToOperate<T>(string key) where T : class => objectsToOperate.GetValueOrDefault(key) as T;

    public void StartTutorial()
    {
        ShownInSession = true;
        manager.IncCount(start: true, tutorialSettings!.groupId);
        currentCoroutine = Routines.Run(StartTutorialImpl());
    }

    IEnumerator StartTutorialImpl()
    {
        // The manager is still busy with the start.
        yield return null;
        foreach (var step in tutorialSettings!.steps!)
        {
            if (step.settings == null)
            {
                OrbLog.LogWarning(LogType.Tutorial, "No tutorialStepSettings by tutorial step id {0} {1} found! ", step.id, GetType().Name);
                continue;
            }
            if (!IsSound(step)) continue;
            yield return StartTutorialStepImpl(step);
            yield return FinishTutorialStepImpl(step);
        }
        FinishTutorial(bySkip: false, checkShowDialogs: true);
    }

    /// <summary>A step that couldn't go on is passed over.</summary>
    protected virtual bool IsSound(TutorialStep step) => true;

    protected virtual IEnumerator StartTutorialStepImpl(TutorialStep step)
    {
        yield return null;
    }

    protected virtual IEnumerator FinishTutorialStepImpl(TutorialStep step)
    {
        yield return null;
    }

    public virtual void FinishTutorial(bool bySkip, bool checkShowDialogs)
    {
        manager.IncCount(start: false, tutorialSettings!.groupId);
        StopCurrentCoroutineAndHide();
        if (bySkip) Routines.Run(SkipImpl());
        else manager.FinishTutorial();
    }

    protected virtual IEnumerator SkipImpl()
    {
        yield return null;
        if (manager.CurrentTutorial == this) manager.FinishTutorial();
    }

    /// <summary>Whatever the way out, nothing of it remains.</summary>
    public virtual void StopCurrentCoroutineAndHide()
    {
        currentCoroutine?.Stop();
        currentCoroutine = null;
        foreach (var thing in highlightedTutorialObjects.Keys.ToArray()) UnHighlightObject(thing);
    }

    // ---- the thing to press

    /// <summary>Raises it above the tutorial screen, which keeps the player from everything else.</summary>
    protected void HighlightObject(Node thing)
    {
        if (highlightedTutorialObjects.ContainsKey(thing)) return;
        if (thing.Get<Canvas>() is { } own)
        {
            var (layer, order, overrides) = (own.SortingLayer, own.Order, own.OverrideSorting);
            highlightedTutorialObjects[thing] = () =>
            {
                own.Sort(layer, order);
                own.OverrideSorting = overrides;
            };
            own.Sort(TutorialScreenView.Layer, HighlightOrder);
            return;
        }
        var added = thing.Add<Canvas>().Sort(TutorialScreenView.Layer, HighlightOrder);
        highlightedTutorialObjects[thing] = added.Remove;
    }

    protected void UnHighlightObject(Node thing)
    {
        if (highlightedTutorialObjects.Remove(thing, out var restore) && !thing.Destroyed) restore();
    }
}
