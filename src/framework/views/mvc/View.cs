using Orb.Core.Animation;
using R3;

namespace Orb.Framework.Core.MVC;

public interface IView
{
    event Action? DestroyEvent;
    void Disable();
    void ApplyModel(IModel model);
}

/// <summary>Follows the state of its model: open shows it, hidden switches it off, closed destroys it once it is hidden.</summary>
public class View<TModel> : Component, IView, ITransitionHandler where TModel : class, IModel
{
    [NotCopied] readonly CompositeDisposable _modelSubscription = [];
    [NotCopied] ITransitionController? _transitionController;
    [NotCopied] bool _hidden;

    public virtual event Action? DestroyEvent;
    public TModel? Model { get; private set; }

    /// <summary>The one on the same node, or the plain one.</summary>
    public ITransitionController TransitionController
    {
        get
        {
            if (_transitionController != null) return _transitionController;
            _transitionController = Get<ITransitionController>() ?? new DefaultTransitionController();
            _transitionController.Init(this);
            return _transitionController;
        }
    }

    public virtual void Disable() => Node.Active = false;

    public virtual void ApplyModel(IModel model)
    {
        Model = model as TModel;
        _modelSubscription.Clear();
        OnApplyModel(Model);
        _modelSubscription.Add(model.State.Subscribe(SetOpen));
    }

    void SetOpen(State state)
    {
        switch (state)
        {
            case State.Open or State.Hide:
                _hidden = state == State.Hide;
                Node.Active = !_hidden;
                break;
            case State.Close when _hidden: Close(); break;
        }
    }

    public virtual void OnShowBegin() { }
    public virtual void OnShowEnd() { }
    public virtual void OnHideBegin() { }
    public virtual void OnHideEnd() => Close();
    protected virtual void OnApplyModel(TModel? model) { }
    protected virtual void OnStartEvent() { }
    protected virtual void OnDestroyEvent() { }
    public virtual void Close() => Node.Destroy();

    protected override void OnStart() => OnStartEvent();

    protected override void OnDestroy()
    {
        DestroyEvent?.Invoke();
        _modelSubscription.Dispose();
        OnDestroyEvent();
    }
}
