using System.Text.Json.Serialization;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

public enum LogType { Clans = 0 }

public class ClanListRequest : HttpRequestSignal
{
    /// <summary>Empty for the largest clans, else what their names are to contain.</summary>
    public string Filter { get; set; } = "";
}

/// <summary>The service signs a text that a clan may use. Whoever has asked gets his own answer.</summary>
public abstract class ValidateClanRequest : HttpRequestSignal
{
    public Action<ValidateClanResponse>? Succeeded { get; set; }
    public Action<IErrorInfo>? Failed { get; set; }
}

public class ValidateClanNameRequest : ValidateClanRequest
{
    public string Name { get; set; } = "";
}

public class ValidateClanDescriptionRequest : ValidateClanRequest
{
    /// <summary>-1 for a clan that is to be founded.</summary>
    public long ClanId { get; set; }
    public string Description { get; set; } = "";

    /// <summary>The codes of the player's region.</summary>
    public string Lang { get; set; } = "";
    public string? Severity { get; set; }
}

public class ClanListResponse
{
    [JsonPropertyName("clubs")] public List<ClanApiDto>? Clans { get; set; }
}

public class ClanApiDto
{
    [JsonPropertyName("clanId")] public long Id { get; set; }
    [JsonPropertyName("name")] public string Name { get; set; } = "";
    [JsonPropertyName("description")] public string? Description { get; set; }
    [JsonPropertyName("avatarId")] public sbyte AvatarId { get; set; }
    [JsonPropertyName("locationId")] public int LocationId { get; set; }
    [JsonPropertyName("clansmen")] public int ClansmenAmount { get; set; }
    [JsonPropertyName("type"), JsonConverter(typeof(JsonStringEnumConverter<Privacies>))] public Privacies? Privacy { get; set; }
}

public class ValidateClanResponse
{
    public bool result { get; set; }

    /// <summary>Goes on to the game server as it is, with the time.</summary>
    public string? signedHash { get; set; }
    public int time { get; set; }

    /// <summary>Why the text can't be used.</summary>
    public string? error { get; set; }
}

public class ClansProxy(ClansConfig _clansConfig) : AccessTokenProxy
{
    public Action<ClanListResponse>? OnGetClanListSucceed { get; set; }
    public Action? OnGetClanListFailed { get; set; }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SignalSubscriber.Subscribe<ClanListRequest>(GetClanListRequestHandler);
        SignalSubscriber.Subscribe<ValidateClanNameRequest>(ValidateClanNameHandler);
        SignalSubscriber.Subscribe<ValidateClanDescriptionRequest>(ValidateClanDescriptionHandler);
    }

    void GetClanListRequestHandler(ClanListRequest request) => GetRequestWithToken(GamePath, request.Filter == ""
        ? new Dictionary<string, string?> { ["minmembers"] = $"{_clansConfig.TopClubsMinMembers}", ["limit"] = $"{_clansConfig.TopClubsLimit}" }
        : new Dictionary<string, string?> { ["q"] = request.Filter }, null, OnGetClanListSucceed, error =>
    {
        OrbLog.Log(LogType.Clans, LogLevel.Info, "Can't get the list of clans: {0}", error);
        OnGetClanListFailed?.Invoke();
    });

    static string GamePath => $"games/{Protocol.GAME_ID_BINGO}/club";

    void ValidateClanNameHandler(ValidateClanNameRequest request)
        => GetRequestWithToken($"teams/{Uri.EscapeDataString(request.Name)}/validate", null, null, request.Succeeded, request.Failed);

    void ValidateClanDescriptionHandler(ValidateClanDescriptionRequest request) => GetRequestWithToken(
        $"teams/{request.ClanId}/description/{Uri.EscapeDataString(request.Description)}/validate",
        new Dictionary<string, string?> { ["lang"] = request.Lang, ["severity"] = request.Severity }, null, request.Succeeded, request.Failed);
}
