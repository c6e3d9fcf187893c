using System.Numerics;
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A die in space: a cube with one value on top, turned on the table and seen from above at an angle.</summary>
public static class Dice
{
    static (int Value, Vector3 Out, Vector3 Right, Vector3 Down)[] Faces(int top)
    {
        var rest = new[] { 1, 2, 3 }.Where(v => v != top && v != 7 - top).ToArray();
        return
        [
            (top, new(0, 0, 1), new(1, 0, 0), new(0, 1, 0)), (7 - top, new(0, 0, -1), new(-1, 0, 0), new(0, 1, 0)),
            (rest[0], new(0, 1, 0), new(1, 0, 0), new(0, 0, -1)), (7 - rest[0], new(0, -1, 0), new(1, 0, 0), new(0, 0, 1)),
            (rest[1], new(1, 0, 0), new(0, 0, -1), new(0, 1, 0)), (7 - rest[1], new(-1, 0, 0), new(0, 0, 1), new(0, 1, 0)),
        ];
    }

    static Vector3 Turn(Vector3 v, float ax, float ay, float az)
    {
        var (s, k) = MathF.SinCos(az * MathF.PI / 180);
        v = new(v.X * k - v.Y * s, v.X * s + v.Y * k, v.Z);
        (s, k) = MathF.SinCos(ay * MathF.PI / 180);
        v = new(v.X * k + v.Z * s, v.Y, -v.X * s + v.Z * k);
        (s, k) = MathF.SinCos(ax * MathF.PI / 180);
        return new(v.X, v.Y * k - v.Z * s, v.Y * s + v.Z * k);
    }

    public static void Draw(SKCanvas c, float x, float y, float size, int top, float turn, float tilt = 34, float lean = 0,
        SKColor? color = null)
    {
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * .09f))
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.42f), MaskFilter = mask })
            c.DrawOval(x + size * .10f, y + size * .52f, size * .70f, size * .34f, p);
        Vector3 Turned(Vector3 v) => Turn(v, tilt, lean, turn);
        Draw(c, x, y, size, Faces(top).Select(f => (f.Value, Turned(f.Out), Turned(f.Right), Turned(f.Down))), color);
    }

    /// <summary>
    /// A die that lies or flies in any way, without its shadow. Each face has its direction and those of its two edges, as the player sees
    /// them: to the right, down, and towards him.
    /// </summary>
    public static void Draw(SKCanvas c, float x, float y, float size,
        IEnumerable<(int Value, Vector3 Out, Vector3 Right, Vector3 Down)> faces, SKColor? color = null)
    {
        var tone = color ?? Hue.Hex(0xE5392F);
        var h = size / 2;
        var seen = faces.Where(f => f.Out.Z > .02f).OrderBy(f => f.Out.Z).ToArray();
        SKMatrix At(Vector3 n, Vector3 u, Vector3 v) => new(u.X * h, v.X * h, x + n.X * h, u.Y * h, v.Y * h, y + n.Y * h, 0, 0, 1);

        // The rounded body: every face with a thick, round-jointed edge.
        foreach (var width in new[] { size * .20f + 5, size * .20f })
            foreach (var f in seen)
            {
                using var quad = Trace(p => p.AddRect(Rect(-.90f, -.90f, 1.8f, 1.8f)));
                quad.Transform(At(f.Out, f.Right, f.Down));
                c.Outline(quad, width, width > size * .20f ? Hue.Sea900 : tone.Darker(.22f));
                if (width <= size * .20f) c.Shape(quad, tone.Darker(.22f));
            }
        var pips = tone.Red > 240 && tone.Green > 230 ? Hue.Sea800 : SKColors.White;
        foreach (var f in seen)
        {
            var light = Math.Clamp(.45f + .42f * f.Out.Z - .30f * f.Out.Y - .16f * f.Out.X, 0, 1);
            c.Save();
            var m = At(f.Out, f.Right, f.Down);
            c.Concat(in m);
            var r = Rect(-.95f, -.95f, 1.9f, 1.9f);
            c.Round(r, .30f, tone.Darker(.30f).Mix(tone.Lighter(.42f), light), tone.Darker(.36f).Mix(tone.Lighter(.20f), light));
            c.Rim(r.Inset(.05f), .26f, .045f, SKColors.White.A(.12f + .5f * light), SKColors.White.A(.05f));
            foreach (var (px, py) in Pips(f.Value))
            {
                c.Disc(px * .52f, py * .52f + .02f, f.Value == 1 ? .31f : .205f, tone.Darker(.5f).A(.55f));
                c.Disc(px * .52f, py * .52f, f.Value == 1 ? .29f : .185f,
                    pips == SKColors.White ? pips.Mix(Hue.Paper300, 1 - light) : pips);
            }
            c.Restore();
        }
    }

    static (int, int)[] Pips(int value) => value switch
    {
        1 => [(0, 0)],
        2 => [(-1, -1), (1, 1)],
        3 => [(-1, -1), (0, 0), (1, 1)],
        4 => [(-1, -1), (1, -1), (-1, 1), (1, 1)],
        5 => [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
        _ => [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)],
    };
}
