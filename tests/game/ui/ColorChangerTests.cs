using Orb.Bingo.Animation;
using Orb.Framework.UI.Colors;
using SkiaSharp;

namespace Orb.Game.Tests.Ui;

public sealed class ColorChangerTests : IDisposable
{
    readonly World world = new(10, 10);
    public void Dispose() => world.Dispose();

    [Fact]
    public void One_colour_tints_what_was_there_at_the_start_and_only_when_it_changes()
    {
        var node = new Node("n", world.Root);
        var hidden = new Node("hidden", node) { Active = false }.Add<HitArea>();
        hidden.Tint = SKColors.Red;
        var changer = node.Add<CanvasNestedColorChanger>();
        changer.Color = new(.5f, 1, 1, 0);
        world.Step(.1);
        Assert.Equal((new SKColor(128, 255, 255, 0), SKColors.Red), (hidden.OuterTint, hidden.Tint));
        var late = new Node("late", node).Add<HitArea>();
        hidden.OuterTint = SKColors.Blue;
        changer.Color = new(.500001f, 1, 1, 0);
        world.Step(.1);
        Assert.Equal((SKColors.Blue, SKColors.White), (hidden.OuterTint, late.OuterTint));
        changer.ForceUpdate = true;
        world.Step(.1);
        Assert.NotEqual(SKColors.Blue, hidden.OuterTint);
    }

    [Fact]
    public void A_row_of_tweens_plays_each_time_the_view_appears()
    {
        var node = new Node("n");
        node.Add<AnimationScale>()._sequence.AddRange([n => n.ScaleTo(2, .5), n => n.ScaleTo(1, .5)]);
        node.SetParent(world.Root);
        for (var round = 0; round < 2; round++)
        {
            world.Step(.5);
            Assert.Equal(2, node.Scale.X);
            world.Step(.5);
            Assert.Equal(1, node.Scale.X);
            node.Active = false;
            node.Active = true;
        }
    }
}
