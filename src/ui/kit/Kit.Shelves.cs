using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// Shelves with things to wear and to play with.
public static partial class Kit
{
    /// <summary>An item's picture, as large as its place.</summary>
    /// <param name="fit">How much of the place the item takes.</param>
    public static WareLook Ware(Node parent, float fit = 1, string name = "Picture") => New<WareLook>(parent, name).Build(fit);

    /// <summary>The wall behind shelves; what hangs on the returned node is cut off at its frame.</summary>
    public static Node ShelfWall(Node parent, string name = "Wall")
    {
        var wall = Piece(parent, name, static (c, r) => Shelves.Wall(c, r), 24, "shelf wall").Node;
        var inside = new Node("Inside", wall).Stretch(3, 3, 3, 3);
        Piece(wall, "Frame", static (c, r) => Shelves.Frame(c, r), 0, "shelf frame");
        return inside;
    }

    public static Still Plank(Node parent, string name = "Plank") => Piece(parent, name, static (c, r) => Shelves.Plank(c, r), 14, "plank");
}
