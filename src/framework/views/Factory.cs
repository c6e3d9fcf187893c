namespace Orb.Framework.Core.Factories;

public interface IFactory;

/// <summary>Base of everything that makes views from templates and gives them their services.</summary>
public abstract class Factory(Container diContainer) : IFactory
{
    protected Container DiContainer { get; } = diContainer;

    /// <summary>A copy of a template's node, under a parent or at the top of the scene.</summary>
    public T CreateObject<T>(Node? template, Node? parent = null) where T : class
    {
        if (!template.Exists()) throw new NullReferenceException("The template reference is null.");
        if (template.Get<T>() == null) throw new NullReferenceException($"\"{template.Name}\" has no component {typeof(T).Name}.");
        return Finish<T>(template.Clone(), parent);
    }

    public T CreateObject<T>(string path, Node? parent = null) where T : class
    {
        var made = Templates.Build(path);
        if (made?.Get<T>() == null) throw new NullReferenceException($"Couldn't find {path} object");
        return Finish<T>(made, parent);
    }

    /// <summary>The services are there before the components wake.</summary>
    T Finish<T>(Node made, Node? parent) where T : class
    {
        var component = made.Get<T>()!;
        DiContainer.InjectTree(made);
        made.SetParent(parent ?? World.Current.Root);
        return component;
    }
}
