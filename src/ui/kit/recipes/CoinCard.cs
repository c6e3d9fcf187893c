using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The ground of a card in the coin shop, 230 × 506 units, and what is stuck on it.</summary>
public static class CoinCard
{
    /// <summary>Paper in a coloured frame, its upper part a stage with the goods.</summary>
    public static void Sheet(SKCanvas c, SKRect r, SKColor tone, bool best, Action<SKRect> goods, float height = 206)
    {
        Frame(c, r, tone, best);
        goods(Stage(c, r, tone, height));
        c.Restore();
    }

    /// <summary>Coins for a video: look through the telescope on the pier.</summary>
    public static void Free(SKCanvas c, SKRect r)
    {
        var tone = Hue.Hex(0x54C4B0);
        Frame(c, r, tone, false);
        var stage = Stage(c, r, tone, 424);
        Scenery.Cloud(c, r.Left + 52, r.Top + 112, .5f, Mood.Golden);
        Scenery.Cloud(c, r.Right - 44, r.Top + 150, .42f, Mood.Golden);
        Scenery.Gull(c, r.Left + 156, r.Top + 104, .8f, Hue.Paper0);
        c.Round(new SKRect(r.Left, r.Top + 262, r.Right, stage.Bottom), 0, Hue.Hex(0x2FA2AE), Hue.Hex(0x12606F));
        for (var i = 0; i < 9; i++)
            c.Line(r.Left + 12 + i * 67 % 200, r.Top + 268 + i * 3.6f, r.Left + 32 + i * 67 % 200, r.Top + 268 + i * 3.6f, 1.8f,
                Hue.Cream.A(.45f));
        Scenery.Boardwalk(c, new SKRect(r.Left, r.Top + 304, r.Right, stage.Bottom), Mood.Golden);
        c.Art("telescope", Rect(r.MidX - 112, r.Top + 158, 224, 179));
        c.Restore();
    }

    static void Frame(SKCanvas c, SKRect r, SKColor tone, bool best)
    {
        if (best) c.Glow(r, 20, 2, 14, Hue.SunLight);
        c.Shadow(r, 20, 7, 15, .5f);
        c.Round(r, 20, best ? [Hue.SunLight, Hue.Brass] : [tone.Lighter(.35f), tone.Darker(.30f)]);
        c.Round(r.Inset(4), 16, Hue.Paper0, Hue.Paper100, Hue.Paper200);
    }

    /// <summary>The coloured upper part, with rays behind the goods. Leaves the canvas clipped: restore it.</summary>
    static SKRect Stage(SKCanvas c, SKRect r, SKColor tone, float height)
    {
        var inner = r.Inset(4);
        var stage = new SKRect(inner.Left, inner.Top, inner.Right, inner.Top + height);
        c.Save();
        c.ClipRound(inner, 16);
        c.ClipRect(stage, antialias: true);
        c.Round(stage, 0, tone.Lighter(.12f), tone.Darker(.22f));
        c.Rays(stage.MidX, stage.Top + 108, 260, 14, SKColors.White.A(.12f));
        c.Light(stage.MidX, stage.Top + 104, 130, Hue.SunLight.A(.38f));
        return stage;
    }

    /// <summary>The sunk sheet for the reasons why there are more coins.</summary>
    public static void Reasons(SKCanvas c, SKRect r)
    {
        c.Round(r, 12, Hue.Paper200.A(.85f));
        c.Rim(r, 12, 1.5f, Hue.Paper300);
    }

    /// <summary>A white word on a small red plate, or a dark one on a sunny plate.</summary>
    public static void Tag(SKCanvas c, SKRect r, string text, bool sunny = false, float size = 13)
    {
        if (sunny) c.Round(r, r.Height / 2, Hue.SunLight, Hue.Hex(0xFFB53C));
        else c.Round(r, r.Height / 2, Hue.Danger);
        c.Label(text, r.Inset(4, 0), Fonts.Small.At(size), sunny ? Hue.SunDeep : SKColors.White);
    }

    public static float FlagWidth(string text) => Fonts.Button.At(17).Measure(text) + 34;

    /// <summary>A pennant that comes out of the card's left edge.</summary>
    public static void Flag(SKCanvas c, float x, float y, string text)
    {
        var w = FlagWidth(text);
        using var cloth = Path($"M{x - 6} {y}H{x + w}L{x + w - 11} {y + 15}L{x + w} {y + 30}H{x - 6}Z");
        using (var fold = Path($"M{x - 6} {y + 30}h6v7z")) c.Shape(fold, Hue.Hex(0x741013));
        c.Shadow(Rect(x - 4, y, w, 30), 3, 3, 6, .4f);
        c.Shape(cloth, Hue.Hex(0xE0443A), Hue.Hex(0xB82224));
        c.Label(text, Rect(x + 2, y, w - 18, 30), Fonts.Button.At(17), SKColors.White);
    }

    /// <summary>The sticker: a cockade with two lines.</summary>
    public static void Rosette(SKCanvas c, float x, float y, string text)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(9);
        using (var tails = Path("M-20 22L-30 58 -16 50 -8 60 -2 26ZM20 22L30 58 16 50 8 60 2 26Z")) c.Shape(tails, Hue.CoralDeep);
        c.Shadow(Rect(-38, -38, 76, 76), 38, 4, 8, .45f);
        using (var edge = Star(0, 0, 47, 42, 18)) c.Shape(edge, Hue.CoralLight, Hue.Hex(0xC42A2A));
        c.Disc(0, 0, 38, Hue.SunLight, Hue.Hex(0xFFAE2C));
        c.Arc(Rect(-35, -35, 70, 70), 0, 360, 1.6f, Hue.Paper0.A(.9f));
        var cut = text.LastIndexOf(' ');
        if (cut < 0) c.Label(text, Rect(-30, -9, 60, 18), Fonts.Button.At(16), ButtonHue.Orange.Text);
        else
        {
            c.Label(text[..cut], Rect(-29, -17, 58, 17), Fonts.Button.At(15), ButtonHue.Orange.Text);
            c.Label(text[(cut + 1)..], Rect(-29, 1, 58, 16), Fonts.Button.At(15), ButtonHue.Orange.Text);
        }
        c.Restore();
    }
}
