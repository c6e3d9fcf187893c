using System.Collections.Concurrent;
using Orb.Game;

namespace Orb.Bingo.AssetBundles;

/// <summary>
/// What the program brings itself, the same for all languages and platforms: each folder of view templates is a bundle of that name, and
/// each folder of sounds one below "sounds/". Pictures that are drawn by code are added by their features.
/// </summary>
public class BuiltInBundles : IBundleSource
{
    const string ForAll = $"{AssetBundleBase.Scene}/{AssetBundleBase.DEFAULT_LANGUAGE}/{AssetBundleBase.DEFAULT_PLATFORM}/";

    static readonly ConcurrentDictionary<string, ConcurrentDictionary<string, SpriteAtlas>> atlases = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="bundleName">Without language and platform, such as "daubers/daubers".</param>
    public static void Add(string bundleName, SpriteAtlas atlas) => atlases.GetOrAdd(bundleName, _ => [])[atlas.Name] = atlas;

    static string? Short(string bundleName) => bundleName.StartsWith(ForAll, StringComparison.OrdinalIgnoreCase) ? bundleName[ForAll.Length..] : null;
    static string? Sounds(string name) => name.StartsWith("sounds/", StringComparison.OrdinalIgnoreCase) ? name["sounds/".Length..] : null;
    static string[] SoundFiles(string name) => Sounds(name) is { } folder && Assets.Find("sounds", folder) is var path && Directory.Exists(path) ? Directory.GetFiles(path, "*.ogg") : [];
    static IEnumerable<string> Views(string name) => Templates.Paths.Where(p => p.StartsWith(name + "/", StringComparison.OrdinalIgnoreCase));

    public bool Contains(string bundleName) => Short(bundleName) is { } name && (atlases.ContainsKey(name) || Views(name).Any() || Sounds(name) is { } folder && Directory.Exists(Assets.Find("sounds", folder)));

    public Task<object?> Load(string bundleName, string assetName, Type type) => Task.FromResult(Short(bundleName) is { } name ? Find(name, assetName, type) : null);

    static object? Find(string bundle, string asset, Type type) =>
        type == typeof(SpriteAtlas) ? atlases.GetValueOrDefault(bundle)?.GetValueOrDefault(asset)
        : type == typeof(AudioClip) ? Sounds(bundle) is { } folder ? SoundPlayer.Clips.Find($"{folder}/{asset}") : null
        : type == typeof(Node) ? Templates.Build($"{bundle}/{asset}")
        : null;

    public Task<IReadOnlyDictionary<string, object>> LoadAll(string bundleName, Type type)
    {
        var found = new Dictionary<string, object>();
        if (Short(bundleName) is { } name)
            foreach (var asset in Names(name, type))
                if (Find(name, asset, type) is { } one) found[asset] = one;
        return Task.FromResult<IReadOnlyDictionary<string, object>>(found);
    }

    static IEnumerable<string> Names(string bundle, Type type) =>
        type == typeof(SpriteAtlas) ? atlases.GetValueOrDefault(bundle)?.Keys ?? []
        : type == typeof(AudioClip) ? SoundFiles(bundle).Select(f => Path.GetFileNameWithoutExtension(f))
        : type == typeof(Node) ? Views(bundle).Select(p => p[(bundle.Length + 1)..])
        : [];

    public Task LoadDependencies(string bundleName) => Task.CompletedTask;
}
