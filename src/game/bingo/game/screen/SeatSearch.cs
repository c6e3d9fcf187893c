using Orb.Common.Client;

namespace Orb.Bingo.Game;

/// <summary>A server that gives no seat says nothing. Whoever has waited in vain while it was there is told, and led back.</summary>
public sealed class SeatSearch : Component
{
    const double Patience = 10;
    double waited;

    public event Action? GivenUp;

    protected override void OnEnable() => waited = 0;

    protected override void OnUpdate()
    {
        if (Env.GetClient() is not { StateId: Protocol.STATE_FREE } || !Features.Net.IsConnected || (waited += Clock.Delta) < Patience) return;
        waited = 0;
        GivenUp?.Invoke();
    }
}
