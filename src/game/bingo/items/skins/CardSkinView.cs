using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.CardSkin;

/// <summary>One skin as it was loaded. Cards take their dress from it; it can also stand as a card of its own.</summary>
public sealed class CardSkinView : RectTransformPanel
{
    const int Side = 5, NumbersPerColumn = 15;

    /// <summary>Row by row, for the sample.</summary>
    const string heartPattern = ".#.#." + "#.#.#" + "#...#" + ".#.#." + "..#..";

    [NotCopied] CardLook? sample;

    /// <summary>The number of the item to which it belongs.</summary>
    public int Id { get; set; }
    public Orb.Game.Kit.CardSkin? Skin { get; set; }
    public bool IsReady => Skin != null;

    /// <summary>Shows a card with numbers by chance.</summary>
    public void GenerateDummyCells()
    {
        sample?.Node.Destroy();
        sample = Kit.BingoCard(Node);
        sample.Skin = Skin!;
        for (var column = 0; column < Side; column++)
        {
            var numbers = GetNumberList(column);
            for (var row = 0; row < Side; row++)
            {
                var cell = sample[column, row];
                cell.Pattern = heartPattern[row * Side + column] == '#';
                cell.Number = (column, row) == (Side / 2, Side / 2) ? 0 : numbers[row];
            }
        }
    }

    /// <summary>Different numbers of a column, in ascending order.</summary>
    static int[] GetNumberList(int column)
    {
        int[] all = [.. Enumerable.Range(column * NumbersPerColumn + 1, NumbersPerColumn)];
        Random.Shared.Shuffle(all);
        return [.. all.Take(Side).Order()];
    }
}
