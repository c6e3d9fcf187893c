using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Waiting;

public class WindowWaitingView : WindowView<WindowWaitingModel>
{
    [ViewTemplate("waiting_dialog")]
    static Node Build()
    {
        var view = Build<WindowWaitingView>();
        HoppingLetters.BuildLate(view.Node);
        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        motion.RealTime = true;
        motion.State("Closed", .12).Fade(view.Node, 0);
        // It counts as open at once, so that an answer can end it at once.
        motion.State("Open", .01).Fade(view.Node, 1, time: .01);
        view.Node.Add<AnimatorTransitionController>();
        return view.Node;
    }

    [ViewSample("waiting_dialog")]
    static void Sample(Node node) => Show(node);
}
