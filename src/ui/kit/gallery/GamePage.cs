namespace Orb.Game.Kit.Gallery;

/// <summary>A round in play: tube, prizes, six cards and the side panel with a chat of a hundred lines.</summary>
static class GamePage
{
    [ViewTemplate("gallery/game")]
    public static Node Build()
    {
        var page = Page.Teal("Game");
        Kit.IconButton(page, "leave", fill: .68f).At(12, 10, 56, 56);
        var price = Kit.Sign(page, "Price", bolts: false).At(80, 11, 146, 54);
        Kit.Icon(price, "coin").Centred(28, 27, 34);
        Kit.Text(price, "100", Fonts.Amount.At(23), Hue.SunLight, Align.Left).At(50, 7, 86, 25);
        Kit.Text(price, "Manual", Fonts.Small.At(14), Hue.Sea200, Align.Left).At(50, 30, 86, 17);
        Tube(Kit.Tube(page).At(238, 8, 580, 62));
        Kit.IconButton(page, "auto-buy", fill: .70f).At(830, 10, 56, 56);
        Kit.IconButton(page, "layout").At(896, 10, 56, 56);

        (string Icon, string Name, string Pot)[] prizes =
        [
            ("prize-row", "Row", "120"), ("prize-column", "Column", "120"), ("prize-down", "Diagonal", "180"),
            ("prize-up", "Diagonal", "180"), ("prize-pattern", "Pattern", "360"), ("prize-bingo", "Bingo", "1,240")
        ];
        for (var i = 0; i < 6; i++)
        {
            var prize = Kit.Prize(page, prizes[i].Icon, prizes[i].Name, prizes[i].Pot, main: i == 5).At(12 + i * 158, 80, 150, 54);
            if (i == 0) prize.Won("Jonas");
        }
        var deal = new Deal(7);
        for (var i = 0; i < 6; i++)
            deal.Fill(Kit.BingoCard(page).At(12 + i % 3 * 317.3f, 152 + i / 3 * 301, 305.3f, 289), i == 1);
        Side(page);
        return page;
    }

    static void Tube(Node tube)
    {
        int[] drawn = [51, 36, 27, 4, 72];
        for (var i = 0; i < drawn.Length; i++) Kit.Ball(tube.Find("Balls")!, drawn[i], i == 4).Centred(33 + i * 59, 31, 50);
        Kit.Text(tube, "Ball", Fonts.Small.At(14), Hue.Sea200, Align.Right).At(362, 10, 80, 19);
        Kit.Text(tube, "26/75", Fonts.Button, Hue.Cream, Align.Right).At(362, 29, 80, 24);
        Kit.Text(tube, "Next", Fonts.Small.At(14), Hue.Sea200, Align.Right).At(458, 0, 58, 62);
        Kit.Ring(tube).Centred(547, 31, 48).Show(2.2, 3);
    }

    static void Side(Node page)
    {
        Kit.Pill(page, "coin", "47,950", () => { }).At(968, 14, 172, 36);
        Kit.Level(page, 24, .62f).At(1172, 21, 92, 22);
        Kit.Badge(Kit.IconButton(page, "menu").At(1275, 9, 48, 48).Node, "3");
        var tabs = Kit.Tabs(page, TabKind.Side).At(964, 64, 360, 678);
        foreach (var icon in new[] { "chat", "clan", "players", "ball", "dice", "casino" }) tabs.Add("", icon);
        (string Name, string Text, Rank Rank, bool Own, int Rows)[] lines =
        [
            ("Tessa", "Good luck everyone!", Rank.Vip, false, 1), ("Jonas", "One more for the row, come on", Rank.Plain, false, 1),
            ("", "Jonas wins the row: 120 coins", Rank.Plain, false, 1), ("Marlene", "Well played!", Rank.Plain, true, 1),
            ("Captain_Bo", "Diamond pattern today, my favourite", Rank.Super, false, 2),
            ("Emma", "I need G 52 and I am home", Rank.Plain, false, 1), ("Lena", "Fingers crossed for you!", Rank.Vip, false, 1),
            ("Marlene", "47, please!", Rank.Plain, true, 1),
        ];
        var chat = Kit.ScrollWindow<ScrollView>(tabs.Sheet, dark: true).Inside(0, 6, 0, 60);
        var (sheet, y) = (chat.Content!, 8f);
        for (var i = 0; i < 100; i++)
        {
            // The last eight are all there, in their order.
            var line = lines[(i + 4) % 8];
            if (line.Name == "")
            {
                var box = Kit.Notice(sheet, Notice.Win).At(12, y, 330, 44).Node;
                Kit.Text(box, line.Text, Fonts.Strong.At(16), Kit.NoticeInk(Notice.Win), Align.Left).Inside(52, 0, 12);
                y += 54;
                continue;
            }
            float width = line.Rows > 1
                    ? 286
                    : Math.Max(Kit.Measure(line.Text, Fonts.Body.At(16)), Kit.Measure(line.Name, Fonts.Label.At(14))) + 27,
                height = 32 + line.Rows * 20;
            var bubble = Kit.Bubble(sheet, line.Own).At(line.Own ? 342 - width : 58, y, width, height).Node;
            if (!line.Own) Kit.Avatar(sheet, line.Name, line.Rank, shadow: false).Centred(32, y + 21, 40);
            Kit.Text(bubble, line.Name, Fonts.Label.At(14), line.Own || line.Rank != Rank.Plain ? Hue.SunLight : Hue.Sea200, Align.Left)
                .Inside(13, 8, 6, height - 20);
            Kit.Paragraph(bubble, line.Text, Fonts.Body.At(16), Hue.Cream).Inside(13, 28, 6);
            y += height + 10;
        }
        sheet.Height = y;
        chat.VerticalPosition = 0;
        var typed = Kit.Field(tabs.Sheet, "Say something nice").At(10, 572, 288, 46);
        Kit.Icon(typed.Node, "smile").Node.Dock(1, .5f, -9, 0, 31, 31);
        typed.Area.Inside(14, 4, 48, 4);
        Kit.IconButton(tabs.Sheet, "send", ButtonHue.Green).At(304, 572, 46, 46);
    }
}
