namespace Orb.Bingo.Game.Card;

/// <summary>One number of a card.</summary>
public class CardCell
{
    /// <summary>0 in an empty cell.</summary>
    public int number;

    /// <summary>Row and column.</summary>
    public int x, y;

    /// <summary>It belongs to the pattern for which this round has a prize.</summary>
    public bool Pattern { get; protected set; }
    public bool Daubed { get; protected set; }

    /// <summary>Whose piece lies in the cell; -1 without one.</summary>
    public int CollectionItemId { get; protected set; } = -1;
}
