namespace Orb.Engine;

/// <summary>Any value between two others.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);
    public static implicit operator Between((float From, float To) range) => new(range.From, range.To);
    public float Any(Random random) => From + (To - From) * random.NextSingle();
}
