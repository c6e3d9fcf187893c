using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>Makes a nearly won card shine, with a line around the cells that decide and light on those that are missing.</summary>
public sealed class AlmostWinOutline : RectTransformPanel
{
    [NotCopied] readonly List<CellLook> missing = [];

    CardLook Look => Get<CardLook>()!;

    /// <param name="pattern">By column, then row. Without one, the rows that lack one number decide.</param>
    /// <returns>How many numbers are missing.</returns>
    public int Make(bool[][]? pattern)
    {
        Clear();
        var look = Look;
        for (var row = 0; row < look.Rows; row++)
        {
            var open = Enumerable.Range(0, look.Columns).Where(c => pattern?[c][row] != false).Select(c => look[c, row])
                .Where(c => c is { Number: > 0 } and ({ Bare: false } or { Treasure: true })).ToArray();
            if (pattern != null || open.Length == 1) missing.AddRange(open);
        }
        // Only a card that lacks a single number shouts.
        var last = pattern == null || missing.Count == 1;
        foreach (var cell in missing) (cell.Urgent, cell.State) = (last, CellState.Goal);
        (look.Urgent, look.Almost) = (last, true);
        look.Surround(pattern == null ? null : (column, row) => pattern[column][row]);
        return missing.Count;
    }

    public void Clear()
    {
        foreach (var cell in missing) (cell.State, cell.Urgent) = (CellState.Plain, false);
        missing.Clear();
        (Look.Almost, Look.Urgent) = (false, false);
        Look.Surround(null);
    }
}
