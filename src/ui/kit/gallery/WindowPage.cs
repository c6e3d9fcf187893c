/*
 * Puts three windows in a row over a dimmed scene, and a panel of controls beneath them. Question,
 * Reward and Friends each create a window, place its node and fill its Content, so positions
 * inside count from the content and not from the page. Controls gets the finished panel and counts
 * from its corner. States are mostly set by hand here, where StatesPage sends pointer events.
 */
namespace Orb.Game.Kit.Gallery;

/// <summary>Windows with what usually stands in them, and every control in every state.</summary>
static class WindowPage
{
    [ViewTemplate("gallery/windows")]
    public static Node Build()
    {
        var page = Page.Pier("Windows", View.Windows);
        Kit.Dim(page).Alpha = .6f;
        Question(page);
        Reward(page);
        Friends(page);
        Controls(Kit.Sea(page, radius: 20, alpha: .96f).At(16, 430, 1302, 308));
        return page;
    }

    static void Question(Node page)
    {
        // This action does nothing: it fills the parameter, and the sample stays on the page.
        // Reward passes none.
        var window = Kit.Window(page, "Leave the room?", 372, 372, () => { });
        var body = window.Content;
        window.Node.At(26, 36, 372, 372);
        Kit.Art(body, "puffin").At(-4, 10, 112, 149);
        Kit.Paragraph(body, "Your 6 cards stay in play. Prizes that they win are paid to your balance.", Fonts.Body, Hue.Ink)
            .At(122, 48, 202, 112);
        Kit.Button(body, "Keep playing", ButtonHue.Green).At(0, 170, 324, 52);
        // The two lower buttons together match the one above: 156 + 12 + 156 = 324.
        Kit.Button(body, "Leave", ButtonHue.Red, size: 18).At(0, 234, 156, 50);
        Kit.Button(body, "Next room", ButtonHue.Blue, size: 18).At(168, 234, 156, 50);
    }

    static void Reward(Node page)
    {
        var window = Kit.Window(page, "Day 5 gift", 372, 372, good: true);
        var body = window.Content;
        window.Node.At(430, 36, 372, 372);
        var stage = Kit.Stage(body).At(-6, 2, 336, 216);
        Kit.Piece(stage, "Treasure", static (c, r) =>
        {
            c.Save();
            // The picture is drawn larger than the piece, 13 out on both sides and 36 above, so it
            // needs the clip to keep the rounded corners. Restore ends the clip, which would
            // otherwise hold for whatever is drawn next on this canvas.
            c.ClipRound(r, 15);
            c.Art("room-treasure", Brush.Rect(r.Left - 13, r.Top - 36, r.Width + 26, r.Width * .76f));
            c.Light(r.MidX, r.Top + 76, 120, Hue.SunLight.A(.55f));
            c.Restore();
        }).Node.Inside(3.5f, 3.5f, 3.5f, 3.5f);
        (string Icon, string Text)[] gifts = [("coin", "500"), ("ticket", "x2"), ("dauber", "New")];
        // Three papers fit the 336 wide stage with equal margins: the last ends at 12 + 2 * 108 +
        // 96 = 324.
        for (var i = 0; i < 3; i++)
            Kit.Caption(Kit.Paper(stage, radius: 12, shadow: false).At(12 + i * 108, 162, 96, 44), gifts[i].Icon, gifts[i].Text,
                Fonts.Heading.At(19), Hue.Ink, iconSize: 32);
        Kit.Button(body, "Collect", ButtonHue.Green, size: 23).At(40, 230, 244, 54);
    }

    static void Friends(Node page)
    {
        var window = Kit.Window(page, "Friends", 474, 372, () => { });
        window.Node.At(834, 36, 474, 372);
        var tabs = Kit.Tabs(window.Content, TabKind.Paper, "Online", "All", "Requests").At(0, -2, 426, 290);
        // Index 2 is "Requests", so the badge depends on the order of the captions above.
        Kit.Badge(tabs.Tabs[2].Node, "2", -8, -2);
        (string Name, string Where, Rank Rank, bool Room)[] rows =
        [
            ("Tessa", "Room 100, 3 cards", Rank.Vip, true), ("Captain_Bo", "Room 500, waiting", Rank.Super, true),
            ("Hanna", "In the lobby", Rank.Plain, false),
            ("Jonas", "Room 25, 1 card", Rank.Plain, true), ("Lena", "In the lobby", Rank.Vip, false),
            ("Wim", "In the lobby", Rank.Plain, false), ("Emma", "Room 25, 6 cards", Rank.Plain, true),
        ];
        Kit.Field(tabs.Sheet, "Find a player", "search").At(10, 10, 406, 42);
        // The list starts at 60, just below the search field, which ends at 10 + 42 = 52.
        var list = Kit.Scroll(tabs.Sheet).Inside(10, 60, 8, 12);
        for (var i = 0; i < rows.Length; i++)
        {
            var row = Kit.Row(list.Content!, i).Node;
            Kit.Avatar(row, rows[i].Name, rows[i].Rank, shadow: false).Centred(31, 28, 42).Online = true;
            Kit.Text(row, rows[i].Name, Fonts.Strong, Hue.Ink, Align.Left).At(64, 6, 170, 23);
            Kit.Text(row, rows[i].Where, Fonts.Small.At(14), Hue.InkSoft, Align.Left).At(64, 29, 170, 18);
            Kit.IconButton(row, "chat").At(245, 6, 42, 42);
            // Room decides both caption and colour: a friend in a room can be joined, one in the
            // lobby is invited.
            Kit.Button(row, rows[i].Room ? "Join" : "Invite", rows[i].Room ? ButtonHue.Green : ButtonHue.Blue, size: 17).At(296, 6, 88, 42);
        }
    }

    static void Controls(Node panel)
    {
        // Captions are raised by 4 from the height that is passed.
        void Head(string text, float x, float y) => Kit.Text(panel, text, Fonts.Label, Hue.SunLight, Align.Left).At(x, y - 4, 260, 20);

        Head("Buttons", 20, 16);
        string[] names = ["Green", "Red", "Blue", "Orange", "Dark blue", "Gray"];
        // The names are matched to the hues by position, so they must keep the order of
        // ButtonHue.All. Index 4 goes to the second row, at 138, 92.
        for (var i = 0; i < 6; i++) Kit.Button(panel, names[i], ButtonHue.All[i], size: 17).At(20 + i % 3 * 118, 38 + i / 3 * 54, 110, 46);
        Head("States", 20, 152);
        for (var i = 0; i < 4; i++)
        {
            // The cast needs ButtonState to have the values 0 to 3, and the caption is the name of
            // the value, so it follows the enum.
            var button = Kit.Button(panel, ((ButtonState)i).ToString(), ButtonHue.Green, size: 18)
                .At(20 + i % 2 * 177, 174 + i / 2 * 58, 169, 48);
            // Without its control the look keeps the state that it was given.
            button.Remove();
            button.Node.Get<ButtonLook>()!.State = (ButtonState)i;
        }

        var paper = Kit.Paper(panel, radius: 16).At(390, 14, 300, 280);
        Kit.Field(paper, "Your name").At(14, 14, 272, 42);
        // As it looks while somebody types, without taking the keyboard away from the gallery.
        var typed = Kit.Group(paper, "Typed").At(14, 64, 272, 42);
        // This is only the look of a field on a plain group, so the text and the caret have to be
        // added by hand.
        typed.Add<FieldLook>().State = FieldState.Focus;
        Kit.Text(typed, "Marlene", Fonts.Body, Hue.Ink, Align.Left).Inside(14, 0, 14);
        // The text starts at 14, so 16 plus its measured width sets the caret 2 behind the last
        // letter. Both must use the same word and font.
        Kit.Piece(typed, "Caret", static (c, _) => c.DrawColor(Hue.Ink)).At(16 + Kit.Measure("Marlene", Fonts.Body), 11, 2, 20);
        var wrong = Kit.Field(paper).At(14, 114, 272, 42);
        // The slash breaks the rule that the message states; the error itself is set by the next
        // call.
        wrong.Text = "Mar/lene";
        wrong.Error("Only letters, digits, _ and -");
        Kit.DropDown(paper, ["English", "Deutsch", "Nederlands", "Français", "Español", "Italiano", "Português", "Polski"])
            .At(14, 184, 272, 42);
        Kit.Toggle(paper, true).At(14, 236, 62, 32);
        Kit.Toggle(paper).At(84, 236, 62, 32);
        Kit.Icon(paper, "sound-on").Centred(172, 252, 28);
        Kit.Slider(paper, .64f).At(194, 237, 84, 30);

        Head("Progress", 712, 16);
        // The fill and the text are given apart and must agree: 21,000 / 25,000 = .84.
        Kit.Bar(panel, .84f, Hue.Sun, "21,000/25,000", 14).At(712, 38, 250, 26);
        Kit.Bar(panel, .42f, Hue.Mint).At(712, 72, 250, 20);
        Kit.Bar(panel, .86f, Hue.Coral).At(712, 100, 250, 12);
        Head("Badges and icon buttons", 712, 128);
        (string Icon, ButtonHue Hue, string Badge)[] icons =
        [
            ("friends", ButtonHue.DarkBlue, "5"), ("gift", ButtonHue.Orange, "1"), ("missions", ButtonHue.DarkBlue, "12"),
            ("lock", ButtonHue.Gray, "")
        ];
        for (var i = 0; i < 4; i++)
        {
            var button = Kit.IconButton(panel, icons[i].Icon, icons[i].Hue).At(713 + i * 65, 155, 54, 54);
            Kit.Badge(button.Node, icons[i].Badge, -4, -4);
            // The fourth button, with the lock and an empty badge, is the one switched off.
            button.Interactable = i < 3;
        }
        Kit.Pill(panel, "coin", "48,250", size: 17).At(712, 234, 142, 34);
        Kit.Level(panel, 24, .7f).At(884, 240, 80, 22);

        Head("Tooltip", 990, 16);
        Kit.Tooltip(panel, "Buys the same number of cards at the start of every round.", 40).At(990, 38, 292, 66);
        Head("Toasts", 990, 128);
        // The toasts are 62 high and 74 apart, which leaves 12 between them, and the second ends
        // at 286 of the panel's 308.
        Kit.Toast(panel, "trophy", "Mission complete", "Daub 100 numbers: +250 coins").At(990, 150, 292, 62);
        Kit.Toast(panel, "friends", "Hanna is online", "Invite her to your room").At(990, 224, 292, 62);
    }
}
