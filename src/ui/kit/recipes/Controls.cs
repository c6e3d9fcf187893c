using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public static class Controls
{
    public static float BadgeWidth(string text) => Math.Max(22, MathF.Ceiling(Fonts.Small.Measure(text)) + 12);

    /// <summary>A count on the corner of a button.</summary>
    public static void Badge(SKCanvas c, float x, float y, string text, SKColor? color = null)
    {
        var w = BadgeWidth(text);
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
        var w = Math.Max(inner.Height, inner.Width * Math.Clamp(value, 0, 1));
        if (value > 0)
        {
            var bar = Rect(inner.Left, inner.Top, w, inner.Height);
            c.Round(bar, inner.Height / 2, tone.Lighter(.25f), tone, tone.Darker(.14f));
            c.Round(Rect(bar.Left + radius * .6f, bar.Top + 1.5f, Math.Max(0, w - radius * 1.2f), Math.Max(1.5f, inner.Height * .22f)), 2,
                SKColors.White.A(.5f));
        }
        if (text == null) return;
        var style = new TextStyle(Faces.Black, size);
        using var filled = new SKRoundRect(Rect(inner.Left, inner.Top, value > 0 ? w : 0, inner.Height), inner.Height / 2,
            inner.Height / 2);
        c.Save();
        c.ClipRoundRect(filled, SKClipOperation.Difference, true);
        // The rim goes on where the bar ends within a digit.
        c.Label(text, r.Inset(8, 0), style, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2.5f));
        c.Restore();
        c.Save();
        c.ClipRoundRect(filled, SKClipOperation.Intersect, true);
        c.Label(text, r.Inset(8, 0), style, new Ink(Hue.Cream, Edge: Hue.Hex(0x2E1A05), EdgeWidth: 2.5f));
        c.Restore();
    }

    /// <summary>A switch of 62 × 32; its knob goes from 0 (off) to 1 (on).</summary>
    public static void Toggle(SKCanvas c, SKRect r, float on, bool enabled = true, bool hover = false)
    {
        SKColor[] off =
            [Hue.Hex(0x7B909A), Hue.Hex(0x9DB0B8), Hue.Hex(0xB7C6CC)], lit = [Hue.Leaf.Darker(.2f), Hue.Leaf, Hue.Hex(0x2BB257)];
        var radius = r.Height / 2;
        if (hover) c.Glow(r, radius, 1, 8, Hue.SunLight.A(.9f));
        c.Round(r, radius, off[0].Mix(lit[0], on));
        c.Round(r.Inset(2), radius - 2, off[1].Mix(lit[1], on), off[2].Mix(lit[2], on));
        float x = r.Left + radius + (r.Width - r.Height) * on, y = r.MidY, k = radius - 2;
        c.Shadow(Rect(x - k + 1, y - k + 1, k * 2 - 2, k * 2 - 2), k, 2, 4, .4f);
        c.Disc(x, y, k, Hue.Paper0, Hue.Paper200);
        c.Arc(Rect(x - k + 1, y - k + 1, k * 2 - 2, k * 2 - 2), 0, 360, 1.5f, Hue.Paper500.A(.6f));
        if (on > .5f) c.Icon("check", x, y, 17, on * 2 - 1);
        if (!enabled) c.Round(r.Inset(-2), radius + 2, Hue.Paper100.A(.5f));
    }

    /// <summary>The handle of a slider, 30 wide.</summary>
    public static void Knob(SKCanvas c, SKRect r, bool hover = false, bool enabled = true)
    {
        var k = r.Width / 2;
        if (hover) c.Glow(r, k, 1, 9, Hue.SunLight);
        c.Shadow(r.Inset(1), k, 3, 5, .45f);
        c.Disc(r.MidX, r.MidY, k, enabled ? [Hue.CoralLight, Hue.Coral] : [ButtonHue.Off.Top, ButtonHue.Off.Bottom]);
        c.Disc(r.MidX, r.MidY, k * .47f, Hue.Paper0, Hue.Paper200);
    }

    /// <summary>The ground of a one-line input on paper.</summary>
    public static void Field(SKCanvas c, SKRect r, FieldState state = FieldState.Normal, bool typing = false)
    {
        typing |= state == FieldState.Focus;
        var edge = state == FieldState.Error ? Hue.Danger : typing ? Hue.Hex(0x1B8DA5) : Hue.Hex(0xA98A5E);
        if (typing) c.Glow(r, 12, 1, 8, Hue.Sea400.A(.9f));
        c.Round(r, 12, state == FieldState.Disabled ? Hue.Hex(0xE6E3D8) : SKColors.White);
        // So much wider that the keyboard's place can be told without the colour.
        c.Rim(r, 12, typing ? 4 : state == FieldState.Error ? 2.5f : 2, edge);
    }

    /// <summary>The ground of a drop-down with its arrow.</summary>
    public static void DropDown(SKCanvas c, SKRect r, bool open = false, bool hover = false, bool enabled = true)
    {
        if (hover) c.Glow(r, 12, 1, 8, Hue.Sea400.A(.6f));
        c.Shadow(r, 12, 2, 5, .25f);
        c.Round(r, 12, enabled ? [SKColors.White, Hue.Paper100] : [Hue.Hex(0xE6E3D8)]);
        c.Rim(r, 12, 2, open ? Hue.Hex(0x1B8DA5) : Hue.Hex(0xA98A5E));
        using var arrow = Path(open ? $"M{r.Right - 29} {r.MidY + 3}l8 -8 8 8" : $"M{r.Right - 29} {r.MidY - 4}l8 8 8 -8");
        c.Outline(arrow, 4, enabled ? Hue.Sea700 : Hue.InkSoft);
    }

    /// <summary>The list that opens below a drop-down.</summary>
    public static void Choices(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 12, 6, 14, .45f);
        c.Round(r, 12, SKColors.White, Hue.Paper100);
        c.Rim(r, 12, 2, Hue.Hex(0x1B8DA5));
    }

    /// <summary>Where one of some tabs stands on the upper edge of its sheet, which begins 40 below the top.</summary>
    public static SKRect Tab(SKRect r, int i, int count, bool on)
    {
        const float gap = 6;
        var w = (r.Width - gap * (count - 1)) / count;
        return Rect(r.Left + i * (w + gap), r.Top + (on ? 0 : 4), w, on ? 40 : 36);
    }

    /// <summary>A sheet with tabs on its upper edge; the chosen tab and the sheet are one shape.</summary>
    public static void Tabs(SKCanvas c, SKRect r, int count, int chosen)
    {
        const float radius = 12;
        var sheet = new SKRect(r.Left, r.Top + 40, r.Right, r.Bottom);
        SKRect At(int i)
        {
            var t = Tab(r, i, count, i == chosen);
            t.Bottom = sheet.Top + 16;
            return t;
        }
        for (var i = 0; i < count; i++)
        {
            if (i == chosen) continue;
            c.Round(At(i), radius, Hue.Sea600, Hue.Sea700);
            c.Rim(At(i), radius, 1.5f, SKColors.White.A(.35f), SKColors.White.A(0));
        }
        using var corners = new SKRoundRect();
        corners.SetRectRadii(sheet, [default, default, new(radius, radius), new(radius, radius)]);
        using var body = Trace(p => p.AddRoundRect(corners));
        using var tab = Trace(p =>
        {
            var t = At(chosen);
            p.AddRoundRect(t, radius, radius);
            p.AddRect(new SKRect(t.Left, sheet.Top - 8, t.Right, sheet.Top + 16));
        });
        using var whole = chosen < 0 ? new SKPath(body) : body.Op(tab, SKPathOp.Union);
        c.Shape(whole, Hue.Paper0);
        c.Outline(whole, 1.5f, Hue.Paper300);
    }

    /// <summary>Tabs in a dark pill; the chosen one is sunny.</summary>
    public static void PillTabs(SKCanvas c, SKRect r, int count, int chosen)
    {
        Panel.Sea(c, r, r.Height / 2, .95f);
        if (chosen < 0) return;
        var t = PillTab(r, chosen, count);
        c.Round(t, t.Height / 2, Hue.SunLight, Hue.Hex(0xFFA832));
        c.Rim(t, t.Height / 2, 1.5f, SKColors.White.A(.7f), SKColors.White.A(0));
    }

    public static SKRect PillTab(SKRect r, int i, int count)
    {
        var w = (r.Width - 8) / count;
        return Rect(r.Left + 4 + i * w, r.Top + 4, w, r.Height - 8);
    }

    /// <summary>A paper note with a tip at <paramref name="tipX"/>, on its lower edge or, pointing up, on the upper one.</summary>
    public static void Tooltip(SKCanvas c, SKRect r, float tipX, bool up = false)
    {
        c.Save();
        if (up) c.Scale(1, -1, 0, r.MidY);
        c.Shadow(r, 12, up ? -4 : 4, 10, .4f);
        using (var tip = Path($"M{tipX - 10} {r.Bottom - 2}h20l-10 12Z"))
        {
            c.Outline(tip, 4, Hue.Sea700);
            c.Shape(tip, Hue.Paper100);
        }
        c.Round(r, 12, Hue.Sea700);
        c.Round(r.Inset(2), 10, Hue.Paper0, Hue.Paper100);
        using (var tip = Path($"M{tipX - 8} {r.Bottom - 3}h16l-8 10Z")) c.Shape(tip, Hue.Paper100);
        c.Restore();
    }

    /// <summary>What the host says: a paper bubble whose tail, at a height of <paramref name="mouth"/>, points left.</summary>
    public static void Speech(SKCanvas c, SKRect r, float mouth)
    {
        var y = r.Top + mouth;
        using var tail =
            Path($"M{r.Left + 3} {y - 12}Q{r.Left - 5} {y - 1} {r.Left - 19} {y + 5}Q{r.Left - 4} {y + 11} {r.Left + 3} {y + 9}Z");
        using var box = RoundPath(r, 16);
        using var bubble = box.Op(tail, SKPathOp.Union) ?? new SKPath(box);
        c.Shadow(r, 16, 4, 10, .3f);
        c.Shape(bubble, Hue.Paper0, Hue.Paper100);
        c.Outline(bubble, 2, Hue.Paper300);
    }

    public static void Toast(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 16, 6, 14, .45f);
        c.Round(r, 16, Hue.Sea700, Hue.Sea900);
        c.Rim(r, 16, 2, Hue.SunLight, Hue.Sun.Darker(.2f));
    }
}
