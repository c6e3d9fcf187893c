using AssetBundles;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Util.support;
using Orb.Content;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.AssetBundles;

/// <summary>Content that comes over the net.</summary>
public interface IAssetBundlesManager
{
    /// <summary>Everything that was to be prepared has been, or has failed.</summary>
    bool AssetBundlesPreloaded { get; }
    event Action? OnAssetBundlesPreloaded;

    /// <param name="SetPreloadValue">Takes steps, not sums.</param>
    Task PreloadAssetBundles(Action<int> SetPreloadValue);
    Task InitializeAssetBundles();

    /// <summary>For the staff.</summary>
    string AssetBundleVersion { get; }
}

public class AssetBundlesConfig : Config
{
    /// <summary>The player is asked once before anything is fetched.</summary>
    [Config(Name = "ENABLE_DOWNLOAD_PROMPT")] public bool DownloadPromptEnabled { get; set; }
}

/// <summary>Gets the features' content while the game loads.</summary>
public class AssetBundlesManager(
    AssetBundlesConfig _assetBundlesConfig,
    IWindowManager _windowManager,
    ILocalizationManager _localizationManager,
    Lazy<IReadOnlyList<IAssetBundleBase>> _assetBundles) : IAssetBundlesManager
{
    public const string FORCED_ASSETBUNDLES_VERSION = "FORCED_ASSETBUNDLES_VERSION", FORCED_ASSETBUNDLES_TEST = "FORCED_ASSETBUNDLES_TEST";
    public static ForcedVersion Forced { get; } = new(FORCED_ASSETBUNDLES_VERSION, FORCED_ASSETBUNDLES_TEST);

    const string StoredVersion = "ab_version", PromptWasShown = "DownloadPromptWasShown";
    const int Tries = 3, PreloadShare = 25;
    const float Patience = 15, MorePatience = 3;

    static string? _assetBundlesUrl;
    Task? initializing;

    public bool AssetBundlesPreloaded { get; private set; }
    public event Action? OnAssetBundlesPreloaded;

    // ---- where it comes from

    /// <summary>The content host, which the room list names; it ends in a slash.</summary>
    static string AssetBundlesRootUrl => Configuration.GetParam("ASSET_BUNDLES_ROOT_URL") ?? "";

    /// <summary>The version's folder; it stays the same until the program ends.</summary>
    public string AssetBundlesUrl => _assetBundlesUrl ??= FindUrl();

    static string FindUrl()
    {
        var (version, test) = Forced.Take();
        OrbLog.LogWarning(LogType.AssetBundles, version == null ? "No AB version set!" : "Setting AB: {0}/", version);
        if (test) OrbLog.LogWarning(LogType.AssetBundles, "Setting AB test");
        var url = $"{AssetBundlesRootUrl}{ContentHost.Scene}{(test ? ContentHost.Test : "")}/{version ?? ContentHost.Version}/";
        OrbLog.Log(LogType.AssetBundles, LogLevel.Debug, "AssetBundles Url: {0}", url);
        return url;
    }

    public string AssetBundleVersion
        => $"{AssetBundlesUrl.TrimEnd('/').Split('/')[^1]} | Test : {AssetBundlesUrl.Contains(ContentHost.Test)}";

    /// <summary>It begins while the player signs in, so that he needn't wait when the game loads.</summary>
    public Task InitializeAssetBundles()
    {
        if (initializing is { IsCompleted: false }) return initializing;
        if (BundleInfo.Source is not AssetBundleManager { IsInitialized: true }) return initializing = Initialize();
        OrbLog.Log(LogType.AssetBundles, "Already initialized");
        return Task.CompletedTask;
    }

    async Task Initialize()
    {
        var own = AssetBundlesUrl;
        var url = Configuration.GetParam("ASSET_BUNDLES_URL") is { Length: > 0 } given ? given : own;
        OrbLog.LogWarning(LogType.AssetBundles, "AssetBundleManager url is {0}", url);
        if (!Uri.TryCreate(url, UriKind.Absolute, out _))
        {
            OrbLog.LogError(LogType.AssetBundles, "Error initialize {0}", "The servers name no content host.");
            return;
        }
        var loader = new AssetBundleManager(new BuiltInBundles(), new ContentStore(DataFolder.Of("Bundles")));
        loader.SetSourceAssetBundleURL(url);
        await ClearCacheIfNeeded(loader);
        var error = await loader.Initialize();
        BundleInfo.Source = loader;
        // Some things may have been needed before.
        BundleRequest.LoadedAssetsCache.Clear();
        if (error != null) OrbLog.LogError(LogType.AssetBundles, "Error initialize {0}", error);
    }

    async Task ClearCacheIfNeeded(AssetBundleManager loader)
    {
        if (Preferences.GetText(StoredVersion) == AssetBundleVersion) return;
        Preferences.Set(StoredVersion, AssetBundleVersion);
        Preferences.Save();
        if (await Task.Run(loader.ClearCache))
            OrbLog.Log(LogType.AssetBundles, LogLevel.Debug, "AssetBundle cache was cleared successfully. New version is {0}",
                AssetBundleVersion);
        else OrbLog.LogWarning(LogType.AssetBundles, "AssetBundle cache cannot be cleared");
    }

    /// <summary>For a game that starts over in the same program, as if it had just been started.</summary>
    public static void Forget()
    {
        _assetBundlesUrl = null;
        BundleInfo.Source = new BuiltInBundles();
        BundleRequest.LoadedAssetsCache.Clear();
    }

    // ---- what is fetched at once

    public async Task PreloadAssetBundles(Action<int> SetPreloadValue)
    {
        try
        {
            await AskForDownload();
            IAssetBundleBase[] loaders = [.. _assetBundles.Value.OrderBy(b => b.Order)];
            var step = loaders.Length == 0 ? 0 : PreloadShare / loaders.Length;
            foreach (var loader in loaders)
            {
                if (await Preload(loader)) SetPreloadValue(step);
                await loader.PreloadAssets(Patience);
            }
        }
        catch (Exception e) { OrbLog.LogError(LogType.AssetBundles, "{0} | {1}", e.Message, e.StackTrace); }
        AssetBundlesPreloaded = true;
        World.Tell(() => OnAssetBundlesPreloaded?.Invoke(), this);
    }

    async Task AskForDownload()
    {
        if (!_assetBundlesConfig.DownloadPromptEnabled || Preferences.GetInt(PromptWasShown) != 0) return;
        var closed = new TaskCompletionSource();
        var window = _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = _localizationManager.GetTextValue("LB_DOWNLOAD_PROMPT_TITLE"),
            Content = _localizationManager.GetTextValue("LB_DOWNLOAD_PROMPT_CONTENT")
                .Replace("<mb>", _localizationManager.GetTextValue("LB_DOWNLOAD_PROMPT_SIZE")),
            Buttons =
            [
                new()
                {
                    Label = _localizationManager.GetTextValue("LB_DOWNLOAD_PROMPT_BUTTON"), Color = ConfirmationButtonColor.Green,
                    Action = () => Preferences.Set(PromptWasShown, 1)
                }
            ],
        });
        if (window == null) return;
        window.ClosingEndEvent += (_, _) => closed.TrySetResult();
        await closed.Task;
    }

    static async Task<bool> Preload(IAssetBundleBase loader)
    {
        var name = loader.GetType().Name;
        for (var attempt = 0; attempt < Tries; attempt++)
        {
            OrbLog.Log(LogType.AssetBundles, "{0} - trying to preload. retry count: {1}", name, attempt);
            try
            {
                await InTime(loader.Preload(), Patience + MorePatience * attempt);
                OrbLog.Log(LogType.AssetBundles, "{0} - preloading is finished", name);
                return true;
            }
            catch (Exception e) { OrbLog.LogError(LogType.AssetBundles, "{0} | {1}", e.Message, e.StackTrace); }
        }
        OrbLog.LogError(LogType.AssetBundles, "Failed to preload asset bundle: {0}", name);
        return false;
    }

    /// <summary>What takes longer goes on, but nobody waits for it any more.</summary>
    static async Task InTime(Task work, float seconds)
    {
        if (work.IsCompleted)
        {
            await work;
            return;
        }
        var late = new TaskCompletionSource();
        var clock = Delay.Call(seconds, () => late.TrySetException(new TimeoutException("It takes too long.")), real: false);
        try { await await Task.WhenAny(work, late.Task); }
        finally { clock.Cancel(); }
    }
}

public class AssetBundlesManagerInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<AssetBundlesManager>().Lazy();
}
