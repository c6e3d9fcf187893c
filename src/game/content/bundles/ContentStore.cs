using System.Security.Cryptography;
using Orb.Content;

namespace Orb.Bingo.AssetBundles;

/// <summary>
/// Fetches bundles and keeps them in a folder of its own. What arrives counts only if its hash is the one that the list promises;
/// until then, and whenever the host can't be reached, the last good copy serves. For the main thread; files and the net are used in the
/// background.
/// </summary>
public sealed class ContentStore(string folder)
{
    const double ListTimeout = 6, Timeout = 60, Respite = 30;

    sealed record Opening(Task<PackedBundle> Bundle, long Begun);

    readonly Dictionary<string, Opening> opened = new(StringComparer.OrdinalIgnoreCase);
    string address = "";
    bool offline;

    /// <summary>Null until one has been had.</summary>
    public ContentList? List { get; private set; }

    string ListFile => Path.Combine(folder, "list.json");

    /// <summary>Gives what is wrong, or null. A list of an earlier time may serve nevertheless.</summary>
    /// <param name="address">Of the folder with everything, with a slash at its end.</param>
    public async Task<string?> Open(string address, string listName)
    {
        this.address = address;
        var (list, error) = await Task.Run(() => FetchList(address + listName));
        (List, offline) = (list, error != null);
        return error;
    }

    async Task<(ContentList?, string?)> FetchList(string from)
    {
        try
        {
            var request = WebRequest.Get(from);
            request.Timeout = ListTimeout;
            var answer = await request.Send().ConfigureAwait(false);
            if (!answer.Success) throw new IOException(answer.Error);
            var list = ContentList.Read(answer.Data);
            Keep(ListFile, answer.Data);
            Tidy(list);
            return (list, null);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            try { return (ContentList.Read(File.ReadAllBytes(ListFile)), e.Message); }
            catch (Exception old) when (old is IOException or InvalidDataException or UnauthorizedAccessException)
            {
                return (null, e.Message);
            }
        }
    }

    /// <summary>Fails when the bundle can't be had. Whoever asks at once again hears the same.</summary>
    /// <param name="afresh">Tries again in any case.</param>
    public async Task<PackedBundle> Get(string name, bool afresh = false)
    {
        var bundle = await Single(name, afresh);
        var needs = new List<PackedBundle>();
        foreach (var need in List!.Bundles[name].Needs ?? []) needs.Add(await Single(need, afresh));
        bundle.Needs = needs;
        return bundle;
    }

    Task<PackedBundle> Single(string name, bool afresh)
    {
        if (opened.TryGetValue(name, out var known)
            && (!known.Bundle.IsFaulted || !afresh && Environment.TickCount64 - known.Begun < Respite * 1000)) return known.Bundle;
        if (List?.Bundles.GetValueOrDefault(name) is not { } entry)
            return Task.FromException<PackedBundle>(new FileNotFoundException($"There is no bundle {name}."));
        var bundle = Task.Run(() => Read(name, entry));
        opened[name] = new(bundle, Environment.TickCount64);
        return bundle;
    }

    /// <summary>Gives the memory back; what was made of the bundle stays.</summary>
    public void Release(string name) => opened.Remove(name);

    /// <summary>Bytes that still have to be fetched.</summary>
    public Task<long> Missing(IReadOnlyCollection<string> names)
    {
        var entries = names.Select(n => (Name: n, Entry: List?.Bundles.GetValueOrDefault(n))).Where(e => e.Entry != null).ToArray();
        return Task.Run(() => entries.Where(e => !File.Exists(FileOf(e.Name, e.Entry!.Hash))).Sum(e => e.Entry!.Size));
    }

    async Task<PackedBundle> Read(string name, BundleEntry entry)
    {
        var file = FileOf(name, entry.Hash);
        if (Good(file, entry.Hash) is { } kept) return kept;
        try
        {
            if (offline) throw new IOException("The content host can't be reached.");
            var request = WebRequest.Get(address + string.Join('/', name.Split('/').Select(Uri.EscapeDataString)));
            request.Timeout = Timeout;
            var answer = await request.Send().ConfigureAwait(false);
            if (!answer.Success) throw new IOException(answer.Error);
            if (HashOf(answer.Data) != entry.Hash) throw new InvalidDataException("What arrived isn't what was promised.");
            var bundle = new PackedBundle(answer.Data);
            Keep(file, answer.Data);
            foreach (var old in Copies(name))
                if (old != file)
                    Delete(old);
            return bundle;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            OrbLog.LogError(LogType.AssetBundles, "Failed downloading bundle {0} from {1}: {2}", name, address, e.Message);
            foreach (var old in Copies(name))
                if (Good(old, Path.GetFileNameWithoutExtension(old).Split('-')[^1]) is { } former)
                    return former;
            throw;
        }
    }

    // ---- the folder

    /// <summary>Names from outside only enter it as hashes.</summary>
    string FileOf(string name, string hash) => Path.Combine(folder, $"{Short(name)}-{hash}.zip");
    static string Short(string name) => HashOf(System.Text.Encoding.UTF8.GetBytes(name.ToLowerInvariant()))[..16];
    static string HashOf(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));
    string[] Copies(string name) => Directory.Exists(folder) ? Directory.GetFiles(folder, Short(name) + "-*.zip") : [];

    /// <summary>Null for a file that is missing or damaged.</summary>
    static PackedBundle? Good(string file, string hash)
    {
        try { return File.Exists(file) && File.ReadAllBytes(file) is var data && HashOf(data) == hash ? new PackedBundle(data) : null; }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException) { return null; }
    }

    /// <summary>A full disk costs the next start another download, nothing else.</summary>
    static void Keep(string file, byte[] data)
    {
        try { DataFolder.Write(file, data); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            OrbLog.LogWarning(LogType.AssetBundles, "Nothing can be kept: {0}", e.Message);
        }
    }

    static void Delete(string file)
    {
        try { DataFolder.Delete(file); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            OrbLog.LogWarning(LogType.AssetBundles, "{0}", e.Message);
        }
    }

    /// <summary>Forgets what the host has no more.</summary>
    void Tidy(ContentList list)
    {
        if (!Directory.Exists(folder)) return;
        var known = list.Bundles.Keys.Select(Short).ToHashSet();
        foreach (var file in Directory.GetFiles(folder, "*.zip"))
            if (!known.Contains(Path.GetFileName(file).Split('-')[0]))
                Delete(file);
    }

    /// <summary>False when something can't be deleted.</summary>
    public bool Clear()
    {
        opened.Clear();
        try
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }
}
