using System.Numerics;
using Orb.Common.Util.support;
using SkiaSharp;
using TweenMax = Orb.Common.Util.support.TweenMax;

namespace Orb.Game.Tests.Framework;

public sealed class TweenMaxTests : IDisposable
{
    sealed class Patch : Graphic
    {
        protected override void Paint(SKCanvas canvas, SKSize size) => canvas.DrawColor(SKColors.White);
    }

    readonly World world = new(200, 200);
    readonly Node node;
    readonly Patch patch;

    public TweenMaxTests()
    {
        node = new Node("n", world.Root) { AnchoredPosition = new(3.5f, 5.5f) };
        patch = node.Add<Patch>();
    }

    public void Dispose() => world.Dispose();
    void Tick(double seconds = 1) => world.Tweens.Tick(seconds, seconds);

    [Fact]
    public void Values_end_at_whole_numbers()
    {
        var (i, l, f, back) = (0, 0L, 0f, 4);
        TweenMax.to(new TweenMax.AnimValue<int>(() => i, v => i = v), 1, 7.9);
        TweenMax.to(new TweenMax.AnimValue<long>(() => l, v => l = v), 1, -2.7);
        TweenMax.to(new TweenMax.AnimValue<float>(() => f, v => f = v), 1, 2.7);
        TweenMax.from(new TweenMax.AnimValue<int>(() => back, v => back = v), 1, 9.9, ease: t => t);
        Assert.Equal(9, back);
        Tick();
        Assert.Equal((7, -2, 2, 4), (i, l, f, back));
    }

    [Fact]
    public void Auto_alpha_switches_the_node_and_plain_alpha_never_does()
    {
        node.Active = false;
        patch.Alpha = 0;
        TweenMax.to(patch, 1, autoAlpha: 1, delay: .5);
        Tick(.4);
        Assert.False(node.Active);
        Tick(.2);
        Assert.True(node.Active);
        Tick();
        Assert.Equal(1, patch.Alpha);
        TweenMax.to(patch, 1, alpha: 0);
        Tick();
        Assert.Equal((0, true), (patch.Alpha, node.Active));
        TweenMax.to(patch, 1);
        Tick();
        bool? seen = null;
        TweenMax.to(patch, 1, autoAlpha: 0, onComplete: () => seen = node.Active);
        Tick();
        Assert.Equal((0, false), (patch.Alpha, seen));
    }

    public static TheoryData<Func<Node, Tween?>, Vector2?> Moves => new()
    {
        { n => TweenMax.to(n, 1, x: 10), new(10, 5.5f) },
        { n => TweenMax.to(n, 1, x: 10, y: 20), new(10, 20) },
        // The node's pivot stands at (103.5, 105.5) in the scene.
        { n => TweenMax.to(n, 1, x: "40"), new(-37, 5.5f) },
        { n => TweenMax.to(n, 1, x: "40", y: "-10"), new(-36.5f, 15.5f) },
        { n => TweenMax.from(n, 1, x: "40"), new(3.5f, 5.5f) },
        { n => TweenMax.fromTo(n, 1, xFrom: 1, xTo: 2), new(2, 5.5f) },
        { n => TweenMax.fromTo(n, 1, "10", "20"), new(-26, 5) },
        { n => TweenMax.fromTo(n, 1, "10", "20", "1", "2"), new(-26, 2) },
        { n => TweenMax.fromTo(n, 1, xFrom: 1, yTo: 2), null },
        { n => TweenMax.to(n, 1, scale: null), null },
    };

    [Theory, MemberData(nameof(Moves))]
    public void Places(Func<Node, Tween?> start, Vector2? end)
    {
        var tween = start(node);
        Assert.Equal(end != null, tween != null);
        Tick();
        Assert.Equal(end ?? new(3.5f, 5.5f), node.AnchoredPosition);
    }

    [Fact]
    public void A_text_that_is_no_number_starts_nothing()
    {
        Assert.Throws<FormatException>(() => TweenMax.to(node, 1, x: "4", y: "up"));
        Assert.Equal(0, world.Tweens.Count);
    }

    [Fact]
    public void Scaling_around_the_centre_gives_the_pivot_back_unless_it_is_killed()
    {
        node.Pivot = Vector2.Zero;
        TweenMax.to(node, 1, transformAroundCenter: true, scaleX: 2, scaleY: 3, delay: 1);
        Assert.Equal(new(.5f), node.Pivot);
        Tick(2);
        Assert.Equal((Vector2.Zero, new(2, 3)), (node.Pivot, node.Scale));
        TweenMax.from(node, 1, transformAroundCenter: true, scale: 0)!.Kill();
        Assert.Equal((new(.5f), Vector2.Zero), (node.Pivot, node.Scale));
    }

    [Fact]
    public void A_picture_is_tinted_and_changes_several_things_at_once()
    {
        TweenMax.to(patch, 1, Color.red, 1);
        TweenMax.fromTo(patch, 1, alphaFrom: 0, alphaTo: .4, scaleXFrom: 1, scaleXTo: 5);
        Tick();
        Assert.Equal((1, SKColors.Red, 102, new(5, 1)), (patch.Wash, patch.WashTone, patch.Tint.Alpha, node.Scale));
        patch.Alpha = 1;
        world.Step(0);
        using var picture = SKBitmap.FromImage(world.Renderer.Snapshot());
        Assert.Equal(SKColors.Red, picture.GetPixel(100, 100));
    }

    [Fact]
    public void Delayed_sounds_are_cancelled_together_and_run_in_real_time()
    {
        var calls = "";
        world.TimeScale = 0;
        TweenMax.delayedCall(.5, () => calls += "call ");
        TweenMax.delayedCallSound(.5, () => calls += "sound ");
        TweenMax.delayedCallSound(.5, () => calls += "sound ");
        Tween.Kill(TweenMax.DelayCallTargetId);
        world.Step(1);
        Assert.Equal("call ", calls);
    }

    [Fact]
    public void Several_are_appended_at_the_same_moment()
    {
        var starts = new List<float>();
        var s = new Sequence();
        Tween Mark() => Tween.Call(1).OnStart(() => starts.Add(s.currentTime()));
        s.appendMultiple(Mark(), Mark()).appendMultiple(Mark()).insert(Mark(), .5);
        Assert.Equal(2, s.duration());
        for (var i = 0; i < 8; i++) Tick(.25);
        Assert.Equal([.25f, .25f, .5f, 1], starts);
    }
}
