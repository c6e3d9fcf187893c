namespace Orb.Engine;

/// <summary>Base of all that place the children of their node, and say how much room these need.</summary>
public abstract class LayoutGroup : Component, ILayoutGroup, ILayoutInput
{
    Padding padding;
    Alignment alignment;
    [NotCopied] (float Min, float Preferred, float Flexible) width, height;
    [NotCopied] readonly List<Node> items = [];

    public Padding Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children stand when they don't fill the room.</summary>
    public Alignment ChildAlignment { get => alignment; set => Set(ref alignment, value); }

    public float MinWidth => width.Min;
    public float PreferredWidth => width.Preferred;
    public float FlexibleWidth => width.Flexible;
    public float MinHeight => height.Min;
    public float PreferredHeight => height.Preferred;
    public float FlexibleHeight => height.Flexible;

    /// <summary>The children that take part, in their order.</summary>
    protected List<Node> Items
    {
        get
        {
            items.Clear();
            for (var i = 0; i < Node.Children.Count; i++)
                if (Node.Children[i] is { Active: true } child && !Layout.Ignored(child))
                    items.Add(child);
            return items;
        }
    }

    public abstract void Measure(Axis axis);
    public abstract void Arrange(Axis axis);

    protected void Need(Axis axis, float min, float preferred, float flexible)
    {
        var edges = padding.Along(axis);
        (axis == Axis.Horizontal ? ref width : ref height) = (min + edges, MathF.Max(min, preferred) + edges, flexible);
    }

    /// <summary>The room between the margins.</summary>
    protected float Room(Axis axis) => Node.Size[(int)axis] - padding.Along(axis);

    protected void Set<T>(ref T field, T value)
    {
        if (SetField(ref field, value)) Layout.Mark(Node);
    }
    protected override void OnEnable() => Layout.Mark(Node);
    protected override void OnDisable() => Layout.Mark(Node);
}
