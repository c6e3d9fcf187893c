using System.Collections;

namespace Orb.Core.Animation;

public interface ITransitionHandler
{
    void OnShowBegin();
    void OnShowEnd();
    void OnHideBegin();
    void OnHideEnd();
}

public interface ITransitionController
{
    void Init(ITransitionHandler handler);
    void Dispose();
    void Show();
    void Hide();
}

/// <summary>No motion: shown with the next frame, gone before this one is drawn.</summary>
public class DefaultTransitionController : ITransitionController
{
    ITransitionHandler? _transitionHandler;

    public virtual void Init(ITransitionHandler handler) => _transitionHandler = handler;
    public virtual void Dispose() => _transitionHandler = null;

    public virtual void Show()
    {
        _transitionHandler?.OnShowBegin();
        Routines.Run(End());

        IEnumerator End()
        {
            yield return null;
            _transitionHandler?.OnShowEnd();
        }
    }

    public virtual void Hide()
    {
        _transitionHandler?.OnHideBegin();
        IDisposable? wait = null;
        wait = World.Current.On(Phase.PreLate, () =>
        {
            wait?.Dispose();
            _transitionHandler?.OnHideEnd();
        });
    }
}
