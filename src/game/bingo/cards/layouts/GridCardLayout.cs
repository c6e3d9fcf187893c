using Orb.Bingo.Card;

namespace Orb.Bingo.Game.CardLayout;

/// <summary>All cards side by side. Where a room allows very many, they scroll.</summary>
public sealed class GridCardLayout : CardLayout
{
    const int _amountToUseScrollLayout = 15;

    GridLayoutColumnsFitter grid = null!;
    ScrollView scroll = null!;

    [ViewTemplate("Common/Classic/GridCardLayout")]
    static Node Classic() => Build(ninetyBall: false);

    [ViewTemplate("Common/NinetyBall/GridCardLayout")]
    static Node NinetyBall() => Build(ninetyBall: true);

    static Node Build(bool ninetyBall)
    {
        var node = new Node("GridCardLayout").Stretch();
        var layout = node.Add<GridCardLayout>();
        layout.scroll = ScrollView.On(node);
        layout.grid = new(layout.scroll.Content!, ninetyBall);
        return node;
    }

    public override LayoutType Type => LayoutType.Grid;
    public override Node CurrentContainer => grid.Node;

    protected override void Arrange(int count)
    {
        var many = count > _amountToUseScrollLayout;
        grid.Fit(Math.Min(count, _amountToUseScrollLayout), Node.Size);
        grid.Node.Height = many ? grid.Height(count) : Node.Height;
        // Cards that are nearly won shine beyond the edges.
        scroll.Enabled = Get<ClipBox>()!.Enabled = many;
    }
}

/// <summary>One card in the middle, for the first game of a new player.</summary>
public sealed class TutorialCardLayout : CardLayout
{
    GridLayoutColumnsFitter grid = null!;

    [ViewTemplate("Common/TutorialCardLayout")]
    static Node Build()
    {
        var node = new Node("TutorialCardLayout").Stretch();
        var cards = new Node("Cards", node).Stretch(0, 6, 0, 14);
        node.Add<TutorialCardLayout>().grid = new(cards, ninetyBall: false, widest: 632);
        return node;
    }

    public override LayoutType Type => LayoutType.Tutorial;
    public override Node CurrentContainer => grid.Node;
    protected override void Arrange(int count) => grid.Fit(1, grid.Node.Size);
}
