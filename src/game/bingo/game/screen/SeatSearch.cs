using Orb.Common.Client;

namespace Orb.Bingo.Game;

/// <summary>A server that gives no seat says nothing. Whoever has waited in vain while it was there is told, and led back.</summary>
public sealed class SeatSearch : Component
{
    const double Patience = 15;
    double waited;

    public event Action? GivenUp;

    protected override void OnEnable() => waited = 0;

    protected override void OnUpdate()
    {
        // On the way from room to room the old server is still there at first: only the new one's silence counts.
        if (Env.GetClient() is not { StateId: Protocol.STATE_FREE } || !Features.Net.IsConnected) waited = 0;
        else waited += Clock.Delta;
        if (waited < Patience) return;
        waited = 0;
        GivenUp?.Invoke();
    }
}
