using System.Collections.Concurrent;
using System.Globalization;

namespace Orb.Common.Client;

/// <summary>Settings and values of the session, by key. Texts turn into what is asked for.</summary>
public static class Env
{
    static readonly ConcurrentDictionary<string, object> values = new();

    public static bool Exists(string key) => values.ContainsKey(key);
    public static void Put(string key, object value) => values[key] = value;

    public static string? GetString(string key, string? aDefault) => Exists(key) ? Convert.ToString(values[key], CultureInfo.InvariantCulture) : aDefault;
    public static int GetInt(string key, int aDefault) => int.TryParse(GetString(key, null), CultureInfo.InvariantCulture, out var number) ? number : aDefault;
    public static bool GetBoolean(string key, bool suppressWarning = false) => bool.TryParse(GetString(key, null), out var value) && value;
}
