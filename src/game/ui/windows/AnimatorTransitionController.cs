using Orb.Core.Animation;

namespace Orb.Framework.WindowSystem;

/// <summary>
/// Shows and hides a view with its animator, whose flag "Open" leads between the states "Open" and "Closed". The animator rests in between.
/// </summary>
public sealed class AnimatorTransitionController : Component, ITransitionController
{
    const string OpenParamName = "Open", OpenStateName = "Open", ClosedStateName = "Closed";

    [NotCopied] ITransitionHandler? _transitionHandler;
    [NotCopied] bool _open, _inTransitionToOpen, _inTransitionToClose;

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
        (_open, _inTransitionToOpen, _inTransitionToClose) = (open, open, !open);
        Animator!.Enabled = true;
        Animator.Set(OpenParamName, open);
    }

    protected override void OnWake() => Animator ??= Get<Animator>();
    protected override void OnEnable() => Animator?.Set(OpenParamName, _open);

    protected override void OnUpdate()
    {
        if (!_inTransitionToOpen && !_inTransitionToClose || Animator!.Current is not { Time: >= 1, Name: var state }) return;
        if (_inTransitionToOpen && state == OpenStateName)
        {
            Rest();
            _transitionHandler?.OnShowEnd();
        }
        else if (_inTransitionToClose && state == ClosedStateName)
        {
            Rest();
            _transitionHandler?.OnHideEnd();
        }
    }

    void Rest()
    {
        _inTransitionToOpen = _inTransitionToClose = false;
        Animator!.Enabled = false;
    }
}
