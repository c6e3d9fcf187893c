using System.Collections;
using Orb.Game.Kit;

namespace Orb.Common.Client.content;

/// <summary>One whole screen gives way to the next: what was seen last fades over it.</summary>
static class ScreenFade
{
    const double Seconds = .25, Patience = .5;

    /// <param name="waits">Something else is about to cover the next screen, which would only flash up.</param>
    public static void Begin(World world, Func<bool> waits)
    {
        if (!world.Renderer.Paints) return;
        var last = world.Renderer.Snapshot();
        var canvas = new Node("ScreenFade").Stretch();
        canvas.Add<CanvasRoot>().Depth = 100;
        var picture = Kit.Group(canvas, "Last").Add<Picture>();
        picture.Sprite = new Sprite("last screen", last);
        canvas.SetParent(world.Root);
        world.Routines.Start(Fade());

        IEnumerator Fade()
        {
            yield return null;
            for (var end = Clock.RealNow + Patience; waits() && Clock.RealNow < end;) yield return null;
            picture.FadeTo(0, Seconds).RealTime().OnComplete(() =>
            {
                canvas.Destroy();
                last.Dispose();
            });
        }
    }
}
