using Orb.Bingo.Backgrounds;
using Orb.Framework.WindowSystem;
using SkiaSharp;

namespace Orb.Common.WheelOfFortune;

public class BackgroundData
{
    public int Id { get; set; }
    public BackgroundView? Background { get; set; }

    /// <summary>The game's own, which takes a colour.</summary>
    public bool IsDefault { get; set; }
    public SKColor DefaultBackColor { get; set; }
}
