using Orb.Bingo.Game;

namespace Orb.Bingo.BuyCards;

public interface IBuyCardsManager
{
    /// <summary>Cards are sold before the balls roll, unless the server sells them at any time.</summary>
    bool OnSale { get; }

    /// <param name="count">-1 for all that the player may still have.</param>
    void BuyCards(int count);
}

/// <summary>With the panel that sells cards before a round.</summary>
public interface IBuyCardsManagerMobile : IBuyCardsManager, IGamePanelComponent
{
    Node BuyCardsPanelRectTransform { get; }
    bool IsVisible { get; }
    void RefreshCards(int maxCardsPlayerCanHave);

    /// <summary>Cards can be taken whatever the round is doing: somebody else deals them.</summary>
    bool SellsAlways { get; set; }
}
