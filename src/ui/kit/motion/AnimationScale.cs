namespace Orb.Bingo.Animation;

/// <summary>Plays tweens one after the other each time the view appears. They are made again for each run, for the given node.</summary>
public sealed class AnimationScale : Component
{
    public List<Func<Node, Tween>> _sequence { get; } = [];
    protected override void OnEnable() => new Curve(_sequence).PlaySequence(Node);
}

/// <summary>A row of tweens that any node can play.</summary>
public sealed class Curve(IReadOnlyList<Func<Node, Tween>> _sequence)
{
    public Sequence PlaySequence(Node go)
    {
        var sequence = new Sequence().On(go);
        foreach (var make in _sequence) sequence.Append(make(go));
        return sequence;
    }
}
