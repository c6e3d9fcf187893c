using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// The tables of the side games.
public static partial class Kit
{
    /// <summary>A table; the counter may cut its lower end.</summary>
    public static Node Felt(Node parent, string name = "Felt")
        => Piece(parent, name, static (c, r) => Recipes.Felt.Table(c, r), 44, "felt").Node;

    /// <summary>The ground of a pay table's row.</summary>
    public static Still PayRow(Node parent, string name = "Pay") => New<Still>(parent, name).Pay(false);
    public static Still Pay(this Still row, bool lit) => row.Show((c, r) => Recipes.Felt.Pay(c, r, lit), 16, ("pay", lit));

    /// <summary>Makes a piece a card's face; courts are known by their value, whatever letter they have.</summary>
    public static Still Card(this Still piece, string rank, int value, Suit suit) =>
        piece.Show((c, r) => PlayingCard.Face(c, r, rank, suit, value), 22, ("card", rank, value, suit));
    public static Still CardBack(this Still piece) => piece.Show(static (c, r) => PlayingCard.Back(c, r), 22, "card back");
}
