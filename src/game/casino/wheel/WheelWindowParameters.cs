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

public class PombyData
{
    public Node? Pomby { get; set; }

    /// <summary>The built-in one, which follows what happens.</summary>
    public bool IsDefault { get; set; }
}

public class TextData
{
    public bool IsDefaultTitleType { get; set; }
    public TitleComponent? Title { get; set; }
    public string? TitleTextParam { get; set; }
    public string? DescriptionTextParam { get; set; }
}

public class WindowWheelOfFortuneParameters : IWindowParameters
{
    public WOFWheel Wheel { get; set; } = new();
    public bool ShowGiftLabel { get; set; }
    public BackgroundData Background { get; set; } = new();
    public PombyData Pomby { get; set; } = new();
    public TextData Text { get; set; } = new();

    /// <summary>The curtains open as at the beginning of a show; otherwise only as between two acts.</summary>
    public bool FullCurtainsAnimation { get; set; }
    public bool ShowCurtains { get; set; }
}

public class WindowDoubleOrNothingParameters : IWindowParameters
{
    public WOFWheel Wheel { get; set; } = new();
    public long TriggeredByWheelId { get; set; }

    /// <summary>What is at stake.</summary>
    public long TriggeredByWinningValue { get; set; }
}

public class WindowSpinShopParameters : IWindowParameters
{
    public bool FullCurtainsAnimation { get; set; }
}
