/*
 * Fills one page with a coin shop on the left, six items on the right and the counter of a side
 * game. Build makes the sign, the tabs and three coin cards itself, then passes the page to Items
 * and Counter. The loops read their samples by index and vary a few settings per index, so that
 * neighbouring cards show different states.
 */
using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit.Gallery;

/// <summary>Cards of both shops, and what side games share.</summary>
static class ShopPage
{
    [ViewTemplate("gallery/shop")]
    public static Node Build()
    {
        var page = Page.Pier("Shop", View.Lobby);
        var sign = Kit.Kiosk(page, 500, bulbs: true);
        Kit.Text(sign, "25% extra coins", Fonts.Title, new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Sea950), Align.Left)
            .At(26, 0, 260, 56);
        Kit.Caption(Kit.Well(sign, radius: 17).At(336, 11, 140, 34), "clock", "05:07:09", Fonts.Button, Hue.Calm);
        var tabs = Kit.Tabs(page, TabKind.Pill).At(16, 82, 660, 50);
        // The pairs hold the icon first, while Add takes the text first.
        foreach (var (icon, text) in new[] { ("coins", "Coins"), ("card", "Cards"), ("booster", "Boosters"), ("wheel", "Wheels") })
            tabs.Add(text, icon);
        // This has to follow the loop, since the first tab exists only once it was added.
        Kit.Tag(tabs.Tabs[0].Node, "SALE").Node.Dock(1, 1, 4, 8);

        (string Coins, string Before, string More, string Price, uint Tone)[] offers =
        [
            ("11,100", "6,000", "85% more", "€4.99", 0x4AA3DF), ("25,350", "13,000", "95% more", "€9.99", 0x8F7BDB),
            ("168,750", "75,000", "125% more", "€49.99", 0xFF7A66)
        ];
        for (var i = 0; i < 3; i++)
        {
            // The art numbers are 1, 2 and 5, so the last card skips to the fifth. It ends at 22 +
            // 2 * 246 + 230 = 744, left of the items, which start at 776.
            var card = Kit.CoinCard(page, i == 2 ? 5 : i + 1, Hue.Hex(offers[i].Tone), best: i == 2).At(22 + i * 246, 148, 230, 506);
            (card.Coins, card.Before, card.More) = (offers[i].Coins, offers[i].Before, offers[i].More);
            card.Buy.Caption().Text = offers[i].Price;
            // The bonus rows are fixed samples that suit the first card: 10% of 6,000 is 600, 25%
            // is 1,500, and 10 + 50 + 25 makes its "85% more".
            card.Add("chest", "+10%", text: "Package bonus", coins: "+ 600");
            card.Add("vip", "+50%", faint: i == 0, text: "VIP bonus");
            card.Add("tag", "+25%", "SALE", text: "Sale bonus", coins: "+ 1,500");
            // Only the middle card is open, so both forms can be compared.
            card.Open = i == 1;
            card.Flag("SALE");
            if (i == 2) card.Sticker("Best deal");
        }
        Items(page);
        Counter(page);
        return page;
    }

    static void Items(Node page)
    {
        (string Name, IWare Ware, ItemRibbon Ribbon)[] items =
        [
            ("Coral", new Stamp(Hue.Hex(0xCB352C), Stamp.Ball, 7), ItemRibbon.None),
            ("Starfish", new Stamp(Hue.Hex(0xE87722), Stamp.Starfish, 24), ItemRibbon.Event),
            ("Sweetheart", new Stamp(Hue.Hex(0xC92340), Stamp.Heart, 55, -.04f), ItemRibbon.Vip),
            ("Ocean", new SkinWare(CardSkin.Sea), ItemRibbon.None),
            ("Harbour rope", new FrameSkin(Hue.Hex(0xE0AE68), FrameTrim.Rope), ItemRibbon.Booster),
            ("Commodore", new Stamp(Hue.Hex(0xD9A12A), Stamp.Crown, 73, .06f), ItemRibbon.Super),
        ];
        for (var i = 0; i < 6; i++)
        {
            // Three items to a row: index 4 is the middle of the second row, at 958, 402.
            var item = Kit.Item(page).At(776 + i % 3 * 182, 150 + i / 3 * 252, 164, 212);
            (item.Title, item.Ware, item.Ribbon) = items[i];
            switch (i)
            {
                case 0: item.Use("Active"); break;
                case 1: item.Do("Select", ButtonHue.Blue); break;
                case 2: item.Do("Claim", ButtonHue.Green, "gift"); break;
                case 3: item.Do("Buy", ButtonHue.Green); break;
                case 4:
                    item.Do("Locked", ButtonHue.Gray);
                    item.Locked = true;
                    break;
                // A locked item can still have a coloured button; the one before pairs the lock
                // with gray.
                case 5:
                    item.Do("Members only", ButtonHue.Orange);
                    item.Locked = true;
                    break;
            }
        }
    }

    static void Counter(Node page)
    {
        var counter = Kit.Counter(page);
        Kit.IconButton(counter, "minus").At(15, 17, 54, 54);
        // Value returns a part inside the box, so its parent is what gets placed. The box ends at
        // 218, 7 before the plus button, as it starts 7 after the minus.
        Kit.Value(counter, "Bet", "5").Node.Parent!.At(76, 17, 142, 54);
        Kit.IconButton(counter, "plus").At(225, 17, 54, 54);
        Kit.Button(counter, "Max bet", ButtonHue.DarkBlue, size: 17).At(290, 17, 106, 54);
        Kit.Value(counter, "Lines", "20", "").Node.Parent!.At(412, 17, 130, 54);
        Kit.Message(counter, 770, 44, "You win", "12,500");
        Kit.Go(counter, "Spin", "Hold for auto").At(986, 15, 330, 56);
    }
}
