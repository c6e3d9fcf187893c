using System.Globalization;
using Orb.Bingo.AssetBundles;
using Orb.Common.Client;

namespace Orb.Bingo.Tutorial.ClassicGame;

public interface IAssetBundleTutorialTheme
{
    /// <summary>Gives a view to be copied, or null when the bundle has none.</summary>
    void LoadPrefab(Action<Node?, AssetInfo?> callback, string assetName, string bundleName);
}

/// <summary>The scenery of the explained first game.</summary>
public class AssetBundleTutorialTheme(TutorialClassicGameConfig _config) : AssetBundleBase, IAssetBundleTutorialTheme
{
    public const string BACKGROUND_NAME = "Background", ANIMATION_NAME = "Animations";
    const string THEME_BASE_PATH = "game/themes/";

    readonly Dictionary<string, Node?> _loadedAssets = [];

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    string Theme => _config.BackgroundId.ToString(CultureInfo.InvariantCulture);
    static string Key(string assetName, string bundleName) => $"{assetName}_{bundleName}".ToLowerInvariant();

    public override async Task Preload()
    {
        basePath = THEME_BASE_PATH;
        if (!_config.Enabled || _config.BackgroundId < 1) return;
        await Task.Yield();
        await PreloadDependencies(Theme);
        await PreloadBundle<Node>(Theme);
    }

    public override async Task PreloadAssets(float timeout)
    {
        if (Env.IsWebOrWindows || !_config.Enabled || _config.BackgroundId < 1) return;
        basePath = THEME_BASE_PATH;
        foreach (var name in new[] { BACKGROUND_NAME, ANIMATION_NAME })
            if (await LoadAssetAsync<Node>(name, Theme, timeout) is { } view)
                _loadedAssets[Key(name, Theme)] = view;
    }

    public void LoadPrefab(Action<Node?, AssetInfo?> callback, string assetName, string bundleName)
    {
        var key = Key(assetName, bundleName);
        if (_loadedAssets.TryGetValue(key, out var known))
        {
            callback(known, null);
            return;
        }
        (basePath, BundleName) = (THEME_BASE_PATH, bundleName);
        LoadAsset<Node>((view, info) =>
        {
            _loadedAssets[key] = view;
            callback(view, info);
        }, assetName);
    }

    public void Clear() => _loadedAssets.Clear();
}
