using System.Numerics;
using SkiaSharp;

namespace Orb.Engine.Tests.Effects;

public sealed class EffectTests : IDisposable
{
    readonly World world = new(400, 300);
    readonly Sprite red = new("red", 10, 10, c => c.DrawColor(SKColors.Red));

    public void Dispose() => world.Dispose();

    void Run(double seconds)
    {
        for (var t = 0.0; t < seconds - 1e-6; t += .05) world.Step(.05);
    }

    SKColor Pixel(float x, float y)
    {
        using var bitmap = SKBitmap.FromImage(world.Renderer.Snapshot());
        return bitmap.GetPixel((int)x, (int)(300 - y));
    }

    [Fact]
    public void Particles_fly_out_of_their_rectangle_and_leave_no_trace()
    {
        var p = new Node("p", world.Root) { AnchoredPosition = new(-150, 0), SizeDelta = new(4) }.Add<Particles>();
        (p.Arc, p.Direction, p.Speed, p.Size, p.Lifetime, p.Fading) = (0, 0, 200, 20, 1, 0);
        p.Burst(1);
        Run(.5);
        Assert.Equal((SKColors.White, SKColors.Black), (Pixel(150, 150), Pixel(60, 150)));
        Run(.6);
        Assert.Equal((SKColors.Black, false), (Pixel(150, 150), p.Alive));
        p.Rate = 10;
        p.Play(.5);
        Run(.5);
        Assert.Equal((5, false, true), (p.Count, p.Emitting, p.Alive));
    }

    [Fact]
    public void Sprites_fly_from_one_canvas_to_a_moving_node_of_another()
    {
        Node Root(float scale)
        {
            var root = new Node("canvas", world.Root).Add<CanvasRoot>();
            root.Reference = new(400 / scale, 300 / scale);
            return root.Node;
        }
        var target = new Node("purse", Root(2)) { AnchoredPosition = new(50, 0), SizeDelta = new(10) };
        var flight = new Node("flight", Root(1)).Stretch().Add<Flight>();
        var landed = 0;
        (flight.Swing, flight.Arrival) = (0, 1);
        flight.Send(red, new Vector2(100, 150), target, 2, () => landed++);
        target.AnchoredPosition = new(75, 0);
        Run(.65);
        Assert.Equal((0, true), (landed, flight.Alive));
        Assert.NotEqual(SKColors.Black, Pixel(348, 150));
        Run(.2);
        Assert.Equal((2, false), (landed, flight.Alive));
        flight.Send(red, Vector2.Zero, Vector2.One, 3, () => landed++);
        flight.Node.Active = false;
        Assert.Equal(5, landed);
    }
}
