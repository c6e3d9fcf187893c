using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Core.Signals;

/// <summary>Keeps used signals of each class for the next send.</summary>
public class SignalPool<TBaseSignal> where TBaseSignal : ISignal
{
    readonly Dictionary<Type, Queue<TBaseSignal>?> _signalPool = [];

    public TSignal GetSignal<TSignal>() where TSignal : TBaseSignal =>
        AllocSignal(typeof(TSignal)) is { } signal
            ? (TSignal)signal
            : throw new NotSupportedException($"{typeof(TBaseSignal).Name} {typeof(TSignal).Name}  is not supported");

    public TBaseSignal GetSignal(Type type) =>
        AllocSignal(type) ?? throw new NotSupportedException($"{typeof(TBaseSignal).Name} {type.FullName} is not supported");

    public void Recycle(TBaseSignal signal)
    {
        signal.Clear();
        QueueOf(signal.GetType())?.Enqueue(signal);
    }

    public void Clear()
    {
        foreach (var queue in _signalPool.Values) queue?.Clear();
    }

    internal TBaseSignal? AllocSignal(Type type)
    {
        if (QueueOf(type) is not { } queue) return default;
        return queue.TryDequeue(out var idle) ? idle : (TBaseSignal)Activator.CreateInstance(type)!;
    }

    /// <summary>Every concrete class of the root type has one.</summary>
    Queue<TBaseSignal>? QueueOf(Type type)
    {
        if (!_signalPool.TryGetValue(type, out var queue))
            _signalPool[type] = queue = type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(TBaseSignal))
                ? new()
                : null;
        return queue;
    }
}
