using System.Text.Json;
using static Orb.Common.Client.Features;

namespace Orb.Common.Push;

public record PushButton(string id, string text);

/// <summary>A notice as it arrives. Services leave out what it doesn't have.</summary>
public record ReceivedPush(string id, string title, string body, Dictionary<string, string>? data, List<PushButton>? buttons)
{
    public Dictionary<string, string> data { get; } = data ?? [];
    public List<PushButton> buttons { get; } = buttons ?? [];
}

/// <summary>Speaks to the push service. It knows this device by an id that nobody can guess.</summary>
public class PushService(OneSignalConfig _config) : IPushService
{
    const string UserIdKey = "push_user_id";

    /// <summary>Tells a service for many applications which one is meant. Ours has only this one.</summary>
    const string ClientKey = "";

    public string UserId { get; } = KeptId();

    static string KeptId()
    {
        if (Preferences.GetText(UserIdKey) is { Length: > 0 } known) return known;
        var made = Guid.NewGuid().ToString();
        Preferences.Set(UserIdKey, made);
        return made;
    }

    public async Task<string?> Post(IReadOnlyDictionary<string, string> request)
    {
        var answer = await WebRequest.Post(_config.OneSignalNotificationsApiUrl, request).Send();
        if (!answer.Success) return null;
        using var read = JsonDocument.Parse(answer.Text);
        return read.RootElement.TryGetProperty("id", out var id) ? id.GetString() : null;
    }

    public void Cancel(string id) => WebRequest.Delete($"{_config.OneSignalNotificationsApiUrl}{id}?app_id={ClientKey}").Send(answer =>
    {
        if (!answer.Success) OrbLog.LogWarning(LogType.Push, "Cancel schedule notification failed with response code {0}", answer.Status);
    });

    /// <summary>Each of them comes once.</summary>
    public async Task<List<ReceivedPush>> Due() => await Get<List<ReceivedPush>>("due") ?? [];

    public Task<ReceivedPush?> Find(string id) => Get<ReceivedPush>(Uri.EscapeDataString(id));

    async Task<T?> Get<T>(string path) where T : class
    {
        var answer = await WebRequest.Get($"{_config.OneSignalNotificationsApiUrl}{path}?player={UserId}&lang={Language}").Send();
        try { return answer.Success ? JsonSerializer.Deserialize<T>(answer.Text) : null; }
        catch (JsonException e)
        {
            OrbLog.LogException(e);
            return null;
        }
    }
}
