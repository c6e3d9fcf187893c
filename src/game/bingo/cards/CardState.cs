namespace Orb.Bingo.Game.Card;

/// <summary>How a card's place is presented.</summary>
public enum CardState
{
    NONE = 0,

    /// <summary>The server daubs.</summary>
    AUTO = 1,

    /// <summary>The player daubs.</summary>
    MANUAL = 2,

    /// <summary>A small card beside the big one on which the player daubs.</summary>
    TOGGLE = 3,
    RESULT = 4,
    BUY = 5,

    /// <summary>Empty, and not for sale.</summary>
    HIDDEN = 6,
    FREE = 7,
    VOUCHER = 8,
    LOCKED = 9,
}

/// <summary>A card can be seen in several places at once.</summary>
public enum ViewType { All = -1, Regular = 0, BigCard = 1 }
