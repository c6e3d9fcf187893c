using System.Numerics;
using Orb.Bingo.Client.Logger;

namespace Orb.Common.Util;

/// <summary>
/// Spare copies of view templates for the whole application. A copy that was handed out goes back with <see cref="Recycle"/>
/// and waits, switched off, for its next use.
/// </summary>
public sealed class ObjectPool : Component
{
    const string ObjectName = "__ObjectPool";
    static ObjectPool? _instance;

    readonly Dictionary<Component, Queue<Component>> _objectLookup = new(ReferenceEqualityComparer.Instance);

    /// <summary>Copies that are in use, with their templates.</summary>
    readonly Dictionary<Component, Component> _templateLookup = new(ReferenceEqualityComparer.Instance);

    public static ObjectPool Instance
    {
        get
        {
            if (_instance.Exists() && _instance.Node.World == World.Current) return _instance;
            var root = World.Current.Root;
            // Nothing below it lives or is drawn.
            var node = root.Find(ObjectName) ?? new Node(ObjectName) { Active = false, SurvivesReload = true };
            node.SetParent(root);
            return _instance = node.GetOrAdd<ObjectPool>();
        }
    }

    /// <summary>Forgets all templates and copies without touching them.</summary>
    public static void Clear()
    {
        Instance._objectLookup.Clear();
        Instance._templateLookup.Clear();
    }

    /// <summary>Prepares a template, with this many spares made beforehand.</summary>
    public static void CreatePool<T>(T template, int count) where T : Component
    {
        Instance._objectLookup.TryAdd(template, new());
        foreach (var copy in Enumerable.Range(0, count).Select(_ => Spawn(template)).ToArray()) Recycle(copy, true);
    }

    /// <summary>Adds spares that stay as active as their template is.</summary>
    public static void AddToPool<T>(T template, int count) where T : Component
    {
        var pool = Instance;
        if (!pool._objectLookup.TryGetValue(template, out var spares)) pool._objectLookup[template] = spares = new();
        for (var i = 0; i < count; i++) spares.Enqueue(Copy(template, pool.Node));
    }

    public static T Spawn<T>(T template) where T : Component => Spawn(template, Vector2.Zero, 0, null);
    public static T Spawn<T>(T template, Node? parent) where T : Component => Spawn(template, Vector2.Zero, 0, parent);
    public static T Spawn<T>(T template, Vector2 position) where T : Component => Spawn(template, position, 0, null);

    /// <summary>The longest waiting spare, or a new copy. Position and rotation are local.</summary>
    public static T Spawn<T>(T template, Vector2 position, float rotation, Node? parent) where T : Component
    {
        var pool = Instance;
        if (!pool._objectLookup.TryGetValue(template, out var spares))
            return Place(Copy(template, parent), position, rotation, fill: false);
        T? copy = null;
        while (copy == null && spares.TryDequeue(out var spare)) copy = spare.Live() as T;
        if (copy == null) copy = Copy(template, parent);
        else copy.Node.SetParent(parent);
        pool._templateLookup[copy] = template;
        return Place(copy, position, rotation, fill: true);
    }

    static T Copy<T>(T template, Node? parent) where T : Component => template.Node.Clone(parent).Get<T>()!;

    static T Place<T>(T copy, Vector2 position, float rotation, bool fill) where T : Component
    {
        var node = copy.Node;
        (node.LocalPosition, node.Rotation, node.Scale) = (position, rotation, Vector2.One);
        // What was stretched over its previous parent fills the new one.
        if (fill && node.AnchorMin == Vector2.Zero && node.AnchorMax == Vector2.One) node.Stretch();
        node.Active = true;
        return copy;
    }

    /// <summary>Takes a copy back; destroys what doesn't come from here. Left under its parent it goes down with it.</summary>
    public static void Recycle<T>(T obj, bool changeParent) where T : Component
    {
        var pool = Instance;
        if (!pool._templateLookup.Remove(obj, out var template) || !pool._objectLookup.TryGetValue(template, out var spares))
        {
            obj.Node.Destroy();
            return;
        }
        spares.Enqueue(obj);
        obj.Node.Active = false;
        if (changeParent) obj.Node.SetParent(pool.Node, keepWorld: true);
    }

    /// <summary>Gives up a template with its spares; copies in use are destroyed when they come back.</summary>
    public static void RemoveFromPool<T>(T obj) where T : Component
    {
        if (!Instance._objectLookup.Remove(obj, out var spares)) return;
        foreach (var spare in spares)
            if (spare.Exists())
                spare.Node.Destroy();
    }

    /// <summary>How many spares wait.</summary>
    public static int Count<T>(T template) where T : Component
        => Instance._objectLookup.TryGetValue(template, out var spares) ? spares.Count : 0;
}

public static class ObjectPoolExtensions
{
    public static void CreatePool<T>(this T? template, int count) where T : Component
    {
        if (template.Exists()) ObjectPool.CreatePool(template, count);
        else OrbLog.LogError(OrbLogType.Client, "Can't create a pool for {0}: its template is missing.", typeof(T).Name);
    }

    public static T Spawn<T>(this T template) where T : Component => ObjectPool.Spawn(template);
    public static T Spawn<T>(this T template, Vector2 position, Node? parent) where T : Component
        => ObjectPool.Spawn(template, position, 0, parent);
    public static T Spawn<T>(this T template, Vector2 position, float rotation, Node? parent) where T : Component
        => ObjectPool.Spawn(template, position, rotation, parent);
    public static void Recycle<T>(this T obj, bool changeParent) where T : Component => ObjectPool.Recycle(obj, changeParent);
    public static void RemoveFromPool<T>(this T obj) where T : Component => ObjectPool.RemoveFromPool(obj);
    public static int Count<T>(this T template) where T : Component => ObjectPool.Count(template);
}
