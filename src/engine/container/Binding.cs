namespace Orb.Engine;

/// <summary>
/// How the container offers one class: unless told otherwise, as one instance, made at start,
/// under the class and all its interfaces. Choose options in the statement that binds it.
/// </summary>
public sealed class Binding
{
    static readonly object[] none = [];
    bool named;

    internal Binding(Type type, int order, IEnumerable<Type> keys)
    {
        Type = type;
        Order = order;
        Keys = [.. keys];
    }

    internal readonly Type Type;
    internal readonly int Order;
    internal readonly List<Type> Keys;
    internal bool IsLazy, IsEachUse, IsFallback, Given, Making, Initialized;
    internal Type? Receiver;
    internal object[] Arguments = none;
    internal Func<Container, object>? Factory;
    internal object? Instance;

    /// <summary>Under the named type alone; call it again for more.</summary>
    public Binding As<T>() => As(typeof(T));

    public Binding As(Type type)
    {
        if (!type.IsAssignableFrom(Type)) throw new ContainerException($"{Container.NameOf(Type)} is no {Container.NameOf(type)}.");
        if (!named) Keys.Clear();
        named = true;
        Keys.Add(type);
        return this;
    }

    /// <summary>Stands in under the named type while nobody else is bound as that.</summary>
    public Binding AsFallback<T>()
    {
        IsFallback = IsLazy = true;
        return As<T>();
    }

    /// <summary>Made at the first use. What the container itself starts, ticks or disposes is made at start all the same.</summary>
    public Binding Lazy()
    {
        IsLazy = true;
        return this;
    }

    /// <summary>A new one for each use; the container doesn't start, tick or dispose it.</summary>
    public Binding EachUse()
    {
        IsEachUse = true;
        return this;
    }

    /// <summary>Offered to one class (and those derived from it), to which it comes before all others.</summary>
    public Binding OnlyFor<T>() => OnlyFor(typeof(T));
    public Binding OnlyFor(Type receiver)
    {
        Receiver = receiver;
        return this;
    }

    /// <summary>Constructor parameters of these types take these values.</summary>
    public Binding With(params object[] arguments)
    {
        Arguments = arguments;
        return this;
    }

    /// <summary>A component is made on a new node of the scene, named after its class unless a name is given.</summary>
    public Binding OnNewNode(string? name = null)
    {
        Factory = container => container.CreateOnNode(Type, name ?? Type.Name);
        return this;
    }

    /// <summary>Whether the container has to call it, so that it must exist from the start.</summary>
    internal bool Driven => !IsFallback && (typeof(IInitializable).IsAssignableFrom(Type) || typeof(ITickable).IsAssignableFrom(Type)
        || typeof(IFixedTickable).IsAssignableFrom(Type) || typeof(ILateTickable).IsAssignableFrom(Type)
        || typeof(IDisposable).IsAssignableFrom(Type));
}
