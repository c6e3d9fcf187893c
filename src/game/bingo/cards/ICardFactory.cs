namespace Orb.Bingo.Game.Card;

public interface ICardFactory
{
    Task PreloadOneCardElement();
}
