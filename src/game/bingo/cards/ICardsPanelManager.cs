using System.Collections;
using System.Numerics;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;

namespace Orb.Bingo.Game.CardPanel;

/// <summary>The player's cards on the game screen.</summary>
public interface ICardsPanelManager : IGamePanelComponent
{
    void Init();
    bool TryToStartFirstBuyRoundTutorial();

    /// <summary>Makes the cards again for a kind of round, unless those of the next round are already there.</summary>
    Task SetMode(GameMode gameMode, DaubingMode daubingMode);
    IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<sbyte> cardIds, bool isInTutorial);

    /// <summary>Asks the server to daub a cell: row, column, card.</summary>
    void Scratch(int x, int y, int cardId);
    void UpdateFreeCardsLeft();
    void SetCardsClickable(bool clickable);
    void ClearHighlight();
    IReadOnlyList<ICard> GetBoughtCards();

    /// <summary>Balls are drawn: what isn't bought can't be bought any more, unless the server sells during play.</summary>
    void CheckAllowedToBuyDuringRound();

    /// <summary>Into which the layouts put their cards.</summary>
    Node CardLayoutContainer { get; }
    bool HasDaubed { get; set; }

    /// <summary>For testers: whether clicks on the cards tell the chat what they met.</summary>
    bool DoChatCommandRaycast { get; set; }

    /// <summary>The round's pattern: 25 characters, row by row, '1' for a cell of it.</summary>
    string? Pattern { get; }
    bool BuyingCards { set; }
    IReadOnlyList<ICard> Cards { get; }
    int CardsLeft { get; }

    /// <summary>Where finished things go, in the world; zero when there is no such place.</summary>
    Vector2 CollectionPoint { get; }
}
