namespace Orb.Bingo.FreeCards;

/// <summary>Who buys a full pack gets some cards for nothing.</summary>
public interface IFreeCardsManager
{
    /// <summary>With the number of free cards that the player may still get.</summary>
    event Action<int>? FreeCardsUpdated;
    void DropFreeCardCondition();
    void SetFreeCardCondition(int freeCardsPackCount, int freeCardsInPack);
    int GetNumOfFreeCards();
}
