using Orb.Framework.Core.Factories;

namespace Orb.Framework.AssetsManager;

public interface IEngineBehaviourFactory
{
    /// <summary>A view with its services, or null when there is none of this name.</summary>
    Task<T?> Create<T>(string path, Node? parent = null) where T : class;
    Task<Node> Create(string path, Node? parent = null);
}

/// <summary>Makes the views that the program brings itself.</summary>
public class EngineBehaviourFactory(Container container) : Factory(container), IEngineBehaviourFactory
{
    public Task<T?> Create<T>(string path, Node? parent = null) where T : class
    {
        if (Templates.Has(path)) return Task.FromResult<T?>(CreateObject<T>(path, parent));
        OrbLog.LogError(Core.LogType.Core, "EngineBehaviourFactory:  resource is null, path: {0}, {1}", path, typeof(T));
        return Task.FromResult<T?>(null);
    }

    public Task<Node> Create(string path, Node? parent = null)
    {
        var node = Templates.Build(path) ?? throw new InvalidOperationException($"There is no view \"{path}\".");
        node.SetParent(parent ?? World.Current.Root);
        return Task.FromResult(node);
    }
}
