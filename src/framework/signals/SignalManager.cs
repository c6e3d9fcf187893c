using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Network.Messages.LogFormatter;

namespace Orb.Framework.Core.Signals;

public enum SignalsLogType { SignalDispatch = 0 }

public delegate void SignalHandler<in TSignal>(TSignal signal);

public interface ISignalSender
{
    /// <summary>Delivers a signal before it returns. The sender must not touch it afterwards: it is used again.</summary>
    void Send<TSignal>(TSignal signal) where TSignal : ISignal;
    void SendEmpty<TSignal>() where TSignal : ISignal;

    /// <summary>An idle or new signal, to be filled and sent.</summary>
    TSignal GetSignal<TSignal>() where TSignal : ISignal;
}

public interface ISignalSubscriber
{
    /// <summary>
    /// The handler receives every signal of the class, of its subclasses, or with the interface. It must copy what it needs later.
    /// </summary>
    void Subscribe<TSignal>(SignalHandler<TSignal> handler) where TSignal : ISignal;
    void Unsubscribe<TSignal>(SignalHandler<TSignal> handler) where TSignal : ISignal;

    /// <summary>Ends whatever this object listens to with methods of its own, but for static ones.</summary>
    void UnsubscribeAll(object listener);
}

/// <summary>How services tell each other what happened, without knowing each other. Main thread only.</summary>
public class SignalManager(ILogFormatterResolver _logFormatterResolver) : ISignalSender, ISignalSubscriber, IDisposable
{
    readonly SignalDispatcher<ISignal> _signalDispatcher = new();
    readonly SignalPool<ISignal> _signalPool = new();

    public void Send<TSignal>(TSignal signal) where TSignal : ISignal
    {
        PrintLog(signal);
        _signalDispatcher.Dispatch(signal);
        _signalPool.Recycle(signal);
    }

    public void SendEmpty<TSignal>() where TSignal : ISignal => Send(GetSignal<TSignal>());
    public TSignal GetSignal<TSignal>() where TSignal : ISignal => _signalPool.GetSignal<TSignal>();

    public void Subscribe<TSignal>(SignalHandler<TSignal> handler) where TSignal : ISignal => _signalDispatcher.Add(handler);
    public void Unsubscribe<TSignal>(SignalHandler<TSignal> handler) where TSignal : ISignal => _signalDispatcher.Remove(handler);
    public void UnsubscribeAll(object listener) => _signalDispatcher.RemoveAll(listener);

    public void Dispose() => _signalPool.Clear();

    void PrintLog(ISignal signal)
    {
        if (!OrbLog.IsLogIncluded(SignalsLogType.SignalDispatch, LogLevel.Debug)) return;
        if (_logFormatterResolver.Resolve(signal) is { } text) OrbLog.Log(SignalsLogType.SignalDispatch, "Signal: " + text);
    }
}

public class SignalInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<SignalManager>();
}
