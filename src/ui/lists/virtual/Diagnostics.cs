namespace Orb.Framework.UI.VirtualList;

// For trying out how lists answer to rows that change their height.

public class TestExpandCollapse : Component, IPointerClick
{
    const float High = 288, Low = 144;
    bool _expanded;

    /// <summary>The upper edge stays in its place.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        _expanded = !_expanded;
        Node.Height = _expanded ? High : Low;
        Node.AnchoredPosition += new System.Numerics.Vector2(0, (High - Low) / (_expanded ? -2 : 2));
    }
}

public class TestRtChange : Component
{
    protected override void OnRectChanged() => OrbLog.Log(Bingo.Client.Logger.OrbLogType.Ui, "rt dim changed: {0} rect: {1}x{2}",
        Node.SizeDelta, Node.Width, Node.Height);
}
