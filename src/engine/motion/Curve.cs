namespace Orb.Engine;

/// <summary>A line through key points, smooth or straight between them. Without points it is 0 everywhere.</summary>
public sealed class Curve
{
    readonly (double Time, double Value)[] keys;
    readonly double[] slopes;

    public Curve(params (double Time, double Value)[] keys) : this(true, keys) { }

    Curve(bool smooth, (double Time, double Value)[] keys)
    {
        this.keys = [.. keys.OrderBy(k => k.Time)];
        slopes = new double[keys.Length];
        for (var i = 0; smooth && keys.Length > 1 && i < keys.Length; i++)
        {
            var (a, b) = (this.keys[Math.Max(i - 1, 0)], this.keys[Math.Min(i + 1, keys.Length - 1)]);
            slopes[i] = b.Time > a.Time ? (b.Value - a.Value) / (b.Time - a.Time) : 0;
        }
        Smooth = smooth;
    }

    public bool Smooth { get; }
    public static Curve Straight(params (double Time, double Value)[] keys) => new(false, keys);

    /// <summary>The first value before the first point, and the last one after the last.</summary>
    public double At(double time)
    {
        if (keys.Length == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        var i = 1;
        while (i < keys.Length && keys[i].Time <= time) i++;
        if (i == keys.Length) return keys[^1].Value;
        var (a, b) = (keys[i - 1], keys[i]);
        var span = b.Time - a.Time;
        var t = (time - a.Time) / span;
        if (!Smooth) return a.Value + (b.Value - a.Value) * t;
        double t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * slopes[i - 1] + (3 * t2 - 2 * t3) * b.Value
            + (t3 - t2) * span * slopes[i];
    }
}
