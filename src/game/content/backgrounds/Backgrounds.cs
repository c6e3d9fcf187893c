using System.Globalization;
using System.Numerics;
using Orb.Bingo.AssetBundles;
using SkiaSharp;

namespace Orb.Bingo.Backgrounds;

public enum LogType { Backgrounds = 0 }

/// <summary>Settings that name the background of a screen or window. 0 is the built-in one.</summary>
public interface IBackgroundConfig
{
    int BackgroundId { get; }
}

/// <summary>Backgrounds by their number.</summary>
public interface IAssetBundleBackgrounds
{
    /// <summary>Hands over a new view, the built-in one where there is no other. It may come on a later frame.</summary>
    void GetBackground(int backgroundId, Action<BackgroundView> callback);
}

/// <summary>The top of a background.</summary>
public class BackgroundView : Component
{
    public Graphic? image, logo;
    public Node? animations;

    public void SetBackgroundColor(SKColor color)
    {
        if (image.Exists()) image.Tint = color;
    }
    public void SetLogoActive(bool active)
    {
        if (logo.Exists()) logo.Node.Active = active;
    }

    /// <summary>Lays the middle of the picture behind something, in a place that cuts off the rest.</summary>
    public void Fill(Node place)
    {
        if (!place.InWorld)
        {
            Node.Destroy();
            return;
        }
        SetLogoActive(false);
        Node.SetParent(place);
        Node.Dock(.5f, .5f, 0, 0, Screen.X, Screen.Y).Scale = new(MathF.Max(place.Width / Screen.X, place.Height / Screen.Y));
    }

    static readonly Vector2 Screen = new(1334, 750);

    public void SetDefaultLayer(Canvas? canvas)
    {
        if (canvas.Exists()) SetLayer(canvas.SortingLayer, canvas.Order);
        else OrbLog.LogError(LogType.Backgrounds, "Missing view canvas");
    }

    /// <summary>Puts it just below what stands at an order, with its moving parts in between.</summary>
    public void SetLayer(string layerName, int orderId)
    {
        if (animations?.Get<Canvas>() is { } moving) moving.Sort(layerName, --orderId);
        Get<Canvas>()?.Sort(layerName, orderId - 1);
    }
}

/// <summary>The program's own templates "background/NUMBER/Background" first, then bundles of these names.</summary>
public class AssetBundleBackgrounds : AssetBundleBase, IAssetBundleBackgrounds
{
    const string BASE_PATH = "background/", DEFAULT_BACKGROUND = "Background";
    const float TIMEOUT = 15;

    readonly IReadOnlyList<IBackgroundConfig> _allBackgroundConfigs;

    public AssetBundleBackgrounds(IReadOnlyList<IBackgroundConfig> allBackgroundConfigs)
        => (_allBackgroundConfigs, basePath) = (allBackgroundConfigs, BASE_PATH);

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    public override async Task Preload()
    {
        foreach (var id in _allBackgroundConfigs.Select(c => c.BackgroundId).Distinct().Where(id => BuiltIn(id) == null).ToArray())
        {
            OrbLog.Log(LogType.Backgrounds, "Preloading backgroundId: {0}", id);
            await PreloadBundle<Node>(Name(id));
        }
    }

    public void GetBackground(int backgroundId, Action<BackgroundView> callback)
    {
        if (BuiltIn(backgroundId) is { } path)
        {
            callback(Build(path));
            return;
        }
        BundleName = Name(backgroundId);
        LoadAsset<BackgroundView>((view, _) => callback(Copy(view)), DEFAULT_BACKGROUND);
    }

    /// <summary>The built-in one, too, when it takes too long.</summary>
    public async Task<BackgroundView> GetBackgroundAsync(int backgroundId) =>
        BuiltIn(backgroundId) is { } path
            ? Build(path)
            : Copy(await LoadAssetAsync<BackgroundView>(DEFAULT_BACKGROUND, Name(backgroundId), TIMEOUT));

    static string Name(int id) => id.ToString(CultureInfo.InvariantCulture);
    static string? BuiltIn(int id) => id == 0 ? DEFAULT_BACKGROUND :
        $"{BASE_PATH}{id}/{DEFAULT_BACKGROUND}" is var path && Templates.Has(path) ? path : null;
    static BackgroundView Build(string path) => Templates.Build(path)!.Get<BackgroundView>()!;
    static BackgroundView Copy(BackgroundView? view) => view?.Node.Clone().Get<BackgroundView>() ?? Build(DEFAULT_BACKGROUND);
}

public class BackgroundsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<AssetBundleBackgrounds>().Lazy();
}
