using System.Collections.Concurrent;
using System.Reflection;

namespace Orb.Framework.Core.ConfigParser;

/// <summary>One property of a settings class that is filled by name.</summary>
public sealed class PropertyAccessor
{
    static readonly ConcurrentDictionary<Type, PropertyAccessor[]> known = [];
    readonly PropertyInfo property;

    PropertyAccessor(PropertyInfo property) => (this.property, Attribute) = (property, property.GetCustomAttribute<BaseConfigAttribute>()!);

    public BaseConfigAttribute Attribute { get; }
    public string Name => property.Name;
    public Type Type => property.PropertyType;
    public bool CanRead => property.CanRead;

    public object? GetValue(object holder) => property.GetValue(holder);
    public void SetValue(object holder, object? value) => property.SetValue(holder, value);

    /// <summary>The marked properties of a class, in the order in which they are written there.</summary>
    public static IReadOnlyList<PropertyAccessor> Of(Type holder) => known.GetOrAdd(holder, static type =>
    [
        .. type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Where(p => p.IsDefined(typeof(BaseConfigAttribute)))
            .OrderBy(p => p.MetadataToken).Select(p => new PropertyAccessor(p))
    ]);
}
