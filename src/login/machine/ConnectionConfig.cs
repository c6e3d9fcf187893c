using Orb.Framework.Configs.Configs;

namespace Orb.Framework.Login.Login2;

/// <summary>What an application decides about its connection before it asks anybody.</summary>
public interface IConnectionConfig
{
    int GameId { get; }
    string WebApiEndpoint { get; }
    string InGameComPublishInfo { get; }

    /// <summary>For tests: this room counts, whatever the server suggests.</summary>
    bool IsSuggestedRoomOverridden { get; }
    bool IsSuggestedRoomHostOverridden { get; }
    int OverriddenRoomPort { get; }
    string OverriddenRoomHost { get; }

    /// <summary>A lost connection is restored before anybody is told.</summary>
    bool FastReconnectEnabled { get; }

    /// <summary>Off: that waits for a <see cref="Signals.FastReconnectSignal"/>.</summary>
    bool AutoFastReconnect { get; }
}

public interface IWritableConnectionConfig : IConnectionConfig
{
    bool OverrideRoom { get; set; }
    new int OverriddenRoomPort { get; set; }
    new string OverriddenRoomHost { get; set; }
}

public class ConnectionConfig : IWritableConnectionConfig
{
    public int GameId { get; set; }
    public string InGameComPublishInfo { get; set; } = "";
    public string WebApiEndpoint { get; set; } = "";
    public bool OverrideRoom { get; set; }
    public int OverriddenRoomPort { get; set; }
    public string OverriddenRoomHost { get; set; } = "";
    public bool FastReconnectEnabled { get; set; }
    public bool AutoFastReconnect { get; set; }
    public bool IsSuggestedRoomOverridden => OverrideRoom && OverriddenRoomPort > 0;
    public bool IsSuggestedRoomHostOverridden => IsSuggestedRoomOverridden && !string.IsNullOrWhiteSpace(OverriddenRoomHost);
}

public class LoginConfig : Config
{
    [Config(Name = "TERMS_AND_CONDITIONS_URL")]
    public string TermsAndConditionsUrl { get; set; } = "https://localhost/help/?path=7";
}
