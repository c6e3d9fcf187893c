/*
 * Paints the right column of the game screen. Frame draws coins, level, menu and tabs and returns
 * the area beneath them, which has the form that Chat and Players take for their content. Chat
 * stacks entries downwards and asks Lines for the number of text lines first, since a bubble must
 * be painted before its text. Players fills its area from both ends, with the profile and list
 * from the top and the room card at the foot. Nothing is kept between calls.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// An empty Name turns the entry into a trophy note across the column. Own moves the bubble to the
/// right and drops the avatar; Rank colours the name of other players.
/// </summary>
public record Line(string Name, string Text, Rank Rank = Rank.Plain, bool Own = false);

/// <summary>The right column of the game screen: coins and menu, six tabs, and the chosen tab's content.</summary>
public static class SidePanel
{
    /// <summary>
    /// The names serve as icon names too, and their order gives the meaning of chosen and marks in
    /// Frame.
    /// </summary>
    public static readonly string[] Tabs = ["chat", "clan", "players", "ball", "dice", "casino"];

    /// <summary>
    /// The marks need six entries, one for each tab; a chosen index outside 0 to 5 leaves no tab
    /// raised.
    /// </summary>
    public static SKRect Frame(SKCanvas c, SKRect r, int chosen, bool[] marks, string coins)
    {
        Controls.Pill(c, Rect(r.Left + 4, r.Top + 6, 172, 36), "coin", coins, plus: true);
        Header.Level(c, r.Left + 208, r.Top + 24, 24, .62f, 92, false);
        ButtonFace.Icon(c, r.Right - 25, r.Top + 25, 48, "menu", ButtonHue.DarkBlue);
        Controls.Badge(c, r.Right - 6, r.Top + 6, "3");

        var body = new SKRect(r.Left, r.Top + 106, r.Right, r.Bottom);
        // Six tabs and five gaps fill the width exactly: 325 units give tabs of 50.
        float gap = 5, w = (r.Width - gap * 5) / 6;
        // The panel starts 20 units above the body and is clipped at the body's top, which cuts
        // off its rounded upper corners and leaves a straight edge under the tabs. The clip is
        // wider at the sides and foot, so those edges stay whole.
        c.Save(); c.ClipRect(new SKRect(body.Left - 12, body.Top, body.Right + 12, body.Bottom + 20));
        Panel.Sea(c, new SKRect(body.Left, body.Top - 20, body.Right, body.Bottom), 16, .96f);
        c.Restore();
        for (var i = 0; i < 6; i++)
        {
            var on = i == chosen;
            // The chosen tab stands 4 units higher and reaches 10 units past the body's top at
            // 106, while the others end right on it.
            var t = Rect(r.Left + i * (w + gap), r.Top + (on ? 56 : 60), w, on ? 60 : 46);
            // Cuts the tabs' feet: the chosen one runs 2 units into the body and joins it, the
            // others stop 3 units short.
            c.Save(); c.ClipRect(new SKRect(t.Left - 2, t.Top - 2, t.Right + 2, body.Top + (on ? 2 : -3)));
            c.Round(t, 13, on ? [Hue.SunLight, Hue.Hex(0xFFAE34)] : [Hue.Sea700.A(.95f), Hue.Sea800.A(.95f)]);
            c.Rim(t, 13, 1.5f, SKColors.White.A(on ? .7f : .28f), SKColors.White.A(0));
            c.Restore();
            c.Icon(Tabs[i], t.MidX, r.Top + 82, on ? 36 : 31);
            if (marks[i]) { c.Disc(t.Right - 9, t.Top + 9, 7, Hue.Paper0); c.Disc(t.Right - 9, t.Top + 9, 5, Hue.Danger); }
        }
        // Painted after the tabs, so that it covers the cut foot of the chosen one and ties it to
        // the body.
        c.Round(new SKRect(body.Left, body.Top - 1, body.Right, body.Top + 4), 2, Hue.Hex(0xFFAE34));
        return body;
    }

    public static void Chat(SKCanvas c, SKRect r, Line[] lines, string typed)
    {
        // The top of the next entry. Each entry moves it on by its own height and a gap of 10, so
        // a note of 44 adds 54.
        var y = r.Top + 16;
        foreach (var line in lines)
        {
            if (line.Name == "")
            {
                var note = Rect(r.Left + 12, y, r.Width - 24, 44);
                c.Round(note, 12, Hue.Sea950.A(.65f)); c.Rim(note, 12, 1.5f, Hue.Sun.A(.8f), Hue.Sun.A(.35f));
                c.Icon("trophy", note.Left + 26, note.MidY, 34);
                c.Label(line.Text, new SKRect(note.Left + 50, note.Top, note.Right - 12, note.Bottom), Fonts.Strong.At(16), Hue.SunLight, Align.Left);
                y += 54; continue;
            }
            var width = r.Width - 74;
            // Counted at 24 units less than the widest bubble, a little tighter than the 19 units
            // of margin that the paragraph gets below.
            var probe = Lines(line.Text, width - 24);
            // Each line takes 20 units, the font size 16 times the leading 1.25, so two lines make
            // 72. Wrapped text takes the full width; a single line shrinks the bubble to fit, but
            // not below the name. With a limit of 251, a text of 60 and a name of 80 give max(106,
            // 86) = 106.
            float height = 32 + probe * 20, bubble = Math.Max(Text.Measure(line.Name, Fonts.Label) + 26, Math.Min(width, (probe > 1 ? width : Text.Measure(line.Text, Fonts.Body.At(16)) + 26)));
            var b = line.Own ? Rect(r.Right - 12 - bubble, y, bubble, height) : Rect(r.Left + 58, y, bubble, height);
            if (!line.Own) Avatar.Draw(c, r.Left + 32, y + 21, 40, line.Name, line.Rank, false);
            c.Round(b, 13, line.Own ? [Hue.Hex(0x17705A), Hue.Hex(0x125C4A)] : [Hue.Sea700, Hue.Sea700.Darker(.12f)]);
            c.Write(line.Name, b.Left + 13, b.Top + 19, Fonts.Label.At(14), line.Own ? Hue.SunLight : line.Rank == Rank.Plain ? Hue.Sea200 : Hue.SunLight);
            c.Paragraph(line.Text, new SKRect(b.Left + 13, b.Top + 28, b.Right - 6, b.Bottom), Fonts.Body.At(16), Hue.Cream, leading: 1.25f);
            y += height + 10;
        }

        // Tied to the foot of the column and painted last, so it lies over any bubble that reaches
        // down this far.
        var input = new SKRect(r.Left + 10, r.Bottom - 56, r.Right - 62, r.Bottom - 10);
        Controls.Field(c, input, typed, placeholder: true);
        c.Icon("smile", input.Right - 24, input.MidY, 31);
        ButtonFace.Icon(c, r.Right - 33, input.MidY, 46, "send", ButtonHue.Green);
    }

    /// <summary>
    /// Clan may be null; the row then drops the clan line and centres the name.
    /// </summary>
    record Player(string Name, string Coins, Rank Rank, string? Clan);

    /// <summary>Own profile, the players of the room, and the room itself.</summary>
    public static void Players(SKCanvas c, SKRect r)
    {
        var own = Rect(r.Left + 10, r.Top + 14, r.Width - 20, 104);
        c.Round(own, 14, Hue.Paper0, Hue.Paper200);
        c.Rim(own, 14, 1.5f, SKColors.White, Hue.Paper300);
        Avatar.Draw(c, own.Left + 48, own.Top + 46, 72, "Marlene", Rank.Vip);
        c.Disc(own.Left + 81, own.Top + 79, 9, Hue.Paper0); c.Disc(own.Left + 81, own.Top + 79, 6.5f, Hue.Hex(0x2BB257));
        c.Label("Marlene", new SKRect(own.Left + 98, own.Top + 9, own.Right - 96, own.Top + 35), Fonts.Heading, Hue.Ink, Align.Left);
        c.Icon("clan", own.Left + 110, own.Top + 49, 24);
        c.Label("Harbour Lights", new SKRect(own.Left + 127, own.Top + 38, own.Right - 92, own.Top + 60), Fonts.Label, Hue.InkSoft, Align.Left);
        c.Icon("ticket", own.Left + 110, own.Top + 79, 25);
        c.Label("x2", Rect(own.Left + 127, own.Top + 68, 34, 22), Fonts.Strong, Hue.Ink, Align.Left);
        c.Icon("gift", own.Left + 178, own.Top + 78, 26);
        c.Label("24:04", Rect(own.Left + 195, own.Top + 68, 60, 22), Fonts.Strong, Hue.Ink, Align.Left);
        ButtonFace.Draw(c, Rect(own.Right - 84, own.Top + 12, 74, 42), "Profile", ButtonHue.Blue, size: 15);

        Player[] players =
        [
            new("Captain_Bo", "1,204,800", Rank.Super, "Harbour Lights"), new("Vera", "862,400", Rank.Super, "The Tide Pool"), new("Tessa", "96,150", Rank.Vip, "Harbour Lights"),
            new("Lena", "71,300", Rank.Vip, null), new("Wim", "52,040", Rank.Plain, "Old Anchors"), new("Jonas", "18,725", Rank.Plain, null),
        ];
        var y = own.Bottom + 10;
        for (var i = 0; i < players.Length; i++)
        {
            var p = players[i];
            var row = Rect(r.Left + 10, y, r.Width - 20, 63);
            c.Round(row, 12, i % 2 == 0 ? Hue.Sea700.A(.75f) : Hue.Sea700.A(.40f));
            Avatar.Draw(c, row.Left + 34, row.MidY + 1, 44, p.Name, p.Rank, false);
            // Without a clan the name is centred over the whole row; with one it keeps to the
            // upper part and leaves the rest to the clan.
            c.Label(p.Name, new SKRect(row.Left + 66, p.Clan == null ? row.Top : row.Top + 8, row.Left + 196, p.Clan == null ? row.Bottom : row.MidY + 4), Fonts.Strong, Hue.Cream, Align.Left);
            if (p.Clan != null) { c.Icon("clan", row.Left + 75, row.MidY + 14, 19); c.Label(p.Clan, new SKRect(row.Left + 88, row.MidY + 4, row.Left + 200, row.Bottom - 6), Fonts.Small.At(13.5f), Hue.CreamSoft, Align.Left); }
            // The amount is measured first because the coin stands to its left: at a width of 70
            // the coin's middle lies 98 units from the row's right edge.
            var width = Text.Measure(p.Coins, Fonts.Strong);
            c.Label(p.Coins, new SKRect(row.Right - 14 - width - 1, row.Top, row.Right - 13, row.Bottom), Fonts.Strong, Hue.SunLight, Align.Right);
            c.Icon("coin", row.Right - 28 - width, row.MidY, 23);
            y += 68;
        }
        // Measured from the foot, not from the list. The sixth row ends 531 units below the top
        // and this card starts 84 above the foot, so the column needs at least 615 units to keep
        // them apart.
        var room = new SKRect(r.Left + 10, r.Bottom - 84, r.Right - 10, r.Bottom - 10);
        c.Round(room, 12, Hue.Sea950.A(.6f)); c.Rim(room, 12, 1.5f, Hue.Sea400.A(.5f), Hue.Sea400.A(.2f));
        c.Label("Sandbank", Rect(room.Left + 14, room.Top + 7, 130, 28), Fonts.Subtitle.At(20), Hue.Cream, Align.Left);
        c.Icon("players", room.Right - 92, room.Top + 21, 26);
        c.Label("226", Rect(room.Right - 76, room.Top + 9, 34, 24), Fonts.Strong, Hue.Cream, Align.Left);
        c.Icon("star", room.Right - 22, room.Top + 21, 28);
        c.Icon("chest", room.Left + 25, room.Top + 53, 28);
        Controls.Progress(c, Rect(room.Left + 44, room.Top + 42, room.Width - 56, 23), .74f, Hue.Sun, "18,400/25,000", 14);
    }

    /// <summary>
    /// Fills each line with words until the next one would pass the width, then starts a new line
    /// with that word. Empty text counts as one line. The font must stay the one Chat paints with,
    /// or the bubble heights no longer match their text.
    /// </summary>
    static int Lines(string text, float width)
    {
        var lines = 1; var line = "";
        foreach (var word in text.Split(' '))
        {
            var next = line.Length == 0 ? word : line + " " + word;
            if (Text.Measure(next, Fonts.Body.At(16)) > width) { lines++; line = word; } else line = next;
        }
        return lines;
    }
}
