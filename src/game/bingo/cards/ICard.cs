using System.Collections;
using System.Numerics;
using Orb.Bingo.Winners;

namespace Orb.Bingo.Game.Card;

/// <summary>One of the player's cards, or the empty place for one.</summary>
public interface ICard
{
    MultiViewPresenter<CardView> GetMultiViewPresenter { get; }

    /// <summary>Its place in the panel's list; the server's number for it.</summary>
    int Id { get; }
    bool Bought { get; }
    bool Locked { get; }
    bool IsCardClickable { set; }

    /// <summary>A drawn number waits to be daubed.</summary>
    bool CellsToDaub { get; }

    /// <summary>Row by row; null in the middle of a card of 75 balls.</summary>
    IReadOnlyList<CardCell?> Cells { get; }
    CardState State { get; }

    void SetCard(SSetCardSync m, bool isPatternEnabled);
    void SetCardState(CardState state, bool playBounceAnimation);
    void UpdateCard(SUpdateCardSync m);
    void UpdateSkin(ViewType viewType);
    void UpdateVoucherAmount(int vouchersAmount);
    void Lock();
    void Unlock();
    IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, bool isInTutorial);
    void LaunchExperienceFlight(Vector2 levelPoint);

    /// <param name="hPattern">By column, then row.</param>
    void HighlightPattern(bool[][] hPattern);
    void UpdateHighlightPattern();
    void ClearHighlight();
    void DestroyView(ViewType viewType);
    void UpdateFreeCardsLeftText();
    void DestroyFreeCard();
    void ResetCard(ViewType focusViewType);
}
