using Orb.Core.Animation;
using Orb.Game.Kit;
using R3;

namespace Orb.Framework.WindowSystem;

/// <summary>What is seen of a window. It follows the state of its model: appears, hides and goes with its transitions.</summary>
public abstract class WindowView<TModel> : Component, IWindowView, ITransitionHandler, IKeepsKeyboard
    where TModel : class, IWindowModel, new()
{
    Canvas? _canvas;
    WindowLook? _look;
    bool _closeOnClickOutside;
    [NotCopied] readonly CompositeDisposable _modelSubscription = [];
    [NotCopied] Button? _outsideAreaButton;
    [NotCopied] ITransitionController? _transitionController;
    [NotCopied] IWindowModel? _model;
    [NotCopied] ForegroundBlocker? _blocker;
    [NotCopied] bool _hidden;
    [Inject(Optional = true)] readonly IWindowManagerFactory? _windowManagerFactory = null;

    public event Action? CloseWindowIntentEvent, MinimizeEndEvent, ViewDestroyedEvent, ShowEndEvent;

    protected TModel Model => (_model as TModel)!;
    protected Button? CloseWindowButton { get; set; }

    /// <summary>The frame with its title, if the view was built with one, and the area for its content.</summary>
    protected WindowLook Look => _look!;

    // ---- building

    /// <summary>A view in the game's window frame, in the middle of the screen.</summary>
    protected static TView Build<TView>(string title, float width, float height, bool close = true, bool good = false)
        where TView : WindowView<TModel>, new()
    {
        var view = Build<TView>();
        var look = view._look = Kit.Window(view.Node, title, width, height, close ? static () => { } : null, good);
        view.CloseWindowButton = look.Close;
        view.Node.Add<AnimatorTransitionController>().Animator = look.Motion;
        return view;
    }

    /// <summary>A view without a frame, as large as the screen.</summary>
    protected static TView Build<TView>() where TView : WindowView<TModel>, new()
    {
        var node = new Node(typeof(TView).Name).Stretch();
        var view = node.Add<TView>();
        view._canvas = node.Add<Canvas>();
        return view;
    }

    /// <summary>For samples: shows a view with what it would be opened with.</summary>
    protected static void Show(Node node, IWindowParameters? parameters = null)
    {
        var model = new TModel();
        model.SetParameters(parameters);
        node.Get<WindowView<TModel>>()!.ApplyModel(model);
        model.State.Value = WindowState.Open;
    }

    // ---- hooks

    /// <summary>The first frame.</summary>
    protected virtual void OnStartEvent() { }
    protected virtual void OnApplyModel(TModel model) { }
    protected virtual void OnLayerChanged(Layer? layer)
        => OrbLog.Log(LogType.Windows, "In window ({0}) Layer changed to {1}", GetType().Name, layer);
    protected virtual void OnShowBeginEvent() { }
    protected virtual void OnShowEndEvent() { }

    /// <summary>Begins to leave the screen, for good or until later.</summary>
    protected virtual void OnMinimizeBeginEvent() { }
    protected virtual void OnMinimizeEndEvent() { }
    protected virtual void OnDestroyEvent() { }

    protected virtual void CloseButtonClickHandler() => InitiateWindowClosing();
    protected virtual void OutsideAreaClickHandler() => InitiateWindowClosing();

    /// <summary>Asks the controller to close the window.</summary>
    protected void InitiateWindowClosing() => CloseWindowIntentEvent?.Invoke();

    /// <summary>Takes the view away for good.</summary>
    protected virtual void Close() => Node.Destroy();

    /// <summary>Covers only a part of the screen, and moves with it; the rest stays free. A click beside the window closes it.</summary>
    public void LieIn(Node part)
    {
        Node.SetParent(part);
        Node.Stretch();
        if (_canvas != null) _canvas.OverrideSorting = false;
        Kit.Dim(Node, "Veil").Node.Index = 0;
        // As below any veil, the next Enter must not press the button that has opened it.
        Selection.Clear();
        CloseOnClickOutside = true;
    }

    protected bool CloseOnClickOutside
    {
        get => _closeOnClickOutside && _outsideAreaButton.Exists();
        set
        {
            _closeOnClickOutside = value;
            if (value && !_outsideAreaButton.Exists() && _windowManagerFactory != null)
            {
                _outsideAreaButton = _windowManagerFactory.CreateOutsideAreaButton(this);
                _outsideAreaButton.Clicked += OutsideAreaClickHandler;
            }
            if (_outsideAreaButton.Exists()) _outsideAreaButton.Interactable = value;
        }
    }

    // ---- the model and its state

    public void ApplyModel(IWindowModel model)
    {
        _model = model;
        // Closed before its view has arrived.
        if (model.State.Value == WindowState.Close)
        {
            Disable();
            Close();
            return;
        }
        if (_hidden = model.State.Value == WindowState.Minimize) Disable();
        _modelSubscription.Add((_hidden ? model.State.Skip(1) : model.State).Subscribe(state => Safely.Call(() => Follow(state))));
        CloseOnClickOutside = _closeOnClickOutside;
        Safely.Call(() => OnApplyModel(Model));
    }

    void Follow(WindowState state)
    {
        switch (state)
        {
            case WindowState.None: _hidden = true; break;
            case WindowState.Open:
                Node.Active = true;
                _hidden = false;
                Transition.Show();
                break;
            case WindowState.Close when _hidden:
                MinimizeEndEvent?.Invoke();
                Close();
                break;
            case WindowState.SilentClose:
                OrbLog.Log(LogType.Windows, "Window {0} of type ({1}) was closed silently.", Node.Name, GetType().Name);
                Close();
                break;
            case WindowState.Close or WindowState.Minimize:
                _hidden = state == WindowState.Minimize;
                Transition.Hide();
                break;
            default: throw new ArgumentOutOfRangeException(nameof(state));
        }
    }

    /// <summary>The one on the same node, or the plain one.</summary>
    ITransitionController Transition
    {
        get
        {
            if (_transitionController != null) return _transitionController;
            _transitionController = Get<ITransitionController>() ?? new DefaultTransitionController();
            _transitionController.Init(this);
            return _transitionController;
        }
    }

    public void OnShowBegin()
    {
        Node.Active = true;
        BlockInput(true);
        Safely.Call(OnShowBeginEvent);
    }

    public void OnShowEnd()
    {
        BlockInput(false);
        Safely.Call(OnShowEndEvent);
        ShowEndEvent?.Invoke();
    }

    public void OnHideBegin()
    {
        BlockInput(true, leaves: true);
        Safely.Call(OnMinimizeBeginEvent);
    }

    public void OnHideEnd()
    {
        BlockInput(false);
        switch (_model!.State.Value)
        {
            case WindowState.Close: Close(); break;
            case WindowState.Minimize: Disable(); break;
            case WindowState.SilentClose: throw new ArgumentOutOfRangeException(nameof(Model.State));
            case var state: throw new InvalidOperationException($"{nameof(OnHideEnd)} invalid state: {state}");
        }
        Safely.Call(OnMinimizeEndEvent);
        MinimizeEndEvent?.Invoke();
    }

    void BlockInput(bool on, bool leaves = false)
    {
        if (on) _blocker = _windowManagerFactory?.GetForegroundBlocker();
        _blocker.Live()?.SetActive(this, on, leaves);
    }

    public void SetupLayer()
    {
        _canvas ??= Get<Canvas>();
        if (_canvas != null && _model?.Layer is { } layer)
        {
            if (_canvas.ActiveAndEnabled) _canvas.Sort(layer.Name, 0);
            else
                OrbLog.LogError(LogType.Windows, "Couldn't set sorting order {0} when canvas disabled or inactive gameobject",
                    GetType().Name);
        }
        Safely.Call(() => OnLayerChanged(_model?.Layer));
    }

    public void Disable() => Node.Active = false;

    protected override void OnStart()
    {
        if (CloseWindowButton != null)
        {
            CloseWindowButton.Clicked += CloseButtonClickHandler;
            CloseWindowButton.Node.Add<KeptFree>();
        }
        Node.World!.Input.UnusedKey += OnKey;
        OnStartEvent();
    }

    /// <summary>Whether a key does what the close button does, where that one can be pressed.</summary>
    protected virtual bool Closes(Key key) => key == Key.Escape;

    void OnKey(KeyEvent e)
    {
        // A key that is held closes one window, not all of them.
        if (e.Repeat) return;
        if (Closes(e.Key) && !e.Used)
            e.Used = CloseWindowButton?.ClickByKey() == true || CloseOnClickOutside && _outsideAreaButton!.ClickByKey();
        // From a field that has no answer of its own.
        if (e.Key == Key.Enter && !e.Used && Selection.Current is { } field && field.Get<InputField>() != null
            && field.GetInParents<WindowView<TModel>>() == this)
            e.Used = Node.All<ButtonLook>().Find(b => b.Colour == ButtonHue.Green)?.Node.Get<Button>()?.ClickByKey() == true;
    }

    protected override void OnDestroy()
    {
        BlockInput(false);
        World.Current.Input.UnusedKey -= OnKey;
        if (CloseWindowButton != null) CloseWindowButton.Clicked -= CloseButtonClickHandler;
        if (_outsideAreaButton != null) _outsideAreaButton.Clicked -= OutsideAreaClickHandler;
        _transitionController?.Dispose();
        _modelSubscription.Dispose();
        ViewDestroyedEvent?.Invoke();
        OnDestroyEvent();
    }
}
