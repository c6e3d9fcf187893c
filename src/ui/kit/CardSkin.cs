using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The dress of a bingo card: frame, awning, daub and the sign of its free cell.</summary>
public record CardSkin(SKColor Tone, SKColor Deep, SKColor Awning, SKColor Daub, string Icon = "star")
{
    public static readonly CardSkin
        Sea = new(Hue.Hex(0x5CCBD6), Hue.Hex(0x2490A8), Hue.Hex(0x1A6F89), Hue.Hex(0xCB352C)),
        Sky = new(Hue.Hex(0x6DB8F2), Hue.Hex(0x1E6FBE), Hue.Hex(0x1E6FBE), Hue.Hex(0xCB352C)),
        Locked = new(Hue.Hex(0x8FA6B0), Hue.Hex(0x4F6773), Hue.Hex(0x4F6773), Hue.Hex(0xCB352C));

    /// <summary>What every card wears when it lacks one number.</summary>
    public static readonly CardSkin Almost = new(Hue.Hex(0xFF7A66), Hue.Hex(0xB52A2B), Hue.Coral, Hue.Hex(0xCB352C));
}
