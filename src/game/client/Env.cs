using System.Collections.Concurrent;

namespace Orb.Common.Client;

/// <summary>Settings and values of the session, by key.</summary>
public static class Env
{
    static readonly ConcurrentDictionary<string, object> values = new();

    public static int GetInt(string key, int aDefault) => values.TryGetValue(key, out var value) && value is int number ? number : aDefault;
    public static void Put(string key, object value) => values[key] = value;
}
