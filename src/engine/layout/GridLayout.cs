using System.Numerics;

namespace Orb.Engine;

public enum GridFit { Flexible, FixedColumns, FixedRows }

public enum Corner { UpperLeft, UpperRight, LowerLeft, LowerRight }

/// <summary>Places children in cells of one size.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cell = new(100), spacing;
    Corner corner;
    Axis start;
    GridFit fit;
    int count = 2;
    bool centred;

    public Vector2 Cell { get => cell; set => Set(ref cell, value); }
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Where the first child stands.</summary>
    public Corner StartCorner { get => corner; set => Set(ref corner, value); }

    /// <summary>Whether rows or columns are filled first.</summary>
    public Axis StartAxis { get => start; set => Set(ref start, value); }

    /// <summary>Flexible: as many in a row as the width allows.</summary>
    public GridFit Fit { get => fit; set => Set(ref fit, value); }

    /// <summary>The number of fixed columns or rows.</summary>
    public int Count { get => count; set => Set(ref count, Math.Max(1, value)); }

    /// <summary>A last row or column that isn't full stands in the middle of its length.</summary>
    public bool CentreRest { get => centred; set => Set(ref centred, value); }

    float Length(int cells, Axis axis) => cells * (cell[(int)axis] + spacing[(int)axis]) - spacing[(int)axis];

    int Fitting(Axis axis)
    {
        var step = cell[(int)axis] + spacing[(int)axis];
        return step <= 0 ? int.MaxValue : Math.Max(1, (int)MathF.Floor((Room(axis) + spacing[(int)axis] + .001f) / step));
    }

    static int Lines(int items, int each) => (int)(((long)items + each - 1) / each);

    public override void Measure(Axis axis)
    {
        var n = Items.Count;
        var (min, preferred) = (axis, fit) switch
        {
            (Axis.Horizontal, GridFit.FixedColumns) or (Axis.Vertical, GridFit.FixedRows) => (count, count),
            (_, GridFit.FixedColumns or GridFit.FixedRows) => (Lines(n, count), Lines(n, count)),
            (Axis.Horizontal, _) => (1, (int)MathF.Ceiling(MathF.Sqrt(n))),
            _ => (Lines(n, Fitting(Axis.Horizontal)), Lines(n, Fitting(Axis.Horizontal))),
        };
        Need(axis, MathF.Max(0, Length(min, axis)), MathF.Max(0, Length(preferred, axis)), -1);
    }

    public override void Arrange(Axis axis)
    {
        var items = Items;
        var n = items.Count;
        if (n == 0) return;
        var (columns, rows) = fit switch
        {
            GridFit.FixedColumns => (count, Lines(n, count)),
            GridFit.FixedRows => (Lines(n, count), count),
            _ => (Fitting(Axis.Horizontal), Fitting(Axis.Vertical)),
        };
        var each = start == Axis.Horizontal ? columns : rows;
        var along = axis == start;
        var used = along ? Math.Min(each, n) : Lines(n, each);
        var from = Padding.Before(axis) + (Room(axis) - Length(used, axis)) * ChildAlignment.Along(axis);
        var back = axis == Axis.Horizontal
            ? corner is Corner.UpperRight or Corner.LowerRight
            : corner is Corner.LowerLeft or Corner.LowerRight;
        var (size, step) = (cell[(int)axis], cell[(int)axis] + spacing[(int)axis]);
        var (rest, aside) = centred && along && n > each && n % each != 0 ? (n - n % each, (each - n % each) * step / 2) : (n, 0);
        for (var i = 0; i < n; i++)
        {
            var place = along ? i % each : i / each;
            items[i].PlaceAlong((int)axis, from + (back ? used - 1 - place : place) * step + (i < rest ? 0 : back ? -aside : aside), size);
        }
    }
}
