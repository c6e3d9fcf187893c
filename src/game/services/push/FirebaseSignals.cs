using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.FirebaseSignals;

/// <summary>The device's address for messages of the operator.</summary>
public class FirebasePushTokenReceivedSignal : Signal
{
    public string? PushToken { get; set; }
    public override void Clear() => PushToken = null;
}
