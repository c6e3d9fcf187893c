namespace Orb.Framework.Core.Signals.Domain;

/// <summary>Everything the bus carries.</summary>
public interface ISignal
{
    /// <summary>Resets the object before its next use.</summary>
    void Clear();
}

/// <summary>
/// Base of all signals: plain classes with a constructor without parameters. Override <see cref="Clear"/> where fields must not leak into
/// the next send.
/// </summary>
public abstract class Signal : ISignal
{
    public virtual void Clear() { }
}
