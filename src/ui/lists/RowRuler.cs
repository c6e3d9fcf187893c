namespace Orb.Framework.UI;

/// <summary>Where the rows of a list stand. The sums are kept, so that ten thousand rows are as quick as ten.</summary>
sealed class RowRuler
{
    readonly List<float> steps = [];

    /// <summary>As far as they are summed up since the last change.</summary>
    readonly List<double> starts = [0];

    public int Count => steps.Count;

    /// <summary>From the start of a row to the start of the next one.</summary>
    public float this[int index]
    {
        get => steps[index];
        set
        {
            if (steps[index] == value) return;
            steps[index] = value;
            Forget(index);
        }
    }

    public void Insert(int index, float step)
    {
        steps.Insert(index, step);
        Forget(index);
    }
    public void RemoveAt(int index)
    {
        steps.RemoveAt(index);
        Forget(index);
    }
    public void Clear()
    {
        steps.Clear();
        Forget(0);
    }

    void Forget(int index)
    {
        if (starts.Count > index + 1) starts.RemoveRange(index + 1, starts.Count - index - 1);
    }

    /// <summary>The end of the last row for the number of rows.</summary>
    public double Start(int index)
    {
        while (starts.Count <= index) starts.Add(starts[^1] + steps[starts.Count - 1]);
        return starts[index];
    }

    /// <summary>The last row that starts at or before a place; -1 before the first one.</summary>
    public int At(double place)
    {
        var (from, to) = (0, Count);
        while (from < to)
        {
            var middle = (from + to) / 2;
            if (Start(middle) <= place) from = middle + 1;
            else to = middle;
        }
        return from - 1;
    }
}
