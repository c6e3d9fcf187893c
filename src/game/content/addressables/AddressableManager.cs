using Orb.Bingo.AssetBundles;
using Orb.Content;
using Orb.Framework.AssetsManager;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Addressable;

public enum LogType { Addressable = 0 }

public class AddressableConfig : Config
{
    /// <summary>The folder with all versions; empty where there is none.</summary>
    [Config(Name = "ADDRESSABLE_REMOTE_URL")] public string RemoteUrl { get; set; } = "";
}

/// <summary>
/// Content by its feature and further labels, for the player's language and device. What the host has comes first, then what the
/// program brings. The catalogue is fetched with the features' bundles; until then there is only the program's own.
/// </summary>
public class AddressableManager(AddressableConfig _config, ILocalizationManager _localizationManager, AddressableContent _content)
    : IAddressableManager, IAssetBundleBase
{
    public const string FORCED_ADDRESSABLE_VERSION = "FORCED_ADDRESSABLE_VERSION", FORCED_ADDRESSABLE_TEST = "FORCED_ADDRESSABLE_TEST";
    public static ForcedVersion Forced { get; } = new(FORCED_ADDRESSABLE_VERSION, FORCED_ADDRESSABLE_TEST);

    const string English = "en", Common = "Common";
    const TargetDeviceType _targetDeviceType = TargetDeviceType.Mobile;

    static readonly BuiltInContent program = new();
    static bool _isTest;

    public static string AddressableVersion { get; set; } = ContentHost.Version;

    /// <summary>Before everything else: the features' content may have labels.</summary>
    public int Order { get; set; } = -1;

    public string? Localization => _localizationManager.CurrentCulture?.TwoLetterISOLanguageName.ToLowerInvariant();
    public static string Platform => _targetDeviceType.ToString();
    public string AddressableVersionInfo => $"{AddressableVersion} | Test : {_isTest}";

    // ---- the catalogue

    /// <summary>The version's folder. A version for one start is used up by this.</summary>
    public string AddressableUrl
    {
        get
        {
            var (version, test) = Forced.Take();
            if (version == null) OrbLog.LogWarning(LogType.Addressable, "Addressable_no forced version");
            else AddressableVersion = version;
            if (!test) OrbLog.LogWarning(LogType.Addressable, "Addressable_no forced version test");
            _isTest |= test;
            return $"{_config.RemoteUrl}{(_isTest ? ContentHost.Test : "")}/{AddressableVersion}";
        }
    }

    public async Task Preload()
    {
        if (_config.RemoteUrl == "") return;
        var url = AddressableUrl;
        OrbLog.Log(LogType.Addressable, LogLevel.Debug, "Remote Url: {0}", url);
        if (await _content.Open(url + "/") is { } error) OrbLog.Log(LogType.Addressable, "There is no catalogue: {0}", error);
    }

    public Task PreloadAssets(float timeout) => Task.CompletedTask;

    // ---- places

    /// <summary>Languages and devices, best first.</summary>
    public IReadOnlyList<(string Language, string Platform)> GetCommonLabels()
    {
        string[] languages = Localization is { } own and not English ? [own, English] : [English];
        return [.. new[] { Platform, Common }.SelectMany(p => languages.Select(l => (l, p)))];
    }

    IEnumerable<ResourceLocation> GetAssetLocations(string featureName, string assetName, string[] labels) =>
        GetCommonLabels().SelectMany(c => _content.Locate([featureName, c.Language, c.Platform, .. labels]))
            .Where(l => l.PrimaryKey == assetName);

    // ---- assets

    public Task<TAsset?> LoadAssetAsync<TAsset>(string featureName, string assetName, Action? onFailed = null, params string[] labels)
        where TAsset : class
    {
        ResourceLocation[] locations = [.. GetAssetLocations(featureName, assetName, labels)];
        return locations.Length == 0 ? Own() : Load();

        // No reason to worry: most features ask for something special first.
        Task<TAsset?> Own() => program.LoadAssetAsync<TAsset>(featureName, assetName, () =>
        {
            OrbLog.Log(LogType.Addressable, LogLevel.Debug, "LoadAssetAsync failed. Can't find ViewLocation for : {0} - {1} - {2}",
                featureName, assetName, string.Join(',', labels));
            onFailed?.Invoke();
        }, labels);

        async Task<TAsset?> Load()
        {
            foreach (var location in locations)
            {
                try
                {
                    var isView = typeof(TAsset).IsAssignableTo(typeof(Component));
                    var asset = await _content.Load(location, isView ? typeof(Node) : typeof(TAsset));
                    if ((isView ? (asset as Node)?.Get<TAsset>() : asset as TAsset) is { } found) return found;
                }
                catch (Exception e)
                {
                    OrbLog.LogWarning(LogType.Addressable, "LoadAssetAsync failed: {0} - {1} - {2}", featureName, assetName, e.Message);
                }
            }
            return await Own();
        }
    }

    public async Task<List<T>> LoadAssetsAsyncByLabels<T>(params string[] labels) where T : class
    {
        var found = new List<T>();
        foreach (var location in _content.Locate([Localization ?? English, Platform, .. labels]))
            if (location.ResourceType == typeof(T) && await _content.Load(location, typeof(T)) is T asset)
                found.Add(asset);
        return found;
    }

    public async Task<Node?> InstantiatePrefab(string key, Node? parent = null)
    {
        if (_content.Locate(key).FirstOrDefault(l => l.ResourceType == typeof(Node)) is not { } location
            || await _content.Load(location, typeof(Node)) is not Node view) return null;
        view.SetParent(parent ?? World.Current.Root);
        return view;
    }

    // ---- whole features

    public Task<long> GetFeatureDownloadSize(string featureName) => _content.GetDownloadSize(_content.Locate([featureName]));

    public async Task<bool> DownloadFeatureDependencies(string featureName, Action<DownloadStatus>? onProgress = null)
    {
        var download = _content.Download(_content.Locate([featureName]));
        while (download.Status == DownloadState.None)
        {
            onProgress?.Invoke(download.Progress);
            await Task.Yield();
        }
        onProgress?.Invoke(download.Progress);
        return download.Status == DownloadState.Succeeded;
    }
}

public class ChatCommandAddressableVersion(Lazy<IAddressableManager> addressables)
    : ChatCommandVersion(["addr", "addrVersion"], "Returns/Sets current Addressable version. No testFolder parameter counts as false.",
        AddressableManager.Forced)
{
    protected override string Current => "Current Addressable version : " + addressables.Value.AddressableVersionInfo;
    protected override string ResetDone => "Addr version successfully reset, restart the application now";
    protected override string SetDone(string version, bool test, bool forever)
        => $"Addr version successfully set {(forever ? "forever" : "")}, restart the application now";
}

public class AddressableInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AddressableContent>().Lazy();
        Container.Bind<AddressableManager>().Lazy();
        Container.Bind<ChatCommandAddressableVersion>().Lazy();
    }
}
