namespace Orb.Framework.Core.Extensions;

/// <summary>Walks over a type's place among its bases and interfaces.</summary>
public static class TypeExtensions
{
    /// <summary>Interfaces first (when asked for), then the class and its bases, the nearest first.</summary>
    public static IEnumerable<Type> GetTypes(this Type? type, bool includeInterfaces)
    {
        if (type == null) yield break;
        if (includeInterfaces)
            foreach (var i in type.GetInterfaces())
                yield return i;
        foreach (var t in Classes(type)) yield return t;
    }

    /// <summary>The most specific first: the class, its bases, then its interfaces (when asked for).</summary>
    public static IEnumerable<Type> GetTypesOrdered(this Type? type, bool includeInterfaces)
    {
        if (type == null) yield break;
        foreach (var t in Classes(type)) yield return t;
        if (includeInterfaces)
            foreach (var i in type.GetInterfaces())
                yield return i;
    }

    static IEnumerable<Type> Classes(Type type)
    {
        for (var t = type.IsClass ? type : type.BaseType; t != null; t = t.BaseType) yield return t;
    }
}
