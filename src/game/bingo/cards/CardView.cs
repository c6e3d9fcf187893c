using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Game.Card;

/// <summary>A card as it is seen in one place.</summary>
public class CardView : RectTransformPanel;

/// <summary>A cell of it.</summary>
public class CardCellView : RectTransformPanel;
