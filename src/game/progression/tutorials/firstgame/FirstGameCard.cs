using Orb.Bingo.Game;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>The card of the explained first game. All is daubed but three numbers, which then come one by one.</summary>
sealed class FirstGameCard
{
    public const int Id = 0, CELL_PER_ROW = 5;

    /// <summary>A ball, and where its number stands.</summary>
    public sealed record Draw(sbyte Ball, int Row, int Column)
    {
        public int Cell => Row * CELL_PER_ROW + Column;
    }

    /// <summary>The second one completes a diagonal, the third one the card.</summary>
    public static readonly Draw First = new(18, 2, 1), Diagonal = new(47, 1, 3), Bingo = new(34, 3, 2);

    static readonly Draw[] draws = [First, Diagonal, Bingo];
    readonly HashSet<int> open = [.. draws.Select(d => d.Cell)];

    public void Daub(Draw draw) => open.Remove(draw.Cell);

    /// <summary>The cells of the prize that this ball will bring, row by row; null if it brings none.</summary>
    public static string? Prize(Draw draw)
        => draw == Bingo ? new('1', CELL_PER_ROW * CELL_PER_ROW)
            : draw == Diagonal ? string.Concat(Cells((row, column) => row + column == CELL_PER_ROW - 1 ? '1' : '0').SelectMany(r => r))
            : null;

    /// <summary>The card as it stands.</summary>
    public SSetCardSync Deal() => new()
    {
        Id = Id, Data = Cells((row, column) => column * 15 + row + 1),
        Pattern = Cells((row, column) => !open.Contains(row * CELL_PER_ROW + column)),
    };

    static T[][] Cells<T>(Func<int, int, T> cell) =>
    [
        .. Enumerable.Range(0, CELL_PER_ROW).Select(row => Enumerable.Range(0, CELL_PER_ROW).Select(column => cell(row, column)).ToArray())
    ];
}
