namespace com.orbalt.nio;

/// <summary>Where a connection goes and how patient it is.</summary>
public sealed record ConnectionConfig
{
    public string? Address { get; init; }
    public int Port { get; init; }

    /// <summary>Everything is encrypted. There is no way back to plain text, whatever fails.</summary>
    public bool EnableSSL { get; init; }

    /// <summary>Where the connection goes first, encrypted or plain; without an answer there it goes directly.</summary>
    public string? ProxyAddress { get; init; }
    public int ProxyPort { get; init; }
    public string? ProxyAddressNoSSL { get; init; }
    public int ProxyPortNoSSL { get; init; }

    /// <summary>How long one attempt may take.</summary>
    public int SocketConnectionTimeoutMs { get; init; } = 50000;

    /// <summary>How many pings, one each second, may stay without an answer.</summary>
    public int ConnectionProblemLevelZeroSec { get; init; } = 60;

    /// <summary>Logs how long the pings take.</summary>
    public bool SessionEnablePingInChat { get; init; }
}
