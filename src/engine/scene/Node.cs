namespace Orb.Engine;

/// <summary>
/// One thing in the scene: a name, an active flag, ordered children, components and a rectangle.
/// Its rectangle stands in <c>Node.Rectangle.cs</c>, copying in <c>Copier.cs</c>.
/// </summary>
public sealed partial class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool active = true;

    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        ActiveInTree = true;
        if (parent != null) SetParent(parent);
    }

    public string Name { get; set; }
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;
    public bool Destroyed { get; private set; }

    /// <summary>A top node that stays when the scene is cleared for a new start.</summary>
    public bool SurvivesReload { get; set; }

    /// <summary>The scene's top node that this one hangs on, or itself.</summary>
    public Node Root
    {
        get
        {
            var n = this;
            while (n.Parent != null) n = n.Parent;
            return n;
        }
    }

    /// <summary>Whether the node hangs on a world, so that its components live.</summary>
    public bool InWorld => World != null;
    public World? World { get; private set; }

    /// <summary>The node's own flag; see <see cref="ActiveInTree"/> for the effect.</summary>
    public bool Active
    {
        get => active && !Destroyed;
        set
        {
            if (active == value || Destroyed) return;
            active = value;
            RefreshActivity();
            MarkParentLayout();
        }
    }

    public bool ActiveInTree { get; private set; }

    public int Index
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            var at = Math.Clamp(value, 0, Parent.children.Count - 1);
            var now = Parent.children.IndexOf(this);
            if (at == now) return;
            Parent.children.RemoveAt(now);
            Parent.children.Insert(at, this);
            MarkParentLayout();
            World?.Renderer.Touch();
        }
    }

    public void SetParent(Node? parent, bool keepWorld = false)
    {
        if (Destroyed || parent == Parent) return;
        if (parent is { Destroyed: true }) parent = null;
        for (var n = parent; n != null; n = n.Parent)
            if (n == this)
                throw new InvalidOperationException($"\"{Name}\" can't hang on its own descendant \"{parent!.Name}\".");
        var place = keepWorld ? WorldMatrix : default;
        MarkParentLayout();
        Parent?.children.Remove(this);
        Parent = parent;
        parent?.children.Add(this);
        ForgetMatrix();
        if (keepWorld) PlaceAt(place);
        EnterWorld(parent?.World);
        RefreshActivity();
        NotifyParentChanged();
        CheckSize();
        MarkParentLayout();
    }

    /// <summary>A child by name, or a descendant by a path of names with slashes.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var part in path.Split('/'))
        {
            Node? next = null;
            foreach (var c in node.children)
                if (c.Name == part)
                {
                    next = c;
                    break;
                }
            if (next == null) return null;
            node = next;
        }
        return node;
    }

    public Node? FindDeep(string name)
    {
        foreach (var c in children)
        {
            if (c.Name == name) return c;
            if (c.FindDeep(name) is { } found) return found;
        }
        return null;
    }

    public T Add<T>() where T : Component, new()
    {
        var c = new T();
        Attach(c);
        return c;
    }

    public Component Add(Type type)
    {
        var c = (Component)Activator.CreateInstance(type)!;
        Attach(c);
        return c;
    }

    internal void Attach(Component c)
    {
        if (Destroyed) throw new InvalidOperationException($"\"{Name}\" is destroyed.");
        c.Bind(this);
        components.Add(c);
        c.Refresh();
    }

    internal void AttachQuietly(Component c)
    {
        c.Bind(this);
        components.Add(c);
    }
    internal void Detach(Component c) => components.Remove(c);

    /// <summary>The first component of a class or interface on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var c in components)
            if (c is T t && !c.Destroyed)
                return t;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first one on this node or its descendants, depth first.</summary>
    public T? GetInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInTree) return null;
        if (Get<T>() is { } own) return own;
        foreach (var c in children)
            if (c.GetInChildren<T>(inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>The first one on this node or its ancestors.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var n = this; n != null; n = n.Parent)
            if (n.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All on this node and its descendants, depth first.</summary>
    public List<T> All<T>(bool inactive = false) where T : class
    {
        var list = new List<T>();
        Collect(list, inactive);
        return list;
    }

    void Collect<T>(List<T> into, bool inactive) where T : class
    {
        if (!inactive && !ActiveInTree) return;
        foreach (var c in components)
            if (c is T t && !c.Destroyed)
                into.Add(t);
        foreach (var c in children) c.Collect(into, inactive);
    }

    /// <summary>Counts as absent at once; taken apart at the end of the frame.</summary>
    public void Destroy()
    {
        if (Destroyed) return;
        if (World is { } world)
        {
            world.DestroyLater(this);
            MarkDestroyed();
        }
        else DestroyNow();
    }

    public void DestroyNow()
    {
        MarkDestroyed();
        TakeApart();
    }

    void MarkDestroyed()
    {
        if (Destroyed) return;
        MarkParentLayout();
        Parent?.children.Remove(this);
        World?.Renderer.Touch();
        Mark(this);
        RefreshActivity();

        static void Mark(Node n)
        {
            n.Destroyed = true;
            foreach (var c in n.children) Mark(c);
        }
    }

    bool apart;
    internal void TakeApart()
    {
        if (apart) return;
        apart = true;
        foreach (var c in children.ToArray()) c.TakeApart();
        foreach (var c in components.ToArray()) c.End();
        components.Clear();
        children.Clear();
        ActiveInTree = false;
        Parent = null;
        World = null;
    }

    /// <summary>A copy of this tree, in which references and handlers lead to the copy's own parts.</summary>
    public Node Clone(Node? parent = null) => Copier.Copy(this, parent);

    internal void SetWorld(World? world)
    {
        EnterWorld(world);
        RefreshActivity();
    }

    void EnterWorld(World? world)
    {
        if (World == world) return;
        World = world;
        foreach (var c in children) c.EnterWorld(world);
    }

    internal void RefreshActivity()
    {
        var now = active && !Destroyed && (Parent?.ActiveInTree ?? true);
        // Components live only below a world; elsewhere (prototypes, pools) the flag alone changes.
        var live = now && World != null;
        var changed = now != ActiveInTree || live != wasLive;
        ActiveInTree = now;
        wasLive = live;
        if (!changed) return;
        World?.Renderer.Touch();
        for (var i = 0; i < components.Count; i++)
        {
            var c = components[i];
            c.Refresh();
            i = Stand(components, i, c);
        }
        for (var i = 0; i < children.Count; i++)
        {
            var c = children[i];
            c.RefreshActivity();
            i = Stand(children, i, c);
        }
    }
    bool wasLive;
    internal bool Live => wasLive;

    void NotifyParentChanged()
    {
        for (var i = 0; i < components.Count; i++)
        {
            var c = components[i];
            c.ParentChanged();
            i = Stand(components, i, c);
        }
        for (var i = 0; i < children.Count; i++)
        {
            var c = children[i];
            c.NotifyParentChanged();
            i = Stand(children, i, c);
        }
    }

    /// <summary>Where a walk over a list stands after a handler that may have added or removed things.</summary>
    static int Stand<T>(List<T> list, int at, T item) where T : class =>
        at < list.Count && list[at] == item ? at : list.IndexOf(item) is >= 0 and var now ? now : at - 1;

    internal void MarkParentLayout()
    {
        if (Parent is { } p) Layout.ChildrenChanged(p);
    }

    public override string ToString() => Parent == null ? Name : Parent + "/" + Name;
}
