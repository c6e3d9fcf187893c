using System.Numerics;

namespace Orb.Bingo.Card;

/// <summary>Places cards side by side, in as many columns as let them be largest.</summary>
public sealed class GridLayoutColumnsFitter
{
    public const float Gap = 12;

    /// <summary>Between rows that scroll: what stands over the cards of the next row stays out of sight.</summary>
    const float RowGap = 24;

    readonly GridLayout grid;

    /// <summary>Height by width: how flat and how tall a card may become. Beyond some width it only gets clumsy.</summary>
    readonly float flattest, tallest, widest;

    public GridLayoutColumnsFitter(Node node, bool ninetyBall, float widest = 545)
    {
        (flattest, tallest, this.widest) = ninetyBall ? (.38f, .45f, 800) : (.86f, 1.04f, widest);
        grid = node.Add<GridLayout>();
        grid.Spacing = new(Gap);
        grid.Fit = GridFit.FixedColumns;
        grid.ChildAlignment = Alignment.Center;
        grid.CentreRest = true;
    }

    public Node Node => grid.Node;

    /// <summary>Of a card.</summary>
    public float Width => grid.Cell.X;

    public void Fit(int cards, Vector2 room)
    {
        var largest = 0f;
        grid.Spacing = new(Gap);
        cards = Math.Max(1, cards);
        for (var columns = 1; columns <= cards; columns++)
        {
            var rows = (cards + columns - 1) / columns;
            var cell = (room + new Vector2(Gap)) / new Vector2(columns, rows) - new Vector2(Gap);
            cell = Vector2.Max(Vector2.Zero,
                new(MathF.Min(MathF.Min(cell.X, cell.Y / flattest), widest), MathF.Min(cell.Y, MathF.Min(cell.X, widest) * tallest)));
            // Gaps count against it.
            var covered = cell.X * cell.Y * cards / (columns * rows);
            if (covered <= largest) continue;
            largest = covered;
            (grid.Count, grid.Cell) = (columns, cell);
        }
    }

    /// <summary>Makes the cards a little lower where that lets a window end with a whole row of them.</summary>
    public void EndWithRow(float window)
    {
        grid.Spacing = new(Gap, RowGap);
        var rows = MathF.Round((window + RowGap) / (grid.Cell.Y + RowGap));
        var height = (window + RowGap) / MathF.Max(1, rows) - RowGap;
        if (height < grid.Cell.Y && height >= grid.Cell.X * flattest) grid.Cell = grid.Cell with { Y = height };
    }

    /// <summary>The height of this many cards of the current size.</summary>
    public float Height(int cards) => (cards + grid.Count - 1) / grid.Count * (grid.Cell.Y + grid.Spacing.Y) - grid.Spacing.Y;
}
