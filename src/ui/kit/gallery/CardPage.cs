namespace Orb.Game.Kit.Gallery;

/// <summary>Every state of cards, cells and balls.</summary>
static class CardPage
{
    static readonly Ink head = new(Hue.Cream, Edge: Hue.Sea900, EdgeWidth: 2);

    [ViewTemplate("gallery/cards")]
    public static Node Build()
    {
        var page = Page.Teal("Cards");
        var deal = new Deal(3);
        string[] names = ["Playing, a number waits", "Almost won", "Won", "For sale", "Voucher", "Free", "Locked"];
        for (var i = 0; i < names.Length; i++)
        {
            float x = 16 + i % 5 * 264, y = 42 + i / 5 * 288;
            Kit.Text(page, names[i], Fonts.Label, head).At(x, y - 30, 246, 22);
            var card = Kit.BingoCard(page).At(x, y, 246, 238);
            if (i < 3) deal.Fill(card, almost: i == 1, waits: i == 0);
            card.Tag = "";
            switch (i)
            {
                case 2: Kit.Win(card, "Bingo!", "1,240"); break;
                case 3: card.Offer(CardState.Buy, "One more card", "100"); break;
                case 4: card.Offer(CardState.Voucher, "You have x2", "Play"); break;
                case 5: card.Offer(CardState.Free, "Last card free", note: "Buy 2 more cards"); break;
                case 6: card.Offer(CardState.Locked, "The balls are rolling", note: "Be there at the next show!"); break;
            }
        }
        Ninety(page);
        Looks(page);
        Balls(Kit.Sea(page, radius: 18).At(16, 608, 1302, 126));
        return page;
    }

    static void Ninety(Node page)
    {
        Kit.Text(page, "90 balls", Fonts.Label, head).At(544, 300, 588, 22);
        var card = Kit.BingoCard(page, 9, 3).At(544, 330, 588, 238);
        int[] numbers = [4, 0, 21, 0, 43, 0, 66, 0, 88, 0, 12, 0, 35, 47, 0, 0, 71, 90, 7, 19, 0, 38, 0, 52, 69, 0, 0];
        int[] daubed = [4, 21, 43, 88, 35, 71, 19, 52];
        for (var i = 0; i < numbers.Length; i++)
        {
            card.Cells[i].Number = numbers[i] == 0 ? -1 : numbers[i];
            if (daubed.Contains(numbers[i])) card.Cells[i].State = CellState.Daubed;
        }
        (card.Note, card.Almost, card.Urgent) = ("1 ball to go", true, true);
    }

    static void Looks(Node page)
    {
        string[] names = ["Plain", "Pattern", "Waits", "Daubed"];
        for (var i = 0; i < 4; i++)
        {
            var cell = new Node(names[i], page).Place(1156, 332 + i * 60, 56, 50).Add<CellLook>();
            (cell.Number, cell.Pattern, cell.State) =
                (31 + i * 3, i == 1, i == 2 ? CellState.Waiting : i == 3 ? CellState.Daubed : CellState.Plain);
            Kit.Text(page, names[i], Fonts.Strong, head, Align.Left).At(1224, 332 + i * 60, 84, 50);
        }
    }

    static void Balls(Node shelf)
    {
        int[] balls = [7, 22, 38, 51, 69, 0];
        string[] names = ["B  1-15", "I  16-30", "N  31-45", "G  46-60", "O  61-75", "Golden"];
        for (var i = 0; i < 6; i++)
        {
            Kit.Ball(shelf, balls[i], i == 4).Centred(74 + i * 132, 50, 76);
            Kit.Text(shelf, names[i], Fonts.Label, Hue.Cream).At(12 + i * 132, 94, 124, 22);
        }
        for (var i = 0; i < 4; i++) Kit.Ball(shelf, 16 + i * 13).Centred(850 + i * 66, 50, 56).Turn = i * 25;
        Kit.Text(shelf, "Rolling", Fonts.Label, Hue.Cream).At(850, 94, 198, 22);
        Kit.Ring(shelf).Centred(1134, 50, 56).Show(14, 20);
        Kit.Ring(shelf).Centred(1210, 50, 56).Show(9, 20);
        Kit.Text(shelf, "Countdown", Fonts.Label, Hue.Cream).At(1106, 94, 132, 22);
    }
}
