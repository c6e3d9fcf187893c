using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orb.Engine;

/// <summary>
/// Small values kept between runs, in one file. Changes are written shortly afterwards, aside from the main thread;
/// <see cref="Flush"/> writes them at once. A value of another kind reads as absent.
/// </summary>
public static class Preferences
{
    const int Patience = 300, Respite = 30_000;
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true };
    static readonly Lock values = new(), writing = new();
    static readonly Timer writer = new(_ => Flush());
    static JsonObject all = [];
    static string? file;
    static bool changed;

    static Preferences() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Flush();

    public static bool Has(string key) { lock (values) return Load().ContainsKey(key); }

    public static string GetText(string key, string fallback = "") => Get(key, fallback);
    public static int GetInt(string key, int fallback = 0) => Get(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => Get(key, fallback);
    public static bool GetBool(string key, bool fallback = false) => Get(key, fallback);

    public static void Set(string key, string value) => Put(key, JsonValue.Create(value ?? ""));
    public static void Set(string key, int value) => Put(key, JsonValue.Create(value));
    public static void Set(string key, float value) => Put(key, float.IsFinite(value) ? JsonValue.Create(value) : null);
    public static void Set(string key, bool value) => Put(key, JsonValue.Create(value));
    public static void Delete(string key) => Put(key, null);

    public static void DeleteAll() { lock (values) { Load().Clear(); Changed(); } }

    /// <summary>Asks for the changes to be written now, without waiting for it.</summary>
    public static void Save() { lock (values) if (changed) writer.Change(0, Timeout.Infinite); }

    /// <summary>Writes the changes before it returns.</summary>
    public static void Flush()
    {
        lock (writing)
        {
            string text, to;
            lock (values)
            {
                if (!changed || file == null) return;
                (text, to, changed) = (all.ToJsonString(readable), file, false);
            }
            try { DataFolder.Write(to, text); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                World.Report(e, "preferences");
                // Perhaps there is room on the disk again by then.
                lock (values) if (file == to) { changed = true; writer.Change(Respite, Timeout.Infinite); }
            }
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
            Changed();
        }
    }

    static void Changed() { changed = true; writer.Change(Patience, Timeout.Infinite); }

    /// <summary>Reads the file of the present data folder at first use.</summary>
    static JsonObject Load()
    {
        var wanted = DataFolder.Of("preferences.json");
        if (file == wanted) return all;
        try { if (changed && file != null) DataFolder.Write(file, all.ToJsonString(readable)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { World.Report(e, "preferences"); }
        (file, all, changed) = (wanted, [], false);
        try { if (File.Exists(file)) all = JsonNode.Parse(File.ReadAllBytes(file)) as JsonObject ?? throw new JsonException("These are no preferences."); }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            World.Report(e, "preferences");
            try { File.Copy(file, file + ".damaged", overwrite: true); } catch (Exception copying) when (copying is IOException or UnauthorizedAccessException) { }
        }
        return all;
    }
}
