using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>A value between two others. What can't be mixed takes the second one at once.</summary>
static class Blend<T>
{
    static readonly Func<T, T, double, T>? mix = Blend.For(typeof(T)) as Func<T, T, double, T>;

    public static bool Mixes => mix != null;
    public static T Between(T a, T b, double part) => part == 1 || mix == null ? b : part == 0 ? a : mix(a, b, part);
}

static class Blend
{
    internal static Delegate? For(Type type) =>
        type == typeof(float) ? (float a, float b, double p) => (float)(a + (b - a) * p)
        : type == typeof(double) ? (double a, double b, double p) => a + (b - a) * p
        : type == typeof(int) ? (int a, int b, double p) => (int)Math.Round(a + ((double)b - a) * p)
        : type == typeof(long) ? (long a, long b, double p) => a + (long)Math.Round(((double)b - a) * p)
        : type == typeof(Vector2) ? (Vector2 a, Vector2 b, double p) => a + (b - a) * (float)p
        : type == typeof(SKColor) ? (SKColor a, SKColor b, double p) => new SKColor(Byte(a.Red, b.Red, p), Byte(a.Green, b.Green, p),
            Byte(a.Blue, b.Blue, p), Byte(a.Alpha, b.Alpha, p))
        : null;

    static byte Byte(byte a, byte b, double p) => (byte)Math.Clamp(Math.Round(a + (b - a) * p), 0, 255);
}
