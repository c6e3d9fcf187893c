using System.Numerics;
using Orb.Common.Client.behaviour;

namespace Orb.Game.Tests.Client;

public class SceneBehaviourTests
{
    [Fact]
    public void An_outline_follows_its_ellipse()
    {
        using var world = new World();
        var node = new Node("Ball", world.Root);
        var (edge, ellipse) = (node.Add<EdgeCollider2D>(), node.Add<EllipseEdgeCollider2D>());
        world.Step(.01);
        Assert.Equal(33, edge.points.Length);
        Assert.Equal((new(0, 25), new(25, 0), new(0, 25)), (Round(edge.points[0]), Round(edge.points[8]), Round(edge.points[32])));

        var before = edge.points;
        ellipse.radiusX += .005f;
        world.Step(.01);
        Assert.Same(before, edge.points);
        (ellipse.radiusY, ellipse.numPoints) = (10, 4);
        world.Step(.01);
        Assert.Equal([new(0, 10), new(25, 0), new(0, -10), new(-25, 0), new(0, 10)], edge.points.Select(Round));

        static Vector2 Round(Vector2 p) => new(MathF.Round(p.X) + 0, MathF.Round(p.Y) + 0);
    }

    [Fact]
    public void Nodes_go_or_rest_after_their_time()
    {
        using var world = new World();
        Node Add<T>(Action<T> set) where T : Component, new()
        {
            var node = new Node(typeof(T).Name);
            set(node.Add<T>());
            node.SetParent(world.Root);
            return node;
        }
        var (brief, shy) = (Add<DestroyDelayed>(d => d.timeToWait = .5f), Add<DisableAfterEnable>(d => d.seconds = .5));
        world.Step(.3);
        Assert.True(brief.Exists() && shy.Active);
        world.Step(.3);
        Assert.False(brief.Exists() || shy.Active);
        shy.Active = true;
        world.Step(.3);
        Assert.True(shy.Active);
        world.Step(.3);
        Assert.False(shy.Active);
    }
}
