using System.Diagnostics.CodeAnalysis;

namespace Orb.Framework.Core.Toolkit.IdMapping;

public interface IIdMapper<TId, TValue> where TId : notnull
{
    bool TryGetById(TId id, [MaybeNullWhen(false)] out TValue value);
    bool UnregisterItem(TId id);
    void Reset();
}

public abstract class IdMapper<TId, TValue> : IIdMapper<TId, TValue> where TId : notnull
{
    protected readonly Dictionary<TId, TValue> ItemByIdMap = [];

    public virtual bool TryGetById(TId id, [MaybeNullWhen(false)] out TValue value) => ItemByIdMap.TryGetValue(id, out value);
    public virtual bool UnregisterItem(TId id) => ItemByIdMap.Remove(id);

    public virtual void Reset()
    {
        ItemByIdMap.Clear();
        OnReset();
    }

    protected virtual void OnReset() { }
}

public interface IAutoIdMapper<TId, TValue> : IIdMapper<TId, TValue> where TId : notnull
{
    TId RegisterItem(TValue value);
}

/// <summary>Draws the ids itself.</summary>
public abstract class AutoIdMapper<TId, TValue> : IdMapper<TId, TValue>, IAutoIdMapper<TId, TValue> where TId : notnull
{
    public virtual TId RegisterItem(TValue value)
    {
        var id = GetNextId();
        ItemByIdMap[id] = value;
        return id;
    }

    protected abstract TId GetNextId();
}

public interface IManualIdMapper<TId, TValue> : IIdMapper<TId, TValue> where TId : notnull
{
    void RegisterItem(TId id, TValue value);
}

public class ManualIdMapper<TId, TValue> : IdMapper<TId, TValue>, IManualIdMapper<TId, TValue> where TId : notnull
{
    public virtual void RegisterItem(TId id, TValue value) => ItemByIdMap[id] = value;
}
