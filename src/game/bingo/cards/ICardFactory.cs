using Orb.Bingo.Room;

namespace Orb.Bingo.Game.Card;

/// <summary>Loads what cards are made of.</summary>
public interface ICardFactory
{
    Task<CardView> LoadCard(IBingoRoom room);
    Task<CardWin> LoadCardWin(IBingoRoom room);
    Task<CardCellDauber> LoadCardCellDauber();
    Task<CardCellWin> LoadCardCellWin();

    /// <summary>One that can fly at once.</summary>
    CardExperienceTrail LoadCardExperienceTrail(Node parent);

    /// <summary>Makes the marks for one card ready.</summary>
    Task PreloadOneCardElement();

    /// <summary>Makes the marks for a whole round ready.</summary>
    Task PreloadFullCardsElement();
}
