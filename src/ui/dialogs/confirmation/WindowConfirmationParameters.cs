using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Confirmation;

public enum ConfirmationButtonColor { Green = 0, Red = 1, Blue = 2, Orange = 3, DarkBlue = 4, Gray = 5 }

public class ConfirmationButtonModel
{
    public string? Label { get; set; }
    public ConfirmationButtonColor Color { get; set; }

    /// <summary>Seconds until it can be pressed. Nobody hits by mistake what comes up under his finger.</summary>
    public double After { get; set; }

    /// <summary>Runs after the window was asked to close.</summary>
    public Action? Action { get; set; }
}

/// <summary>A notice or a question, in texts that are already localized. Without buttons it gets one to close it.</summary>
public class WindowConfirmationParameters : IWindowParameters
{
    public string? Title { get; set; }
    public string? Content { get; set; }
    public int Width { get; set; } = 260;
    public List<ConfirmationButtonModel>? Buttons { get; set; }

    /// <summary>Nobody waits for an answer: Escape or a click beside the window puts it away.</summary>
    public bool Optional { get; set; }
}
