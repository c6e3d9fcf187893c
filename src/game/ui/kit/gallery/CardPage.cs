using Orb.Engine;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit.Gallery;

/// <summary>Every state of cards, cells and balls.</summary>
static class CardPage
{
    static readonly string[] diamond = ["..#..", ".#.#.", "#...#", ".#.#.", "..#.."];
    static readonly int[][] numbers = [[10, 3, 1, 14, 6], [18, 27, 20, 30, 24], [31, 40, 0, 35, 39], [53, 60, 48, 57, 47], [72, 70, 66, 61, 67]];

    [ViewTemplate("gallery/cards")]
    public static Node Build()
    {
        var page = Page.Teal("Cards");
        string[] names = ["Playing, a number waits", "Almost won", "Won", "For sale", "Voucher", "Free", "Locked"];
        for (var i = 0; i < names.Length; i++)
        {
            float x = 16 + i % 5 * 264, y = 42 + i / 5 * 288;
            Kit.Text(page, names[i], Fonts.Label, new Ink(Hue.Cream, Edge: Hue.Sea900, EdgeWidth: 2)).At(x, y - 30, 246, 22);
            var card = Kit.BingoCard(page).At(x, y, 246, 238);
            Fill(card, i < 2 ? i : 0);
        }
        return page;
    }

    static void Fill(CardLook card, int kind)
    {
        var random = new Random(5);
        for (var column = 0; column < 5; column++)
            for (var row = 0; row < 5; row++)
            {
                var cell = card[column, row];
                cell.Number = numbers[column][row];
                cell.Pattern = diamond[row][column] == '#';
                if (cell.Number != 0 && random.Next(3) == 0) cell.State = CellState.Daubed;
            }
        if (kind == 0) { card[4, 0].State = CellState.Waiting; return; }
        for (var i = 0; i < 5; i++) if (i != 2) card[i, i].State = i == 3 ? CellState.Goal : CellState.Daubed;
        card.Surround((c, r) => c == r);
        card.Almost = true;
        card.Tag = "1 to go!";
    }
}
