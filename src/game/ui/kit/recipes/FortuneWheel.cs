/*
 * Paints a prize wheel at rest, with a given sector at the top, and marks it when it has won. Draw
 * works from back to front: cabins, rim, wedges with their prizes, spokes, ring, lamps, pegs, the
 * winner's edge, hub and flipper. Angles are in degrees with 0 pointing up, and most sizes are
 * fractions of r, so the wheel scales as a whole. Nothing is kept between calls; the caller
 * decides top and won.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// None shows a coin under the amount; the others put their own, larger icon in its place.
/// </summary>
public enum SectorExtra { None, Respin, Spins, Double }

/// <summary>
/// Coins is printed as given, also when the sector has an extra.
/// </summary>
public record WheelSector(string Coins, SectorExtra Extra = SectorExtra.None);

/// <summary>The pier's big wheel seen closely: eight prizes inside, gondolas around. Radius 1 is the edge of the prizes.</summary>
public static class FortuneWheel
{
    /// <summary>
    /// Colours follow the sector's index, not its position, so they move with the prizes. Eight
    /// sectors use each colour twice; a count such as 9 would put the first colour next to itself
    /// where the circle closes.
    /// </summary>
    static readonly SKColor[] Tone = [Hue.Hex(0xE2463A), Hue.Hex(0xFFF0D0), Hue.Hex(0x1E88A0), Hue.Hex(0xFFC23A)];

    /// <summary><paramref name="top"/> is the sector below the flipper; when it has won, the others fade.</summary>
    public static void Draw(SKCanvas c, float x, float y, float r, WheelSector[] sectors, int top, bool won)
    {
        float rim = r * 1.14f, step = 360f / sectors.Length;
        Gondolas(c, x, y, rim + 6, r * .118f);

        c.Shadow(Rect(x - rim, y - rim, rim * 2, rim * 2), rim, 10, 26, .55f);
        c.Disc(x, y, rim, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, rim - 5, Hue.Sea700, Hue.Sea900);
        if (won) c.Light(x, y, rim * 1.25f, Hue.SunLight.A(.18f));

        for (var i = 0; i < sectors.Length; i++)
        {
            // Brings sector top to angle 0. With eight sectors and top = 3, sector 3 is at 0,
            // sector 2 at -45 and sector 4 at 45. The wedge starts half a step earlier so that the
            // prize is in its middle.
            var angle = (i - top) * step;
            var tone = Tone[i % 4];
            using (var wedge = Drum.Sector(x, y, 0, r, angle - step / 2, step))
            {
                using var paint = Radial(x, y, r, [tone.Lighter(.32f), tone, tone.Darker(.14f)], [0, .62f, 1]);
                c.DrawPath(wedge, paint);
                if (won && i != top) c.Shape(wedge, Hue.Hex(0x0F3F57).A(.07f));
                if (won && i == top)
                {
                    // The light is wider than the wedge, so the clip keeps it from spilling over
                    // the neighbours.
                    c.Save();
                    c.ClipPath(wedge, antialias: true);
                    c.Light(x, y - r * .62f, r * .7f, Hue.SunLight.A(.75f));
                    c.Restore();
                }
            }
            // Prize draws around 0, 0 as if its sector were at the top; Turned brings it to the
            // right place and angle.
            Drum.Turned(c, x, y, angle, () => Prize(c, r, sectors[i], tone));
        }
        for (var i = 0; i < sectors.Length; i++)
        {
            // Half steps are the borders between sectors. They are the same for any top, so it is
            // not needed here.
            var q = Drum.At(x, y, r, (i + .5f) * step);
            c.Line(x, y, q.X, q.Y, r * .030f, Hue.Brass.Darker(.25f), false);
            c.Line(x, y, q.X, q.Y, r * .016f, Hue.SunLight, false);
        }
        Drum.Ring(c, x, y, r + 3, 6, Hue.SunLight, Hue.Brass);
        // The lamps run midway between prizes and outer edge. 32 lamps are 11.25 degrees apart and
        // 360 / 64 is half of that, which leaves the spot under the flipper free.
        Drum.Lamps(c, x, y, (r + rim) / 2, 32, r * .020f, won, 360f / 64);
        for (var i = 0; i < sectors.Length; i++)
        {
            var q = Drum.At(x, y, r, (i + .5f) * step);
            c.Disc(q.X, q.Y + 1.5f, r * .036f, Hue.Sea950.A(.6f));
            c.Disc(q.X, q.Y, r * .034f, Hue.Paper0, Hue.Paper500);
        }
        if (won)
            using (var edge = Drum.Sector(x, y, r * .26f, r - 3, -step / 2 + .8f, step - 1.6f))
            {
                c.Outline(edge, 8, Hue.Sun);
                c.Outline(edge, 3.5f, Hue.Paper0);
            }
        Hub(c, x, y, r * .25f);
        Drum.Flipper(c, x, y - rim - r * .055f, r * .31f);
    }

    static void Prize(SKCanvas c, float r, WheelSector s, SKColor tone)
    {
        // The sum of the three channels chooses the ink: the red (354) and the blue (326) get
        // white with a dark edge, the cream (703) and the yellow (507) get plain dark ink.
        var dark = tone.Red + tone.Green + tone.Blue < 480;
        c.Label(s.Coins, Rect(-r * .36f, -r * .92f, r * .72f, r * .22f), Fonts.Amount.At(r * .152f),
            dark ? new Ink(SKColors.White, Edge: tone.Darker(.62f), EdgeWidth: 2.6f) : new Ink(Hue.Ink));
        var icon = s.Extra switch
        {
            SectorExtra.Respin => "respin",
            SectorExtra.Spins => "wheel",
            SectorExtra.Double => "double",
            _ => "coin"
        };
        c.Icon(icon, 0, -r * .565f, r * (s.Extra == SectorExtra.None ? .17f : .22f), shadow: true);
    }

    static void Hub(SKCanvas c, float x, float y, float r)
    {
        c.Shadow(Rect(x - r, y - r, r * 2, r * 2), r, 5, 12, .55f);
        c.Disc(x, y, r, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, r - 4, Hue.Hex(0xF2604F), Hue.Hex(0xAE2222));
        c.Arc(Rect(x - r + 9, y - r + 9, r * 2 - 18, r * 2 - 18), 200, 80, 3, SKColors.White.A(.45f));
        var ink = new Ink(Hue.Paper0, Edge: Hue.Hex(0x741013), EdgeWidth: 2.4f);
        c.Label("Spin", Rect(x - r, y - r * .56f, r * 2, r * .6f), Fonts.Title.At(r * .50f), ink);
        c.Label("now!", Rect(x - r, y - r * .02f, r * 2, r * .6f), Fonts.Title.At(r * .50f), ink);
    }

    /// <summary>Twelve cabins that always hang straight.</summary>
    static void Gondolas(SKCanvas c, float x, float y, float r, float s)
    {
        // Twelve cabins and four colours give three of each, with no two alike side by side.
        SKColor[] paint = [Hue.Coral, Hue.Sun, Hue.Hex(0x2FA9B8), Hue.Hex(0xF2EAD6)];
        for (var i = 0; i < 12; i++)
        {
            // The extra 15 degrees leave the top free for the flipper.
            var q = Drum.At(x, y, r + s * .45f, i * 30 + 15);
            var tone = paint[i % 4].Darker(.08f);
            c.Save();
            c.Translate(q.X, q.Y);
            // The cabin is drawn in fixed units about 30 to either side, then scaled to s. The
            // canvas is moved but not turned, which is why it hangs straight.
            c.Scale(s / 30);
            c.Line(0, -16, 0, -4, 5, Hue.Sea900);
            using (var cabin = Path("M-29 4H29L24 32A8 8 0 0 1 16 38H-16A8 8 0 0 1 -24 32Z"))
            {
                c.Shape(cabin, tone.Lighter(.2f), tone.Darker(.22f));
                c.Outline(cabin, 3, Hue.Sea900);
            }
            c.Round(Rect(-19, -12, 38, 18), 0, Hue.SunLight.A(.9f), Hue.Hex(0xFFB347));
            c.Line(-21, -12, -21, 6, 4, Hue.Sea900, false);
            c.Line(21, -12, 21, 6, 4, Hue.Sea900, false);
            c.Line(0, -12, 0, 6, 3, Hue.Sea900, false);
            // Comes after the window and its posts, because it covers their upper 2 units.
            using (var roof = Path("M-33 -10C-28 -36 28 -36 33 -10Z"))
            {
                c.Shape(roof, tone.Lighter(.42f), tone);
                c.Outline(roof, 3, Hue.Sea900);
            }
            c.Line(-26, 20, 26, 20, 3, Hue.Paper0.A(.8f), false);
            c.Restore();
        }
    }
}
