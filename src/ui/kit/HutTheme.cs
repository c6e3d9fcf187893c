using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The colours of a hut, and the picture of the art folder that one sees through its window.</summary>
public readonly record struct HutTheme(SKColor Wall, SKColor Roof, string Art)
{
    public static readonly HutTheme Mint = new(Hue.Hex(0x54C4B0), Hue.Hex(0x17706B), "room-castle");
}
