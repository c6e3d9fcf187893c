using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Orb.Engine;

/// <summary>One thing that a constructor or a marked member needs.</summary>
sealed record Need(Type Type, string Name, bool Optional, object? Default);

/// <summary>A marked field, property or method.</summary>
sealed record Slot(MemberInfo Member, Need[] Needs);

/// <summary>What reflection tells about building a class, looked up once for the process.</summary>
sealed class Recipe
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, Recipe> recipes = new();
    static readonly ConcurrentDictionary<Type, Slot[]> slots = new();

    /// <summary>What the container calls first.</summary>
    static readonly string[] starts = [nameof(Installer.InstallBindings), nameof(IInitializable.Initialize)];

    readonly Type type;
    volatile ConstructorInfo? constructor;
    Need[]? needs;

    Recipe(Type type)
    {
        this.type = type;
        Slots = SlotsOf(type);
    }

    public static Recipe Of(Type type) => recipes.GetOrAdd(type, static t => new Recipe(t));

    /// <summary>Base classes first; fields and properties of a class before its methods.</summary>
    public Slot[] Slots { get; }

    public Need[] Needs
    {
        get
        {
            Choose();
            return needs!;
        }
    }

    public object Construct(object?[] arguments)
    {
        Choose();
        return constructor!.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    public void Compile()
    {
        Choose();
        RuntimeHelpers.PrepareMethod(constructor!.MethodHandle);
        foreach (var name in starts)
            if (type.GetMethod(name, Type.EmptyTypes) is { DeclaringType.IsGenericType: false } start)
                RuntimeHelpers.PrepareMethod(start.MethodHandle);
    }

    void Choose()
    {
        if (constructor != null) return;
        if (type.IsAbstract) throw new ContainerException($"{Container.NameOf(type)} is abstract and can't be made.");
        var all = type.GetConstructors(Declared);
        var marked = all.Where(c => c.IsDefined(typeof(InjectAttribute))).ToArray();
        var open = all.Where(c => c.IsPublic).ToArray();
        var fit = marked.Length > 0 ? marked : open.Length > 0 ? open : all;
        if (fit.Length != 1)
            throw new ContainerException($"{Container.NameOf(type)} has {fit.Length} constructors to choose from; mark one with [Inject].");
        needs = NeedsOf(fit[0]);
        constructor = fit[0];
    }

    static Need[] NeedsOf(MethodBase method) => Array.ConvertAll(method.GetParameters(), p => new Need(p.ParameterType, p.Name ?? "",
        p.HasDefaultValue || p.GetCustomAttribute<InjectAttribute>() is { Optional: true }, p.HasDefaultValue ? p.DefaultValue : null));

    static Slot[] SlotsOf(Type? type)
    {
        if (type == null || type == typeof(object) || type == typeof(Component)) return [];
        return slots.GetOrAdd(type, static t =>
        {
            List<Slot> own = [];
            foreach (var f in t.GetFields(Declared))
                if (f.IsDefined(typeof(InjectAttribute)))
                    own.Add(new Slot(f, [new Need(f.FieldType, f.Name, Optional(f), null)]));
            foreach (var p in t.GetProperties(Declared))
                if (p.IsDefined(typeof(InjectAttribute)))
                    own.Add(new Slot(p, [new Need(p.PropertyType, p.Name, Optional(p), null)]));
            foreach (var m in t.GetMethods(Declared))
                // An override is called through the method that it overrides.
                if (m.IsDefined(typeof(InjectAttribute), false) && m.GetBaseDefinition() == m)
                    own.Add(new Slot(m, NeedsOf(m)));
            var inherited = SlotsOf(t.BaseType);
            return own.Count == 0 ? inherited : [.. inherited, .. own];
        });

        static bool Optional(MemberInfo m) => m.GetCustomAttribute<InjectAttribute>()!.Optional;
    }
}
