using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>What a prize brings besides its coins; the last three are what may become of a staked win.</summary>
public enum SectorExtra { None, Respin, Spins, Double, Doubled, Kept, Lost }

public record WheelSector(string Coins, SectorExtra Extra = SectorExtra.None);

/// <summary>The metal of a wheel and of all that stands around it.</summary>
/// <param name="Tint">A colour matrix that paints by brightness alone, or none.</param>
public record WheelMetal(string Name, SKColor Tone, SKColor Deep, float[]? Tint = null)
{
    public static readonly WheelMetal Golden = new("golden", Hue.Hex(0xFFC83E), Hue.Hex(0xA85C00)),
        Silver = new("silver", Hue.Hex(0xC3D3DC), Hue.Hex(0x54707E), Shades(1.08f, -.02f, 1.10f, 0, 1.08f, .04f)),
        Diamond = new("diamond", Hue.Hex(0x7FD9F0), Hue.Hex(0x2467B8), Shades(1.02f, -.12f, 1.06f, .05f, .80f, .28f));

    public static WheelMetal Of(string? wheel) => wheel switch { "silver" => Silver, "diamond" => Diamond, _ => Golden };

    /// <summary>A factor and an offset for red, green and blue.</summary>
    static float[] Shades(float r, float r0, float g, float g0, float b, float b0) =>
        [.33f * r, .56f * r, .11f * r, 0, r0, .33f * g, .56f * g, .11f * g, 0, g0, .33f * b, .56f * b, .11f * b, 0, b0, 0, 0, 0, 1, 0];

    public void Paint(SKCanvas c, Action draw)
    {
        if (Tint == null)
        {
            draw();
            return;
        }
        using var filter = SKColorFilter.CreateColorMatrix(Tint);
        using var layer = new SKPaint { ColorFilter = filter };
        c.SaveLayer(layer);
        draw();
        c.Restore();
    }
}

/// <summary>
/// The pier's big wheel seen closely: prizes inside, gondolas around. Radius 1 is the edge of the prizes. The rim stands still, its
/// sectors and pins turn; hub and flipper lie on them.
/// </summary>
public static class FortuneWheel
{
    public const float Rim = 1.14f, HubSize = .25f, FlipperSize = .31f, FlipperAt = Rim + .055f;

    static readonly SKColor[] tones = [Hue.Hex(0xE2463A), Hue.Hex(0xFFF0D0), Hue.Hex(0x1E88A0), Hue.Hex(0xFFC23A)];

    /// <summary>A still picture of the whole; <paramref name="top"/> is the sector below the flipper.</summary>
    public static void Draw(SKCanvas c, float x, float y, float r, WheelSector[] sectors, int top, bool won, string hub)
    {
        var step = 360f / sectors.Length;
        Stand(c, x, y, r, won);
        for (var i = 0; i < sectors.Length; i++)
        {
            var at = i;
            Drum.Turned(c, x, y, (i - top) * step, () =>
            {
                Sector(c, r, step, at, sectors[at].Extra);
                if (won && at == top) WinnerLight(c, r, step, sectors[at].Extra);
                c.Label(sectors[at].Coins, ValueBox(r), Value(r), ValueInk(at, WheelMetal.Golden));
            });
        }
        for (var i = 0; i < sectors.Length; i++) Drum.Turned(c, x, y, (i + .5f) * step, () => Pin(c, r));
        if (won) Drum.Turned(c, x, y, 0, () => WinnerEdge(c, r, step));
        Hub(c, x, y, r * HubSize, hub);
        Drum.Flipper(c, x, y - r * FlipperAt, r * FlipperSize);
    }

    /// <summary>What stands still behind the sectors.</summary>
    public static void Stand(SKCanvas c, float x, float y, float r, bool lit)
    {
        var rim = r * Rim;
        Gondolas(c, x, y, rim + 6, r * .118f);
        c.Shadow(Rect(x - rim, y - rim, rim * 2, rim * 2), rim, 10, 26, .55f);
        c.Disc(x, y, rim, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, rim - 5, Hue.Sea700, Hue.Sea900);
        if (lit) c.Light(x, y, rim * 1.25f, Hue.SunLight.A(.18f));
        Drum.Ring(c, x, y, r + 3, 6, Hue.SunLight, Hue.Brass);
        Drum.Lamps(c, x, y, (r + rim) / 2, 32, r * .020f, lit, 360f / 64);
    }

    /// <summary>One sector upright over the middle of the wheel, which is the origin.</summary>
    public static void Sector(SKCanvas c, float r, float step, int index, SectorExtra extra)
    {
        var tone = ToneOf(index);
        using (var wedge = Drum.Sector(0, 0, 0, r, -step / 2, step))
        using (var paint = Radial(0, 0, r, [tone.Lighter(.32f), tone, tone.Darker(.14f)], [0, .62f, 1]))
            c.DrawPath(wedge, paint);
        Emblem(c, r, extra);
    }

    static void Emblem(SKCanvas c, float r, SectorExtra extra)
    {
        var (icon, at, size) = extra switch
        {
            SectorExtra.Respin => ("respin", .565f, .22f),
            SectorExtra.Spins => ("wheel", .565f, .22f),
            SectorExtra.Double => ("double", .565f, .22f),
            SectorExtra.Doubled => ("double", .44f, .2f),
            SectorExtra.Kept => ("coin", .44f, .17f),
            SectorExtra.Lost => ("close", .44f, .17f),
            _ => ("coin", .565f, .17f),
        };
        c.Icon(icon, 0, -r * at, r * size, shadow: true);
    }

    /// <summary>Light on the sector that has won, below its picture and its value.</summary>
    public static void WinnerLight(SKCanvas c, float r, float step, SectorExtra extra)
    {
        using var wedge = Drum.Sector(0, 0, 0, r, -step / 2, step);
        c.Save();
        c.ClipPath(wedge, antialias: true);
        c.Light(0, -r * .62f, r * .7f, Hue.SunLight.A(.75f));
        c.Restore();
        Emblem(c, r, extra);
    }

    /// <summary>The frame around it, above the bars.</summary>
    public static void WinnerEdge(SKCanvas c, float r, float step)
    {
        using var edge = Drum.Sector(0, 0, r * .26f, r - 3, -step / 2 + .8f, step - 1.6f);
        c.Outline(edge, 8, Hue.Sun);
        c.Outline(edge, 3.5f, Hue.Paper0);
    }

    /// <summary>Between two sectors, with the pin at its end that bends the flipper.</summary>
    public static void Pin(SKCanvas c, float r)
    {
        c.Line(0, 0, 0, -r, r * .030f, Hue.Brass.Darker(.25f), false);
        c.Line(0, 0, 0, -r, r * .016f, Hue.SunLight, false);
        c.Disc(0, -r + 1.5f, r * .036f, Hue.Sea950.A(.6f));
        c.Disc(0, -r, r * .034f, Hue.Paper0, Hue.Paper500);
    }

    // ---- the value of a sector

    static SKColor ToneOf(int index) => tones[index % tones.Length];
    public static SKRect ValueBox(float r) => Rect(-r * .36f, -r * .92f, r * .72f, r * .22f);
    public static TextStyle Value(float r) => Fonts.Amount.At(r * .152f);

    public static Ink ValueInk(int index, WheelMetal metal)
    {
        var tone = ToneOf(index);
        return tone.Red + tone.Green + tone.Blue < 480
            ? new Ink(SKColors.White, Edge: metal.Tint == null ? tone.Darker(.62f) : Hue.Sea900, EdgeWidth: 2.6f)
            : new Ink(Hue.Ink);
    }

    // ---- around it

    /// <param name="words">A line for each.</param>
    public static void Hub(SKCanvas c, float x, float y, float r, string words)
    {
        c.Shadow(Rect(x - r, y - r, r * 2, r * 2), r, 5, 12, .55f);
        c.Disc(x, y, r, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, r - 4, Hue.Hex(0xF2604F), Hue.Hex(0xAE2222));
        c.Arc(Rect(x - r + 9, y - r + 9, r * 2 - 18, r * 2 - 18), 200, 80, 3, SKColors.White.A(.45f));
        var lines = words.Split(' ');
        var high = r * .54f;
        for (var i = 0; i < lines.Length; i++)
            c.Label(lines[i], Rect(x - r * .84f, y + (i - lines.Length / 2f) * high, r * 1.68f, high), Fonts.Title.At(r * .50f), HubInk);
    }

    static readonly Ink HubInk = new(Hue.Paper0, Edge: Hue.Hex(0x741013), EdgeWidth: 2.4f);
    public static Ink HubInkOn(WheelMetal metal) => metal.Tint == null ? HubInk : HubInk with { Edge = metal.Deep.Darker(.5f) };

    /// <summary>Twelve cabins that always hang straight.</summary>
    static void Gondolas(SKCanvas c, float x, float y, float r, float s)
    {
        SKColor[] paint = [Hue.Coral, Hue.Sun, Hue.Hex(0x2FA9B8), Hue.Hex(0xF2EAD6)];
        for (var i = 0; i < 12; i++)
        {
            var q = Drum.At(x, y, r + s * .45f, i * 30 + 15);
            var tone = paint[i % 4].Darker(.08f);
            c.Save();
            c.Translate(q.X, q.Y);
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
            using (var roof = Path("M-33 -10C-28 -36 28 -36 33 -10Z"))
            {
                c.Shape(roof, tone.Lighter(.42f), tone);
                c.Outline(roof, 3, Hue.Sea900);
            }
            c.Line(-26, 20, 26, 20, 3, Hue.Paper0.A(.8f), false);
            c.Restore();
        }
    }

    // ---- the place where it stands

    /// <summary>The legs behind the wheel, from its middle down to the planks.</summary>
    public static void Legs(SKCanvas c, float x, float y, float ground)
    {
        foreach (var side in new[] { -1, 1 })
        {
            c.Line(x, y, x + side * 190, ground, 30, Hue.Sea950.A(.9f), false);
            c.Line(x, y, x + side * 190, ground, 24, Hue.Hex(0x2F8CA6), false);
            c.Line(x - 5, y, x - 5 + side * 190, ground, 5, SKColors.White.A(.35f), false);
        }
    }

    /// <summary>A drawn curtain with its tie, 106 units wide at the top; it hangs from the left edge.</summary>
    public static void Curtain(SKCanvas c)
    {
        c.Save();
        c.Scale(.70f, 1);
        using (var cloth = Path("M-10 30H150C146 200 104 330 58 430 76 520 74 640 70 760H-10Z"))
        {
            c.Save();
            c.Translate(8, 6);
            using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9))
            using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.6f), MaskFilter = mask })
                c.DrawPath(cloth, p);
            c.Restore();
            c.Shape(cloth, Hue.Hex(0xB5262A), Hue.Hex(0xD8413A), Hue.Hex(0xA31F26));
            c.Save();
            c.ClipPath(cloth, antialias: true);
            for (var i = 0; i < 6; i++)
            {
                float top = 6 + i * 27, waist = 2 + i * 10.5f, foot = 2 + i * 14f;
                using var fold = Path(FormattableString.Invariant(
                    $"M{top} 30C{top} 200 {waist + 22} 330 {waist} 430 {foot + 4} 520 {foot} 640 {foot} 760"));
                c.Outline(fold, 9, Hue.Hex(0x741013).A(.55f));
                c.Save();
                c.Translate(9, 0);
                c.Outline(fold, 4, Hue.CoralLight.A(.55f));
                c.Restore();
            }
            c.Restore();
        }
        using (var tie = Path("M-10 418C20 440 44 440 64 424L68 444C46 462 18 460 -10 440Z"))
        {
            c.Shape(tie, Hue.SunLight, Hue.Brass);
            c.Outline(tie, 2, Hue.Hex(0x7A4300));
        }
        c.Restore();
    }

    /// <summary>One half of the closed curtain; its folds hang straight.</summary>
    public static void Drape(SKCanvas c, SKRect r)
    {
        SKColor[] folds = [Hue.Hex(0x741013), Hue.Hex(0xB5262A), Hue.Hex(0xE04A40), Hue.Hex(0xB5262A), Hue.Hex(0x741013)];
        using (var shader = SKShader.CreateLinearGradient(new(0, 0), new(r.Width / 9, 0), folds, [0, .3f, .52f, .78f, 1], SKShaderTileMode.Repeat))
        using (var cloth = new SKPaint { Shader = shader })
            c.DrawRect(r, cloth);
        c.Round(r, 0, Hue.Sea950.A(.45f), Hue.Sea950.A(0), Hue.Sea950.A(.25f));
        c.Round(new SKRect(r.Left, r.Bottom - 26, r.Right, r.Bottom - 12), 0, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The plate on which a win stands; it hangs from ropes.</summary>
    public static void Plate(SKCanvas c, SKRect r, bool rays)
    {
        foreach (var rope in new[] { r.Left + 70, r.Right - 70 })
        {
            c.Line(rope, r.Top - 90, rope, r.Top + 10, 6, Hue.Sea950);
            c.Line(rope, r.Top - 90, rope, r.Top + 10, 3, Hue.Paper500);
        }
        if (rays) c.Glow(r, 24, 4, 34, Hue.Sun.A(.7f));
        c.Shadow(r, 24, 12, 26, .6f);
        c.Round(r, 24, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(5);
        c.Round(inner, 19, Hue.Hex(0x1E7F9A), Hue.Hex(0x0C3A55));
        if (!rays) return;
        c.Save();
        c.ClipRound(inner, 19);
        Stage.Rays(c, inner.MidX, inner.Top + 170, 500, 16, Hue.SunLight.A(.14f));
        c.Light(inner.MidX, inner.Top + 170, 240, Hue.SunLight.A(.5f));
        c.Restore();
    }

    /// <summary>The frame of a wheel that is for sale.</summary>
    public static void Booth(SKCanvas c, SKRect r, WheelMetal metal, bool best)
    {
        if (best) c.Glow(r, 28, 6, 44, Hue.Sun.A(.75f));
        c.Shadow(r, 28, 12, 26, .6f);
        c.Round(r, 28, metal.Tone.Lighter(.35f), metal.Deep);
        var inner = r.Inset(5);
        c.Round(inner, 23, metal.Deep.Lighter(.18f), metal.Deep.Darker(.45f));
        c.Save();
        c.ClipRound(inner, 23);
        Stage.Rays(c, r.MidX, r.Top + r.Height * .35f, 560, 18, SKColors.White.A(.12f));
        c.Light(r.MidX, r.Top + r.Height * .35f, 260, metal.Tone.A(.55f));
        c.Restore();
    }
}
