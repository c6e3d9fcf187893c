/*
 * Lays out the parts of a round in three bands: offers on top, prizes in the middle, and the
 * results with the savings from 400 down. Build makes the page and passes it to the helpers, which
 * add their own nodes to it. Savings gets a sheet instead, so its coordinates count from the
 * corner of that sheet.
 */
namespace Orb.Game.Kit.Gallery;

/// <summary>What is around the cards of a round: offers, prizes, the results, and savings.</summary>
static class RoundPage
{
    [ViewTemplate("gallery/round")]
    public static Node Build()
    {
        var page = Page.Teal("Round");
        Offers(page);
        Prizes(page);
        var triumph = Kit.Triumph(page).At(12, 400, 342, 318);
        (triumph.Word, triumph.Said, triumph.Coins) = ("Bingo!", "You won", "1,420");
        for (var i = 0; i < 2; i++)
        {
            var row = new Node("Winner", page).Place(376, 400 + i * 84, 360, 74).Add<Still>().WinnerRow(i == 1);
            Kit.Text(row.Node, i == 0 ? "Somebody's prize" : "The player's own", Fonts.Strong, Hue.Ink);
        }
        Savings(Kit.Paper(page, "Savings").At(760, 400, 490, 190));
        return page;
    }

    static void Offers(Node page)
    {
        // The first two piles are played with a ticket. After that the price is (min(i, 4) - 1) *
        // 100, so 3X costs 100, 4X 200 and 5X 300, and 6X stays at 300 because its last card is
        // free.
        for (var i = 0; i < 6; i++)
        {
            var pile = Kit.Pile(page).At(12 + i * 218, 30, 206, 190);
            (pile.Text, pile.Tone, pile.Pictured) = ($"{i + 1}X", i, (i + 1, i == 5 ? 1 : 0));
            (pile.Price, pile.Icon) = i < 2 ? ("Play", "ticket") : ($"{(Math.Min(i, 4) - 1) * 100}", "coin");
            if (i == 5) Kit.FreeTag(pile.Node, "5+1 FREE");
        }
    }

    static void Prizes(Node page)
    {
        string[] icons = ["prize-row", "prize-column", "prize-down", "prize-bingo"], names = ["Row", "Column", "Diagonal", "Bingo"];
        for (var i = 0; i < 4; i++)
        {
            var prize = Kit.Prize(page, icons[i], names[i], "120", main: i == 3).At(12 + i * 158, 246, 150, 54);
            if (i == 0) prize.Won("Jonas", others: 2);
            prize.Missed = i == 1;
        }
        for (var i = 0; i < 3; i++)
        {
            var prize = new Node("Line" + i, page).Place(12 + i * 318, 320, 306, 54).Add<PrizeLook>().Build("prize-line-" + (i + 1),
                i == 2 ? "Full house" : i == 1 ? "2 lines" : "1 line", "480", i == 2, wide: true);
            if (i == 0) prize.Won("Marlene");
        }
    }

    static void Savings(Node sheet)
    {
        Kit.Purse(sheet, "coins", false, out var play).Text = "38,250";
        Kit.Purse(sheet, "savings", true, out var aside).Text = "16,400";
        (play.Text, aside.Text) = ("In play", "Savings");
        // The caption's parent is placed, not the caption, so that the whole purse moves. Both
        // purses fit the 490 wide sheet: 18 + 221 + 12 + 221 + 18.
        play.Node.Parent!.At(18, 18, 221, 92);
        aside.Node.Parent!.At(251, 18, 221, 92);
        Kit.Parting(sheet, .1f).At(18, 132, 454, 34).SetWithoutEvent(.7f);
    }
}
