using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

public abstract class WindowNetworkProblemBaseView : Component
{
    public abstract void SetState(NetworkProblemsState state);
}

/// <summary>The dialog about a lost connection: a small notice while it is being restored, and a window with a button when that has failed.</summary>
public class WindowNetworkProblemView : WindowNetworkProblemBaseView
{
    Node trying = null!;
    Label tryingText = null!, failedText = null!;
    Button reconnectButton = null!;
    WindowLook dialogFrame = null!;

    public event Action? LostFailedButtonAction;

    [ViewTemplate("Network/NetworkProblemsDialog")]
    static Node Build()
    {
        var root = new Node("NetworkProblemsDialog").Stretch();
        var view = root.Add<WindowNetworkProblemView>();

        view.trying = Kit.Sea(root, "Trying", Unit.RadiusL).Dock(.5f, .5f, 0, 0, 400, 92);
        view.tryingText = Kit.Text(view.trying, "", Fonts.Heading, Hue.Cream, Align.Left).Inside(96, 0, 20);
        InlineNetworkProblemView.Lifebuoy(view.trying, 60).Dock(0, .5f, 20, 0);

        view.dialogFrame = Kit.Window(root, "", 440, 330, name: "Failed");
        var body = view.dialogFrame.Content;
        Kit.Icon(body, "lifebuoy", shadow: true).Centred(58, 92, 116);
        view.failedText = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(132, 36, 250, 112);
        view.failedText.Upright = Upright.Middle;
        view.reconnectButton = Kit.Button(body, "", ButtonHue.Green, () => view.LostFailedButtonAction?.Invoke()).At(0, 184, 392, 54);
        view.SetState(NetworkProblemsState.ProblemDetected);
        return root;
    }

    [Inject]
    void SetTexts(ILocalizationManager texts) => SetTexts(texts.GetTextValue("LB_CONNECTION_PROBLEM_TITLE"), texts.GetTextValue("LB_CONNECTION_PROBLEM_RESTORED"),
        texts.GetTextValue("LB_CONNECTION_PROBLEM_FAILED_MSG"), texts.GetTextValue("LB_CONNECTION_PROBLEM_TRY_AGAIN"));

    void SetTexts(string title, string restoring, string failed, string tryAgain) =>
        (dialogFrame.Title, tryingText.Text, failedText.Text, reconnectButton.Caption().Text) = (title, restoring, failed, tryAgain);

    public override void SetState(NetworkProblemsState state)
    {
        if (state == NetworkProblemsState.Connecting) return;
        var failed = state == NetworkProblemsState.Failed;
        trying.Active = !failed;
        dialogFrame.Node.Active = failed;
    }

    [ViewSample("Network/NetworkProblemsDialog")]
    static void Sample(Node root)
    {
        var view = root.Get<WindowNetworkProblemView>()!;
        view.SetTexts("No connection", "Restoring the connection…", "The connection is lost. Please check your network.", "Try again");
        view.SetState(NetworkProblemsState.Failed);
        view.trying.Active = true;
        view.trying.Dock(.5f, .5f, 0, 260);
    }
}
