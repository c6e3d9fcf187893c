using Orb.Bingo.Game;

namespace Orb.Bingo.FreeCards;

/// <summary>
/// For every full pack that the player buys, some cards come free. The rules are those of the round, the count is that of his cards.
/// </summary>
public class FreeCardsManager : IFreeCardsManager
{
    const int None = -1;

    readonly IGameManager _gameManager;
    int _freeCardsPackSize = None, _freeCardsPerPack = None;

    public FreeCardsManager(IGameManager gameManager, IMessageSubscriber messages)
    {
        _gameManager = gameManager;
        // The round model has counted the card: it heard of it first.
        messages.Subscribe<SSetCardSync>(_ => SetCard());
        messages.Subscribe<SNinetyBallSetCardSync>(_ => SetCard());
    }

    public event Action<int>? FreeCardsUpdated;

    public void DropFreeCardCondition() => SetFreeCardCondition(None, None);
    public void SetFreeCardCondition(int freeCardsPackCount, int freeCardsInPack)
        => (_freeCardsPackSize, _freeCardsPerPack) = (freeCardsPackCount, freeCardsInPack);

    public int GetNumOfFreeCards() => Count(_gameManager.MaxCardsPlayerCanHave.Value, _gameManager.BoughtCardsCount.Value,
        _freeCardsPackSize, _freeCardsPerPack);

    /// <param name="most">Cards that a player can have.</param>
    /// <param name="had">Cards that he has, free ones included.</param>
    public static int Count(int most, int had, int packSize, int perPack)
    {
        if (packSize < 1) return 0;
        var pack = packSize + perPack;
        var left = most - had / pack * pack;
        var packs = (left + perPack) / pack;
        // The last pack may end among its free cards.
        return left >= packs * pack ? packs * perPack : left - packs * packSize;
    }

    void SetCard() => FreeCardsUpdated?.Invoke(GetNumOfFreeCards());
}
