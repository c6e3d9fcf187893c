using System.Collections.Concurrent;
using Orb.Content;
using Orb.Game;

namespace Orb.Bingo.AssetBundles;

/// <summary>
/// What the program brings itself, the same for all languages and platforms: each folder of view templates is a bundle of that name, and
/// each folder of sounds one below "sounds/". Pictures that are drawn by code are added by their features.
/// </summary>
public class BuiltInBundles : IBundleSource
{
    /// <summary>The beginnings of names under which features look for content that serves all: with a language, or without one.</summary>
    static readonly string[] forAll =
    [
        $"{ContentHost.Scene}/{AssetBundleBase.DEFAULT_LANGUAGE}/{ContentHost.ForAll}/", $"{ContentHost.Scene}/{ContentHost.ForAll}/",
        $"{ContentHost.ForAll}/{ContentHost.ForAll}/",
    ];

    static readonly ConcurrentDictionary<string, ConcurrentDictionary<string, SpriteAtlas>> atlases = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="bundleName">Without language and platform, such as "daubers/daubers".</param>
    public static void Add(string bundleName, SpriteAtlas atlas) => atlases.GetOrAdd(bundleName, _ => [])[atlas.Name] = atlas;

    static string? Short(string bundleName)
        => forAll.FirstOrDefault(f => bundleName.StartsWith(f, StringComparison.OrdinalIgnoreCase)) is { } start
            ? bundleName[start.Length..]
            : null;
    static string? Sounds(string name) => name.StartsWith("sounds/", StringComparison.OrdinalIgnoreCase) ? name["sounds/".Length..] : null;

    public bool Contains(string bundleName) => Short(bundleName) is { } name
        && (atlases.ContainsKey(name) || Templates.Paths.Any(p => p.StartsWith(name + "/", StringComparison.OrdinalIgnoreCase))
            || Sounds(name) is { } folder && Directory.Exists(Assets.Find("sounds", folder)));

    public Task<object?> Load(string bundleName, string assetName, Type type)
        => Task.FromResult(Short(bundleName) is { } name ? Find(name, assetName, type) : null);

    static object? Find(string bundle, string asset, Type type) =>
        type == typeof(SpriteAtlas) ? atlases.GetValueOrDefault(bundle)?.GetValueOrDefault(asset)
        : type == typeof(Sprite) ? atlases.GetValueOrDefault(bundle)?.Values.Select(a => a.Find(asset)).FirstOrDefault(s => s != null)
        : type == typeof(AudioClip) ? Sounds(bundle) is { } folder ? SoundPlayer.Clips.Find($"{folder}/{asset}") : null
        : type == typeof(Node) ? Templates.Build($"{bundle}/{asset}")
        : null;

    /// <summary>None: all of it is at hand.</summary>
    public Task<IReadOnlyDictionary<string, object>> LoadAll(string bundleName, Type type)
        => Task.FromResult<IReadOnlyDictionary<string, object>>(new Dictionary<string, object>());

    public Task LoadDependencies(string bundleName) => Task.CompletedTask;
}
