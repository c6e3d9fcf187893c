using System.Numerics;

namespace Orb.Common.Util;

public static class TransformExtensions
{
    /// <summary>The component of a descendant, found by the names on the way to it: "header/title".</summary>
    public static T? GetChild<T>(this Node t, string path) where T : class => t.Find(path)?.Get<T>();
    public static T? GetChild<T>(this Component component, string path) where T : class => component.Node.GetChild<T>(path);

    /// <summary>Takes a view off the screen without destroying it.</summary>
    public static void Remove(this Node t) => t.SetParent(Parking.ParentlessRoot);

    public static void DestroyAll(this Node t) => t.DestroyChildren();

    /// <summary>Between local and world points as if nothing were scaled.</summary>
    public static Vector2 TransformPointUnscaled(this Node t, Vector2 point) => Vector2.Transform(point, Turn(t, 1)) + t.WorldPosition;
    public static Vector2 InverseTransformPointUnscaled(this Node t, Vector2 point)
        => Vector2.Transform(point - t.WorldPosition, Turn(t, -1));

    static Matrix3x2 Turn(Node t, int way)
    {
        var m = t.WorldMatrix;
        return Matrix3x2.CreateRotation(way * MathF.Atan2(m.M12, m.M11));
    }
}

/// <summary>Where views stay that are out of their place: far off the screen.</summary>
public static class Parking
{
    static Node? root;

    public static Node ParentlessRoot
    {
        get
        {
            if (root.Exists() && root.World == World.Current) return root;
            root = new Node("_Parentless", World.Current.Root)
            { Pivot = Vector2.Zero, SizeDelta = Vector2.Zero, AnchoredPosition = new(-32000, 0) };
            root.Index = 0;
            return root;
        }
    }
}

public static class ComponentExtensions
{
    public static bool IsDestroyed(this object value) => value is Component { Destroyed: true } or Node { Destroyed: true };
    public static bool IsNullOrDestroyed(this object? value) => value == null || value.IsDestroyed();
    public static bool IsDestroyedAndNotNull(this object? value) => value != null && value.IsDestroyed();
    public static void SafeDestroySceneObject(this Component? component)
    {
        if (component.Exists()) component.Node.Destroy();
    }
}

public static class SceneObjectUtils
{
    /// <summary>A new node with one component, named after it unless a name is given.</summary>
    public static T CreateWithComponent<T>(string? name = null) where T : Component, new()
        => new Node(name ?? typeof(T).Name, World.Current.Root).Add<T>();
}
