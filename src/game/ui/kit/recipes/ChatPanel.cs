using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>What a boxed line of the chat is about; each kind has its colour.</summary>
public enum Notice { Welcome, Game, Staff, Joined, Left, Changed, Reward }

/// <summary>A line of the chat. Smiles stand in the text as :name:. A line without a name continues the one above.</summary>
public record Said(string Name, string Text, Rank Rank = Rank.Plain, bool Own = false, Notice? Box = null, bool Picked = false);

/// <summary>The chat of the side panel, 360 units wide: tabs, lines, boxes, private conversations and input.</summary>
public static class ChatPanel
{
    static readonly TextStyle Line = Fonts.Body.At(16);

    /// <summary>The six tabs of the side panel over its sheet; returns the sheet.</summary>
    public static SKRect Frame(SKCanvas c, SKRect r, int chosen, bool[] marks)
    {
        var body = new SKRect(r.Left, r.Top + 50, r.Right, r.Bottom);
        float gap = 5, w = (r.Width - gap * 5) / 6;
        c.Save(); c.ClipRect(new SKRect(body.Left - 12, body.Top, body.Right + 12, body.Bottom + 20));
        Panel.Sea(c, new SKRect(body.Left, body.Top - 20, body.Right, body.Bottom), 16, .97f);
        c.Restore();
        for (var i = 0; i < 6; i++)
        {
            var on = i == chosen;
            var t = Rect(r.Left + i * (w + gap), r.Top + (on ? 0 : 4), w, on ? 60 : 46);
            c.Save(); c.ClipRect(new SKRect(t.Left - 2, t.Top - 2, t.Right + 2, body.Top + (on ? 2 : -3)));
            c.Round(t, 13, on ? [Hue.SunLight, Hue.Hex(0xFFAE34)] : [Hue.Sea700.A(.95f), Hue.Sea800.A(.95f)]);
            c.Rim(t, 13, 1.5f, SKColors.White.A(on ? .7f : .28f), SKColors.White.A(0));
            c.Restore();
            c.Icon(SidePanel.Tabs[i], t.MidX, r.Top + 26, on ? 36 : 31);
            if (marks[i]) { c.Disc(t.Right - 9, t.Top + 9, 7, Hue.Paper0); c.Disc(t.Right - 9, t.Top + 9, 5, Hue.Danger); }
        }
        c.Round(new SKRect(body.Left, body.Top - 1, body.Right, body.Top + 4), 2, Hue.Hex(0xFFAE34));
        return body;
    }

    /// <summary>Lines from the top of a box; returns where the next one would stand.</summary>
    public static float Lines(SKCanvas c, SKRect r, Said[] lines)
    {
        var y = r.Top;
        foreach (var line in lines)
        {
            if (line.Box is { } kind) { y = Boxed(c, r, y, line, kind); continue; }
            var named = line.Name != "";
            float left = r.Left + 58, max = r.Width - 74, inner = max - 24;
            var (width, rows) = Flow(c, line.Text, 0, 0, inner, false);
            float height = (named ? 32 : 13) + rows * 20, bubble = Math.Max(named ? Text.Measure(line.Name, Fonts.Label.At(14)) + 28 : 0, width + 26);
            if (!named) y -= 4;
            var b = line.Own ? Rect(r.Right - 12 - bubble, y, bubble, height) : Rect(left, y, bubble, height);
            if (!line.Own && named) Avatar.Draw(c, r.Left + 32, y + 21, 40, line.Name, line.Rank, false);
            c.Round(b, 13, line.Own ? [Hue.Hex(0x17705A), Hue.Hex(0x125C4A)] : [Hue.Sea700, Hue.Sea700.Darker(.12f)]);
            if (line.Picked) c.Rim(b, 13, 2.5f, Hue.SunLight, Hue.Sun);
            if (named) c.Write(line.Name, b.Left + 13, b.Top + 19, Fonts.Label.At(14), line.Own || line.Rank != Rank.Plain ? Hue.SunLight : Hue.Sea200);
            Flow(c, line.Text, b.Left + 13, b.Top + (named ? 39 : 20), inner, true);
            y += height + 9;
        }
        return y;
    }

    static float Boxed(SKCanvas c, SKRect r, float y, Said line, Notice kind)
    {
        (SKColor Top, SKColor Bottom, SKColor Edge, string Icon) look = kind switch
        {
            Notice.Welcome => (Hue.Hex(0x1C8A4C), Hue.Hex(0x126337), Hue.Hex(0x7BDB8B), "smile"),
            Notice.Game => (Hue.Hex(0xFFD968), Hue.Hex(0xFFB12E), Hue.Paper0, "ball"),
            Notice.Staff => (Hue.Hex(0x174F8F), Hue.Hex(0x0C2F5E), Hue.Hex(0x6DBFEF), "info"),
            Notice.Joined => (Hue.Hex(0xC9F2C2), Hue.Hex(0x9BDF97), SKColors.White, "clan"),
            Notice.Left => (Hue.Hex(0xFFCFC2), Hue.Hex(0xFFA796), SKColors.White, "leave"),
            Notice.Changed => (Hue.Hex(0xCDEBFA), Hue.Hex(0x9CD3F0), SKColors.White, "clan"),
            _ => (Hue.Sea700, Hue.Sea950, Hue.Sun, "chest"),
        };
        var dark = kind is Notice.Welcome or Notice.Staff or Notice.Reward;
        var inner = r.Width - 24 - 64;
        var rows = Flow(c, line.Text, 0, 0, inner, false).Rows;
        var b = Rect(r.Left + 12, y, r.Width - 24, 24 + rows * 20);
        c.Shadow(b, 12, 2, 5, .35f);
        c.Round(b, 12, look.Top, look.Bottom);
        c.Rim(b, 12, 1.6f, look.Edge.A(.9f), look.Edge.A(.35f));
        c.Icon(look.Icon, b.Left + 27, b.MidY, 33, shadow: true);
        Flow(c, line.Text, b.Left + 52, b.Top + 27, inner, true, dark ? Hue.Cream : Hue.Sea900, Fonts.Strong.At(16));
        return b.Bottom + 10;
    }

    /// <summary>Wraps words and smiles; returns the widest row and the number of rows.</summary>
    static (float Width, int Rows) Flow(SKCanvas c, string text, float x, float y, float max, bool draw, SKColor? color = null, TextStyle? style = null)
    {
        var st = style ?? Line;
        float space = Text.Measure(" ", st), at = 0, wide = 0;
        var rows = 1;
        var run = "";
        void Flush(float end) { if (draw && run != "") c.Write(run, x + end - Text.Measure(run, st), y + (rows - 1) * 20, st, color ?? Hue.Cream); run = ""; }
        foreach (var word in text.Split(' '))
        {
            var smile = word.Length > 2 && word[0] == ':' && word[^1] == ':';
            var w = smile ? 25 : Text.Measure(word, st);
            if (at > 0 && at + space + w > max) { Flush(at); rows++; at = 0; }
            if (smile)
            {
                Flush(at);
                if (at > 0) at += space;
                if (draw) c.Icon("smiles/" + word[1..^1], x + at + 12, y + (rows - 1) * 20 - 6, 25);
                at += w;
            }
            else
            {
                if (run == "" && at > 0) at += space;
                else if (run != "") { run += " "; at += space; }
                run += word; at += w;
            }
            wide = Math.Max(wide, at);
        }
        Flush(at);
        return (wide, rows);
    }

    /// <summary>The input with smile and send buttons; without text the send button rests.</summary>
    public static void Input(SKCanvas c, SKRect r, string text, bool typed = false, bool smiles = false)
    {
        var input = new SKRect(r.Left + 10, r.Bottom - 56, r.Right - 62, r.Bottom - 10);
        Controls.Field(c, input, text, typed ? Controls.FieldState.Focus : Controls.FieldState.Empty, placeholder: !typed);
        if (smiles) { c.Disc(input.Right - 24, input.MidY, 19, Hue.SunLight); c.Arc(Rect(input.Right - 43, input.MidY - 19, 38, 38), 0, 360, 2, Hue.Brass); }
        c.Icon("smile", input.Right - 24, input.MidY, 31);
        ButtonFace.Icon(c, r.Right - 33, input.MidY, 46, "send", ButtonHue.Green, typed ? ButtonState.Normal : ButtonState.Disabled);
    }

    /// <summary>The strip of private conversations; unread lines are counted on the pictures.</summary>
    public static void Strip(SKCanvas c, SKRect r, (string Name, Rank Rank, int Unread)[] chats, int chosen)
    {
        c.Round(r, 14, Hue.Sea950.A(.55f)); c.Rim(r, 14, 1.5f, Hue.Sea950, Hue.Sea400.A(.3f));
        for (var i = 0; i < chats.Length; i++)
        {
            var x = r.Left + 34 + i * 58;
            if (i == chosen) { c.Glow(Rect(x - 23, r.MidY - 23, 46, 46), 13, 2, 9, Hue.SunLight); c.Round(Rect(x - 26, r.MidY - 26, 52, 52), 15, Hue.SunLight, Hue.Sun); }
            Avatar.Draw(c, x, r.MidY + (chats[i].Rank == Rank.Super ? 2 : 0), 44, chats[i].Name, chats[i].Rank, false);
            if (chats[i].Unread > 0) Controls.Badge(c, x + 19, r.MidY - 17, chats[i].Unread.ToString());
        }
    }

    /// <summary>A private conversation below the strip: whose it is, with profile and close; returns the area of its lines.</summary>
    public static SKRect Talk(SKCanvas c, SKRect r, string name, Rank rank, float arrow)
    {
        using (var tip = Path($"M{arrow - 11} {r.Top + 2}L{arrow} {r.Top - 10}L{arrow + 11} {r.Top + 2}Z")) c.Shape(tip, Hue.SunLight);
        c.Round(r, 14, Hue.Sea950.A(.45f)); c.Rim(r, 14, 2, Hue.SunLight, Hue.Sun.A(.25f));
        var head = new SKRect(r.Left + 2, r.Top + 2, r.Right - 2, r.Top + 43);
        c.Save(); c.ClipRound(r.Inset(2), 12); c.Round(head, 0, Hue.Sea600, Hue.Sea700); c.Restore();
        if (rank == Rank.Vip) c.Icon("vip", head.Left + 24, head.MidY, 28);
        c.Label(name, new SKRect(head.Left + 44, head.Top, head.Right - 150, head.Bottom), Fonts.Heading, Hue.Cream, Align.Left);
        ButtonFace.Draw(c, new SKRect(head.Right - 138, head.Top + 3, head.Right - 48, head.Bottom - 2), "Profile", ButtonHue.Blue, size: 15);
        ButtonFace.Icon(c, head.Right - 23, head.MidY + 1, 34, "close", ButtonHue.Red, round: true, iconScale: .56f);
        return new SKRect(r.Left, head.Bottom + 8, r.Right, r.Bottom - 4);
    }

    /// <summary>The other channels: one button each, with a mark for unread lines.</summary>
    public static void Channels(SKCanvas c, SKRect r, (string Icon, string Text, bool Mark)[] channels, int chosen)
    {
        c.Round(r, 14, Hue.Sea950.A(.55f)); c.Rim(r, 14, 1.5f, Hue.Sea950, Hue.Sea400.A(.3f));
        var w = (r.Width - 12) / channels.Length;
        for (var i = 0; i < channels.Length; i++)
        {
            var t = Rect(r.Left + 6 + i * w + 2, r.Top + 6, w - 4, r.Height - 12);
            c.Round(t, 11, i == chosen ? [Hue.SunLight, Hue.Hex(0xFFAE34)] : [Hue.Sea700, Hue.Sea800]);
            c.Rim(t, 11, 1.5f, SKColors.White.A(i == chosen ? .7f : .25f), SKColors.White.A(0));
            var style = Fonts.Strong.At(16);
            float text = Text.Measure(channels[i].Text, style), left = t.MidX - (text + 36) / 2;
            c.Icon(channels[i].Icon, left + 14, t.MidY, 30);
            c.Label(channels[i].Text, new SKRect(left + 36, t.Top, left + 38 + text, t.Bottom), style, i == chosen ? ButtonHue.Orange.Text : Hue.Cream, Align.Left);
            if (channels[i].Mark) { c.Disc(t.Right - 6, t.Top + 6, 7, Hue.Paper0); c.Disc(t.Right - 6, t.Top + 6, 5, Hue.Danger); }
        }
    }

    /// <summary>A short notice over the input: a copied text, or the way back to the newest line.</summary>
    public static void Note(SKCanvas c, float x, float y, string text, string icon, ButtonHue? button = null)
    {
        var width = Text.Measure(text, Fonts.Strong.At(16)) + 62;
        var r = Rect(x - width / 2, y - 19, width, 38);
        if (button != null) { var face = ButtonFace.Body(c, new SKRect(r.Left, r.Top, r.Right, r.Bottom + 3), button, radius: 19); r = face; }
        else { c.Shadow(r, 19, 4, 9, .5f); c.Round(r, 19, Hue.Paper0, Hue.Paper200); c.Rim(r, 19, 1.5f, SKColors.White, Hue.Paper300); }
        c.Save(); c.Translate(r.Left + 24, r.MidY); if (icon == "next") c.RotateDegrees(90); c.Icon(icon, 0, 0, 25); c.Restore();
        c.Label(text, new SKRect(r.Left + 42, r.Top, r.Right - 12, r.Bottom), Fonts.Strong.At(16), button?.Text ?? Hue.Ink, Align.Left);
    }

    /// <summary>The actions on another player; the arrow points at the tapped name.</summary>
    public static void Menu(SKCanvas c, SKRect r, (string Icon, string Text)[] rows, float arrow)
    {
        using (var tip = Path($"M{r.Left + 4} {arrow - 15}L{r.Left - 15} {arrow}L{r.Left + 4} {arrow + 15}Z"))
        {
            c.Shadow(r, 18, 8, 18, .55f);
            c.Outline(tip, 6, Hue.Sea700); c.Round(r, 18, Hue.Sea600, Hue.Sea800); c.Round(r.Inset(3), 15, Hue.Paper0, Hue.Paper200); c.Shape(tip, Hue.Paper100);
        }
        var h = (r.Height - 16) / rows.Length;
        for (var i = 0; i < rows.Length; i++)
        {
            var row = Rect(r.Left + 10, r.Top + 8 + i * h, r.Width - 20, h);
            if (i > 0) c.Line(row.Left + 4, row.Top, row.Right - 4, row.Top, 1.5f, Hue.Paper300);
            c.Icon(rows[i].Icon, row.Left + 25, row.MidY, 34);
            c.Label(rows[i].Text, new SKRect(row.Left + 54, row.Top, row.Right - 4, row.Bottom), Fonts.Strong, Hue.Ink, Align.Left);
        }
    }
}
