namespace Orb.Game.Kit.Gallery;

/// <summary>Rooms in all their states, the header, and the ways out of the lobby.</summary>
static class LobbyPage
{
    static readonly (string Price, int Players, int Friends, int Vouchers, string Jackpot, float Fill, RoomState State, string Door, string
        Timer, string Art, uint Wall, uint Roof)[] rooms =
        [
            ("25", 184, 2, 3, "6,420/10,000", .64f, RoomState.Play, "Play now", "", "room-castle", 0x54C4B0, 0x17706B),
            ("100", 226, 4, 5, "18,400/25,000", .74f, RoomState.Play, "Play now", "0:18", "room-icecream", 0xFF8C7C, 0xA3303A),
            ("250", 131, 1, 0, "31,050/50,000", .62f, RoomState.OpensIn, "Opens in", "0:42", "room-sail", 0xFFCB5C, 0xB0621A),
            ("500", 97, 0, 1, "44,900/75,000", .60f, RoomState.Started, "Round started", "", "room-balloon", 0x74BFEA, 0x205F99),
            ("1,000", 58, 0, 0, "88,000/100,000", .88f, RoomState.Locked, "From level 30", "", "room-treasure", 0xF09CC2, 0x8E3566),
        ];

    [ViewTemplate("gallery/lobby")]
    public static Node Build()
    {
        var page = Page.Pier("Lobby", View.Lobby);
        Kit.Lights(page, 66, 26, false);
        Kit.Shade(page, 600);
        for (var i = 0; i < rooms.Length; i++)
        {
            var r = rooms[i];
            var hut = Kit.Hut(page, "Room " + r.Price).At(43 + i * 254, 130, 232, 470);
            hut.Price.Text = r.Price;
            hut.Players.Text = $"{r.Players}";
            hut.Friends.Text = $"{r.Friends}";
            hut.Vouchers.Text = $"x{r.Vouchers}";
            hut.Jackpot.Text = r.Jackpot;
            hut.Fill.Value = r.Fill;
            hut.Theme = new(Hue.Hex(r.Wall), Hue.Hex(r.Roof), r.Art);
            hut.State = r.State;
            hut.Text = r.Door;
            hut.Time = r.Timer;
            hut.Focused = i == 1;
        }
        Kit.IconButton(page, "back", round: true).At(3, 333, 38, 38).Interactable = false;
        Kit.IconButton(page, "next", round: true).At(1293, 333, 38, 38);

        Kit.Tabs(page, TabKind.Pill, "Manual", "Automatic", "Mode Mania", "90 Ball").At(312, 70, 620, 46);
        Kit.IconButton(page, "star", fill: .68f).At(937, 70, 46, 46);
        Kit.Button(page, "All rooms", ButtonHue.DarkBlue, size: 17).At(992, 70, 132, 46);

        (string Icon, string Text, ButtonHue Hue, string Badge)[] tiles =
        [
            ("wheel", "Free spin", ButtonHue.Orange, "1"), ("casino", "Casino", ButtonHue.Red, ""),
            ("live", "Live 12:30", ButtonHue.Blue, ""), ("video", "Free coins", ButtonHue.Green, ""),
            ("news", "News", ButtonHue.DarkBlue, "3")
        ];
        for (var i = 0; i < tiles.Length; i++)
            Kit.Badge(Kit.Tile(page, tiles[i].Icon, tiles[i].Text, tiles[i].Hue).At(22 + i * 114, 622, 104, 112).Node, tiles[i].Badge, -8,
                -6);
        Banners(page);
        Bar(page);
        return page;
    }

    static void Banners(Node page)
    {
        var race = Kit.Banner(page, Recipes.Banner.Regatta).At(604, 622, 392, 112);
        Kit.Text(race, "Regatta Week", Fonts.Title.At(27), new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950), Align.Left)
            .At(22, 15, 250, 30);
        Kit.Caption(race, "clock", "3 d 4 h left", Fonts.Strong.At(16), Hue.Cream, Align.Left, 24).At(22, 45, 182, 24);
        Kit.Bar(race, .35f, Hue.Mint, "35/100", 14).At(22, 74, 190, 24);
        var sale = Kit.Banner(page, Recipes.Banner.Sale).At(1010, 622, 302, 112);
        Kit.Text(sale, "+50 % coins", Fonts.Title.At(26), new Ink(Hue.Cream, Drop: 2, DropColor: Hue.Hex(0x741013)), Align.Left)
            .At(124, 16, 166, 32);
        Kit.Button(sale, "To the shop", ButtonHue.Orange, size: 18).At(124, 56, 158, 44);
    }

    static void Bar(Node page)
    {
        var bar = Kit.HeaderBar(page);
        Kit.Avatar(bar, "Marlene", Rank.Vip).Centred(42, 35, 62);
        var level = Kit.Level(bar, 24, .62f).At(100, 11, 142, 22);
        level.Bar.Text = "62 %";
        Kit.Pill(bar, "coin", "48,250", () => { }).At(270, 5, 196, 33);
        Kit.Pill(bar, "ticket", "x 12", () => { }).At(490, 5, 140, 33);
        Kit.Pill(bar, "gift", "24:18").At(654, 5, 136, 33);
        (string Icon, string Badge)[] icons =
            [("missions", "2"), ("friends", "5"), ("dauber", ""), ("clan", ""), ("team", "1"), ("collection", ""), ("menu", "3")];
        for (var i = 0; i < icons.Length; i++)
            Kit.Badge(Kit.HeaderIcon(bar, icons[i].Icon, size: icons[i].Icon == "menu" ? 27 : 33).At(889 + i * 64, 3, 54, 36).Node,
                icons[i].Badge, -6, -30);
    }
}
