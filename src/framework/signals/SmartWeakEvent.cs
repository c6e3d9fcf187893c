using System.Reflection;

namespace Orb.Common.Util;

/// <summary>A reference that doesn't keep its target alive.</summary>
public class WeakReference<T>(T? target, bool trackResurrection = false) : WeakReference(target, trackResurrection) where T : class
{
    /// <summary>Null once it has gone.</summary>
    public new T? Target { get => (T?)base.Target; set => base.Target = value; }

    public static implicit operator WeakReference<T>(T? target) => new(target);
    public static implicit operator T?(WeakReference<T>? reference) => reference?.Target;
}

public class EventEntry(MethodInfo targetMethod, WeakReference? targetReference)
{
    public readonly MethodInfo TargetMethod = targetMethod;

    /// <summary>Null for a function without a target.</summary>
    public readonly WeakReference? TargetReference = targetReference;

    internal bool Dead => TargetReference is { IsAlive: false };
}

/// <summary>
/// An event whose listeners may be collected. Subscribe methods of living objects: a lambda that captures
/// variables has no other owner and is gone at once.
/// </summary>
public class SmartWeakEvent<T> where T : Delegate
{
    readonly List<EventEntry> eventEntries = [];

    public void Add(T? listener)
    {
        if (listener == null) return;
        if (eventEntries.Count == eventEntries.Capacity) RemoveDeadEntries();
        eventEntries.Add(new(listener.Method, listener.Target == null ? null : new WeakReference(listener.Target)));
    }

    /// <summary>Removes the listener that was added last, when there are several equal ones.</summary>
    public void Remove(T? listener)
    {
        if (listener == null) return;
        for (var i = eventEntries.Count - 1; i >= 0; i--)
        {
            var entry = eventEntries[i];
            var matches = entry.TargetMethod == listener.Method && ReferenceEquals(entry.TargetReference?.Target, listener.Target);
            if (!entry.Dead && !matches) continue;
            eventEntries.RemoveAt(i);
            if (!entry.Dead) return;
        }
    }

    /// <summary>Calls the living listeners in order of addition and returns what the last one returned.</summary>
    public object? Raise(params object?[] arguments)
    {
        object? result = null;
        var dead = false;
        foreach (var entry in eventEntries.ToArray())
        {
            var target = entry.TargetReference?.Target;
            if (target == null && entry.TargetReference != null)
            {
                dead = true;
                continue;
            }
            result = entry.TargetMethod.Invoke(target, arguments);
        }
        if (dead) RemoveDeadEntries();
        return result;
    }

    public void RemoveDeadEntries() => eventEntries.RemoveAll(e => e.Dead);
    public bool HasListeners() => eventEntries.Count > 0;

    public bool HasAliveListeners()
    {
        RemoveDeadEntries();
        return HasListeners();
    }
}
