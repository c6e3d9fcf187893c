using System.Collections;
using Orb.Core.Animation;

namespace Orb.Common.WheelOfFortune;

/// <summary>Shows and hides a window of the wheel as long as its curtains need.</summary>
public class WindowWOFTransitionController : Component, ITransitionController
{
    const string HideParamName = "hidden";

    [NotCopied] ITransitionHandler? _transitionHandler;
    [NotCopied] Routine? _running;
    Animator? _animator;
    bool _open;

    /// <param name="showing">Seconds until the player may use the window.</param>
    public static void Build(Node view, double showing, double hiding)
    {
        var motion = view.Add<Animator>().Flag(HideParamName, on: "Hidden", off: "Shown");
        motion.RealTime = true;
        motion.State("Hidden", hiding).Fade(view, Ease.Linear, (0, 1), (hiding - .12, 1), (hiding, 0));
        motion.State("Shown", showing).Fade(view, Ease.Linear, (0, 0), (.12, 1));
        motion.Set(HideParamName, true);
        view.Add<WindowWOFTransitionController>()._animator = motion;
    }

    public void Init(ITransitionHandler handler) => _transitionHandler = handler;

    public void Dispose()
    {
        _transitionHandler = null;
        _running?.Stop();
    }

    protected override void OnEnable() => _animator?.Set(HideParamName, !_open);

    public void Show() => Turn(true);
    public void Hide() => Turn(false);

    void Turn(bool open)
    {
        _open = open;
        _animator!.Set(HideParamName, !open);
        if (open) _transitionHandler?.OnShowBegin();
        else _transitionHandler?.OnHideBegin();
        _running?.Stop();
        _running = Routines.Run(WaitForEnd(open));
    }

    IEnumerator WaitForEnd(bool open)
    {
        yield return null;
        yield return Wait.RealSeconds(_animator!.Current.Length);
        if (open) _transitionHandler?.OnShowEnd();
        else _transitionHandler?.OnHideEnd();
    }
}
