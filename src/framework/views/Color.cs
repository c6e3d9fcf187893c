using SkiaSharp;

namespace Orb.Common.Util.support;

/// <summary>A colour with components of 0 to 1, made from and read as 0 to 255. It converts to and from the engine's colour.</summary>
public sealed class Color(SKColorF engineColor)
{
    const float FACTOR = .7f;

    public static readonly Color white = new(1f, 1f, 1f), black = new(0f, 0f, 0f), darkGray = new(64u, 64, 64), red = new(1f, 0f, 0f),
        green = new(0f, 1f, 0f),
        darkGreen = new(0f, .6f, 0f), blue = new(0f, 0f, 1f), yellow = new(1f, 1f, 0f), gray = new(128u, 128, 128),
        lightGray = new(192u, 192, 192),
        magenta = new(1f, 0f, 1f), orange = new(255u, 200, 0), cyan = new(0f, 1f, 1f), transparent = new(0u, 0, 0, 0);

    public readonly SKColorF engineColor = engineColor;

    public Color() : this(1f, 1f, 1f) { }
    public Color(float r, float g, float b) : this(new SKColorF(r, g, b)) { }
    public Color(uint r, uint g, uint b, uint a = 255) : this(new SKColorF(r / 255f, g / 255f, b / 255f, a / 255f)) { }

    /// <summary>From 0xRRGGBB, or from 0xAARRGGBB when it has an alpha.</summary>
    public Color(uint value, bool hasAlpha = false) :
        this(value >> 16 & 255, value >> 8 & 255, value & 255, hasAlpha ? value >> 24 : 255)
    { }

    public SKColor ToEngineColor() => (SKColor)engineColor;
    public static SKColor ToEngineColor(int r, int g, int b, int a = 255) => new((byte)r, (byte)g, (byte)b, (byte)a);

    public static implicit operator SKColor(Color color) => color.ToEngineColor();
    public static implicit operator Color(SKColor color) => new(color);

    public uint getRed() => (uint)Scaled(engineColor.Red);
    public uint getGreen() => (uint)Scaled(engineColor.Green);
    public uint getBlue() => (uint)Scaled(engineColor.Blue);
    public int getAlpha() => Scaled(engineColor.Alpha);

    /// <summary>0xAARRGGBB.</summary>
    public int getRGB() => getAlpha() << 24 | Scaled(engineColor.Red) << 16 | Scaled(engineColor.Green) << 8 | Scaled(engineColor.Blue);

    public Color darker() => new(engineColor.Red * FACTOR, engineColor.Green * FACTOR, engineColor.Blue * FACTOR);

    public Color brighter()
    {
        var (r, g, b) = (Scaled(engineColor.Red), Scaled(engineColor.Green), Scaled(engineColor.Blue));
        return r + g + b == 0 ? new(3u, 3, 3) : new(More(r), More(g), More(b));

        static uint More(int c) => (uint)Math.Min(255, (int)((c is 1 or 2 ? 3 : c) / FACTOR));
    }

    /// <summary>Six hexadecimal digits, as rich text takes them.</summary>
    public override string ToString() => $"{getRGB() & 0xFFFFFF:x6}";

    static int Scaled(float component) => (int)(component * 255);
}
