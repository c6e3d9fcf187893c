using Orb.Framework.Core.Extensions;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Core.Signals;

/// <summary>Hands a signal to the subscribers of its interfaces, then of its class, then of its base classes.</summary>
public class SignalDispatcher<TBaseSignal> where TBaseSignal : ISignal
{
    /// <summary>The subscribable types of each signal class.</summary>
    static readonly Dictionary<Type, Type[]> walks = [];

    readonly Dictionary<Type, ISubscriptions<ISignal>> _subscriptions = [];

    public void Dispatch(TBaseSignal signal)
    {
        var type = signal.GetType();
        if (!walks.TryGetValue(type, out var walk))
            walks[type] = walk = [.. type.GetTypes(includeInterfaces: true).Where(t => t.IsAssignableTo(typeof(ISignal)))];
        try
        {
            foreach (var t in walk)
                if (_subscriptions.TryGetValue(t, out var subscriptions))
                    subscriptions.Invoke(signal);
        }
        catch (Exception e) { OrbLog.LogError(SignalsLogType.SignalDispatch, "Signal dispatch exception: {0}", e); }
    }

    public void Add<TSignal>(SignalHandler<TSignal> handler) where TSignal : ISignal
    {
        if (!_subscriptions.TryGetValue(typeof(TSignal), out var set))
            _subscriptions[typeof(TSignal)] = set = new Subscriptions<TSignal, ISignal>();
        ((Subscriptions<TSignal, ISignal>)set).AddHandler(handler);
    }

    public void Remove<TSignal>(SignalHandler<TSignal> handler) where TSignal : ISignal
    {
        if (_subscriptions.TryGetValue(typeof(TSignal), out var set)) ((Subscriptions<TSignal, ISignal>)set).RemoveHandler(handler);
    }

    public void RemoveAll(object listener)
    {
        foreach (var subscriptions in _subscriptions.Values) subscriptions.RemoveAll(listener);
    }
}

public interface ISubscriptions<in TBaseSignal>
{
    void Invoke(TBaseSignal signal);
    void RemoveAll(object listener);
}

/// <summary>The handlers of one signal type. Changes made while they are called wait until the call has ended.</summary>
public class Subscriptions<TSignal, TBaseSignal> : ISubscriptions<TBaseSignal> where TSignal : TBaseSignal
{
    readonly List<SignalHandler<TSignal>> _handlers = [], _pendingAdd = [], _pendingRemove = [];
    SignalHandler<TSignal>[]? _walk;
    bool _invocationInProgress;

    public void Invoke(TBaseSignal signal)
    {
        _invocationInProgress = true;
        // A handler may send the same class again, which ends with changes: this walk keeps its own view.
        foreach (var handler in _walk ??= [.. _handlers])
            try { handler((TSignal)signal!); }
            catch (Exception e)
            {
                OrbLog.LogError(SignalsLogType.SignalDispatch, "Exception in signal {0} handler {1}: {2}", typeof(TSignal).FullName,
                    handler.GetType().FullName, e);
            }
        _invocationInProgress = false;
        if (_pendingAdd.Count + _pendingRemove.Count > 0) ProcessPendingChanges();
    }

    public void AddHandler(SignalHandler<TSignal> handler)
    {
        Check(handler);
        if (_invocationInProgress)
        {
            _pendingRemove.RemoveAll(h => h == handler);
            _pendingAdd.Add(handler);
        }
        else if (_handlers.Contains(handler))
            OrbLog.LogWarning(SignalsLogType.SignalDispatch, "Duplicate subscription attempt to signal {0} by handler {1}", typeof(TSignal),
                Describe(handler));
        else
        {
            _handlers.Add(handler);
            _walk = null;
        }
    }

    public void RemoveHandler(SignalHandler<TSignal> handler)
    {
        Check(handler);
        if (_invocationInProgress)
        {
            _pendingAdd.RemoveAll(h => h == handler);
            _pendingRemove.Add(handler);
        }
        else if (_handlers.Remove(handler)) _walk = null;
    }

    public void RemoveAll(object listener)
    {
        foreach (var handler in _handlers.Concat(_pendingAdd).Where(h => ReferenceEquals(h.Target, listener)).ToArray()) RemoveHandler(handler);
    }

    void ProcessPendingChanges()
    {
        var (add, remove) = (_pendingAdd.ToArray(), _pendingRemove.ToArray());
        _pendingAdd.Clear();
        _pendingRemove.Clear();
        foreach (var h in add) AddHandler(h);
        foreach (var h in remove) RemoveHandler(h);
    }

    static void Check(SignalHandler<TSignal>? handler)
    {
        if (handler == null) throw new ArgumentException("Signal handler can't be null", nameof(handler));
    }

    static string Describe(SignalHandler<TSignal> handler) => $"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}";
}
