using System.Reflection;

namespace Orb.Common.Client;

/// <summary>
/// Stands in for a service where a view is looked at alone, or a feature tested: it does nothing, keeps its properties as they are set,
/// gives empty lists, and finishes tasks at once.
/// </summary>
public class Inert : DispatchProxy
{
    readonly Dictionary<string, object?> properties = [];

    public static T Of<T>() where T : class => Create<T, Inert>();
    public static object Of(Type service) => Create(service, typeof(Inert));

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        if (method!.IsSpecialName && args is [var value] && method.Name.StartsWith("set_", StringComparison.Ordinal))
            properties[method.Name[4..]] = value;
        if (method.IsSpecialName && method.Name.StartsWith("get_", StringComparison.Ordinal)
            && properties.TryGetValue(method.Name[4..], out var kept)) return kept;
        var type = method.ReturnType;
        if (type.IsGenericType && (type.GetGenericTypeDefinition() == typeof(R3.ReadOnlyReactiveProperty<>)
            || type.GetGenericTypeDefinition() == typeof(R3.ReactiveProperty<>)))
            return properties[method.Name[4..]] =
                Activator.CreateInstance(typeof(R3.ReactiveProperty<>).MakeGenericType(type.GetGenericArguments()));
        if (type == typeof(Task)) return Task.CompletedTask;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Task<>))
            return typeof(Inert).GetMethod(nameof(Finished), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(type.GetGenericArguments()).Invoke(null, null);
        var made = type.IsValueType
            ? type != typeof(void)
            : type.IsAssignableTo(typeof(System.Collections.IList)) && type.GetConstructor([]) != null;
        return made ? Activator.CreateInstance(type) : null;
    }

    static Task<T?> Finished<T>() => Task.FromResult<T?>(default);
}

public static class InertBindings
{
    /// <summary>Something inert answers as this interface, unless something else does.</summary>
    public static void BindInert<T>(this Container container) where T : class => container.Bind(_ => Inert.Of<T>()).AsFallback<T>();
}
