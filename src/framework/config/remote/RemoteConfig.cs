using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using System.Text.Json;
using R3;

namespace Orb.Framework.RemoteConfig.Core;

public enum LogType { RemoteConfig = 0 }

public enum LastFetchStatus { Success = 0, Failure = 1, Pending = 2 }

/// <summary>Where a value comes from: nowhere, the operator, or the client's own defaults.</summary>
public enum ValueSource { StaticValue = 0, RemoteValue = 1, DefaultValue = 2 }

public interface IConfigValue
{
    bool BooleanValue { get; }
    IReadOnlyList<byte> ByteArrayValue { get; }
    double DoubleValue { get; }
    long LongValue { get; }
    string StringValue { get; }
    ValueSource Source { get; }
}

/// <summary>A few settings of the operator that are there before the client reaches a game server.</summary>
public interface IRemoteConfigManager
{
    /// <summary>Null until it is known whether there are such settings.</summary>
    ReadOnlyReactiveProperty<bool?> Initialized { get; }
    IReadOnlyDictionary<string, IConfigValue> AllValues { get; }

    /// <summary>Brings into force what was fetched last. False if nothing is new.</summary>
    Task<bool> ActivateAsync();

    /// <summary>Fetches again if the last fetch is old, or if the operator has said that it is stale.</summary>
    Task<LastFetchStatus> FetchAsync();
    Task<LastFetchStatus> FetchAsync(TimeSpan cacheExpiration);
    Task<bool> FetchAndActivateAsync();
    IEnumerable<string> GetKeysByPrefix(string prefix);
    IConfigValue GetValue(string key);
    Task SetDefaultsAsync(IReadOnlyDictionary<string, object> defaults);
}

/// <summary>A text that also reads as a number or a flag, as far as it can.</summary>
public record ConfigValue(string StringValue, ValueSource Source) : IConfigValue
{
    public bool BooleanValue => StringValue.ToLowerInvariant() is "1" or "true" or "t" or "yes" or "y" or "on";
    public IReadOnlyList<byte> ByteArrayValue => Encoding.UTF8.GetBytes(StringValue);
    public double DoubleValue => double.TryParse(StringValue, CultureInfo.InvariantCulture, out var number) ? number : 0;
    public long LongValue => long.TryParse(StringValue, CultureInfo.InvariantCulture, out var number) ? number : 0;
}

public static class RemoteConfigExtensions
{
    /// <summary>Reads a value that is JSON.</summary>
    public static bool Deserialize<T>(this IRemoteConfigManager manager, string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        var text = manager.GetValue(key).StringValue;
        if (string.IsNullOrWhiteSpace(text)) return false;
        try { value = JsonSerializer.Deserialize<T>(text); }
        catch (JsonException e) { EngineConsole.LogError($"Failed to deserialize key '{key}' value to type '{typeof(T).FullName}': {e}"); }
        return value != null;
    }
}
