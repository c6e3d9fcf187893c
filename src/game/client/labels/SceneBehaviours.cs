using System.Numerics;
using Orb.Common.Util.support;

namespace Orb.Common.Client.behaviour;

/// <summary>The outline of something that others collide with: a line through points.</summary>
public class EdgeCollider2D : Component
{
    public Vector2[] points = [];
}

/// <summary>Keeps its node's outline an ellipse.</summary>
public class EllipseEdgeCollider2D : Component
{
    const float Tolerance = .01f;

    public float radiusX = 25, radiusY = 25;
    public int numPoints = 32;

    int currentNumPoints;
    float currentRadiusX, currentRadiusY;

    protected override void OnStart() => CreateEllipse();

    protected override void OnUpdate()
    {
        if (numPoints != currentNumPoints || Math.Abs(radiusX - currentRadiusX) > Tolerance
            || Math.Abs(radiusY - currentRadiusY) > Tolerance) CreateEllipse();
    }

    /// <summary>From the top clockwise, and back to it.</summary>
    void CreateEllipse()
    {
        (currentNumPoints, currentRadiusX, currentRadiusY) = (numPoints, radiusX, radiusY);
        if (Get<EdgeCollider2D>() is { } edge)
            edge.points =
            [
                .. Enumerable.Range(0, numPoints + 1).Select(i
                    => new Vector2(radiusX * MathF.Sin(MathF.Tau / numPoints * i), radiusY * MathF.Cos(MathF.Tau / numPoints * i)))
            ];
    }
}

/// <summary>Destroys its node some seconds after it came to life.</summary>
public class DestroyDelayed : Component
{
    public float timeToWait = 1;

    protected override void OnWake() => Delay.Call(timeToWait, () =>
    {
        if (Node.Exists()) Node.Destroy();
    }, real: false);
}

/// <summary>Switches its node off some seconds after each time it is switched on.</summary>
public class DisableAfterEnable : Component
{
    public double seconds;

    protected override void OnEnable() => TweenMax.delayedCall(seconds, () =>
    {
        if (Node.Exists()) Node.Active = false;
    });
}
