using System.Collections.Concurrent;

namespace Orb.Framework.Core.Collections;

/// <summary>Keeps the newest items only.</summary>
public class FixedSizedQueue<T>(int size) : Queue<T>
{
    public int Size { get; } = size;

    public new void Enqueue(T item)
    {
        base.Enqueue(item);
        while (Count > Size) Dequeue();
    }
}

/// <summary>The same for several threads.</summary>
public class FixedSizedConcurrentQueue<T>(int size) : ConcurrentQueue<T>
{
    readonly Lock _syncObject = new();

    public int Size { get; } = size;

    public new void Enqueue(T item)
    {
        base.Enqueue(item);
        lock (_syncObject)
            while (Count > Size)
                TryDequeue(out _);
    }
}
