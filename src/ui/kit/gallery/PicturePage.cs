/*
 * Builds five gallery pages out of pictures and drawing recipes. The first two list whatever the
 * picture folders hold, so they grow with the folders, and their grids work out each place from
 * the index. The other three paint everything inside a single piece, at fixed coordinates. There
 * the order of the calls is the order of the layers, so what comes later covers what came before.
 */
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit.Gallery;

/// <summary>All icons and larger pictures by name.</summary>
static class PicturePage
{
    [ViewTemplate("gallery/icons")]
    public static Node Icons()
    {
        var page = new Node("Icons").Stretch();
        Kit.Piece(page, "Ground", static (c, _) => c.DrawColor(Hue.Sea800)).Solid = true;
        // Names from the subfolder get its prefix back so that they can be loaded by path; the
        // caption below drops it again.
        var names = Pictures.In("icons").Concat(Pictures.In("icons/smiles").Select(n => "smiles/" + n)).ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            // Sixteen icons fill a row: the last starts at 6 + 15 * 83 = 1251 and its 82 wide
            // caption ends at 1333. Icon 17 opens the second column of the second row, at 89, 101.
            float x = 6 + i % 16 * 83, y = 8 + i / 16 * 93;
            Kit.Icon(page, names[i]).At(x + 6, y, 46, 46);
            // On paper and on a button, at the least size.
            Kit.Icon(Kit.Piece(page, "Paper", static (c, r) => c.Round(r, 5, Hue.Paper100), 0, "icon paper").At(x + 56, y - 2, 26, 26).Node,
                names[i]).Centred(13, 13, 24);
            Kit.Icon(
                Kit.Piece(page, "Green", static (c, r) => c.Round(r, 5, ButtonHue.Green.Top), 0, "icon green").At(x + 56, y + 27, 26, 26)
                    .Node, names[i]).Centred(13, 13, 24);
            Kit.Text(page, names[i].Replace("smiles/", ""), Fonts.Small, Hue.Cream).At(x, y + 58, 82, 18);
        }
        return page;
    }

    [ViewTemplate("gallery/art")]
    public static Node Art()
    {
        var page = Page.Teal("Art");
        var names = Pictures.In("art").ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            // Ten sheets fill a row, and three rows end at 12 + 2 * 246 + 234 = 738. Picture 13
            // lands at 408, 258.
            float x = 12 + i % 10 * 132, y = 12 + i / 10 * 246;
            var sheet = Kit.Sea(page, radius: 14).At(x, y, 124, 234);
            Kit.Art(sheet, names[i]).At(8, 10, 108, 184);
            Kit.Text(sheet, names[i], Fonts.Small, Hue.Cream).At(3, 202, 118, 22);
        }
        return page;
    }

    [ViewTemplate("gallery/progress")]
    public static Node Progress()
    {
        var page = Page.Teal("Progress");
        Kit.Piece(page, "Drawings", static (c, _) =>
        {
            // Four to a row; index 7, the last of the second row, is the gray one.
            for (var i = 0; i < 8; i++) Islet.Draw(c, 118 + i % 4 * 196, 130 + i / 4 * 150, 1, i, gray: i == 7);
            string[] rewards = ["coins", "ticket", "gift", "dauber"];
            for (var i = 0; i < 4; i++)
            {
                // The lambda captures this copy, which is new in each pass. The loop variable is
                // one variable for the whole loop, so a callback that ran later would see its
                // final value.
                var reward = rewards[i];
                Porthole.Draw(c, 900 + i * 115, 80, 46, (Goal)i, (x, y, r) => c.Icon(reward, x, y, r * 1.4f));
            }
            for (var i = 0; i < 4; i++) Buoy.Draw(c, 880 + i * 60, 190, 1, i < 2);
            Sail.Draw(c, 1180, 205, 1, crew: "puffin");
            Voucher.Draw(c, 950, 290, .8f, "100");
            for (var i = 0; i < 3; i++) Dice.Draw(c, 1090 + i * 90, 280, 56, i * 2 + 1, 20 + i * 31);
            var day = new[] { Day.Claimed, Day.Now, Day.Next, Day.Later };
            for (var i = 0; i < 4; i++)
            {
                // The shine is painted before the cabin, so that the cabin covers it.
                if (day[i] == Day.Now) DayCabin.Shine(c, 110 + i * 170, 680, 1);
                // Only days that are claimed or current pass a callback for the coins; the others
                // pass null. The callback draws at 0, -80 for every day, so it counts on an origin
                // that moves with the cabin.
                DayCabin.Draw(c, 110 + i * 170, 680, 1, $"Day {i + 1}", day[i], Hue.Hex(0x74BFEA), Hue.Hex(0x205F99),
                    day[i] is Day.Now or Day.Claimed ? () => c.Icon("coins", 0, -80, 64, shadow: true) : null);
            }
            // Both returned rectangles anchor what is written on the coupon, so moving the coupon
            // moves its icons, labels and bar too.
            var (slip, stub) = Coupon.Draw(c, Brush.Rect(780, 380, 520, 110), 146, [Hue.Paper0, Hue.Paper200], [Hue.SunLight, Hue.Sun]);
            c.Icon("dauber", slip.Left + 58, slip.MidY, 62, shadow: true);
            // SKRect takes four edges, unlike Brush.Rect, which takes a corner and a size. This
            // label is 48 - 20 = 28 high and ends 10 above the bar.
            c.Label("Mark 100 numbers", new SKRect(slip.Left + 106, slip.Top + 20, slip.Right - 16, slip.Top + 48), Fonts.Heading, Hue.Ink,
                Align.Left);
            // The fraction and the caption are given separately and have to be changed together:
            // .64 is 64 out of 100.
            Controls.Progress(c, Brush.Rect(slip.Left + 106, slip.Top + 58, 236, 26), .64f, Hue.Mint, "64 out of 100", 14);
            c.Icon("coins", stub.MidX, stub.MidY - 14, 60, shadow: true);
            c.Label("250", new SKRect(stub.Left, stub.Bottom - 40, stub.Right, stub.Bottom - 8), Fonts.Heading, Hue.Hex(0x4A2300));
            Scoreboard.Body(c, Brush.Rect(780, 510, 300, 110), "Round");
            Scoreboard.Plates(c, 992, 580, "12:45");
            Portrait.Draw(c, 1210, 600, 130, "Marlene", Rank.Vip, 24);
            for (var i = 0; i < 3; i++) Cabin.Draw(c, 810 + i * 90, 735, .72f, Hue.Hex(0xFF8C7C), Hue.Hex(0xA3303A), i == 1);
        });
        return page;
    }

    [ViewTemplate("gallery/beach")]
    public static Node Shore()
    {
        var page = new Node("Beach").Stretch();
        Kit.Piece(page, "Drawings", static (c, r) =>
        {
            // Sand covers the whole area first and the water then goes over its lower part, from
            // 560 to 750. The rings, at 655 with a radius of 40, lie inside that strip.
            c.Round(r, 0, Hue.Hex(0xFFE9BE), Hue.Hex(0xF0CC8C));
            c.Round(new SKRect(0, 560, 1334, 750), 0, Hue.Hex(0x7FE3DC), Hue.Hex(0x2A93AD));
            SKColor[] tones = [Hue.Coral, Hue.Sun, Hue.Hex(0x2380CF)];
            for (var i = 0; i < 3; i++)
            {
                Beach.Umbrella(c, 130 + i * 190, 120, 70, tones[i], i * .2f);
                // Each pass steps the fourth argument by 24, giving -20, 4 and 28; the boards
                // below get -12, 3 and 18 in the same way.
                Beach.Towel(c, 130 + i * 190, 330, i * 24 - 20, tones[i], 1.5f);
                Beach.Board(c, 720 + i * 90, 330, i * 15 - 12, tones[i], 1.5f);
                Beach.Ring(c, 200 + i * 220, 655, 40, tones[i]);
            }
            Beach.Palm(c, 760, 130, 90);
            Beach.Palm(c, 980, 140, 70, 20);
            Beach.Castle(c, 1180, 150, 1.6f);
            Beach.Ball(c, 1120, 340, 36);
        });
        return page;
    }

    [ViewTemplate("gallery/wheels")]
    public static Node Wheels()
    {
        var page = Page.Pier("Wheels", View.Casino);
        Kit.Piece(page, "Drawings", static (c, _) =>
        {
            WheelSector[] sectors =
            [
                new("500"), new("50"), new("1,000"), new("75", SectorExtra.Respin), new("250"), new("100", SectorExtra.Double),
                new("2,500"), new("150", SectorExtra.Spins)
            ];
            FortuneWheel.Draw(c, 210, 220, 140, sectors, 2, won: true, "Spin now!");
            Helm.Draw(c, 210, 570, 130, 5);
            // Every inner list has the crab at index 1, which is what the [1, 1, 1] of the next
            // call points at.
            string[,] reels = { { "seven", "crab", "bell" }, { "anchor", "crab", "cone" }, { "starfish", "crab", "gull" } };
            Reels.Draw(c, Brush.Rect(430, 40, 420, 330), reels, [1, 1, 1], 3, "250");
            // 17 and 42 are in both lists, so the board shows numbers that are in one list only as
            // well as numbers in both.
            KenoBoard.Draw(c, Brush.Rect(430, 400, 420, 330), "Pick your numbers", [4, 17, 23, 42], [17, 42, 55, 61, 78]);
            string[] ranks = ["A", "10", "J", "Q", "K"];
            // There are five ranks for four suits, so the remainder gives the last card the suit
            // of the first.
            for (var i = 0; i < 5; i++) PlayingCard.Face(c, Brush.Rect(890 + i * 86, 60, 80, 112), ranks[i], (Suit)(i % 4));
            PlayingCard.Back(c, Brush.Rect(890, 200, 80, 112));
            KenoBoard.Glass(c, Brush.Rect(1000, 200, 60, 420), 9);
            Drum.Flipper(c, 1120, 230, 80);
            Logo.Draw(c, 1200, 420, .5f);
        });
        return page;
    }
}
