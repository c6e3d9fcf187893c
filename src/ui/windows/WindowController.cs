namespace Orb.Framework.WindowSystem;

/// <summary>
/// The logic of a window. Services come through fields marked [Inject]; they are there from <see cref="OnApplyView"/> on.
/// Failing hooks are reported and keep no window from opening or closing.
/// </summary>
public abstract class WindowController<TView, TModel> : IWindowController, IWindowManipulation
    where TView : class, IWindowView where TModel : class, IWindowModel, new()
{
    IWindowView? _view;
    TView? _applied;
    bool _lost;
    [Inject(Optional = true)] readonly IFullscreenLoaderManager? _fullscreenLoaderManager = null;

    public event Action<IWindowController>? OnOpenEvent, OnCloseEvent, ShowEndEvent;
    public event Action<IWindowController, WindowState>? ClosingEndEvent;
    public event Action? Settled;

    protected TView? View => _view is Component { Destroyed: true } ? null : _view as TView;
    protected TModel Model { get; } = new();
    [Inject] protected IWindowManager WindowManager { get; private set; } = null!;

    public Layer? Layer { get => Model.Layer; set => Model.Layer = value; }
    public WindowState State => Model.State.Value;
    public bool IsOpen => State == WindowState.Open;

    public void Close() => Close(false);
    public void Close(bool executeImmediately) => WindowManager.Close(this, executeImmediately);

    // ---- hooks

    /// <summary>The view asks to be closed: by its button, or by a click beside it.</summary>
    protected virtual void ViewOnCloseWindowIntentEvent() => Close();

    /// <summary>The model has its parameters; there are no services yet.</summary>
    protected virtual void OnApplyInputData() { }

    /// <summary>The view is there and shows the model.</summary>
    protected virtual void OnApplyView(TView view) { }

    /// <summary>The last moment before the view sees the model.</summary>
    protected virtual void OnPrepareModel(TModel model) { }
    protected virtual void OnCloseView(TView view) { }
    protected virtual void OnOpen() { }
    protected virtual void OnViewDestroyed() { }
    protected virtual void OnDispose() { }

    // ---- what the window system does

    void IWindowManipulation.ApplyInputData(IWindowParameters? parameters)
    {
        Model.SetParameters(parameters);
        OnApplyInputData();
    }

    void IWindowManipulation.PrepareView(IWindowView view)
    {
        _view = view;
        Safely.Call(() => OnPrepareModel(Model));
        view.ApplyModel(Model);
    }

    void IWindowManipulation.ApplyView(IWindowView view)
    {
        view.MinimizeEndEvent += OnHidden;
        view.ViewDestroyedEvent += OnDestroyed;
        view.CloseWindowIntentEvent += ViewOnCloseWindowIntentEvent;
        view.ShowEndEvent += OnShown;
        if (View is not { } mine) return;
        _applied = mine;
        Safely.Call(() => OnApplyView(mine));
    }

    void IWindowManipulation.Open(IWindowParameters? parameters)
    {
        Safely.Call(() => OnOpenEvent?.Invoke(this));
        Turn(WindowState.Open);
        Safely.Call(OnOpen);
    }

    void IWindowManipulation.Minimize()
    {
        Turn(WindowState.Minimize);
        SetActiveFullscreenLoader(false);
    }

    void IWindowManipulation.Close() => End(WindowState.Close);
    public void SilentClose() => End(WindowState.SilentClose);
    public void Dispose() => Safely.Call(OnDispose);

    void End(WindowState state)
    {
        Turn(state);
        if (state == WindowState.Close) Safely.Call(() => OnCloseEvent?.Invoke(this));
        // Also when the view has gone before: what began with it must end.
        if (_applied is not { } view) return;
        _applied = null;
        Safely.Call(() => OnCloseView(view));
    }

    void Turn(WindowState state)
    {
        var moves = state != State;
        Model.State.Value = state;
        // Without a view there is nothing to wait for, unless it is still to come and to be shown.
        if (moves && (_view != null || state == WindowState.Open && !_lost)) return;
        if (state is WindowState.Close or WindowState.Minimize) Safely.Call(() => ClosingEndEvent?.Invoke(this, state));
        Settled?.Invoke();
    }

    void OnShown()
    {
        Safely.Call(() => ShowEndEvent?.Invoke(this));
        Settled?.Invoke();
    }

    void OnHidden()
    {
        Safely.Call(() => ClosingEndEvent?.Invoke(this, State));
        Settled?.Invoke();
    }

    void OnDestroyed()
    {
        if (_view is not { } view) return;
        view.MinimizeEndEvent -= OnHidden;
        view.ViewDestroyedEvent -= OnDestroyed;
        view.CloseWindowIntentEvent -= ViewOnCloseWindowIntentEvent;
        view.ShowEndEvent -= OnShown;
        (_view, _lost) = (null, true);
        Safely.Call(OnViewDestroyed);
        Settled?.Invoke();
        // Somebody has destroyed the view of a window: nothing may remain of it that the player can't close.
        if (State is not (WindowState.Close or WindowState.SilentClose)) Delay.Call(0, Close);
    }

    protected void SetActiveFullscreenLoader(bool isActive)
    {
        if (_fullscreenLoaderManager == null) OrbLog.LogWarning(LogType.Windows, "Loader is not configured");
        else if (isActive) _fullscreenLoaderManager.ShowLoader();
        else _fullscreenLoaderManager.HideLoader();
    }

    public override string ToString() => GetType().Name;
}

/// <summary>Calls what a feature has written, whose failure must not hold up the windows.</summary>
public static class Safely
{
    public static void Call(Action hook)
    {
        try { hook(); }
        catch (Exception e) { World.Report(e, hook.Target); }
    }
}
