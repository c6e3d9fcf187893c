using System.Numerics;

namespace Orb.Engine.Tests.Scene;

public class NodeTests
{
    sealed class Probe : Component
    {
        public readonly List<string> Calls = [];
        public Node? Other;
        public Action? Handler;
        public List<Probe> Friends = [];
        protected override void OnWake() => Calls.Add("wake");
        protected override void OnEnable() => Calls.Add("enable");
        protected override void OnDisable() => Calls.Add("disable");
        protected override void OnStart() => Calls.Add("start");
        protected override void OnUpdate() => Calls.Add("update");
        protected override void OnDestroy() => Calls.Add("destroy");
    }

    [Fact]
    public void Hooks_run_in_order_and_starting_waits_for_a_later_step()
    {
        using var world = new World();
        var view = new Node("view");
        var probe = view.Add<Probe>();
        Assert.Empty(probe.Calls);
        view.SetParent(world.Root);
        Assert.Equal(["wake", "enable"], probe.Calls);
        world.Step(.016);
        view.Active = false;
        world.Step(.016);
        view.Active = true;
        view.Destroy();
        Assert.False(view.Exists());
        Assert.Null(world.Root.Find("view"));
        world.Step(.016);
        Assert.Equal(["wake", "enable", "start", "update", "disable", "enable", "disable", "destroy"], probe.Calls);
    }

    [Fact]
    public void A_copy_refers_to_its_own_parts()
    {
        var view = new Node("view");
        var child = new Node("child", view);
        var outside = new Node("outside");
        var probe = view.Add<Probe>();
        probe.Other = child;
        probe.Friends.Add(child.Add<Probe>());
        probe.Handler = () => { child.Name = "touched"; outside.Name = "reached"; };

        var copy = view.Clone();
        var twin = copy.Get<Probe>()!;
        Assert.Same(copy.Children[0], twin.Other);
        Assert.Same(copy.Children[0].Get<Probe>(), twin.Friends[0]);
        twin.Handler!();
        Assert.Equal(("child", "touched", "reached"), (child.Name, copy.Children[0].Name, outside.Name));
    }

    [Fact]
    public void Rectangles_follow_anchors_and_keep_their_place_when_moved_to_another_parent()
    {
        var root = new Node("root") { SizeDelta = new(400, 200), Pivot = Vector2.Zero };
        var box = new Node("box", root).Stretch(10, 20, 30, 40);
        Assert.Equal(new Vector2(360, 140), box.Size);
        var corner = new Node("corner", box).Place(5, 6, 50, 10);
        Assert.Equal(new Box(15, 200 - 40 - 6 - 10, 50, 10), corner.WorldBounds);
        root.SizeDelta = new(500, 200);
        Assert.Equal(460, box.Size.X);

        var turned = new Node("turned", root) { Rotation = 30, Scale = new(2, 2), AnchoredPosition = new(33, 4) };
        var before = corner.ToWorld(new(7, 3));
        corner.SetParent(turned, keepWorld: true);
        Assert.True((corner.ToWorld(new(7, 3)) - before).Length() < .01f);
    }
}
