using System.Numerics;

namespace Orb.Common.Client.list.list;

/// <summary>Tells when the content of a scroll view has moved by a given way.</summary>
public class ListContent : Component
{
    Vector2 _updateStep, _prevPosition;
    [NotCopied] IDisposable? _watching;

    public event Action? UpdateEvent;
    public Node RectTransform => Node;

    /// <summary>Where the content stood when it was last told.</summary>
    public Vector2 ScrollOffset => _prevPosition;

    public void Initialize(Vector2 step) => (_updateStep, _prevPosition) = (step, Node.AnchoredPosition);

    protected override void OnEnable() => _watching = Node.World!.On(Phase.Layout, Watch);
    protected override void OnDisable() => _watching?.Dispose();

    void Watch()
    {
        var moved = Vector2.Abs(Node.AnchoredPosition - _prevPosition);
        if (moved.X < _updateStep.X && moved.Y < _updateStep.Y) return;
        _prevPosition = Node.AnchoredPosition;
        UpdateEvent?.Invoke();
    }
}
