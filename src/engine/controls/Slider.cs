namespace Orb.Engine;

/// <summary>Chooses a number by its place on a way.</summary>
public class Slider : Rail, IKeyInput
{
    float min, max = 1, value, step;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            SetWithoutEvent(this.value);
        }
    }
    public float Max
    {
        get => max;
        set
        {
            max = value;
            SetWithoutEvent(this.value);
        }
    }

    /// <summary>The distance of the values that can be chosen, counted from the least, besides the greatest; 0 for all.</summary>
    public float Step
    {
        get => step;
        set
        {
            step = value;
            SetWithoutEvent(this.value);
        }
    }

    public float Value { get => value; set => Set(value, true); }
    public float Normalized { get => Place; set => Value = min + (max - min) * value; }

    public Action<float>? Changed { get; set; }

    /// <summary>The handle was let go; for everything that is too costly while it moves.</summary>
    public Action<float>? DragEnded { get; set; }

    public void SetWithoutEvent(float value) => Set(value, false);

    void Set(float wanted, bool tell)
    {
        if (step > 0) wanted = min + MathF.Round((wanted - min) / step) * step;
        wanted = Math.Clamp(wanted, MathF.Min(min, max), MathF.Max(min, max));
        var same = wanted == value;
        value = wanted;
        Show();
        if (tell && !same) OnChanged();
    }

    protected virtual void OnChanged() => Changed?.Invoke(value);
    protected override float Place => max == min ? 0 : (value - min) / (max - min);
    protected override void Move(float place) => Normalized = place;
    protected override void Drop() => DragEnded?.Invoke(value);

    public virtual void OnKey(KeyEvent e)
    {
        var way = e.Key switch { Key.Right or Key.Up => 1, Key.Left or Key.Down => -1, _ => 0 };
        if (way == 0 || !Usable) return;
        e.Used = true;
        Value += way * (step > 0 ? step : (max - min) / 20);
    }
}
