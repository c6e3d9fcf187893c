namespace Orb.Framework.AssetsManager;

public interface IEngineBehaviourFactory
{
    /// <summary>A view with its services, or null when there is none of this name.</summary>
    Task<T?> Create<T>(string path, Node? parent = null) where T : class;
    Task<Node> Create(string path, Node? parent = null);
}
