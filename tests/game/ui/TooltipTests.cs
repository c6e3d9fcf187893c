using System.Numerics;
using Orb.Common.Client.gui;
using Orb.Common.Client.gui.view;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Ui;

public class TooltipTests : IDisposable
{
    readonly ClientStage stage = new();

    public void Dispose() => stage.Dispose();

    void Point(float x, float y, double seconds)
    {
        stage.World.Input.Move(new(x, y));
        for (var t = 0.0; t < seconds; t += .05) stage.World.Step(.05);
    }

    Node Area(float x, float y, float width, float height)
    {
        var node = new Node("Area", stage.World.Root.Find("Scene"))
        {
            AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), AnchoredPosition = new(x, -y), SizeDelta = new(width, height)
        };
        node.Add<HitArea>();
        return node;
    }

    [Fact]
    public void It_shows_once_the_pointer_has_rested()
    {
        var target = Area(600, 300, 100, 40);
        var tip = new Tooltip("Buys cards", target);
        bool Shown() => target.GetInChildren<TooltipView>() != null;
        Point(650, 430, 1);
        Point(10, 10, 3);
        Assert.False(Shown());
        Point(650, 430, 2.9);
        Assert.False(Shown());
        Point(651, 430, .3);
        Assert.Equal(target.WorldBounds.Top + 5, tip.View!.Node.WorldBounds.Bottom, .1f);
        Point(10, 10, .1);
        Assert.False(Shown());
        target.Destroy();
        tip.Show();
    }

    [Fact]
    public void A_frame_stays_in_its_parent_and_closes_by_its_corner()
    {
        var area = Area(100, 100, 600, 400);
        var frame = new Node("Frame", area)
        { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), SizeDelta = new(300, 200), AnchoredPosition = new(50, -50) };
        frame.Add<HitArea>();
        frame.Add<SimpleInternalFrame>();
        stage.World.Step(.05);
        Drag(new(300, 500), new(20, 520));
        Assert.Equal(new(0, -30), frame.AnchoredPosition);
        Drag(new(200, 500), new(1200, 20));
        Assert.Equal(new(300, -200), frame.AnchoredPosition);

        // Pressed at the corner but let go elsewhere, it stays.
        Drag(new(690, 445), new(500, 400));
        Assert.False(frame.Destroyed);
        var corner = frame.WorldBounds;
        Drag(new(corner.Right - 10, corner.Top - 5), new(corner.Right - 10, corner.Top - 5));
        Assert.True(frame.Destroyed);
    }

    void Drag(Vector2 from, Vector2 to)
    {
        stage.World.Input.Move(from);
        stage.World.Input.Down();
        stage.World.Step(.05);
        stage.World.Input.Move(to);
        stage.World.Step(.05);
        stage.World.Input.Up();
        stage.World.Step(.05);
    }
}
