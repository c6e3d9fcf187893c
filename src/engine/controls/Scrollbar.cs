namespace Orb.Engine;

/// <summary>Shows which part of a content is in sight, and moves it.</summary>
public class Scrollbar : Rail
{
    float value, size = .2f;
    int steps;

    public Scrollbar() => Shape = PointerShape.Arrow;

    /// <summary>From 0 to 1, in the direction of the bar.</summary>
    public float Value { get => value; set => Set(value, true); }

    /// <summary>The handle's share of the bar.</summary>
    public float Size
    {
        get => size;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (size == value) return;
            size = value;
            Show();
        }
    }

    /// <summary>The number of places where it can stand; below 2 everywhere.</summary>
    public int Steps
    {
        get => steps;
        set
        {
            steps = value;
            Set(this.value, true);
        }
    }

    public Action<float>? Changed { get; set; }

    /// <summary>The scroll view that it moves.</summary>
    internal Action<float>? Moves;

    public void SetWithoutEvent(float value) => Set(value, false);

    void Set(float wanted, bool tell)
    {
        wanted = Math.Clamp(wanted, 0, 1);
        if (steps > 1) wanted = MathF.Round(wanted * (steps - 1)) / (steps - 1);
        if (wanted == value) return;
        value = wanted;
        Show();
        if (!tell) return;
        Moves?.Invoke(value);
        Changed?.Invoke(value);
    }

    protected override float Place => value;
    protected override float Share => size;
    protected override void Move(float place) => Value = place;
}
