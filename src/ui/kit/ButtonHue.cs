using SkiaSharp;

namespace Orb.Game.Kit;

public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>Face (top, bottom), lip and letter colour of a button. The order of the six is that of the game's colour numbers.</summary>
public record ButtonHue(SKColor Top, SKColor Bottom, SKColor Lip, SKColor Text)
{
    public static readonly ButtonHue
        Green = new(Hue.Hex(0x189343), Hue.Hex(0x0B7832), Hue.Hex(0x06491E), SKColors.White),
        Red = new(Hue.Hex(0xDD3F37), Hue.Hex(0xBA2325), Hue.Hex(0x741013), SKColors.White),
        Blue = new(Hue.Hex(0x2380CF), Hue.Hex(0x135FAA), Hue.Hex(0x093A6E), SKColors.White),
        Orange = new(Hue.Hex(0xFFD157), Hue.Hex(0xFFA11E), Hue.Hex(0xA95500), Hue.Hex(0x4A2300)),
        DarkBlue = new(Hue.Hex(0x1D6C89), Hue.Hex(0x114B65), Hue.Hex(0x072636), SKColors.White),
        Gray = new(Hue.Hex(0x66808D), Hue.Hex(0x4F6773), Hue.Hex(0x2D414C), SKColors.White);
    /// <summary>By the game's colour numbers.</summary>
    public static readonly ButtonHue[] All = [Green, Red, Blue, Orange, DarkBlue, Gray];
    /// <summary>For whoever prescribes how the button to him looks; letters have to stand out against them.</summary>
    public static readonly ButtonHue Black = new(Hue.Hex(0x2A2A2A), Hue.Hex(0x000000), Hue.Hex(0x000000), SKColors.White),
        White = new(SKColors.White, Hue.Hex(0xF2F2F2), Hue.Hex(0xA8A8A8), SKColors.Black);
    public static readonly ButtonHue Off = new(Hue.Hex(0x9DB0B8), Hue.Hex(0x8DA2AB), Hue.Hex(0x6C828C), Hue.Sea900);

    public Ink Ink => Text == SKColors.White ? new Ink(Text, Drop: 1.6f, DropColor: Lip) : new Ink(Text);
}
