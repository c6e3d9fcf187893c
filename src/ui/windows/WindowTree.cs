namespace Orb.Framework.WindowSystem;

public enum WindowTreeNodeState
{
    None = 0,
    Root = 1,

    /// <summary>Open, and so are those that lie on it.</summary>
    Active = 2,

    /// <summary>Waits for its first turn.</summary>
    Pending = 3,

    /// <summary>Hidden behind a later window.</summary>
    Minimized = 4,
}

public sealed class WindowTreeNode(IWindowData? data, WindowTreeNodeState state = WindowTreeNodeState.None)
{
    internal readonly List<WindowTreeNode> Children = [];

    public IWindowData? WindowData => data;
    public Layer? Layer => data?.Layer;
    public WindowTreeNodeState State { get; internal set; } = state;
    public WindowTreeNode? Parent { get; internal set; }
    public WindowTreeNode? FirstChild => Children.FirstOrDefault();
    public WindowTreeNode? LastChild => Children.LastOrDefault();
    public WindowTreeNode? Next => Sibling(1);
    public WindowTreeNode? Previous => Sibling(-1);

    /// <summary>Below every layer for the root.</summary>
    internal int Order => Layer?.Order ?? -1;

    WindowTreeNode? Sibling(int way) => Parent?.Children.ElementAtOrDefault(Parent.Children.IndexOf(this) + way);
    public override string ToString() => $"{Layer}\nWindow ID: {data?.Id}\nState: {State}";
}

public enum WindowOutputOperationType { Open = 0, Close = 1, Minimize = 2 }

public sealed record WindowOutputOperation(IWindowData WindowData, WindowOutputOperationType OperationType);

/// <summary>
/// Which windows of a group are open, hidden or waiting. A window lies on its parent, which stays open below it; of the
/// children of one parent only the last is seen, and the one before it follows when it closes. The tree changes at once and
/// answers what is to be done on the screen for it.
/// </summary>
public sealed class WindowTree
{
    /// <summary>A window that wasn't on the screen has lost its place.</summary>
    public event Action<IWindowData>? NodeRemoved;

    public WindowTreeNode Root { get; } = new(null, WindowTreeNodeState.Root);

    /// <summary>The window on top; the root when none is open.</summary>
    public WindowTreeNode LastActiveNode
    {
        get
        {
            var node = Root;
            while (node.LastChild is { State: WindowTreeNodeState.Active } next) node = next;
            return node;
        }
    }

    public bool Contains(IWindowData data) => Find(Root, data) != null;
    public IWindowData? GetLastActiveChildData() => LastActiveNode.WindowData;

    /// <summary>Opens over windows of lower layers and hides the others until it closes.</summary>
    public List<WindowOutputOperation> AddSimpleNode(IWindowData data)
    {
        var last = LastActiveNode;
        if (last == Root) OrbLog.Log(LogType.Windows, "Opening window {0}. No active windows now.", data);
        else OrbLog.Log(LogType.Windows, "Opening window {0}. Last active window now is: {1}", data, last.WindowData);
        List<WindowOutputOperation> todo = [];
        var parent = last;
        for (; parent.Order >= data.Layer.Order; parent = parent.Parent!)
        {
            parent.State = WindowTreeNodeState.Minimized;
            todo.Add(new(parent.WindowData!, WindowOutputOperationType.Minimize));
        }
        Insert(parent, parent.Children.Count, data, WindowTreeNodeState.Active);
        todo.Add(new(data, WindowOutputOperationType.Open));
        return todo;
    }

    /// <summary>Closes all windows of its own and of higher layers, seen or not, and opens.</summary>
    public List<WindowOutputOperation> AddForceNode(IWindowData data)
    {
        List<WindowOutputOperation> todo = [];
        var (parent, dropped) = ClearFrom(data.Layer, todo);
        Insert(parent, parent.Children.Count, data, WindowTreeNodeState.Active);
        todo.Add(new(data, WindowOutputOperationType.Open));
        Report(dropped);
        return todo;
    }

    /// <summary>
    /// Waits until the window that is seen in its place closes; nothing is to be done then. As LIFO it is the next one to be seen.
    /// </summary>
    public List<WindowOutputOperation> AddDeferredNode(IWindowData data, bool addLIFO)
    {
        var parent = LastActiveNode;
        while (parent.Order >= data.Layer.Order) parent = parent.Parent!;
        var siblings = parent.Children;
        var place = Math.Max(0, siblings.Count - 1);
        while (!addLIFO && place > 0 && siblings[place - 1].State == WindowTreeNodeState.Pending) place--;
        var node = Insert(parent, place, data, siblings.Count == 0 ? WindowTreeNodeState.Active : WindowTreeNodeState.Pending);
        if (parent == Root)
            OrbLog.Log(LogType.Windows, "For deferred window {0} parent is (Root), Next node is: {1}", data, node.Next?.WindowData);
        else
            OrbLog.Log(LogType.Windows, "For deferred window {0} found parent {1}, Next node is: {2}", data, parent.WindowData,
                node.Next?.WindowData);
        if (node.State == WindowTreeNodeState.Pending) return [];
        OrbLog.Log(LogType.Windows, "Deferred window is Active window now");
        return [new(data, WindowOutputOperationType.Open)];
    }

    /// <summary>Closes a window with all that lie on it and brings back the one before it. Null when it isn't here.</summary>
    public List<WindowOutputOperation>? RemoveNode(IWindowData data)
    {
        if (Find(Root, data) is not { } node) return null;
        List<WindowOutputOperation> todo = [];
        List<IWindowData> dropped = [];
        var (parent, seen) = (node.Parent!, node.State == WindowTreeNodeState.Active);
        Clear(node, todo, dropped);
        if (seen) Restore(parent, todo);
        Report(dropped);
        return todo;
    }

    /// <summary>Closes all windows of a layer and of those above it. Null when no window is open.</summary>
    public List<WindowOutputOperation>? RemoveNodes(Layer layer)
    {
        if (LastActiveNode == Root) return null;
        List<WindowOutputOperation> todo = [];
        var (parent, dropped) = ClearFrom(layer, todo);
        Restore(parent, todo);
        Report(dropped);
        return todo;
    }

    static WindowTreeNode Insert(WindowTreeNode parent, int place, IWindowData data, WindowTreeNodeState state)
    {
        var node = new WindowTreeNode(data, state) { Parent = parent };
        parent.Children.Insert(place, node);
        return node;
    }

    /// <summary>Removes what lies on the topmost window below a layer, as far as it is of this layer or higher.</summary>
    (WindowTreeNode Parent, List<IWindowData> Dropped) ClearFrom(Layer layer, List<WindowOutputOperation> todo)
    {
        List<IWindowData> dropped = [];
        var parent = LastActiveNode;
        while (parent.Order >= layer.Order) parent = parent.Parent!;
        for (var i = parent.Children.Count - 1; i >= 0; i--)
            if (parent.Children[i].Order >= layer.Order)
                Clear(parent.Children[i], todo, dropped);
        return (parent, dropped);
    }

    static void Clear(WindowTreeNode node, List<WindowOutputOperation> todo, List<IWindowData> dropped)
    {
        while (node.LastChild is { } child) Clear(child, todo, dropped);
        if (node.State == WindowTreeNodeState.Active) todo.Add(new(node.WindowData!, WindowOutputOperationType.Close));
        else dropped.Add(node.WindowData!);
        node.Parent!.Children.Remove(node);
        node.Parent = null;
    }

    /// <summary>Opens the last window on a parent, if it was hidden or waiting, with those on it.</summary>
    static void Restore(WindowTreeNode parent, List<WindowOutputOperation> todo)
    {
        for (var node = parent.LastChild; node is { State: not WindowTreeNodeState.Active }; node = node.LastChild)
        {
            node.State = WindowTreeNodeState.Active;
            todo.Add(new(node.WindowData!, WindowOutputOperationType.Open));
        }
    }

    /// <summary>Last of all: whoever hears of it may open or close windows.</summary>
    void Report(List<IWindowData> dropped)
    {
        foreach (var data in dropped) NodeRemoved?.Invoke(data);
    }

    static WindowTreeNode? Find(WindowTreeNode node, IWindowData data)
        => node.WindowData == data ? node : node.Children.Select(c => Find(c, data)).FirstOrDefault(n => n != null);
}
