using System.Reflection;

namespace Orb.Framework.WindowSystem;

/// <summary>
/// The one way to all windows. A request changes the tree of the window's group at once; what follows from it on the
/// screen waits in a queue until nothing moves any more.
/// </summary>
public sealed class WindowManager : IWindowManager, IWindowManagerManipulation, IWindowRegistration, IDisposable
{
    /// <summary>Seconds that a view may take to arrive. After that its window is given up, for others wait behind it.</summary>
    const double Patience = 10;

    readonly Dictionary<Type, Action<Node, Action<IWindowView?>>> _viewCreators = [];
    readonly Dictionary<Type, Layer?> _controllersLayers = [];
    readonly Dictionary<IWindowData, IWindowOpenInfo> _windowsData = [];
    readonly Dictionary<IWindowController, IWindowOpenInfo> _windowsOpenData = [];
    readonly List<Layer> _windowLayers = [];

    /// <summary>Closed before they had a place in the tree, while their view was made.</summary>
    readonly HashSet<IWindowController> _unwanted = [];

    /// <summary>To be closed silently when the request is in the queue: what they open then comes after it.</summary>
    readonly Queue<IWindowOpenInfo> _dropped = [];
    readonly List<LayerGroup> _layerGroups = [];
    readonly IWindowManagerFactory _windowManagerFactory;
    readonly WindowCommandsManager _windowCommandsManager;

    public WindowManager(IWindowManagerFactory windowManagerFactory, WindowSystemSettings settings)
    {
        _windowManagerFactory = windowManagerFactory;
        _windowCommandsManager = new(_windowsData, this);
        SortingLayers.Define([.. settings.LayersSettings.Select(s => s.LayerName), WindowLayer.Foreground]);
        Blocker.SetActive(false);
        foreach (var one in settings.LayersSettings)
        {
            var layer = new Layer(one) { Order = _windowLayers.Count };
            _windowLayers.Add(layer);
            if (!one.IsChildOfPreviousLayer)
            {
                _layerGroups.Add(new LayerGroup());
                _layerGroups[^1].Tree.NodeRemoved += OnNodeRemoved;
            }
            _layerGroups.LastOrDefault()?.Layers.Add(layer);
        }
    }

    public event Action<IWindowController>? WindowOpenedEvent, WindowClosedEvent;
    public event Action<IWindowController?>? ActiveWindowChangedEvent;
    public event Action? AllWindowsClosedEvent;

    CanvasRoot MainCanvas => _windowManagerFactory.GetMainCanvas();
    IBlocker Blocker => _windowManagerFactory.GetBackgroundBlocker();

    public bool UiEnabled { get => MainCanvas.Shown; set => MainCanvas.Shown = value; }

    public void SetCanvasConfig(WindowSystemConfig config)
    {
        var canvas = MainCanvas;
        (canvas.Match, canvas.Mode, canvas.Depth) = (config.CanvasScaler, config.ScreenMatchMode, config.Depth);
        if (config.ReferenceResolution is { } reference) canvas.Reference = reference;
        Blocker.ApplyConfig(config.BlockerConfig);
    }

    public void Register<TController>(Action<Node, Action<IWindowView?>> creator) where TController : class, IWindowController, new()
    {
        var name = typeof(TController).GetCustomAttribute<WindowLayerAttribute>()?.Name;
        OrbLog.Log(LogType.Windows, "Register ({0}) on layer ({1})", typeof(TController).Name, name);
        if (name != null) _controllersLayers[typeof(TController)] = _windowLayers.Find(l => l.Name == name);
        _viewCreators[typeof(TController)] = creator;
    }

    // ---- requests

    public TController? Open<TController>(IWindowParameters? parameters, bool enableBlocker, bool executeImmediately)
        where TController : class, IWindowController, new() =>
        Open<TController>(nameof(Open), parameters, enableBlocker, executeImmediately, (tree, info) => tree.AddSimpleNode(info.Data));

    public TController? ForceOpen<TController>(IWindowParameters? parameters, bool enableBlocker, bool executeImmediately)
        where TController : class, IWindowController, new() =>
        Open<TController>(nameof(Open), parameters, enableBlocker, executeImmediately, (tree, info) => tree.AddForceNode(info.Data));

    public TController? DeferredOpen<TController>(Action<IWindowOpenInfo>? onOpenWindow, bool enableBlocker, IWindowParameters? parameters,
        bool addAsLIFO, bool executeImmediately) where TController : class, IWindowController, new() =>
        Open<TController>(nameof(DeferredOpen), parameters, enableBlocker, executeImmediately, (tree, info) =>
        {
            if (onOpenWindow != null) info.Controller.OnOpenEvent += _ => onOpenWindow(info);
            return tree.AddDeferredNode(info.Data, addAsLIFO);
        });

    TController? Open<TController>(string what, IWindowParameters? parameters, bool enableBlocker, bool executeImmediately,
        Func<WindowTree, IWindowOpenInfo, List<WindowOutputOperation>> add) where TController : class, IWindowController, new()
    {
        if (_controllersLayers.GetValueOrDefault(typeof(TController)) is not { } layer)
        {
            OrbLog.LogError(LogType.Windows, "Couldn't find the layer for controller ({0})", typeof(TController).Name);
            return null;
        }
        if (TreeOf(layer) is not { } tree)
        {
            OrbLog.LogError(LogType.Windows, "Couldn't find the layer group which contains the layer ({0})", layer.Name);
            return null;
        }
        var controller = _windowManagerFactory.CreateWindowController<TController>(parameters);
        var info = new WindowOpenInfo(layer, controller) { Parameters = parameters, EnableBlocker = enableBlocker };
        controller.Layer = layer;
        OrbLog.Log(LogType.Windows, "Created controller {0} on layer: {1}", typeof(TController).Name, layer);
        _windowsData[info.Data] = _windowsOpenData[controller] = info;
        try { CreateView(typeof(TController), info); }
        catch
        {
            _windowsData.Remove(info.Data);
            _windowsOpenData.Remove(controller);
            throw;
        }
        OrbLog.Log(LogType.Windows, "Try {0}<{1}> with Data {2}", what == nameof(Open) ? what : "Deferred Open", typeof(TController).Name,
            info.Data);
        Carry(add(tree, info), what, executeImmediately);
        if (_unwanted.Remove(controller)) Close(controller);
        return controller;
    }

    void CreateView(Type type, IWindowOpenInfo info)
    {
        var arrived = false;
        _viewCreators[type](MainCanvas.Node, Arrive);
        if (!arrived) Delay.Call(Patience, () => Arrive(null));

        void Arrive(IWindowView? view)
        {
            if (arrived)
            {
                // Too late: its window is gone.
                (view as Component)?.Node.Destroy();
                return;
            }
            arrived = true;
            if (view == null) OrbLog.LogError(LogType.Windows, "Couldn't create View: {0}", type.Name);
            var substitute = view == null ? new AutoCloseWindowView() : null;
            view ??= substitute!;
            info.WindowManipulation.PrepareView(view);
            view.SetupLayer();
            if (info.Controller.State == WindowState.None) view.Disable();
            info.WindowManipulation.ApplyView(view);
            substitute?.Init();
        }
    }

    public void Close(IWindowController controller, bool executeImmediately = false)
    {
        if (controller.State == WindowState.Close || !_windowsOpenData.TryGetValue(controller, out var info)) return;
        OrbLog.Log(LogType.Windows, "Try Close ({0}) with Data {1}", controller, info.Data);
        if (TreeOf(info.Data.Layer)!.RemoveNode(info.Data) is { } operations) Carry(operations, nameof(Close), executeImmediately);
        else _unwanted.Add(controller);
    }

    public void CloseWindows(string layerName)
    {
        if (GetLayer(layerName) is { } layer) CloseWindows(layer);
        else OrbLog.LogWarning(LogType.Windows, "Couldn't find layer (" + layerName + ")");
    }

    public void CloseWindows(Layer layer)
    {
        if (TreeOf(layer)?.RemoveNodes(layer) is { Count: > 0 } operations) Carry(operations, nameof(CloseWindows), false);
    }

    void Carry(List<WindowOutputOperation> operations, string what, bool executeImmediately)
    {
        if (operations.Count == 0) OrbLog.LogWarning(LogType.Windows, $"There are no operations after trying to execute {what}.");
        else
        {
            _windowCommandsManager.Add(operations, parallelRunning: what != nameof(DeferredOpen));
            _windowCommandsManager.Run(executeImmediately);
        }
        while (_dropped.TryDequeue(out var info))
        {
            info.Controller.SilentClose();
            info.Controller.Dispose();
        }
    }

    // ---- questions

    WindowTree? TreeOf(Layer layer) => _layerGroups.Find(g => g.Contains(layer))?.Tree;
    IWindowOpenInfo? InfoOf(IWindowData? data) => data == null ? null : _windowsData.GetValueOrDefault(data);

    public IWindowOpenInfo? GetActiveWindow(Layer layer) => InfoOf(TreeOf(layer)?.GetLastActiveChildData());
    public IWindowOpenInfo? GetActiveWindow()
        => InfoOf(_layerGroups.FindLast(g => g.Tree.LastActiveNode != g.Tree.Root)?.Tree.GetLastActiveChildData());
    public bool IsOpened<TController>() where TController : class, IWindowController
        => _windowsOpenData.Keys.Any(c => c.GetType() == typeof(TController) && c.IsOpen);
    public Layer? GetLayer(string layerName) => _layerGroups.SelectMany(g => g.Layers).FirstOrDefault(l => l.Name == layerName);
    public IReadOnlyList<LayerGroup> GetLayerGroups() => _layerGroups;
    public string? GetControllerName(IWindowData data) => InfoOf(data)?.Controller.GetType().Name;

    // ---- what the commands do

    public bool TryOpenWindow(IWindowOpenInfo info)
    {
        OrbLog.Log(LogType.Windows, "Try open window: {0}", info.Controller);
        // Closed before its turn: it would only flicker.
        if (!TreeOf(info.Data.Layer)!.Contains(info.Data)) return false;
        // Otherwise the next Enter would press the button that has opened the window once more.
        if (info.EnableBlocker) Selection.Clear();
        info.WindowManipulation.Open(info.Parameters);
        OnActiveWindowChanged(info.Data.Layer);
        ActiveBlocker(info);
        return true;
    }

    public void CloseWindow(IWindowOpenInfo info)
    {
        OrbLog.Log(LogType.Windows, "Close window {0}", info.Controller);
        info.WindowManipulation.Close();
        info.Controller.Dispose();
    }

    public void OnOpenWindow(IWindowController controller) => Safely.Call(() => WindowOpenedEvent?.Invoke(controller));
    public void OnMinimizeWindow(IWindowController controller) => Safely.Call(() => WindowClosedEvent?.Invoke(controller));

    public void OnCloseWindow(IWindowController controller)
    {
        if (!_windowsOpenData.Remove(controller, out var info)) return;
        OrbLog.Log(LogType.Windows, "On close window: {0}. Data {1}", controller, info.Data);
        _windowsData.Remove(info.Data);
        _unwanted.Remove(controller);
        var next = GetActiveWindow(info.Data.Layer);
        ActiveBlocker(next);
        if (next != null) OnActiveWindowChanged(info.Data.Layer);
        if (_windowsData.Count == 0) Safely.Call(() => AllWindowsClosedEvent?.Invoke());
    }

    void OnActiveWindowChanged(Layer layer) => Safely.Call(() => ActiveWindowChangedEvent?.Invoke(GetActiveWindow(layer)?.Controller));

    /// <summary>Dims what lies below a window, unless one of a higher group is open: then below that one.</summary>
    void ActiveBlocker(IWindowOpenInfo? info)
    {
        if (GetActiveWindow() is { } top
            && (info == null || top.Controller.IsOpen && top.Data.Layer.Order > info.Data.Layer.Order)) info = top;
        if (info is { EnableBlocker: true, Data.Layer.Name: not (WindowLayer.Screen or WindowLayer.Default) and var layer })
            Blocker.SetActive(true, layer);
        else Blocker.SetActive(false);
    }

    /// <summary>A window that was hidden or waited has lost its place.</summary>
    void OnNodeRemoved(IWindowData data)
    {
        if (!_windowsData.Remove(data, out var info)) return;
        _windowsOpenData.Remove(info.Controller);
        _dropped.Enqueue(info);
    }

    public void Dispose()
    {
        foreach (var group in _layerGroups) group.Tree.NodeRemoved -= OnNodeRemoved;
        MainCanvas.Node.Destroy();
    }
}
