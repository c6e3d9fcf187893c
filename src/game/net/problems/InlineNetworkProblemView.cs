using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

/// <summary>A strip that slides in from above while the connection is restored, so that the game stays in sight.</summary>
public class InlineNetworkProblemView : WindowNetworkProblemBaseView
{
    const float Height = 60, Out = Height + 40;

    Label text = null!;
    Animator animator = null!;

    [ViewTemplate("PopUpConnection")]
    static Node Build()
    {
        var root = new Node("PopUpConnection").Stretch();
        var view = root.Add<InlineNetworkProblemView>();
        var strip = Kit.Sea(root, "Strip", Unit.RadiusL).Dock(.5f, 1, 0, -14, 350, Height);
        var buoy = Lifebuoy(strip, 44).Dock(0, .5f, 14, 0);
        var check = Kit.Icon(strip, "check", shadow: true, name: "Check").Node.Dock(0, .5f, 14, 0, 44, 44);
        view.text = Kit.Text(strip, "", Fonts.Strong, Hue.Cream, Align.Left).Inside(70, 0, 16);

        var (shown, hidden) = (strip.AnchoredPosition, strip.AnchoredPosition with { Y = Out });
        strip.AnchoredPosition = hidden;
        check.Active = false;
        var a = view.animator = root.Add<Animator>();
        a.RealTime = true;
        a.State("hidden");
        a.State("problemDetected", .3).Move(strip, shown, Ease.OutBack);
        a.State("reconnect", .3).Move(strip, shown, Ease.OutBack);
        a.State("reconnectSuccess", 1.9).Move(strip, Ease.InQuad, (0, shown), (1.7, shown), (1.9, hidden)).Active(check).Active(buoy, false);
        a.State("reconnectFail", .2).Move(strip, hidden, Ease.InQuad);
        return root;
    }

    /// <summary>It rocks on the waves while something is under way.</summary>
    internal static Node Lifebuoy(Node parent, float size)
    {
        var place = Kit.Group(parent, "Buoy").Dock(0, .5f, 0, 0, size, size);
        var buoy = Kit.Icon(place, "lifebuoy", shadow: true).Node;
        var waves = buoy.Add<Animator>();
        waves.RealTime = true;
        waves.State("Rocking", .9).Turn(buoy, Ease.InOutSine, (0, 14), (.9, -14)).Loop(mirrored: true);
        return place;
    }

    [Inject]
    void SetTexts(ILocalizationManager texts) => text.Text = texts.GetTextValue("LB_CONNECTION_PROBLEM_RESTORED");

    public override void SetState(NetworkProblemsState state)
    {
        if (!Node.ActiveInTree) return;
        animator.Trigger(state switch
        {
            NetworkProblemsState.ProblemDetected => "problemDetected",
            NetworkProblemsState.Connecting => "reconnect",
            NetworkProblemsState.Reconnected => "reconnectSuccess",
            _ => "reconnectFail",
        });
    }

    [ViewSample("PopUpConnection")]
    static void Sample(Node root)
    {
        var view = root.Get<InlineNetworkProblemView>()!;
        view.text.Text = "Restoring the connection…";
        view.SetState(NetworkProblemsState.ProblemDetected);
    }
}
