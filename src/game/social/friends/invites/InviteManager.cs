using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Invites;

public enum InviteLogType { Invites = 0 }

/// <summary>Whom to invite, and with what words.</summary>
public class InviteDTO
{
    public string UserName { get; set; } = "";
    public string UserId { get; set; } = "";
    public string InviteMessage { get; set; } = "";
}

/// <summary>A way to reach people outside the game, as a link to share.</summary>
public interface IInviteAdapter : IInitializable
{
    void Invite(InviteDTO invite, string creatorType);
}

public interface IInviteManager
{
    /// <param name="adapterType">The adapter's class with its namespace.</param>
    void Invite(string adapterType, InviteDTO invite);
}

/// <summary>An adapter announces itself.</summary>
public class RegisterInviteAdapterSignal : Signal
{
    public IInviteAdapter? Adapter { get; set; }

    public override void Clear()
    {
        base.Clear();
        Adapter = null;
    }
}

public abstract class AbstractInviteAdapter(ISignalSender _signalSender) : IInviteAdapter, IDisposable
{
    public void Initialize() => OnInitialize();
    public void Dispose() => OnDispose();
    public abstract void Invite(InviteDTO invite, string creatorType);

    protected virtual void OnInitialize()
    {
        var signal = _signalSender.GetSignal<RegisterInviteAdapterSignal>();
        signal.Adapter = this;
        _signalSender.Send(signal);
    }

    protected virtual void OnDispose() { }
}

/// <summary>
/// Passes invitations to adapters that it knows only by name. The game binds none: whoever adds one binds this class first, for it hears
/// only who announces himself afterwards.
/// </summary>
public class InviteManager(ISignalSubscriber _signalSubscriber) : IInviteManager, IInitializable, IDisposable, IClearable
{
    readonly Dictionary<string, IInviteAdapter> adapters = [];

    public void Initialize() => OnInitialize();
    public void Dispose() => OnDispose();
    public void Clear() => adapters.Clear();

    protected virtual void OnInitialize() => _signalSubscriber.Subscribe<RegisterInviteAdapterSignal>(RegisterAdapter);
    protected virtual void OnDispose() => _signalSubscriber.UnsubscribeAll(this);

    public void RegisterAdapter(IInviteAdapter adapter) => adapters[adapter.GetType().FullName!] = adapter;

    public void RegisterAdapter(RegisterInviteAdapterSignal signal)
    {
        if (signal.Adapter is { } adapter) RegisterAdapter(adapter);
    }

    public void Invite(string adapterType, InviteDTO invite)
    {
        if (adapters.TryGetValue(adapterType, out var adapter)) adapter.Invite(invite, "");
        else OrbLog.LogError(InviteLogType.Invites, "Adapter with type {0} hasn't been registered!", adapterType);
    }
}
