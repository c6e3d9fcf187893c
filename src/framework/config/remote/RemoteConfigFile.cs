/*
 * Reads settings from a JSON file and answers lookups from three maps. FetchAsync fills the
 * fetched map, Activate makes it the active one, and GetValue asks the active map before the
 * defaults. A key in neither gives a shared empty value, so callers get no null.
 */
using System.Globalization;
using System.Text.Json;
using Orb.Framework.Core.Timers;
using Orb.Framework.RemoteConfig.Core;

namespace Orb.RemoteConfig;

/// <summary>
/// The operator's settings as a file of keys and values in the data folder, in the place of a hosted service. What is fetched
/// holds only when it is activated.
/// </summary>
public class RemoteConfigFile
{
    public static readonly TimeSpan DefaultCacheExpiration = TimeSpan.FromHours(12);

    static readonly IConfigValue absent = new ConfigValue("", ValueSource.StaticValue);
    Dictionary<string, IConfigValue> fetched = [], active = [], defaults = [];
    DateTimeOffset? fetchedAt;

    public static string Location => DataFolder.Of("remote-config.json");

    public LastFetchStatus LastFetchStatus { get; private set; } = LastFetchStatus.Pending;

    public async Task FetchAsync(TimeSpan cacheExpiration)
    {
        var now = Epoch.Device.GetUtcNow();
        // Before the first fetch the sum is null and the comparison false, so the file is read.
        // After a fetch at 8:00 with twelve hours, calls return here until 20:00.
        if (fetchedAt + cacheExpiration > now) return;
        // Set ahead of the reading, so an exception leaves Failure behind. The old values and time
        // stay, and the next call tries again.
        LastFetchStatus = LastFetchStatus.Failure;
        var values = File.Exists(Location)
            ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(await File.ReadAllTextAsync(Location))
            : null;
        // A missing file gives an empty set and counts as success.
        fetched = values?.ToDictionary(v => v.Key, IConfigValue (v) => new ConfigValue(v.Value.ToString(), ValueSource.RemoteValue)) ?? [];
        (fetchedAt, LastFetchStatus) = (now, LastFetchStatus.Success);
    }

    public bool Activate()
    {
        // Compares the objects, not their contents: each completed fetch makes a new map, which
        // counts as news even with equal values.
        var news = active != fetched;
        active = fetched;
        return news;
    }

    /// <summary>
    /// Replaces all earlier defaults rather than adding to them.
    /// </summary>
    public void SetDefaults(IReadOnlyDictionary<string, object> values) =>
        defaults = values.ToDictionary(v => v.Key,
            IConfigValue (v) => new ConfigValue(Convert.ToString(v.Value, CultureInfo.InvariantCulture) ?? "", ValueSource.DefaultValue));

    public IEnumerable<string> Keys => defaults.Keys.Union(active.Keys);
    public IConfigValue GetValue(string key) => active.GetValueOrDefault(key) ?? defaults.GetValueOrDefault(key) ?? absent;
}
