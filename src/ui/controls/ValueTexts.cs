namespace Orb.Common.Client.gui.scripts;

/// <summary>
/// Shows a slider's value as a percentage on the label beside it, plain or rich. Add <see cref="UpdateLabel"/> to what the slider calls.
/// </summary>
public class ShowSliderValueText : Component
{
    public bool showPercentSymbol = true;

    public void UpdateLabel(float value)
    {
        if (Get<IText>() is { } label) label.Text = MathF.Round(value * 100) + (showPercentSymbol ? "%" : "");
    }
}
