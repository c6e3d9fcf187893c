using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>Colour tokens. Every colour on the screen comes from here.</summary>
public static class Hue
{
    // Sea: dark surfaces, text on paper.
    public static readonly SKColor Sea950 = Hex(0x061B28), Sea900 = Hex(0x0B2C3F), Sea800 = Hex(0x0F3F57),
        Sea700 = Hex(0x165871), Sea600 = Hex(0x1F7591), Sea400 = Hex(0x4DB9CB), Sea200 = Hex(0xB9E8EC);

    // Paper: light surfaces, text on sea.
    public static readonly SKColor Paper0 = Hex(0xFFFDF7), Paper100 = Hex(0xFFF6E3), Paper200 = Hex(0xFCE8C6),
        Paper300 = Hex(0xEFCF9C), Paper500 = Hex(0xC79A60);

    // Text.
    public static readonly SKColor Ink = Sea900, InkSoft = Hex(0x4A6472), Cream = Hex(0xFFF6DF), CreamSoft = Hex(0xB9DCE3);

    // Accents.
    public static readonly SKColor Sun = Hex(0xFFC031), SunLight = Hex(0xFFE27C), SunDeep = Hex(0x8A4B00),
        Coral = Hex(0xF2503F), CoralLight = Hex(0xFF8E78), CoralDeep = Hex(0xA81F1C),
        Leaf = Hex(0x17903F), LeafLight = Hex(0x7BDB5B), Danger = Hex(0xC42A2A), Mint = Hex(0x54D3B4),
        Brass = Hex(0xD98512), Calm = Hex(0x8FEDFF), Soon = Hex(0xFF8A2E);

    // Columns B I N G O.
    public static readonly SKColor[] Column = [Hex(0x1E78E0), Hex(0xE5438F), Hex(0x27A348), Hex(0xE5392F), Hex(0xFFB412)];
    public static readonly SKColor[] ColumnDeep = [Hex(0x0C3F8F), Hex(0x8E1452), Hex(0x0C5A26), Hex(0x8E1414), Hex(0xA85C00)];

    public static SKColor Hex(uint rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
    public static SKColor A(this SKColor c, float alpha) => c.WithAlpha((byte)Math.Clamp(alpha * 255, 0, 255));

    public static SKColor Mix(this SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    public static SKColor Lighter(this SKColor c, float t) => c.Mix(SKColors.White.WithAlpha(c.Alpha), t);
    public static SKColor Darker(this SKColor c, float t) => c.Mix(Sea950.WithAlpha(c.Alpha), t);
}
