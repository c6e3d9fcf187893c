using System.Numerics;

namespace Orb.Engine;

/// <summary>
/// The usual changes of nodes and graphics. They end with the node, and <see cref="Tween.Kill(object, bool)"/> finds them by it.
/// </summary>
public static class NodeTweens
{
    public static Tween<Vector2> MoveTo(this Node node, Vector2 anchored, double seconds)
        => Tween.To(() => node.AnchoredPosition, v => node.AnchoredPosition = v, anchored, seconds).On(node);
    public static Tween<float> MoveXTo(this Node node, float x, double seconds) => Tween.To(() => node.AnchoredPosition.X,
        v => node.AnchoredPosition = node.AnchoredPosition with { X = v }, x, seconds).On(node);
    public static Tween<float> MoveYTo(this Node node, float y, double seconds) => Tween.To(() => node.AnchoredPosition.Y,
        v => node.AnchoredPosition = node.AnchoredPosition with { Y = v }, y, seconds).On(node);
    public static Tween<Vector2> MoveWorldTo(this Node node, Vector2 place, double seconds)
        => Tween.To(() => node.WorldPosition, v => node.WorldPosition = v, place, seconds).On(node);
    public static Tween<Vector2> ScaleTo(this Node node, Vector2 scale, double seconds)
        => Tween.To(() => node.Scale, v => node.Scale = v, scale, seconds).On(node);
    public static Tween<Vector2> ScaleTo(this Node node, float scale, double seconds) => node.ScaleTo(new Vector2(scale), seconds);
    public static Tween<float> ScaleXTo(this Node node, float x, double seconds)
        => Tween.To(() => node.Scale.X, v => node.Scale = node.Scale with { X = v }, x, seconds).On(node);
    public static Tween<float> ScaleYTo(this Node node, float y, double seconds)
        => Tween.To(() => node.Scale.Y, v => node.Scale = node.Scale with { Y = v }, y, seconds).On(node);
    public static Tween<Vector2> SizeTo(this Node node, Vector2 size, double seconds)
        => Tween.To(() => node.SizeDelta, v => node.SizeDelta = v, size, seconds).On(node);

    /// <summary>Degrees; 720 from 0 are two whole turns.</summary>
    public static Tween<float> TurnTo(this Node node, float degrees, double seconds)
        => Tween.To(() => node.Rotation, v => node.Rotation = v, degrees, seconds).On(node);

    /// <summary>Fades the whole tree below the node.</summary>
    public static Tween<float> FadeTo(this Node node, float alpha, double seconds) => node.GetOrAdd<CanvasGroup>().FadeTo(alpha, seconds);
    public static Tween<float> FadeTo(this CanvasGroup group, float alpha, double seconds)
        => Tween.To(() => group.Alpha, v => group.Alpha = v, alpha, seconds).On(group.Node);
    public static Tween<float> FadeTo(this Graphic graphic, float alpha, double seconds)
        => Tween.To(() => graphic.Alpha, v => graphic.Alpha = v, alpha, seconds).On(graphic.Node);
}
