namespace Orb.Engine;

public enum Fit { Free, Minimum, Preferred }

/// <summary>Gives its node the size that its components ask for: a panel grows with its rows, a bubble with its text.</summary>
public sealed class FitContent : Component, ILayoutFitter
{
    Fit width, height;

    public Fit Width
    {
        get => width;
        set
        {
            if (width == value) return;
            width = value;
            Layout.Mark(Node);
        }
    }
    public Fit Height
    {
        get => height;
        set
        {
            if (height == value) return;
            height = value;
            Layout.Mark(Node);
        }
    }

    public float? Fitted(Axis axis) => (axis == 0 ? width : height) switch
    {
        Fit.Minimum => Layout.Min(Node, axis),
        Fit.Preferred => Layout.Preferred(Node, axis),
        _ => null,
    };

    protected override void OnEnable() => Layout.Mark(Node);
}
