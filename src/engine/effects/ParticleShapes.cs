using SkiaSharp;

namespace Orb.Engine;

/// <summary>Draws a particle about the origin, one unit wide, with the colour of the paint.</summary>
public delegate void ParticleShape(SKCanvas canvas, SKPaint paint);

public static class ParticleShapes
{
    static readonly SKPath star = Star(), heart = SKPath.ParseSvgPathData("M0 .5 C-.9 -.1 -.35 -.75 0 -.25 C.35 -.75 .9 -.1 0 .5 Z");

    public static readonly ParticleShape Disc = (c, p) => c.DrawCircle(0, 0, .5f, p);
    public static readonly ParticleShape Strip = (c, p) => c.DrawRect(-.5f, -.26f, 1, .52f, p);
    public static readonly ParticleShape Stars = (c, p) => c.DrawPath(star, p);
    public static readonly ParticleShape Hearts = (c, p) => c.DrawPath(heart, p);

    static SKPath Star()
    {
        using var line = new SKPathBuilder();
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            var r = i % 2 == 0 ? .5f : .22f;
            if (i == 0) line.MoveTo(sin * r, -cos * r);
            else line.LineTo(sin * r, -cos * r);
        }
        line.Close();
        return line.Detach();
    }
}
