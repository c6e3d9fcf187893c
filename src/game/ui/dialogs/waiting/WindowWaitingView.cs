using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Waiting;

public class WindowWaitingView : WindowView<WindowWaitingModel>
{
    [ViewTemplate("waiting_dialog")]
    static Node Build()
    {
        var view = Build<WindowWaitingView>();
        var letters = HoppingLetters.Build(view.Node);
        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        motion.RealTime = true;
        motion.State("Closed", .16).Fade(letters, 0);
        // Short waits pass unnoticed.
        motion.State("Open", .5).Fade(letters, Ease.OutQuad, (0, 0), (.25, 0), (.5, 1));
        view.Node.Add<AnimatorTransitionController>();
        return view.Node;
    }

    [ViewSample("waiting_dialog")]
    static void Sample(Node node) => Show(node);
}
