using System.Collections;
using Orb.Bingo.AutoOpen;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Shows in each step what its settings name: host, bubble, arrow, marked places, and a way to skip it all.</summary>
public abstract class TutorialBingoBase(ITutorialManager manager, Quiet quiet) : TutorialBase(manager)
{
    const string ShowGlassPane = "ShowGlassPaneActive", ShowPomby = "PombyActive", ShowBubble = "PombyBubbleActive",
        ShowSkip = "SkipTutorialButtonActive", ShowArrow = "TutorialArrowActive";

    TutorialObjectSkipButton? skipTutorialButton;
    TutorialObjectWindowSkipConfirm? skipTutorialConfirmationWindow;
    TutorialObjectGlassPane? glassPane;
    TutorialObjectPomby? pomby;
    TutorialObjectPombyBubble? pombyBubble;
    TutorialObjectArrow? tutorialArrow;
    Routine? question;

    T Made<T>(ref T? thing) where T : Component => thing = thing.Live() ?? TutorialManager.CreateTutorialObject<T>();

    protected virtual TutorialObjectArrow TutorialArrow => Made(ref tutorialArrow);

    static bool Shows(TutorialStep step, string flag) => bool.TryParse(step.settings!.GetValueOrDefault(flag), out var on) && on;

    protected override bool IsSound(TutorialStep step)
    {
        foreach (var flag in new[] { ShowGlassPane, ShowPomby, ShowBubble, ShowSkip, ShowArrow })
            if (step.settings!.TryGetValue(flag, out var word) && !bool.TryParse(word, out _))
                return PassOver(step, flag);
        foreach (var (key, text) in step.settings!)
            if (key.EndsWith("Settings", StringComparison.Ordinal) && !TutorialObjectTransform.IsReadable(text))
                return PassOver(step, key);
        return true;
    }

    protected bool PassOver(TutorialStep step, string why)
    {
        OrbLog.LogWarning(LogType.Tutorial, "Passing over step {0} of {1}: {2}", step.id, GetType().Name, why);
        return false;
    }

    protected override IEnumerator StartTutorialStepImpl(TutorialStep step)
    {
        quiet.Keep(this, true);
        if (Shows(step, ShowGlassPane)) yield return Show(Made(ref glassPane), step);
        if (Shows(step, ShowPomby)) yield return Show(Made(ref pomby), step);
        if (Shows(step, ShowBubble)) yield return Show(Made(ref pombyBubble), step);
        if (Shows(step, ShowSkip))
        {
            Made(ref skipTutorialButton).OnClick = ShowSkipConfirmation;
            yield return Show(skipTutorialButton!, step);
        }
        if (Shows(step, ShowArrow)) yield return Show(TutorialArrow, step);
        yield return base.StartTutorialStepImpl(step);
    }

    static Routine Show<T>(TutorialObject<T> thing, TutorialStep step) where T : TutorialObjectTransform, new()
    {
        thing.Init(step.settings!);
        return thing.PlayAnimationShow();
    }

    protected override IEnumerator FinishTutorialStepImpl(TutorialStep step)
    {
        quiet.Keep(this, false);
        var hiding = new[] { Hide(skipTutorialButton), Hide(glassPane), Hide(pombyBubble), Hide(pomby), Hide(tutorialArrow) };
        foreach (var one in hiding)
            if (one != null)
                yield return one;
        yield return base.FinishTutorialStepImpl(step);
    }

    static Routine? Hide<T>(TutorialObject<T>? thing) where T : TutorialObjectTransform, new()
        => thing is { Destroyed: false, Node.ActiveInTree: true } ? thing.PlayAnimationHide() : null;

    protected void SetArrowShown(bool shown)
    {
        if (tutorialArrow.Live() is { } arrow) arrow.Node.Active = shown;
    }

    /// <summary>At once, without a show.</summary>
    protected void HideObjects()
    {
        foreach (var thing in new Component?[] { glassPane, pomby, pombyBubble, tutorialArrow, skipTutorialButton })
            if (thing.Live() is { } there)
                there.Node.Active = false;
    }

    public override void StopCurrentCoroutineAndHide()
    {
        base.StopCurrentCoroutineAndHide();
        quiet.Keep(this, false);
        HideObjects();
        if (question == null) return;
        question.Stop();
        question = null;
        Clock.Scale = 1;
        if (skipTutorialConfirmationWindow.Live() is { } window) window.Node.Active = false;
    }

    // ---- skipping

    void ShowSkipConfirmation()
    {
        if (question == null) question = Routines.Run(Ask());
    }

    IEnumerator Ask()
    {
        var window = Made(ref skipTutorialConfirmationWindow);
        window.SetupTransform(new());
        bool? skip = null;
        Clock.Scale = 0;
        yield return window.PlayAnimationShow(() => skip = true, () => skip = false);
        while (skip == null) yield return null;
        yield return window.PlayAnimationHide();
        Clock.Scale = 1;
        question = null;
        if (skip == true) TutorialManager.TutorialSkipped = true;
    }
}
