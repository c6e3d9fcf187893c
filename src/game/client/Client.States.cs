using Orb.Bingo.Client.Logger;
using Orb.Common.Client.state;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;

namespace Orb.Common.Client;

public sealed partial class Client
{
    readonly Dictionary<int, State> stateMap = [];

    /// <summary>One of the protocol's STATE_ numbers; 0 is loading.</summary>
    public int StateId { get; private set; }

    /// <summary>Enters a state, perhaps anew. A number without one changes nothing.</summary>
    public void SetState(int stateId)
    {
        if (!stateMap.TryGetValue(stateId, out var next))
        {
            OrbLog.LogError(OrbLogType.Client, "There is no client state {0}", stateId);
            return;
        }
        (state, StateId) = (next, stateId);
        var signals = Service<ISignalSender>();
        var signal = signals.GetSignal<StateChangeSignal>();
        signal.StateId = StateId;
        signals.Send(signal);
    }
}
