using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// What shows a new player the way. Each piece has its pivot where it points.
public static partial class Kit
{
    /// <summary>Points down; turn it for other directions.</summary>
    public static Node Arrow(Node parent, string name = "Arrow") => Pointer(parent, name, Guide.Arrow, 88, 112, new(.5f, 0));

    /// <summary>Touches its place with a finger from below.</summary>
    public static Node Hand(Node parent, string name = "Hand") => Pointer(parent, name, Guide.Hand, 110, 150, new(0, 1));

    static Node Pointer(Node parent, string name, Recipe how, float width, float height, System.Numerics.Vector2 pivot)
    {
        var node = Piece(parent, name, how, 60, name).Node;
        node.AnchorMin = node.AnchorMax = new(.5f);
        (node.Pivot, node.SizeDelta, node.AnchoredPosition) = (pivot, new(width, height), default);
        return node;
    }
}
