using System.Numerics;
using Orb.Bingo.Card;
using Orb.Bingo.Game.Card;

namespace Orb.Bingo.Game.CardLayout;

/// <summary>One card large enough for quick fingers, beside small ones among which it is chosen.</summary>
public sealed class ManualBigCardLayout : CardLayout
{
    const float Few = 545, Many = 500, Edge = 8, Bell = 14, Ratio = .97f;
    const int FewCards = 6;

    GridLayoutColumnsFitter grid = null!;
    Node bigCard = null!;
    [NotCopied] Card.Card? toggled;

    [Inject] readonly Lazy<ScreenGameBase> screen = null!;

    [ViewTemplate("Common/Classic/ManualBigCardLayout")]
    static Node Build()
    {
        var node = new Node("ManualBigCardLayout").Stretch();
        var layout = node.Add<ManualBigCardLayout>();
        layout.bigCard = new Node("BigCard", node);
        layout.grid = new(new Node("Cards", node), ninetyBall: false);
        return node;
    }

    public override LayoutType Type => LayoutType.BigCard;
    public override Node CurrentContainer => grid.Node;
    protected override CardState PlayedState => CardState.TOGGLE;

    protected override void Arrange(int count)
    {
        var width = count > FewCards ? Many : Few;
        var height = width * Ratio;
        // The only card needn't be chosen among small ones.
        var alone = count == 1 && ToggledCard != null;
        grid.Node.Active = !alone;
        bigCard.Place(alone ? (Node.Width - width) / 2 : Edge, (Node.Height - height) / 2, width, height);
        // Their bells hang over the edge.
        var room = new Vector2(Node.Width - width - Edge - 16 - Bell, Node.Height - Edge);
        grid.Node.Place(Node.Width - room.X - Bell, Edge, room.X, room.Y);
        grid.Fit(count, room);
    }

    /// <summary>The card that is shown big.</summary>
    public Card.Card? ToggledCard
    {
        get => toggled is { } card && card.Views.ContainsKey(ViewType.BigCard) ? card : null;
        set
        {
            if (ToggledCard is { } former && former != value)
            {
                screen.Value.ForceStopWinAnimations();
                former.DestroyView(ViewType.BigCard);
                Darken(former, true);
            }
            toggled = value;
            if (value == null) return;
            value.CreateView(bigCard, ViewType.BigCard);
            Darken(value, false);
        }
    }

    static void Darken(Card.Card card, bool dark)
    {
        if (card.Views.GetValueOrDefault(ViewType.Regular) is CardMobileView view) view.SetDarkOverlay(dark);
    }

    public override void InitCard(ICard card)
    {
        base.InitCard(card);
        if (card.GetMultiViewPresenter.Views[ViewType.Regular] is CardMobileView view) view.SetupToggle(chosen => ToggledCard = chosen);
        if (card.Bought && ToggledCard == null) ToggledCard = (Card.Card)card;
    }

    /// <summary>The newest card comes to the front.</summary>
    public override void SetCard(ICard card) => ToggledCard = (Card.Card)card;
    public override void Reset()
    {
        ToggledCard = null;
        grid.Node.Active = true;
    }
}
