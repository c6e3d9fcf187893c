using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Game.CardPanel;

namespace Orb.Bingo.Game.Card;

/// <summary>A card of 75 balls on phones and tablets.</summary>
public class CardMobile(CardsPanelManagerMobile panel, CardView prefab, int id) : Card(panel, prefab, id)
{
    protected override CardView MakeView(CardView prefab, Node parent, ViewType viewType)
        => CardMobileView.Create(prefab, this, parent, viewType);

    public override void SetCard(SSetCardSync m, bool isPatternEnabled)
    {
        base.SetCard(m, isPatternEnabled);
        UpdateCardState();
    }

    /// <summary>Who daubs a dealt card, and where.</summary>
    protected void UpdateCardState() => SetCardState(
        GameManager.DaubingMode.Value == DaubingMode.AutoScratch ? CardState.AUTO
        : panel.CurrentLayout?.Type == LayoutType.BigCard ? CardState.TOGGLE
        : CardState.MANUAL, true);
}

/// <summary>A card of 90 balls: three rows of nine cells with five numbers each. It wears no skins.</summary>
public class CardMobileNinetyBall(CardsPanelManagerMobile panel, CardView prefab, int id) : CardMobile(panel, prefab, id)
{
    public override int RowCount => 3;
    public override int ColumnCount => 9;
    public override bool IsCellActive(int x, int y) => true;
    public override void UpdateSkin(ViewType viewType) { }

    public void SetCard(SNinetyBallSetCardSync m)
    {
        Deal(m.Rest, m.Item, m.ItemPattern, i => m.Data![i], i => (m.Scratched >> i & 1) != 0, _ => false);
        UpdateCardState();
    }
}
