using Orb.Core.Animation;
using R3;

namespace Orb.Framework.WindowSystem;

/// <summary>Stands in for a view that could not be made: nothing is seen, and the window closes as soon as it has opened.</summary>
sealed class AutoCloseWindowView : IWindowView, ITransitionHandler
{
    readonly DefaultTransitionController _transitionController = new();
    IDisposable? _modelSubscription;
    IWindowModel _model = null!;
    bool _hidden, _initialized;

    public AutoCloseWindowView() => _transitionController.Init(this);

    public event Action? CloseWindowIntentEvent, MinimizeEndEvent, ViewDestroyedEvent, ShowEndEvent;

    public void ApplyModel(IWindowModel model)
    {
        _model = model;
        _modelSubscription = model.State.Subscribe(state => Safely.Call(() => Follow(state)));
    }

    public void Init()
    {
        _initialized = true;
        Follow(_model.State.Value);
    }

    void Follow(WindowState state)
    {
        if (!_initialized) return;
        switch (state)
        {
            case WindowState.Open: _transitionController.Show(); break;
            case WindowState.Close when _hidden:
                MinimizeEndEvent?.Invoke();
                End();
                break;
            case WindowState.SilentClose: End(); break;
            case WindowState.Close or WindowState.Minimize:
                _hidden = state == WindowState.Minimize;
                _transitionController.Hide();
                break;
        }
    }

    public void OnShowBegin() { }

    public void OnShowEnd()
    {
        ShowEndEvent?.Invoke();
        CloseWindowIntentEvent?.Invoke();
    }

    public void OnHideBegin() { }

    public void OnHideEnd()
    {
        MinimizeEndEvent?.Invoke();
        if (_model.State.Value == WindowState.Close) End();
    }

    void End()
    {
        _modelSubscription?.Dispose();
        _transitionController.Dispose();
        ViewDestroyedEvent?.Invoke();
    }

    public void Disable() { }
    public void SetupLayer() { }
}
