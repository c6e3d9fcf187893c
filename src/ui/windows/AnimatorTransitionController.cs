using Orb.Core.Animation;

namespace Orb.Framework.WindowSystem;

/// <summary>
/// Shows and hides a view with its animator, whose flag "Open" leads between the states "Open" and "Closed". The animator rests in between.
/// </summary>
public sealed class AnimatorTransitionController : Component, ITransitionController
{
    const string OpenParamName = "Open", OpenStateName = "Open", ClosedStateName = "Closed";

    [NotCopied] ITransitionHandler? _transitionHandler;
    [NotCopied] bool _open, _awaited;

    /// <summary>By default the one on the same node.</summary>
    public Animator? Animator { get; set; }

    public void Init(ITransitionHandler handler) => _transitionHandler = handler;
    public void Dispose() => _transitionHandler = null;

    public void Show()
    {
        Turn(true);
        _transitionHandler?.OnShowBegin();
    }

    public void Hide()
    {
        Turn(false);
        _transitionHandler?.OnHideBegin();
    }

    void Turn(bool open)
    {
        (_open, _awaited) = (open, true);
        Animator!.Enabled = true;
        Animator.Set(OpenParamName, open);
        if (!ActiveAndEnabled) OnDisable();
    }

    protected override void OnWake() => Animator ??= Get<Animator>();
    protected override void OnEnable() => Animator?.Set(OpenParamName, _open);

    /// <summary>No frame moves what lies in a hidden part of the screen, and the next window waits for its end.</summary>
    protected override void OnDisable()
    {
        if (_awaited) World.Current.AfterFrame(() =>
        {
            if (!Destroyed && !ActiveAndEnabled) End();
        });
    }

    protected override void OnUpdate()
    {
        if (!Animator!.Enabled || Animator.Current is not { Time: >= 1, Name: var state }
            || state != (_open ? OpenStateName : ClosedStateName)) return;
        Animator.Enabled = false;
        End();
    }

    void End()
    {
        if (!_awaited) return;
        _awaited = false;
        if (_open) _transitionHandler?.OnShowEnd();
        else _transitionHandler?.OnHideEnd();
    }
}
