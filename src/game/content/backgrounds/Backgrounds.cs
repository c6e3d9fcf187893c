using SkiaSharp;

namespace Orb.Bingo.Backgrounds;

public enum LogType { Backgrounds = 0 }

/// <summary>Settings that name the background of a screen or window. 0 is the built-in one.</summary>
public interface IBackgroundConfig { int BackgroundId { get; } }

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

    public void SetBackgroundColor(SKColor color) { if (image.Exists()) image.Tint = color; }
    public void SetLogoActive(bool active) { if (logo.Exists()) logo.Node.Active = active; }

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

/// <summary>Those that the program brings itself: templates "background/NUMBER/Background".</summary>
public class AssetBundleBackgrounds : IAssetBundleBackgrounds
{
    const string BASE_PATH = "background/", DEFAULT_BACKGROUND = "Background";

    public void GetBackground(int backgroundId, Action<BackgroundView> callback) =>
        callback((Templates.Build($"{BASE_PATH}{backgroundId}/{DEFAULT_BACKGROUND}") ?? Templates.Build(DEFAULT_BACKGROUND)!).Get<BackgroundView>()!);
}

public class BackgroundsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<AssetBundleBackgrounds>();
}
