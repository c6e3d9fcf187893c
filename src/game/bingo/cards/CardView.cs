using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Game.Card;

/// <summary>A card as it is seen in one place.</summary>
public class CardView : RectTransformPanel
{
    /// <summary>Dresses the card.</summary>
    public virtual void SetSkinPrefab(CardSkin.CardSkinView? skin) { }
}

/// <summary>A cell of it.</summary>
public class CardCellView : RectTransformPanel;
