using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The funfair's high striker: whoever reaches a new level sends the golden ball up to the star.</summary>
public static class Striker
{
    /// <summary>Where the star and the foot of the tower are, on a stage of 592 × 280.</summary>
    public const float Width = 592, Height = 280, StarX = Width / 2, StarY = 86, StarRadius = 74, Foot = Height - 26;

    /// <summary>The boards of the pier, and the tower with its scale of lamps.</summary>
    public static void Ground(SKCanvas c, SKRect r)
    {
        float x = r.Left + StarX, y = r.Top + StarY;
        c.Round(new SKRect(r.Left, r.Bottom - 34, r.Right, r.Bottom), 0, Hue.Hex(0xD79A66), Hue.Hex(0x8B5539));
        for (var i = -12; i <= 12; i++) c.Line(x + i * 30, r.Bottom - 34, x + i * 40, r.Bottom, 1.6f, Hue.Hex(0x6E3F2A).A(.6f), false);
        c.Round(new SKRect(r.Left, r.Bottom - 34, r.Right, r.Bottom - 29), 0, Hue.Hex(0xF4C592));

        using (var foot = Path($"M{x - 46} {r.Bottom - 10}L{x - 34} {r.Bottom - 40}H{x + 34}L{x + 46} {r.Bottom - 10}Z"))
        {
            c.Outline(foot, 6, Hue.Sea900);
            c.Shape(foot, Hue.Sea600, Hue.Sea800);
        }
        var tower = new SKRect(x - 31, y, x + 31, r.Top + Foot);
        c.Round(tower.Inset(-4, 0), 6, Hue.Sea900);
        c.Save();
        c.ClipRect(tower);
        for (var i = 0; i < 10; i++) c.Round(Rect(tower.Left, tower.Top + i * 20, 62, 20), 0, i % 2 == 0 ? Hue.Coral : Hue.Paper100);
        c.Round(tower, 0, Hue.Sea950.A(0), Hue.Sea950.A(.28f));
        c.Restore();
        c.Round(new SKRect(x - 8, y, x + 8, r.Top + Foot), 0, Hue.Sea900);
        for (var i = 0; i < 3; i++)
        {
            Scenery.Bulb(c, x - 20, r.Bottom - 38 - i * 17, 3.6f);
            Scenery.Bulb(c, x + 20, r.Bottom - 38 - i * 17, 3.6f);
        }
    }

    /// <summary>The marks of the blow, around the star.</summary>
    public static void Blow(SKCanvas c, SKRect r)
    {
        for (var i = -3; i <= 3; i++)
        {
            if (i == 0) continue;
            var (sin, cos) = MathF.SinCos(MathF.PI * (.5f + i * .11f));
            c.Line(r.MidX + 74 * cos, r.MidY - 54 + 58 * sin, r.MidX + 90 * cos, r.MidY - 54 + 74 * sin, 4, Hue.SunLight);
        }
    }

    /// <summary>One of five balloons in the colours of the card's columns, with its cord, which is tied at the rectangle's foot.</summary>
    public static void Balloon(SKCanvas c, SKRect r, int column)
    {
        float bx = r.MidX + BalloonAt[column].X, by = r.Bottom + BalloonAt[column].Y;
        using (var cord = Path($"M{bx} {by + 32}Q{r.MidX + BalloonAt[column].X * .3f} {r.Bottom - 60} {r.MidX} {r.Bottom - 8}"))
            c.Outline(cord, 1.8f, Hue.Cream.A(.8f));
        using var balloon =
            Path(
                $"M{bx} {by + 36}C{bx - 16} {by + 30} {bx - 29} {by + 12} {bx - 29} {by - 6}A29 30 0 0 1 {bx + 29} {by - 6}C{bx + 29} {by + 12} {bx + 16} {by + 30} {bx} {by + 36}Z");
        c.Outline(balloon, 5, Hue.Sea900);
        using (var p = Radial(bx - 9, by - 14, 48, [Hue.Column[column].Lighter(.5f), Hue.Column[column], Hue.ColumnDeep[column]],
            [0, .5f, 1])) c.DrawPath(balloon, p);
        using (var knot = Path($"M{bx - 5} {by + 42}L{bx} {by + 34}L{bx + 5} {by + 42}Z"))
        {
            c.Outline(knot, 3, Hue.Sea900);
            c.Shape(knot, Hue.ColumnDeep[column].Lighter(.2f));
        }
        c.Label(Ball.Letters[column].ToString(), Rect(bx - 20, by - 22, 40, 40), Fonts.Title.At(30),
            new Ink(SKColors.White, Edge: Hue.ColumnDeep[column], EdgeWidth: 2.5f));
        c.Save();
        c.Translate(bx - 13, by - 21);
        c.RotateDegrees(-35);
        using (var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.A(.7f) }) c.DrawOval(0, 0, 7, 3.6f, shine);
        c.Restore();
    }

    static readonly (float X, float Y)[] BalloonAt = [(-70, -142), (-44, -194), (6, -218), (54, -192), (80, -142)];

    /// <summary>The upper part of a reward's card: rays on a bright ground, for the picture that stands on it.</summary>
    public static void Reward(SKCanvas c, SKRect r, SKColor tone)
    {
        c.Shadow(r, 18, 4, 9, .32f);
        c.Round(r, 18, Hue.Paper0, Hue.Paper100);
        var top = new SKRect(r.Left + 5, r.Top + 5, r.Right - 5, r.Top + 82);
        c.Round(top, 14, tone.Lighter(.25f), tone.Darker(.05f));
        c.Save();
        c.ClipRound(top, 14);
        Stage.Rays(c, top.MidX, top.MidY + 10, 160, 12, SKColors.White.A(.16f));
        c.Light(top.MidX, top.MidY, 60, SKColors.White.A(.35f));
        c.Restore();
        c.Rim(r, 18, 2, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The tag that tells how much more something is.</summary>
    public static void More(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 10, 2, 5, .45f);
        c.Round(r, 10, Hue.Paper0);
        c.Round(r.Inset(2), 8, Hue.Leaf.Darker(.15f));
    }
}
