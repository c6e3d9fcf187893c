using System.Reflection;
using System.Runtime.CompilerServices;

namespace Orb.Engine;

/// <summary>
/// Makes the services of the game and gives each one what it needs. Installers bind classes, <see cref="Start"/> makes
/// the services and runs them in binding order, <see cref="Dispose"/> ends them in the reverse order. Main thread only.
/// </summary>
public sealed class Container : IDisposable
{
    /// <summary>Services lead to each other in long chains. From here on their members wait, so that the stack stays small.</summary>
    const int Deep = 200;

    static readonly object absent = new();

    readonly List<Binding> bindings = [];
    readonly Dictionary<Type, List<Binding>> offers = [];
    readonly List<(Type Wanted, Type? Receiver, string? Member)> path = [];
    readonly List<(object Target, Slot Slot)> postponed = [], deep = [];
    readonly List<Binding> latecomers = [];
    readonly List<IDisposable> hooks = [];
    readonly HashSet<Type> installed = [];
    readonly Ring<ITickable> ticking;
    readonly Ring<IFixedTickable> fixedTicking;
    readonly Ring<ILateTickable> lateTicking;
    int indexed, making;
    bool started, disposed;

    public Container()
    {
        ticking = new(this);
        fixedTicking = new(this);
        lateTicking = new(this);
        BindInstance(this);
    }

    /// <summary>The application's container, for code that nobody injects. The composition root sets it first of all.</summary>
    public static Container Root { get; set; } = null!;

    /// <summary>Offers a class under itself and all its interfaces; see <see cref="Binding"/> for the options.</summary>
    public Binding Bind<T>() where T : class => Bind(typeof(T));

    public Binding Bind(Type type) => Add(type, [type, .. type.GetInterfaces()]);

    /// <summary>Offers what a function makes.</summary>
    public Binding Bind<T>(Func<Container, T> factory) where T : class
    {
        var b = Bind<T>();
        b.Factory = factory;
        return b;
    }

    /// <summary>Offers an existing thing under its stated type. Whoever made it also starts and ends it.</summary>
    public Binding BindInstance<T>(T instance) where T : notnull
    {
        var b = Add(instance.GetType(), [typeof(T)]);
        b.Instance = instance;
        b.Given = true;
        return b;
    }

    /// <summary>Binds every class of some assemblies, or of its own, that can be made and carries an interface or base class.</summary>
    /// <param name="place">Those with smaller numbers come first.</param>
    public IReadOnlyList<Binding> BindAll<T>(Assembly[]? assemblies = null, Func<Type, int>? place = null) =>
    [
        .. (assemblies ?? [typeof(T).Assembly]).SelectMany(a => a.GetTypes()).Where(t
            => t is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false } && typeof(T).IsAssignableFrom(t))
        .OrderBy(t => place?.Invoke(t) ?? 0).Select(Bind)
    ];

    /// <summary>The classes of all installers that have run.</summary>
    public IReadOnlySet<Type> Installed => installed;

    public void Install<T>() where T : Installer => Install(Create<T>());

    public void Install(Installer installer)
    {
        installer.Container = this;
        installed.Add(installer.GetType());
        installer.InstallBindings();
    }

    public T Resolve<T>() => (T)Get(typeof(T), null, null)!;
    public object Resolve(Type type) => Get(type, null, null)!;

    /// <summary>Null when nothing is bound.</summary>
    public T? TryResolve<T>() where T : class => Get(typeof(T), null, null, optional: true) as T;

    /// <summary>All that are bound as a type, in binding order.</summary>
    public IReadOnlyList<T> All<T>() => (T[])Every(typeof(T), null);

    public bool Has<T>()
    {
        Index();
        return offers.ContainsKey(typeof(T));
    }

    /// <summary>Makes an object of a class that needn't be bound. Parameters take the given values first.</summary>
    public T Create<T>(params object[] arguments) => (T)Create(typeof(T), arguments);

    public object Create(Type type, params object[] arguments)
    {
        object? made = null;
        making++;
        try { made = Fill(Construct(type, arguments), arguments); }
        finally { Made(made != null); }
        return made;
    }

    /// <summary>Fills the marked members of an existing object.</summary>
    public void Inject(object target) => Fill(target, []);

    /// <summary>
    /// Fills the marked members of all components of a node and its descendants. Best done before the node enters the scene.
    /// </summary>
    public void InjectTree(Node node)
    {
        foreach (var c in node.Components.ToArray()) Inject(c);
        foreach (var child in node.Children.ToArray()) InjectTree(child);
    }

    /// <summary>
    /// Makes the services that must exist and initialises them; with a world, ticks them in its frames.
    /// Call it again after later bindings.
    /// </summary>
    public void Start(World? world = null)
    {
        // What a service awaits from its start on comes back to the world's thread.
        using var context = world?.Thread.Enter();
        started = false;
        var needed = bindings.Where(b => b is { Instance: null, Factory: null } && (!b.IsLazy || b.Driven)).Select(b => b.Type).ToArray();
        Task.Run(() => Compile(needed));
        for (var i = 0; i < bindings.Count; i++)
            if (bindings[i] is { Instance: null, IsEachUse: false } b && (!b.IsLazy || b.Driven))
                Instance(b);
        started = true;
        for (var i = 0; i < bindings.Count; i++) Initialize(bindings[i]);
        if (world == null) return;
        hooks.Add(world.On(Phase.FixedUpdate, FixedTick));
        hooks.Add(world.On(Phase.Update, Tick));
        hooks.Add(world.On(Phase.LateUpdate, LateTick));
    }

    /// <summary>
    /// Goes ahead of the main thread on another one: to look classes up and compile their start takes longer than to run it. What fails
    /// here fails there, too.
    /// </summary>
    public static void Compile(IEnumerable<Type> types)
    {
        foreach (var type in types) Recipe.Of(type).Compile();
    }

    public void Tick() => ticking.Run(static t => t.Tick());
    public void FixedTick() => fixedTicking.Run(static t => t.FixedTick());
    public void LateTick() => lateTicking.Run(static t => t.LateTick());

    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        foreach (var h in hooks) h.Dispose();
        for (var i = bindings.Count - 1; i >= 0; i--)
            if (bindings[i] is { Given: false, Instance: IDisposable d })
                try { d.Dispose(); }
                catch (Exception e) { World.Report(e, d); }
    }

    Binding Add(Type type, IEnumerable<Type> keys)
    {
        var b = new Binding(type, bindings.Count, keys);
        bindings.Add(b);
        return b;
    }

    /// <summary>Bindings are filed at the next request, when their options are complete.</summary>
    void Index()
    {
        for (; indexed < bindings.Count; indexed++)
            foreach (var key in bindings[indexed].Keys)
            {
                if (!offers.TryGetValue(key, out var list)) offers[key] = list = [];
                if (!list.Contains(bindings[indexed])) list.Add(bindings[indexed]);
            }
    }

    /// <summary>Asked for what is needed and nobody has bound. Tests answer for the features that play no part in them.</summary>
    public Func<Type, object?>? StandIn { get; set; }

    object? Get(Type type, Type? receiver, string? member, bool optional = false)
    {
        Index();
        path.Add((type, receiver, member));
        try
        {
            if (path.Count > 5 * Deep) throw Error($"{NameOf(type)} needs itself without end");
            if (Find(type, receiver) is { } binding) return Instance(binding);
            if (Special(type, receiver) is { } special) return special;
            if (optional) return null;
            if (StandIn?.Invoke(type) is { } standIn) return standIn;
            throw Error($"Nothing is bound as {NameOf(type)}");
        }
        finally { path.RemoveAt(path.Count - 1); }
    }

    Binding? Find(Type type, Type? receiver)
    {
        if (!offers.TryGetValue(type, out var list)) return null;
        Binding? best = null, rival = null;
        foreach (var b in list)
        {
            if (!Fits(b, receiver)) continue;
            var order = best == null ? 1 : Rank(b) - Rank(best);
            if (order > 0) (best, rival) = (b, null);
            else if (order == 0) rival = b;
        }
        if (rival is { IsFallback: false }) throw Error($"{NameOf(best!.Type)} and {NameOf(rival.Type)} are both bound as {NameOf(type)}");
        return best;

        static int Rank(Binding b) => b.Receiver != null ? 2 : b.IsFallback ? 0 : 1;
    }

    static bool Fits(Binding b, Type? receiver) => b.Receiver == null || b.Receiver.IsAssignableFrom(receiver);

    /// <summary>Lists of all that are bound, and a thing to be resolved later.</summary>
    object? Special(Type type, Type? receiver)
    {
        if (type.IsArray) return Every(type.GetElementType()!, receiver);
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item]) return null;
        var kind = type.GetGenericTypeDefinition();
        if (kind == typeof(IReadOnlyList<>) || kind == typeof(IEnumerable<>) || kind == typeof(IReadOnlyCollection<>))
            return Every(item, receiver);
        if (kind == typeof(List<>)) return Activator.CreateInstance(type, Every(item, receiver));
        if (kind == typeof(Lazy<>)) return later.MakeGenericMethod(item).Invoke(this, null);
        return null;
    }

    static readonly MethodInfo later = typeof(Container).GetMethod(nameof(Later), BindingFlags.Instance | BindingFlags.NonPublic)!;
    Lazy<T> Later<T>() => new(Resolve<T>, isThreadSafe: false);

    Array Every(Type type, Type? receiver)
    {
        Index();
        var list = offers.TryGetValue(type, out var found) ? found.Where(b => Fits(b, receiver)).ToList() : [];
        if (list.Exists(b => !b.IsFallback)) list.RemoveAll(b => b.IsFallback);
        var all = Array.CreateInstance(type, list.Count);
        for (var i = 0; i < list.Count; i++) all.SetValue(Instance(list[i]), i);
        return all;
    }

    object Instance(Binding b)
    {
        if (b.Instance != null) return b.Instance;
        if (b.IsEachUse) return b.Factory?.Invoke(this) ?? Create(b.Type, b.Arguments);
        if (b.Making)
            throw new CircleException(Text($"{NameOf(b.Type)} needs itself to be made (use a field marked [Inject] or a Lazy<T>)"));
        b.Making = true;
        making++;
        var whole = false;
        try
        {
            if (b.Factory != null) b.Instance = b.Factory(this);
            else
            {
                // Stored before its members are filled, so that they can lead back to it.
                b.Instance = Construct(b.Type, b.Arguments);
                Fill(b.Instance, b.Arguments);
            }
            ticking.Stale = fixedTicking.Stale = lateTicking.Stale = true;
            if (started) latecomers.Add(b);
            whole = true;
        }
        finally
        {
            b.Making = false;
            if (!whole) b.Instance = null;
            Made(whole);
        }
        return b.Instance!;
    }

    void Initialize(Binding b)
    {
        if (b.Initialized || b.Given || b.Instance == null) return;
        b.Initialized = true;
        if (b.Instance is not IInitializable i) return;
        try { i.Initialize(); }
        catch (Exception e) when (e is not ContainerException)
        {
            throw new ContainerException($"{NameOf(b.Type)} could not be initialised: {e.Message}", e);
        }
    }

    object Construct(Type type, object[] arguments)
    {
        var recipe = Recipe.Of(type);
        var values = Values(type, recipe.Needs, arguments);
        try { return recipe.Construct(values); }
        catch (Exception e) when (e is not ContainerException)
        {
            throw new ContainerException(Text($"{NameOf(type)} could not be made: {e.Message}"), e);
        }
    }

    object Fill(object target, object[] arguments)
    {
        foreach (var slot in Recipe.Of(target.GetType()).Slots)
            if (path.Count > Deep && arguments.Length == 0) deep.Add((target, slot));
            else Fill(target, slot, arguments);
        return target;
    }

    void Fill(object target, Slot slot, object[]? arguments = null)
    {
        object?[] values;
        try { values = Values(target.GetType(), slot.Needs, arguments ?? [], absent); }
        // Somebody further up is still being made and needs this object first.
        catch (CircleException) when (making > 0)
        {
            postponed.Add((target, slot));
            return;
        }
        switch (slot.Member)
        {
            case FieldInfo f when values[0] != absent: f.SetValue(target, values[0]); break;
            case PropertyInfo p when values[0] != absent: p.SetValue(target, values[0]); break;
            case MethodInfo m:
                for (var i = 0; i < values.Length; i++)
                    if (values[i] == absent)
                        values[i] = slot.Needs[i].Default;
                m.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
                break;
        }
    }

    /// <summary>What had to wait follows, in the end when the outermost object stands.</summary>
    void Made(bool whole)
    {
        while (whole && deep.Count > 0 && path.Count < Deep / 2)
        {
            var members = deep.ToArray();
            deep.Clear();
            foreach (var (target, slot) in members) Fill(target, slot);
        }
        if (--making > 0 || postponed.Count + latecomers.Count + deep.Count == 0) return;
        var (rest, late) = (postponed.ToArray(), latecomers.ToArray());
        deep.Clear();
        postponed.Clear();
        latecomers.Clear();
        if (!whole) return;
        foreach (var (target, slot) in rest) Fill(target, slot);
        foreach (var b in late) Initialize(b);
    }

    object?[] Values(Type receiver, Need[] needs, object[] arguments, object? missing = null)
    {
        if (needs.Length == 0) return [];
        var values = new object?[needs.Length];
        var used = arguments.Length == 0 ? null : new bool[arguments.Length];
        for (var i = 0; i < needs.Length; i++)
        {
            var need = needs[i];
            var given = 0;
            while (given < arguments.Length && (used![given] || !need.Type.IsInstanceOfType(arguments[given]))) given++;
            if (given < arguments.Length)
            {
                used![given] = true;
                values[i] = arguments[given];
            }
            else values[i] = Get(need.Type, receiver, need.Name, need.Optional) ?? missing ?? need.Default;
        }
        return values;
    }

    internal object CreateOnNode(Type type, string name)
    {
        var node = new Node(name);
        var component = node.Add(type);
        Inject(component);
        node.SetParent(World.Current.Root);
        return component;
    }

    ContainerException Error(string what) => new(Text(what));

    string Text(string what)
    {
        var text = new DefaultInterpolatedStringHandler(0, 0);
        text.AppendLiteral(what);
        for (var i = path.Count - 1; i >= Math.Max(0, path.Count - 20); i--)
        {
            var (wanted, receiver, member) = path[i];
            text.AppendLiteral(receiver == null
                ? $"\n  {NameOf(wanted)} was asked for"
                : $"\n  {NameOf(wanted)} is needed by {NameOf(receiver)} ({member})");
        }
        return text.ToStringAndClear();
    }

    internal static string NameOf(Type type) => type.IsGenericType
        ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(NameOf))}>"
        : type.Name;

    sealed class CircleException(string message) : ContainerException(message);

    /// <summary>The services of one kind of tick, in binding order.</summary>
    sealed class Ring<T>(Container container) where T : class
    {
        T[] all = [];
        public bool Stale;

        public void Run(Action<T> call)
        {
            if (Stale)
            {
                Stale = false;
                all = [.. container.bindings.Where(b => !b.Given).Select(b => b.Instance).OfType<T>()];
            }
            foreach (var one in all)
                try { call(one); }
                catch (Exception e) { World.Report(e, one); }
        }
    }
}
