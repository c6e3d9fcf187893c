/*
 * Draws one card of 9 by 3 cells seven times, two to a row, each time in another state. Every copy
 * first gets the same numbers, daubs and a note. The switch then adds what sets its state apart,
 * and a note given there replaces the first one.
 */
namespace Orb.Game.Kit.Gallery;

/// <summary>The states of a card of 90 balls.</summary>
static class NinetyPage
{
    /// <summary>
    /// Nine numbers make a row and 0 is a blank cell. The column follows the tens, so 21 stands at
    /// index 2, while 90 shares the last column with 88. No 0 is among the daubed, so blanks stay
    /// undaubed.
    /// </summary>
    static readonly int[]
        numbers = [4, 0, 21, 0, 43, 0, 66, 0, 88, 0, 12, 0, 35, 47, 0, 0, 71, 90, 7, 19, 0, 38, 0, 52, 69, 0, 0],
        daubed = [4, 21, 43, 88, 35, 71, 19, 52];

    [ViewTemplate("gallery/ninety")]
    public static Node Build()
    {
        var page = Page.Teal("90 balls");
        for (var i = 0; i < 7; i++)
        {
            var card = Kit.BingoCard(page, 9, 3).At(227 + i % 2 * 450, 10 + i / 2 * 185, 430, 174);
            for (var n = 0; n < numbers.Length; n++)
            {
                card.Cells[n].Number = numbers[n] == 0 ? -1 : numbers[n];
                if (daubed.Contains(numbers[n])) card.Cells[n].State = CellState.Daubed;
            }
            card.Note = i == 1 ? "1 ball to go" : "4 balls to go";
            switch (i)
            {
                case 1:
                    card.Almost = true;
                    // Index 6 holds 66, the one number of the top row that is not daubed.
                    card.Cells[6].State = CellState.Goal;
                    break;
                case 2: Kit.Win(card, "One line!", "240"); break;
                case 3:
                    card.Offer(CardState.Buy, "One more card", "100");
                    card.Note = "";
                    break;
                case 4:
                    card.Offer(CardState.Voucher, "You have x2", "100");
                    card.Note = "";
                    break;
                case 5:
                    card.Offer(CardState.Free, "Last card free", note: "Buy 2 more cards");
                    card.Note = "";
                    break;
                case 6:
                    card.Offer(CardState.Locked);
                    card.Note = "Please wait";
                    break;
            }
        }
        return page;
    }
}
