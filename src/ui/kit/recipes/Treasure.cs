/*
 * Paints a night harbour in layers that the caller stacks. Harbour lays the frame and all that is
 * far away, from back to front; Room adds one cabin; Sea covers what was drawn before it with
 * waves. Harbour and Sea mix their rectangle with fixed coordinates, so they fit a canvas whose
 * origin is the picture's upper left corner.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The boat full of coins at the night pier, for which rooms wait together; 940 × 658.</summary>
public static class Treasure
{
    public const float Width = 940, Height = 658, Jetty = 350;
    static readonly View view = new(Mood.Night, 368, 816, 470, 800, 192, 118);
    /// <summary>
    /// A wall and a roof belong together by index, so both lists must stay equally long.
    /// </summary>
    static readonly SKColor[] walls =
            [Hue.Hex(0x58C4B0), Hue.Hex(0xFF9B88), Hue.Hex(0xFFD36B), Hue.Hex(0x8CC7F0), Hue.Hex(0xB9A5C9), Hue.Hex(0xF3B5CF)],
        roofs = [Hue.Hex(0x1A6B66), Hue.Hex(0x9E2A35), Hue.Hex(0x9A5A1C), Hue.Hex(0x1E5A94), Hue.Hex(0x5F4B70), Hue.Hex(0x8A2F5C)];

    /// <summary>Everything behind the boat, in its golden frame.</summary>
    public static void Harbour(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 24, 6, 16, .5f);
        c.Round(r, 24, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(4);
        c.Save();
        // Radius 20 is the frame's 24 less its width of 4, which keeps the rim even. The clip also
        // cuts the strings of lights, which start 6 outside.
        c.ClipRound(inner, 20);
        var (mood, x, y, wheel) = (view.Mood, view.WheelX, view.WheelY, view.WheelRadius);
        Scenery.Sky(c, inner, view);
        foreach (var (cx, cy, s) in Scenery.Clouds(inner, view)) Scenery.Cloud(c, cx, cy, s, mood);
        Scenery.Coast(c, inner, view);
        Scenery.WheelStand(c, x, y, wheel, mood);
        Scenery.WheelRim(c, x, y, wheel, mood);
        for (var i = 0; i < Scenery.Gondolas; i++)
        {
            var p = Scenery.Gondola(x, y, wheel, i, 0);
            Scenery.Gondola(c, p.X, p.Y, wheel, i, mood);
        }
        Scenery.Pier(c, inner, view);
        Scenery.Lights(c, inner.Left - 6, 12, r.MidX, 4, 30, 11);
        Scenery.Lights(c, r.MidX, 4, inner.Right + 6, 12, 30, 11);
        Stage.Beams(c, r.MidX, 246, 430, 20, Hue.Hex(0xFFF4C4).A(.34f));
        c.Round(new SKRect(inner.Left, Jetty - 2, inner.Right, Jetty + 12), 0, Hue.Hex(0x9A6A4A), Hue.Hex(0x5B3A2E));
        for (var post = inner.Left + 20; post < inner.Right; post += 52)
            c.Round(Rect(post, Jetty + 12, 10, 60), 0, Hue.Hex(0x5B3A2E), Hue.Hex(0x5B3A2E).A(0));
        c.Restore();
    }

    /// <summary>One room, its foot in the middle of the lower edge; lit as soon as it is ready.</summary>
    public static void Room(SKCanvas c, SKRect r, int number, bool ready)
    {
        // The remainder repeats the colours after six rooms: number 7 takes index 1. Number -1
        // would give a negative index and throw.
        var (wall, roof) = (walls[number % walls.Length], roofs[number % roofs.Length]);
        // Drawn before the cabin, so that the glow lies behind it.
        if (ready) c.Light(r.MidX, r.Bottom - 42, 92, Hue.SunLight.A(.6f));
        Cabin.Draw(c, r.MidX, r.Bottom, .82f, ready ? wall : wall.Mix(Hue.Sea800, .55f), ready ? roof : roof.Mix(Hue.Sea900, .5f), ready);
        if (!ready) return;
        c.Disc(r.MidX + 27, r.Bottom - 82, 13, Hue.Paper0);
        c.Icon("check", r.MidX + 27, r.Bottom - 82, 22);
    }

    /// <summary>The sea before the boat, down to the lower edge of the frame.</summary>
    public static void Sea(SKCanvas c, SKRect r)
    {
        c.Save();
        // The clip starts 60 higher than the sea, so its rounded upper corners stay clear of the
        // waves and only the lower ones show.
        c.ClipRound(new SKRect(r.Left, r.Top - 60, r.Right, r.Bottom), 20);
        for (var row = 0; row < 2; row++)
        {
            // The second row lies 30 lower and in front; its longer step and its start further
            // left keep the crests from lining up.
            float y = r.Top + 12 + row * 30, step = 64 + row * 16, left = -20 - row * 23;
            using var wave = Trace(p =>
            {
                p.MoveTo(left, y);
                for (var x = left; x < r.Right + 60; x += step)
                {
                    // Each pass adds a crest and a hollow, together one step wide. Such a curve
                    // reaches half the height of its control point, so 9 gives 4.5.
                    p.RQuadTo(step * .25f, -9, step * .5f, 0);
                    p.RQuadTo(step * .25f, 9, step * .5f, 0);
                }
                p.LineTo(r.Right + 120, r.Bottom + 4);
                p.LineTo(left, r.Bottom + 4);
                p.Close();
            });
            c.Shape(wave, Hue.Hex(0x2484A0).Darker(row * .2f), Hue.Hex(0x0A3349));
        }
        c.Round(new SKRect(r.Left, r.Top + 140, r.Right, r.Bottom), 0, Hue.Sea950.A(0), Hue.Sea950.A(.65f));
        c.Restore();
    }
}
