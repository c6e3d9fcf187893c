using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The surfaces of the side panel and the chat. What is written on them stands in nodes of its own.</summary>
public static class Chat
{
    /// <summary>A row of tabs over a dark sheet that begins 50 below the top; the chosen tab is sunny. Returns the sheet.</summary>
    public static SKRect Tabs(SKCanvas c, SKRect r, int count, int chosen)
    {
        var body = new SKRect(r.Left, r.Top + 50, r.Right, r.Bottom);
        c.Save();
        c.ClipRect(new SKRect(body.Left - 20, body.Top, body.Right + 20, body.Bottom + 30));
        Panel.Sea(c, new SKRect(body.Left, body.Top - 20, body.Right, body.Bottom), 16, .97f);
        c.Restore();
        for (var i = 0; i < count; i++)
        {
            var on = i == chosen;
            var t = Tab(r, i, count, on);
            c.Save();
            c.ClipRect(new SKRect(t.Left - 2, t.Top - 2, t.Right + 2, body.Top + (on ? 2 : -3)));
            c.Round(t, 13, on ? [Hue.SunLight, Hue.Hex(0xFFAE34)] : [Hue.Sea700.A(.95f), Hue.Sea800.A(.95f)]);
            c.Rim(t, 13, 1.5f, SKColors.White.A(on ? .7f : .28f), SKColors.White.A(0));
            c.Restore();
        }
        c.Round(new SKRect(body.Left, body.Top - 1, body.Right, body.Top + 4), 2, Hue.Hex(0xFFAE34));
        return body;
    }

    public static SKRect Tab(SKRect r, int i, int count, bool on)
    {
        float gap = 5, w = (r.Width - gap * (count - 1)) / count;
        return Rect(r.Left + i * (w + gap), r.Top + (on ? 0 : 4), w, on ? 60 : 46);
    }

    public static void Bubble(SKCanvas c, SKRect r, bool own, bool picked = false)
    {
        c.Round(r, 13, own ? [Hue.Hex(0x17705A), Hue.Hex(0x125C4A)] : [Hue.Sea700, Hue.Sea700.Darker(.12f)]);
        if (picked) c.Rim(r, 13, 2.5f, Hue.SunLight, Hue.Sun);
    }

    /// <summary>The ground of a smile that would be chosen.</summary>
    public static void Choice(SKCanvas c, SKRect r)
    {
        c.Glow(r, 12, 0, 9, Hue.Sun);
        c.Round(r, 12, Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55));
    }

    /// <summary>The ground of a round button whose things are open.</summary>
    public static void Open(SKCanvas c, SKRect r)
    {
        c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.SunLight);
        c.Arc(r, 0, 360, 2, Hue.Brass);
    }

    /// <summary>Shines around the picture of the one with whom the player talks.</summary>
    public static void Chosen(SKCanvas c, SKRect r)
    {
        c.Glow(r.Inset(3), 13, 2, 9, Hue.SunLight);
        c.Round(r, 15, Hue.SunLight, Hue.Sun);
    }

    /// <summary>A button for a channel, on a strip.</summary>
    public static void Channel(SKCanvas c, SKRect r, bool chosen)
    {
        c.Round(r, 11, chosen ? [Hue.SunLight, Hue.Hex(0xFFAE34)] : [Hue.Sea700, Hue.Sea800]);
        c.Rim(r, 11, 1.5f, SKColors.White.A(chosen ? .7f : .25f), SKColors.White.A(0));
    }

    /// <summary>A paper pill for a short note.</summary>
    public static void Note(SKCanvas c, SKRect r)
    {
        c.Shadow(r, r.Height / 2, 4, 9, .5f);
        c.Round(r, r.Height / 2, Hue.Paper0, Hue.Paper200);
        c.Rim(r, r.Height / 2, 1.5f, SKColors.White, Hue.Paper300);
    }

    static readonly (SKColor Top, SKColor Bottom, SKColor Edge, string Icon, SKColor Ink)[] boxes =
    [
        (Hue.Hex(0x1C8A4C), Hue.Hex(0x126337), Hue.Hex(0x7BDB8B), "smile", Hue.Cream),
        (Hue.Hex(0xFFD968), Hue.Hex(0xFFB12E), Hue.Paper0, "ball", Hue.Ink),
        (Hue.Hex(0x174F8F), Hue.Hex(0x0C2F5E), Hue.Hex(0x6DBFEF), "info", Hue.Cream),
        (Hue.Hex(0xC9F2C2), Hue.Hex(0x9BDF97), SKColors.White, "clan", Hue.Ink),
        (Hue.Hex(0xFFCFC2), Hue.Hex(0xFFA796), SKColors.White, "leave", Hue.Ink),
        (Hue.Hex(0xCDEBFA), Hue.Hex(0x9CD3F0), SKColors.White, "clan", Hue.Ink),
        (Hue.Sea700, Hue.Sea950, Hue.Sun, "chest", Hue.Cream), (Hue.Sea950.A(.65f), Hue.Sea950.A(.65f), Hue.Sun, "trophy", Hue.SunLight),
    ];

    public static string Icon(Notice kind) => boxes[(int)kind].Icon;
    public static SKColor Ink(Notice kind) => boxes[(int)kind].Ink;

    public static void Box(SKCanvas c, SKRect r, Notice kind)
    {
        var look = boxes[(int)kind];
        if (kind != Notice.Win) c.Shadow(r, 12, 2, 5, .35f);
        c.Round(r, 12, look.Top, look.Bottom);
        c.Rim(r, 12, 1.6f, look.Edge.A(.9f), look.Edge.A(.35f));
    }

    /// <summary>A sunk strip for small buttons or pictures: private conversations, channels.</summary>
    public static void Strip(SKCanvas c, SKRect r)
    {
        c.Round(r, 14, Hue.Sea950.A(.55f));
        c.Rim(r, 14, 1.5f, Hue.Sea950, Hue.Sea400.A(.3f));
    }

    /// <summary>A conversation below its strip, with a head of 43 and an arrow to the picture that it belongs to.</summary>
    public static void Talk(SKCanvas c, SKRect r, float arrow)
    {
        using (var tip = Path($"M{arrow - 11} {r.Top + 2}L{arrow} {r.Top - 10}L{arrow + 11} {r.Top + 2}Z")) c.Shape(tip, Hue.SunLight);
        c.Round(r, 14, Hue.Sea950.A(.45f));
        c.Rim(r, 14, 2, Hue.SunLight, Hue.Sun.A(.25f));
        c.Save();
        c.ClipRound(r.Inset(2), 12);
        c.Round(new SKRect(r.Left + 2, r.Top + 2, r.Right - 2, r.Top + 43), 0, Hue.Sea600, Hue.Sea700);
        c.Restore();
    }

    /// <summary>A paper menu beside what was pressed; <paramref name="arrow"/> is the height of its tip on the left edge.</summary>
    /// <param name="right">The tip is on the right one.</param>
    public static void Menu(SKCanvas c, SKRect r, float arrow, bool right = false)
    {
        if (right) c.Scale(-1, 1, r.MidX, r.MidY);
        using var tip = Path($"M{r.Left + 4} {arrow - 15}L{r.Left - 15} {arrow}L{r.Left + 4} {arrow + 15}Z");
        c.Shadow(r, 18, 8, 18, .55f);
        c.Outline(tip, 6, Hue.Sea700);
        c.Round(r, 18, Hue.Sea600, Hue.Sea800);
        c.Round(r.Inset(3), 15, Hue.Paper0, Hue.Paper200);
        c.Shape(tip, Hue.Paper100);
        if (right) c.Scale(-1, 1, r.MidX, r.MidY);
    }
}
