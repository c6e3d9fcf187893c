namespace Orb.Engine;

/// <summary>Places children side by side from left to right.</summary>
public sealed class RowLayout : StackLayout
{
    protected override Axis Main => Axis.Horizontal;
}

/// <summary>Places children one below the other from the top.</summary>
public sealed class ColumnLayout : StackLayout
{
    protected override Axis Main => Axis.Vertical;
}

/// <summary>
/// A row or column. Where it controls the children's sizes, they get at least their minimum, then their preferred size,
/// and what is left over goes to the flexible ones; elsewhere they keep the size they have.
/// </summary>
public abstract class StackLayout : LayoutGroup
{
    float spacing;
    bool width, height, expandWidth, expandHeight, reversed;

    protected abstract Axis Main { get; }

    public float Spacing { get => spacing; set => Set(ref spacing, value); }
    public bool ControlWidth { get => width; set => Set(ref width, value); }
    public bool ControlHeight { get => height; set => Set(ref height, value); }

    /// <summary>Every child takes a share of the room that is left over.</summary>
    public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }
    public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    /// <summary>The last child comes first.</summary>
    public bool Reversed { get => reversed; set => Set(ref reversed, value); }

    bool Controls(Axis axis) => axis == 0 ? width : height;
    bool Expands(Axis axis) => axis == 0 ? expandWidth : expandHeight;

    (float Min, float Preferred, float Flexible) Wish(Node child, Axis axis)
    {
        var extra = Expands(axis) ? 1f : 0;
        if (Controls(axis)) return (Layout.Min(child, axis), Layout.Preferred(child, axis), MathF.Max(Layout.Flexible(child, axis), extra));
        var size = Own(child, axis);
        return (size, size, extra);
    }

    /// <summary>The size of a child that sizes itself, perhaps to its content only later in this pass.</summary>
    static float Own(Node child, Axis axis) => Layout.Fitter(child)?.Fitted(axis) ?? child.Size[(int)axis];

    public override void Measure(Axis axis)
    {
        var items = Items;
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in items)
        {
            var wish = Wish(child, axis);
            if (axis == Main)
                (min, preferred, flexible) = (min + wish.Min + spacing, preferred + wish.Preferred + spacing, flexible + wish.Flexible);
            else
                (min, preferred, flexible) = (MathF.Max(min, wish.Min), MathF.Max(preferred, wish.Preferred),
                    MathF.Max(flexible, wish.Flexible));
        }
        var last = axis == Main && items.Count > 0 ? spacing : 0;
        Need(axis, min - last, preferred - last, flexible);
    }

    public override void Arrange(Axis axis)
    {
        var items = Items;
        if (reversed) items.Reverse();
        if (axis == Main) ArrangeAlong(items, axis);
        else ArrangeAcross(items, axis);
    }

    void ArrangeAcross(List<Node> items, Axis axis)
    {
        var room = Room(axis);
        foreach (var child in items)
        {
            var (min, preferred, flexible) = Wish(child, axis);
            var size = Controls(axis) ? MathF.Max(min, flexible > 0 ? room : MathF.Min(room, preferred)) : preferred;
            child.PlaceAlong((int)axis, Padding.Before(axis) + (room - size) * ChildAlignment.Along(axis), size);
        }
    }

    void ArrangeAlong(List<Node> items, Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in items)
        {
            var wish = Wish(child, axis);
            (min, preferred, flexible) = (min + wish.Min, preferred + wish.Preferred, flexible + wish.Flexible);
        }
        var room = Room(axis) - spacing * Math.Max(0, items.Count - 1);
        var surplus = room - preferred;
        var at = Padding.Before(axis) + (surplus > 0 && flexible == 0 ? surplus * ChildAlignment.Along(axis) : 0);
        var grown = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        var share = surplus > 0 && flexible > 0 ? surplus / flexible : 0;
        foreach (var child in items)
        {
            var wish = Wish(child, axis);
            var cell = float.Lerp(wish.Min, wish.Preferred, grown) + wish.Flexible * share;
            var size = Controls(axis) ? cell : wish.Preferred;
            child.PlaceAlong((int)axis, at + (cell - size) * ChildAlignment.Along(axis), size);
            at += cell + spacing;
        }
    }
}
