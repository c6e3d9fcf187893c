using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Missions.Daily;

/// <summary>Explains the daily missions in three steps.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class DailyMissionsWelcomeWindowController : WindowController<DailyMissionsWelcomeWindowView, DailyMissionsWelcomeWindowModel>
{
    protected override void OnApplyView(DailyMissionsWelcomeWindowView view)
    {
        view.OnContinue += Close;
        view.OnSkip += view.SkipIntroduction;
    }
}

public class DailyMissionsWelcomeWindowModel : WindowModel;

public class DailyMissionsWelcomeWindowView : WindowView<DailyMissionsWelcomeWindowModel>
{
    const float Left = 236, Width = 420, Step = 112;
    const double Pause = .7;
    static readonly (string Icon, string Text)[] said =
    [
        ("missions", "LB_PERSONAL_MISSION_WELCOME_DIALOG_STEP1_DESCRIPTION"),
        ("dauber", "LB_PERSONAL_MISSION_WELCOME_DIALOG_STEP2_DESCRIPTION"),
        ("gift", "LB_PERSONAL_MISSION_WELCOME_DIALOG_STEP3_DESCRIPTION"),
    ];

    readonly List<Node> steps = [];
    Button next = null!, skip = null!;

    public event Action? OnContinue, OnSkip;

    [ViewTemplate("MissionsPersonalWelcomePopup")]
    static Node Build()
    {
        var view = Build<DailyMissionsWelcomeWindowView>("", Left + Width + 48, 500, close: false);
        var body = view.Look.Content;
        Kit.Art(Kit.Outlook(body).At(0, 0, 212, 412), "puffin-cheer", name: "Host").Node.Dock(.5f, 0, 3, 21, 212, 283);
        for (var i = 0; i < said.Length; i++)
        {
            var step = Kit.Paper(body, "Step" + (i + 1)).At(Left, i * Step, Width, Step - 12);
            Kit.Icon(step, said[i].Icon, shadow: true).Centred(52, (Step - 12) / 2, 62);
            var words = Kit.Paragraph(step, "", Fonts.Strong, Hue.Ink).Inside(98, 8, 14, 8);
            words.Upright = Upright.Middle;
            words.Localize(said[i].Text);
            view.steps.Add(step);
        }
        view.next = view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Continue");
        view.next.Node.Dock(0, 0, Left, 0, Width, 56);
        view.skip = Kit.Button(body, "", ButtonHue.Gray, size: 18, name: "Skip");
        view.skip.Node.Dock(0, 0, Left, 0, Width, 56);
        return view.Node;
    }

    protected override void OnApplyModel(DailyMissionsWelcomeWindowModel model)
    {
        Look.Title = Text("LB_PERSONAL_MISSION_WELCOME_DIALOG_TITLE");
        next.SetText(Text("LB_CONTINUE"));
        skip.SetText(Text("LB_SKIP"));
        next.Clicked = () => OnContinue?.Invoke();
        skip.Clicked = () => OnSkip?.Invoke();
        // The steps come one after the other.
        next.Node.Active = false;
        for (var i = 0; i < steps.Count; i++) steps[i].FadeTo(1, .3).From(0).Delay(.2 + i * Pause).RealTime().On(this);
        Tween.Call(.2 + steps.Count * Pause, SkipIntroduction).RealTime().On(this);
    }

    public void SkipIntroduction()
    {
        foreach (var step in steps) step.FadeTo(1, 0);
        Tween.Kill(this);
        (next.Node.Active, skip.Node.Active) = (true, false);
    }

    protected override void OnDestroyEvent() => Tween.Kill(this);

    [ViewSample("MissionsPersonalWelcomePopup")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<DailyMissionsWelcomeWindowView>()!.SkipIntroduction();
    }
}
