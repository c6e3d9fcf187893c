using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A beach hut of 232 × 470 units: the house of a room in the lobby.</summary>
public static class Hut
{
    public const float Width = 232, Height = 470;
    const float Eave = 92, Foot = 466;

    /// <summary>By how much the window is higher, and all below it lower, when the paper has one line only.</summary>
    public const float Taller = 54;

    public static readonly SKRect Window = Rect(26, 106, Width - 52, 128), Price = Rect(38, 214, Width - 76, 50),
        Facts = Rect(22, 274, Width - 44, 108);

    /// <summary>Everything that stands still. <paramref name="tall"/>: without the line of the jackpot.</summary>
    public static void Front(SKCanvas c, HutTheme theme, RoomState state, bool tall)
    {
        var locked = state is RoomState.Locked or RoomState.Full or RoomState.VipOnly;
        var (wall, roof) =
            locked ? (theme.Wall.Mix(Hue.Hex(0x6B8794), .62f), theme.Roof.Mix(Hue.Hex(0x3A5666), .6f)) : (theme.Wall, theme.Roof);
        Walls(c, wall, roof);
        Roof(c, roof, locked ? Hue.Hex(0xD5DEDC) : Hue.Paper100);
        var (window, price, facts) = (Window, Price, Facts);
        if (tall)
        {
            window.Bottom += Taller;
            (price, facts) = (price.Moved(0, Taller), new(facts.Left, facts.Top + Taller, facts.Right, facts.Bottom));
        }
        View(c, window, theme.Art, state);
        Panel.Sign(c, price, bolts: false);
        Panel.Paper(c, facts, 12);
        if (!tall) c.Round(Rect(facts.Left + 10, facts.Top + 43.25f, facts.Width - 20, 1.5f), 0, Hue.Paper300);
    }

    /// <summary>Upright planks, darker below the roof, on a step.</summary>
    static void Walls(SKCanvas c, SKColor wall, SKColor roof)
    {
        c.Shadow(Rect(-2, Foot - 16, Width + 4, 22), 10, 4, 14, .6f);
        using var front = Path($"M{Width / 2} 18L{Width - 12} {Eave}V{Foot}H12V{Eave}Z");
        c.Shape(front, wall.Lighter(.20f), wall, wall.Darker(.16f));
        c.Save();
        c.ClipPath(front, antialias: true);
        for (var i = 0; i < 12; i++)
        {
            var x = 12 + i * 17.4f;
            if (i % 3 == 1) c.Round(Rect(x, 0, 17.4f, Foot), 0, SKColors.White.A(.07f));
            c.Round(Rect(x, 0, 1.6f, Foot), 0, roof.A(.30f));
            c.Round(Rect(x + 1.6f, 0, 1.4f, Foot), 0, SKColors.White.A(.25f));
        }
        using (var eaves = Path($"M{Width / 2} 26L{Width + 6} {Eave + 12}V{Eave + 26}L{Width / 2} 44L-6 {Eave + 26}V{Eave + 12}Z"))
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
        using (var p = new SKPaint { IsAntialias = true, Color = roof.Darker(.4f).A(.42f), MaskFilter = mask })
            c.DrawPath(eaves, p);
        c.Restore();
        c.Round(Rect(6, Foot - 10, Width - 12, 12), 3, Hue.Paper100, Hue.Paper500);
    }

    /// <summary>Boards with a paper edge, and the round place for a badge.</summary>
    static void Roof(SKCanvas c, SKColor roof, SKColor paper)
    {
        using (var boards =
            Path($"M{Width / 2} -4L{Width + 6} {Eave - 6}L{Width - 5} {Eave + 16}L{Width / 2} 26L5 {Eave + 16}L-6 {Eave - 6}Z"))
        {
            c.Save();
            c.Translate(0, 5);
            using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
            using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.42f), MaskFilter = mask })
                c.DrawPath(boards, p);
            c.Restore();
            c.Shape(boards, roof.Lighter(.20f), roof);
            c.Outline(boards, 2, roof.Darker(.35f));
        }
        using (var edge = Path($"M{Width / 2} 4L{Width + 1} {Eave - 3}M{Width / 2} 4L-1 {Eave - 3}")) c.Outline(edge, 4, paper);
        c.Disc(Width / 2, 58, 19, roof.Darker(.15f));
        c.Disc(Width / 2, 58, 16, Hue.Paper0, Hue.Paper200);
    }

    /// <summary>What one sees through the window: in the dark when the room is locked, behind shutters when it is closed.</summary>
    static void View(SKCanvas c, SKRect r, string art, RoomState state)
    {
        c.Shadow(r, 14, 3, 7, .4f);
        c.Round(r, 14, Hue.Paper0, Hue.Paper300);
        var glass = r.Inset(5);
        c.Save();
        c.ClipRound(glass, 10);
        if (state == RoomState.Maintenance) Shutters(c, glass);
        else
        {
            // Art is 10 : 7 and fills the glass.
            var width = Math.Max(glass.Width, (glass.Height - 14) / .7f);
            c.Art(art, Rect(glass.MidX - width / 2, glass.Top, width, width * .7f));
        }
        if (state == RoomState.Locked) c.Round(glass, 0, Hue.Sea800.A(.62f));
        c.Restore();
        c.Rim(glass, 10, 2, Hue.Sea950.A(.35f), SKColors.White.A(.2f));
    }

    static void Shutters(SKCanvas c, SKRect r)
    {
        c.Round(r, 0, Hue.Hex(0x6E4527));
        foreach (var left in new[] { r.Left + 2, r.MidX + 1 })
        {
            var wing = Rect(left, r.Top + 2, r.Width / 2 - 3, r.Height - 4);
            c.Round(wing, 4, Hue.Hex(0xC98F58), Hue.Hex(0x9C6437));
            for (var y = wing.Top + 7; y < wing.Bottom - 10; y += 12)
            {
                c.Round(Rect(wing.Left + 7, y, wing.Width - 14, 9), 2, Hue.Hex(0xE0AE74), Hue.Hex(0xB27A47));
                c.Round(Rect(wing.Left + 7, y + 9, wing.Width - 14, 2), 0, Hue.Hex(0x6E4527).A(.55f));
            }
        }
    }

    public static SKPath Outline() => Path($"M{Width / 2} 0L{Width} {Eave}L{Width - 12} {Eave + 8}V{Foot - 10}H12V{Eave + 8}L0 {Eave}Z");

    /// <summary>Light around the chosen hut, below it.</summary>
    public static void Glow(SKCanvas c)
    {
        using var house = Outline();
        foreach (var (blur, tone) in new[] { (17f, Hue.SunLight.A(.55f)), (8f, Hue.Paper0.A(.8f)) })
        {
            using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
            using var p = new SKPaint
            {
                IsAntialias = true, Color = tone, MaskFilter = mask, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 8,
                StrokeJoin = SKStrokeJoin.Round
            };
            c.DrawPath(house, p);
        }
    }

    /// <summary>Lamps along both sides of the roof, every third one at its brightest; <paramref name="step"/> moves them on.</summary>
    public static void Bulbs(SKCanvas c, int step)
    {
        for (var i = -7; i <= 7; i++) Marquee.Bulb(c, Width / 2 + i * 15.6f, 15 + Math.Abs(i) * 11.9f, 4, (i + 7 + step) % 3 == 0);
    }

    /// <summary>A padlock of 64 × 64 in two parts, so that it can open.</summary>
    public static void Shackle(SKCanvas c)
    {
        using var bow = Path("M20 32V20a12 12 0 0 1 24 0v12");
        c.Outline(bow, 12, Hue.Ink);
        c.Outline(bow, 5, Hue.Hex(0xD6E3E8));
    }

    public static void Lock(SKCanvas c)
    {
        var body = Rect(10, 28, 44, 31);
        c.Round(body, 8, Hue.SunLight, Hue.Hex(0xFFA41C));
        using (var rim = RoundPath(body, 8)) c.Outline(rim, 3.5f, Hue.Ink);
        c.Disc(32, 41, 4.5f, Hue.Ink);
        c.Line(32, 42, 32, 50, 4.5f, Hue.Ink);
    }
}
