using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orb.Engine;

/// <summary>
/// Small values kept between runs, in one file. Changes are written shortly afterwards, off the main thread;
/// <see cref="Flush"/> writes them at once. A value of another kind reads as absent. Several programs may use the same
/// file: each writes only what it has changed itself.
/// </summary>
public static class Preferences
{
    const int Patience = 300, Respite = 30_000;
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true };
    static readonly Lock values = new(), writing = new();
    static readonly Timer writer = new(_ => Flush());
    static readonly HashSet<string> changed = [];
    static JsonObject all = [];
    static string? file;

    static Preferences() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Flush();

    public static bool Has(string key)
    {
        lock (values) return Load().ContainsKey(key);
    }

    public static string GetText(string key, string fallback = "") => Get(key, fallback);
    public static int GetInt(string key, int fallback = 0) => Get(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => Get(key, fallback);
    public static bool GetBool(string key, bool fallback = false) => Get(key, fallback);

    public static void Set(string key, string value) => Put(key, JsonValue.Create(value ?? ""));
    public static void Set(string key, int value) => Put(key, JsonValue.Create(value));
    public static void Set(string key, float value) => Put(key, float.IsFinite(value) ? JsonValue.Create(value) : null);
    public static void Set(string key, bool value) => Put(key, JsonValue.Create(value));
    public static void Delete(string key) => Put(key, null);

    public static void DeleteAll()
    {
        lock (values)
            foreach (var (key, _) in Load().ToArray())
                Put(key, null);
    }

    /// <summary>Asks for the changes to be written now, without waiting for it.</summary>
    public static void Save()
    {
        lock (values)
            if (changed.Count > 0)
                writer.Change(0, Timeout.Infinite);
    }

    /// <summary>Writes the changes before it returns.</summary>
    public static void Flush()
    {
        lock (writing)
        {
            JsonObject mine;
            string[] keys;
            string to;
            lock (values)
            {
                if (changed.Count == 0 || file == null) return;
                (mine, keys, to) = ((JsonObject)all.DeepClone(), [.. changed], file);
                changed.Clear();
            }
            if (Write(to, mine, keys)) return;
            // Perhaps there is room on the disk again by then.
            lock (values)
                if (file == to)
                {
                    changed.UnionWith(keys);
                    writer.Change(Respite, Timeout.Infinite);
                }
        }
    }

    /// <summary>Brings the changed keys into the file as it stands now.</summary>
    static bool Write(string to, JsonObject mine, IEnumerable<string> keys)
    {
        try
        {
            var whole = false;
            var stored = File.Exists(to) ? Read(to, out whole) : null;
            if (stored != null)
                foreach (var key in keys)
                    if (mine[key] is { } value) stored[key] = value.DeepClone();
                    else stored.Remove(key);
            if (whole) DataFolder.KeepFormer(to);
            DataFolder.Write(to, (stored ?? mine).ToJsonString(readable));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Report(e, "preferences");
            return false;
        }
    }

    /// <summary>When the file is damaged or gone, the last good one serves; the damaged one is kept beside. Null when there is none.</summary>
    static JsonObject? Read(string from, out bool whole)
    {
        var present = Parse(from);
        whole = present != null;
        if (whole) return present;
        try { File.Copy(from, from + ".damaged", overwrite: true); }
        catch (Exception copying) when (copying is IOException or UnauthorizedAccessException) { }
        return File.Exists(DataFolder.Former(from)) ? Parse(DataFolder.Former(from)) : null;
    }

    static JsonObject? Parse(string from)
    {
        try { return JsonNode.Parse(File.ReadAllBytes(from)) as JsonObject ?? throw new JsonException("These are no preferences."); }
        catch (Exception e) when (e is JsonException or FileNotFoundException)
        {
            World.Report(e, "preferences");
            return null;
        }
    }

    static T Get<T>(string key, T fallback)
    {
        lock (values) return Load()[key] is JsonValue v && v.TryGetValue<T>(out var found) ? found : fallback;
    }

    static void Put(string key, JsonNode? value)
    {
        lock (values)
        {
            var now = Load();
            if (value == null ? !now.Remove(key) : now[key] is { } old && JsonNode.DeepEquals(old, value)) return;
            if (value != null) now[key] = value;
            changed.Add(key);
            writer.Change(Patience, Timeout.Infinite);
        }
    }

    /// <summary>Reads the file of the current data folder at first use.</summary>
    static JsonObject Load()
    {
        var wanted = DataFolder.Of("preferences.json");
        if (file == wanted) return all;
        if (changed.Count > 0 && file != null) Write(file, all, changed);
        changed.Clear();
        (file, all) = (wanted, []);
        try
        {
            if (File.Exists(file) || File.Exists(DataFolder.Former(file))) all = Read(file, out _) ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { World.Report(e, "preferences"); }
        return all;
    }
}
