using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public enum Day { Later, Next, Now, Claimed }

/// <summary>A day of the calendar: a bathing cabin of 146 × 250 units whose door opens when its gift is claimed.</summary>
public static class DayCabin
{
    public static void Draw(SKCanvas c, float x, float foot, float scale, string title, Day state, SKColor wall, SKColor roof,
        Action? inside = null, bool grand = false)
    {
        c.Save();
        c.Translate(x, foot);
        c.Scale(scale);
        var w = grand ? 112f : 73f;
        var eave = -188f;
        var apex = grand ? -272f : -250f;
        c.Shadow(Rect(-w - 4, -14, w * 2 + 8, 18), 8, 4, 12, .55f);

        // Walls of upright planks.
        using var front = Path($"M0 {apex + 14}L{w - 9} {eave}V0H{9 - w}V{eave}Z");
        c.Outline(front, 4, roof.Darker(.45f));
        c.Shape(front, wall.Lighter(.28f), wall, wall.Darker(.12f));
        c.Save();
        c.ClipPath(front, antialias: true);
        for (var i = -12; i <= 12; i++)
        {
            c.Round(Rect(i * 15.5f, -280, 1.6f, 280), 0, roof.A(.28f));
            c.Round(Rect(i * 15.5f + 1.6f, -280, 1.4f, 280), 0, SKColors.White.A(.25f));
        }
        c.Restore();

        Door(c, grand ? 74 : 43, state, roof, inside);

        // Roof with a paper edge; its bulbs burn on the day that can be claimed.
        using (var boards =
            Path($"M0 {apex - 6}L{w + 8} {eave - 2}L{w - 3} {eave + 18}L0 {apex + 24}L{3 - w} {eave + 18}L{-w - 8} {eave - 2}Z"))
        {
            c.Save();
            c.Translate(0, 5);
            using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
            using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.4f), MaskFilter = mask })
                c.DrawPath(boards, p);
            c.Restore();
            c.Shape(boards, roof.Lighter(.24f), roof);
            c.Outline(boards, 2.4f, roof.Darker(.45f));
        }
        using (var edge = Path($"M0 {apex + 1}L{w + 3} {eave}M0 {apex + 1}L{-w - 3} {eave}"))
            c.Outline(edge, 4, grand ? Hue.SunLight : Hue.Paper100);
        if (state == Day.Now)
        {
            var count = grand ? 7 : 5;
            for (var i = -count; i <= count; i++)
            {
                float t = Math.Abs(i) / (count + .4f), bx = Math.Sign(i) * t * (w + 2), by = apex + 12 + t * (eave - apex);
                c.Light(bx, by, 15, Hue.Hex(0xFFAA3C).A(.8f));
                c.Disc(bx, by, 4.2f, SKColors.White, Hue.Hex(0xFFE9A8));
            }
        }

        // The number plate, in the colour of the state.
        var plate = grand ? Rect(-54, eave - 22, 108, 34) : Rect(-45, eave + 2, 90, 31);
        SKColor[] tone = state switch
        {
            Day.Claimed => [Hue.Hex(0xC9F5B4), Hue.Hex(0x8FD97F)],
            Day.Now => [Hue.SunLight, Hue.Sun],
            Day.Next => [Hue.Hex(0xD3EEFA), Hue.Hex(0x9AD2EE)],
            _ => [Hue.Paper0, Hue.Paper200]
        };
        c.Shadow(plate, 10, 2, 5, .45f);
        c.Round(plate, 10, state == Day.Now ? [Hue.Paper0, Hue.Paper0] : [Hue.Sea700, Hue.Sea900]);
        c.Round(plate.Inset(2), 8, tone);
        c.Label(title, plate.Inset(7, 0), Fonts.Heading.At(grand ? 20 : 18),
            state switch { Day.Claimed => Hue.Hex(0x14521C), Day.Now => ButtonHue.Orange.Text, _ => Hue.Ink });
        c.Round(Rect(-w - 2, -7, w * 2 + 4, 11), 3, Hue.Paper100, Hue.Paper500);
        c.Restore();
    }

    /// <summary>The light that falls out of the open door; drawn before the neighbours.</summary>
    public static void Shine(SKCanvas c, float x, float foot, float scale)
        => Stage.Beams(c, x, foot - 110 * scale, 250 * scale, 18, Hue.Hex(0xFFF4C4).A(.75f));

    static void Door(SKCanvas c, float half, Day state, SKColor roof, Action? inside)
    {
        var r = new SKRect(-half, -146, half, -6);
        c.Round(r.Inset(-5), 10, Hue.Paper0, Hue.Paper300);
        c.Save();
        c.ClipRound(r, 6);
        if (state == Day.Now)
        {
            c.Round(r, 0, Hue.Hex(0xFFFBE0), Hue.Hex(0xFFD55E));
            Stage.Rays(c, 0, -78, 150, 14, SKColors.White.A(.55f));
        }
        else if (state == Day.Claimed)
        {
            c.Round(r, 0, Hue.Hex(0x1B5E63), Hue.Hex(0x0C3443));
            c.Light(0, -80, 70, Hue.Hex(0x9BE8A0).A(.5f));
        }
        else
        {
            c.Round(r, 0, roof.Lighter(.30f), roof.Lighter(.06f));
            for (var x = -half + 14; x < half; x += 14.3f) c.Line(x, r.Top, x, r.Bottom, 1.4f, roof.Darker(.4f).A(.5f), false);
            c.Round(Rect(-half, r.Top + 16, half * 2, 7), 0, roof.Darker(.1f).A(.45f));
            c.Round(Rect(-half, r.Bottom - 24, half * 2, 7), 0, roof.Darker(.1f).A(.45f));
            c.Round(new SKRect(-half, r.Top, half, r.Top + 12), 0, Hue.Sea950.A(.30f), Hue.Sea950.A(0));
        }
        inside?.Invoke();
        c.Restore();
        c.Rim(r, 6, 2, Hue.Sea950.A(.4f), Hue.Sea950.A(.15f));
        if (state is Day.Later or Day.Next)
        {
            c.Disc(half - 10, -70, 5, Hue.Sea900.A(.6f));
            c.Disc(half - 10, -71, 4, Hue.SunLight, Hue.Brass);
        }
    }
}
