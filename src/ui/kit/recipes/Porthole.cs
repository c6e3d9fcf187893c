/*
 * Paints a ring, a glass and a reward from back to front; the state picks the colours and whether
 * bulbs and beams appear. The reward is painted by the caller's callback, between the glass and
 * its shine, so that the reflection lies over it.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// Next has no case of its own in Draw: it shares the gold ring and bright glass of Claim, but not
/// its beams and bulbs.
/// </summary>
public enum Goal { Idle, Next, Claim, Claimed }

/// <summary>A reward behind glass in a brass ring. Bulbs burn around it when it can be claimed.</summary>
public static class Porthole
{
    /// <param name="rim">Another metal for the ring.</param>
    public static void Draw(SKCanvas c, float x, float y, float r, Goal state, Action<float, float, float> reward, SKColor[]? rim = null)
    {
        if (state == Goal.Claim)
        {
            Stage.Beams(c, x, y, r * 2.5f, 16, Hue.Hex(0xFFF4C4).A(.62f));
        }
        c.Shadow(Rect(x - r, y - r, r * 2, r * 2), r, 5, 10, .45f);
        c.Disc(x, y, r + 2.5f, Hue.Sea900);
        // A rim that is null or empty falls back to the colours of the state. A given one replaces
        // only the ring; the glass still follows the state.
        SKColor[] ring = rim is { Length: > 0 } ? rim : state switch
        {
            Goal.Claimed => [Hue.Hex(0x8BDD8A), Hue.Hex(0x1D8A48)],
            Goal.Idle => [Hue.Hex(0xDCE6E8), Hue.Hex(0x7C97A2)],
            _ => [Hue.Hex(0xFFF0A8), Hue.Hex(0xE08E14)],
        };
        c.Disc(x, y, r, ring);
        c.Arc(Rect(x - r + 2, y - r + 2, r * 2 - 4, r * 2 - 4), 200, 90, 2, SKColors.White.A(.75f));
        var glass = r * .80f;
        c.Disc(x, y, glass + 2, Hue.Sea900);
        using (var p = Radial(x, y - glass * .3f, glass * 1.5f,
            state == Goal.Idle ? [Hue.Hex(0x9CCBD3), Hue.Hex(0x3E7F92)] :
            state == Goal.Claimed ? [Hue.Hex(0xC9F2C2), Hue.Hex(0x4FAE72)] :
            [Hue.Hex(0xFFF7D6), Hue.Hex(0x53BBD0)])) c.DrawCircle(x, y, glass, p);
        for (var i = 0; i < 12; i++)
        {
            // Twelve places 30 degrees apart, turned by about 15 so that none sits exactly at the
            // top or side, midway between the glass at .80 r and the outer edge. All carry a bulb
            // for Claim; otherwise every second one gets a small dark bolt.
            float a = MathF.PI / 6 * i + .26f, bx = x + r * .905f * MathF.Cos(a), by = y + r * .905f * MathF.Sin(a);
            if (state == Goal.Claim)
            {
                c.Disc(bx, by, r * .105f, Hue.Hex(0xB5600A).A(.75f));
                c.Disc(bx, by, r * .08f, SKColors.White, Hue.Hex(0xFFF0B8));
            }
            else if (i % 2 == 0) c.Disc(bx, by, r * .045f, Hue.Sea950.A(.45f));
        }
        // Gets the centre and the radius of the glass, 40 for a ring of 50. No clip is set here,
        // so the reward has to keep within the glass itself, and a transform it leaves behind
        // would also move the shine.
        reward(x, y, glass);
        c.Save();
        c.Translate(x - glass * .5f, y - glass * .58f);
        c.RotateDegrees(-40);
        using (var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.A(.45f) })
            c.DrawOval(0, 0, glass * .30f, glass * .10f, shine);
        c.Restore();
    }
}
