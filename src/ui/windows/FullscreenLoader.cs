using Orb.Framework.Core.Factories;

namespace Orb.Framework.WindowSystem;

public class DefaultLoadersFactory(Container container, IWindowManagerFactory _windowManagerFactory) : Factory(container), ILoadersFactory
{
    public const string FullscreenLoaderPath = "Prefabs/Windows/FullscreenLoader";

    Canvas? _fullscreenLoader;

    public Node GetFullscreenLoader()
    {
        if (!_fullscreenLoader.Exists())
            _fullscreenLoader = CreateObject<Canvas>(FullscreenLoaderPath, _windowManagerFactory.GetMainCanvas().Node)
                .Sort(WindowLayer.Foreground, 0);
        return _fullscreenLoader.Node;
    }
}

/// <summary>Covers the whole screen while something loads.</summary>
public class FullscreenLoaderManager(ILoadersFactory _loadersFactory) : IFullscreenLoaderManager
{
    public void ShowLoader() => _loadersFactory.GetFullscreenLoader().Active = true;
    public void HideLoader() => _loadersFactory.GetFullscreenLoader().Active = false;
}

/// <summary>No failure leaves the loader on the screen.</summary>
public sealed class FullscreenLoaderExceptionHandler(IFullscreenLoaderManager _fullscreenLoaderManager) : IInitializable, IDisposable
{
    public void Initialize() => EngineConsole.MessageReceived += OnMessage;
    public void Dispose() => EngineConsole.MessageReceived -= OnMessage;

    void OnMessage(string text, string stackTrace, CommonLogType type)
    {
        if (type == CommonLogType.Exception) MainThread.Post(_fullscreenLoaderManager.HideLoader);
    }
}
