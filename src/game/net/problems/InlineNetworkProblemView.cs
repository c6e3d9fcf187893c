using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

/// <summary>A strip that slides in from above while the connection is restored, so that the game stays in sight.</summary>
public class InlineNetworkProblemView : WindowNetworkProblemBaseView
{
    const float Height = 60, Out = Height + 40;

    Label text = null!;
    Node buoy = null!, check = null!;

    [ViewTemplate("PopUpConnection")]
    static Node Build()
    {
        var view = Build<InlineNetworkProblemView>();
        var strip = Kit.Sea(view.Node, "Strip", Unit.RadiusL).Dock(.5f, 1, 0, -14, 350, Height);
        view.buoy = Lifebuoy.Build(strip).Dock(0, .5f, 14, 0, 44, 44);
        view.check = Kit.Icon(strip, "check", shadow: true, name: "Check").Node.Dock(0, .5f, 14, 0, 44, 44);
        view.text = Kit.Text(strip, "", Fonts.Strong, Hue.Cream, Align.Left).Inside(70, 0, 16);

        var (shown, hidden) = (strip.AnchoredPosition, strip.AnchoredPosition with { Y = Out });
        strip.AnchoredPosition = hidden;
        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        motion.RealTime = true;
        motion.State("Closed", .2).Move(strip, hidden, Ease.InQuad);
        motion.State("Open", .3).Move(strip, shown, Ease.OutBack);
        // A connection that is back at once goes unnoticed.
        var late = strip.Add<Animator>().Intro("Late");
        late.RealTime = true;
        late.State("Late", .65).Fade(strip, Ease.OutQuad, (0, 0), (.5, 0), (.65, 1));
        view.Node.Add<AnimatorTransitionController>();
        return view.Node;
    }

    public override void SetState(NetworkProblemsState state)
    {
        var over = state == NetworkProblemsState.Reconnected;
        (buoy.Active, check.Active) = (!over, over);
        text.Text = Text(over ? "LB_CONNECTION_PROBLEM_OVER" : "LB_CONNECTION_PROBLEM_RESTORED");
    }

    [ViewSample("PopUpConnection")]
    static void Sample(Node view)
    {
        Show(view);
        view.Get<InlineNetworkProblemView>()!.SetState(NetworkProblemsState.ProblemDetected);
    }
}

static class Lifebuoy
{
    /// <summary>It rocks on the waves while something is under way.</summary>
    public static Node Build(Node parent)
    {
        var place = Kit.Group(parent, "Buoy");
        var buoy = Kit.Icon(place, "lifebuoy", shadow: true).Node;
        var waves = buoy.Add<Animator>();
        waves.RealTime = true;
        waves.State("Rocking", .9).Turn(buoy, Ease.InOutSine, (0, 14), (.9, -14)).Loop(mirrored: true);
        return place;
    }
}
