using System.Numerics;
using Orb.Engine;
using Orb.Game;
using Orb.Game.Kit;

namespace Orb.Benchmarks;

/// <summary>Scrolling through ten thousand players, a row and a half in each frame.</summary>
static class Lists
{
    public static double Scrolled()
    {
        using var world = new World();
        GameApp.FindViews();
        var canvas = new Node("Canvas");
        canvas.Add<CanvasRoot>();
        var list = Templates.Build("gallery/lists", canvas)!.FindDeep("Ranking")!;
        canvas.SetParent(world.Root);
        for (var i = 0; i < 60; i++) world.Step(1 / 60.0);
        var view = list.GetInChildren<ScrollView>()!;
        return Round.Measure(900, _ =>
        {
            view.Content!.AnchoredPosition += new Vector2(0, 90);
            world.Step(1 / 60.0);
        });
    }
}
