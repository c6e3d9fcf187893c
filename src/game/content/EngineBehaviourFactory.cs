using Orb.Framework.Core.Factories;

namespace Orb.Framework.AssetsManager;

/// <summary>Makes views by their path: the program's own, and those that come over the net.</summary>
public class EngineBehaviourFactory(Container container, Lazy<IResourceManager> resources) : Factory(container), IEngineBehaviourFactory
{
    public async Task<T?> Create<T>(string path, Node? parent = null) where T : class
    {
        if (Templates.Has(path)) return CreateObject<T>(path, parent);
        if (await resources.Value.LoadAssetAsync<Node>(path) is { } view && view.Get<T>() != null) return CreateObject<T>(view, parent);
        OrbLog.LogError(Core.LogType.Core, "EngineBehaviourFactory:  resource is null, path: {0}, {1}", path, typeof(T));
        return null;
    }

    public async Task<Node> Create(string path, Node? parent = null)
    {
        var node = Templates.Build(path) ?? await resources.Value.LoadAssetAsync<Node>(path)
            ?? throw new InvalidOperationException($"There is no view \"{path}\".");
        node.SetParent(parent ?? World.Current.Root);
        return node;
    }
}
