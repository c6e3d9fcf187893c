using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Orb.Engine;

/// <summary>Marks a field that a copy starts without: caches, handles, running work.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>
/// Copies a live tree. Fields that lead to a node or component of the tree lead to its copy afterwards, also inside
/// collections, arrays, records of the tree's own and the captured variables of handlers. Running work stays behind.
/// </summary>
static class Copier
{
    public static Node Copy(Node source, Node? parent)
    {
        var map = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = Shape(source, map);
        foreach (var (from, to) in map.ToArray())
            if (from is Component a)
                Fill(a, to, a.GetType(), typeof(Component), map);
        if (parent != null) copy.SetParent(parent);
        return copy;
    }

    static Node Shape(Node source, Dictionary<object, object> map)
    {
        var copy = new Node(source.Name);
        map[source] = copy;
        copy.CopyRectangle(source);
        if (!source.Active) copy.Active = false;
        foreach (var c in source.Components)
        {
            if (c.Destroyed) continue;
            var twin = (Component)Activator.CreateInstance(c.GetType(), nonPublic: true)!;
            map[c] = twin;
            copy.AttachQuietly(twin);
            if (!c.Enabled) twin.Enabled = false;
        }
        foreach (var child in source.Children) Shape(child, map).SetParent(copy);
        return copy;
    }

    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = new();

    static FieldInfo[] Fields(Type type) => fields.GetOrAdd(type, static t => t
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(f => !f.IsDefined(typeof(NotCopiedAttribute))).ToArray());

    static void Fill(object from, object to, Type type, Type stop, Dictionary<object, object> map)
    {
        for (var t = type; t != null && t != stop; t = t.BaseType)
            foreach (var f in Fields(t))
                if (f.GetValue(from) is var value && !IsRunning(value))
                    f.SetValue(to, Redirect(value, map));
    }

    /// <summary>Two owners of one tween would end it for each other.</summary>
    static bool IsRunning(object? value)
        => value is Tween or Routine or Delay or Voice or Task or CancellationTokenSource or World.Subscription;

    static object? Redirect(object? value, Dictionary<object, object> map)
    {
        if (value == null || value is string || value.GetType().IsPrimitive || value.GetType().IsEnum) return value;
        if (map.TryGetValue(value, out var known)) return known;
        var type = value.GetType();
        switch (value)
        {
            case Node or Component: return value;
            case Delegate d: return Rebind(d, map);
            case Array a:
                var array = (Array)a.Clone();
                map[value] = array;
                if (!type.GetElementType()!.IsPrimitive) RedirectItems(array, map);
                return array;
            case IDictionary d when type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>):
                var dictionary = (IDictionary)Activator.CreateInstance(type, Comparer(d))!;
                map[value] = dictionary;
                foreach (DictionaryEntry e in d) dictionary.Add(Redirect(e.Key, map)!, Redirect(e.Value, map));
                return dictionary;
            case IList l when type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>):
                var list = (IList)Activator.CreateInstance(type)!;
                map[value] = list;
                foreach (var item in l) list.Add(Redirect(item, map));
                return list;
            case IEnumerable items when type.IsGenericType && Adder(type.GetGenericTypeDefinition()) is { } adder:
                var collection = adder == "Add" ? Activator.CreateInstance(type, Comparer(items))! : Activator.CreateInstance(type)!;
                map[value] = collection;
                var add = type.GetMethod(adder)!;
                var all = items.Cast<object?>();
                foreach (var item in adder == "Push" ? all.Reverse() : all) add.Invoke(collection, [Redirect(item, map)]);
                return collection;
        }
        if (IsOwn(type))
        {
            var twin = RuntimeHelpers.GetUninitializedObject(type);
            if (!type.IsValueType) map[value] = twin;
            Fill(value, twin, type, typeof(object), map);
            return twin;
        }
        return value;
    }

    // To ask a type for its attributes takes longer than all the rest.
    static readonly ConcurrentDictionary<Type, bool> own = new();

    /// <summary>Captured variables, and small types nested in a component, belong to the tree; services and shared things don't.</summary>
    static bool IsOwn(Type type) => own.GetOrAdd(type, static t => IsWrapper(t)
        || (t.IsValueType
            ? HoldsReferences(t)
            : t.Name.Contains("DisplayClass") && t.IsDefined(typeof(CompilerGeneratedAttribute))
            || t.DeclaringType is { } outer && typeof(Component).IsAssignableFrom(outer)));

    static void RedirectItems(Array array, Dictionary<object, object> map)
    {
        var at = new int[array.Rank];
        for (var i = 0; i < array.Length; i++)
        {
            for (int rest = i, d = at.Length - 1; d >= 0; rest /= array.GetLength(d--)) at[d] = rest % array.GetLength(d);
            array.SetValue(Redirect(array.GetValue(at), map), at);
        }
    }

    /// <summary>Read-only lists: those of the library, and those that the compiler makes for <c>[a, b]</c>.</summary>
    static bool IsWrapper(Type type) => type.Namespace == "System.Collections.ObjectModel"
        || type.Name.StartsWith("<>z__ReadOnly", StringComparison.Ordinal);

    static string? Adder(Type collection) => collection == typeof(HashSet<>) ? "Add" :
        collection == typeof(Queue<>) ? "Enqueue" :
        collection == typeof(Stack<>) ? "Push" : null;
    static object Comparer(object collection) => collection.GetType().GetProperty("Comparer")!.GetValue(collection)!;

    static readonly ConcurrentDictionary<Type, bool> holds = new();
    static bool HoldsReferences(Type type) => holds.GetOrAdd(type, static t
        => t.Namespace?.StartsWith("System", StringComparison.Ordinal) != true
            ? Fields(t).Any(f => !f.FieldType.IsValueType && f.FieldType != typeof(string) || f.FieldType.IsValueType
                && !f.FieldType.IsPrimitive && !f.FieldType.IsEnum && f.FieldType != t && HoldsReferences(f.FieldType))
            : t.IsGenericType && (t.FullName!.StartsWith("System.ValueTuple", StringComparison.Ordinal)
                || t.GetGenericTypeDefinition() is var g && (g == typeof(KeyValuePair<,>) || g == typeof(ImmutableArray<>))));

    static Delegate Rebind(Delegate d, Dictionary<object, object> map)
    {
        var calls = d.GetInvocationList();
        var changed = false;
        for (var i = 0; i < calls.Length; i++)
        {
            if (calls[i].Target is not { } target) continue;
            var next = Redirect(target, map);
            if (ReferenceEquals(next, target)) continue;
            calls[i] = Delegate.CreateDelegate(calls[i].GetType(), next, calls[i].Method);
            changed = true;
        }
        return changed ? Delegate.Combine(calls)! : d;
    }
}
