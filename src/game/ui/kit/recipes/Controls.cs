/*
 * Paints the small controls of the interface: badges, bars, switches, inputs, tabs and messages.
 * Each method draws one control at once from its arguments and keeps no state, so the caller holds
 * values such as on, open or chosen and draws again when they change. Shapes are laid from back to
 * front, and several effects depend on a later shape covering part of an earlier one. Tabs also
 * returns the area left for its content and uses Badge for its counts.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public static class Controls
{
    /// <summary>A count on the corner of a button. Hidden at zero.</summary>
    public static void Badge(SKCanvas c, float x, float y, string text, SKColor? color = null)
    {
        // The width never falls below the height of 22, so a single digit sits in a circle; a text
        // 30 wide gives a pill of 42. The text is drawn as given: leaving out a zero is up to the
        // caller, as Tabs does.
        var w = Math.Max(22, Text.Measure(text, Fonts.Small) + 12);
        var r = Rect(x - w / 2, y - 11, w, 22);
        c.Shadow(r, 11, 2, 4, .5f);
        c.Round(r, 11, Hue.Paper0);
        c.Round(r.Inset(2), 9, color ?? Hue.Danger);
        c.Label(text, r.Inset(3, 0), Fonts.Small, SKColors.White);
    }

    /// <summary>A bar from 0 to 1 on a dark well. Its text is cream on the well and dark on the bar.</summary>
    public static void Progress(SKCanvas c, SKRect r, float value, SKColor? color = null, string? text = null, float size = 13)
    {
        var tone = color ?? Hue.Sun;
        var radius = r.Height / 2;
        Panel.Well(c, r, radius);
        var inner = r.Inset(2.5f);
        // A bar narrower than its height could not keep its round ends, so small values are
        // widened. In a well 200 × 25 the inner size is 195 × 20: a value of .5 gives 97.5, but
        // .05 gives 20 instead of 9.75. Values above 1 fill the bar.
        var w = Math.Max(inner.Height, inner.Width * Math.Clamp(value, 0, 1));
        if (value > 0)
        {
            var bar = Rect(inner.Left, inner.Top, w, inner.Height);
            c.Round(bar, inner.Height / 2, tone.Lighter(.25f), tone, tone.Darker(.14f));
            c.Round(Rect(bar.Left + radius * .6f, bar.Top + 1.5f, Math.Max(0, w - radius * 1.2f), Math.Max(1.5f, inner.Height * .22f)), 2, SKColors.White.A(.5f));
        }
        if (text == null) return;
        var style = new TextStyle(Face.Black, size);
        // The same text is drawn twice in the same place, once outside the bar's shape and once
        // inside it, so a letter on the boundary changes colour exactly there. At zero the shape
        // is empty and the whole text is cream.
        using var filled = new SKRoundRect(Rect(inner.Left, inner.Top, value > 0 ? w : 0, inner.Height), inner.Height / 2, inner.Height / 2);
        c.Save(); c.ClipRoundRect(filled, SKClipOperation.Difference, true); c.Label(text, r.Inset(8, 0), style, Hue.Cream); c.Restore();
        c.Save(); c.ClipRoundRect(filled, SKClipOperation.Intersect, true); c.Label(text, r.Inset(8, 0), style, Hue.Hex(0x2E1A05)); c.Restore();
    }

    /// <summary>Coins and the like: icon half outside, value, optional plus button.</summary>
    public static void Pill(SKCanvas c, SKRect r, string icon, string text, bool plus = false, float size = 18)
    {
        Panel.Well(c, r, r.Height / 2, Hue.Sea950.A(.85f));
        // In a pill 40 high the icon is 44.8 wide with its centre 16.8 from the left, so it sticks
        // out 5.6 there and 2.4 above and below. The text starts at the height plus 2 to clear it.
        c.Icon(icon, r.Left + r.Height * .42f, r.MidY, r.Height * 1.12f, shadow: true);
        c.Label(text, new SKRect(r.Left + r.Height + 2, r.Top, r.Right - (plus ? r.Height + 2 : 12), r.Bottom), new TextStyle(Face.Black, size), Hue.Cream);
        if (plus) ButtonFace.Icon(c, r.Right - r.Height / 2 + 1, r.MidY + .5f, r.Height - 2, "plus", ButtonHue.Green, round: true, iconScale: .62f);
    }

    public static void Toggle(SKCanvas c, float x, float y, bool on, bool enabled = true)
    {
        // x is the left edge but y is the middle. The knob's centre stays 16 from the end it rests
        // at, so it moves from x + 16 to x + 46.
        var r = Rect(x, y - 16, 62, 32);
        c.Round(r, 16, on ? Hue.Leaf.Darker(.2f) : Hue.Hex(0x7B909A));
        c.Round(r.Inset(2), 14, on ? Hue.Leaf : Hue.Hex(0x9DB0B8), on ? Hue.Hex(0x2BB257) : Hue.Hex(0xB7C6CC));
        float k = on ? r.Right - 16 : r.Left + 16;
        c.Shadow(Rect(k - 13, y - 13, 26, 26), 13, 2, 4, .4f);
        c.Disc(k, y, 14, Hue.Paper0, Hue.Paper200);
        c.Arc(Rect(k - 13, y - 13, 26, 26), 0, 360, 1.5f, Hue.Paper500.A(.6f));
        if (on) c.Icon("check", k, y, 17); 
        // A half-transparent veil, 2 units larger on all sides, so the position still shows
        // through.
        if (!enabled) c.Round(r.Inset(-2), 18, Hue.Paper100.A(.5f));
    }

    public static void Slider(SKCanvas c, SKRect r, float value)
    {
        // value is used as it comes and must lie between 0 and 1. On a track 200 wide, .25 puts
        // the knob's centre 50 from the left; at either end the knob reaches 15 past the track, so
        // leave room for it.
        var track = Rect(r.Left, r.MidY - 6, r.Width, 12);
        Panel.Well(c, track, 6, Hue.Sea700);
        c.Round(Rect(track.Left + 2, track.Top + 2, track.Width * value, 8), 4, Hue.SunLight, Hue.Sun);
        var x = track.Left + track.Width * value;
        c.Shadow(Rect(x - 14, r.MidY - 14, 28, 28), 14, 3, 5, .45f);
        c.Disc(x, r.MidY, 15, Hue.CoralLight, Hue.Coral);
        c.Disc(x, r.MidY, 7, Hue.Paper0, Hue.Paper200);
    }

    /// <summary>
    /// Only one state holds at a time. Empty is the plain look and says nothing about the text,
    /// which is drawn in all four.
    /// </summary>
    public enum FieldState { Empty, Focus, Error, Disabled }

    /// <summary>A one-line input on paper.</summary>
    public static void Field(SKCanvas c, SKRect r, string text, FieldState state = FieldState.Empty, string? icon = null, bool placeholder = false)
    {
        var edge = state switch { FieldState.Focus => Hue.Hex(0x1B8DA5), FieldState.Error => Hue.Danger, _ => Hue.Hex(0xA98A5E) };
        if (state == FieldState.Focus) c.Glow(r, 12, 1, 8, Hue.Sea400.A(.9f));
        c.Round(r, 12, state == FieldState.Disabled ? Hue.Hex(0xE6E3D8) : SKColors.White);
        c.Rim(r, 12, state is FieldState.Focus or FieldState.Error ? 2.5f : 2, edge);
        var left = r.Left + 14;
        // The icon takes 32 units, so the text and the caret behind it move right by the same
        // amount.
        if (icon != null) { c.Icon(icon, left + 11, r.MidY, 26); left += 32; }
        var w = c.Label(text, new SKRect(left, r.Top, r.Right - 12, r.Bottom), Fonts.Body, placeholder || state == FieldState.Disabled ? Hue.Hex(0x5C707B) : Hue.Ink, Align.Left);
        // The caret stands 3 units after the text, using the width that Label returned.
        if (state == FieldState.Focus) c.Line(left + w + 3, r.MidY - 11, left + w + 3, r.MidY + 11, 2, Hue.Ink);
    }

    public static void DropDown(SKCanvas c, SKRect r, string text, bool open = false)
    {
        c.Shadow(r, 12, 2, 5, .25f);
        c.Round(r, 12, SKColors.White, Hue.Paper100);
        c.Rim(r, 12, 2, open ? Hue.Hex(0x1B8DA5) : Hue.Hex(0xA98A5E));
        c.Label(text, new SKRect(r.Left + 14, r.Top, r.Right - 40, r.Bottom), Fonts.Body, Hue.Ink, Align.Left);
        // Both arrows span 16 units and end 13 from the right edge; the text stops at 40 to stay
        // clear of them. Only the box is drawn here, not the list.
        using var arrow = Path(open ? $"M{r.Right - 29} {r.MidY + 3}l8 -8 8 8" : $"M{r.Right - 29} {r.MidY - 4}l8 8 8 -8");
        c.Outline(arrow, 4, Hue.Sea700);
    }

    /// <summary>A sheet with tabs on its upper edge; the chosen tab and the sheet are one shape. Returns the sheet.</summary>
    public static SKRect Tabs(SKCanvas c, SKRect r, string[] names, int chosen, int[]? badges = null)
    {
        const float height = 40, radius = 12, gap = 6;
        // Tabs share the width left after the gaps: 312 units and three names give 100 each,
        // starting at 0, 106 and 212. There must be at least one name, and badges, if given, needs
        // an entry for each.
        var w = (r.Width - gap * (names.Length - 1)) / names.Length;
        var sheet = new SKRect(r.Left, r.Top + height, r.Right, r.Bottom);
        // Tabs reach 16 or more units below the sheet's upper edge. The others are painted first
        // so that the sheet covers their lower ends; they also start 4 lower than the chosen one.
        SKRect Tab(int i) => Rect(r.Left + i * (w + gap), r.Top + (i == chosen ? 0 : 4), w, height + 16);
        for (var i = 0; i < names.Length; i++)
        {
            if (i == chosen) continue;
            c.Round(Tab(i), radius, Hue.Sea600, Hue.Sea700);
            c.Rim(Tab(i), radius, 1.5f, SKColors.White.A(.35f), SKColors.White.A(0));
        }
        using var corners = new SKRoundRect();
        // Radii run clockwise from the upper left: the sheet is square above, where the tabs join,
        // and round below.
        corners.SetRectRadii(sheet, [default, default, new(radius, radius), new(radius, radius)]);
        using var body = Trace(p => p.AddRoundRect(corners));
        using var tab = Trace(p =>
        {
            p.AddRoundRect(Tab(chosen), radius, radius);
            p.AddRect(new SKRect(Tab(chosen).Left, sheet.Top - 8, Tab(chosen).Right, sheet.Top + 16));
        });
        // The union removes the edges inside the overlap, so the outline runs round tab and sheet
        // with no line between them.
        using var whole = body.Op(tab, SKPathOp.Union);
        c.Shape(whole, Hue.Paper0);
        c.Outline(whole, 1.5f, Hue.Paper300);
        for (var i = 0; i < names.Length; i++)
        {
            c.Label(names[i], new SKRect(Tab(i).Left + 8, Tab(i).Top, Tab(i).Right - 8, sheet.Top), Fonts.Strong.At(16), i == chosen ? Hue.Ink : Hue.Cream);
            if (badges != null && badges[i] > 0) Badge(c, Tab(i).Right - 8, Tab(i).Top + 2, badges[i].ToString());
        }
        return sheet;
    }

    public static void Tooltip(SKCanvas c, SKRect r, string text, float tipX)
    {
        c.Shadow(r, 12, 4, 10, .4f);
        // The tip is painted twice. This one, with its dark outline, goes behind the box; the
        // smaller one after the box covers the 2-unit border, so paper and tip run together. tipX
        // is a canvas position, not an offset from r.
        using (var tip = Path($"M{tipX - 10} {r.Bottom - 2}h20l-10 12Z")) { c.Outline(tip, 4, Hue.Sea700); c.Shape(tip, Hue.Paper100); }
        c.Round(r, 12, Hue.Sea700);
        c.Round(r.Inset(2), 10, Hue.Paper0, Hue.Paper100);
        using (var tip = Path($"M{tipX - 8} {r.Bottom - 3}h16l-8 10Z")) c.Shape(tip, Hue.Paper100);
        c.Paragraph(text, r.Inset(14, 14), Fonts.Label, Hue.Ink);
    }

    public static void Toast(SKCanvas c, SKRect r, string icon, string title, string text)
    {
        c.Shadow(r, 16, 6, 14, .45f);
        c.Round(r, 16, Hue.Sea700, Hue.Sea900);
        c.Rim(r, 16, 2, Hue.SunLight, Hue.Sun.Darker(.2f));
        c.Icon(icon, r.Left + 34, r.MidY, 44, shadow: true);
        // Title and text share the height, their boxes overlapping by 3 units around the middle.
        // Both start at 64, clear of the icon, which ends at 56.
        c.Label(title, new SKRect(r.Left + 64, r.Top + 8, r.Right - 14, r.MidY + 2), Fonts.Strong, Hue.SunLight, Align.Left);
        c.Label(text, new SKRect(r.Left + 64, r.MidY - 1, r.Right - 14, r.Bottom - 9), Fonts.Label.At(14), Hue.Cream, Align.Left);
    }
}
