using System.Text.Json.Serialization;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Framework.Login.Login2;

/// <summary>What the operator says about this game: its rooms, and what is switched on.</summary>
public class GameConfig
{
    [JsonPropertyName("gameID")] public int GameId { get; set; }
    [JsonPropertyName("name")] public string? Name { get; set; }
    [JsonPropertyName("varname")] public string? VarName { get; set; }
    [JsonPropertyName("players")] public int Players { get; set; }
    [JsonPropertyName("rooms")] public List<RoomConfig> Rooms { get; set; } = [];
    [JsonPropertyName("features")] public FeatureStates? FeatureStates { get; set; }
    [JsonPropertyName("minClientVersion")] public string? MinClientVersion { get; set; }
}

public class RoomConfig
{
    [JsonPropertyName("name")] public string? Name { get; set; }
    [JsonPropertyName("players")] public int Players { get; set; }

    /// <summary>Tells the rooms apart.</summary>
    [JsonPropertyName("port")] public int Port { get; set; }
    [JsonPropertyName("machine")] public string? Machine { get; set; }
}

/// <summary>Null: the operator says nothing of it.</summary>
public class FeatureStates
{
    [JsonPropertyName("rewardedVideo")] public bool? RewardedVideo { get; set; }
    [JsonPropertyName("missions")] public bool? Missions { get; set; }
    [JsonPropertyName("friendlist")] public bool? FriendList { get; set; }
    [JsonPropertyName("payment")] public bool? Payment { get; set; }
    [JsonPropertyName("rename")] public bool? Rename { get; set; }
    [JsonPropertyName("inbox")] public bool? Inbox { get; set; }
}

public class PlatformConfigResponse
{
    [JsonPropertyName("success")] public bool Success { get; set; }

    /// <summary>One game, whatever the name says.</summary>
    [JsonPropertyName("games")] public GameConfig Games { get; set; } = new();
}

public class PlatformConfigProxy : RestProxy
{
    protected override string RootRoute => "";

    public void RequestConfig(int gameId, string? language, Action<GameConfig> success, Action<IErrorInfo> failure) =>
        GetRequest<PlatformConfigResponse>("platformconfig", null,
            language == null ? null : new Dictionary<string, string?> { ["Orb-Context-Device-Language"] = language },
            answer => success(answer.Games), failure);
}
