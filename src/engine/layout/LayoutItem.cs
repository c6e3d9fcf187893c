namespace Orb.Engine;

/// <summary>
/// Wishes of a node towards the layout around it, stronger than what its pictures and texts say. Negative values say nothing.
/// </summary>
public sealed class LayoutItem : Component, ILayoutInput
{
    float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;
    bool ignore;
    int priority = 1;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }
    public int LayoutPriority { get => priority; set => Set(ref priority, value); }

    /// <summary>The layout neither measures nor moves the node.</summary>
    public bool Ignore
    {
        get => ignore;
        set
        {
            if (ignore == value) return;
            ignore = value;
            Layout.Mark(Node?.Parent);
            Layout.Mark(Node);
        }
    }

    /// <summary>Keeps the node at a fixed size.</summary>
    public LayoutItem Fix(float? width = null, float? height = null)
    {
        if (width is { } w)
        {
            MinWidth = PreferredWidth = w;
            FlexibleWidth = 0;
        }
        if (height is { } h)
        {
            MinHeight = PreferredHeight = h;
            FlexibleHeight = 0;
        }
        return this;
    }

    void Set<T>(ref T field, T value)
    {
        if (field!.Equals(value)) return;
        field = value;
        Layout.Mark(Node);
    }
    protected override void OnEnable() => Layout.Mark(Node);
    protected override void OnDisable() => Layout.Mark(Node);
}
