using System.Text.Json;

namespace Orb.Framework.Core.AssetDownloading.Cache;

/// <summary>What is stored of one answer: the address, its entity tag and the body.</summary>
public sealed record CacheEntry(string Url, string ETag, byte[] Data);

/// <summary>One line of the index.</summary>
public sealed record LinkModel(string Url, string Guid, string ETag);

public interface ICacheSystem
{
    void Save(CacheEntry? entry);
    CacheEntry? Load(string url);
    void Delete(params string[] urls);
    void Delete(IEnumerable<string> urls);
}

/// <summary>
/// Files of answers from the web, one for each address, with an index of their entity tags. It is used from the threads
/// that load files, one at a time.
/// </summary>
public abstract class CacheSystem : ICacheSystem
{
    const string LinkFileName = "link.txt";
    readonly Dictionary<string, LinkModel> _urlToLinkMap = [];
    readonly Lock _gate = new();
    bool _read;

    protected virtual int CountOfExpirationDay => 30;
    protected abstract string FolderNameForAssets { get; }

    string Folder => DataFolder.Of(FolderNameForAssets);
    string Index => Path.Combine(Folder, LinkFileName);
    string FileOf(LinkModel link) => Path.Combine(Folder, link.Guid);

    public void Save(CacheEntry? entry)
    {
        if (entry == null)
        {
            OrbLog.LogError(TypeLog.CacheSystem, "File info is null");
            return;
        }
        lock (_gate)
            try
            {
                Open();
                var old = _urlToLinkMap.GetValueOrDefault(entry.Url);
                var link = new LinkModel(entry.Url, old?.Guid ?? Guid.NewGuid().ToString(), entry.ETag);
                // The tag follows the picture: with the new tag on the old picture every later answer would confirm the wrong one.
                DataFolder.Write(FileOf(link), entry.Data);
                _urlToLinkMap[entry.Url] = link;
                if (old == null) File.AppendAllText(Index, Line(link));
                else if (old.ETag != link.ETag) WriteIndex();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                OrbLog.LogError(TypeLog.CacheSystem, "Save file error: {0}", e.Message);
                OrbLog.LogException(e);
            }
    }

    public CacheEntry? Load(string url)
    {
        lock (_gate)
            try
            {
                Open();
                if (!_urlToLinkMap.TryGetValue(url, out var link) || !File.Exists(FileOf(link))) return null;
                var data = File.ReadAllBytes(FileOf(link));
                // Many systems don't note when a file is read, and pictures in use must not expire.
                File.SetLastAccessTimeUtc(FileOf(link), DateTime.UtcNow);
                return new CacheEntry(link.Url, link.ETag, data);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                OrbLog.LogException(e);
                return null;
            }
    }

    public void Delete(params string[] urls) => Delete((IEnumerable<string>)urls);

    public void Delete(IEnumerable<string> urls)
    {
        lock (_gate)
            try
            {
                Open();
                foreach (var url in urls) Remove(url);
                WriteIndex();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { OrbLog.LogException(e); }
    }

    void Remove(string url)
    {
        if (!_urlToLinkMap.Remove(url, out var link) || !File.Exists(FileOf(link))) return;
        OrbLog.Log(TypeLog.CacheSystem, "Remove file from cache: {0}", FileOf(link));
        DataFolder.Delete(FileOf(link));
    }

    /// <summary>Reads the index at the first use, which is not on the main thread, and drops what was not looked at for long.</summary>
    void Open()
    {
        if (_read) return;
        _read = true;
        Directory.CreateDirectory(Folder);
        if (File.Exists(Index))
            foreach (var line in File.ReadLines(Index))
                Read(line);
        foreach (var link in _urlToLinkMap.Values.ToArray())
            if ((DateTime.UtcNow - File.GetLastAccessTimeUtc(FileOf(link))).Days > CountOfExpirationDay)
                Remove(link.Url);
        WriteIndex();
    }

    void Read(string line)
    {
        if (string.IsNullOrWhiteSpace(line)) return;
        try
        {
            // A name that is no GUID could lead out of the folder.
            if (JsonSerializer.Deserialize<LinkModel>(line) is { Url: not null, ETag: not null } link
                && Guid.TryParseExact(link.Guid, "D", out _)) _urlToLinkMap[link.Url] = link;
        }
        catch (JsonException e) { OrbLog.LogError(TypeLog.CacheSystem, "{0}", e.Message); }
    }

    void WriteIndex() => DataFolder.Write(Index, string.Concat(_urlToLinkMap.Values.Select(Line)));
    static string Line(LinkModel link) => JsonSerializer.Serialize(link) + "\n";
}
