using Orb.Bingo.Common.DI;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Client;

/// <summary>The client of the game server: its messages, its state, and the way between the rooms. Features reach it through <see cref="Env.GetClient"/>.</summary>
public sealed partial class Client
{
    static readonly Lazy<Dictionary<short, string>> msgNames = new(() => BingoProtocol.consts.ToDictionary(c => c.Id, c => c.Name));

    readonly TimerPool _timerPool;

    /// <summary>Routines of the client run on it.</summary>
    public readonly ClientBehaviour parentBehaviour;

    public Client(ClientBehaviour parent)
    {
        parentBehaviour = parent;
        _timerPool = Service<TimerPool>();
        _ = new Env(this);
    }

    static T Service<T>() => BingoInstaller.Instance.Resolve<T>();

    public bool IsReconnecting => StateId == Protocol.STATE_RELOADING;

    void DoIngameComCall(SIngameComCallSync m) { }
}
