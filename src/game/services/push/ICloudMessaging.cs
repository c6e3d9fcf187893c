using R3;

namespace Orb.Framework.CloudMessaging.Core;

/// <summary>What the operator tells many clients at once.</summary>
public class CloudMessage
{
    public IReadOnlyDictionary<string, string>? Data { get; init; }
}

public class MessageReceivedEventArgs(CloudMessage? message) : EventArgs
{
    public CloudMessage? Message => message;
}

public interface ICloudMessaging
{
    /// <summary>Null until it is known whether messages can come.</summary>
    ReadOnlyReactiveProperty<bool?> Initialized { get; }
    event EventHandler<MessageReceivedEventArgs>? MessageReceived;
    Task SubscribeAsync(string topic);
    Task UnsubscribeAsync(string topic);
}
