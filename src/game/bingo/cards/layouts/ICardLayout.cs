using Orb.Bingo.Game.Card;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Game.CardLayout;

// Stored by their names.
public enum LayoutType { Grid = 0, BigCard = 1, Scroll = 2, Tutorial = 3 }

/// <summary>Places the cards of a round.</summary>
public interface ICardLayout
{
    /// <summary>Where a card's regular view goes.</summary>
    Node CurrentContainer { get; }
    LayoutType Type { get; }
    void SetupLayout();
    void InitCard(ICard card);

    /// <summary>The card has been dealt.</summary>
    void SetCard(ICard card);
    void UpdateCard(ICard card, SUpdateCardSync update);

    /// <summary>Other places are offered or closed now. Closed ones leave their room to the cards that are played.</summary>
    void UpdatePlaces(IReadOnlyList<ICard> cards) { }
    void Show();
    void Destroy();
    void Reset();
}

/// <summary>The cards are to move into another layout.</summary>
public class CardLayoutUpdateSignal : Signal
{
    public ICardLayout? Layout { get; set; }
    public override void Clear() => Layout = null;
}
