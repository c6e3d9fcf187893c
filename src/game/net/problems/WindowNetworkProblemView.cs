using Orb.Bingo.Window;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

public abstract class WindowNetworkProblemBaseView : WindowView<WindowNetworkProblemModel>
{
    public abstract void SetState(NetworkProblemsState state);
}

/// <summary>Tells that the connection is being restored, and offers another try when that has failed.</summary>
public class WindowNetworkProblemView : WindowNetworkProblemBaseView
{
    Node buoy = null!;
    Label message = null!;
    Button reconnectButton = null!;

    public event Action? LostFailedButtonAction;

    [ViewTemplate("Network/NetworkProblemsDialog")]
    static Node Build()
    {
        var view = Build<WindowNetworkProblemView>("", 460, 300, close: false);
        var body = view.Look.Content;
        view.buoy = Lifebuoy.Build(body);
        view.message = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink);
        view.message.Upright = Upright.Middle;
        view.reconnectButton = Kit.Button(body, "");
        return view.Node;
    }

    public override void SetState(NetworkProblemsState state)
    {
        if (state == NetworkProblemsState.Connecting) return;
        var (failed, texts) = (state == NetworkProblemsState.Failed, LocalizationManager.Instance);
        Look.Title = texts.GetTextValue("LB_CONNECTION_PROBLEM_TITLE");
        message.Text = texts.GetTextValue(failed ? "LB_CONNECTION_PROBLEM_FAILED_MSG" : "LB_CONNECTION_PROBLEM_RESTORED");
        reconnectButton.SetText(texts.GetTextValue("LB_CONNECTION_PROBLEM_TRY_AGAIN"));
        reconnectButton.Clicked = () => LostFailedButtonAction?.Invoke();
        reconnectButton.Node.Active = failed;
        MessageLayout.Arrange(Look, buoy, message, failed ? [reconnectButton] : []);
    }

    [ViewSample("Network/NetworkProblemsDialog")]
    static void Sample(Node view)
    {
        Show(view);
        view.Get<WindowNetworkProblemView>()!.SetState(NetworkProblemsState.Failed);
    }
}
