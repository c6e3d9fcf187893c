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
        public HashSet<Node> Others = [];
        public IReadOnlyList<Node> Parts = [];
        public Node[,] Grid = new Node[0, 0];
        public Dictionary<string, int> Numbers = new(StringComparer.OrdinalIgnoreCase);
        public Tween? Running;
        public Action? Enabling;
        protected override void OnWake() => Calls.Add("wake");
        protected override void OnEnable()
        {
            Calls.Add("enable");
            Enabling?.Invoke();
        }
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
        using var world = new World();
        var view = new Node("view");
        var child = new Node("child", view);
        var outside = new Node("outside");
        var probe = view.Add<Probe>();
        probe.Other = child;
        probe.Others.Add(child);
        probe.Parts = [child, outside];
        probe.Grid = new[,] { { outside, child } };
        probe.Numbers["One"] = 1;
        probe.Running = Tween.Call(1);
        probe.Friends.Add(child.Add<Probe>());
        probe.Handler = () =>
        {
            child.Name = "touched";
            outside.Name = "reached";
        };

        var copy = view.Clone();
        var twin = copy.Get<Probe>()!;
        Assert.Same(copy.Children[0], twin.Other);
        Assert.Same(copy.Children[0].Get<Probe>(), twin.Friends[0]);
        Assert.Equal([copy.Children[0]], twin.Others);
        Assert.Equal([copy.Children[0], outside], twin.Parts);
        Assert.Equal((outside, copy.Children[0]), (twin.Grid[0, 0], twin.Grid[0, 1]));
        Assert.Equal(1, twin.Numbers["ONE"]);
        Assert.Null(twin.Running);
        twin.Handler!();
        Assert.Equal(("child", "touched", "reached"), (child.Name, copy.Children[0].Name, outside.Name));
    }

    [Fact]
    public void Whoever_leaves_while_a_tree_wakes_takes_nobody_along()
    {
        using var world = new World();
        var view = new Node("view");
        var probes = Enumerable.Range(0, 6).Select(i => new Node($"{i}", view).Add<Probe>()).ToArray();
        var second = probes[3].Node.Add<Probe>();
        probes[1].Enabling = () => probes[1].Node.Destroy();
        probes[2].Enabling = () => probes[0].Node.SetParent(world.Root);
        probes[3].Enabling = () => probes[3].Remove();
        probes[4].Enabling = () => new Node("new", view).Index = 0;
        view.SetParent(world.Root);
        Assert.All([probes[0], probes[2], probes[4], probes[5], second], p => Assert.Equal(["wake", "enable"], p.Calls));
    }

    [Fact]
    public void A_scene_starts_anew_whatever_was_running_and_leaves_survivors_alone()
    {
        using var world = new World();
        Node old = new("old", world.Root), kept = new("kept", world.Root) { SurvivesReload = true };
        System.Collections.IEnumerator Endless()
        {
            while (true) yield return null;
        }
        var (ended, going) = (old.Add<Probe>().StartRoutine(Endless()), kept.Add<Probe>().StartRoutine(Endless()));
        var (gone, moving) = (old.MoveXTo(100, 1), kept.MoveXTo(100, 1));
        (world.TimeScale, world.Input.Enabled) = (0, false);
        // In the middle of everything that a frame runs through.
        Tween.Call(0, world.Clear).RealTime();
        Tween.Call(1);
        world.Step(.016);
        world.Step(.5);
        Assert.Equal((false, true, false, true), (ended.Running, going.Running, gone.Alive, moving.Alive));
        Assert.Equal((1, true, true), (world.Root.Children.Count, world.Input.Enabled, kept.AnchoredPosition.X > 1));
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
